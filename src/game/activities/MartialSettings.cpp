/*
 * Registers the martial arts settings that the header declares.
 */
#include "game/activities/MartialSettings.h"

REGISTER_SETTINGS(MartialSettings);
