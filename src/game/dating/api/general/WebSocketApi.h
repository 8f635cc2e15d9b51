#pragma once

#include "engine/Signal.h"
#include "engine/platform/WebSocket.h"
#include "game/dating/api/general/RoomRecords.h"
#include "game/dating/net/Backoff.h"

namespace DatingSim {

/// The live lines of the public room. Once connected it comes back by itself, unless the server said goodbye.
class WebSocketApi {
public:
    WebSocketApi();

    /// Gets a token and opens the socket with it. Does nothing while it is open or trying.
    void Connect();
    engine::WebSocket::State State() const { return _socket.Status(); }

    /// The server has let the player in; history and members can be asked for.
    engine::Signal<> OnOpen;
    engine::Signal<const GeneralMessageData&> OnMessage;
    /// Also for an attempt that failed.
    engine::Signal<int> OnClose;

private:
    void Attempt();
    void Closed(int code);
    void Take(const json::Value& line);

    engine::WebSocket _socket;
    std::string _socketToken;
    bool _isWanted = false, _answersPings = false;
    Backoff _backoff;
    engine::Lifetime _life;
};

} // namespace DatingSim
