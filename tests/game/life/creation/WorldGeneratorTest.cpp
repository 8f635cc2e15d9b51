/*
 * Calls the functions that make up people, money, races and nicknames directly and checks the
 * rules their results must keep. The fixture gives each test a fresh runtime, a clock at year
 * twelve and a seeded random source, so that draws repeat from run to run. Where an exact result
 * is wanted, a setting is narrowed to one value or the roll is scripted; elsewhere the tests check
 * bounds that must hold whatever is drawn.
 */
#include "game/life/generation/WorldGenerator.h"
#include "engine/Random.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Vacancy.h"
#include "game/model/CommonSettings.h"
#include "game/model/GenerationSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"

#include <gtest/gtest.h>

#include <set>

using namespace WorldGenerator;

namespace {

// Members are built in the order of their declaration, so the runtime is there before the clock,
// and both before the seed is set.
struct WorldGeneratorTest : testing::Test {
    engine::Runtime Fresh;
    WorldDateModule Clock{WorldDate::FromYears(12)};
    WorldGeneratorTest() { engine::Single<engine::Random>().Seed(11); }
};

// Takes one job for each configured position and one school for each education type as the present
// place, and checks that the invented past leads up to it without gaps in logic.
TEST_F(WorldGeneratorTest, TellsAPastForEveryJobAndEverySchool) {
    std::vector<std::shared_ptr<MainOccupation>> places;
    for (const auto& position : SettingsProvider::Get<PositionsSettings>().Configurations)
        places.push_back(JobPositionFactory::CreateMany(nullptr, {position}).at(0));
    for (EducationType type : reflect::ValuesOf<EducationType>()) places.push_back(GenerateEducationService(type));

    for (const auto& place : places) {
        SCOPED_TRACE(place->Name(nullptr));
        // Filled in by the call below; the returned npc alone does not tell the history.
        OccupationDataForGeneration past;
        auto npc = GenerateColleagueData(place, WorldDate::FromYears(50), nullptr, past, false);
        ASSERT_EQ(past.CurrentOccupation, place);
        // The earliest date at which the next period may start. It begins at the fifth birthday
        // and moves on: after a school from five to sixteen, nothing may start before sixteen.
        // This relies on the history being walked in order of time.
        WorldDate today = WorldDateModule::CurrentDate(), last = npc->BirthDate + WorldDate::FromYears(5);
        std::set<EducationType> diplomas;
        for (const auto& [occupation, period] : past.OccupationHistory) {
            EXPECT_GE(period.StartDate, last);
            EXPECT_GT(period.EndDate, period.StartDate);
            last = period.EndDate;
            // Null for a past job, which then takes part in the date checks only.
            if (auto* school = dynamic_cast<const EducationService*>(occupation.get())) {
                EXPECT_TRUE(school->EducationFinished);
                diplomas.insert(school->Type);
            }
        }
        EXPECT_GE(past.StartDate, last);
        EXPECT_LE(past.StartDate, today);
        if (auto* job = dynamic_cast<const SimpleWorkService*>(place.get())) {
            // The requirements are alternatives, so one matching diploma is enough. An empty list
            // would fail here, as any_of finds nothing in it.
            const auto& asked = job->PositionConfiguration->_educationRequirements.Requirements;
            EXPECT_TRUE(std::any_of(asked.begin(), asked.end(),
                                    [&](const auto& school) { return diplomas.contains(school._educationType); }));
            EXPECT_GE(npc->AgeInYears(), 18);
        } else {
            // A course of 48 months may have begun 36 months ago at most, which leaves at least a
            // year of it.
            int months = dynamic_cast<const EducationService&>(*place).DurationMonths();
            EXPECT_GE(past.StartDate, today - WorldDate::FromMonths(months - 12)) << "nobody outstays a course";
        }
    }
}

TEST_F(WorldGeneratorTest, PaysForWorkThatWasDone) {
    // Born in year -28 with the clock at 12, so forty years old.
    Npc npc("npc", WorldDate::FromYears(-28), nullptr, nullptr, 0);
    // Both ends are equal, which takes chance out of the base sum.
    SettingsProvider::Get<CommonSettings>()._adultMoneyGenerationRange = {1000, 1000};
    EXPECT_EQ(GenerateMoney(npc), 1000);
    auto job = JobPositionFactory::CreateMany(nullptr, {PositionRef{"Waiter"}.Get()}).at(0);
    job->Salary = 100;
    // Ten years of work, from -8 to 2, must add between 240 and 960 to the base, so the total lies
    // from 1240 to 1960.
    npc.OccupationHistory[job] = {WorldDate::FromYears(-8), WorldDate::FromYears(2)};
    EXPECT_TRUE(FloatRange(1000 + 120 * 2, 1000 + 120 * 8).Contains(GenerateMoney(npc)));
    // Now 12 + 5 = 17 years old: a minor gets nothing, in spite of the job still in the history.
    npc.BirthDate = WorldDate::FromYears(-5);
    EXPECT_EQ(GenerateMoney(npc), 0) << "seventeen";
}

// The date passed in belongs to a child of nine, and the makers that take it must still return an
// adult. The donor is made without any date.
TEST_F(WorldGeneratorTest, MakesOnlyAdultsForRomance) {
    WorldDate child = WorldDateModule::CurrentDate() - WorldDate::FromYears(9);
    for (const auto& npc : {GenerateDateNpcData(child, Genders::Male, nullptr),
                            GenerateThreesomeSexNpc(child, Genders::Female, Sexuality::Bisexual, nullptr),
                            GenerateDattingAppNpcData(child, Genders::Female, nullptr),
                            GenerateSurrogateData(child, nullptr), GenerateSpermDonorData(Race::Asian, 1, 2, 3)})
        EXPECT_TRUE(IsAdult(*npc));
}

TEST_F(WorldGeneratorTest, KnowsWhatANewbornIsToTheCharacter) {
    auto self = GenerateCharacter(WorldDate::FromYears(-20));
    // The relation is set after generation, since GenerateKidData reads it from the finished
    // parents.
    auto make = [&](FamilyRelationshipType relation) {
        auto npc = GenerateDateNpcData(WorldDate::FromYears(-20), Genders::Female, nullptr);
        npc->FamilyRelationship = relation;
        return npc;
    };
    auto stranger = make(FamilyRelationshipType::None), mother = make(FamilyRelationshipType::Parent),
         stepmother = make(FamilyRelationshipType::StepParent);
    struct Case {
        // Plain pointers; the shared ones above own the people and outlive the loop.
        const Person *First, *Second;
        FamilyRelationshipType Relation;
        std::string LastName;
    };
    // The character as either parent gives a Kid. Otherwise a Parent gives a Sibling, even beside
    // a StepParent, and a StepParent alone gives a StepSibling. An empty last name means that it
    // is not checked.
    for (const Case& c :
         std::vector<Case>{{self.get(), stranger.get(), FamilyRelationshipType::Kid, self->LastName},
                           {mother.get(), self.get(), FamilyRelationshipType::Kid, self->LastName},
                           {mother.get(), stepmother.get(), FamilyRelationshipType::Sibling, mother->LastName},
                           {stepmother.get(), nullptr, FamilyRelationshipType::StepSibling, stepmother->LastName},
                           {stranger.get(), nullptr, FamilyRelationshipType::None, ""}}) {
        auto kid = GenerateKidData(c.First, c.Second, Race::Asian, Race::Asian);
        EXPECT_EQ(kid->FamilyRelationship, c.Relation);
        EXPECT_EQ(kid->Race, Race::Asian);
        EXPECT_EQ(kid->AgeInYears(), 0);
        // The first argument is recorded even where the relation follows from the second, as in
        // the mother's row with the character.
        EXPECT_EQ(kid->ParentFirstId, c.First->Id);
        if (!c.LastName.empty()) {
            EXPECT_EQ(kid->LastName, c.LastName);
        }
    }
}

TEST_F(WorldGeneratorTest, DrawsRacesAndNicknamesByTheirLists) {
    using enum Race;
    EXPECT_EQ(GetRacePriority(Asian), (Races{Asian, Nigerian}));
    // Nigerian stands first in the argument and Asian still wins, so the order of the argument
    // does not decide.
    EXPECT_EQ(GetRacePriority(Races{Nigerian, Asian}), Asian);
    EXPECT_EQ(GetRacePriority(Races{}), Nigerian);
    auto usa = std::make_shared<Location>("usa", "United States", "Boston"); // 62 and 12 per cent
    // The shares add up: rolls to 0.62 are European, the next twelve hundredths to 0.74 Asian, and
    // 0.75 falls to the rest. Both edges belong to the lower group.
    for (auto [roll, race] : {std::pair{0.62f, European}, {0.63f, Asian}, {0.74f, Asian}, {0.75f, Nigerian}}) {
        engine::Single<engine::Random>().Script({roll});
        EXPECT_EQ(GetRandomRace(usa), race) << roll;
    }
    EXPECT_NO_THROW(GetRandomRace(std::make_shared<Location>("atlantis", "Atlantis", "Basileia")));

    std::vector<std::string> taken;
    // Each name is drawn with all earlier ones in the list, and is added only afterwards.
    for (int i = 0; i < 65; ++i) taken.push_back(NicknameGeneration(taken, Genders::Male));
    EXPECT_EQ(std::set(taken.begin(), taken.end()).size(), 65u) << "nobody shares one while others are free";
    // The next one may repeat a name, but must not come back empty.
    EXPECT_FALSE(NicknameGeneration(taken, Genders::Male).empty());
}

TEST_F(WorldGeneratorTest, EmployersOfExpiredOffersGo) {
    auto job = JobPositionFactory::CreateMany(nullptr, {PositionRef{"Waiter"}.Get()}).at(0);
    // A weak pointer watches the employer without keeping it alive.
    std::weak_ptr<Organization> employer = job->Organization;
    // The job is moved in, because a copy left here would go on holding its organization.
    auto vacancy = Vacancy::Create(std::move(job));
    vacancy->Expire();
    vacancy.reset();
    EXPECT_TRUE(employer.expired());
}

} // namespace
