/*
 * Serves HTTP and WebSocket on one local port by means of Qt. BoundedListener accepts connections
 * and limits their number and the bytes of an unanswered request. Inside turns each whole request
 * into a plain Request and asks OnRequest or OnUpgrade. When an upgrade is granted, its request is
 * kept in _upgrades until Qt delivers the socket, and then both go to OnSocket.
 */
#include "engine/platform/HttpServer.h"

#include "engine/Log.h"
#include "engine/platform/SystemEvents.h"

#include <QAbstractHttpServer>
#include <QHttpServerRequest>
#include <QHttpServerResponder>
#include <QMetaEnum>
#include <QTcpServer>
#include <QTcpSocket>
#include <stdexcept>

namespace engine {
namespace {

// A property on each socket: the bytes that have come since its last whole request.
constexpr const char* Unanswered = "unanswered";

/// Some programs open one connection after the other, and each takes a file of ours.
constexpr int ConnectionsAtMost = 64;

/// Qt keeps a request until it is whole, however long it gets.
class BoundedListener : public QTcpServer {
    /// Goes with its socket, whoever owns that by then.
    struct Counted : QObject {
        // As a child of the socket it is deleted along with it, which lowers the count. The count
        // is shared, as a socket that became a WebSocket may outlive the listener.
        Counted(QObject* socket, std::shared_ptr<int> open) : QObject(socket), Open(std::move(open)) { ++*Open; }
        ~Counted() override { --*Open; }
        std::shared_ptr<int> Open;
    };
    std::shared_ptr<int> _open = std::make_shared<int>(0);

public:
    explicit BoundedListener(qint64 bytesAtMost) : _bytesAtMost(bytesAtMost) {}

private:
    void incomingConnection(qintptr descriptor) override {
        auto* socket = new QTcpSocket(this);
        socket->setSocketDescriptor(descriptor);
        // The socket already owns the descriptor, so deleting it also closes the connection.
        if (*_open >= ConnectionsAtMost) return delete socket;
        new Counted(socket, _open);
        socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
        // An upgrade ends this, with every other connection to the signal.
        connect(socket, &QTcpSocket::readyRead, socket, [this, socket] {
            // This slot is connected before the server gets the socket, so it sees new bytes
            // before they are read. With a limit of 1000, portions of 400 that are read each time
            // add up to 400, 800 and 1200, and the third ends the connection.
            const qint64 bytes = socket->property(Unanswered).toLongLong() + socket->bytesAvailable();
            socket->setProperty(Unanswered, bytes);
            // Queued, because the server's own slot for this signal is still to run.
            if (bytes > _bytesAtMost) QMetaObject::invokeMethod(socket, &QTcpSocket::abort, Qt::QueuedConnection);
        });
        addPendingConnection(socket);
    }
    qint64 _bytesAtMost;
};

HttpServer::Request Plain(const QHttpServerRequest& sent) {
    HttpServer::Request request;
    const auto methods = QMetaEnum::fromType<QHttpServerRequest::Method>();
    // Qt's key "Get" becomes "GET".
    request.Method = QByteArray(methods.valueToKey(static_cast<int>(sent.method()))).toUpper().toStdString();
    request.Path = sent.url().path().toStdString();
    request.Body = sent.body().toStdString();
    for (const auto& [name, value] : sent.headers())
        request.Headers[name.toLower().toStdString()] = value.toStdString();
    return request;
}

} // namespace

// Names are stored in small letters, so `name` has to be given that way.
std::string HttpServer::Request::Header(const std::string& name) const {
    auto found = Headers.find(name);
    return found == Headers.end() ? std::string() : found->second;
}

class HttpServer::Inside : SystemEvents, public QAbstractHttpServer {
public:
    Inside(HttpServer& server, int port, std::size_t bytesAtMost) : _server(server) {
        auto listener = std::make_unique<BoundedListener>(static_cast<qint64>(bytesAtMost));
        if (!listener->listen(QHostAddress::LocalHost, static_cast<quint16>(port)))
            throw std::runtime_error("port " + std::to_string(port) + ": " + listener->errorString().toStdString());
        // From here on Qt owns the listener, which has to be listening by then.
        bind(listener.release());
        connect(this, &QAbstractHttpServer::newWebSocketConnection, [this] {
            while (auto socket = nextPendingWebSocketConnection()) Take(std::move(socket));
        });
    }

private:
    bool handleRequest(const QHttpServerRequest& sent, QTcpSocket* socket) override {
        // The request is whole, so the count starts again for the next one on this connection.
        socket->setProperty(Unanswered, 0);
        const Request request = Plain(sent);
        const bool upgrade = sent.value("upgrade").compare("websocket", Qt::CaseInsensitive) == 0;
        // Stays 500 unless the handler returns an answer.
        Answer answer{500};
        Guard("answer of a server", [&] { answer = (upgrade ? _server.OnUpgrade : _server.OnRequest)(request); });
        if (upgrade && answer.Status == 200) {
            // The WebSocket comes later and without its request; the port of the other side is
            // what links the two.
            _upgrades[socket->peerPort()] = request;
            return true;
        }
        makeResponder(sent, socket)
            .write(QByteArray::fromStdString(answer.Json), "application/json",
                   static_cast<QHttpServerResponder::StatusCode>(answer.Status));
        // False for a refused upgrade keeps Qt from opening the socket. Qt then calls
        // missingHandler, which is empty because the answer has been written already.
        return !upgrade;
    }
    void missingHandler(const QHttpServerRequest&, QTcpSocket*) override {}

    void Take(std::unique_ptr<QWebSocket> socket) {
        // Taking the entry out frees the port number for a later connection. A socket without an
        // entry is closed by its owner going out of scope.
        auto request = _upgrades.extract(socket->peerPort());
        if (!request) return;
        // The unique_ptr has to be the sole owner; a Qt parent would delete the socket as well.
        socket->setParent(nullptr);
        Guard("socket of a server",
              [&] { _server.OnSocket(request.mapped(), std::make_unique<WebSocket>(std::move(socket))); });
    }

    HttpServer& _server;
    std::map<quint16, Request> _upgrades; ///< by the port they came from
};

HttpServer::HttpServer(int port, std::size_t bytesAtMost)
    : _inside(std::make_unique<Inside>(*this, port, bytesAtMost)) {}
HttpServer::~HttpServer() = default;

// With port 0 this is how to learn which one the system chose.
int HttpServer::Port() const { return _inside->serverPorts().first(); }

} // namespace engine
