#pragma once

#include "engine/Signal.h"
#include "engine/platform/WebSocket.h"
#include "game/dating/net/Backoff.h"

#include <map>

namespace DatingSim {

using PushData = std::map<std::string, std::string>;

/// The line on which the server tells its news, and by which it knows that the player is online. It outlives scenes.
/// Its first frame is `{"token": ..}`, every later one an object of texts.
class PushClient {
public:
    static constexpr const char* Path = "/push";

    PushClient();
    /// For the present account; a line that is open for it stays.
    void Connect();

    engine::Signal<const std::string&> TokenReceived;
    engine::Signal<const PushData&> MessageReceived;

private:
    void Open();
    void Take(const std::string& frame);

    engine::WebSocket _socket;
    std::string _bearer;
    bool _hasToken = false;
    Backoff _backoff;
};

/// A message that waits for the system of its type.
struct PushNotificationComponent {
    PushData Data;
};
/// Says that this world has such a system.
struct HandledPushComponent {
    std::string Type;
};

} // namespace DatingSim
