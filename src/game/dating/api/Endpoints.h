/*
 * Binds each server path to its HTTP verb, the type of its body and the type of its answer, as
 * compile-time constants. A function in SearchAPI, UserAPI or PushAPI hands one of them to Prepare
 * with a body, and the two template arguments fix what it must fill in and what it gets back: Like
 * takes a LikeBody, so {searchId, false} is enough, and yields a Prepared<LikeResultData>. The
 * third value in the braces, where there is one, names the request group; the entries without it
 * rely on the default of Endpoint.
 */
#pragma once

#include "game/dating/api/Records.h"

/// Everything that the dating server can be asked.
namespace DatingSim::Endpoints {

using Group = RequestGroups;
// Leaving out Reply gives NoReply, so Ask<TagsBody> describes a request whose answer carries
// nothing for the caller.
template<class Body, class Reply = NoReply> using Ask = Endpoint<Body, Reply>;
using Words = Listed<std::string>;
using Messages = Listed<MessageEntry>;

// clang-format off
inline constexpr Ask<RegisterBody, UserData> Register{{"POST", "/api/data/get", Group::UserInfoQueue}};
// Shares its path with Register. The body tells them apart: LoginBody adds player_id, and so asks
// for an existing account instead of a new one.
inline constexpr Ask<LoginBody, UserData> GetUserData{{"POST", "/api/data/get"}};
inline constexpr Ask<UserDataBody> SetUserData{{"POST", "/api/data/set"}};
inline constexpr Ask<NoBody, UserInfoTemp> GetUserInfo{{"GET", "/api/user/info"}};
inline constexpr Ask<UserInfoBody> SetUserInfo{{"POST", "/api/user/update"}};
inline constexpr Ask<NoBody> SetDead{{"GET", "/api/user/dead"}};
inline constexpr Ask<NoBody, Words> MyTags{{"GET", "/api/user/tags/list"}};
inline constexpr Ask<UserBody, Words> UserTags{{"POST", "/api/user/tags/another_user"}};
inline constexpr Ask<TagsBody> AddTags{{"POST", "/api/user/tags/add"}};
inline constexpr Ask<TagsBody> RemoveTags{{"POST", "/api/user/tags/delete"}};
inline constexpr Ask<TagsBody> SetTags{{"POST", "/api/user/tags/update_all"}};
// The optional answer lets the server have no fame for that user, which is not the same as a
// FameEntry of zeros.
inline constexpr Ask<UserBody, std::optional<FameEntry>> Fame{{"POST", "/api/user/check_lvl"}};
inline constexpr Ask<PushTokenBody> PushToken{{"POST", "/api/user/push/token", Group::PushTokenQueue}};
inline constexpr Ask<NotificationsBody> Notifications{{"POST", "/api/user/notifications/toggle"}};

// Names the same group as FilteredSearch, but SearchAPI lets its caller choose another one here.
// The search token is passed beside the empty body.
inline constexpr Ask<NoBody, SearchData> Search{{"GET", "/api/search_v2/", Group::SearchFilterQueue}};
inline constexpr Ask<FilterBody, SearchData> FilteredSearch{{"POST", "/api/search_filters/", Group::SearchFilterQueue}};
inline constexpr Ask<FilterBody, Listed<UserInfoTemp>> BestChoices{{"POST", "/api/search/boosted/list", Group::LikesInfoQueue}};
inline constexpr Ask<UserBody, SearchCandidateInfoTemp> SearchUserInfo{{"POST", "/api/search/user/info"}};
// The body is the bare list of ids, with no field name around it. No answer type is given, so a
// caller gets no candidates from it.
inline constexpr Ask<SearchIds> SearchUserInfoBatch{{"POST", "/api/search/user/info/batch"}};
inline constexpr Ask<NoBody, Words> WhoLikesMe{{"GET", "/api/search/like/who_like_me", Group::LikesInfoQueue}};
inline constexpr Ask<NoBody> WhomILike{{"GET", "/api/search/like/who_i_like", Group::LikesInfoQueue}};
inline constexpr Ask<NoBody, Words> Matches{{"GET", "/api/search/match/list", Group::LikesInfoQueue}};
inline constexpr Ask<LikeBody, LikeResultData> Like{{"POST", "/api/search/like/set"}};
inline constexpr Ask<UserBody> Dislike{{"POST", "/api/search/dislike/set"}};
inline constexpr Ask<BanBody> Ban{{"POST", "/api/search/ban/set"}};

inline constexpr Ask<NoBody, Listed<ChatEntry>> Chats{{"GET", "/api/chat/list", Group::ChatsInfoQueue}};
inline constexpr Ask<HistoryBody, Messages> History{{"POST", "/api/chat/msg_history", Group::ChatsMessagesInfoQueue}};
inline constexpr Ask<UserBody, Messages> NewMessages{{"POST", "/api/chat/new_msg"}};
inline constexpr Ask<MomentBody> MarkRead{{"POST", "/api/chat/last_readed_msg/mark"}};
inline constexpr Ask<NoBody, Listed<MessageReadInfo>> ReadMarks{{"GET", "/api/chat/last_readed_msg/list"}};
inline constexpr Ask<UserBody, OnlineStatusData> Online{{"POST", "/api/chat/check_online"}};
inline constexpr Ask<SearchIds, Listed<OnlineStatusData>> OnlineBatch{{"POST", "/api/chat/check_online/batch"}};
inline constexpr Ask<UserBody, SearchCandidateTemp> Partner{{"POST", "/api/chat/user_info"}};
inline constexpr Ask<SearchIds, Listed<SearchCandidateTemp>> PartnerBatch{{"POST", "/api/chat/user_info/batch"}};
// The answered time is the message's name from then on: LikeMessage, UnlikeMessage and MarkRead
// take it in a MomentBody.
inline constexpr Ask<MessageBody, MessageResultData> SendMessage{{"POST", "/api/chat/send_msg"}};
inline constexpr Ask<MomentBody> LikeMessage{{"POST", "/api/chat/like/set", Group::ChatLikesQueue}};
inline constexpr Ask<MomentBody> UnlikeMessage{{"POST", "/api/chat/like/remove", Group::ChatLikesQueue}};
inline constexpr Ask<UserBody, Messages> LikedMessages{{"POST", "/api/chat/like/liked_msgs", Group::ChatLikesQueue}};
inline constexpr Ask<SearchIds, Listed<LikedMessagesEntry>> LikedMessagesBatch{{"POST", "/api/chat/like/liked_msgs/batch", Group::ChatLikesQueue}};
inline constexpr Ask<NoBody, Listed<GiftEntry>> AllGifts{{"GET", "/api/chat/gifts", Group::GiftsQueue}};
inline constexpr Ask<NoBody, Listed<PersonalGiftEntry>> MyGifts{{"GET", "/api/chat/personal_gifts", Group::GiftsQueue}};
inline constexpr Ask<UserBody, Listed<GiftEntry>> UserGifts{{"POST", "/api/chat/user_gifts", Group::GiftsQueue}};
// Answers with an account entry, so a Balance comes along with the profile.
inline constexpr Ask<GiftBody, UserInfoTemp> SendGift{{"POST", "/api/chat/send_gift"}};
inline constexpr Ask<UserBody, ChatContainsData> FindChat{{"POST", "/api/chat/find"}};
inline constexpr Ask<UserBody> CountUnread{{"POST", "/api/chat/count_unread_msgs"}};
inline constexpr Ask<NoBody> DeleteAllChats{{"GET", "/api/chat/delete_all"}};
inline constexpr Ask<SearchIds, Listed<GiftByOwnerEntry>> GiftsByOwners{{"POST", "/api/chat/gifts/by_owners", Group::GiftsQueue}};
// clang-format on

} // namespace DatingSim::Endpoints
