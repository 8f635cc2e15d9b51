/*
 * Draws an AssetPopup: words, layered picture, optional facts and bars, and a button for each
 * action. Setup copies everything out of the settings, adding child views only for the parts that
 * have content. The close button sends Popup_Close, whereas the action buttons bring their
 * behaviour with them in the settings.
 */
#include "game/economy/market/AssetPopup.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/InfoFrameView.h"

namespace {

class AssetPopupView : public PopupView<AssetPopup> {
    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    CloseButton _closeButton{this, "close"};
    /// The layout places the picture by it.
    ui::Text _kind{this, "kind"};
    AssetPicture _picture{this, "picture"};
    ui::List _infoParent{this, "info"}, _buttonParent{this, "buttons"};

public:
    AssetPopupView() {
        _closeButton.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
    }

    void Setup(const std::shared_ptr<AssetPopup>& settings) override {
        PopupView::Setup(settings);
        _headerText = settings->HeaderText;
        _contentText = settings->ContentText;
        // Without a thing the kind is None, so the layout still gets a name to go by.
        _kind = reflect::NameOf(settings->AssetItem ? settings->AssetItem->Kind : AssetItemType::None);
        std::vector<ui::Sprite> background;
        if (!settings->BackgroundIcon.empty()) background.push_back(settings->BackgroundIcon);
        _picture.SetLayers(settings->Layers, background);

        // Text and prices share one frame, which is made as soon as either has a line.
        if (!settings->InfoTextSettings.empty() || !settings->InfoPriceSettings.empty()) {
            auto& frame = _infoParent.Add<InfoFrameView>();
            frame.SetInfoText(settings->InfoTextSettings);
            frame.SetInfoPrice(settings->InfoPriceSettings);
        }
        if (!settings->InfoBarSettings.empty()) _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
        // Must follow the adding of frames: with none added, the whole area is switched off.
        _infoParent.Active = !_infoParent.Children().empty();
        for (const ActionButtonSettings& button : settings->ActionsSettings)
            InstantiateActionButton(button, _buttonParent);
        EventSystem::Send(Messages::DarkBack_ButtonState(true));
    }
};
REGISTER_POPUP_VIEW(AssetPopupView);

} // namespace
