/*
 * Shows the two rating popups through one template, as both records need only a character.
 */
#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"

#include "game/services/review/RateUs.h"

namespace {

// Record can be any popup type with a Character field that takes what Somebody returns.
template<class Record> ShowPopup AskedByMe() {
    Record popup;
    popup.Character = Somebody(30, Genders::Male, Race::European);
    return ShowPopup(popup);
}

POPUP_SAMPLE(ServiceRateUs) { return AskedByMe<RateUsPopup>(); }
POPUP_SAMPLE(ServiceThanks) { return AskedByMe<ThanksPopup>(); }

} // namespace
