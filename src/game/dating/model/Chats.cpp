/*
 * Builds chat messages and converts chats to and from their saved form. Written is the base of
 * every new message and draws its id from a shared counter; Received and RestoredMessage build on
 * it and then overwrite what differs. ToSave and ToChatData mirror each other, except that
 * restored messages in the lists get new ids.
 */
#include "game/dating/model/Chats.h"

#include "engine/Text.h"
#include "engine/ecs/Catalog.h"
#include "game/dating/model/Limits.h"

namespace DatingSim {
namespace {

struct MessageCounter {
    std::int32_t Next = 0;
};

MessageData RestoredMessage(const MessageDataSave& save) {
    // The saved id, sender and heart are not taken over here; ToChatData puts them back for the
    // last message alone.
    auto message = MessageData::Received(save.Text, save.IsMine, ToDateTime(save.ReceivedAt), save.IsReaded);
    // Received marks every message as sent, so the saved state has to be set afterwards.
    message.IsSentSuccessfully.Set(save.IsSentSuccessfully);
    return message;
}

} // namespace

// These components last for one frame, so a system that needs their content later must copy it.
REGISTER_ONE_FRAME(ChatOneMessageReceivedComponent);
REGISTER_ONE_FRAME(ChatMessagesReceivedComponent);
REGISTER_ONE_FRAME(GeneralChatOneMessageReceivedComponent);
REGISTER_ONE_FRAME(ChatMessageAddComponent);
REGISTER_ONE_FRAME(GeneralChatMessageAddComponent);
REGISTER_ONE_FRAME(ChatMessagesAddRangeComponent);
REGISTER_ONE_FRAME(ChatMessagesReadComponent);
REGISTER_ONE_FRAME(ChatMessageSentComponent);
REGISTER_ONE_FRAME(ChatMessageDeliveredComponent);
REGISTER_ONE_FRAME(ChatOpenedComponent);
REGISTER_ONE_FRAME(ChatDeleteComponent);
REGISTER_ONE_FRAME(ChatsUpdateComponent);

MessageData MessageData::Written(std::string text, std::string senderId, std::string searchId) {
    // The values follow the order of the members, where SearchId comes before SenderId, unlike in
    // the parameters.
    return {engine::Single<MessageCounter>().Next++,
            std::move(searchId),
            std::move(senderId),
            true,
            std::move(text),
            Reactive<Time>(UtcNow())};
}

MessageData MessageData::Received(std::string_view text, bool isMine, Time receivedAt, bool isReaded,
                                  std::string senderId, std::string searchId) {
    MessageData message =
        Written(std::string(text::Start(text, Limits::Message)), std::move(senderId), std::move(searchId));
    message.IsMine = isMine;
    message.ReceivedAt.Set(receivedAt);
    message.IsReaded.Set(isReaded);
    // What a server delivered has been sent by definition, whereas Written leaves this unset.
    message.IsSentSuccessfully.Set(true);
    return message;
}

MessageDataSave ToSave(const MessageData& message) {
    // A message still on its way is saved as not sent, since its request does not outlive the
    // session. The order must match the members of MessageDataSave.
    return {message.Id,
            message.SenderId,
            message.IsMine,
            message.Text,
            ToUnixTime(*message.ReceivedAt),
            *message.IsLiked,
            *message.IsReaded,
            *message.IsSentSuccessfully && !*message.IsSending};
}

ChatDataSave ToSave(const ChatData& chat) {
    ChatDataSave save{.Id = chat.Id,
                      .Profile = ToSave(*chat.Profile),
                      .UnreadedMessages = *chat.UnreadedMessages,
                      .IsBlocked = *chat.IsBlocked,
                      .IsDead = *chat.IsDead,
                      .LastMessage = ToSave(*chat.LastMessage),
                      .LastMessageAt = ToUnixTime(chat.LastMessageAt)};
    for (const MessageData& message : chat.MessagesBuffer) save.MessagesBuffer.push_back(ToSave(message));
    for (const MessageData& message : chat.Messages) save.Messages.push_back(ToSave(message));
    return save;
}

ChatData ToChatData(const ChatDataSave& save) {
    ChatData chat(save.Id, ToProfile(save.Profile));
    chat.UnreadedMessages.Set(save.UnreadedMessages);
    chat.IsBlocked.Set(save.IsBlocked);
    chat.IsDead.Set(save.IsDead);
    chat.LastMessageAt = ToDateTime(save.LastMessageAt);
    for (const MessageDataSave& message : save.MessagesBuffer) chat.MessagesBuffer.Add(RestoredMessage(message));
    for (const MessageDataSave& message : save.Messages) chat.Messages.Add(RestoredMessage(message));

    // The last message also draws a new id, which is then replaced by the saved one. If 40 and 41
    // are restored with the counter at 0, they become 0 and 1; the last one draws 2 and goes back
    // to 41.
    MessageData last = RestoredMessage(save.LastMessage);
    last.Id = save.LastMessage.Id;
    last.SenderId = save.LastMessage.SenderId;
    last.IsLiked.Set(save.LastMessage.IsLiked);
    chat.LastMessage.Set(last);
    return chat;
}

} // namespace DatingSim
