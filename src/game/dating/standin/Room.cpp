/*
 * Runs a public room over a database table and web sockets. `Connect` hands out a token, and a
 * socket given to `Take` must present it in its first frame, which `Hear` checks through
 * `Authenticate`. `Post` only stores a line; the next `Serve` reads whatever is newer than
 * `_published` and sends it to all connected guests, so players and townsfolk share one path.
 * `Serve` also pings, closes silent sockets and removes closed ones.
 */
#include "game/dating/standin/Room.h"

#include "engine/platform/Secrets.h"
#include "game/dating/standin/OwnChance.h"
#include "game/dating/standin/TownsfolkSettings.h"

#include <ctime>

namespace DatingSim {
namespace {

constexpr int LinesOfHistory = 50, PingSeconds = 25, SecondsToAnswer = 10;
constexpr int NoPong = 3012, BadToken = 3500, BadFrame = 3501, NoConnect = 3502;

double RoomClock() { return engine::Single<engine::Clock>().RealSeconds(); }

// In UTC: 0 gives "1970-01-01T00:00:00Z". `strftime` fills the buffer and returns the length
// before the string is built from both.
std::string Rfc3339(std::time_t seconds) {
    std::tm date{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", gmtime_r(&seconds, &date))};
}

// The first `InTheRoom` people of the settings, or all if there are fewer. The choice is the same
// at each call, so those who speak in `Chatter` are also listed by `Members`.
std::vector<std::string> Regulars() {
    const auto& folk = TownsfolkSettings::Get();
    std::vector<std::string> ids;
    for (const Townsperson& person : folk.People)
        if (std::ssize(ids) < folk.InTheRoom) ids.push_back(person.SearchId());
    return ids;
}

void RequireRoom(const std::string& name) {
    if (name != Room::Name) throw Refusal{404, "there is no such room"};
}

} // namespace

RoomAccess Room::Connect(Town::Id me, const RoomConnectBody& body) {
    if (body.UserId != me) throw Refusal{403, "that is another player"};
    _town.RequireProfile(me);
    RoomAccess access{engine::SecureRandomHex(16), Name};
    // Only keys older than a day go, so a second device does not put out the first. Old keys stay
    // valid until their owner connects again.
    _town.Data().Run("DELETE FROM room_keys WHERE account = ? AND at < ?", {me, Town::Now() - SecondsADay});
    _town.Data().Run("INSERT INTO room_keys VALUES (?, ?, ?)",
                     {engine::Sha256("Bearer " + access.Token), me, Town::Now()});
    return access;
}

std::string Room::Authenticate(const std::string& header) {
    const auto owners =
        _town.Data().Texts("SELECT account FROM room_keys WHERE key_hash = ?", {engine::Sha256(header)});
    if (owners.empty()) throw Refusal::NotAuth();
    return owners.front();
}

// The newest line comes first, and at most 50 are given.
std::vector<GeneralMessageData> Room::History(const RoomBody& body) {
    RequireRoom(body.ChatRoom);
    std::vector<GeneralMessageData> lines;
    for (const auto& row :
         _town.Data().Run("SELECT id, sender, text, at FROM room ORDER BY id DESC LIMIT ?", {LinesOfHistory}))
        lines.push_back({std::to_string(row[0].Number), Name, row[1].Text, row[2].Text, Rfc3339(row[3].Number)});
    return lines;
}

std::vector<GeneralUserData> Room::Members() const {
    std::vector<GeneralUserData> members;
    // Somebody with several sockets counts once, and a socket that has not connected yet does not
    // count.
    for (const Guest& guest : _guests)
        if (!guest.Id.empty() && !std::ranges::count(members, guest.Id, &GeneralUserData::UserId))
            members.push_back({guest.Id});
    for (const std::string& id : Regulars()) members.push_back({id});
    return members;
}

void Room::Post(Town::Id me, const RoomMessageBody& body) {
    RequireRoom(body.Channel);
    // Behind this stands whom a gift is for.
    constexpr std::string_view Marker = "\"searchID\"";
    const std::size_t marker = body.Text.find(Marker);
    // All that follows the marker is taken as the receiver. An ordinary line needs none, since
    // `Admit` asks for it only with a text that starts with "::rich::".
    _town.Admit(me, marker == std::string::npos ? "" : body.Text.substr(marker + Marker.size()), body.Text);
    _town.Data().Run("INSERT INTO room (sender, text, at) VALUES (?, ?, ?)", {me, body.Text, Town::Now()});
}

// ---------------------------------------------------------------- the townsfolk

bool Room::HasGuests() const {
    return std::ranges::any_of(_guests, [](const Guest& guest) { return !guest.Id.empty(); });
}

bool Room::IsChatterDue() const { return HasGuests() && RoomClock() >= _nextChatter; }

void Room::Chatter() {
    const auto& folk = TownsfolkSettings::Get();
    // `Serve` sets the time to 0 while nobody is connected, so the first call after a guest came
    // is due at once. It only picks the time of the first line, and nobody speaks the moment a
    // guest enters.
    const bool somebodyJustCame = _nextChatter == 0;
    _nextChatter = RoomClock() + folk.NextRoomLine.GetRandom();
    if (somebodyJustCame) return;
    std::vector<std::string> lines = LocalizationProvider::GetAll(folk.Texts, "room");
    // Whatever is among the last 50 lines is not said again. If nothing is left, the townsfolk
    // stay silent until the next time.
    for (const GeneralMessageData& said : History({Name})) std::erase(lines, said.Message);
    if (lines.empty()) return;
    const std::string speaker = AnyOf(Regulars());
    Post(speaker, {Name, AnyOf(lines)});
}

// ---------------------------------------------------------------- the sockets

void Room::Take(std::unique_ptr<engine::WebSocket> socket) {
    // The first socket starts from the newest line there is: older ones are for `History`, and
    // only later ones are pushed.
    if (!_published) _published = _town.Data().Number("SELECT MAX(id) FROM room");
    Guest& guest = _guests.emplace_back(Guest{std::move(socket), {}, RoomClock()});
    // Holds a reference to the guest, which works because a `std::list` does not move its elements
    // when others come or go. A vector would break it.
    guest.Socket->OnMessage = [this, &guest](const std::string& frame) {
        for (const json::Value& command : SplitFrame(frame)) Hear(guest, command);
    };
}

void Room::Hear(Guest& guest, const json::Value& command) {
    // After connecting, a value without names, such as "{}", is the pong. It leaves `Since` alone,
    // so pings keep their distance from each other.
    if (!guest.Id.empty() && !command.IsNull() && command.Names.empty()) {
        guest.OwesPong = false;
        return;
    }
    const json::Value *id = command.Find("id"), *connect = command.Find("connect");
    // The first frame must hold both an id and a connect command, and a second connect is refused
    // like any other unknown frame.
    if (!id || !connect || !guest.Id.empty()) return guest.Socket->Close(BadFrame);
    try {
        const json::Value* token = connect->Find("token");
        guest.Id = Authenticate("Bearer " + (token ? token->Text : ""));
    } catch (const Refusal&) {
        return guest.Socket->Close(BadToken);
    }
    // Counted anew from here, so the first ping comes 25 seconds after connecting and not after
    // the socket opened.
    guest.Since = RoomClock();
    guest.Socket->Send(R"({"id":)" + std::to_string(id->Int) + R"(,"connect":{"client":")" +
                       engine::SecureRandomHex(8) + R"(","subs":{")" + Name + R"(":{}},"ping":)" +
                       std::to_string(PingSeconds) + R"(,"pong":true}})");
}

void Room::Serve() {
    // `Close` leaves the guest in the list until it is found closed here, so `Hear` can close a
    // socket while still holding its guest.
    std::erase_if(_guests,
                  [](const Guest& guest) { return guest.Socket->Status() == engine::WebSocket::State::Closed; });
    if (!HasGuests()) _nextChatter = 0;
    // Forgets the place, so that `Take` starts anew and lines posted to an empty room are not
    // pushed later. While there are guests `_published` has a value, as the query below requires.
    if (_guests.empty()) return _published.reset();

    std::string news;
    for (const auto& row :
         _town.Data().Run("SELECT id, sender, text, at FROM room WHERE id > ? ORDER BY id", {*_published})) {
        _published = row[0].Number;
        const SocketLine line{std::to_string(row[0].Number), row[2].Text, row[1].Text, row[3].Number};
        news += json::Write(SocketMessageData{{Name, SocketPublication{line, row[0].Number}}}) + "\n";
    }
    for (Guest& guest : _guests) {
        const double waited = RoomClock() - guest.Since;
        // `Since` is the last ping, or the arrival for those not yet connected. A ping at second
        // 25 without a pong by second 35 closes the socket, as do 10 seconds without a connect.
        if ((guest.Id.empty() || guest.OwesPong) && waited >= SecondsToAnswer)
            guest.Socket->Close(guest.Id.empty() ? NoConnect : NoPong);
        if (guest.Id.empty()) continue;
        std::string frame = news;
        if (waited >= PingSeconds) {
            frame += "{}\n";
            guest.Since = RoomClock();
            guest.OwesPong = true;
        }
        // Each part ends in a line break, which separates several in one frame; the last one is
        // cut off. With neither news nor a ping nothing is sent.
        if (!frame.empty()) guest.Socket->Send(frame.substr(0, frame.size() - 1));
    }
}

} // namespace DatingSim
