/*
 * Builds one posed head as triangles, back to front in steps that all append to the same `_clay`.
 * `Finish` drives it: skull, eyes, mouth and worn pieces come first and are swung together by the
 * pose, then the body is added and gets a weaker swing. `Place` and `_skull` turn face coordinates
 * into places on the stretched head, so the steps work in the upright pose and know nothing of the
 * turn. Where finished vertices need a change, a mark is taken before they are made and `Since`
 * edits what follows it.
 */
#include "window/heads/Sculptor.h"

namespace heads {

namespace {

using Slot = AppearanceSlot;

constexpr Vec Pupil{0.169f, 0.106f, 0.18f}, Throat{0.42f, 0.122f, 0.2f}, Tongue{0.95f, 0.42f, 0.5f}, White{1, 1, 1};
constexpr Vec Flush{1.02f, 0.66f, 0.66f};
const Rotation Upright({});

} // namespace

// `BeardAtMouth` runs while members are still being set up in the order of the header, so it can
// use the numbers, skull and skin, but not `_patches` or `_clay`. Head and pose are kept by
// reference and must outlive the sculptor.
Sculptor::Sculptor(const HeadModel& head, const HeadPose& pose, float detail)
    : _head(head),
      _pose(pose),
      _numbers(head.Numbers()),
      _skin(ColorOf(Slot::Skin)),
      _beard(BeardAtMouth()),
      _clay(detail) {}

Triangles Sculptor::Finish() && {
    constexpr Vec Nape{0, -0.7f, 0};
    // Turns about the nape instead of the origin, then lifts. Normals are directions, so they take
    // the turn alone.
    auto hold = [&](std::size_t mark, const Rotation& turn, float lift) {
        _clay.Since(mark, [&](Vertex& vertex) {
            vertex.At = turn(vertex.At - Nape) + Nape + Vec{0, lift, 0};
            vertex.Normal = turn(vertex.Normal);
        });
    };
    _clay.Made.Vertices.reserve(static_cast<std::size_t>(_clay.Steps(16000)));
    Head();
    for (float side : {-1.f, 1.f}) Eye(side);
    Mouth();
    Wear();
    // Mark 0 takes in all that exists by now, so the body must not be made before this.
    hold(0, Rotation({_pose.Nod, -_pose.Turn, _pose.Tilt}), _pose.Lift);
    const std::size_t body = _clay.Mark();
    Body();
    // The body follows by two fifths of the turn and without nod or tilt: at a turn of 30 the head
    // goes 30 degrees and the shoulders 12.
    hold(body, Rotation({0, -0.4f * _pose.Turn, 0}), 0.3f * _pose.Lift);
    return std::move(_clay.Made);
}

// A slot without a colour gets the dark one of the pupils.
Vec Sculptor::ColorOf(AppearanceSlot slot) const {
    auto found = _head.Colors.find(slot);
    return found == _head.Colors.end() ? Pupil : AsVec(found->second);
}

Vec Sculptor::SkinAt(Vec place) const {
    // Measured on the unstretched skull, so the flush sits at the same spot of a wide or a long
    // face.
    const Vec at = _skull.Unstretched(place);
    const float x = std::abs(at.X) - 0.58f, y = at.Y - (_numbers.EyeY - 0.27f);
    // `abs` above serves both cheeks, and the back of the head gets none. The share is 0.62 in the
    // middle, about 0.22 at 0.2 to the side, and fades to nothing near 0.32.
    const float near = at.Z > 0 ? std::max(0.f, 1 - (x * x + 1.5f * y * y) / 0.1f) : 0;
    return Between(_skin, _skin * Flush, 0.62f * near * near);
}

void Sculptor::Body() {
    const float chin = -_numbers.Height, neck = _numbers.Neck;
    const Paint jumper{AsVec(_head.Jumper), 0.06f};
    // The neck begins 0.3 above the chin, inside the head, so that no gap opens when the head
    // moves.
    _clay.Tube({{0, chin + 0.3f, -0.1f}, {0, chin - 0.2f, -0.1f}}, {neck}, 1, {_skin * 0.95f});
    _clay.Ellipsoid({0, chin - 0.8f, -0.1f}, {_numbers.Shoulders, 0.72f, 0.62f}, Upright, jumper);
    std::vector<Vec> collar;
    // The last step falls on the first again and closes the ring. It starts at the back, where the
    // collar is 0.08 higher than in front.
    for (int i = 0, steps = _clay.Steps(24, 10); i <= steps; ++i) {
        const float turn = 2 * Pi * ShareOf(i, steps), front = -std::cos(turn);
        collar.push_back(
            {(neck + 0.05f) * std::sin(turn), chin - 0.13f - 0.04f * front, (neck + 0.05f) * front - 0.1f});
    }
    _clay.Tube(collar, {0.085f}, 1, {Between(jumper.Color, White, 0.35f), 0.06f});
}

void Sculptor::Head() {
    _clay.Surface(_clay.Steps(48), _clay.Steps(36), true, 0.1f, [this](float round, float down) {
        const Vec at = _skull.Scalp(360 * round, 180 * down, 0);
        return Clay::Sample{at, {}, SkinAt(at)};
    });
    const Vec rosy = Between(_skin, _skin * Flush, 0.3f);
    for (float side : {-1.f, 1.f}) {
        const Rotation turn({0, -15 * side, 0});
        _clay.Ellipsoid(Place(PieceAnchor::Ear, {}, side), {0.15f, 0.2f, 0.11f}, turn, {_skin});
        _clay.Ellipsoid(Place(PieceAnchor::Ear, {0.03f, 0, 0.075f}, side), {0.07f, 0.11f, 0.045f}, turn,
                        {_skin * Flush, 0});
    }
    // `NoseWidth` changes only the width, `Nose` all three radii.
    _clay.Ellipsoid(_skull.Surface(0, NoseY(), 0.01f), Vec{0.125f * _numbers.NoseWidth, 0.1f, 0.13f} * _numbers.Nose,
                    Upright, {rosy, 0.22f});
    if (_head.WrinklesAlpha > 0)
        AddMesh("wrinkles", _skin * Vec{0.8f, 0.68f, 0.66f}, _head.WrinklesAlpha, _head.WrinklesWeight);
}

void Sculptor::Line(const std::function<Vec(float)>& curve, const std::vector<float>& radii, Paint paint) {
    std::vector<Vec> path;
    // Both ends are included, so the curve is asked for -1 and for 1.
    for (int i = 0, steps = _clay.Steps(16, 8); i <= steps; ++i) path.push_back(curve(2 * ShareOf(i, steps) - 1));
    _clay.Tube(path, radii, 1, paint);
}

// ---------------------------------------------------------------- eyes

float Sculptor::Lid(float side) const {
    const std::string& eyes = _pose.Face.Eyes;
    if (eyes == "wide") return _pose.Face.Lid;
    // A wink shuts only the eye with a positive side. Any name besides "open" and "wide" counts as
    // shut, and "wide" ignores the lid that the head has by nature.
    if (eyes != "open" && !(eyes == "wink" && side < 0)) return 1;
    return std::max(_pose.Face.Lid, _numbers.Lid);
}

void Sculptor::Eye(float side) {
    const std::string& eyes = _pose.Face.Eyes;
    const float lid = Lid(side), grown = eyes == "wide" ? 1.14f : 1;
    const float width = _numbers.EyeWidth * grown, height = _numbers.EyeHeight * grown;
    auto on = [&](float x, float y, float z) { return Place(PieceAnchor::Eye, {x * side, y, z}, side); };
    // An eye this far shut is just a curved line. A positive arch puts its middle above its ends,
    // as in a smile of the eyes; a negative one lets it sag.
    if (lid > 0.7f) {
        const float arch = eyes == "happy" || eyes == "wink" ? 0.09f : eyes == "squint" ? 0.05f : -0.045f;
        return Line([&](float s) { return on(1.1f * width * s, arch * (0.6f - s * s) - 0.01f, 0.012f); }, {0.03f},
                    {Pupil, 0});
    }

    const float gazeX = 0.011f * _pose.Face.Gaze.X, gazeY = -0.011f * _pose.Face.Gaze.Y;
    const Vec middle = on(gazeX, gazeY, -0.005f);
    const Rotation turn({0, 20 * side, _numbers.EyeTilt * side});
    const std::size_t mark = _clay.Mark();
    // The offsets are turned with the eye, so the layers stay stacked when it is tilted. Each lies
    // further out than the one before and shows in front of it.
    auto layer = [&](Vec offset, Vec radii, Paint paint) {
        _clay.Ellipsoid(middle + turn(offset), radii, turn, paint);
    };
    layer({}, {width, height, 0.06f}, {Pupil, 0.05f});
    layer({0, -0.28f * height, 0.032f}, {0.72f * width, 0.58f * height, 0.036f}, {ColorOf(Slot::EyesForm), 0});
    layer({0, 0.02f * height, 0.045f}, {0.68f * width, 0.6f * height, 0.036f}, {Pupil, 0});
    // The highlight slides down ahead of the lid, from 0.4 of the height when fully open to the
    // middle at a lid of 0.25, and is left out from 0.4 on.
    if (lid < 0.4f)
        layer({-0.32f * width, (0.4f - 1.6f * lid) * height, 0.075f}, {0.3f * width, 0.3f * width, 0.02f},
              {White, Vertex::Unlit});
    if (lid < 0.05f) return;
    // The edge is at the top for a lid of 0, in the middle for 0.5 and at -0.4 of the height for
    // 0.7.
    const float edge = height * (1 - 2 * lid);
    // Nothing is cut away: whatever stands above the edge is pressed down onto it.
    _clay.Since(mark, [&](Vertex& vertex) { vertex.At.Y = std::min(vertex.At.Y, middle.Y + edge); });
    // `edge` is a length on the finished head, so it is divided by the head's height before
    // `Place`.
    Line([&](float s) { return on(gazeX + width * s, gazeY + edge / _numbers.Height - 0.012f * s * s, 0.03f); },
         {0.012f, 0.022f, 0.012f}, {Pupil, 0});
}

// ---------------------------------------------------------------- the mouth

void Sculptor::Mouth() {
    const MouthShape& shape = _pose.Mouth;
    const float half = _numbers.MouthWidth * shape.Width;
    // The middle line of the mouth for `s` from -1 to 1. A positive bend lowers the middle by 0.6
    // of it and raises the corners by 0.4, a smirk raises one corner and lowers the other, and a
    // wave leaves both corners where they are.
    auto line = [&](float s) {
        return _numbers.MouthBend * shape.Bend * (s * s - 0.6f) + shape.Smirk * s + shape.Wave * std::sin(2 * Pi * s);
    };
    // 1 in the middle and 0 at the corners, so both lips meet there however far the mouth opens.
    // The `max` keeps rounding from giving the root of a negative number.
    auto bow = [](float s) { return std::sqrt(std::max(0.f, 1 - s * s)); };
    auto upper = [&](float s) { return line(s) + shape.Round * bow(s); };
    auto lower = [&](float s) { return line(s) - shape.Open * bow(s); };

    const bool painted = _head.Textures.contains(Slot::Lipstick), open = shape.Open > 0.02f;
    // On dark skin the mouth is darker still.
    const Paint lips{painted ? ColorOf(Slot::Lipstick) : _skin * Vec{0.62f, 0.26f, 0.32f}, painted ? 0.3f : 0.05f};
    const float thin = open ? 0.014f : 0.022f, full = _numbers.Lips * (open && !painted ? 0.5f : open ? 0.7f : 1);
    auto lip = [&](auto edge) {
        Line(
            [&](float s) {
                return Place(PieceAnchor::Mouth, {half * s, edge(s), 0.008f}, 1);
            },
            {thin, full, thin}, lips);
    };
    // A shut mouth is this one line; the lower lip and the inside are added only when it is open.
    lip(upper);
    if (open) {
        lip(lower);
        OpenMouth(upper, lower, half);
    }
    if (_numbers.Dimples > 0 && shape.Bend > 0.5f && _beard == 0)
        for (float side : {-1.f, 1.f})
            Line(
                [&](float s) {
                    return Place(PieceAnchor::Mouth, {half + 0.075f - 0.015f * s * s, line(side) + 0.035f * s, 0},
                                 side);
                },
                {0.012f}, {_skin * Vec{0.86f, 0.68f, 0.68f}, 0});
}

void Sculptor::OpenMouth(const std::function<float(float)>& upper, const std::function<float(float)>& lower,
                         float half) {
    float height = 0.004f;
    // Between two shares of the way down from the upper lip, and of the way to the corners.
    auto band = [&](float top, float bottom, float reach, Vec color) {
        // Each band lies 0.003 above the last, so the order of the calls decides what covers what:
        // throat, tongue, teeth, then gap and braces.
        height += 0.003f;
        _clay.Surface(_clay.Steps(14, 8), 3, false, Vertex::Unlit, [&](float across, float down) {
            // The cosine sets the samples closer together towards the ends, where the lips curve
            // most.
            const float s = -reach * std::cos(Pi * across);
            // A band that reaches the lower lip and starts below the upper one gets a round top:
            // the tongue starts at 0.58 in the middle and shrinks to nothing at its sides. Others
            // keep a level top.
            const float from = bottom < 1 ? top : std::lerp(1.f, top, top > 0 ? std::sin(Pi * across) : 1);
            const float y = std::lerp(upper(s), lower(s), std::lerp(from, bottom, down));
            return Clay::Sample{Place(PieceAnchor::Mouth, {half * s, y, height}, 1), {}, color};
        });
    };
    const float teeth = _pose.Mouth.Teeth;
    band(0, 1, 1, Throat);
    if (teeth < 0.6f) band(0.58f, 1, 0.62f, Tongue);
    if (teeth > 0) {
        band(0, teeth, 0.86f, White * 0.97f);
        if (_numbers.Gap > 0) band(0, teeth, 0.05f, Throat);
        if (_numbers.Braces > 0) band(0.45f * teeth, 0.75f * teeth, 0.86f, {0.56f, 0.64f, 0.76f});
    }
    // The stud goes with the tongue, so the limit for the teeth must be the same as above.
    if (auto stud = _head.Meshes.find(Slot::TonguePiercing); stud != _head.Meshes.end() && teeth < 0.6f) {
        const std::size_t mark = _clay.Mark();
        AddMesh(stud->second, ColorOf(Slot::TonguePiercing));
        // The way from the mouth's anchor to three quarters down the opening, which lies on the
        // tongue.
        const Vec down = Place(PieceAnchor::Mouth, {0, std::lerp(upper(0), lower(0), 0.75f), 0}, 1) -
                         Place(PieceAnchor::Mouth, {}, 1);
        _clay.Since(mark, [&](Vertex& vertex) { vertex.At = vertex.At + down; });
    }
}

// ---------------------------------------------------------------- what grows and what is worn

void Sculptor::Wear() {
    for (const auto& [slot, texture] : _head.Textures) AddMesh(texture, ColorOf(slot));
    for (const auto& [slot, mesh] : _head.Meshes) {
        if (slot == Slot::TonguePiercing) continue; // seen only in an open mouth
        const std::size_t mark = _clay.Mark();
        AddMesh(mesh, ColorOf(slot), 1, slot == Slot::Eyebrow ? _numbers.Brow : 1);
        if (slot != Slot::HairCuts || _head.HatsOn == 0) continue;
        // Presses hair under a hat towards 0.06 above the skull. The brim line is tilted, higher
        // at the front than at the back, and the pressure grows over 0.2 above it. With `HatsOn`
        // at 100, a direction with Y 0.12 and Z 0 is pressed half way.
        _clay.Since(mark, [this](Vertex& vertex) {
            const Vec way = _skull.WayTo(vertex.At), pressed = _skull.Above(way, 0.06f);
            const float under = std::clamp((way.Y - 0.02f - 0.22f * way.Z) / 0.2f, 0.f, 1.f) * _head.HatsOn / 100;
            // Hair already closer to the skull stays, or it would be pulled outwards.
            if (Length(vertex.At) > Length(pressed)) vertex.At = Between(vertex.At, pressed, under);
        });
    }
    if (_pose.Face.Extra.empty()) return;
    const std::size_t mark = _clay.Mark();
    AddMesh(_pose.Face.Extra, White);
    _clay.Since(mark, [this](Vertex& vertex) { vertex.At.Y -= 0.016f * _pose.Face.Drift.Y; });
}

} // namespace heads
