#pragma once

#include "engine/ui/Element.h"
#include "game/save/SaveEvents.h"
#include "game/ui/popups/Popup.h"

/// A bug stops the game rather than let it run on in a broken state: the stored life stays as it was, and the player is
/// told once. It lives from the first scene on.
class ErrorsHandler : public ui::View, public EventListener {
public:
    ErrorsHandler();
    /// The one that is there, made when there is none.
    static ErrorsHandler& Ensure();

    /// Opens a mail to the makers with what helps them to find the fault.
    static void SendEmail();

private:
    void HandleErrors(std::string_view text, std::string_view stack);
    void ShowExceptionPopup();
    void ShowOutOfMemoryPopup(const std::shared_ptr<Messages::OutOfDiskSpaceErrorOccured>& error);
    void ShowDataCorruptionPopup(const std::shared_ptr<Messages::SaveDataCorruptionOccured>& error);
    void InstantiatePopup(const std::string& key, const std::string& contentKey,
                          const std::vector<ActionButtonSettings>& buttons, bool darkBackState);

    engine::Subscription _log;
    bool _handling = false, _exceptionPopupShown = false, _outOfMemoryPopupShown = false;
};
