#pragma once

#include "engine/Signal.h"
#include "game/dating/model/Time.h"
#include "game/dating/net/Endpoint.h"

namespace DatingSim {

struct IntData {
    KEYED_FIELDS(IntData, (Data, "data"))
    std::int64_t Data = 0;
};

namespace Endpoints {
inline constexpr Endpoint<NoBody, std::optional<IntData>> ServerTime{
    {"GET", "/time", RequestGroups::DefaultQueue, Server::Time}};
}

/// The way to the servers.
class Network {
public:
    /// Of the account on the present dating server; empty without one.
    static std::string Token();
    static void SetToken(const std::string& value);
    /// The name under which a secret of the present dating server is kept.
    static std::string SecretKey(const char* name);

    /// There is a way to the dating server, and the account is not locked away.
    static bool IsConnected();
    /// Tries four times to reach the dating server; three are enough.
    static void CheckConnection(engine::Owner owner, std::function<void(bool)> callback);
    /// Exactly one of the two is called, never within this call, unless the owner or the scene goes first.
    static void DoWithServerTime(engine::Owner owner, std::function<void(Time)> action,
                                 std::function<void()> onErrorAction);
    /// A request was prepared while there is no way to its server.
    static engine::Signal<>& NoConnection();

    static NetworkSender& SenderOf(Server server);
    /// What a scene has left waiting is cancelled.
    static void OnSceneChanged();
    /// Something is on its way that a change of scene would lose.
    static bool IsPosting();
};

} // namespace DatingSim
