// The bot lives in the real window and presses with the mouse, or by keys alone. Tells what QML complains about, which
// controls its hand does not reach and which words are cut off, and keeps a picture of each screen and popup when it is
// first seen.
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/ToolLanguage.h"
#include "support/bot/Player.h"
#include "support/window/CutWords.h"
#include "support/window/TestWindow.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"

#include <QCommandLineParser>
#include <QDir>
#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>
#include <QTest>
#include <QThread>

#include <iostream>

namespace {

using Items = std::vector<QPointer<QQuickItem>>;

/// What is visible and fits, from the back to the front.
void Collect(QQuickItem* item, const std::function<bool(QQuickItem&)>& fits, Items& found) {
    // An item in Qt counts as visible only when its parents are, so nothing visible is lost by
    // leaving out the children here.
    if (!item->isVisible()) return;
    // An item goes in before its children, which is why Find can turn the list round to get the
    // inner ones first. The QPointer turns null if a press later destroys the item.
    if (fits(*item)) found.emplace_back(item);
    for (QQuickItem* child : item->childItems()) Collect(child, fits, found);
}

bool Says(QQuickItem& item, const QString& words) {
    // A missing property reads as an empty string, so empty words would fit nearly everything.
    // PlacesOf asks only with words that are not empty.
    return (item.inherits("QQuickText") ? item.property("text") : item.property("label")).toString() == words;
}

/// Finds a control as a player finds it: by its words, or by what a screen reader calls it.
class WindowHand : public bot::Hand {
public:
    std::string Complaints;
    int Presses = 0;
    std::map<std::string, int> Missed;
    std::set<std::string> CutOff;

    WindowHand(QDir folder, QSize size) : _folder(std::move(folder)) {
        PrepareEngine(_qml, Complaints);
        // Has to come before the load, since the root object gets these properties while it is
        // being created.
        _qml.setInitialProperties(
            {{"stage", QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()))}});
        _qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
        // After a failed load there is no root object; value(0) then gives null instead of reading
        // past the end, and the check below throws.
        Window = qobject_cast<QQuickWindow*>(_qml.rootObjects().value(0));
        if (!Window) throw std::runtime_error("the window does not open: " + Complaints);
        Window->resize(size);
        Window->requestActivate();
        _theme.emplace(_qml);
        ThemeFollower::Show(ThemeOf(_qml), false); // the game has read its texts already
    }

    // Puts a probe in place of the button's handler, then works the window until the probe reports
    // a hit. So a press counts only when the input has really come through to this button, not
    // when something on screen was merely clicked.
    bool Press(ui::Button& button) override {
        Look();
        if (!button.OnClick) return false;
        // Asked before each further use of the button, since a press or the passing of time may
        // take it away.
        const ui::Ref<ui::Button> alive(&button);
        // Put together now, because Miss may need it when the button is gone.
        const std::string name = button.Name() + " '" + *button.Text + "'";
        // Shared, for the probe is stored in the button and not bound to the life of this call.
        const auto hit = std::make_shared<bool>();
        const auto onClick = button.OnClick;
        button.OnClick = [hit, onClick, alive] {
            *hit = true;
            alive.Get()->OnClick = onClick;
            onClick();
        };
        // Only a button with words is searched for by scrolling. The search ends as soon as a
        // place shows up or the button has gone.
        if (!button.Text->empty()) LeafThrough([&] { return !alive || !PlacesOf(button).empty(); });
        // The places are looked up anew on each of the three tries, because the window may have
        // built other items in the meantime. Between tries the game gets 0.3 seconds and the fades
        // get time to end.
        for (int attempt = 0; attempt < 3 && !*hit && alive; ++attempt) {
            for (const QPointer<QQuickItem>& place : PlacesOf(button))
                if (!*hit && alive && place && Reach(*place)) Use(*place);
            if (!*hit && alive && button.Text->empty()) UseWordless(button.Name());
            if (!*hit && alive) engine::Single<engine::Loop>().Pass(0.3), WaitForFades(), Breathe(); // not too quickly
        }
        *hit ? void(++Presses) : Miss(name);
        // Without a hit the probe is still in the button and must be taken out, or the next Press
        // would wrap it again.
        if (!*hit && alive) button.OnClick = onClick;
        // A button that has gone also answers true, as there is nothing left to press.
        return *hit || !alive;
    }

    // Refuses a place beyond the options or one already chosen. Whether the choice worked is read
    // from the dropdown itself, so Pick needs no result and may simply give up.
    bool Choose(ui::Dropdown& dropdown, int place) override {
        Look();
        const ui::Ref<ui::Dropdown> alive(&dropdown);
        const std::string name = dropdown.Name() + " '" + *dropdown.Placeholder + "'";
        if (place >= std::ssize(*dropdown.Options) || place == dropdown.Chosen) return false;
        const QString wanted = ElementNode::Of(dropdown)->options()[place].toMap().value("text").toString();
        // A picker in the window fits when its option at this place reads the same and its value
        // is the dropdown's present choice. That tells apart pickers which offer the same options
        // but stand on different ones.
        for (const QPointer<QQuickItem>& picker : Find([&](QQuickItem& item) {
                 return item.property("options").toList().value(place).toMap().value("text") == wanted &&
                        item.property("value").toInt() == dropdown.Chosen;
             })) {
            if (picker && alive && dropdown.Chosen != place) Pick(*picker, place, wanted);
        }
        const bool chosen = !alive || dropdown.Chosen == place;
        chosen ? void(++Presses) : Miss(name);
        return chosen;
    }

    /// Lays everything out, and keeps what is new.
    void Look() {
        Breathe();
        QString sight;
        if (auto* popup = PopupViewManager::Instance().CurrentPopup()) {
            const auto* header = popup->Find<ui::Text>("header");
            // Popups with such a template share one picture; others get one for each header.
            const bool oneOfMany = popup->Template().starts_with("Story");
            sight = QString::fromStdString(popup->Template() + (header && !oneOfMany ? "-" + *header->Value : ""));
        } else if (auto point = Vitora::Model::Instance().GetCurrentNavPoint()) {
            sight = QString::fromStdString("Screen-" + reflect::NameOf(point->Type));
        }
        // Gathered at every look, even when the picture exists already, since the words on a known
        // screen can change.
        CutOff.merge(CutWords(*Window->contentItem()));
        const QString file = FileFor(sight);
        // The folder is the memory of what has been seen: pictures from an earlier run in it are
        // kept and not taken again.
        if (QFile::exists(file)) return;
        WaitForFades();
        Window->grabWindow().save(file);
    }

protected:
    /// Brings the hand to it. False when it cannot get there.
    virtual bool Reach(QQuickItem& item) = 0;
    // Acts on an item that Reach has just answered true for; with keys the press goes to whatever
    // has the focus.
    virtual void Use(QQuickItem& item) = 0;
    /// For the tutorial's mask, a face and the arrows beside it.
    virtual void UseWordless(const std::string& name) = 0;
    virtual void Scroll(bool down) = 0;
    virtual void Pick(QQuickItem& picker, int place, const QString& words) = 0;

    /// What lies on top comes first.
    Items Find(const std::function<bool(QQuickItem&)>& fits, QQuickItem* within = nullptr) const {
        Items found;
        Collect(within ? within : Window->contentItem(), fits, found);
        std::ranges::reverse(found);
        return found;
    }
    // The picture is thrown away. Grabbing it makes the window lay out and draw a frame, so that
    // positions and list rows are up to date for the next search.
    void Breathe() {
        engine::SystemEvents::Run();
        Window->grabWindow();
    }
    // Lets the game take a step after each input, before the caller asks whether it had an effect.
    void Answer() {
        engine::Single<engine::Loop>().Advance();
        engine::SystemEvents::Run();
    }
    // 20 frames of 15 ms are about 0.3 seconds of real time. Only Qt's events run here; the game's
    // own loop stands still.
    static void WaitForFades(int frames = 20) {
        for (int i = 0; i < frames; ++i, QThread::msleep(15)) QCoreApplication::processEvents();
    }

    // Belongs to the QML engine, which destroys it with its other root objects.
    QQuickWindow* Window = nullptr;

private:
    void Miss(const std::string& name) {
        // Counts every miss but takes a picture only at the first, while the old count is still 0.
        if (!Missed[name]++) Window->grabWindow().save(FileFor("missed-" + QString::fromStdString(name)));
    }
    QString FileFor(QString sight) const {
        // Keeps letters, digits, underscores and hyphens, at most 60 of them: "missed-ok 'Go on'"
        // becomes missed-okGoon.png. Sights that agree after this share one file.
        return _folder.filePath(sight.remove(QRegularExpression("[^\\w-]")).left(60) + ".png");
    }

    /// A long list draws only the rows that are near.
    void LeafThrough(const std::function<bool()>& found) {
        // Down first, then back up, because the list may have stood anywhere at the start. The
        // question comes before each page, so a button already in sight moves nothing.
        for (bool down : {true, false})
            for (int page = 0; page < 25 && !found(); ++page) {
                Scroll(down);
                WaitForFades(4);
                Breathe();
            }
    }

    /// Of rows that read alike only the one in the button's own view; a wrong one would lead elsewhere.
    Items PlacesOf(ui::Button& button) const {
        ElementNode* node = ElementNode::Of(button);
        const QString words = node->text().isEmpty() ? QString::fromStdString(button.Label) : node->text();
        // Begins with the button's own view and widens to its parents one by one; the nearest view
        // with a fitting place wins.
        for (ui::Element* around = &button; around; around = around->Parent()) {
            const QObject* view = ElementNode::Of(*around);
            for (const auto& host :
                 Find([&](QQuickItem& item) { return item.property("view").value<QObject*>() == view; })) {
                Items places = Find([&](QQuickItem& item) { return !words.isEmpty() && Says(item, words); }, host);
                if (!places.empty()) return places;
                // Where no words fit, a single control that takes the focus must be the one. With
                // several it would be a guess, so the search goes on further out.
                places = Find([](QQuickItem& item) { return item.activeFocusOnTab(); }, host);
                if (places.size() == 1) return places;
            }
        }
        return {};
    }

    QDir _folder;
    QQmlApplicationEngine _qml;
    // Built after the QML is loaded, hence optional. Declared after the engine so that it is
    // destroyed before it.
    std::optional<ThemeFollower> _theme;
};

class MouseHand : public WindowHand {
    using WindowHand::WindowHand;

    bool Reach(QQuickItem& item) override {
        // Goes from the nearest scrolling area outwards, so each outer one measures the item where
        // the inner one has put it.
        for (QQuickItem* above = item.parentItem(); above; above = above->parentItem()) {
            if (!above->inherits("QQuickFlickable")) continue;
            // The scroll position that would bring the item to the middle. Scrolled to 200, with
            // the item seen at 700 in an area 800 high, it is 200 + 700 - 400 = 500; with only 200
            // of room it is held at the end.
            const qreal wanted =
                above->property("contentY").toReal() + item.mapToItem(above, {}).y() - above->height() / 2;
            const qreal top = above->property("originY").toReal();
            // Content shorter than its area has no room to move; a negative value would turn the
            // bounds of the clamp round.
            const qreal room = std::max<qreal>(0, above->property("contentHeight").toReal() - above->height());
            above->setProperty("contentY", std::clamp(wanted, top, top + room));
        }
        // Asks only whether the middle lies within the window. Something on top may still catch
        // the click, which Press notices by its probe.
        return Window->contentItem()->contains(item.mapToScene(item.boundingRect().center()));
    }
    void Use(QQuickItem& item) override {
        // As the desktop sends it: an event made by hand has no place of its press, and a swipe would take it for a
        // drag.
        QTest::mouseClick(Window, Qt::LeftButton, {}, item.mapToScene(item.boundingRect().center()).toPoint());
        Answer();
    }
    void UseWordless(const std::string& name) override {
        if (name == "clickable")
            for (const auto& mask : Find([](QQuickItem& item) { return item.property("hole").isValid(); }))
                Tap(*Window, mask->mapToScene(mask->property("hole").toRectF().center()));
        if (name == "emotion")
            for (const auto& face : Find([](QQuickItem& item) { return item.property("live").toBool(); }))
                if (face && Reach(*face)) Use(*face);
        Answer();
    }
    void Scroll(bool down) override {
        const QPointF at = Window->contentItem()->boundingRect().center();
        // Qt counts 120 for a usual notch of the wheel, so this is eight notches; a negative turn
        // moves down the list.
        QWheelEvent turn(at, Window->mapToGlobal(at), {}, {0, down ? -960 : 960}, Qt::NoButton, Qt::NoModifier,
                         Qt::NoScrollPhase, false);
        turn.setTimestamp(static_cast<quint64>(QTest::lastMouseTimestamp += 60)); // a list moves only with time
        QCoreApplication::sendEvent(Window, &turn);
    }
    void Pick(QQuickItem& picker, int place, const QString& words) override {
        const Items heads = Find([](QQuickItem& item) { return item.activeFocusOnTab(); }, &picker);
        // Find gives the innermost first, so the last one is the outermost control that takes the
        // focus, and clicking it is meant to open the list.
        if (heads.empty() || !Reach(*heads.back())) return;
        Use(*heads.back());
        WaitForFades();
        // Rows far from the view do not exist as items yet. The list is moved to centre the wanted
        // row, and Breathe then draws it so that it can be found.
        for (const auto& list : Find([](QQuickItem& item) { return item.inherits("QQuickListView"); }, &picker))
            QMetaObject::invokeMethod(list, "positionViewAtIndex", Q_ARG(int, place), Q_ARG(int, 1));
        Breathe();
        // The index is compared as well, because two options may read the same.
        const Items rows =
            Find([&](QQuickItem& item) { return Says(item, words) && item.property("index") == place; }, &picker);
        if (!rows.empty() && Reach(*rows.front())) Use(*rows.front());
        WaitForFades();
    }
};

class KeysHand : public WindowHand {
    using WindowHand::WindowHand;

    void Key(Qt::Key key) {
        for (QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(type, key, Qt::NoModifier);
            QCoreApplication::sendEvent(Window, &event);
        }
    }
    /// Tab, until the focus is on it or has gone round once.
    bool Reach(QQuickItem& item) override {
        // Starts from wherever the focus is and presses Tab between the checks. With the focus
        // going A, B, C and A again, the second A ends the search; no focus at all counts as a
        // stop too.
        for (std::set<QQuickItem*> seen;; Key(Qt::Key_Tab)) {
            QQuickItem* focused = Window->activeFocusItem();
            // Words often sit inside the control that takes the focus, so a focused parent or
            // child of the item is as good as the item itself.
            if (focused && focused->activeFocusOnTab() &&
                (focused == &item || focused->isAncestorOf(&item) || item.isAncestorOf(focused)))
                return true;
            if (!seen.insert(focused).second) return false;
        }
    }
    void Use(QQuickItem&) override {
        Key(Qt::Key_Return);
        Answer();
    }
    void UseWordless(const std::string& name) override {
        // No Reach comes first here: Return goes to whatever has the focus.
        if (name == "clickable") Key(Qt::Key_Return);
        if (name == "emotion")
            for (const auto& face : Find([](QQuickItem& item) { return item.property("live").toBool(); }))
                if (face && Reach(*face)) Key(Qt::Key_Return);
        if (name == "left" || name == "previous") Key(Qt::Key_Left);
        if (name == "right" || name == "next") Key(Qt::Key_Right);
        Answer();
    }
    void Scroll(bool down) override { Key(down ? Qt::Key_PageDown : Qt::Key_PageUp); }
    void Pick(QQuickItem& picker, int place, const QString&) override {
        if (!Reach(picker)) return;
        const QPointer<QQuickItem> alive(&picker);
        // Changes the value step by step without opening the list: from 2 to 5 takes three presses
        // of Down. The limit of 500 ends it when the value does not move, and the pointer when the
        // picker has gone.
        for (int steps = 0; alive && picker.property("value") != place && steps < 500; ++steps) {
            Key(picker.property("value").toInt() < place ? Qt::Key_Down : Qt::Key_Up);
            Answer();
        }
    }
};

} // namespace

int main(int argc, char** argv) try {
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();

    QCommandLineParser order;
    order.addPositionalArgument("DIR HABIT [SEED] [YEARS]", "tools/bot --habits lists the habits");
    order.addOptions({{"keys", "presses by keys alone"},
                      {"size", "of the window", "WxH", "390x844"},
                      {"language", "in which the game speaks", "CODE"}});
    // Each switch of the bot becomes an option under its own name, by which the loop further down
    // asks for it again.
    for (const auto& [name, twist] : bot::Switches())
        order.addOption({QString::fromStdString(name), QString::fromStdString(twist.About)});
    order.process(app);
    const QStringList words = order.positionalArguments(), size = order.value("size").split('x');
    // The folder is read only once the second word has proved to be a known habit, so both words
    // are there. showHelp ends the program.
    if (!bot::Habits().contains(words.value(1).toStdString()) || !QDir(words[0]).mkpath(".")) order.showHelp(2);

    if (order.isSet("language")) ToolLanguage::Choose(order.value("language").toStdString());
    bot::Habit habit = bot::Habit::Plain();
    bot::Habits().at(words[1].toStdString()).Apply(habit);
    for (const auto& [name, twist] : bot::Switches())
        if (order.isSet(QString::fromStdString(name))) twist.Apply(habit);
    // Made before the hand, and so destroyed after it.
    bot::Player player(words.value(2, "1").toULongLong(), habit);
    const QSize window(size.value(0).toInt(), size.value(1).toInt());
    std::unique_ptr<WindowHand> hand;
    if (order.isSet("keys"))
        hand = std::make_unique<KeysHand>(words[0], window);
    else
        hand = std::make_unique<MouseHand>(words[0], window);
    const bot::Report report = player.Live({.Hand = hand.get(), .Years = words.value(3).toInt()});
    // Gives the last screen time to settle, so that the final look can still keep its picture and
    // its cut words.
    engine::Single<engine::Loop>().Pass(3);
    hand->Look();

    std::cout << hand->Complaints;
    for (const std::string& failure : report.Failures) std::cout << failure << '\n';
    for (const auto& [control, times] : hand->Missed) std::cout << "missed " << control << ' ' << times << '\n';
    for (const std::string& cut : hand->CutOff) std::cout << "cut off: " << cut << '\n';
    std::cout << "years=" << report.Years << " presses=" << report.Presses << " by_hand=" << hand->Presses << '\n';
    // Missed controls and cut words are told but do not make the run fail; only failures and
    // complaints do.
    return report.Failures.empty() && hand->Complaints.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
