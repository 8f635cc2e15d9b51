#pragma once

#include "engine/Sound.h"

/// Sounds of a popup that opens, closes or tells an outcome.
ENUM(PopupSoundType, Open, Close, Result, Pain, Reject, Punch, SchoolLibrary = 7, StartPartTime, StartWork, SchoolNurse,
     Yawn, BluntHit, Siren, AirKiss, Slap, Chuckle, ClosingDoor, Passion, Anger)

/// Sounds of a popup's buttons.
ENUM(ActionButtonSoundType, Default, Purchase, Sell, QuitOccupation, WorkHard, SkipWork, QuitPartTime, Scholarship)
