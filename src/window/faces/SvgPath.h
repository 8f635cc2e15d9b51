#pragma once

#include <QPainterPath>
#include <string_view>

/// Reads SVG path data (all commands but S). Throws std::invalid_argument on anything else.
QPainterPath ReadSvgPath(std::string_view data);
