/*
 * Sends requests and pings through Qt and hands each answer to its caller in the Input phase of a
 * later frame. An entry in Requests stands for each call from the moment it is made: Finish or
 * FinishPing takes its Line away when the network is done, and Deliver erases it just before the
 * callback runs. Erasing the entry earlier is all that it takes to silence a request, because
 * every later step looks it up by id and gives up when it is gone.
 */
#include "engine/platform/Http.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/platform/SystemEvents.h"
#include "engine/time/Loop.h"

#include <QDeadlineTimer>
#include <QHostAddress>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTcpSocket>
#include <QThread>
#include <QTimer>
#include <algorithm>
#include <map>

namespace engine {

Address::Address(const std::string& url) {
    // Strict parsing refuses a malformed URL instead of mending it, and all fields then stay
    // empty.
    const QUrl parsed(QString::fromStdString(url), QUrl::StrictMode);
    if (!parsed.isValid()) return;
    Scheme = parsed.scheme().toStdString();
    Host = parsed.host().toStdString();
    Port = parsed.port(IsEncrypted() ? 443 : 80);
    IsLoopback = Host == "localhost" || QHostAddress(parsed.host()).isLoopback();
}

namespace {

constexpr std::int64_t MostBytes = 4 << 20, MostOfADownload = 128 << 20;

// Matches whole or by the ending, in any case: "Authorization" and "X-Access-Token" both count.
bool HoldsSecret(const std::string& header) {
    const QString name = QString::fromStdString(header).toLower();
    return name == "authorization" || name.endsWith("token");
}

} // namespace

struct Http::Inside {
    struct Running {
        QIODevice* Line; ///< none once the answer only waits for its frame
        Answered Done;
        SystemEvents Events;
    };
    QNetworkAccessManager Network;
    std::map<int, Running> Requests;
    int Next = 1;

    ~Inside() {
        while (!Requests.empty()) Drop(Requests.begin()->first);
    }

    // Forgets the callback without calling it. An unknown id, or one already answered, does
    // nothing.
    void Drop(int id) {
        auto request = Requests.find(id);
        if (request == Requests.end()) return;
        QIODevice* line = request->second.Line;
        Requests.erase(request);
        if (line) HangUp(*line);
    }

    static void HangUp(QIODevice& line) {
        // Comes first because abort() emits finished at once, which would lead back into Finish.
        line.disconnect();
        if (auto* reply = qobject_cast<QNetworkReply*>(&line))
            reply->abort();
        else
            line.close();
        // Not deleted at once, as this may run inside a signal of the line itself.
        line.deleteLater();
    }

    // Connection, error and timeout can each arrive here. The first takes Line away, and the
    // others find none and leave.
    void FinishPing(int id, bool reached) {
        auto request = Requests.find(id);
        if (request == Requests.end() || !request->second.Line) return;
        HangUp(*std::exchange(request->second.Line, nullptr));
        Deliver(id, {.Result = reached ? HttpAnswer::Result::Success : HttpAnswer::Result::ConnectionError});
    }

    void Finish(int id) {
        auto request = Requests.find(id);
        if (request == Requests.end()) return;
        // Only replies made by Send are connected to this method, so the cast holds.
        auto* reply = static_cast<QNetworkReply*>(std::exchange(request->second.Line, nullptr));
        HttpAnswer answer;
        answer.Status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        if (reply->isOpen()) answer.Body = reply->readAll().toStdString(); // closed when the time was up
        answer.Error = reply->errorString().toStdString();
        // The status goes first: 404 is a ProtocolError, and so is a 302 that was not followed. A
        // download broken off after a 200 has an error but a low status, and becomes a
        // ConnectionError.
        answer.Result = answer.Status >= 300                       ? HttpAnswer::Result::ProtocolError
                        : reply->error() == QNetworkReply::NoError ? HttpAnswer::Result::Success
                                                                   : HttpAnswer::Result::ConnectionError;
        reply->deleteLater();
        Deliver(id, std::move(answer));
    }

    // Keeps only the id until the frame comes, so a request can still be aborted in between.
    static void Deliver(int id, HttpAnswer answer) {
        Single<Loop>().Next(Phase::Input, [id, answer = std::move(answer)] {
            auto& requests = Single<Http>()._inside->Requests;
            auto answered = requests.find(id);
            if (answered == requests.end()) return; // aborted meanwhile
            Answered done = std::move(answered->second.Done);
            // Erased before the call, so the callback may send or abort requests, and IsBusy no
            // longer counts this one.
            requests.erase(answered);
            if (done) done(answer);
        });
    }
};

Http::Http() {
    SystemEvents::NeedApplication();
    _inside = std::make_unique<Inside>();
}
Http::~Http() = default;

int Http::Send(const HttpRequest& request, Answered answered, Progress progress) {
    QNetworkRequest sent(QUrl(QString::fromStdString(request.Url)));
    for (const auto& [name, value] : request.Headers)
        sent.setRawHeader(QByteArray::fromStdString(name), QByteArray::fromStdString(value));
    // A redirect would hand the token to whichever host it names.
    if (std::ranges::any_of(request.Headers, [](const auto& header) { return HoldsSecret(header.first); }))
        sent.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    // This limit is on silence: it starts anew whenever bytes move. It is the only limit in time
    // for a download; other requests also get the one on the whole time below.
    sent.setTransferTimeout(static_cast<int>(request.TimeoutSeconds * 1000));

    int id = _inside->Next++;
    if (sent.url().host().endsWith(".invalid")) { // no such server will ever answer; no need to wait for that
        // The entry is needed even without a line, or Deliver would take the request for an
        // aborted one.
        _inside->Requests[id] = {nullptr, std::move(answered)};
        Inside::Deliver(id, {.Error = "no server at " + request.Url});
        return id;
    }
    QNetworkReply* reply = _inside->Network.sendCustomRequest(sent, QByteArray::fromStdString(request.Method),
                                                              QByteArray::fromStdString(request.Body));
    _inside->Requests[id] = {reply, std::move(answered)};
    QObject::connect(reply, &QNetworkReply::finished, [this, id] { _inside->Finish(id); });
    auto giveUp = [reply] { reply->abort(); };
    // The reply is the context of the timer, so the timer does nothing once the reply is deleted.
    if (!request.DownloadBytes) QTimer::singleShot(static_cast<int>(request.TimeoutSeconds * 1000), reply, giveUp);
    // An announced size of 200 << 20 is cut to 128 << 20, and a negative one becomes 1.
    const std::int64_t most =
        request.DownloadBytes ? std::clamp<std::int64_t>(request.DownloadBytes, 1, MostOfADownload) : MostBytes;
    QObject::connect(reply, &QNetworkReply::readyRead, [reply, giveUp, most] {
        // Nothing is read before Finish, so the bytes available are all that have come so far.
        if (reply->bytesAvailable() > most) giveUp();
    });
    // What comes faster than we look waits on the line. Until a request has set off, it takes no notice of this.
    auto limit = [reply, most] { reply->setReadBufferSize(2 * most); };
    QMetaObject::invokeMethod(reply, limit, Qt::QueuedConnection);
    QObject::connect(reply, &QNetworkReply::redirected, reply, limit, Qt::QueuedConnection);
    if (progress)
        QObject::connect(reply, &QNetworkReply::downloadProgress, [progress](qint64 received, qint64) {
            Guard("progress of a download", [&] { progress(received); });
        });
    return id;
}

int Http::Ping(const std::string& url, double seconds, std::function<void(bool)> reached) {
    const Address address(url);
    int id = _inside->Next++;
    auto* socket = new QTcpSocket(&_inside->Network);
    // Registered before connecting, so that whichever signal comes first finds its entry.
    _inside->Requests[id] = {socket, [reached = std::move(reached)](const HttpAnswer& answer) {
                                 reached(answer.Result == HttpAnswer::Result::Success);
                             }};
    auto fail = [this, id] { _inside->FinishPing(id, false); };
    QObject::connect(socket, &QTcpSocket::connected, [this, id] { _inside->FinishPing(id, true); });
    QObject::connect(socket, &QTcpSocket::errorOccurred, fail);
    QTimer::singleShot(static_cast<int>(seconds * 1000), socket, fail);
    socket->connectToHost(QString::fromStdString(address.Host), static_cast<quint16>(address.Port));
    return id;
}

// Runs no callbacks of requests: they need a frame, which cannot come while this holds on. So it
// waits only for entries that still have a Line, and IsBusy may well be true afterwards.
void Http::AwaitAnswers(double seconds) {
    auto waits = [this] {
        return std::ranges::any_of(_inside->Requests, [](const auto& request) { return request.second.Line; });
    };
    for (QDeadlineTimer end(static_cast<qint64>(seconds * 1000)); waits() && !end.hasExpired();) {
        SystemEvents::Run();
        // A short sleep in microseconds, so that waiting does not take a whole processor.
        if (waits()) QThread::usleep(50);
    }
}

bool Http::IsBusy() const { return !_inside->Requests.empty(); }

void Http::Abort(int request) { _inside->Drop(request); }

} // namespace engine
