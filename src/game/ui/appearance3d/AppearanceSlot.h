#pragma once

#include "engine/Reflect.h"

/// The places of a modelled head. Looks are saved with these numbers.
ENUM(AppearanceSlot, Skin = 0, Mouth = 2, Hat = 3, Earrings = 4, Glasses = 5, HairCuts = 6, NosePiercing = 7, Beard = 8,
     Mustaches = 10, Eyebrow = 11, Eyelashes = 12, LipPiercing = 13, EyeBrowPiercing = 14, FaceForm = 15, NoseSize = 16,
     Teeth = 17, EyesForm = 18, LipsForm = 19, Flies = 20, Eyeliner = 21, Blush = 22, EyeShadows = 23,
     TonguePiercing = 24, Earphones = 25, Lipstick = 26)

ENUM(ColorSetTag, Natural, Unnatural, HairAfterAging, GingerHair, BlondHair, BrownHair)

/// The blend shapes of a head. One that content/looks3d/head.json does not describe changes nothing.
ENUM(FaceShapeParameter, ScullForm, ScullFormAge, ScullFormGender, EyelidSize, EyelidForm, NoseRidgeForm,
     NoseTipThickness, LipsForm, LipsThickness, JawForm, ChinForm, jawOpen, form_1, form_2, form_3, form_4, form_5,
     form_6, form_7, form_8, form_9, form_10, form_11, form_12, form_13, form_14, noseSize, mouthClose, mouthDimpleLeft,
     mouthDimpleRight, mouthLeft, mouthRight, Teeth_1, Teeth_2, Teeth_3, Teeth_4, Teeth_5, Teeth_6, Eye_2, Eye_3, Eye_4,
     Eye_5, Eye_6, Eye_7, Eye_8, Eye_9, Eye_10, Eye_11, Eye_12, Eye_13, Eye_14, Eye_15, Lips_1, Lips_3, Lips_4, Lips_5,
     Lips_6, Lips_7, Lips_8, Lips_9, old_1, old_8, mouthSmileRight, mouthSmileLeft, mouthLowerDownLeft,
     mouthLowerDownRight, mouthStretchLeft, mouthStretchRight, mouthUpperUpLeft, mouthUpperUpRight, noseSneerLeft,
     noseSneerRight, cheekSquintLeft, cheekSquintRight)

namespace heads {

/// What is put on, not grown. The first variant of such a slot is the empty one.
bool IsAccessory(AppearanceSlot slot);
/// What grows, and turns grey.
inline constexpr AppearanceSlot HairSlots[] = {AppearanceSlot::HairCuts, AppearanceSlot::Beard,
                                               AppearanceSlot::Mustaches, AppearanceSlot::Eyebrow};

} // namespace heads
