/*
 * Tests notifications from the schedule to the click and back into the game, over a real D-Bus.
 * FakeDesktop starts a private bus and answers as the notification service there, and SampleLife
 * runs a game whose DesktopNotifier is given that address. ClicksAfter moves the clock on, clicks
 * and returns the focus, after which a test looks at the money or the open popup. The desktop is
 * created before the game, so it also outlives it.
 */
#include "window/DesktopNotifier.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Loop.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/model/money/BankAccount.h"
#include "game/save/SavedLocale.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/samples/SampleLife.h"

#include <QCoreApplication>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusVirtualObject>
#include <QDeadlineTimer>
#include <QProcess>
#include <gtest/gtest.h>
#include <mutex>

namespace {

/// The notification service of a desktop, on a bus of its own.
class FakeDesktop : public QDBusVirtualObject {
public:
    FakeDesktop() {
        // The daemon prints its address once it is up, so the read has to wait for it, and
        // trimmed() takes off the line break. The object is registered before the name, so whoever
        // finds the service also finds the object behind it.
        _daemon.start("dbus-daemon", {"--session", "--nofork", "--print-address"});
        _daemon.waitForReadyRead();
        Address = _daemon.readLine().trimmed();
        QDBusConnection bus = QDBusConnection::connectToBus(Address, "desktop");
        bus.registerVirtualObject(Path, this);
        bus.registerService(Name);
    }
    ~FakeDesktop() override {
        QDBusConnection("desktop").unregisterObject(Path);
        // The connection is closed while the daemon still runs. Waiting for its end matters too,
        // as QProcess would otherwise be destroyed with a live process.
        QDBusConnection::disconnectFromBus("desktop");
        _daemon.terminate();
        _daemon.waitForFinished();
    }
    /// Nothing happens when it shows none that says this.
    void Click(const QString& body) const {
        const std::scoped_lock lock(_mutex);
        // Ids start at 1, so the position has 1 added: the third text has index 2 and id 3. A text
        // not found gives -1 + 1 = 0, which skips the signal. Of two equal texts the first is
        // clicked.
        if (const auto id = static_cast<uint>(_shown.indexOf(body) + 1))
            QDBusConnection("desktop").send(QDBusMessage::createSignal(Path, Name, "ActionInvoked") << id << "default");
    }

    QString Address;

private:
    QString introspect(const QString&) const override { return {}; }
    bool handleMessage(const QDBusMessage& call, const QDBusConnection& bus) override {
        // The signature is that of the standard Notify call, whose argument 4 is the body.
        // Returning false lets Qt answer other calls with an error.
        if (call.member() != "Notify" || call.signature() != "susssasa{sv}i") return false;
        const std::scoped_lock lock(_mutex);
        _shown << call.arguments().at(4).toString();
        // The size after the append is the new id, which Click relies on.
        return bus.send(call.createReply(static_cast<uint>(_shown.size())));
    }
    mutable std::mutex _mutex; // the bus has a thread of its own
    // Only ever grows, as removing an entry would shift the ids already handed out.
    QStringList _shown;
    const QString Name = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";
    QProcess _daemon;
};

bool HappensOnTheBus(const std::function<bool()>& happened) {
    // Checks first, then processes events, for up to ten seconds. Without processEvents the
    // signals from the bus would not reach the game, which runs on this thread.
    for (QDeadlineTimer patience(10000); !patience.hasExpired(); QCoreApplication::processEvents())
        if (happened()) return true;
    return false;
}

/// Lets the clock run, clicks the notification that says one of these texts, and is back in the game.
bool ClicksAfter(std::chrono::hours away, const FakeDesktop& desktop, const char* key) {
    const auto& words = LocalizationProvider::GetAll(LocalizedText{"services/Notifications"}, key);
    // The loop takes seconds: 37 hours become 133200.
    engine::Single<engine::Loop>().Advance(std::chrono::duration<double>(away).count());
    // Clicks again on each round, since the notification may reach the desktop later than the
    // first try. All texts under the key are tried because any of them may have been picked, in
    // the escaped form in which the body arrives. Intent data shows that the click came through.
    const bool clicked = HappensOnTheBus([&] {
        for (const std::string& body : words) desktop.Click(QString::fromStdString(body).toHtmlEscaped());
        return !PushNotificationProvider::Instance()->GetLastNotificationIntentData().empty();
    });
    engine::Single<ui::Stage>().Focus(true);
    return clicked;
}

// Needs a life to have begun, as it reads the wallet of the first character in the model.
float MyMoney() {
    return Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Value();
}

TEST(DesktopNotifications, AClickPaysTheLotteryOnce) {
    using engine::Single;
    FakeDesktop desktop;
    SampleLife game(1, {}, [&] {
        engine::Runtime::Current().Provide(DesktopNotifier(desktop.Address.toStdString()));
        // Not valid JSON: a save that cannot be read must neither stop the schedule nor show up in
        // Faults at the end.
        Single<engine::Preferences>().Set(PushNotificationProvider::SAVE_ID, std::string("{broken"));
    });
    game.NewLife();
    game.Live(1);
    // Moves the birth back by 20 years to make an adult, as a child wins no lottery.
    Vitora::Model::Instance().GetCharacter()->BirthDate -= WorldDate::FromYears(20);
    auto& stage = Single<ui::Stage>();
    // Leaves, returns and leaves again, ending without focus, so the schedule has to survive being
    // made a second time.
    for (bool focus : {false, true, false}) stage.Focus(focus);
    game.Pass(1);
    EXPECT_GE(PushNotificationProvider::GetScheduledNotifications().size(), 20u);
    const float before = MyMoney();

    ASSERT_TRUE(ClicksAfter(std::chrono::hours(37), desktop, "lottery_push"));
    game.Pass(1);
    const float after = MyMoney();
    EXPECT_GE(after, before + 5000);

    game.Answer();
    // A change of language and twelve more passes must not pay again: the money has to equal the
    // amount after the first win exactly.
    SelectLocale(LocalizationProvider::AvailableLocales().back());
    game.Pass(12);
    ASSERT_EQ(LocalizationProvider::SelectedLocale().Code, "es");
    game.Answer();
    EXPECT_EQ(MyMoney(), after);
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

TEST(DesktopNotifications, AClickOpensTheCalendar) {
    FakeDesktop desktop;
    SampleLife game(1, {}, [&] { engine::Runtime::Current().Provide(DesktopNotifier(desktop.Address.toStdString())); });
    game.NewLife();
    game.Live(1);
    engine::Single<ui::Stage>().Focus(false);
    // 25 hours is just over a day, enough for the daily notification to fall due.
    ASSERT_TRUE(ClicksAfter(std::chrono::hours(25), desktop, "notification/daily"));
    game.Pass(2);
    auto* popup = PopupViewManager::Instance().CurrentPopup();
    EXPECT_TRUE(popup && popup->Shows<DailyRewardsPopup>());
}

TEST(DesktopNotifications, ALaunchGoesStraightIntoTheLifeAlsoWithoutABus) {
    // Held outside the block, so the saved life outlasts the first game and can be loaded by the
    // later ones.
    std::shared_ptr<engine::MemoryDisk> disk;
    {
        SampleLife game;
        game.NewLife();
        game.Live(1);
        engine::Single<ui::Stage>().Quit();
        disk = game.Disk();
    }
    // One payload is well-formed and one is not; both must lead into the saved life with no fault.
    // Nothing listens at the bus address, so the notifier has to do without a desktop.
    for (const char* payload : {R"({"PushNotificationType":1})", "unreadable"}) {
        SampleLife game(1, disk, [&] {
            engine::Runtime::Current().Provide(DesktopNotifier("unix:path=/nowhere")).LaunchedWith = payload;
        });
        game.Pass(2);
        EXPECT_TRUE(game.FindButton("agePlus")) << game.Standing();
        // 5000 is the least the lottery pays in the first test; here the character has not been
        // made older.
        EXPECT_LT(MyMoney(), 5000) << "a child wins no lottery";
        engine::Single<ui::Stage>().Focus(false);
        // Losing the focus would normally fill the schedule, but with no bus it has to stay empty.
        EXPECT_TRUE(PushNotificationProvider::GetScheduledNotifications().empty());
        EXPECT_EQ(game.Faults(), std::vector<std::string>());
    }
}

} // namespace
