#include "window/DesktopNotifier.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Loop.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/model/money/BankAccount.h"
#include "game/save/SavedLocale.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/facade/Application.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/SampleLife.h"

#include <QCoreApplication>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusVirtualObject>
#include <QDeadlineTimer>
#include <QProcess>
#include <gtest/gtest.h>

namespace {

/// The notification service of a desktop, on a bus of its own.
class FakeDesktop : public QDBusVirtualObject {
public:
    FakeDesktop() {
        _daemon.start("dbus-daemon", {"--session", "--nofork", "--print-address"});
        _daemon.waitForReadyRead();
        Address = _daemon.readLine().trimmed();
        QDBusConnection bus = QDBusConnection::connectToBus(Address, "desktop");
        bus.registerVirtualObject(Path, this);
        bus.registerService(Name);
    }
    ~FakeDesktop() override {
        QDBusConnection("desktop").unregisterObject(Path);
        QDBusConnection::disconnectFromBus("desktop");
        _daemon.terminate();
        _daemon.waitForFinished();
    }
    void Click(uint id) const {
        QDBusConnection("desktop").send(QDBusMessage::createSignal(Path, Name, "ActionInvoked") << id << "default");
    }

    QString Address;
    std::atomic<uint> Shown = 0;

private:
    QString introspect(const QString&) const override { return {}; }
    bool handleMessage(const QDBusMessage& call, const QDBusConnection& bus) override {
        return call.member() == "Notify" && call.signature() == "susssasa{sv}i" && bus.send(call.createReply(++Shown));
    }
    const QString Name = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";
    QProcess _daemon;
};

bool HappensOnTheBus(const std::function<bool()>& happened) {
    for (QDeadlineTimer patience(10000); !patience.hasExpired(); QCoreApplication::processEvents())
        if (happened()) return true;
    return false;
}

/// Lets the clock run past that moment, clicks the notification that comes then, and is back in the game.
bool ClicksWhatIsDue(const FakeDesktop& desktop, engine::Clock::Moment due) {
    engine::Single<engine::Clock>().SetUtcNow(due - std::chrono::minutes(1));
    engine::Single<engine::Loop>().Advance();
    for (QDeadlineTimer quiet(300); !quiet.hasExpired();) QCoreApplication::processEvents();
    const uint others = desktop.Shown; // that were due before it
    engine::Single<engine::Loop>().Advance(120);
    const bool clicked = HappensOnTheBus([&] { return desktop.Shown == others + 1; }) && HappensOnTheBus([&] {
                             desktop.Click(others + 1);
                             return !PushNotificationProvider::Instance()->GetLastNotificationIntentData().empty();
                         });
    engine::Single<ui::Stage>().Focus(true);
    return clicked;
}

float MyMoney() {
    return Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Value();
}

TEST(DesktopNotifications, AClickPaysTheLotteryOnce) {
    using engine::Single;
    FakeDesktop desktop;
    SampleLife game(1, {}, [&] {
        engine::Runtime::Current().Provide(DesktopNotifier(desktop.Address.toStdString()));
        Single<engine::Preferences>().Set(PushNotificationProvider::SAVE_ID, std::string("{broken"));
    });
    game.NewLife();
    game.Live(1);
    Vitora::Model::Instance().GetCharacter()->BirthDate -= WorldDate::FromYears(20);
    auto& stage = Single<ui::Stage>();
    for (bool focus : {false, true, false}) stage.Focus(focus);
    game.Pass(1);
    EXPECT_GE(PushNotificationProvider::GetScheduledNotifications().size(), 20u);
    const float before = MyMoney();

    ASSERT_TRUE(ClicksWhatIsDue(desktop, engine::Clock().UtcNow() + std::chrono::minutes(36 * 60 + 30)));
    game.Pass(1);
    const float after = MyMoney();
    EXPECT_GE(after, before + 5000);

    game.Answer();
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
    ASSERT_TRUE(ClicksWhatIsDue(desktop, Vitora::Application::LastDailyRewardEnablingDate() + std::chrono::hours(24)));
    game.Pass(2);
    auto* popup = PopupViewManager::Instance().CurrentPopup();
    EXPECT_TRUE(popup && popup->Shows<DailyRewardsPopup>());
}

TEST(DesktopNotifications, ALaunchGoesStraightIntoTheLifeAlsoWithoutABus) {
    std::shared_ptr<engine::MemoryDisk> disk;
    {
        SampleLife game;
        game.NewLife();
        game.Live(1);
        engine::Single<ui::Stage>().Quit();
        disk = game.Disk();
    }
    for (const char* payload : {R"({"PushNotificationType":1})", "unreadable"}) {
        SampleLife game(1, disk, [&] {
            engine::Runtime::Current().Provide(DesktopNotifier("unix:path=/nowhere")).LaunchedWith = payload;
        });
        game.Pass(2);
        EXPECT_TRUE(game.FindButton("agePlus")) << game.Standing();
        EXPECT_LT(MyMoney(), 5000) << "a child wins no lottery";
        engine::Single<ui::Stage>().Focus(false);
        EXPECT_TRUE(PushNotificationProvider::GetScheduledNotifications().empty());
        EXPECT_EQ(game.Faults(), std::vector<std::string>());
    }
}

} // namespace
