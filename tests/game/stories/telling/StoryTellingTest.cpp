/*
 * Plays whole stories in a running game: a request or a new year picks a story, its question waits
 * in a popup queue, an answer brings the reply, and closing the reply applies the result and sends
 * a StoryFinishEvent. Agree goes through a story to its end, while single presses stop halfway.
 * Many tests break that path on purpose, by a restart, other news, a lost person or a new life.
 * They then check that the result counted once, that every request got its finish event, and that
 * no story or queue was left open.
 */
#include "Teller.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

struct StoryTelling : Teller {
    /// The themes of the finish events, as a system would see them.
    std::vector<ActionReferenceType> Finishes;
    // Declared after Finishes, which the listener writes to: members are built in this order and
    // destroyed in reverse, so the list outlives the token.
    ecs::ListenerToken Listening =
        ecs::Query<ecs::Inc<StoryFinishEvent>>(*Model().World()).Listen([this](ecs::Entity event) {
            Finishes.push_back(event.At<StoryFinishEvent>().ActionReferenceType);
        });

    // Opens the queue before asking, because the story is shown in it, and then gives the game
    // half a second to bring it up.
    void Ask(ActionReferenceType theme, std::vector<std::string> npcs = {}) {
        PopupQueueManager::Instance().CreateQueueIfNotExist("outing");
        StoriesUtils::ShowStory(*Model().World(), std::move(npcs), theme, "outing");
        Game->Pass(0.5);
    }
    void KnowsThePotato() {
        Knows({Tale("potato", R"("npcs": [{"is": "Parent", "gender": "Male"}])",
                    R"("me": {"Karma": 3, "Money": 20}, "npcs": [{"Relationship": 5}])", "%Name:1% is a potato.")});
        // Sets a middle value, so that the gain of 5 is not cut off at the end of the scale.
        Of(Dad(), ParameterType::Relationship).Set(50);
    }
    static float Karma() { return Of(Me(), ParameterType::Karma).Value(); }
    static float DadLikesMe() { return Of(Dad(), ParameterType::Relationship).Value(); }
    // Takes the last entity of the list, so it means the person created most recently and must be
    // called before anybody else is added.
    static std::shared_ptr<Npc> Newest() { return Model().GetNpcEntities().back().At<NpcComponent>().Npc; }
};

TEST_F(StoryTelling, AYearAsksRepliesAndOnlyThenCounts) {
    KnowsThePotato();
    AgeUp();
    // Measured after the year has passed, since growing older may itself change these values.
    float before = DadLikesMe(), money = Purse().Value();
    EXPECT_EQ(Shown(), "Dad is a potato.");
    // Dad carries this mark while the question is open; it must be gone as soon as it is answered.
    EXPECT_TRUE(ParentEntity(Genders::Male).Has<StoryNpc>());
    auto question = *ShownStory::Now();
    EXPECT_EQ(*question.Buttons[0]->Icon + "|" + *question.Buttons[0]->Text, "👍|Yes");
    question.Buttons[0]->Press();
    question.Buttons[1]->Press(); // in the same frame
    Game->Pass(0.8);
    EXPECT_EQ(Shown(), "Good.");
    EXPECT_EQ(Me().AgeLog.LastRecord().Text, "📖 I agreed.");
    // The reply is on screen, but the result has not been applied yet; that waits until the reply
    // is closed.
    EXPECT_EQ(Karma(), 0);
    EXPECT_FALSE(ParentEntity(Genders::Male).Has<StoryNpc>());

    // Neither dismissing nor a click on the dark background may close the reply, since its button
    // is what applies the result.
    Game->Press("dismiss");
    EventSystem::Send<Messages::DarkBack_Click>();
    Game->Pass(0.8);
    ui::Button* ok = ShownStory::Now().value().Buttons[0];
    ok->Press();
    // A second press on the same button must not apply the result again: Karma ends at 3, not 6.
    ok->Press();
    Game->Pass(0.8);
    EXPECT_EQ(Karma(), 3);
    EXPECT_EQ(DadLikesMe(), before + 5);
    EXPECT_EQ(Purse().Value(), money + 20);
    // A story of the year finishes with the theme None, and exactly once.
    EXPECT_EQ(Finishes, std::vector{ActionReferenceType::None});
    EXPECT_TRUE(IsOver());
    AgeUp();
    EXPECT_EQ(Shown(), "") << "no story comes twice";
}

TEST_F(StoryTelling, NoLaterResultTellsItsChanges) {
    Knows({Tale("plum", "", R"("me": {"Smarts": -20})")});
    AgeUp();
    // Set after the year has passed, so that the fall below 40 comes from the story's loss of 20.
    Of(Me(), ParameterType::Smarts).Set(50);
    Press();
    // The first press answers the question and the second closes the reply, which is when Smarts
    // falls.
    Press();
    EXPECT_LT(Of(Me(), ParameterType::Smarts).Value(), 40);
    ui::View view;
    ui::List bars(&view, "changes");
    engine::Single<RecentChanges>().ShowIn(bars);
    // The change has been made, as checked above, yet it leaves no bar for a later result to show
    // as its own.
    EXPECT_TRUE(bars.Children().empty());
}

TEST_F(StoryTelling, ComesBackAfterARestartAndCountsOnce) {
    KnowsThePotato();
    AgeUp();
    float before = DadLikesMe();
    // The question is still open here, so it has to come back with the same person in it.
    Restart();
    EXPECT_EQ(Shown(), "Dad is a potato.");
    EXPECT_TRUE(ParentEntity(Genders::Male).Has<StoryNpc>());
    // Answers without closing the reply: the choice is made, but the result is still owed when the
    // game restarts.
    Press();
    // The first restart has to apply the owed result, and the second must not apply it again.
    for (int restart = 0; restart < 2; ++restart) {
        Restart();
        EXPECT_EQ(Shown(), "");
        EXPECT_EQ(Karma(), 3);
        EXPECT_EQ(DadLikesMe(), before + 5);
    }
    EXPECT_TRUE(Game->Faults().empty() && HandledErrors.empty());
}

TEST_F(StoryTelling, IsNotLostWhileItWaitsBehindOtherNews) {
    KnowsThePotato();
    // The year moves on and the news is queued before the game runs a frame, so the news gets
    // ahead of the story.
    Model().NextIteration();
    PopupExtensions::PopupOk(*Model().World(), "News", "The neighbours have a boat.");
    Game->Pass(0.5);
    ASSERT_EQ(Shown(), "");
    // The story had been chosen but not yet seen. After the restart it must be told, not counted
    // as done.
    Restart();
    EXPECT_EQ(Shown(), "Dad is a potato.");
}

TEST_F(StoryTelling, DoesNotFollowWhoBeginsAnotherLifeAfterARestart) {
    KnowsThePotato();
    AgeUp();
    Quit();
    // The button's label contains the character's name, so it is built from the localised pattern
    // and put in capitals to be found.
    ASSERT_TRUE(Game->Press(text::Upper(StringUtils::Format(
        LocalizationProvider::GetRandom({"ui/StartScreen"}, "button_new_life"), {Me().FirstName}))));
    Game->Pass(2);
    EXPECT_EQ(Shown(), "");
    // Clicks through the pages of the new life. The comma keeps each press and its pause in one
    // loop step.
    for (int page = 0; page < 3; ++page) Game->Press("apply"), Game->Pass(1);
    EXPECT_EQ(Me().AgeInYears(), 0);
    EXPECT_EQ(Shown(), "");
}

TEST_F(StoryTelling, AStoryThatNoPackHasAnyMoreIsOverAfterARestart) {
    KnowsThePotato();
    AgeUp();
    // The packs are emptied before the restart, so the saved story refers to an id that nobody
    // knows any more.
    Stories = {};
    Restart();
    // The entry stays in the history and is closed, so the game does not wait for a story it
    // cannot show.
    EXPECT_TRUE(Me().StoriesHistory.At("potato").IsStoryOver);
    EXPECT_TRUE(IsOver());
}

TEST_F(StoryTelling, TheTimeMachineForgetsItsYearsAndANewLifeGetsNothingThatWaited) {
    KnowsThePotato();
    AgeUp();
    Agree();
    ASSERT_TRUE(Game->Press("ageMinus"));
    Game->Pass(1);
    ASSERT_TRUE(Game->Press("Go back"));
    Game->Pass(5);
    // The story's 3 Karma are taken back together with the year.
    EXPECT_EQ(Karma(), 0);
    AgeUp();
    // The same story can be told again, because its entry in the history went with the year that
    // was undone.
    ASSERT_NE(Shown(), "");

    Restart();
    // The request and the new world are sent without a pause between them, so the request is still
    // waiting when the old life ends.
    Model().Send(StoryByIdRequest{.StoryId = "potato"});
    Model().Send(NewWorldRequest{});
    Game->Pass(1);
    while (!ShownStory::Now() && Game->AnswerPopup()) Game->Pass(1);
    EXPECT_EQ(Me().AgeInYears(), 0);
    // Nothing that waited may reach the newborn: no history and no open story.
    EXPECT_TRUE(Me().StoriesHistory.Empty());
    EXPECT_TRUE(IsOver());
}

TEST_F(StoryTelling, EveryRequestIsAnsweredOnceAndLeavesNoQueueOpen) {
    using enum ActionReferenceType;
    SetAge(Me(), 30);
    Knows({Tale("run", R"("theme": "Run", "npcs": [{}])", "", "%Name:1% runs."), Tale("bar", R"("theme": "BarAlone")"),
           Tale("chain", R"("theme": "None")"), Tale("year", "")});
    // The tale needs one person and none is passed along, so it is not shown, but the request is
    // still answered.
    Ask(Run);
    EXPECT_EQ(Shown(), "") << "nobody came along";
    Ask(Run, {Mum().Id});
    EXPECT_EQ(Shown(), "Mum runs.");
    Agree();
    Ask(Run, {Mum().Id});
    EXPECT_EQ(Shown(), "") << "it is used up";
    // The bar story is told on the first evening and used up on the second; both evenings must
    // report a finish.
    for (int evening = 0; evening < 2; ++evening) {
        Ask(BarAlone);
        Agree();
    }
    // Shows nothing: asking for None must not dig out "chain" or the year's story, or one of them
    // would still be open at the end.
    Ask(None);
    for (const char* id : {"", "unknown"}) Model().Send(StoryByIdRequest{.StoryId = id});
    Game->Pass(0.5);
    // Even with stories switched off, whoever asked is waiting for an answer and must get one.
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    Ask(BarAlone);
    // Nine requests and nine events, in the order asked: three for Run, two for the bar, three
    // None from the theme and the two ids, and one while stories were off.
    EXPECT_EQ(Finishes, (std::vector{Run, Run, Run, BarAlone, BarAlone, None, None, None, BarAlone}));
    EXPECT_TRUE(IsOver() && PopupQueueManager::Instance().QueueIsEmpty());
}

TEST_F(StoryTelling, AStoryWhosePersonIsGoneEndsUntoldAndLetsTheNextOneCome) {
    using enum ActionReferenceType;
    Knows({Tale("run", R"("theme": "Run")"), Tale("gym", R"("theme": "Gym", "npcs": [{"gender": "Male"}, {}])"),
           Tale("bike", R"("theme": "Bike")", "", "A bike.")});
    // Three stories wait in line: Run is on screen, Gym comes next with both parents, and Bike is
    // last.
    StoriesUtils::ShowStory(*Model().World(), Run, "");
    Ask(Gym, {Dad().Id, Mum().Id});
    StoriesUtils::ShowStory(*Model().World(), Bike, "");
    // Dad disappears after he was cast and before his story is shown, so Gym can no longer be
    // told.
    ParentEntity(Genders::Male).Destroy();
    Agree();
    EXPECT_EQ(Shown(), "A bike.");
    // Gym reports its finish although nobody saw it; Bike is missing because it is still open.
    EXPECT_EQ(Finishes, (std::vector{Run, Gym}));
    // Mum was cast beside Dad, so her mark has to be removed as well, or she would stay tied to a
    // story that is over.
    EXPECT_FALSE(ParentEntity(Genders::Female).Has<StoryNpc>());
    EXPECT_FALSE(PopupQueueManager::Instance().IsOpen("outing"));
}

TEST_F(StoryTelling, WhoseTieHasChangedMeanwhileHasNoStoryThatYear) {
    SetAge(Me(), 30);
    // One tale needs Dad as a friend, the other needs that nobody is an enemy. Turning him into an
    // enemy breaks both.
    for (const char* place : {R"({"is": "Friend"})", R"({"absent": true, "is": "Enemy"})"}) {
        // Repeated for each tale, because the pass before left him an enemy.
        Dad().SetPersonalRelationship(PersonalRelationshipType::Friend);
        Knows({Tale("fence", R"("npcs": [)" + std::string(place) + "]")});
        Model().NextIteration();
        PopupExtensions::PopupOk(*Model().World(), "News", "The neighbours have a boat.");
        Game->Pass(0.5);
        // Makes sure that the story was already chosen and waits behind the news, so that the
        // conditions must be checked a second time when it is shown.
        ASSERT_TRUE(Model().GetFirst<StoryComponent>());
        Dad().SetPersonalRelationship(PersonalRelationshipType::Enemy);
        while (Game->AnswerPopup()) Game->Pass(1);
        EXPECT_EQ(Shown(), "") << place;
        EXPECT_TRUE(IsOver());
        EXPECT_FALSE(Me().StoriesHistory.Has("fence")) << "another year may tell it";
    }
}

TEST_F(StoryTelling, ASceneIsNotHeldUpByTheYearsStoryThatWaitsForIt) {
    // The age limits give each of the two passes its own story of the year, since a story does not
    // come twice.
    Knows({Tale("first", R"("me": {"age": [1, 1]})", "", "A year."),
           Tale("second", R"("me": {"age": [2, 2]}, "category": "Friends")", "", "A year."),
           Tale("gym", R"("theme": "Gym")", "", "A scene."), Tale("run", R"("theme": "Run")", "", "A scene.")});
    // The scene asks while its first popup is still open, or only when the year's story has begun behind it.
    for (auto [theme, asksEarly] : {std::pair{ActionReferenceType::Gym, true}, {ActionReferenceType::Run, false}}) {
        PopupQueueManager::Instance().CreateQueueIfNotExist("outing");
        PopupExtensions::PopupOk("outing", "Outside", "It begins.");
        Game->Pass(1);
        // The year passes while the scene's first popup is still open, so the year's story has to
        // line up behind it.
        Model().Send(NextWorldDateIteration{});
        Game->Pass(1);
        ASSERT_TRUE(Model().GetFirst<StoryComponent>());
        if (asksEarly) Ask(theme);
        ASSERT_TRUE(Game->AnswerPopup());
        Game->Pass(1);
        if (!asksEarly) Ask(theme);
        // The scene must be told first in both cases, even when it asked later than the year's
        // story.
        for (const char* next : {"A scene.", "A year."}) {
            ASSERT_EQ(Shown(), next) << Game->Standing();
            Agree();
        }
        while (Game->AnswerPopup()) Game->Pass(1);
        EXPECT_TRUE(IsOver());
    }
}

TEST_F(StoryTelling, WhoWasMetOnceIsKnownAgainAfterARestart) {
    Knows(
        {Tale(
             "met", R"("me": {"age": [1, 1]})",
             R"("new": [{"is": "Friend", "gender": "Female", "age": [2, 2], "known": "glue", "has": {"Smarts": [7, 7]}}])"),
         Tale("again", R"("me": {"age": [2, 2]}, "npcs": [{"known": "glue"}])", R"("npcs": [{"flag": "LoseAFriend"}])",
              "%Name:1%")});
    AgeUp();
    Agree();
    auto her = Newest();
    EXPECT_TRUE(her->IsFriend() && her->Gender == Genders::Female && her->AgeInYears() == 3);
    EXPECT_EQ(Of(*her, ParameterType::Smarts).Value(), 7);
    const std::string id = her->Id, name = her->FirstName;
    // Lets go of the person from before the restart; from here on she is found by the id and name
    // copied above.
    her.reset();
    Restart();
    AgeUp();
    EXPECT_EQ(Shown(), name);
    Agree();
    // Looked up by id, which shows that the second story changed the same person and not a new one
    // of that name.
    EXPECT_FALSE(Model().GetNpcEntities({id}).at(0).At<NpcComponent>().Npc->IsFriend());
}

TEST_F(StoryTelling, ANewPartnerIsOfAgeAndHasAName) {
    SetAge(Me(), 18);
    // Three years younger than 18 would be 15, so the age has to be raised to 18 for a partner.
    Knows(
        {Tale("met", R"("theme": "Run", "npcs": [{"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]}])",
              R"("new": [{"is": "SignificantOther", "gender": "Fits", "age": [-3, -3]}])")});
    Ask(ActionReferenceType::Run);
    Agree();
    EXPECT_TRUE(Newest()->IsClosePartner() && Newest()->BothConnect(Me()));
    EXPECT_EQ(Newest()->AgeInYears(), 18);
    // The answer's text does not mention her, so the log has to introduce her by name.
    EXPECT_NE(Me().AgeLog.LastRecord().Text.find(Newest()->FirstName), std::string::npos);
}

TEST_F(StoryTelling, AWeddingCountsLikeAnyOther) {
    SetAge(Me(), 30);
    Knows(
        {Tale("met", R"("theme": "Run", "npcs": [{"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]}])",
              R"("new": [{"is": "SignificantOther", "gender": "Fits"}])"),
         Tale("town-hall", R"("theme": "Hike", "npcs": [{"is": "SignificantOther"}])",
              R"("npcs": [{"flag": "AddASpouse"}])")});
    // The first story only provides the partner whom the wedding needs.
    Ask(ActionReferenceType::Run);
    Agree();
    auto her = Newest();
    Ask(ActionReferenceType::Hike, {her->Id});
    Agree();
    EXPECT_EQ(her->PersonalRelationship(), PersonalRelationshipType::Partner);
    // The marriage must also reach the tracker as a life event, not just change the tie.
    const auto events = Model().GetTracker()->EventsWithNpc(her->Id);
    EXPECT_TRUE(std::ranges::any_of(events, [](const auto& event) {
        return event.Has({TrackPairKey::LifeEventType, LifeEventType::GotMarried});
    }));
}

TEST_F(StoryTelling, ANightWithAnotherIsCheatingUntilAStoryHasToldOfIt) {
    SetAge(Me(), 30);
    // The friend is listed after the partner, so Newest() gives the friend, and the night is with
    // somebody other than the partner.
    Knows(
        {Tale("met", R"("theme": "Run", "npcs": [{"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]}])",
              R"("new": [{"is": "Partner"}, {"is": "Friend"}])"),
         Tale("night", R"("theme": "Hike", "npcs": [{}])", R"("npcs": [{"flag": "Sex"}])"),
         Tale("regret", R"("theme": "Bike", "me": {"flag": "Cheater"})")});
    Ask(ActionReferenceType::Run);
    Agree();
    Ask(ActionReferenceType::Hike, {Newest()->Id});
    Agree();
    ASSERT_EQ(Me().CheatingHistory.Count(), 1u);
    // This tale asks for the Cheater flag, so it can come only because of the night before.
    Ask(ActionReferenceType::Bike);
    Agree();
    // Telling the story settles the affair: the entry stays in the history but is marked as
    // forgiven.
    EXPECT_TRUE(Me().CheatingHistory.First().first->Forgiven);
}

TEST_F(StoryTelling, TheTaleOfACarTakesTheCarAndLeavesTheHouse) {
    SetAge(Me(), 30);
    Knows({Tale("gift", R"("theme": "Run")", R"("me": {"flag": "GetMidPriceCar"})"),
           Tale("will", R"("theme": "Gym")", R"("me": {"flag": "GetExpensiveHouse"})"),
           Tale("theft", R"("theme": "Bike", "me": {"car": "Any"})", R"("me": {"flag": "LoseTheChosenAsset"})"),
           Tale("roof", R"("theme": "Bike", "me": {"home": "Any"}, "npcs": [{"is": "Kid"}])")});
    auto owned = [] { return Belongings::Of(*Model().World(), Me().Id); };
    // The house comes first and the car second, so taking simply the oldest possession would take
    // the wrong one.
    for (auto theme : {ActionReferenceType::Gym, ActionReferenceType::Run}) {
        Ask(theme);
        Agree();
    }
    EXPECT_EQ(owned().size(), 2u);
    Ask(ActionReferenceType::Bike);
    Agree();
    ASSERT_EQ(owned().size(), 1u);
    EXPECT_EQ(owned()[0]->Kind, AssetItemType::RealEstate);
}

TEST_F(StoryTelling, TheDogHasPlaceFourAlsoAfterARestartAndAStolenOneHasNoStory) {
    Knows({Tale("biscuit", R"("me": {"dog": "Small"})", R"("me": {"flag": "Dec5DogHappiness"})",
                "%Name:4% has a biscuit.")});
    ecs::Entity stolen = GetDog(AnimalSize::Small);
    // While the dog is stolen, the condition on a small dog is not met and the year passes without
    // a story.
    stolen.Put(StolenDogComponent{});
    AgeUp();
    EXPECT_EQ(Shown(), "");
    stolen.Remove<StolenDogComponent>();
    // Looked up anew at each call, because a restart rebuilds the world and an old reference would
    // not survive it.
    auto dog = []() -> Dog& { return *Model().GetFirst<DogComponent>().At<DogComponent>().Dog; };
    AgeUp();
    // Set before the restart, so the 45 at the end proves both that the 50 was kept and that 5 was
    // taken once.
    dog().Parameters->Get(ParameterType::Happiness)->Set(50);
    Restart();
    EXPECT_EQ(Shown(), dog().Name + " has a biscuit.");
    Agree();
    EXPECT_EQ(dog().Parameters->Get(ParameterType::Happiness)->Value(), 45);
}

TEST_F(StoryTelling, OnlyAStoryThatKillsIsToldAsTheCause) {
    Knows({Tale("cold", R"("theme": "Run")", R"("me": {"Health": -2})"),
           Tale("cliff", R"("theme": "Hike")", R"("me": {"Health": -100})")});
    // Starts at 100, so that losing 2 is harmless and losing 100 is fatal.
    Of(Me(), ParameterType::Health).Set(100);
    Ask(ActionReferenceType::Run);
    Agree();
    // A story that merely hurts must leave no death text behind, or a later death would be blamed
    // on it.
    EXPECT_FALSE(MyEntity().At<HealthComponent>().UseDeathText);
    Ask(ActionReferenceType::Hike);
    Agree();
    ASSERT_TRUE(MyEntity().Has<DeathProcess>());
    EXPECT_EQ(MyEntity().At<HealthComponent>().DeathType, DeathType::Story);
    // The death popup repeats the log text of the fatal answer as the cause.
    EXPECT_EQ(*PopupViewManager::Instance().CurrentPopup()->Find<ui::Text>("content")->Value, "I agreed.");
}

} // namespace
