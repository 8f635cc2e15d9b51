/*
 * Answers questions about face parts from one constant table indexed by the part's enum number.
 * `Find` turns a number outside the table into null, and each caller decides what that means: the
 * accessory and colour queries throw, while the editing query says no. Swapping an ordinary part
 * for its event counterpart does not use the table.
 */
#include "game/model/looks/PartTypes.h"

#include <stdexcept>

namespace appearance {

namespace {

struct PartRules {
    bool Accessory, Editable, EditableInPrison;
    // Empty makes `GetColorGroupTypeForEditing` throw, whereas `Default` is returned like any
    // other type.
    std::optional<ColorGroupType> Color;
};
using Group = ColorGroupType;

// Rows must stand in the order of `AppearancePartType`, as the position is the only link between
// them; a part inserted into the enum needs its row at the same place.
constexpr PartRules Rules[] = {
    {false, true, true, Group::Skin},      // Face
    {false, true, true, Group::Hair},      // Brows
    {false, true, true, Group::Eyes},      // Eyes
    {false, true, false, Group::Hair},     // Hair
    {false, false, true, Group::Hair},     // PrisonerHair
    {false, false, false, Group::Default}, // Mouth
    {false, true, true, Group::Lips},      // Lips
    {false, false, false, Group::Default}, // Other
    {false, true, true, Group::Beard},     // Beard
    {false, false, true, Group::Scar},     // Scar
    {true, false, false, Group::Default},  // Wrinkles
    {true, true, false, Group::Glasses},   // Glasses
    {true, true, false, Group::Hat},       // Hat
    {true, false, true, Group::Hat},       // PrisonerHat
    {true, false, false, Group::Default},  // Freckles
    {true, true, true, Group::Piercing},   // Piercing
    {true, true, true, Group::Scarf},      // Scarf
    {true, true, true, Group::Earrings},   // Earrings
    {true, false, false, Group::Default},  // Glitter
    {true, false, true, Group::Tattoo},    // Tattoo
    {true, false, false, std::nullopt},    // EventHats
    {true, false, false, std::nullopt},    // EventScarf
    {true, false, false, std::nullopt},    // EventGlass
};

const PartRules* Find(AppearancePartType type) {
    // A negative number turns into a huge one here, so one comparison covers both ends.
    auto number = static_cast<std::size_t>(type);
    return number < std::size(Rules) ? &Rules[number] : nullptr;
}

[[noreturn]] void Refuse() { throw std::out_of_range("appearancePartType"); }

} // namespace

bool IsAccessory(AppearancePartType appearancePartType) {
    const PartRules* rules = Find(appearancePartType);
    // `Refuse` never returns; the `false` behind the comma only gives the expression its type.
    return rules ? rules->Accessory : (Refuse(), false);
}

bool IsAvailableForEditing(AppearancePartType appearancePartType, bool prisonMode) {
    const PartRules* rules = Find(appearancePartType);
    return rules && (prisonMode ? rules->EditableInPrison : rules->Editable);
}

bool Interchangeable(AppearancePartType selectedAppearancePartType, AppearancePartType& appearancePartType) {
    using enum AppearancePartType;
    appearancePartType = selectedAppearancePartType;
    // Both tests compare the untouched parameter, not the output, or the second would undo the
    // first. Hat gives EventHats and EventHats gives Hat; for Face the output is still written, as
    // Face, and the result is false.
    for (auto [worn, won] : {std::pair(Glasses, EventGlass), {Hat, EventHats}, {Scarf, EventScarf}}) {
        if (selectedAppearancePartType == worn) appearancePartType = won;
        if (selectedAppearancePartType == won) appearancePartType = worn;
    }
    return appearancePartType != selectedAppearancePartType;
}

ColorGroupType GetColorGroupTypeForEditing(AppearancePartType appearancePartType) {
    const PartRules* rules = Find(appearancePartType);
    return rules && rules->Color ? *rules->Color : (Refuse(), Group::Default);
}

} // namespace appearance
