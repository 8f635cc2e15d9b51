/*
 * Measures how long the game's work takes and how much memory and disk it needs, and prints a line
 * with name, value and unit for each measure asked for. Most measures build their own world, app
 * or game, prepare it untimed, and hand a small piece of work to Microseconds. Typical or
 * Undisturbed then picks one value from several runs. The start, memory and idle figures come from
 * a separate program, whose output StartProgram reads. The table Measures ties the names to the
 * functions.
 */
#include "support/samples/SampleLife.h"
#include "support/window/ShownScreen.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "engine/platform/Reporting.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "game/app/content/ContentOperations.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/life/main/MainScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/facade/Model.h"
#include "support/DatingApp.h"
#include "support/HeadlessGame.h"
#include "support/MemoryDisk.h"
#include "support/Swiper.h"
#include "support/window/HeadSheets.h"
#include "window/faces/FaceItem.h"

#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <QThread>

#include <chrono>
#include <cstdio>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace {

using Clock = std::chrono::steady_clock;

// Uses the steady clock, which does not jump when the system's time is set. The call through
// std::function is part of the result, so short work is repeated inside and divided by the caller.
double Microseconds(const std::function<void()>& work) {
    auto start = Clock::now();
    work();
    return std::chrono::duration<double, std::micro>(Clock::now() - start).count();
}

/// The middle of several runs, so that one hiccup of the machine does not count.
double Typical(int runs, const std::function<double()>& measure) {
    std::vector<double> results;
    for (int i = 0; i < runs; ++i) results.push_back(measure());
    std::sort(results.begin(), results.end());
    // With 21 runs this is index 10, with ten results on either side; for an even number it is the
    // upper of the two in the middle.
    return results[results.size() / 2];
}

/// The fastest of many runs, for pure loops: others on the same processor slow them down, up to four times on a shared
/// machine, and nothing makes them faster than they are.
double Undisturbed(int runs, const std::function<double()>& measure) {
    double best = measure();
    while (--runs > 0) best = std::min(best, measure());
    return best;
}

struct Place {
    float X = 0;
};
struct Speed {
    float X = 1;
};
struct Rare {};

// The cost of a frame in which nothing happens: 451 systems look through filters that match no
// entity. The sum of 100 frames is divided by 100, which gives microseconds for one.
double IdleFrame() {
    struct Idle : ecs::System {
        ecs::Filter<ecs::Inc<Rare>> Requests{this};
        ecs::Filter<ecs::Inc<Rare, Place>, ecs::Exc<Speed>> Others{this};
        // Adding to it gives the loops a result to work for.
        int Seen = 0;
        void Run() override {
            for (ecs::Entity request : Requests) Seen += request.Alive();
            for (ecs::Entity other : Others) Seen += other.Alive();
        }
    };
    ecs::World world;
    ecs::Group root(world);
    for (int i = 0; i < 451; ++i) {
        root.Add<Idle>();
        // Every fourth system, starting with the first, is followed by a removal of Rare, which
        // makes 113 of them among the 451.
        if (i % 4 == 0) root.RemoveHere<Rare>();
    }
    root.Init();
    return Typical(21, [&] {
        return Microseconds([&] {
                   for (int i = 0; i < 100; ++i) root.Run();
               }) /
               100;
    });
}

// Nanoseconds for one entity: the whole walk in microseconds, times 1000, divided by the 100,000
// entities. A walk of 500 microseconds is 5 nanoseconds each.
double Walk() {
    constexpr int Count = 100000;
    ecs::World world;
    for (int i = 0; i < Count; ++i) {
        ecs::Entity entity = world.Post(Place{});
        entity.Put(Speed{});
    }
    ecs::Query<ecs::Inc<Place, Speed>> query(world);
    return Undisturbed(200, [&] {
        return Microseconds([&] {
                   for (ecs::Entity entity : query) entity.TryGet<Place>()->X += entity.TryGet<Speed>()->X;
               }) *
               1000 / Count;
    });
}

/// Faces of ten people, as a list shows them on a fine screen.
struct FaceList {
    static constexpr int Size = 100;
    std::vector<std::unique_ptr<FaceItem>> Faces;
    QImage Image{Size, Size, QImage::Format_ARGB32_Premultiplied};

    // Ages run from 0 to 81 in steps of nine, with men and women in turn and the number as the
    // seed, so each run of the program asks for the same ten. Each face is painted once here, so
    // the work of a first painting stays out of the measures.
    explicit FaceList(bool live) {
        for (int i = 0; i < 10; ++i) {
            auto gender = i % 2 ? Genders::Female : Genders::Male;
            auto look = AppearanceGenerator().GenerateRandomAppearance(9 * i, gender, Race::European, {},
                                                                       AppearanceGenerationOption::Default(), false);
            auto& face = *Faces.emplace_back(std::make_unique<FaceItem>());
            face.setSize({Size, Size});
            face.setProperty("look", QString::fromStdString(look->Serialize()));
            face.setProperty("age", 9 * i);
            face.setProperty("female", gender == Genders::Female);
            face.setProperty("round", true);
            face.setProperty("live", live);
            Paint(face);
        }
    }
    // One image serves all ten faces, so it is cleared before each.
    void Paint(FaceItem& face) {
        Image.fill(Qt::transparent);
        QPainter painter(&Image);
        face.paint(&painter);
    }
};

double OneFace() {
    FaceList list(false);
    // Resized after the first painting at 100, so what is timed is faces at 60.
    for (auto& face : list.Faces) face->setSize({60, 60});
    return Typical(21, [&] {
        return Microseconds([&] {
                   for (auto& face : list.Faces) list.Paint(*face);
               }) /
               10;
    });
}

// The share of one processor that ten moving faces would take at 30 frames a second. The game's
// clock is pushed through 20 seconds as fast as the work allows, and a face is painted only when
// its Tick asks for it. One second of work in those 20 is 5 percent.
double TenLivingFaces() {
    FaceList list(true);
    constexpr int Seconds = 20;
    double busy = Microseconds([&] {
        for (int frame = 0; frame < Seconds * 30; ++frame) {
            engine::Single<engine::Clock>().Advance(1 / 30.0);
            for (auto& face : list.Faces)
                if (face->Tick()) list.Paint(*face);
        }
    });
    return busy / (Seconds * 1e6) * 100;
}

/// Built and drawn, of twenty people in turn.
template<int Pixels> double OneHead() {
    engine::Runtime fresh;
    engine::Single<LaunchSettings>().ChooseSecondGame();
    std::vector<heads::HeadModel> people;
    for (int i = 0; i < 20; ++i) {
        const HeadSheet::Sitter who = HeadSheet::Somebody(4 * i);
        people.push_back(heads::Visualize(*who.Look, who.Age, who.Gender, {}));
    }
    return Typical(11, [&] {
        return Microseconds([&] {
                   // The last argument is true only for heads smaller than 100 pixels, which here
                   // means the size of 50.
                   for (const auto& head : people) heads::DrawHead(head, heads::StillPose({}), Pixels, Pixels < 100);
               }) /
               20'000;
    });
}

/// Through 200 people, a row or so a frame.
double ScrollFrame() {
    SampleScreens sample;
    sample.Show("crowd");
    ShownScreen shown;
    int place = 0;
    return Typical(120, [&] {
        // Moves 60 further before each timed frame, so new rows keep coming; after the last of the
        // 120 frames the list stands at 7200.
        shown.List()->setProperty("contentY", ++place * 60.0);
        return Microseconds([&] { shown.Pass(1); }) / 1000;
    });
}

/// Eighty years in a town of 150 people, as far as saving is concerned.
struct LateLife {
    engine::Runtime Fresh;
    ecs::World World;
    ecs::Group Systems{World};
    std::shared_ptr<SaveDataManager> Saves;
    std::shared_ptr<Tracker> Memory = std::make_shared<Tracker>();
    WorldDateModule Date;

    // The order matters: the version and the disk are set before the save manager is first asked
    // for, and the manager is injected before the systems are initialised. Log lines are kept off
    // the console, where the results are printed.
    explicit LateLife(PartVT part = PartVT::VT1) {
        engine::Single<LaunchSettings>().VitoraVersion = part;
        Fresh.Provide<engine::Disk>(std::make_shared<engine::MemoryDisk>());
        engine::Single<engine::Log>().ToConsole = false;
        Saves = engine::Single<SaveDataManager>().shared_from_this();
        Saves->RegisterStateHoldersGroups(
            {std::make_shared<StateHolderOf<PermanentTracker>>(PermanentTracker::Id,
                                                               std::make_shared<PermanentTracker>()),
             std::make_shared<StateHolderOf<Tracker>>(Tracker::Id, Memory), nullptr, nullptr});
        Systems.Inject(Saves);
        Systems.Add((*ecs::Catalog::Instance().FindSystem("SaveData"))());
        Systems.Init();
        auto home = std::make_shared<Location>("home", "Poland", "Lodz");
        auto self = WorldGenerator::GenerateCharacter({});
        World.Post(Components::CharacterComponent{"world", self}).Put(Components::PersonComponent{"world", self});
        for (int i = 0; i < 150; ++i) {
            auto npc = WorldGenerator::GenerateTeacherData(WorldDate::FromYears(-20 - i % 40), home);
            World.Post(Components::NpcComponent{"world", npc}).Put(Components::PersonComponent{"world", npc});
        }
        // Years 1 to 79 are lived and saved. The eightieth is lived only, so the save that is
        // measured first has something new to write.
        for (int year = 1; year < 80; ++year) {
            LiveOneYear();
            Save(false);
        }
        LiveOneYear();
    }
    // Twenty entries a year, so the tracker has been given 1600 by the end.
    void LiveOneYear() {
        Date.NextIteration();
        for (int i = 0; i < 20; ++i)
            Memory->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
                                          {TrackPairKey::ActivityType, std::string("Library")}});
    }
    /// How long the frame of a save takes; files may be written behind it.
    double Save(bool async) {
        World.Post(Components::SaveDataRequest{async});
        double time = Microseconds([&] { Systems.Run(); }) / 1000;
        // Waits for the files after the time was taken, so a save never starts while the one
        // before it is still being written.
        engine::Single<FileSaver>().Flush();
        return time;
    }
};

// Only the first of the eleven saves has a new year to write; the others repeat it with nothing
// lived in between.
template<PartVT Part> double SaveLife() {
    LateLife life(Part);
    return Typical(11, [&] { return life.Save(true); });
}

double LoadLife() {
    LateLife life;
    // Brings the eightieth year into the files as well, before they are read back eleven times.
    life.Save(false);
    return Typical(11, [&] {
        LoadingFailReason reason{};
        return Microseconds([&] { life.Saves->TryLoadAnyLifeData(reason); }) / 1000;
    });
}

template<PartVT Part> double LifeOnDisk() {
    LateLife life(Part);
    life.Save(false);
    return static_cast<double>(life.Saves->LifeSize()) / 1e6;
}

// A new game is built for each run, outside the timing, so that no run finds anything left by
// another.
double NewLife() {
    return Typical(11, [] {
        HeadlessGame game(5);
        return Microseconds([&] { game.NewLife(); }) / 1000;
    });
}

/// From the tap on the phone to the first card, at the first visit: the work, and a sixtieth of a second for each
/// frame.
double DatingOpen() {
    return Typical(5, [] {
        DatingApp app({.KnowsTheApp = false});
        auto hasCard = [] {
            return DatingApp::IsOpen() && DatingApp::Player() && DatingApp::Mine<DatingSim::CandidateComponent>().Value;
        };
        int frames = 0;
        const double work = Microseconds([&] {
            // The press starts it, and each round is one frame until the card is there. More than
            // 600 frames, ten seconds of play, count as a failure.
            for (app.Press("datingSim"); !hasCard(); engine::Single<engine::Loop>().Advance())
                if (++frames > 600) throw std::runtime_error("the dating app shows no card");
        });
        // The frames ran without waiting, so their time on a screen is added: 90 milliseconds of
        // work in 30 frames give 90 + 500 = 590.
        return work / 1000 + frames * 1000.0 / 60;
    });
}

/// The busiest of the frames that follow an act, in milliseconds. The stand-in's answers are part of it.
double BusiestFrame(int frames) {
    double most = 0;
    while (frames-- > 0) most = std::max(most, Microseconds([] { engine::Single<engine::Loop>().Advance(); }));
    // From microseconds to milliseconds. The worst frame counts, since an average would hide a
    // single stutter.
    return most / 1000;
}

double DatingSwipe() {
    DatingApp app;
    app.Enter();
    return Typical(7, [&] {
        // Tries until the button can be pressed. Neither this wait nor the press itself is timed,
        // only the 45 frames after it.
        app.Until([&] { return app.Press("dislike"); });
        return BusiestFrame(45);
    });
}

/// Into a chat of 200 messages, all of them in view.
double DatingMessage() {
    DatingApp app;
    app.Enter();
    const std::string partner = Swiper::Match(app, "Ann");
    Swiper::FillChat(partner, 200);
    const DatingSim::ChatData chat = Swiper::OpenChat(app, partner);
    // Older messages come in portions, so the request is repeated until the whole chat of 200 is
    // loaded.
    app.Until([&] {
        EventSystem::Send(DatingSim::DatingSim_ChatMessagesLoadAdditionalHistoryEvent{chat});
        return chat.Messages.Count() == 200;
    });
    return Typical(5, [&] {
        // Each run writes one more message, so the chat only grows. A chat that is too short would
        // give a fine but false figure, so that is an error.
        if (chat.Messages.Count() < 200 || !Swiper::Write("Still there?"))
            throw std::runtime_error("there is no long chat to write in");
        return BusiestFrame(20);
    });
}

/// Brings in friends until there are 150 people, and employers until there are 300 organisations.
void FillTown(SampleLife& game) {
    using namespace Components;
    auto& model = Vitora::Model::Instance();
    const auto& [world, character] = model.GetFirst<CharacterComponent>().At<CharacterComponent>();
    // The count is read once and then goes up with the requests, because the new people appear
    // only when time passes. A second call therefore adds only what is missing, such as 3 requests
    // for 147 people.
    for (std::size_t people = model.GetNpcEntities().size(); people < 150; ++people)
        model.Send(GenerateNpcRequest{
            world, {.Age = WorldDate::FromYears(20), .PersonalRelationshipType = PersonalRelationshipType::Friend}});
    game.Pass(0.1);
    const auto& positions = SettingsProvider::Get<PositionsSettings>().Configurations;
    // Goes through the configured positions in turn and starts again from the first when they run
    // out.
    for (std::size_t town = model.GetEntities<OrganizationComponent>().size(); town < 300; ++town)
        model.Send(CreateOrganizationRequest{
            world, JobPositionFactory::CreateMany(character->CurrentLocation(), {positions[town % positions.size()]})
                       .front()});
    game.Pass(0.1);
    game.Answer();
}

/// A list of well over thirty friends opens: in which frame its last head comes.
double HeadsOfAList() {
    SampleLife game(3, {}, [] { engine::Single<LaunchSettings>().ChooseSecondGame(); });
    game.NewLife();
    FillTown(game);
    Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::RelationshipsScreen);
    game.Pass(1);
    ShownScreen shown(0);
    const auto& studio = engine::Single<heads::HeadStudio>();
    int last = 0;
    // The sleep gives each frame about its real length, so that work going on beside the frames
    // has the time it would have in play.
    for (int frame = 1, drawn = 0; frame <= 60; ++frame, QThread::msleep(16)) {
        shown.Pass(1);
        // The exchange stores the new count and gives back the old one: 4 before and 7 now differ,
        // so this frame brought heads. The last such frame is the answer, and 0 means that none
        // came within 60.
        if (std::exchange(drawn, studio.Drawn) != studio.Drawn) last = frame;
    }
    return last;
}

/// What each of ninety years costs, in milliseconds, with all that the player would see.
std::vector<double> NinetyYears(bool inFullTown) {
    std::vector<double> years;
    for (std::uint64_t seed = 1; years.size() < 90; ++seed) {
        SampleLife game(seed);
        game.NewLife();
        bool passes = true;
        while (passes && years.size() < 90) {
            // Repeated each year, since people and employers may have gone since the last one.
            if (inFullTown) FillTown(game);
            while (game.AnswerPopup()) game.Pass(0.5);
            WorldDate before = WorldDateModule::CurrentDate();
            double time = Microseconds([&] {
                              Vitora::Model::Instance().NextIteration();
                              // One frame belongs to the year, as the player sees the result only
                              // after it.
                              engine::Single<engine::Loop>().Advance();
                          }) /
                          1000;
            // What is still on its way is answered before the year; that is the player's time, not the game's.
            if (WorldDateModule::CurrentDate() != before)
                years.push_back(time);
            else
                passes = game.AgeUp();
        }
    }
    return years;
}

double SlowYear() {
    auto years = NinetyYears(true);
    std::sort(years.begin(), years.end());
    // With 90 years this is index 85, so only four years were slower.
    return years[years.size() * 95 / 100];
}

// The town is left as each life makes it, and the sum is turned from milliseconds into seconds.
double AllYears() {
    double sum = 0;
    for (double year : NinetyYears(false)) sum += year;
    return sum / 1000;
}

/// With its line for the log, late in a life in a full town.
double AnalyticsEvent() {
    SampleLife game(3);
    game.NewLife();
    game.Live(80);
    FillTown(game);
    // The lines are written and thrown away, so making them is timed, but storing them is not.
    engine::Runtime::Current().Provide<engine::AnalyticsService>(engine::AnalyticsLog("/dev/null"));
    return Typical(
        101, [] { return Microseconds([] { AnalyticsManager::Instance().SendCustomEvent(GameEvents::AgePlus); }); });
}

/// From the press on the button of the years to the new line of the diary, with 150 people around.
template<PartVT Part> double TapToDiary() {
    SampleLife game(3, {}, [] { engine::Single<LaunchSettings>().VitoraVersion = Part; });
    game.NewLife();
    FillTown(game);
    // The same life must last through 30 years here and at least one for each of the 21 runs.
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    for (int year = 0; year < 30; ++year) game.AgeUp();
    // An answer may lead to another screen.
    auto diaryYears = [&] {
        // Goes on until no popup is open and no way home is left to press, so that the screen
        // below is the main one. For another screen the cast to a reference throws.
        do game.Pass(1.5);
        while (game.AnswerPopup() || game.Press("home"));
        return dynamic_cast<MainScreenController&>(*ScreenManager::Instance().CurrentScreen())
            .Diary()
            .Children()
            .size();
    };
    return Typical(21, [&] {
        double time = 0;
        int taps = 0;
        // A tap may only open a question instead of a new year. diaryYears answers it and counts
        // again, and each further tap overwrites the time, so only the tap that brought the new
        // line is kept.
        for (std::size_t years = diaryYears(); diaryYears() == years;) {
            if (++taps > 20) throw std::runtime_error("the diary gets no new year, " + game.Standing());
            time = Microseconds([&] {
                game.Press("agePlus");
                engine::Single<engine::Loop>().Advance();
                engine::Single<engine::Loop>().Advance(); // in which the shops get their new stock
            });
        }
        return time / 1000;
    });
}

/// From the files to the index, as at the first start in a language.
double LoadAllStories() {
    return Typical(7, [] {
        // Made anew for each run and outside the timing, so no run finds stories that an earlier
        // one loaded.
        engine::Runtime fresh;
        return Microseconds([] { StoriesLoadingOperation().Begin(); }) / 1000;
    });
}

/// What the real program told by each name (see measured.cpp), and how many milliseconds after its start.
struct Told {
    double Value, After;
};
// Runs the program to its end and reads its output as pairs of a name and a number. After is the
// moment at which the pair was read here, so it includes the start of the process. If the program
// cannot be started, the map is empty and the at of the callers throws.
std::map<std::string, Told> StartProgram(const QTemporaryDir& folder, const std::string& mode = {}) {
    const QString command =
        "LIFE_DATA='" + folder.path() + "' '" + QCoreApplication::applicationDirPath() + "/measured' ";
    auto start = Clock::now();
    FILE* lines = popen((command.toStdString() + mode + " 2>/dev/null").c_str(), "r");
    std::map<std::string, Told> told;
    // One more than the 99 characters that fscanf may read, for the closing zero.
    char name[100];
    for (double value; lines && std::fscanf(lines, "%99s %lf", name, &value) == 2;)
        told[name] = {value, std::chrono::duration<double, std::milli>(Clock::now() - start).count()};
    if (lines) pclose(lines);
    return told;
}
double FirstFrame() {
    // The folder lives until the whole expression is done, so the program has it for its full run,
    // and each of the five starts finds an empty one.
    return Typical(5, [] { return StartProgram(QTemporaryDir()).at("first_frame").After; });
}
double Memory() { return StartProgram(QTemporaryDir()).at("memory_mb").Value; }

/// A start that goes on with a life of sixty years.
const Told& GoingOn(const char* name) {
    // Done once, at the first call, and shared by the three measures that ask for it. Both starts
    // use the same folder: the first leaves a life there, and the second goes on with it.
    static const auto told = [] {
        const QTemporaryDir folder;
        StartProgram(folder, "--live");
        return StartProgram(folder, "--go-on");
    }();
    return told.at(name);
}

// Take must give its result in Unit already; nothing is converted when it is printed.
struct Measure {
    const char* Name;
    const char* Unit;
    double (*Take)();
};
constexpr Measure Measures[] = {
    {"idle_frame_us", "us", IdleFrame},
    {"walk_ns", "ns", Walk},
    {"first_frame_ms", "ms", FirstFrame},
    {"memory_mb", "MB", Memory},
    {"start_to_play_ms", "ms", [] { return GoingOn("playable").After; }},
    {"memory_in_a_life_mb", "MB", [] { return GoingOn("memory_mb").Value; }},
    {"idle_window_cpu_percent", "%", [] { return GoingOn("idle_cpu").Value; }},
    {"new_life_ms", "ms", NewLife},
    {"year_ms_p95", "ms", SlowYear},
    {"ninety_years_s", "s", AllYears},
    {"tap_to_diary_ms", "ms", TapToDiary<PartVT::VT1>},
    {"tap_to_diary_vt2_ms", "ms", TapToDiary<PartVT::VT2>},
    {"analytics_event_us", "us", AnalyticsEvent},
    {"stories_load_ms", "ms", LoadAllStories},
    {"save_ms", "ms", SaveLife<PartVT::VT1>},
    {"save_vt2_ms", "ms", SaveLife<PartVT::VT2>},
    {"load_ms", "ms", LoadLife},
    {"life_on_disk_mb", "MB", LifeOnDisk<PartVT::VT1>},
    {"life_on_disk_vt2_mb", "MB", LifeOnDisk<PartVT::VT2>},
    {"dating_open_ms", "ms", DatingOpen},
    {"dating_swipe_ms", "ms", DatingSwipe},
    {"dating_message_ms", "ms", DatingMessage},
    {"face_us", "us", OneFace},
    {"head_ms_50", "ms", OneHead<50>},
    {"head_ms_130", "ms", OneHead<130>},
    {"head_ms_260", "ms", OneHead<260>},
    {"list_heads_frames", "frames", HeadsOfAList},
    {"scroll_frame_ms", "ms", ScrollFrame},
    {"ten_faces_cpu_percent", "%", TenLivingFaces},
};

} // namespace

int main(int argc, char** argv) {
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    // Both variables must be set before the application is made, which reads the platform from
    // them. The software backend draws without a graphics card.
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    // Names on the command line choose the measures, and without any all are taken. They run in
    // the order of the table, and an unknown name is passed over in silence.
    std::vector<std::string> wanted(argv + 1, argv + argc);
    for (const Measure& measure : Measures)
        if (wanted.empty() || std::find(wanted.begin(), wanted.end(), measure.Name) != wanted.end()) {
            // Three significant digits: 0.12345 is printed as 0.123, and 1234.5 as 1.23e+03.
            std::printf("%s %.3g %s\n", measure.Name, measure.Take(), measure.Unit);
            // Shows each result as soon as it is there, even when the output goes to a file or a
            // pipe, since the later ones may take long.
            std::fflush(stdout);
        }
}
