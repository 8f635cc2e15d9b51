/*
 * Tests life in the camp through the screens a player uses: talks with survivors, building,
 * evenings at the fire, orders to the trades and the ships and planes that may pass. A test brings
 * the castaway's values to known numbers, opens a survivor's page or the camp, chooses an entry
 * and answers its popups, then compares values, diary, gems or the state of the entries. Entry
 * states are read from the screen that is open, so a visit has to come first. Restarts in the
 * middle of a popup are played as well, since what was decided must survive them. The last test
 * spoils one setting at a time and reads the fault reported.
 */
#include "game/adventure/OnTheIsland.h"

#include "engine/Random.h"
#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/camp/EscapeTheIslandSettings.h"
#include "game/adventure/camp/GiveOrdersActivitySettings.h"
#include "game/adventure/core/rules/Bonuses.h"
#include "game/adventure/run/GenerationSettings.h"
#include "game/core/ContentCheck.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"

namespace Adventure::Testing {
namespace {

/// Of the open screen: 0 when it does not list the entry, 1 when it is locked, 2 when it is open.
int StateOf(Entry entry) {
    // IsEnable gives 0 or 1, so a listed entry comes out as 1 or 2, and 0 is left for one that is
    // missing. A test that expects 0 thereby tells a hidden entry from a locked one.
    for (const auto& point : Vitora::Model::Instance().GetNavPointsToDisplay())
        if (point->Type == entry) return 1 + point->Element->IsEnable(entry);
    return 0;
}

TEST_F(OnTheIsland, EveryConversationIsHeldAndCounted) {
    // One survivor of each trade, because some talks, such as Drill or TradeJokes, are offered
    // only by their own trade. The second that passes lets the requests be served.
    for (auto trade : reflect::ValuesOf<NpcProfessionType>()) Island().Send(AdventureGenerateNpcRequest{trade});
    Game->Pass(1);
    std::set<NpcCommunicationType> held;
    // Consume stands last in the list of entries because it ends the survivor's life, and nothing
    // could be said to them afterwards. A survivor who died earlier ends the inner loop as well.
    for (ecs::Entity survivor : Island().NpcEntities()) {
        for (Entry entry : {Entry::AdventureNpcCommunicate, Entry::AdventureNpcCheerUp, Entry::AdventureNpcSpendTime,
                            Entry::AdventureNpcAccuse, Entry::AdventureNpcFlirt, Entry::AdventureNpcSex,
                            Entry::AskForTreatment, Entry::TradeJokes, Entry::Drill, Entry::FixCampFacilities,
                            Entry::SendHunting, Entry::AdventureNpcPrank, Entry::AdventureNpcConsume}) {
            // Brings the values back up before each talk, so that the cost of one cannot block the
            // next.
            Me().Thrive();
            Me().Set(Health, 50);
            // That talk is open only when supplies are short, and Thrive has just filled them.
            if (entry == Entry::AdventureNpcConsume) Me().Set(Supplies, 5);
            for (auto standing : {NpcParameterType::Trust, NpcParameterType::Attraction})
                StandingOf(survivor, standing).Set(90);
            if (survivor.Has<Components::DeadNpcComponent>()) break;
            Me().Visit(survivor);
            Me().Choose(entry);
            Me().AnswerAll();
        }
        // Read after each survivor and gathered in a set, so a kind held with several of them
        // counts once. The 13 expected are the 13 entries above.
        for (const auto& talk : Island().LiveFlags().AdventureCommunicationsCounter)
            held.insert(talk.NpcCommunicationType);
    }
    EXPECT_EQ(held.size(), 13u);
    EXPECT_TRUE(Island().NpcEntities().empty());
}

TEST_F(OnTheIsland, BuildingAndTheCampfireCostWhatTheySay) {
    Me().Set(Supplies, 100);
    Me().Set(Endurance, 100);
    Me().InCamp(Entry::CampUpgradeActivity);
    ChooseAndAgree(0);
    Me().AnswerAll();
    EXPECT_EQ(Island().Camp().LevelOf(CampUpgradeType::Corner), 1);
    // The expected price comes from the settings, so the test holds when the numbers of the bed
    // are changed.
    const auto& bed = CampUpgradeSettings::Get().At(CampUpgradeType::Corner, 1);
    EXPECT_EQ(Me().Has(Supplies), 100 - bed.SuppliesPrice);
    EXPECT_EQ(Me().Has(Endurance), 100 - bed.EnergyPrice);
    // Set anew, so that the 10 for the meal are seen apart from the price of the bed.
    Me().Set(Supplies, 85);

    Me().Set(CampParameterType::Mood, 50);
    Me().InCamp(Entry::Campfire);
    Me().Choose(Entry::CampfireFeed);
    ChooseAndAgree(0);
    Me().AnswerAll();
    EXPECT_EQ(Me().Has(Supplies), 75);
    EXPECT_GT(Me().Has(Mood), 50);
    Me().Choose(Entry::CampfireFeed);
    EXPECT_FALSE(Me().Popup()) << "once a day";
}

TEST_F(OnTheIsland, GatesOpenAtTheirNumbersAndForTheirTrade) {
    const ecs::Entity humorist = The(NpcProfessionType::Humorist);
    Me().Visit(humorist);
    // Rows come in pairs around a limit. Spending time needs trust above 30, so 30 is locked and
    // 31 open, while jokes open at 40 itself. Drill is not listed, as this is no soldier's page,
    // and Consume stays locked even at 100, since good standing is not what opens it.
    const struct {
        Entry What;
        float Trust, Attraction;
        int State;
    } gates[] = {{Entry::AdventureNpcSpendTime, 30, 0, 1},
                 {Entry::AdventureNpcSpendTime, 31, 0, 2},
                 {Entry::TradeJokes, 39, 0, 1},
                 {Entry::TradeJokes, 40, 0, 2},
                 {Entry::Drill, 100, 100, 0},
                 {Entry::AdventureNpcFlirt, 41, 30, 1},
                 {Entry::AdventureNpcFlirt, 41, 31, 2},
                 {Entry::AdventureNpcSex, 60, 61, 1},
                 {Entry::AdventureNpcSex, 61, 61, 2},
                 {Entry::AdventureNpcConsume, 100, 100, 1}};
    for (const auto& gate : gates) {
        StandingOf(humorist, NpcParameterType::Trust).Set(gate.Trust);
        StandingOf(humorist, NpcParameterType::Attraction).Set(gate.Attraction);
        EXPECT_EQ(StateOf(gate.What), gate.State) << reflect::NameOf(gate.What) << " at " << gate.Trust;
    }

    // One point is too little for cheering up, which is refused, but jokes are told all the same
    // and take what is left, stopping at 0.
    Me().Set(Endurance, 1);
    Me().Visit(humorist);
    for (Entry entry : {Entry::AdventureNpcCheerUp, Entry::TradeJokes}) {
        Me().Choose(entry);
        Me().AnswerAll();
    }
    EXPECT_EQ(StateOf(Entry::AdventureNpcCheerUp), 2) << "refused, and not used up";
    EXPECT_EQ(StateOf(Entry::TradeJokes), 1) << "jokes are told whatever energy is left";
    EXPECT_EQ(Me().Has(Endurance), 0);
}

TEST_F(OnTheIsland, CourtshipAndDrinkAreNotListedWithAMinor) {
    const ecs::Entity other = Island().NpcEntities().front();
    // Once the survivor is 17 and once the castaway, for either of them being a minor must be
    // enough to hide the entries.
    for (Person* minor : std::initializer_list<Person*>{&SurvivorOf(other), &Island().Castaway()}) {
        // The true date is kept and put back at the end of the round, so that only one of the two
        // is a minor at a time.
        const WorldDate born =
            std::exchange(minor->BirthDate, WorldDateModule::CurrentDate() - WorldDate::FromYears(17));
        Me().Visit(other);
        EXPECT_EQ(StateOf(Entry::AdventureNpcCommunicate), 2);
        // States are never negative, so a sum of 0 means that neither entry is listed, not even as
        // locked.
        EXPECT_EQ(StateOf(Entry::AdventureNpcFlirt) + StateOf(Entry::AdventureNpcSex), 0);
        Me().InCamp(Entry::Campfire);
        // The fire itself stays open to a minor; only the evenings with drink disappear.
        EXPECT_EQ(StateOf(Entry::CampfireFeed), 2);
        EXPECT_EQ(StateOf(Entry::CampfireTreatBeer) + StateOf(Entry::CampfireOrganizeBoozeNight), 0);
        minor->BirthDate = born;
    }
}

TEST_F(OnTheIsland, ADeadlyOutcomeHoldsHoweverItsPopupIsLeft) {
    for (bool quits : {false, true})
        for (Entry deed : {Entry::SendHunting, Entry::AdventureNpcPrank, Entry::AdventureNpcConsume}) {
            SCOPED_TRACE(reflect::NameOf(deed) + (quits ? ", quitting" : ", by the cross"));
            // A fresh hunter for each round, because each round costs a survivor their life.
            Island().Send(AdventureGenerateNpcRequest{NpcProfessionType::Hunter});
            Me().Thrive();
            Me().Set(Supplies, 5);
            Game->Pass(0.1);
            const std::size_t before = Living();
            const ecs::Entity hunter = The(NpcProfessionType::Hunter);
            StandingOf(hunter, NpcParameterType::Trust).Set(90);
            Me().Visit(hunter);
            ASSERT_TRUE(Me().Choose(deed));
            // Counted after the choice and before the answer, so that only what the outcome itself
            // writes is measured.
            const std::size_t lines = DiaryLines();
            // The next draw brings the deadly outcome of the deed chosen.
            Chance().Script({1});
            Me().Press("Yes");
            EXPECT_EQ(DiaryLines() - lines, deed == Entry::SendHunting ? 2u : 1u) << "a hunter is mourned first";
            // While the popup is open the victim still counts among the living. The death takes
            // effect when it is left, by the cross or by a restart, and must do so once.
            EXPECT_EQ(Living(), before);
            // The cast gives both branches the type void, which the conditional operator demands
            // when one of them has it.
            quits ? QuitAndComeBack() : void(Me().Press("close"));
            EXPECT_EQ(Living(), before - 1);
            // The page of the dead must not stay open.
            EXPECT_FALSE(Island().OpenSurvivor());
        }
}

TEST_F(OnTheIsland, EachTradeGetsOneOrderADay) {
    // Gives the second variant of each trade one sure outcome of 3 supplies, so the total tells
    // how many orders were carried out.
    for (SpecialistOrders& trade : GiveOrdersActivitySettings::Get()._specialistOrders)
        trade.OrderEndVariants.at(1).EndVariants = {
            {.Chance = {0, 100}, .CampMorale = 9, .Supplies = 3, .NpcProfessionType = trade.NpcProfession}};
    Island().Send(AdventureGenerateNpcRequest{NpcProfessionType::Medic}); // two of a trade share their order
    Me().Set(Supplies, 50);
    Me().Set(Mood, 50);
    Me().Visit(The(NpcProfessionType::Medic));
    Me().Press("back");
    ASSERT_TRUE(Me().Choose(Entry::GiveOrdersActivity));
    ChooseAndAgree(1);
    Me().AnswerAll();
    // Five trades bring 3 each, 50 + 15 = 65. A second medic does not add a sixth order.
    EXPECT_EQ(Me().Has(Supplies), 50 + 5 * 3);
    EXPECT_EQ(Me().Has(Mood), 50) << "only an outcome's first effect counts";
    EXPECT_EQ(StateOf(Entry::GiveOrdersActivity), 1);
    // A new day clears the mark, and orders can be given again.
    Me().Sleep();
    EXPECT_FALSE(Run().GiveOrdersUsed);
}

TEST_F(OnTheIsland, FurtherLevelsOfADayTakeEverMoreGems) {
    Me().Thrive();
    Me().Gems() = 1000;
    int level = 0;
    // How many times its gem price a level costs within one day: the first is free, the second
    // takes the price once, the third three times and the fourth five times. The price is that of
    // the level just reached, so the base changes along with the factor.
    for (int times : {0, 1, 3, 5}) {
        const int gems = Me().Gems();
        Me().InCamp(Entry::CampUpgradeActivity);
        // The third choice is Provisions, whose level has to rise by one in each round.
        ChooseAndAgree(2);
        Me().AnswerAll();
        ASSERT_EQ(Island().Camp().LevelOf(CampUpgradeType::Provisions), ++level);
        EXPECT_EQ(gems - Me().Gems(),
                  times * CampUpgradeSettings::Get().At(CampUpgradeType::Provisions, level).GemPrice);
    }
}

TEST_F(OnTheIsland, AnEveningThatCannotBePaidWaitsButHelpIsUsedUp) {
    // One short of the 10 that a meal for the camp takes.
    Me().Set(Supplies, 9);
    Me().Set(Endurance, 9);
    Me().Set(Mind, 10); // all of it would be the end
    const float mood = Me().Has(Mood);
    Me().InCamp(Entry::Campfire);
    // What cannot be paid leaves the popup open and can be turned down. Feeding and reassuring are
    // then still to be had, but the offer of help counts as used.
    for (auto [evening, state] :
         {std::pair{Entry::CampfireFeed, 2}, {Entry::CampfireReassure, 2}, {Entry::CampfireHelpThoseNeed, 1}}) {
        Me().Choose(evening);
        ChooseAndAgree(0);
        ASSERT_TRUE(Me().Press("Not tonight")) << "the offer stays open";
        EXPECT_EQ(StateOf(evening), state);
    }
    EXPECT_EQ(Me().Has(Mood), mood);
}

TEST_F(OnTheIsland, AShipStillPassesAfterARestart) {
    // The ship is stored by name with the run, so after a restart the question is asked again. The
    // answer clears it, and the next restart asks nothing.
    Run().PassingBy = reflect::NameOf(EscapeTheIslandSettings::CampfireStoryType::Ship1);
    QuitAndComeBack();
    ASSERT_TRUE(HeadlessGame::FindButton("Yes")) << Me().Reads();
    ASSERT_TRUE(HeadlessGame::Press("Yes"));
    QuitAndComeBack();
    EXPECT_FALSE(HeadlessGame::FindButton("Yes")) << "it has been answered";
}

TEST_F(OnTheIsland, WhoPassesByAnswersAsTheRollSays) {
    using Story = EscapeTheIslandSettings::CampfireStoryType;
    // Rolls lie close to the limits: for Plane1, 0.79 still costs 60 supplies and 0.81 already
    // gets the castaway seen. The lower rolls pass without a loss, and for Ship2 a full 1 costs 40
    // of the mind.
    const struct {
        Story Passing;
        float Roll, MindLost, SuppliesLost;
        bool Seen;
    } answers[] = {{Story::Ship1, 0.39f, 0, 0, false},  {Story::Ship2, 0.59f, 0, 0, false},
                   {Story::Ship2, 1, 40, 0, false},     {Story::Plane1, 0.79f, 0, 60, false},
                   {Story::Plane2, 0.39f, 0, 0, false}, {Story::Plane1, 0.81f, 0, 0, true}};
    using enum AdventureQuestTrigger;
    for (const auto& answer : answers) {
        SCOPED_TRACE(reflect::NameOf(answer.Passing));
        // Leaves a single story to draw from, so that whoever passes is the one of this row.
        EscapeTheIslandSettings::Get()._campfireStoryTypes = {answer.Passing};
        // The four steps of the signal and a built fire come first; the nights that follow are
        // then slept through until the question appears, 40 at the most.
        for (auto step : {SosSign1, SosSign2, SosSign3, SosSign4}) Island().Send(QuestStepEnd{step});
        Run().FireBuilt = true;
        for (int night = 0; night < 40 && !HeadlessGame::FindButton("Yes"); ++night) {
            Me().Thrive();
            Me().LieDown();
            while (Me().Popup() && !HeadlessGame::FindButton("Yes")) Agree();
        }
        // Filled again, so that a loss of 40 or 60 shows in full and is not cut off at zero.
        Me().Thrive();
        const float mind = Me().Has(Mind), supplies = Me().Has(Supplies);
        // Scripted only now, as the nights before make draws of their own and would use it up.
        Chance().Script({answer.Roll});
        ASSERT_TRUE(HeadlessGame::Press("Yes"));
        EXPECT_EQ(mind - Me().Has(Mind), answer.MindLost);
        EXPECT_EQ(supplies - Me().Has(Supplies), answer.SuppliesLost);
        Game->Pass(2);
        Me().AnswerAll();
        // A signal nobody saw burns down: the fire is gone and its step is open again. If it was
        // seen, the fire stays and the end of the adventure is shown.
        EXPECT_EQ(Run().FireBuilt, answer.Seen);
        EXPECT_EQ(Run().IsOpen(SosSign4), !answer.Seen);
        EXPECT_EQ(Me().Sees<EndAdventurePopup>(), answer.Seen);
    }
}

TEST(IslandContent, AGapIsNamedWithFileAndField) {
    // The lambdas capture nothing and so turn into plain function pointers. Each spoils one thing,
    // and the text beside it is how the report must begin, with the file, the field and, where
    // there is one, the entry.
    const std::pair<void (*)(), const char*> gaps[] = {
        {[] { GiveOrdersActivitySettings::Get()._specialistOrders[0].OrderEndVariants[0].EndVariants.pop_back(); },
         "GiveOrdersActivity.json: _specialistOrders Medic: the chances leave a gap"},
        {[] { GiveOrdersActivitySettings::Get()._specialistOrders.pop_back(); },
         "GiveOrdersActivity.json: _specialistOrders Military: has no order"},
        {[] { BonusesSettings::Get().ParameterBonuses.pop_back(); },
         "Bonuses.json: ParameterBonuses: no amount for Subtract Maximum"},
        {[] { CampUpgradeSettings::Get()._campUpgrades[0].CampUpgradeConfigurations.pop_back(); },
         "CampUpgrade.json: _campUpgrades: Corner needs the levels"},
        {[] { NpcGenerationSettings::Get().AgeRange.Min = 17; }, "NpcGeneration.json: AgeRange"},
        {[] { CharacterGenerationSettings::Get().AgeRange.Min = 17; }, "CharacterGeneration.json: AgeRange"}};
    for (auto [spoil, told] : gaps) {
        // Settings start anew with each runtime. Without this the earlier gaps would be reported
        // along with the new one, and the count of one would fail.
        engine::Runtime fresh;
        spoil();
        const auto faults = ContentFaults::All();
        // Must stop the test when it fails, because the next check reads the first fault.
        ASSERT_EQ(faults.size(), 1u) << told;
        EXPECT_TRUE(faults[0].starts_with(told)) << faults[0];
    }
}

} // namespace
} // namespace Adventure::Testing
