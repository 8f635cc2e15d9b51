#pragma once

#include "game/dating/api/general/RoomRecords.h"

/// The server of the public room. It has a token of its own, which connecting brings.
namespace DatingSim::GeneralChatApi {

/// An answer without token or room is a failure. Token and room are kept before anybody hears of them.
Prepared<RoomAccess> ConnectToChat();
/// Oldest first, without the oldest `skippedMessagesAmount`. The profiles of their authors begin to load.
Prepared<std::vector<GeneralMessageData>> GetLastMessages(int skippedMessagesAmount);
Prepared<Listed<GeneralUserData>> GetActiveMembers();
Prepared<NoReply> SendMessage(const std::string& data);

} // namespace DatingSim::GeneralChatApi
