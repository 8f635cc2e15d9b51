/*
 * Plays visits to the activities from the tap to the last popup under fixed random draws and
 * checks what they cost, change and leave in the records. The Outcomes suite runs one body over a
 * table: parameters and skills are set to 40, earlier visits are counted, listeners start to add
 * up the changes, and then the visit is tapped, chosen and answered. The Pastimes tests follow
 * courses that take several visits or popups, such as belts, licences and a new name. The
 * ActivityContent tests use a runtime of their own instead of the fixture and check settings and
 * texts.
 */
#include "Afternoon.h"
#include "game/activities/beauty/SalonSettings.h"
#include "game/activities/companion/TripSettings.h"
#include "game/activities/single/DrivingLicense.h"
#include "game/activities/sport/MartialSettings.h"
#include "game/health/DeathSystem.h"
#include "game/life/people/NameChanging.h"

namespace {

/// One visit alone in which every draw is 0.75, after so many others of this year, by somebody who is 40 in everything.
struct Outcome {
    const char* Name;
    NavigationElementType Entry;
    // Visits tracked under the first id of Tracked before the tap; the expected gains depend on
    // it.
    int Earlier;
    // One option index for each dropdown of the offer, counted from 0; empty where nothing is to
    // be chosen.
    std::vector<int> Choices;
    float Price;
    std::map<std::string, float> Changes; ///< of parameters and skills; all others stay
    // The ids this visit is counted under. The first is also the one that gets the earlier visits,
    // so the list must not be empty.
    std::vector<std::string> Tracked;
    // Whether the visit leaves one ActivityVisited event in the tracker; without it there must be
    // none.
    bool WithPairs = false;

    friend std::ostream& operator<<(std::ostream& out, const Outcome& outcome) { return out << outcome.Name; }
};

struct Outcomes : Afternoon, testing::WithParamInterface<Outcome> {};

std::vector<Outcome> AllOutcomes() {
    using enum NavigationElementType;
    // The expected numbers belong to the draw of 0.75 and the count of earlier visits. The Art
    // gains show the second: Waltz as a first visit gives 4.75, Sculpture as a second 4.75 / 2 =
    // 2.375, and the fifth piano lesson 4.75 / 5 = 0.95.
    return {
        {"Gym", Gym, 3, {}, 40, {{"Physical", 4}}, {"Gym"}},
        {"Run", Run, 1, {2, 2}, 0, {{"Stress", -3.1875f}, {"Happiness", 3.1875f}, {"Health", 3.1875f}}, {"Run"}},
        {"Pool", SwimmingPool, 2, {}, 39, {{"Physical", 2}, {"Stress", -2}}, {"SwimmingPool"}},
        {"Bike",
         Bike,
         0,
         {},
         0,
         {{"Physical", 3.75f}, {"Health", 5.75f}, {"Happiness", 5.75f}, {"Stress", -4.25f}},
         {"Bike"}},
        {"Judo", Judo, 3, {}, 100, {{"Physical", 5}, {"Health", 2}, {"Stress", -1}}, {"Judo", "MartialArts"}},
        {"Sculpture", Sculpture, 1, {}, 851, {{"Art", 2.375f}}, {"Draw"}},
        {"FifthPianoLesson", Piano, 4, {}, 851, {{"Art", 0.95f}}, {"Instruments", "Piano"}},
        {"Waltz", Waltz, 0, {}, 851, {{"Art", 4.75f}}, {"Dance"}},
        {"Vocal", Vocal, 3, {}, 301, {{"Art", 1}}, {"Vocal"}},
        {"Book", BookReading, 1, {0}, 0, {{"Smarts", 1.25f}, {"Med", 2}}, {"BookReading"}, true},
        {"Massage", Massage, 2, {3}, 165, {{"Happiness", 2}, {"Looks", 0.875f}, {"Stress", -1.25f}}, {"Massage"}, true},
        {"HandsAndFeet", NailSalon, 1, {2}, 94.0625f, {{"Happiness", 3}, {"Looks", 1.875f}}, {"NailSalon"}, true},
        {"Tanning", TanningSalon, 3, {1}, 40, {{"Happiness", 4}, {"Looks", 2.5f}}, {"TanningSalon"}, true},
        {"Waxing",
         WaxingSalon,
         3,
         {0},
         31.25f,
         {{"Happiness", 4}, {"Looks", 2.5f}, {"Stress", 2.5f}},
         {"WaxingSalon"},
         true},
        {"BadFortune", FortuneCookie, 1, {}, 7, {{"Happiness", -5}, {"Stress", 3}}, {"FortuneCookie"}},
        {"FailedDrivingTest", DrivingLicense, 0, {}, 0, {}, {"DrivingLicense"}, true},
        {"Library", CommunityLibrary, 4, {}, 0, {{"Med", 0.8f}}, {"CommunityLibrary"}, true},
        {"Cinema", Cinema, 3, {0}, 0, {{"Happiness", 8}, {"Stress", -3.75f}}, {"Cinema"}, true},
        {"Theater", Theater, 2, {0}, 0, {{"Happiness", 8}, {"Stress", -3.75f}, {"Art", 1.25f}}, {"Theater"}, true},
        {"Hike", Hike, 2, {0, 1}, 0, {{"Health", 2.5f}, {"Happiness", 2}, {"Physical", 2}}, {"Hike"}},
        {"Hitchhiking", Hitchhiking, 0, {0, 3}, 0, {{"Stress", -5}, {"Happiness", 5}}, {"Hitchhiking"}},
        {"Cruise", Cruise, 1, {0, 0, 1}, 2062, {{"Happiness", 4.875f}, {"Stress", -4}}, {"Cruise"}, true},
        {"FourthCruise", Cruise, 3, {0, 0, 0}, 1375, {}, {"Cruise"}, true},
        {"Holiday", Vacation, 0, {0, 9, 2}, 3500, {{"Happiness", 10.125f}, {"Stress", -8.8125f}}, {"Vacation"}, true},
    };
}
// The test names come from what operator<< prints, so each Name has to be unique and made of
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Activities, Outcomes, testing::ValuesIn(AllOutcomes()), testing::PrintToStringParamName());

TEST_P(Outcomes, FollowTheDraws) {
    const Outcome& outcome = GetParam();
    SkipFirstStories();
    std::map<std::string, Parameter*> values;
    using enum ParameterType;
    for (ParameterType type : {Happiness, Health, Stress, Looks, Smarts, Endurance})
        values[reflect::NameOf(type)] = &My(type);
    for (SkillType type : reflect::ValuesOf<SkillType>()) values[reflect::NameOf(type)] = &My(type);
    // The pairs are copies, but they hold pointers, so this sets the character's own values.
    for (auto [name, value] : values) SetExactly(*value, 40);
    // Only the first id is tracked beforehand; any further id, such as MartialArts for Judo, still
    // starts from 0.
    for (int i = 0; i < outcome.Earlier; ++i) Visits::Track(outcome.Tracked[0]);

    // What follows from other parameters moves a frame later; only the visit's own changes count.
    std::map<std::string, float> changes;
    // Declared after the map that the handlers write to by reference, so the subscriptions are
    // destroyed before it. They begin only now, after the values were set to 40, so that the
    // preparation is not counted as a change.
    std::vector<engine::Subscription> listening;
    for (auto [name, value] : values)
        listening.push_back(
            value->OnValueChanged.Subscribe([&changes, name](float from, float to) { changes[name] += to - from; }));
    // Set after the preparation and before the tap, so that the offer itself is already made with
    // this draw.
    DrawsAre(0.75f);
    ASSERT_TRUE(Tap(outcome.Entry));
    Choose(outcome.Choices);
    // The limit of five ends the loop even if a popup keeps coming back; the check that the visit
    // is over then tells of it.
    for (int popups = 0; popups < 5 && CurrentPopup(); ++popups) {
        // A popup needs a text and a header, and a brace left in the text means that a placeholder
        // was not filled.
        EXPECT_FALSE(Shown().empty() || Shown("header").empty() || Shown().find('{') != std::string::npos) << Shown();
        Answer(outcome.Entry == Nav::BookReading ? 0 : -1);
    }

    EXPECT_TRUE(IsOver());
    // The character starts with 10000, so what is missing from it is the price.
    EXPECT_NEAR(10000 - Money(), outcome.Price, 0.01);
    // A value without an entry in the row has to stay where it was, so an unexpected side effect
    // fails as well. One that never moved reads as 0 from the map.
    for (auto [name, value] : values)
        EXPECT_NEAR(changes[name], outcome.Changes.contains(name) ? outcome.Changes.at(name) : 0, 0.001) << name;
    // For Judo with 3 earlier visits this expects 4 under Judo and 1 under MartialArts.
    for (const std::string& id : outcome.Tracked)
        EXPECT_EQ(Visits::Today(id), id == outcome.Tracked[0] ? outcome.Earlier + 1 : 1) << id;
    EXPECT_EQ(Model.GetTracker()->EventsOf(LifeEventType::ActivityVisited).size(), outcome.WithPairs ? 1u : 0u);
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

using Pastimes = Afternoon;

TEST_F(Pastimes, TheRunsDistanceComesFromTheChosenValues) {
    SkipFirstStories();
    Tap(Nav::Run);
    Choose({2, 2});
    // The draw is fixed after the choices, so it applies to what is drawn from the answer on, the
    // distance included.
    DrawsAre(0.6f);
    Answer();
    EXPECT_TRUE(Shown().ends_with("That was 10.8 km.")) << Shown();
}

TEST_F(Pastimes, EverySecondJudoLessonTeachesATrickAndTheBeltStopsAtBlack) {
    // The passes build on each other. They are lessons 1, 2, 6 and 7, since the third pass first
    // tracks 3 more on top of the 2 already taken. The even ones, 2 and 6, teach a trick, and
    // lesson 7 keeps the black belt of lesson 6.
    for (auto [earlier, belt, trick] : {std::tuple{0, "White", ""},
                                        {0, "Yellow", "The foot sweep"},
                                        {3, "Black", "The shoulder throw"},
                                        {0, "Black", ""}}) {
        for (int i = 0; i < earlier; ++i) Visits::Track("Judo");
        // The date moves on by a year before each lesson, while the lessons taken so far still
        // count towards belt and trick.
        WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
        Tap(Nav::Judo);
        Answer();
        std::string words = Game.WordsOf(*CurrentPopup());
        EXPECT_NE(words.find(belt), words.npos) << words;
        // An empty trick is found in any text, so for the odd lessons only the next check says
        // that nothing was taught.
        EXPECT_NE(words.find(trick), words.npos) << words;
        EXPECT_EQ(words.find("New move") != words.npos, *trick != 0) << words;
        Answer();
    }
}

TEST_F(Pastimes, AVideoBrokenOffLeadsBackToTheSameBook) {
    Tap(Nav::BookReading);
    auto shelf = Options(0);
    EXPECT_EQ(shelf.size(), 5u);
    Choose({3});
    Answer();
    // The false leaves the video running instead of settling the game, so that there is something
    // to break off.
    Answer(0, false);
    BreakVideoOff();
    EXPECT_NE(Game.WordsOf(*CurrentPopup()).find(shelf[3]), std::string::npos);
    Answer(1);
    // Going back offers the same five books in the same order; a new draw of the shelf would fail
    // here.
    EXPECT_EQ(Options(0), shelf);
    Choose({1});
    Answer();
    Answer(0);
    Answer();
    Tap(Nav::BookReading);
    // A book that was read does not leave the next shelf shorter.
    EXPECT_EQ(Options(0).size(), 5u);
}

TEST_F(Pastimes, ALicenceIsPassedOrGrantedAndAFailureWaitsAYear) {
    const char* words = "activities/DrivingLicense";
    auto events = [&] { return Model.GetTracker()->EventsOf(LifeEventType::ActivityVisited).size(); };
    // The cases depend on their order: 0.59 passes, the second tap finds the licence already
    // there, 0.6 just fails, and then even 0.1, which would pass, is turned away until next year.
    for (auto [draw, key] :
         {std::pair{0.59f, "success"}, {0.59f, "have_a_license"}, {0.6f, "unsuccess"}, {0.1f, "next_year"}}) {
        // The licence of the first pass is taken away again, or the failing draw would never be
        // reached.
        if (draw == 0.6f) Me->HaveDrivingLicense = false;
        DrawsAre(draw);
        Tap(Nav::DrivingLicense);
        EXPECT_TRUE(Tells(words, key));
        Answer();
        // The exact comparison of floats holds because both sides come from the same literal.
        EXPECT_EQ(Me->HaveDrivingLicense, draw == 0.59f);
    }
    // Four taps leave two events.
    EXPECT_EQ(events(), 2u);
    // The first grant shows a popup to answer and the second does not, yet each of them adds an
    // event, which makes 4.
    for (int grant = 0; grant < 2; ++grant) {
        Model.Send(Components::GetDriveLicenseComponent{});
        Game.Settle();
        if (grant == 0) Answer();
        EXPECT_TRUE(IsOver() && Me->HaveDrivingLicense);
    }
    EXPECT_EQ(events(), 4u);
}

TEST_F(Pastimes, ANewNameCostsMoneyAndTheGoodwillOfTheConventional) {
    auto& mum = *Parents[0].At<Components::NpcComponent>().Npc->Parameters;
    auto& dad = *Parents[1].At<Components::NpcComponent>().Npc->Parameters;
    // The two sides of the rule: with 40 the mother loses 15 of her 80 and ends at 65, while with
    // -31 the father keeps his 80.
    mum.Get(ParameterType::Conformity)->Set(40);
    dad.Get(ParameterType::Conformity)->Set(-31);
    for (auto* parent : {&mum, &dad}) parent->Get(ParameterType::Relationship)->Set(80);
    std::string last = Me->LastName, asked;
    // The listener has to be kept in a variable to hear the request. Both names are read with
    // value(), so the last name must be filled in even though only the first one changes.
    auto listener = ecs::Query<ecs::Inc<Components::NewPersonName>>(*Model.World()).Listen([&](ecs::Entity person) {
        const auto& name = person.At<Components::NewPersonName>();
        asked = name.NewFirstName.value() + " " + name.NewLastName.value();
    });
    Tap(Nav::NameChange);
    All<InputWithTitle>()[1]->InputField.Type("   ");
    Answer();
    EXPECT_EQ(Money(), 10000) << "blanks are no name";
    // The spaces around the name are typed on purpose; the name asked for below has none at its
    // ends.
    All<InputWithTitle>().at(0)->InputField.Type(" Ada ");
    DrawsAre(0);
    Answer();
    EXPECT_NE(Shown().find("Ada " + last), std::string::npos) << Shown();
    Answer();
    EXPECT_EQ(Money(), 9800);
    EXPECT_EQ(mum.Get(ParameterType::Relationship)->Value(), 65);
    EXPECT_EQ(dad.Get(ParameterType::Relationship)->Value(), 80);
    EXPECT_EQ(asked, "Ada " + last);
}

TEST_F(Pastimes, TheEndOfAChildsLifeIsAStoryThatStops) {
    SetAge(*Me, 17);
    Game.Press("menu");
    Game.Settle();
    Tap(Nav::MenuEndLife);
    // Escaping from the question must not start the death; only the confirmed second try does.
    Escape();
    EXPECT_FALSE(MyEntity.Has<Components::DeathProcess>());
    Tap(Nav::MenuEndLife);
    Answer();
    EXPECT_TRUE(MyEntity.Has<Components::DeathProcess>());
    EXPECT_TRUE(Tells("activities/EndLifeActivity", "story_stops"));
}

TEST_F(Pastimes, WhatIsForAdultsStaysShutWhateverTheSettingsSay) {
    // A setting of 16 would let in somebody of 17, so this shows that the limit of 18 does not
    // come from the setting alone.
    SettingsProvider::Get<WaxingSettings>()._age = 16;
    SetAge(*Me, 17);
    for (Nav entry : {Nav::GoGo, Nav::Twerk, Nav::BellyDance, Nav::WaxingSalon, Nav::Hitchhiking}) {
        EXPECT_FALSE(Tap(entry));
        EXPECT_EQ(Entry(entry)->GetButtonData().Description, "From 18");
    }
    // Sends the click itself, as a locked button would not, to show that the visit checks the age
    // too.
    EventSystem::Send(Messages::NavigationPointClick{Entry(Nav::Twerk)});
    Game.Settle();
    EXPECT_TRUE(IsOver()) << "also past the button";
    SetAge(*Me, 7);
    EXPECT_EQ(Entry(Nav::ActiveLife)->GetButtonData().Description, "From 8");
    EXPECT_FALSE(Entry(Nav::Art)->GetButtonData().DisableState) << "books are open from 6";
}

TEST(ActivityContent, WrongNumbersAreToldByFileAndField) {
    engine::Runtime fresh;
    SettingsProvider::Get<CruiseSettings>()._cruiseTypes.resize(4);
    SettingsProvider::Get<MartialSettings>()._martialsCategorySettings.pop_back();
    auto& services = SettingsProvider::Get<TanningSalonSettings>()._services;
    // Copying the first service to the end makes SprayTan appear twice; a vector allows pushing
    // back one of its own elements.
    services.push_back(services.front());
    auto& rows = SettingsProvider::Get<HikeSettings>()._happinessRewards;
    // Raising the lower bound of the second row opens a gap behind the first row, and 31 is the
    // first value reported in it.
    rows[1]._threshold.Min = 35;
    auto faults = ContentFaults::All();
    // Compared as sets, so the order of the reports does not matter, but one fault too many or too
    // few does.
    EXPECT_EQ(std::set(faults.begin(), faults.end()),
              (std::set<std::string>{"Cruise.json: _cruiseTypes: fewer than a year offers",
                                     "Martial.json: _martialsCategorySettings: MMA has no entry",
                                     "TanningSalon.json: _services: SprayTan is listed twice",
                                     "Hike.json: _happinessRewards: no row answers for 31"}));
    // A value of 35 lies on the raised bound itself and still earns nothing, so the minimum is not
    // part of its row.
    EXPECT_EQ(Rewards::For(rows, 35, Rewards::Draw::WithMax), 0);
}

TEST(ActivityContent, NoTextAsksForMoreArgumentsThanItGets) {
    engine::Runtime fresh;
    // How many arguments each text is given, by file and key. An entry has to change together with
    // the call that formats its text.
    const std::map<std::string, std::map<std::string, int>> given{
        {"activities/Cruise",
         {{"accepting_pp/text", 2},
          {"seasick_pp/text", 1},
          {"result_pp/text", 2},
          {"result_pp_after_story/text", 2},
          {"agelog/alone", 2},
          {"agelog/with_npc", 3},
          {"agelog/with_dog/positive", 3},
          {"agelog/with_dog/negative", 3}}},
        {"activities/Vacation",
         {{"accepting_pp/text", 2},
          {"result_pp/text_with_npc", 3},
          {"result_pp/text_with_dog", 3},
          {"result_pp/text_solo", 2},
          {"agelog/alone", 2},
          {"agelog/with_npc", 3},
          {"agelog/with_dog", 3}}},
        {"activities/Hike",
         {{"result_npc", 1},
          {"result_dog", 1},
          {"result_alone", 0},
          {"agelog/alone", 0},
          {"agelog/with_npc", 0},
          {"agelog/with_dog", 1}}},
        {"activities/Hitchhiking",
         {{"result_npc", 1},
          {"result_dog", 1},
          {"result_alone", 0},
          {"agelog/alone", 0},
          {"agelog/with_npc", 2},
          {"agelog/with_dog", 1}}},
        {"activities/Cinema", {{"result", 0}, {"agelog/alone", 0}, {"agelog/with_npc", 1}}},
        {"activities/Theater", {{"result", 0}, {"agelog/alone", 0}, {"agelog/with_npc", 1}}},
        {"activities/ShortVideos", {{"tik_tok_content_text", 2}, {"result", 3}, {"agelog", 3}}},
        {"activities/Run", {{"result", 0}, {"agelog", 2}}},
        {"activities/BookReading", {{"result_pp/text", 0}, {"agelog", 2}}},
        {"", {{"concert_content", 2}, {"concert_result", 3}, {"concert_result_agelog", 3}}}};
    for (const auto& [file, keys] : given)
        for (const auto& [key, count] : keys) {
            // Without this check a missing key could pass unnoticed, since a loop over no variants
            // tests nothing.
            EXPECT_TRUE(LocalizationProvider::Has({file}, key)) << file << " " << key;
            // Each variant is filled with exactly as many arguments as listed. With 2 of them a
            // third placeholder would stay in the text and its brace would be found; a text that
            // uses fewer is accepted.
            for (const std::string& variant : LocalizationProvider::GetAll({file}, key))
                EXPECT_EQ(StringUtils::Format(variant,
                                              std::vector<StringUtils::Argument>(static_cast<std::size_t>(count), "x"))
                              .find('{'),
                          std::string::npos)
                    << file << ": " << variant;
        }
    EXPECT_EQ(LocalizationProvider::GetAll("go_alone").size(), 1u);
}

} // namespace
