#pragma once

#include "engine/Reflect.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

/// What a drawn face consists of. The rules fill these records, the window paints them.
namespace appearance {

/// Channels from 0 to 1. In content: "#RRGGBB".
struct Color {
    float R = 0, G = 0, B = 0, A = 0;
    bool operator==(const Color&) const = default;
    std::string ToText() const;
    static std::optional<Color> FromText(std::string_view text);
};
/// Whether the two are the same step of an 8-bit channel.
bool LooksSame(const Color& a, const Color& b);
Color Mix(const Color& from, const Color& to, float share);

struct Vector2 {
    FIELDS(Vector2, X, Y)
    float X = 0, Y = 0;
    bool operator==(const Vector2&) const = default;
};

/// One shape of a drawing, on the head of a grown-up in a 200 x 200 box. Colours are "base", "shade", "shine" and
/// "line" (all made from the one colour of the layer), "lash", "skin", "skinShade", "skinLine" or a fixed "#RRGGBB".
/// The "cut" of a hat is not painted: hair is shown only inside of it.
struct DrawnPath {
    FIELDS(DrawnPath, Path, Fill, Line, Width, Opacity, Mirror, OnHead, Still)
    std::string Path; ///< SVG path data
    std::string Fill;
    std::string Line;
    float Width = 0;
    float Opacity = 1;
    bool Mirror = false; ///< drawn on both sides of the face
    bool OnHead = false; ///< cut off at the edge of the head
    bool Still = false;  ///< not turned over on the other side, like the light in an eye
};
using Drawing = std::vector<DrawnPath>;
/// By name and layer: "bob/FrontHair".
using Drawings = engine::OrderedMap<std::string, Drawing>;

/// Proportions of a head in the drawing box, its middle at x = 100.
struct HeadShape {
    FIELDS(HeadShape, HalfWidth, Crown, Middle, Chin, Jaw, Neck, EyeX, EyeY, EyeWidth, EyeHeight, Lashes, BrowGap,
           BrowWidth, NoseY, MouthY, LipColor, Cheeks, CheekWidth, CheekHeight, Shoulders)
    float HalfWidth = 47, Crown = 45, Middle = 99, Chin = 159, Jaw = 26, Neck = 14;
    float EyeX = 21.5f, EyeY = 102, EyeWidth = 6.9f, EyeHeight = 8.8f, Lashes = 1;
    float BrowGap = 9, BrowWidth = 3.4f, NoseY = 121, MouthY = 137, LipColor = 1;
    float Cheeks = 0.2f, CheekWidth = 8, CheekHeight = 5.2f;
    std::string Shoulders; ///< their outline, path data
};

/// A drawing in its place on the face.
struct FaceLayer {
    std::string Attachment;
    std::string Drawing;
    Color Tint;
    Vector2 Offset;
    Vector2 Scale{1, 1};
};

/// Everything about a face that stays while its mood changes. Layers run from back to front.
struct FacePicture {
    HeadShape Head;
    std::vector<FaceLayer> Layers;
};

/// Up by so many px, and turned by so many degrees: the inner end goes down.
struct BrowPose {
    FIELDS(BrowPose, Lift, Turn)
    float Lift = 0, Turn = 0;
    bool operator==(const BrowPose&) const = default;
};

/// What the face does at one moment.
struct FacePose {
    FIELDS(FacePose, Eyes, Lid, Gaze, Left, Right, Mouth, Extra)
    std::string Eyes = "open"; ///< "open", "wide", "wink", or a drawing that takes the place of both eyes
    float Lid = 0;             ///< 0 open, 1 closed
    Vector2 Gaze;
    BrowPose Left, Right;
    std::string Mouth = "smile";
    std::string Extra; ///< tears, hearts and the like
    Vector2 Drift;     ///< how far these have come, px
    float Lift = 0;    ///< the head's breath and nod, px
    float Lean = 0;    ///< the head's tilt, degrees
    bool operator==(const FacePose&) const = default;
};

} // namespace appearance
