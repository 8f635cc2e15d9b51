/*
 * Shows what the controller hands it: a person on the stage, one of three panels, and buttons
 * whose actions come from outside. The view keeps the preview person and the name field, and
 * derives the full name from both. SetDummy therefore has to come before whatever asks for a name.
 * The panels take turns through Show, which also sets the title.
 */
#include "game/life/start/PersonEditorScreenView.h"

#include "engine/Log.h"
#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/model/person/Person.h"

REGISTER_SETTINGS(PersonEditorScreenSettings);

PersonEditorScreenView::PersonEditorScreenView(ui::Element* parent, std::string name)
    : Element(parent, std::move(name)), _inputWithTitle(_namePanel.Add<InputWithTitle>()) {
    const auto& settings = SettingsProvider::Get<PersonEditorScreenSettings>();
    _maleGenderButton.Text = settings.Male();
    _femaleGenderButton.Text = settings.Female();
    // The male bar stays on, so the view begins with the male gender marked.
    _femaleGenderBarOn.Active = false;
    _randomButton.Label = settings.RandomBtn();
    SetSpriteRandomButton(true);
    _fullName.Plain = true;
    _inputWithTitle.InputField.OnChange = [this](const std::string&) { ShowName(); };
}

std::string PersonEditorScreenView::FirstName() const {
    const std::string& typed = _inputWithTitle.Text();
    // An empty field, or one with nothing but spaces, falls back to the dummy's own name. Other
    // input is returned unchanged, outer spaces included.
    return typed.find_first_not_of(' ') == std::string::npos ? _dummy->FirstName : typed;
}

void PersonEditorScreenView::Show(Panel& panel, std::string title) {
    // Panels are compared by address, so exactly the one passed in stays on.
    for (Panel* page : {&_namePanel, &_parametersPanel, &_appearanceScreen}) page->Active = page == &panel;
    panel.Title = std::move(title);
}

void PersonEditorScreenView::SetOnClickMaleButton(GenderAction action) {
    _maleGenderButton.OnClick = [this, action = std::move(action)] {
        // The bars change before the action runs, so the mark is already right when the new person
        // is shown.
        _femaleGenderBarOn.Active = false;
        _maleGenderBarOn.Active = true;
        action(Genders::Male);
    };
}

void PersonEditorScreenView::SetOnClickFemaleButton(GenderAction action) {
    _femaleGenderButton.OnClick = [this, action = std::move(action)] {
        _maleGenderBarOn.Active = false;
        _femaleGenderBarOn.Active = true;
        action(Genders::Female);
    };
}

// Needs a dummy, since the last name is read from it in each case.
void PersonEditorScreenView::ShowName() { _fullName = FirstName() + " " + _dummy->LastName; }

void PersonEditorScreenView::SetScreenIcon() {
    if (!_dummy) engine::LogError("NULL");
    _icon.Initialize(_dummy);
    if (_dummy) ShowName();
}

void PersonEditorScreenView::SetAppearanceScreenParticles() {
    // The exchange returns the old flag and sets it, so a second visit to the page starts no new
    // burst.
    if (!std::exchange(_appearanceParticlesIsInit, true)) _particles.StartParticles(ParticleMaterialType::GoldStar);
}

void PersonEditorScreenView::SetApplyButtonData(std::string title, std::function<void()> action,
                                                bool ignoreConfirmKey) {
    // Written on each call, so a later page that leaves the argument out gets the confirm key
    // back.
    _ignoreConfirmKey.Active = ignoreConfirmKey;
    _applyButton.Text = std::move(title);
    _applyButton.OnClick = std::move(action);
    _applyButton.ClickDelay = 0.3; // a double click skips no page
}

void PersonEditorScreenView::SetSpriteRandomButton(bool addIsViewed) {
    const auto& settings = SettingsProvider::Get<PersonEditorScreenSettings>();
    _randomButton.Icon = addIsViewed ? settings.RandomIcon : settings.AdvertIcon;
}
