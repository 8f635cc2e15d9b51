/*
 * Ties the input, the messages and the sheets of a chat together. A text goes from the input
 * through OnSubmit to Submit. A gift goes from OnShowGiftPanel, which notes the recipient, through
 * the list of gifts to the preview with its note, and from there to SendGift; a failure comes back
 * to OnSendGiftFail. The sheets know only the gift and the note, so the recipient has to be noted
 * before one of them opens.
 */
#include "game/dating/views/chat/ConversationScreen.h"

#include "engine/Text.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/chat/RichMessages.h"
#include "game/dating/model/Limits.h"

namespace DatingSim {

GiftInputView::GiftInputView(ui::Element* parent, std::string name) : SlidingSheet(parent, std::move(name), 0.25) {}

void GiftInputView::Show(const Profile& recipient) {
    SlidingSheet::Show();
    Title = Localize("gift_content/gift_for", {recipient.FirstName});
    // Filled anew at each opening, from the whole library.
    Gifts.Init(ReactiveList<GiftData>(GiftsLibrary::Get().Values()));
    _coins.Init(PlayerEntity().At<CurrencyComponent>().Currency);
}

GiftSendPreviewView::GiftSendPreviewView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), 0.25) {
    _inputField.Limit = RichMessages::LongestNote;
    _inputField.Placeholder = Localize("type_here");
    _inputField.OnSubmit = [this](const std::string&) { SendGift(); };
    _sendButton.OnClick = [this] { SendGift(); };
}

void GiftSendPreviewView::Init(const GiftData& gift) {
    _selfData = gift;
    Title = GiftsLibrary::LabelOf(gift.Id);
    _giftIcon.Picture = gift.Image;
    _sendButton.Text = Localize("send_for_coins", {gift.Price});
    // A note typed for the gift before must not go out with this one.
    _inputField.Text = "";
    Show();
}

void GiftSendPreviewView::SendGift() {
    // Reached from the button and from the keyboard alike. The note may be empty.
    OnGiftSend(_selfData, _inputField.Text);
    Hide();
}

ConversationScreen::ConversationScreen() {
    Input.Limit = static_cast<int>(Limits::Message);
    Input.Placeholder = Localize("write_message");
    // Spaces alone are enough to bring the button up; OnSubmit is what turns them away.
    Input.OnChange = [this](const std::string& text) { SendButton.Active = !text.empty(); };
    Input.OnSubmit = [this](const std::string&) { OnSubmit(); };
    SendButton.Active = false;
    Messages.Select = [this](const MessageData& message) { MessageOnSelect(message); };

    // Replaces the card's own way of opening a chat, since this one is open already. The gift is
    // chosen, so the list is skipped and the preview comes next.
    CardOverlay.Card.OnGiftSelect = [this](const GiftData& gift) {
        CardOverlay.Hide();
        OnShowGiftPanel(CardOverlay.Card.Model, gift);
    };
    _giftInputView.Gifts.Select = [this](const GiftData& gift) {
        _giftInputView.Hide();
        _giftSendPreviewView.Init(gift);
    };
    _giftSendPreviewView.OnGiftSend = [this](const GiftData& gift, const std::string& note) { OnGiftSend(gift, note); };
    for (auto* notice : {&_notEnoughCurrencyPopup, &_errorPopup}) notice->SetAnswers({{Localize("all_right")}});
}

void ConversationScreen::OnSubmit() {
    const std::string text = Input.Text;
    // The keyboard gets here without the button, so the button's lock is asked for again. A text
    // of blanks is left in the field; "  hi " is sent with its spaces.
    if (!SendButton.Interactable || text.find_first_not_of(" \t\r\n") == text.npos) return;
    Input.Text = "";
    // Set by hand, so that it does not depend on whether clearing the field calls OnChange.
    SendButton.Active = false;
    Submit(text);
}

void ConversationScreen::MessageOnSelect(const MessageData& message) {
    // A tap on somebody else's message turns its heart on or off. One's own is sent again only
    // after a failure, that is when it is neither on its way nor delivered.
    if (!message.IsMine)
        SetHeart(message, !*message.IsLiked);
    else if (!*message.IsSending && !*message.IsSentSuccessfully)
        EventSystem::Send(DatingSim_ChatMessageResendEvent{message});
}

void ConversationScreen::OnShowGiftPanel(const Profile& recipient, const std::optional<GiftData>& gift) {
    if (recipient.Id.empty()) return;
    // Kept until the preview is sent, which may be many taps later.
    _recipientId = recipient.Id;
    gift ? _giftSendPreviewView.Init(*gift) : _giftInputView.Show(recipient);
}

void ConversationScreen::OnGiftSend(const GiftData& gift, const std::string& note) {
    const auto count = [] {
        AnalyticsManager::Instance().RegisterDatingSimAction(DatingSimActionType::DatingSimGifts);
    };
    // The answer may come after the screen has closed, so it holds a Ref and asks it first. The
    // counting needs no screen and captures nothing.
    const auto tell = [screen = ui::Ref<ConversationScreen>(this)](const std::string& why, GiftSendErrorType type) {
        if (screen) screen->OnSendGiftFail(why, type);
    };
    SendGift({_recipientId, gift.Id, {}, count, tell}, RichMessages::GetGiftMessageTemplate(gift.Id, note));
}

void ConversationScreen::OnSendGiftFail(const std::string& why, GiftSendErrorType type) {
    constexpr std::size_t LongestReason = 120;
    // The reason as it was told goes into the detail, cut to a length that fits; title and
    // description are localized texts. When coins are lacking, the other notice is shown, without
    // the reason.
    _errorPopup.Detail = std::string(text::Start(why, LongestReason));
    if (type == GiftSendErrorType::NotEnoughCurrency)
        _notEnoughCurrencyPopup.Show(Localize("gift_sending_not_enough_currency_title"),
                                     Localize("gift_sending_not_enough_currency_description"));
    else
        _errorPopup.Show(Localize("gift_sending_error_title"), Localize("gift_sending_error_description"));
}

// Asks twice: first for the reason, then whether they are sure, and only the second yes calls
// `block`. The texts are found by the prefix: "ban" would need "ban_title" and "ban_text", then
// "ban_sure_title", "ban_sure_text" and "ban_confirm".
void ConversationScreen::AskToBlock(const std::string& words, std::initializer_list<BanReason> offered,
                                    std::function<void(BanReason)> block) {
    std::vector<DatingSimSimplePopupView::Answer> reasons;
    // The answers come long after this call has returned, so they hold copies of the words, the
    // reason and the callback. The offered list itself is read only here.
    for (BanReason reason : offered)
        reasons.push_back({Localize("reason/" + reflect::NameOf(reason)), [=, this] {
                               _areYouSurePopupView.SetAnswers(
                                   {{Localize(words + "_confirm"), [=] { block(reason); }}, {Localize("cancel")}});
                               _areYouSurePopupView.Show(Localize(words + "_sure_title"),
                                                         Localize(words + "_sure_text"));
                           }});
    _morePopupView.SetAnswers(reasons);
    _morePopupView.Show(Localize(words + "_title"), Localize(words + "_text"));
}

void ConversationScreen::HideSheets() {
    // Goes by type, so a sheet added to the screen needs no entry here.
    Each<SlidingSheet>([](SlidingSheet& sheet) { sheet.Hide(); });
}

} // namespace DatingSim
