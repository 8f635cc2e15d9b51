#pragma once

#include "game/model/person/Person.h"

/// Short ways to the parameters that nearly every rule of love reads and moves.
namespace Feelings {

inline Parameter& Of(const Person& person, ParameterType type) { return *person.Parameters->Get(type); }
inline float Value(const Person& person, ParameterType type) { return Of(person, type).Value(); }

inline Parameter& Sympathy(const Person& npc) { return Of(npc, ParameterType::Sympathy); }
inline Parameter& Relationship(const Person& npc) { return Of(npc, ParameterType::Relationship); }
inline Parameter& Happiness(const Person& person) { return Of(person, ParameterType::Happiness); }

} // namespace Feelings
