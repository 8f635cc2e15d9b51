// The bot lives in the real window and presses with the mouse. Tells what QML complains about and which buttons no
// click reaches, and keeps a picture of each screen and popup when it is first seen.
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/bot/Player.h"
#include "support/window/TestWindow.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"

#include <QDir>
#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>
#include <QThread>

#include <iostream>

namespace {

class MouseHand : public bot::Hand {
public:
    std::string Complaints;
    int Clicks = 0;
    std::map<std::string, int> Missed;

    explicit MouseHand(QDir folder) : _folder(std::move(folder)) {
        PrepareEngine(_qml, Complaints);
        _qml.setInitialProperties(
            {{"stage", QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()))}});
        _qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
        _window = qobject_cast<QQuickWindow*>(_qml.rootObjects().value(0));
        if (!_window) throw std::runtime_error("the window does not open: " + Complaints);
        _theme.emplace(_qml);
    }

    /// A button is found as a player finds it, by its words. One without any is left to the bot.
    bool Press(ui::Button& button) override {
        Look();
        const QString words = ElementNode::Of(button)->text();
        if (words.isEmpty() || !button.OnClick) return false;
        std::vector<QPointer<QQuickItem>> places;
        Collect(_window->contentItem(), words, places);

        const ui::Ref<ui::Button> alive(&button);
        const std::string name = button.Name() + " '" + *button.Text + "'";
        const auto hit = std::make_shared<bool>();
        const auto onClick = button.OnClick;
        button.OnClick = [hit, onClick, alive] {
            *hit = true;
            alive.Get()->OnClick = onClick;
            onClick();
        };
        // What lies on top is drawn last.
        for (auto place = places.rbegin(); place != places.rend() && !*hit; ++place) {
            if (!*place) continue;
            ScrollTo(**place);
            Tap(*_window, (*place)->mapToScene((*place)->boundingRect().center()));
            engine::Single<engine::Loop>().Advance();
        }
        *hit ? ++Clicks : ++Missed[name];
        if (!*hit && alive.Get()) button.OnClick = onClick;
        return *hit || !alive.Get();
    }

private:
    void Look() {
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QCoreApplication::processEvents();
        _window->grabWindow(); // lays everything out
        QString sight;
        if (auto* popup = PopupViewManager::Instance().CurrentPopup()) {
            const auto* header = popup->Find<ui::Text>("header");
            const bool oneOfMany = popup->Template().starts_with("Story");
            sight = QString::fromStdString(popup->Template() + (header && !oneOfMany ? "-" + *header->Value : ""));
        } else if (auto point = Vitora::Model::Instance().GetCurrentNavPoint()) {
            sight = QString::fromStdString("Screen-" + reflect::NameOf(point->Type));
        }
        const QString file = _folder.filePath(sight.remove(QRegularExpression("[^\\w-]")).left(60) + ".png");
        if (QFile::exists(file)) return;
        for (int i = 0; i < 20; ++i, QThread::msleep(15)) QCoreApplication::processEvents(); // the window's own fades
        _window->grabWindow().save(file);
    }

    static void Collect(QQuickItem* item, const QString& words, std::vector<QPointer<QQuickItem>>& found) {
        if (!item->isVisible()) return;
        if (item->inherits("QQuickText") && item->property("text").toString() == words) found.emplace_back(item);
        for (QQuickItem* child : item->childItems()) Collect(child, words, found);
    }

    static void ScrollTo(QQuickItem& item) {
        for (QQuickItem* above = item.parentItem(); above; above = above->parentItem()) {
            if (!above->inherits("QQuickFlickable")) continue;
            const qreal wanted =
                above->property("contentY").toReal() + item.mapToItem(above, {}).y() - above->height() / 2;
            const qreal top = above->property("originY").toReal();
            const qreal room = std::max<qreal>(0, above->property("contentHeight").toReal() - above->height());
            above->setProperty("contentY", std::clamp(wanted, top, top + room));
        }
    }

    QDir _folder;
    QQmlApplicationEngine _qml;
    QQuickWindow* _window = nullptr;
    std::optional<ThemeFollower> _theme;
};

} // namespace

int main(int argc, char** argv) try {
    if (argc < 3 || !bot::Habits().contains(argv[2]) || !QDir(argv[1]).mkpath(".")) {
        std::cerr << "use: clicks DIR HABIT [SEED] [YEARS]     tools/bot --habits lists the habits\n";
        return 2;
    }
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();

    bot::Habit habit = bot::Habit::Plain();
    bot::Habits().at(argv[2]).Apply(habit);
    bot::Player player(argc > 3 ? std::strtoull(argv[3], nullptr, 10) : 1, habit);
    MouseHand hand{QDir(argv[1])};
    const bot::Report report = player.Live({.Hand = &hand, .Years = argc > 4 ? std::atoi(argv[4]) : 0});

    std::cout << hand.Complaints;
    for (const std::string& failure : report.Failures) std::cout << failure << '\n';
    for (const auto& [button, times] : hand.Missed) std::cout << "missed " << button << ' ' << times << '\n';
    std::cout << "years=" << report.Years << " presses=" << report.Presses << " clicks=" << hand.Clicks << '\n';
    return report.Failures.empty() && hand.Complaints.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
