/*
 * Checks what the game reports about its player, how the log file keeps it, and which records
 * survive a restart, a trip in a bundle or a step back in time. Events are caught through a hook
 * or read back from the log as JSON lines. The record tests change values in a running life, then
 * quit, restart or go back, and compare. The last test covers settings files in the user's folder.
 */
#include "game/core/AnalyticsManager.h"

#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Reporting.h"
#include "engine/time/Loop.h"
#include "game/app/ErrorsHandler.h"
#include "game/life/death/TimeMachine.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/services/FullSaveData.h"
#include "game/services/InGameTimer.h"
#include "game/services/PlatformSettings.h"
#include "game/services/ServerConfig.h"
#include "support/Restart.h"
#include "support/samples/SampleLife.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

using engine::Single;

namespace {

AnalyticsManager::Parameters Sent(const std::function<void()>& send) {
    AnalyticsManager::Parameters sent;
    // Each event overwrites sent, so the last one counts. The hook refers to this local variable
    // and is therefore removed before the function returns.
    Single<engine::Analytics>().OnEvent = [&](auto&, const auto& parameters) { sent = parameters; };
    send();
    Single<engine::Analytics>().OnEvent = {};
    return sent;
}

TEST(AnalyticsEvents, KnowTheOneBeforeAndKeepTheCallersValues) {
    engine::Runtime fresh;
    auto& analytics = AnalyticsManager::Instance();
    analytics.SendCustomEvent("First");
    Single<engine::Loop>().Advance(61);
    // One click value is given by the caller and must stand, while the missing one is filled in as
    // "Unknown". The 61 seconds show up as the minute and second between the two time stamps.
    auto sent = Sent([&] { analytics.SendCustomEvent("Second", {{"LastClickScreen", "mine"}}); });
    EXPECT_EQ(sent, (AnalyticsManager::Parameters{{"TimeStamp", "01/01/2025 00:01:01"},
                                                  {"PreviousTimeStamp", "01/01/2025 00:00:00"},
                                                  {"LastClickElement", "Unknown"},
                                                  {"LastClickScreen", "mine"}}));
    // Ends a visit and gives its length as reported. The second call finds no open visit and must
    // not count the first one again.
    auto visit = [&] { return Sent([&] { analytics.RegisterDatingSimEndSession(); })["DatingSimSessionTime"].Text(); };
    analytics.RegisterDatingSimStartSession();
    Single<engine::Loop>().Advance(5);
    EXPECT_EQ(visit(), "5");
    EXPECT_EQ(visit(), "0") << "one that never began";
}

struct AnalyticsLogFile : testing::Test {
    // The process id keeps test programs that run side by side from sharing a file.
    const std::string Path = testing::TempDir() + "analytics-" + std::to_string(getpid()) + ".log";
    ~AnalyticsLogFile() override {
        for (const char* ending : {"", ".1"}) std::filesystem::remove(Path + ending);
    }
    std::vector<json::Value> Lines() const {
        std::vector<json::Value> lines;
        std::ifstream file(Path);
        // Every line must be a whole JSON value, so a line break inside a text would break the
        // parsing if it were written as it is.
        for (std::string line; std::getline(file, line);) lines.push_back(json::Parse(line));
        return lines;
    }
};

TEST_F(AnalyticsLogFile, HoldsALifeWithAllKeys) {
    SampleLife game(2, {},
                    [&] { engine::Runtime::Current().Provide<engine::AnalyticsService>(engine::AnalyticsLog(Path)); });
    game.NewLife();
    game.Live(7);
    Death::Kill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(1);
    EXPECT_NE(Lines().back().Find("event")->Text, "LifeEnds") << "it waits for a save";
    // Quitting saves the life, and that releases the "LifeEnds" event.
    Single<ui::Stage>().Quit();

    const auto lines = Lines();
    EXPECT_EQ(lines.front().Find("event")->Text, "FirstLaunch");
    EXPECT_EQ(lines.front().Find("user")->Find("GangsGangName")->Text, "None");
    ASSERT_EQ(lines.back().Find("event")->Text, "LifeEnds");
    // The first line carries the user's properties, and later lines repeat just those that
    // changed, so a missing key here is right.
    EXPECT_FALSE(lines.back().Find("user")->Find("GangsGangName")) << "only what has changed";
    const json::Value& end = *lines.back().Find("parameters");
    for (CharacterData key : reflect::ValuesOf<CharacterData>()) EXPECT_TRUE(end.Find(reflect::NameOf(key)));
    // Ages are padded to three digits, so 7 is written as "007".
    EXPECT_EQ(end.Find("CharacterAge")->Text, "007");
    EXPECT_EQ(end.Find("CharacterSexuality")->Text, "");
    EXPECT_GT(end.Find("CharacterContactsCount")->Int, 0);
    EXPECT_GT(end.Find("LifetimeIRL")->Real, 0);
}

TEST_F(AnalyticsLogFile, TellsOnWhichDeviceTheGameCrashed) {
    engine::Runtime fresh;
    Single<engine::Log>().ToConsole = false;
    auto& service = fresh.Provide<engine::AnalyticsService>(engine::AnalyticsLog(Path));
    Single<engine::Device>().Id = "mine";
    ErrorsHandler::Ensure();
    service.ReportUncaughtExceptions();
    // Device id, handler and reporting are set up before the exception is logged. The crash must
    // be in the file at once, as nothing flushes or quits before it is read.
    Single<engine::Log>().Write(engine::LogType::Exception, "Boom");
    ASSERT_FALSE(Lines().empty());
    EXPECT_EQ(Lines().front().Find("crash")->Text, "Boom");
    EXPECT_EQ(Lines().front().Find("device_id")->Text, "mine");
}

TEST_F(AnalyticsLogFile, KeepsOneOlderFileAndSurvivesTheDisk) {
    engine::Runtime fresh;
    // On Linux every write to /dev/full fails as if the disk were full. Such a log must stay
    // silent, so the listener has to count no complaints.
    auto log = engine::AnalyticsLog(Path, 500), nowhere = engine::AnalyticsLog("/dev/full");
    int complaints = 0;
    const auto counting = Single<engine::Log>().Listen([&](auto, auto, auto) { ++complaints; });
    for (int i = 0; i < 100; ++i)
        for (const auto& service : {log, nowhere}) {
            // The text holds a quote, a line break and a byte that is not valid UTF-8, and the
            // line must still be readable JSON.
            service->LogEvent("Event", {{"number", i}, {"text", "a \"line\"\n\xff"}});
            service->Flush();
        }
    EXPECT_EQ(Lines().back().Find("parameters")->Find("number")->Int, 99);
    // file_size throws for a missing file, so this also proves that an older file was split off.
    for (const char* ending : {"", ".1"}) EXPECT_LE(std::filesystem::file_size(Path + ending), 500u);
    EXPECT_EQ(complaints, 0);
}

TEST(AnalyticsEvents, CountWhatALifeHasSeen) {
    SampleLife game(2);
    game.NewLife();
    using enum LifeEventType;
    Tracker& tracker = *Vitora::Model::Instance().GetTracker();
    auto track = [&](const char* how, TrackPair more = {}) {
        tracker.TrackMany<TrackPair>(
            {{TrackPairKey::LifeEventType, NpcCommunication}, {TrackPairKey::NpcCommunicationType, how}, more});
    };
    // The bare tracks count for love alone. A wedding, a break and sex count through the pair
    // added below, so each is tracked twice and counted once.
    for (const char* how : {"StartLove", "StartLove", "Wedding", "Break", "Sex"}) track(how);
    track("Wedding", {TrackPairKey::LifeEventType, GotMarried});
    track("Break", {TrackPairKey::LifeEventType, MarriageBrokeUp});
    track("Sex", {TrackPairKey::ProtectionSexType, "ProtectedSex"});
    // Three visits to a crime count as three, while the gym adds nothing.
    tracker.Track(ActivityVisit{"Burglary", 3});
    tracker.Track(ActivityVisit{"Gym", 1});
    auto sent = Sent([] { AnalyticsManager::Instance().SendCustomEvent("Now"); });
    for (auto [key, count] : {std::pair{"SO", 2}, {"Wedding", 1}, {"Divorce", 1}, {"Sex", 1}, {"Crimes", 3}})
        EXPECT_EQ(sent["Character" + std::string(key) + "Count"], count) << key;
}

TEST(ServiceRecords, OutliveAQuitAndTravelInTheBundle) {
    // Wraps the records of the manager that is current at the call, so each game must ask for its
    // own list.
    auto records = [] {
        StateHoldersGroup group("Records", SaveDataType::LifeIteration);
        for (const auto& record : Single<SaveDataManager>().SaveDataList())
            group.Add(std::make_shared<SaveDataContainerWrapper>(record));
        return std::vector{group};
    };
    std::shared_ptr<engine::MemoryDisk> disk;
    std::string revenue, bundle, name;
    {
        SampleLife game(2);
        game.NewLife();
        game.Live(2);
        name = Vitora::Model::Instance().GetCharacter()->Id;
        AnalyticsManager::Instance().RegisterAdsInteraction("Banner", 0.25f, true);
        // Near 600000 a float moves in steps of 0.0625, so a frame of 1/60 second added to one
        // would be lost. The 2 seconds passed below must arrive nevertheless.
        Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().TotalPlaytimeInSeconds = 600000;
        game.Pass(2);
        Single<ui::Stage>().Quit();
        revenue = AnalyticsManager::Instance().StateToString();
        Save::Server::FullSaveData all;
        all.SetupMain(records());
        // Setting up the same group twice must replace it, not add a second one.
        all.SetupMain(records());
        EXPECT_EQ(all.StateHoldersGroupsData.size(), 1u);
        bundle = all.ToJson();
        disk = game.Disk();
    }
    {
        HeadlessGame game(3, disk);
        EXPECT_EQ(AnalyticsManager::Instance().StateToString(), revenue);
        EXPECT_NEAR(Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().TotalPlaytimeInSeconds, 600002, 0.5)
            << "frames count also after a week";
    }
    HeadlessGame fresh;
    const auto all = json::Read<Save::Server::FullSaveData>(bundle, json::Form::Plain);
    auto others = records();
    // The name still matches but the save type does not, so the upload must leave the character
    // alone.
    others.front().SaveDataType = SaveDataType::Common;
    const auto& me = Single<SaveDataManager>().GetSaveData<Save::CharacterSaveData>().Character;
    all.UploadMain(others);
    EXPECT_EQ(me.Id, "");
    all.UploadMain(records());
    EXPECT_EQ(me.Id, name);
}

// These values are set after the last year was lived, so the year the time machine loads does not
// hold them. They must be carried over the load and then also survive a quit.
TEST(ServiceRecords, DoNotGoBackInTime) {
    // Fetched anew at each call, as a load or a restart may replace the component.
    auto rating = []() -> RateUsState& {
        using Components::GlobalStateComponent;
        return Vitora::Model::Instance().GetFirst<GlobalStateComponent>().At<GlobalStateComponent>().RateUsState;
    };
    auto played = []() -> float& {
        return Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().VitoraPlaytimeInSeconds;
    };
    auto banners = [] {
        return json::Read<AnalyticsSaveData>(AnalyticsManager::Instance().StateToString()).AdsRevenueData;
    };
    std::optional<SampleLife> game(std::in_place, 2);
    auto allHold = [&] {
        EXPECT_EQ(Vitora::Model::Instance().GetCharacter()->AgeInYears(), 1);
        EXPECT_EQ(banners().at(0).TotalRevenue, 0.25f);
        EXPECT_TRUE(json::Equal(rating(), {2, 1, true, {"somebody"}}));
        // Allows 1000 to 1010 seconds, because the time that passes in the test is added to the
        // 1000.
        EXPECT_NEAR(played(), 1005, 5);
    };
    game->NewLife();
    game->Live(2);
    AnalyticsManager::Instance().RegisterAdsInteraction("Banner", 0.25f, true);
    rating() = {2, 1, true, {"somebody"}};
    played() = 1000;
    EventSystem::Send(Messages::TimeMachineUse(1));
    game->Pass(6);
    allHold();

    // Replaces the game inside the optional. allHold reaches everything through the current
    // singletons, so it works on the new game as well.
    QuitAndStart(game, 3);
    allHold();
}

TEST(LocalSettings, LieOverTheContentUnlessBroken) {
    engine::Runtime fresh;
    auto& disk = fresh.Provide<engine::Disk>(std::make_shared<engine::MemoryDisk>());
    fresh.Provide(std::make_shared<engine::UserFolder>("/data"));
    disk.MakeFolder("/data/settings/app");
    // The second key is not known, and that makes the whole file count as broken: Ads stays false
    // although its own entry is well formed. The log must name both the file and the key.
    disk.Write("/data/settings/Platform.json", R"({"Ads": true, "Notificatons": false})");
    disk.Write("/data/settings/app/ServerConfig.json", R"({"Data": {"RateUs": {"Version": 2}}})");
    std::string told;
    Single<engine::Log>().ToConsole = false;
    const auto reading = Single<engine::Log>().Listen([&](std::string_view text, auto, auto) { told += text; });
    EXPECT_FALSE(SettingsProvider::Get<PlatformSettings>().Ads);
    EXPECT_TRUE(told.find("Platform.json") != told.npos && told.find("Notificatons") != told.npos) << told;
    EXPECT_EQ(ServerConfig::Instance().Data.RateUs.Version, 2);
    // The file gives just the version, so the other value still comes from the content beneath it.
    EXPECT_EQ(ServerConfig::Instance().Data.RateUs.MaxDisplayCount, 3);
}

} // namespace
