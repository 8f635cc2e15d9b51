/*
 * Registers CommonSettings by macro; its values and accessors are in the header.
 */
#include "game/core/CommonSettings.h"

REGISTER_SETTINGS(CommonSettings);
