/*
 * A popup settings type that adds nothing to NewContentPreview, so a view can be bound to it
 * alone.
 */
#pragma once

#include "game/ui/popups/notices/NewContentPreview.h"

struct GangsNewContentPreview : NewContentPreview {};
