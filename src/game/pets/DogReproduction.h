#pragma once

#include "game/core/Range.h"
#include "game/model/animals/Dog.h"
#include "game/ui/popups/ResultPopup.h"

/// The terms of one sum: the chance, in percent, that a mating brings no litter.
struct ChanceFactors {
    struct Ownership {
        FIELDS(Ownership, OurDog)
        std::int32_t OurDog = 0;
    };
    struct DogSize {
        FIELDS(DogSize, DiffersOnOneSize, DiffersOnTwoSize)
        std::int32_t DiffersOnOneSize = 0, DiffersOnTwoSize = 0;
    };
    struct Breed {
        FIELDS(Breed, SameBreed, DiffersBreed)
        std::int32_t SameBreed = 0, DiffersBreed = 0;
    };
    struct CharacterDogHealth {
        FIELDS(CharacterDogHealth, HealthRange, ChanceChange)
        Range HealthRange;
        std::int32_t ChanceChange = 0;
    };
    struct CharacterDogHappiness {
        FIELDS(CharacterDogHappiness, HappinessRange, ChanceChange)
        Range HappinessRange;
        std::int32_t ChanceChange = 0;
    };

    FIELDS(ChanceFactors, BaseChance, Ownerships, DogSizes, Breeds, Health, Happiness)
    std::int32_t BaseChance = 0;
    Ownership Ownerships;
    DogSize DogSizes;
    Breed Breeds;
    std::vector<CharacterDogHealth> Health;
    std::vector<CharacterDogHappiness> Happiness;

    int ChanceOfFailure(const Dog& dog, const Dog& partner) const;
};

struct DogsReproductionSystemSettings : Settings::Base {
    FIELDS(DogsReproductionSystemSettings, AvailableReproductions, ReproductionValue, MotherReproductionValue, Factors,
           Text)
    /// Points that a dog has for a year; a try uses the first value, a litter of her own the second.
    std::int32_t AvailableReproductions = 3, ReproductionValue = 1, MotherReproductionValue = 3;
    ChanceFactors Factors;
    LocalizedText Text{"pets/DogsReproduction"};
};

/// The card of one parent.
struct DogsReproductionSettings {
    ui::Sprite Icon, TrophyIcon;
    std::string Parent, Name, Breed, InfoText;
};

/// A result with mother and father side by side.
struct DogReproductionResultPopup : ResultPopup {
    std::vector<DogsReproductionSettings> DogsReproductionSetting;
};
