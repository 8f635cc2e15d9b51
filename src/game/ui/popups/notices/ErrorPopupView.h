#pragma once

#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/notices/ErrorPopup.h"
#include "game/ui/popups/parts/PopupDrag.h"

/// Shows an `ErrorPopup`, in its turn like every popup.
class ErrorPopupView : public PopupView<ErrorPopup> {
public:
    ErrorPopupView();
    void Setup(const std::shared_ptr<ErrorPopup>& settings) override;
    void Show() override;
    void Close() { EventSystem::Send<Messages::Popup_Close>(); }

protected:
    void OnUpdate() override { _popupDrag.Update(); }

private:
    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    CloseButton _closeButton{this, "close"};
    ui::List _buttonParent{this, "button"};
    PopupDrag _popupDrag{this, "drag"};
    std::optional<HapticPattern> _hapticTypes;
};

/// Tells that the game has stopped. It needs no queue and no world; whoever handles the error puts it on the stage,
/// above everything, with a dark background of its own. Where that can be tapped, a tap gives the first answer.
class ErrorsPopup : public PopupViewBase {
public:
    void SetUp(const std::string& header, const std::string& content,
               const std::vector<ActionButtonSettings>& buttonSettings, DarkBack* darkBack, bool darkBackEnabled);
    void ShowPopup();
    /// Without animation the dark background stays.
    void ClosePopup(bool animate);
    void HidePopup();

private:
    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    ui::List _buttonParent{this, "buttons"};
    ui::Ref<DarkBack> _darkBack;
};
