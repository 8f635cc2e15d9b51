#pragma once

#include "engine/Reflect.h"

/// How closely a prison for adults is guarded.
ENUM(SecurityLevel, Minimum, Medium, Maximum)
