// The meshes of content/looks3d, piece by piece.

#include "window/heads/Sculptor.h"

namespace heads {

namespace {

/// The edges of a shell so many degrees round from the nose.
std::pair<float, float> EdgesOf(const HeadPiece& shell, float round) {
    // Left and right share the same edges, as the sign of `round` is dropped: 0 at the nose, 1 at
    // the back of the head.
    const float back = std::min(std::abs(round) / 180, 1.f);
    const float from = shell.From.empty() ? 0 : std::clamp(Along(shell.From, back), 0.f, 180.f);
    // The curve can overshoot its values, hence the clamps. The lower edge never rises above the
    // upper one; where both are equal the shell has no extent.
    return {from, std::clamp(Along(shell.To, back), from, 180.f)};
}

/// It is rounded off towards its edges.
float HeightOf(const HeadPiece& shell, std::pair<float, float> edges, float down) {
    constexpr float Rim = 9; // degrees
    // An edge at 0 or 180 degrees is a pole and no rim, so nothing is rounded off there.
    const float fromTop = edges.first > 0 ? down - edges.first : Rim;
    const float inside = std::min(fromTop, edges.second < 180 ? edges.second - down : Rim);
    // With a thickness of 0.1 the height is 0.1 from 9 degrees inwards, about 0.085 at 4.5 degrees
    // and -0.01 on the edge itself. The rim thus sinks below the scalp and leaves no gap.
    const float outer = 1 - std::clamp(inside / Rim, 0.f, 1.f);
    return (shell.Thick + 0.01f) * std::sqrt(1 - outer * outer) - 0.01f;
}

} // namespace

// Finds how far a beard stands out where the mouth is. What counts is a shell whose upper edge,
// straight below the nose, lies higher than the mouth; the thickest one wins. Edges are in degrees
// from the top, so the mouth's height goes through the arc cosine: -0.5 is 120 degrees down.
float Sculptor::BeardAtMouth() const {
    auto beard = _head.Meshes.find(AppearanceSlot::Beard);
    float height = 0;
    if (beard == _head.Meshes.end()) return height;
    for (const HeadPiece& piece : HeadBook::Current().Meshes.at(beard->second))
        if (piece.Kind == PieceKind::Shell && EdgesOf(piece, 0).first < std::acos(MouthY()) / Degree)
            height = std::max(height, 1.25f * piece.Thick);
    return height;
}

// Turns the coordinates of a piece into a place on this head. A `side` of -1 mirrors it, after the
// anchor's own x has been added, so one description serves both eyes.
Vec Sculptor::Place(PieceAnchor anchor, Vec at, float side) const {
    auto face = [&](float x, float y, float height = 0) {
        return _skull.Surface((x + at.X) * side, y + at.Y, height + at.Z);
    };
    switch (anchor) {
    case PieceAnchor::Head:
        return _skull.Stretched({at.X * side, at.Y, at.Z});
    case PieceAnchor::Scalp:
        // Here x and y are degrees, round from the nose and down from the top, and z is the height
        // above the scalp.
        return _skull.Scalp(at.X * side, at.Y, at.Z);
    case PieceAnchor::Face:
        return face(0, 0);
    case PieceAnchor::Eye:
        return face(_numbers.EyeX, _numbers.EyeY);
    case PieceAnchor::Brow: {
        const appearance::BrowPose& brow = side < 0 ? _pose.Face.Left : _pose.Face.Right;
        // The tilt uses x before it is mirrored, so the same turn lifts the same end of either
        // brow. With 10 degrees, a point at x = 0.2 rises by about 0.035.
        return face(_numbers.EyeX, _numbers.EyeY + 0.3f + 0.013f * brow.Lift + at.X * std::tan(brow.Turn * Degree));
    }
    case PieceAnchor::Nose:
        return face(0, NoseY());
    case PieceAnchor::Mouth:
        return face(0, MouthY(), _beard);
    case PieceAnchor::Ear:
        break;
    }
    // The ear hangs on one point of the scalp, 90 degrees round and a little below the eyes. Its
    // offsets are added along straight axes and do not follow the surface.
    return _skull.Scalp(90 * side, std::acos(_numbers.EyeY - 0.12f) / Degree, 0.02f) + Vec{at.X * side, at.Y, at.Z};
}

void Sculptor::AddMesh(const std::string& name, Vec color, float opacity, float thickness) {
    for (const HeadPiece& piece : HeadBook::Current().Meshes.at(name)) {
        const Vec own = (piece.Color ? AsVec(*piece.Color) : color) * piece.Tone;
        // The triangles carry no transparency, so a thin colour is mixed with the skin beforehand.
        // A patch keeps its full colour here, because `AddPatch` does the mixing place by place.
        const Paint paint{piece.Kind == PieceKind::Patch ? own : Between(_skin, own, opacity * piece.Opacity),
                          piece.Shine};
        AddPiece(piece, 1, paint, thickness);
        if (piece.Mirror) AddPiece(piece, -1, paint, thickness);
    }
}

void Sculptor::AddPiece(const HeadPiece& piece, float side, Paint paint, float thickness) {
    // Mirroring from left to right reverses the turns in Y and Z and leaves the one in X as it is.
    const Rotation turn({piece.Turn.X, piece.Turn.Y * side, piece.Turn.Z * side});
    const Vec at = AsVec(piece.At), size = AsVec(piece.Size);
    const Vec fitted = piece.On == PieceAnchor::Head ? _skull.Stretched(size) : size;
    std::vector<Vec> path;
    switch (piece.Kind) {
    case PieceKind::Ball:
        return _clay.Ellipsoid(Place(piece.On, at, side), fitted, turn, paint);
    case PieceKind::Shell:
        // Shells and curls take no side, since they go round the whole head.
        return AddShell(piece, paint);
    case PieceKind::Curls:
        return AddCurls(piece, paint);
    case PieceKind::Patch:
        return AddPatch(piece, side, paint.Color);
    case PieceKind::Ring: {
        const Vec middle = Place(piece.On, at, side);
        // The path starts and ends at the same point, where y is lowest, so the round ends of the
        // tube overlap there and hide the joint. A width of 0.5 takes 31 steps at full detail.
        for (int i = 0, steps = _clay.Steps(16 + 30 * size.X, 10); i <= steps; ++i) {
            const float across = std::sin(2 * Pi * ShareOf(i, steps)), back = -std::cos(2 * Pi * ShareOf(i, steps));
            path.push_back(middle + turn(fitted * Vec{across, back, back}));
        }
        return _clay.Tube(path, {piece.Thick}, 1, paint);
    }
    case PieceKind::Tube:
        break;
    }
    std::vector<Vec> through;
    for (const Point& point : piece.Through) through.push_back(AsVec(point));
    // Lashes and eyeliner belong to an open eye.
    if (piece.On == PieceAnchor::Eye && through.front().Y > 0.03f && through.front().X < 0.15f) {
        if (Lid(side) > 0.7f) return;
        // A point at 0.14 lies on the edge of the open lid, one eye height up. With the lid half
        // down it comes to 0.3 of that, and shortly before 0.7 it is close to the middle.
        for (Vec& point : through) point.Y = (point.Y / 0.14f - 1.4f * Lid(side)) * _numbers.EyeHeight;
    }
    // The curve is sampled first and then placed sample by sample, so that it follows the surface
    // between the given points too.
    for (int i = 0, steps = _clay.Steps(4.f * static_cast<float>(through.size())); i <= steps; ++i)
        path.push_back(Place(piece.On, Along(through, ShareOf(i, steps)), side));
    std::vector<float> radii = piece.Radii;
    for (float& radius : radii) radius *= thickness;
    _clay.Tube(path, radii, piece.Flat, paint);
}

void Sculptor::AddShell(const HeadPiece& piece, Paint paint) {
    _clay.Surface(_clay.Steps(64), _clay.Steps(24, 10), true, paint.Shine, [&](float round, float share) {
        // The seam falls at the back of the head, as 0 degrees is the nose.
        const float degrees = 360 * round - 180;
        const auto edges = EdgesOf(piece, degrees);
        const float down =
            std::lerp(edges.first, edges.second, 0.5f - 0.5f * std::cos(Pi * share)); // finer at the rims
        // Where the edges have less than a degree between them the shell goes under the scalp, out
        // of sight. The grid stays whole, which `Surface` needs.
        const float height = edges.second - edges.first < 1 ? -0.02f : HeightOf(piece, edges, down);
        return Clay::Sample{_skull.Scalp(degrees, down, height), {}, paint.Color};
    });
}

void Sculptor::AddCurls(const HeadPiece& piece, Paint paint) {
    constexpr float GoldenAngle = 137.508f; // spreads any number evenly
    for (int i = 0; i < piece.Count; ++i) {
        // The first three curls sit at -180, about -42.5 and about 95 degrees.
        const float round = std::fmod(GoldenAngle * static_cast<float>(i), 360.f) - 180;
        // Even steps in the cosine give equal areas equal shares. Of ten curls the first is about
        // 26 degrees down and the last about 154.
        const float down =
            std::acos(1 - 2 * (ShareOf(i, piece.Count) + 0.5f / static_cast<float>(piece.Count))) / Degree;
        const auto [from, to] = EdgesOf(piece, round);
        const bool atTheNape = std::abs(round) > 140 && down > 45;
        // Curls outside the edges are dropped and not moved, so `Count` is an upper limit.
        if (down < from || down > to || atTheNape) continue;
        // The remainders run 0, 2, 4, 1, 3, which varies size and tone without chance: the same
        // head looks the same in the next picture.
        const float uneven = ShareOf(i * 7 % 5, 4), radius = piece.Thick * (0.9f + 0.2f * uneven);
        _clay.Ellipsoid(_skull.Scalp(round, down, piece.At.Z), {radius, radius, radius}, Rotation({}),
                        {paint.Color * (0.94f + 0.12f * uneven), paint.Shine});
    }
}

void Sculptor::AddPatch(const HeadPiece& piece, float side, Vec color) {
    // Each patch lies a little higher than the one before it, so that where two overlap the later
    // one wins the depth test. The order of the calls is therefore the order of the layers.
    const float height = 0.003f + (_patches += 0.0002f);
    // A fading patch needs rings between middle and rim to carry the change of colour. A plain one
    // has the same cover throughout and does with one.
    const bool fades = piece.Opacity < 1;
    _clay.Surface(_clay.Steps(fades ? 20 : 10, 6), fades ? _clay.Steps(6) : 1, true, 0.1f, [&](float round, float out) {
        const Vec offset{std::cos(2 * Pi * round) * out, std::sin(2 * Pi * round) * out, 0};
        const Vec at = Place(piece.On, AsVec(piece.At) + AsVec(piece.Size) * offset + Vec{0, 0, height}, side);
        // Opacity 0.6 gives 0.45 halfway out and 0 at the rim, where the patch melts into the
        // skin.
        const float cover = fades ? piece.Opacity * (1 - out * out) : 1;
        return Clay::Sample{at, {}, Between(SkinAt(at), color, cover)};
    });
}

} // namespace heads
