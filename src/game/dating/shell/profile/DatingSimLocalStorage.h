#pragma once

#include "engine/Runtime.h"
#include "engine/ecs/World.h"
#include "game/dating/model/Profile.h"

class Character;

namespace DatingSim {

/// What a life hands to the app. It outlives both scenes.
struct DatingSimLocalStorage {
    static DatingSimLocalStorage& Instance() { return engine::Single<DatingSimLocalStorage>(); }

    std::shared_ptr<Character> GameCharacter;
    /// In the app the calendar stands at zero, so the character can no longer tell it.
    std::int32_t Age = 0;
    std::optional<ItemData> BestCar, BestEstate, Occupation;
    std::int32_t Balance = 0;

    /// Everything, from the character's entity in the world of the life.
    void Fill(ecs::Entity character);
    /// Of the stored character; without one, of somebody made up.
    Profile CharacterProfile() const;
};

/// Holds for this run of the program.
struct SharedData {
    bool IsDatingSimFirstSession = false;
};

/// Between 18 and 34.
std::shared_ptr<Character> GenerateRandomPerson();

} // namespace DatingSim
