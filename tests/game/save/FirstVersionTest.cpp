/*
 * Starts the game on the data folder of an old version and checks that its life goes on and is
 * given gangs, asset dealers and dog shops only once. UnpackFirstVersion reads a tar archive from
 * the real disk and writes its files to the disk the game uses. The test notes the town's names,
 * lives three years, starts again and compares.
 */
#include "engine/Content.h"
#include "game/crime/gangs/GangComponents.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/SaveDataManager.h"
#include "support/Installation.h"

namespace {

/// The data folder that version 0.1 left behind, with the last year of its life only: Taeyang Kimura, 24.
void UnpackFirstVersion() {
    const std::string archive =
        engine::RealDisk()
            .Read(engine::Single<engine::Content>().Folder() + "/../tests/game/save/first-version.tar")
            .value();
    constexpr std::size_t Block = 512, SizeAt = 124, KindAt = 156, FolderAt = 345;
    auto& disk = engine::Single<engine::Disk>();
    // A tar archive ends with blocks of zeros, so a header whose name begins with a zero byte ends
    // the walk.
    for (std::size_t at = 0; archive[at] != 0;) {
        const char* header = archive.data() + at;
        // A name that fills all 100 bytes has no closing zero, hence the explicit length before
        // the text is cut at its first zero.
        const std::string folder = header + FolderAt, name = std::string(header, 100).c_str();
        const std::string path = "/data/" + (folder.empty() ? name : folder + "/" + name);
        const std::size_t size = std::stoul(header + SizeAt, nullptr, 8);
        if (header[KindAt] == '0') {
            disk.MakeFolder(engine::ParentOf(path));
            disk.Write(path, archive.substr(at + Block, size));
        }
        // Content is padded to whole blocks: for 700 bytes the step is 512 + 1211 / 512 * 512 =
        // 1536.
        at += Block + (size + Block - 1) / Block * Block;
    }
}

using FirstVersion = Installation;

TEST_F(FirstVersion, ItsLifeGetsGangsDealersAndDogShopsAndGoesOn) {
    using namespace Components;
    Prepare = [] {
        UnpackFirstVersion();
        HeadlessGame::AsNewcomer(); // there was no tutorial then
    };
    Start();
    ClosePopups();
    ASSERT_TRUE(Me());
    EXPECT_EQ(Me()->FullName(), "Taeyang Kimura");
    EXPECT_EQ(Me()->AgeInYears(), 24);
    EXPECT_EQ(engine::Single<SaveDataManager>().GetAvailableIterations(), std::vector{WorldDate::FromYears(24)});
    std::set<std::string> people;
    for (ecs::Entity npc : Model().GetEntities<NpcComponent, ServiceNpcComponent>())
        people.insert(npc.At<NpcComponent>().Npc->FirstName);
    EXPECT_EQ(people, (std::set<std::string>{"Fumiko", "Kiyoshi", "Zola"}));

    auto town = [] {
        std::vector<std::string> names{
            Model().GetFirst<GlobalDogsShopsComponent>().At<GlobalDogsShopsComponent>().KennelName};
        for (ecs::Entity gang : Model().GetEntities<GangComponent>()) names.push_back(gang.At<GangComponent>().Id);
        return names;
    };
    EXPECT_TRUE(Model().GetFirst<OrdinaryGangComponent>() && Model().GetFirst<MotoGangComponent>());
    EXPECT_TRUE(Model().GetFirst<AssetDealerComponent>() && !Model().GetAssetsEntities().empty());
    EXPECT_TRUE(Model().GetFirst<KennelComponent>() && Model().GetFirst<ShelterComponent>());
    const auto given = town();

    Live(3);
    // Otherwise the second start would unpack the archive again and lose the three years just
    // lived.
    Prepare = {};
    Start();
    Live(1);
    EXPECT_EQ(Me()->AgeInYears(), 28);
    EXPECT_EQ(town(), given) << "they are given once";
}

} // namespace
