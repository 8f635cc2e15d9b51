/*
 * Registers the weekly event list as settings and the leprechaun event as a type.
 */
#include "game/meta/WeeklyEventSettings.h"

REGISTER_SETTINGS(WeeklyEventSettingsList);
REGISTER_TYPE(LeprechaunEventSettings);
