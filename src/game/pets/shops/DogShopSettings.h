#pragma once

#include "game/model/animals/DogSettings.h"

/// What the kennel and the shelter have alike.
struct DogShopSettings : Settings::Base {
    FIELDS(DogShopSettings, Localization, GenerationSettings, AdultAge)
    LocalizedText Localization;
    DogsGenerationSettings GenerationSettings;
    std::int32_t AdultAge = 18;
};

struct KennelSettings : DogShopSettings {
    FIELDS_OF(KennelSettings, DogShopSettings)
    KennelSettings() { Localization = {"pets/Kennel"}; }
};

struct ShelterSettings : DogShopSettings {
    FIELDS_OF(ShelterSettings, DogShopSettings, DogsAmountWithoutHome)
    ShelterSettings() { Localization = {"pets/Shelter"}; }
    /// Who has so many and no home of their own gets no more.
    std::int32_t DogsAmountWithoutHome = 2;

    /// Its `Sexes` serve both shops.
    void Check(ContentFaults& faults) const;
};
