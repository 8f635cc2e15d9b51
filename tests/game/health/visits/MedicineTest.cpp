/*
 * Plays visits to doctors, the school nurse, therapists, healers and rehab, and checks what each
 * one cures, costs and changes. A test makes the patient ill, fixes the draw, taps the entry and
 * answers the popups, then compares text, parameters and money. Several tests repeat a visit on
 * purpose, because its effect depends on the earlier ones, so the order of the rounds and cases
 * matters.
 */
#include "../Patient.h"
#include "game/health/addiction/Drugs.h"
#include "game/health/medicine/AlternativeMedicine.h"
#include "game/health/medicine/Doctor.h"
#include "game/model/parameters/ParameterModifier.h"

using namespace Components;

namespace {

struct Medicine : Patient {
    /// The first sees up to level 2 for 62, the second everything for 87.
    void SeeDoctor(int place) {
        auto& doctors = SettingsProvider::Get<DoctorSettings>().Doctors;
        // The list is replaced so that names and fees are known. Fractions of a fee are dropped,
        // which is why 62.5 is charged as 62 and 87.5 as 87.
        doctors = {{"pike", 62.5f}, {"sato", 87.5f}};
        ASSERT_TRUE(Tap(Nav::Doctor));
        ASSERT_TRUE(Game.Press(place == 0 ? "Dr Pike" : "Dr Sato"));
        Game.Settle();
    }
};

TEST_F(Medicine, TheGoodDoctorCuresWhatTheCheapOneCannotSee) {
    SeeDoctor(0);
    EXPECT_TRUE(Tells("health/Doctor", "diagnosis_pp/healthy"));
    Answer();
    FallIll("cancer");
    SeeDoctor(0);
    EXPECT_TRUE(Tells("health/Doctor", "diagnosis_pp/unsuccesful"));
    Answer();
    // The cancer is still there, but the depression now decides what the first doctor says.
    FallIll("depression");
    SeeDoctor(0);
    EXPECT_TRUE(Tells("health/Doctor", "diagnosis_pp/psycho"));
    Answer();
    SeeDoctor(1);
    Escape();
    // Three visits to the first doctor and one to the second make 186 + 87, which leaves 9727.
    // Escaping from the treatment gives nothing back.
    EXPECT_EQ(Money(), 10000 - 3 * 62 - 87) << "the fee stays spent";

    // The fee goes first, so 499 is left for the cure and is not enough. With 1499 left the cure
    // can be paid, and under 1000 remains.
    SetMoney(MyEntity, 87 + 499);
    SeeDoctor(1);
    Answer();
    EXPECT_TRUE(Tells("", "not_enough_money"));
    Answer();
    SetMoney(MyEntity, 87 + 1499);
    SeeDoctor(1);
    Answer();
    EXPECT_TRUE(Tells("health/Doctor", "healing_pp/succesful"));
    Answer();
    // The cancer is cured and the depression stays, since this doctor does not treat it.
    EXPECT_EQ(IllnessesOf(*Me), Ids{"depression"});
    EXPECT_LT(Money(), 1000);
    EXPECT_TRUE(IsOver());
}

TEST_F(Medicine, ParentsPayWithoutAWordAndThreeThingsAreFound) {
    SetAge(*Me, 10);
    for (const char* id : {"flu", "chickenpox", "asthma", "broken_arm"}) FallIll(id);
    SeeDoctor(1);
    // Four illnesses are present but three are offered. One of them is cured, so three remain.
    EXPECT_EQ(All<DropdownWithTitle>().at(0)->GetDropdownSettings()->DropdownContent.size(), 3u);
    Choose({2});
    Answer();
    Answer();
    EXPECT_EQ(Me->CurrentDiseases.size(), 3u);
    // At the age of 10 neither the fee nor the cure touches my own money.
    EXPECT_EQ(Money(), 10000);
    EXPECT_TRUE(IsOver());
}

TEST_F(Medicine, TheNurseCuresWhatIsCaughtAtSchool) {
    EXPECT_FALSE(Entry(Nav::OccupationNurse));
    // The years are lived through one by one, because school has to begin in the game and not just
    // in the age.
    SetAge(*Me, 0);
    while (Me->AgeInYears() < 7) ASSERT_TRUE(Game.AgeUp());
    AnswerAll();
    // Clears what was caught on the way, so each round starts from known illnesses.
    Diseases::RemoveAll(*Me);
    EXPECT_EQ(Model.GetCurrentNavBlock()->GetPointsOfType(Nav::OccupationNurse).size(), 1u);
    Kind("flu").CuredBySchoolNurse = false;
    for (auto [illness, text] : {std::pair{"", "well"}, {"asthma", "helpless"}, {"flu", "cured"}}) {
        FallIll(illness);
        ASSERT_TRUE(Tap(Nav::OccupationNurse));
        EXPECT_TRUE(Tells("", std::string("school_nurse/") + text));
        Answer();
    }
    // The asthma of the second round is still there in the third, where the nurse cures the flu
    // and leaves it alone.
    EXPECT_EQ(IllnessesOf(*Me), Ids{"asthma"});
}

TEST_F(Medicine, TherapyCuresOnlyTheMindAndTheHardWayMoreOften) {
    FallIll("asthma");
    FallIll("burnout");
    for (int way : {0, 1}) {
        float stress = My(ParameterType::Stress).Value(), money = Money();
        // One draw serves both ways. At 0.6 the gentle way leaves the burnout, takes 3 off the
        // stress and costs 132, and the hard way cures it, adds 3 and costs 462.
        DrawsAre(0.6f);
        ASSERT_TRUE(Tap(Nav::Psychotherapist));
        Answer(way);
        EXPECT_EQ(Has("burnout"), way == 0);
        EXPECT_EQ(My(ParameterType::Stress).Value() - stress, way == 0 ? -3 : 3);
        EXPECT_EQ(money - Money(), way == 0 ? 132 : 462);
        // The diary ends with the illness only when it was cured.
        EXPECT_EQ(LastDiaryLine().ends_with("burnout."), way == 1);
        Answer();
    }
    EXPECT_TRUE(Has("asthma"));
}

TEST_F(Medicine, MeditationFadesAndTheEmergencyRoomHelpsTheWorstMost) {
    // From 50 the stress falls by 6, 4.5, 3 and 1.5, so each meditation helps 1.5 less than the
    // one before. The next step would be 0, and there the fifth visit is turned down.
    for (float stress : {44.f, 39.5f, 36.5f, 35.f}) {
        DrawsAre(1);
        ASSERT_TRUE(Tap(Nav::Meditation));
        Answer();
        Answer();
        EXPECT_FLOAT_EQ(My(ParameterType::Stress).Value(), stress);
    }
    Tap(Nav::Meditation);
    EXPECT_TRUE(Tells("health/Meditation", "toomuch"));
    Answer();

    My(ParameterType::Health).Set(30);
    // The first visit adds 30 to a health of 30, the second adds 15 and the third adds nothing at
    // 75.
    for (float health : {60.f, 75.f, 75.f}) {
        DrawsAre(1);
        ASSERT_TRUE(Tap(Nav::Emergency));
        Answer();
        AnswerAll();
        EXPECT_FLOAT_EQ(My(ParameterType::Health).Value(), health);
    }
}

TEST_F(Medicine, ADrawDecidesEveryAlternativeTreatment) {
    struct Case {
        Nav Entry;
        float Draw;
        const char* Text;
        // Only the direction of the change from 50 is compared: 1 for up, -1 for down and 0 for
        // the same.
        int HealthGoes;
        // The cause of death that the treatment leaves on the patient, in case health runs out
        // later.
        DeathType Mark = DeathType::None;
    };
    // The ranges overlap, and the negative one wins although it stands second. A draw of 0.095
    // still falls under 9 and is negative, 0.105 lies in the wider range alone and is positive,
    // and 0.5 is in neither.
    SettingsProvider::Get<HomeopathySettings>()._rangeEffects = {{{0, 30}, HomeopathyEffects::Positive},
                                                                 {{0, 9}, HomeopathyEffects::Negative}};
    for (Case one : {Case{Nav::Homeopathy, 0.095f, "result/negative", -1, DeathType::Homeopathy},
                     {Nav::Homeopathy, 0.105f, "result/positive", 1},
                     {Nav::Homeopathy, 0.5f, "result/noresult", 0},
                     {Nav::Acupuncturist, 0.1f, "result/negative", -1, DeathType::Acupuncture},
                     {Nav::Chiropractor, 0.95f, "result/very_positive", 1},
                     {Nav::Hirudotherapy, 0.7f, "result/positive", 0},
                     {Nav::Hydrotherapy, 0.7f, "result/neutral", 1},
                     {Nav::WitchDoctor, 0.2f, "takedamage", -1, DeathType::WitchDoctor},
                     {Nav::Hydrotherapy, 0.1f, "result/diarrhea", -1, DeathType::Hydrotherapy},
                     {Nav::WitchDoctor, 0.05f, "fullheal", 0},
                     {Nav::WitchDoctor, 0.99f, "death", 0, DeathType::WitchDoctor}}) {
        SCOPED_TRACE(reflect::NameOf(one.Entry) + " " + one.Text);
        // A fresh component removes the mark of the previous case, and health goes back to 50 for
        // the comparison.
        MyEntity.Put(HealthComponent{});
        My(ParameterType::Health).Set(50);
        float money = Money();
        DrawsAre(one.Draw);
        ASSERT_TRUE(Tap(one.Entry));
        Answer();
        EXPECT_TRUE(Tells("health/" + reflect::NameOf(one.Entry), one.Text));
        // A brace in the text would be a placeholder that nobody filled in.
        EXPECT_EQ(Shown().find('{'), std::string::npos);
        float health = My(ParameterType::Health).Value();
        EXPECT_EQ((health > 50) - (health < 50), one.HealthGoes);
        EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, one.Mark);
        // The deadly draw has to be the last case, since the request to kill stays on the patient.
        EXPECT_EQ(MyEntity.Has<KillRequest>(), one.Draw == 0.99f);
        // The full healing comes after the diarrhea in the list and takes the upset stomach away,
        // so the cases cannot be reordered freely.
        EXPECT_EQ(Has("upset_stomach"), one.Mark == DeathType::Hydrotherapy);
        EXPECT_LT(Money(), money);
        if (!MyEntity.Has<KillRequest>()) AnswerAll();
    }
    EXPECT_EQ(MyEntity.At<ParameterModifierComponent>().ParameterModifiers.back()->Duration, 2);
    EXPECT_EQ(Visits::Today("Hydrotherapy"), 2);
}

TEST_F(Medicine, ADoseOpensRehabAndOnlyTheClinicCuresEverything) {
    SetAge(*Me, 17);
    EXPECT_FALSE(Tap(Nav::UseDrugs));
    SetAge(*Me, 30);
    // The first round has no money. Rehab is still closed at the start of the second, so a dose
    // that was not paid for is no dose, though the visit is counted.
    for (float money : {0.f, 100000.f}) {
        EXPECT_FALSE(Tap(Nav::RehabActivity));
        SetMoney(MyEntity, money);
        ASSERT_TRUE(Tap(Nav::UseDrugs));
        Choose({0, 2});
        Answer();
        Answer();
        AnswerAll();
    }
    EXPECT_EQ(Visits::Today("UseDrugs"), 2) << "also the one that I could not pay";
    EXPECT_TRUE(FloatRange(80, 120).Contains(100000 - Money()));
    EXPECT_FALSE(Tap(Nav::AlcoholicClub));

    // Gives an addiction to alcohol next to the drugs already taken, so that the cases can tell
    // which of the two a treatment cures.
    MyEntity.Put(AlcoholAddictionComponent{8, true});
    struct Case {
        Nav Entry;
        int Button;
        float Draw, Price;
        bool Sober, Clean;
    };
    // The cases share one patient and build on each other. Rehab fails at 0.6 for 6000 and works
    // at the same draw for 30000, and the club cures the drinking at 0.02 but leaves the drugs.
    // Sober therefore stays true in the last case, where Clean joins it.
    for (Case one : {Case{Nav::Hypnotherapy, 1, 0.2f, 900, false, false},
                     {Nav::RehabActivity, 0, 0.6f, 6000, false, false},
                     {Nav::AlcoholicClub, 1, 0.9f, 0, false, false},
                     {Nav::AlcoholicClub, 1, 0.2f, 0, false, false}, // would have done the first time
                     {Nav::AlcoholicClub, 1, 0.02f, 0, true, false},
                     {Nav::RehabActivity, 1, 0.6f, 30000, true, true}}) {
        float money = Money(), happiness = My(ParameterType::Happiness).Value();
        DrawsAre(one.Draw);
        ASSERT_TRUE(Tap(one.Entry));
        Answer(one.Button);
        Answer();
        EXPECT_NEAR(money - Money(), one.Price, 0.1);
        // Hypnotherapy is the one treatment here that costs happiness.
        EXPECT_EQ(My(ParameterType::Happiness).Value() < happiness, one.Entry == Nav::Hypnotherapy);
        EXPECT_EQ(!MyEntity.At<AlcoholAddictionComponent>().HasAddiction, one.Sober);
        EXPECT_EQ(MyEntity.At<DrugAddictionComponent>().AddictionProgress == 0, one.Clean);
        EXPECT_TRUE(IsOver());
    }
}

} // namespace
