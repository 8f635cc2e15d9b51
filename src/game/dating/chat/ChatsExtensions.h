#pragma once
#include "game/dating/api/Records.h"
#include "game/dating/chat/ChatEvents.h"

namespace DatingSim::ChatsExtensions {

/// How many messages a closed chat keeps in view, and how many a page has.
inline constexpr std::size_t DefaultMessagesCount = 30;

std::vector<MessageData> ToMessageDataArray(const std::vector<MessageEntry>& entries, const std::string& partnerId,
                                            bool isReaded);
/// Those of the buffer and those in view, oldest first.
std::vector<MessageData> AllMessages(const Conversation& chat);

enum class Added { No, Between, AtEnd };
/// At its place in time, unless the conversation has it. A message that nobody sees come in counts as unread.
Added AddIfNotContains(const Conversation& chat, const MessageData& message, bool isOpen);
/// By the player: after all that is there, whatever the server's clock says.
MessageData Write(const Conversation& chat, std::string text, std::string senderId = {}, std::string searchId = {});
/// Moves it to its place, when the server has told its time.
void SetTime(const Conversation& chat, const MessageData& message, Time time);
void MoveRedundantMessagesToBuffer(const Conversation& chat, std::size_t defaultMessagesCount = DefaultMessagesCount);

/// Puts it at the top of the list, unless it is listed or has been deleted.
void Activate(ChatsComponent& chats, const ChatData& chat);
void Delete(ChatsComponent& chats, const std::string& id);

bool IsOpen(ecs::Entity player, const std::string& chatId);
/// The same chat has been opened again since.
bool IsOutdated(ecs::Entity player, const DatingSim_ChatCloseEvent& close);

} // namespace DatingSim::ChatsExtensions
