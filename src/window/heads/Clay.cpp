/*
 * Builds grids of vertices and joins neighbouring ones into triangles, all collected in `Made`.
 * The three kinds of body differ in how they find places and normals, but they lay their vertices
 * out alike: row after row, with the first column repeated at the end of a closed row. `Join`
 * relies on that layout and on the index of the body's first vertex, so it has to run after the
 * body's vertices are in and before another body starts.
 */
#include "window/heads/Clay.h"

#include <algorithm>

namespace heads {

namespace {

/// Cosine and sine, all the way round and back at the start.
std::vector<std::pair<float, float>> Circle(int steps) {
    // This holds `steps` + 1 points, as many as `Join` expects in a row of `steps` columns.
    std::vector<std::pair<float, float>> circle;
    for (int i = 0; i <= steps; ++i)
        circle.emplace_back(std::cos(2 * Pi * ShareOf(i, steps)), std::sin(2 * Pi * ShareOf(i, steps)));
    return circle;
}

} // namespace

void Clay::Join(std::size_t first, int columns, int rows) {
    const auto across = static_cast<std::uint32_t>(columns + 1);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // With two columns and `first` 0, the first cell has a = 0 and across = 3, which gives
            // the triangles 0, 1, 3 and 1, 4, 3.
            const auto a = static_cast<std::uint32_t>(first) + static_cast<std::uint32_t>(row * (columns + 1) + column);
            Made.Corners.insert(Made.Corners.end(), {a, a + 1, a + across, a + 1, a + across + 1, a + across});
        }
}

void Clay::Surface(int columns, int rows, bool closed, float shine, const std::function<Sample(float, float)>& sample) {
    const std::size_t first = Mark();
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            const Sample here = sample(ShareOf(column, columns), ShareOf(row, rows));
            // The normal is provisional: it points from the inside place to the surface, and the
            // second pass needs it to tell which way is out.
            Made.Vertices.push_back({here.At, here.At - here.Inside, here.Color, shine});
        }
    auto at = [&, all = Made.Vertices.data() + first](int column, int row) -> Vertex& {
        // Columns 0 and `columns` are the same place, so -1 wraps to `columns` - 1 and `columns` +
        // 1 wraps to 1. On an open surface the clamp below makes the difference one-sided at the
        // edge.
        if (closed && (column < 0 || column > columns)) column += column < 0 ? columns : -columns;
        return all[std::clamp(row, 0, rows) * (columns + 1) + std::clamp(column, 0, columns)];
    };
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            Vec& outwards = at(column, row).Normal;
            const Vec normal =
                Cross(at(column + 1, row).At - at(column - 1, row).At, at(column, row + 1).At - at(column, row - 1).At);
            // Where a whole row meets in one point the cross product vanishes, and the provisional
            // normal stays. Elsewhere the product is flipped if it points inwards, so callers need
            // not mind the direction of their grid.
            const bool pinched = Dot(normal, normal) < 1e-14f; // as at a pole
            outwards = Unit(pinched ? outwards : Dot(normal, outwards) < 0 ? normal * -1 : normal);
        }
    Join(first, columns, rows);
}

void Clay::Ellipsoid(Vec middle, Vec radii, const Rotation& turn, Paint paint) {
    const int rows = Steps(6 + 18 * std::max({radii.X, radii.Y, radii.Z}));
    const auto circle = Circle(2 * rows);
    const Vec inverse{1 / radii.X, 1 / radii.Y, 1 / radii.Z};
    const std::size_t first = Mark();
    for (int row = 0; row <= rows; ++row) { // the poles look at the viewer, so the outline is a row
        // The first half of the circle runs from front to back: depth falls from 1 to -1 while the
        // width goes from 0 to 1 and back to 0.
        const auto [depth, width] = circle.data()[row];
        for (auto [x, y] : circle) {
            const Vec way{x * width, y * width, depth};
            Made.Vertices.push_back({middle + turn(way * radii), Unit(turn(way * inverse)), paint.Color, paint.Shine});
        }
    }
    Join(first, 2 * rows, rows);
}

void Clay::Tube(const std::vector<Vec>& path, const std::vector<float>& radii, float flat, Paint paint) {
    const int around = Steps(6 + 36 * *std::ranges::max_element(radii), 5), last = static_cast<int>(path.size()) - 1;
    const auto circle = Circle(around);
    const std::size_t first = Mark();
    Vec up{0.1f, 0.2f, 1};
    for (int step = 0; step <= last; ++step) {
        const Vec here = path.data()[step];
        const Vec ahead = Unit(path.data()[std::min(step + 1, last)] - path.data()[std::max(step - 1, 0)]);
        // A flattened tube takes its direction from its place on the head, so `up` points away
        // from the middle and the pressing goes towards it. A round one carries `up` along from
        // ring to ring, which keeps it from twisting.
        const Vec side = Unit(Cross(ahead, flat < 1 ? here : up));
        up = Cross(side, ahead);
        const float radius = std::max(Along(radii, ShareOf(step, last)), 0.002f);
        // `beyond` is how far the ring has gone round an end, from -1 to 1.
        auto ring = [&](float beyond) {
            // At -1 and 1 the width is 0, so the ring shrinks to a point and closes the end; at
            // 0.7 it is about 0.71. The normals divide by `flat` where the places multiply by it,
            // as a squeezed surface needs.
            const float width = std::sqrt(1 - beyond * beyond);
            for (auto [across, high] : circle)
                Made.Vertices.push_back(
                    {here + (side * (across * width) + up * (high * width * flat) + ahead * beyond) * radius,
                     Unit(side * (across * width) + up * (high * width / flat) + ahead * beyond), paint.Color,
                     paint.Shine});
        };
        if (step == 0)
            for (float beyond : {-1.f, -0.7f}) ring(beyond);
        ring(0);
        if (step == last)
            for (float beyond : {0.7f, 1.f}) ring(beyond);
    }
    // The path has `last` + 1 rings and the ends add two each. Five points make 9 rings, and so 8
    // rows.
    Join(first, around, last + 4);
}

} // namespace heads
