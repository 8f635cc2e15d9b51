/*
 * Reads the state of the game into the plain Facts from which the notification plan is made. What
 * is switched off or absent leaves its field at the default, zero or none, and the plan skips it.
 * IsLifePlayed also tells the system that handles clicks whether it may act yet.
 */
#include "game/adventure/AdventureState.h"
#include "game/life/WhereAmI.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/save/EnergySaveData.h"
#include "game/services/ServerConfig.h"
#include "game/services/notifications/NotificationPlan.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

bool NotificationPlan::IsLifePlayed() {
    const Place here = WhereAmI();
    return here == Place::Free || here == Place::Prison;
}

NotificationPlan::Facts NotificationPlan::Facts::OfTheGame() {
    const auto& clock = engine::Single<engine::Clock>();
    const Vitora::Model& model = Vitora::Model::Instance();
    Facts facts{.UtcNow = clock.UtcNow()};
    // The order matters: the character is dereferenced only once a life is known to be played.
    facts.CharacterIsAdult = IsLifePlayed() && Adults(*model.GetCharacter());

    if (Vitora::Application::IsDailyRewardsEnabled())
        facts.DailyRewardEnabled = Vitora::Application::LastDailyRewardEnablingDate();
    if (Vitora::Application::IsWeeklyEventsEnabled()) {
        const auto& timetable = WeeklyEventSettingsList::Get();
        timetable.TryGetTimeToNextEvent(facts.ToNextWeeklyEvent);
        if (const auto event = timetable.Current()) facts.ToWeeklyEventEnd = event->TimeToEnd();
    }

    const EnergySaveData& energy = *Vitora::Application::EnergySaveData();
    // Counted in seconds, then cut to whole milliseconds. A recovery time of 300 with a modifier
    // of 0.5 and a timer at 60 leaves 90 s, or 90000 ms. A timer past the end gives a negative
    // wait, which plans nothing.
    facts.ToEnergy = std::chrono::duration_cast<Span>(std::chrono::duration<float>(
        energy.EnergyTimerRecoveryTime * energy.EnergyTimerRecoveryModifier - energy.EnergyTimerState));

    ecs::Entity island = model.GetFirst<Components::AdventureComponent>();
    if (island && Vitora::Application::IsAdventureEnable() && Vitora::Application::GetTutorialState()) {
        const std::chrono::hours duration(ServerConfig::Instance().Data.Config.AdventureSettings.AdventureDuration);
        const SavedTime& start = island.At<Components::AdventureComponent>().AdventureState.EventStartTime;
        // The start is measured against local time, unlike UtcNow above. An adventure of 72 hours
        // begun 10 hours ago has 62 left.
        facts.IslandTimeLeft = start.Moment + duration - clock.LocalNow();
    }
    return facts;
}
