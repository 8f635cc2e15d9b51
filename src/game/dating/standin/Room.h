#pragma once

#include "game/dating/api/general/RoomRecords.h"
#include "game/dating/standin/Town.h"

#include <list>

namespace DatingSim {

/// The public room of the stand-in: its lines, who is in it, and their sockets.
class Room {
public:
    static constexpr const char* Name = "general";

    explicit Room(Town& town) : _town(town) {}

    /// `me` has proved who they are to the town.
    RoomAccess Connect(Town::Id me, const RoomConnectBody& body);
    /// Whose token of the room that is.
    std::string Authenticate(const std::string& header);
    std::vector<GeneralMessageData> History(const RoomBody& body);
    std::vector<GeneralUserData> Members() const;
    void Post(Town::Id me, const RoomMessageBody& body);

    void Take(std::unique_ptr<engine::WebSocket> socket);
    /// One of the townsfolk has something to say; `Chatter` says it.
    bool IsChatterDue() const;
    void Chatter();
    /// Each frame, and never within a transaction: sends what has been posted, and minds the sockets.
    void Serve();

private:
    struct Guest {
        std::unique_ptr<engine::WebSocket> Socket;
        std::string Id; ///< empty until they have connected
        double Since = 0;
        bool OwesPong = false;
    };
    void Hear(Guest& guest, const json::Value& command);
    bool HasGuests() const;

    Town& _town;
    std::list<Guest> _guests;
    std::optional<std::int64_t> _published;
    double _nextChatter = 0;
};

} // namespace DatingSim
