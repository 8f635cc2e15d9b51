#include "game/social/RelationshipProccessingSettings.h"

REGISTER_SETTINGS(RelationshipProccessingSettings);
