/*
 * Builds the bubbles of a conversation and keeps them in step with their messages. The list makes
 * a gift bubble when RichMessages can read a gift from the text and a plain one otherwise; each
 * bubble then binds to its own message's time, heart and sending flags. Dates and faces depend on
 * the neighbours, so the list sets them after a change by going over its rows. People are looked
 * up by id and filled in when the answer comes. Times are moved into the player's zone before
 * being cut into days and hours.
 */
#include "game/dating/views/chat/MessageViews.h"

#include "game/dating/chat/RichMessages.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

Time InOwnZone(Time time) { return time + engine::Single<engine::Clock>().ZoneOffset; }
// The offset is added before the cut, so days change at the player's midnight: 23:30 on 4 March
// with an offset of two hours counts as 5 March.
std::chrono::sys_days LocalDay(Time time) { return std::chrono::floor<std::chrono::days>(InOwnZone(time)); }
std::string TwoDigits(long number) { return (number < 10 ? "0" : "") + std::to_string(number); }

} // namespace

std::string ClockText(Time time) {
    // Taking away the floored day leaves at least 0 and less than 24 hours, so TwoDigits gets no
    // negative number. The example of 23:30 plus two hours gives "01:30".
    const std::chrono::hh_mm_ss clock(InOwnZone(time) - LocalDay(time));
    return TwoDigits(clock.hours().count()) + ":" + TwoDigits(clock.minutes().count());
}

std::string ConvertDateToString(Time time) {
    const std::chrono::year_month_day date(LocalDay(time));
    const std::string month = Localize("month/" + std::to_string(unsigned(date.month())));
    return Localize("message_date", {unsigned(date.day()), month, ClockText(time)});
}

void MessageView::Init(MessageData message) {
    BoundView::Init(message);
    _mainText = message.Text;
    _mine = message.IsMine;
    // Hidden until the list calls SetDate. It also has to be reset for a new message, because
    // SetDate returns early when the state is unchanged and would leave the former date standing.
    _date.Active = false;
    Bind(message.ReceivedAt.Subscribe([this](Time time) {
        _timeText = ClockText(time);
        // The time may be set anew after the bubble is shown; the date is rewritten only while it
        // is visible.
        if (_date.Active) _date = ConvertDateToString(time);
    }));
    Bind(message.IsLiked.Subscribe([this](bool liked) { _liked = liked; }));
    for (const auto& flag : {message.IsSending, message.IsSentSuccessfully, message.IsReaded})
        Bind(flag.OnChange([this](bool) { RefreshStatus(); }));
    RefreshStatus();
    // An empty SenderId means a bubble without name and face, as in a personal chat.
    if (!message.SenderId.empty()) ShowSender();
}

void MessageView::SetDate(bool isFirstOfDay) {
    if (_date.Active == isFirstOfDay) return;
    _date.Active = isFirstOfDay;
    if (isFirstOfDay) _date = ConvertDateToString(*Model.ReceivedAt);
}

void MessageView::RefreshStatus() {
    // Failed means the player's own message that is neither on its way nor sent. Somebody else's
    // message cannot fail here.
    const bool failed = Model.IsMine && !*Model.IsSending && !*Model.IsSentSuccessfully;
    _status.Active = Model.IsMine;
    // The first match wins: failed, sending, read, then sent. An own message with
    // IsSentSuccessfully set and the other two flags clear gets "sent".
    _status.Picture = failed ? "failed" : *Model.IsSending ? "sending" : *Model.IsReaded ? "read" : "sent";
    _button.Text = failed ? Localize("not_sent") : "";
}

void MessageView::ShowSender() {
    const auto show = [this](const Profile& sender) {
        _senderName = Model.IsMine ? Localize("msg_title/self_prn") : sender.FirstName;
        _senderIcon.Show(sender);
        _senderButton.OnClick = [this, sender] {
            if (Model.IsMine)
                GoTo(NavigationElementType::DatingSimProfileScreen);
            else if (OnSenderClick)
                OnSenderClick(sender);
        };
    };
    if (Model.IsMine) return show(PlayerProfile());
    // Stands in until GetUser answers, and remains if no profile comes.
    _senderName = Localize("msg_title/deleted");
    _senderIcon.Show({});
    DatingSimModel::Instance().GetUser(this, Model.SenderId, show);
}

void GiftMessageView::Init(MessageData message) {
    MessageView::Init(message);
    // Throws if the text holds no gift, so this view may be made only for messages that pass the
    // same test in OnGetInstance.
    const auto gift = RichMessages::ReadGift(message.Text).value();
    _giftIcon.Picture = GiftsLibrary::Get().GetGiftIcon(gift.Id);
    // Replaces the raw message text, which MessageView::Init has just put there, with the note
    // alone.
    _mainText = gift.Note;
    _giftLabel = GiftsLibrary::LabelOf(gift.Id);
    const bool inRoom = !message.SenderId.empty();
    // In a personal chat each gift from the partner can be answered. In the room only the one it
    // was meant for can do so, the others see the gift without the button.
    SendBack.Active = !message.IsMine && (!inRoom || message.SearchId == PlayerProfile().Id);
    // The name of the gift is shown until the recipient is known, then gives way to whom it is
    // for.
    if (!message.SearchId.empty())
        DatingSimModel::Instance().GetUser(this, message.SearchId, [this](const Profile& recipient) {
            _giftLabel = Localize("gift_content/gift_for", {recipient.FirstName});
        });
}

MessagesListWithDatesView::MessagesListWithDatesView(ui::Element* parent, std::string name)
    : CollectionView(parent, std::move(name)) {
    _rows.OnPullAtTop = [this] {
        if (Refresh && _rows.Reachable()) Refresh();
    };
}

std::unique_ptr<MessageView> MessagesListWithDatesView::OnGetInstance(const MessageData& message) {
    if (!RichMessages::ReadGift(message.Text)) return std::make_unique<MessageView>();
    auto gift = std::make_unique<GiftMessageView>();
    gift->SendBack.OnClick = [this, message] { OnSendBackClick(message); };
    return gift;
}

void MessagesListWithDatesView::OnAdd(const MessageData& message, MessageView& bubble) {
    bubble.OnSenderClick = OnSenderClick;
    // A list that the window has yet to see opens at its end; a wish made now would come true at a later change.
    if (!_rows.WatchedBy() || message.Id != Model.Last().Id) return;
    // Reached only for the last message, so its row is Count - 1. Earlier messages loaded above do
    // not move the reader.
    _rows.ShowRow(static_cast<int>(Model.Count()) - 1);
    bubble.Scale = 0.1f;
    bubble.ScaleTo(1, 0.15, engine::Ease::Linear);
}

void MessagesListWithDatesView::OnChanged() {
    CollectionView::OnChanged();
    // Goes over the whole list, because one new message can also change its neighbours: it may
    // take the face from the one before it or the date from the one after.
    for (std::size_t place = 0; place < Model.Count(); ++place) {
        const MessageData& message = Model[place];
        MessageView* bubble = RowOf(message);
        if (!bubble) continue;
        // The first message has no predecessor, and the test for place 0 keeps the index from
        // going below it. Messages of the 4th, the 5th and the 5th get a date on the first and the
        // second.
        bubble->SetDate(place == 0 || LocalDay(*Model[place - 1].ReceivedAt) != LocalDay(*message.ReceivedAt));
        // Senders A, A, B show faces on the second and the third. The test for the last place
        // comes first, so nothing is read past the end.
        bubble->SetPersonIcon(place + 1 == Model.Count() || Model[place + 1].SenderId != message.SenderId);
    }
}

} // namespace DatingSim
