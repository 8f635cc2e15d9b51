/*
 * Registers the request to change a prison term as one-frame.
 */
#include "game/crime/SentenceTerm.h"

#include "engine/ecs/Catalog.h"

using namespace Components;
REGISTER_ONE_FRAME(AddSentenceTermRequest);
