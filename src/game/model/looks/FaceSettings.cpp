/*
 * Answers which face variants and colours exist for a kind of person. Lookups over the settings
 * entries are linear scans that return pointers or references into the stored lists, so these must
 * outlive the result and not grow meanwhile. `Get` wants an exact match and may return null, while
 * `Nearest` builds on it and loosens the match step by step. Colours are held per type; the
 * queries by race share one filter and return fresh copies, and an unknown type throws.
 */
#include "game/model/looks/FaceSettings.h"

#include <algorithm>
#include <stdexcept>

namespace appearance {

namespace {

// Appends to what `found` already holds, so one vector passed through several groups ends up
// distinct over all of them, in the order of first meeting.
void AddGroupsOf(const AppearanceGroup& group, std::vector<ColorGroupType>& found) {
    for (const SkeletonSlotList& variant : group.SlotList)
        for (const SkeletonSlot& slot : variant.Slots)
            if (std::ranges::find(found, slot.ColorGroupType) == found.end()) found.push_back(slot.ColorGroupType);
}

// Joins the colours of the groups that serve the race and pass `keep`, in stored order. A position
// in the result therefore depends on race and filter and is not the group index that `Get(type,
// index)` takes.
template<class Keep> std::vector<Color> Collect(const std::vector<ColorGroup>& groups, Race race, Keep keep) {
    std::vector<Color> colors;
    for (const ColorGroup& group : groups) {
        bool serves = group.Races.empty() || std::ranges::find(group.Races, race) != group.Races.end();
        if (serves && keep(group)) colors.insert(colors.end(), group.Colors.begin(), group.Colors.end());
    }
    return colors;
}

} // namespace

std::vector<ColorGroupType> AppearanceGroup::GetExistingColorGroups() const {
    std::vector<ColorGroupType> found;
    AddGroupsOf(*this, found);
    return found;
}

const AppearanceGroup* GroupList::Find(std::string_view name) const {
    auto found = std::ranges::find(AppearanceGroups, name, &AppearanceGroup::Name);
    return found == AppearanceGroups.end() ? nullptr : &*found;
}

std::vector<ColorGroupType> GroupList::GetExistingColorGroups() const {
    std::vector<ColorGroupType> found;
    for (const AppearanceGroup& group : AppearanceGroups) AddGroupsOf(group, found);
    return found;
}

const AppearanceSettings* AppearanceSettingsList::Get(AgeStage ageStage, Genders gender, Race race) const {
    for (const AppearanceSettings& entry : Entries)
        if (entry.Stage == ageStage && entry.Gender == gender && entry.Race == race) return &entry;
    return nullptr;
}

// Without an exact entry, the race is dropped first, then the gender, then the age; within each
// step the earliest entry wins. `Genders::any` matches no particular gender but accepts either in
// the second step. An empty list makes `at(0)` throw.
const AppearanceSettings& AppearanceSettingsList::Nearest(AgeStage ageStage, Genders gender, Race race) const {
    if (const AppearanceSettings* exact = Get(ageStage, gender, race)) return *exact;
    for (const AppearanceSettings& entry : Entries)
        if (entry.Stage == ageStage && (entry.Gender == gender || gender == Genders::any)) return entry;
    for (const AppearanceSettings& entry : Entries)
        if (entry.Stage == ageStage) return entry;
    return Entries.at(0);
}

const AccessorySettings* AccessorySettingsList::Get(AgeStage ageStage, Genders gender) const {
    for (const AccessorySettings& entry : Entries)
        if (entry.Stage == ageStage && entry.Gender == gender) return &entry;
    return nullptr;
}

const AccessorySettings& AccessorySettingsList::Nearest(AgeStage ageStage, Genders gender) const {
    if (const AccessorySettings* exact = Get(ageStage, gender)) return *exact;
    for (const AccessorySettings& entry : Entries)
        if (entry.Stage == ageStage) return entry;
    return Entries.at(0);
}

AppearanceColorSettings::AppearanceColorSettings(std::vector<TypedColors> typedColors) {
    for (TypedColors& typed : typedColors) {
        // Checked before the assignment, which would otherwise replace the earlier groups of that
        // type.
        if (_groups.Has(typed.Type))
            throw std::invalid_argument("colours of " + reflect::NameOf(typed.Type) + " are given twice");
        _groups[typed.Type] = std::move(typed.ColorGroups);
    }
}

const std::vector<ColorGroup>& AppearanceColorSettings::Groups(ColorGroupType type) const {
    if (const auto* groups = _groups.Find(type)) return *groups;
    throw std::out_of_range("no colours are given for " + reflect::NameOf(type));
}

std::vector<Color> AppearanceColorSettings::Get(ColorGroupType type, Race race) const {
    return Collect(Groups(type), race, [](const ColorGroup&) { return true; });
}

// An empty tag set matches no group and so gives no colours; it does not mean "no filter".
std::vector<Color> AppearanceColorSettings::Get(ColorGroupType type, Race race,
                                                const std::set<ColorGroupTag>& tags) const {
    return Collect(Groups(type), race, [&](const ColorGroup& group) {
        return std::ranges::any_of(group.Tags, [&](ColorGroupTag tag) { return tags.contains(tag); });
    });
}

std::vector<Color> AppearanceColorSettings::GetEmptyTag(ColorGroupType type, Race race) const {
    return Collect(Groups(type), race, [](const ColorGroup& group) { return group.Tags.empty(); });
}

std::vector<Color> AppearanceColorSettings::Get(ColorGroupType type, int index) const {
    // A negative index becomes a huge unsigned number, so `at` throws for it just as for one past
    // the end.
    return Groups(type).at(static_cast<std::size_t>(index)).Colors;
}

} // namespace appearance
