/*
 * Shows the news of an update with up to four pictured items and two buttons. The record brings
 * only the queue flag; texts, pictures and destination come from NewContentPreviewSettings. Both
 * buttons end in OnClose, which passes the flag on with the closing message.
 */
#include "game/ui/facade/Model.h"
#include "game/ui/kit/UpdateItem.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/notices/UpdatePopup.h"

namespace {

/// Tells what is new, and leads there.
class NewContentPreviewView : public PopupView<UpdatePopup> {
public:
    NewContentPreviewView() {
        // Scaled to nothing until Show hands the root to the opening animation.
        _root.Scale = 0;
        _goToButton.OnClick = [this] { OnRelocationButtonClick(); };
        _laterButton.OnClick = [this] { OnClose(); };
    }

    void Setup(const std::shared_ptr<UpdatePopup>& settings) override {
        PopupView::Setup(settings);
        const auto& news = SettingsProvider::Get<NewContentPreviewSettings>();
        auto text = [&](std::string_view key) { return LocalizationProvider::GetRandom(news._localizedText, key); };
        _ignorePopupQueueCompletion = settings->IgnorePopupQueueComplition;
        _relocationType = news.RelocationType;
        _mainIcon.Picture = news.MainSprite;
        _title = text("title");
        _description = text("description");
        const char* keys[] = {"first_description", "second_description", "third_description", "fourth_description"};
        // Stops at the shorter of the two lists: three pictures give three items with the first
        // three texts, and a fifth picture would be left out because there are four keys.
        for (std::size_t i = 0; i < std::min(std::size(keys), news.ItemsSprites.size()); ++i) {
            auto& item = _updateItems.Add<UpdateItem>();
            item.Image.Picture = news.ItemsSprites[i];
            item.Label = text(keys[i]);
        }
        _laterButton.Text = text("button/later");
        _goToButton.Text = text("button/description");
        _goToButton.Icon = news.CustomSign;
    }

    // Sets Active itself, because it replaces the base class's Show without calling it.
    void Show() override {
        Active = true;
        DoResultPopupAnimation({&_mainIcon, &_title, &_description, &_updateItems}, _root, PopupSoundType::Open);
    }
    // The argument is dropped: the base gets false whatever the caller asks for.
    void Hide(bool) override { PopupView::Hide(false); }

private:
    // The first argument leaves the hiding animated.
    void OnClose() { EventSystem::Send(Messages::Popup_Close(false, _ignorePopupQueueCompletion)); }
    void OnRelocationButtonClick() {
        // The destination is sent to the model before the popup is asked to close.
        Vitora::Model::Instance().SendPointClickOfType(_relocationType);
        OnClose();
    }

    ui::Element _root{this, "root"};
    ui::Image _mainIcon{this, "icon"};
    ui::Text _title{this, "title"}, _description{this, "description"};
    ui::List _updateItems{this, "items"};
    ui::Button _laterButton{this, "later"}, _goToButton{this, "goTo"};
    NavigationElementType _relocationType{};
    bool _ignorePopupQueueCompletion = false;
};
REGISTER_POPUP_VIEW(NewContentPreviewView);

} // namespace
