#pragma once

#include "engine/ui/Controls.h"

class Person;

/// Somebody's face as a picture that stands still, for the entries of a dropdown.
ui::Sprite FaceSprite(const Person& person);
