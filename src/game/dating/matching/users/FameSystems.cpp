// The server holds everybody's fame. The app counts along for the player, so that a new level is told at once.
#include "engine/ecs/Catalog.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/matching/users/UserEvents.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Fame.h"
#include "game/dating/shell/FocusSystems.h"
#include "game/dating/shell/account/Account.h"

namespace DatingSim {
namespace {

using FamousPlayers = ecs::Filter<ecs::Inc<ProfileComponent, FameComponent, PlayerComponent>>;

// Fame is kept twice, in the profile and in FameComponent, and what comes from login or the server
// is written to both here. The user must have a profile; the component is added if it is not there
// yet. Set is called on a copy, which has to share its state with the component.
void SetFame(ecs::Entity user, const FameData& fame) {
    user.At<ProfileComponent>().Value.FameData = fame;
    FameComponent(user.GetOrAdd<FameComponent>()).Set(fame);
}

class FameInitializeSystem : public ecs::System {
    static constexpr int TargetOfNewcomer = 10;
    ecs::Filter<ecs::Inc<ProfileComponent, InitializedComponent>> _users{this};

    // Login data goes before what the profile holds, and a target of 0 is replaced: level 1, value
    // 3, target 0 becomes 1, 3, 10. Users without login data keep the fame of their profile, which
    // is copied into FameComponent.
    void Run() override {
        for (ecs::Entity user : _users) {
            FameData fame = user.At<ProfileComponent>().Value.FameData;
            if (const auto* login = user.TryGet<InitializedWithUserInfoComponent>()) {
                const UserInfo& info = login->Info;
                fame = {info.FameLevel, info.FameValue, info.FameTargetValue ? info.FameTargetValue : TargetOfNewcomer};
            }
            SetFame(user, fame);
        }
    }
};
REGISTER_SYSTEM(FameInitializeSystem);

class BackendFameSystem : public AbstractAppFocusAndConnectionRestoredSystem {
    FamousPlayers _players{this};

    void Run() override {
        // After a gift the question leaves in the run that counts it, so that the answer is the last word.
        ecs::Entity player = _players.First();
        if (player.Has<InitializedComponent>() || player.Has<GiftComponent>()) OnAppFocusOrConnectionRestored();
    }

    void OnAppFocusOrConnectionRestored() override {
        for (ecs::Entity player : _players) {
            const std::string id = player.At<ProfileComponent>().Value.Id;
            if (id.empty()) continue;
            UserAPI::GetFame(id).For(player).DoOnCompleteAndSend([player](const std::optional<FameEntry>& fame) {
                // The server's figures replace what was counted here; if none came, the local
                // count stays.
                if (fame) SetFame(player, {fame->Level, fame->Value, fame->TargetValue});
            });
        }
    }
};
REGISTER_SYSTEM(BackendFameSystem);

class FameLocalSystem : public ecs::System {
    FamousPlayers _players{this};
    ecs::Service<FameCounter> _fameCounter{this};
    engine::Subscription _levelUp;

    void Init() override {
        _levelUp =
            _fameCounter->OnLevelUp.Subscribe([](int level) { EventSystem::Send(DatingSim_LevelUpEvent{level}); });
    }

    void Run() override {
        for (ecs::Entity player : _players) {
            // The checks do not exclude one another: a message and a gift found in the same run
            // are both counted.
            if (player.Has<ChatMessageDeliveredComponent>()) AddFameLevel(player, FameCounter::FameForMessageValue);
            if (const auto* gift = player.TryGet<GiftComponent>())
                AddFameLevel(player, FameCounter::GetFameRewardForGiftLevel(gift->Value.Level));
            if (const auto* gift = player.TryGet<GiftSentComponent>())
                AddFameLevel(player, FameCounter::GetFameRewardForGiftLevel(gift->Value.Level));
        }
    }

    void AddFameLevel(ecs::Entity player, int points) {
        // A copy that has to share its state with the component, since AddFame works on it. Data()
        // is read after AddFame; read earlier, it would leave the profile with the old figures.
        const FameComponent fame = player.At<FameComponent>();
        _fameCounter->AddFame(fame, points, true);
        player.At<ProfileComponent>().Value.FameData = fame.Data();
    }
};
REGISTER_SYSTEM(FameLocalSystem);

} // namespace
} // namespace DatingSim
