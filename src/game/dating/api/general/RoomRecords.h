#pragma once

#include "game/dating/api/Records.h"

// What travels between the app and the servers of the public room.

namespace DatingSim {

struct RoomConnectBody {
    KEYED_FIELDS(RoomConnectBody, (UserId, "user_id"), (UserInfo, "user_info"), (BundleId, "bundle_id"))
    std::string UserId, UserInfo, BundleId;
};
struct RoomAccess {
    KEYED_FIELDS(RoomAccess, (Token, "token"), (ChatRoom, "chat_room"), (SocketServer, "socket_server"))
    std::string Token, ChatRoom, SocketServer;
};
struct RoomBody {
    KEYED_FIELDS(RoomBody, (ChatRoom, "chat_room"))
    std::string ChatRoom;
};
struct RoomMessageBody {
    KEYED_FIELDS(RoomMessageBody, (Channel, "channel"), (Text, "text"))
    std::string Channel, Text;
};

struct GeneralMessageData {
    KEYED_FIELDS(GeneralMessageData, (Id, "id"), (ChatRoom, "chat_room"), (UserId, "UserID"), (Message, "Message"),
                 (Timestamp, "Timestamp"))
    std::string Id, ChatRoom, UserId, Message;
    std::string Timestamp; ///< a date in the history, unix seconds in a live line
};
struct GeneralUserData {
    KEYED_FIELDS(GeneralUserData, (UserId, "user"), (UserData, "user_data"))
    std::string UserId, UserData;
};

// A line of the room, as the socket brings it, from the inside out.
struct SocketLine {
    KEYED_FIELDS(SocketLine, (MessageId, "message_id"), (Message, "message"), (UserId, "from_user"),
                 (Timestamp, "timestamp"))
    std::string MessageId, Message, UserId;
    std::int64_t Timestamp = 0;
};
struct SocketPublication {
    KEYED_FIELDS(SocketPublication, (Data, "data"), (Offset, "offset"))
    SocketLine Data;
    std::int64_t Offset = 0;
};
struct SocketPush {
    KEYED_FIELDS(SocketPush, (Channel, "channel"), (Pub, "pub"))
    std::string Channel;
    std::optional<SocketPublication> Pub;
};
struct SocketMessageData {
    KEYED_FIELDS(SocketMessageData, (Push, "push"))
    SocketPush Push;
};

namespace Endpoints {
inline constexpr Endpoint<RoomConnectBody, RoomAccess> RoomConnect{
    {"POST", "/api/connect", RequestGroups::UserInfoQueue, Server::GeneralChat}};
inline constexpr Endpoint<RoomBody, std::vector<GeneralMessageData>> RoomHistory{
    {"POST", "/api/history", RequestGroups::ChatsMessagesInfoQueue, Server::GeneralChat}};
inline constexpr Endpoint<NoBody, Listed<GeneralUserData>> RoomMembers{
    {"GET", "/api/members", RequestGroups::UserInfoQueue, Server::GeneralChat}};
inline constexpr Endpoint<RoomMessageBody, NoReply> RoomMessage{
    {"POST", "/api/message", RequestGroups::WithoutQueue, Server::GeneralChat}};
inline constexpr const char* RoomSocket = "/connection/websocket";
/// Proves who asks for the room, where one server is both.
inline constexpr const char* DatingTokenHeader = "x-dating-token";
} // namespace Endpoints

/// The commands or replies of one frame of the socket, a line each. What is no JSON object comes as null.
std::vector<json::Value> SplitFrame(std::string_view frame);

} // namespace DatingSim
