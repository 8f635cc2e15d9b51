/*
 * Follows the education and work of people other than the player: what they plan next, who pays
 * for their studies, what they earn and who sits in a class. The fixture adds school leavers to
 * the town, and the tests put request components on them. Letting the game settle or pass time
 * turns a request into a popup, a fee or a job. Fees are counted on my entity while a kid studies,
 * so several tests compare that count and my money before and after some years.
 */
#include "game/career/npc/NpcEducation.h"
#include "game/career/school/EducationEvents.h"
#include "game/career/whole/WorkingLife.h"
#include "game/core/ContentCheck.h"
#include "game/economy/Payments.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/save/SaveEvents.h"
#include "game/stories/interactivity/Configuration.h"

using namespace Components;

namespace {

struct Others : WorkingLife {
    // Returns the living person, not a copy, so changes made through it reach the game.
    static Npc& NpcOn(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }

    /// Has just left school.
    ecs::Entity Graduate(FamilyRelationshipType relation) {
        NpcCreation town(*MyEntity.Home(), Model.GetTracker());
        // Born 18 years before the current date, hence 18 years old whatever year the game starts
        // in.
        auto npc = WorldGenerator::GenerateTeacherData(WorldDateModule::CurrentDate() - WorldDate::FromYears(18),
                                                       Me->CurrentLocation());
        npc->BirthLocation = Me->CurrentLocation();
        npc->FamilyRelationship = relation;
        // A fixed start for the bill tests: a paid bill lifts it to 65, a refused one lowers it to
        // 40.
        SetExactly(*npc->Parameters->Get(ParameterType::Relationship), 50);
        town.SetFiltersForNpc(*npc);
        GiveDiploma(*npc, EducationType::HighSchool);
        return town.Add(MyEntity.At<CharacterComponent>().WorldId, npc, 0);
    }
    ecs::Entity KidWithBill(EducationType type) {
        ecs::Entity kid = Graduate(FamilyRelationshipType::Kid);
        // Only the request is placed here. The bill appears once the game settles, and the caller
        // has to answer it.
        kid.Put(EducationEnrollmentRequest{type, {}});
        return kid;
    }
    std::size_t FeesRunning() const {
        const auto* payer = MyEntity.TryGet<PaymentPayer>();
        // The payer component may be absent, which counts as no fees.
        return payer ? payer->PaymentsId.size() : 0;
    }
};

TEST_F(Others, PlanTheirNextStepByTheirLastDiploma) {
    using enum EducationType;
    using enum NpcPlan::Kind;
    struct Case {
        int Age;
        std::vector<EducationType> Diplomas;
        float Draw;
        // An empty value stands for no plan at all, which differs from a plan to work.
        std::optional<NpcPlan> Plan;
    };
    auto everything = NpcEducationChangingSettings::Get()._additionalEducationTypes;
    // Several rows are pairs around a limit. With a high school diploma and a draw of 0.05 there
    // is no plan at 24, but work at 25. After community college a draw of 0.15 leads on to
    // university and 0.6 into a job.
    const Case cases[] = {{3, {}, 0.5f, {}},
                          {40, {}, 0.5f, NpcPlan{Study, PrimarySchool}},
                          {14, {MiddleSchool}, 0.5f, NpcPlan{Study, HighSchool}},
                          {17, {HighSchool}, 0.6f, {}},
                          {24, {HighSchool}, 0.05f, {}},
                          {25, {HighSchool}, 0.05f, NpcPlan{Work, HighSchool}},
                          {18, {HighSchool}, 0.6f, NpcPlan{Study, University}},
                          {21, {CommunityCollege}, 0.15f, NpcPlan{Study, University}},
                          {21, {CommunityCollege}, 0.6f, NpcPlan{Work, CommunityCollege}},
                          {30, {University}, 0.01f, NpcPlan{Study, MastersDegree}},
                          {30, {University, LawSchool}, 0.6f, NpcPlan{Work, LawSchool}},
                          {60, everything, 0.01f, NpcPlan{Work, MastersDegree}}};
    Npc& npc = NpcOn(Graduate(FamilyRelationshipType::None));
    for (const Case& one : cases) {
        // One person serves all cases, so the diplomas of the case before must go.
        npc.OccupationHistory = {};
        for (EducationType type : one.Diplomas) GiveDiploma(npc, type);
        SetAge(npc, one.Age);
        // Fixed last, so that generating the diplomas cannot use up or change the draw the plan is
        // made from.
        DrawsAre(one.Draw);
        EXPECT_TRUE(NpcPlan::Of(npc) == one.Plan) << "case " << &one - cases;
    }

    auto& settings = SettingsProvider::Get<NpcEducationChangingSettings>();
    // The person is still the last case, aged 60 with every further diploma and a draw of 0.01.
    // With the first range now beginning at 0.5 that draw falls below it, so there is no plan and
    // one content fault is recorded.
    settings._afterSecondAdditionalEducationJobAllocation._directions[0]._chanceToSelect.Min = 0.5f;
    EXPECT_FALSE(NpcPlan::Of(npc));
    EXPECT_EQ(ContentFaults::All().size(), 1u);
}

TEST_F(Others, GetATitleBackThatTheyHaveHadBefore) {
    SettingsProvider::Get<CommonSettings>().DisableJobRequirements = true;
    const WorldDate today = WorldDateModule::CurrentDate();
    auto job = [&](const char* position) {
        return JobPositionFactory::GenerateSimpleWorkService(
            *JobPositionFactory::CreateJobOrganization(Me->CurrentLocation()), PositionRef{position}.Get(), 1000);
    };
    for (const char* news : {"agelog", "again"}) {
        ecs::Entity sister = Graduate(FamilyRelationshipType::Sibling);
        Npc& npc = NpcOn(sister);
        SetAge(npc, 40);
        npc.OccupationHistory = {}; // without a diploma nobody else wants her
        // Wrapping the literal in a string compares the text; two bare literals would compare
        // addresses. In this round her history already holds the title she is about to get, from
        // nine years ago until today.
        if (news == std::string("again"))
            npc.OccupationHistory[job("TriadCollector")] = {today - WorldDate::FromYears(9), today};
        sister.Put(SimulatableNpcComponent{});
        // For so long that her promotion is certain.
        sister.Put(ChangeOccupationRequest{job("TriadErrandRunner"), today - WorldDate::FromYears(999)});
        NextYear();
        int told = 0;
        // The log may use any variant of the text, so each line of the latest year is held against
        // all of them. Her first name keeps out news about others, and exactly one match means she
        // was announced once and in the right words.
        for (const Record& line : Me->AgeLog.Log().Last().second.Records)
            for (const std::string& variant : LocalizationProvider::GetAll({"career/NpcPromotion"}, news))
                told += Fits(line.Text, variant) && line.Text.find(npc.FirstName) != std::string::npos;
        EXPECT_EQ(told, 1) << news;
    }
}

TEST_F(Others, TwoKidsBringTwoBillsAndEachEndsWithItsDiploma) {
    SetMoney(MyEntity, 500000);
    ecs::Entity kids[] = {KidWithBill(EducationType::CommunityCollege), KidWithBill(EducationType::University)};
    Game.Settle();
    // One answer for each kid's bill.
    Answer();
    Answer();
    float total = 0;
    for (ecs::Entity kid : kids) {
        auto& place = dynamic_cast<EducationService&>(*NpcOn(kid).CurrentOccupation);
        // Added up before any year passes, while both places are still the current occupations.
        total += place.CostPerMonth * static_cast<float>(place.DurationMonths());
        EXPECT_EQ(NpcOn(kid).Parameters->Get(ParameterType::Relationship)->Value(), 65);
        SetMoney(kid, 0);
    }
    // The count is read before each year goes by. College lasts two years and university four, so
    // both fees run in years one and two, one runs in years three and four, and none is left after
    // that.
    for (std::size_t running : {2u, 2u, 1u, 1u}) {
        EXPECT_EQ(FeesRunning(), running);
        NextYear();
    }
    EXPECT_EQ(FeesRunning(), 0u);
    EXPECT_TRUE(NpcOn(kids[1]).FindCompletedEducationByType(EducationType::University));
    // The margin of 1 takes up rounding in the monthly float sums.
    EXPECT_NEAR(Money(), 500000 - total, 1);
}

TEST_F(Others, APaymentThatFailsIsARefusalAndADeathEndsTheFee) {
    SetMoney(MyEntity, 500000);
    ecs::Entity kid = KidWithBill(EducationType::CommunityCollege);
    Game.Settle();
    // The money goes after the bill is shown but before it is accepted, so the payment itself
    // fails. The kid takes that as a refusal: 50 falls to 40 and no studies begin.
    SetMoney(MyEntity, 0);
    Answer();
    EXPECT_EQ(NpcOn(kid).Parameters->Get(ParameterType::Relationship)->Value(), 40);
    EXPECT_FALSE(NpcOn(kid).CurrentOccupation);

    SetMoney(MyEntity, 500000);
    // The same kid asks again, this time with money at hand, so that there is a running fee for
    // the death to end.
    kid.Put(EducationEnrollmentRequest{EducationType::University, {}});
    Game.Settle();
    Answer();
    EXPECT_EQ(FeesRunning(), 1u);
    Death::Kill(kid, DeathType::Old);
    ClosePopups();
    EXPECT_EQ(FeesRunning(), 0u);
}

TEST_F(Others, AKidsFeeOutlastsALoadAndIsPaidOnce) {
    SetMoney(MyEntity, 500000);
    ecs::Entity kid = KidWithBill(EducationType::CommunityCollege);
    Game.Settle();
    Answer();
    // Read before the reload, which replaces the people and places of the old scene.
    const float year = dynamic_cast<EducationService&>(*NpcOn(kid).CurrentOccupation).CostPerYear();
    // A synchronous save, so that it is complete before the scene is loaded again.
    Model.Send(SaveDataRequest{.Async = false});
    Game.Settle();
    engine::Single<ui::Stage>().Load("GameScene");
    Game.Pass(3);
    Answer(0);
    // The old handle belongs to the world before the load, and FeesRunning and Money look through
    // MyEntity.
    MyEntity = Model.GetFirst<CharacterComponent>();
    EXPECT_EQ(FeesRunning(), 1u);
    engine::Single<TriggeredInteractivity::ConfigurationSet>() = {}; // nobody comes for the wallet
    // One year more than the studies last, which would reveal a charge that goes on too long. Two
    // yearly costs in total also rule out paying twice after the load.
    for (int years = 0; years < 3; ++years) NextYear();
    EXPECT_EQ(FeesRunning(), 0u);
    EXPECT_NEAR(Money(), 500000 - 2 * year, 1);
}

TEST_F(Others, EarnFromTheirFirstJobOn) {
    ecs::Entity brother = Graduate(FamilyRelationshipType::Sibling);
    auto employer = JobPositionFactory::CreateJobOrganization(Me->CurrentLocation());
    brother.Put(ChangeOccupationRequest{
        JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), 3000), std::nullopt});
    Game.Pass(0.5);
    NextYear();
    // Twelve months at 3000 make 36000, and the expected sum is 4 percent below that. The margin
    // reaches from 33460 to 35660, so the full 36000 would fail.
    EXPECT_NEAR(Money(brother), 34560, 1100);
}

TEST_F(Others, AClassBeginsTogetherAndHasNoAdultsInIt) {
    // The fixture starts me with a high school diploma, which does not go with a first year at
    // primary school.
    Me->OccupationHistory = {};
    SetAge(*Me, 6);
    Become(PlaceAt(EducationType::PrimarySchool));
    SettingsProvider::Get<NpcEducationChangingSettings>()._randomAddInDefaultGroup = 1;
    ecs::Entity adult = Graduate(FamilyRelationshipType::None);
    adult.Put(EducationEnrollmentRequest{EducationType::PrimarySchool, {}});
    Game.Pass(0.5);
    EXPECT_FALSE(NpcOn(adult).IsClassmate(*Me));

    NextYear();
    NextYear();
    // Takes one classmate out after two years, so the checks below also hold for a class that has
    // lost somebody. Siblings are left alone here and skipped in the count.
    Death::Kill(OpenScreenOf([&](const Npc& npc) { return npc.IsClassmate(*Me) && !npc.IsSiblings(); }),
                DeathType::Old);
    ClosePopups();
    int classmates = 0;
    for (ecs::Entity entity : Model.GetNpcEntities()) {
        const Npc& npc = NpcOn(entity);
        if (!npc.IsClassmate(*Me) || npc.IsSiblings()) continue;
        ++classmates;
        EXPECT_EQ(npc.GetAllEducationMonths(EducationType::PrimarySchool, StudyDirectionType::None), 24);
        EXPECT_GE(npc.AgeInYears(), 7);
    }
    // Without a least number the loop above would also pass on an empty class.
    EXPECT_GE(classmates, 10);
}

} // namespace
