#pragma once
#include "game/core/EventSystem.h"
#include "game/dating/model/Events.h"
#include "game/dating/views/cards/ProfileCardView.h"
#include "game/ui/kit/Shake.h"

// The sheets that can come over any screen. Each listens for its own message.
namespace DatingSim {

/// The way back to life, also from a sheet that cannot be closed.
struct ExitButton : LocalizedButton {
    explicit ExitButton(ui::Element* parent)
        : LocalizedButton(parent, "exit", "my_life", [] { EventSystem::Send<DatingSim_ExitEvent>(); }) {}
};

/// One to four tags for the own profile.
class SetTagsPopupView : public SlidingSheet, public EventListener {
public:
    SetTagsPopupView(ui::Element* parent, std::string name);

private:
    void ShowEvent(const DatingSim_ShowSetTagsPopup& wish);
    void SetButtonStatus();

    ExitButton _exit{&Panel};
    PlainText _hint{&Panel, "hint"};
    SelectableTagsListView _tagList{&Panel, "tags"};
    ui::Button _button{&Panel, "continue"};
    Shake _error{_button};
    std::function<void()> _onDoneAction;
};

/// Explains the app once. It can be left after five seconds.
class DescriptionPopupView : public SlidingSheet, public EventListener {
public:
    DescriptionPopupView(ui::Element* parent, std::string name);

private:
    engine::Routine SetButtonStatus();

    ExitButton _exit{&Panel};
    ui::Text _lvlLabel{&Panel, "level"}, _giftLabel{&Panel, "gift"}, _heartLabel{&Panel, "heart"};
    ui::Text _acquaintancesLabel{&Panel, "acquaintances"};
    ui::Button _continueButton{&Panel, "continue"};
    ProfileGiftListView _catalogue{&Panel, "gifts"};
    int _counter = 5;
};

class DatingSimSearchOptionsView : public SlidingSheet, public EventListener {
public:
    DatingSimSearchOptionsView(ui::Element* parent, std::string name);

private:
    void InitValues(const SearchFilter& filter);
    void OnContinue();

    DropdownView _sexDropdown{&Panel, "sex"};
    ui::Slider _ageSlider{&Panel, "age"}, _ratingSlider{&Panel, "rating"};
    ui::Toggle _ageRestrictToggle{&Panel, "strict"};
    LocalizedButton _continueButton{&Panel, "continue", "search", [this] { OnContinue(); }};
    std::function<void()> _onDoneAction;
};

class DatingSimLevelUpPopupView : public SlidingSheet, public EventListener {
public:
    DatingSimLevelUpPopupView(ui::Element* parent, std::string name);

private:
    FameView _valueField{&Panel, "level"};
    PlainText _text{&Panel, "text"};
    LocalizedButton _continueButton{&Panel, "continue", "level_up_continue", [this] { Hide(); }};
};

/// Stays while the player is banned. Its only way out leads back to life.
class BanPopupView : public SlidingSheet, public EventListener {
public:
    BanPopupView(ui::Element* parent, std::string name);

private:
    void OnBan();
    void OnTimer(float seconds);

    PlainText _text{&Panel, "text"};
    struct Figure : ui::Element {
        using Element::Element;
        void Show(long count);
        ui::Text Number{this, "number"}, Unit{this, "unit"};
    };
    Figure _timerDay{&Panel, "days"}, _timerHour{&Panel, "hours"}, _timerMin{&Panel, "minutes"},
        _timerSec{&Panel, "seconds"};
    LocalizedButton _exitFromDatingSim{&Panel, "leave", "back_to_life",
                                       [] { EventSystem::Send<DatingSim_ExitEvent>(); }};
    engine::Subscription _timeLeft;
};

} // namespace DatingSim
