/*
 * Picks the variant and colour of one slot of a modelled head, or the race and skin colour, and
 * writes them into the person's Appearance3DState. Setup has to come first: it stores the person,
 * fills the borrowed controls and puts its own handlers on them. A new variant, race or skin
 * colour goes into the look as an altered copy of the slot's state, while the colour of a slot is
 * set on the state in place. Slider positions serve as indexes into _colors.
 */
#include "game/life/editor/HeadPickers.h"

#include "engine/Log.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/start/ChangeRace.h"
#include "game/model/person/Person.h"

#include <algorithm>

namespace {

AppearanceSlotState* SlotStateOf(const Person& person, AppearanceSlot slot) {
    Appearance3DState* look = Appearance3DState::Of(person);
    AppearanceSlotState* state = look ? look->TryGetSlotState(slot) : nullptr;
    if (!state) engine::LogError("State of slot " + reflect::NameOf(slot) + " is not detected");
    return state;
}

/// 0 when the colour that is worn is not on offer.
int PlaceOfWorn(const heads::Colors& colors, const AppearanceSlotState& state) {
    // Only the colour at place 0 counts. With none worn the test fails for each offer, so the
    // answer is 0 too, as it is for an empty list, where 0 is no valid index.
    auto worn = state.TryGetColor(0);
    auto found = std::ranges::find_if(colors, [&](const auto& color) { return worn && LooksSame(color, *worn); });
    return found == colors.end() ? 0 : static_cast<int>(found - colors.begin());
}

bool ShowsColors(const AppearanceSlotState& state) {
    using enum AppearanceSlot;
    constexpr int Hairless = 4; // as the first variant
    const AppearanceSlot slot = state.Slot();
    if (slot == Eyebrow) return true;
    // Variants 0 and Hairless leave nothing to colour, so hair hides the slider for both.
    if (std::ranges::count(heads::HairSlots, slot)) return state.Index() != 0 && state.Index() != Hairless;
    return heads::IsAccessory(slot) && slot != Flies && slot != EyeShadows && state.Index() != 0;
}

} // namespace

heads::Variants VariantsFor(const Person& person, AppearanceSlot slot) {
    return heads::AppearanceSettingsPack::Current().Of(slot).GetVariants(
        {{person.Gender}, {person.Race}, {person.AgeInYears()}});
}

// ---------------------------------------------------------------- a slot

AppearanceSlotState* ChangeAppearancePart_VT2::StateOf(AppearanceSlot slot) const {
    return SlotStateOf(*_person, slot);
}

void ChangeAppearancePart_VT2::Setup(std::shared_ptr<Person> person, AppearanceSlot slot, const std::string& itemName,
                                     HeadColorRules rules) {
    // Checked before any member is written, so a missing slot leaves the picker with the person it
    // had.
    const AppearanceSlotState* state = SlotStateOf(*person, slot);
    if (!state) return;
    _person = std::move(person);
    _slot = slot;
    _rules = std::move(rules);

    SelectPanel::Items items;
    std::vector<DynamicSelectableAppearanceVariantsGroup::Entry> icons;
    const bool accessory = heads::IsAccessory(slot);
    int worn = 0;
    for (int index = 0; const heads::AppearanceVariant* variant : VariantsFor(*_person, slot)) {
        // An accessory can be left off, so its index 0 is the none entry and index 1 is numbered
        // 1. Elsewhere index 0 is numbered 1 and index 1 is numbered 2.
        std::string title = accessory && index == 0
                                ? LocalizationProvider::GetRandom("none")
                                : StringUtils::Format("{0} {1}", {itemName, accessory ? index : index + 1});
        // Compared by address. If the worn variant is not on offer, worn stays 0 and
        // TakeSelectedVariant below puts the first variant on.
        if (variant == &state->Variant()) worn = index;
        items.push_back(std::make_shared<SelectItem<Appearance3DElement>>(title, Appearance3DElement{index++, slot}));
        icons.push_back({variant, std::move(title)});
    }
    _controls.Variants.Setup(std::move(items), worn);
    _controls.Icons.Initialize(_person, slot, icons);
    TakeSelectedVariant();
    // ShowColors must run first, as it fills _colors. A worn colour that is not on offer gives 0,
    // so the first offered one is written.
    TryUpdatePersonAppearanceColor(ShowColors());

    _controls.Variants.ItemChanged = [this](const auto&) {
        TakeSelectedVariant();
        ShowColors();
    };
    _controls.Icons.OnValueSelected = [this](int index) { _controls.Variants.MoveTo(index); };
    _controls.Slider.ValueChanged = [this](int point) { TryUpdatePersonAppearanceColor(point); };
}

void ChangeAppearancePart_VT2::TakeSelectedVariant() {
    auto item = _controls.Variants.GetSelectItem<Appearance3DElement>();
    if (!item) return;
    _controls.Icons.Select(item->Item.Index);
    const heads::AppearanceVariant& variant = *VariantsFor(*_person, _slot).at(std::size_t(item->Item.Index));
    AppearanceSlotState next = StateOf(_slot)->Clone();
    next.SetVariant(variant);
    // Colours already there are kept and only missing places are filled. With one colour and a
    // variant of three materials, i takes 1 and 2, and each gets the first colour its material
    // offers, if any.
    for (std::size_t i = next.Colors().size(); i < variant._materialSettings.size(); ++i)
        if (auto offered = variant._materialSettings[i].GetColors(_person->AgeInYears(), _person->Race, {}, true);
            !offered.empty())
            next.SetColor(static_cast<int>(i), offered.front());
    Appearance3DState::Of(*_person)->SetSlotState(std::move(next));
}

int ChangeAppearancePart_VT2::ShowColors() {
    const AppearanceSlotState& state = *StateOf(_slot);
    const bool grows = std::ranges::count(heads::HairSlots, _slot);
    heads::MaterialSettings::Tags tags;
    // Both rules touch hair slots alone; other slots ask without tags and with the person's race.
    if (grows && !_rules.AllowExtendedColors) tags = std::vector{ColorSetTag::Natural};
    std::optional<Race> race = _person->Race;
    if (grows && _rules.IgnoreRaceHairColorConditions) race.reset();
    const auto& materials = state.Variant()._materialSettings;
    _colors = materials.empty() ? heads::Colors{} : materials[0].GetColors(_person->AgeInYears(), race, tags, true);

    const int point = PlaceOfWorn(_colors, state);
    _controls.Slider.Active = ShowsColors(state);
    _controls.Slider.Setup(point, _colors, LocalizationProvider::GetRandom("color"));
    return point;
}

void ChangeAppearancePart_VT2::TryUpdatePersonAppearanceColor(int point) {
    if (point < 0 || point >= std::ssize(_colors)) return;
    // Only groups that contain this slot are merged in. With groups {A, B} and {B, C}, a colour
    // for A goes to A and B, and one for B to all three.
    std::set slots{_slot};
    for (const auto& joined : _rules.SlotsWithJoinedColor)
        if (joined.contains(_slot)) slots.insert(joined.begin(), joined.end());
    for (AppearanceSlot slot : slots) {
        AppearanceSlotState* state = StateOf(slot);
        if (!state) return;
        state->SetColor(0, _colors[static_cast<std::size_t>(point)]);
    }
}

// ---------------------------------------------------------------- the race

heads::Colors ChangeRace_VT2::SkinColors(const heads::MaterialSettings::Tags& tags) const {
    const auto& materials = SlotStateOf(*_person, AppearanceSlot::Skin)->Variant()._materialSettings;
    return materials.empty() ? heads::Colors{}
                             : materials[0].GetColors(_person->AgeInYears(), _person->Race, tags, true);
}

void ChangeRace_VT2::Setup(std::shared_ptr<Person> person, const std::string& selectPanelTitle) {
    const AppearanceSlotState* skin = SlotStateOf(*person, AppearanceSlot::Skin);
    if (!skin) return;
    _person = std::move(person);
    _colors = SkinColors({});
    _controls.Icons.Empty();
    _controls.Slider.Active = true;
    _controls.Slider.Setup(PlaceOfWorn(_colors, *skin), _colors, LocalizationProvider::GetRandom("color"));
    OfferRaces(_controls.Variants, _person->Race, selectPanelTitle);
    _controls.Variants.ItemChanged = [this](const auto&) { OnRaceChanged(); };
    _controls.Slider.ValueChanged = [this](int index) { UpdateSkinColor(index); };
}

void ChangeRace_VT2::OnRaceChanged() {
    _person->Race = _controls.Variants.GetSelectItem<Race>()->Item;
    _colors = SkinColors({});
    _controls.Slider.Setup(0, SkinColors(std::vector<ColorSetTag>{}), LocalizationProvider::GetRandom("color"));
    UpdateSkinColor(0);
}

void ChangeRace_VT2::UpdateSkinColor(int index) {
    // White stands in for an empty list; otherwise the index must lie within _colors, or at
    // throws.
    const auto color = _colors.empty() ? heads::Color{1, 1, 1, 1} : _colors.at(static_cast<std::size_t>(index));
    const auto& skins = heads::AppearanceSettingsPack::Current().Of(AppearanceSlot::Skin);
    AppearanceSlotState skin = SlotStateOf(*_person, AppearanceSlot::Skin)->Clone();
    // The skin variant depends on the race, so the first one for gender and race is set again each
    // time; there must be at least one.
    skin.SetVariant(*skins.GetVariants({{_person->Gender}, {_person->Race}}).at(0));
    skin.TakeColors({color, color});
    Appearance3DState::Of(*_person)->SetSlotState(std::move(skin));
}
