#include "support/window/PopupSamples.h"

#include "game/dating/model/Libraries.h"
#include "game/dating/views/shell/Popups.h"

namespace {

DatingSim::Profile Sweetheart(std::string name, DatingSim::Sex sex) {
    return {.FirstName = std::move(name), .Age = 31, .Sex = sex};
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
