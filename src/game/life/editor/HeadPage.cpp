/*
 * Sets up the page for changing a head and ties its tabs to the person being edited. Each static
 * function returns an Offer that says which slots are shown, how colours are handled and whether
 * race can be changed. Activate applies the offer to a person and links tab choices to the race or
 * part logic; Deactivate cuts these links again.
 */
#include "game/life/editor/HeadPage.h"

#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/model/person/Person.h"

namespace {

using Slots = std::set<AppearanceSlot>;

const PersonEditorScreenSettings& HeadEditor() { return SettingsProvider::Get<PersonEditorScreenSettings>(); }

// The order has to match the part buttons that the constructor builds from the same HeadTabs.
std::vector<AppearanceSlot> TabSlots() {
    std::vector<AppearanceSlot> slots;
    for (const HeadTab& tab : HeadEditor().HeadTabs) slots.push_back(tab.Slot);
    return slots;
}

} // namespace

// The last value switches the race tab on. The other offers leave it off.
HeadPage::Offer HeadPage::NewLifeScreenChangeAppearance_VT2() {
    using enum AppearanceSlot;
    auto slots = [](const Person& person) {
        Slots shown{FaceForm, EyesForm, LipsForm, NoseSize, Eyebrow, HairCuts, Eyelashes};
        if (person.Gender != Genders::Female) shown.insert({Beard, Mustaches});
        return shown;
    };
    return {slots, {{Slots{HairCuts, Beard, Eyebrow, Mustaches}}}, true};
}

// A slot needs at least two variants for this person: with one there is nothing to choose, and its
// tab is dropped.
HeadPage::Offer HeadPage::NpcEditorScreenChangeAppearance_VT2() {
    using enum AppearanceSlot;
    auto slots = [](const Person& person) {
        Slots shown{Earphones,   Earrings, Eyebrow,      Eyelashes, Flies,          Glasses,
                    Hat,         Mouth,    Teeth,        EyesForm,  FaceForm,       HairCuts,
                    LipPiercing, LipsForm, NosePiercing, NoseSize,  TonguePiercing, EyeBrowPiercing};
        shown.merge(person.Gender == Genders::Male ? Slots{Mustaches, Beard}
                                                   : Slots{Blush, Eyeliner, EyeShadows, Lipstick});
        // No tab for what is not to be had at this age.
        std::erase_if(shown, [&](AppearanceSlot slot) { return VariantsFor(person, slot).size() < 2; });
        return shown;
    };
    return {slots, {{Slots{HairCuts, Eyebrow}, Slots{Beard, Mustaches}}, true, true}};
}

HeadPage::Offer HeadPage::HairStyleChange_VT2() {
    using enum AppearanceSlot;
    return {[](const Person&) {
                return Slots{HairCuts, Eyebrow, Eyelashes};
            },
            {{Slots{HairCuts, Eyebrow}}, true, true}};
}

HeadPage::Offer HeadPage::BeardChange_VT2() {
    using enum AppearanceSlot;
    return {[](const Person&) { return Slots{Beard, Mustaches}; }, {{Slots{Beard, Mustaches}}, true, true}};
}

HeadPage::Offer HeadPage::AccessoryChange_VT2(std::function<std::string(AppearanceSlot)> itemName) {
    using enum AppearanceSlot;
    auto slots = [](const Person& person) {
        Slots shown{LipPiercing, NosePiercing, TonguePiercing, EyeBrowPiercing, Hat,   Earrings,   Glasses,
                    Earphones,   Teeth,        Flies,          Eyeliner,        Blush, EyeShadows, Lipstick};
        std::erase_if(shown, [&](AppearanceSlot slot) {
            // An accessory with a single variant gets no tab, while any other slot with one does.
            return VariantsFor(person, slot).size() < (heads::IsAccessory(slot) ? 2u : 1u);
        });
        return shown;
    };
    return {slots, {}, false, std::move(itemName)};
}

HeadPage::HeadPage(AppearanceControls& controls, Offer offer)
    : _controls(controls), _offer(std::move(offer)), _partToggle(controls.Tabs, TabSlots()) {
    // The race button comes first and the parts follow, so three head tabs make four buttons.
    // TabSlots lists the parts alone.
    std::vector<ui::Option> buttons{{HeadEditor().GetItemTitle(AppearanceType::Type), HeadEditor().RaceIcon}};
    for (const HeadTab& tab : HeadEditor().HeadTabs) buttons.push_back({HeadEditor().GetItemTitle(tab.Slot), tab.Icon});
    controls.Tabs.Setup(buttons);
}

std::string HeadPage::NameOf(AppearanceSlot slot) const {
    return _offer.ItemName ? _offer.ItemName(slot) : HeadEditor().GetItemTitle(slot);
}

// Callbacks and visible tabs are set before the first active button is selected, so that this
// selection already reaches the right logic. The callbacks share ownership of the person and keep
// it alive until they are replaced or cleared.
void HeadPage::Activate(std::shared_ptr<Person> person) {
    _partToggle.RacePartSelected = [this, person] {
        _changeRaceLogic.Setup(person, HeadEditor().GetItemTitle(AppearanceType::Type));
    };
    _partToggle.AppearancePartSelected = [this, person](AppearanceSlot slot) {
        _changeAppearancePartLogic.Setup(person, slot, NameOf(slot), _offer.Colors);
    };
    _partToggle.SetRaceActive(_offer.Race);
    _partToggle.SetPartsActive(_offer.Slots(*person));
    _partToggle.SetFirstActiveButtonSelected();
}

// Also clears the callbacks on the variants and the slider, as these controls belong to the caller
// and may outlast the page.
void HeadPage::Deactivate() {
    _partToggle.RacePartSelected = nullptr;
    _partToggle.AppearancePartSelected = nullptr;
    _controls.Variants.ItemChanged = nullptr;
    _controls.Slider.ValueChanged = nullptr;
}
