/*
 * Runs the appearance page for drawn faces: it offers tabs for the parts that may be edited and
 * sets up variants and colours for the chosen one. Activate takes the person, works out the tabs
 * and selects the first; each selection arrives in OnAppearancePartTypeChanged, which hands
 * person, part and colours to _changeAppearancePartLogic. Deactivate takes the handler off again,
 * so Activate is needed before tabs have an effect.
 */
#include "game/life/editor/NpcEditorScreenChangeAppearance.h"

#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/Person.h"

NpcEditorScreenChangeAppearance_VT1::NpcEditorScreenChangeAppearance_VT1(AppearanceControls& controls)
    : _controls(controls),
      _partToggle(controls.Tabs,
                  SetupTabs(controls.Tabs, SettingsProvider::Get<PersonEditorScreenSettings>().NpcTabs)) {}

void NpcEditorScreenChangeAppearance_VT1::Activate(std::shared_ptr<Person> person) {
    _person = std::move(person);
    _changeAppearancePartLogic.Activate();
    // Has to be in place before the first tab is selected at the end, as it is what fills the
    // controls.
    _partToggle.AppearancePartSelected = [this](AppearancePartType type) { OnAppearancePartTypeChanged(type); };

    const auto& book = appearance::LookBook::Current();
    const AgeStage stage = AppearanceStageOf(_person->AgeInYears());
    // A set, since faces and accessories both add to it and a part needs one tab only.
    std::set<AppearancePartType> parts;
    auto offer = [&](const auto& groups) {
        for (const appearance::AppearanceGroup& group : groups)
            if (appearance::IsAvailableForEditing(group.AppearancePartType, _person->IsPrisoner()))
                parts.insert(group.AppearancePartType);
    };
    offer(book.Faces().Nearest(stage, _person->Gender, _person->Race).AllGroups());
    offer(book.Accessories().Nearest(stage, _person->Gender).AllGroups());
    _partToggle.SetRaceActive(false);
    _partToggle.SetPartsActive(parts);
    _partToggle.SetFirstActiveButtonSelected();
}

void NpcEditorScreenChangeAppearance_VT1::Deactivate() {
    _changeAppearancePartLogic.Deactivate();
    _partToggle.AppearancePartSelected = nullptr;
}

void NpcEditorScreenChangeAppearance_VT1::OnAppearancePartTypeChanged(AppearancePartType type) {
    using Part = AppearancePartType;
    // Null when the look is not a drawn one; the loop then leaves it alone.
    auto* look = dynamic_cast<AppearanceState2D*>(_person->AppearanceState().get());
    // So that the hair can be seen.
    for (auto [hair, hat] : {std::pair{Part::Hair, Part::Hat}, {Part::PrisonerHair, Part::PrisonerHat}})
        if (type == hair && look && look->CurrentSet().TryGetAppearancePart(hat))
            look->CurrentSet().SetAppearancePart(hat, 0);

    const std::string title = SettingsProvider::Get<PersonEditorScreenSettings>().GetItemTitle(type);
    const ColorGroupType group = appearance::GetColorGroupTypeForEditing(type);
    if (group == ColorGroupType::Hair || group == ColorGroupType::Beard) {
        auto groups = SetupHairColors(_controls.Groups, group, _person->Race);
        // The toggle lives in a member because the logic works with it after this call; emplace
        // replaces the one of the part before.
        return _changeAppearancePartLogic.Setup(_person, type, title, group,
                                                _colorGroupToggle.emplace(_controls.Groups, std::move(groups)));
    }
    const auto& colors = appearance::LookBook::Current().Colors();
    // Only hats depend on imprisonment: prisoners get the colours tagged for them, others those
    // without a tag.
    _changeAppearancePartLogic.Setup(_person, type, title, group,
                                     group != ColorGroupType::Hat ? colors.Get(group, _person->Race)
                                     : _person->IsPrisoner()
                                         ? colors.Get(group, _person->Race, {ColorGroupTag::Prisoner})
                                         : colors.GetEmptyTag(group, _person->Race));
}
