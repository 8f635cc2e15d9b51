#include "game/dating/net/Servers.h"

#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "game/dating/standin/EmbeddedStandIn.h"

namespace DatingSim {
namespace {

std::string NamedAddress(Server server) {
    const auto& named = SettingsProvider::Get<ServersSettings>();
    // Must keep the order of `enum Server`, whose value is the index.
    const std::string* all[] = {&named.Dating, &named.GeneralChat, &named.RealTime, &named.Push, &named.Time};
    std::string url = *all[static_cast<int>(server)];
    while (url.ends_with('/')) url.pop_back();
    return url;
}

bool IsSafe(const engine::Address& address) { return address.IsLoopback || address.IsEncrypted(); }

} // namespace

REGISTER_SETTINGS(ServersSettings);

void Servers::UseOne(const std::string& url) {
    auto& named = SettingsProvider::Get<ServersSettings>();
    named.Dating = named.GeneralChat = named.RealTime = named.Push = named.Time = url;
    if (!IsSafe(engine::Address(url))) engine::LogWarning("a dating server on another machine must be https");
}

bool Servers::IsEmbedded(Server server) const {
    // The people of the stand-in never turn up beside those of a real server.
    return StandInFolder && NamedAddress(server).empty() &&
           (server == Server::Time || NamedAddress(Server::Dating).empty());
}

std::string Servers::AddressOf(Server server) {
    std::string url = IsEmbedded(server) ? EmbeddedStandIn::Address(*StandInFolder) : NamedAddress(server);
    if (url.empty() || !IsSafe(engine::Address(url))) return {};
    if ((server == Server::RealTime || server == Server::Push) && url.starts_with("http")) url.replace(0, 4, "ws");
    return url;
}

bool Servers::IsReachable(Server server) const {
    if (IsEmbedded(server)) return true;
    const engine::Address address(NamedAddress(server));
    // This machine is reached without a network, so only other addresses depend on the device
    // being online.
    return address.IsLoopback || (address.IsEncrypted() && engine::Single<engine::Device>().IsOnline());
}

std::string Servers::Name() {
    std::string url = NamedAddress(Server::Dating);
    return url.empty() ? StandInName : url;
}

} // namespace DatingSim
