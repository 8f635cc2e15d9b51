/*
 * Declares the view of a DefaultPopup and the small views it is made of. Setup turns the record
 * into child views, and callbacks then work with these through the public lists and accessors. The
 * child views belong to the ui::List members; the vectors beside them hold plain pointers that are
 * valid only as long as the popup.
 */
#pragma once

#include "game/ui/kit/SliderView.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "game/ui/popups/parts/InfoVariantsSelectorView.h"
#include "game/ui/popups/parts/InputWithTitle.h"
#include "game/ui/popups/parts/PopupDrag.h"

/// One card of a popup. A frame can point at it.
class InfoCardView : public ui::View {
public:
    // The popup is handed to the card's action on each click, so it must outlive the card.
    void SetInfoCards(const InfoCardsSettings& settings, DefaultPopupView& popup);
    void FrameState(bool state) { _frame.Active = state; }
    void SetIcon(const ui::Sprite& icon) { _icon.Picture = icon; }

private:
    ui::Button _card{this, "card"};
    ui::Text _progress{this, "progress"}, _content{this, "content"}, _info{this, "info"};
    ui::Image _icon{this, "icon"};
    ui::Element _frame{this, "frame"};
};

/// One switch of a popup, with the id of its record.
class ToggleButton : public ui::View {
public:
    std::string Id;
    ui::Toggle Toggle{this, "toggle"};
    void Switch() { Toggle.Press(); }
};

/// Shows a `DefaultPopup`. Callbacks of the record get this view and may read and change what it shows.
class DefaultPopupView : public PopupView<DefaultPopup> {
public:
    DefaultPopupView();

    // In the order of the record, so position i here belongs to entry i there.
    std::vector<DropdownWithTitle*> DropDowns;
    std::vector<ToggleButton*> ToggleButtons;
    std::vector<InfoCardView*> CardViews;
    const std::vector<InputWithTitle*>& Inputs() const { return _inputs; }
    // Not const, because asking creates the frame when the record had neither lines nor prices;
    // the caller then gets that new frame's list.
    const std::vector<InfoTextView*>& InfoTexts() { return GetInfoFrame().InfoTexts; }
    const std::vector<InfoPriceView*>& InfoPrices() { return GetInfoFrame().InfoPrices; }

    /// What was chosen in the dropdown of this record, which must be one of this popup.
    template<class T> T GetDropdownValue(const DropdownSettings<T>& settings) const {
        // Matches by Id, and the first dropdown with it wins, so ids should differ within a popup.
        // T comes from the record passed in and has to be the type the dropdown was filled with.
        // An unknown id throws std::out_of_range.
        for (const DropdownWithTitle* dropdown : DropDowns)
            if (dropdown->DropdownSettingsId() == settings.Id) return dropdown->CurrentValue<T>();
        throw std::out_of_range("the popup has no dropdown \"" + settings.Title + "\"");
    }

    void Setup(const std::shared_ptr<DefaultPopup>& settings) override;
    void Show() override;
    void Close() { EventSystem::Send<Messages::Popup_Close>(); }

protected:
    // Holds the press back while a required choice or text is missing.
    void CallButtonClick(const ActionButtonSettings& button) override;
    void OnUpdate() override { _popupDrag.Update(); }

private:
    InfoFrameView& GetInfoFrame();
    void SetupVariants(const std::shared_ptr<InfoVariantsSelector>& selector);
    void InstantiateDropdown(const std::shared_ptr<DropdownSettings<>>& settings);
    void InstantiateButtons(const std::vector<ActionButtonSettings>& buttons);
    void InstantiateToggle(const ToggleSettings& settings);
    void UpdateInputText(const std::shared_ptr<Messages::Popup_InputFieldValueChanged>& message);

    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    CloseButton _closeButton{this, "close"};
    ui::Image _icon{this, "icon"};
    ui::List _stage{this, "stage"};
    ui::List _progressParent{this, "progress"}, _infoParent{this, "info"}, _cardParent{this, "cards"};
    ui::List _buttonParent{this, "button"}, _buttonsGridParent{this, "buttons"}, _toggleListParent{this, "toggles"};
    PopupDrag _popupDrag{this, "drag"};
    // Null until GetInfoFrame is first called; later calls reuse the same frame.
    InfoFrameView* _infoFrameView = nullptr;
    std::vector<InputWithTitle*> _inputs;
    std::optional<HapticPattern> _hapticTypes;
};
