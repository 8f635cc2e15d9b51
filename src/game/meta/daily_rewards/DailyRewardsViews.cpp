/*
 * Draws the calendar popup and the popup that shows what was collected, each in one of two layouts
 * chosen by the game part. The calendar reads the days afresh on every Refresh and either enables
 * the collect button or starts a countdown to the next midnight. A message from the system, a
 * return of focus or the end of the countdown makes it read again. The collected popup takes its
 * texts and types from its settings, and looks up pictures and labels by type.
 */
#include "game/core/CommonUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/meta/ShowyPopupView.h"
#include "game/meta/daily_rewards/DailyGift.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/daily_rewards/TimeService.h"
#include "game/ui/facade/Application.h"

namespace {

using CalendarWords = DailyRewardsSettings;

bool IsFirstLayout() { return Vitora::Application::Part() == PartVT::VT1; }

/// One day, as both layouts draw it.
class DailyRewardButtonView : public ui::View {
    ui::Text _day{this, "day"}, _title{this, "title"}, _label{this, "label"};
    ui::Image _icon{this, "icon"};
    ui::Element _today{this, "today"}, _collected{this, "collected"}, _wide{this, "wide"};

public:
    DailyRewardButtonView(int number, const Components::DailyRewardComponent& day) {
        _today.Active = day.State == DailyRewardState::CanBeCollected;
        _collected.Active = day.State == DailyRewardState::IsCollected;
        _wide.Active = day.Id == DailyRewardType::AnyJobFor1Life;
        // Today's day says so in words, and the others show their number, which counts from 1.
        _day = _today.Active ? CalendarWords::Text("today")
                             : StringUtils::Format(CalendarWords::Text("day_name"), {number});
        _title = CalendarWords::RewardTitle(day.Id);
        _label = CalendarWords::RewardLabel(day.Id);
        // A reward without a label text hides the element instead of showing it empty.
        _label.Active = !_label.Value->empty();
        _icon.Picture = DailyRewardsSettings::Get().IconOf(day.Id);
    }
};

/// The days of the period, and the button that collects or the time until the next one.
class DailyRewardsPopupView : public ShowyPopupView<DailyRewardsPopup> {
    // The first layout has exactly this many places, so Show gives up on any other number of days;
    // the second takes the list as it comes.
    static constexpr std::size_t PlacesOnThePath = 7;

    ui::Text _title{this, "title"}, _timer{this, "timer"};
    ui::List _days{this, "days"}, _buttons{this, "buttons"};
    CloseButton _close{this, "close"};
    ActionButtonView* _collect = nullptr;
    engine::Routine _countdown;

    std::string Template() const override { return IsFirstLayout() ? "DailyRewardsPopupView" : "DailyRewardPopupVT2"; }
    std::vector<ui::Element*> Blocks() override { return {&_days, &_buttons}; }

    void Setup(const std::shared_ptr<DailyRewardsPopup>& settings) override {
        PopupView::Setup(settings);
        _title = CalendarWords::Text("daily_rewards_pp/title");
        // After a notification it may be open before the time service has answered.
        EventSystem::Subscribe<Messages::DailyRewardListUpdated>(this, [this](const auto& list) {
            // Only news of something to collect redraws the popup. A popup that is not on screen
            // is left alone, as Show refreshes it anyway.
            if (list->HasRewardToCollect && ActiveInHierarchy()) Refresh();
        });
        _close.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
        _collect = &InstantiateActionButton({.Action =
                                                 [collect = settings->CollectAction] {
                                                     // Collects first and closes afterwards. The action
                                                     // may be empty, and then the button just closes.
                                                     if (collect) collect();
                                                     EventSystem::Send<Messages::Popup_Close>();
                                                 }},
                                            _buttons);
    }

    void Show() override {
        ShowyPopupView::Show();
        if (IsFirstLayout() && DailyRewards::Days().size() != PlacesOnThePath)
            Start(GiveUp());
        else
            Refresh();
    }

    engine::Routine GiveUp() {
        CommonUtils::SendHandledError("Can't show daily rewards popup. Wrong daily rewards count.");
        _buttons.Active = false;
        co_await engine::EndOfFrame(); // within the run that shows it, the request would be removed unseen
        Vitora::Model::Instance().Send(HideCurrentPopup{});
    }

    void OnPause(bool paused) override {
        // The countdown is not kept running through a pause, as it counts its own seconds and
        // would fall behind the clock. The return of focus starts it anew from a fresh time.
        if (paused) _countdown.Stop();
    }
    void OnFocus(bool focused) override {
        if (focused && Active) Refresh();
    }

    void Refresh() {
        // The old countdown has to end first, or two routines would write different times into the
        // same texts.
        _countdown.Stop();
        if (!ShowDays()) _countdown = Start(Countdown());
    }

    /// Whether one of them can be collected.
    bool ShowDays() {
        _days.Clear();
        int number = 0;
        for (const auto& day : DailyRewards::Days()) _days.Add<DailyRewardButtonView>(++number, day);
        const bool collectable = !DailyRewards::Collectable().empty();
        // The first layout shows either the timer or the button. The second shows the button in
        // both cases, greyed while it waits, with the time written on it.
        _timer.Active = !collectable && IsFirstLayout();
        _buttons.Active = !_timer.Active;
        _collect->SetInteractable(collectable);
        // The waiting text stands until the countdown has a time to show, and it stays if no time
        // comes.
        Say(CalendarWords::Text(collectable ? "daily_rewards_pp/btn/ok" : "daily_rewards_pp/btn/waiting_for_server"));
        return collectable;
    }

    /// The second layout has no place for the time but its button.
    void Say(const std::string& words) {
        // Both places get the words, and whichever is visible shows them.
        _timer = words;
        _collect->SetButton(words, false);
    }

    /// To the midnight at which the days turn.
    engine::Routine Countdown() {
        using namespace std::chrono;
        do {
            engine::Clock::Moment now = engine::Single<engine::Clock>().UtcNow();
            if (!SettingsProvider::Get<CommonSettings>().UseLocalTime) {
                const auto answer = TimeService::Ask();
                while (!answer->HasCome) co_await engine::NextFrame();
                // Without an answer the countdown ends quietly; the next Refresh tries again.
                if (!answer->Time) co_return;
                now = *answer->Time;
            }
            // The rest of the day is cut to whole seconds and counted down through 0. At
            // 23:59:58.4 there are 1.6 seconds left, so it shows 1 and then 0 and ends at about
            // 00:00:00.4, past midnight and not before it.
            for (seconds left = floor<seconds>(floor<days>(now) + days(1) - now); left >= 0s; --left) {
                Say(StringUtils::Format(CalendarWords::Text("daily_rewards_pp/btn/time_to_reward"),
                                        {"\n" + Written(left)}));
                co_await engine::Seconds(1);
            }
        } while (!ShowDays());
    }

    /// "07h 05m 09s"
    static std::string Written(std::chrono::seconds time) {
        const std::chrono::hh_mm_ss parts(time);
        // Pads to two digits, so 5 becomes "05" and the text keeps its width below 100 hours.
        auto two = [](auto part) { return (part.count() < 10 ? "0" : "") + std::to_string(part.count()); };
        return two(parts.hours()) + "h " + two(parts.minutes()) + "m " + two(parts.seconds()) + "s";
    }
};
REGISTER_POPUP_VIEW(DailyRewardsPopupView);

/// One thing that was in the parcels.
class DailyRewardItemView : public ui::View {
    ui::Image _icon{this, "icon"};
    ui::Text _description{this, "description"}, _value{this, "value"};

public:
    explicit DailyRewardItemView(DailyRewardType id) {
        const bool isMoney = DailyGift::Of(id).Money > 0;
        _icon.Picture = DailyRewardsSettings::Get().IconOf(id);
        _description = CalendarWords::RewardDescription(id);
        // Money shows its label as the value, and anything else counts as one piece.
        _value = isMoney ? CalendarWords::RewardLabel(id) : "x1";
        _value.Color = isMoney ? "leaf" : "plum";
        // The first layout leaves out the "x1" and shows a value for money alone.
        _value.Active = isMoney || !IsFirstLayout();
    }
};

class DailyRewardsCollectedPopupView : public ShowyPopupView<DailyRewardsCollectedPopup> {
    ui::Text _title{this, "title"}, _content{this, "content"};
    ui::List _items{this, "items"}, _buttons{this, "buttons"};

    std::string Template() const override {
        return IsFirstLayout() ? "DailyRewardsCollectedPopupView" : "DailyRewardsCollectedPopupVT2";
    }
    std::vector<ui::Element*> Blocks() override { return {&_items, &_buttons}; }

    void Setup(const std::shared_ptr<DailyRewardsCollectedPopup>& settings) override {
        PopupView::Setup(settings);
        _title = settings->Title;
        _content = settings->Content;
        // One item for each entry, so a type that was collected on two days appears twice.
        for (DailyRewardType id : settings->RewardTypes) _items.Add<DailyRewardItemView>(id);
        InstantiateActionButton({.Title = settings->OkButtonText,
                                 .Action =
                                     [keepQueue = settings->IgnorePopupQueueCompletion] {
                                         // The flag is copied into the action, so the button does
                                         // not depend on the settings object after Setup.
                                         EventSystem::Send(Messages::Popup_Close(false, keepQueue));
                                     }},
                                _buttons);
    }
};
REGISTER_POPUP_VIEW(DailyRewardsCollectedPopupView);

} // namespace
