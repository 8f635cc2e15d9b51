/*
 * Starts whole lives from a seed and checks the world they begin with, how they run over decades,
 * and how they survive saving, loading and a new start. Life drives the game: Begin creates the
 * town and the family, LiveOneYear moves on, Saved and Load carry the state across. Describe turns
 * a person into text, which serves for printing, for failure traces and for comparing two worlds.
 * Seeds make the random families repeatable, so a failure can be played again.
 */
#include "engine/Log.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/OrganizationSaveData.h"
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/creation/BirthEntry.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/GenerationSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/save/PersonSaveData.h"
#include "support/Life.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>
#include <set>

namespace {

std::string Describe(const Person& person) {
    std::string text = person.FullName() + ", " + std::to_string(person.AgeInYears()) + ", " +
                       reflect::NameOf(person.Race) + ", " + reflect::NameOf(person.Gender);
    // Each entry reads as ages and not as dates: a job begun at 18 and left at 25 shows as 18-25.
    for (const auto& [occupation, period] : person.OccupationHistory) {
        auto year = [&](WorldDate date) { return std::to_string((date - person.BirthDate).TotalYears()); };
        // An end date of MinValue marks an occupation that is still going on.
        text += "\n      " + year(period.StartDate) + "-" +
                (period.EndDate == WorldDate::MinValue ? "now" : year(period.EndDate)) + " " +
                occupation->Name(&person) + (occupation->Organization ? " at " + occupation->Organization->Name() : "");
    }
    return text;
}

TEST(NewLife, BeginsWithATownAFamilyAndADiary) {
    Life life;
    life.Begin();
    EXPECT_EQ(life.All<WorldComponent>().size(), 1u);
    EXPECT_EQ(life.All<LocationComponent>().size(), 1u);
    int schools = 0;
    // Organizations with a status component are not counted here, only those without one.
    for (ecs::Entity entity : life.All<OrganizationComponent>()) schools += !entity.Has<OrganizationStatusComponent>();
    EXPECT_EQ(schools, 14) << "thirteen schools and the orphanage";
    auto self = life.Self();
    ASSERT_TRUE(self);
    EXPECT_EQ(self->FullName(), "Ada Hartwell");
    EXPECT_EQ(self->AgeInYears(), 0);
    EXPECT_TRUE(life.All<CharacterOverrides>().empty()) << "choices hold for one life";
    int parents = 0;
    for (const auto& npc : life.Npcs()) parents += npc->FamilyRelationship == FamilyRelationshipType::Parent;
    EXPECT_EQ(parents, 2);
    ASSERT_EQ(self->AgeLog.Log().Count(), 1u);
    EXPECT_NE(self->AgeLog.LastRecord().Text.find("Ada Hartwell"), std::string::npos);
    EXPECT_TRUE(Vitora::Model::Instance().BlocksOfNextIteration().empty());
    EXPECT_TRUE(LocalizationProvider::Missed().empty()) << *LocalizationProvider::Missed().begin();
}

TEST(NewLife, TellsOfHomeAndSiblingsInThePlayersLanguage) {
    Life life;
    life.Begin();
    life.Self()->BirthLocation = std::make_shared<Location>("home", "Germany", "Bremen");
    // Born two years before year 0, when the player is born, which makes her the older one.
    Npc sister("sister", WorldDate::FromYears(-2), nullptr, nullptr, 0);
    sister.Gender = Genders::Female;
    for (auto [language, home, words] : {std::tuple{"en", "Bremen, Germany", "an older sister"},
                                         std::tuple{"es", "Bremen, Alemania", "una hermana mayor"}}) {
        LocalizationProvider::Load(language);
        EXPECT_EQ(SiblingWords(sister, *life.Self(), "born_sibling_sister"), words);
        // The entry is written anew for each language, and the country is translated while the
        // city stays as it is.
        EXPECT_NE(BirthEntry(life.World, *life.Self()).find(home), std::string::npos) << home;
    }
}

TEST(NewLife, GivesAHundredFamiliesPastsThatAddUp) {
    // The variable only has to exist; its value is not looked at. With it, the families are
    // printed for reading.
    bool print = std::getenv("PRINT_FAMILIES");
    int siblings = 0, workers = 0;
    for (std::uint64_t seed = 0; seed < 100; ++seed) {
        Life life(seed);
        CharacterOverrides choices{
            "Ada", "Hartwell", Genders::Female, Extensions::GetRandomElement(reflect::ValuesOf<Race>()), {}, nullptr};
        life.Begin(choices);
        auto self = life.Self();
        if (print)
            std::cout << "\n== " << self->BirthLocation->ToString() << "\n" << self->AgeLog.LastRecord().Text << "\n";
        // One parent of the child's race is enough, so this is gathered over the family and judged
        // after the loop.
        bool oneLikeTheChild = false;
        // Begins with the child's own name, so that neither a parent nor a sibling may bear it.
        std::set<std::string> names{self->FirstName};
        for (ecs::Entity entity : life.All<NpcComponent>()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (print)
                std::cout << "  " << npc.FamilyRelationshipStatus() << " " << Describe(npc) << "\n      owns "
                          << entity.At<Wallet>().Money->Value() << "\n";
            SCOPED_TRACE(Describe(npc));
            EXPECT_EQ(npc.LastName, self->LastName);
            EXPECT_TRUE(names.insert(npc.FirstName).second) << "each has a name of their own";
            EXPECT_TRUE(npc.AppearanceState());
            if (npc.IsParent()) {
                EXPECT_TRUE(Range(20, 40).Contains(static_cast<float>(npc.AgeInYears())));
                oneLikeTheChild |= npc.Race == self->Race;
            } else {
                // Whoever is not a parent counts as a sibling. Each parent must be at least 20
                // years older, so a parent of 32 can have a child of 12 at most.
                ++siblings;
                for (const auto& parent : life.Npcs())
                    if (parent->IsParent()) {
                        EXPECT_GE(parent->AgeInYears() - npc.AgeInYears(), 20);
                    }
            }
            // The earliest start allowed for the next occupation: the fifth birthday at first,
            // then the end of the one before. Starting on the very day the last one ended is fine.
            WorldDate last = npc.BirthDate + WorldDate::FromYears(5);
            int running = 0;
            for (const auto& [occupation, period] : npc.OccupationHistory) {
                EXPECT_GE(period.StartDate, last) << "one thing after the other";
                EXPECT_LE(period.StartDate, WorldDateModule::CurrentDate()) << "nothing begins in the future";
                EXPECT_GE(period.Duration().TotalMonths(), 0);
                bool runs = period.EndDate == WorldDate::MinValue;
                running += runs;
                if (runs) {
                    // The same object is expected, not an equal one: the running entry of the
                    // history and the current occupation are shared.
                    EXPECT_EQ(npc.CurrentOccupation, occupation);
                } else {
                    EXPECT_LE(period.EndDate, WorldDateModule::CurrentDate());
                    last = period.EndDate;
                }
                if (dynamic_cast<const SimpleWorkService*>(occupation.get())) {
                    // Counts jobs and not people, so somebody with two jobs behind them adds two.
                    ++workers;
                    EXPECT_GE((period.StartDate - npc.BirthDate).TotalYears(), 18);
                }
                ASSERT_TRUE(occupation->Organization);
            }
            EXPECT_LE(running, 1);
            bool isMinor = npc.AgeInYears() < 18;
            // Holds both ways: a minor owns exactly nothing, and an adult must not stand at zero.
            EXPECT_EQ(entity.At<Wallet>().Money->Value() == 0, isMinor);
            // Only minors older than five must have an occupation. A child of five may still be at
            // home, and an adult may be without work.
            EXPECT_TRUE(npc.CurrentOccupation || !isMinor || npc.AgeInYears() <= 5) << "children go to school";
        }
        EXPECT_TRUE(oneLikeTheChild);
    }
    // Totals over the hundred families, more than 0.4 siblings and 1.2 jobs for each on average.
    // They guard against rules that hold only because hardly anybody was made.
    EXPECT_GT(siblings, 40);
    EXPECT_GT(workers, 120);
}

TEST(NewLife, LastsNinetyYearsWithoutAnError) {
    Life life(7);
    std::vector<std::string> errors;
    // Kept in a variable until the test ends, and declared after errors, which the listener writes
    // to, so it goes first.
    const auto reading =
        engine::Single<engine::Log>().Listen([&](std::string_view text, std::string_view, engine::LogType type) {
            // Whatever is not mere information counts, not just what is logged as an error.
            if (type != engine::LogType::Info) errors.emplace_back(text);
        });
    life.Begin();
    for (int year = 1; year <= 90; ++year) {
        // Nobody but the player grows much older than 85, so the family is cleared away before the
        // year is lived.
        for (ecs::Entity entity : life.All<NpcComponent>()) // as death would
            if (entity.At<NpcComponent>().Npc->AgeInYears() > 85) entity.Put(ToDestroyRequest{});
        life.LiveOneYear();
        // Stops at the first year that did not pass, since the later ones would only repeat the
        // failure.
        ASSERT_EQ(life.Self()->AgeInYears(), year);
    }
    EXPECT_TRUE(errors.empty()) << errors.front();
    EXPECT_LT(life.All<OrganizationComponent>().size(), 60u) << "employers whom everybody left go";
}

TEST(NewLife, GoesOnAfterItWasSavedAndLoaded) {
    // One text for the player with the diary, one for each NPC, and the number of organizations
    // last, so the list is two longer than the number of NPCs.
    auto describe = [](Life& life) {
        std::vector<std::string> people{Describe(*life.Self()) + life.Self()->AgeLog.AsString(*life.Self())};
        for (ecs::Entity entity : life.All<NpcComponent>()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            people.push_back(Describe(npc) + npc.RelationshipStatus() + npc.GetServiceGroupId() +
                             npc.AppearanceState()->GetCachedAppearanceData() +
                             std::to_string(entity.At<Wallet>().Money->Value()) +
                             std::to_string(npc.Skills->Get(SkillType::Applied)->Value()) +
                             (entity.Has<SimulatableNpcComponent>() ? "simulated" : ""));
        }
        people.push_back(std::to_string(life.All<OrganizationComponent>().size()));
        return people;
    };
    SaveDataLoaded saved;
    std::vector<std::string> before;
    WorldDate date;
    {
        Life life(5);
        life.Begin();
        for (int year = 0; year < 30; ++year) life.LiveOneYear();
        // Load takes the date apart from the saved data, so it has to be noted while this life
        // still runs.
        date = WorldDateModule::CurrentDate();
        before = describe(life);
        saved = life.Saved();
    }
    {
        // Another seed than the first life had, so an equal description must come from the save
        // and not from the same random choices.
        Life life(6);
        life.Load(saved, date);
        EXPECT_EQ(describe(life), before);
        for (int year = 0; year < 5; ++year) life.LiveOneYear();
        // Thirty years before the save and five after it.
        EXPECT_EQ(life.Self()->AgeInYears(), 35);
    }
    // What is broken, or names a place that is gone, costs that entry, not the person.
    auto& npcs = static_cast<Save::NpcSaveData&>(*saved.SaveData.at(typeid(Save::NpcSaveData))).Npcs;
    // The save is damaged in place, which is why the intact load above has to come first. Each
    // person now names an employer or school that does not exist.
    for (auto& npc : npcs) npc.OccupationHistory.at(0).ServiceId = npc.CurrentOccupationId = "nowhere";
    npcs.at(0).ParametersSave.clear();
    // A skill with an upper limit of 0 has no width to measure a share by; the check for Art below
    // expects a value of at most 1 all the same.
    npcs.at(1).SkillsSave.at(0).Max = 0;
    npcs.emplace_back();
    auto& services = static_cast<Save::ServicesSaveData&>(*saved.SaveData.at(typeid(Save::ServicesSaveData)));
    services.EducationServices.at(0).Type = EducationType(99);
    Life life(8);
    life.Load(saved, date);
    // The two extra entries are the player and the organization count. Equality means that no
    // damaged person was dropped and that the empty record added nobody.
    EXPECT_EQ(life.Npcs().size() + 2, before.size());
    for (const auto& npc : life.Npcs()) {
        EXPECT_FALSE(npc->CurrentOccupation);
        // Includes the person whose parameters were all removed from the save.
        EXPECT_TRUE(npc->Parameters->Get(ParameterType::Health));
        EXPECT_LE(npc->Skills->Get(SkillType::Art)->NormalizedValue(), 1);
    }
    // A repaired world must also be able to go on and be stored again.
    life.LiveOneYear();
    life.Saved();
}

TEST(NewLife, ComesOutTheSameForTheSameSeed) {
    // Joins the diary, the pasts and the faces after twenty years, so a random choice that escapes
    // the seed is likely to show.
    auto story = [](std::uint64_t seed) {
        Life life(seed);
        life.Begin();
        for (int year = 0; year < 20; ++year) life.LiveOneYear();
        std::string text = life.Self()->AgeLog.AsString(*life.Self());
        for (const auto& npc : life.Npcs()) text += Describe(*npc) + npc->AppearanceState()->GetCachedAppearanceData();
        return text;
    };
    // Both runs share one process, so anything the first leaves behind that sways the second shows
    // up here too.
    EXPECT_EQ(story(3), story(3));
    // Guards against a story that ignores the seed and would pass the line above.
    EXPECT_NE(story(3), story(4));
}

TEST(NewLife, LeavesNobodyWithoutANameOrAFace) {
    Life life;
    // An empty first name and a blank last name both count as not chosen, and real ones have to be
    // filled in.
    life.Begin({"", " ", Genders::any, Race::Nigerian, {}, nullptr});
    EXPECT_GE(life.Self()->FirstName.size(), 2u);
    EXPECT_GE(life.Self()->LastName.size(), 2u);
    EXPECT_TRUE(life.Self()->AppearanceState());
}

TEST(NewLife, ReplacesTheOldWorldWithAllThatWasInIt) {
    Life life;
    life.Begin();
    // Copied as text, because the entity that holds it is gone after the second Begin.
    std::string old = life.All<WorldComponent>().at(0).At<WorldComponent>().Id;
    // Lets the clock and the town move on, so that the new start has something to reset.
    for (int year = 0; year < 3; ++year) life.LiveOneYear();
    life.Begin({"Tom", "Bell", Genders::Male, Race::Nigerian, {{ParameterType::Looks, 77.f}}, nullptr});
    ASSERT_EQ(life.All<WorldComponent>().size(), 1u);
    ASSERT_EQ(life.All<CharacterComponent>().size(), 1u);
    EXPECT_EQ(life.Self()->Parameters->Get(ParameterType::Looks)->Value(), 77);
    EXPECT_EQ(WorldDateModule::CurrentDate().TotalMonths(), 0);
    // Anybody left over from the first life would still carry its world id.
    for (ecs::Entity entity : life.All<PersonComponent>()) EXPECT_NE(entity.At<PersonComponent>().WorldId, old);
    for (ecs::Entity entity : life.All<OrganizationComponent>())
        EXPECT_NE(entity.At<OrganizationComponent>().WorldId, old);
    EXPECT_EQ(life.All<LocationComponent>().size(), 1u);
}

} // namespace
