#pragma once

#include "engine/Runtime.h"
#include "engine/Signal.h"

/// For who listens as long as the game runs.
inline void KeepOn(engine::Subscription listening) {
    engine::Single<std::vector<engine::Subscription>>().push_back(std::move(listening));
}
