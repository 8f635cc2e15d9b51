/*
 * Plays a family up to the moment when a child takes over from the parent, then checks what ends,
 * what passes on and what a restart preserves. Family holds the running game and the heir; a test
 * first gives the parent something unfinished or owned, then hands over by request or through the
 * game's own interaction. After that years are lived and the world is read again. Restarting
 * replaces the game, so entities must be looked up anew afterwards, by id or by relationship.
 */
#include "support/samples/Romance.h"

#include "game/career/CareerRequests.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Salary.h"
#include "game/career/jobs/Vacancy.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/Payments.h"
#include "game/health/HealthComponents.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/achievements/Achieve.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/ui/popups/notices/BornPopup.h"
#include "support/Restart.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

using Kin = FamilyRelationshipType;

/// A father of two, of whom the elder takes over.
struct Family {
    // Optional, so that Restart can end the game and put another in the same place. References
    // into the old game must not be used after that.
    std::optional<Romance> Game{std::in_place};
    // Belongs to the running game and is not renewed by Restart.
    ecs::Entity Heir;

    Family() {
        Heir = Game->HaveKids(2).at(0);
        Grow(10);
    }
    // Changes the heir alone; the other child keeps its age.
    void Grow(int age) { Romance::SetAge(*Romance::NpcOf(Heir), age); }
    // The request is worked through by Settle, and only then are the popups closed that it may
    // have brought. Afterwards Me is the heir.
    void HandOver() {
        Heir.Put(SuccessionRequest{});
        Game->Settle();
        Game->ClosePopups();
    }
    void Restart() { QuitAndStart(Game); }
    /// What the years bring is answered; nothing of it is meant for the father.
    void Live(int years) {
        for (int year = 0; year < years; ++year) {
            Game->PassYear();
            // At most twenty popups a year, so that a chain without end cannot hang the test.
            for (int popup = 0; popup < 20 && Romance::Popup(); ++popup) {
                EXPECT_FALSE(Romance::Popup()->Shows<BornPopup>());
                const auto* header = Romance::Popup()->Find<ui::Text>("header");
                // A popup without a header counts as empty text and passes.
                EXPECT_NE(header ? *header->Value : "", "Found");
                Game->AnswerPopup();
                // An answer can bring the next popup, which has to be there before the loop looks
                // again.
                Game->Settle();
            }
        }
    }
};

// Only asks for the change: the person starts after the rules have run, so a caller who needs the
// job held must settle first. The returned job lets the caller watch its salary.
std::shared_ptr<SimpleWorkService> Hire(const Romance& game, ecs::Entity person, float salary) {
    auto employer = JobPositionFactory::CreateJobOrganization(game.Me().CurrentLocation());
    auto job = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), salary);
    person.Put(ChangeOccupationRequest{job, std::nullopt});
    return job;
}

// Puts a resolved burglary into the character's own history, so that an escape or a term can refer
// to a crime that is really there.
std::string Convict(Romance& game) {
    auto crime = std::make_shared<Crime>(CrimeType::Burglary, WorldDateModule::CurrentDate());
    crime->Resolve();
    game.Me().CrimeHistoryList.Add(crime);
    return crime->Id;
}

// Each case leaves something unfinished with the parent. Three years after the hand-over, and
// three more after a restart, both parents must be named, free and out in the world, and no fault
// may have been reported.
TEST(HandOver, EndsWhatWasUnderWayForTheParent) {
    struct Case {
        const char* Name;
        std::function<void(Family&)> Before;
        // Does nothing unless given, for cases that the common checks cover.
        std::function<void(Family&)> After = [](Family&) {};
    };
    // Stands outside the cases because the last one fills it before the hand-over and reads it
    // afterwards; hence its lambdas capture by reference.
    std::shared_ptr<SimpleWorkService> job;
    const Case cases[] = {
        {"an escape",
         [](Family& family) {
             // Above one, so that a search still going on after the hand-over would hardly stay
             // hidden.
             SettingsProvider::Get<EscapeeSearchSettings>()._baseChance = 2;
             family.Game->MyEntity().Put(
                 EscapeeComponent{WorldDateModule::CurrentDate(), Convict(*family.Game), 3, false});
         }},
        {"a term",
         [](Family& family) {
             family.Game->MyEntity().Put(
                 ChangeOccupationRequest{PlaceInPrison(*family.Game->Model.World(), family.Game->Me(),
                                                       WorldDate::FromYears(2), Convict(*family.Game), false),
                                         std::nullopt});
             family.Game->Settle();
             // Without this the case could pass with a parent who never was in prison. The
             // assertion leaves the lambda only, not the whole test.
             ASSERT_TRUE(family.Game->Me().IsPrisoner());
         }},
        {"a name to choose",
         [](Family& family) {
             // The child is born in the year that passes here, before the hand-over, so the heir
             // must end up with two siblings: the other kid and the newborn.
             family.Game->Expect(1);
             family.Game->PassYear();
         },
         [](Family& family) { EXPECT_EQ(family.Game->Relatives(Kin::Sibling).size(), 2u); }},
        {"a habit",
         [](Family& family) {
             // No year passes between this and the check, so the modifier must have been removed
             // by the hand-over.
             auto modifier = std::make_shared<ParameterModifier>();
             *modifier = {.Duration = 5, .ParameterAndValueList = {{ParameterType::Stress, 20}}};
             family.Game->MyEntity().GetOrAdd<ParameterModifierComponent>().Add(modifier);
         },
         [](Family& family) { EXPECT_TRUE(family.Game->Model.GetEntities<ParameterModifierComponent>().empty()); }},
        {"debts, of which the bank has just told",
         [](Family& family) {
             family.Game->MyEntity().Put(Wallet{std::make_shared<BankAccount>(-5000.f, -10000.f)});
             family.Game->Settle();
             // The notice has to be open at the moment of the hand-over, as that is the situation
             // under test.
             ASSERT_TRUE(Romance::Popup());
         }},
        {"a promised rise",
         [&](Family& family) {
             // Grown up first, since the heir is to hold a job.
             family.Grow(25);
             job = Hire(*family.Game, family.Heir, 1000);
             family.Game->Settle();
             // The promises lie on the parent's entity while the job is the heir's, so a rise
             // would show that they were passed on.
             family.Game->MyEntity().Put(BossPayRiseComponent{});
             family.Game->MyEntity().Put(BossPromotionComponent{});
         },
         [&](Family& family) {
             for (ecs::Entity employer : family.Game->Model.GetEntities<OrganizationStatusComponent>())
                 employer.At<OrganizationStatusComponent>().CurrentWealth = 90;
             family.Game->Pass(3);
             // The salary began at 1000; the bound allows that value and lower ones, but no rise.
             EXPECT_LT(job->Salary, 1001);
         }},
    };
    for (const Case& it : cases) {
        SCOPED_TRACE(it.Name);
        Family family;
        it.Before(family);
        family.HandOver();
        it.After(family);
        // The first round goes on in the same game, the second in a restarted one, which also
        // shows that nothing ended comes back from the save.
        for (int start = 0; start < 2; ++start) {
            if (start == 1) family.Restart();
            family.Live(3);
            // Asked for in each round, because the restart has replaced the entities.
            const auto parents = family.Game->Relatives(Kin::Parent);
            EXPECT_EQ(parents.size(), 2u);
            for (ecs::Entity parent : parents) {
                EXPECT_FALSE(Romance::NpcOf(parent)->GetFullName().empty());
                EXPECT_FALSE(Romance::NpcOf(parent)->IsPrisoner());
                EXPECT_EQ(Romance::NpcOf(parent)->SubLocationType, SubLocationType::World);
            }
            EXPECT_EQ(family.Game->Faults(), std::vector<std::string>());
        }
    }
}

TEST(HandOver, LeavesEverybodyTheirThingsAlsoOverARestart) {
    Family family;
    family.Grow(30);
    // Gives the first asset of the kind to the owner, adds a payment of 10 for it and stops there.
    // If none of the kind exists nothing happens, which the product below would reveal.
    auto own = [&](AssetItemType kind, const Person& owner) {
        for (ecs::Entity entity : family.Game->Model.GetAssetsEntities())
            if (auto thing = Belongings::On(entity); thing->Kind == kind) {
                Ownership::HandOver(*family.Game->Model.World(), thing, &owner);
                family.Game->Model.Send(CreatePaymentRequest{
                    .OwnerId = thing->Id, .TargetId = family.Game->Me().Id, .Value = 10, .IgnoreMoneyCheck = true});
                return family.Game->Settle();
            }
    };
    // Kept as text, since ids outlast both the restart and the moment when Me becomes somebody
    // else.
    const std::string father = family.Game->Me().Id, heir = Romance::NpcOf(family.Heir)->Id;
    own(AssetItemType::RealEstate, family.Game->Me());
    own(AssetItemType::Car, *Romance::NpcOf(family.Heir));
    auto belongings = [&] {
        // Fetched at every call, as a restart brings another world.
        ecs::World& world = *family.Game->Model.World();
        return std::tuple{Belongings::WorthOf(world, father), Belongings::WorthOf(world, heir),
                          Ownership::UpkeepOf(world, father)};
    };
    const auto before = belongings();
    // The product is zero as soon as one of the three is, so none of the later comparisons can
    // succeed on nothing.
    EXPECT_GT(std::get<0>(before) * std::get<1>(before) * std::get<2>(before), 0);
    family.Restart();
    EXPECT_EQ(belongings(), before);
    // The old entity went with the old game, and HandOver needs the one that now stands for the
    // same id.
    for (ecs::Entity npc : family.Game->Model.GetNpcEntities())
        if (Romance::NpcOf(npc)->Id == heir) family.Heir = npc;
    family.HandOver();
    EXPECT_EQ(belongings(), before);
    family.Restart();
    EXPECT_EQ(belongings(), before);
}

/// What the heir finds at once, and what was only the parent's.
TEST(Heir, BeginsInTheMiddleOfALife) {
    Family family;
    // Valid throughout, because this test never restarts.
    Romance& game = *family.Game;
    family.Grow(30);
    const auto kid = Romance::NpcOf(family.Heir);
    const DiseaseSettings& asthma = *DiseasesSettings::Get().Find("asthma");
    kid->CurrentDiseases.push_back(Diseases::CaseOf(asthma));
    // Twelve years of work for somebody of thirty, that is since eighteen. The last check of the
    // test depends on them.
    kid->OccupationHistory[Hire(game, family.Heir, 1000)] = {WorldDateModule::CurrentDate() - WorldDate::FromYears(12),
                                                             WorldDateModule::CurrentDate()};
    // One story waits for an answer and the other is over. After the hand-over only the first may
    // be left, closed and waiting for nothing.
    game.Me().StoriesHistory["told"] = {.StoryType = StoryType::AgePlus, .WaitingAnswer = 1};
    game.Me().StoriesHistory["of the parent's own"] = {.StoryType = StoryType::ActionReference, .IsStoryOver = true};
    PostDog(*game.Model.World(), std::make_shared<Dog>("rex")).Put(DeadAnimalComponent{});
    game.PassYear();
    game.ClosePopups();
    auto jobs = [&] {
        std::set<std::string> ids;
        // Ids are collected rather than entities, so the offers of before can be compared once
        // they are gone.
        for (ecs::Entity offer : game.Model.GetEntities<VacancyComponent>())
            ids.insert(offer.At<VacancyComponent>().Vacancy->Service->Id);
        return ids;
    };
    const auto offers = jobs();
    // The parent expects a child that is due only after the hand-over.
    game.Expect(1);
    int births = 0;
    // Counts births from here to the end; the handle is kept so that the listening lasts as long
    // as the test.
    auto counting = ecs::Query<ecs::Inc<ChildBornEvent>>(*game.Model.World()).Listen([&](ecs::Entity) { ++births; });

    // Here the hand-over goes through the interaction and its two questions, not through a request
    // as in Family.
    game.Open(family.Heir);
    ASSERT_TRUE(game.Do(Romance::Nav::StartDynastyInteraction));
    game.Reply({1, 1});
    ASSERT_EQ(game.Me().Id, kid->Id);
    EXPECT_TRUE(game.Model.GetEntities<DeadAnimalComponent>().empty()) << "a dog that the heir never met";
    EXPECT_TRUE(game.Me().CurrentDiseases.empty()) << "a new life begins well";
    game.ClosePopups();
    for (const std::string& id : jobs()) EXPECT_FALSE(offers.contains(id)) << "an offer to the parent";
    // Every kind of surgery must have a surgeon from the first moment, without a year having to
    // pass.
    for (const auto& surgery : SettingsProvider::Get<PlasticSurgerySettings>()._settingsList)
        EXPECT_TRUE(std::ranges::any_of(game.Model.GetEntities<PlasticSurgeonComponent>(), [&](ecs::Entity surgeon) {
            return surgeon.At<PlasticSurgeonComponent>().Type == surgery->_type;
        })) << reflect::NameOf(surgery->_type);
    ASSERT_EQ(game.Me().StoriesHistory.Count(), 1u);
    EXPECT_TRUE(game.Me().StoriesHistory.Find("told")->IsStoryOver);
    EXPECT_FALSE(game.Me().StoriesHistory.Find("told")->WaitingAnswer);

    // Plenty of money, so that want of it raises no popup and an open one would have to be about
    // the birth.
    Romance::SetMoney(game.MyEntity(), 1e6);
    game.PassYear();
    EXPECT_FALSE(Romance::Popup()) << "others name a brother or sister: " << Romance::Shown();
    // The other kid and the newborn: the child does arrive, yet no ChildBornEvent may reach the
    // heir.
    EXPECT_EQ(game.Relatives(Kin::Sibling).size(), 2u);
    EXPECT_EQ(births, 0);
    // The years worked before the hand-over have to count for the heir's own record.
    EXPECT_FALSE(WasAchieved(*game.Model.GetPermanentTracker(), "no_work")) << "twelve years as a waiter";
}

} // namespace
