/*
 * Checks the career data and the rules that work on it: positions, educations, job offers,
 * promotions and the places within an employer. The fixture gives one worker with all skills at 0
 * in year 30; Finish and WorkAs write a past into OccupationHistory, which the matching rules take
 * into account. The first two tests walk through the complete settings, while the others take
 * single cases and follow a rule to its limits.
 */
#include "game/career/jobs/JobPositionFactory.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/StatusLevels.h"
#include "game/model/person/Person.h"

#include <gtest/gtest.h>

#include <set>

namespace {

using namespace JobPositionFactory;

std::shared_ptr<const PositionConfiguration> At(const std::string& name) { return PositionRef{name}.Get(); }

struct CareerTest : testing::Test {
    // Must stay first: members are built in this order, and the clock and the worker belong inside
    // the new runtime.
    engine::Runtime Fresh;
    WorldDateModule Clock{WorldDate::FromYears(30)};
    Person Worker{"worker", {}, 0};

    CareerTest() {
        // Each skill has to be there before a test calls Get and Set on it.
        for (SkillType skill : reflect::ValuesOf<SkillType>())
            Worker.Skills->Add(skill, std::make_shared<Parameter>(0.f, 0.f, 100.f));
    }
    void Finish(EducationType type) {
        auto education = std::make_shared<EducationService>("education", type, 0.f);
        education->EducationFinished = true;
        Worker.OccupationHistory[education] = {WorldDate::FromYears(14), WorldDate::FromYears(18)};
    }
    void WorkAs(const std::string& position, int years) {
        auto job = std::make_shared<SimpleWorkService>("job");
        job->PositionConfiguration = At(position);
        // The span is what counts as experience. It begins in year 20, so up to ten years fit
        // before the clock's year 30.
        Worker.OccupationHistory[job] = {WorldDate::FromYears(20), WorldDate::FromYears(20 + years)};
    }
};

TEST_F(CareerTest, EveryPositionCanBeLivedUpTo) {
    const auto& settings = SettingsProvider::Get<PositionsSettings>();
    std::set<VacancyTypeForStory> stories;
    for (const auto& position : settings.Configurations) {
        SCOPED_TRACE(position->Id);
        int chains = 0;
        // Counts rungs over all chains, so a position that stands twice in one chain is found as
        // well as one that stands in two.
        for (const auto& chain : settings._positionChains)
            for (const auto& rung : chain.Positions) chains += rung.Name == position->Id;
        EXPECT_EQ(chains, 1);
        // A position without any age requirement fails too, because at(0) throws.
        EXPECT_GE(position->_ageRequirements.Requirements.at(0)._range.Min, 18);
        EXPECT_FALSE(position->_educationRequirements.Requirements.empty()) << "nobody's past could lead there";
        for (const auto& education : position->_educationRequirements.Requirements) {
            EXPECT_NE(education._educationType, EducationType::PrimarySchool);
            EXPECT_NE(education._educationType, EducationType::MiddleSchool);
        }
        // The earlier position is held as a reference by name; resolving it here finds names that
        // lead nowhere.
        for (const auto& before : position->_previousPositionExpRequirements.Requirements)
            EXPECT_NO_THROW(before._position.Get());
        EXPECT_TRUE(position->PromotionPosition() || position->DisableBosses || position->_type.empty())
            << "nobody could be its boss";
        if (auto next = position->PromotionPosition()) {
            EXPECT_GT(next->BaseMonthSalary(), position->BaseMonthSalary());
        }
        EXPECT_TRUE(LocalizationProvider::Has({}, "job_position_name_" + position->Id));
        if (position->typeForStory != VacancyTypeForStory::None) {
            // The insertion reports false when the kind is already there, so a second position for
            // the same kind of story fails at its own Id.
            EXPECT_TRUE(stories.insert(position->typeForStory).second);
        }
    }
    EXPECT_EQ(stories.size(), 60u) << "every kind of job that stories ask for stands once";
    EXPECT_EQ(GetStatusPositions().size(), 3u);
}

TEST_F(CareerTest, EveryEducationLeadsBackToPrimarySchool) {
    const auto& settings = SettingsProvider::Get<EducationSettings>();
    EXPECT_EQ(settings._educationServiceList.size(), reflect::ValuesOf<EducationType>().size());
    for (const auto& education : settings._educationServiceList) {
        SCOPED_TRACE(reflect::NameOf(education._educationType));
        // Compares two truths: primary school must have no requirement, and any other education at
        // least one.
        EXPECT_EQ(education._educationRequirements.Requirements.empty(),
                  education._educationType == EducationType::PrimarySchool);
        EXPECT_TRUE(LocalizationProvider::Has({}, education._nameId));
        EXPECT_FALSE(education._educationIconSetting.empty());
        EXPECT_TRUE(LocalizationProvider::Has({}, education._colleaguesDirectoryTitleId));
        for (EducationGrade grade : reflect::ValuesOf<EducationGrade>())
            EXPECT_FALSE(education.GetSkillsIncrease(grade, StudyDirectionType::Physics).empty());
    }
    for (StudyDirectionType direction : reflect::ValuesOf<StudyDirectionType>())
        if (direction != StudyDirectionType::None) {
            EXPECT_EQ(settings.GetConfiguration(direction)._skills.size(), 2u);
        }
    // The border value 85 goes to A; just below it, 84.9 is a B.
    EXPECT_EQ(settings.GetGrade(85), EducationGrade::A) << "of two touching grades the better one counts";
    EXPECT_EQ(settings.GetGrade(84.9f), EducationGrade::B);
}

TEST_F(CareerTest, JobsAskForAgeSchoolSkillAndExperience) {
    EXPECT_FALSE(At("Waiter")->IsDefaultMatch(Worker)) << "no diploma";
    Finish(EducationType::HighSchool);
    EXPECT_TRUE(At("Waiter")->IsDefaultMatch(Worker));
    EXPECT_FALSE(At("Cook")->IsDefaultMatch(Worker));
    // Skill alone is not enough: with Applied at 30 and one year as Waiter, Cook is still refused,
    // and two years open it.
    Worker.Skills->Get(SkillType::Applied)->Set(30);
    WorkAs("Waiter", 1);
    EXPECT_FALSE(At("Cook")->IsDefaultMatch(Worker)) << "one year is not two";
    WorkAs("Waiter", 2);
    EXPECT_TRUE(At("Cook")->IsDefaultMatch(Worker));
    EXPECT_FALSE(At("Trucker")->IsDefaultMatch(Worker));
    // The clock stands at year 30, so 30 - 13 = 17. School, skill and work stay as they were,
    // which leaves age as the reason for the refusal.
    Worker.BirthDate = WorldDate::FromYears(13);
    EXPECT_FALSE(At("Cook")->IsDefaultMatch(Worker)) << "seventeen";
    // IsSpecialMatch also writes its reasons into why, and one of them has to mention the 18.
    std::vector<std::string> why;
    EXPECT_FALSE(At("Cook")->IsSpecialMatch(Worker, why));
    EXPECT_TRUE(std::any_of(why.begin(), why.end(), [](auto& text) { return text.find("18") != text.npos; }));

    // For stress the value is a ceiling that must not be touched: 50 fails and 49.9 passes.
    ParametersRequirement calm;
    calm._parameterType = ParameterType::Stress;
    calm._parameterValue = 50;
    Worker.Parameters->Add(ParameterType::Stress, std::make_shared<Parameter>(50.f, 0.f, 100.f));
    EXPECT_FALSE(calm.IsMatch(Worker, why));
    Worker.Parameters->Get(ParameterType::Stress)->Set(49.9f);
    EXPECT_TRUE(calm.IsMatch(Worker, why));
}

TEST_F(CareerTest, NobodyLeavesSchoolAsAChef) {
    Finish(EducationType::HighSchool);
    // An offer may differ from draw to draw, so both ways of making one are tried fifty times.
    for (int i = 0; i < 50; ++i)
        for (const Job& job : {TryGenerateJobByEducationType(Worker, EducationType::HighSchool),
                               TryCreate(Worker, nullptr, JobGenerationMode::MostSuitableByEducation)}) {
            ASSERT_TRUE(job);
            EXPECT_TRUE(job->PositionConfiguration->IsDefaultMatch(Worker)) << job->PositionConfiguration->Id;
        }
    // This mode turns the rule round: there must be an offer, and the worker must not qualify for
    // it.
    auto dream = TryCreate(Worker, nullptr, JobGenerationMode::Unavailable);
    ASSERT_TRUE(dream);
    EXPECT_FALSE(dream->PositionConfiguration->IsDefaultMatch(Worker));
}

TEST_F(CareerTest, CareersOfRenownAreOfferedOnceEach) {
    // Asks for far more than there are: 14 come back, and the number is not made up to 99 with
    // repeats.
    EXPECT_EQ(TryCreateMany(Worker, nullptr, 99, JobGenerationMode::Vip).size(), 14u);
    WorkAs("ArmyColonel", 1);
    for (const Job& job : TryCreateMany(Worker, nullptr, 99, JobGenerationMode::Vip)) {
        const auto& position = *job->PositionConfiguration;
        // A past as ArmyColonel makes the army offer ArmyLieutenant; the other careers begin on
        // the first rung of their chain.
        EXPECT_EQ(position.Id, position.VipCareerType == VipCareerType::Army
                                   ? "ArmyLieutenant"
                                   : SettingsProvider::Get<PositionsSettings>().GetFirstChainPosition(position)->Id);
        EXPECT_EQ(job->Organization->Name(), LocalizationProvider::GetRandom(reflect::NameOf(position.VipCareerType)));
    }
}

TEST_F(CareerTest, PromotionsClimbTheLadderThenTheHouse) {
    SimpleWorkService job("job");
    auto next = [&](const std::string& position, float wealth) {
        job.PositionConfiguration = At(position);
        auto target = GetPromotionPositionConfiguration(job, {wealth, 0});
        // An empty text stands for no promotion.
        return target ? target->Id : "";
    };
    // Waiter goes up its own chain at a wealth of 60. From HeadChef the wealth of the house
    // decides: nothing at 60, DepartmentHead at 150.
    EXPECT_EQ(next("Waiter", 60), "Cook");
    EXPECT_EQ(next("HeadChef", 60), "") << "a small house has nothing above";
    EXPECT_EQ(next("HeadChef", 150), "DepartmentHead");
    EXPECT_EQ(next("ManagingDirector", 150), "");
    EXPECT_EQ(next("ManagingDirector", 250), "CompanyPresident");
    // HeadChef got nothing at 60, yet from here the way leads straight to CompanyPresident, so pay
    // matters as well as wealth.
    EXPECT_EQ(next("HospitalDirector", 60), "CompanyPresident") << "nobody is promoted to half the pay";
    EXPECT_EQ(next("ArmyGeneral", 300), "");
}

TEST_F(CareerTest, EmployersKeepTheirPlacesInGroups) {
    auto firm = std::make_shared<Organization>("firm", nullptr);
    auto make = [] { return std::make_shared<OrphanageService>(BaseObject::NewId()); };
    auto a = make(), b = make(), c = make(), d = make();
    EXPECT_TRUE(firm->Location->IsDefault());
    firm->AddService(a);
    // An empty id puts b and c into one shared group apart from the default one; with the night
    // shift that makes two groups beside it.
    firm->AddServiceInGroup(b, "");
    firm->AddServiceInGroup(c, "");
    firm->AddServiceInGroup(d, "night shift");
    ASSERT_EQ(firm->NonDefaultGroup().size(), 2u);
    EXPECT_EQ(firm->GetGroupIdByService(*b), firm->GetGroupIdByService(*c));
    EXPECT_EQ(firm->GetGroupIdByService(*d), "night shift");
    EXPECT_EQ(firm->GetGroupIdByService(*a), firm->DefaultGroup().Id);
    firm->MoveServiceInDefaultGroup(d);
    EXPECT_EQ(firm->GetGroupIdByService(*d), firm->DefaultGroup().Id);
    // The default group is listed first, so d moves up behind a, ahead of b and c.
    EXPECT_EQ(firm->Services(), (std::vector<std::shared_ptr<Service>>{a, d, b, c}));
    firm->RemoveService(*b);
    // An empty id means that the service is in no group any more.
    EXPECT_EQ(firm->GetGroupIdByService(*b), "");
    EXPECT_EQ(b->Organization, firm) << "who left still knows where it was";
    firm->Close();
}

TEST_F(CareerTest, ANewPlaceStartsModestly) {
    Job job = TryCreateMany(Worker, nullptr, 1, JobGenerationMode::Vip).at(0);
    EXPECT_EQ(job->BefriendProbability, 60);
    // Popularity and productivity may vary from job to job, so their ranges are checked and not
    // their values.
    EXPECT_TRUE(FloatRange(-15, 15).Contains(job->BasePopularity));
    EXPECT_TRUE(Range(1, 30).Contains(job->Productivity->Value()));
    // The gain goes up at 50 and at 75, and the border itself belongs to the higher step: 49.9
    // gives 1, 50 gives 2, 74.9 still gives 2, and 75 gives 3.
    for (auto [productivity, gain] : {std::pair{49.9f, 1.f}, {50.f, 2.f}, {74.9f, 2.f}, {75.f, 3.f}}) {
        job->Productivity->Set(productivity);
        EXPECT_EQ(job->GetSkillsIncrease().at(0).second, gain);
    }
}

} // namespace
