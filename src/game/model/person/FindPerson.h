#pragma once

#include "game/model/person/PersonComponents.h"

/// The entity of somebody among those of a filter or query; none for who is not there.
ecs::Entity FindPerson(const auto& people, const std::string& id) {
    for (ecs::Entity entity : people)
        if (entity.At<Components::PersonComponent>().Person->Id == id) return entity;
    return {};
}
