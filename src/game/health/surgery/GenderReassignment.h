#pragma once

#include "engine/ecs/World.h"

struct GenderSurgerySettings;

/// The character lives as the other gender from now on, with a new face, and everybody makes up their mind about it.
/// `earlierOperations` are the successful ones before this.
void ReassignGender(ecs::Entity character, const GenderSurgerySettings& settings, int earlierOperations);
