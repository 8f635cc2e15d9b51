#pragma once

#include "game/model/person/record/Crime.h"
#include "game/save/StateHolder.h"

namespace Save {

/// The crimes of everybody, person by person. Their details come in several kinds.
struct CrimeSaveData : SaveRecord<CrimeSaveData, json::Form::Tagged> {
    FIELDS(CrimeSaveData, CrimesSaves)
    std::vector<CrimeSave> CrimesSaves;
};

} // namespace Save
