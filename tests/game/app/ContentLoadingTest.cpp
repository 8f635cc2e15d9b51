/*
 * Takes remote content from the catalog to the stored pack, against a local server and a disk in
 * memory. The fixture outlives the Runtime: each Start builds a new one on the same disk, which
 * stands for another launch of the game. Tests change what the host delivers through Pack and
 * Away, cut the connection through the Device, and let frames pass until an operation is done or
 * has failed. Start has to come first, because the downloads look up their keys in the catalog it
 * loads.
 */
#include "game/app/content/ContentOperations.h"
#include "game/app/content/RemoteContent.h"

#include "engine/Log.h"
#include "engine/files/Cipher.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/CommonSettings.h"
#include "support/HeadlessGame.h"
#include "support/LocalServer.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// A host with one pack of stories, and a game that starts.
struct ContentLoadingTest : testing::Test {
    std::string Pack = std::string(3000, 's');
    // Counts the answers to all paths but the catalog's; requests refused with 503 are not
    // counted.
    std::atomic<int> Fetched = 0;
    std::atomic<bool> Away = false;
    LocalServer Server{[this](const LocalServer::Request& request) -> LocalServer::Answer {
        if (Away) return {503, ""};
        // Size and checksum describe 3000 times the letter s and are not taken from Pack, so a
        // test that changes Pack makes the host deliver something the catalog did not promise.
        if (request.Path == "/VT1/Android/catalog_1.0.0.json")
            return {200, R"({"Packs": [{"Key": "../stories", "Labels": ["StoryLocale-en", "StoryType-AgePlus"],
                    "File": "stories.json", "Size": 3000, "Md5": ")" +
                             Md5(std::string(3000, 's')) + R"("}]})"};
        ++Fetched;
        return {200, Pack};
    }};
    std::shared_ptr<MemoryDisk> Disk = std::make_shared<MemoryDisk>();
    std::unique_ptr<Runtime> Now;
    std::vector<std::string> Events, Progress, Failures;

    void Start() {
        // The old runtime has to go before the new one is built; the assignment alone would
        // construct the second while the first still lives.
        Now.reset();
        Now = std::make_unique<Runtime>();
        Single<Log>().ToConsole = false;
        // The same disk every time, so what an earlier launch stored is found again.
        Now->Provide<engine::Disk>(Disk);
        SettingsProvider::Get<RemoteCatalogSettings>()._pathToCatalog = Server.Url() + "/";
        Single<Analytics>().OnEvent = [this](auto& event, auto&) { Events.push_back(event); };
        RemoteCatalogLoadingOperation catalog;
        catalog.Begin();
        EXPECT_TRUE(PassUntil([&] { return catalog.IsDone(); }));
    }
    // Waits until the download is done or a failure is noted, and leaves it to the caller to ask
    // which. Failures is not cleared here, so an entry from an earlier attempt would end the wait
    // at once.
    std::unique_ptr<ContentDownloadingOperation> Load() {
        auto download = std::make_unique<ContentDownloadingOperation>(
            [] { return Single<RemoteContent>().KeysWith(StoryPacks::LabelsOf("AgePlus")); });
        download->ProgressUpdated = [this](const std::string& text) { Progress.push_back(text); };
        download->OnFail = [this](auto type) { Failures.push_back(reflect::NameOf(type)); };
        download->Begin();
        PassUntil([&] { return download->IsDone() || !Failures.empty(); });
        return download;
    }
};

// The second launch must find the pack on the disk: the host still counts one fetch, and no event
// is sent.
TEST_F(ContentLoadingTest, FetchesAPackOnceAndKeepsIt) {
    Start();
    EXPECT_TRUE(Load()->IsDone());
    // 3000 bytes divided by 1024 are 2.93 KB. Only the part from the slash on is compared, as the
    // amount before it depends on the progress.
    EXPECT_EQ(Progress.back().substr(Progress.back().find('/')), "/ 2.93 KB");
    StoriesLoadingOperation stories;
    stories.Begin();
    // Other story files may stand beside this one, so only those with the text of the pack are
    // counted.
    EXPECT_EQ(std::ranges::count(Single<StoryPacks>().Files, Pack, &StoryFile::Text), 1);

    // Forgets the events of the first download, so that the check below sees the second launch
    // alone.
    Events.clear();
    Start();
    EXPECT_TRUE(Load()->IsDone());
    EXPECT_EQ(Fetched, 1);
    EXPECT_TRUE(Events.empty()) << "what is here needs no download";
    EXPECT_EQ(Single<Preferences>().GetInt("FirstClearCache"), 2);
}

TEST_F(ContentLoadingTest, WhatIsHereIsPlayedWhileTheHostIsAway) {
    Start();
    ASSERT_TRUE(Load()->IsDone());
    // From here the catalog is refused as well as the pack. Start still expects its operation to
    // be done, and the text can only come from the disk.
    Away = true;
    Start();
    EXPECT_EQ(Single<RemoteContent>().Texts(StoryPacks::LabelsOf("AgePlus")).size(), 1u);
}

// The pack never fits its checksum, so the loading scene cannot finish by itself and "back" has to
// lead on into the game. One fetch means that the pack is not asked for again on the way.
TEST_F(ContentLoadingTest, BackGoesOnWithoutAPackThatCannotBeHad) {
    Pack = "not what the catalog promised";
    Start();
    SettingsProvider::Get<CommonSettings>().ConfigMode = ConfigMode::IgnoreRemoteAndSaved;
    auto& stage = Single<ui::Stage>();
    stage.Load("LoadingScene");
    Single<Loop>().Advance();
    // The button need not be there in the first frame, so the press is repeated until it finds
    // one.
    ASSERT_TRUE(PassUntil([] { return HeadlessGame::Press("back"); }));
    EXPECT_TRUE(PassUntil([&] { return stage.SceneName() == "GameScene"; }));
    EXPECT_EQ(Fetched, 1);
}

// One operation is begun three times: without a connection, with content that does not fit, and
// with the right content. A failure must leave it fit for another Begin.
TEST_F(ContentLoadingTest, AFailedDownloadCanBeTriedAgain) {
    Start();
    Single<Device>().Online = false;
    auto download = Load();
    EXPECT_EQ(Failures, std::vector<std::string>{"RemoteResourceNotReachable"});
    EXPECT_EQ(Fetched, 0);

    Single<Device>().Online = true;
    Pack = "something else";
    // Otherwise the wait below would end on the failure from being offline.
    Failures.clear();
    download->Begin();
    PassUntil([&] { return !Failures.empty(); });
    EXPECT_EQ(Failures.size(), 1u) << "what does not fit the catalog is not taken";
    EXPECT_FALSE(download->IsDone());

    Pack = std::string(3000, 's');
    download->Begin();
    EXPECT_TRUE(PassUntil([&] { return download->IsDone(); }));
}

// A path may leave out the scheme before "://", but another scheme, a missing host, two addresses
// in one or an empty path are refused.
TEST(RemoteCatalog, HasAnAddressOfTheWeb) {
    for (auto [path, correct] : {std::pair{"https://example.com/content", true},
                                 {"://example.com", true},
                                 {"ftp://example.com", false},
                                 {"https://", false},
                                 {"http://example.com http://example.org", false},
                                 {"", false}}) {
        RemoteCatalogSettings settings;
        settings._pathToCatalog = path;
        EXPECT_EQ(settings.RemotePathIsCorrect(), correct) << path;
    }
}

TEST_F(ContentLoadingTest, WithoutAHostTheGameHasItsOwnContent) {
    Start();
    // Names under "invalid" are reserved and never resolve, so no catalog can be had. The
    // operation must be done all the same, or the game would wait for ever.
    SettingsProvider::Get<RemoteCatalogSettings>()._pathToCatalog = "https://example.invalid";
    RemoteCatalogLoadingOperation catalog;
    catalog.Begin();
    EXPECT_TRUE(PassUntil([&] { return catalog.IsDone(); }));
    ContentDownloadingOperation unknown([] { return std::vector<std::string>{"nowhere"}; });
    unknown.OnFail = [this](auto type) { Failures.push_back(reflect::NameOf(type)); };
    unknown.Begin();
    // No frame has passed since Begin, so the failure has to be told within that call.
    EXPECT_EQ(Failures, std::vector<std::string>{"CatalogNotAvailable"});
    // With no keys there is nothing to fetch, and Begin alone completes the download.
    ContentDownloadingOperation nothing([] { return std::vector<std::string>{}; });
    nothing.Begin();
    EXPECT_TRUE(nothing.IsDone());
}

TEST_F(ContentLoadingTest, HandsOnASceneOnlyWhenItsPackIsHere) {
    Start();
    std::string loaded;
    RemoteSceneLoadingOperation unknown("nowhere", "Lost"), known("../stories", "Island");
    // Writes down the scene together with the number of fetches so far. "Island1" shows that the
    // pack had arrived when the scene was handed on; too early a call would give "Island0", and
    // one for the unknown key would add "Lost".
    unknown.SceneLoaded =
        known.SceneLoaded = [&](const std::string& scene) { loaded += scene + std::to_string(Fetched); };
    unknown.Begin();
    known.Begin();
    EXPECT_TRUE(PassUntil([&] { return known.IsDone(); }));
    EXPECT_EQ(loaded, "Island1");
    EXPECT_FALSE(unknown.IsAvailable() || unknown.IsDone());
}

} // namespace
