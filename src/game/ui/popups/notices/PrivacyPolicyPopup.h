/*
 * Pairs the privacy policy's record with its view, which asks for closing by a message rather than
 * hiding itself.
 */
#pragma once

#include "game/ui/popups/PopupView.h"

struct PrivacyPolicyPopup : Popup {
    std::string HeaderText;
};

class PrivacyPolicyPopupView : public PopupView<PrivacyPolicyPopup> {
public:
    void Setup(const std::shared_ptr<PrivacyPolicyPopup>& settings) override;
    void OnClose() { EventSystem::Send<Messages::Popup_Close>(); }

private:
    CloseButton _headerButton{this, "header"};
    ui::Text _content{this, "content"};
};
