/*
 * Follows a whole run on the island from landing to death or rescue: what a morning takes and
 * gives, who dies of hunger or gloom, and what gems buy. Values are set by hand, a day is passed
 * by sleeping or by stepping into a given one, and then values, popups and diary are compared.
 * Gems are often set to the exact price or one below it, to show both sides of a purchase. Several
 * tests quit and come back, since a death or a victory must neither be lost nor paid twice.
 */
#include "game/adventure/OnTheIsland.h"

#include "game/adventure/core/Diary.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/run/day/IterationSettings.h"
#include "game/ui/facade/Model.h"

namespace Adventure::Testing {
namespace {

/// The day's numbers as these tests count with them.
void PlainDays() {
    IterationSettings& days = IterationSettings::Get();
    days._campMoodBoost = {-7, -7};
    days._minEnduranceBoost = 60;
    // Supplies eaten per head, by day: 2 up to the third day, then 3. Day 40 lies beyond the last
    // span and is still expected to take 3.
    days._iterationsSupplyMultiplier = {{{1, 3}, 2}, {{4, 5}, 3}};
    // Penalties add up as the mood sinks: at 39 only the mind loses 4, at 12 health loses 8 as
    // well. Boosts climb in the same way, so 85 brings both the 2 and the 4.
    days._additionalParameterPenalties = {{{30, 40}, {{Mind, {-4, -4}}}}, {{0, 30}, {{Health, {-8, -8}}}}};
    days._additionalParameterBoosts = {{{60, 70}, {{Mind, {2, 2}}}}, {{70, 100}, {{Health, {4, 4}}}}};
}

TEST_F(OnTheIsland, ARunBeginsWithAdultsRoundAFire) {
    ASSERT_TRUE(Me().OnIsland());
    EXPECT_TRUE(Island().LiveFlags().IntroCompleted);
    EXPECT_EQ(Me().Day(), 1);
    EXPECT_EQ(Me().Has(Endurance), 100);
    EXPECT_GE(Island().NpcEntities().size(), 6u);
    EXPECT_GE(Island().Castaway().AgeInYears(), 18);
    std::set<std::string> names;
    for (ecs::Entity survivor : Island().NpcEntities()) {
        // insert tells whether the name was new, so two survivors with the same first name fail
        // here.
        EXPECT_GE(SurvivorOf(survivor).AgeInYears(), 18);
        EXPECT_TRUE(names.insert(SurvivorOf(survivor).FirstName).second) << SurvivorOf(survivor).FirstName;
    }
}

TEST_F(OnTheIsland, WhoOnlySleepsBuriesTheOthersAndDies) {
    const std::size_t survivors = Island().NpcEntities().size();
    // The 30 days only keep the loop from running on; death is expected before day 20.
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
    // The text is kept to show that coming back from the gems page neither adds a second death nor
    // changes what was told.
    const std::string told = Me().Reads();
    Me().Press("revive");
    Me().AnswerAll();
    Me().Press("back");
    Me().Press("dismiss");
    Me().Press("confirm");
    ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    EXPECT_EQ(Me().Reads(), told) << "one death, one line";
    // Reviving costs 100, which leaves 30, and brings health back to 50.
    Me().Gems() = 130;
    QuitAndComeBack();
    ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    Me().Press("revive");
    EXPECT_EQ(Me().Gems(), 30);
    EXPECT_EQ(Me().Has(Health), 50);
    EXPECT_FALSE(Me().Popup());
}

TEST_F(OnTheIsland, TheSignalPaysOnceAndItsMedalStays) {
    for (int day = 0; day < 60 && !Me().Sees<EndAdventurePopup>(); ++day) {
        // The steps of the escape in their order, tried anew each day; those not yet open simply
        // do nothing that day.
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
    const int gems = Me().Gems();
    EXPECT_EQ(gems, 100);
    // The end cannot be waved away: it is shown again after a restart, and the 100 gems are not
    // paid a second time.
    Me().Press("dismiss");
    QuitAndComeBack();
    ASSERT_TRUE(Me().Sees<EndAdventurePopup>()) << Me().Reads();
    Me().Press("OK");
    Game->Pass(5);
    ASSERT_FALSE(Me().OnIsland());
    // A new run starts on day 1 with the signal at 0, while gems and the medal carry over.
    Me().Land();
    EXPECT_EQ(Me().Day(), 1);
    EXPECT_EQ(Me().Gems(), gems);
    EXPECT_TRUE(Island().LiveFlags().HasMedal(QuestType::SosSign));
    EXPECT_EQ(Island().LiveFlags().SignalLevel, 0);
}

TEST_F(OnTheIsland, AnItemIsBoughtAndUsedUp) {
    Me().Gems() = 100;
    Me().Set(Supplies, 0);
    const std::size_t held = Island().ItemEntities().size();
    Me().Press("shop");
    Me().Press("bookmark1");
    ASSERT_TRUE(PressBeside("Dry ration"));
    Me().AnswerAll();
    EXPECT_EQ(Me().Gems(), 70);
    Me().Press("bookmark0");
    ASSERT_TRUE(PressBeside("Dry ration"));
    Agree();
    EXPECT_NE(Me().Reads().find("+25"), std::string::npos) << Me().Reads(); // also from an empty store
    Me().AnswerAll();
    EXPECT_EQ(Me().Has(Supplies), 25);
    EXPECT_EQ(Island().ItemEntities().size(), held);

    // Boots are bought once and the second press takes nothing: 70 - 30 = 40.
    for (int press = 0; press < 2; ++press) BuyItem({ItemType::Boots, 30});
    EXPECT_EQ(Me().Gems(), 40) << "one pair is enough";
}

TEST_F(OnTheIsland, AMorningFeedsEverybodyAndTheMoodHasItsSay) {
    PlainDays();
    // Energy fits the supplies of the evening, but at least 60: 90 gives 90 and 50 gives 60. The
    // mood that counts for mind and health is the one before the night's loss of 7, so 45 costs
    // nothing though it ends at 38. The alarm is for sinking past a mark: 45 to 38 raises it, 39
    // to 32 does not.
    const struct {
        int Day;
        float Mood, Supplies, AHead, Energy, Mind, Health;
        bool Alarm;
    } mornings[] = {{2, 55, 50, 2, 60, 0, 0, false},  {4, 65, 90, 3, 90, 2, 0, false},
                    {40, 85, 50, 3, 60, 2, 4, false}, {2, 45, 50, 2, 60, 0, 0, true},
                    {2, 39, 50, 2, 60, -4, 0, false}, {2, 12, 50, 2, 60, -4, -8, true}};
    for (const auto& morning : mornings) {
        SCOPED_TRACE(morning.Mood);
        Me().Set(Mood, morning.Mood);
        Me().Set(Supplies, morning.Supplies);
        Me().Set(Endurance, 0);
        // Halfway, which leaves room for gains as well as losses.
        for (auto type : {Mind, Health}) Me().Set(type, 50);
        StepIntoDay(morning.Day);
        EXPECT_EQ(Me().Has(Supplies), morning.Supplies - morning.AHead * static_cast<float>(Living()));
        EXPECT_EQ(Me().Has(Endurance), morning.Energy);
        EXPECT_EQ(Me().Has(Mind), 50 + morning.Mind);
        EXPECT_EQ(Me().Has(Health), 50 + morning.Health);
        EXPECT_EQ(Me().Has(Mood), morning.Mood - 7);
        EXPECT_EQ(Me().Reads().find("Camp mood") != std::string::npos, morning.Alarm) << Me().Reads();
        Me().Press("Back");
    }
}

TEST_F(OnTheIsland, GloomAndHungerTakeOneEach) {
    // Only two survivors are left alive, so one death by gloom and one by hunger empty the camp.
    PlainDays();
    while (Living() > 2) Island().NpcEntities().front().Put(Components::DeadNpcComponent{});
    const auto& starvations = Listen("ADVIslandStarvation");
    Me().Set(Mood, 0);
    // Just what two survivors eat at 2 a head. Nothing remains, and hunger is expected all the
    // same.
    Me().Set(Supplies, 4);
    Me().Set(Health, 50);
    StepIntoDay(2);
    EXPECT_EQ(Living(), 0u);
    // 8 for the low mood and 15 for hunger, the same 15 that the analytics event reports.
    EXPECT_EQ(Me().Has(Health), 50 - 8 - 15);
    ASSERT_EQ(starvations.size(), 1u);
    EXPECT_EQ(starvations[0].at("StarvationHPLoss"), engine::Analytics::Value(15.f));
    // A reference into the diary, so the line written on closing the popup shows in its size
    // below.
    const auto& today = *Island().CastawayEntity().At<Diary>().DiaryEntries().Find(2);
    const std::size_t lines = today.size();
    EXPECT_EQ(lines, 3u) << "the mood's line, and one for each of the dead";
    ASSERT_TRUE(Me().Press("close"));
    EXPECT_EQ(today.size(), lines + 1) << "the cross does what OK does";
}

TEST_F(OnTheIsland, TheHungerThatKillsIsToldBeforeTheDeath) {
    Me().Set(Supplies, 0);
    // Less than hunger takes, so this morning is the last. The popup about hunger has to come
    // first, and only agreeing to it leads to the death.
    Me().Set(Health, 5);
    Me().Set(Mood, 55);
    StepIntoDay(2);
    EXPECT_NE(Me().Reads().find("Hunger"), std::string::npos) << Me().Reads();
    Agree();
    EXPECT_TRUE(Me().Sees<AdventureDeathPopup>());
}

TEST_F(OnTheIsland, TwoPressesOfSleepAreOneNight) {
    Me().Set(Endurance, 0);
    // Four clicks, 0.02 seconds apart, fall into the night already begun and must not start
    // another.
    for (int press = 0; press < 4; ++press) {
        Island().Send(IterationButtonClick{});
        Game->Pass(0.02);
    }
    Game->Pass(2);
    Me().AnswerAll();
    EXPECT_EQ(Me().Day(), 2);
}

TEST_F(OnTheIsland, ASurvivorComesBackForGemsAsTheyWere) {
    const ecs::Entity medic = The(NpcProfessionType::Medic);
    StandingOf(medic, NpcParameterType::Trust).Set(77);
    medic.Put(Components::DeadNpcComponent{});
    // One gem short of the price of 40. The press leads to the page of the gems, and the medic
    // stays dead.
    Me().Gems() = 39;
    Me().Visit(medic);
    ASSERT_TRUE(Me().Press("Bring back")) << Me().Reads();
    EXPECT_TRUE(IsDead(medic));
    EXPECT_TRUE(HeadlessGame::FindButton("Big air drop")) << "the page of the gems";

    Me().Gems() = 40;
    Me().Visit(medic);
    Me().Press("Bring back");
    EXPECT_EQ(Me().Gems(), 0);
    // The same entity returns, with its trust of 77, and not a new medic in its place.
    EXPECT_EQ(Island().OpenSurvivor(), medic);
    EXPECT_EQ(The(NpcProfessionType::Medic), medic);
    EXPECT_EQ(StandingOf(medic, NpcParameterType::Trust).Value(), 77);
}

TEST_F(OnTheIsland, AnAirDropBringsItsCrateOrSaysWhatIsLacking) {
    const std::size_t held = Island().ItemEntities().size();
    // One short of what the smaller drop costs: nothing is delivered, and the page about gems is
    // offered.
    Me().Gems() = 249;
    Me().Press("shop");
    Me().Press("bookmark1");
    Me().Press("Air drop");
    Me().Press("buy");
    ASSERT_TRUE(Me().Press("About gems")) << Me().Reads();
    EXPECT_EQ(Island().ItemEntities().size(), held);

    // Exactly the price of the big drop, which brings 12 items.
    Me().Gems() = 350;
    ASSERT_TRUE(Me().Press("Big air drop"));
    Me().Press("buy");
    EXPECT_EQ(Me().Gems(), 0);
    EXPECT_EQ(Island().ItemEntities().size(), held + 12);
    EXPECT_FALSE(Me().Popup());
}

TEST_F(OnTheIsland, TheEnergyBarFillsOnceForAVideoAndAlwaysAtOnePrice) {
    Me().Set(Endurance, 5);
    Me().Press("energyButton");
    ASSERT_TRUE(Me().Press(CommonText("energy_button_boost_ads")));
    // Gives the video time to finish, for the bar is filled only after it.
    Game->Pass(20);
    EXPECT_EQ(Me().Has(Endurance), Island().ValueOf(Endurance).Max);
    Me().Gems() = 80;
    // The video is used up, so its button is gone. Two refills from 80 leave 40 and then 0, which
    // shows that the price does not rise.
    for (int left : {40, 0}) {
        Me().Set(Endurance, 5);
        Me().Press("energyButton");
        EXPECT_FALSE(HeadlessGame::FindButton(CommonText("energy_button_boost_ads")));
        Agree();
        EXPECT_EQ(Me().Gems(), left);
        EXPECT_EQ(Me().Has(Endurance), Island().ValueOf(Endurance).Max);
    }
}

} // namespace
} // namespace Adventure::Testing
