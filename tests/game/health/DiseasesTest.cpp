/*
 * Puts a patient through illnesses and addictions, and checks what they do to health, death,
 * school and the diary. A test first bends the settings until chance plays no part, with equal
 * ends for a range or a chance of 100 and more, then infects or sends a request and lets the game
 * settle or a year pass. Settings describe a kind of illness, while each case has its own object
 * with its own counters; several tests check that the two stay apart. Deaths are told apart by
 * `DeathType`.
 */
#include "Patient.h"
#include "game/health/DeathSystem.h"
#include "game/health/addiction/Addictions.h"
#include "game/health/addiction/Drugs.h"

using namespace Components;

namespace {

struct Illness : Patient {};

TEST_F(Illness, StrikesEverybodyOnceAndEachCaseAnew) {
    Diseases::Infect(MyEntity, "flu");
    Game.Settle();
    EXPECT_TRUE(Tells("", "disease_get_text"));
    EXPECT_NE(LastDiaryLine().find("the flu"), std::string::npos);
    AnswerAll();
    // The flu takes 8 points, from 50 to 42. The cure returns half, 4, which makes 46, and a new
    // case takes the full 8 again, down to 38.
    EXPECT_FLOAT_EQ(My(ParameterType::Health).Value(), 42);
    auto first = FallIll("flu");
    EXPECT_FLOAT_EQ(My(ParameterType::Health).Value(), 42) << "what I have I do not catch";

    Diseases::Cure(MyEntity, {first});
    Game.Settle();
    EXPECT_EQ(IllnessesOf(*Me), Ids{});
    EXPECT_FLOAT_EQ(My(ParameterType::Health).Value(), 46) << "half comes back";
    MyEntity.Put(DiseaseRequest{first});
    AnswerAll();
    // The request carries the cured object, yet the patient must get a new one: the old case has
    // already struck and would do no more harm.
    EXPECT_NE(Me->CurrentDiseases.at(0), first);
    EXPECT_FLOAT_EQ(My(ParameterType::Health).Value(), 38);
    EXPECT_FALSE(Kind("flu").EffectsList[0].used);
}

TEST_F(Illness, ThatIsDeadlyGrowsAndRunsOut) {
    Kind("cancer").YearsToDeath = {3, 3};
    auto cancer = FallIll("cancer");
    ASSERT_TRUE(Game.AgeUp() && Game.AgeUp());
    // Three years less two leaves one, and the third birthday below brings the end.
    EXPECT_EQ(cancer->YearsToDeathSkipped, 1);
    EXPECT_EQ(cancer->DeathChanceGrowth, 2);
    EXPECT_GE(Diseases::DeathChanceFromDisease(*Me), 5);
    // The case has grown by 2 on top of the base of 3, hence at least 5 above. The base in the
    // settings must stay 3, or later patients would start with a worse illness.
    EXPECT_EQ(Kind("cancer").DeathChance, 3);
    EXPECT_FALSE(MyEntity.Has<KillRequest>());
    Game.AgeUp();
    EXPECT_TRUE(MyEntity.Has<KillRequest>());
    EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, DeathType::Disease);
}

TEST_F(Illness, AddsToTheChanceOfDeathAtEveryAge) {
    SetAge(*Me, 3);
    Kind("asthma").DeathChance = 100;
    FallIll("asthma");
    ASSERT_TRUE(Game.AgeUp());
    // Even a chance of 100 gives way to `ZeroDeathChance`. Once that is off, the next year kills,
    // and the death counts as random although the illness raised the chance.
    EXPECT_FALSE(MyEntity.Has<KillRequest>());
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = false;
    Game.AgeUp();
    EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, DeathType::Random);
}

TEST_F(Illness, ThatReturnsSaysSo) {
    Kind("asthma").ChanceGetDiseaseAgain = 100;
    auto asthma = FallIll("asthma");
    FallIll("flu");
    MyEntity.Put(HealingRequest{asthma});
    Game.Settle();
    EXPECT_TRUE(Tells("", "disease_back_text"));
    // Asthma was caught first but now stands last, which shows that it was really healed and then
    // came back.
    EXPECT_EQ(IllnessesOf(*Me), (Ids{"flu", "asthma"}));
}

TEST_F(Illness, CostsNoPupilTheirSchool) {
    // The years are lived one by one from birth, so the school is the one that the game itself
    // assigned.
    SetAge(*Me, 0);
    while (Me->AgeInYears() < 7) ASSERT_TRUE(Game.AgeUp());
    auto school = Me->CurrentOccupation;
    ASSERT_TRUE(school);
    Kind("burnout").ChanceBeFired = 100;
    FallIll("burnout");
    ASSERT_TRUE(Game.AgeUp());
    EXPECT_EQ(Me->CurrentOccupation, school);
}

TEST_F(Illness, AndAddictionsOfAdultsPassMinorsBy) {
    for (int age : {17, 18}) {
        Npc& npc = *Parents[0].At<NpcComponent>().Npc;
        SetAge(*Me, age);
        SetAge(npc, age);
        Diseases::Infect(Parents[0], "chlamydia");
        Diseases::Infect(MyEntity, "chlamydia");
        MyEntity.Put(UseDrugs{DrugsSettings::Get().GetDrugForType(DrugType::Marijuana), 0});
        Model.Send(NightAlcoholRequest{Me->Id});
        Model.Send(NightSexRequest{Me->Id});
        AnswerAll();
        bool adult = age == 18;
        EXPECT_EQ(Has("chlamydia"), adult);
        // `adult` turns into 0 or 1 here and below, so one line states both the case of 17 and
        // that of 18.
        EXPECT_EQ(npc.CurrentDiseases.size(), adult);
        EXPECT_EQ(MyEntity.At<DrugAddictionComponent>().AddictionProgress, adult ? 6 : 0);
        EXPECT_EQ(MyEntity.At<AlcoholAddictionComponent>().AddictionLevel, adult);
        EXPECT_EQ(MyEntity.At<SexualAddictionComponent>().AddictionLevel, adult);
        // Requests about a minor must be used up too. Left lying, they would strike in the round
        // for 18.
        EXPECT_FALSE(Model.GetFirst<NightAlcoholRequest>() || MyEntity.Has<DiseaseFromSettingRequest>());
    }
}

struct Addiction : Patient {};

TEST_F(Addiction, ClimbsWithEachNightAndOutlastsDryYears) {
    SettingsProvider::Get<AddictionSettings>()._addictionLevels = {{1, -1}, {2, 0}, {3, 0}, {4, 0}, {8, 101}};
    // Returns a copy of the component as it is now, so it is called again after each change.
    auto state = [&] { return MyEntity.At<AlcoholAddictionComponent>(); };
    // Seven nights stay below the step at 8. Two more make nine, and there the chance of 101
    // leaves no way out.
    for (int night = 0; night < 7; ++night) Model.Send(NightAlcoholRequest{Me->Id});
    Game.Settle();
    EXPECT_FALSE(state().HasAddiction);
    for (int night = 0; night < 2; ++night) Model.Send(NightAlcoholRequest{Me->Id});
    Game.Settle();
    EXPECT_TRUE(Tells("", "alcohol_addiction_content"));
    EXPECT_GE(My(ParameterType::Stress).Value(), 56);
    EXPECT_EQ(Model.GetTracker()->EventsOf(LifeEventType::NightAlcohol).size(), 9u);
    // Dry years lower the level from 9 to 8, 5 and 3. The addiction remains even far below the
    // step at which it began.
    for (float level : {8.f, 5.f, 3.f}) {
        ASSERT_TRUE(Game.AgeUp());
        EXPECT_EQ(state().AddictionLevel, level);
    }
    EXPECT_TRUE(state().HasAddiction);
}

TEST_F(Addiction, ToDrugsHurtsEveryYearFromAHundred) {
    SettingsProvider::Get<AddictionsSettings>()._drugAddictionParameter = {{ParameterType::Health, {-30, -30}}};
    for (float progress : {99.9f, 100.f}) {
        MyEntity.Put(DrugAddictionComponent{progress});
        ASSERT_TRUE(Game.AgeUp());
        // Both sides are truth values: health must fall below 40 at exactly 100 and must not at
        // 99.9.
        EXPECT_EQ(My(ParameterType::Health).Value() < 40, progress == 100);
    }
}

TEST_F(Addiction, OnlyABadTripKillsTheHealthy) {
    // The chances are looked up by dose, and 101 beats any roll of a percentage. Dose 3 lies past
    // the end of the three entries and must count as no bad trip. The deadly dose 2 comes last,
    // because the patient is needed alive for the others.
    Drug drug{.BadTripDeathChance = 101, .BadTripChance = {0, 0, 101}};
    for (int dose : {0, 3, 2}) {
        MyEntity.Put(UseDrugs{drug, dose});
        Game.Settle();
        EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, dose == 2 ? DeathType::Drug : DeathType::None);
        if (dose != 2) AnswerAll();
    }
}

TEST_F(Addiction, ADoseKillsWhomItTakesTheLastHealth) {
    // No bad trip is set up here: the loss of 100 health alone has to kill, and the drug must be
    // named as the cause.
    MyEntity.Put(UseDrugs{Drug{.DefaultParameters = {.Health = {-100, -100}}}, 0});
    Game.Settle();
    EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, DeathType::Drug);
}

} // namespace
