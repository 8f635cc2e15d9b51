#pragma once

#include "engine/ui/Controls.h"

/// One line of what an update has brought.
class UpdateItem : public ui::View {
public:
    ui::Image Image{this, "image"};
    ui::Text Label{this, "label"};
};
