/*
 * Draws each new id as a GUID from the engine's Random.
 */
#include "game/model/BaseObject.h"

#include "engine/Random.h"
#include "engine/Runtime.h"

std::string BaseObject::NewId() { return engine::Single<engine::Random>().Guid(); }
