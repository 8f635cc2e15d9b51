#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/record/Crime.h"

struct MurderVariant {
    FIELDS(MurderVariant, Key, Chance, SkillForBoost, NeedCar)
    std::string Key;
    float Chance = 0; ///< in percent
    SkillType SkillForBoost{};
    bool NeedCar = false;
};

struct MurderSettings : Settings::Base {
    NESTED_ENUM(MurderResult, Successful = 1, UnsuccessfulAndPolice, Unsuccessful)
    FIELDS(MurderSettings, PerYear, MinAge, LocalizedText, MurderVariantsList, EnemyChance, PoliceChance,
           PrisonMurderDangerousInc)
    float PerYear = 0, MinAge = 18;
    ::LocalizedText LocalizedText{"crime/Murder"};
    std::vector<MurderVariant> MurderVariantsList;
    /// After an attempt that failed, in percent.
    float EnemyChance = 0, PoliceChance = 0;
    Range PrisonMurderDangerousInc{1, 5};

    static float GetChanceMultiplierForSkill(float skill) { return skill > 40 ? 1 + skill * 0.001f : 1; }
};

struct PrisonMurderSettings : MurderSettings {
    FIELDS_OF(PrisonMurderSettings, MurderSettings)
};

namespace Components {

/// On the victim. A `MurderResult` with its id answers two runs after the press.
struct MurderRequest {
    std::string Id, KillerId;
    ::MurderVariant MurderVariant;
    const MurderSettings* Settings = nullptr;
    ::CrimeType CrimeType = ::CrimeType::Murder;
};
/// On an entity of its own: the victim is nobody of the world.
struct AbstractMurderRequest : MurderRequest {
    AbstractVictim Victim = AbstractVictim::Other;
};

struct MurderResult {
    std::string Id;
    MurderSettings::MurderResult Result = MurderSettings::MurderResult::Unsuccessful;
    std::string NpcName;
    ::MurderVariant MurderVariant;
};

} // namespace Components
