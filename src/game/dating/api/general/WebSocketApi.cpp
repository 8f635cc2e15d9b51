/*
 * Keeps a live connection to the public room. Connect starts an attempt, which asks for a token,
 * opens the socket and sends that token as the first command. Take sorts each incoming line into
 * ping, welcome or news. A failed token request and a closed socket both end in Closed, where the
 * close code decides whether another attempt is scheduled.
 */
#include "game/dating/api/general/WebSocketApi.h"

#include "game/dating/api/general/GeneralChatApi.h"

namespace DatingSim {

WebSocketApi::WebSocketApi() {
    _socket.OnOpen = [this] {
        _socket.Send(R"({"id":1,"connect":{"token":)" + json::Write(_socketToken) + R"(,"name":"js"}})");
    };
    _socket.OnMessage = [this](const std::string& frame) {
        for (const json::Value& line : SplitFrame(frame))
            if (!line.IsNull()) Take(line);
    };
    _socket.OnClose = [this](int code) { Closed(code); };
}

void WebSocketApi::Connect() {
    if (!std::exchange(_isWanted, true)) Attempt();
}

void WebSocketApi::Attempt() {
    const std::string address = Servers::Instance().AddressOf(Server::RealTime);
    // Without an address this counts as a normal goodbye, so nothing is retried and a later
    // Connect may try again.
    if (address.empty()) return Closed(engine::WebSocket::Normal);
    GeneralChatApi::ConnectToChat()
        .For(_life)
        .DoOnError([this](const std::string&) { Closed(engine::WebSocket::Broken); })
        .DoOnCompleteAndSend([this, address](const RoomAccess& access) {
            _socketToken = access.Token;
            _socket.Open(address + Endpoints::RoomSocket);
        });
}

void WebSocketApi::Closed(int code) {
    // Pings stay unanswered until the next welcome asks for pongs again.
    _answersPings = false;
    _isWanted = code != engine::WebSocket::Normal;
    if (_isWanted) _backoff.Later([this] { Attempt(); });
    OnClose(code);
}

void WebSocketApi::Take(const json::Value& line) {
    if (line.Names.empty()) {
        if (_answersPings) _socket.Send("{}");
    } else if (const json::Value* welcome = line.Find("connect")) {
        const json::Value* pong = welcome->Find("pong");
        _answersPings = pong && pong->Bool;
        _backoff.Reset();
        OnOpen();
    } else {
        SocketMessageData news;
        try {
            json::ReadInto(line, reflect::TypeOf<SocketMessageData>(), &news, json::Form::Plain, "socket");
        } catch (const json::Error&) {
            return;
        }
        // Replies that carry no publication end here without reaching OnMessage.
        if (!news.Push.Pub) return;
        const auto& data = news.Push.Pub->Data;
        OnMessage({data.MessageId, news.Push.Channel, data.UserId, data.Message, std::to_string(data.Timestamp)});
    }
}

} // namespace DatingSim
