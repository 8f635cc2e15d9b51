/*
 * Describes the levels of each camp upgrade as data: daily changes, prices and icon. A kind holds
 * its configurations in a vector where the index is the level, and At looks up one of them by type
 * and level. Check demands the full run of levels from 0 to HighestLevel, so code that stays
 * within it finds no gaps.
 */
#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/core/ContentCheck.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

// One template serves both parameter enums; Kind picks which values the change applies to.
template<class Kind> struct ChangeFromUpgrade {
    FIELDS(ChangeFromUpgrade, Type, Value)
    Kind Type{};
    float Value = 0;
};

/// One level: what it does each day, how it looks, and what it costs to get there.
struct CampUpgradeConfiguration {
    FIELDS(CampUpgradeConfiguration, ChangeCharacterParameterFromUpgrades, ChangeCampParameterFromUpgrades,
           SuppliesPrice, EnergyPrice, GemPrice, Icon)
    std::vector<ChangeFromUpgrade<CharacterParameterType>> ChangeCharacterParameterFromUpgrades;
    std::vector<ChangeFromUpgrade<CampParameterType>> ChangeCampParameterFromUpgrades;
    // Read from the level to be reached: going from level 1 to 2 costs what entry 2 says.
    float SuppliesPrice = 0, EnergyPrice = 0;
    // A base, multiplied by the day's build counter when charged.
    std::int32_t GemPrice = 0;
    ui::Sprite Icon;
};

struct CampUpgradeSettings : IslandSettings<CampUpgradeSettings> {
    // The real limit on building; _maxCountBuilding just feeds the Level text.
    static constexpr int HighestLevel = 5;
    struct Kind {
        FIELDS(Kind, CampUpgradeType, CampUpgradeConfigurations)
        Adventure::CampUpgradeType CampUpgradeType{};
        std::vector<CampUpgradeConfiguration> CampUpgradeConfigurations; ///< by level, from 0
    };
    FIELDS(CampUpgradeSettings, _textCampUpgrade, _campUpgrades, _maxCountBuilding, _neutralLevel)
    TextResource _textCampUpgrade{"adventure/camp/CampUpgrade"};
    std::vector<Kind> _campUpgrades;
    std::int32_t _maxCountBuilding = HighestLevel; ///< as the cards tell it
    std::int32_t _neutralLevel = 0;                ///< its effect is told without a sign

    const CampUpgradeConfiguration& At(CampUpgradeType type, int level) const;
    /// "2/5"
    std::string Level(int level) const { return std::to_string(level) + "/" + std::to_string(_maxCountBuilding); }
    void Check(ContentFaults& faults) const;
};

} // namespace Adventure
