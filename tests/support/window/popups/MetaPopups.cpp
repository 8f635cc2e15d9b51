/*
 * Shows the tutorial, daily reward and weekly challenge popups. Samples for the second part call
 * InSecondPart first and then the same builder as the first part, so the two differ only in the
 * launch setting. The calendar popup is given no data directly; its rewards are posted to a world
 * bound to the model beforehand. The challenges go through SampleChallenge, which turns a string
 * of marks into a checklist.
 */
#include "game/life/generation/WorldGenerator.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"
#include "support/window/PopupSamples.h"

namespace {

// Changes the shared launch settings, so it has to run before the popup is made. The samples join
// the two calls with a comma, which guarantees that the left one is finished first.
void InSecondPart() { engine::Single<LaunchSettings>().VitoraVersion = PartVT::VT2; }

POPUP_SAMPLE(TutorialStartNew) { return ShowPopup(Tutorial::NewStartPopup()); }
POPUP_SAMPLE(TutorialStartOld) { return ShowPopup(Tutorial::OldStartPopup()); }
POPUP_SAMPLE(TutorialStartSecondPart) { return ShowPopup(Tutorial::OldStartPopupVT2()); }
POPUP_SAMPLE(TutorialHello) {
    const auto baby = WorldGenerator::GenerateCharacterPreviewPerson(0, Genders::Female, Race::Asian);
    return ShowPopup(TutorialMainScreenPopup{.Character = std::make_shared<Character>(*baby)});
}

/// On the third day.
ShowPopup SampleCalendar() {
    using enum DailyRewardState;
    // A type of its own gives this world its own slot in engine::Single, so the world is still
    // there after this function has returned.
    struct SampleWorld : ecs::World {};
    auto& world = engine::Single<SampleWorld>();
    Vitora::Model::Instance().Bind(world, {});
    int day = 0;
    for (const auto& pack : DailyRewardsSettings::Get()._rewardsByDayIdxInPeriod) {
        // Counted up before use, so days start at 1: days 1 and 2 are collected, day 3 can be, and
        // day 4 onwards cannot yet. Each pack must hold at least one reward, as front() is taken
        // unchecked.
        ++day;
        world.Post(Components::DailyRewardComponent{pack._rewards.front(), day < 3    ? IsCollected
                                                                           : day == 3 ? CanBeCollected
                                                                                      : CantBeCollected});
    }
    return ShowPopup(DailyRewardsPopup{});
}
ShowPopup SampleParcels() {
    return ShowPopup(
        DailyRewardsCollectedPopup{.Title = "For me",
                                   .Content = "Somebody left this on the step. It has my name on it.",
                                   .OkButtonText = "OK",
                                   .RewardTypes = {DailyRewardType::ABitOfCash, DailyRewardType::LuxuryCar}});
}
POPUP_SAMPLE(GiftCalendar) { return SampleCalendar(); }
POPUP_SAMPLE(GiftCalendarSecondPart) { return InSecondPart(), SampleCalendar(); }
POPUP_SAMPLE(GiftCollected) { return SampleParcels(); }
POPUP_SAMPLE(GiftCollectedSecondPart) { return InSecondPart(), SampleParcels(); }

/// A letter a goal: open, done or failed.
ShowPopup SampleChallenge(WeeklyEventType type, std::vector<std::string> keys, std::string_view ticks) {
    WeeklyEventPopup popup;
    // The dates are set on a clone, which leaves the entry in the shared settings list as it was.
    popup.EventSettings = WeeklyEventSettingsList::Get().First(type)->Clone();
    const auto now = engine::Single<engine::Clock>().LocalNow();
    // 50 hours gone and 118 to go make 168, a full week, with 4 days and 22 hours left on the
    // clock.
    popup.EventSettings->SetDates(now - std::chrono::hours(50), now + std::chrono::hours(118));
    // The place of a mark in ".v!" is cast to ResultState, so the enum must keep the order open,
    // done, failed: ".v.!." gives 0, 1, 0, 2, 0. There must be at least as many marks as keys, and
    // no other letters, since find would return npos for them.
    for (std::size_t i = 0; i < keys.size(); ++i)
        popup.WeeklyEventChecklistElements.push_back(
            {static_cast<ResultState>(std::string_view(".v!").find(ticks[i])),
             LocalizationProvider::GetRandom(popup.EventSettings->_localizedText, keys[i])});
    // One done goal is enough to count as started; open or failed goals alone are not.
    popup.EventStarted = ticks.find('v') != ticks.npos;
    popup.BottomButtonText = CommonText("weekly_event_start_button");
    popup.Wearer = WearingPrize(*WorldGenerator::GenerateCharacterPreviewPerson(30, Genders::Female, Race::European),
                                *popup.EventSettings);
    return ShowPopup(popup);
}
POPUP_SAMPLE(ChallengeOpen) {
    return SampleChallenge(WeeklyEventType::Worker, {"university", "work", "promotion", "salary"}, "....");
}
POPUP_SAMPLE(ChallengeHalfDone) {
    return SampleChallenge(WeeklyEventType::Leprechaun, {"money", "lottery", "car", "house"}, ".vv.");
}
POPUP_SAMPLE(ChallengeFailed) {
    return SampleChallenge(WeeklyEventType::Velmoro, {"sex", "escape", "jackpot", "params", "age"}, ".v.!.");
}

} // namespace
