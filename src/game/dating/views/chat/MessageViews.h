#pragma once
#include "game/dating/model/Chats.h"
#include "game/dating/views/kit/CollectionViews.h"

namespace DatingSim {

/// "09:07", in the player's time.
std::string ClockText(Time time);
/// "5 March, 09:07".
std::string ConvertDateToString(Time time);

/// A bubble with its time, its ticks and its heart. In the public room it also tells who wrote it.
class MessageView : public BoundSelectableView<MessageData> {
public:
    void Init(MessageData message) override;
    /// The first message of a day stands below its date.
    void SetDate(bool isFirstOfDay);
    /// Of a run of messages by one sender only the last has the face.
    void SetPersonIcon(bool shown) { _senderButton.Active = shown && !Model.SenderId.empty(); }

    std::function<void(const Profile&)> OnSenderClick;

protected:
    PlainText _mainText{this, "text"};

private:
    void RefreshStatus();
    void ShowSender();

    ui::Text _date{this, "date"}, _timeText{this, "time"};
    Flag _mine{this, "mine"}, _liked{this, "liked"};
    /// Its picture is "sending", "failed", "sent" or "read".
    ui::Image _status{this, "status"};
    PlainText _senderName{this, "sender"};
    ui::Button _senderButton{this, "senderButton"};
    ProfileIcon _senderIcon{this, "face"};
};

class GiftMessageView : public MessageView {
public:
    void Init(MessageData message) override;

    LocalizedButton SendBack{this, "sendBack", "send_gift_back"};

private:
    ui::Image _giftIcon{this, "gift"};
    PlainText _giftLabel{this, "giftLabel"};
};

/// The messages of a chat or of the room. Only a new last message moves the reader.
class MessagesListWithDatesView : public CollectionView<MessageData, MessageView> {
public:
    MessagesListWithDatesView(ui::Element* parent, std::string name);

    /// The player pulls at the top.
    std::function<void()> Refresh;
    std::function<void(const MessageData& gift)> OnSendBackClick;
    std::function<void(const Profile&)> OnSenderClick;

private:
    std::unique_ptr<MessageView> OnGetInstance(const MessageData& message) override;
    void OnAdd(const MessageData& message, MessageView& bubble) override;
    void OnChanged() override;
};

} // namespace DatingSim
