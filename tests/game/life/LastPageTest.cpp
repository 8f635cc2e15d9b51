/*
 * Checks what the last page and the profile tell about a life, and how long a death stays in the
 * model. The counters read relationship changes from a Tracker filled by hand, and the list of
 * schools comes from a character's occupation history. The last two tests run a sample life
 * instead: a death has to survive a restart from the same disk, but a new life has to clear it
 * away.
 */
#include "game/life/death/DeathPopup.h"
#include "game/life/main/ProfileScreenController.h"
#include "game/model/occupation/EducationService.h"
#include "support/samples/SampleLife.h"

#include <gtest/gtest.h>

namespace {

using Key = TrackPairKey;

TEST(LastPage, CountsEverybodyOnce) {
    engine::Runtime fresh;
    DeathPopup page;
    page.Tracker = std::make_shared<Tracker>();
    EXPECT_EQ(DeathScreenSystem::LoversCounter(page), "0");
    auto become = [&](const char* npc, const char* relationship) {
        page.Tracker->TrackMany<TrackPair>({{Key::LifeEventType, LifeEventType::RelationshipChanged},
                                            {Key::NpcId, std::string(npc)},
                                            {Key::PersonalRelationshipType, std::string(relationship)}});
    };
    // Ana becomes a lover twice with a quarrel between, yet counts once among the lovers and once
    // among the enemies. With Ben that makes 2 lovers and 1 enemy; Leo is the 1 child.
    for (auto [npc, relationship] : {std::pair{"Ana", "Lover"},
                                     {"Ana", "Enemy"},
                                     {"Ana", "Lover"},
                                     {"Ben", "Lover"},
                                     {"Leo", "Kid"},
                                     {"Mia", "StepKid"}})
        become(npc, relationship);
    // Here "Kid" is the id of a person and no relationship type is given, so a counter that
    // matched values without looking at their keys would find one child too many.
    page.Tracker->TrackMany<TrackPair>(
        {{Key::LifeEventType, LifeEventType::RelationshipChanged}, {Key::NpcId, std::string("Kid")}});
    EXPECT_EQ(DeathScreenSystem::LoversCounter(page), "2");
    EXPECT_EQ(DeathScreenSystem::EnemiesCounter(page), "1");
    EXPECT_EQ(DeathScreenSystem::ChildrensCounter(page), "1") << "not the one who came with somebody";
}

TEST(Profile, NamesOnlyTheHighestSchoolBesideAStudy) {
    engine::Runtime fresh;
    using enum EducationType;
    Character character("me", WorldDate(), nullptr, nullptr, 0);
    auto learn = [&](EducationType type) {
        // The service itself is the key, and each gets a fresh id, so learning the same type twice
        // makes two entries.
        character.OccupationHistory[std::make_shared<EducationService>(BaseObject::NewId(), type, 0.f)];
    };
    auto types = [&] {
        std::vector<EducationType> types;
        for (const auto& education : ProfileScreenController::EducationsOf(character)) types.push_back(education->Type);
        return types;
    };
    EXPECT_EQ(DeathScreenSystem::Educations(character), "-");
    for (EducationType type : {PrimarySchool, MiddleSchool, HighSchool}) learn(type);
    EXPECT_EQ(types(), (std::vector{PrimarySchool, MiddleSchool, HighSchool}));
    for (EducationType type : {University, University}) learn(type);
    // Once there is a university, the lower schools drop out and the highest stays. The two
    // university entries are listed as one.
    EXPECT_EQ(types(), (std::vector{HighSchool, University}));
}

TEST(LastPage, ComesBackAfterARestartThatGreetsNobody) {
    std::shared_ptr<engine::MemoryDisk> disk;
    auto& model = Vitora::Model::Instance;
    {
        SampleLife life(7);
        life.Show("baby");
        // This death comes from health at 0 and not from Death::Kill, so the game has to notice it
        // by itself while time passes.
        model().GetCharacter()->Parameters->Get(ParameterType::Health)->SetValue(0);
        life.Pass(1);
        ASSERT_TRUE(life.Press("OK"));
        life.Pass(1);
        engine::Single<ui::Stage>().Quit();
        // The pointer shares the disk and keeps it alive when the first game ends with this block.
        disk = life.Disk();
    }
    SampleLife life(8, disk);
    life.Pass(5);
    // Two entities is also what the next test finds right after a death, so the restart neither
    // loses the death nor adds to it.
    EXPECT_EQ(model().GetEntities<Components::DeathProcess>().size(), 2u) << life.Standing();
}

TEST(LastPage, LeavesNothingOfTheDeathToTheNextLife) {
    SampleLife life(7);
    life.Show("baby");
    auto& model = Vitora::Model::Instance();
    Death::Kill(model.GetFirst<Components::CharacterComponent>(), DeathType::Random);
    life.Pass(1);
    // Without this check the empty list at the end would prove nothing, as there might have been
    // no death at all.
    ASSERT_EQ(model.GetEntities<Components::DeathProcess>().size(), 2u);
    life.NewLife();
    life.Pass(1);
    EXPECT_TRUE(model.GetEntities<Components::DeathProcess>().empty());
}

} // namespace
