/*
 * Defines the JSON shapes of requests and answers, and declares the functions that turn answers
 * into the game's own types. KEYED_FIELDS pairs each member with its key on the wire, so it is the
 * keys, not the member names, that must match the server. The API functions fill bodies by
 * position, as in {searchId, reasonId} for BanBody, so the order of their members matters too.
 * ToUserInfo, ToProfile and ToGiftData then take the answers further.
 */
#pragma once

#include "game/dating/model/SearchFilter.h"
#include "game/dating/net/Endpoint.h"

// What travels between the app and the dating server. Times are unix seconds.

namespace DatingSim {

/// A list that a server may leave out, which is not the same as an empty one.
template<class T> using Listed = std::optional<std::vector<T>>;
using SearchIds = std::vector<std::string>;

// ---------------------------------------------------------------- answers

struct UserData {
    KEYED_FIELDS(UserData, (UserName, "user_name"), (Data, "data"), (DataCompressed, "data_compressed"),
                 (PlayerId, "player_id"))
    std::string UserName, Data;
    bool DataCompressed = false;
    std::string PlayerId; ///< the account's password
};

// An account as the server sends it. It serves for the player's own account through ToUserInfo,
// and for somebody else through ToProfile, which gives none without an adult profile.
struct UserInfoTemp {
    KEYED_FIELDS(UserInfoTemp, (SearchId, "search_id"), (Balance, "balance"), (Profile, "json"), (Country, "country"),
                 (City, "city"), (IsOnline, "is_online"), (FameLevel, "level"), (FameValue, "value"),
                 (FameTargetValue, "target_value"), (BanTimeLeft, "ban_time_left"),
                 (IsNotificationsDisabled, "notif_reject"), (Tags, "tags"), (BoostLeft, "boost_left"),
                 (LikesLeft, "likes_left"))
    std::string SearchId;
    std::int32_t Balance = 0;
    // Profile is the quoted text that ToProfileText makes, not a nested object, and needs
    // FromProfileText to be read.
    std::string Profile, Country, City;
    bool IsOnline = false;
    std::int32_t FameLevel = 0, FameValue = 0, FameTargetValue = 0, BanTimeLeft = 0;
    bool IsNotificationsDisabled = false;
    std::vector<std::string> Tags;
    std::int32_t BoostLeft = 0, LikesLeft = 0;
};

// Like UserInfoTemp, but without balance, ban time, notification setting, boost or likes, and with
// a search token.
struct SearchCandidateTemp {
    KEYED_FIELDS(SearchCandidateTemp, (SearchId, "search_id"), (Profile, "json"), (Country, "country"), (City, "city"),
                 (SearchToken, "search_token"), (IsOnline, "is_online"), (FameLevel, "level"), (FameValue, "value"),
                 (FameTargetValue, "target_value"), (Tags, "tags"))
    std::string SearchId, Profile, Country, City, SearchToken;
    bool IsOnline = false;
    std::int32_t FameLevel = 0, FameValue = 0, FameTargetValue = 0;
    std::vector<std::string> Tags;
};

// Has no fame and no tags, so ToProfile has nothing to put over what the profile text says of
// them.
struct SearchCandidateInfoTemp {
    KEYED_FIELDS(SearchCandidateInfoTemp, (SearchId, "search_id"), (Profile, "json"), (Country, "country"),
                 (City, "city"), (IsOnline, "is_online"))
    std::string SearchId, Profile, Country, City;
    bool IsOnline = false;
};

// Brings ids without profiles, which SearchUserInfo can then fetch one at a time. The candidate
// requests of SearchAPI take a search token such as the one here.
struct SearchData {
    KEYED_FIELDS(SearchData, (SearchToken, "search_token"), (UserIds, "search_ids"))
    std::string SearchToken;
    Listed<std::string> UserIds; ///< none at the end of a search
};

struct ChatEntry {
    KEYED_FIELDS(ChatEntry, (SearchId, "search_id"), (LastMessageDate, "last_msg_at"), (IsBlocked, "is_blocked"),
                 (IsBanned, "is_banned"), (IsOnlyGifts, "only_gifts"))
    std::string SearchId;
    std::int64_t LastMessageDate = 0;
    bool IsBlocked = false; ///< the partner's account is gone
    bool IsBanned = false;  ///< the chat was ended by a report
    bool IsOnlyGifts = false;
};

// Has no id of its own: SenderSearchId tells who wrote it, and ReceivedAt is what a MomentBody
// later uses to point at it.
struct MessageEntry {
    KEYED_FIELDS(MessageEntry, (Message, "msg"), (SenderSearchId, "sender_search_id"), (ReceivedAt, "received_at"))
    std::string Message, SenderSearchId;
    std::int64_t ReceivedAt = 0;
};

// The time is on the same scale as MessageEntry::ReceivedAt, so the two can be compared directly.
struct MessageReadInfo {
    KEYED_FIELDS(MessageReadInfo, (SearchId, "search_id"), (LastReadedAt, "last_readed_at"))
    std::string SearchId;
    std::int64_t LastReadedAt = 0;
};

// The key "Values" begins with a capital, unlike the other keys here, and has to stay so to match
// the answer.
struct LikedMessagesEntry {
    KEYED_FIELDS(LikedMessagesEntry, (SearchId, "search_id"), (Messages, "Values"))
    std::string SearchId;
    Listed<MessageEntry> Messages;
};

// Id and Name have to stay the first two members, because ToGiftData builds one of these from a
// PersonalGiftEntry as {Id, Name}.
struct GiftEntry {
    KEYED_FIELDS(GiftEntry, (Id, "id"), (Name, "name"), (IconName, "image"), (Price, "price"), (Level, "lvl"))
    std::int32_t Id = 0;
    std::string Name, IconName;
    std::int32_t Price = 0, Level = 0;
};

struct PersonalGiftEntry {
    KEYED_FIELDS(PersonalGiftEntry, (Id, "gift_id"), (Name, "gift_name"), (IconName, "gift_image"),
                 (Sender, "from_search_id"))
    std::int32_t Id = 0;
    std::string Name, IconName, Sender;
};

// Id is the owner's search id; the ids of the gifts themselves are inside Gifts.
struct GiftByOwnerEntry {
    KEYED_FIELDS(GiftByOwnerEntry, (Id, "search_id"), (Gifts, "gifts"))
    std::string Id;
    std::vector<GiftEntry> Gifts;
};

// The same three keys lie flat in UserInfoTemp and SearchCandidateTemp; here they come alone, as
// the answer to Fame.
struct FameEntry {
    KEYED_FIELDS(FameEntry, (Level, "level"), (Value, "value"), (TargetValue, "target_value"))
    std::int32_t Level = 0, Value = 0, TargetValue = 0;
};

struct LikeResultData {
    KEYED_FIELDS(LikeResultData, (SearchId, "search_id"), (IsMatched, "is_mutual"), (IsOnline, "is_online"))
    std::string SearchId;
    bool IsMatched = false, IsOnline = false;
};

struct MessageResultData {
    KEYED_FIELDS(MessageResultData, (ReceivedAt, "received_at"))
    std::int64_t ReceivedAt = 0;
};

struct OnlineStatusData {
    KEYED_FIELDS(OnlineStatusData, (SearchId, "search_id"), (IsOnline, "is_online"))
    std::string SearchId;
    bool IsOnline = false;
};

struct ChatContainsData {
    KEYED_FIELDS(ChatContainsData, (IsFound, "is_find"))
    bool IsFound = false;
};

// ---------------------------------------------------------------- bodies

struct RegisterBody {
    KEYED_FIELDS(RegisterBody, (BundleId, "bundle_id"))
    std::string BundleId;
};
struct LoginBody {
    KEYED_FIELDS(LoginBody, (BundleId, "bundle_id"), (PlayerId, "player_id"))
    std::string BundleId, PlayerId;
};
// Goes without a bundle id: PlayerId alone tells whose data this is.
struct UserDataBody {
    KEYED_FIELDS(UserDataBody, (PlayerId, "player_id"), (UserName, "user_name"), (Data, "data"))
    std::string PlayerId, UserName, Data;
};
// Age and Sex travel beside the profile text as well. SetUserInfoRequest takes them from the same
// Profile as the text, which keeps the two in step.
struct UserInfoBody {
    KEYED_FIELDS(UserInfoBody, (Profile, "json"), (Country, "country"), (City, "city"), (Age, "age"), (Sex, "sex"))
    std::string Profile, Country, City;
    std::int32_t Age = 0;
    // The qualified name is needed because the member Sex hides the type within this struct.
    DatingSim::Sex Sex = DatingSim::Sex::Any;
};
struct UserBody {
    KEYED_FIELDS(UserBody, (SearchId, "search_id"))
    std::string SearchId;
};
struct TagsBody {
    KEYED_FIELDS(TagsBody, (Tags, "tags"))
    std::vector<std::string> Tags;
};
struct PushTokenBody {
    KEYED_FIELDS(PushTokenBody, (Token, "token"), (DeviceId, "device_id"), (Platform, "platform"))
    std::string Token, DeviceId, Platform;
};
// True switches notifications off, since the field is a refusal.
struct NotificationsBody {
    KEYED_FIELDS(NotificationsBody, (Reject, "reject"))
    bool Reject = false;
};
// The two ranges of SearchFilter lie flat here, each as a start and an end. ToBody fills the
// members by position, and swapped neighbours of one type would still compile.
struct FilterBody {
    KEYED_FIELDS(FilterBody, (Sex, "sex"), (AgeStart, "age_start"), (AgeEnd, "age_end"), (IsStrictAge, "age_is_strict"),
                 (City, "city"), (IsPremium, "premium"), (LevelStart, "lvl_start"), (LevelEnd, "lvl_end"))
    DatingSim::Sex Sex = DatingSim::Sex::Any;
    std::int32_t AgeStart = 0, AgeEnd = 0;
    bool IsStrictAge = false;
    std::string City;
    bool IsPremium = false;
    std::int32_t LevelStart = 0, LevelEnd = 0;
};
// One body serves both kinds of like: LikeRequest sends IsSuper as false, SuperLikeRequest as
// true.
struct LikeBody {
    KEYED_FIELDS(LikeBody, (SearchId, "search_id"), (IsSuper, "is_super"))
    std::string SearchId;
    bool IsSuper = false;
};
struct BanBody {
    KEYED_FIELDS(BanBody, (SearchId, "search_id"), (ReasonId, "reason_id"))
    std::string SearchId;
    std::int32_t ReasonId = 0;
};
struct HistoryBody {
    KEYED_FIELDS(HistoryBody, (SearchId, "search_id"), (Offset, "offset"))
    std::string SearchId;
    std::int32_t Offset = 0;
};
/// Within a chat, its time names a message.
struct MomentBody {
    KEYED_FIELDS(MomentBody, (SearchId, "search_id"), (ReceivedAt, "received_at"))
    std::string SearchId;
    std::int64_t ReceivedAt = 0;
};
struct MessageBody {
    KEYED_FIELDS(MessageBody, (SearchId, "search_id"), (Message, "msg"))
    std::string SearchId, Message;
};
struct GiftBody {
    KEYED_FIELDS(GiftBody, (SearchId, "search_id"), (GiftId, "gift_id"))
    std::string SearchId;
    std::int32_t GiftId = 0;
};

// ---------------------------------------------------------------- what the app makes of them

/// A profile travels as a text: its JSON within one more pair of quotes.
std::string ToProfileText(const ProfileSave& profile);
/// Bounded, and empty when there is none or it cannot be read.
ProfileSave FromProfileText(const std::string& text);

/// The player's own account.
struct UserInfo {
    // ToUserInfo fills these by position, so a member added or moved here needs the same change in
    // its list. BoostTimeLeft and LikesLeft, for one, have the same type, and a swap of the two
    // would compile.
    std::string SearchId;
    std::int32_t Balance = 0;
    std::optional<DatingSim::Profile> Profile; ///< none before the first one was sent
    std::string Country, City;
    bool IsOnline = false;
    std::int32_t FameLevel = 0, FameValue = 0, FameTargetValue = 0, BanTimeLeft = 0;
    bool IsNotificationsDisabled = false;
    std::vector<std::string> Tags;
    std::int32_t BoostTimeLeft = 0, LikesLeft = 0;
};
UserInfo ToUserInfo(const UserInfoTemp& entry);

/// Somebody else, under the id of the entry whatever their own text says. None for who is not 18 or has no profile.
std::optional<Profile> ToProfile(const SearchCandidateTemp& entry);
std::optional<Profile> ToProfile(const SearchCandidateInfoTemp& entry);
// For an entry about somebody else; the player's own goes through ToUserInfo, which keeps the
// account even when there is no profile.
std::optional<Profile> ToProfile(const UserInfoTemp& entry);

/// With the picture that the library has for its id.
GiftData ToGiftData(const GiftEntry& entry);
GiftData ToGiftData(const PersonalGiftEntry& entry);

// An AgeRange of (20, 30) becomes AgeStart 20 and AgeEnd 30, and LevelRange is split in the same
// way.
FilterBody ToBody(const SearchFilter& filter);

} // namespace DatingSim
