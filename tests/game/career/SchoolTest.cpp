/*
 * Plays a life from childhood through school and into higher education. LiveUntil lets the years
 * pass and clears the popups, after which the tests look at the school, the people around the
 * character and the skills. HigherEducationTest starts at eighteen with a diploma and a filled
 * wallet; there Apply only asks for a place, and the buttons pressed in the popups decide whether
 * it is taken and who pays. Fees are checked through the wallet, the list of payments and the
 * finances popup.
 */
#include "engine/Random.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/school/EducationEvents.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/economy/FinancesEvents.h"
#include "game/economy/Payments.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/InfoFrameView.h"
#include "game/ui/screens/ScreenUtils.h"
#include "support/PlayedLife.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct SchoolTest : PlayedLife {
    SchoolTest() : PlayedLife(7) {}

    // Lives year by year up to this age. At an age already reached no year passes, but popups are
    // still closed.
    void LiveUntil(int age) {
        while (Me->AgeInYears() < age) {
            // Restored before each year, so that failing health does not end the life before the
            // age is reached.
            Me->Parameters->Get(ParameterType::Health)->Set(100);
            ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
        }
        Game.Pass(1);
        // At most five popups are closed, so one that keeps coming back cannot hold the test
        // forever.
        for (int i = 0; i < 5 && PopupViewManager::Instance().HasOpened(); ++i) {
            EventSystem::Send<Messages::Popup_Close>();
            Game.Pass(1);
        }
    }
    // Null when the character has no occupation or one that is not education.
    std::shared_ptr<EducationService> School() const {
        return std::dynamic_pointer_cast<EducationService>(Me->CurrentOccupation);
    }
    template<class Role> std::size_t Count() const { return Model.GetEntities<Role>().size(); }
    std::size_t Classmates() const {
        std::size_t count = 0;
        for (ecs::Entity npc : Model.GetNpcEntities()) count += npc.At<NpcComponent>().Npc->IsClassmate(*Me);
        return count;
    }
};

TEST_F(SchoolTest, TakesAChildFromFiveToEighteen) {
    LiveUntil(4);
    EXPECT_FALSE(School());
    struct Stage {
        int Age;
        EducationType Type;
    };
    // The first and last age of each school: primary from 5 to 10, middle from 11 to 13, high from
    // 14 to 17.
    for (Stage stage : {Stage{5, EducationType::PrimarySchool}, Stage{10, EducationType::PrimarySchool},
                        Stage{11, EducationType::MiddleSchool}, Stage{13, EducationType::MiddleSchool},
                        Stage{14, EducationType::HighSchool}, Stage{17, EducationType::HighSchool}}) {
        LiveUntil(stage.Age);
        ASSERT_TRUE(School()) << "at " << stage.Age;
        EXPECT_EQ(School()->Type, stage.Type) << "at " << stage.Age;
        // At 11 primary school has just ended, so its farewell must be in the log.
        if (stage.Age == 11) {
            const auto& farewells = LocalizationProvider::GetAll({}, "occupation_end_diary_entry/primary");
            EXPECT_TRUE(std::ranges::any_of(farewells, [&](const std::string& line) {
                // The log holds the line with {0} already filled in, so the search uses what
                // follows the placeholder, whose three characters are skipped.
                return Me->AgeLog.AsString(*Me).find(line.substr(line.find("{0}") + 3)) != std::string::npos;
            })) << "a farewell without a mark";
        }
        EXPECT_GE(Classmates(), 9);
        // Exactly five at each stage, so the teachers of an earlier school must not be counted
        // along with the new ones.
        EXPECT_EQ(Count<TeacherComponent>(), 5);
    }
    // Read at 17, so the last school year alone has to improve it.
    float before = Me->Skills->Get(SkillType::Math)->Value();
    LiveUntil(18);
    EXPECT_FALSE(School());
    EXPECT_GT(Me->Skills->Get(SkillType::Math)->Value(), before);
    // One each for primary, middle and high school.
    EXPECT_EQ(Me->FindAllCompletedEducation().size(), 3);
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

/// In the town of an heir no place is left over from its founding, and friends go on to the same school.
TEST_F(SchoolTest, HasAPlaceForEachOfUs) {
    // The last year of primary school, so the next birthday brings the change to middle school.
    LiveUntil(10);
    // Marks the existing middle school places as finished, so that none of them is left to be
    // taken.
    for (ecs::Entity entity : Model.GetEntities<OrganizationComponent>())
        if (const auto& school = entity.At<OrganizationComponent>().Organization;
            school->Teaches(EducationType::MiddleSchool))
            for (const auto& place : school->Services())
                std::dynamic_pointer_cast<EducationService>(place)->EducationFinished = true;
    // The classmates are made friends before the change, because friends go on to the same school
    // and would need places there too.
    for (ecs::Entity npc : Model.GetNpcEntities())
        if (npc.At<NpcComponent>().Npc->IsClassmate(*Me))
            npc.At<NpcComponent>().Npc->SetPersonalRelationship(PersonalRelationshipType::Friend);
    LiveUntil(11);
    ASSERT_EQ(School()->Type, EducationType::MiddleSchool);
    // School() is the character's own place, not the building. If it were in somebody else's
    // history, two pupils would share one place.
    for (ecs::Entity npc : Model.GetNpcEntities())
        EXPECT_FALSE(npc.At<NpcComponent>().Npc->OccupationHistory.Has(School()));
}

/// A grown-up with a school diploma and some money.
struct HigherEducationTest : SchoolTest {
    // Living through the school years earns the diploma that the applications need. The wallet is
    // put in afterwards, so the tests start from exactly 100000.
    void SetUp() override {
        LiveUntil(18);
        MyEntity.Put(Wallet{std::make_shared<BankAccount>(100000, 0)});
    }
    float Money() const { return MyEntity.At<Wallet>().Money->Value(); }
    std::string Text(const char* key) const { return LocalizationProvider::GetRandom(key); }
    // Settling leads as far as the first popup. The seed is set on each call, so chance plays out
    // the same way for each application.
    void Apply(EducationType type) {
        engine::Single<engine::Random>().Seed(3);
        MyEntity.Put(EducationEnrollmentRequest{type, {}});
        Game.Settle();
    }
    void ChooseFirstDirection() {
        // The dropdown belongs to the popup, so it is used before the button closes that popup.
        auto* choice = PopupViewManager::Instance().CurrentPopup()->Find<ui::Dropdown>("dropdown");
        ASSERT_TRUE(choice);
        choice->Choose(0);
        EXPECT_TRUE(Game.Press(Text("ok")));
        Game.Pass(1); // one popup goes, the next one comes
    }
};

TEST_F(HigherEducationTest, IsChosenPaidForAndFinished) {
    Apply(EducationType::University);
    EXPECT_FALSE(School()) << "first there are questions";
    ChooseFirstDirection();
    EXPECT_TRUE(Game.Press(Text("education_enrollment_self_payment_button"))) << Game.Standing();
    Game.Settle();
    auto place = School();
    ASSERT_TRUE(place) << Game.Standing();
    EXPECT_EQ(place->Type, EducationType::University);
    EXPECT_NE(place->StudyDirection, StudyDirectionType::None);
    // The first year is paid on enrolling, before any time has passed.
    EXPECT_EQ(Money(), 100000 - place->CostPerYear());
    EXPECT_EQ(Count<ProfessorComponent>(), 4);
    const auto professor = Model.GetFirst<ProfessorComponent>().At<NpcComponent>().Npc;
    EXPECT_EQ(ScreenUtils::WhoIs(*professor), "My professor · " + std::to_string(professor->AgeInYears()));
    LiveUntil(21);
    // Enrolled at 18 and now 21, the student has paid four times. Other expenses may have taken
    // more, so this is an upper bound.
    EXPECT_LE(Money(), 100000 - 4 * place->CostPerYear()) << "every year has its price";
    EXPECT_EQ(School(), place);
    LiveUntil(22);
    EXPECT_TRUE(place->EducationFinished);
    EXPECT_NE(Me->CurrentOccupation, place);
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

TEST_F(HigherEducationTest, EndsWhereTheMoneyDoes) {
    // Unlike the university, the community college asks for no direction, so the payment button
    // comes at once.
    Apply(EducationType::CommunityCollege);
    EXPECT_TRUE(Game.Press(Text("education_enrollment_self_payment_button"))) << Game.Standing();
    Game.Settle();
    ASSERT_TRUE(School()) << Game.Standing();
    // Reports the failed payment directly, under the id of this school's fee, instead of emptying
    // the account first.
    MyEntity.Put(NotEnoughMoney{School()->EducationPaymentId});
    Game.Settle();
    EXPECT_FALSE(School());
}

TEST_F(HigherEducationTest, IsNoLongerPaidForByWhoWorksInstead) {
    Apply(EducationType::CommunityCollege);
    EXPECT_TRUE(Game.Press(Text("education_enrollment_self_payment_button"))) << Game.Standing();
    Game.Settle();
    // The fee is the single regular payment at this point, so the empty list below shows that it
    // was cancelled with the studies.
    ASSERT_EQ(MyEntity.At<PaymentPayer>().PaymentsId, std::vector{School()->EducationPaymentId});
    auto job = JobPositionFactory::CreateMany(Me->CurrentLocation(), {PositionRef{"Waiter"}.Get()}).front();
    MyEntity.Put(ChangeOccupationRequest{job, std::nullopt});
    Game.Settle();
    EXPECT_EQ(Me->CurrentOccupation, job);
    EXPECT_TRUE(MyEntity.At<PaymentPayer>().PaymentsId.empty());
}

TEST_F(HigherEducationTest, TheOverviewCountsTheFeesThatIPay) {
    // A chance of 1 makes the scholarship certain for the first of the two rounds.
    SettingsProvider::Get<EducationSettings>()._scholarshipChance = 1;
    for (const char* who :
         {"education_enrollment_apply_for_scholarship_button", "education_enrollment_self_payment_button"}) {
        // Taken before applying, so the difference later is what enrolling has cost.
        const float before = Money();
        Apply(EducationType::CommunityCollege);
        EXPECT_TRUE(Game.Press(Text(who))) << Game.Standing();
        Game.Settle();
        while (HeadlessGame::AnswerPopup()) Game.Settle();
        ASSERT_TRUE(School()) << Game.Standing();
        Model.Send(ShowFinancesPopup{});
        Game.Settle();
        std::vector<std::string> amounts;
        PopupViewManager::Instance().CurrentPopup()->Each<InfoPriceView>(
            [&](InfoPriceView& line) { amounts.push_back(line.GetValueText()); });
        ASSERT_EQ(amounts.size(), 4u);
        // The third line shows the fees. It has to agree with what left the wallet, whoever pays.
        EXPECT_EQ(amounts[2], MathUtils::ToMoneyString(before - Money())) << who;
        while (HeadlessGame::AnswerPopup()) Game.Settle();
        // A request without an occupation ends the studies, so that the second round can apply
        // afresh.
        MyEntity.Put(ChangeOccupationRequest{nullptr, std::nullopt});
        Game.Settle();
    }
}

TEST_F(HigherEducationTest, RefusesWhoIsNotReadyAndWhoCannotPay) {
    // School is the only education completed so far, which is not enough for law school.
    Apply(EducationType::LawSchool);
    EXPECT_TRUE(Game.Press(Text("ok"))) << "they want another diploma first";
    Game.Settle();
    EXPECT_FALSE(School());
    // Replaces the full wallet with one that holds less than the fee.
    MyEntity.Put(Wallet{std::make_shared<BankAccount>(10, 0)});
    Apply(EducationType::CommunityCollege);
    EXPECT_TRUE(Game.Press(Text("education_enrollment_self_payment_button"))) << Game.Standing();
    Game.Settle();
    EXPECT_FALSE(School());
    // The refused payment takes nothing, not even the part that was there.
    EXPECT_EQ(Money(), 10);
    EXPECT_TRUE(Game.AgeUp()) << Game.Standing();
}

} // namespace
