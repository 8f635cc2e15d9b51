#pragma once

#include "game/model/looks/Emotions.h"
#include "game/ui/appearance3d/AppearancePacks.h"

// The shapes of modelled heads. Lengths are in radii of the head: x to the right, y up, z to the viewer.
namespace heads {

struct Point {
    FIELDS(Point, X, Y, Z)
    float X = 0, Y = 0, Z = 0;
};

ENUM(PieceKind, Ball, Tube, Ring, Shell, Curls, Patch)
/// What the points of a piece are measured from. `Head`: its middle. `Scalp`: degrees round from the nose, degrees down
/// from the crown, and height above the skin. All others lie on the face, where z is the height above the skin.
ENUM(PieceAnchor, Head, Scalp, Face, Eye, Brow, Nose, Mouth, Ear)

struct HeadPiece {
    FIELDS(HeadPiece, Kind, On, At, Size, Turn, Through, Radii, Flat, From, To, Thick, Count, Mirror, Color, Tone,
           Opacity, Shine)
    PieceKind Kind = PieceKind::Ball;
    PieceAnchor On = PieceAnchor::Head;
    Point At, Size;             ///< balls, rings and patches; a ring lies in the two directions that have a size
    Point Turn;                 ///< degrees round x, y and z
    std::vector<Point> Through; ///< the curve of a tube
    std::vector<float> Radii;   ///< along it
    float Flat = 1;             ///< below 1 a tube lies flat on the head, like a lock of hair
    /// The upper and lower edge of a shell or of curls, in degrees down from the crown, from the nose round to the
    /// nape.
    std::vector<float> From, To;
    float Thick = 0; ///< of a shell, a ring or a curl
    int Count = 0;   ///< of curls
    bool Mirror = false;
    std::optional<heads::Color> Color; ///< none: that of the slot
    float Tone = 1;                    ///< darker or lighter
    float Opacity = 1;                 ///< below 1 the skin shows through; a patch then fades towards its rim
    float Shine = 0.2f;
};
using Mesh = std::vector<HeadPiece>;

/// The proportions of a head; a blend shape adds to them.
struct HeadNumbers {
    FIELDS(HeadNumbers, Width, Height, Jaw, Chin, Cheeks, EyeX, EyeY, EyeWidth, EyeHeight, EyeTilt, Lid, Brow, Nose,
           NoseWidth, MouthWidth, MouthBend, Lips, Dimples, Gap, Braces, Neck, Shoulders)
    float Width = 0, Height = 0, Jaw = 0, Chin = 0, Cheeks = 0;
    float EyeX = 0, EyeY = 0, EyeWidth = 0, EyeHeight = 0, EyeTilt = 0, Lid = 0, Brow = 0;
    float Nose = 0, NoseWidth = 0;
    float MouthWidth = 0, MouthBend = 0, Lips = 0, Dimples = 0, Gap = 0, Braces = 0;
    float Neck = 0, Shoulders = 0;
};

/// A value by age: straight between its points, level beyond them.
struct AgeCurve {
    FIELDS(AgeCurve, Points)
    std::vector<appearance::Vector2> Points;
    float At(int age) const;
};

struct MouthShape {
    FIELDS(MouthShape, Width, Bend, Open, Round, Smirk, Wave, Teeth)
    float Width = 1, Bend = 0; ///< as shares of the head's own smile
    float Open = 0, Round = 0; ///< how far the lower lip goes down, and the upper one up
    float Smirk = 0, Wave = 0;
    float Teeth = 0; ///< the share of the opening that they fill
};

/// A clip of drawn faces, and how the head is held to it, in degrees.
struct HeadClip {
    FIELDS(HeadClip, Face, Turn, Nod, Tilt)
    std::string Face;
    float Turn = 0, Nod = 0, Tilt = 0;
};

/// content/looks3d/head.json, and the meshes of the files that it names.
struct HeadBook {
    FIELDS(HeadBook, MeshFiles, Numbers, BlendShapes, _faceShapesWeightCurvesByAge, Manhood, _wrinklesByAge,
           _wrinklesColorAlphaByAge, _combinedFaceHairMeshes, Jumpers, PrisonJumper, Mouths, Clips)
    std::vector<std::string> MeshFiles;
    HeadNumbers Numbers;
    std::map<FaceShapeParameter, HeadNumbers> BlendShapes; ///< at weight 100
    std::map<FaceShapeParameter, AgeCurve> _faceShapesWeightCurvesByAge;
    AgeCurve Manhood; ///< the weight of `ScullFormGender` in men
    AgeCurve _wrinklesByAge, _wrinklesColorAlphaByAge;
    std::vector<std::string> _combinedFaceHairMeshes; ///< beards that bring their own moustache
    Colors Jumpers;
    Color PrisonJumper;
    std::map<std::string, MouthShape> Mouths;
    std::map<std::string, HeadClip> Clips; ///< "12_Smile", and more of the same animation as "12_Smile_shy"

    std::map<std::string, Mesh> Meshes;

    static const HeadBook& Current();
};

} // namespace heads
