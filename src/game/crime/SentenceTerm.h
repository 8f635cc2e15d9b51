#pragma once

#include "engine/ecs/World.h"
#include "game/model/WorldDate.h"

namespace Components {

/// On a person: the prison term becomes longer, or shorter by a negative one.
struct AddSentenceTermRequest {
    WorldDate SentenceTerm;
};

} // namespace Components

namespace Extensions {

/// Several calls before the request is met add up.
inline void AddSentence(ecs::Entity entity, WorldDate term) {
    entity.GetOrAdd<Components::AddSentenceTermRequest>().SentenceTerm += term;
}

} // namespace Extensions
