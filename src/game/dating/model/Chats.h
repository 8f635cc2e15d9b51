#pragma once

#include "engine/ecs/World.h"
#include "game/dating/model/Profile.h"
#include "game/dating/model/Time.h"

#include <set>

namespace DatingSim {

/// One message. Copies share the reactive members.
struct MessageData {
    std::int32_t Id = 0;
    std::string SearchId, SenderId; ///< in the public room: whom a gift is for, and who wrote
    bool IsMine = false;
    std::string Text;
    Reactive<Time> ReceivedAt;
    Reactive<bool> IsLiked, IsReaded, IsSending, IsSentSuccessfully;

    /// By the player, just now; not sent yet.
    static MessageData Written(std::string text, std::string senderId = {}, std::string searchId = {});
    /// From a server or the save. A text that is too long is cut.
    static MessageData Received(std::string_view text, bool isMine, Time receivedAt, bool isReaded,
                                std::string senderId = {}, std::string searchId = {});
    bool IsNull() const { return Text.empty(); }
};

/// What a personal chat and the public room have in common. Copies share the reactive members.
struct Conversation {
    std::string Id;
    Reactive<bool> IsLoadingMessages;
    Reactive<int> UnreadedMessages;
    /// Both oldest first; the end of the buffer joins the start of the messages in view.
    ReactiveList<MessageData> MessagesBuffer, Messages;
    Reactive<MessageData> LastMessage; ///< that is not rich
    Time LastMessageAt;

    bool IsNull() const { return Id.empty(); }
};

/// With one partner, whose search id is its `Id`.
struct ChatData : Conversation {
    ChatData() = default;
    ChatData(std::string id, DatingSim::Profile profile) : Conversation{std::move(id)}, Profile(std::move(profile)) {}
    ChatData(std::string id, Time lastMessageAt) : Conversation{.Id = std::move(id), .LastMessageAt = lastMessageAt} {}

    ecs::Entity Entity;
    Reactive<DatingSim::Profile> Profile;
    Reactive<bool> IsBlocked, IsDead, IsOnlyGifts;
};

/// The public room.
struct GeneralChatData : Conversation {
    static constexpr const char* RoomId = "general_chat";

    ReactiveList<ecs::Entity> Entities;
    ReactiveList<Profile> Profiles, BlockedProfiles;
    Reactive<bool> IsHaveNewMessages;
};

struct MessageDataSave {
    FIELDS(MessageDataSave, Id, SenderId, IsMine, Text, ReceivedAt, IsLiked, IsReaded, IsSentSuccessfully)
    std::int32_t Id = 0;
    std::string SenderId;
    bool IsMine = false;
    std::string Text;
    std::int64_t ReceivedAt = 0;
    bool IsLiked = false, IsReaded = false, IsSentSuccessfully = false;
};

struct ChatDataSave {
    FIELDS(ChatDataSave, Id, Profile, UnreadedMessages, MessagesBuffer, Messages, IsBlocked, IsDead, LastMessage,
           LastMessageAt)
    std::string Id;
    ProfileSave Profile;
    std::int32_t UnreadedMessages = 0;
    std::vector<MessageDataSave> MessagesBuffer, Messages;
    bool IsBlocked = false, IsDead = false;
    MessageDataSave LastMessage;
    std::int64_t LastMessageAt = 0;
};

MessageDataSave ToSave(const MessageData& message);
ChatDataSave ToSave(const ChatData& chat);
/// Its messages get new ids and lose their hearts, which come back from the server.
ChatData ToChatData(const ChatDataSave& save);

// ---- on the player's entity

struct ChatsComponent {
    Reactive<bool> IsLoading;
    ReactiveMap<std::string, ChatData> All, Active;
    Reactive<GeneralChatData> ActiveGeneralChat;
    ReactiveList<ChatData> ActiveChats;
    std::set<std::string> ActiveChatsHash;
    std::int32_t ChatsLoadingCount = 0;
    Reactive<bool> IsHaveNewMessages;
};
/// The chat that is open.
struct ChatComponent {
    ChatData Value;
};
struct GeneralChatComponent {
    GeneralChatData Value;
};

// ---- for one frame

struct ChatOneMessageReceivedComponent {
    ChatData Chat;
    MessageData Value;
};
struct ChatMessagesReceivedComponent {
    ChatData Chat;
    std::vector<MessageData> Values;
};
struct GeneralChatOneMessageReceivedComponent {
    GeneralChatData Chat;
    MessageData Value;
};
struct ChatMessageAddComponent {
    ChatData Chat;
    MessageData Value;
};
struct GeneralChatMessageAddComponent {
    GeneralChatData Chat;
    MessageData Value;
};
struct ChatMessagesAddRangeComponent {
    ChatData Chat;
    std::vector<MessageData> Values;
    bool IsSplitAtFrames = false;
};
/// The partner has read the chat up to then.
struct ChatMessagesReadComponent {
    ChatData Chat;
    Time ReadTime;
};
struct ChatMessageSentComponent {
    MessageData Value;
};
struct ChatMessageDeliveredComponent {
    MessageData Value;
};
struct ChatOpenedComponent {
    ChatData Value;
};
struct ChatDeleteComponent {
    std::string Id;
};
struct ChatsUpdateComponent {};

} // namespace DatingSim
