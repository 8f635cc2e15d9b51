/*
 * Runs single game systems on a small world with one character and reads the outcome from its
 * diary, its parameters and the tracker. A test that needs systems calls Start first, which wires
 * them up and puts the character into the world, and then lets time pass with Year. Tests of the
 * diary's own text write to it directly and need neither.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct DiaryTest : testing::Test {
    engine::Runtime Fresh;
    std::shared_ptr<WorldDateModule> Clock = std::make_shared<WorldDateModule>();
    std::shared_ptr<::Tracker> Tracker = std::make_shared<::Tracker>();
    // Born on the zero date, so a date in the diary is also the age.
    std::shared_ptr<::Character> Character = std::make_shared<::Character>("me", WorldDate(), nullptr, nullptr, 0);
    ecs::World World;
    // Built on World, so it has to be declared after it.
    ecs::Group Systems{World};

    // Each name must be known to the catalog, since the factory found is called at once. The
    // systems run in the order given.
    void Start(std::initializer_list<const char*> systems) {
        Systems.Inject(Clock);
        Systems.Inject(Tracker);
        for (const char* name : systems) Systems.Add((*ecs::Catalog::Instance().FindSystem(name))(), name);
        // Added behind the systems, so that all of them can see the year's event before it is
        // removed.
        Systems.RemoveHere<NextWorldDateIteration>();
        Systems.Init();
        ecs::Entity entity = World.Post(CharacterComponent{"w", Character});
        entity.Put(PersonComponent{"w", Character});
        entity.Put(ParametersComponent{Character});
    }
    void Year() {
        World.Post(NextWorldDateIteration{});
        Systems.Run();
    }
    // Returns the parameter that the set holds. A set keeps the first one of a type, so adding a
    // type twice gives back the old one.
    Parameter& Add(ParameterType type, float value) {
        Character->Parameters->Add(type, std::make_shared<Parameter>(value, 0.f, 100.f));
        return *Character->Parameters->Get(type);
    }
    // Takes the position of a date in the log, not the date itself; it must exist. The lines come
    // in the order they are stored, whatever their priority.
    std::string Lines(std::size_t date = 0) {
        std::string all;
        for (const Record& record : std::next(Character->AgeLog.Log().begin(), std::ptrdiff_t(date))->second.Records)
            all += record.Text + " ";
        return all;
    }
};

TEST_F(DiaryTest, ABlockIsHeadedByTheAge) {
    AgeLog& diary = Character->AgeLog;
    // 186 months are 15 years and 6 months, and both lines of that date share one heading. 192
    // months are 16 full years, so the months are left out.
    diary.AddRecord(WorldDate::FromMonths(186), {"one"});
    diary.AddRecord(WorldDate::FromMonths(186), {"two"});
    diary.AddRecord(WorldDate::FromMonths(192), {"three"});
    EXPECT_EQ(diary.GenerateRecordString(*Character, 0), "\n\n<size=48>AGE: 15 years 6 months</size>\none\ntwo");
    EXPECT_EQ(diary.GenerateRecordString(*Character, 1), "\n\n<size=48>AGE: 16 years</size>\nthree");
    EXPECT_EQ(diary.AsString(*Character),
              diary.GenerateRecordString(*Character, 0) + diary.GenerateRecordString(*Character, 1));
    // An empty line is kept as the last record but opens no third date here.
    diary.AddRecord("");
    EXPECT_EQ(diary.LastRecord().Text, "");
    EXPECT_EQ(diary.Log().Count(), 2u);
}

TEST_F(DiaryTest, PriorityOrdersTheLinesOfADate) {
    AgeLog& diary = Character->AgeLog;
    for (auto [text, priority] :
         std::initializer_list<std::pair<const char*, int>>{{"a", 100}, {"b", 100}, {"low", 99}})
        diary.AddRecord({}, {text, priority});
    EXPECT_EQ(Lines(), "a b low ");
    // Without a given priority "c" ranks above 100. One text runs from the highest priority down,
    // the other from the lowest up, and in both "a" stays before "b" because equal lines keep the
    // order of writing.
    diary.AddRecord({}, {"c"});
    EXPECT_TRUE(diary.GenerateRecordString(*Character, 0).ends_with("c\na\nb\nlow"));
    EXPECT_TRUE(diary.AsString(*Character).ends_with("low\na\nb\nc"));

    // diary is a reference to this same log, so the checks below read the restored one. Priorities
    // must be saved for the order to hold.
    Character->AgeLog = AgeLog(diary.GetAgeLogSaveData());
    EXPECT_TRUE(diary.GenerateRecordString(*Character, 0).ends_with("c\na\nb\nlow"));
    EXPECT_EQ(Character->AgeLog.LastRecord().Text, "c");
}

TEST_F(DiaryTest, EveryYearOfALifeHasALine) {
    Start({"WorldCycle", "RandomLog"});
    for (int age = 1; age <= 95; ++age) Year();
    EXPECT_EQ(Character->AgeLog.Log().Count(), 95u);
    EXPECT_TRUE(LocalizationProvider::Missed().empty());
    EXPECT_EQ(TrackerUtils::GetGroupedTracksData(*Tracker, LifeEventType::YearLived).size(), 95u);
    // Together with the one that Year posts, two events wait in the same run, yet the date goes
    // from 95 to 96 only.
    World.Post(NextWorldDateIteration{});
    Year();
    EXPECT_EQ(WorldDateModule::CurrentDate().TotalYears(), 96) << "two tellings of a year are one year";
}

TEST_F(DiaryTest, TheCharacterDriftsWithTheYears) {
    Start({"WorldCycle", "CharacterHappiness", "CharacterSmarts", "CharacterLooks"});
    Parameter &happiness = Add(ParameterType::Happiness, 50), &stress = Add(ParameterType::Stress, 99.5f),
              &smarts = Add(ParameterType::Smarts, 50), &looks = Add(ParameterType::Looks, 50);
    WorldDateModule::SetCurrentDate(WorldDate::FromYears(30));
    Character->BirthDate = {};
    // Setting the same value still counts as a change and dates it to year 30, from where the
    // neglect is counted. Doing this before the date is set would start it too early.
    smarts.Set(50), looks.Set(50);
    Year();
    EXPECT_GE(happiness.Value(), 51);
    EXPECT_LE(happiness.Value(), 55);
    EXPECT_EQ(looks.Value(), 50);
    // At 99.5 stress happiness still rose by 1 to 5; at a full 100 it loses 10 in the year.
    stress.Set(100);
    happiness.Set(50);
    Year();
    EXPECT_EQ(happiness.Value(), 40);
    Year();
    EXPECT_LE(looks.Value(), 49) << "neglected for three years";
    // Year 34 leaves smarts alone, and year 35, five years after the last change, touches them.
    Year();
    EXPECT_EQ(smarts.LastChange.TotalYears(), 30);
    Year();
    EXPECT_EQ(smarts.LastChange.TotalYears(), 35);
}

TEST_F(DiaryTest, AModifierRunsItsCourse) {
    Start({"ModifierSystem"});
    Parameter& health = Add(ParameterType::Health, 50);
    auto& modifiers = World.FilterOf({ecs::IdOf<CharacterComponent>()}, {})->First().Put(ParameterModifierComponent{});
    // "a" takes 5 health in each of two years: 50, 45, 40. "b" lasts one year, and the empty
    // modifier is gone after the first year too. A run without a year's event counts nothing, and
    // the third year changes nothing more.
    modifiers.Add(std::make_shared<ParameterModifier>(ParameterModifier{2, {{ParameterType::Health, -5}}, "a"}));
    modifiers.Add(std::make_shared<ParameterModifier>(ParameterModifier{1, {{ParameterType::Karma, 5}}, "b"}));
    modifiers.Add(std::make_shared<ParameterModifier>());
    Systems.Run();
    EXPECT_EQ(modifiers.ParameterModifiers.size(), 3u);
    Year();
    ASSERT_EQ(modifiers.ParameterModifiers.size(), 1u) << "a parameter that the owner lacks still counts the year";
    Year();
    Year();
    EXPECT_EQ(health.Value(), 40);
    EXPECT_TRUE(modifiers.ParameterModifiers.empty());
}

TEST(DiaryOrder, IsThatInWhichItHappenedAlsoAfterALoad) {
    engine::Runtime fresh;
    AgeLog log;
    for (const Record& record : {Record{"summer"}, {"diploma", 99}, {"job"}, {"flat"}}) log.AddRecord({}, record);
    // The lower priority of "diploma" must not move it in the stored log, neither in the live
    // diary nor in one rebuilt from its save data.
    for (const AgeLog& diary : {log, AgeLog(log.GetAgeLogSaveData())}) {
        std::string year;
        for (const Record& record : diary.Log().Last().second.Records) year += record.Text + " ";
        EXPECT_EQ(year, "summer diploma job flat ");
    }
}

} // namespace
