#pragma once

#include "game/ui/appearance3d/HeadModel.h"
#include "window/heads/Clay.h"
#include "window/heads/Skull.h"

namespace heads {

/// Makes the triangles of one head in one pose.
class Sculptor {
public:
    Sculptor(const HeadModel& head, const HeadPose& pose, float detail);
    Triangles Finish() &&;

private:
    // ---- what every head has (Sculptor.cpp)
    void Body();
    void Head();
    void Eye(float side);
    void Mouth();
    void OpenMouth(const std::function<float(float)>& upper, const std::function<float(float)>& lower, float half);
    void Wear();
    /// A line on the face, from -1 to 1.
    void Line(const std::function<Vec(float)>& curve, const std::vector<float>& radii, Paint paint);

    // ---- meshes (Pieces.cpp)
    void AddMesh(const std::string& name, Vec color, float opacity = 1, float thickness = 1);
    void AddPiece(const HeadPiece& piece, float side, Paint paint, float thickness);
    void AddShell(const HeadPiece& piece, Paint paint);
    void AddCurls(const HeadPiece& piece, Paint paint);
    void AddPatch(const HeadPiece& piece, float side, Vec color);
    Vec Place(PieceAnchor anchor, Vec at, float side) const;
    /// How high a beard lies over the skin where the mouth is.
    float BeardAtMouth() const;

    Vec ColorOf(AppearanceSlot slot) const;
    Vec SkinAt(Vec place) const;
    float NoseY() const { return _numbers.EyeY - 0.23f; }
    float MouthY() const { return NoseY() - 0.24f; }
    /// How far the upper lid has come down, 0 to 1.
    float Lid(float side) const;

    const HeadModel& _head;
    const HeadPose& _pose;
    const HeadNumbers _numbers;
    const Skull _skull{_numbers};
    const Vec _skin;
    const float _beard;
    float _patches = 0; ///< each lies a little above the one before
    Clay _clay;
};

inline Vec AsVec(const Color& color) { return {color.R, color.G, color.B}; }
inline Vec AsVec(const Point& point) { return {point.X, point.Y, point.Z}; }

} // namespace heads
