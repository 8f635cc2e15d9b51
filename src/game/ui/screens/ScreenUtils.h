#pragma once

#include "engine/ui/Controls.h"

#include <string>

class Person;

namespace ScreenUtils {

/// Low, middling or good, for a value from 0 to 1.
inline ui::ColorName SetBarColor(float value) { return value <= 0.3f ? "coral" : value < 0.6f ? "amber" : "leaf"; }

/// "30 years old, Male"
std::string AgeAndGender(const Person& person);

/// Whom somebody loves is nobody's business before they are grown up, whatever the settings say.
bool ShowsSexuality(const Person& person);

} // namespace ScreenUtils
