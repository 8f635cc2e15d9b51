/*
 * Declares the requests of the dating chat as functions that return a Prepared request typed by
 * its reply. Calls about one person take a searchId and the batch forms take a list of them, so
 * that many chats can be covered by one request. A default for RequestGroups applies unless the
 * caller passes another; where the parameter is absent, the default of Prepare itself holds.
 */
#pragma once

#include "game/dating/api/Records.h"

/// Chats, their messages and hearts, who is online, and gifts.
namespace DatingSim::ChatsAPI {

Prepared<Listed<ChatEntry>> GetChatsListRequest();
// Goes into ChatsMessagesInfoQueue by default, while GetNewMessagesRequest, which yields the same
// kind of entries, defaults to WithoutQueue.
Prepared<Listed<MessageEntry>> GetMessagesHistoryRequest(const std::string& searchId, int pagesOffset,
                                                         RequestGroups group = RequestGroups::ChatsMessagesInfoQueue);
Prepared<Listed<MessageEntry>> GetNewMessagesRequest(const std::string& searchId,
                                                     RequestGroups group = RequestGroups::WithoutQueue);
Prepared<NoReply> ReadAllMessagesRequest(const std::string& searchId, std::int64_t time,
                                         RequestGroups group = RequestGroups::WithoutQueue);
Prepared<Listed<MessageReadInfo>> GetMessagesReadInfoRequest(RequestGroups group = RequestGroups::WithoutQueue);
Prepared<OnlineStatusData> GetOnlineStatusRequest(const std::string& searchId,
                                                  RequestGroups group = RequestGroups::WithoutQueue);
// Yields the same OnlineStatusData as the single form, once for each listed entry, so one handler
// can serve both.
Prepared<Listed<OnlineStatusData>> GetOnlineStatusBatchedRequest(const SearchIds& ids,
                                                                 RequestGroups group = RequestGroups::WithoutQueue);
Prepared<SearchCandidateTemp> GetPartnerInfoRequest(const std::string& searchId,
                                                    RequestGroups group = RequestGroups::WithoutQueue);
Prepared<Listed<SearchCandidateTemp>> GetPartnerInfoBatchRequest(const SearchIds& ids,
                                                                 RequestGroups group = RequestGroups::WithoutQueue);
Prepared<MessageResultData> SendMessageRequest(const std::string& searchId, const std::string& message,
                                               RequestGroups group = RequestGroups::WithoutQueue);
// The searchId and receivedAt together name the message, so a like and its removal must be given
// the same pair.
Prepared<NoReply> LikeMessageRequest(const std::string& searchId, std::int64_t receivedAt);
Prepared<NoReply> LikeMessageRemoveRequest(const std::string& searchId, std::int64_t receivedAt);
// Shares its default queue with the batch form, so calls to either that leave the group out go to
// the same one.
Prepared<Listed<MessageEntry>> LikedMessagesListRequest(const std::string& searchId,
                                                        RequestGroups group = RequestGroups::ChatLikesQueue);
Prepared<Listed<LikedMessagesEntry>> LikedMessagesListBatchRequest(const SearchIds& ids,
                                                                   RequestGroups group = RequestGroups::ChatLikesQueue);
Prepared<Listed<GiftEntry>> GetAllGiftsRequest();
Prepared<Listed<PersonalGiftEntry>> GetMyPersonalGiftsRequest();
// Needs the id of the person whose gifts are wanted; GetMyPersonalGiftsRequest takes none and
// yields a different entry type.
Prepared<Listed<GiftEntry>> GetPersonalGiftsRequest(const std::string& searchId);
Prepared<UserInfoTemp> SendGiftRequest(const std::string& searchId, Gifts giftId);
Prepared<ChatContainsData> HasChatRequest(const std::string& searchId,
                                          RequestGroups group = RequestGroups::WithoutQueue);
Prepared<NoReply> GetNewMessagesCountRequest(const std::string& searchId,
                                             RequestGroups group = RequestGroups::WithoutQueue);
Prepared<NoReply> DeleteAllChatsRequest();
// Unlike the other calls that take SearchIds, it offers no choice of group.
Prepared<Listed<GiftByOwnerEntry>> GetUserGiftsByOwners(const SearchIds& ids);

} // namespace DatingSim::ChatsAPI
