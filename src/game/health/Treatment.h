#pragma once

#include "game/activities/common/Activity.h"

/// What the visits to doctors and clinics have in common.
namespace Treatment {

/// Takes the price; what is said when it is not there comes with this haptic.
inline VisitStep Pay(HapticPattern haptic, const char* noMoney = "not_enough_money") {
    return VisitSteps::Pay({.NoMoney = {noMoney, {}, haptic}, .Silently = true});
}

/// For a visit that its settings cannot carry: it ends, and nothing is paid.
inline VisitFlow Closed() { return {VisitSteps::Refuse("treatment_closed")}; }

} // namespace Treatment
