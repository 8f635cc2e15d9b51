#include "engine/files/Cipher.h"
#include "support/IslandGame.h"

#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/save/SaveDataProvider.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Model.h"

#include <gtest/gtest.h>

namespace {

using namespace Adventure;
using Entry = NavigationElementType;
using enum CharacterParameterType;

class OnTheIsland : public testing::Test {
protected:
    void TearDown() override {
        if (!Game) return;
        EXPECT_EQ(Game->Faults(), std::vector<std::string>{});
        for (const std::string& lookup : LocalizationProvider::Missed()) ADD_FAILURE() << "no text for " << lookup;
    }
    Castaway& Me() { return Game->Me; }
    void QuitAndComeBack() {
        engine::Single<ui::Stage>().Quit();
        auto disk = Game->Disk();
        EXPECT_EQ(Game->Faults(), std::vector<std::string>{});
        Game.reset();
        Game.emplace(2, disk);
    }
    void Die() {
        Me().Sleep(); // nobody dies on the first day
        Me().Set(Health, 0);
        Game->Pass(3);
        ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    }
    /// Talks, builds, watches and sleeps until somebody has seen the fire.
    void GetHomeBySignal() {
        for (int day = 0; day < 40 && !Me().Sees<EndAdventurePopup>(); ++day) {
            for (Entry entry : {Entry::EscapeDiscussWaysToEscape, Entry::EscapeMakeSignalForHelp,
                                Entry::EscapeGetTheWatchFireReady, Entry::EscapeTheWatchFire}) {
                Me().Thrive();
                Me().InCamp(entry);
                Me().AnswerAll();
            }
            Me().Thrive();
            Me().Sleep();
        }
        ASSERT_TRUE(Me().Sees<EndAdventurePopup>()) << Me().Reads();
    }

    std::optional<IslandGame> Game{std::in_place};
};

TEST_F(OnTheIsland, ARunBeginsWithAdultsRoundAFire) {
    ASSERT_TRUE(Me().OnIsland());
    EXPECT_TRUE(Island().LiveFlags().IntroCompleted);
    EXPECT_EQ(Me().Day(), 1);
    EXPECT_EQ(Me().Has(Endurance), 100);
    EXPECT_GE(Island().NpcEntities().size(), 6u);
    EXPECT_GE(Island().Castaway().AgeInYears(), 18);
    for (ecs::Entity survivor : Island().NpcEntities()) EXPECT_GE(SurvivorOf(survivor).AgeInYears(), 18);
}

TEST_F(OnTheIsland, TheRunIsFoundAgainAsItWasLeft) {
    Me().Sleep();
    Island().Send(AdventureGenerateItemRequest{ItemType::BigBackpack});
    Game->Pass(1);
    Me().Set(Supplies, 130);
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

TEST_F(OnTheIsland, AQuitInTheNightNeitherLosesNorDoublesTheDay) {
    Me().Set(Endurance, 5);
    Me().LieDown();
    QuitAndComeBack();
    Me().AnswerAll();
    EXPECT_EQ(Me().Day(), 2);
    EXPECT_FALSE(Island().LiveFlags().DayStepOwed);
    EXPECT_GT(Me().Has(Endurance), 25);
    const float supplies = Me().Has(Supplies);
    QuitAndComeBack();
    EXPECT_EQ(Me().Has(Supplies), supplies);
}

TEST_F(OnTheIsland, ADamagedRunCostsNeitherTheGemsNorTheLife) {
    Me().Gems() = 70;
    Me().Sleep();
    engine::Single<ui::Stage>().Quit();
    auto disk = Game->Disk();
    const std::string folder = "/data/" + SettingsProvider::Get<SaveSettings>()._adventureSubDirectory;
    Game.reset();
    for (const auto& [path, bytes] : disk->ReadAll(folder)) // and its second copy
        if (path.ends_with(engine::Md5("Adventure") + ".dat")) disk->Write(path, "sand");
    IslandGame again(2, disk);
    again.Me.AnswerAll();
    again.Pass(5);
    if (!again.Me.OnIsland()) again.Me.Land();
    again.Me.AnswerAll();
    EXPECT_EQ(again.Me.Day(), 1);
    EXPECT_EQ(again.Me.Gems(), 70);
    again.Me.Press("leave");
    again.Pass(5);
    EXPECT_TRUE(Vitora::Model::Instance().GetCharacter());
}

TEST_F(OnTheIsland, WhoOnlySleepsBuriesTheOthersAndDies) {
    const std::size_t survivors = Island().NpcEntities().size();
    while (Me().Day() < 30 && !Me().Sees<AdventureDeathPopup>()) {
        const int day = Me().Day();
        Me().Sleep();
        ASSERT_EQ(Me().Day(), day + 1) << Me().Reads();
    }
    EXPECT_LT(Me().Day(), 20);
    EXPECT_LT(Island().NpcEntities().size(), survivors);
    Me().Press("ok");
    Game->Pass(5);
    EXPECT_FALSE(Me().OnIsland());
    EXPECT_TRUE(Vitora::Model::Instance().GetCharacter());
}

TEST_F(OnTheIsland, DeathWaitsThroughTheGemsPageAndAQuit) {
    Die();
    Me().Press("revive");
    Me().AnswerAll();
    Me().Press("back");
    ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    Me().Gems() = 130;
    QuitAndComeBack();
    ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    Me().Press("revive");
    EXPECT_EQ(Me().Gems(), 30);
    EXPECT_GT(Me().Has(Health), 0);
    EXPECT_FALSE(Me().Popup());
}

TEST_F(OnTheIsland, TheSignalPaysOnceAndItsMedalStays) {
    GetHomeBySignal();
    const int gems = Me().Gems();
    EXPECT_GT(gems, 0);
    QuitAndComeBack();
    ASSERT_TRUE(Me().Sees<EndAdventurePopup>()) << Me().Reads();
    Me().Press("OK");
    Game->Pass(5);
    ASSERT_FALSE(Me().OnIsland());
    Me().Land();
    EXPECT_EQ(Me().Day(), 1);
    EXPECT_EQ(Me().Gems(), gems);
    EXPECT_TRUE(Island().LiveFlags().HasMedal(QuestType::SosSign));
    EXPECT_EQ(Island().LiveFlags().SignalLevel, 0);
}

TEST_F(OnTheIsland, EveryConversationIsHeldAndCounted) {
    for (auto trade : reflect::ValuesOf<NpcProfessionType>()) Island().Send(AdventureGenerateNpcRequest{trade});
    Game->Pass(1);
    std::set<NpcCommunicationType> held;
    for (ecs::Entity survivor : Island().NpcEntities()) {
        for (Entry entry : {Entry::AdventureNpcCommunicate, Entry::AdventureNpcCheerUp, Entry::AdventureNpcSpendTime,
                            Entry::AdventureNpcAccuse, Entry::AdventureNpcFlirt, Entry::AdventureNpcSex,
                            Entry::AskForTreatment, Entry::TradeJokes, Entry::Drill, Entry::FixCampFacilities,
                            Entry::SendHunting, Entry::AdventureNpcPrank, Entry::AdventureNpcConsume}) {
            Me().Thrive();
            Me().Set(Health, 50);
            if (entry == Entry::AdventureNpcConsume) Me().Set(Supplies, 5);
            for (auto standing : {NpcParameterType::Trust, NpcParameterType::Attraction})
                StandingOf(survivor, standing).Set(90);
            if (survivor.Has<Components::DeadNpcComponent>()) break;
            Me().Visit(survivor);
            Me().Choose(entry);
            Me().AnswerAll();
        }
        for (const auto& talk : Island().LiveFlags().AdventureCommunicationsCounter)
            held.insert(talk.NpcCommunicationType);
    }
    EXPECT_EQ(held.size(), 13u);
    EXPECT_TRUE(Island().NpcEntities().empty());
}

TEST_F(OnTheIsland, BuildingAndTheCampfireCostWhatTheySay) {
    auto chooseFirstAndAgree = [&] {
        ASSERT_TRUE(Me().Popup());
        Me().Popup()->Each<ui::Dropdown>([](ui::Dropdown& list) { list.Choose(0); });
        Game->Pass(1);
        Me().AnswerAll();
    };
    Me().Set(Supplies, 100);
    Me().Set(Endurance, 100);
    Me().InCamp(Entry::CampUpgradeActivity);
    chooseFirstAndAgree();
    EXPECT_EQ(Island().Camp().LevelOf(CampUpgradeType::Corner), 1);
    EXPECT_EQ(Me().Has(Supplies), 90);
    EXPECT_EQ(Me().Has(Endurance), 90);

    Me().Set(CampParameterType::Mood, 50);
    Me().InCamp(Entry::Campfire);
    Me().Choose(Entry::CampfireFeed);
    chooseFirstAndAgree();
    EXPECT_EQ(Me().Has(Supplies), 80);
    EXPECT_EQ(Me().Has(CampParameterType::Mood), 56);
    Me().Choose(Entry::CampfireFeed);
    EXPECT_FALSE(Me().Popup()) << "once a day";
}

TEST_F(OnTheIsland, AnItemIsBoughtAndUsedUp) {
    auto pressBeside = [&](const char* item) {
        bool pressed = false;
        engine::Single<ui::Stage>().Root().Each<ui::Button>([&](ui::Button& row) {
            if (!pressed && *row.Text == item) pressed = row.Parent()->Find<ui::Button>("small")->Press();
        });
        Game->Pass(2);
        return pressed;
    };
    Me().Gems() = 100;
    Me().Set(Health, 20);
    const std::size_t held = Island().ItemEntities().size();
    Me().Press("shop");
    Me().Press("bookmark1");
    ASSERT_TRUE(pressBeside("Syringe"));
    Me().AnswerAll();
    EXPECT_EQ(Me().Gems(), 70);
    Me().Press("bookmark0");
    ASSERT_TRUE(pressBeside("Syringe"));
    Me().AnswerAll();
    EXPECT_EQ(Me().Has(Health), 55);
    EXPECT_EQ(Island().ItemEntities().size(), held);
}

TEST(WayToTheIsland, ItIsAnnouncedOnceAndTheLifeWaits) {
    HeadlessGame game;
    ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 2;
    Castaway me(game);
    game.NewLife();
    game.Pass(2);
    EXPECT_FALSE(game.FindButton("islandButton"));
    game.Pass(125);
    me.AnswerAll();
    ASSERT_TRUE(me.Press("agePlus"));
    for (int popups = 0; popups < 5 && !me.Sees<IslandNewContentPreview>(); ++popups) {
        game.AnswerPopup();
        game.Pass(2);
    }
    ASSERT_TRUE(me.Press("stay")) << me.Reads() << game.Standing();
    me.AnswerAll();
    const auto who = [] {
        return std::pair(Vitora::Model::Instance().GetCharacter()->Id, WorldDateModule::CurrentDate());
    };
    const auto before = who();
    ASSERT_TRUE(me.Press("islandButton")) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press("start")) << me.Reads() << game.Standing();
    game.Pass(5);
    ASSERT_TRUE(me.OnIsland());
    me.AnswerAll();
    me.Press("leave");
    game.Pass(5);
    ASSERT_FALSE(me.OnIsland());
    EXPECT_EQ(who(), before);
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

TEST(WayToTheIsland, WhoStaysIsShownTheLastPageAgain) {
    HeadlessGame game;
    Castaway me(game);
    game.NewLife();
    game.Pass(2);
    Death::Kill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(2);
    while (!game.FindButton(CommonText("try_new_adventure")) && me.Press("OK")) {
    }
    ASSERT_TRUE(me.Press(CommonText("try_new_adventure"))) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press("stay")) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press(CommonText("try_new_adventure"))) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press("start")) << me.Reads() << game.Standing();
    game.Pass(5);
    EXPECT_TRUE(me.OnIsland());
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

} // namespace
