#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/files/Cipher.h"
#include "engine/files/MemoryDisk.h"
#include "game/app/Model.h"
#include "game/app/Pipeline.h"
#include "game/model/WorldDateModule.h"
#include "game/model/creation/WorldComponents.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/popups/PopupViewManager.h"

#include <gtest/gtest.h>

using namespace Components;
using engine::Single;

namespace {

/// All rules of a life, with nobody to show a popup to.
struct WatchedByNobody {
    engine::Runtime Fresh;
    ecs::World World;
    Pipeline::Built Systems;

    WatchedByNobody(std::uint64_t seed, const std::shared_ptr<engine::MemoryDisk>& disk) {
        Single<engine::Log>().ToConsole = false;
        Single<engine::Random>().Seed(seed);
        Fresh.Provide<engine::Disk>(disk);
        Fresh.Provide(std::make_shared<engine::UserFolder>("/data"));
        Systems = Pipeline::Build(World, {{"Vitora.Model", Vitora::Model::Shared()},
                                          {"PopupDisplaySystem", std::make_shared<ecs::System>()}});
        Systems.Root->Inject(std::make_shared<WorldDateModule>());
        Systems.Root->Inject(Single<SaveDataManager>().shared_from_this());
        Systems.Root->Inject(PopupViewManager::Shared());
        Systems.Root->Inject(std::make_shared<Tracker>());
        Systems.Root->Inject(std::make_shared<PermanentTracker>());
        Systems.Root->Init();
        Run();
    }
    ~WatchedByNobody() { Systems.Root->Destroy(); }

    void Run() {
        for (int frame = 0; frame < 5; ++frame) Systems.Root->Run();
    }
    /// Saves as on leaving the game, and gives the texts of the newest year by record.
    std::map<std::string, std::string> Leave() {
        World.Post(Quit{});
        Systems.SaveDataSystems->Run();
        std::string folder = "/data/lives/jys071/" + engine::Md5("Iterations") + "/" +
                             std::to_string(WorldDateModule::CurrentDate().TotalMonths()) + "/" +
                             engine::Md5("LifeIterationGroup") + "/";
        std::map<std::string, std::string> texts;
        std::vector<std::string> ids{"Tracker"};
        for (const auto& record : Single<SaveDataManager>().SaveDataList()) ids.push_back(record->Id());
        for (const std::string& id : ids) {
            std::string text;
            if (SaveDataProvider().TryLoadFile(folder + engine::Md5(id) + ".dat", text) == LoadingFailReason::None)
                texts[id] = text;
        }
        return texts;
    }
};

TEST(WholeLife, IsTheSameAfterARestart) {
    auto disk = std::make_shared<engine::MemoryDisk>();
    std::map<std::string, std::string> before;
    {
        WatchedByNobody game(11, disk);
        game.World.Post(NewWorldRequest{});
        game.Run();
        for (int year = 0; year < 40; ++year) {
            Vitora::Model::Instance().NextIteration();
            game.Run();
        }
        ASSERT_EQ(WorldDateModule::CurrentDate().TotalYears(), 40);
        before = game.Leave();
        ASSERT_GT(before.size(), 20u);
    }
    WatchedByNobody game(12, disk);
    ASSERT_TRUE(Vitora::Model::Instance().GetCharacter());
    auto after = game.Leave();
    for (const auto& [id, text] : before) {
        const std::string& again = after[id];
        auto place = std::mismatch(text.begin(), text.end(), again.begin(), again.end()).first - text.begin();
        auto from = static_cast<std::size_t>(std::max<std::ptrdiff_t>(place - 80, 0));
        EXPECT_TRUE(text == again) << id << " at " << place << "\n  before: " << text.substr(from, 200)
                                   << "\n  after:  " << (from < again.size() ? again.substr(from, 200) : "");
    }
}

} // namespace
