/*
 * Fills and shows the popup that presents the gang content. Setup takes over the queue flag, sets
 * the texts and adds four picture rows; Show then animates them in, and the close button sends a
 * Popup_Close event.
 */
#include "engine/platform/Preferences.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/GangsNewContentPreview.h"
#include "game/ui/kit/UpdateItem.h"
#include "game/ui/popups/PopupView.h"

namespace {

class GangsUpdatePopupView : public PopupView<GangsNewContentPreview> {
public:
    GangsUpdatePopupView() {
        // Has no size until Show hands it to the opening animation.
        _root.Scale = 0;
        // Reads the flag at the click, not here, so the value that Setup stores later is the one
        // sent.
        _closeButton.OnClick = [this] { EventSystem::Send(Messages::Popup_Close(false, _ignorePopupQueueCompletion)); };
    }

    void Setup(const std::shared_ptr<GangsNewContentPreview>& settings) override {
        PopupView::Setup(settings);
        _ignorePopupQueueCompletion = settings->IgnorePopupQueueCompletion;
        _titleText = Gangs::Word("gangs_update_popup/title");
        _descriptionText = Gangs::Word("gangs_update_popup/description");
        _closeButton.Text = Gangs::Word("ok");
        for (auto [picture, key] :
             {std::pair{"🧢", "street"}, {"🎩", "ranks"}, {"🏍️", "clubs"}, {"🚪", "leaving"}}) {
            auto& item = _updateContentElements.Add<UpdateItem>();
            item.Image.Picture = picture;
            item.Label = Gangs::Word(std::string("gangs_update_popup/") + key);
        }
        // Marked during Setup, so it does not wait for the player to close the popup. An empty key
        // writes nothing.
        if (!settings->PrefsKey.empty()) engine::Single<engine::Preferences>().Set(settings->PrefsKey, 1);
    }

    void Show() override {
        Active = true;
        DoResultPopupAnimation({&_titleText, &_descriptionText, &_updateContentElements}, _root, PopupSoundType::Open);
    }
    // The argument is ignored: the base is told true either way.
    void Hide(bool) override { PopupView::Hide(true); }

private:
    ui::Element _root{this, "root"};
    ui::Text _titleText{this, "title"}, _descriptionText{this, "description"};
    ui::List _updateContentElements{this, "items"};
    ui::Button _closeButton{this, "close"};
    bool _ignorePopupQueueCompletion = false;
};
REGISTER_POPUP_VIEW(GangsUpdatePopupView);

} // namespace
