/*
 * Keeps one socket open for the logged-in account and passes its frames on as signals. The system
 * below opens the line, sends received push tokens on through the API and posts messages as
 * components into its world. The client is shared, while the subscriptions belong to the system.
 */
#include "game/dating/push/PushClient.h"

#include "engine/ecs/Catalog.h"
#include "game/dating/api/PushAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Network.h"

namespace DatingSim {

PushClient::PushClient() {
    _socket.OnMessage = [this](const std::string& frame) { Take(frame); };
    _socket.OnClose = [this](int code) {
        // A normal close is final. After another one the waits are 0.06, 0.12, 0.24 seconds and so
        // on, up to 20.
        if (code != engine::WebSocket::Normal) _backoff.Later([this] { Open(); });
    };
}

void PushClient::Connect() {
    if (_socket.Status() != engine::WebSocket::State::Closed && _bearer == Network::Token()) return;
    _backoff.Reset();
    Open();
}

void PushClient::Open() {
    const std::string address = Servers::Instance().AddressOf(Server::Push);
    // Kept for `Connect`, which opens the line again when the account's token has changed since.
    _bearer = Network::Token();
    _hasToken = false;
    if (!address.empty() && !_bearer.empty()) _socket.Open(address + Path, {{"Authorization", _bearer}});
}

void PushClient::Take(const std::string& frame) {
    PushData data;
    try {
        json::Read(frame, data);
    } catch (const json::Error&) {
        return;
    }
    // The first readable frame goes on to the token below, later ones are messages. The delay is
    // reset there and not on opening, so a line that drops before its first frame is retried later
    // and later.
    if (std::exchange(_hasToken, true)) return MessageReceived(data);
    _backoff.Reset();
    if (!data["token"].empty()) TokenReceived(data["token"]);
}

namespace {

/// Opens the line once the player is logged in, and brings what comes into this world.
class BackendPushMessagingSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<PlayerComponent, InitializedComponent>> _initialized{this};
    ecs::Filter<ecs::Inc<HandledPushComponent>> _handled{this};
    engine::Subscription _tokens, _messages;

public:
    void Run() override {
        if (_initialized.Empty()) return;
        if (PushAPI::HasPushToken()) PushAPI::SetPushTokenRequest(PushAPI::PushToken()).Send();
        auto& client = engine::Single<PushClient>();
        client.Connect();
        if (_messages) return;
        _tokens = client.TokenReceived.Subscribe(
            [](const std::string& token) { PushAPI::SetPushTokenRequest(token).Send(); });
        _messages = client.MessageReceived.Subscribe([this](const PushData& data) { OnMessage(data); });
        EventSystem::Subscribe<DatingSim_ConnectionRestoredEvent>(this,
                                                                  [](auto) { engine::Single<PushClient>().Connect(); });
    }

private:
    void OnMessage(const PushData& data) {
        auto type = data.find("type");
        // One component is posted for each handler of that type; a message without a `type`, or
        // with one that nobody handles, is dropped.
        for (ecs::Entity handler : _handled)
            if (type != data.end() && handler.At<HandledPushComponent>().Type == type->second)
                Home().Post(PushNotificationComponent{data});
    }
};
REGISTER_SYSTEM(BackendPushMessagingSystem);

} // namespace
} // namespace DatingSim
