#pragma once

#include "game/model/animals/DogSettings.h"

struct DogExpositionSettings : Settings::Base {
    static constexpr std::size_t Podium = 3;

    /// How the dog is made ready; it counts for the one show only.
    struct TrainingOptions {
        FIELDS(TrainingOptions, InfoField, ParametersList)
        std::string InfoField; ///< the key of what the popup says about it
        std::vector<DogChange> ParametersList;
    };
    struct PlacePrize {
        FIELDS(PlacePrize, Place, CupType, Prize)
        std::int32_t Place = 0;
        DogChampionshipCup CupType = DogChampionshipCup::CityBronzeCup;
        std::int32_t Prize = 0;
    };
    struct ExpositionOptions {
        FIELDS(ExpositionOptions, ParticipationPrice, DifficultyModifier, Prizes)
        std::int32_t ParticipationPrice = 0;
        float DifficultyModifier = 1; ///< multiplies the rivals' points
        std::vector<PlacePrize> Prizes;
    };

    FIELDS(DogExpositionSettings, AvailableExpositions, DogsExpositionCount, DogsParameterRange, Trainings, Expositions,
           Text)
    std::int32_t AvailableExpositions = 2; ///< entries at one date, with all my dogs; a cup uses up a second one
    std::int32_t DogsExpositionCount = 9;  ///< rivals
    Range DogsParameterRange{40, 90};
    /// In the order of the texts "training_category" and "exposition_category".
    std::vector<TrainingOptions> Trainings;
    std::vector<ExpositionOptions> Expositions;
    LocalizedText Text{"pets/DogExposition"};

    void Check(ContentFaults& faults) const;
};
