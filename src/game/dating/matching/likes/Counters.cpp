// What the player's own swipes are counted for.
#include "engine/ecs/Catalog.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {
namespace {

using LimitedPlayers = ecs::Filter<ecs::Inc<PlayerComponent, LikesLimitComponent>>;

/// Only counts along: the limit is the server's to keep.
class LikesLimitSystem : public ecs::System {
    LimitedPlayers _players{this};

    void Run() override {
        for (ecs::Entity player : _players) {
            const auto left = player.At<LikesLimitComponent>().LikesLeft;
            // The count from the login comes first and this frame's like is taken off it: 5 at
            // login and a like in the same frame leave 4.
            if (const auto* login = player.TryGet<InitializedWithUserInfoComponent>()) left.Set(login->Info.LikesLeft);
            // Likes at zero are passed over, so the number is not counted below it, and the event
            // goes out on the step from 1 to 0 but not for later likes.
            if (!player.Has<LikedComponent>() || *left <= 0) continue;
            left.Set(*left - 1);
            if (*left == 0) EventSystem::Send<DatingSim_NoLikesLeftEvent>();
        }
    }
};
REGISTER_SYSTEM(LikesLimitSystem);

class LikesLimitSaveLoadSystem : public AbstractSaveLoadSystem {
    LimitedPlayers _players{this};

    void OnLoad(const DatingSimSaveData& data) override {
        // With default settings the component keeps the count it has.
        if (data.IsDefaultSettings) return;
        for (ecs::Entity player : _players) player.At<LikesLimitComponent>().LikesLeft.Set(data.LikesLeft);
    }
    void OnSave(DatingSimSaveData& data) override {
        for (ecs::Entity player : _players) data.LikesLeft = *player.At<LikesLimitComponent>().LikesLeft;
    }
};
REGISTER_SYSTEM(LikesLimitSaveLoadSystem);

class AdsForLikesSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PlayerComponent, AdsLikesComponent>> _players{this};

    void Run() override {
        for (ecs::Entity player : _players) {
            if (!player.Has<LikedComponent>() && !player.Has<SuperLikedComponent>() && !player.Has<DislikedComponent>())
                continue;
            auto& swipes = player.At<AdsLikesComponent>();
            // Counted up before the comparison: with a target of 3 the first two swipes pass, and
            // the third asks for the ad and starts again from 0. A target of 1 or less asks for
            // one at each swipe.
            if (++swipes.CurrentValue < swipes.TargetValue) continue;
            swipes.CurrentValue = 0;
            player.Put(AdsShowInterstitialComponent{});
        }
    }
};
REGISTER_SYSTEM(AdsForLikesSystem);

} // namespace
} // namespace DatingSim
