#pragma once

#include "game/model/occupation/Occupation.h"

/// The main occupation of who serves a term.
class Prison : public MainOccupation {
public:
    using MainOccupation::MainOccupation;
};

class AdultPrison : public Prison {
public:
    using Prison::Prison;
};
class TeenPrison : public Prison {
public:
    using Prison::Prison;
};
