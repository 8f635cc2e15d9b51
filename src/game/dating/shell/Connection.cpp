#include "engine/ecs/Catalog.h"
#include "engine/platform/Secrets.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Network.h"
#include "game/dating/shell/ConnectionMessages.h"
#include "game/dating/shell/account/Account.h"

namespace DatingSim {
namespace {

using Recheck = std::shared_ptr<Messages::DatingSim_ConnectionRecheckEvent>;

/// Looks for the server every few seconds, and when the player asks.
class NoConnectionSystem : public ecs::System, public EventListener {
    static constexpr double NoConnectionDelay = 5;
    double _delay = 0;
    bool _isWaitingForResult = false;
    /// The player has been told, and has not got the connection back by a retry since.
    bool _isLost = false;

public:
    void Init() override {
        EventSystem::Subscribe<Messages::DatingSim_ConnectionRecheckEvent>(this, &NoConnectionSystem::OnRecheck);
    }

    void Run() override {
        if (_isWaitingForResult || (_delay += engine::Single<engine::Clock>().Delta()) < NoConnectionDelay) return;
        _delay = 0;
        _isWaitingForResult = true;
        Network::CheckConnection(Home(), [this](bool connected) {
            _isWaitingForResult = false;
            if (!connected && !std::exchange(_isLost, true))
                EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>();
        });
    }

private:
    void OnRecheck(const Recheck& recheck) {
        engine::Single<engine::Secrets>().Retry();
        Network::CheckConnection(Home(), [this, recheck](bool connected) {
            if (connected && std::exchange(_isLost, false)) EventSystem::Send<DatingSim_ConnectionRestoredEvent>();
            if (const auto& answer = connected ? recheck->OnConnected : recheck->OnFailed) answer();
        });
    }
};
REGISTER_SYSTEM(NoConnectionSystem);

/// An app that never got going has nothing to go on with.
class BackToMainGameOnRecheckConnectionSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<UserInfoComponent>> _loggedIn{this};
    bool _isLoaded = false; ///< candidates may also come from the local save

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_CandidatePreLoadedEvent>(this, [this](auto) { _isLoaded = true; });
        EventSystem::Subscribe<DatingSim_NoCandidatesLeftEvent>(this, [this](auto) { _isLoaded = true; });
        EventSystem::Subscribe<Messages::DatingSim_ConnectionRecheckEvent>(this, [this](const Recheck&) {
            if (!_isLoaded || _loggedIn.Empty()) EventSystem::Send<DatingSim_ExitEvent>();
        });
    }
};
REGISTER_SYSTEM(BackToMainGameOnRecheckConnectionSystem);

} // namespace
} // namespace DatingSim
