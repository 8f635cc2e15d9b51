// Writes every screen, every popup and every page of the gallery as a picture, by day and by night.

#include "game/adventure/night/NightEncounterCommonSettings.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/ToolLanguage.h"
#include "support/samples/Romance.h"
#include "support/samples/SampleAfternoon.h"
#include "support/samples/SampleLife.h"
#include "support/samples/SampleScreens.h"
#include "support/samples/SampleThings.h"
#include "support/samples/SceneStage.h"
#include "support/window/CutWords.h"
#include "support/window/DogSheet.h"
#include "support/window/HeadSheets.h"
#include "support/window/LifeSamples.h"
#include "support/window/PopupPicture.h"
#include "support/window/PrizeSheet.h"
#include "support/window/ThingSheet.h"
#include "window/Looks.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"

#include <QCommandLineParser>
#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QQuickItem>
#include <QQuickView>

#include <iostream>

namespace {

void Wait(int milliseconds) {
    QElapsedTimer timer;
    timer.start();
    while (timer.elapsed() < milliseconds) QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
}

/// A picture was written.
void Tell(const QString& file, QQuickView& view) {
    std::cout << file.toStdString() << "\n";
    for (const std::string& cut : CutWords(*view.contentItem())) std::cout << "  cut off: " << cut << "\n";
}

struct Moment {
    QString Title;
    std::string Name;
    std::function<void()> Prepare;
};

/// The pictures of the second game have "second-" before their names.
std::vector<Moment> InBothGames(const QString& prefix, const std::vector<std::string>& names) {
    std::vector<Moment> moments;
    for (const std::string& name : names) {
        const QString title = prefix + QString::fromStdString(name);
        moments.push_back({title, name, {}});
        moments.push_back({"second-" + title, name, [] { engine::Single<LaunchSettings>().ChooseSecondGame(); }});
    }
    return moments;
}

} // namespace

int main(int argc, char** argv) try {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    qputenv("QT_SCALE_FACTOR", "2");
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();

    QCommandLineParser order;
    order.addPositionalArgument("DIR [NAME]", "with a name, only the pictures that have it in theirs");
    order.addOptions({{"language", "in which the game speaks", "CODE"},
                      {"plain", "only a phone by day, in letters of the usual size"}});
    order.process(app);
    const QStringList words = order.positionalArguments();
    if (words.empty()) order.showHelp(2);
    if (order.isSet("language")) ToolLanguage::Choose(order.value("language").toStdString());
    const bool plain = order.isSet("plain");

    const QDir folder(words[0]);
    if (!folder.mkpath(".")) {
        std::cerr << "Cannot make the folder " << words[0].toStdString() << "\n";
        return 1;
    }
    const QString wanted = words.value(1);
    int failures = 0;
    const auto shoot = [&](const QString& name, const QUrl& source, const QVariantMap& properties, double letters = 1,
                           int width = 390, int height = 844) {
        if (!name.contains(wanted, Qt::CaseInsensitive) || (plain && (letters != 1 || width != 390))) return;
        engine::Single<heads::HeadStudio>().Unhurried = true;
        for (const bool dark : {false, true}) {
            if (dark && plain) break;
            QQuickView view;
            PrepareEngine(*view.engine());
            QObject& theme = ThemeOf(*view.engine());
            ThemeFollower::Show(theme, dark);
            theme.setProperty("textScale", letters);
            view.setResizeMode(QQuickView::SizeRootObjectToView);
            view.resize(width, height);
            view.setInitialProperties(properties);
            view.setSource(source);
            view.show();
            Wait(60);
            const QString file = folder.filePath(name + (dark ? "-dark.png" : "-light.png"));
            if (view.status() != QQuickView::Ready || !view.grabWindow().save(file)) {
                std::cerr << "No picture of " << name.toStdString() << "\n";
                ++failures;
                continue;
            }
            Tell(file, view);
        }
    };

    for (const QString& page : QDir(":/qt/qml/Life/Gallery").entryList({"*Page.qml"}, QDir::Files, QDir::Name))
        shoot(page.chopped(8).toLower(), QUrl("qrc:/qt/qml/Life/Gallery/" + page), {});
    for (const std::string& name : SampleScreens::Names) {
        const QString title = "screen-" + QString::fromStdString(name);
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SampleScreens sample;
        sample.Show(name);
        ElementNode* screen = ElementNode::Of(*ScreenManager::Instance().CurrentScreen());
        const QUrl host("qrc:/qt/qml/Life/Bridge/ViewHost.qml");
        shoot(title, host, {{"element", QVariant::fromValue(screen)}});
        shoot(title + "-wide", host, {{"element", QVariant::fromValue(screen)}}, 1, 1000);
        if (name != "longwords") shoot(title + "-large", host, {{"element", QVariant::fromValue(screen)}}, 2);
    }
    struct Way {
        const char* Name;
        bool Dark;
        double TextScale;
    };
    for (const std::string& name : Romance::Scenes) {
        const QString title = "love-" + QString::fromStdString(name);
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        Romance life;
        life.Show(name);
        shoot(title, QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"),
              {{"element", QVariant::fromValue(ElementNode::Of(*engine::Single<ui::Stage>().Scene()))}});
    }
    for (const PopupSample& sample : PopupSample::All()) {
        const QString name = "popup-" + QString::fromStdString(sample.Name).toLower();
        if (!name.contains(wanted, Qt::CaseInsensitive)) continue;
        for (const Way& way : {Way{"-light.png", false, 1}, {"-dark.png", true, 1}, {"-large.png", false, 2}}) {
            if (plain && (way.Dark || way.TextScale != 1)) continue;
            PopupPicture picture(sample, way.Dark, way.TextScale);
            const QString file = folder.filePath(name + way.Name);
            std::cerr << picture.Complaints;
            if (picture.Complaints.empty() && picture.View->grabWindow().save(file))
                Tell(file, *picture.View);
            else
                ++failures;
        }
    }
    for (const LifeSample& sample : LifeSample::All()) {
        const QString title = "life-" + QString::fromStdString(sample.Name).toLower();
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SampleLife life(7);
        sample.Play(life);
        ElementNode* stage = ElementNode::Of(engine::Single<ui::Stage>().Root());
        const QUrl whole("qrc:/qt/qml/Life/Views/WholeStage.qml");
        shoot(title, whole, {{"stage", QVariant::fromValue(stage)}});
        shoot(title + "-wide", whole, {{"stage", QVariant::fromValue(stage)}}, 1, 1000, 700);
    }
    for (const std::string& id : TriggeredInteractivity::ConfigurationSet::MiniEventIds()) {
        const QString title = "scene-" + QString::fromStdString(id.substr(3)).toLower();
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SceneStage stage(id);
        const auto shootScene = [&](const char* moment) {
            stage.Game->Pass(1);
            ElementNode* scene = ElementNode::Of(*engine::Single<ui::Stage>().Scene());
            shoot(title + moment, QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"),
                  {{"element", QVariant::fromValue(scene)}});
        };
        stage.Open();
        shootScene("-question");
        stage.Choose(id == "AA_DOG_00031" ? 0 : 1);
        if (stage.Showing() == "question") {
            shootScene("-second");
            stage.Choose(1);
        }
        shootScene("-result");
    }
    for (const auto& [title, name, prepare] : InBothGames("life-", SampleLife::Names)) {
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SampleLife life(7, {}, prepare);
        life.Show(name);
        ElementNode* scene = ElementNode::Of(*engine::Single<ui::Stage>().Scene());
        const QUrl host("qrc:/qt/qml/Life/Bridge/ViewHost.qml");
        shoot(title, host, {{"element", QVariant::fromValue(scene)}});
        if (name == "main" || name == "last-page" || name == "profile") {
            shoot(title + "-wide", host, {{"element", QVariant::fromValue(scene)}}, 1, 1000);
            shoot(title + "-large", host, {{"element", QVariant::fromValue(scene)}}, 2);
        }
        if (name == "main" || name == "last-page" || name == "result") {
            shoot(title + "-short", host, {{"element", QVariant::fromValue(scene)}}, 1, 900, 560);
            shoot(title + "-small", host, {{"element", QVariant::fromValue(scene)}}, 1, 320, 568);
        }
        for (const std::string& fault : life.Faults()) std::cerr << title.toStdString() << ": " << fault << "\n";
    }
    for (const auto& [title, name, prepare] : InBothGames("things-", SampleThings::Names)) {
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SampleThings life(7, {}, prepare);
        life.Show(name);
        shoot(title, QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"),
              {{"element", QVariant::fromValue(ElementNode::Of(*engine::Single<ui::Stage>().Scene()))}});
    }
    for (const auto& [name, sight] : SampleAfternoon::Sights) {
        const QString title = "afternoon-" + QString::fromStdString(name);
        if (!title.contains(wanted, Qt::CaseInsensitive)) continue;
        SampleAfternoon life(7);
        life.Show(sight);
        shoot(title, QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"),
              {{"element", QVariant::fromValue(ElementNode::Of(*engine::Single<ui::Stage>().Scene()))}});
    }
    if (QString("encounters-sheet").contains(wanted, Qt::CaseInsensitive)) {
        using namespace Adventure;
        engine::Runtime fresh;
        QStringList names;
        for (const auto& hike : Encounters::All().Hikes) names << QString::fromStdString(hike._picture);
        for (const auto& trip : Encounters::All().Trips) names << QString::fromStdString(trip._picture);
        for (const auto& night : Encounters::All().Nights)
            names << QString::fromStdString(NightEncounterCommonSettings::Get().PictureOf(night));
        shoot("encounters-sheet", QUrl("qrc:/qt/qml/Life/Views/IslandPictureSheet.qml"), {{"names", names}}, 1, 1400,
              860);
    }
    if (QString("dogs-sheet").contains(wanted, Qt::CaseInsensitive)) {
        engine::Runtime fresh;
        for (const bool dark : {false, true})
            failures +=
                !PaintDogSheet(dark).save(folder.filePath(dark ? "dogs-sheet-dark.png" : "dogs-sheet-light.png"));
    }
    if (QString("prizes-sheet").contains(wanted, Qt::CaseInsensitive)) {
        engine::Runtime fresh;
        for (const bool dark : {false, true})
            failures +=
                !PaintPrizeSheet(dark).save(folder.filePath(dark ? "prizes-sheet-dark.png" : "prizes-sheet-light.png"));
    }
    if (QString("things-sheet").contains(wanted, Qt::CaseInsensitive))
        for (const bool dark : {false, true})
            failures +=
                !PaintThingSheet(dark).save(folder.filePath(dark ? "things-sheet-dark.png" : "things-sheet-light.png"));
    for (const auto& [name, paint] : HeadSheets)
        if (const QString title = "heads-" + name; title.contains(wanted, Qt::CaseInsensitive))
            failures += !PaintHeadSheet(paint).save(folder.filePath(title + ".png"));
    return failures == 0 ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
