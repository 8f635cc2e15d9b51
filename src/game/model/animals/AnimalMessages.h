/*
 * Carries an animal and the type of its changed parameter; the shared pointer keeps the animal
 * alive while the message exists.
 */
#pragma once

#include "game/core/EventSystem.h"
#include "game/model/animals/Dog.h"

namespace Messages {

/// A booster has worked.
struct AnimalScreen_ParameterChanged : ClassMessage {
    AnimalScreen_ParameterChanged(std::shared_ptr<::Animal> animal, ParameterType type)
        : Animal(std::move(animal)), Type(type) {}
    std::shared_ptr<::Animal> Animal;
    ParameterType Type;
};

} // namespace Messages
