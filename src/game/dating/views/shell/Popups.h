#pragma once
#include "game/dating/model/Profile.h"
#include "game/ui/popups/Popup.h"

// The two pieces of news that wait their turn in the queue of popups. The first button writes, the second gives.
namespace DatingSim {

struct LikeMatchPopup : Popup {
    Profile UserProfileMain, UserProfileMatch;
    std::function<void()> FirstButtonAction, SecondButtonAction;
};

struct ReceiveGiftPopup : Popup {
    DatingSim::GiftData GiftData;
    std::function<void()> FirstButtonAction, SecondButtonAction;
};

} // namespace DatingSim
