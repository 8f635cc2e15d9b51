/*
 * Turns the older records, which hold names and indexes, into the entries of an AppearanceSet.
 * Parts keep their index, but a colour index is looked up in the current LookBook, and the colour
 * itself is stored. The appearance record is read first and the accessory record second, so on a
 * shared part the accessory wins. All writes are silent; AppearanceState2D::MigrateAppearance
 * takes over the finished set.
 */
#include "game/model/looks/LookBook.h"
#include "game/save/PersonSaveData.h"
#include "game/ui/appearance/AppearanceSet.h"

#include <algorithm>

// Looks as saves held them before they became one text.

using appearance::Color;
using appearance::LookBook;

namespace {

// Stands in where an index or a key leads to no colour.
const Color White{1, 1, 1, 1};

template<class List> const auto* Find(const List& list, const std::string& name) {
    auto found = std::ranges::find_if(list, [&](const auto& entry) { return entry.Name == name; });
    return found == list.end() ? nullptr : &*found;
}

Color At(const std::vector<Color>& colors, int index) {
    return index >= 0 && index < static_cast<int>(colors.size()) ? colors[static_cast<std::size_t>(index)] : White;
}

/// Hair and beard could take a colour of their own; the key names one of the five colour groups.
Color Overridden(ColorGroupType type, const std::string& key, int index) {
    const std::string name = reflect::NameOf(type);
    // The position is also the group number passed to Get, so the order matters: the gray key is
    // at 2 and the natural ones are at 3 and 4, the same numbers that BodyColors uses.
    const std::string keys[] = {"OverrideDyed" + name + "_1", "OverrideDyed" + name + "_2", "OverrideGray" + name,
                                "OverrideNatural" + name + "_1", "OverrideNatural" + name + "_2"};
    auto found = std::ranges::find(keys, key);
    if (found == std::end(keys)) return White;
    std::vector<Color> colors = LookBook::Current().Colors().Get(type, static_cast<int>(found - std::begin(keys)));
    // An index outside the list takes the nearest end: with five colours, 9 becomes 4 and -1
    // becomes 0. For an empty list the upper bound is held at 0, which keeps the clamp valid, and
    // At then answers White.
    return At(colors, std::clamp(index, 0, std::max(0, static_cast<int>(colors.size()) - 1)));
}

std::vector<Color> BodyColors(const std::string& name, ColorGroupType type, Race race) {
    const auto& colors = LookBook::Current().Colors();
    if (name == "GrayHair" || name == "GrayBeard") return colors.Get(type, 2);
    if (name != "Hair" && name != "Beard") return colors.Get(type, race);
    // The old index counts through both natural lists as if they were one. With six colours in
    // group 3, index 7 is the second colour of group 4.
    std::vector<Color> natural = colors.Get(type, 3);
    for (const Color& color : colors.Get(type, 4)) natural.push_back(color);
    return natural;
}

} // namespace

void AppearanceSet::Migrate(Race race, const Save::AppearanceStateSave* appearanceState,
                            const Save::AppearanceStateSave* accessoryState) {
    auto migrateParts = [this](const Save::AppearanceStateSave& state) {
        for (const auto& [name, index] : state.AppearanceGroups)
            if (auto part = reflect::ValueOf<AppearancePartType>(name); part && index >= 0)
                SetAppearancePartSilent(*part, index);
    };
    if (appearanceState) {
        migrateParts(*appearanceState);
        for (const auto& [name, index] : appearanceState->ColorGroups) {
            // Gray and natural hair end in the same group, so if a record has both, the later
            // entry wins. The old name is still needed below, where BodyColors picks the list by
            // it.
            auto type = name == "GrayBeard"  ? ColorGroupType::Beard
                        : name == "GrayHair" ? ColorGroupType::Hair
                                             : reflect::ValueOf<ColorGroupType>(name);
            if (!type) continue;
            auto own = std::ranges::find(appearanceState->OverrideColorGroupNames, name, &Save::NamesPair::ColorName);
            // Without an override the ordinary colour is taken. An override that is named but has
            // no record of its own leaves the group unset.
            if (own == appearanceState->OverrideColorGroupNames.end()) {
                SetColorSilent(*type, At(BodyColors(name, *type, race), index));
            } else if (const auto* chosen = Find(appearanceState->OverrideColorGroups, own->OverrideName)) {
                bool hair = name.find("Hair") != name.npos || name.find("Beard") != name.npos;
                SetColorSilent(*type, hair ? Overridden(*type, own->OverrideName, chosen->Index) : White);
            }
        }
    }
    if (accessoryState) {
        migrateParts(*accessoryState);
        const auto& colors = LookBook::Current().Colors();
        for (const auto& [name, index] : accessoryState->ColorGroups) {
            bool prisonerHat = name == "PrisonerHat";
            auto type = prisonerHat ? ColorGroupType::Hat : reflect::ValueOf<ColorGroupType>(name);
            // A Default colour that is already there stays; other groups are overwritten by the
            // accessory record.
            if (!type || (type == ColorGroupType::Default && TryGetColor(*type))) continue;
            SetColorSilent(*type, At(type == ColorGroupType::Hat ? colors.Get(*type, prisonerHat ? 1 : 0)
                                                                 : colors.Get(*type, race),
                                     index));
        }
    }
}
