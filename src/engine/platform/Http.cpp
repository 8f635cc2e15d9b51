#include "engine/platform/Http.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"

#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QThread>
#include <map>

namespace engine {

namespace {
/// Tests and tools come here without a window, but the network needs an application.
void NeedApplication() {
    static int count = 1;
    static char name[] = "life", *arguments[] = {name, nullptr};
    if (!QCoreApplication::instance()) new QCoreApplication(count, arguments);
}
} // namespace

struct Http::Inside {
    struct Running {
        QNetworkReply* Reply;
        Answered Done;
    };
    QNetworkAccessManager Network;
    std::map<int, Running> Requests;
    int Next = 1;
    int Token;

    Inside() {
        Token = Single<Loop>().Each(Phase::Input, [this] {
            // Where no window runs Qt's events, the frames do.
            if (!Requests.empty() && QThread::currentThread()->loopLevel() == 0) QCoreApplication::processEvents();
        });
    }
    ~Inside() {
        Single<Loop>().Forget(Token);
        while (!Requests.empty()) Drop(Requests.begin()->first);
    }

    void Drop(int id) {
        auto request = Requests.find(id);
        if (request == Requests.end()) return;
        QNetworkReply* reply = request->second.Reply;
        Requests.erase(request);
        if (!reply) return;
        reply->disconnect();
        reply->abort();
        reply->deleteLater();
    }

    void Finish(int id) {
        auto request = Requests.find(id);
        if (request == Requests.end()) return;
        QNetworkReply* reply = std::exchange(request->second.Reply, nullptr);
        HttpAnswer answer;
        answer.Status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        if (reply->isOpen()) answer.Body = reply->readAll().toStdString(); // closed when the time was up
        answer.Error = reply->errorString().toStdString();
        answer.Result = answer.Status >= 300                       ? HttpAnswer::Result::ProtocolError
                        : reply->error() == QNetworkReply::NoError ? HttpAnswer::Result::Success
                                                                   : HttpAnswer::Result::ConnectionError;
        reply->deleteLater();
        Deliver(id, std::move(answer));
    }

    static void Deliver(int id, HttpAnswer answer) {
        Single<Loop>().Next(Phase::Input, [id, answer = std::move(answer)] {
            auto& requests = Single<Http>()._inside->Requests;
            auto answered = requests.find(id);
            if (answered == requests.end()) return; // aborted meanwhile
            Answered done = std::move(answered->second.Done);
            requests.erase(answered);
            if (done) done(answer);
        });
    }
};

Http::Http() {
    NeedApplication();
    _inside = std::make_unique<Inside>();
}
Http::~Http() = default;

int Http::Send(const HttpRequest& request, Answered answered, Progress progress) {
    QNetworkRequest sent(QUrl(QString::fromStdString(request.Url)));
    for (const auto& [name, value] : request.Headers)
        sent.setRawHeader(QByteArray::fromStdString(name), QByteArray::fromStdString(value));
    // A redirect would hand the token to whichever host it names.
    if (sent.hasRawHeader("Authorization"))
        sent.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    sent.setTransferTimeout(static_cast<int>(request.TimeoutSeconds * 1000));

    int id = _inside->Next++;
    if (sent.url().host().endsWith(".invalid")) { // no such server will ever answer; no need to wait for that
        _inside->Requests[id] = {nullptr, std::move(answered)};
        Inside::Deliver(id, {.Error = "no server at " + request.Url});
        return id;
    }
    QNetworkReply* reply = _inside->Network.sendCustomRequest(sent, QByteArray::fromStdString(request.Method),
                                                              QByteArray::fromStdString(request.Body));
    _inside->Requests[id] = {reply, std::move(answered)};
    QObject::connect(reply, &QNetworkReply::finished, [this, id] { _inside->Finish(id); });
    if (progress)
        QObject::connect(reply, &QNetworkReply::downloadProgress, [progress](qint64 received, qint64) {
            Guard("progress of a download", [&] { progress(received); });
        });
    return id;
}

void Http::Abort(int request) { _inside->Drop(request); }

} // namespace engine
