/*
 * Joins the account's token, the connection checks and the request senders. The token is kept
 * among the secrets under a key made from the dating server's name, so naming another server also
 * changes the account. One sender serves the room's server and one the others; a change of scene
 * clears both.
 */
#include "game/dating/net/Network.h"

#include "engine/platform/Secrets.h"
#include "engine/time/Routine.h"

namespace DatingSim {
namespace {

struct Senders {
    NetworkSender Dating, GeneralChat;
    engine::Signal<> NoConnection;
};

// Runs the pings one after the other, each awaited frame by frame. With three of the four reached
// the callback gets true, with two it gets false. An owner who goes meanwhile ends the loop before
// its next pass and is not called.
engine::Routine PingAndTell(engine::Owner owner, std::function<void(bool)> callback) {
    constexpr int Passes = 4, Needed = 3;
    constexpr double PingSeconds = 2, Pause = 0.08;
    int reached = 0;
    for (int pass = 0; pass < Passes && owner.Alive(); ++pass) {
        // Shared with `note`, so an answer that comes after this routine has gone still has a
        // place to be written.
        auto answer = std::make_shared<std::optional<bool>>();
        auto note = [answer](bool there) { *answer = there; };
        engine::Single<engine::Http>().Ping(Servers::Instance().AddressOf(Server::Dating), PingSeconds, note);
        while (!answer->has_value()) co_await engine::NextFrame();
        reached += **answer;
        co_await engine::RealSeconds(Pause);
    }
    if (owner.Alive()) callback(reached >= Needed);
}

} // namespace

std::string Network::SecretKey(const char* name) { return Servers::Name() + " " + name; }

std::string Network::Token() { return engine::Single<engine::Secrets>().Get(SecretKey("token")).value_or(""); }

void Network::SetToken(const std::string& value) { engine::Single<engine::Secrets>().Set(SecretKey("token"), value); }

bool Network::IsConnected() {
    return Servers::Instance().IsReachable(Server::Dating) &&
           engine::Single<engine::Secrets>().Status() != engine::Secrets::State::Locked;
}

void Network::CheckConnection(engine::Owner owner, std::function<void(bool)> callback) {
    if (!IsConnected()) return callback(false);
    engine::Start(PingAndTell(std::move(owner), std::move(callback)));
}

void Network::DoWithServerTime(engine::Owner owner, std::function<void(Time)> action,
                               std::function<void()> onErrorAction) {
    auto fail = [onErrorAction] {
        if (onErrorAction) onErrorAction();
    };
    Prepare(Endpoints::ServerTime)
        .For(std::move(owner))
        .DoOnError([fail](const std::string&) { fail(); })
        .DoOnCompleteAndSend([action, fail](const std::optional<IntData>& seconds) {
            // A reply without a number counts as an error, though the request itself succeeded.
            seconds ? action(ToDateTime(seconds->Data)) : fail();
        });
}

engine::Signal<>& Network::NoConnection() { return engine::Single<Senders>().NoConnection; }

NetworkSender& Network::SenderOf(Server server) {
    auto& senders = engine::Single<Senders>();
    return server == Server::GeneralChat ? senders.GeneralChat : senders.Dating;
}

void Network::OnSceneChanged() {
    if (!engine::Runtime::Current().Has<Senders>()) return;
    SenderOf(Server::Dating).Clear();
    SenderOf(Server::GeneralChat).Clear();
}

bool Network::IsPosting() { return SenderOf(Server::Dating).IsPosting() || SenderOf(Server::GeneralChat).IsPosting(); }

} // namespace DatingSim
