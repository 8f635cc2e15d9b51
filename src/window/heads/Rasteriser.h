#pragma once

#include "window/heads/Triangles.h"

#include <QImage>

namespace heads {

/// A square view without perspective.
struct Camera {
    float Width;  ///< in radii of the head
    float Middle; ///< the height that is in the middle of the picture
};

/// Lights the triangles like a painted toy. `smooth` draws at twice the size and averages.
QImage Rasterise(const Triangles& triangles, Camera camera, int size, bool smooth);

} // namespace heads
