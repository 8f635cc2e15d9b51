/*
 * Pairs the record of a person's request with the view that displays it: the record carries texts,
 * person, face and actions, and the view copies them into its controls in Setup.
 */
#pragma once

#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/PopupDrag.h"

/// Somebody turns to the player. `PopupExtensions::PopupNpcInfo` fills in who they are.
struct NpcRequestPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const { return "Header: " + HeaderText; }

    std::string HeaderText;
    std::string ContentText;
    // May be null; the view then sets no name.
    std::shared_ptr<::Person> Person;
    ::AnimationType AnimationType = ::AnimationType::IdleNeutral;
    std::vector<::InfoTextSettings> InfoTextSettings;
    /// Said beside the portrait.
    std::string BubbleText;
    std::vector<::InfoBarSettings> InfoBarSettings;
    // The count matters too: a single action gets the full button, any other number goes to the
    // grid.
    std::vector<ActionButtonSettings> ActionsSettings;
    bool CloseButtonActive = true;
    std::optional<HapticPattern> HapticType;
    /// Below the name: what they are to me.
    std::string Caption;
};

class NpcRequestPopupView : public PopupView<NpcRequestPopup> {
public:
    NpcRequestPopupView();
    void Setup(const std::shared_ptr<NpcRequestPopup>& settings) override;
    void Show() override;
    // Sends a message and returns; PopupDisplaySystem answers it by posting the hide request.
    void Close() { EventSystem::Send<Messages::Popup_Close>(); }

protected:
    // The drag does not run by itself and has to be updated from here.
    void OnUpdate() override { _popupDrag.Update(); }

private:
    void SetIcon(const std::shared_ptr<Person>& person, AnimationType animationType);

    ui::Text _headerText{this, "header"}, _nameText{this, "name"}, _contentText{this, "content"};
    ui::Text _bubbleText{this, "bubble"}, _captionText{this, "caption"};
    ui::Image _stage{this, "stage"}; ///< only its colour
    PersonIcon _personIcon{this, "person"};
    CloseButton _closeButton{this, "close"};
    // Setup activates one of the two button lists and switches the other off.
    ui::List _infoParent{this, "info"}, _buttonParent{this, "button"}, _buttonsGridParent{this, "buttons"};
    PopupDrag _popupDrag{this, "drag"};
    // Kept from Setup because Show receives no record; empty means no vibration.
    std::optional<HapticPattern> _hapticTypes;
};
