/*
 * Chooses whom a player gets to see and keeps their answers. `Find` filters and ranks the
 * candidates; `Search` hands them out page by page in that order, while `BestChoices` prefers the
 * highest levels. `Like` and `Dislike` store an answer through `Choose`, which takes that person
 * out of later results or moves them back. A match is not stored itself: it is two likes in
 * `choices`, one each way.
 */
#include "game/dating/model/Numbers.h"
#include "game/dating/standin/Town.h"
#include "game/services/ServerConfig.h"

namespace DatingSim {
namespace {
constexpr std::size_t PageOfSearch = 20, BestChoicesShown = 6;
/// Among people of about the same age none comes before the others.
constexpr int YearsAlike = 10;
} // namespace

struct Town::Found {
    std::string Id;
    int Level;
    /// Lower ones come first: strangers, then whoever was turned down or left longest ago. It stays as it is until the
    /// seeker chooses, so a page can go on where the last ended.
    std::int64_t Rank;
};

std::vector<Town::Found> Town::Find(Id me, int myAge, const std::optional<FilterBody>& filter) {
    std::vector<Found> found;
    // Somebody turned down stays away for a day; an answer dated in the future, as after a clock
    // was set back, hides nobody. The added 1000000 puts those already answered behind strangers,
    // as long as the rowids of accounts stay below it.
    for (const auto& row : _data->Run("SELECT id, level, sex, age, folk, IFNULL((SELECT rowid + 1000000 FROM choices"
                                      " WHERE who = ? AND whom = id), rowid) FROM accounts WHERE listed AND id != ?"
                                      " AND id NOT IN (SELECT whom FROM choices WHERE who = ?"
                                      " AND (liked OR (at > ? AND at <= ?)))"
                                      " AND id NOT IN (SELECT whom FROM barred WHERE who = ?)",
                                      {me, me, me, Now() - SecondsADay, Now(), me})) {
        const int level = row[1].Int(), age = row[3].Int();
        std::int64_t yearsOutside = 0;
        if (filter) {
            // For the ages 20 to 30, somebody of 33 is 3 years outside and somebody of 25 is 0.
            // The 64-bit operands keep extreme bounds of a filter from overflowing.
            yearsOutside = std::clamp<std::int64_t>(
                std::max(std::int64_t(filter->AgeStart) - age, std::int64_t(age) - filter->AgeEnd), 0, 999);
            if (filter->Sex != Sex::Any && filter->Sex != static_cast<Sex>(row[2].Int())) continue;
            if (level < filter->LevelStart || level > filter->LevelEnd || (filter->IsStrictAge && yearsOutside))
                continue;
        }
        // Packs the sort keys into one number, the weightiest first: players before townsfolk,
        // then years outside the filter, then tens of years from the seeker's age. Townsfolk of
        // 33, 3 years outside, for a seeker of 20 give 1003001. The clamp to 999 above keeps one
        // key from spilling into the next, and the last nine digits are left for the row's own
        // number.
        const std::int64_t order = (row[4].Number * 1000 + yearsOutside) * 1000 + std::abs(age - myAge) / YearsAlike;
        found.push_back({row[0].Text, level, order * 1'000'000'000 + row[5].Number});
    }
    std::ranges::sort(found, {}, &Found::Rank);
    return found;
}

// Pages go on by rank and not by a count, so answers given between two pages make nobody be
// skipped. The token carries the age because ranks depend on it: a birthday during a search would
// otherwise reorder the rest.
SearchData Town::Search(Id me, const std::string& token, const std::optional<FilterBody>& filter) {
    RequireProfile(me);
    // A token is "<the seeker's age when the search began>-<the last rank given>".
    int myAge = static_cast<int>(_data->Number("SELECT age FROM accounts WHERE id = ?", {me}));
    std::int64_t last = 0;
    if (!token.empty()) {
        // Without a dash `find` gives npos, which `min` brings down to the last character. Both
        // `substr` calls then stay in range, and the rank is left empty.
        const std::size_t dash = std::min(token.find('-'), token.size() - 1);
        const auto age = ToNumber<std::uint8_t>(token.substr(0, dash));
        const auto rank = ToNumber<std::int64_t>(token.substr(dash + 1));
        if (!age || !rank) throw Refusal{400, "there is no such search"};
        myAge = *age;
        last = *rank;
    }
    // Townsfolk who have left a yes unanswered for a day can be asked anew, or nobody would be left one day.
    _data->Run("UPDATE choices SET liked = 0 WHERE who = ? AND liked AND NOT (at > ? AND at <= ?)"
               " AND whom IN (SELECT id FROM accounts WHERE folk)"
               " AND whom NOT IN (SELECT who FROM choices WHERE whom = ? AND liked)",
               {me, Now() - SecondsADay, Now(), me});
    SearchIds page;
    // Ranks ascend, so `last` ends as the rank of the last one on the page. On an empty page it
    // keeps its value, and the new token points to the same place.
    for (const Found& user : Find(me, myAge, filter))
        if (user.Rank > last && page.size() < PageOfSearch) {
            page.push_back(user.Id);
            last = user.Rank;
        }
    return {std::to_string(myAge) + "-" + std::to_string(last), page.empty() ? Listed<std::string>() : page};
}

std::vector<UserInfoTemp> Town::BestChoices(Id me, const FilterBody& filter) {
    RequireProfile(me);
    std::vector<Found> found = Find(me, 0, filter);
    // Must be stable: among equal levels the order of `Find` remains.
    std::ranges::stable_sort(found, std::greater(), &Found::Level);
    std::vector<UserInfoTemp> best;
    for (std::size_t place = 0; place < std::min(found.size(), BestChoicesShown); ++place) {
        UserInfoTemp& user = best.emplace_back(Info(found[place].Id));
        user.Balance = user.LikesLeft = 0; // their own business
        user.IsNotificationsDisabled = false;
    }
    return best;
}

// Pays once per person and day, whatever the answer: a no changed into a yes on the same day
// brings no second bonus. The question has to come before the insert, which sets the time anew.
void Town::Choose(Id me, Id user, bool liked) {
    const auto& bonus = ServerConfig::Instance().Data.DatingSimCurrencyBonus;
    // Start of the current day in UTC, by whole division: 200000 becomes 172800.
    const std::int64_t today = Now() / SecondsADay * SecondsADay;
    if (!_data->Any("SELECT 1 FROM choices WHERE who = ? AND whom = ? AND at >= ?", {me, user, today}))
        _data->Run("UPDATE accounts SET coins = coins + ? WHERE id = ?",
                   {liked ? bonus.BonusForLike : bonus.BonusForDislike, me});
    // Replacing removes the old row and adds one with a new, highest rowid. `Find`, `WhoLikes` and
    // `Matches` rely on that as the order in which answers were given.
    _data->Run("INSERT OR REPLACE INTO choices VALUES (?, ?, ?, ?)", {me, user, liked, Now()});
}

// A repeated like stores, pays and pushes nothing and only gives the present state. `quietly`
// holds back the news of a like, but not that of a match.
LikeResultData Town::Like(Id me, Id user, bool quietly) {
    RequireOther(me, user);
    if (!Likes(me, user)) {
        // Called before the choice is stored, so the hook still finds the state without this like.
        Hooks.OnLiking(me, user);
        Choose(me, user, true);
        if (Likes(user, me)) {
            Hooks.Push(user, {{"type", "match"}, {"search_id", me}});
            Hooks.OnMatch(me, user);
        } else if (!quietly) {
            Hooks.Push(user, {{"type", "like"}, {"search_id", me}});
        }
    }
    return {user, Likes(user, me), Hooks.IsOnline(user)};
}

void Town::Dislike(Id me, Id user) {
    RequireOther(me, user);
    if (!Likes(me, user)) Choose(me, user, false); // a like is not taken back
}

void Town::Report(Id me, Id user, int reason) {
    if (user == me) throw Refusal{400, "that is oneself"};
    // Asked before the report is stored, so that the other one is told only if the two were not
    // barred already.
    const bool known = IsBarred(me, RequireVisible(me, user));
    _data->Run("INSERT OR REPLACE INTO reports VALUES (?, ?, ?)", {me, user, reason});
    if (!known) Hooks.Push(user, {{"type", "chat_ban"}, {"search_id", me}});
}

// Goes one way only. A row with `liked` at 0 is a no, and so is a yes that `Search` has let
// expire.
bool Town::Likes(Id who, Id whom) {
    return _data->Any("SELECT 1 FROM choices WHERE who = ? AND whom = ? AND liked", {who, whom});
}

bool Town::IsBarred(Id a, Id b) { return _data->Any("SELECT 1 FROM barred WHERE who = ? AND whom = ?", {a, b}); }

// Shows likes that `me` has not answered, or that came after a no from `me`: a no at rowid 7 does
// not hide a like at 9, but one at 12 does. The oldest like comes first.
SearchIds Town::WhoLikes(Id me) {
    RequireProfile(me);
    return _data->Texts("SELECT theirs.who FROM choices theirs JOIN accounts ON id = theirs.who"
                        " LEFT JOIN choices mine ON mine.who = theirs.whom AND mine.whom = theirs.who"
                        " WHERE theirs.whom = ? AND theirs.liked AND listed"
                        " AND (mine.who IS NULL OR (NOT mine.liked AND mine.rowid < theirs.rowid))"
                        " AND id NOT IN (SELECT whom FROM barred WHERE who = ?) ORDER BY theirs.rowid",
                        {me, me});
}

// Sorted by when `me` said yes, which may be well before the other one did.
SearchIds Town::Matches(Id me) {
    return _data->Texts("SELECT theirs.who FROM choices theirs"
                        " JOIN choices mine ON mine.who = theirs.whom AND mine.whom = theirs.who"
                        " WHERE theirs.whom = ? AND theirs.liked AND mine.liked"
                        " AND theirs.who NOT IN (SELECT whom FROM barred WHERE who = ?) ORDER BY mine.rowid",
                        {me, me});
}

} // namespace DatingSim
