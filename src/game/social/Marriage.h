#pragma once

#include "engine/ecs/World.h"

/// Whether the character has a spouse; the engaged are as good as married.
bool IsMarried();

namespace RelationshipUtils {

/// Whom the character goes out with, is engaged or married to: of several the one met first, of the living. None for
/// who is single, or has only lovers.
ecs::Entity HasRelationship();

} // namespace RelationshipUtils
