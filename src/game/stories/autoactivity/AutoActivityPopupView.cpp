/*
 * Draws the question of a scene and reports what the player does with its controls. `Setup` fills
 * the picture or face, the facts, the controls and the buttons from the settings, then hides the
 * lists that stayed empty. Dropdown and slider changes leave as one-frame events that carry this
 * view as sender, and also reach the callbacks in the settings. In the other direction, a message
 * with the instance's id can rewrite a text line while the question is open.
 */
#include "engine/ecs/Catalog.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"

REGISTER_ONE_FRAME(PopupDropdownValueChanged);
REGISTER_ONE_FRAME(PopupSliderValueChanged);

namespace {

class AutoActivityPopupView : public PopupView<AutoActivityPopup> {
public:
    void Setup(const std::shared_ptr<AutoActivityPopup>& settings) override {
        PopupView::Setup(settings);
        IgnoreDismissKey = true;
        engine::Single<RecentChanges>().Remember();
        _uniqInteractivityId = settings->UniqInteractivityId;
        _header = settings->Header;
        _content = settings->Content;
        SetupStage(*settings);
        SetupFacts(*settings);
        // Dropdowns and sliders are counted separately, each from 0; the callbacks get this place
        // as their first argument.
        for (int i = 0; const auto& dropdown : settings->DropdownSettings) AddDropdown(dropdown, i++);
        for (int i = 0; const SliderSettings& slider : settings->SliderSettings) AddSlider(slider, i++);
        SetupButtons(settings->ActionsSettings);
        // Must come after everything has been added, since a list is shown or hidden by whether it
        // has children now.
        for (ui::List* list : {&_lines, &_bars, &_controls, &_buttonParent, &_buttonsGridParent})
            list->Active = !list->Children().empty();
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
        EventSystem::Subscribe<Messages::InteractivityStep_InfoFieldValueChanged>(
            this, &AutoActivityPopupView::OnInfoFieldValueChanged);
    }

private:
    // Picture and face exclude each other: with a person the icon is hidden, without one the
    // callback is not run.
    void SetupStage(const AutoActivityPopup& settings) {
        const auto& [person, onDisplayed] = settings.PersonSettings;
        _icon.Picture = settings.Icon;
        _icon.Color = settings.Accent;
        _icon.Active = !person;
        _personIcon.Active = person != nullptr;
        if (!person) return;
        _personIcon.Initialize(person);
        // Comes after `Initialize`, so the callback finds the face already set up with this
        // person.
        if (onDisplayed) onDisplayed(*person);
    }

    void SetupFacts(const AutoActivityPopup& settings) {
        // One frame serves both texts and prices. Without either, `_infoFrame` stays null and
        // later changes to a text line are ignored.
        if (settings.HasInfoFields()) {
            _infoFrame = &_lines.Add<InfoFrameView>();
            _infoFrame->SetInfoText(settings.InfoTextSettings);
            _infoFrame->SetInfoPrice(settings.InfoPriceSettings);
        }
        if (settings.HasStatusBarFields()) _bars.Add<BarFrameView>().SetBar(settings.InfoBarSettings);
        if (!settings.TwoSidesBarSettings.empty())
            _bars.Add<TwoSidesBarFrameView>().SetTwoSidesBar(settings.TwoSidesBarSettings);
    }

    void AddDropdown(const std::shared_ptr<DropdownSettings<>>& settings, int index) {
        auto& dropdown = _controls.Add<DropdownWithTitle>();
        dropdown.SetData(settings->Id, settings);
        // The lambda holds its own share of the settings, so they live as long as the handler
        // does.
        dropdown.OnValueChanged = [this, settings, index](int entry) {
            // Once the popup is marked for hiding, a late change is dropped: neither the event nor
            // the callback goes out.
            if (Vitora::Model::Instance().HasHideCurrentPopupComponent()) return;
            Vitora::Model::Instance().Send(PopupDropdownValueChanged{*this, settings->Id, entry});
            if (settings->OnValueIndexChanged) settings->OnValueIndexChanged(index, entry);
        };
    }

    void AddSlider(const SliderSettings& settings, int index) {
        auto& slider = _controls.Add<SliderView>();
        slider.SetData(settings.Id, settings.ConfigurationId, static_cast<float>(settings.MinValue),
                       static_cast<float>(settings.MaxValue), static_cast<float>(settings.Step));
        // The settings are copied into the lambda, because the reference passed in need not
        // outlive `Setup`.
        slider.OnValueChanged = [this, settings, index](int value) {
            if (settings.OnValueChanged) settings.OnValueChanged(index, value);
            Vitora::Model::Instance().Send(PopupSliderValueChanged{*this, settings.Id, value});
        };
    }

    void SetupButtons(const std::vector<ActionButtonSettings>& buttons) {
        // A single choice gets the full-size button and returns early, so the odd-count rule below
        // doesn't add a random button beside it.
        if (buttons.size() == 1) {
            InstantiateActionButton(buttons.front(), _buttonParent);
            return;
        }
        for (const ActionButtonSettings& button : buttons)
            if (button.IsRandomButton)
                InstantiateRandomActionButtonMini({button}, _buttonsGridParent);
            else
                InstantiateActionButtonMini(button, _buttonsGridParent);
        // Evens out the grid with a button that draws from the whole list: three choices give four
        // buttons, four stay four. An empty list adds nothing.
        if (buttons.size() % 2 == 1) InstantiateRandomActionButtonMini(buttons, _buttonsGridParent);
    }

    void OnInfoFieldValueChanged(const std::shared_ptr<Messages::InteractivityStep_InfoFieldValueChanged>& change) {
        // The message goes to every subscriber, so the id tells whether this question is meant.
        if (change->UniqInteractivityId != _uniqInteractivityId || !_infoFrame) return;
        // `std::ssize` keeps the comparison signed. With two lines, 0 and 1 are taken, while -1
        // and 2 are ignored.
        if (change->Index >= 0 && change->Index < std::ssize(_infoFrame->InfoTexts))
            _infoFrame->InfoTexts[static_cast<std::size_t>(change->Index)]->ChangeValue(change->CurrentValue);
    }

    ui::Text _header{this, "header"}, _content{this, "content"};
    ui::Image _icon{this, "icon"};
    PersonIcon _personIcon{this, "person"};
    ui::List _lines{this, "lines"}, _bars{this, "bars"}, _controls{this, "controls"};
    ui::List _buttonParent{this, "button"}, _buttonsGridParent{this, "buttons"};
    std::string _uniqInteractivityId;
    // Points into `_lines`, which owns the frame.
    InfoFrameView* _infoFrame = nullptr;
};
REGISTER_POPUP_VIEW(AutoActivityPopupView);

} // namespace
