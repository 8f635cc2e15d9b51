/*
 * Hands out a shared answer that is filled in later, with the time server's time or the device's
 * own clock.
 */
#include "game/meta/daily_rewards/TimeService.h"

#include "engine/platform/Http.h"
#include "engine/time/Loop.h"
#include "game/dating/net/Network.h"
#include "game/dating/net/Servers.h"

namespace {

// No name at all and a loopback address both count as not remote.
bool IsTimeRemote() {
    const std::string& named = SettingsProvider::Get<DatingSim::ServersSettings>().Time;
    return !named.empty() && !engine::Address(named).IsLoopback;
}

} // namespace

std::shared_ptr<const TimeService::Answer> TimeService::Ask() {
    using namespace DatingSim;
    auto answer = std::make_shared<Answer>();
    // Remoteness is settled here, at the call. A remote server's failure leaves the time empty
    // instead of falling back on the device.
    auto fail = [answer, remote = IsTimeRemote()] {
        *answer = {true, remote ? std::nullopt : std::optional(UtcNow())};
    };
    auto& servers = Servers::Instance();
    // Queued rather than filled at once, so this path also answers after the caller holds the
    // pointer.
    if (!IsReachable() || servers.IsEmbedded(Server::Time) || servers.AddressOf(Server::Time).empty())
        engine::Single<engine::Loop>().Next(engine::Phase::Input, fail);
    else
        Network::DoWithServerTime(
            engine::Owner::Process(),
            [answer](Time time) {
                *answer = {true, time};
            },
            fail);
    return answer;
}

bool TimeService::IsReachable() {
    return !IsTimeRemote() || DatingSim::Servers::Instance().IsReachable(DatingSim::Server::Time);
}
