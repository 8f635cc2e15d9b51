/*
 * Interrupts a run at awkward moments and checks that nothing of it is lost or happens twice. Four
 * of the tests go through QuitAndComeBack, which quits the stage, keeps the disk and builds a new
 * game on it, so what they compare afterwards has come through the save files. The last test
 * spoils the run's files by hand and starts its own games instead of the fixture's.
 */
#include "game/adventure/OnTheIsland.h"

#include "engine/files/Cipher.h"
#include "game/adventure/run/day/IterationSettings.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/save/SavedLocale.h"
#include "game/ui/facade/Model.h"

namespace Adventure::Testing {
namespace {

TEST_F(OnTheIsland, TheRunIsFoundAgainAsItWasLeft) {
    Me().Sleep();
    Island().Send(AdventureGenerateItemRequest{ItemType::BigBackpack});
    Game->Pass(1);
    Me().Set(Supplies, 130);
    // Reads everything through Me() and Island() at each call, so the same lambda serves the game
    // before the quit and the new one that replaces it.
    auto standing = [&] {
        return std::tuple(Me().Day(), Me().Has(Supplies), Island().ValueOf(Supplies).Max,
                          Me().Has(CampParameterType::Mood), Island().Castaway().FirstName,
                          Island().Castaway().AgeInYears(), Island().NpcEntities().size(),
                          Island().SpecsEntities().size(), Island().ItemEntities().size());
    };
    const auto before = standing();
    EXPECT_EQ(Me().Has(Supplies), 130);
    QuitAndComeBack();
    EXPECT_EQ(standing(), before);
    EXPECT_EQ(Island().CharacterEntities().size(), 1u);
    EXPECT_EQ(Island().CampEntities().size(), 1u);
}

TEST_F(OnTheIsland, AQuitInTheIntroBeginsOneNewRun) {
    Die();
    Me().Press("ok");
    Game->Pass(5);
    Me().Fly();
    Agree();
    ASSERT_FALSE(Run().IntroCompleted);
    QuitAndComeBack();
    EXPECT_NE(Me().Reads().find("turbulence"), std::string::npos) << Me().Reads();
    Me().AnswerAll();
    EXPECT_EQ(Island().CharacterEntities().size(), 1u);
    EXPECT_EQ(Island().CampEntities().size(), 1u);
    EXPECT_EQ(std::ssize(Island().NpcEntities()), AdventureGlobalState::Instance().NpcsCountOnStart);
    EXPECT_EQ(Island().ItemEntities().size(), 7u);
}

TEST_F(OnTheIsland, AQuitInTheNightNeitherLosesNorDoublesTheMorning) {
    Me().Thrive();
    Me().Set(Endurance, 5);
    Run().CanDiscussEscape = false;
    Me().LieDown();
    ASSERT_TRUE(Me().Popup());
    const float supplies = Me().Has(Supplies);
    // The first start has to finish the morning, the second has to find it finished. Both are held
    // to the same supplies: with 100 before and 9 eaten, 88 to 94 passes, while no meal (100) or
    // two meals (82) fail.
    for (int start = 0; start < 2; ++start) {
        QuitAndComeBack();
        EXPECT_EQ(Me().Day(), 2);
        EXPECT_TRUE(Run().CanDiscussEscape);
        const float eaten = IterationSettings::Get().EatenAHead(2) * static_cast<float>(Living());
        EXPECT_NEAR(Me().Has(Supplies), supplies - eaten, eaten / 3); // but for what the mood brings
    }
}

TEST_F(OnTheIsland, AQuitUnderTheHungerStarvesNobodyTwice) {
    Me().Set(Supplies, 0);
    const std::size_t before = Living();
    StepIntoDay(2);
    ASSERT_NE(Me().Reads().find("Hunger"), std::string::npos) << Me().Reads();
    const float health = Me().Has(Health);
    QuitAndComeBack();
    EXPECT_EQ(Me().Day(), 2);
    // Hunger takes one survivor as the day begins. If loading repeated the day step, a second loss
    // would show here.
    EXPECT_EQ(Living(), before - 1);
    EXPECT_EQ(Me().Has(Health), health);
}

TEST_F(OnTheIsland, AChangeOfLanguageKeepsTheRun) {
    Me().Set(Supplies, 33);
    SelectLocale(LocalizationProvider::SelectedLocale());
    Game->Pass(15);
    Me().Fly();
    EXPECT_EQ(Me().Has(Supplies), 33);
}

TEST_F(OnTheIsland, ADamagedRunIsToldOnceAndCostsNeitherGemsNorLife) {
    Me().Gems() = 70;
    Me().Sleep();
    Me().Press("leave");
    Game->Pass(5);
    const std::string myself = Vitora::Model::Instance().GetCharacter()->Id;
    engine::Single<ui::Stage>().Quit();
    auto disk = Game->Disk();
    // The fixture's game stays empty from here on, so TearDown returns at once. The disk lives on
    // through its own pointer and serves both starts below.
    Game.reset();
    for (const auto& [path, bytes] : disk->ReadAll("/data/island")) // and its second copy
        if (path.ends_with(engine::Md5("Adventure") + ".dat")) disk->Write(path, "sand");

    int told = 0;
    for (int start = 0; start < 2; ++start) {
        HeadlessGame game(2, disk);
        Castaway me(game);
        auto readAll = [&] {
            game.Pass(5);
            for (int popups = 0; popups < 10 && me.Popup(); ++popups) {
                told += me.Reads().find("Something is missing") != std::string::npos;
                game.AnswerPopup();
                game.Pass(2);
            }
        };
        readAll();
        EXPECT_EQ(Vitora::Model::Instance().GetCharacter()->Id, myself);
        me.Fly();
        readAll();
        // The run was left after a night, so day 1 shows that a new one took its place, while the
        // gems outlive the spoiled file.
        EXPECT_EQ(me.Day(), 1);
        EXPECT_EQ(me.Gems(), 70);
        engine::Single<ui::Stage>().Quit();
    }
    EXPECT_EQ(told, 1);
}

} // namespace
} // namespace Adventure::Testing
