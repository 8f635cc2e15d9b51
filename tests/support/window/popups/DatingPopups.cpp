/*
 * Shows a match and a received gift, with both popups taking their people from one helper that
 * joins a typed-in name to a generated face.
 */
#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"

#include "game/dating/model/Libraries.h"
#include "game/dating/views/shell/Popups.h"

namespace {

// The age of 31 is written twice, for the face and for the profile, and the two must agree. Any
// sex but Male gets a female face.
DatingSim::Profile Sweetheart(std::string name, DatingSim::Sex sex) {
    const auto face = Somebody(31, sex == DatingSim::Sex::Male ? Genders::Male : Genders::Female, Race::European);
    return {.FirstName = std::move(name), .Age = 31, .Sex = sex, .AppearanceStateRaw = face->AppearanceState()};
}

POPUP_SAMPLE(DatingMatch) {
    using DatingSim::Sex;
    return ShowPopup(DatingSim::LikeMatchPopup{{}, Sweetheart("Hugo", Sex::Male), Sweetheart("Maud", Sex::Female)});
}

POPUP_SAMPLE(DatingGift) {
    const auto bear = DatingSim::GiftsLibrary::Get().GetGift(DatingSim::Gifts::Bear);
    bear.Sender.Set(Sweetheart("Maud", DatingSim::Sex::Female));
    return ShowPopup(DatingSim::ReceiveGiftPopup{{}, bear});
}

} // namespace
