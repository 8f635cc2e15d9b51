#pragma once

#include "game/core/SettingsProvider.h"
#include "game/health/HealthComponents.h"
#include "game/model/WorldDate.h"

#include <string>
#include <vector>

/// What one can sue for.
ENUM(CivilProcedureType, Surgery, Fight, Harassment, Dismissal, Beating)

struct LawsuitSettings : Settings::Base {
    struct CivilProcedureModifier {
        FIELDS(CivilProcedureModifier, type, modifier)
        CivilProcedureType type = CivilProcedureType::Surgery;
        std::int32_t modifier = 0;
    };
    FIELDS(LawsuitSettings, _civilProcedureModifiers)
    std::vector<CivilProcedureModifier> _civilProcedureModifiers;

    /// How much the reason helps in court, in percentage points.
    int GetModifierFromType(CivilProcedureType type) const;
};

namespace Components {

struct CivilProcedureInfo {
    FIELDS(CivilProcedureInfo, Id, PlaintiffId, DefendantId, Type, Modifier, SurgeryType)
    std::string Id; ///< given when the lawsuit opens
    std::string PlaintiffId, DefendantId;
    CivilProcedureType Type = CivilProcedureType::Surgery;
    std::int32_t Modifier = 0;
    PlasticSurgeryType SurgeryType = PlasticSurgeryType::Botox;
};

/// Somebody has grounds to sue. On an entity of its own.
struct CivilProcedureRequest {
    CivilProcedureInfo Info;
    WorldDate Date;
};

} // namespace Components
