#pragma once

#include "game/ui/appearance3d/HeadBook.h"
#include "window/heads/Triangles.h"

#include <algorithm>

namespace heads {

/// The bare head. Everything is placed by it, and so fits every form of face.
class Skull {
public:
    explicit Skull(const HeadNumbers& numbers) : _numbers(numbers) {}

    /// Over the place of a round head that lies in this direction.
    Vec Above(Vec way, float height = 0) const {
        return Stretched(Vec{way.X * WidthAt(way.Y), way.Y, way.Z * Depth} + way * height);
    }
    /// The same by degrees round from the nose and down from the crown.
    Vec Scalp(float round, float down, float height) const {
        const float out = std::sin(down * Degree);
        return Above({out * std::sin(round * Degree), std::cos(down * Degree), out * std::cos(round * Degree)}, height);
    }
    /// The front of the head, as it is seen.
    Vec Surface(float x, float y, float height = 0) const {
        const float across = x / WidthAt(y);
        return Stretched({x, y, std::sqrt(std::max(0.f, 1 - across * across - y * y)) * Depth + height});
    }
    Vec Stretched(Vec at) const { return {at.X * _numbers.Width, at.Y * _numbers.Height, at.Z}; }
    Vec Unstretched(Vec at) const { return {at.X / _numbers.Width, at.Y / _numbers.Height, at.Z}; }
    /// The direction in which a place lies, for `Above`.
    Vec WayTo(Vec at) const { return Unit(Unstretched(at) * Vec{1, 1, 1 / Depth}); }

private:
    static constexpr float Depth = 0.92f;

    static float Bulge(float y, float middle, float reach) {
        const float near = std::max(0.f, 1 - (y - middle) * (y - middle) / (reach * reach));
        return near * near;
    }
    float WidthAt(float y) const {
        return 1 + _numbers.Cheeks * Bulge(y, -0.3f, 0.75f) - _numbers.Jaw * Bulge(y, -0.7f, 0.7f) +
               _numbers.Chin * Bulge(y, -1, 0.6f);
    }

    HeadNumbers _numbers;
};

} // namespace heads
