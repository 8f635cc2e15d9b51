#pragma once

#include "game/crime/CivilProcedure.h"
#include "game/crime/Detention.h"
#include "game/crime/court/CourtComponents.h"
#include "game/save/StateHolder.h"

namespace Save {

struct CivilProcedureSave {
    FIELDS(CivilProcedureSave, Info, Date)
    Components::CivilProcedureInfo Info;
    WorldDate Date;
};

struct CourtCaseSave {
    FIELDS(CourtCaseSave, CourtComponents, Arrest, ArrestWait, Arraignment)
    Components::CourtComponents CourtComponents;
    bool Arrest = false; ///< the charges were open
    Components::ArrestWait ArrestWait;
    bool Arraignment = false; ///< the plea was

    /// All other stages last a frame.
    bool CanRestore() const { return Arrest || Arraignment; }
};

/// What is open before the police and the courts.
struct CourtCaseSaveData : SaveRecord<CourtCaseSaveData> {
    FIELDS(CourtCaseSaveData, CivilProcedureSaves, CourtCaseSaves, DetentionProcesses)
    std::vector<CivilProcedureSave> CivilProcedureSaves;
    std::vector<CourtCaseSave> CourtCaseSaves;
    std::vector<Components::DetentionProcess> DetentionProcesses;
};

} // namespace Save
