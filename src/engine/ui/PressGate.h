#pragma once

#include "engine/ui/Element.h"

namespace ui {

/// What keeps presses away beside whatever covers an element. The game fills it in.
struct PressGate {
    std::function<bool(const Element&)> Refuses;
};

} // namespace ui
