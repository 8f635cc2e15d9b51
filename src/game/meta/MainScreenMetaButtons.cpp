/*
 * Runs the gift and weekly event buttons of the main screen. The constructor sets labels, clicks
 * and subscriptions; OnEnable and the later messages go through the same two refresh methods. The
 * gift changes only when such a refresh runs, while the event button is also updated by a routine
 * once a second.
 */
#include "game/meta/MainScreenMetaButtons.h"

#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

namespace {

/// They slide in once a run.
struct ButtonsAnimation {
    bool Showed = false;
};

} // namespace

MainScreenMetaButtons::MainScreenMetaButtons(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _gift.Label = DailyRewardsSettings::Text("daily_rewards_pp/title");
    _gift.OnClick = [] {
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::DailyRewardsButtonClick);
        Vitora::Model::Instance().Send(Components::OpenDailyRewardsPopupRequest{});
    };
    _event.Label = CommonText("nav_title_id_WeeklyEventMenuButton");
    _event.OnClick = [] { EventSystem::Send<Messages::WeeklyEvents_EventButtonClick>(); };
    // A screen built again in the same run finds Showed set and can start visible; otherwise it
    // waits for ShowMenuButtons.
    Active = Vitora::Application::GetTutorialState() && engine::Single<ButtonsAnimation>().Showed;

    EventSystem::Subscribe<Messages::ShowMenuButtons>(this, &MainScreenMetaButtons::SlideIn);
    EventSystem::Subscribe<Messages::DailyRewardListUpdated>(this, &MainScreenMetaButtons::ShowGift);
    EventSystem::Subscribe<Messages::WeeklyEvents_CurrentChanged>(this, &MainScreenMetaButtons::ShowEvent);
}

void MainScreenMetaButtons::OnEnable() {
    ShowGift();
    ShowEvent();
}

void MainScreenMetaButtons::SlideIn() {
    Active = true;
    // The exchange raises the flag and returns its old value: the first call gets false and
    // slides, later ones only become active.
    if (std::exchange(engine::Single<ButtonsAnimation>().Showed, true)) return;
    Offset = ui::Vec{ui::Stage::Width / 2, 0};
    MoveTo({}, 0.3);
}

void MainScreenMetaButtons::ShowGift() { _gift.Active = !DailyRewards::Collectable().empty(); }

void MainScreenMetaButtons::ShowEvent() {
    // Stopping the old routine first keeps repeated messages from leaving two loops running. While
    // hidden none is started; OnEnable does that.
    _endTimerRoutine.Stop();
    if (ActiveInHierarchy()) _endTimerRoutine = Start(EndTimeUpdate());
}

engine::Routine MainScreenMetaButtons::EndTimeUpdate() {
    for (;;) {
        // Asked again in each round, since the current event can change meanwhile. Without one the
        // button hides and the timer keeps its old text.
        const auto event = WeeklyEventSettingsList::Get().Current();
        _event.Active = event != nullptr;
        if (event) _eventTimer = event->TimeToEndText();
        _eventWaits.Active = !Vitora::Application::EventStarted();
        co_await engine::Seconds(1);
    }
}
