/*
 * Checks what follows an escape from prison: being caught again, by the search in a new year or
 * through a person met outside, the search fading with time, and what a restart keeps of a
 * prisoner or an escapee. PrisonEscapee puts the player on the run with a sentence and an escape
 * request, and the tests then tune the search settings to force an outcome. The save tests end one
 * game, keep its disk and start a second game on it, so the state they look at has come through
 * the saved data.
 */
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Inmate.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/social/communication/CommunicationEvents.h"

using namespace Components;

namespace {

struct PrisonEscapee : Inmate {
    EscapeeSearchSettings& Search = SettingsProvider::Get<EscapeeSearchSettings>();

    void RunFrom(int years) {
        Sentence(years);
        MyEntity.Put(PrisonEscapeRequest{});
        Wait();
        // Equal ends leave nothing to chance: being caught adds exactly two years.
        Search.AdditionalSentenceYears = {2, 2};
    }
};

TEST_F(PrisonEscapee, WhoIsFoundServesTheRestAndMoreAndArrivesWithAName) {
    RunFrom(3);
    // Chances are shares of 1, so a base of 2 makes the find certain instead of likely.
    Search._baseChance = 2;
    Model.NextIteration();
    Wait();
    ClosePopups();
    Wait();
    ASSERT_TRUE(Me->IsPrisoner());
    // Three years were open at the escape and two are added, which makes five.
    EXPECT_EQ(Cell().TimeLeft(), WorldDate::FromYears(5));
    EXPECT_EQ(Cell().Configuration.SecurityLevel, SecurityLevel::Medium);
    EXPECT_FALSE(MyEntity.Has<EscapeeComponent>());
    EXPECT_GE(My(ParameterType::Authority).Value(), 20 + 5 + 3);
    EXPECT_EQ(Mates().size(), 8u);

    const auto& year = Me->AgeLog.Log().Last().second.Records;
    EXPECT_GT(year.size(), 1u);
    const auto words = LocalizationProvider::GetAll({"crime/EscapeeSearch"}, "content/random/agelog");
    EXPECT_TRUE(std::ranges::count(words, year.back().Text)) << "and then " << year.back().Text;
}

TEST_F(PrisonEscapee, SomebodyWhoTellsSendsALiferBackForLife) {
    RunFrom(Life);
    Search._familyBonusChance = 2;
    for (Nav entry : {Nav::RelationshipsScreen, Nav::NpcScreen, Nav::ComplimentInteraction}) {
        Model.SendPointClickOfType(entry);
        Wait();
    }
    ASSERT_EQ(Shown("header"), "Found") << Game.Standing();
    Answer();
    Wait();
    EXPECT_TRUE(Cell().LifeSentence());
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Nav::MainScreen);
}

TEST_F(PrisonEscapee, TheSearchFadesAndIsGivenUp) {
    RunFrom(3);
    // Taken by reference, so moving the date back makes the escape 31 years old without living
    // through them.
    WorldDate& escaped = MyEntity.At<EscapeeComponent>().EscapeDate;
    escaped -= WorldDate::FromYears(31);
    EXPECT_NEAR(Search.Chance(CrimeType::Murder, 0, escaped), 0.14, 0.001);
    EXPECT_NEAR(Search.Chance(CrimeType::Embezzlement, 500000, escaped), 0.14, 0.001);
    ASSERT_TRUE(Game.AgeUp());
    EXPECT_FALSE(MyEntity.Has<EscapeeComponent>() || Me->IsPrisoner());
}

/// A life that is put somewhere, and the next start of the program.
struct StoredInmate : Inmate {
    // GoogleTest leaves TestBody pure virtual, so an empty one is needed to create the fixture as
    // a plain object.
    void TestBody() override {}
    std::shared_ptr<engine::MemoryDisk> Quit() {
        ClosePopups();
        engine::Single<ui::Stage>().Quit();
        return Game.Disk();
    }
};

TEST(PrisonSaves, BringBackTheTermTheBlockAndTheJob) {
    struct Case {
        int Age, Years, More;
        const char* Prison;
    };
    for (Case one : {Case{15, 2, 0, "teen"}, {30, Inmate::Life, 0, "maximum"}, {30, 3, 2, "medium"}}) {
        SCOPED_TRACE(one.Prison);
        // The disk and the time left outlive the inner block, at whose end the first game is gone
        // before the second one starts.
        std::shared_ptr<engine::MemoryDisk> disk;
        WorldDate left;
        {
            StoredInmate life;
            life.SetAge(*life.Me, one.Age);
            life.Sentence(one.Years);
            life.Serve(1);
            // Adds something in the last case only: 3 years less 1 served plus 2 leaves 4.
            Extensions::AddSentence(life.MyEntity, WorldDate::FromYears(one.More));
            life.MyEntity.Put(PrisonJobComponent{3, PrisonJobType::Cook, 7});
            life.Wait();
            left = life.Cell().TimeLeft();
            disk = life.Quit();
        }
        HeadlessGame next(2, disk);
        next.Pass(1);
        auto& model = Vitora::Model::Instance();
        ecs::Entity me = model.GetFirst<CharacterComponent>();
        const Prison* cell = PrisonOf(*model.GetCharacter());
        ASSERT_TRUE(cell);
        EXPECT_EQ(cell->Configuration.Id, one.Prison);
        EXPECT_EQ(cell->TimeLeft(), left);
        EXPECT_EQ(Cellmates(*me.Home(), *model.GetCharacter()).size(), 8u);
        EXPECT_EQ(me.At<PrisonJobComponent>().YearsWorked, 3);
        EXPECT_EQ(model.GetEntities<PrisonVacancyComponent>().size(), 4u);
        EXPECT_EQ(next.Faults(), std::vector<std::string>());
    }
}

TEST(PrisonSaves, KeepAnEscapeeWanted) {
    std::shared_ptr<engine::MemoryDisk> disk;
    {
        StoredInmate life;
        life.Sentence(6);
        life.MyEntity.Put(PrisonEscapeRequest{});
        life.Wait();
        disk = life.Quit();
    }
    HeadlessGame next(2, disk);
    next.Pass(1);
    const auto& escapee = Vitora::Model::Instance().GetFirst<CharacterComponent>().At<EscapeeComponent>();
    EXPECT_EQ(escapee.YearsLeft, 6);
    // The component holds just an id, so the crime it points to must have been saved as well.
    EXPECT_TRUE(Vitora::Model::Instance().GetCharacter()->FindCrimeById(escapee.CrimeId));
}

} // namespace
