#pragma once

#include "game/core/SettingsProvider.h"

namespace DatingSim {

/// The addresses of the servers, without a path. Anything but this machine must be https or wss.
struct ServersSettings : Settings::Base {
    FIELDS(ServersSettings, Dating, GeneralChat, RealTime, Push, Time, ChatBundleId)
    std::string Dating, GeneralChat, RealTime, Push, Time;
    std::string ChatBundleId; ///< the name by which the room's server knows this app
};

enum class Server { Dating, GeneralChat, RealTime, Push, Time };

/// Finds the servers. Where the settings name no dating or time server the stand-in serves, if the program has one.
class Servers {
public:
    static constexpr const char* StandInName = "stand-in";

    static Servers& Instance() { return engine::Single<Servers>(); }
    /// Where the stand-in keeps its data: empty for in memory, none for no stand-in. It starts with the first request.
    std::optional<std::string> StandInFolder;
    /// One server for everything.
    static void UseOne(const std::string& url);

    /// Empty when it is not available.
    std::string AddressOf(Server server);
    /// There is a way to it; whether it answers is open.
    bool IsReachable(Server server) const;
    /// The stand-in serves, which takes its time from this machine.
    bool IsEmbedded(Server server) const;
    /// Of the dating server, the same at every start: accounts are kept under it.
    static std::string Name();
};

} // namespace DatingSim
