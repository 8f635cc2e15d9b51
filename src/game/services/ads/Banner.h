#pragma once

#include "game/core/EventSystem.h"

namespace Components {

/// Who fills the screen sends it with true, and with false on leaving.
struct ForceChangeBannerState {
    bool NotVisible = false;
};

} // namespace Components

namespace Messages {

/// The banner may take another room than before.
struct AdsBannerStateChanged : ClassMessage {};

} // namespace Messages
