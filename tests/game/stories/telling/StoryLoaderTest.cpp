/*
 * Loads small JSON tales and checks both what the loader refuses and what it makes of the rest.
 * Tale builds one story from an id, its condition keys, a result and a question text, and FilesOf
 * lays the stories out as files. LoadStories then returns Packs of Headers and Bodies together
 * with a list of Mistakes. Where the audience matters, the packs go on into a StoryIndex, which is
 * asked by gender, sexuality, age and category. The expected file names and line numbers depend on
 * the order in which the tales are passed.
 */
#include "Teller.h"

namespace {

// A place that has to stay empty: the character may have nobody in any of these three ties. The
// loader refuses a tale that brings a new SignificantOther without such a guard, as the "a new
// partner needs" case shows.
const std::string NoPartner = R"({"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]})";

TEST(StoryLoader, TheGamesOwnPacksHaveNoMistakeInAnyLanguage) {
    engine::Runtime fresh;
    // Comparing with an empty list, instead of checking the size, prints the mistakes themselves
    // when a pack fails.
    for (const Locale& locale : LocalizationProvider::AvailableLocales())
        EXPECT_EQ(LoadStories(StoryFile::Of(locale.Code)).Mistakes, std::vector<std::string>());
}

TEST(StoryLoader, AMistakeNamesItsPlaceAndCostsOnlyItsStory) {
    engine::Runtime fresh;
    // Keys are the conditions of the bad tale, Result is what its answer brings, Text is its
    // question, and Told is a piece of the message that must come back.
    struct Case {
        std::string Keys, Result, Text, Told;
    };
    // Each row breaks a single rule and is otherwise valid, because the loop accepts exactly one
    // mistake per row. Limits are missed by the smallest step where possible: 221 letters against
    // 220 allowed, or an age from 17 for a flag that may not come before 18.
    const Case cases[] = {
        {R"("colour": 3)", "", "?", "unknown field \"colour\""},
        {R"("category": "PrisonGangs")", "", "?", "category cannot be"},
        {R"("category": "Gangs")", "", "?", "needs \"gang\""},
        {R"("me": {"work": "Retirement"})", "", "?", "work cannot be"},
        {R"("me": {"has": {"Karma": [-200, 0]}})", "", "?", "within its scale"},
        {R"("me": {"age": [9, 5]})", "", "?", "[youngest, oldest]"},
        {R"("npcs": [{"gender": "Else"}])", "", "?", "gender cannot be"},
        {R"("npcs": [{"has": {"Wealth": [0, 5]}}])", "", "?", "\"Wealth\" does not work"},
        {R"("npcs": [{"absent": true}, {}])", "", "?", "absent places to the end"},
        {R"("npcs": [{"known": "nobody"}])", "", "?", "no story brings"},
        {R"("npcs": [{}])", "", "Hello, %Name:2%.", "a place that is not there"},
        {R"("npcs": [{}])", "", "%Name:1%'s%Name:0%", "unseparated"},
        {R"("npcs": [{}])", "", "%G:1:old man:lady%", "single words"},
        {"", "", "Up 5% today", "stray %"},
        {"", "", std::string(221, 'a'), "cut it to 220"},
        {"", R"("npcs": [{}])", "?", "more NpcsChanges"},
        {"", R"("me": {"Sympathy": 1})", "?", "\"Sympathy\" does not work"},
        {"", R"("me": {"Standing": 1})", "?", "\"Standing\" does not work"},
        {"", R"("me": {"flag": "AddAFriend"})", "?", "only for others"},
        {R"("me": {"age": [17, 30]})", R"("me": {"flag": "DropOut"})", "?", "before 18"},
        {"", R"("me": {"flag": "LoseTheChosenAsset"})", "?", "needs \"car\" or \"home\""},
        {R"("npcs": [{"is": "Sibling"}])", R"("npcs": [{"flag": "Sex"}])", "?", "never for kin"},
        {"", R"("new": [{"is": "SignificantOther"}])", "?", "a new partner needs"},
        {"", R"("new": [{"is": "Crush"}])", "?", "in no list"},
        {R"("me": {"work": "PartTimeJob"})", R"("new": [{"role": "Colleague"}])", "?", "part-time job colleague"},
        {R"("category": "Love", "me": {"age": [14, 17]})", "", "?", "under 18"},
    };
    for (const Case& wrong : cases) {
        auto loaded = LoadStories(FilesOf({Tale("good", ""), Tale("bad", wrong.Keys, wrong.Result, wrong.Text)}));
        // Has to stop the test on failure, since Mistakes[0] is read right after it.
        ASSERT_EQ(loaded.Mistakes.size(), 1u) << wrong.Told;
        EXPECT_TRUE(loaded.Mistakes[0].starts_with("years.json:2: bad: ")) << loaded.Mistakes[0];
        EXPECT_NE(loaded.Mistakes[0].find(wrong.Told), std::string::npos) << loaded.Mistakes[0];
        // One header is left, the good one: a mistake drops its own story and leaves its neighbour
        // alone.
        EXPECT_EQ(loaded.Packs.at(0).Headers.size(), 1u) << wrong.Told;
    }
    // The second tale has a theme and so lands in themes.json. Ids must be unique across files,
    // not just within one.
    auto files = FilesOf({Tale("twice", ""), Tale("twice", R"("theme": "Gym")")});
    files.push_back({"torn.json", StoryType::AgePlus, "{\"stories\": [\n{"});
    auto loaded = LoadStories(files);
    ASSERT_EQ(loaded.Mistakes.size(), 2u);
    EXPECT_EQ(loaded.Mistakes[0], "themes.json:1: twice: this id is taken in years.json");
    EXPECT_TRUE(loaded.Mistakes[1].starts_with("torn.json:2"));
}

TEST(StoryLoader, AddsWhatCostsImplyAndNormalisesForOthers) {
    engine::Runtime fresh;
    // Health changes weigh 1.1 times as much for this character, which the implied condition below
    // has to take into account.
    SettingsProvider::Get<CommonSettings>().CharacterParametersMultiplier = {{ParameterType::Health, 1.1f}};
    auto loaded = LoadStories(FilesOf({Tale("dear", R"("npcs": [{"is": "Parent", "has": {"Kindness": [0, 25]}}])",
                                            R"("me": {"Money": -80, "Health": -10}, "npcs": [{"Relationship": 5}])"),
                                       Tale("fatal", "", R"("me": {"Health": -100})")}));
    const StoriesPack& pack = loaded.Packs.at(0);
    const auto& dear = pack.Headers[0]->CharacterConditionsSettings;
    // Losing 80 money implies owning at least 80, although the tale states no such condition.
    EXPECT_EQ(dear.CustomParametersCheckSettings.at(0).ParameterValueRange.Min, 80);
    // The loss of 10 is multiplied by 1.1 and becomes 11, so 12 is the least health that still
    // leaves one point.
    EXPECT_EQ(dear.ParametersCheckSettings.at(0).ParameterValueRange.Min, 12) << "10 feels like 11";
    // Conditions on others are stored as shares of the parameter's scale. Kindness runs from -50
    // to 50, so 0 becomes (0 + 50) / 100 = 0.5 and 25 becomes 0.75.
    EXPECT_NE(pack.Headers[0]->ToStringForLog().find("\n\n<b>Npc [0] conditions:</b>\nUnexistence required: False\n"
                                                     "Relative relationship: Parent\nKindness: [0.5, 0.75]\n"),
              std::string::npos);
    // The result keeps the figures as written: Health stays -10 here, since the multiplier went
    // into the condition alone.
    EXPECT_EQ(pack.Bodies.at("dear")->Answers[0].Result.ToStringForLog(),
              "<b>Character changes:</b>\nHealth: -10\nMoney: -80\n\n<b>NPC [0] changes:</b>\nRelationship: 5\n");
    // A loss of 100 health is meant to kill, so no minimum is implied. With one, the story could
    // not reach anybody it is for.
    EXPECT_TRUE(pack.Headers[1]->CharacterConditionsSettings.ParametersCheckSettings.empty());
}

TEST(StoryLoader, MakesACopyForEverybodyWhomAPartnerHasToFit) {
    engine::Runtime fresh;
    // "Fits" depends on who is asking, so this one tale has to turn into several variants, each
    // with a fixed gender for the partner.
    StoryIndex index(LoadStories(FilesOf({Tale("met", R"("npcs": [)" + NoPartner + "]",
                                               R"("new": [{"is": "SignificantOther", "gender": "Fits"}])")}))
                         .Packs);
    auto partnerOf = [&](Genders gender, Sexuality sexuality) {
        StoryHeaders found = index.Containers()[0].GetHeaders(gender, sexuality, 30, std::nullopt);
        // The variants must exclude each other: whoever asks finds one of them, not two and not
        // none.
        EXPECT_EQ(found.size(), 1u);
        // The tale does not call itself adult; bringing a partner makes it so.
        EXPECT_TRUE(found.at(0)->Adult);
        auto wanted = index.LoadStoryBody(*found[0])->Answers[0].Result.NpcsGenerationSettings.at(0).GenderType;
        // The wanted gender is stored either as "same as mine" or as a fixed one. In the second
        // case it must be set, or value() throws.
        return wanted.RelativeGender == RelativeGenderType::Same ? gender : wanted.Gender.value();
    };
    EXPECT_EQ(partnerOf(Genders::Male, Sexuality::Straight), Genders::Female);
    EXPECT_EQ(partnerOf(Genders::Female, Sexuality::Straight), Genders::Male);
    EXPECT_EQ(partnerOf(Genders::Female, Sexuality::Homosexual), Genders::Female);
    // A bisexual character also gets a single variant, here the one with a partner of the same
    // gender.
    EXPECT_EQ(partnerOf(Genders::Male, Sexuality::Bisexual), Genders::Male);
}

TEST(StoryLoader, LaysAnotherLanguageOverTheEnglishRules) {
    engine::Runtime fresh;
    auto files = FilesOf({Tale("one", "", R"("me": {"Karma": 2})"), Tale("two", "")});
    // The translation holds ids and texts and no conditions or results; those have to come from
    // the English tales with the same ids.
    files.push_back({"es.json", StoryType::AgePlus,
                     R"({"stories": [{"id": "one", "text": "¿Y bien?", "answers": [{"text": "Bueno."}]},
                                     {"id": "two", "text": "¿%Name:1%?"}]})",
                     true});
    auto loaded = LoadStories(files);
    const StoryBody& one = *loaded.Packs.at(0).Bodies.at("one");
    // The Spanish file translates the first answer only, so the second one keeps its English
    // "Pity."
    EXPECT_EQ(one.Text + one.Answers[0].Text + one.Answers[1].Text, "¿Y bien?Bueno.Pity.");
    EXPECT_EQ(one.Answers[0].Result.CharacterChanges.RegularParametersChanges.size(), 1u);
    // The Spanish text names place 1, but this tale has no people. That translation is dropped
    // with one mistake and the English question stays.
    EXPECT_EQ(loaded.Packs[0].Bodies.at("two")->Text, "Well?");
    EXPECT_EQ(loaded.Mistakes.size(), 1u);
}

TEST(StoryLoader, AcceptsNoFlagThatWouldDoNothing) {
    engine::Runtime fresh;
    const StorySubjects& subjects = StorySubjects::Known();
    // The tale has one person, so that a change under "npcs" has a place to act on. Other mistakes
    // are ignored; only a message with "only for" counts as a refusal of the flag.
    auto isRefused = [](const std::string& result) {
        const auto mistakes = LoadStories(FilesOf({Tale("tale", R"("npcs": [{}])", result)})).Mistakes;
        return std::ranges::any_of(mistakes, [](const auto& told) { return told.find("only for") != told.npos; });
    };
    for (auto flag : reflect::ValuesOf<StoryResultPersonFlagChange>()) {
        if (flag == StoryResultPersonFlagChange::None) continue;
        const std::string change = R"({"flag": ")" + reflect::NameOf(flag) + "\"}";
        // A flag must either be listed as working on the character or be refused there. A new enum
        // value that is in no list and is not refused fails here, and the next check does the same
        // for others.
        EXPECT_TRUE(subjects.OnCharacter.contains(flag) || isRefused("\"me\": " + change)) << change;
        EXPECT_TRUE(subjects.OnNpc.contains(flag) || isRefused("\"npcs\": [" + change + "]")) << change;
    }
    // Crimes have no refusal to fall back on, so the list must hold every value except None.
    for (auto flag : reflect::ValuesOf<StoryResultPersonCrimeFlagChange>())
        EXPECT_EQ(subjects.Crimes.contains(flag), flag != StoryResultPersonCrimeFlagChange::None)
            << reflect::NameOf(flag);
}

TEST(StoryIndex, GivesEveryStoryOfAnAgeOnce) {
    engine::Runtime fresh;
    // The two age ranges of "c" overlap at 21 and 22, which would give the story twice if the
    // ranges were simply added up.
    StoryIndex index(
        LoadStories(FilesOf({Tale("a", R"("me": {"age": [18, 30]})"), Tale("b", R"("me": {"age": [20, 25]})"),
                             Tale("c", R"("me": {"age": [[10, 22], [21, 60]], "gender": "Female"})"),
                             Tale("d", R"("category": "Friends")")}))
            .Packs);
    // Tales without a category are found under Family, hence the default. Passing nullopt searches
    // all categories.
    auto ids = [&](Genders gender, int age, std::optional<StoryCategory> category = StoryCategory::Family) {
        std::string all;
        for (auto* story : index.Containers()[0].GetHeaders(gender, Sexuality::Straight, age, category))
            all += story->StoryId;
        return all;
    };
    // At 21 both ranges of "c" apply, yet its letter appears once.
    EXPECT_EQ(ids(Genders::Female, 21), "abc");
    // The upper end of an age range is included: "a" ends at 30 and is still found at 30.
    EXPECT_EQ(ids(Genders::Male, 30), "a");
    EXPECT_EQ(ids(Genders::Male, 31), "");
    // "c" reaches to 60 and "d" has no age limit, so both are left at 31 once the category is
    // open.
    EXPECT_EQ(ids(Genders::Female, 31, std::nullopt), "cd");
}

} // namespace
