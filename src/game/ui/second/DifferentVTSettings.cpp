/*
 * Makes DifferentVTSettings known to the settings registry through its macro.
 */
#include "game/ui/second/DifferentVTSettings.h"

REGISTER_SETTINGS(DifferentVTSettings);
