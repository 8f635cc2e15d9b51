#include "engine/platform/SystemEvents.h"

#include "engine/Runtime.h"
#include "engine/time/Loop.h"

#include <QCoreApplication>
#include <QThread>

namespace engine {
namespace {

struct EventPump {
    std::shared_ptr<char> Holders = std::make_shared<char>();
    Subscription Frames = Single<Loop>().Each(Phase::Input, [this] {
        if (Holders.use_count() > 1) SystemEvents::Run();
    });
};

} // namespace

SystemEvents::SystemEvents() : _hold(Single<EventPump>().Holders) { NeedApplication(); }

void SystemEvents::NeedApplication() {
    static int count = 1;
    static char name[] = "life", *arguments[] = {name, nullptr};
    if (!QCoreApplication::instance()) new QCoreApplication(count, arguments);
}

void SystemEvents::Run() {
    if (!QCoreApplication::instance() || QThread::currentThread()->loopLevel() > 0) return;
    // In the order of a real event loop: first goes what the frame has let go.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
}

} // namespace engine
