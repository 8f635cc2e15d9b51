#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/person/PersonKinds.h"

#include <map>
#include <string>
#include <vector>

/// A country or state. Its name is kept in saves: never rename or remove one.
struct State {
    FIELDS(State, Name, City, EuropeoidRaceChance, AsianRaceChance)
    std::string Name;
    std::vector<std::string> City;
    float EuropeoidRaceChance = 0, AsianRaceChance = 0; ///< percent; the rest is Nigerian
};

struct LocationSettings : Settings::Base {
    FIELDS(LocationSettings, _states)
    std::vector<State> _states;
    const State* Find(const std::string& name) const;
};

/// First names and surnames by race. A race that a list lacks uses the names of the first one there.
struct NamesSettings : Settings::Base {
    FIELDS(NamesSettings, _maleNamesRaceMap, _femaleNamesRaceMap, _surnameRaceMap)
    using Names = std::map<Race, std::vector<std::string>>;
    Names _maleNamesRaceMap, _femaleNamesRaceMap, _surnameRaceMap;

    /// Names are for men and women; any other gender throws.
    const std::vector<std::string>& GetFirstNames(Race race, Genders gender) const;
    const std::vector<std::string>& GetSurnames(Race race) const;
    /// Of any race.
    std::string GetRandomFirstName(Genders gender) const;
};

struct TattooChances {
    FIELDS(TattooChances, race, chance)
    Race race = Race::European;
    float chance = 0;
};

struct WorldGenerationSettings : Settings::Base {
    FIELDS(WorldGenerationSettings, NicknameSetTable, RacePriority, ParentAges, ParentChildrenStartChance,
           PrisonerTattooChance)
    LocalizedText NicknameSetTable;
    std::vector<Race> RacePriority; ///< which race the children of a mixed family take; names all of them
    Range ParentAges{20, 40};       ///< how much older than the child
    float ParentChildrenStartChance = 0.5f;
    std::vector<TattooChances> PrisonerTattooChance;
};

struct FertilitySettings : Settings::Base {
    FIELDS(FertilitySettings, FertilityThreshold)
    std::int32_t FertilityThreshold = 15; ///< from here on somebody can have children
};
