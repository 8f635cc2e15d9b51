/*
 * Fills the poster of a weekly event and keeps its countdown running. Setup copies the texts,
 * goals, picture and button actions out of the popup once and stores its event. Show then starts a
 * routine that rereads the clock each second and asks for the popup to close when the event's time
 * is up. WearingPrize stands apart from the view: it makes the person whom the popup carries as
 * its wearer and whom the view hands to the face.
 */
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/meta/ShowyPopupView.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/appearance/PersonIcon.h"

std::shared_ptr<Person> WearingPrize(const Person& person, const WeeklyEventSettings& event) {
    auto likeness = std::make_shared<Person>(person.Id, person.BirthDate, person.Birthday);
    likeness->Gender = person.Gender;
    likeness->Race = person.Race;
    likeness->SetAppearanceState(person.AppearanceState());
    // A likeness whose state is not a 2D one, or is null, comes back without the prize, because
    // there is no set here to put it into.
    if (auto* look = dynamic_cast<AppearanceState2D*>(likeness->AppearanceState().get())) {
        // A prize part that is interchangeable with an ordinary one has that ordinary part set to
        // item 0 before the prize itself is put on.
        if (AppearancePartType ordinary{}; appearance::Interchangeable(event._appearancePartType, ordinary))
            look->CurrentSet().SetAppearancePart(ordinary, 0);
        look->CurrentSet().SetAppearancePart(event._appearancePartType, event._itemIndex);
    }
    return likeness;
}

namespace {

/// One goal, with a tick, a cross or neither.
class CheckListElement : public ui::View {
    ui::Element _state{this, "tick"}, _cross{this, "cross"};
    ui::Text _text{this, "text"};

public:
    void Setup(ResultState state, std::string text) {
        _state.Active = state == ResultState::Complete;
        _cross.Active = state == ResultState::Failed;
        _text = std::move(text);
    }
};

class WeeklyEventPopupView : public ShowyPopupView<WeeklyEventPopup> {
    static constexpr int MAX_USERS = 10000, MINUTES_TO_START_COUNTER = 30;

    ui::Text _headerText{this, "header"}, _contentText{this, "content"}, _usersFinished{this, "finished"};
    ui::Text _oneLife{this, "oneLife"}, _time{this, "time"};
    ui::Image _icon{this, "icon"};
    PersonIcon _face{this, "face"};
    ui::List _checkList{this, "goals"}, _buttons{this, "buttons"};
    CloseButton _close{this, "close"};
    std::shared_ptr<WeeklyEventSettings> _event;

    void Setup(const std::shared_ptr<WeeklyEventPopup>& settings) override {
        PopupView::Setup(settings);
        _event = settings->EventSettings;
        _time.Color = settings->EventStarted ? "leaf" : "plum";
        _headerText = _event->Title();
        _contentText = _event->Content();
        _oneLife.Active = _event->_oneLifeEvent;
        if (_event->_oneLifeEvent) _oneLife = CommonText("weekly_event_one_life");
        SetFinishedUsers();
        for (const auto& goal : settings->WeeklyEventChecklistElements)
            _checkList.Add<CheckListElement>().Setup(goal.Result, goal.ChecklistText);
        _icon.Picture = settings->Icon.empty() ? _event->_assetIcon : settings->Icon;
        _face.Initialize(settings->Wearer);

        // A started event gets no start button, so it cannot be started a second time from here.
        // The safe button below is added in both cases.
        if (!settings->EventStarted)
            InstantiateActionButton(
                {.Title = settings->BottomButtonText, .Action = settings->BottomButtonAction, .IsGold = true},
                _buttons);
        InstantiateActionButton({.Title = CommonText("weekly_event_safe_button"), .Action = settings->SafeButtonAction},
                                _buttons);
        _close.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    std::vector<ui::Element*> Blocks() override { return {&_checkList, &_buttons}; }

    void Show() override {
        ShowyPopupView::Show();
        // Setup must have run before this, since the routine reads the event that it stored.
        Start(EndTimeUpdate());
    }

    /// Nobody is counted: the town's gossip grows with the week.
    void SetFinishedUsers() {
        using Seconds = std::chrono::duration<double>;
        const double length = Seconds(_event->EndDate() - _event->StartDate()).count();
        const double remaining = Seconds(_event->TimeToEnd()).count();
        // Both spans are in seconds, hence the division by 60 to compare minutes. In a week of 168
        // hours with 84 left the count is (1 - 0.5) * 10000 = 5000. After exactly 30 minutes it
        // jumps from 0 to 29, as the cast drops the fraction of 29.76.
        const bool hasBegun = (length - remaining) / 60 >= MINUTES_TO_START_COUNTER;
        const int count = hasBegun ? static_cast<int>((1 - remaining / length) * MAX_USERS) : 0;
        _usersFinished =
            StringUtils::Format(CommonText("weekly_event_finished_users"), {MathUtils::ToMoneyString(count)});
    }

    engine::Routine EndTimeUpdate() {
        for (bool isOver = false; !isOver;) {
            // The end is tested before the text is written, so the last pass still shows "0H 0M
            // 0S" for a second before the popup closes.
            isOver = _event->TimeToEnd().count() <= 0;
            _time = _event->TimeToEndText();
            co_await engine::Seconds(1);
        }
        EventSystem::Send<Messages::Popup_Close>();
    }
};
REGISTER_POPUP_VIEW(WeeklyEventPopupView);

} // namespace
