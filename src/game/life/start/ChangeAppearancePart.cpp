/*
 * Connects a select panel and a colour slider to one part of a person's drawn look. A Setup call
 * stores the person and the colour type, fills both controls from the look, then writes the shown
 * selection back, so a look that lacks the part or colour receives one. After Activate, changes in
 * the controls pass through the two TryUpdate methods, and the outward callbacks fire only when
 * these report a change. The offered colours come either from a plain list or from the current
 * group of a ColorGroupToggle, and OfferedColors decides which by whether a toggle is set.
 */
#include "game/life/start/ChangeAppearancePart.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/Person.h"

#include <algorithm>

using appearance::AppearanceGroup;
using appearance::LookBook;

namespace {

/// Stored colours may be half a step off; -1 when none is meant.
int PlaceOf(const std::vector<appearance::Color>& colors, const appearance::Color& color) {
    auto found = std::ranges::find_if(colors, [&](const auto& offered) { return LooksSame(offered, color); });
    return found == colors.end() ? -1 : static_cast<int>(found - colors.begin());
}

// A variant without slots counts as showing nothing too, because all_of is true for an empty
// range.
bool ShowsNothing(const appearance::SkeletonSlotList& variant) {
    return std::ranges::all_of(variant.Slots, [](const auto& slot) { return slot.Region.empty(); });
}

} // namespace

// ---------------------------------------------------------------- groups of colours

ColorGroupToggle::ColorGroupToggle(ToggleButtons& toggleButtons, std::vector<ColorGroup> colorGroups)
    : _toggleButtons(toggleButtons), _colorGroups(std::move(colorGroups)) {
    // The handler holds this object's address, so the toggle must stay where it is and outlive the
    // handler.
    _toggleButtons.IndexChanged = [this](int index) {
        // The index is stored first because CurrentColorGroup reads it. ValueChanged is called
        // through a copy, so a listener may replace or clear it during the call.
        _currentIndex = index;
        if (auto changed = ValueChanged) changed(CurrentColorGroup());
    };
}

// With groups {a, b} and {c}, colour c selects group 1 and returns 0, its place inside that group.
// A colour found in two groups selects the earlier one.
int ColorGroupToggle::SetSelected(const appearance::Color& color) {
    for (int group = 0; group < static_cast<int>(_colorGroups.size()); ++group) {
        int place = PlaceOf(_colorGroups[static_cast<std::size_t>(group)].Colors, color);
        if (place < 0) continue;
        SetSelected(group);
        return place;
    }
    return -1;
}

std::vector<appearance::ColorGroup> SetupHairColors(ToggleButtons& buttons, ColorGroupType group, Race race) {
    std::vector<appearance::ColorGroup> groups;
    std::vector<ui::Option> names;
    for (ColorGroupTag tag : {ColorGroupTag::Natural, ColorGroupTag::Unnatural, ColorGroupTag::Gray}) {
        auto colors = LookBook::Current().Colors().Get(group, race, {tag});
        // Skipping an empty group in both lists keeps button and group indices equal: with no
        // unnatural colours, grey is button 1 and groups[1].
        if (colors.empty()) continue;
        groups.emplace_back().Colors = std::move(colors);
        names.push_back({SettingsProvider::Get<PersonEditorScreenSettings>().HairColors(tag), {}});
    }
    // Drops the handler of an earlier toggle, so it can't receive indices meant for the new names.
    // A ColorGroupToggle for these buttons has to be constructed after this call, since its
    // constructor installs the handler.
    buttons.IndexChanged = nullptr;
    buttons.Setup(names);
    return groups;
}

std::vector<AppearancePartType> SetupTabs(ToggleButtons& buttons, const std::vector<EditorTab>& tabs) {
    const auto& settings = SettingsProvider::Get<PersonEditorScreenSettings>();
    // The race takes button 0 and is not in the returned list, so button i belongs to parts[i -
    // 1].
    std::vector<ui::Option> names{{settings.GetItemTitle(AppearanceType::Type), settings.RaceIcon}};
    std::vector<AppearancePartType> parts;
    for (const EditorTab& tab : tabs) {
        names.push_back({settings.GetItemTitle(tab.Part), tab.Icon});
        parts.push_back(tab.Part);
    }
    buttons.Setup(names);
    return parts;
}

// ---------------------------------------------------------------- the picker

void ChangeAppearancePart::Activate() {
    // A repeated call changes nothing, as the flag is already set.
    if (std::exchange(_isActive, true)) return;
    _selectPanel.ItemChanged = [this](const auto&) { OnAppearanceItemChanged(); };
    _slider.ValueChanged = [this](int index) { OnColorSliderValueChanged(index); };
}

void ChangeAppearancePart::Deactivate() {
    // An inactive picker must not clear the handlers, which may by now belong to another picker on
    // the same controls. For the same reason, deactivate the old picker before activating the
    // next.
    if (!std::exchange(_isActive, false)) return;
    _selectPanel.ItemChanged = nullptr;
    _slider.ValueChanged = nullptr;
}

void ChangeAppearancePart::Setup(std::shared_ptr<Person> person, ColorGroupType colorGroupType, Colors colors,
                                 SelectPanel::Items items, int index) {
    // Person and colour type come first because SetupColors looks up the worn colour with them.
    // WriteSelection then reads what both controls show, so it has to follow their setup.
    _person = std::move(person);
    _currentColorGroupType = colorGroupType;
    _selectPanel.Setup(std::move(items), index);
    SetupColors(std::move(colors));
    WriteSelection();
    UpdateSliderInteraction();
}

void ChangeAppearancePart::Setup(std::shared_ptr<Person> person, AppearancePartType type, const std::string& itemName,
                                 ColorGroupType colorGroupType, ColorGroupToggle& colorGroupToggle) {
    _person = std::move(person);
    _currentColorGroupType = colorGroupType;
    SetupItems(type, itemName);
    SetupColors(colorGroupToggle);
    WriteSelection();
}

void ChangeAppearancePart::Setup(std::shared_ptr<Person> person, AppearancePartType type, const std::string& itemName,
                                 ColorGroupType colorGroupType, Colors colors) {
    _person = std::move(person);
    _currentColorGroupType = colorGroupType;
    SetupItems(type, itemName);
    SetupColors(std::move(colors));
    WriteSelection();
    UpdateSliderInteraction();
}

// Null without a person, or when the look is missing or not an AppearanceState2D; callers then
// leave the look alone.
AppearanceSet* ChangeAppearancePart::CurrentSet() const {
    auto* look = _person ? dynamic_cast<AppearanceState2D*>(_person->AppearanceState().get()) : nullptr;
    return look ? &look->CurrentSet() : nullptr;
}

// Needs a person. Accessories are looked up by age stage and gender, other parts by race as well.
const AppearanceGroup* ChangeAppearancePart::GroupOf(AppearancePartType type) const {
    const LookBook& book = LookBook::Current();
    AgeStage stage = AppearanceStageOf(_person->AgeInYears());
    std::string name = reflect::NameOf(type);
    return appearance::IsAccessory(type) ? book.Accessories().Nearest(stage, _person->Gender).Find(name)
                                         : book.Faces().Nearest(stage, _person->Gender, _person->Race).Find(name);
}

std::shared_ptr<SelectItem<>> ChangeAppearancePart::ItemOf(const AppearanceGroup& group, AppearanceElement element,
                                                           const std::string& itemName) {
    // Index 2 is shown as number 2 for an accessory but as 3 for any other part.
    int number = appearance::IsAccessory(element.AppearancePartType) ? element.Index : element.Index + 1;
    return std::make_shared<SelectItem<AppearanceElement>>(ShowsNothing(group.Variant(element.Index))
                                                               ? LocalizationProvider::GetRandom("none")
                                                               : StringUtils::Format("{0} {1}", {itemName, number}),
                                                           element);
}

void ChangeAppearancePart::SetupItems(AppearancePartType type, const std::string& itemName) {
    SelectPanel::Items items;
    const AppearanceGroup* group = GroupOf(type);
    // A part without a group gives an empty list instead of failing.
    int count = group ? static_cast<int>(group->SlotList.size()) : 0;
    for (int i = 0; i < count; ++i) items.push_back(ItemOf(*group, {i, type}, itemName));
    const AppearanceSet* set = CurrentSet();
    _selectPanel.Setup(std::move(items), set ? set->TryGetAppearancePart(type).value_or(0) : 0);
}

void ChangeAppearancePart::SetupColors(Colors colors) {
    // The toggle must be let go here, otherwise OfferedColors would keep returning its group
    // instead of the new list.
    if (_colorGroupToggle) {
        _colorGroupToggle->SetActive(false);
        _colorGroupToggle->ValueChanged = nullptr;
        _colorGroupToggle = nullptr;
    }
    _colors = std::move(colors);
    const AppearanceSet* set = CurrentSet();
    auto color = set ? set->TryGetColor(_currentColorGroupType) : std::nullopt;
    // A family shares one skin, whatever else the origin of each of them offers.
    if (color && _currentColorGroupType == ColorGroupType::Skin && PlaceOf(_colors, *color) < 0)
        _colors.insert(_colors.begin(), *color);
    // A worn colour that isn't offered gives -1, which becomes 0, so WriteSelection replaces it
    // with the first offered colour. An unlisted skin colour was put in front above and is
    // therefore kept.
    SetupSlider(color ? std::max(PlaceOf(_colors, *color), 0) : 0);
}

void ChangeAppearancePart::SetupColors(ColorGroupToggle& colorGroupToggle) {
    _colors.clear();
    // The previous toggle is switched off before the new one is switched on, so the buttons end up
    // active even if both toggles share them.
    if (_colorGroupToggle && _colorGroupToggle != &colorGroupToggle) {
        _colorGroupToggle->SetActive(false);
        _colorGroupToggle->ValueChanged = nullptr;
    }
    _colorGroupToggle = &colorGroupToggle;
    colorGroupToggle.SetActive(true);
    colorGroupToggle.ValueChanged = nullptr; // what is shown first is no choice of the player
    const AppearanceSet* set = CurrentSet();
    auto color = set ? set->TryGetColor(_currentColorGroupType) : std::nullopt;
    int place = 0;
    // When no group has the colour, the toggle keeps its current group and the slider starts at
    // that group's first colour.
    if (color)
        place = std::max(colorGroupToggle.SetSelected(*color), 0);
    else
        colorGroupToggle.SetSelected(0);
    // Connected only after the selection above, so that it doesn't run OnColorGroupChanged during
    // setup.
    colorGroupToggle.ValueChanged = [this](const appearance::ColorGroup& group) { OnColorGroupChanged(group); };
    SetupSlider(place);
}

void ChangeAppearancePart::SetupSlider(int index) {
    _slider.Setup(index, OfferedColors(), LocalizationProvider::GetRandom("color"));
}

void ChangeAppearancePart::WriteSelection() {
    if (auto item = _selectPanel.GetSelectItem<AppearanceElement>())
        TryUpdatePersonAppearancePart(item->Item.AppearancePartType, item->Item.Index);
    TryUpdatePersonAppearanceColor(static_cast<int>(_slider.CurrentValue()));
}

/// Only what takes the colour can be coloured.
void ChangeAppearancePart::UpdateSliderInteraction() {
    auto item = _selectPanel.GetSelectItem<AppearanceElement>();
    const AppearanceGroup* group = item ? GroupOf(item->Item.AppearancePartType) : nullptr;
    bool takesColor = group && std::ranges::any_of(group->Variant(item->Item.Index).Slots, [this](const auto& slot) {
                          return slot.ColorGroupType == _currentColorGroupType;
                      });
    // With a single colour there is nothing to slide to, so the slider is locked even if the
    // variant takes the colour.
    _slider.SetInteractable(takesColor && OfferedColors().size() > 1);
}

bool ChangeAppearancePart::TryUpdatePersonAppearancePart(AppearancePartType type, int index) {
    AppearanceSet* set = CurrentSet();
    if (!set) return false;
    // An interchangeable twin goes back to variant 0. This happens before the comparison below, so
    // also when the chosen variant is already worn.
    if (AppearancePartType twin{}; appearance::Interchangeable(type, twin)) set->SetAppearancePart(twin, 0);
    // A missing part compares unequal to any index, so even variant 0 gets written to a look that
    // lacks it.
    if (set->TryGetAppearancePart(type) == index) return false;
    set->SetAppearancePart(type, index);
    return true;
}

bool ChangeAppearancePart::TryUpdatePersonAppearanceColor(int sliderIndex) {
    AppearanceSet* set = CurrentSet();
    const Colors& colors = OfferedColors();
    if (!set || sliderIndex < 0 || sliderIndex >= static_cast<int>(colors.size())) return false;
    const Color& color = colors[static_cast<std::size_t>(sliderIndex)];
    // A colour that looks the same is not written again and returns false, which keeps
    // ColorChanged silent. An absent colour is written.
    if (auto present = set->TryGetColor(_currentColorGroupType); present && LooksSame(*present, color)) return false;
    set->SetColor(_currentColorGroupType, color);
    return true;
}

void ChangeAppearancePart::OnAppearanceItemChanged() {
    auto item = _selectPanel.GetSelectItem<AppearanceElement>();
    if (!item) return;
    // Runs before the check for a change, because the slider must match the shown variant even if
    // the look already has it.
    UpdateSliderInteraction();
    if (TryUpdatePersonAppearancePart(item->Item.AppearancePartType, item->Item.Index) && ItemChanged)
        ItemChanged(item->Item.Index);
}

void ChangeAppearancePart::OnColorGroupChanged(const appearance::ColorGroup& group) {
    // A place in the old group means nothing in the new one, so the slider restarts at its first
    // colour.
    SetupSlider(0);
    UpdateSliderInteraction();
    if (TryUpdatePersonAppearanceColor(0) && ColorGroupChanged) ColorGroupChanged(group);
}

void ChangeAppearancePart::OnColorSliderValueChanged(int index) {
    // The index can be used on the next line because true is returned only when it lies within the
    // offered colours.
    if (TryUpdatePersonAppearanceColor(index) && ColorChanged)
        ColorChanged(index, OfferedColors()[static_cast<std::size_t>(index)]);
}
