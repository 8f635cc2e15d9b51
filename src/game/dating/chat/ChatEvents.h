#pragma once
#include "game/dating/model/Chats.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Request.h"

namespace DatingSim {

// ---- on the player

/// While the list of chats is shown.
struct ChatsMenuComponent {};
/// The chats and their news have been asked for, and no answer is outstanding.
struct ChatsFetchedComponent {};
/// The open chat had no messages when it was opened, and none has been delivered since.
struct ChatEmptyComponent {
    ChatData Value;
};
/// The open chat is being polled.
struct ChatListenComponent {};
/// Counts the openings.
struct ChatVisitComponent {
    int Number = 0;
};

// ---- the list

struct DatingSim_ChatListOpenedEvent {};
struct DatingSim_ChatListClosedEvent {};
struct DatingSim_ChatsLoadedEvent {};
/// A chat has a new last message.
struct DatingSim_MessagesUpdatedEvent {};
struct DatingSim_UpdateMessagesReadStatus {
    DatingSim::ChatsComponent ChatsComponent;
    RequestGroups GroupId = RequestGroups::WithoutQueue;
};

// ---- one chat

/// It comes when the screen has slid out, which may be after the same chat was opened again.
struct DatingSim_ChatCloseEvent {
    ChatData Chat;
    int Visit = 0;
};
struct DatingSim_ChatMessagesLoadAdditionalHistoryEvent {
    ChatData Chat;
};
/// The server has nothing older.
struct DatingSim_ChatHistoryEndedEvent {
    std::string Id;
};
struct DatingSim_ChatDeathEvent {
    std::string Id;
};
struct DatingSim_ChatMessageSendEvent {
    std::string ChatId, Message;
    bool DontRemoveRichTag = false;
};
struct DatingSim_ChatMessageResendEvent {
    MessageData Value;
};
struct DatingSim_ChatMessageLikeEvent {
    ChatData Chat;
    MessageData Value;
};
struct DatingSim_ChatMessageLikeRemoveEvent {
    ChatData Chat;
    MessageData Value;
};

// ---- the public room

struct DatingSim_GeneralChatOpenEvent {
    std::vector<Profile> Profiles; ///< the player's first
    std::function<void()> OnCompleteCallback;
};
struct DatingSim_GeneralChatCloseEvent {
    GeneralChatData Chat;
};
struct DatingSim_GeneralChatMessageSendEvent {
    std::string ChatId, SearchId, SenderId, Message;
    bool DontRemoveRichTag = false;
};
struct DatingSim_GeneralChatMessageLikeEvent {
    GeneralChatData Chat;
    MessageData Value;
};
struct DatingSim_GeneralChatMessageLikeRemoveEvent {
    GeneralChatData Chat;
    MessageData Value;
};

} // namespace DatingSim
