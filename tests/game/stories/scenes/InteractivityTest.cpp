/*
 * Tests how scenes are triggered, limited, delayed and shown, on a headless game with scenes made
 * for the purpose. Silent scenes show nothing, so the tests on order, limits, cooldowns and delays
 * need only compare the ids that started. A fixture listens for those starts, and its helpers
 * cause a skipped day, a new year or an arrival at home and then hand over what was collected. The
 * last two tests open one configuration with real popups and press its elements, using a small set
 * of words written for them.
 */
#include "engine/Analytics.h"
#include "engine/Content.h"
#include "game/core/Chance.h"
#include "game/model/CommonSettings.h"
#include "game/model/InteractivityUsage.h"
#include "game/model/person/PersonEvents.h"
#include "game/services/ads/AdsProvider.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/autoactivity/AutoActivityStep.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/samples/SceneStage.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace TriggeredInteractivity {
namespace {

using Ids = std::vector<std::string>;

/// Ends as it starts.
struct SilentStep : StepConfiguration {
    using StepConfiguration::StepConfiguration;
    bool TryRestoreComponent(ecs::World&) override { return false; }
};

REGISTER_TYPE(SilentStep);

/// Follows a skipped day, shows nothing, and has as many steps as it is told.
struct SilentScene : Configuration {
    // Read when the steps are built, so a test may change it after adding the scene. With 0 there
    // is no step to run, which the first test uses as a run that fails.
    int StepCount = 1;

    explicit SilentScene(std::string id) : Configuration(std::move(id)) {
        AddTriggerHandler(std::make_shared<TriggerHandler<OccupationSkip::Payload>>());
    }
    Steps GetSteps(Instance& instance) const override {
        Steps steps;
        for (int i = 0; i < StepCount; ++i) steps.AddStepConfiguration(std::make_shared<SilentStep>(instance));
        return steps;
    }
};

/// Has every element that a question can have, and an inner step behind its video.
struct TestConfiguration : Configuration {
    TestConfiguration() : Configuration("test") {
        AddTriggerHandler(std::make_shared<TriggerHandler<OccupationSkip::Payload>>());
    }
    // The path through this is: the full question, its result, the inner question with three
    // choices, then the second step with one choice. The inner one is reached only because the
    // reward callback selects it.
    Steps GetSteps(Instance& instance) const override {
        using namespace AutoActivity;
        // The id has to match the name of the asset that OpenTestConfiguration adds.
        auto question = [&](auto fill) {
            auto step = std::make_shared<AutoActivity::Configuration>(instance, "AA_TST_1");
            step->OnStart(fill);
            return step;
        };
        auto plain = [](int choices) {
            // Takes the number by value, because the filler is used after plain has returned.
            return [choices](auto&, StartPopupModel& popup) {
                for (int i = 0; i < choices; ++i) popup.AddChoiceButton(DefaultChoice());
            };
        };
        Steps steps;
        steps.AddStepConfiguration(question(&FillEverything)).AddConfiguration(question(plain(3)));
        steps.AddStepConfiguration(question(plain(1)));
        return steps;
    }

    // The order of adding matters, as later calls go by position: the texts are info fields 0 and
    // 1, and the price is 2. The dropdown writes to field 0, the slider to field 1, and the
    // unavailable choice shakes field 2.
    static void FillEverything(AutoActivity::Configuration& step, AutoActivity::StartPopupModel& popup) {
        using namespace AutoActivity;
        popup.AddInfoField(TextInfoField("Hello"));
        popup.AddInfoField(TextInfoField("World"));
        popup.AddInfoField(PriceInfoField(100));
        popup.AddStatusBar(StatusBar([] { return std::pair(0.1f, 0.8f); }));
        popup.AddTwoSidesBar(TwoSidesBar());
        popup.AddDropdown(std::make_shared<Dropdown<int>>()); // empty, so it is left out
        // Second to be added, and the test expects the title "Second" for it: the empty one before
        // it uses up the first title though it is not shown.
        auto dropdown = std::make_shared<Dropdown<std::string>>();
        dropdown->SetValues = [] {
            return std::pair(std::vector<DropdownValue<std::string>>{{"11", "11 Value"}, {"12", "12 Value"}}, 1);
        };
        dropdown->OnValueChanged = [&step](const auto& entry) { step.ChangeInfoFieldValue(0, entry.Value); };
        popup.AddDropdown(dropdown);
        MoneySlider slider(1, 10, 10);
        slider.OnValueChanged = [&step](int value) { step.ChangeInfoFieldValue(1, std::to_string(value)); };
        popup.AddSlider(slider);
        // Runs when the video has been watched. PopupResult puts the result popup before the inner
        // step.
        popup.AddChoiceButton(RewardChoice([&step] {
            step.Interactivity().SetInnerStep(0);
            step.OnResult([](auto&, ResultPopupModel& result) { result.AddContent("result"); });
            return ChoiceResult::PopupResult;
        }));
        // Can be pressed although it is unavailable; the press then leads to the second callback
        // instead of a choice.
        DefaultChoice never;
        never.IsAvailable = [] { return false; };
        never.OnSelectedUnavailable = [&step] {
            step.StartPopup().DoShakeInfo(2);
            step.StartPopup().DoShakeTwoSidesBar(0);
        };
        popup.AddChoiceButton(never);
    }
};

/// In the place of all others.
void LoadTestWords() {
    // The process id keeps test processes that run side by side from writing to, or removing, each
    // other's folder.
    const std::string root = testing::TempDir() + "scene-words-" + std::to_string(getpid());
    std::filesystem::create_directories(root + "/texts/en");
    {
        // The inner block closes the file before it is loaded. Nine titles are written, the first
        // with the opening bracket and each with a comma behind it; the result text comes tenth
        // and closes the array.
        std::ofstream file(root + "/texts/en/test.json");
        for (const char* kind : {"choice", "info_field", "dropdown"})
            for (const char* title : {"first", "second", "third"})
                file << (file.tellp() == 0 ? "[" : "") << R"({"Topic": ")" << title << R"(", "Tags": ["start_popup", ")"
                     << kind << R"(_title"]},)";
        file << R"({"Topic": "It went well.", "Tags": ["result"]}])";
    }
    // The content is swapped only for the time of loading. The folder may go afterwards, but not
    // before Load has read it.
    engine::Content& content = engine::Single<engine::Content>();
    engine::Content real = std::exchange(content, engine::Content(root));
    LocalizationProvider::Load("en");
    content = real;
    std::filesystem::remove_all(root);
}

// The order of the members matters: the query needs the world of the stage, and the listener
// writes to Started. Being declared last, the listener is the first to be destroyed.
struct SceneFrame : testing::Test {
    SceneStage Stage{"AA_RND_00015"};
    HeadlessGame& Game = *Stage.Game;
    Vitora::Model& Model = Vitora::Model::Instance();
    ecs::Query<ecs::Inc<Interactivity::Event::Activated>> Starts{*Model.World()};
    Ids Started;
    ecs::ListenerToken Listening =
        Starts.Listen([this](ecs::Entity start) { Started.push_back(start.At<Interactivity::Event::Activated>().Id); });

    SceneFrame() { Stage.Allow({}); }
    // Each test thus also fails on any fault the game has noted, whatever the test itself looked
    // at.
    ~SceneFrame() override { EXPECT_EQ(Game.Faults(), Ids()); }

    // The reference is to the object handed to the set, so limits and delays set on it afterwards
    // still apply.
    static SilentScene& Add(std::string id) {
        auto scene = std::make_shared<SilentScene>(std::move(id));
        ConfigurationSet::Add(scene);
        return *scene;
    }
    // Collects what has started since the last call, not only what the act caused, and leaves the
    // list empty for the next one.
    Ids StartedBy(const std::function<void()>& act) {
        act();
        Stage.AnswerAll();
        Game.Pass(0.5);
        return std::exchange(Started, {});
    }
    // Only sends the event and lets no time pass, so that a test can put two triggers into one
    // frame.
    void PostSkip() { Model.Send(Components::ActivityFinished{{}, {}, std::make_shared<OccupationSkip>()}); }
    Ids Skip() {
        return StartedBy([this] { PostSkip(); });
    }
    Ids Year() {
        // The assertion sits in the lambda because ASSERT_TRUE needs a function that returns void,
        // and Year returns ids.
        return StartedBy([this] { ASSERT_TRUE(Game.AgeUp()); });
    }
    Ids ComeHome() {
        // Leaves the main screen first, so that coming home is a real arrival.
        Model.SendPointClickOfType(NavigationElementType::RelationshipsScreen);
        Game.Settle();
        return StartedBy([this] { Model.Send(Components::NavigationHome{}); });
    }

    // The views belong to the popup that is open now, so the pointers are fetched again for each
    // use and not kept across a choice.
    template<class View> static std::vector<View*> Shown() {
        std::vector<View*> views;
        PopupViewManager::Instance().CurrentPopup()->Each<View>([&](View& view) { views.push_back(&view); });
        return views;
    }
    void OpenTestConfiguration() {
        LoadTestWords();
        auto& assets = SettingsProvider::Get<MiniEventsSettings>();
        auto& asset = *assets._configurations.emplace_back(std::make_shared<AutoActivity::ConfigurationSO>());
        asset.Name = "AA_TST_1";
        asset._localizedText = {"test"};
        // Comes after the asset has its name and its words, and before the skipped day that opens
        // the scene.
        assets.Initialize();
        ConfigurationSet::Add(std::make_shared<TestConfiguration>());
        PostSkip();
        Game.Settle();
        ASSERT_EQ(Stage.Showing(), "question");
    }
};

TEST_F(SceneFrame, RunsScenesInTheOrderOfTheSetWithinTheirLimits) {
    Add("twice a life").SetLimit<InvocationLimitLife>(2);
    Add("never").SetLimit<InvocationLimitLife>(0);
    Add("always").StepCount = 3;
    SilentScene& failing = Add("fails");
    // With its limit of 1 and cooldown of 9, this scene could start only once if a failed run
    // counted. It is expected after each skip, which shows that both are given back.
    failing.StepCount = 0;
    failing.SetLimit<InvocationLimitLife>(1);
    failing.SetCooldown<IterationCooldown>(9);

    EXPECT_EQ(Skip(), (Ids{"twice a life", "always", "fails"})) << "each once, however often the set is asked";
    EXPECT_EQ(Skip(), (Ids{"twice a life", "always", "fails"})) << "a run that fails is given back";
    EXPECT_EQ(Skip(), (Ids{"always", "fails"}));
    // Together with the one inside Skip this makes two triggers, yet each scene may be listed only
    // once.
    PostSkip();
    EXPECT_EQ(Skip(), (Ids{"always", "fails"})) << "two triggers of one frame share the limits";
    EXPECT_EQ(Year(), Ids()) << "they answer to nothing else";
    EXPECT_TRUE(Stage.Instances().empty());
}

TEST_F(SceneFrame, AChanceIsDrawnUnlessTheSwitchIsOn) {
    TriggerHandler<TriggerAgePlus> handler;
    handler.AddTriggerChance([](auto&, auto&) { return 0.25f; });
    TriggerData year{.Payload = std::make_shared<TriggerAgePlus>()};
    // Taken in order, 0.9 is used up by the first check, which passes all the same while the
    // switch is on. Then 0.25 just meets the chance of 0.25, and 0.26 misses it.
    Chance().Script({0.9f, 0.25f, 0.26f});
    EXPECT_TRUE(handler.CanTriggered(year));
    SettingsProvider::Get<CommonSettings>().MaxAutoActivityChance = false;
    EXPECT_TRUE(handler.CanTriggered(year));
    EXPECT_FALSE(handler.CanTriggered(year));
}

TEST_F(SceneFrame, ACooldownBeginsWithTheEndAndLastsItsYears) {
    // The years are counted from the first run: after one the scene still rests, after two it
    // starts again.
    Add("cools").SetCooldown<IterationCooldown>(2);
    EXPECT_EQ(Skip(), Ids{"cools"});
    Year();
    EXPECT_EQ(Skip(), Ids());
    Year();
    EXPECT_EQ(Skip(), Ids{"cools"});
}

TEST_F(SceneFrame, DelaysCountYearsAndArrivals) {
    Add("at home").SetNavigationPointVisitDelay(NavigationElementType::MainScreen, 1);
    // Has to wait for both a year and an arrival, so coming home alone starts only the scene
    // before it.
    SilentScene& both = Add("next year at home");
    both.SetIterationDelay(1);
    both.SetNavigationPointVisitDelay(NavigationElementType::MainScreen, 1);
    Add("at once");

    EXPECT_EQ(Skip(), Ids{"at once"});
    EXPECT_EQ(Skip(), Ids{"at once"});
    EXPECT_EQ(Stage.Instances().size(), 2u) << "what waits is not scheduled again";
    EXPECT_EQ(ComeHome(), Ids{"at home"});
    EXPECT_EQ(Year(), Ids{"next year at home"});
}

TEST_F(SceneFrame, ElementsReportTheirChangesAndShake) {
    OpenTestConfiguration();
    ASSERT_EQ(Shown<DropdownWithTitle>().size(), 1u);
    EXPECT_EQ(Shown<DropdownWithTitle>()[0]->GetDropdownSettings()->Title, "Second");
    Shown<DropdownWithTitle>()[0]->Dropdown.Choose(0);
    // One press to the right has to bring the slider to 20, seen through the text of field 1.
    Shown<SliderView>().at(0)->OnRightButtonClick();
    Game.Settle();
    EXPECT_EQ(Shown<InfoTextView>().at(0)->GetValueText(), "11 Value");
    EXPECT_EQ(Shown<InfoTextView>().at(1)->GetValueText(), "20");

    Shown<ActionButtonView>().at(1)->Button.Press();
    // Short enough to catch the shaking while it lasts. The text field that stays still shows that
    // only the chosen position is shaken.
    Game.Pass(0.1);
    EXPECT_TRUE(Shown<InfoPriceView>().at(0)->IsShaking());
    EXPECT_TRUE(Shown<TwoSidesBarView>().at(0)->IsShaking());
    EXPECT_FALSE(Shown<InfoTextView>().at(0)->IsShaking());
    Game.Press("dismiss");
    EventSystem::Send<Messages::DarkBack_Click>();
    Game.Settle();
    EXPECT_EQ(Stage.Showing(), "question") << "nothing but a choice closes it";
}

TEST_F(SceneFrame, AVideoThatFailsTakesNoChoiceAndOneThatEndsTakesItOnce) {
    std::vector<engine::Analytics::Parameters> ends;
    // Keeps only the events that tell of an end, to be counted once the whole scene is over.
    engine::Single<engine::Analytics>().OnEvent = [&](const std::string& event, const auto& parameters) {
        if (event == "AAEnds") ends.push_back(parameters);
    };
    OpenTestConfiguration();
    // Pressed directly, so that the test itself can cancel the video halfway. The question must
    // then still be open.
    Shown<ActionButtonView>().at(0)->Button.Press();
    Game.Pass(0.1);
    AdsProvider::Instance().OnRewardedAdCanceled();
    Game.Settle();
    ASSERT_EQ(Stage.Showing(), "question");

    Stage.Choose(0);
    ASSERT_EQ(Stage.Showing(), "result");
    // Closes the result, and the inner question follows. Its dice come after the three choices, at
    // position 3.
    Stage.Choose(0);
    EXPECT_EQ(Shown<ActionButtonView>().size(), 4u) << "the inner step: three choices and the dice";
    Stage.Choose(3);
    EXPECT_EQ(Shown<ActionButtonView>().size(), 1u) << "the second step";
    // Must change nothing: the single choice of the second step is still there to be taken, and
    // only that ends the scene.
    Game.Press("dismiss");
    Game.Settle();
    Stage.Choose(0);
    EXPECT_TRUE(Stage.Instances().empty() && PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_TRUE(Model.AllClearOnMainScreen());

    // The callback refers to the local list, so it is removed before the list goes out of scope.
    engine::Single<engine::Analytics>().OnEvent = {};
    ASSERT_EQ(ends.size(), 1u) << "only a step with a result tells of its end";
    // The category is the middle part of the step's id, AA_TST_1, and the resolution is the result
    // text from the test words.
    EXPECT_EQ(ends[0].at("AACategory").Text(), "TST");
    EXPECT_EQ(ends[0].at("AAResolution").Text(), "It went well.");
    EXPECT_EQ(ends[0].at("AAReward").Text(), "True");
}

} // namespace
} // namespace TriggeredInteractivity
