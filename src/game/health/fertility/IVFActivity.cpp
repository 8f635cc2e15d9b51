/*
 * Registers the settings with the limits and chances for IVF.
 */
#include "game/health/fertility/IVFActivitySettings.h"

REGISTER_SETTINGS(IVFActivitySettings);
