/*
 * Plays courtship and marriage through the game's own navigation and popups, then reads what they
 * left behind: ties, parameters, money, names and tracked events. A typical test sets the tie and
 * the feelings, opens her screen, starts an interaction with Do, scripts the random draws and
 * picks answers by index with Reply. Both suites are aliases of one fixture. Tables of cases run
 * on the same two people within a test, so the loops put back what the case before has changed,
 * and the order of cases can matter.
 */
#include "support/Love.h"

#include "engine/time/Loop.h"
#include "game/core/ContentCheck.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/SexSettings.h"
#include "game/social/romance/courtship/CourtshipSettings.h"
#include "game/social/romance/marriage/BreakSettings.h"
#include "game/social/romance/reactions/ReactionSettings.h"
#include "game/stories/StoryRequests.h"
#include "game/stories/selection/CharacterParametersProvider.h"
#include "game/ui/bars/RecentChanges.h"
#include "support/samples/ShownStory.h"

using namespace Components;

namespace {

using Courtship = Love;
using Marriage = Love;
using P = ParameterType;

// Sympathy, the draw and the number of earlier flirts decide between FlirtResult 1 (won), -1
// (lost) and 0 (open). With one flirt behind and a draw of 0.99, sympathy 70 wins and moves
// nothing, while 59 stays open and rises to 67. At 30 the loss comes with exactly five flirts
// behind and costs ten of the relationship; with four or six only sympathy drops, by three.
TEST_F(Courtship, AFlirtIsWonLostOrMovesSympathy) {
    const struct {
        float Sympathy, Draw;
        int Before, Result;
        float SympathyAfter, RelationshipAfter;
    } cases[] = {{70, 0.99f, 0, 0, 78, 70}, // never the first time
                 {70, 0.4f, 0, 0, 70, 70},  {70, 0.99f, 1, 1, 70, 70},  {59, 0.99f, 1, 0, 67, 70},
                 {30, 0.99f, 4, 0, 27, 70}, {30, 0.99f, 5, -1, 27, 60}, {30, 0.99f, 6, 0, 27, 70}};
    Open();
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        Her->FlirtProgress = {.Count = one.Before};
        // The counter left by the previous flirt goes, so that a case depends on its own Before
        // and not on how many cases ran.
        HerEntity.Remove<CommunicationCounter>();
        Feels(70, one.Sympathy);
        ASSERT_TRUE(Do(Nav::FlirtInteraction));
        ASSERT_EQ(Answers().size(), 4u);
        DrawsAre(one.Draw);
        Reply({0, 0});
        EXPECT_EQ(Her->FlirtProgress.FlirtResult, one.Result);
        EXPECT_EQ(Get(*Her, P::Sympathy), one.SympathyAfter);
        EXPECT_EQ(Get(*Her, P::Relationship), one.RelationshipAfter);
    }
}

// Each pass bars her for one reason alone: first 17 and unrelated, then 30 and a step-sibling.
// Both at once would hide a check that is missing.
TEST_F(Courtship, NobodyCourtsAMinorOrARelative) {
    // The flirt counts as won already, so the refusals below cannot come from a courtship that has
    // not got far enough.
    Her->FlirtProgress.FlirtResult = 1;
    for (bool isMinor : {true, false}) {
        SetAge(*Her, isMinor ? 17 : 30);
        Her->FamilyRelationship = isMinor ? FamilyRelationshipType::None : FamilyRelationshipType::StepSibling;
        Open();
        for (Nav romance : {Nav::AskOutInteraction, Nav::DateInteraction, Nav::SexInteraction})
            EXPECT_FALSE(Do(romance));
        EXPECT_FALSE(Her->IsPotentialLover(Me()));
        HerEntity.Put(NpcTookInitiativeComponent{});
        Settle();
        EXPECT_FALSE(Popup() || HerEntity.Has<NpcTookInitiativeComponent>());
    }
}

// The draw is 0.9 throughout, so the feelings alone decide. At a relationship of 50, sympathy 66
// wins her and 65 does not; at 81, sympathy 49 makes a friend and 50 leaves her the Ex she starts
// as.
TEST_F(Courtship, AskingOutEndsInLoveFriendshipOrANoThatLastsAYear) {
    const struct {
        float Relationship, Sympathy;
        Tie After;
    } cases[] = {{50, 66, Tie::SignificantOther}, {50, 65, Tie::Ex}, {81, 49, Tie::Friend}, {81, 50, Tie::Ex}};
    for (const auto& one : cases) {
        Her->SetPersonalRelationship(Tie::Ex);
        // This also wipes the answer to the previous case. A second question is refused while an
        // answer stands, as the end of the loop shows.
        Her->FlirtProgress = {.FlirtResult = 1};
        Feels(one.Relationship, one.Sympathy);
        Open();
        ASSERT_TRUE(Do(Nav::AskOutInteraction));
        DrawsAre(0.9f);
        Reply({0, 0});
        EXPECT_EQ(Her->PersonalRelationship(), one.After) << one.Sympathy;
        EXPECT_FALSE(Do(Nav::AskOutInteraction));
    }
    PassYear();
    EXPECT_EQ(Her->FlirtProgress.AskOutResult, 0);
}

TEST_F(Courtship, ADateIsToldAsItWentAndAPlaceStaysWhatItWas) {
    Open();
    DrawsAre(0.9f); // a neutral face, and the same place each time
    Do(Nav::DateInteraction);
    Reply({0, 0});
    const Date first = Her->FlirtProgress.CompletedDates.at(0);
    const LocalizedText words{"social/romance/Date"};
    // A place has its words in two lists: all lines under its own index, and the line at that
    // index in the general list. For index 3 that is the whole of "success/3" and the fourth line
    // of "success".
    auto ofPlace = LocalizationProvider::GetAll(words, "success/" + std::to_string(first.Index));
    ofPlace.push_back(LocalizationProvider::GetAll(words, "success").at(static_cast<std::size_t>(first.Index)));
    for (std::string& line : ofPlace) line = TextEnriching::EnrichText(line, *Her);
    EXPECT_EQ(std::ranges::count(ofPlace, LastLine()), 1) << LastLine();

    Feels(40, 40);
    DrawsAre(0.9f);
    Do(Nav::DateInteraction);
    Reply({0, 0});
    EXPECT_TRUE(Her->FlirtProgress.CompletedDates.at(1).IsSuccessful);
    Do(Nav::DateInteraction);
    EXPECT_EQ(Her->FlirtProgress.CompletedDates.size(), 2u) << "the third in a row is too much";
    EXPECT_FALSE(Do(Nav::DateInteraction));
}

// The bool serves as the index of the answer and as the expected number of dates. Refusing is
// answer 0, takes sympathy from 70 to 57 and records no date; accepting is answer 1, gives 72 and
// records one. Refusal runs first, since a recorded date would stay in the count.
TEST_F(Courtship, SheMayAskAtTheEndOfADate) {
    for (bool accepted : {false, true}) {
        HerEntity.Remove<CommunicationCounter>();
        Feels(70, 70);
        Open();
        Do(Nav::DateInteraction);
        DrawsAre(0);
        Reply({0, accepted, 0});
        EXPECT_EQ(Her->PersonalRelationship(), accepted ? Tie::SignificantOther : Tie::Friend);
        EXPECT_EQ(Her->FlirtProgress.CompletedDates.size(), accepted);
        EXPECT_EQ(Get(*Her, P::Sympathy), accepted ? 72 : 57);
    }
}

TEST_F(Courtship, AFormerWifeComesBackAsAGirlfriendAndIsAskedOnceAYear) {
    Her->SetPersonalRelationship(Tie::Partner);
    Her->SetPersonalRelationship(Tie::Ex);
    // The draws lie on either side of 0.8: 0.79 leaves her an ex, 0.9 wins her back. The year at
    // the end of a pass is what allows the second talk.
    for (float draw : {0.79f, 0.9f}) {
        Feels(70, 70);
        Open();
        ASSERT_TRUE(Do(Nav::DiscussPastInteraction));
        DrawsAre(draw);
        Reply({1, 0});
        EXPECT_EQ(Her->PersonalRelationship(), draw > 0.8f ? Tie::SignificantOther : Tie::Ex);
        EXPECT_FALSE(Do(Nav::DiscussPastInteraction));
        PassYear();
        ClosePopups();
    }
}

// The same answers and draw that win back a former wife make a friend of an ex who was nothing, a
// friend or an enemy before. The earlier tie is set ahead of Ex to give her that past.
TEST_F(Courtship, AGoodTalkLosesNobody) {
    for (Tie before : {Tie::None, Tie::Friend, Tie::Enemy}) {
        Her->SetPersonalRelationship(before);
        Her->SetPersonalRelationship(Tie::Ex);
        Feels(90, 90);
        Open();
        ASSERT_TRUE(Do(Nav::DiscussPastInteraction)) << reflect::NameOf(before);
        DrawsAre(0.9f);
        Reply({1, 0});
        EXPECT_TRUE(Her->IsFriend()) << reflect::NameOf(before);
        PassYear();
        ClosePopups();
    }
}

// Four settings are damaged in different ways and one report must name them all, so the check may
// not stop at the first fault it meets.
TEST_F(Courtship, FaultyContentIsNamed) {
    SettingsProvider::Get<DateSettings>()._localizedTextDatePlaces = {"social/romance/Date"};
    SettingsProvider::Get<SexSettings>()._npcReactions.at(1).Enjoyment.Min = 0.4f;
    SettingsProvider::Get<NpcWaitInitiativeReactionSettings>().ActiveFeel.resize(1);
    SettingsProvider::Get<BreakSettings>()._deltaMean = 40;
    std::string faults;
    for (const std::string& fault : ContentFaults::All()) faults += fault + "\n";
    for (const char* named : {"social/romance/Date \"askout/agree\"", "Sex.json: _npcReactions",
                              "NpcWaitInitiativeReaction.json: ActiveFeel", "Break.json: _deltaMean"})
        EXPECT_NE(faults.find(named), faults.npos) << named << " in " << faults;
}

// Willpower and the draw stay the same, so the feelings decide: 50/70 and 70/50 are turned down
// without harm to the tie, 70/70 ends it and 95/85 wins. The yes stands last because it hands over
// the only ring; a case after it would have none to offer.
TEST_F(Marriage, AProposalHasFourAnswersAndOnlyAYesTakesTheRing) {
    auto ring = BuyRing();
    const struct {
        float Relationship, Sympathy, Will;
        Tie After;
        ReactionType Reaction;
    } cases[] = {{50, 70, 60, Tie::SignificantOther, ReactionType::Positive},
                 {70, 50, 60, Tie::SignificantOther, ReactionType::Neutral},
                 {70, 70, 60, Tie::Ex, ReactionType::Negative},
                 {95, 85, 60, Tie::Engaged, ReactionType::VeryPositive}};
    for (const auto& one : cases) {
        Her->SetPersonalRelationship(Tie::SignificantOther);
        Feels(one.Relationship, one.Sympathy);
        Set(*Her, P::Willpower, one.Will);
        Open();
        ASSERT_TRUE(Do(Nav::EngagementInteraction));
        DrawsAre(0.9f);
        Reply({0, 0});
        EXPECT_EQ(Her->PersonalRelationship(), one.After);
        EXPECT_EQ(Tracked({TrackPairKey::Reaction, one.Reaction}), 1);
        EXPECT_EQ(ring->OwnerId, one.After == Tie::Engaged ? Her->Id : Me().Id);
    }
}

TEST_F(Marriage, WithoutARingOneIsSentShopping) {
    Her->SetPersonalRelationship(Tie::SignificantOther);
    Open();
    Do(Nav::EngagementInteraction);
    Reply({1});
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Nav::Shopping);
    EXPECT_FALSE(Model.GetFirst<NpcCommunication>());
}

TEST_F(Marriage, FromTheWeddingToTheDivorce) {
    auto kid = NpcOf(HaveKids(1).at(0));
    Her->SetPersonalRelationship(Tie::Engaged);
    SetMoney(MyEntity(), 999);
    SetMoney(HerEntity, 3000);
    Open();
    Do(Nav::WeddingInteraction);
    Reply({1, 0});
    EXPECT_EQ(Her->PersonalRelationship(), Tie::Engaged) << "the savings are not there";

    SetMoney(MyEntity(), 1000);
    Do(Nav::WeddingInteraction);
    DrawsAre(0.3f);
    Reply({1, 2});
    // Pressed directly, so that the loop below steps the frames itself and looks after each one. A
    // frame adds 1 when the wedding story is requested and no communication is left: a request
    // seen in two such frames would give 2, one seen only while the talk is open would give 0.
    Answers().at(0)->Press();
    int stories = 0;
    for (int frame = 0; frame < 60; ++frame) {
        engine::Single<engine::Loop>().Advance();
        if (ecs::Entity request = Model.GetFirst<StoryActionReferenceRequest>())
            stories +=
                request.At<StoryActionReferenceRequest>().ActionReferenceType == ActionReferenceType::WeddingDay &&
                !Model.GetFirst<NpcCommunication>();
    }
    EXPECT_EQ(stories, 1) << "once, and when the communication is gone";
    ClosePopups();
    EXPECT_EQ(Her->PersonalRelationship(), Tie::Partner);
    for (const Person* one : std::initializer_list<const Person*>{&Me(), Her.get(), kid.get()})
        EXPECT_EQ(one->LastName, "Hart-Lind");
    EXPECT_EQ(Money(HerEntity), 0);
    EXPECT_GT(Money(MyEntity()), 3000);
    EXPECT_EQ(Tracked({TrackPairKey::LifeEventType, LifeEventType::GotMarried}), 1);

    SetMoney(MyEntity(), 4000);
    Open();
    Do(Nav::BreakInteraction);
    DrawsAre(0.9f);
    Reply({1, 1, 0});
    EXPECT_EQ(Her->PersonalRelationship(), Tie::Ex);
    EXPECT_EQ(Money(MyEntity()), 2000);
    EXPECT_EQ(Money(HerEntity), 2000);
    EXPECT_EQ(Me().LastName + kid->LastName + Her->LastName, "HartHartLind");

    Her->SetPersonalRelationship(Tie::Engaged);
    Open();
    EXPECT_TRUE(Do(Nav::WeddingInteraction));
    Reply({0});
    EXPECT_TRUE(NoQueueIsLeft());
}

TEST_F(Marriage, TheSpouseTakesTheChosenNameOrAnyOther) {
    const std::string mine = Me().LastName, hers = Her->LastName;
    for (float choice : {0.4f, 0.9f}) {
        Her->SetPersonalRelationship(Tie::Engaged);
        Me().LastName = mine;
        Her->LastName = hers;
        Chance() = {};
        Chance().Script({0.5f, choice, 0}); // the joy, whose choice, the first of the names
        ASSERT_TRUE(Couple::Marry(MyEntity(), HerEntity, hers));
        Settle();
        EXPECT_EQ(Me().LastName, hers);
        EXPECT_EQ(Her->LastName, choice > 0.5f ? mine : hers);
    }
}

TEST_F(Marriage, TheWeddingShowsItsJoyAndThenItsStory) {
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    Set(Me(), ParameterType::Happiness, 40);
    Show("wedded");
    std::vector<std::string> shown;
    // The whole list of happiness labels is compared, so a missing or doubled bar fails as well as
    // a wrong text.
    ScreenManager::Instance().CurrentScreen()->Each<ChangeView>([&](ChangeView& change) {
        if (change.Type() == ParameterType::Happiness) shown.push_back(change.Text());
    });
    EXPECT_EQ(shown, std::vector{std::to_string(static_cast<int>(Get(Me(), ParameterType::Happiness))) + "%"});
    Reply({0});
    EXPECT_TRUE(ShownStory::Now()) << Standing();
}

// The listener notes her tie at the very moment the relationship drops; a look after the break
// could not tell which of the two changed first. Rises are skipped, as Feels lifts the
// relationship to 100 for each pass.
TEST_F(Marriage, TheTieEndsBeforeTheRelationshipFalls) {
    EventListener listener;
    std::vector<Tie> atFall;
    EventSystem::Subscribe<Npc_ParamValueChanged>(&listener, [&](Npc_ParamValueChanged change) {
        if (change.ParameterType == P::Relationship && change.ValueTo < change.ValueFrom)
            atFall.push_back(Her->PersonalRelationship());
    });
    Set(*Her, P::Conformity, 31);
    for (Tie tie : {Tie::Friend, Tie::SignificantOther, Tie::Engaged, Tie::Partner}) {
        Her->SetPersonalRelationship(tie);
        Feels(100, 70);
        Open();
        ASSERT_TRUE(Do(tie == Tie::Engaged ? Nav::BreakEngagementInteraction : Nav::BreakInteraction));
        SettingsProvider::Get<BreakSettings>()._enemyDeltaThreshold = 25;
        DrawsAre(0.5f);
        Reply({1, 0});
    }
    EXPECT_EQ(atFall, std::vector(4, Tie::Ex));
}

// The affair lies a year back. Ending a love tie forgives it, ending a friendship does not and is
// noted for the stories as a lost friend instead.
TEST_F(Marriage, WhatIEndSettlesOldCheatingOrIsALostFriend) {
    for (Tie tie : {Tie::SignificantOther, Tie::Engaged, Tie::Partner, Tie::Friend}) {
        SCOPED_TRACE(reflect::NameOf(tie));
        auto cheating = std::make_shared<Cheating>(Her->Id);
        Me().CheatingHistory[cheating] = WorldDateModule::CurrentDate() - WorldDate::FromYears(1);
        Her->SetPersonalRelationship(tie);
        Feels(100, 70);
        Open();
        ASSERT_TRUE(Do(tie == Tie::Engaged ? Nav::BreakEngagementInteraction : Nav::BreakInteraction));
        DrawsAre(0.5f);
        Reply({1, 0});
        EXPECT_EQ(cheating->Forgiven, tie != Tie::Friend);
        CharacterParametersProvider seenByStories(MyEntity(), *Model.GetTracker());
        EXPECT_EQ(seenByStories.Has(StoryFlag::LostAFriend), tie == Tie::Friend);
        EXPECT_FALSE(seenByStories.Has(StoryFlag::BreakUp) || seenByStories.Has(StoryFlag::Divorce)) << "I left";
    }
}

TEST_F(Marriage, WhoWasLeftThreeTimesIsNotAskedAgain) {
    for (int time = 1; time <= 3; ++time) {
        Her->SetPersonalRelationship(Tie::Engaged);
        Feels(60, 60);
        Open();
        Do(Nav::BreakEngagementInteraction);
        Reply({1, 0});
        EXPECT_EQ(Her->PersonalRelationship(), Tie::SignificantOther);
        EXPECT_EQ(Do(Nav::EngagementInteraction), time < 3);
    }
}

// Relationship 70 with draw 0.2 appears twice: answer 0 helps, answer 1 pays half and changes
// nothing. At 40 the meeting does harm although its draw is the lowest.
TEST_F(Marriage, CounsellingRewardsOnlyTheMeetingThatHelps) {
    const struct {
        float Relationship, Draw;
        std::size_t Pays;
        int Change; // of the relationship
    } cases[] = {{70, 0.5f, 0, 1}, {70, 0.9f, 0, 0}, {70, 0.2f, 1, 0}, {70, 0.2f, 0, 1}, {40, 0.1f, 0, -1}};
    Open();
    EXPECT_FALSE(Do(Nav::Counseling)) << "for spouses only";
    Her->SetPersonalRelationship(Tie::Partner);
    for (const auto& one : cases) {
        SetMoney(MyEntity(), 1000);
        Feels(one.Relationship, 70);
        Open();
        DrawsAre(one.Draw);
        ASSERT_TRUE(Do(Nav::Counseling));
        Reply({one.Pays, 0});
        ClosePopups();
        const float change = Get(*Her, P::Relationship) - one.Relationship;
        EXPECT_EQ((change > 0) - (change < 0), one.Change) << &one - cases;
        // The price is 200 + 400 * draw: 400 at 0.5, 560 at 0.9. At 0.2 it is 280, or 140 when
        // answer 1 halves it.
        EXPECT_FLOAT_EQ(1000 - Money(MyEntity()), (200 + 400 * one.Draw) / (one.Pays ? 2.f : 1.f));
    }
    SetMoney(MyEntity(), 10);
    Do(Nav::Counseling);
    Reply({0, 0});
    EXPECT_TRUE(NoQueueIsLeft());
    EXPECT_EQ(Money(MyEntity()), 10);
}

} // namespace
