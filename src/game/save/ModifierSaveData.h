#pragma once

#include "game/model/ParameterModifier.h"
#include "game/save/StateHolder.h"

/// What changes parameters for a time.
namespace Save {

struct ParameterModifierSave {
    FIELDS(ParameterModifierSave, PersonId, ParameterModifiers)
    std::string PersonId; ///< or an animal's
    std::vector<ParameterModifier> ParameterModifiers;
};
struct ParameterModifierSaveData : SaveRecord<ParameterModifierSaveData> {
    FIELDS(ParameterModifierSaveData, ParameterModifiers)
    std::vector<ParameterModifierSave> ParameterModifiers;
};

} // namespace Save
