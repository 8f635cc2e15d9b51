#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/health/HealthComponents.h"
#include "game/model/WorldDate.h"

#include <string>
#include <vector>

/// What one can sue for.
ENUM(CivilProcedureType, Surgery, Fight, Harassment, Dismissal, Beating)
ENUM(LawyersType, Chip, Normal, Expensive)

struct LawsuitSettings : Settings::Base {
    struct CivilProcedureModifier {
        FIELDS(CivilProcedureModifier, type, modifier)
        CivilProcedureType type = CivilProcedureType::Surgery;
        std::int32_t modifier = 0;
    };
    struct Lawyer {
        FIELDS(Lawyer, type, cost, chance)
        LawyersType type{};
        Range cost;
        std::int32_t chance = 0; ///< to win, in percent
    };
    FIELDS(LawsuitSettings, AgeAccess, ShelfLifeCase, PriceList, Compensation, _civilProcedureModifiers, Text)
    std::int32_t AgeAccess = 18;
    std::int32_t ShelfLifeCase = 5; ///< years in which one can sue
    std::vector<Lawyer> PriceList;
    Range Compensation;
    std::vector<CivilProcedureModifier> _civilProcedureModifiers;
    LocalizedText Text{"crime/Lawsuit"};

    int GetChanceFromType(LawyersType type) const;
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
