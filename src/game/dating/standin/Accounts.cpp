/*
 * Keeps the accounts of a `Town` in SQLite: it opens and repairs the database, tells players apart
 * by hashed keys, and stores their profile, tags and fame. A request is first matched to an
 * account id by `Authenticate`, and the other methods work with that id. `Update` and `SetTags`
 * both end in `NoteListed`, which decides whether others can see the account. Whatever breaks a
 * rule is thrown as a `Refusal` with an HTTP status.
 */
#include "engine/Log.h"
#include "engine/Text.h"
#include "engine/platform/Secrets.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Limits.h"
#include "game/dating/standin/Town.h"

#include <filesystem>

namespace DatingSim {
namespace {

constexpr int StartingCoins = 30;

/// It can be read, and is a town: SQLite makes an empty file of its own where one is missing.
bool IsWhole(const std::string& path) {
    // The file must be looked for before it is opened, as opening would create it. A file without
    // a single table is not whole either. Errors other than damage are thrown on, so that a
    // passing trouble does not get a good town put aside.
    try {
        return std::filesystem::exists(path) && engine::Database(path).Any("SELECT 1 FROM sqlite_schema");
    } catch (const engine::DatabaseError& failure) {
        if (!failure.Damaged) throw;
        engine::LogWarning(path + " is damaged: " + failure.what());
        return false;
    }
}

} // namespace

// Puts a broken file aside and brings back the spare before opening. If the spare is not whole
// either, nothing is copied and `Open` starts an empty town. Without a path there is neither spare
// nor repair.
Town::Town(const std::string& path) : _copy(path.empty() ? "" : path + ".spare") {
    if (!path.empty() && !IsWhole(path)) {
        if (std::filesystem::exists(path)) std::filesystem::rename(path, path + ".damaged");
        // These logs belong to the file just put aside. Left there, SQLite could take them for
        // those of the restored copy.
        for (const char* log : {"-wal", "-shm"}) std::filesystem::remove(path + log);
        if (IsWhole(_copy)) std::filesystem::copy_file(_copy, path);
    }
    Open(path);
}

// `total_changes()` counts the rows changed since this connection was opened. If it was 12 at the
// last copy and is 12 now, nothing is copied; at 13 the spare is made anew.
void Town::KeepCopy() {
    const std::int64_t changes = _data->Number("SELECT total_changes()");
    if (!_copy.empty() && changes != std::exchange(_changesInCopy, changes)) _data->CopyTo(_copy);
}

// Can run at each start, since what exists is left as it is. For the same reason a column added to
// a statement here does not reach a table that is already in a file.
void Town::Open(const std::string& path) {
    _data = std::make_unique<engine::Database>(path);
    static constexpr engine::Database::Statement Schema[] = {
        // `tags` is a JSON list; `listed` says that there are both a profile and tags.
        "CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, key_hash TEXT UNIQUE, folk INT DEFAULT 0,"
        " profile TEXT DEFAULT '', tags TEXT DEFAULT '[]', listed INT DEFAULT 0, welcomed INT DEFAULT 0,"
        " age INT DEFAULT 0, sex INT DEFAULT 0, level INT DEFAULT 0, fame INT DEFAULT 0, coins INT DEFAULT 0,"
        " rejects INT DEFAULT 0, user_name TEXT DEFAULT '', data TEXT DEFAULT '', face TEXT DEFAULT '')",
        "CREATE TABLE IF NOT EXISTS choices (who TEXT, whom TEXT, liked INT, at INT, PRIMARY KEY (who, whom))",
        "CREATE INDEX IF NOT EXISTS choices_by_whom ON choices (whom)",
        "CREATE TABLE IF NOT EXISTS reports (who TEXT, whom TEXT, reason INT, PRIMARY KEY (who, whom))",
        "CREATE VIEW IF NOT EXISTS barred AS SELECT who, whom FROM reports UNION ALL SELECT whom, who FROM reports",
        "CREATE TABLE IF NOT EXISTS messages (sender TEXT, receiver TEXT, at INT, text TEXT, heart INT DEFAULT 0,"
        " PRIMARY KEY (sender, receiver, at))",
        "CREATE INDEX IF NOT EXISTS messages_by_receiver ON messages (receiver)",
        // Every message twice, as each of the two sees it.
        "CREATE VIEW IF NOT EXISTS chats AS SELECT sender AS who, receiver AS partner, * FROM messages"
        " UNION ALL SELECT receiver, sender, * FROM messages",
        "CREATE TABLE IF NOT EXISTS marks (who TEXT, partner TEXT, seen_at INT, read_at INT DEFAULT 0,"
        " PRIMARY KEY (who, partner))",
        "CREATE TABLE IF NOT EXISTS gifts (sender TEXT, receiver TEXT, gift INT, told INT DEFAULT 0)",
        "CREATE TABLE IF NOT EXISTS room (id INTEGER PRIMARY KEY, sender TEXT, text TEXT, at INT)",
        "CREATE TABLE IF NOT EXISTS room_keys (key_hash TEXT PRIMARY KEY, account TEXT, at INT)",
        // What townsfolk are about to do, and which lines they have used on whom.
        "CREATE TABLE IF NOT EXISTS due (id INTEGER PRIMARY KEY, at INT, folk TEXT, player TEXT, deed INT, about INT)",
        "CREATE TABLE IF NOT EXISTS said (folk TEXT, player TEXT, kind TEXT, line INT, day INT)"};
    // One transaction, so that the tables, indexes and views come into being together.
    _data->Transaction([this] {
        for (const auto& statement : Schema) _data->Run(statement);
    });
}

// The player's key goes back to the caller, while the table gets its hash. The account id is drawn
// separately, so showing it to others tells nothing of the key.
UserData Town::Register() {
    UserData data{.PlayerId = engine::SecureRandomHex(16)};
    _data->Run("INSERT INTO accounts (id, key_hash, coins) VALUES (?, ?, ?)",
               {engine::SecureRandomHex(8), engine::Sha256("Bearer " + data.PlayerId), StartingCoins});
    return data;
}

std::string Town::Authenticate(const std::string& header) {
    // The hash was made with "Bearer " in front, so the header is hashed whole and must match to
    // the letter.
    const auto owners = _data->Texts("SELECT id FROM accounts WHERE key_hash = ?", {engine::Sha256(header)});
    if (owners.empty()) throw Refusal::NotAuth();
    return owners.front();
}

// Asks for id and key together: a valid header with the `PlayerId` of another account finds no row
// and is refused.
UserData Town::LogIn(Id me, const std::string& playerId) {
    const auto rows = _data->Run("SELECT user_name, data FROM accounts WHERE id = ? AND key_hash = ?",
                                 {me, engine::Sha256("Bearer " + playerId)});
    if (rows.empty()) throw Refusal{403, "that is another player"};
    return {rows[0][0].Text, rows[0][1].Text, false, playerId};
}

void Town::SetUserData(Id me, const UserDataBody& body) {
    // Called for its check alone; a wrong `PlayerId` throws before anything is written.
    LogIn(me, body.PlayerId);
    if (text::Length(body.UserName) > Limits::Name) throw Refusal{400, "the name is too long"};
    _data->Run("UPDATE accounts SET user_name = ?, data = ? WHERE id = ?", {body.UserName, body.Data, me});
}

// Joins what others may see, taken from `Candidate`, with the coins and the notification choice
// from the player's own row.
UserInfoTemp Town::Info(Id me) {
    const SearchCandidateTemp seen = Candidate(me);
    const auto row = _data->Run("SELECT coins, rejects FROM accounts WHERE id = ?", {me}).at(0);
    return {.SearchId = me,
            .Balance = row[0].Int(),
            .Profile = seen.Profile,
            .Country = seen.Country,
            .City = seen.City,
            .IsOnline = seen.IsOnline,
            .FameLevel = seen.FameLevel,
            .FameValue = seen.FameValue,
            .FameTargetValue = seen.FameTargetValue,
            .IsNotificationsDisabled = row[1].Number != 0,
            .Tags = seen.Tags,
            .LikesLeft = SettingsProvider::Get<DatingSimSettings>()._likesLimit};
}

void Town::Update(Id me, const UserInfoBody& body) {
    // The profile comes with one extra character at each end, which the next line cuts off: of 10
    // characters the middle 8 are parsed. With fewer than 2 the subtraction would wrap around.
    if (body.Profile.size() < 2) throw Refusal{400, "there is no profile"};
    auto profile = json::Read<ProfileSave>(body.Profile.substr(1, body.Profile.size() - 2));
    // The age comes twice, in the body and inside the profile, and both must be adult. Otherwise
    // one could contradict the other.
    if (!IsAdultAge(body.Age) || !IsAdultAge(profile.Age)) throw Refusal{403, "adults only"};
    if (text::Length(profile.Description) > Limits::Description) throw Refusal{400, "the description is too long"};
    for (const std::string& name : {profile.FirstName, profile.LastName, profile.Nickname})
        if (text::Length(name) > Limits::Name) throw Refusal{400, "the name is too long"};

    profile = Bounded(std::move(profile));
    // Gifts in a profile are the sender's own claim, so they are dropped before it is stored.
    profile.Gifts.reset();
    // The age column is what `HasProfile` reads, so this write also opens the methods that need a
    // profile. A sex other than `Female` is stored as `Male`.
    _data->Run("UPDATE accounts SET profile = ?, age = ?, sex = ? WHERE id = ?",
               {json::Write(profile), profile.Age,
                static_cast<int>(profile.Sex == Sex::Female ? Sex::Female : Sex::Male), me});
    NoteListed(me);
}

std::vector<std::string> Town::Tags(Id user) {
    return json::Read<std::vector<std::string>>(_data->Texts("SELECT tags FROM accounts WHERE id = ?", {user}).at(0));
}

// One unknown tag refuses the whole list before anything is written. Repeats are dropped and the
// first place is kept, so a, b, a counts as two against the limit. An empty list is accepted and
// takes the account off the listing.
void Town::SetTags(Id me, std::vector<std::string> tags) {
    std::vector<std::string> distinct;
    for (std::string& tag : tags) {
        if (!TagsLibrary::Get().Has(tag)) throw Refusal{400, "there is no such tag"};
        if (!std::ranges::count(distinct, tag)) distinct.push_back(std::move(tag));
    }
    if (distinct.size() > Limits::Tags) throw Refusal{400, "too many tags"};
    _data->Run("UPDATE accounts SET tags = ? WHERE id = ?", {json::Write(distinct), me});
    NoteListed(me);
}

// Works out `listed` anew after each change, but calls the hook only the first time an account is
// listed. `welcomed` is set before the call, so a hook that leads back here does not set it off
// twice.
void Town::NoteListed(Id me) {
    _data->Run("UPDATE accounts SET listed = profile != '' AND tags != '[]' WHERE id = ?", {me});
    if (!_data->Any("SELECT 1 FROM accounts WHERE id = ? AND listed AND NOT welcomed", {me})) return;
    _data->Run("UPDATE accounts SET welcomed = 1 WHERE id = ?", {me});
    Hooks.OnListed(me);
}

void Town::SetRejectsNotifications(Id me, bool reject) {
    _data->Run("UPDATE accounts SET rejects = ? WHERE id = ?", {reject, me});
}

// The target is worked out from the level and not stored, so it follows the fame rules if they
// change.
FameEntry Town::Fame(Id user) {
    const auto row = _data->Run("SELECT level, fame FROM accounts WHERE id = ?", {user}).at(0);
    return {row[0].Int(), row[1].Int(), _fame.GetTargetValueForLevel(row[0].Int())};
}

void Town::AddFame(Id user, int points) {
    const FameEntry before = Fame(user);
    const FameData after = _fame.Counted({before.Level, before.Value, before.TargetValue}, points);
    _data->Run("UPDATE accounts SET level = ?, fame = ? WHERE id = ?", {after.Level, after.Value, user});
}

// Players can see themselves at any time. To see others they need a profile of their own, and the
// other account must be listed.
bool Town::IsVisible(Id me, Id user) {
    return user == me || (HasProfile(me) && _data->Any("SELECT 1 FROM accounts WHERE id = ? AND listed", {user}));
}

// Answers the same for an account that is missing and one that is not listed. It returns the id so
// that a check can wrap it, as in `RequireOther`.
Town::Id Town::RequireVisible(Id me, Id user) {
    if (!IsVisible(me, user)) throw Refusal{404, "there is no such user"};
    return user;
}

// The column starts at 0, and `Update` lets only adult ages in, so the age also tells whether
// there is a profile.
bool Town::HasProfile(Id me) {
    return IsAdultAge(static_cast<int>(_data->Number("SELECT age FROM accounts WHERE id = ?", {me})));
}

void Town::RequireProfile(Id me) {
    if (!HasProfile(me)) throw Refusal{403, "a profile comes first"};
}

// The order decides which refusal is seen: no profile of one's own, then oneself, then an unseen
// user, and last a report between the two.
void Town::RequireOther(Id me, Id user) {
    RequireProfile(me);
    if (user == me) throw Refusal{400, "that is oneself"};
    if (IsBarred(me, RequireVisible(me, user))) throw Refusal{403, "a report has ended this"};
}

bool Town::IsTownsfolk(Id user) { return _data->Any("SELECT 1 FROM accounts WHERE id = ? AND folk", {user}); }

// Townsfolk get their profile from a hook, players from the stored JSON, and an account without
// one starts blank.
SearchCandidateTemp Town::Candidate(Id user) {
    const std::string stored = _data->Texts("SELECT profile FROM accounts WHERE id = ?", {user}).at(0);
    ProfileSave profile = IsTownsfolk(user) ? Hooks.ProfileOfTownsfolk(user)
                          : stored.empty()  ? ProfileSave()
                                            : json::Read<ProfileSave>(stored);
    // What the server counts itself is nobody's to claim.
    const FameEntry fame = Fame(user);
    // Overwrites whatever the profile says of id, fame and tags with the values from the tables.
    profile.Id = user;
    profile.FameData = {fame.Level, fame.Value, fame.TargetValue};
    profile.Tags = Tags(user);
    profile.IsBoosted = profile.IsNotificationsDisabled = false;
    // An age of 0 means there is no profile, and the text is then left empty instead of describing
    // a blank person.
    return {.SearchId = user,
            .Profile = profile.Age > 0 ? ToProfileText(profile) : "",
            .Country = profile.Country,
            .City = profile.City,
            .IsOnline = Hooks.IsOnline(user),
            .FameLevel = fame.Level,
            .FameValue = fame.Value,
            .FameTargetValue = fame.TargetValue,
            .Tags = profile.Tags};
}

} // namespace DatingSim
