/*
 * Plays the tutorial in a headless game and checks which steps light up, in what order and at what
 * age. Newcomer names the preparation that makes the player a newcomer, and its Follow() turns a
 * run of lit steps into a list that the tests compare with the expected one. The first three tests
 * work on the newer stepwise tutorial: a whole childhood, a restart in the middle, and steps
 * requested at the wrong moment. The last one replaces Prepare and pages through the older popup
 * tutorial for both game parts.
 */
#include "game/meta/tutorial/TutorialCourse.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "support/Installation.h"

using namespace Components;

namespace {

struct Newcomer : Installation {
    using Step = TutorialStepType;
    using Steps = std::vector<Step>;

    // Prepare has to be in place before a test calls Start(), so it is set on construction and not
    // in the tests.
    Newcomer() { Prepare = &HeadlessGame::AsNewcomer; }

    // No entity with a TutorialComponent means that nothing is lit, which is reported as nullopt.
    static std::optional<Step> Lit() {
        const ecs::Entity shown = Model().GetFirst<TutorialComponent>();
        return shown ? std::optional(shown.At<TutorialComponent>().StepType) : std::nullopt;
    }
    /// Answers popups and taps what is lit, until nothing asks any more.
    Steps Follow() {
        // quiet counts rounds in a row with nothing lit, and two of them end the loop. A lit step
        // sets it to -1, which the loop's increment makes 0, so one lit step costs three rounds:
        // the step itself and two silent ones. The second silent round gives a late step another
        // 0.25 to appear.
        Steps steps;
        for (int quiet = 0; quiet < 2; ++quiet) {
            ClosePopups();
            Game->Pass(0.25);
            if (!Lit()) continue;
            // Recorded before the tap, because the tap may finish this step and light the next.
            steps.push_back(*Lit());
            EXPECT_FALSE(Game->Press("agePlus")) << "under the mask";
            EXPECT_TRUE(Game->Press("clickable"));
            quiet = -1;
        }
        return steps;
    }
    void GoHome() {
        Model().Send(NavigationHome{});
        Game->Settle();
    }
};

TEST_F(Newcomer, IsShownRoundUpToEighteen) {
    using enum TutorialStepType;
    Start();
    // Popup() is tested first, so a missing popup fails the assertion instead of being
    // dereferenced.
    ASSERT_TRUE(Popup() && Popup()->Shows<NewTutorialStartPopup>());
    // These two results are deliberately not asserted: whatever the buttons do, the choice of
    // "Female" must still be on offer afterwards.
    Press("dismiss");
    Press("close");
    ASSERT_TRUE(Press("Female")) << "there is no other way out";
    std::vector<PersonIcon*> faces;
    Popup()->Each<PersonIcon>([&](PersonIcon& face) { faces.push_back(&face); });
    ASSERT_EQ(faces.size(), 3u);
    // faces holds raw pointers to widgets of the open popup, so the person is taken out before the
    // press that may close it.
    const auto picked = faces[1]->GetPerson();
    ASSERT_TRUE(Press(picked->FullName()));
    EXPECT_EQ(Me()->FullName(), picked->FullName());
    EXPECT_EQ(Me()->Race, Race::Asian);
    // The gift button is absent before the first steps are followed and must be there straight
    // after them.
    EXPECT_FALSE(Game->FindButton("gift"));

    std::map<int, Steps> seen{{0, Follow()}};
    EXPECT_TRUE(Vitora::Application::GetTutorialState());
    EXPECT_TRUE(Game->FindButton("gift") && Game->FindButton("event"));
    bool wasGreeted = false;
    // age counts the presses of agePlus, seventeen in all. The keys of seen come from this counter
    // and are not read from the person.
    for (int age = 2; age <= 18; ++age) {
        GoHome();
        ASSERT_TRUE(Press("agePlus")) << Game->Standing();
        // The greeting has to be looked for before Follow(), which closes popups without reading
        // them. The body reads a popup before the loop's increment answers it, and the bound of 20
        // stops a popup that keeps coming back.
        for (int i = 0; age == 18 && Popup() && i < 20; ++i, Game->AnswerPopup(), Game->Settle())
            wasGreeted |= HeadlessGame::WordsOf(*Popup()).find("Eighteen") != std::string::npos;
        // Only ages with steps are stored, so the comparison below also proves that the ages
        // missing from the map lit nothing.
        if (Steps steps = Follow(); !steps.empty()) seen[age] = steps;
    }
    EXPECT_EQ(seen, (std::map<int, Steps>{{0, {CharacterParameters, TheAgeButton, TheAgelog}},
                                          {2, {Relationships1, Relationships2, Relationships3}},
                                          {5, {Occupation}},
                                          {8, {Activities}},
                                          {14, {Assets1, Assets2, Assets3}},
                                          {18, {Romance1, Romance2, Romance3}}}));
    EXPECT_TRUE(wasGreeted);
    EXPECT_TRUE(Me()->AppearanceState()->HasSameAppearanceParts(*picked->AppearanceState()));
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
}

// One step is tapped before the second Start(). The list after it must hold only the two remaining
// steps, so a finished step is remembered across the restart and the new life.
TEST_F(Newcomer, WhoQuitsGoesOnWhereItWas) {
    Start();
    NewLife();
    Game->Pass(0.5);
    ASSERT_EQ(Lit(), Step::CharacterParameters);
    Game->Press("clickable");
    Start();
    NewLife();
    EXPECT_EQ(Follow(), (Steps{Step::TheAgeButton, Step::TheAgelog}));
}

TEST_F(Newcomer, AStepWaitsForItsControlButNotForAnotherLife) {
    Start();
    NewLife();
    Follow();
    // With the relationships screen in front, the requested step finds no control to light and
    // waits. Going home brings it up without a second request.
    Model().SendPointClickOfType(NavigationElementType::RelationshipsScreen);
    Game->Settle();
    Model().Send(TutorialStepStart{Step::Activities});
    EXPECT_EQ(Follow(), Steps());
    GoHome();
    EXPECT_EQ(Follow(), Steps{Step::Activities});

    // Neither request can light now. NewLife() must drop both, which is why Follow() stays empty
    // in the new life as well.
    Model().Send(TutorialStepStart{Step::Assets1});
    Model().Send(TutorialStepStart{Step::Romance1});
    EXPECT_EQ(Follow(), Steps());
    NewLife();
    EXPECT_EQ(Follow(), Steps());
    Model().Send(TutorialStepStart{Step::Romance1});
    EXPECT_EQ(Follow(), Steps()) << "a child is never led to a date";
    Npc& friendOfMine = *Model().GetNpcEntities().front().At<NpcComponent>().Npc;
    // Both are made thirty by moving their birth dates. The Romance1 request made in childhood was
    // held back, not dropped, so it lights now without being sent again.
    for (Person* person : {static_cast<Person*>(&*Me()), static_cast<Person*>(&friendOfMine)})
        person->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(30);
    friendOfMine.SetPersonalRelationship(PersonalRelationshipType::SignificantOther);
    EXPECT_EQ(Follow(), (Steps{Step::Romance1, Step::Romance2, Step::Romance3})) << "also with somebody at home";
}

TEST_F(Newcomer, TheOldTutorialHasFourPagesInBothParts) {
    for (PartVT part : {PartVT::VT1, PartVT::VT2}) {
        // The game of the previous round is let go before Prepare changes, so that the next
        // Start() works with the settings of this part.
        Game.reset();
        Prepare = [part] {
            HeadlessGame::AsNewcomer();
            engine::Single<LaunchSettings>().VitoraVersion = part;
            SettingsProvider::Get<ServerConfigSettings>().Data.Config.UseNewTutorial = part == PartVT::VT2;
        };
        Start();
        ASSERT_TRUE(part == PartVT::VT1 ? Popup()->Shows<TutorialStartPopup>() != nullptr
                                        : Popup()->Shows<TutorialStartPopupVT2>() != nullptr);
        Game->NewLife();
        for (int page = 0; page < 4; ++page) {
            ASSERT_TRUE(Popup() && Popup()->Shows<TutorialMainScreenPopup>()) << page;
            // The equality works both ways: the name must be in the title of the second page and
            // must be missing from the other three.
            EXPECT_EQ(Shown("title").find(Me()->FullName()) != std::string::npos, page == 1);
            // The same answer is refused at first and accepted after Pass(2), so a page cannot be
            // skipped by quick tapping.
            EXPECT_FALSE(Game->AnswerPopup()) << "not so fast";
            Game->Pass(2);
            EXPECT_TRUE(Game->AnswerPopup());
            Game->Pass(0.5);
        }
        EXPECT_FALSE(Popup());
        // With VT1 the tutorial counts as done once the pages are answered. With VT2 it is done
        // only after the two years lived below.
        EXPECT_EQ(Vitora::Application::GetTutorialState(), part == PartVT::VT1);
        Live(2);
        EXPECT_TRUE(Vitora::Application::GetTutorialState());
        EXPECT_EQ(Follow(), Steps());
        // Called by hand to close each round. The test framework calls it once more after the
        // body, so it has to bear being repeated.
        TearDown();
    }
}

} // namespace
