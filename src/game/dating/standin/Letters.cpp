/*
 * Carries private lines and gifts between two accounts by way of the database, and tells the
 * receiver through `Hooks`. A line goes through `Admit`, which checks its length, pace and any
 * gift it names, before `Send` stores and pushes it. Reading takes two steps: `NewMessages` notes
 * how far was fetched, then `MarkRead` turns that into the read mark, on which `History` and the
 * next `NewMessages` depend. `SendGift` takes the coins and stores a gift, which one later gift
 * text uses up in `Admit`.
 */
#include "engine/Text.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Limits.h"
#include "game/dating/model/Numbers.h"
#include "game/dating/standin/Town.h"

// The chats and gifts of the town.

namespace DatingSim {
namespace {

constexpr int PageOfHistory = 30;
constexpr std::size_t LinesASecond = 5;

// Goes by position: each query handed to it must select text, sender and time in that order.
std::vector<MessageEntry> ToEntries(const std::vector<engine::Database::Row>& rows) {
    std::vector<MessageEntry> entries;
    for (const auto& row : rows) entries.push_back({row[0].Text, row[1].Text, row[2].Number});
    return entries;
}

/// Of a text "::rich::gift;3;for you"; none for any other.
std::optional<int> GiftNamedBy(std::string_view text) {
    constexpr std::string_view Start = "::rich::gift;";
    if (!text.starts_with(Start)) return std::nullopt;
    text.remove_prefix(Start.size());
    // An app reads from the last "::" on, where another gift could hide.
    if (text.find("::") != text.npos) return std::nullopt;
    // Of "3;for you" this reads "3". Without a second semicolon `find` gives npos and `substr`
    // takes the whole rest, so "::rich::gift;3" names gift 3 too.
    return ToNumber<int>(text.substr(0, text.find(';')));
}

GiftEntry EntryOf(int id) {
    const GiftData gift = GiftsLibrary::Get().GetGift(static_cast<Gifts>(id));
    return {id, gift.Name, gift.Name + ".png", gift.Price, gift.Level};
}

} // namespace

// Partners whom `me` has reported drop out. Column 2 is the time of the newest line, so the chat
// that was active last comes last. The two flags at the end tell whether the pair is barred and
// whether only a gift would get through.
std::vector<ChatEntry> Town::Chats(Id me) {
    std::vector<ChatEntry> chats;
    for (const auto& row : _data->Run("SELECT partner, MAX(at) FROM chats WHERE who = ? AND partner NOT IN"
                                      " (SELECT whom FROM reports WHERE reports.who = ?) GROUP BY partner ORDER BY 2",
                                      {me, me}))
        chats.push_back({row[0].Text, row[1].Number, false, IsBarred(me, row[0].Text), !MayWrite(me, row[0].Text)});
    return chats;
}

// What counts is what `to` has done towards `me`: a like, a line or a gift. Hence the swapped
// arguments; one's own gift to somebody does not open the chat for one's own plain lines.
bool Town::MayWrite(Id me, Id to) {
    return Likes(to, me) || _data->Any("SELECT 1 FROM messages WHERE sender = ? AND receiver = ? LIMIT 1", {to, me}) ||
           _data->Any("SELECT 1 FROM gifts WHERE sender = ? AND receiver = ? LIMIT 1", {to, me});
}

// True for a gift text that was paid for, false for an ordinary line; whatever may not be said
// throws. `to` matters only for a text that starts with "::rich::".
bool Town::Admit(Id me, Id to, const std::string& text) {
    if (text.empty() || text::Length(text) > Limits::Message) throw Refusal{400, "a message has 1 to 500 characters"};
    if (!IsTownsfolk(me)) { // who may be answering many at once
        auto& last = _lastLines[me];
        // Leaves the lines of the last second: after five within 0.4 seconds a sixth at 0.9 is
        // refused, and one at 1.0 passes as the first has dropped out. The distance counts both
        // ways, so times left in the future by a clock set back do not block anyone for long.
        std::erase_if(last, [](Time sent) { return std::chrono::abs(UtcNow() - sent) >= std::chrono::seconds(1); });
        if (last.size() >= LinesASecond) throw Refusal{429, "too many messages at once"};
        last.push_back(UtcNow());
    }
    if (!text.starts_with("::rich::")) return false;
    const std::int64_t paid =
        _data->Number("SELECT rowid FROM gifts WHERE sender = ? AND receiver = ? AND gift = ? AND NOT told",
                      {me, to, GiftNamedBy(text).value_or(0)});
    if (!paid) throw Refusal{403, "that gift was not paid for"};
    // Each stored gift pays for one text; sending the same text again takes a second gift.
    _data->Run("UPDATE gifts SET told = 1 WHERE rowid = ?", {paid});
    return true;
}

// A paid gift text skips `MayWrite`, so it reaches even somebody who has never answered, but it
// earns no fame for a message.
std::int64_t Town::Send(Id me, Id to, const std::string& text) {
    RequireOther(me, to);
    if (!Admit(me, to, text)) {
        if (!MayWrite(me, to)) throw Refusal{403, "only_gifts"};
        AddFame(me, FameCounter::FameForMessageValue);
    }
    // `SetHeart` finds a message by its time, so each line of a chat must be later than the one
    // before. With the last at 1000, another sent at 1000, or at 900 after the clock went back,
    // gets 1001.
    const std::int64_t at =
        std::max(Now(), _data->Number("SELECT MAX(at) FROM chats WHERE who = ? AND partner = ?", {me, to}) + 1);
    _data->Run("INSERT INTO messages (sender, receiver, at, text) VALUES (?, ?, ?, ?)", {me, to, at, text});
    // Only a fetch counts as seen: an app may drop a push.
    Hooks.Push(
        to, {{"type", "new_message"}, {"message", text}, {"from_search_id", me}, {"received_at", std::to_string(at)}});
    Hooks.OnMessage(to, {text, me, at});
    return at;
}

// The mark only moves forward, even if an older time is noted after a newer one.
void Town::NoteSeen(Id me, Id partner, std::int64_t time) {
    _data->Run("INSERT INTO marks (who, partner, seen_at) VALUES (?, ?, ?)"
               " ON CONFLICT DO UPDATE SET seen_at = MAX(seen_at, excluded.seen_at)",
               {me, partner, time});
}

// Starts from what was read, not from what was seen, so the same lines come again until `MarkRead`
// is called. Without a mark it starts from 0.
std::vector<MessageEntry> Town::NewMessages(Id me, Id partner) {
    auto entries =
        ToEntries(_data->Run("SELECT text, sender, at FROM messages WHERE sender = ? AND receiver = ? AND at >"
                             " IFNULL((SELECT read_at FROM marks WHERE who = ? AND partner = ?), 0) ORDER BY at",
                             {partner, me, me, partner}));
    // The rows are sorted by time, so the last one is the newest.
    if (!entries.empty()) NoteSeen(me, partner, entries.back().ReceivedAt);
    return entries;
}

// Shows all of one's own lines, but the partner's only up to the read mark; later ones are left to
// `NewMessages`. The newest come first: offset 30 skips the newest 30 and gives the next 30. A
// negative offset counts as 0.
std::vector<MessageEntry> Town::History(Id me, Id partner, int offset) {
    const std::int64_t mark = _data->Number("SELECT read_at FROM marks WHERE who = ? AND partner = ?", {me, partner});
    return ToEntries(_data->Run("SELECT text, sender, at FROM chats WHERE who = ? AND partner = ?"
                                " AND (sender = who OR at <= ?) ORDER BY at DESC LIMIT ? OFFSET ?",
                                {me, partner, mark, PageOfHistory, std::max(offset, 0)}));
}

void Town::MarkRead(Id me, Id partner) {
    // Not up to the "now" that an app sends: it may lack the last message, or have had another clock when that came.
    const auto marks = _data->Run("SELECT seen_at, read_at FROM marks WHERE who = ? AND partner = ?", {me, partner});
    if (marks.empty()) return;
    const std::int64_t read = marks[0][0].Number;
    // Nothing new was fetched since the last call, so the partner is not told again.
    if (read <= marks[0][1].Number) return;
    _data->Run("UPDATE marks SET read_at = ? WHERE who = ? AND partner = ?", {read, me, partner});
    if (!IsBarred(me, partner))
        Hooks.Push(partner, {{"type", "read_message"}, {"timestamp", std::to_string(read)}, {"search_id", me}});
}

// Asks with the two sides swapped: the mark belongs to the partner and tells how far they have
// read the lines of `me`.
std::vector<MessageReadInfo> Town::ReadMarks(Id me) {
    std::vector<MessageReadInfo> marks;
    for (const ChatEntry& chat : Chats(me))
        marks.push_back({chat.SearchId, _data->Number("SELECT read_at FROM marks WHERE who = ? AND partner = ?",
                                                      {chat.SearchId, me})});
    return marks;
}

// Looks only among lines from `partner` to `me`, so nobody can put a heart on their own message.
void Town::SetHeart(Id me, Id partner, std::int64_t time, bool liked) {
    RequireOther(me, partner);
    // Read before the update, as the old value decides about the push: only a heart that was not
    // there before is told, and taking one away is silent.
    const auto hearts =
        _data->Run("SELECT heart FROM messages WHERE sender = ? AND receiver = ? AND at = ?", {partner, me, time});
    if (hearts.empty()) throw Refusal{404, "there is no such message"};
    _data->Run("UPDATE messages SET heart = ? WHERE sender = ? AND receiver = ? AND at = ?",
               {liked, partner, me, time});
    if (liked && !hearts[0][0].Number)
        Hooks.Push(partner, {{"type", "msg_like"}, {"msg_received_at", std::to_string(time)}, {"search_id", me}});
}

std::vector<MessageEntry> Town::Hearts(Id me, Id partner) {
    return ToEntries(_data->Run(
        "SELECT text, sender, at FROM chats WHERE who = ? AND partner = ? AND heart ORDER BY at", {me, partner}));
}

// The gift is looked up and the balance checked before anything is stored, so a refusal changes
// nothing. Townsfolk pay nothing.
void Town::SendGift(Id me, Id to, int giftId) {
    RequireOther(me, to);
    const auto gift = GiftsLibrary::Get().TryGetValue(static_cast<Gifts>(giftId));
    if (!gift) throw Refusal{404, "there is no such gift"};
    if (!IsTownsfolk(me)) {
        // A balance equal to the price is enough: 100 coins buy a gift for 100 and leave 0.
        if (_data->Number("SELECT coins FROM accounts WHERE id = ?", {me}) < gift->Price)
            throw Refusal{402, "not enough currency"};
        _data->Run("UPDATE accounts SET coins = coins - ? WHERE id = ?", {gift->Price, me});
    }
    // This is the row that `Admit` looks for when the gift text follows.
    _data->Run("INSERT INTO gifts (sender, receiver, gift) VALUES (?, ?, ?)", {me, to, giftId});
    // Giver and receiver earn the same fame, by the level of the gift.
    for (Id user : {me, to}) AddFame(user, FameCounter::GetFameRewardForGiftLevel(gift->Level));
    Hooks.Push(to, {{"type", "gift"}, {"gift_id", std::to_string(giftId)}, {"from_search_id", me}});
    Hooks.OnGift(me, to);
}

std::vector<GiftEntry> Town::Catalogue() {
    std::vector<GiftEntry> entries;
    for (const auto& gift : GiftsLibrary::Get().values) entries.push_back(EntryOf(static_cast<int>(gift.Id)));
    return entries;
}

// One entry for each gift received, so a gift that came twice is listed twice, whether or not a
// text told of it.
std::vector<GiftEntry> Town::GiftsOf(Id user) {
    std::vector<GiftEntry> entries;
    for (const auto& row : _data->Run("SELECT gift FROM gifts WHERE receiver = ?", {user}))
        entries.push_back(EntryOf(row[0].Int()));
    return entries;
}

std::vector<PersonalGiftEntry> Town::PersonalGifts(Id me) {
    std::vector<PersonalGiftEntry> entries;
    for (const auto& row : _data->Run("SELECT gift, sender FROM gifts WHERE receiver = ?", {me})) {
        const GiftEntry gift = EntryOf(row[0].Int());
        entries.push_back({gift.Id, gift.Name, gift.IconName, row[1].Text});
    }
    return entries;
}

} // namespace DatingSim
