#pragma once

#include "engine/Reflect.h"

/// Parts of a drawn face. Looks are saved with these numbers, and part groups are named like them.
ENUM(AppearancePartType, Face, Brows, Eyes, Hair, PrisonerHair, Mouth, Lips, Other, Beard, Scar, Wrinkles, Glasses, Hat,
     PrisonerHat, Freckles, Piercing, Scarf, Earrings, Glitter, Tattoo, EventHats, EventScarf, EventGlass)

/// What takes one colour together.
ENUM(ColorGroupType, Default, Skin, Hair, Eyes, Lips, Beard, Scar, Glasses, GlassesLenses, Hat, Piercing, Scarf,
     Earrings, EarringsRocks, Tattoo)

ENUM(ColorGroupTag, Prisoner, Natural, Unnatural, Gray)

namespace appearance {

/// Accessories never count when two faces are compared.
bool IsAccessory(AppearancePartType appearancePartType);
bool IsAvailableForEditing(AppearancePartType appearancePartType, bool prisonMode);
/// Whether another part takes the same place on the face; if so, `appearancePartType` becomes that part.
bool Interchangeable(AppearancePartType selectedAppearancePartType, AppearancePartType& appearancePartType);
/// The colour that an editor changes together with this part.
ColorGroupType GetColorGroupTypeForEditing(AppearancePartType appearancePartType);

} // namespace appearance
