#pragma once

#include "game/model/animals/DogSettings.h"

struct RecordTikTokWithDogSettings : Settings::Base {
    NESTED_ENUM(CreatureType, Character, Npc, Dog)
    struct StressAndHappiness {
        FIELDS(StressAndHappiness, CreatureType, ParameterType, ParameterValueChange)
        RecordTikTokWithDogSettings::CreatureType CreatureType = RecordTikTokWithDogSettings::CreatureType::Dog;
        ::ParameterType ParameterType = ::ParameterType::Happiness;
        Range ParameterValueChange; ///< without its upper end
    };
    /// One way in which a video turns out. An entry for the character ends the list, so it stands last.
    struct StressAndHappinessRange {
        FIELDS(StressAndHappinessRange, StressAndHappinessChanges)
        std::vector<StressAndHappiness> StressAndHappinessChanges;
    };
    struct PleasureTikTok {
        FIELDS(PleasureTikTok, TikTokCategory, CategoryOptions)
        std::string TikTokCategory; ///< stands in the keys of its texts
        std::vector<StressAndHappinessRange> CategoryOptions;
    };
    /// For a dog that is so happy: which rolls from 0 to 100 bring which option.
    struct DogHappiness {
        FIELDS(DogHappiness, HappinessRange, ValuesRange)
        Range HappinessRange;
        std::vector<Range> ValuesRange;
    };

    FIELDS(RecordTikTokWithDogSettings, CountPerIteration, Relationship, DogHappinesses, Localization)
    std::int32_t CountPerIteration = 3;
    /// In the order of the texts "content_category".
    std::vector<PleasureTikTok> Relationship;
    std::vector<DogHappiness> DogHappinesses;
    LocalizedText Localization{"pets/RecordTikTokWithDog"};

    void Check(ContentFaults& faults) const;
};
