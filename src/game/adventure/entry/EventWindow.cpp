/*
 * Works out when the island opens and which attempts are left, and tells whether it has begun and
 * how long the present phase lasts. `Build` makes the component from the save; the queries look it
 * up in the model at each call and cope with its absence. Moments are compared with the clock's
 * local time.
 */
#include "game/adventure/entry/EventWindow.h"

#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "game/adventure/AdventureState.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/text/StringUtils.h"
#include "game/meta/CommonSaveData.h"
#include "game/save/SavedTime.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace Adventure {

namespace EventWindow {

namespace {
engine::Clock::Moment Now() { return engine::Single<engine::Clock>().LocalNow(); }
const AdventureSettings& Tuning() { return ServerConfig::Instance().Data.Config.AdventureSettings; }
} // namespace

AdventureComponent Build(const Save::AdventureStateSaveData& saved) {
    using std::chrono::hours;
    const hours delay(Tuning().AdventureStartDelayed ? Tuning().AdventureStartDelayTime : 0);
    // A start that lies further ahead was noted while the clock was wrong.
    if (saved.EventStartTime.Moment == SavedTime::Never || saved.EventStartTime.Moment > Now() + delay)
        return {{{Now() + delay}, {Now()}, Tuning().InitialAttempts, Tuning().RewardedAttempts}};
    const auto since = Now() - saved.UpdateRewardedAttemptsTime.Moment;
    // Rewarded attempts are refilled a day after the last refill: after 23 hours the saved number
    // stays, after 24 it is full again. A negative span, as after setting the clock back, refills
    // too. The initial attempts are kept.
    if (since >= hours(24) || since < hours(0))
        return {{saved.EventStartTime, {Now()}, saved.InitialAttempts, Tuning().RewardedAttempts}};
    return {{saved.EventStartTime, saved.UpdateRewardedAttemptsTime, saved.InitialAttempts, saved.RewardedAttempts}};
}

AdventureState* GetAdventureState() {
    auto* window = Vitora::Model::Instance().GetFirst<AdventureComponent>().TryGet<AdventureComponent>();
    return window ? &window->AdventureState : nullptr;
}

bool HasBegun() {
    const AdventureState* state = GetAdventureState();
    // Without a state the event counts as begun.
    return !state || state->EventStartTime.Moment <= Now();
}

std::optional<std::string> TimeLeft() {
    const AdventureState* state = GetAdventureState();
    if (!state) return std::nullopt;
    // Counts to the start first, then to the end of the duration. With a start at 10:00 and 48
    // hours, one hour is left at 9:00 and 47 at 11:00.
    const auto until = state->EventStartTime.Moment + std::chrono::hours(HasBegun() ? Tuning().AdventureDuration : 0);
    return until > Now() ? std::optional(StringUtils::TimeToSting(until - Now())) : std::nullopt;
}

} // namespace EventWindow

} // namespace Adventure
