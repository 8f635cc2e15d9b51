#pragma once

#include "engine/Reflect.h"

/// The stage on which a story is played.
ENUM(StoryPopupDesignType, Pink, Yellow, Cyan, Beige, Blue, Red, Black, Green, Gold)
