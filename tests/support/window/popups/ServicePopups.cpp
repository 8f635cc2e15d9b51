#include "support/window/PopupSamples.h"

#include "game/model/person/Person.h"
#include "game/services/review/RateUs.h"
#include "game/ui/appearance/Appearance2DGenerator.h"

namespace {

template<class Record> ShowPopup AskedByMe() {
    Record popup;
    popup.Character = std::make_shared<Person>("me", WorldDate::FromYears(-30), 0);
    popup.Character->SetAppearanceState(static_cast<Appearance2DGenerator&>(AppearanceGenerator())
                                            .GenerateCharacterAppearance(30, Genders::Male, Race::European));
    return ShowPopup(popup);
}

POPUP_SAMPLE(ServiceRateUs) { return AskedByMe<RateUsPopup>(); }
POPUP_SAMPLE(ServiceThanks) { return AskedByMe<ThanksPopup>(); }

} // namespace
