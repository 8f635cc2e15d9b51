/*
 * Declares what a new run is drawn from: bounds and starting values for the parameters of the
 * castaway, the survivors and the camp, with ages and head count. The systems in Creation.cpp read
 * these settings, and the Check functions report missing or repeated presets and ages below
 * adulthood.
 */
#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

struct CharacterParameterPreset {
    FIELDS(CharacterParameterPreset, Type, Range, DefaultValue, RandomValue)
    CharacterParameterType Type{};
    // The limits of the parameter, not the range of its starting value.
    FloatRange Range{0, 100};
    float DefaultValue = 0;
    FloatRange RandomValue; ///< on top of it
};

struct CharacterGenerationSettings : IslandSettings<CharacterGenerationSettings> {
    FIELDS(CharacterGenerationSettings, Parameters, AgeRange)
    std::vector<CharacterParameterPreset> Parameters;
    Range AgeRange{21, 55};

    void Check(ContentFaults& faults) const;
};

template<class Kind> struct ParameterPreset {
    FIELDS(ParameterPreset, Type, Range, GenerationValue)
    Kind Type{};
    FloatRange Range{0, 100};
    FloatRange GenerationValue;
};
using NpcParameterPreset = ParameterPreset<NpcParameterType>;
using CampParameterPreset = ParameterPreset<CampParameterType>;

struct NpcGenerationSettings : IslandSettings<NpcGenerationSettings> {
    FIELDS(NpcGenerationSettings, Parameters, AgeRange, CountToGenerate, SpecialistTrust, SpecialistAttraction)
    std::vector<NpcParameterPreset> Parameters;
    Range AgeRange{21, 55}, CountToGenerate;
    // For a survivor with a profession these replace GenerationValue: the first for Trust, the
    // second for the other parameters.
    FloatRange SpecialistTrust, SpecialistAttraction;

    void Check(ContentFaults& faults) const;
};

struct CampGenerationSettings : IslandSettings<CampGenerationSettings> {
    FIELDS(CampGenerationSettings, Parameters, StartMood, StartUpgradeLevel)
    std::vector<CampParameterPreset> Parameters;
    // The starting Mood, used in place of that preset's GenerationValue.
    float StartMood = 0;
    std::int32_t StartUpgradeLevel = 0;

    void Check(ContentFaults& faults) const;
};

} // namespace Adventure
