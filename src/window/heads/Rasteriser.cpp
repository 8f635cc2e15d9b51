/*
 * Turns triangles into a lit picture in two passes. The first finds the nearest triangle for each
 * pixel and notes its depth and number; colour and light are worked out afterwards, for what has
 * stayed visible. In between, the depths are blurred, and the lighting compares a pixel with them
 * to find places that lie in shadow. So `Draw` for the whole mesh has to come before `Light`. The
 * triangles must outlive the canvas's use, as it keeps pointers to their vertices.
 */
#include "window/heads/Rasteriser.h"

#include <algorithm>

namespace heads {

namespace {

// Larger depths are nearer, so this must stay below any real one. It is also compared for
// equality, and so must be stored unchanged.
constexpr float Nothing = -100; // the depth where no triangle is

/// A triangle in the picture: the shares of its second and third corner are linear in x and y.
struct Placed {
    float X, Y, SecondByX, SecondByY, ThirdByX, ThirdByY;
    const Vertex *A, *B, *C;
};

class Canvas {
public:
    Canvas(Camera camera, int size)
        : _size(size), _scale(static_cast<float>(size) / camera.Width), _middle(camera.Middle) {
        _depth.assign(static_cast<std::size_t>(size * size), Nothing);
        _nearest.resize(_depth.size());
    }

    void Draw(const Triangles& triangles) {
        _placed.reserve(triangles.Corners.size() / 3);
        const Vertex* all = triangles.Vertices.data();
        for (auto corner = triangles.Corners.begin(); corner != triangles.Corners.end(); corner += 3) {
            const Vertex &a = all[corner[0]], &b = all[corner[1]], &c = all[corner[2]];
            // One corner that faces the viewer, or turns away just slightly, keeps the triangle.
            // The margin below 0 saves those on the outline.
            if (std::max({a.Normal.Z, b.Normal.Z, c.Normal.Z}) > -0.3f) Draw(a, b, c); // else it looks away
        }
        Blur();
    }

    /// False where nothing is.
    bool Light(int x, int y, Vec& color) const {
        const int place = y * _size + x;
        const float depth = _depth.data()[place];
        if (depth == Nothing) return false;
        const Placed& t = _placed[_nearest.data()[place]];
        const float dx = static_cast<float>(x) - t.X, dy = static_cast<float>(y) - t.Y;
        const float second = t.SecondByX * dx + t.SecondByY * dy, third = t.ThirdByX * dx + t.ThirdByY * dy;
        // The three shares add up to 1, so the first corner needs no slopes of its own.
        const float first = 1 - second - third;
        color = t.A->Color * first + t.B->Color * second + t.C->Color * third;
        if (t.A->Shine == Vertex::Unlit) return true;

        // The lamp is at the upper left, in front. `Halfway` is the unit vector between it and the
        // direction of the viewer, used for the highlight.
        constexpr Vec Lamp{-0.45f, 0.6f, 0.68f}, Halfway{-0.245f, 0.326f, 0.913f};
        constexpr Vec Shade{0.70f, 0.57f, 0.62f}, Sun{1.06f, 1.04f, 1.0f}, Rim{0.05f, 0.06f, 0.11f};
        const Vec normal = Unit(t.A->Normal * first + t.B->Normal * second + t.C->Normal * third);
        // What lies behind its own surroundings is in their shadow: under the fringe, under the chin.
        const float behind = _around.data()[std::max(y - _above, 0) / Coarse * _coarseSize + x / Coarse] - depth;
        // Up to 0.012 behind its surroundings a place is fully open. At 0.1 it keeps about 0.45 of
        // the light, and from about 0.123 on it keeps 0.3. Surroundings that are `Nothing` give a
        // large negative number and no shadow.
        const float open = 1 - 0.7f * std::clamp((behind - 0.012f) * 9, 0.f, 1.f);
        // Light reaches past the half that faces the lamp: a product of -0.45 gives 0, 0.275 gives
        // one half and 1 gives full day.
        const float day = std::clamp((Dot(normal, Lamp) + 0.45f) / 1.45f, 0.f, 1.f) * open;
        float highlight = std::max(Dot(normal, Halfway), 0.f);
        // Squaring five times raises it to the 32nd power, which keeps the spot small: 0.9 drops
        // to about 0.03.
        for (int i = 0; i < 5; ++i) highlight *= highlight;
        highlight *= t.A->Shine * open;
        const float edge = 1 - std::abs(normal.Z);
        // The last term is a bluish gleam on edges that turn to the right, away from the lamp. The
        // sum may exceed 1; `Rasterise` limits it.
        color = color * Between(Shade, Sun, day) + Vec{highlight, highlight, highlight} +
                Rim * (edge * edge * std::max(normal.X, 0.f));
        return true;
    }

private:
    static constexpr int Coarse = 2; // the blurred depth needs no more than every other pixel

    void Draw(const Vertex& a, const Vertex& b, const Vertex& c) {
        const float half = static_cast<float>(_size - 1) / 2;
        auto column = [&](const Vertex& v) { return half + v.At.X * _scale; };
        auto row = [&](const Vertex& v) { return half - (v.At.Y - _middle) * _scale; };
        const float ax = column(a), ay = row(a), bx = column(b), by = row(b), cx = column(c), cy = row(c);
        // First and last pixel inside an edge: 2.3 becomes 3 as a start and 2 as an end. Both are
        // held to the canvas in such a way that a triangle wholly outside gets its start after its
        // end and is dropped.
        auto after = [](float edge) { return edge <= 0 ? 0 : static_cast<int>(edge + 0.9999f); };
        auto before = [this](float edge) { return edge < 0 ? -1 : std::min(static_cast<int>(edge), _size - 1); };
        const int left = after(std::min({ax, bx, cx})), right = before(std::max({ax, bx, cx}));
        const int top = after(std::min({ay, by, cy})), bottom = before(std::max({ay, by, cy}));
        // Twice the area, with a sign for the direction. Both directions are drawn, as the sign
        // cancels out in the shares; a sliver near 0 would make the division below blow up.
        const float area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay);
        if (left > right || top > bottom || std::abs(area) < 1e-4f) return;

        const float per = 1 / area;
        const Placed t{ax, ay, (cy - ay) * per, (ax - cx) * per, (ay - by) * per, (bx - ax) * per, &a, &b, &c};
        // Taken before the triangle is added, so that it is its index in `_placed`.
        const auto number = static_cast<std::uint32_t>(_placed.size());
        _placed.push_back(t);
        // Pixels a thousandth outside still count, so that rounding leaves no holes between
        // neighbours.
        const float toB = b.At.Z - a.At.Z, toC = c.At.Z - a.At.Z, seam = -1e-3f;
        for (int y = top; y <= bottom; ++y) {
            // The shares start afresh in each row and then grow by a fixed step per pixel, which
            // keeps rounding errors from piling up over the picture.
            const float dx = static_cast<float>(left) - ax, dy = static_cast<float>(y) - ay;
            float second = t.SecondByX * dx + t.SecondByY * dy, third = t.ThirdByX * dx + t.ThirdByY * dy;
            float* depths = _depth.data() + y * _size;
            std::uint32_t* nearest = _nearest.data() + y * _size;
            for (int x = left; x <= right; ++x, second += t.SecondByX, third += t.ThirdByX) {
                const float depth = a.At.Z + toB * second + toC * third;
                if (second < seam || third < seam || second + third > 1 - seam || depth <= depths[x]) continue;
                depths[x] = depth;
                nearest[x] = number;
            }
        }
    }

    /// The mean depth around every place, of what is there.
    void Blur() {
        const int size = _coarseSize = (_size + Coarse - 1) / Coarse;
        // The reach follows the scale, so shadows keep their proportion to the head. At 720 pixels
        // for a width of 3.35 it is 6 coarse places to either side, and `_above` is 8 pixels.
        const int reach = std::max(1, static_cast<int>(0.06f * _scale / Coarse + 0.5f));
        // `Light` looks this far up for its surroundings, which makes shadows fall downwards.
        _above = static_cast<int>(0.035f * _scale + 0.5f);
        _around.assign(static_cast<std::size_t>(size * size), 0);
        // The weights count the places that hold something. They are summed just like the depths,
        // so dividing by them leaves the empty background out of the mean.
        std::vector<float> weights(_around.size()), sums(_around.size());
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x)
                if (float depth = _depth.data()[(y * _size + x) * Coarse]; depth != Nothing) {
                    _around.data()[y * size + x] = depth;
                    weights.data()[y * size + x] = 1;
                }
        // Sums along the rows and writes them as columns; twice gives both directions.
        auto slide = [size, reach](const float* from, float* to) {
            for (int y = 0; y < size; ++y, from += size) {
                // The sum slides along: it gains the place ahead and loses the one behind, so the
                // work does not grow with the reach.
                float sum = 0;
                for (int x = 0; x < std::min(reach, size); ++x) sum += from[x];
                for (int x = 0; x < size; ++x) {
                    if (x + reach < size) sum += from[x + reach];
                    to[x * size + y] = sum;
                    if (x >= reach) sum -= from[x - reach];
                }
            }
        };
        for (std::vector<float>* layer : {&_around, &weights}) {
            slide(layer->data(), sums.data());
            slide(sums.data(), layer->data());
        }
        for (std::size_t i = 0; i < _around.size(); ++i)
            _around[i] = weights[i] > 0.5f ? _around[i] / weights[i] : Nothing;
    }

    const int _size;
    const float _scale, _middle;
    int _coarseSize = 0, _above = 0;
    std::vector<float> _depth, _around;
    std::vector<std::uint32_t> _nearest;
    std::vector<Placed> _placed;
};

} // namespace

QImage Rasterise(const Triangles& triangles, Camera camera, int size, bool smooth) {
    // The camera stays the same at double size, so the framing does too; four samples then make
    // one pixel.
    const int fine = smooth ? 2 : 1;
    Canvas canvas(camera, size * fine);
    canvas.Draw(triangles);

    QImage image(size, size, QImage::Format_ARGB32_Premultiplied);
    const float step = 255.f / static_cast<float>(fine * fine);
    for (int y = 0; y < size; ++y) {
        auto* pixels = reinterpret_cast<QRgb*>(image.scanLine(y));
        for (int x = 0; x < size; ++x) {
            Vec sum, color;
            float covered = 0;
            for (int down = 0; down < fine; ++down)
                for (int across = 0; across < fine; ++across)
                    if (canvas.Light(x * fine + across, y * fine + down, color)) {
                        sum = sum + color;
                        ++covered;
                    }
            // The format wants colours already multiplied by alpha, and none above it, hence the
            // limit at `covered`. With three of four samples hit, alpha is 191 and no channel can
            // be higher.
            auto level = [&](float channel) { return static_cast<int>(std::clamp(channel, 0.f, covered) * step); };
            pixels[x] = qRgba(level(sum.X), level(sum.Y), level(sum.Z), level(covered));
        }
    }
    return image;
}

} // namespace heads
