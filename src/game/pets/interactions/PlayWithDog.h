/*
 * Holds the limit and the effects of the games with a dog; a game has no name here, only its place
 * in the list.
 */
#pragma once

#include "game/model/animals/DogSettings.h"

struct PlayWithDogSettings : Settings::Base {
    struct PlayCategories {
        FIELDS(PlayCategories, Parametres)
        std::vector<DogChange> Parametres;
    };

    FIELDS(PlayWithDogSettings, CountPerIteration, Categories, Localization)
    std::int32_t CountPerIteration = 3;
    /// In the order of the texts "content_category" and "agelog_category".
    std::vector<PlayCategories> Categories;
    LocalizedText Localization{"pets/PlayWithDog"};

    void Check(ContentFaults& faults) const;
};
