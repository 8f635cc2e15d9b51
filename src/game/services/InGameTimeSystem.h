#pragma once

#include "engine/Runtime.h"

/// Seconds that the player has spent on the main screen of this life. Saved with the life.
struct InGameTime {
    float Seconds = 0;
    static float& Current() { return engine::Single<InGameTime>().Seconds; }
};
