/*
 * Sends requests for strangers into a running game and checks who turns up: their age, gender,
 * past and money, and how long they stay. Summon carries each test: it sends a request, lets the
 * game run briefly and collects the entities that bear the expected marker. ExpectAdults builds on
 * it for encounters that must not happen to a minor. The later tests cover people who may come to
 * a child, and what a year or a save does to those who were met.
 */
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "../../activities/Afternoon.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"

using namespace Components;

namespace {

struct Strangers : Afternoon {
    // Requests name the world they are meant for, and the player's own is the one that gets an
    // answer.
    const std::string World = MyEntity.At<CharacterComponent>().WorldId;

    /// Whoever came, without the marker.
    template<class Marker, class Request> std::vector<ecs::Entity> Summon(Request request, int times = 1) {
        for (int i = 0; i < times; ++i) Model.Send(request);
        Game.Pass(0.1);
        // The request has to be used up by now, or it could bring more people during a later call.
        EXPECT_FALSE(Model.GetFirst<Request>());
        auto came = Model.GetEntities<Marker>();
        // Taking the marker off keeps these people out of the next Summon for the same marker. The
        // entities themselves live on.
        for (ecs::Entity entity : came) entity.Remove<Marker>();
        return came;
    }
    static Npc& NpcOf(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }

    template<class Marker, class Request> void ExpectAdults(Request request, Range ages, Genders gender) {
        SCOPED_TRACE(typeid(Request).name());
        // Sets both ages itself, so calls can follow each other whatever age the last one left
        // behind.
        SetAge(*Me, 17);
        EXPECT_TRUE(Summon<Marker>(request).empty());
        SetAge(*Me, 20);
        // Eight requests must bring eight people, one each, which also gives the random ages and
        // genders some chance to go wrong.
        auto came = Summon<Marker>(request, 8);
        EXPECT_EQ(came.size(), 8u);
        for (ecs::Entity entity : came) {
            EXPECT_TRUE(ages.Contains(static_cast<float>(NpcOf(entity).AgeInYears()))) << NpcOf(entity).AgeInYears();
            EXPECT_EQ(NpcOf(entity).Gender, gender);
            // Asked only where the genders differ, because the player of this test is straight and
            // some requests bring women to her.
            if (gender != Me->Gender) EXPECT_TRUE(NpcOf(entity).MyConnect(*Me)) << "who asks me home could love me";
            EXPECT_FALSE(NpcOf(entity).IsRelationship());
            EXPECT_TRUE(entity.Has<Wallet>());
        }
    }
};

TEST_F(Strangers, OfTheNightAreAdultsAndComeOnlyToAdults) {
    Me->Gender = Genders::Female;
    Me->Sexuality = Sexuality::Straight;
    const Genders him = Genders::Male, her = Genders::Female;
    ExpectAdults<DateNpcComponent>(GenerateNpcForBlindDate{World}, {18, 30}, him);
    // The request allows 15 to 19, but the lower end is lifted to 18. In the same way a bar guest
    // asked for at 16 comes at 18, and a range of 10 to 20 becomes 18 to 20.
    ExpectAdults<StripNpcComponent>(GenerateStripNpc{World, {15, 19}, {50, 60}, her}, {18, 19}, him);
    ExpectAdults<BarNpcComponent>(GenerateBarNpc{World, 16}, {18, 18}, him);
    ExpectAdults<ClubNpcComponent>(GenerateClubNpc{World, 33}, {33, 33}, him);
    ExpectAdults<GeneratedForThreesomeSexNpcComponent>(GenerateNpcForThreesomeSexRequest{World, {26, 35}, her},
                                                       {26, 35}, her);
    ExpectAdults<NpcForDattingAppComponent>(GeneratedNpcForDattingAppComponent{World, {36, 50}, 9}, {36, 50}, him);
    ExpectAdults<LGTBNpcComponent>(GenerateNpcForLGBTDateRequest{World, {10, 20}, her}, {18, 20}, her);
    ExpectAdults<HookUpNpcComponent>(GenerateNpcForHookUp{World}, {18, 29}, him);
    ExpectAdults<DatingRouletteNpcComponent>(GenerateNpcForDatingRoulette{World}, {18, 29}, him);
    ExpectAdults<PartyNpcComponent>(GenerateNpcForParty{World}, {18, 29}, him);
    // The upper end of this request is not reached: 39 is asked for and 38 is the oldest expected.
    ExpectAdults<SurrogateComponent>(GenerateSurrogatesRequest{World, 1, {21, 39}}, {21, 38}, her);
    EXPECT_TRUE(Summon<HookUpNpcComponent>(GenerateNpcForHookUp{"another world"}).empty());
}

TEST_F(Strangers, WhomIMeetHaveAPastAndALifeOfTheirOwn) {
    SetAge(*Me, 33);
    ecs::Entity met = Summon<ClubNpcComponent>(GenerateClubNpc{World, 33}).at(0);
    // The tie is made before the years pass, since the same person has to be there after each of
    // them.
    NpcOf(met).SetPersonalRelationship(PersonalRelationshipType::Friend);
    EXPECT_TRUE(NpcOf(met).FindLastCompletedEducation());
    for (int year = 0; year < 3; ++year) {
        ASSERT_TRUE(Game.AgeUp());
        const auto* studies = dynamic_cast<const EducationService*>(NpcOf(met).CurrentOccupation.get());
        // The cast gives null for a job or for no occupation at all, so only attending a school
        // fails here.
        EXPECT_FALSE(studies && studies->IsSchool());
    }
    EXPECT_TRUE(NpcOf(met).CurrentOccupation);
}

TEST_F(Strangers, WhoComeToAChildAreItsMatchOrHaveAJobToDo) {
    SetAge(*Me, 15);
    for (ecs::Entity opponent : Summon<NpcForFightComponent>(GenerateNpcForFight{World, "one"}, 12))
        EXPECT_TRUE(Range(10, 17).Contains(static_cast<float>(NpcOf(opponent).AgeInYears())));
    // Unlike the encounters of the night, these come to a child of six, and they are adults
    // themselves.
    SetAge(*Me, 6);
    EXPECT_TRUE(IsAdult(NpcOf(Summon<PoliceNpcComponent>(GeneratePoliceNpc{World}).at(0))));
    Npc& hitman = NpcOf(Summon<HitmanComponent>(GenerateHitmanNpc{World}).at(0));
    EXPECT_EQ(hitman.AgeInYears(), 18);
    EXPECT_GE(hitman.Skills->Get(SkillType::Physical)->Value(), 50);
}

TEST_F(Strangers, OpponentsGoWithTheYearButEnemiesStay) {
    auto opponents = Summon<NpcForFightComponent>(GenerateNpcForFight{World, "one"}, 2);
    // Only the second gets a tie, so the first shows what happens to an opponent without one.
    NpcOf(opponents.at(1)).SetPersonalRelationship(PersonalRelationshipType::Enemy);
    ASSERT_TRUE(Game.AgeUp());
    EXPECT_FALSE(opponents[0].Alive());
    EXPECT_TRUE(opponents[1].Alive());
}

/// An officer, a killer, an opponent: whoever came for one thing.
TEST_F(Strangers, WhoPassedByIsNotStoredUnlessAnEnemy) {
    const std::vector met{Summon<PoliceNpcComponent>(GeneratePoliceNpc{World}).at(0),
                          Summon<HitmanComponent>(GenerateHitmanNpc{World}).at(0),
                          Summon<NpcForFightComponent>(GenerateNpcForFight{World, "one"}).at(0)};
    // The order matters, because the enmity is not taken back: first nobody is stored, then each
    // of the same three. No year passes in between, which would send away those without a tie.
    for (bool enemies : {false, true}) {
        if (enemies)
            for (ecs::Entity stranger : met) NpcOf(stranger).SetPersonalRelationship(PersonalRelationshipType::Enemy);
        Model.Send(SaveDataRequest{});
        Game.Settle();
        const auto& stored = engine::Single<SaveDataManager>().GetSaveData<Save::NpcSaveData>().Npcs;
        // The flag serves as the expected number of records, 0 for a stranger and 1 for an enemy,
        // so a person stored twice fails as well.
        for (ecs::Entity stranger : met)
            EXPECT_EQ(std::ranges::count(stored, NpcOf(stranger).Id, &Save::NpcSave::Id), enemies);
    }
}

} // namespace
