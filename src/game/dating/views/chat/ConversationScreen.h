#pragma once
#include "game/dating/chat/gifts/Gifts.h"
#include "game/dating/views/cards/ProfileCardView.h"
#include "game/dating/views/chat/MessageViews.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {

/// The gifts to choose from.
class GiftInputView : public SlidingSheet {
public:
    GiftInputView(ui::Element* parent, std::string name);
    void Show(const Profile& recipient);

    CardGiftListView Gifts{&Panel, "gifts"};

private:
    ReactiveIntToTextView _coins{&Panel, "coins"};
};

/// The chosen gift, and a few words to go with it.
class GiftSendPreviewView : public SlidingSheet {
public:
    GiftSendPreviewView(ui::Element* parent, std::string name);
    void Init(const GiftData& gift);

    std::function<void(const GiftData&, const std::string& note)> OnGiftSend;

private:
    void SendGift();

    GiftData _selfData;
    ui::Image _giftIcon{&Panel, "icon"};
    ui::TextArea _inputField{&Panel, "input"};
    ui::Button _sendButton{&Panel, "sendGift"};
};

/// What a personal chat and the public room share: the messages, the line to write on, somebody's card, and a gift's
/// way from the panel to the server. In QML they are `ConversationBody` and `ConversationSheets`.
class ConversationScreen : public DatingScreen {
protected:
    ConversationScreen();

    /// What the player typed or tapped; never empty.
    virtual void Submit(const std::string& text) = 0;
    /// For a message of somebody else.
    virtual void SetHeart(const MessageData& message, bool liked) = 0;
    /// Sends the order's message on the bus. Its success posts `text` into the conversation, also when the screen is
    /// gone by then.
    virtual void SendGift(GiftOrder order, const std::string& text) = 0;

    /// Without a gift the panel opens, with one its preview; without a recipient nothing.
    void OnShowGiftPanel(const Profile& recipient, const std::optional<GiftData>& gift = {});
    /// Asks for a reason, and whether the player is sure; the keys begin with `words`.
    void AskToBlock(const std::string& words, std::initializer_list<BanReason> offered,
                    std::function<void(BanReason)> block);
    void HideSheets();

    MessagesListWithDatesView Messages{&Page, "messages"};
    Flag Loading{&Page, "loading"};
    /// While it is inactive nothing can be written.
    ui::Element Composer{&Page, "composer"};
    ui::TextArea Input{&Composer, "input"};
    /// Neither it nor the key sends while it is not interactable.
    LocalizedButton SendButton{&Composer, "send", "send", [this] { OnSubmit(); }};
    LocalizedButton GiftButton{&Page, "gift", "send_gift"};
    DatingSimProfileCardOverlay CardOverlay{this, "overlay"};

private:
    void OnSubmit();
    void MessageOnSelect(const MessageData& message);
    void OnGiftSend(const GiftData& gift, const std::string& note);
    void OnSendGiftFail(const std::string& why, GiftSendErrorType type);

    GiftInputView _giftInputView{this, "giftPanel"};
    GiftSendPreviewView _giftSendPreviewView{this, "giftPreview"};
    DatingSimSimplePopupView _morePopupView{this, "reasons", "🚩"}, _areYouSurePopupView{this, "sure", "🚪"};
    DatingSimSimplePopupView _notEnoughCurrencyPopup{this, "noCoins", "🪙"}, _errorPopup{this, "error", "📡"};
    std::string _recipientId;
};

} // namespace DatingSim
