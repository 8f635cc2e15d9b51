#pragma once

#include "engine/Reflect.h"

/// What a device's haptics can play.
ENUM(HapticPattern, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact,
     SoftImpact, None)

/// Sounds of a popup that opens, closes or tells an outcome.
ENUM(PopupSoundType, Open, Close, Result, Pain, Reject, Punch, SchoolLibrary = 7, StartPartTime, StartWork, SchoolNurse,
     Yawn, BluntHit, Siren, AirKiss, Slap, Chuckle, ClosingDoor, Passion, Anger)

/// Sounds of a popup's buttons.
ENUM(ActionButtonSoundType, Default, Purchase, Sell, QuitOccupation, WorkHard, SkipWork, QuitPartTime, Scholarship)

/// The plain clicks.
ENUM(SoundEffectType, Button, BackButton)
