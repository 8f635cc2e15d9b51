/*
 * Counts a person as dying once a KillRequest is attached or health is down to 0 or below.
 */
#include "game/model/person/Dying.h"

#include "game/model/person/PersonComponents.h"

using namespace Components;

bool Death::IsDying(ecs::Entity person) {
    const auto& parameters = person.At<ParametersComponent>().ParametersOwner->Parameters;
    return person.Has<KillRequest>() || parameters->Get(ParameterType::Health)->Value() <= 0;
}
