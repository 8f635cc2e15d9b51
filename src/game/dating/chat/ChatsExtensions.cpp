/*
 * Keeps the messages of a conversation in time order across two lists, the buffer with the older
 * ones and Messages with those in view, and keeps the list of chats consistent. Additions, and
 * times that the server corrects later, are put in place here, and the last message is then worked
 * out again. The functions take conversations by const reference and change them through their
 * reactive members, so a caller's copy that shares those members sees the change.
 */
#include "game/dating/chat/ChatsExtensions.h"

#include "game/dating/chat/RichMessages.h"

namespace DatingSim::ChatsExtensions {
namespace {

using MessageList = ReactiveList<MessageData>;

// A shared ReceivedAt cell means that both are handles of one message, whatever their contents.
// Otherwise a message that was not sent successfully matches nothing, so repeating a text that is
// still on its way adds a second message.
bool IsSameMessage(const MessageData& held, const MessageData& other) {
    if (held.ReceivedAt.SharesWith(other.ReceivedAt)) return true;
    // The player may well say the same thing twice within a second.
    return *other.IsSentSuccessfully && held.IsMine == other.IsMine &&
           EqualsToSeconds(*held.ReceivedAt, *other.ReceivedAt, 1) && held.Text == other.Text;
}

/// Behind the last one that is older.
std::size_t PlaceInTime(const MessageList& messages, Time time) {
    // A time equal to the last one goes to the end, but among earlier equals the place is in front
    // of them. With 10, 20, 20, 30 in the list, time 30 gives place 4 and time 20 gives place 1.
    std::size_t place = messages.Count();
    if (place == 0 || *messages.Last().ReceivedAt <= time) return place;
    while (place > 0 && *messages[place - 1].ReceivedAt >= time) --place;
    return place;
}

// Rich messages are passed over, from the newest in view backwards. If nothing else is in view,
// the last message becomes a null one.
void UpdateLastMessage(const Conversation& chat) {
    const auto& messages = chat.Messages.Items();
    const auto last = std::find_if(messages.rbegin(), messages.rend(), [](const MessageData& message) {
        return !RichMessages::IsRichMessage(message.Text);
    });
    chat.LastMessage.Set(last == messages.rend() ? MessageData{} : *last);
}

} // namespace

std::vector<MessageData> ToMessageDataArray(const std::vector<MessageEntry>& entries, const std::string& partnerId,
                                            bool isReaded) {
    // Whoever is not the partner is taken to be the player.
    std::vector<MessageData> messages;
    for (const MessageEntry& entry : entries)
        messages.push_back(MessageData::Received(entry.Message, entry.SenderSearchId != partnerId,
                                                 ToDateTime(entry.ReceivedAt), isReaded));
    return messages;
}

std::vector<MessageData> AllMessages(const Conversation& chat) {
    std::vector<MessageData> all = chat.MessagesBuffer.Items();
    all.insert(all.end(), chat.Messages.begin(), chat.Messages.end());
    return all;
}

Added AddIfNotContains(const Conversation& chat, const MessageData& message, bool isOpen) {
    const auto same = [&](const MessageData& held) {
        return held.SenderId == message.SenderId && IsSameMessage(held, message);
    };
    if (message.IsNull() || chat.Messages.FindIndex(same) || chat.MessagesBuffer.FindIndex(same)) return Added::No;
    // The player's own messages and those already marked as read leave the count alone.
    if (!isOpen && !*message.IsReaded && !message.IsMine) chat.UnreadedMessages.Set(*chat.UnreadedMessages + 1);

    const Time time = *message.ReceivedAt;
    // Only what is older than the newest buffered message belongs in the buffer. If the buffer
    // ends at 100, time 90 goes there and time 100 goes into view.
    const bool buffered = !chat.MessagesBuffer.Empty() && time < *chat.MessagesBuffer.Last().ReceivedAt;
    const MessageList& messages = buffered ? chat.MessagesBuffer : chat.Messages;
    const std::size_t place = PlaceInTime(messages, time);
    const bool atEnd = !buffered && place == messages.Count();
    messages.Insert(place, message);
    UpdateLastMessage(chat);
    return atEnd ? Added::AtEnd : Added::Between;
}

MessageData Write(const Conversation& chat, std::string text, std::string senderId, std::string searchId) {
    MessageData message = MessageData::Written(std::move(text), std::move(senderId), std::move(searchId));
    // If the last message in view has 12:00:05 and the local clock says 12:00:01, the new one gets
    // 12:00:05, so that it sorts to the end.
    if (!chat.Messages.Empty()) message.ReceivedAt.Set(std::max(*message.ReceivedAt, *chat.Messages.Last().ReceivedAt));
    return message;
}

void SetTime(const Conversation& chat, const MessageData& message, Time time) {
    // The list holds the same cell, so its entry already has the new time when the search below
    // finds it by that cell.
    message.ReceivedAt.Set(time);
    const MessageList& messages = chat.Messages;
    const auto from =
        messages.FindIndex([&](const MessageData& held) { return held.ReceivedAt.SharesWith(message.ReceivedAt); });
    if (!from) return;
    // What is still on its way has no time to go by, and stays behind it.
    const auto isOlder = [&](const MessageData& other) { return !*other.IsSending && *other.ReceivedAt < time; };
    // The message moves one way at most: forward past older ones, or else back past newer ones.
    // For time 20 with a message of 15 behind it and then one still sending, it moves one place
    // and stops before the one being sent.
    std::size_t to = *from;
    while (to + 1 < messages.Count() && isOlder(messages[to + 1])) ++to;
    while (to > 0 && to <= *from && *messages[to - 1].ReceivedAt > time) --to;
    messages.Move(*from, to);
    UpdateLastMessage(chat);
}

void MoveRedundantMessagesToBuffer(const Conversation& chat, std::size_t defaultMessagesCount) {
    // The oldest in view go first, each to the end of the buffer, so buffer followed by view stays
    // in time order.
    while (chat.Messages.Count() > defaultMessagesCount) {
        chat.MessagesBuffer.Add(chat.Messages[0]);
        chat.Messages.RemoveAt(0);
    }
}

void Activate(ChatsComponent& chats, const ChatData& chat) {
    // The insertion both tests and records membership. All is asked first, so that a deleted chat
    // leaves no id in the hash.
    if (!chats.All.Has(chat.Id) || !chats.ActiveChatsHash.insert(chat.Id).second) return;
    chats.Active.AddOrSetValue(chat.Id, chat);
    chats.ActiveChats.Insert(0, chat);
}

void Delete(ChatsComponent& chats, const std::string& id) {
    chats.ActiveChatsHash.erase(id);
    chats.All.RemoveIfContains(id);
    chats.Active.RemoveIfContains(id);
    chats.ActiveChats.RemoveFirst([&](const ChatData& chat) { return chat.Id == id; });
}

bool IsOpen(ecs::Entity player, const std::string& chatId) {
    const auto* open = player.TryGet<ChatComponent>();
    return open && open->Value.Id == chatId;
}

bool IsOutdated(ecs::Entity player, const DatingSim_ChatCloseEvent& close) {
    // If a chat opened as visit 3 is opened again as visit 4 before its screen has slid out, the
    // close event still carries 3 and must not end visit 4.
    return IsOpen(player, close.Chat.Id) && close.Visit != player.GetOrAdd<ChatVisitComponent>().Number;
}

} // namespace DatingSim::ChatsExtensions
