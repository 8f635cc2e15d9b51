#pragma once

#include "game/activities/common/Tables.h"
#include "game/activities/night/NightSettings.h"

/// The turns of one dance. Its minutes are a counter, not a clock.
struct StripDance {
    int MinutesLeft = 0;
    float Interest = 0; ///< the dancer's; meant to lie between 0 and 100, but not held there
    bool MayOffer = true;

    bool IsOver() const { return MinutesLeft <= 0; }

    void Watch(const StripClubSettings& rules) {
        Interest -= rules.InterestDec.GetRandom();
        MinutesLeft -= rules.DurationStep;
    }
    /// True when the dancer asks for more.
    bool Tip(const StripClubSettings& rules, double dancerLooks, double myLooks) {
        Interest += rules.InterestInc.GetRandom();
        MinutesLeft -= rules.DurationStep;
        return ((myLooks - dancerLooks) * 0.01 + 1) * (Interest * 0.2) >= RollPercent() && MayOffer;
    }
    /// It takes a turn, and nobody asks twice.
    void Decline(const StripClubSettings& rules) {
        MinutesLeft -= rules.DurationStep;
        MayOffer = false;
    }
};
