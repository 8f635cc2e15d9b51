#pragma once

#include "engine/Random.h"
#include "engine/Runtime.h"

/// The one source of chance: `Chance().Whole(100)`.
inline engine::Random& Chance() { return engine::Single<engine::Random>(); }
/// A draw from 0 to 1.
inline float Roll() { return Chance().Real(); }
/// One from 0 to 100, both included.
inline float RollPercent() { return Chance().Real(0, 100); }
