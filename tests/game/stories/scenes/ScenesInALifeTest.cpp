/*
 * Follows scenes through a whole life: when they come, what happens to them across restarts,
 * deaths, heirs and new worlds, and that they leave nothing behind. A test sets up a SceneStage,
 * starts a scene with SetOff, Open or a real event, acts on it with Choose or AnswerAll, and looks
 * at the popup, the scene instances and the usage counts. Restart followed by Continue stands for
 * leaving and resuming the game. A scene set off may exist as an instance before its question is
 * shown, so tests check both.
 */
#include "engine/Analytics.h"
#include "engine/Text.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/crime/prison/Sentence.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/CommonSettings.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/SaveDataManager.h"
#include "game/social/requests/BreakRequests.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/interactivity/Instance.h"
#include "game/stories/interactivity/InteractivitySaveData.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/InfoFrameView.h"
#include "support/samples/SceneStage.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

Vitora::Model& TheWorld() { return Vitora::Model::Instance(); }
int RunsOf(const std::string& id) { return TheWorld().GetInteractivityUsageTracking(id).Limits.InvocationCountLife; }
// Dereferences the current popup, so a test should first assert that something is showing.
std::string OnTheScreen() { return HeadlessGame::WordsOf(*PopupViewManager::Instance().CurrentPopup()); }

// Goes to another screen first, so that NavigationHome is a real arrival. Waiting scenes ask their
// question on coming home, and the game is left to settle before the caller looks at the screen.
void ComeHome(SceneStage& stage) {
    TheWorld().SendPointClickOfType(NavigationElementType::RelationshipsScreen);
    stage.Game->Settle();
    TheWorld().Send(NavigationHome{});
    stage.Game->Settle();
    stage.Game->Settle();
}

// An empty screen alone does not prove that a scene is over: it may still wait as an instance or
// in the popup queue. Hence all three are checked, together with the faults the game has noted.
void ExpectNothingLeft(const SceneStage& stage) {
    EXPECT_EQ(stage.Showing(), "");
    EXPECT_TRUE(stage.Instances().empty());
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_EQ(stage.Game->Faults(), std::vector<std::string>());
}

// Starts from a stage on which the scene fits and breaks a single condition per case, after which
// opening it must show and leave nothing.
TEST(Scenes, ComeOnlyToWhomTheyFit) {
    using enum ParameterType;
    using Change = std::function<void(SceneStage&)>;
    // These helpers return a change to be applied later, when the stage exists. They capture their
    // arguments by value because the helper call is long over by then.
    auto aged = [](int years) -> Change { return [=](SceneStage& s) { s.SetAge(s.Me(), years); }; };
    auto otherAged = [](int years) -> Change { return [=](SceneStage& s) { s.SetAge(s.NpcAt(0), years); }; };
    auto other = [](ParameterType type, float to) -> Change {
        return [=](SceneStage& s) { s.Set(s.NpcAt(0), type, to); };
    };
    auto money = [](float amount) -> Change { return [=](SceneStage& s) { s.SetMoney(amount); }; };
    auto work = [](float to) -> Change {
        return [=](SceneStage& s) { WorldGenerator::ProductivityOf(s.Me().CurrentOccupation.get())->Set(to); };
    };
    auto dog = [](ParameterType type, float to) -> Change {
        return [=](SceneStage& s) { s.Set(*s.DogEntity().At<DogComponent>().Dog, type, to); };
    };
    const Change stolen = [](SceneStage& s) { s.DogEntity().Put(StolenDogComponent{}); };
    struct Case {
        const char* Id;
        std::vector<Change> Keep; ///< each keeps the scene away by itself
    };
    // AA_WRK_00002, for one, must stay away at 17 as well as at 66. The cases of a scene share one
    // stage, so changes that add a component or a family tie stand last in their list, where no
    // later case can inherit them.
    const std::vector<Case> cases = {
        {"AA_ROM_00001", {aged(17), otherAged(17), [](SceneStage& s) { s.Set(s.Me(), Looks, 40); }}},
        {"AA_WRK_00002", {aged(17), aged(66), otherAged(17), other(Relationship, 39)}},
        {"AA_FAM_00003",
         {aged(19), aged(31), money(5000), [](SceneStage& s) { s.MyEntity().Put(GangMemberComponent{}); }}},
        {"AA_FAM_00004", {aged(4), aged(18)}},
        {"AA_FAM_00005", {otherAged(3), otherAged(15), money(300)}},
        {"AA_ROM_00006", {aged(17), aged(23), otherAged(17), other(Conformity, 0)}},
        {"AA_ROM_00007", {aged(17), otherAged(17)}},
        {"AA_SCH_00008", {aged(9), aged(18), other(Relationship, 40), other(Conformity, 0)}},
        {"AA_SCH_00009", {aged(13), aged(18), otherAged(13), otherAged(18)}},
        {"AA_WRK_00010", {aged(17), work(39)}},
        {"AA_FRI_00012",
         {aged(17), aged(31), otherAged(17), other(Sympathy, 40),
          [](SceneStage& s) { s.NpcAt(0).FamilyRelationship = FamilyRelationshipType::StepSibling; }}},
        {"AA_ROM_00013",
         {aged(17), otherAged(17), other(Sympathy, 49),
          [](SceneStage& s) { s.NpcEntity(0).Put(PregnancyComponent{}); }}},
        {"AA_RND_00015", {aged(25), money(2999)}},
        {"AA_WRK_00016", {aged(64), work(55)}},
        {"AA_WRK_00027", {work(49)}},
        {"AA_DOG_00028", {aged(15), dog(Training, 50), stolen}},
        {"AA_DOG_00029", {aged(17), stolen}},
        {"AA_DOG_00030", {dog(Health, 70), stolen}},
        {"AA_DOG_00034", {aged(17), stolen}},
        {"AA_DOG_00035", {aged(17), stolen}}};
    for (const Case& test : cases) {
        SceneStage stage(test.Id);
        // Remembered before any case runs, because cases overwrite the ages and each has to start
        // from the original ones.
        const int myAge = stage.Me().AgeInYears(), otherAge = stage.NpcCount() ? stage.NpcAt(0).AgeInYears() : 0;
        for (int place = 0; const Change& keep : test.Keep) {
            // The cases run through the same lines, so the trace tells which scene and which entry
            // of Keep has failed.
            SCOPED_TRACE(test.Id + (", case " + std::to_string(place++)));
            aged(myAge)(stage);
            // Zero stands for a scene without NPCs, where there is nobody to set an age on.
            if (otherAge) otherAged(otherAge)(stage);
            stage.Reset();
            keep(stage);
            stage.Open();
            ExpectNothingLeft(stage);
        }
    }
}

TEST(Scenes, NoneComesToACell) {
    for (const char* id : {"AA_DOG_00030", "AA_DOG_00032", "AA_DOG_00033", "AA_DOG_00034", "AA_DOG_00035",
                           "AA_FAM_00003", "AA_ROM_00001"}) {
        SCOPED_TRACE(id);
        SceneStage stage(id);
        // Imprisonment goes through the usual request for a change of occupation, which AnswerAll
        // then gives the game the chance to carry out.
        stage.MyEntity().Put(ChangeOccupationRequest{
            PlaceInPrison(*TheWorld().World(), stage.Me(), WorldDate::FromYears(9), "", false), std::nullopt});
        stage.AnswerAll();
        // Makes sure the premise holds; if the player were still free, the absence of a scene
        // would say nothing about prison.
        ASSERT_TRUE(stage.Me().IsPrisoner());
        stage.Open();
        ExpectNothingLeft(stage);
    }
}

// With 3999 the price is out of reach, so answering must leave the question open, shake the price
// and take no money.
TEST(Scenes, APriceThatICannotPayShakes) {
    SceneStage stage("AA_ROM_00001");
    stage.SetMoney(3999);
    stage.Open();
    ASSERT_TRUE(stage.Game->AnswerPopup());
    // Only a moment passes, so that the shaking is looked at while it still goes on.
    stage.Game->Pass(0.1);
    ASSERT_EQ(stage.Showing(), "question");
    PopupViewManager::Instance().CurrentPopup()->Each<InfoPriceView>(
        [](auto& price) { EXPECT_TRUE(price.IsShaking()); });
    EXPECT_EQ(stage.Money(), 3999);
}

// Unlike a price that shakes, these choices do lead to a result, but one that costs nothing and
// changes nothing about the dog. A race takes a stake of 500, so 499 is just too little.
TEST(Scenes, WithoutTheMoneyThereIsNoRaceAndNoRansom) {
    for (const char* id : {"AA_DOG_00030", "AA_DOG_00032"}) {
        SceneStage stage(id);
        // Recorded beforehand because the two scenes differ: the dog is at home before a race and
        // gone before a ransom.
        const bool wasStolen = stage.DogEntity().Has<StolenDogComponent>();
        stage.SetMoney(499);
        stage.Open();
        stage.Choose(0);
        EXPECT_EQ(stage.Showing(), "result");
        EXPECT_EQ(stage.Money(), 499);
        EXPECT_EQ(stage.DogEntity().Has<StolenDogComponent>(), wasStolen);
        EXPECT_TRUE(LocalizationProvider::Missed().empty());
    }
}

TEST(Scenes, StudyingHarderAtSchoolBringsAClassmateOnceIAmHome) {
    SceneStage stage("AA_SCH_00008");
    for (const char* button : {"Occupation", "Study harder"}) {
        ASSERT_TRUE(stage.Game->Press(button)) << button;
        stage.AnswerAll();
    }
    // Studying has created the scene, but it waits; the question appears only after ComeHome.
    ASSERT_EQ(stage.Instances().size(), 1u);
    ComeHome(stage);
    ASSERT_EQ(stage.Showing(), "question");
    EXPECT_NE(OnTheScreen().find(stage.NpcAt(0).FirstName), std::string::npos);
}

// The counterpart of the test above: a year goes by without the player choosing to study harder,
// and no scene may come of it.
TEST(Scenes, AClassmatesEffortSetsOffNothing) {
    SceneStage stage("AA_SCH_00008");
    ASSERT_TRUE(stage.Game->AgeUp());
    stage.AnswerAll();
    EXPECT_TRUE(stage.Instances().empty());
}

// Two dogs are needed here, since with one alone a mix-up of names could not show. The event
// concerns Crumb, so the diary, the ransom question and the stolen mark must all be about Crumb,
// before and after the restart.
TEST(Scenes, ATheftIsFollowedByItsRansomAndNamesTheRightDogAlsoAfterARestart) {
    SceneStage stage("AA_DOG_00031");
    stage.Allow({"AA_DOG_00031", "AA_DOG_00032"});
    stage.DogEntity().At<DogComponent>().Dog->Name = "Goliath";
    stage.DogEntity().At<DogComponent>().Dog->Size = AnimalSize::Large;
    ecs::Entity small = stage.AddDog(Breed::Chiweenie, 4);
    Dog& dog = *small.At<DogComponent>().Dog;
    dog.Name = "Crumb";
    dog.Trophies = {std::make_shared<DogTrophy>("a cup")};
    dog.Trophies[0]->Initialize(DogTrophyType::Of(DogChampionshipCup::WorldGoldenCup), 1, dog);
    // Keeps the dog's id and looks the entity up on each call, because the entity held in small
    // belongs to the world before the restart.
    auto isStolen = [id = dog.Id] { return TheWorld().GetDogsEntities({id}).at(0).Has<StolenDogComponent>(); };
    TheWorld().Send(DogCommunicationFinished{
        DogCommunicationType::PlayWithDog, {small}, std::make_shared<DogCommunicationResultTrigger>()});
    stage.Game->Settle();
    stage.AnswerAll();
    ASSERT_TRUE(isStolen());
    EXPECT_NE(stage.Me().AgeLog.LastRecord().Text.find("Crumb"), std::string::npos);

    stage.Restart();
    stage.Continue();
    ASSERT_TRUE(isStolen());
    ComeHome(stage);
    ASSERT_EQ(stage.Showing(), "question");
    EXPECT_NE(OnTheScreen().find("Crumb"), std::string::npos);
    // A draw of 90 is on the side where paying the ransom of AA_DOG_00032 brings the dog back. If
    // the dog stays stolen all the same, it is for lack of money: 10500 against 10000.
    Chance().Script(std::vector<float>(100, 0.9f));
    stage.Choose(0);
    EXPECT_TRUE(isStolen()) << "a young champion of mixed breed costs 10500, and I had 10000";
}

// Restarts at three points, while the scene waits, while its question is open and after the
// choice, and expects it to resume where it stood without paying or counting twice.
TEST(SavedScenes, GoOnWhereverTheyStoodAndCountOnce) {
    SceneStage stage("AA_WRK_00010");
    auto restart = [&] {
        stage.Restart();
        stage.Restart(); // a save before the main screen must not lose them
        stage.Continue();
    };
    stage.SetOff();
    restart();
    ASSERT_EQ(stage.Instances().size(), 1u) << "it still waits";
    ComeHome(stage);
    ASSERT_EQ(stage.Showing(), "question");
    restart();
    ASSERT_EQ(stage.Showing(), "question");
    stage.Set(stage.Me(), ParameterType::Stress, 0);
    stage.Choose(0);
    // The 10000 at the start plus the 1000 that the successful first choice brings.
    ASSERT_EQ(stage.Money(), 11000);
    // The effects are already applied, so resuming must neither show the scene again nor add
    // another 1000.
    restart();
    ExpectNothingLeft(stage);
    EXPECT_EQ(stage.Money(), 11000);
    EXPECT_EQ(RunsOf(stage.Id), 1);
    EXPECT_EQ(TheWorld().GetInteractivityUsageTracking(stage.Id).Cooldown.IterationCooldown, 5);
}

// The second option of AA_DOG_00035 leads to another question. After a restart that question must
// come back with its placeholders filled and its single slider.
TEST(SavedScenes, TheSecondQuestionKeepsItsDogAndItsWords) {
    SceneStage stage("AA_DOG_00035");
    stage.Open();
    // Queued while the first question is open, to show that the second question goes ahead of
    // popups that were already waiting.
    PopupExtensions::ShowAgePopup("Something else", "It waits.", "OK");
    stage.Choose(1);
    ASSERT_EQ(stage.Showing(), "question") << "what waits does not come between the two";
    stage.Restart();
    stage.Continue();
    ASSERT_EQ(stage.Showing(), "question");
    EXPECT_EQ(OnTheScreen().find_first_of("%{"), std::string::npos) << OnTheScreen();
    EXPECT_EQ(PopupViewManager::Instance().CurrentPopup()->Shows<AutoActivityPopup>()->SliderSettings.size(), 1u);
    stage.AnswerAll();
    ExpectNothingLeft(stage);
}

// The first option of AA_SCH_00018 goes on with a story instead of a result. The restart happens
// in the middle of it, and the same story must resume, finish and count as one run.
TEST(SavedScenes, AStoryThatAChoiceAddedIsToldToItsEnd) {
    SceneStage stage("AA_SCH_00018");
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    stage.Open();
    stage.Choose(0);
    ASSERT_EQ(stage.Showing(), "StoryPopupView");
    const std::string story = PopupViewManager::Instance().CurrentPopup()->OwnerId;
    stage.Restart();
    // Set once more between Restart and Continue, so that stories are enabled when the saved one
    // is taken up again.
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    stage.Continue();
    ASSERT_EQ(stage.Showing(), "StoryPopupView");
    EXPECT_EQ(PopupViewManager::Instance().CurrentPopup()->OwnerId, story);
    EXPECT_EQ(stage.Instances().size(), 1u);
    stage.AnswerAll();
    stage.AnswerAll();
    ExpectNothingLeft(stage);
    EXPECT_EQ(RunsOf(stage.Id), 1);
}

// Each of the four scenes is tried twice, once with the boss destroyed and once with the job given
// up. The open question must not come back after the restart, and ageing up must still work.
TEST(SavedScenes, AQuestionWhoseBossOrJobIsGoneIsDropped) {
    for (const char* id : {"AA_WRK_00002", "AA_WRK_00010", "AA_WRK_00016", "AA_WRK_00027"})
        for (bool job : {false, true}) {
            SCOPED_TRACE(id + std::string(job ? " without the job" : " without the boss"));
            SceneStage stage(id);
            stage.Open();
            ASSERT_EQ(stage.Showing(), "question");
            if (job)
                stage.MyEntity().Put(ChangeOccupationRequest{});
            else
                stage.NpcEntity(0).Destroy();
            // Lets the removal take effect before the restart, so that the question is resumed in
            // a world that no longer has the boss or the job.
            stage.Game->Settle();
            stage.Restart();
            stage.Continue();
            stage.AnswerAll();
            ExpectNothingLeft(stage);
            EXPECT_TRUE(stage.Game->AgeUp());
        }
}

// Renames the trigger type inside the saved text to one that does not exist. Resuming must then
// drop the scene, report it exactly once and leave the game playable.
TEST(SavedScenes, OneThatCannotBeReadIsDroppedAndReported) {
    SceneStage stage("AA_RND_00015");
    stage.Open();
    stage.Restart();
    using Kept = KeptRecords<Save::InteractivitySave>;
    // Has to happen between Restart and Continue: the record is loaded by then but has not yet
    // been turned back into a scene.
    std::string& saved = TheWorld().GetFirst<Kept>().At<Kept>().Records.at(0)._instance;
    saved = text::Replace(saved, "TriggerAgePlus", "TriggerOfNothing");
    int reports = 0;
    engine::Single<engine::Analytics>().OnEvent = [&](const std::string& event, auto&) {
        reports += event == "HandleError";
    };
    stage.Continue();
    // The hook counts into a local variable, so it is removed as soon as the reports are in.
    engine::Single<engine::Analytics>().OnEvent = {};
    EXPECT_EQ(reports, 1);
    EXPECT_TRUE(stage.Instances().empty());
    EXPECT_TRUE(stage.Game->AgeUp());
}

// The year that passes uses the scene up, which raises its count to 1. Going back to the backup
// must undo both: the count is 0 again and the scene waits with its delay of 1.
TEST(SavedScenes, TheTimeMachineBringsBackWhatWaitedAndWhatWasUsed) {
    SceneStage stage("AA_ROM_00007");
    stage.SetOff();
    ASSERT_TRUE(stage.Game->AgeUp());
    stage.AnswerAll();
    stage.AnswerAll();
    ASSERT_EQ(RunsOf(stage.Id), 1);
    engine::Single<SaveDataManager>().LoadBackup(1);
    stage.Game->Pass(3);
    // The game may stop at the start popup after loading, and only then is there anything to
    // continue.
    if (stage.Showing() == "StartPopupView") stage.Continue();
    EXPECT_EQ(RunsOf(stage.Id), 0);
    ASSERT_EQ(stage.Instances().size(), 1u);
    EXPECT_EQ(stage.Instances()[0].At<Interactivity::Entity::Delayed>().IterationDelay, 1);
}

// The third option ends the relationship by itself. With so unkind a spouse it must end in enmity
// at once, without a divorce request on top, which the listener would count, and without any loss
// of money.
TEST(Scenes, AMarriageThatIGiveUpDoesNotEndASecondTimeInEnmity) {
    SceneStage stage("AA_ROM_00007");
    stage.Open();
    Npc& spouse = stage.NpcAt(0);
    spouse.SetPersonalRelationship(PersonalRelationshipType::Partner);
    stage.Set(spouse, ParameterType::Kindness, 50);
    stage.Set(spouse, ParameterType::Relationship, 15);
    stage.Set(spouse, ParameterType::Kindness, -40);
    stage.SetMoney(4000);
    int divorces = 0;
    // Listens from before the choice, so that a request which is put and used up at once is
    // counted too.
    auto listener = ecs::Query<ecs::Inc<DivorceRequest>>(*TheWorld().World()).Listen([&](ecs::Entity) { ++divorces; });
    Chance().Script(std::vector<float>(400, 0));
    stage.Choose(2);
    EXPECT_EQ(spouse.PersonalRelationship(), PersonalRelationshipType::Enemy);
    EXPECT_EQ(divorces, 0);
    EXPECT_EQ(stage.Money(), 4000);
}

// Leaves a life with one question open and another scene set off, once by death and once by simply
// starting anew. Nothing of it may reach the new world, where the same scene must be able to come
// again.
TEST(Scenes, EndWithTheLifeAndTheNextOneHasItsOwn) {
    for (bool dies : {true, false}) {
        SceneStage stage("AA_RND_00015");
        stage.Allow({stage.Id, "AA_SCH_00008"});
        TheWorld().Send(ActivityFinished{{}, {}, std::make_shared<StudyHarder>()});
        stage.Open();
        TheWorld().Send(ActivityFinished{{}, {}, std::make_shared<StudyHarder>()});
        ASSERT_EQ(stage.Showing(), "question");
        if (dies) {
            // Death strikes while the question is open, so the popups still have to be answered
            // before the scene is gone.
            Death::Kill(stage.MyEntity(), DeathType::Old);
            stage.Choose(1);
            stage.Choose(0);
            EXPECT_TRUE(stage.MyEntity().Has<DeathProcess>());
            EXPECT_TRUE(stage.Instances().empty());
        }
        TheWorld().Send(NewWorldRequest{});
        stage.Game->Pass(2);
        stage.AnswerAll();
        ExpectNothingLeft(stage);
        // The new character has to fit AA_RND_00015 first: the scene stays away at 25 and with
        // 2999 money, so 30 and 5000 qualify.
        stage.SetAge(stage.Me(), 30);
        stage.SetMoney(5000);
        stage.Open();
        EXPECT_EQ(stage.Showing(), "question");
    }
}

// The round without a death shows that the question would come; only then does its absence in the
// other round mean something.
TEST(Scenes, NobodyWhoHasJustDiedComesWithAQuestion) {
    for (bool dies : {false, true}) {
        SceneStage stage("AA_ROM_00001");
        stage.SetOff();
        if (dies) Death::Kill(stage.NpcEntity(0), DeathType::Old);
        // Replaces the remaining delay with a default one, so that the scene is due when the game
        // settles instead of after a year.
        for (ecs::Entity waiting : stage.Instances()) waiting.Put(Interactivity::Entity::Delayed{});
        stage.Game->Settle();
        if (dies) HeadlessGame::AnswerPopup(); // the goodbye
        stage.Game->Settle();
        EXPECT_EQ(stage.Showing(), dies ? "" : "question");
    }
}

TEST(Scenes, WhoLeavesTheWorldUnderTheQuestionIsStillNamedInTheResult) {
    SceneStage stage("AA_WRK_00002");
    stage.Open();
    // Copied now, because the name can no longer be taken from the entity once it is destroyed.
    const std::string boss = stage.NpcAt(0).FirstName;
    stage.NpcEntity(0).Destroy();
    stage.Choose(2);
    ASSERT_EQ(stage.Showing(), "result");
    const std::string told = HeadlessGame::WordsOf(*PopupViewManager::Instance().CurrentPopup());
    EXPECT_NE(told.find(boss), told.npos) << told;
}

// Outcomes of these two scenes put something on the other person, a wish to ask out or a
// pregnancy. With that entity gone, answering must still run through without a fault.
TEST(Scenes, WhoLeavesTheWorldUnderTheQuestionTakesNothingAlong) {
    for (const char* id : {"AA_FRI_00012", "AA_ROM_00013"}) {
        SceneStage stage(id);
        stage.Open();
        stage.NpcEntity(0).Destroy();
        stage.AnswerAll();
        ExpectNothingLeft(stage);
    }
}

// Swaps the roles of player and spouse with a scene waiting and another one marked as used. The
// heir starts with no waiting scene and a count of 0.
TEST(Scenes, AnHeirInheritsNeitherWhatWaitsNorWhatIsUsedUp) {
    SceneStage stage("AA_ROM_00007");
    stage.SetOff();
    TheWorld().GetInteractivityUsageTracking("AA_RND_00015").Limits.InvocationCountLife = 1;
    ecs::Entity heir = stage.NpcEntity(0);
    // Only the part shared by every Person is carried over into the new Character, so the
    // available locations are handed on separately below.
    heir.Put(ConvertToCharacterRequest{std::make_shared<Character>(static_cast<const Person&>(stage.NpcAt(0)))});
    heir.At<ConvertToCharacterRequest>().Character->AvailableLocations = stage.Me().AvailableLocations;
    stage.MyEntity().Put(ConvertToNpcRequest{std::make_shared<Npc>(static_cast<const Person&>(stage.Me()))});
    stage.Game->Settle();
    ASSERT_EQ(stage.MyEntity(), heir);
    EXPECT_TRUE(stage.Instances().empty());
    EXPECT_EQ(RunsOf("AA_RND_00015"), 0);
}

// Damages four settings in memory, each in another way, and expects the content check to name each
// of them.
TEST(SceneContent, WhatIsMissingIsNamed) {
    engine::Runtime fresh;
    auto& set = SettingsProvider::Get<MiniEventsSettings>();
    set.Initialize();
    // The id must exist, as the search result is dereferenced unchecked. It returns a copy of the
    // list's element, so std::erase below compares with a value that does not shift while the list
    // is being closed up.
    auto asset = [&](const char* id) {
        return *std::ranges::find(set._configurations, id, &AutoActivity::ConfigurationSO::Name);
    };
    asset("AA_FAM_00003")->_positionConfigurations.push_back({"Wizard"});
    asset("AA_FAM_00004")->_localizedText = {"minievents/Common"};
    std::erase_if(static_cast<AutoActivity::ConfigurationSOAA10&>(*asset("AA_WRK_00010"))._configurationPool4,
                  [](const PositionRef& position) { return position.Name == "Waiter"; });
    std::erase(set._configurations, asset("AA_DOG_00030"));
    auto faults = ContentFaults::Of(set, "MiniEventsSettings");
    // Counting to exactly 1 catches a fault that is reported twice as well as one that is missed.
    for (const char* expected :
         {"AA_FAM_00003: no position is called Wizard", "AA_FAM_00004: minievents/Common lacks header",
          "AA_WRK_00010: Waiter is in no pool", "AA_DOG_00030: must stand once"})
        EXPECT_EQ(std::ranges::count(faults, std::string("MiniEvents.json: ") + expected), 1) << expected;
}

} // namespace
