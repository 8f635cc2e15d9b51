#include "support/samples/Romance.h"

#include "engine/ui/Stage.h"
#include "game/career/CareerRequests.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Salary.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/Payments.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/ui/popups/notices/BornPopup.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

using Kin = FamilyRelationshipType;

/// A father of two, of whom the elder takes over.
struct Family {
    std::optional<Romance> Game{std::in_place};
    ecs::Entity Heir;

    Family() {
        Heir = Game->HaveKids(2).at(0);
        Grow(10);
    }
    void Grow(int age) { Romance::SetAge(*Romance::NpcOf(Heir), age); }
    void HandOver() {
        Heir.Put(SuccessionRequest{});
        Game->Settle();
        Game->ClosePopups();
    }
    void Restart() {
        engine::Single<ui::Stage>().Quit();
        auto disk = Game->Disk();
        Game.reset();
        Game.emplace(disk);
    }
    /// What the years bring is answered; nothing of it is meant for the father.
    void Live(int years) {
        for (int year = 0; year < years; ++year) {
            Game->PassYear();
            for (int popup = 0; popup < 20 && Romance::Popup(); ++popup) {
                EXPECT_FALSE(Romance::Popup()->Shows<BornPopup>());
                const auto* header = Romance::Popup()->Find<ui::Text>("header");
                EXPECT_NE(header ? *header->Value : "", "Found");
                Game->AnswerPopup();
                Game->Settle();
            }
        }
    }
};

std::shared_ptr<SimpleWorkService> Hire(const Romance& game, ecs::Entity person, float salary) {
    auto employer = JobPositionFactory::CreateJobOrganization(game.Me().CurrentLocation());
    auto job = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), salary);
    person.Put(ChangeOccupationRequest{job, std::nullopt});
    return job;
}

std::string Convict(Romance& game) {
    auto crime = std::make_shared<Crime>(CrimeType::Burglary, WorldDateModule::CurrentDate());
    crime->Resolve();
    game.Me().CrimeHistoryList.Add(crime);
    return crime->Id;
}

TEST(HandOver, EndsWhatWasUnderWayForTheParent) {
    struct Case {
        const char* Name;
        std::function<void(Family&)> Before;
        std::function<void(Family&)> After = [](Family&) {};
    };
    std::shared_ptr<SimpleWorkService> job;
    const Case cases[] = {
        {"an escape",
         [](Family& family) {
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
             ASSERT_TRUE(family.Game->Me().IsPrisoner());
         }},
        {"a name to choose",
         [](Family& family) {
             family.Game->Expect(1);
             family.Game->PassYear();
         },
         [](Family& family) { EXPECT_EQ(family.Game->Relatives(Kin::Sibling).size(), 2u); }},
        {"a habit",
         [](Family& family) {
             auto modifier = std::make_shared<ParameterModifier>();
             *modifier = {.Duration = 5, .ParameterAndValueList = {{ParameterType::Stress, 20}}};
             family.Game->MyEntity().GetOrAdd<ParameterModifierComponent>().Add(modifier);
         },
         [](Family& family) { EXPECT_TRUE(family.Game->Model.GetEntities<ParameterModifierComponent>().empty()); }},
        {"a promised rise",
         [&](Family& family) {
             family.Grow(25);
             job = Hire(*family.Game, family.Heir, 1000);
             family.Game->Settle();
             family.Game->MyEntity().Put(BossPayRiseComponent{});
             family.Game->MyEntity().Put(BossPromotionComponent{});
         },
         [&](Family& family) {
             for (ecs::Entity employer : family.Game->Model.GetEntities<OrganizationStatusComponent>())
                 employer.At<OrganizationStatusComponent>().CurrentWealth = 90;
             family.Game->Pass(3);
             EXPECT_LT(job->Salary, 1001);
         }},
    };
    for (const Case& it : cases) {
        SCOPED_TRACE(it.Name);
        Family family;
        it.Before(family);
        family.HandOver();
        it.After(family);
        for (int start = 0; start < 2; ++start) {
            if (start == 1) family.Restart();
            family.Live(3);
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
    auto own = [&](AssetItemType kind, const Person& owner) {
        for (ecs::Entity entity : family.Game->Model.GetAssetsEntities())
            if (auto thing = Belongings::On(entity); thing->Kind == kind) {
                Ownership::HandOver(*family.Game->Model.World(), thing, &owner);
                family.Game->Model.Send(CreatePaymentRequest{
                    .OwnerId = thing->Id, .TargetId = family.Game->Me().Id, .Value = 10, .IgnoreMoneyCheck = true});
                return family.Game->Settle();
            }
    };
    const std::string father = family.Game->Me().Id, heir = Romance::NpcOf(family.Heir)->Id;
    own(AssetItemType::RealEstate, family.Game->Me());
    own(AssetItemType::Car, *Romance::NpcOf(family.Heir));
    auto belongings = [&] {
        ecs::World& world = *family.Game->Model.World();
        return std::tuple{Belongings::WorthOf(world, father), Belongings::WorthOf(world, heir),
                          Ownership::UpkeepOf(world, father)};
    };
    const auto before = belongings();
    EXPECT_GT(std::get<0>(before) * std::get<1>(before) * std::get<2>(before), 0);
    family.Restart();
    EXPECT_EQ(belongings(), before);
    for (ecs::Entity npc : family.Game->Model.GetNpcEntities())
        if (Romance::NpcOf(npc)->Id == heir) family.Heir = npc;
    family.HandOver();
    EXPECT_EQ(belongings(), before);
    family.Restart();
    EXPECT_EQ(belongings(), before);
}

} // namespace
