#pragma once

#include "engine/ui/Controls.h"
#include "game/core/NavigationElementType.h"

// The second game shows the same screens in another way. A view may have a twin `Name_VT2.qml`, which the window takes
// instead of `Name.qml`; what the twins need to know is in this folder.
namespace SecondLayout {

bool IsOn();
/// Whether this list is a grid of tiles. People and medals stand one below the other.
bool ShowsTiles(NavigationElementType list);

} // namespace SecondLayout

/// The ground of a screen. Its colour is that of the section of the menus; a screen that begins no section keeps the
/// last one's.
class SetBackgroundColor : public ui::Image {
public:
    SetBackgroundColor();

private:
    bool SetState(NavigationElementType type);
};
