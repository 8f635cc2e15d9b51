#pragma once

#include "engine/Reflect.h"

/// How much blood a blow leaves on the screen.
ENUM(ScreenDropsAmount, Small, Medium, Large)
