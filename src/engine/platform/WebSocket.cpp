/*
 * Carries texts over a `QWebSocket` and reports to the callbacks in the input phase of the loop.
 * Each connection is a `Line`, whose handlers for Qt's signals queue their news through `Tell`
 * instead of calling out. The queue holds the `Line` weakly, so replacing or dropping it silences
 * what is still waiting. `State` therefore follows Qt's own state with a delay, and `Over` covers
 * the gap at the end.
 */
#include "engine/platform/WebSocket.h"

#include "engine/Runtime.h"
#include "engine/platform/SystemEvents.h"
#include "engine/time/Loop.h"

#include <QTimer>
#include <QWebSocket>

namespace engine {

/// One connection. Its end lets go of it for the next one, and with it of all that it had still to tell.
struct WebSocket::Line : std::enable_shared_from_this<Line> {
    static constexpr quint64 LargestMessage = 1 << 20;
    static constexpr int MillisecondsToConnect = 35'000;

    SystemEvents Events;
    WebSocket& End;
    QWebSocket* Socket = nullptr;
    WebSocket::State State;
    bool ClosingFrame = false, Over = false;

    Line(WebSocket& end, WebSocket::State state) : End(end), State(state) {}
    ~Line() {
        // Comes first, because `close` emits signals that would reach a `Line` half destroyed.
        // `Follow` must have set the socket by now. `deleteLater` allows this to run while the
        // socket is still emitting.
        Socket->disconnect();
        if (State == WebSocket::State::Open) Socket->close();
        Socket->deleteLater();
    }

    void Tell(std::function<void(Line&)> news) {
        Single<Loop>().Next(Phase::Input, [line = weak_from_this(), news = std::move(news)] {
            // `alive` also holds the `Line` while a callback opens another connection or destroys
            // the `WebSocket`.
            if (auto alive = line.lock()) news(*alive);
        });
    }

    /// Qt calls a socket that just broke "closed normally", which tells a client not to come back.
    void Finish() {
        // An error and a disconnection can both report the same end; the first one counts.
        if (std::exchange(Over, true)) return;
        Tell([code = ClosingFrame ? static_cast<int>(Socket->closeCode()) : Broken](Line& line) {
            line.State = WebSocket::State::Closed;
            // Called through a copy, so the callback may replace itself or destroy its owner.
            if (auto closed = line.End.OnClose) closed(code);
        });
    }

    void Follow(QWebSocket* socket) {
        Socket = socket;
        socket->setMaxAllowedIncomingMessageSize(LargestMessage);
        socket->setMaxAllowedIncomingFrameSize(LargestMessage);
        QObject::connect(socket, &QWebSocket::connected, [this] {
            Tell([](Line& line) {
                line.State = WebSocket::State::Open;
                if (auto opened = line.End.OnOpen) opened();
            });
        });
        auto received = [this](const QByteArray& bytes) {
            Tell([text = bytes.toStdString()](Line& line) {
                if (auto heard = line.End.OnMessage) heard(text);
            });
        };
        QObject::connect(socket, &QWebSocket::binaryMessageReceived, received);
        QObject::connect(socket, &QWebSocket::textMessageReceived,
                         [received](const QString& text) { received(text.toUtf8()); });
        // An attempt that never connected has no closing frame. `State` may still say `Connecting`
        // when Qt has already connected, so the socket is asked as well.
        QObject::connect(socket, &QWebSocket::aboutToClose,
                         [this] { ClosingFrame = State != WebSocket::State::Connecting || Socket->isValid(); });
        QObject::connect(socket, &QWebSocket::disconnected, [this] { Finish(); });
        QObject::connect(socket, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error), [this] { Finish(); });
    }
};

WebSocket::WebSocket() = default;

WebSocket::WebSocket(std::unique_ptr<QWebSocket> accepted) : _line(std::make_shared<Line>(*this, State::Open)) {
    _line->Follow(accepted.release());
}

WebSocket::~WebSocket() = default;

void WebSocket::Open(const std::string& url, const Headers& headers) {
    _line = std::make_shared<Line>(*this, State::Connecting);
    _line->Follow(new QWebSocket);
    QNetworkRequest request(QUrl(QString::fromStdString(url)));
    for (const auto& [name, value] : headers)
        request.setRawHeader(QByteArray::fromStdString(name), QByteArray::fromStdString(value));
    // Ends an attempt that takes too long; with no closing frame seen, `OnClose` gets `Broken`.
    // The timer is bound to the socket and goes with it.
    QTimer::singleShot(Line::MillisecondsToConnect, _line->Socket, [line = std::weak_ptr(_line)] {
        if (auto alive = line.lock(); alive && alive->State == State::Connecting) alive->Finish();
    });
    _line->Socket->open(request);
}

void WebSocket::Send(const std::string& text) {
    // `Over` is set as soon as Qt reports the end, while `State` stays `Open` until that is told.
    if (Status() != State::Open || _line->Over) return;
    _line->Socket->sendTextMessage(QString::fromStdString(text));
    _line->Socket->flush();
}

void WebSocket::Close(int code) {
    // Giving up an attempt drops the `Line`, so `OnClose` is not called. An open connection goes
    // on to `Closing` and tells its end later through `Finish`.
    if (Status() == State::Connecting) _line.reset();
    if (Status() != State::Open) return;
    _line->State = State::Closing;
    _line->Socket->close(static_cast<QWebSocketProtocol::CloseCode>(code));
}

WebSocket::State WebSocket::Status() const { return _line ? _line->State : State::Closed; }

} // namespace engine
