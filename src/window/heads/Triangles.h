#pragma once

#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

namespace heads {

/// A place, a direction or a colour.
struct Vec {
    float X = 0, Y = 0, Z = 0;
};
inline Vec operator+(Vec a, Vec b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
inline Vec operator-(Vec a, Vec b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
inline Vec operator*(Vec a, float k) { return {a.X * k, a.Y * k, a.Z * k}; }
inline Vec operator*(Vec a, Vec b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
inline float Dot(Vec a, Vec b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
inline Vec Cross(Vec a, Vec b) { return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X}; }
inline float Length(Vec a) { return std::sqrt(Dot(a, a)); }
inline Vec Unit(Vec a) { return a * (1 / std::sqrt(Dot(a, a) + 1e-20f)); }
inline Vec Between(Vec a, Vec b, float share) { return a + (b - a) * share; }

inline constexpr float Pi = std::numbers::pi_v<float>, Degree = Pi / 180;

/// Round x, then y, then z, by degrees.
class Rotation {
public:
    explicit Rotation(Vec degrees) {
        const float sx = std::sin(degrees.X * Degree), cx = std::cos(degrees.X * Degree);
        const float sy = std::sin(degrees.Y * Degree), cy = std::cos(degrees.Y * Degree);
        const float sz = std::sin(degrees.Z * Degree), cz = std::cos(degrees.Z * Degree);
        _x = {cz * cy, cz * sy * sx - sz * cx, cz * sy * cx + sz * sx};
        _y = {sz * cy, sz * sy * sx + cz * cx, sz * sy * cx - cz * sx};
        _z = {-sy, cy * sx, cy * cx};
    }
    Vec operator()(Vec v) const { return {Dot(_x, v), Dot(_y, v), Dot(_z, v)}; }

private:
    Vec _x, _y, _z;
};

struct Vertex {
    static constexpr float Unlit = -1;
    Vec At, Normal, Color;
    float Shine = 0; ///< how strong its highlight is, or `Unlit`
};

/// What is drawn, as the camera sees it.
struct Triangles {
    std::vector<Vertex> Vertices;
    std::vector<std::uint32_t> Corners; ///< three for each triangle
};

} // namespace heads
