#include "engine/ui/Stage.h"
#include "game/app/Application.h"
#include "game/app/GameScene.h"
#include "game/app/HeadlessGame.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"

#include <gtest/gtest.h>

using engine::Single;

namespace {

std::map<std::string, std::string> Files(engine::Disk& disk, const std::string& folder) {
    std::map<std::string, std::string> files;
    for (const engine::Disk::Entry& entry : disk.List(folder)) {
        std::string path = folder + "/" + entry.Name;
        if (entry.IsFolder)
            files.merge(Files(disk, path));
        else
            files[path] = *disk.Read(path);
    }
    return files;
}

TEST(GameStart, ChangesNothingWhenTheDiskDoesNotAnswer) {
    auto disk = std::make_shared<engine::MemoryDisk>();
    {
        HeadlessGame game(3, disk);
        game.Pass(1);
        Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().TotalPlaytimeInSeconds = 99;
        Single<ui::Stage>().Quit();
    }
    auto stored = Files(*disk, "/data");
    ASSERT_GT(stored.size(), 3u);
    {
        disk->RefuseReading();
        HeadlessGame game(4, disk);
        game.Pass(1);
        EXPECT_FALSE(game.Faults().empty()) << "the player must be told";
        disk->Repair(); // too late: what was read at the start is not what is stored
        Single<ui::Stage>().Focus(false);
        Single<ui::Stage>().Quit();
    }
    auto now = Files(*disk, "/data");
    for (const auto& [path, bytes] : now) EXPECT_TRUE(stored[path] == bytes) << path << " has changed";
    EXPECT_EQ(now.size(), stored.size());
}

TEST(GameStart, KnowsFromTheFirstRunOnWhenTheGameWasFirstStarted) {
    HeadlessGame game;
    auto& clock = Single<engine::Clock>();
    auto first = Vitora::Application::FirstLaunchDate();
    EXPECT_LT(clock.LocalNow() - first, std::chrono::seconds(2));
    EXPECT_TRUE(Vitora::Application::IsFirstSession());
    clock.SetUtcNow(clock.UtcNow() + std::chrono::days(9));
    Single<ui::Stage>().Load(GameScene::Name);
    game.Pass(0.1);
    EXPECT_EQ(Vitora::Application::FirstLaunchDate(), first);
    EXPECT_FALSE(Vitora::Application::IsFirstSession());
}

} // namespace
