/*
 * Lets the townsfolk behave like other players, through the same `Town` operations. The
 * constructor brings their accounts up to date and hangs itself into the town's hooks; what it
 * hears there mostly becomes rows in the table `due`, each with a random wait. The server asks
 * `NextDue` when to return and then calls `DoNext`, which takes one row out and carries it out in
 * `Do`. Lines of talk are chosen by `TakeLine` and noted in the table `said`, so that they do not
 * return too soon.
 */
#include "game/dating/standin/Townsfolk.h"

#include "game/core/Choice.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/standin/OwnChance.h"

namespace DatingSim {
namespace {

const TownsfolkSettings& Folk() { return TownsfolkSettings::Get(); }
// Days are counted from the Unix epoch, so a new one begins at midnight UTC and not at the
// player's own.
std::int64_t Today() { return Town::Now() / SecondsADay; }
constexpr int DaysUntilALineReturns = 7;

/// Nothing but pictures: their bytes begin where those of the alphabets have ended.
bool IsEmoji(const std::string& text) {
    // Works on the bytes of UTF-8. Letters and digits of ASCII rule a text out, and so do the lead
    // bytes C0 to E1 and E3 to EE, which begin most other scripts. "é" starts with C3 and fails; a
    // heart, E2 9D A4, passes. Punctuation alone passes as well, and so does an empty text.
    return std::ranges::none_of(text, [](unsigned char byte) {
        return (byte < 0x80 && std::isalnum(byte)) || (byte >= 0xC0 && byte < 0xE2) || (byte > 0xE2 && byte < 0xEF);
    });
}

} // namespace

Townsfolk::Townsfolk(Town& town, engine::Random& chance) : _town(town), _data(town.Data()) {
    const OwnChance own(chance);
    _data.Transaction([this] {
        // Everybody is taken off the list and only those in the settings are put back, so a person
        // removed there disappears from view while their old rows stay. One transaction keeps the
        // town from being left empty halfway.
        _data.Run("UPDATE accounts SET listed = 0 WHERE folk");
        // The cards keep the order in which people have come to town.
        for (const Townsperson& person : ShuffleExtension::Shuffle(Folk().People)) {
            std::vector<std::string> tags = person.Tags;
            tags.insert(tags.begin(), TagsLibrary::Townsfolk);
            // For an account that exists, only the listing, the tags and the age follow the
            // settings; its sex, level and face stay as stored.
            _data.Run("INSERT INTO accounts (id, folk, listed, tags, age, sex, level) VALUES (?, 1, 1, ?, ?, ?, ?)"
                      " ON CONFLICT DO UPDATE SET listed = 1, tags = excluded.tags, age = excluded.age",
                      {person.SearchId(), json::Write(tags), person.Age, static_cast<int>(person.Sex), person.Level});
        }
    });

    // The id must belong to somebody in the settings. The first call finds no face and stores the
    // one it gets, so that the person looks the same from then on.
    town.Hooks.ProfileOfTownsfolk = [this](Id folk) {
        const std::string face = _data.Texts("SELECT face FROM accounts WHERE id = ?", {folk}).at(0);
        ProfileSave profile = ProfileOf(*Folk().Find(folk), face);
        if (face.empty()) _data.Run("UPDATE accounts SET face = ? WHERE id = ?", {profile.AppearanceState, folk});
        return profile;
    };
    // Some admirers come at once, and `OnOnline` plans the next. `Admire` leaves out those who
    // have already chosen the player, so they are different people.
    town.Hooks.OnListed = [this](Id player) {
        for (int admirer = 0; admirer < Folk().FirstAdmirers; ++admirer) Admire(player);
        OnOnline(player);
    };
    town.Hooks.OnLiking = [this](Id who, Id whom) {
        if (Folk().Find(whom)) OnLiking(who, whom);
    };
    town.Hooks.OnMatch = [this](Id a, Id b) {
        // Either side may be the one from the town, so this sorts out who writes to whom.
        const bool first = Folk().Find(a);
        if ((first || Folk().Find(b)) && Roll() < Folk().WritesFirstChance)
            Plan(Deed::Open, first ? a : b, first ? b : a, Folk().Answering);
    };
    // Several gifts before the thanks are due get thanked for once.
    town.Hooks.OnGift = [this](Id from, Id to) {
        if (Folk().Find(to) && !IsPlanned(Deed::Thank, to, from)) Plan(Deed::Thank, to, from, Folk().Answering);
    };
    town.Hooks.OnMessage = [this](Id to, const MessageEntry& message) {
        if (Folk().Find(to)) OnMessage(to, message);
    };
}

// Null for a player, who is then not online here. The first `InTheRoom` people in the settings are
// always online. For the rest, hour 10 with seed 2 gives 12 % 3 = 0 and they are away; hours 11
// and 12 give 1 and 2.
bool Townsfolk::IsOnline(Id folk) {
    const Townsperson* person = Folk().Find(folk);
    constexpr int SecondsAnHour = 3600; // each is about for two hours in three
    return person &&
           (person - Folk().People.data() < Folk().InTheRoom || (Town::Now() / SecondsAnHour + person->Seed) % 3);
}

// ---------------------------------------------------------------- what they hear

void Townsfolk::OnOnline(Id player) {
    // The admirer is chosen only when the deed is done, so the row has no name in it. One waiting
    // row for each player is enough, however often they connect.
    if (!IsPlanned(Deed::Admire, "", player)) Plan(Deed::Admire, "", player, Folk().NextAdmirer);
}

void Townsfolk::OnLiking(Id player, Id folk) {
    if (!_town.IsVisible(folk, player)) return;
    // One is added because the hook runs before the new like is stored. If `FirstMatchByLike` were
    // 3, two stored likes would make this the third, and a player without a match would be sure of
    // one.
    const std::int64_t likes = _data.Number("SELECT COUNT(*) FROM choices WHERE who = ? AND liked", {player}) + 1;
    const bool overdue = likes >= Folk().FirstMatchByLike && _town.Matches(player).empty();
    if (Roll() < Folk().LikeBackChance || overdue) _town.Like(folk, player, true);
}

void Townsfolk::OnMessage(Id folk, const MessageEntry& message) {
    Id player = message.SenderSearchId;
    Plan(Deed::Read, folk, player, Folk().Reading);
    if (message.Message.starts_with("::rich::")) return; // the gift itself is thanked for
    // The time of the message goes along, because `SetHeart` finds the message by it.
    if (Roll() < Folk().HeartChance) Plan(Deed::Heart, folk, player, Folk().Answering, message.ReceivedAt);
    // Several lines in a row get one answer, to the first of them.
    const Heard heard = message.Message.find('?') != std::string::npos ? Heard::Question
                        : IsEmoji(message.Message)                     ? Heard::Emoji
                                                                       : Heard::Words;
    if (!IsPlanned(Deed::Answer, folk, player))
        Plan(Deed::Answer, folk, player, Folk().Answering, static_cast<int>(heard));
}

// ---------------------------------------------------------------- what they do

void Townsfolk::Plan(Deed deed, Id folk, Id player, const Range& wait, std::int64_t about) {
    // `about` depends on the deed: the time of a message for a heart, a `Heard` for an answer.
    _data.Run("INSERT INTO due (at, folk, player, deed, about) VALUES (?, ?, ?, ?, ?)",
              {Town::Now() + wait.GetRandom(), folk, player, static_cast<int>(deed), about});
}

bool Townsfolk::IsPlanned(Deed deed, Id folk, Id player) {
    return _data.Any("SELECT 1 FROM due WHERE deed = ? AND folk = ? AND player = ?",
                     {static_cast<int>(deed), folk, player});
}

// Empty when nothing is planned. At 1000, a deed set for 100000 lies beyond 87400 and is moved to
// 1000, so waits of more than a day would be cut short.
std::optional<std::int64_t> Townsfolk::NextDue() {
    // Nobody plans that far ahead: the clock has been wrong.
    _data.Run("UPDATE due SET at = ? WHERE at > ?", {Town::Now(), Town::Now() + SecondsADay});
    const auto rows = _data.Run("SELECT at FROM due ORDER BY at LIMIT 1");
    return rows.empty() ? std::nullopt : std::optional(rows[0][0].Number);
}

void Townsfolk::DoNext() {
    // Does not look at the clock and throws on an empty table, so it is for callers to whom
    // `NextDue` has given a time that has come. Equal times go in the order of planning.
    const auto row = _data.Run("SELECT id, deed, folk, player, about FROM due ORDER BY at, id LIMIT 1").at(0);
    // Deleted before it is done: otherwise `IsPlanned` would still find this row, and an admirer
    // could not plan the next one.
    _data.Run("DELETE FROM due WHERE id = ?", {row[0].Number});
    try {
        // A refusal is caught here so that the deletion holds. Passed on, it would undo that too,
        // and the same deed would come up again.
        Do(static_cast<Deed>(row[1].Int()), row[2].Text, row[3].Text, row[4].Number);
    } catch (const Refusal&) { // they were reported meanwhile, or the player has gone out of sight
    }
}

void Townsfolk::Do(Deed deed, Id folk, Id player, std::int64_t about) {
    // Comes first because this deed has no name in `folk`. The chain ends when the player is
    // offline and starts anew when they connect. The next admirer is planned before this one acts,
    // so a refusal does not break it.
    if (deed == Deed::Admire) {
        if (!_town.Hooks.IsOnline(player)) return;
        OnOnline(player);
        return Admire(player);
    }
    // Somebody who has left the settings since the deed was planned does nothing.
    const Townsperson* person = Folk().Find(folk);
    if (!person) return;
    // Nobody answers what they have not read.
    if (!_town.NewMessages(folk, player).empty()) _town.MarkRead(folk, player);

    switch (deed) {
    case Deed::Heart:
        return _town.SetHeart(folk, player, about, true);
    case Deed::Open:
        // The player may have written first during the wait, and then an opener would be out of
        // place.
        if (_town.History(folk, player, 0).empty()) Say(folk, player, person->Temper + "/opener");
        return;
    case Deed::Answer:
        return Answer(*person, player, static_cast<Heard>(about));
    case Deed::Thank:
        Plan(Deed::LikeBack, folk, player, Folk().Reading);
        // Once the words for gifts are used up, ordinary talk has to do.
        if (!Say(folk, player, person->Temper + "/gift")) Say(folk, player, person->Temper + "/talk", true);
        return;
    case Deed::LikeBack:
        _town.Like(folk, player);
        return;
    case Deed::Flower:
        // `MaySpeak` is asked first so that no line is used up in vain. The gift goes before its
        // text, because `Town` admits such a text only for a gift that was made.
        if (auto note = MaySpeak(folk, player) ? TakeLine(folk, player, "flower") : std::nullopt) {
            constexpr int Flower = static_cast<int>(Gifts::Flower);
            _town.SendGift(folk, player, Flower);
            _town.Send(folk, player, "::rich::gift;" + std::to_string(Flower) + ";" + *note);
        }
        return;
    // Nothing is left to do: admirers have returned above, and reading was done before the switch.
    case Deed::Admire:
    case Deed::Read:
        return;
    }
}

void Townsfolk::Admire(Id player) {
    constexpr int NearestInAge = 24;
    // Leaves out whoever the player has liked, disliked within the last day or barred, and whoever
    // has already chosen the player. An older dislike is forgiven. One of the 24 nearest in age is
    // then picked by chance; an unlisted player gets nobody.
    const auto strangers = _data.Texts(
        "SELECT folk.id FROM accounts folk, accounts player WHERE player.id = ? AND player.listed AND folk.folk"
        " AND folk.listed AND folk.id NOT IN (SELECT whom FROM choices WHERE who = player.id AND (liked OR at > ?)"
        " UNION SELECT who FROM choices WHERE whom = player.id UNION SELECT whom FROM barred WHERE who = player.id)"
        " ORDER BY ABS(folk.age - player.age), folk.id LIMIT ?",
        {player, Town::Now() - SecondsADay, NearestInAge});
    if (!strangers.empty()) _town.Like(AnyOf(strangers), player);
}

void Townsfolk::Answer(const Townsperson& person, Id player, Heard heard) {
    const std::string folk = person.SearchId(), temper = person.Temper + "/";
    const auto today =
        _data.Texts("SELECT kind FROM said WHERE folk = ? AND player = ? AND day = ?", {folk, player, Today()});
    // After a goodbye they stay silent to this player until the next day.
    if (std::ranges::count(today, temper + "goodbye")) return;

    auto say = [&](const char* kind) { return Say(folk, player, temper + kind, kind == std::string_view("talk")); };
    // Tries the tags in turn and stops at the first that still has a line.
    auto ofTheirTags = [&] {
        return std::ranges::any_of(person.Tags, [&](Id tag) { return Say(folk, player, "tag/" + tag); });
    };
    const bool isFirst = !_data.Any("SELECT 1 FROM messages WHERE sender = ? AND receiver = ?", {folk, player});
    // The first kind that yields a line ends the chain, so at most one is sent. With 2, 5 or 8
    // lines said today, their tags come before ordinary talk; otherwise they are the last resort.
    const bool spoke =
        std::ssize(today) < Folk().LinesADay &&
        ((heard == Heard::Question && say("question")) || (heard == Heard::Emoji && say("emoji")) ||
         (isFirst && say("opener")) || (today.size() % 3 == 2 && ofTheirTags()) || say("talk") || ofTheirTags());
    // Reached when the day's lines are used up or no kind had one left.
    if (!spoke)
        say("goodbye");
    else if (Roll() < Folk().FlowerChance)
        Plan(Deed::Flower, folk, player, Folk().Answering);
}

bool Townsfolk::MaySpeak(Id folk, Id player) {
    // Counts what they have written since the player's last message. With a limit of 2, a third
    // line has to wait until the player writes.
    const std::int64_t answered =
        _data.Number("SELECT MAX(at) FROM messages WHERE sender = ? AND receiver = ?", {player, folk});
    return _data.Number("SELECT COUNT(*) FROM messages WHERE sender = ? AND receiver = ? AND at > ?",
                        {folk, player, answered}) < Folk().MostUnanswered;
}

std::optional<std::string> Townsfolk::TakeLine(Id folk, Id player, const std::string& kind, bool inOrder) {
    const auto& lines = LocalizationProvider::GetAll(Folk().Texts, kind);
    // A line counts as used if this person said it since `day`, or somebody else since
    // `dayOfOthers`.
    const auto unusedSince = [&](std::int64_t day, std::int64_t dayOfOthers) {
        std::vector<std::size_t> unused;
        for (std::size_t line = 0; line < lines.size(); ++line)
            if (!_data.Any("SELECT 1 FROM said WHERE player = ? AND kind = ? AND line = ?"
                           " AND day BETWEEN IIF(folk = ?, ?, ?) AND ?",
                           {player, kind, line, folk, day, dayOfOthers, Today()}))
                unused.push_back(line);
        return unused;
    };
    // On day 100, `lately` is 94, which makes seven days with today, and `never` is 101, which
    // makes an empty range. The three tries grow milder: new from this person and not lately from
    // others, then new from this person, then merely not lately from them.
    const std::int64_t lately = Today() - DaysUntilALineReturns + 1, never = Today() + 1;
    auto unused = unusedSince(0, lately); // two strangers with one sentence would sound like one
    if (unused.empty()) unused = unusedSince(0, never);
    if (unused.empty()) unused = unusedSince(lately, never);
    if (unused.empty()) return std::nullopt;
    const std::size_t line = inOrder ? unused.front() : AnyOf(unused);
    // The line is stored by its index, so a change in the order of the texts changes which ones
    // count as said.
    _data.Run("INSERT INTO said VALUES (?, ?, ?, ?, ?)", {folk, player, kind, line, Today()});
    return lines[line];
}

bool Townsfolk::Say(Id folk, Id player, const std::string& kind, bool inOrder) {
    // False means that nothing was sent, either because too much is unanswered or because no line
    // is left.
    const auto line = MaySpeak(folk, player) ? TakeLine(folk, player, kind, inOrder) : std::nullopt;
    if (line) _town.Send(folk, player, *line);
    return line.has_value();
}

} // namespace DatingSim
