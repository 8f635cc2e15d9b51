/*
 * Builds the requests of the dating chat by pairing each function with its endpoint. The arguments
 * are packed into a list, whose order matters, and go to Prepare, along with the request group
 * where the caller may choose one. No state is kept here and no reply is read: the return type
 * tells the caller what the prepared request will yield.
 */
#include "game/dating/api/ChatsAPI.h"

#include "game/dating/api/Endpoints.h"

namespace DatingSim::ChatsAPI {

Prepared<Listed<ChatEntry>> GetChatsListRequest() { return Prepare(Endpoints::Chats); }
Prepared<Listed<MessageEntry>> GetMessagesHistoryRequest(const std::string& searchId, int pagesOffset,
                                                         RequestGroups group) {
    // The offset is passed on as given, so keeping count of the pages is up to the caller.
    return Prepare(Endpoints::History, {searchId, pagesOffset}, group);
}
Prepared<Listed<MessageEntry>> GetNewMessagesRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::NewMessages, {searchId}, group);
}
Prepared<NoReply> ReadAllMessagesRequest(const std::string& searchId, std::int64_t time, RequestGroups group) {
    return Prepare(Endpoints::MarkRead, {searchId, time}, group);
}
Prepared<Listed<MessageReadInfo>> GetMessagesReadInfoRequest(RequestGroups group) {
    // The empty list stands for no arguments; it is needed so that the group lands in the third
    // parameter.
    return Prepare(Endpoints::ReadMarks, {}, group);
}
Prepared<OnlineStatusData> GetOnlineStatusRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::Online, {searchId}, group);
}
Prepared<Listed<OnlineStatusData>> GetOnlineStatusBatchedRequest(const SearchIds& ids, RequestGroups group) {
    // The ids themselves form the argument list, so its length varies, whereas the single form
    // sends exactly one.
    return Prepare(Endpoints::OnlineBatch, ids, group);
}
Prepared<SearchCandidateTemp> GetPartnerInfoRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::Partner, {searchId}, group);
}
Prepared<Listed<SearchCandidateTemp>> GetPartnerInfoBatchRequest(const SearchIds& ids, RequestGroups group) {
    return Prepare(Endpoints::PartnerBatch, ids, group);
}
Prepared<MessageResultData> SendMessageRequest(const std::string& searchId, const std::string& message,
                                               RequestGroups group) {
    // Both are strings, so swapping them would still compile: the id goes first, the text second.
    return Prepare(Endpoints::SendMessage, {searchId, message}, group);
}
Prepared<NoReply> LikeMessageRequest(const std::string& searchId, std::int64_t receivedAt) {
    // The message is named by its time of receipt, not by an id of its own.
    return Prepare(Endpoints::LikeMessage, {searchId, receivedAt});
}
Prepared<NoReply> LikeMessageRemoveRequest(const std::string& searchId, std::int64_t receivedAt) {
    return Prepare(Endpoints::UnlikeMessage, {searchId, receivedAt});
}
Prepared<Listed<MessageEntry>> LikedMessagesListRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::LikedMessages, {searchId}, group);
}
Prepared<Listed<LikedMessagesEntry>> LikedMessagesListBatchRequest(const SearchIds& ids, RequestGroups group) {
    return Prepare(Endpoints::LikedMessagesBatch, ids, group);
}
Prepared<Listed<GiftEntry>> GetAllGiftsRequest() { return Prepare(Endpoints::AllGifts); }
Prepared<Listed<PersonalGiftEntry>> GetMyPersonalGiftsRequest() { return Prepare(Endpoints::MyGifts); }
Prepared<Listed<GiftEntry>> GetPersonalGiftsRequest(const std::string& searchId) {
    return Prepare(Endpoints::UserGifts, {searchId});
}
Prepared<UserInfoTemp> SendGiftRequest(const std::string& searchId, Gifts giftId) {
    // The enum goes out as a 32-bit number, so renumbering Gifts would change what is sent.
    return Prepare(Endpoints::SendGift, {searchId, static_cast<std::int32_t>(giftId)});
}
Prepared<ChatContainsData> HasChatRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::FindChat, {searchId}, group);
}
Prepared<NoReply> GetNewMessagesCountRequest(const std::string& searchId, RequestGroups group) {
    return Prepare(Endpoints::CountUnread, {searchId}, group);
}
// Takes no id, so it cannot be narrowed to one chat.
Prepared<NoReply> DeleteAllChatsRequest() { return Prepare(Endpoints::DeleteAllChats); }
Prepared<Listed<GiftByOwnerEntry>> GetUserGiftsByOwners(const SearchIds& ids) {
    return Prepare(Endpoints::GiftsByOwners, ids);
}

} // namespace DatingSim::ChatsAPI
