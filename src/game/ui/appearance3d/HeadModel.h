#pragma once

#include "game/ui/appearance3d/Appearance3DState.h"
#include "game/ui/appearance3d/HeadBook.h"

namespace heads {

/// Everything about a head that stays while its mood changes. The rules fill it, the window draws it.
struct HeadModel {
    std::map<AppearanceSlot, std::string> Meshes, Textures; ///< only of slots that show one
    std::map<AppearanceSlot, Color> Colors;                 ///< of each slot's first material
    std::map<FaceShapeParameter, float> Weights;            ///< 0 to 100
    float HatsOn = 0;                                       ///< 100: the hair is pressed under a hat
    float WrinklesWeight = 0, WrinklesAlpha = 0;
    Color Jumper;

    HeadNumbers Numbers() const;
};

/// A slot that the look lacks shows its first variant, so that everybody has a face.
HeadModel Visualize(const Appearance3DState& look, int age, Genders gender, const Color& jumper);

/// What a portrait tells the window: this look in this person's jumper, in a few hundred letters.
std::string PictureText(const Appearance3DState& look, const Person& wearer);
bool IsPictureText(std::string_view text);
HeadModel FromPictureText(std::string_view text, int age, Genders gender);

/// What a head does at one moment.
struct HeadPose {
    appearance::FacePose Face;
    MouthShape Mouth;
    float Turn = 0, Nod = 0, Tilt = 0; ///< degrees
    float Lift = 0;
};

/// The clip as a picture that stands still. An unknown name gives a friendly face.
HeadPose StillPose(const std::string& clip);
/// After some seconds of it, with breath, blinks and a slow turn. `rhythm` tells one head from another.
HeadPose LivingPose(const std::string& clip, double seconds, double lifetime, unsigned rhythm);
/// The numbers of two poses mixed; what is no number is that of `to`.
HeadPose CrossFade(const HeadPose& from, HeadPose to, float share);

} // namespace heads
