/*
 * Records for storing modifiers, grouped by the one they act on, and boosters, as a flat list.
 */
#pragma once

#include "game/model/parameters/ParameterModifier.h"
#include "game/save/StateHolder.h"

/// What changes parameters for a time.
namespace Save {

struct ParameterModifierSave {
    FIELDS(ParameterModifierSave, PersonId, ParameterModifiers)
    std::string PersonId; ///< or an animal's
    // Held by value: the setter copies each modifier out of its pointer.
    std::vector<ParameterModifier> ParameterModifiers;
};
struct ParameterModifierSaveData : SaveRecord<ParameterModifierSaveData> {
    FIELDS(ParameterModifierSaveData, ParameterModifiers)
    std::vector<ParameterModifierSave> ParameterModifiers;
};

// SetSaveDataBooster fills this by position, so a change in the order of the fields has to be made
// there too.
struct BoosterSave {
    FIELDS(BoosterSave, Type, LastView, YearsToNextBoostView, IsActive)
    ParameterType Type = ParameterType::Looks;
    WorldDate LastView;
    std::int32_t YearsToNextBoostView = 0;
    bool IsActive = false;
};
struct BoosterSaveData : SaveRecord<BoosterSaveData> {
    FIELDS(BoosterSaveData, Boosters)
    std::vector<BoosterSave> Boosters;
};

} // namespace Save
