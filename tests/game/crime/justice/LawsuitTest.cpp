/*
 * Brings civil matters against others to court and checks what becomes of them. Wronged posts a
 * matter through the world, Sue picks the first matter and the first lawyer and confirms, and the
 * next Say closes the verdict. Fee, chance and compensation are fixed by the fixture, so the sums
 * can be worked out exactly.
 */
#include "game/career/CareerRequests.h"
#include "game/crime/justice/Culprit.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace {

struct Suing : Culprit {
    ecs::Entity Opponent = Parents.at(0);

    void Wronged(CivilProcedureType type, std::string by, int modifier = 0, WorldDate date = {}) {
        World().Post(CivilProcedureRequest{{{}, Me->Id, std::move(by), type, modifier}, date});
        Wait();
    }
    void Sue() {
        ASSERT_TRUE(Tap(Nav::Lawsuit));
        Choose({0, 0});
        Say();
    }
    Suing() {
        // The lawyer costs 300 and wins with a chance of 50, to which the modifier of a matter is
        // added.
        Set<LawsuitSettings>().PriceList = {{LawyersType::Chip, {300, 300}, 50}};
        Set<LawsuitSettings>().Compensation = {1000, 1000};
    }
};

TEST_F(Suing, AWinPaysTheFeeBackAndThePartyStaysUntilTheLastMatter) {
    // 50 + 50 = 100 is a certain win, 50 - 51 = -1 a certain loss.
    Wronged(CivilProcedureType::Beating, Of(Opponent).Id, 50);
    Wronged(CivilProcedureType::Harassment, Of(Opponent).Id, -51);
    Wronged(CivilProcedureType::Fight, "who has left");
    Wronged(CivilProcedureType::Fight, "who has left");
    Wronged(CivilProcedureType::Surgery, "a surgeon");
    ASSERT_TRUE(Tap(Nav::Lawsuit));
    const std::string name = ScreenUtils::AsISay(Of(Opponent));
    // Five were posted, but the two fights with the same person are one matter.
    ASSERT_EQ(Options(0).size(), 4u);
    EXPECT_EQ(Options(0)[1], "Harassment (" + name + ")");
    EXPECT_EQ(Options(0)[2], "Assault (a stranger)");
    Escape();

    Sue();
    EXPECT_TRUE(Tells("crime/Lawsuit", "win/court") && Reads(name));
    // 10000 - 300 + 300 + 1000; the lost suit below only takes its 300.
    EXPECT_FLOAT_EQ(Money(), 11000);
    EXPECT_TRUE(Opponent.Has<ParticipantCivilProcedure>());
    Say();
    Sue();
    EXPECT_TRUE(Tells("crime/Lawsuit", "lose/court"));
    EXPECT_FLOAT_EQ(Money(), 10700);
    EXPECT_FALSE(Opponent.Has<ParticipantCivilProcedure>());
    Say();

    // One short of the fee, so the fight and the surgery both stay open.
    SetMoney(MyEntity, 299);
    Sue();
    Say();
    EXPECT_EQ(Count<CivilProcedureInit>(), 2u);
    EXPECT_TRUE(IsOver());
}

TEST_F(Suing, EveryBeatingIsAMatterAndAFightIsOne) {
    for (CivilProcedureType type : {CivilProcedureType::Beating, CivilProcedureType::Fight})
        for (int blow = 0; blow < 4; ++blow) Wronged(type, Of(Opponent).Id);
    // Four beatings and one fight make five; a suit uses up its matter whether it is won or lost.
    for (std::size_t waiting = 4 + 1; waiting > 0; --waiting) {
        EXPECT_EQ(Count<CivilProcedureInit>(), waiting);
        Sue();
        Say();
    }
    EXPECT_EQ(Count<CivilProcedureInit>(), 0u);
}

TEST_F(Suing, WhoIsFiredSuesAboutTheJob) {
    std::string job = TakeJob().Name(Me.get());
    MyEntity.Put(BossDismissalRequest{});
    Wait();
    ClosePopups();
    Set<LawsuitSettings>().PriceList[0].chance = 100;
    Sue();
    EXPECT_TRUE(Tells("crime/Lawsuit", "win/dismissal") && Reads(job));
}

TEST_F(Suing, MattersEndWithTimeAndWithTheDefendant) {
    Set<LawsuitSettings>().AgeAccess = -10;
    for (int months : {-48, -47}) Wronged(CivilProcedureType::Beating, "anybody", 0, WorldDate::FromMonths(months));
    Wronged(CivilProcedureType::Beating, Of(Opponent).Id);
    Death::Kill(Opponent, DeathType::Old);
    Wait();
    ClosePopups();
    // The matter against the dead opponent is gone at once, without a new year.
    EXPECT_EQ(Count<CivilProcedureInit>(), 2u);
    ASSERT_TRUE(Game.AgeUp());
    // The two left lie one month apart, and the age limit of a matter falls between them.
    EXPECT_EQ(Count<CivilProcedureInit>(), 1u);
    Set<LawsuitSettings>().AgeAccess = 18;
    // With so long a shelf life it is AgeAccess, back at 18, that ends the last matter.
    Set<LawsuitSettings>().ShelfLifeCase = 99;
    ASSERT_TRUE(Game.AgeUp());
    EXPECT_EQ(Count<CivilProcedureInit>(), 0u);
}

} // namespace
