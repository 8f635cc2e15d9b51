#pragma once

#include "game/career/Occupation.h"

/// The main occupation of who serves a term.
class Prison : public MainOccupation {
public:
    using MainOccupation::MainOccupation;
};
