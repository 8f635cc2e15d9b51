/*
 * Runs the game's rules over a generated town and checks whom it keeps, how it finds people a home
 * or a class, and when a change of occupation takes effect. Each test builds its own Town, posts a
 * request or puts a component on an entity, and then runs the rules for a set number of frames,
 * because requests are answered while frames run and not at the call. The outcome is read from the
 * entities and from the Npc objects they share.
 */
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/model/GenerationSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "support/Life.h"

#include <gtest/gtest.h>

namespace {

struct Town : Life {
    Town() : Life(9) { Begin(); }

    std::string WorldId() { return All<WorldComponent>().at(0).At<WorldComponent>().Id; }
    // Finds the newcomer by elimination: it copies the ids of everybody present, posts the
    // request, runs four frames and returns the first entity with an id it did not know. An empty
    // entity means that nobody came in that time. Without an argument the wish sets just its first
    // field, forty years.
    ecs::Entity Ask(NpcGenerationData wish = {WorldDate::FromYears(40)}) {
        std::set<std::string> known;
        for (const auto& npc : Npcs()) known.insert(npc->Id);
        World.Post(GenerateNpcRequest{WorldId(), std::move(wish)});
        for (int frame = 0; frame < 4; ++frame) Rules.Run();
        for (ecs::Entity entity : All<NpcComponent>())
            if (!known.contains(entity.At<NpcComponent>().Npc->Id)) return entity;
        return {};
    }
    // The entity must carry an NpcComponent. Changes through the reference reach the Npc that the
    // game itself uses.
    static Npc& Of(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }
};

// Every case gives one newcomer a single trait, and a year later the entity must be alive or gone
// as the case says. The first adds nothing, so it shows what happens to a person without ties.
TEST(TownTest, KeepsWhoMattersAndForgetsTheRest) {
    Town town;
    struct Case {
        const char* Why;
        bool Stays;
        std::function<void(ecs::Entity)> Make;
    };
    const std::vector<Case> cases = {
        {"a stranger", false, [](ecs::Entity) {}},
        {"a friend", true,
         [](ecs::Entity e) { Town::Of(e).SetPersonalRelationship(PersonalRelationshipType::Friend); }},
        {"an aunt", true, [](ecs::Entity e) { Town::Of(e).FamilyRelationship = FamilyRelationshipType::Parent; }},
        {"pregnant", true, [](ecs::Entity e) { e.Put(PregnancyComponent{}); }},
        {"in court", true, [](ecs::Entity e) { e.Put(ParticipantCivilProcedure{}); }},
        {"held by a story", true, [](ecs::Entity e) { e.Put(StoryNpc{}); }},
        {"in a gang", true, [](ecs::Entity e) { e.Put(GangMemberComponent{}); }},
        {"a surrogate of last year", false, [](ecs::Entity e) { e.Put(SurrogateComponent{}); }},
        {"a service that is still needed", true, [](ecs::Entity e) { e.Put(ServiceNpcComponent{}); }},
        {"a service that was given", false,
         [](ecs::Entity e) {
             // The same component as in the case before; the flag alone turns staying into going.
             e.Put(ServiceNpcComponent{});
             e.At<NpcComponent>().UnusedNpc = true;
         }},
    };
    std::vector<ecs::Entity> people;
    for (const Case& c : cases) {
        // Everybody is asked for before the year passes, so one year decides all cases and
        // people[i] belongs to cases[i].
        people.push_back(town.Ask());
        ASSERT_TRUE(people.back());
        c.Make(people.back());
    }
    // Both are taken now because the stranger's entity will be gone after the year, and its
    // component with it.
    auto stranger = people[0].At<NpcComponent>().Npc;
    auto places = stranger->OccupationHistory;
    // With an empty history the last loop would pass without checking anything.
    ASSERT_GE(places.Count(), 4u);
    town.LiveOneYear();
    for (std::size_t i = 0; i < cases.size(); ++i) EXPECT_EQ(people[i].Alive(), cases[i].Stays) << cases[i].Why;
    // An empty group id shows that the organization no longer lists the place, although the copied
    // history still holds the object.
    for (const auto& [place, period] : places)
        EXPECT_TRUE(place->Organization->GetGroupIdByService(*place).empty()) << "their places are free";
}

// The limit to the freeing of places: when the one who leaves held the only service of the school,
// that service has to remain.
TEST(TownTest, NeverTakesTheLastPlaceOfASchool) {
    Town town;
    ecs::Entity npc = town.Ask();
    std::shared_ptr<Organization> school;
    for (ecs::Entity entity : town.All<OrganizationComponent>())
        if (entity.At<OrganizationComponent>().Organization->Name() == "medical school")
            school = entity.At<OrganizationComponent>().Organization;
    ASSERT_TRUE(school);
    // The history is keyed by MainOccupation, so the service is cast before it can be entered as a
    // place this person once had.
    auto place = std::dynamic_pointer_cast<MainOccupation>(school->Services().at(0));
    Town::Of(npc).OccupationHistory[place] = {};
    npc.Put(ToDestroyRequest{});
    town.Rules.Run();
    EXPECT_FALSE(npc.Alive());
    EXPECT_EQ(school->Services().size(), 1u);
}

// The step-family comes from one request, and its members are known afterwards only by their
// relationship to the character.
TEST(TownTest, GivesAChildWithoutParentsAHome) {
    Town town;
    SettingsProvider::Get<FertilitySettings>().FertilityThreshold = 0;
    // With a chance of 1 the step-siblings expected below do not hang on a roll.
    SettingsProvider::Get<WorldGenerationSettings>().ParentChildrenStartChance = 1;
    for (int year = 0; year < 8; ++year) town.LiveOneYear();
    town.World.Post(GenerateStepFamilyRequest{town.WorldId()});
    for (int frame = 0; frame < 5; ++frame) town.Rules.Run();
    std::vector<std::shared_ptr<Npc>> parents, siblings;
    for (const auto& npc : town.Npcs()) {
        if (npc->FamilyRelationship == FamilyRelationshipType::StepParent) parents.push_back(npc);
        if (npc->FamilyRelationship == FamilyRelationshipType::StepSibling) siblings.push_back(npc);
    }
    ASSERT_EQ(parents.size(), 2u);
    EXPECT_EQ(parents[0]->LastName, parents[1]->LastName);
    EXPECT_FALSE(siblings.empty());
    for (const auto& sibling : siblings) EXPECT_EQ(sibling->LastName, parents[0]->LastName);
    // The character's latest log entry has to name one parent and one sibling; find gives npos for
    // a name that is missing.
    const std::string& entry = town.Self()->AgeLog.LastRecord().Text;
    EXPECT_NE(entry.find(parents[0]->FirstName), std::string::npos);
    EXPECT_NE(entry.find(siblings[0]->FirstName), std::string::npos);
    // The event must not outlive its frames, or it could be handled again.
    EXPECT_TRUE(town.All<StepFamilyCreated>().empty());
}

TEST(TownTest, PutsAnNpcIntoTheCharactersClass) {
    Town town;
    auto place = std::make_shared<EducationService>("place", EducationType::University, 0.f);
    place->StudyDirection = StudyDirectionType::Physics;
    // Set before the request, since the newcomer's place is derived from what the character does
    // at that moment.
    town.Self()->CurrentOccupation = place;
    NpcGenerationData wish;
    wish.InCharacterOccupation = true;
    wish.IsCrush = true;
    wish.Money = 77;
    ecs::Entity entity = town.Ask(wish);
    ASSERT_TRUE(entity);
    auto* studies = dynamic_cast<const EducationService*>(Town::Of(entity).CurrentOccupation.get());
    ASSERT_TRUE(studies);
    // Type and direction are compared, not the object, so the newcomer may hold a service of their
    // own.
    EXPECT_EQ(studies->Type, EducationType::University);
    EXPECT_EQ(studies->StudyDirection, StudyDirectionType::Physics);
    EXPECT_GE(Town::Of(entity).AgeInYears(), 18) << "nobody studies before school is over";
    EXPECT_EQ(entity.At<Wallet>().Money->Value(), 77);
    EXPECT_TRUE(Town::Of(entity).IsCrush());
}

// Follows one request frame by frame: after the first run the old occupation still holds, after
// the second the new one does, and after the third nothing blocks the next year.
TEST(TownTest, LetsAnEmployerInBeforeSomebodyStartsThere) {
    Town town;
    ecs::Entity entity = town.Ask();
    auto job = JobPositionFactory::CreateMany(nullptr, {PositionRef{"Clerk"}.Get()}).at(0);
    auto old = Town::Of(entity).CurrentOccupation;
    entity.Put(ChangeOccupationRequest{job, std::nullopt});
    // No frame has run yet, so the pending request itself must block the year.
    EXPECT_FALSE(Vitora::Model::Instance().BlocksOfNextIteration().empty()) << "no year begins before that";
    town.Rules.Run();
    EXPECT_EQ(Town::Of(entity).CurrentOccupation, old);
    town.Rules.Run();
    EXPECT_EQ(Town::Of(entity).CurrentOccupation, job);
    // The old place is closed with today's date, while MinValue as an end marks the place that is
    // still held.
    EXPECT_EQ(Town::Of(entity).OccupationHistory.At(old).EndDate, WorldDateModule::CurrentDate());
    EXPECT_EQ(Town::Of(entity).OccupationHistory.At(job).EndDate, WorldDate::MinValue);
    town.Rules.Run();
    EXPECT_EQ(Vitora::Model::Instance().BlocksOfNextIteration(), std::vector<std::string>());

    auto cell = std::make_shared<AdultPrison>("cell");
    cell->SetSentenceTerm(WorldDate::MaxValue);
    auto prison = std::make_shared<Organization>("prison", nullptr);
    prison->AddService(cell);
    // Prison and request arrive in the same frame, and a single run must be enough to move the
    // person there.
    town.World.Post(OrganizationComponent{town.WorldId(), prison});
    entity.Put(ChangeOccupationRequest{cell, std::nullopt});
    town.Rules.Run();
    EXPECT_EQ(Town::Of(entity).SubLocationType, SubLocationType::Prison);
}

} // namespace
