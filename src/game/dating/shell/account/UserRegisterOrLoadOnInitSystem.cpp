/*
 * Gets the player into an account: it waits until the servers may be asked and the secrets are
 * read, then registers or logs in, once. Both ways end in Initialized, which stores the search id
 * and routes the components that the profile systems wait for. Failures send the connection-lost
 * event, except a login refused as not authorized, which resets and registers anew.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Secrets.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Network.h"
#include "game/dating/shell/ConnectionMessages.h"
#include "game/dating/shell/account/Account.h"
#include "game/model/person/PersonComponents.h"

namespace DatingSim {

// Without a player who seeks candidates, the first character decides: if there is none, or Adults
// turns it down, no request may go out.
bool MayAskServers(ecs::World& world) {
    if (ecs::Query<ecs::Inc<PlayerComponent, CandidateSeekerComponent>>(world).First()) return true; // inside the app
    const ecs::Entity me = ecs::Query<ecs::Inc<Components::CharacterComponent>>(world).First();
    return me && Adults(Components::CharacterOn(me));
}

namespace {

/// Logs in, or makes an account. It also runs beside a life, so that messages arrive there.
class UserRegisterOrLoadOnInitSystem : public ecs::System {
    static constexpr const char* NotAuth = "Not auth";
    ecs::Filter<ecs::Inc<ProfileComponent, PlayerComponent>> _filter{this};
    bool _begun = false, _waited = false;

public:
    void Init() override { Run(); }

    void Run() override {
        if (_begun || !MayAskServers(Home())) return;
        // Until the secrets are read it is not settled whether there is an account, so Run returns
        // and tries again on its next call.
        if (engine::Single<engine::Secrets>().Status() == engine::Secrets::State::Reading) {
            _waited = true;
            return;
        }
        // Set before the connection check, so a start without a connection fails once and Run does
        // not try again.
        _begun = true;
        if (!Network::IsConnected()) return Fail();
        if (UserAPI::IsRegistered()) return LogIn();
        // The local save was read before anybody could know that it belongs to no account.
        if (_waited) EventSystem::Send<DatingSim_ResetEvent>();
        Register(UserAPI::RegisterRequest());
    }

private:
    static void Fail() { EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>(); }

    void Register(const Prepared<UserData>& request) {
        request.For(Home()).DoOnError([](auto) { Fail(); }).DoOnCompleteAndSend([this](const UserData& data) {
            Route(_filter.First(), RegisteredComponent{data});
            UserAPI::GetUserInfoRequest()
                .For(Home())
                .DoOnError([](auto) { Fail(); })
                .DoOnCompleteAndSend([this](const UserInfoTemp& info) { Initialized(ToUserInfo(info)); });
        });
    }

    void LogIn() {
        _filter.First().Put(PreInitializedComponent{});
        auto info = UserAPI::GetUserInfoRequest();
        // It ends after the first one, and with its failure if that had one.
        auto data = UserAPI::GetUserDataRequest()->For(Home());
        // The lambda keeps info.Answer and reads it when data completes, by which time the
        // parallel request has ended too.
        data.DoOnComplete([this, answer = info.Answer] { Initialized(ToUserInfo(*answer)); })
            .DoOnError([this](const std::string& reason) { OnLoadFailed(reason); });
        info.For(Home()).DoAsParallelAfter(data).Send();
    }

    void OnLoadFailed(const std::string& reason) {
        // Other failures leave the account alone; this one alone gives it up for a new one.
        if (reason.find(NotAuth) == reason.npos) return Fail();
        EventSystem::Send<DatingSim_ResetEvent>();
        Register(UserAPI::ResetRegisterRequest());
    }

    void Initialized(const UserInfo& info) {
        // An answer without a search id counts as a failure, before anything is written to the
        // player.
        if (info.SearchId.empty()) return Fail();
        ecs::Entity player = _filter.First();
        player.At<ProfileComponent>().Value.Id = info.SearchId;
        player.Put(UserInfoComponent{info});
        // Routed ahead of InitializedComponent, which sets the profile systems going; they look
        // for the login's answer on the same entity.
        Route(player, InitializedWithUserInfoComponent{info});
        Route(player, InitializedComponent{});
    }
};
REGISTER_SYSTEM(UserRegisterOrLoadOnInitSystem);
REGISTER_ONE_FRAME(InitializedWithUserInfoComponent);

} // namespace
} // namespace DatingSim
