/*
 * Plays whole starts of the configuration loading against a local server that gives back Status
 * and Answer. Each Start makes a new Runtime but uses the same Disk, so a later Start in a test
 * acts as a restart that finds what an earlier one saved. The tests cover three sources: the
 * server's answer, the saved one and the built-in values.
 */
#include "game/services/ServerConfig.h"

#include "engine/Log.h"
#include "engine/platform/Preferences.h"
#include "game/app/config/ServerConfigLoading.h"
#include "game/model/CommonSettings.h"
#include "support/LocalServer.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct ServerConfigTest : testing::Test {
    std::shared_ptr<MemoryDisk> Disk = std::make_shared<MemoryDisk>();
    std::string Answer;
    int Status = 200;
    LocalServer::Request Asked;
    int Requests = 0;
    // Stands last so that it is destroyed first: its handler writes to the members above.
    LocalServer Server{[this](const LocalServer::Request& request) {
        Asked = request;
        ++Requests;
        return LocalServer::Answer{Status, Answer};
    }};

    /// A whole start of the program, as far as the configuration goes.
    ServerConfigData Start(const std::function<void()>& prepare = {}) {
        Runtime fresh;
        Single<Log>().ToConsole = false;
        fresh.Provide<engine::Disk>(Disk);
        SettingsProvider::Get<ServerConfigSettings>()._address = Server.Url() + "/";
        // Runs after the test's own settings and before loading begins, so it can override them
        // for this start.
        if (prepare) prepare();
        ServerConfigLoading loading;
        loading.Begin();
        EXPECT_TRUE(PassUntil([&] { return loading.IsDone(); }));
        return ServerConfig::Instance().Data;
    }
};

TEST_F(ServerConfigTest, TellsTheServerWhoAsks) {
    Answer = R"({"Data": {}})";
    Start();
    EXPECT_EQ(Asked.Path, "/api/example.onelife/Android/Config-0/live");
    EXPECT_EQ(Asked.Headers["content-type"], "application/json");
    EXPECT_LT(Asked.Body.find("\"language\""), Asked.Body.find("\"app_version\""));
    Start([] { Single<Preferences>().Set("TestConfigState", 1); });
    EXPECT_EQ(Asked.Path, "/api/example.onelife/Android/Test/live");
}

TEST_F(ServerConfigTest, AnAnswerHoldsAsItWasSentAndIsCompletedWhereRecordsAreMissing) {
    // Inside Config, the missing number UnlimitedTime stays 0, while the missing record
    // AdventureSettings is filled in with its delay of 2. RateUs is null and gets its defaults
    // too, and the unknown New is passed over.
    Answer = R"({"Data": {"Config": {"MaxEnergy": 5, "DeathChancesList": [{"MaxAge": 7}]}, "RateUs": null, "New": 1}})";
    ServerConfigData data = Start();
    EXPECT_EQ(data.Config.MaxEnergy, 5);
    EXPECT_EQ(data.Config.UnlimitedTime, 0) << "a record that was sent holds as it is";
    EXPECT_EQ(data.Config.DeathChancesList.size(), 1u);
    EXPECT_EQ(data.Config.AdventureSettings.AdventureStartDelayTime, 2);
    EXPECT_EQ(data.RateUs.MaxDisplayCount, 3);
    EXPECT_EQ(data.ForceUpdate.MinRequiredAppVersion, "1.0.0(0)");

    Status = 500;
    data = Start();
    EXPECT_EQ(data.Config.MaxEnergy, 5) << "without a server the last answer goes on";
    EXPECT_EQ(data.RateUs.MaxDisplayCount, 3);
    // Counts this start alone. An answer with 5 was saved before, yet 100 comes back and the
    // server is not asked.
    Requests = 0;
    data = Start([] { SettingsProvider::Get<CommonSettings>().ConfigMode = ConfigMode::IgnoreRemoteAndSaved; });
    EXPECT_EQ(data.Config.MaxEnergy, 100);
    EXPECT_EQ(Requests, 0);
}

TEST_F(ServerConfigTest, NoAnswerStopsTheGame) {
    // These range from no text at all to a wrong type deep inside Config, and each must lead to
    // the built-in 100.
    for (const char* answer : {"", "<html>", "[]", "{}", R"({"Data": 3})",
                               R"({"Data": {"Config": {"MaxEnergy": "much"}}})", R"({"Data": {"Config": 7}})"}) {
        Answer = answer;
        EXPECT_EQ(Start().Config.MaxEnergy, 100) << answer;
    }
    Status = 404;
    EXPECT_EQ(Start().Config.MaxEnergy, 100);
    EXPECT_TRUE(Disk->List(UserFolder().Path + "/config").empty()) << "nothing is kept that nobody sent";
}

} // namespace
