#pragma once

#include "window/heads/Triangles.h"

#include <functional>

namespace heads {

struct Paint {
    Vec Color;
    float Shine = 0.1f;
};

/// Makes smooth bodies out of triangles.
class Clay {
public:
    /// A place on a surface, and one behind it that tells inside from outside.
    struct Sample {
        Vec At, Inside, Color;
    };

    /// `detail` 1 is fine enough for the largest picture.
    explicit Clay(float detail) : _detail(detail) {}

    /// Any surface, by two shares from 0 to 1. `closed`: the first one goes all the way round.
    void Surface(int columns, int rows, bool closed, float shine, const std::function<Sample(float, float)>& sample);
    void Ellipsoid(Vec middle, Vec radii, const Rotation& turn, Paint paint);
    /// With round ends. `flat` below 1 presses it against the head.
    void Tube(const std::vector<Vec>& path, const std::vector<float>& radii, float flat, Paint paint);

    /// So many steps at full detail, and never less than a few.
    int Steps(float full, int least = 4) const { return std::max(least, static_cast<int>(full * _detail + 0.5f)); }
    /// To change afterwards what is made from here on.
    std::size_t Mark() const { return Made.Vertices.size(); }
    template<class Change> void Since(std::size_t mark, Change change) {
        for (std::size_t i = mark; i < Made.Vertices.size(); ++i) change(Made.Vertices[i]);
    }

    Triangles Made;

private:
    void Join(std::size_t first, int columns, int rows);

    float _detail;
};

/// A smooth curve through all values, by a share from 0 to 1.
template<class T> T Along(const std::vector<T>& values, float share) {
    const int last = static_cast<int>(values.size()) - 1;
    if (last == 0) return values[0];
    const int from = std::min(static_cast<int>(share * static_cast<float>(last)), last - 1);
    const float t = share * static_cast<float>(last) - static_cast<float>(from);
    const T b = values.data()[from], c = values.data()[from + 1];
    const T a = from > 0 ? values.data()[from - 1] : b * 2 - c,
            d = from + 1 < last ? values.data()[from + 2] : c * 2 - b;
    return b + ((c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + ((b - c) * 3 + d - a) * (t * t * t)) * 0.5f;
}

/// `step` of `steps`, from 0 to 1.
inline float ShareOf(int step, int steps) { return static_cast<float>(step) / static_cast<float>(steps); }

} // namespace heads
