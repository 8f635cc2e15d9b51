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

// Keeps handling events instead of sleeping, since the views load, lay out and paint through them.
void Wait(int milliseconds) {
    QElapsedTimer timer;
    timer.start();
    while (timer.elapsed() < milliseconds) QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
}

/// The folder of pictures, and which of them are wanted.
class Album {
public:
    Album(const QDir& folder, QString wanted, bool plain)
        : _folder(folder), _wanted(std::move(wanted)), _plain(plain) {}

    // Case does not matter, and part of a title is enough: "main" finds "life-main" and
    // "second-life-main".
    bool Wants(const QString& title) const { return title.contains(_wanted, Qt::CaseInsensitive); }
    // Failures add up over all that is shot with this album, and main makes its exit code of them.
    bool IsComplete() const { return _failures == 0; }

    /// Any QML file, by day and by night.
    void Shoot(const QString& title, const QUrl& source, const QVariantMap& properties, double letters = 1,
               int width = 390, int height = 844) {
        // A plain album takes only the usual letters and the usual width, so wide, small and large
        // pictures drop out here and callers need not ask.
        if (!Wants(title) || (_plain && (letters != 1 || width != 390))) return;
        engine::Single<heads::HeadStudio>().Unhurried = true;
        for (const bool dark : {false, true}) {
            if (dark && _plain) break;
            QQuickView view;
            // Each picture gets its own view and engine. Theme, size of letters and initial
            // properties are all set before setSource, because the QML is created there and should
            // start with them.
            PrepareEngine(*view.engine());
            QObject& theme = ThemeOf(*view.engine());
            ThemeFollower::Show(theme, dark);
            theme.setProperty("textScale", letters);
            view.setResizeMode(QQuickView::SizeRootObjectToView);
            view.resize(width, height);
            view.setInitialProperties(properties);
            view.setSource(source);
            view.show();
            Wait(200); // lists go to their place first
            // A view that is not ready, for example because its QML has an error, is still passed
            // on, so that Keep can count it.
            Keep(title + (dark ? "-dark" : "-light"), view, view.status() == QQuickView::Ready);
        }
    }
    // Wraps a game element so that the bridge's QML can show it, then goes the common way above.
    void Shoot(const QString& title, ui::Element& view, double letters = 1, int width = 390, int height = 844) {
        Shoot(title, QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"),
              {{"element", QVariant::fromValue(ElementNode::Of(view))}}, letters, width, height);
    }
    /// What the game shows, with all that lies behind the scene and over it.
    void ShootScene(const QString& title, double letters = 1, int width = 390, int height = 844) {
        Shoot(title, QUrl("qrc:/qt/qml/Life/Views/WholeStage.qml"),
              {{"stage", QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()))}}, letters, width,
              height);
    }
    void Shoot(const QString& title, const PopupSample& popup) {
        struct Way {
            const char* Name;
            bool Dark;
            double Letters;
        };
        // A plain album keeps only the first of these.
        for (const Way& way : {Way{"-light", false, 1}, {"-dark", true, 1}, {"-large", false, 2}}) {
            if (_plain && (way.Dark || way.Letters != 1)) continue;
            PopupPicture picture(popup, way.Dark, way.Letters);
            // Any complaint also makes the picture count as failed, and then it is not saved.
            std::cerr << picture.Complaints;
            Keep(title + way.Name, *picture.View, picture.Complaints.empty());
        }
    }
    // For sheets that are already painted. A file that cannot be written adds one to the failures.
    void Keep(const QString& title, const QImage& sheet) { _failures += !sheet.save(FileOf(title)); }

private:
    QString FileOf(const QString& title) const { return _folder.filePath(title + ".png"); }

    void Keep(const QString& title, QQuickView& view, bool isReady) {
        const QString file = FileOf(title);
        // The window is grabbed only when it is ready. Either failure is told and counted, and the
        // run goes on with the next picture.
        if (!isReady || !view.grabWindow().save(file)) {
            std::cerr << "No picture of " << title.toStdString() << "\n";
            ++_failures;
            return;
        }
        std::cout << file.toStdString() << "\n";
        // Cut words are told below the name of their picture, but do not count as a failure.
        for (const std::string& cut : CutWords(*view.contentItem())) std::cout << "  cut off: " << cut << "\n";
    }

    QDir _folder;
    QString _wanted;
    bool _plain;
    int _failures = 0;
};

QString Titled(const char* kind, const std::string& name) { return kind + QString::fromStdString(name); }

// The pages come from the program's resources, so a new one is found by its name alone. Taking 8
// letters off removes "Page.qml": "ButtonsPage.qml" would become "buttons".
void ShootGallery(Album& album) {
    for (const QString& page : QDir(":/qt/qml/Life/Gallery").entryList({"*Page.qml"}, QDir::Files, QDir::Name))
        album.Shoot(page.chopped(8).toLower(), QUrl("qrc:/qt/qml/Life/Gallery/" + page), {});
}

void ShootScreens(Album& album) {
    for (const std::string& name : SampleScreens::Names) {
        const QString title = Titled("screen-", name);
        // Asked before the sample is built, so that a run for one picture does not set up all the
        // others.
        if (!album.Wants(title)) continue;
        // Must live until the last picture of its screen is taken, for the screen is the one it
        // has put up. The next name starts with a sample of its own.
        SampleScreens sample;
        sample.Show(name);
        auto& screen = *ScreenManager::Instance().CurrentScreen();
        album.Shoot(title, screen);
        album.Shoot(title + "-wide", screen, 1, 1000);
        // The sample "longwords" has no picture in large letters.
        if (name != "longwords") album.Shoot(title + "-large", screen, 2);
    }
}

// Each scene gets a Romance of its own, so nothing carries over from the one before.
void ShootRomance(Album& album) {
    for (const std::string& name : Romance::Scenes) {
        const QString title = Titled("love-", name);
        if (!album.Wants(title)) continue;
        Romance life;
        life.Show(name);
        album.ShootScene(title);
    }
}

// Popups have their own way of being pictured, with the three variants chosen in Album.
void ShootPopups(Album& album) {
    for (const PopupSample& sample : PopupSample::All())
        if (const QString title = Titled("popup-", sample.Name).toLower(); album.Wants(title))
            album.Shoot(title, sample);
}

// Each sample plays in a new life with the seed 7, and is then shot twice from the same state: as
// a phone and as a wide window.
void ShootSamples(Album& album) {
    for (const LifeSample& sample : LifeSample::All()) {
        const QString title = Titled("life-", sample.Name).toLower();
        if (!album.Wants(title)) continue;
        SampleLife life(7);
        sample.Play(life);
        album.ShootScene(title);
        album.ShootScene(title + "-wide", 1, 1000, 700);
    }
}

void ShootMiniEvents(Album& album) {
    for (const std::string& id : TriggeredInteractivity::ConfigurationSet::MiniEventIds()) {
        // The first three characters of the id are dropped: "AA_DOG_00031" gives
        // "scene-dog_00031".
        const QString title = Titled("scene-", id.substr(3)).toLower();
        if (!album.Wants(title)) continue;
        SceneStage stage(id);
        // Lets the game move on before each picture, so that what the last choice set going has
        // had time to show.
        const auto shoot = [&](const char* moment) {
            stage.Game->Pass(1);
            album.ShootScene(title + moment);
        };
        stage.Open();
        shoot("-question");
        // Index 1 is taken everywhere but in this one event, which gets 0.
        stage.Choose(id == "AA_DOG_00031" ? 0 : 1);
        // Some events ask again after the first answer. Only then is there a "-second" picture,
        // and one more choice is needed to reach the result.
        if (stage.Showing() == "question") {
            shoot("-second");
            stage.Choose(1);
        }
        shoot("-result");
    }
}

// One picture to take: its title, the name of the sample to show, and what to do first. Prepare is
// empty for the first game.
struct Moment {
    QString Title;
    std::string Name;
    std::function<void()> Prepare;
};

/// The pictures of the second game have "second-" before their names.
std::vector<Moment> InBothGames(const QString& prefix, const std::vector<std::string>& names) {
    // Each name gives two entries, one after the other. For the prefix "life-" and the name "main"
    // these are "life-main" and "second-life-main".
    std::vector<Moment> moments;
    for (const std::string& name : names) {
        const QString title = prefix + QString::fromStdString(name);
        moments.push_back({title, name, {}});
        // Only stored here; it is handed to the sample, whose runtime it is meant for, when that
        // is made.
        moments.push_back({"second-" + title, name, [] { engine::Single<LaunchSettings>().ChooseSecondGame(); }});
    }
    return moments;
}

// Pictures from whole lives: the named moments and the things in both games, then the sights of an
// afternoon.
void ShootLives(Album& album) {
    for (const auto& [title, name, prepare] : InBothGames("life-", SampleLife::Names)) {
        if (!album.Wants(title)) continue;
        // Held by a pointer, so that a life which did not get there can be ended before another
        // begins.
        auto live = [&](std::uint64_t seed) {
            auto life = std::make_unique<SampleLife>(seed, nullptr, prepare);
            life->Show(name);
            return life;
        };
        auto life = live(7);
        // Not every seed leads to the wanted moment. After 7 the seeds 8 to 11 are tried, and if
        // none arrives, the last life is shot as it stands.
        for (std::uint64_t seed = 8; !life->CameThere && seed < 12; ++seed) {
            life.reset(); // one runtime at a time
            life = live(seed);
        }
        album.ShootScene(title);
        // Extra shapes only for the names listed, all from the same life as the picture above.
        if (name == "main" || name == "last-page" || name == "profile") {
            album.ShootScene(title + "-wide", 1, 1000);
            album.ShootScene(title + "-large", 2);
        }
        if (name == "main" || name == "last-page" || name == "result") {
            album.ShootScene(title + "-short", 1, 900, 560);
            album.ShootScene(title + "-small", 1, 320, 568);
        }
        // Faults are told with the title but leave the album's count alone, so they do not change
        // the exit code.
        for (const std::string& fault : life->Faults()) std::cerr << title.toStdString() << ": " << fault << "\n";
    }
    for (const auto& [title, name, prepare] : InBothGames("things-", SampleThings::Names)) {
        if (!album.Wants(title)) continue;
        SampleThings life(7, {}, prepare);
        life.Show(name);
        album.ShootScene(title);
    }
    for (const auto& [name, sight] : SampleAfternoon::Sights) {
        const QString title = Titled("afternoon-", name);
        if (!album.Wants(title)) continue;
        SampleAfternoon life(7);
        life.Show(sight);
        album.ShootScene(title);
    }
}

/// Everything of a kind side by side.
void ShootSheets(Album& album) {
    if (album.Wants("encounters-sheet")) {
        using namespace Adventure;
        // The encounters are read within a runtime of their own, which must still be there when
        // the sheet is shot below.
        engine::Runtime fresh;
        QStringList names;
        for (const auto& hike : Encounters::All().Hikes) names << QString::fromStdString(hike._picture);
        for (const auto& trip : Encounters::All().Trips) names << QString::fromStdString(trip._picture);
        // Hikes and trips carry the name of their picture; for a night the settings have to be
        // asked.
        for (const auto& night : Encounters::All().Nights)
            names << QString::fromStdString(NightEncounterCommonSettings::Get().PictureOf(night));
        album.Shoot("encounters-sheet", QUrl("qrc:/qt/qml/Life/Views/IslandPictureSheet.qml"), {{"names", names}}, 1,
                    1400, 860);
    }
    // These are painted straight into images, without a QML view. The argument of paint says
    // whether it is the dark one.
    for (auto [title, paint] : {std::pair{"dogs-sheet", &PaintDogSheet},
                                {"prizes-sheet", &PaintPrizeSheet},
                                {"things-sheet", &PaintThingSheet}}) {
        if (!album.Wants(title)) continue;
        engine::Runtime fresh;
        album.Keep(QString(title) + "-light", paint(false));
        album.Keep(QString(title) + "-dark", paint(true));
    }
    // Head sheets come in one version, so their titles have no "-light" or "-dark".
    for (const auto& [name, paint] : HeadSheets)
        if (const QString title = "heads-" + name; album.Wants(title)) album.Keep(title, PaintHeadSheet(paint));
}

} // namespace

// Ends with 0 when all wanted pictures were kept, with 1 when one failed or the folder could not
// be made, and with 2 for a wrong call or an exception.
int main(int argc, char** argv) try {
    // These three must be set before the application is made. They let it run without a screen or
    // a graphics card, and a phone of 390 by 844 comes out as 780 by 1688 pixels.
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
    // Shows the help and ends the program, so words[0] exists below.
    if (words.empty()) order.showHelp(2);
    // Before any sample is made, so that all of them speak the chosen language.
    if (order.isSet("language")) ToolLanguage::Choose(order.value("language").toStdString());

    const QDir folder(words[0]);
    // Also makes missing parent folders, and is content when the folder is there already.
    if (!folder.mkpath(".")) {
        std::cerr << "Cannot make the folder " << words[0].toStdString() << "\n";
        return 1;
    }
    // Without a NAME, value(1) is an empty text, which every title contains, so everything is
    // wanted.
    Album album(folder, words.value(1), order.isSet("plain"));
    // One album goes through them all and gathers their failures. A new kind of picture needs a
    // function of this same form and a place in the list.
    for (auto shoot : {&ShootGallery, &ShootScreens, &ShootRomance, &ShootPopups, &ShootSamples, &ShootMiniEvents,
                       &ShootLives, &ShootSheets})
        shoot(album);
    return album.IsComplete() ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 2;
}
