/*
 * Works the debug console, the cheat menu, some testers' helpers and the pool of reusable
 * elements, mostly through the buttons, toggles and inputs on the stage, and then checks the
 * model, settings, preferences or log behind them. The Console fixture begins with a played life
 * whose popups have been answered. The plain tests after it build a game or a bare runtime of
 * their own. All of them pass time themselves, so taps, delays and flights have known lengths.
 */
#include "game/services/debug/DebugConsole.h"

#include "engine/platform/Device.h"
#include "engine/time/Loop.h"
#include "game/life/death/TimeMachine.h"
#include "game/model/money/BankAccount.h"
#include "game/services/debug/CheatMenu.h"
#include "game/services/debug/FaceTesting.h"
#include "game/services/debug/LogViews.h"
#include "game/services/debug/WeeklyEventCheats.h"
#include "game/ui/facade/Application.h"
#include "game/ui/kit/pool/FlyingIcons.h"
#include "support/PlayedLife.h"
#include "support/Services.h"
#include "support/samples/SampleLife.h"

using engine::Single;

namespace {

struct Console : PlayedLife {
    Console() : PlayedLife(5) {
        // A second passes before each try, because answering one popup can bring up the next. The
        // loop ends at the first try that finds nothing to answer.
        do Game.Pass(1);
        while (Game.AnswerPopup());
    }
    // The 0.2 s after each tap also follow the last one, so a second call carries on the same row
    // of taps. The console counts as open once its close button can be found.
    bool OpensAfter(int taps) {
        for (int tap = 0; tap < taps; ++tap) {
            EXPECT_TRUE(Game.Press("version"));
            Game.Pass(0.2);
        }
        return Game.FindButton("closeConsole");
    }
    // The && makes Press run only on a toggle with this label. A label that matches nothing passes
    // silently, so callers must check the effect.
    static void Switch(const std::string& label) {
        DebugConsole::Instance().Each<ui::Toggle>([&](ui::Toggle& toggle) { *toggle.Text == label&& toggle.Press(); });
    }
    float Value(ParameterType type) const { return Me->Parameters->Get(type)->Value(); }
};

TEST_F(Console, OpensToSevenQuickTapsOfWhoHasTheKey) {
    Game.Press("menu");
    Game.Pass(1);
    const std::string name = std::exchange(Me->FirstName, "");
    EXPECT_FALSE(OpensAfter(8)) << "no key is no key";
    Me->FirstName = name;
    BecomeTester();
    // Six taps are one too few. After the pause six more must fail as well, which shows that the
    // pause starts the count anew: had it gone on, the first of them would have been the seventh.
    // The single tap after that completes seven in a row.
    EXPECT_FALSE(OpensAfter(6));
    Game.Pass(1.2);
    EXPECT_FALSE(OpensAfter(6));
    EXPECT_TRUE(OpensAfter(1));
}

TEST_F(Console, ChangesALifeThatThenSavesLoadsAndGoesBackInTime) {
    DebugConsole::Instance().Open();
    const BankAccount& money = *MyEntity.At<Components::Wallet>().Money;
    const float before = money.Value(), conformity = Value(ParameterType::Conformity);
    // 700 - 200 makes the expected 500. The malformed "12x" must add nothing; reading its leading
    // digits would give 512.
    for (const char* sum : {"700", "-200", "12x"}) {
        DebugConsole::Instance().Find<ui::Input>("money")->Type(sum);
        Game.Press("Add money");
    }
    EXPECT_EQ(money.Value(), before + 500);
    // Karma is moved off zero first, so that finding 0 afterwards proves the button wrote it. The
    // button does not mean 100 for everything: Smarts goes to 100, Karma to 0, and Conformity
    // stays as it was.
    Me->Parameters->Get(ParameterType::Karma)->Set(30);
    Game.Press("Max parameters");
    Game.Press("Max skills");
    EXPECT_EQ(Value(ParameterType::Smarts), 100);
    EXPECT_EQ(Value(ParameterType::Karma), 0);
    EXPECT_EQ(Value(ParameterType::Conformity), conformity);

    Parameter* health = Me->Parameters->Get(ParameterType::Health);
    // Each round flips the switch. The first turns it on, and health stays at 100 in spite of the
    // loss; the second turns it off, and 100 - 40 leaves 60.
    for (float left : {100.f, 60.f}) {
        Switch("Unlimited health");
        health->Dec(40);
        EXPECT_EQ(Value(ParameterType::Health), left);
    }
    // A third flip leaves it on for the rest of the test, and stillHolds relies on that when it
    // takes 200 from health and still expects 100.
    Switch("Unlimited health");
    Game.Press("closeConsole");
    for (int year = 0; year < 2; ++year) ASSERT_TRUE(Game.AgeUp());
    auto stillHolds = [&](int age) {
        Game.Pass(6);
        // Loading and going back in time can put another character object in the model, so Me is
        // fetched again before anything is read through it.
        Me = Model.GetCharacter();
        EXPECT_EQ(Me->AgeInYears(), age);
        const Parameter& art = *Me->Skills->Get(SkillType::Art);
        EXPECT_GT(art.NormalizedValue(), 0.9) << "the years take a little";
        Me->Parameters->Get(ParameterType::Health)->Dec(200);
        EXPECT_EQ(Value(ParameterType::Health), 100);
    };
    Single<ui::Stage>().Quit();
    Single<ui::Stage>().Load("GameScene");
    stillHolds(2);
    EventSystem::Send(Messages::TimeMachineUse(1));
    stillHolds(1);
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

TEST_F(Console, EachSwitchTurnsItsOwnFlag) {
    using S = CommonSettings;
    // Pairs each label with a pointer to the one settings member it has to flip, so a label wired
    // to a different flag fails under its own name.
    const std::pair<const char*, bool S::*> switches[] = {
        {"Disable stories", &S::DisableStories},          {"Every scene happens", &S::MaxAutoActivityChance},
        {"Story data in the diary", &S::InfoAboutStory},  {"Story id in the header", &S::ShowStoryId},
        {"Unlimited energy", &S::UnlimitedEnergy},        {"Always jackpot", &S::AlwaysJackpot},
        {"Zero death chance", &S::ZeroDeathChance},       {"No job requirements", &S::DisableJobRequirements},
        {"Print analytics", &S::PrintAnalyticsToConsole}, {"Use local time", &S::UseLocalTime}};
    DebugConsole::Instance().Open();
    for (const auto& [label, flag] : switches) {
        // The value before is read rather than assumed, so the check holds whatever the defaults
        // are.
        const bool before = SettingsProvider::Get<S>().*flag;
        Switch(label);
        EXPECT_NE(SettingsProvider::Get<S>().*flag, before) << label;
    }
    // This switch takes effect at the next start, so its state is looked for in the preferences
    // and not in CommonSettings.
    Switch("Test configuration (next start)");
    EXPECT_EQ(Single<engine::Preferences>().GetInt("TestConfigState"), 1);
}

TEST_F(Console, RunsAnyWeeklyEventAndTicksItsGoals) {
    DebugConsole::Instance().Open();
    auto& section = *DebugConsole::Instance().FindOf<WeeklyEventCheats>();
    const auto& timetable = WeeklyEventSettingsList::Get();
    EXPECT_FALSE(Game.Press("Start the event")) << "none is chosen";
    for (auto type : {WeeklyEventType::Mantis, WeeklyEventType::Fugitive}) {
        // The enum's value serves as the index in the dropdown, so the options must stand in the
        // order of WeeklyEventType.
        section.FindOf<ui::Dropdown>()->Choose(static_cast<int>(type));
        EXPECT_TRUE(Game.Press("Start the event"));
        Game.Pass(0.1);
        ASSERT_TRUE(timetable.Current());
        EXPECT_EQ(timetable.Current()->_eventType, type);
        // Exactly one active event also means that starting Fugitive has ended Mantis from the
        // round before.
        EXPECT_EQ(std::ranges::count_if(timetable.EventSettingsList(), &WeeklyEventSettings::IsActive), 1);
    }
    const auto progress = WeeklyEventSettings::FindEventClass(WeeklyEventType::Fugitive);
    // Pressing flips every goal, so the rounds go ticked, cleared, ticked. The odd number matters:
    // the goals have to end up ticked for the reward that is expected after the next year.
    for (bool ticked : {true, false, true}) {
        section.Each<ui::Toggle>([](ui::Toggle& goal) { goal.Press(); });
        EXPECT_EQ(progress->CompletedSteps.empty(), !ticked);
    }
    Game.Press("closeConsole");
    ASSERT_TRUE(Game.AgeUp());
    Game.Pass(1);
    EXPECT_TRUE(progress->RewardReceived);

    DebugConsole::Instance().Open();
    EXPECT_TRUE(Game.Press("Finish all events"));
    Game.Pass(1);
    EXPECT_FALSE(timetable.Current());
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

TEST(ConsoleOfThePlatform, ReachesEveryService) {
    SampleLife game(5, {}, &NotedNotifications::Provide);
    game.NewLife();
    game.Live(1);
    Single<engine::Log>().ToConsole = false;
    // Asked for before any button is pressed, so that it is there when they write the lines looked
    // for in the overlay further down.
    Single<RecentLog>();
    DebugConsole::Instance().Open();

    // Nothing may be shown at 19 s in either round. At 21 s the cancelled notification is still
    // absent, while the second one, left alone, has come.
    for (bool cancelled : {true, false}) {
        EXPECT_TRUE(game.Press("Notify in 20 s"));
        Single<engine::Loop>().Advance(19);
        if (cancelled) game.Press("Cancel the notification");
        EXPECT_TRUE(NotedNotifications::Get().Shown.empty());
        Single<engine::Loop>().Advance(2);
        EXPECT_EQ(NotedNotifications::Get().Shown.size(), cancelled ? 0u : 1u);
    }
    for (const char* button : {"Log the ad units", "Log the banner's height", "Open the store page", "Show the log"})
        EXPECT_TRUE(game.Press(button)) << button;
    EXPECT_FALSE(game.Press("Show the log"));
    game.Pass(0.1);
    const std::string log = game.WordsOf(*Single<ui::Stage>().FindOf<ConsoleOverlay>());
    for (const char* line : {"Remove scheduled notification", "rewarded video ready", "Banner height 0"})
        EXPECT_NE(log.find(line), log.npos) << line;
    EXPECT_EQ(Single<engine::Device>().OpenedLinks, std::vector{Vitora::Application::MarketPage()});

    game.Press("Ask for a rating");
    game.Pass(1);
    EXPECT_TRUE(game.FindButton("star0"));
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

TEST(CheatMenu, OffersRomanceOnlyToAdultsWhoAreNotFamily) {
    using Family = FamilyRelationshipType;
    // Each row holds my age, their age, the family tie and whether romance is offered. Being 17 on
    // either side is enough to rule it out, and so is a step-sibling at 30.
    for (auto [mine, theirs, family, offered] : {std::tuple{30, 30, Family::None, true},
                                                 {17, 30, Family::None, false},
                                                 {30, 17, Family::None, false},
                                                 {30, 30, Family::StepSibling, false}}) {
        engine::Runtime fresh;
        // A birth date of minus the age gives that age as long as the world's date stands at zero.
        auto npc = std::make_shared<Npc>(Person("npc", WorldDate::FromYears(-theirs), 0));
        npc->FamilyRelationship = family;
        auto& menu = Single<ui::Stage>().Lasting().Add<CheatMenu>();
        menu.SetPersons(npc, std::make_shared<Character>(Person("me", WorldDate::FromYears(-mine), 0)));
        auto& list = *menu.FindOf<ui::Dropdown>();
        // The bool is compared with a count, so an offered tie must be listed exactly once, not
        // merely be present.
        for (const char* tie : {"SignificantOther", "Engaged", "Partner", "Ex", "Lover"})
            EXPECT_EQ(std::ranges::count(*list.Options, tie, &ui::Option::Text), offered) << tie;
        if (!offered) continue;
        list.Choose(4);
        EXPECT_EQ(npc->PersonalRelationship(), PersonalRelationshipType::Engaged);
        EXPECT_EQ(npc->FlirtProgress.AskOutResult, 1);
        EXPECT_EQ(std::ranges::count(*list.Options, "Kid", &ui::Option::Text), 0);
    }
}

TEST(TestersHelpers, ForgetExceptionsCycleEmotionsAndMirrorWeights) {
    engine::Runtime fresh;
    ui::Element& stage = Single<ui::Stage>().Lasting();
    auto& logger = stage.Add<ScreenLogger>();
    auto& log = Single<engine::Log>();
    log.ToConsole = false;
    log.Write(engine::LogType::Exception, "", "old");
    log.Write(engine::LogType::Error, "", "harmless");
    log.Write(engine::LogType::Exception, "", "new");
    // The newest exception stands on top and the plain error is left out. Each 8 s take away the
    // top line, so "new" goes before "old".
    for (const char* text : {"\nnew\nold", "\nold", ""}) {
        EXPECT_EQ(logger.Text(), text);
        Single<engine::Loop>().Advance(8);
    }

    using Weights = FaceTesting::MeshesBlendShapesSynchronizer::Weights;
    auto& mirror = stage.Add<FaceTesting::MeshesBlendShapesSynchronizer>();
    // Only names known to both sides are copied: smile goes from 0 to 1, wink is not added to the
    // target, and frown keeps its 0.5.
    mirror.Source = std::make_shared<Weights>(Weights{{"smile", 1}, {"wink", 1}});
    mirror.Target = std::make_shared<Weights>(Weights{{"smile", 0}, {"frown", 0.5f}});
    Single<engine::Loop>().Advance();
    EXPECT_EQ(*mirror.Target, (Weights{{"smile", 1}, {"frown", 0.5f}}));

    auto person = std::make_shared<Person>("somebody");
    std::vector<Emotion> shown;
    const auto watching = person->EmotionApplied.Subscribe([&](Emotion emotion) { shown.push_back(emotion); });
    stage.Add<FaceTesting::TestAnimationChanger>(std::vector{Emotion::Sad, Emotion::Smile}).Initialize(person);
    // Three clicks on two emotions show the wrap back to the first. Initialize itself applies
    // none, or the list would be longer.
    for (int click = 0; click < 3; ++click) HeadlessGame::Press("trigger");
    EXPECT_EQ(shown, (std::vector{Emotion::Sad, Emotion::Smile, Emotion::Sad}));
}

TEST(TemplatePool, GivesBackWhatHasWaitedLongest) {
    using Provider = TemplateInstancesProvider;
    engine::Runtime fresh;
    Single<engine::Log>().ToConsole = false;
    ui::Element& parent = Single<ui::Stage>().Lasting();
    auto provide = [&] { return &Provider::Provide<ui::Image>(parent); };
    ui::Image *first = provide(), *second = provide();
    // Returning second twice succeeds but must not queue it twice, or two callers would share one
    // element. The pool then gives out second, first and, being empty, a new one.
    for (ui::Image* back : {second, second, first}) EXPECT_TRUE(Provider::ReturnToProvider(*back));
    EXPECT_FALSE(Provider::ReturnToProvider(parent));
    EXPECT_EQ(provide(), second);
    EXPECT_EQ(provide(), first);
    // A reused element comes out inactive, unlike a new one, so whoever takes it has to switch it
    // on.
    EXPECT_FALSE(first->Active);
    EXPECT_TRUE(provide()->Active) << "a new one";
    Provider::ClearPool();
    // An element handed out before ClearPool must not find its way back into the pool through a
    // late return.
    Provider::ReturnToProvider(*first);
    EXPECT_NE(provide(), first);
}

TEST(TemplatePool, LetsAnIconFlyAgain) {
    engine::Runtime fresh;
    ui::Element& parent = Single<ui::Stage>().Lasting();
    int landed = 0;
    parent.Add<FlyingIconTarget>(nullptr, "bag", "bag").OnIconFlyingEnded = [&] { ++landed; };
    const ui::Ref<FlyingIcon> icon = ProvideFlyingIcon(parent, "bag", "🎁");
    for (int flight : {1, 2}) {
        icon->Initialize();
        icon->MoveToTarget();
        Single<engine::Loop>().Pass(2);
        EXPECT_EQ(landed, flight);
        // More than a check: it takes the landed icon out of the pool again, ready for the next
        // round. Getting the same object shows that the icon went back by itself after landing.
        ASSERT_EQ(&ProvideFlyingIcon(parent, "bag", "🎁"), icon.Get());
    }
}

} // namespace
