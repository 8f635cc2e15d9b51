/*
 * Plays police stops, trials, old crimes and prison appeals through the game's popups, from a
 * caught crime to a verdict, release or death. A typical test fixes the years with TermIs, opens a
 * case with Arrest, answers with Say and Hire, then reads the popup, the money and
 * CourtComponents, whose term field carries the years from the arrest into the trial. Random
 * outcomes are pinned by Chance().Script, which has to be filled before the answer that uses it
 * up. The restart tests replace the whole game, so they do without the fixture and call Culprit's
 * static helpers.
 */
#include "game/core/ContentCheck.h"
#include "game/crime/court/AppealSettings.h"
#include "game/crime/court/TrialSettings.h"
#include "game/crime/justice/Culprit.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/things/Shopper.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/death/TimeMachine.h"
#include "game/life/start/StartPopup.h"
#include "support/Restart.h"

using namespace Components;

namespace {

// Empty fixtures that only group the tests by name. The test library builds a new one for each
// TEST_F, so the settings made by Culprit's constructor are applied again before every test.
struct Police : Culprit {};
struct Trial : Culprit {};
struct OldCrimes : Culprit {};
struct Appeals : Culprit {};

TEST_F(Police, EveryAnswerHasItsPrice) {
    struct Case {
        int Age;
        Reply Said;
        std::vector<float> Draws;
        std::optional<int> Years; ///< none for who walks free
        bool Fight = false;
    };
    Set<DetentionSettings>().ContributionChance = 40;
    TermIs(2);
    SetExactly(My(SkillType::Physical), 50);
    // Draws run from 0 to 1 and chances are percentages: with ContributionChance at 40, a draw of
    // 0.39 takes a year off and 0.41 changes nothing. Shouting under 18 adds one year without a
    // fight even on the lowest draw, while at 18 a low draw brings a fight and two years. Fleeing
    // with Physical 50 against professionalism 50 fails on a second draw of 0.5 and succeeds on
    // 0.51.
    for (const Case& it : std::vector<Case>{{30, Help, {0.39f}, -1},
                                            {30, Help, {0.41f}, 0},
                                            {30, Shout, {0.36f}, 1},
                                            {12, Shout, {0}, 1},
                                            {17, Shout, {0}, 1},
                                            {18, Shout, {0.34f}, 2, true},
                                            {30, Flee, {0.5f, 0.5f}, 1},
                                            {30, Flee, {0.5f, 0.51f}, {}}}) {
        SCOPED_TRACE(testing::Message() << it.Age << " says " << it.Said << " at " << it.Draws.back());
        SetAge(*Me, it.Age);
        My(ParameterType::Health).Set(100);
        Arrest();
        ASSERT_TRUE(IsArrest());
        Escape();
        ASSERT_TRUE(IsArrest()) << "nobody swipes the police away";
        Chance().Script(it.Draws);
        Say(it.Said);
        if (it.Years) {
            EXPECT_EQ(IsCharges(), !it.Fight) << "a fight is told before the charges";
            if (it.Fight) Say();
            // The text names only the size of the change, so -1 and 1 read alike, and 0 must leave
            // the sentence out.
            const int years = std::abs(*it.Years);
            EXPECT_EQ(Reads(" " + Court::TermText(years, false) + "."), years > 0) << Shown();
            auto& record = Model.GetFirst<CourtComponents>().At<CourtComponents>();
            EXPECT_EQ(record.term, 2 + *it.Years);
            // A term of 1 less the free lawyer's one year leaves nothing to plead over. The case
            // ends here, and the next row starts with a culprit who is not in prison.
            record.term = 1;
            Hire(Free);
        }
        Say();
        EXPECT_TRUE(IsOver()) << Game.Standing();
        EXPECT_EQ(Count<CourtComponents>() + Count<DetentionProcess>(), 0u);
    }
}

TEST_F(Police, ABribeCountsInThousandsAndMustBePaid) {
    auto offer = [&](float steps, float draw) {
        Say(Bribe);
        if (steps > 1) All<SliderView>().at(0)->Slider.Set(steps);
        Chance().Script({draw});
        Say(0);
    };
    Arrest();
    Say(Bribe);
    // Place 1 leaves the bribe without an offer and returns to the officer's question, so that
    // offer can press Bribe again.
    Say(1);
    // The slider counts in steps of 500, so 100 steps are 50,000, more than the bank holds. The
    // three draws fit a limit of 0.75 that falls by 0.01 for each full thousand: 0.26 passes here,
    // 0.76 passes at 500, and 0.739 stays under the 0.74 that 1,500 would need.
    offer(100, 0.26f);
    EXPECT_TRUE(Tells("crime/Detention", "bribe_no_money"));
    Say();
    offer(1, 0.76f); // an untouched slider offers its start, not the last offer
    EXPECT_TRUE(Tells("crime/Detention", "bribe_successful"));
    EXPECT_FLOAT_EQ(Money(), 9500);
    Say();
    EXPECT_TRUE(IsOver());

    TermIs(5);
    Arrest();
    offer(3, 0.739f); // 1,500 adds 1
    EXPECT_TRUE(IsCharges());
    EXPECT_TRUE(Reads("It adds 2 years"));
    // A refused bribe costs years but no money: 5 plus 2 is 7, and the bank still holds 9,500.
    EXPECT_EQ(Model.GetFirst<CourtComponents>().At<CourtComponents>().term, 7);
    EXPECT_FLOAT_EQ(Money(), 9500);
}

TEST_F(Police, OnlyTheCharacterIsDetainedAndOnlyForWhatTheyDid) {
    auto crime = Crimes::Commit(Of(Parents.at(0)), CrimeType::Arson);
    PopupQueueManager::Instance().CreateQueueIfNotExist("theirs");
    Crimes::Caught(World(), Of(Parents[0]), *crime, {.Queue = "theirs"});
    // Blames the character for the parent's deed. Neither this call nor the one above, which has a
    // queue of its own, may leave a request behind.
    Crimes::Caught(World(), *Me, *crime);
    Wait();
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Count<DetentionRequest>(), 0u);
}

TEST_F(Police, NobodyIsTriedWhoDiedOfTheDeedOrTheArrest) {
    // Covers both moments of death: health at zero before the arrest, or falling to zero while the
    // officer waits for an answer.
    for (bool before : {true, false}) {
        SetExactly(My(ParameterType::Health), before ? 0 : 100);
        Arrest();
        if (!before) {
            ASSERT_TRUE(IsArrest());
            SetExactly(My(ParameterType::Health), 0);
            Say(Help);
        }
        EXPECT_EQ(Shown("header"), LocalizationProvider::GetRandom("you_dead_pp_title"));
        EXPECT_EQ(Count<CourtComponents>() + Count<DetentionProcess>(), 0u);
        EXPECT_FALSE(Me->IsPrisoner());
        // Undoes the death by hand, because the second round needs the same character alive and no
        // popup left over.
        SetExactly(My(ParameterType::Health), 100);
        MyEntity.Remove<DeathProcess>();
        Model.Send(HideCurrentPopup{});
        Wait();
        PopupQueueManager::Instance().Clear();
    }
}

/// No officer comes to a cell or on the way there, and no matter is forgotten.
TEST_F(Police, ComeForOneMatterAfterTheOther) {
    struct Case {
        Reply Said;
        int Arrests, Charges, Years;
    };
    // The state carries over from row to row. In the second row, 5 years less the free lawyer's
    // one make 4, and each further matter costs 5 + 1 - 1 = 5, which gives 14. The third row
    // starts from those 14 and ends at 29.
    TermIs(5);
    SetExactly(My(SkillType::Physical), 100);
    // The last one is a prisoner's. Who is inside gets a year on top.
    for (const Case& it : {Case{Flee, 3, 0, 0}, {Help, 1, 3, 4 + 5 + 5}, {Help, 0, 3, 14 + 3 * 5}}) {
        SCOPED_TRACE(it.Years);
        for (CrimeType type : {CrimeType::Burglary, CrimeType::Arson, CrimeType::Vandalize})
            Crimes::Caught(World(), *Me, *Crimes::Commit(*Me, type));
        Wait();
        int arrests = 0, charges = 0;
        // The cap of 20 turns a popup that keeps coming back into a wrong count instead of an
        // endless loop.
        for (int popups = 0; popups < 20 && CurrentPopup(); ++popups) {
            if (IsArrest()) {
                ++arrests;
                EXPECT_FALSE(Me->IsPrisoner());
                EXPECT_EQ(Count<DetentionProcess>(), 1u);
                if (it.Said == Flee) Chance().Script({0});
                Say(it.Said);
            } else if (IsCharges()) {
                ++charges;
                Hire(Free);
            } else {
                Say();
            }
        }
        EXPECT_EQ(std::pair(arrests, charges), std::pair(it.Arrests, it.Charges));
        EXPECT_EQ(Me->IsPrisoner() ? Cell().SentenceTerm().TotalYears() : 0, it.Years);
        EXPECT_FALSE(Crimes::IsTaken(World()));
    }
}

TEST_F(Trial, FromTheChargesIntoPrison) {
    TermIs(9);
    Set<TrialActivitySettings>().CourtLawyers[1].Price = {4000, 4000};
    // This crime is committed but not caught. The verdict settles it together with the burglary,
    // hence two resolved out of two.
    Crimes::Commit(*Me, CrimeType::Vandalize);
    Arrest();
    Say(Help);
    Hire(Elite);
    EXPECT_TRUE(Tells("crime/Trial", "not_enough_money"));
    Say();
    Hire(Paid);
    EXPECT_FLOAT_EQ(Money(), 6000);
    // The refused elite lawyer must have left the term alone: 9 years less 2 for the paid one are
    // 7, and the confession takes 2 more, so 5 are served.
    EXPECT_TRUE(Reads("7 years"));
    Say(Confess);
    EXPECT_TRUE(Tells("crime/Trial", "verdict/content"));
    ASSERT_TRUE(Me->IsPrisoner());
    EXPECT_EQ(Cell().SentenceTerm().TotalYears(), 5);
    EXPECT_TRUE(Reads("5 years") && Reads(Cell().Configuration.SecurityLevelName()));
    EXPECT_EQ(Record(), std::pair(2, 2));
    ClosePopups();
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Count<CourtComponents>(), 0u);
}

TEST_F(Trial, APleaBelowAYearSendsHomeAndChangesNoPrison) {
    TermIs(3);
    // Counted beforehand so that a prison created for a sentence nobody serves would show. Here 3
    // years less 1 and 2 leave 0.
    std::size_t places = Count<OrganizationComponent>();
    Arrest();
    Say(Help);
    Hire(Free);
    Say(Confess);
    EXPECT_TRUE(Tells("crime/Trial", "verdict/no_guilty"));
    EXPECT_EQ(Count<OrganizationComponent>(), places);
    Say();

    Sentence(10);
    ClosePopups();
    TermIs(1); // and one for who is inside
    Arrest();
    // There is no officer to answer, since a prisoner is charged at once. The sum 1 + 1 - 1 - 2
    // falls below zero and must not shorten the 10 years already running.
    Hire(Free);
    Say(Confess);
    EXPECT_TRUE(Tells("crime/Trial", "verdict/no_guilty"));
    EXPECT_EQ(Cell().SentenceTerm().TotalYears(), 10);
}

TEST_F(Trial, NobodyBargainsLifeDown) {
    TermIs(30);
    Arrest(CrimeType::Murder);
    Say(Help);
    Hire(Free);
    Say(Confess);
    // The lawyer and the confession would bring 30 years down to 27, yet the sentence stays life.
    EXPECT_TRUE(Cell().LifeSentence());
}

TEST_F(Trial, AnEscapeeGetsMoreYearsAndTheStrictestPrison) {
    TermIs(1);
    Set<EscapeeSearchSettings>().AdditionalSentenceYears = {2, 2};
    MyEntity.Put(EscapeeComponent{.CrimeId = Crimes::Commit(*Me, CrimeType::Arson)->Id});
    Arrest();
    Say(Help);
    Hire(Free);
    Say(Deny);
    // One year for the crime and 2 for the escape, less the free lawyer's one, make 2.
    EXPECT_EQ(Cell().SentenceTerm().TotalYears(), 2);
    EXPECT_EQ(Cell().Configuration.SecurityLevel, SecurityLevel::Maximum);
}

TEST_F(Trial, APrisonerGoesStraightToCourtAndKeepsTheCountedTerm) {
    Sentence(10);
    ClosePopups();
    TermIs(10);
    // The year added for an inmate and the one the free lawyer takes off cancel out, so each trial
    // adds 10. At 30 the text speaks of life while the cell keeps the counted years.
    for (auto [total, key] : {std::pair{20, "add_sentence"}, {30, "add_sentence_life"}}) {
        Arrest();
        Hire(Free);
        Say(Deny);
        EXPECT_TRUE(Tells("crime/Trial", key));
        ClosePopups();
        EXPECT_EQ(Cell().SentenceTerm().TotalYears(), total);
    }
    EXPECT_TRUE(IsOver());
}

TEST_F(Trial, WhatWasEmbezzledIsPaidBackWithMoneyAndTheCheapestThings) {
    TermIs(5);
    SetMoney(MyEntity, 2000);
    Set<AssetsSettings>().SellPriceModifier = 1;
    // The dearest car is handed over first, so selling in order of purchase would fail the test.
    // The 2,000 in cash leave 3,000 of the damage open; the cars worth 1,000 and 4,000 go, the one
    // worth 10,000 stays, and the surplus is not paid out.
    for (float value : {10000.f, 1000.f, 4000.f})
        Ownership::HandOver(World(), Shopper::Make(AssetItemType::Car, value), Me.get());
    auto info = std::make_shared<EmbezzlementInfo>();
    info->DamageAmount = 5000;
    Arrest(CrimeType::Embezzlement, info);
    Say(Help);
    Hire(Free);
    Say(Deny);
    EXPECT_TRUE(Reads("5,000"));
    EXPECT_FLOAT_EQ(Money(), 0);
    EXPECT_FLOAT_EQ(Belongings::WorthOf(World(), Me->Id), 10000);
    EXPECT_FALSE(PopupQueueManager::Instance().HasPopupOfType<DefaultPopup>()) << "the bank writes no warning";
}

TEST_F(Trial, ACaseThatCannotGoOnIsReportedAndHoldsNothingUp) {
    TermIs(5);
    Arrest();
    Say(Help);
    // Takes away the deed the open case rests on, so the next answer meets a case that cannot be
    // continued.
    Me->CrimeHistoryList.clear();
    Hire(Free);
    EXPECT_TRUE(IsOver()) << Game.Standing();
    EXPECT_EQ(Count<CourtComponents>(), 0u);
}

TEST_F(Trial, TheNextLifeInheritsNoProceedings) {
    Arrest();
    Say(Help);
    // A lawsuit is opened beside the criminal case, so that both kinds are seen to end with the
    // old life.
    World().Post(CivilProcedureRequest{{.PlaintiffId = Me->Id, .DefendantId = "anybody"}, {}});
    Wait();
    ASSERT_EQ(Count<CourtComponents>() + Count<CivilProcedureComponents>(), 2u);
    World().Post(NewWorldRequest{});
    Wait();
    ASSERT_NE(Model.GetCharacter(), Me);
    EXPECT_EQ(Count<CourtComponents>() + Count<CivilProcedureComponents>(), 0u);
}

TEST_F(Trial, GoingBackToBeforeTheCrimeLeavesNoCase) {
    for (int year = 0; year < 2; ++year) ASSERT_TRUE(Game.AgeUp());
    ClosePopups();
    Arrest();
    Say(Help);
    ASSERT_TRUE(IsCharges());
    EventSystem::Send(Messages::TimeMachineUse(1));
    Game.Pass(6);
    EXPECT_EQ(Count<CourtComponents>() + Count<DetentionProcess>(), 0u);
    EXPECT_TRUE(Model.GetCharacter()->CrimeHistoryList.empty());
    ClosePopups();
    EXPECT_TRUE(IsOver());
}

TEST_F(Trial, WhoDiesDuringItHearsItToTheEndAndThenDies) {
    TermIs(1);
    Arrest();
    Say(Help);
    // Death falls between the arrest and the hearing. With a term of 1 the free lawyer ends the
    // case, and only then may the dying begin; a later arrest must open nothing for someone
    // already dying.
    Death::Kill(MyEntity, DeathType::Fight);
    Hire(Free);
    Say();
    EXPECT_TRUE(MyEntity.Has<DeathProcess>());
    Arrest();
    EXPECT_EQ(Count<CourtComponents>() + Count<DetentionProcess>(), 0u);
}

TEST(TrialAfterARestart, AsksTheSameQuestionWithTheSameTerm) {
    // The optional lets QuitAndStart take the game down and build another in its place. The
    // lambdas look up the model, the case and the money anew on each call, since references taken
    // earlier would belong to the former game.
    std::optional<HeadlessGame> game(std::in_place, 3);
    auto model = []() -> Vitora::Model& { return Vitora::Model::Instance(); };
    auto press = [&](std::size_t place) {
        Culprit::All<ActionButtonView>().at(place)->Button.Press();
        game->Pass(1);
    };
    auto restart = [&] {
        QuitAndStart(game, 4);
        game->Pass(2);
        if (auto* popup = Culprit::CurrentPopup(); popup && popup->Shows<StartPopup>()) press(0);
    };
    auto term = [&] { return model().GetFirst<CourtComponents>().At<CourtComponents>().term; };
    auto money = [&] { return Culprit::Money(model().GetFirst<CharacterComponent>()); };
    game->NewLife();
    while (game->AnswerPopup()) game->Settle();
    auto me = model().GetCharacter();
    Culprit::SetAge(*me, 30);
    Culprit::SetMoney(model().GetFirst<CharacterComponent>(), 10000);
    Crimes::Caught(*model().World(), *me, *Crimes::Commit(*me, CrimeType::Arson));
    model().Send(CivilProcedureRequest{{.PlaintiffId = me->Id, .DefendantId = "anybody", .Modifier = 7}, {}});
    // Lets go of the character before the first restart, so that the test keeps nothing of the old
    // game alive.
    me.reset();
    game->Pass(1);

    restart();
    ASSERT_TRUE(Culprit::IsArrest()) << game->Standing();
    press(Culprit::Bribe);
    // A draw of 0 makes the bribe fail and adds two years. TermIs is not used here, so the term is
    // only compared with its own value after the restart.
    Chance().Script({0});
    press(0);
    int charged = term();

    restart();
    ASSERT_TRUE(Culprit::IsCharges()) << game->Standing();
    EXPECT_TRUE(Culprit::Reads("It adds 2 years"));
    EXPECT_EQ(term(), charged);
    // With 20 years, enough is left after the lawyer's cut for a plea to follow.
    model().GetFirst<CourtComponents>().At<CourtComponents>().term = 20;
    Culprit::Choose({Culprit::Paid});
    press(0);
    auto [cut, left] = std::pair(term(), money());
    EXPECT_LT(left, 10000);

    restart();
    EXPECT_TRUE(Culprit::Tells("crime/Trial", "plea/content"));
    // The fee and the cut were settled before the restart, and loading must not apply either a
    // second time.
    EXPECT_EQ(std::pair(term(), money()), std::pair(cut, left));
    EXPECT_EQ(model().GetFirst<CivilProcedureInit>().At<CivilProcedureComponents>().Info.Modifier, 7);
}

TEST(TrialAfterARestart, HearsAllThatWaits) {
    std::optional<HeadlessGame> game(std::in_place, 3);
    game->NewLife();
    while (game->AnswerPopup()) game->Settle();
    {
        // The inner block ends before the first restart, so this pointer does not outlive its
        // game.
        auto me = Vitora::Model::Instance().GetCharacter();
        Culprit::SetAge(*me, 30);
        for (CrimeType type : {CrimeType::Burglary, CrimeType::Murder, CrimeType::Arson})
            Crimes::Caught(*Vitora::Model::Instance().World(), *me, *Crimes::Commit(*me, type));
    }
    game->Pass(1);
    std::string told;
    for (int popups = 0; popups < 30; ++popups) {
        // Restarting before each popup makes every question survive a save and a load. One arrest
        // is enough for three matters, because the first verdict puts the culprit in prison, where
        // no officer comes.
        QuitAndStart(game, 4);
        game->Pass(2);
        auto* popup = Culprit::CurrentPopup();
        if (popup && popup->Shows<StartPopup>()) {
            game->AnswerPopup();
            game->Pass(2);
            popup = Culprit::CurrentPopup();
        }
        if (!popup) break;
        const bool isCharges = Culprit::IsCharges();
        if (isCharges) Culprit::Choose({Culprit::Free});
        told += Culprit::IsArrest() ? "arrest " : isCharges ? "charges " : "";
        // At an arrest the button is Help; elsewhere it is the first one, which at the plea means
        // Confess.
        Culprit::All<ActionButtonView>().at(Culprit::IsArrest() ? Culprit::Help : 0)->Button.Press();
        game->Pass(2);
    }
    EXPECT_EQ(told, "arrest charges charges charges ");
    EXPECT_TRUE(Vitora::Model::Instance().GetCharacter()->IsPrisoner());
}

TEST(OldCrimeChance, FallsInThreeBands) {
    // From 50, each of the first five years takes off 3, each of the next five 2 and each later
    // one 1. After 6 years that gives 50 - 15 - 2 = 33, after 14 it gives 50 - 15 - 10 - 4 = 21.
    TheCrimeSettings row{CrimeType::Arson, 50, 3, 2, 1};
    for (auto [years, chance] : {std::pair{0, 50}, {1, 47}, {5, 35}, {6, 33}, {10, 25}, {11, 24}, {14, 21}})
        EXPECT_FLOAT_EQ(row.ChanceAt(years), static_cast<float>(chance)) << years;
}

TEST_F(OldCrimes, TheMildestIsTriedTheOldestIsClosedAndTheNewestWaits) {
    for (TheCrimeSettings& row : Set<CrimeListSettings>().CrimeList) row = {row.CrimeType, 100};
    auto add = [&](CrimeType type, int year) {
        Me->CrimeHistoryList.Add(std::make_shared<Crime>(type, WorldDate::FromYears(year)));
    };
    // Once the year turns to 1, the shoplifting is 15 years old, the car theft 14 and the murder
    // 4. The first is closed for its age, the car theft is tried as the milder of the other two,
    // and the murder is settled with it. Only the crime of the new year stays open, so three of
    // four are resolved.
    add(CrimeType::Shoplifting, -14);
    add(CrimeType::Murder, -3);
    add(CrimeType::CarTheft, -13);
    add(CrimeType::Vandalize, 1); // of the year that is about to begin
    ASSERT_TRUE(Game.Press("agePlus"));
    Wait();
    // Clicks away whatever else the new year brings, for at most ten popups.
    for (int i = 0; i < 10 && !Tells("crime/OldCrimes", "content") && Game.AnswerPopup(); ++i) Wait();
    EXPECT_TRUE(Reads("Car theft") && Reads("14"));
    EXPECT_EQ(Record(), std::pair(4, 3));
    Say();
    EXPECT_TRUE(IsArrest());
    EXPECT_EQ(Count<DetentionProcess>(), 1u);
}

TEST_F(Appeals, ShortenOrFreeAndComeOnlyEveryFewYears) {
    auto& values = Set<PrisonAppealSettings>();
    auto appeal = [&](Counsel firm) {
        ASSERT_TRUE(Tap(Nav::PrisonAppeal));
        Hire(firm);
    };
    Sentence(10);
    ClosePopups();
    appeal(Elite);
    EXPECT_TRUE(Tells("crime/PrisonAppeal", "no_money"));
    Say();
    // With -1 a full release is ruled out and with 100 a shorter term is certain, so this appeal
    // has one possible end. It follows the unpaid attempt at once, which shows that a refusal for
    // lack of money starts no waiting time.
    values.FreeFullChance = -1;
    values.FreeYearsChance = 100;
    appeal(Free);
    EXPECT_TRUE(Reads("1 off, 9 to go."));
    ClosePopups();
    EXPECT_EQ(Cell().SentenceTerm().TotalYears(), 9);

    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(35));
    EXPECT_FALSE(Tap(Nav::PrisonAppeal));
    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(36));
    values.FreeFullChance = 100;
    appeal(Free);
    EXPECT_FALSE(Me->IsPrisoner());
}

TEST_F(Appeals, AgainstLifeCostAndFail) {
    // Even a certain success must not help against a life sentence, and the fee is still gone.
    Set<PrisonAppealSettings>().PaidFullChance = 100;
    Sentence(Life);
    ClosePopups();
    ASSERT_TRUE(Tap(Nav::PrisonAppeal));
    EXPECT_TRUE(Tells("crime/PrisonAppeal", "text_life"));
    Hire(Paid);
    EXPECT_TRUE(Tells("crime/PrisonAppeal", "unsuccessful"));
    EXPECT_LT(Money(), 10000);
}

TEST(CourtContent, FaultsNameFileAndField) {
    engine::Runtime fresh;
    // Hitman is the last entry, so removing it yields exactly one fault, compared word for word.
    // The lawyer's fault is checked only up to the entry's name, which leaves the rest of its
    // wording free.
    SettingsProvider::Get<CrimeListSettings>().CrimeList.pop_back();
    SettingsProvider::Get<TrialActivitySettings>().CourtLawyers[0].Price.Max = 1;
    EXPECT_EQ(ContentFaults::Of(SettingsProvider::Get<CrimeListSettings>(), "CrimeListSettings"),
              std::vector<std::string>{"CrimeList.json: CrimeList: Hitman is missing"});
    EXPECT_TRUE(ContentFaults::Of(SettingsProvider::Get<TrialActivitySettings>(), "TrialActivitySettings")
                    .at(0)
                    .starts_with("TrialActivity.json: CourtLawyers: FreeLawyer"));
}

} // namespace
