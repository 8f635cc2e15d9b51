/*
 * Sends notifications over D-Bus and reports a click with the payload that belongs to it. Show
 * does not wait: the answer brings the id under which the payload is kept, and the ActionInvoked
 * signal later looks that id up. The connection is opened at first use and belongs to this object
 * alone.
 */
#include "window/DesktopNotifier.h"

#include "engine/Log.h"

#include <QCoreApplication>
#include <QDBusConnection>
#include <QDBusConnectionInterface>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <QUuid>

#include <map>

namespace {

// The service's name on the bus is also the name of its interface, so Service is passed for both.
const QString Service = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";

class BusNotifier : public QObject, public engine::Notifier {
    Q_OBJECT

public:
    explicit BusNotifier(QString address) : _address(std::move(address)) {}
    ~BusNotifier() override {
        if (!_bus) return;
        CloseAll(); // nobody would hear the click
        // Must come after CloseAll, which still sends over this bus. Qt keeps connections by name,
        // so dropping _bus alone would leave it registered.
        QDBusConnection::disconnectFromBus(_name);
    }

    bool IsAvailable() override {
        QDBusConnectionInterface* names = Bus().interface();
        // There is no interface without a connection. A service that is not running yet counts
        // too, if the bus can start it.
        return names &&
               (names->isServiceRegistered(Service) || names->activatableServiceNames().value().contains(Service));
    }

    void Show(const std::string& title, const std::string& body, const std::string& payload) override {
        QDBusMessage call = QDBusMessage::createMethodCall(Service, Path, Service, "Notify");
        const QString heading = QString::fromStdString(title);
        // Order and types are fixed by the Notify call: 0u replaces no earlier notification, -1
        // leaves the duration to the desktop. The body may hold markup there, so it is escaped.
        // "default" is the action of a click on the notification itself.
        call << QCoreApplication::applicationName() << 0u << QString("applications-games") << heading
             << QString::fromStdString(body).toHtmlEscaped() << QStringList{"default", heading} << QVariantMap() << -1;
        // As a child of this object the watcher goes with it, and a late answer then calls
        // nothing.
        auto* answer = new QDBusPendingCallWatcher(Bus().asyncCall(call), this);
        connect(answer, &QDBusPendingCallWatcher::finished, this, [this, answer, payload] {
            // A failed call brings no id, and nothing is remembered.
            if (QDBusPendingReply<uint> id = *answer; id.isValid()) {
                _payloads[id] = payload;
                _open.push_back(id);
            }
            answer->deleteLater();
        });
    }

    // The list is emptied before sending, so a second call closes nothing twice.
    void CloseAll() override {
        // The payloads stay: the focus that a click brings may come before the click itself.
        for (uint id : std::exchange(_open, {}))
            Bus().send(QDBusMessage::createMethodCall(Service, Path, Service, "CloseNotification") << id);
    }

private Q_SLOTS:
    /// Every program hears of every click.
    void OnActionInvoked(uint id, const QString&) {
        // Ids of other programs are not in the map and give an empty handle. Taking the entry out
        // lets each notification report one click at most.
        if (auto ours = _payloads.extract(id)) engine::Guard("notification", [&] { Clicked(ours.mapped()); });
    }

private:
    QDBusConnection& Bus() {
        if (_bus) return *_bus;
        _bus = _address.isEmpty() ? QDBusConnection::connectToBus(QDBusConnection::SessionBus, _name)
                                  : QDBusConnection::connectToBus(_address, _name);
        _bus->connect(Service, Path, Service, "ActionInvoked", this, SLOT(OnActionInvoked(uint, QString)));
        return *_bus;
    }

    // Qt returns the existing connection for a name it knows, so a random one keeps two notifiers
    // apart.
    const QString _address, _name = QUuid::createUuid().toString();
    std::optional<QDBusConnection> _bus;
    std::map<uint, std::string> _payloads;
    std::vector<uint> _open;
};

} // namespace

std::shared_ptr<engine::Notifier> DesktopNotifier(const std::string& busAddress) {
    return std::make_shared<BusNotifier>(QString::fromStdString(busAddress));
}

#include "DesktopNotifier.moc"
