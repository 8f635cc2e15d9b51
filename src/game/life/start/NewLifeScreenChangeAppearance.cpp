/*
 * Lets the player pick drawn looks for the preview person, one tab at a time. A chosen tab arrives
 * through the callbacks of _partToggle, and its handler switches one of two helpers off before the
 * other on, because both are built on the same variants and slider. Activate connects the
 * callbacks and takes in the person on whom the handlers work. Deactivate cuts the callbacks again
 * but keeps the person.
 */
#include "game/life/start/NewLifeScreenChangeAppearance.h"

#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/Person.h"

NewLifeScreenChangeAppearance_VT1::NewLifeScreenChangeAppearance_VT1(AppearanceControls& controls)
    : _partToggle(controls.Tabs, SetupTabs(controls.Tabs, SettingsProvider::Get<PersonEditorScreenSettings>().Tabs)),
      _changeRaceLogic(controls.Variants, controls.Slider),
      _changeAppearancePartLogic(controls.Variants, controls.Slider) {}

// Callbacks and person are in place before the first tab is selected, so a selection that is
// reported at once already finds what it needs.
void NewLifeScreenChangeAppearance_VT1::Activate(std::shared_ptr<Person> characterPreview) {
    _partToggle.RacePartSelected = [this] { OnRacePartSelected(); };
    _partToggle.AppearancePartSelected = [this](AppearancePartType type) { OnAppearancePartSelected(type); };
    _changeAppearancePartLogic.ColorChanged = [this](int, const auto& color) { OnAppearancePartColorChanged(color); };

    _person = std::move(characterPreview);
    std::set parts{AppearancePartType::Face, AppearancePartType::Eyes, AppearancePartType::Brows,
                   AppearancePartType::Hair, AppearancePartType::Lips};
    // A tab whose part is not in this set is switched off, so a woman gets no beard tab.
    if (_person->Gender != Genders::Female) parts.insert(AppearancePartType::Beard);
    _partToggle.SetPartsActive(parts);
    // Comes after SetPartsActive, because that decides which tabs are active at all.
    _partToggle.SetFirstActiveButtonSelected();
}

void NewLifeScreenChangeAppearance_VT1::Deactivate() {
    _partToggle.RacePartSelected = nullptr;
    _partToggle.AppearancePartSelected = nullptr;
    _changeAppearancePartLogic.ColorChanged = nullptr;
}

void NewLifeScreenChangeAppearance_VT1::OnRacePartSelected() {
    _changeAppearancePartLogic.Deactivate();
    _changeRaceLogic.Activate();
    _changeRaceLogic.Setup(_person,
                           SettingsProvider::Get<PersonEditorScreenSettings>().GetItemTitle(AppearanceType::Type));
}

void NewLifeScreenChangeAppearance_VT1::OnAppearancePartSelected(AppearancePartType type) {
    _changeRaceLogic.Deactivate();
    _changeAppearancePartLogic.Activate();
    _currentAppearancePartType = type;
    ColorGroupType group = appearance::GetColorGroupTypeForEditing(type);
    const auto& colors = appearance::LookBook::Current().Colors();
    // Hair and beard are offered natural colours only; for the other groups no tag narrows the
    // choice.
    bool grows = group == ColorGroupType::Hair || group == ColorGroupType::Beard;
    _changeAppearancePartLogic.Setup(
        _person, type, SettingsProvider::Get<PersonEditorScreenSettings>().GetItemTitle(type), group,
        grows ? colors.Get(group, _person->Race, {ColorGroupTag::Natural}) : colors.Get(group, _person->Race));
}

/// Hair and beard have one colour.
void NewLifeScreenChangeAppearance_VT1::OnAppearancePartColorChanged(const appearance::Color& color) {
    // The cast gives null for looks of another kind than AppearanceState2D, and then there is
    // nothing to match.
    auto* look = dynamic_cast<AppearanceState2D*>(_person->AppearanceState().get());
    ColorGroupType group = appearance::GetColorGroupTypeForEditing(_currentAppearancePartType);
    if (!look) return;
    // Only the counterpart is set here: a new hair colour goes to the beard and the other way
    // round, whatever the gender.
    if (group == ColorGroupType::Hair) look->CurrentSet().SetColor(ColorGroupType::Beard, color);
    if (group == ColorGroupType::Beard) look->CurrentSet().SetColor(ColorGroupType::Hair, color);
}
