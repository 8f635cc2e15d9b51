/*
 * Requests a reward video and keeps the stage's block counter raised until one of the two endings
 * runs.
 */
#include "game/adventure/core/rules/Videos.h"

#include "engine/Runtime.h"
#include "engine/ui/Stage.h"
#include "game/services/RewardVideo.h"
#include "game/ui/facade/Model.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

bool TryWatchVideo(std::function<void()> watched, std::function<void()> dismissed) {
    const auto& model = Vitora::Model::Instance();
    // Leaves before the counter is raised, since without a request no ending would lower it again.
    if (model.GetEntities<RewardVideo, RewardVideoStatus>().empty()) return false;
    // Lowers the counter before the callback, so the callback's own work no longer counts as
    // blocked by this video. The count stops at 0, and an empty callback is skipped.
    auto ending = [](std::function<void()> then) {
        return [then = std::move(then)] {
            int& blocked = engine::Single<ui::Stage>().Blocked;
            blocked = std::max(blocked - 1, 0);
            if (then) then();
        };
    };
    ++engine::Single<ui::Stage>().Blocked;
    model.Send(RewardCallbackComponent{ending(std::move(watched)), ending(std::move(dismissed))});
    return true;
}

} // namespace Adventure
