#pragma once

#include "engine/platform/Database.h"
#include "game/dating/api/Records.h"
#include "game/dating/model/Fame.h"
#include "game/dating/model/Time.h"
#include "game/dating/push/PushClient.h"

namespace DatingSim {

/// A request that is turned down; whatever it had changed is undone. The text never quotes the request.
struct Refusal {
    int Status;
    const char* Text;

    /// These words make an app drop its account, so no other refusal may hold them.
    static Refusal NotAuth() { return {401, "Not auth"}; }
};

/// The accounts of the stand-in, and all that can happen between them. Players and townsfolk go through the same
/// operations; `me` is always somebody who has proved who they are. Each throws a `Refusal` for what is not allowed.
class Town {
public:
    using Id = const std::string&;

    /// In memory for an empty path. A file that makes no sense is put aside, and its second copy takes its place.
    explicit Town(const std::string& path);
    /// Makes that copy, when something has changed.
    void KeepCopy();
    engine::Database& Data() { return *_data; }
    static std::int64_t Now() { return ToUnixTime(UtcNow()); }

    /// What the server around it, and the townsfolk in it, have to say.
    struct {
        std::function<bool(Id)> IsOnline;
        /// Nothing happens when they are not there to hear it.
        std::function<void(Id to, PushData)> Push;
        std::function<ProfileSave(Id)> ProfileOfTownsfolk;
        /// An account can be seen for the first time.
        std::function<void(Id)> OnListed;
        /// Before the like counts: the one who is liked may have liked first.
        std::function<void(Id who, Id whom)> OnLiking;
        std::function<void(Id, Id)> OnMatch, OnGift;
        std::function<void(Id to, const MessageEntry&)> OnMessage;
    } Hooks;

    // ---- accounts
    UserData Register();
    /// Whose "Authorization" that is.
    std::string Authenticate(const std::string& header);
    UserData LogIn(Id me, const std::string& playerId);
    void SetUserData(Id me, const UserDataBody& body);
    UserInfoTemp Info(Id me);
    void Update(Id me, const UserInfoBody& body);
    std::vector<std::string> Tags(Id user);
    void SetTags(Id me, std::vector<std::string> tags);
    void SetRejectsNotifications(Id me, bool reject);
    FameEntry Fame(Id user);
    /// Oneself; for adults with a profile also who has a profile and tags.
    bool IsVisible(Id me, Id user);
    /// Gives `user` back.
    Id RequireVisible(Id me, Id user);
    void RequireProfile(Id me);
    SearchCandidateTemp Candidate(Id user);
    bool IsTownsfolk(Id user);

    // ---- looking for somebody
    SearchData Search(Id me, const std::string& token, const std::optional<FilterBody>& filter);
    std::vector<UserInfoTemp> BestChoices(Id me, const FilterBody& filter);
    LikeResultData Like(Id me, Id user, bool quietly = false);
    void Dislike(Id me, Id user);
    void Report(Id me, Id user, int reason);
    bool Likes(Id who, Id whom);
    SearchIds WhoLikes(Id me);
    SearchIds Matches(Id me);
    bool IsBarred(Id a, Id b);

    // ---- chats
    std::vector<ChatEntry> Chats(Id me);
    std::int64_t Send(Id me, Id to, const std::string& text);
    std::vector<MessageEntry> NewMessages(Id me, Id partner);
    std::vector<MessageEntry> History(Id me, Id partner, int offset);
    /// All that has been fetched.
    void MarkRead(Id me, Id partner);
    std::vector<MessageReadInfo> ReadMarks(Id me);
    void SetHeart(Id me, Id partner, std::int64_t time, bool liked);
    std::vector<MessageEntry> Hearts(Id me, Id partner);
    bool MayWrite(Id me, Id to);
    /// What holds for every line, in a chat or in the room. True for the text of a gift, which is used up.
    bool Admit(Id me, Id to, const std::string& text);

    // ---- gifts
    void SendGift(Id me, Id to, int giftId);
    static std::vector<GiftEntry> Catalogue();
    std::vector<GiftEntry> GiftsOf(Id user);
    std::vector<PersonalGiftEntry> PersonalGifts(Id me);

private:
    struct Found;
    void Open(const std::string& path);
    void NoteListed(Id me);
    bool HasProfile(Id me);
    void AddFame(Id user, int points);
    std::vector<Found> Find(Id me, int myAge, const std::optional<FilterBody>& filter);
    /// Somebody else, who can be seen and has no quarrel with the caller.
    void RequireOther(Id me, Id user);
    void Choose(Id me, Id user, bool liked);
    void NoteSeen(Id me, Id partner, std::int64_t time);

    std::unique_ptr<engine::Database> _data;
    std::string _copy;
    std::int64_t _changesInCopy = 0;
    FameCounter _fame;
    std::map<std::string, std::deque<Time>> _lastLines;
};

inline constexpr std::int64_t SecondsADay = 24 * 60 * 60;

} // namespace DatingSim
