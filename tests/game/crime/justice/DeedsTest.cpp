/*
 * Commits the crimes through their menu entries and checks the pay, the karma, the police and what
 * goes on record. Do taps a deed, fills in the dropdowns, scripts the draws and confirms; GetAway
 * then outruns the officer, so that the next deed can follow without a trial. Settings are often
 * cut down to a few choices with equal range ends, which makes amounts exact, and draws on either
 * side of a limit show where it lies. Contract adds the steps for ordering a killing.
 */
#include "game/crime/deeds/DeedSettings.h"
#include "game/crime/deeds/Murder.h"
#include "game/crime/justice/Culprit.h"
#include "game/economy/things/Shopper.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/TextEnriching.h"
#include "game/social/GiftSettings.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace {

struct Deeds : Culprit {
    /// With the last entry of every dropdown, unless `entries` say otherwise.
    void Do(Nav deed, std::vector<float> draws, std::vector<int> entries = {}) {
        ASSERT_TRUE(Tap(deed));
        // Starts after the entries given, so {0} settles the first dropdown and leaves the later
        // ones at their last option.
        for (std::size_t i = entries.size(); i < All<DropdownWithTitle>().size(); ++i)
            entries.push_back(static_cast<int>(Options(i).size()) - 1);
        Choose(entries);
        // Scripted after the form is filled in, so that opening it cannot use up the draws.
        Chance().Script(std::move(draws));
        Say(deed == Nav::MailTheft ? 0 : -1);
    }
    // Returns the number of options when the person is not offered, and a test below relies on
    // that to prove an absence.
    int PlaceOf(const Npc& npc) const {
        auto names = Options(0);
        return static_cast<int>(std::ranges::find(names, npc.FullNameAndRelationship()) - names.begin());
    }
    /// The result is read, and the officer outrun.
    void GetAway() {
        Say();
        ASSERT_TRUE(IsArrest());
        // The second draw decides the flight and a high one wins, so 1 gives the best chance.
        Chance().Script({0, 1});
        Say(Flee);
        Say();
    }
};

TEST_F(Deeds, OpenWithAge) {
    TakeJob();
    std::map<Nav, int> from{{Nav::Crime, 12},    {Nav::Shoplifting, 12},  {Nav::Vandalize, 12}, {Nav::MailTheft, 12},
                            {Nav::Burglary, 14}, {Nav::Embezzlement, 18}, {Nav::Murder, 18},    {Nav::TrainRobbery, 18},
                            {Nav::Hitman, 18},   {Nav::PrisonMurder, 18}, {Nav::Lawsuit, 18}};
    // Minimum ages of 0 in the settings must not open these crimes to minors: the limit of 18
    // holds whatever is configured. The job taken above keeps embezzlement from being closed for
    // another reason.
    Set<MurderSettings>().MinAge = Set<HitmanSettings>().YearsToAccess = Set<TrainRobberySettings>().MinAge = 0;
    for (int age : {11, 12, 14, 17, 18}) {
        SetAge(*Me, age);
        for (auto [deed, first] : from)
            EXPECT_EQ(Entry(deed)->GetButtonData().DisableState, age < first) << reflect::NameOf(deed) << " " << age;
    }
}

TEST_F(Deeds, NoChildIsAVictim) {
    for (int age : {12, 17, 18}) {
        for (ecs::Entity npc : Model.GetNpcEntities()) SetAge(Of(npc), age);
        EXPECT_EQ(Entry(Nav::Hitman)->GetButtonData().DisableState, age < 18);
        ASSERT_TRUE(Tap(Nav::Murder));
        EXPECT_EQ(Options(0).size() > 1, age >= 18);
        Escape();
    }
}

TEST_F(Deeds, NoAdultHitsAChildAndNoChildStealsWine) {
    Set<GiftSettings>()._giftPresets = {{"Kite", 7, 6}, {"RedWine", 28, 18}};
    Set<BurglarySettings>().MinAge = 12;
    // A house of 500 is out of reach, and with both police chances at 0 only the mishap is left: a
    // fall for a minor, a fight with the owner for an adult.
    Set<BurglarySettings>().HouseTypes = {{"house/small", 0, {1, 1}, {500, 500}}};
    Set<BurglarySettings>().CaughtCopsChance = Set<BurglarySettings>().OwnerFightAndToPoliceChance = 0;
    for (int age : {12, 17, 18}) {
        SetAge(*Me, age);
        My(ParameterType::Health).Set(100);
        Do(Nav::Burglary, {});
        EXPECT_TRUE(Tells("crime/Burglary", age < 18 ? "fall" : "owner_fight"));
        EXPECT_LT(My(ParameterType::Health).Value(), 100);
        Say();

        Do(Nav::Shoplifting, {1});
        // Do takes the last gift on offer, which is the wine from 18 on and the kite before that.
        EXPECT_EQ(LastDiaryLine().find("kite") == std::string::npos, age >= 18);
        Say();
        // The fight leaves a lawsuit and a new person in the town. Taking the last of each relies
        // on both having just been added.
        const auto& suit = Model.GetEntities<CivilProcedureComponents>().back().At<CivilProcedureComponents>();
        const Npc& opponent = Of(Model.GetNpcEntities().back());
        EXPECT_EQ(suit.Info.DefendantId, opponent.Id) << "it came to blows";
        EXPECT_EQ(IsAdult(opponent), age >= 18);
        ClosePopups();
        EXPECT_TRUE(IsOver());
    }
}

TEST_F(Deeds, ShopliftingPaysAShareAndAllowsOneMoreThanItsLimit) {
    Set<GiftSettings>()._giftPresets = {{"Kite", 50, 0}};
    Set<ShopliftingSettings>().PerYear = 1;
    SetExactly(My(ParameterType::Karma), 50);
    ASSERT_TRUE(Tap(Nav::Shoplifting));
    EXPECT_EQ(Options(0), std::vector<std::string>{"A kite (50)"});
    // Leaves the form without stealing, which adds no crime and uses up none of the yearly
    // allowance.
    Say(0);
    Do(Nav::Shoplifting, {0.69f});
    // A kite worth 50 brings 40, four fifths of its price. The two thefts cost 6 karma together,
    // and with PerYear at 1 the third attempt is the one refused.
    EXPECT_FLOAT_EQ(Money(), 10040);
    Say();
    Do(Nav::Shoplifting, {0.84f});
    GetAway();
    EXPECT_EQ(Record(), std::pair(2, 1));
    EXPECT_FLOAT_EQ(My(ParameterType::Karma).Value(), 44);
    ASSERT_TRUE(Tap(Nav::Shoplifting));
    EXPECT_TRUE(Tells("crime/Shoplifting", "no_more"));
}

TEST_F(Deeds, WhoIsBeatenToDeathHasTheirEnd) {
    Set<GiftSettings>()._giftPresets = {{"Kite", 50, 0}};
    Do(Nav::Shoplifting, {1});
    // Health and strength drop only now, between the theft and the fight, so that it is the fight
    // that kills.
    SetExactly(My(ParameterType::Health), 0.01f);
    Me->Skills->Get(SkillType::Physical)->Set(0);
    Say();
    EXPECT_TRUE(MyEntity.Has<DeathProcess>()) << Game.Standing();
}

TEST_F(Deeds, VandalismLeavesParentsAtHome) {
    for (ecs::Entity parent : Parents) Of(parent).Parameters->Get(ParameterType::Relationship)->Set(100);
    ASSERT_TRUE(Tap(Nav::Vandalize));
    // A place equal to the number of options means that the parent is not on the list.
    EXPECT_EQ(PlaceOf(Of(Parents.at(0))), std::ssize(Options(0)));
    Escape();
    Do(Nav::Vandalize, {0.74f}, {0});
    Say();
    Do(Nav::Vandalize, {0.76f});
    EXPECT_TRUE(IsArrest());
    EXPECT_EQ(Record(), std::pair(2, 1));
}

TEST_F(Deeds, MailTheftIsRecordedOnlyByThePoliceAndStaysOpen) {
    auto& values = Set<MailTheftSettings>();
    Set<GiftSettings>()._giftPresets = {{"Kite", 150, 0}};
    auto steal = [&](float MailTheftSettings::*outcome) {
        // With one chance at 1 and the others at 0 the outcome does not depend on the draw, so
        // none is scripted.
        values.SuccessChance = values.SuccessEmptyChance = values.FightChance = values.ScoldedChance =
            values.PoliceChance = 0;
        values.*outcome = 1;
        Do(Nav::MailTheft, {});
    };
    steal(&MailTheftSettings::SuccessChance);
    EXPECT_FLOAT_EQ(Money(), 10150);
    Say();
    steal(&MailTheftSettings::ScoldedChance);
    Say();
    steal(&MailTheftSettings::FightChance);
    EXPECT_TRUE(Tells("crime/MailTheft", "unsuccess_fight"));
    Escape();
    steal(&MailTheftSettings::PoliceChance);
    GetAway();
    // Only the theft that brought the police is on record, yet the next attempt is refused after
    // four, so the limit does not go by the record.
    EXPECT_EQ(Record(), std::pair(1, 0));
    ASSERT_TRUE(Tap(Nav::MailTheft));
    EXPECT_TRUE(Tells("crime/MailTheft", "toomuch"));
}

TEST_F(Deeds, ABurglarMustBeatTheHouse) {
    auto& values = Set<BurglarySettings>();
    values.Tools = {{"tool/torch", SkillType::Tech, {10, 10}, 100}, {"tool/gadget", SkillType::IT, {}, 99999}};
    values.HouseTypes = {{"house/small", 0, {3, 3}, {50, 50}}, {"house/manor", 31, {}, {}}};
    values.BurglaryTypes = {{"kind/quick", 1.5f}};
    values.HousesToShow = 9;
    values.OwnerFightChance = values.OwnerFightAndToPoliceChance = 0;
    SetExactly(My(ParameterType::Karma), 50);
    ASSERT_TRUE(Tap(Nav::Burglary));
    EXPECT_EQ(Options(1).size(), 6u);
    Escape();

    Do(Nav::Burglary, {});
    EXPECT_TRUE(Tells("crime/Burglary", "not_enough_money"));
    // The visit costs karma even though the tool could not be paid for.
    EXPECT_FLOAT_EQ(My(ParameterType::Karma).Value(), 47);
    Say();
    SetExactly(My(SkillType::Tech), 41);
    Do(Nav::Burglary, {}, {0});
    // The torch adds 10 to the skill: 41 makes 51 and beats the house's 50, while 40 makes 50 and
    // a tie loses. The loot of 3 divided by 1.5 is 2, so 10,000 - 100 + 2 leaves 9,902.
    EXPECT_FLOAT_EQ(Money(), 9902);
    Say();
    SetExactly(My(SkillType::Tech), 40);
    Do(Nav::Burglary, {}, {0});
    GetAway();
    EXPECT_EQ(Record(), std::pair(1, 0));
    // The visit that failed for lack of money counts, the one left with Escape does not.
    EXPECT_EQ(Visits::Today("Burglary"), 3);
}

TEST(EmbezzlementSchemes, EndAtTheLastThatIsOpen) {
    EmbezzlementSettings settings;
    settings.EmbezzlementVariants = {{}, {}, {}};
    settings.EmbezzlementVariants[1].YearsInCompany = 3;
    settings.EmbezzlementVariants[2].HeadOfCompany = true;
    settings.EmbezzlementVariants[2].YearsOnHead = 2;
    // The list is cut after the last open scheme, not filtered. Two years at a medium firm miss
    // the 3 years of the second scheme but open the third, so all three are listed; with one year
    // only the first remains. At a big firm the third is open from the start.
    for (auto [type, years, count] :
         {std::tuple{"Medium", 2, 3u}, {"Medium", 1, 1u}, {"Big", 0, 3u}, {"Small", 2, 1u}, {"Small", 3, 2u}})
        EXPECT_EQ(settings.GetList(type, years).size(), count) << type << years;
}

TEST_F(Deeds, AnEmbezzlementRemembersItsDamage) {
    EXPECT_FALSE(Tap(Nav::Embezzlement));
    TakeJob().Salary = 20000;
    Set<EmbezzlementSettings>().PerYear = 1;
    // The 500 and a tenth of the 20,000 salary make 2,500. The draw has to exceed 0.5, so 0.51
    // pays and 0.5 ends with the police and no damage.
    Set<EmbezzlementSettings>().EmbezzlementVariants = {{"scheme/cash", 50, {500, 500}, {10, 10}}};
    auto damage = [&] { return dynamic_cast<EmbezzlementInfo&>(*Me->CrimeHistoryList.back()->CrimeInfo).DamageAmount; };
    float before = Money();
    Do(Nav::Embezzlement, {0.51f});
    EXPECT_FLOAT_EQ(damage(), 2500);
    Say();
    Do(Nav::Embezzlement, {0.5f});
    EXPECT_FLOAT_EQ(damage(), 0);
    EXPECT_FLOAT_EQ(Money(), before + 2500);
    GetAway();
}

TEST_F(Deeds, OfATrainRobberyOnlyTheSaleIsOnRecord) {
    auto& values = Set<TrainRobberySettings>();
    values.PerYear = 9;
    values.MoneyForProduct = {100, 100};
    values.MoneyForDrugs = {1000, 1000};
    Do(Nav::TrainRobbery, {0.36f});
    EXPECT_TRUE(Tells("crime/TrainRobbery", "result_unsuccess"));
    Say();
    Do(Nav::TrainRobbery, {0, 0.5f});
    Say();
    EXPECT_EQ(Record(), std::pair(0, 0));
    // At 0 the sale goes through, and 101 lies above every percentage, so the second sale is
    // caught and unpaid. That makes 10,000 + 100 for the goods + 1,000 for the drugs. The two
    // crimes on record are the two sales.
    for (float police : {0.f, 101.f}) {
        values.ChancePolice = police;
        Do(Nav::TrainRobbery, {0, 0.5f}, {0, 0});
        EXPECT_TRUE(Tells("crime/TrainRobbery", "result_drugs"));
        Say(1);
    }
    GetAway();
    EXPECT_FLOAT_EQ(Money(), 11100);
    EXPECT_EQ(Record(), std::pair(2, 1));
}

TEST_F(Deeds, AMurderKillsOrMakesAnEnemy) {
    auto& values = Set<MurderSettings>();
    // Kept as a shared pointer, so that the victim can still be named and compared after death.
    auto victim = Parents.at(0).At<NpcComponent>().Npc;
    values.PerYear = 9;
    values.PoliceChance = values.EnemyChance = 100;
    // Bare hands at -1 cannot kill and the car at 100 cannot miss. The second way appears only
    // once the culprit owns a car, so the list grows from one entry to two.
    values.MurderVariantsList = {{"way/hands", -1}, {"way/car", 100, SkillType::Tech, true}};
    auto attempt = [&](std::size_t ways) {
        ASSERT_TRUE(Tap(Nav::Murder));
        ASSERT_EQ(Options(1).size(), ways);
        Choose({PlaceOf(*victim), static_cast<int>(ways) - 1});
        Say();
    };
    attempt(1);
    EXPECT_TRUE(Tells("crime/Murder", "no_kill_police"));
    EXPECT_EQ(victim->PersonalRelationship(), PersonalRelationshipType::Enemy);
    GetAway();
    ClosePopups();

    Ownership::HandOver(World(), Shopper::Make(AssetItemType::Car, 100), Me.get());
    attempt(2);
    EXPECT_TRUE(Tells("crime/Murder", "kill") && Reads(ScreenUtils::AsISay(*victim)));
    EXPECT_EQ(Count<DeadNpcComponent>(), 1u);
    EXPECT_EQ(Record(), std::pair(2, 1));
    // The cause of death may be any of several lines, so each is filled in with the victim's
    // details and compared.
    auto told = [&](const char* key) {
        for (const std::string& line : LocalizationProvider::GetAll(key))
            if (TextEnriching::EnrichText(line, *victim) ==
                Model.GetFirst<DeadNpcComponent>().At<DeadNpcComponent>().DeathReason)
                return true;
        return false;
    };
    EXPECT_TRUE(told("death/npc/Murder"));
}

TEST_F(Deeds, ABurglarMayDieOfTheOwner) {
    auto& values = Set<BurglarySettings>();
    values.HouseTypes = {{"house/small", 0, {1, 1}, {500, 500}}};
    values.CaughtCopsChance = values.OwnerFightAndToPoliceChance = 0;
    // With health at 1 the owner's attack is fatal, and the settings above leave no other outcome.
    My(ParameterType::Health).Set(1);
    Do(Nav::Burglary, {});
    EXPECT_TRUE(Tells("crime/Burglary", "owner_fight_death")) << Game.Standing();
}

TEST_F(Deeds, InPrisonAnAttackOnAGuardMakesDangerousAndGoesToCourt) {
    auto& values = Set<PrisonMurderSettings>();
    values.MurderVariantsList = {{"way/hands", -1}};
    values.PoliceChance = 100;
    Sentence(10);
    ClosePopups();
    SetExactly(My(ParameterType::Dangerous), 0);
    ASSERT_TRUE(Tap(Nav::PrisonMurder));
    EXPECT_EQ(Options(0).size(), 2 + Mates().size());
    // Entry 1 is the guard. The attack leads to charges without an arrest in between, because the
    // culprit is already inside.
    Choose({1, 0});
    Say();
    EXPECT_GE(My(ParameterType::Dangerous).Value(), 11);
    EXPECT_EQ(Me->CrimeHistoryList.back()->CrimeType, CrimeType::PrisonMurder);
    Say();
    EXPECT_TRUE(IsCharges());
}

struct Contract : Deeds {
    // Members are initialised after the base class, so Parents is already filled when Victim reads
    // it.
    HitmanSettings& Values = Set<HitmanSettings>();
    std::shared_ptr<Npc> Victim = Parents.at(0).At<NpcComponent>().Npc;

    Contract() {
        Values.PerYear = 9;
        Values.CostRange = {1000, 1000};
        Values.MoreMoneyMultiplier = {0.5f, 0.5f};
        Values.MoreMoneyChance = -1;
    }
    void Order(float draw) {
        ASSERT_TRUE(Tap(Nav::Hitman));
        Choose({PlaceOf(*Victim), 5}); // at twice the price
        Say();
        // The draw is scripted just before place 1 accepts the deal, so that the form cannot use
        // it up.
        Chance().Script({draw});
        Say(1);
    }
};

TEST_F(Contract, HasThreeEnds) {
    Order(0.79f);
    EXPECT_TRUE(Tells("crime/Hitman", "result_unsuccessful"));
    Say();
    Order(0.81f);
    EXPECT_EQ(Model.GetFirst<DetentionProcess>().At<DetentionProcess>().PlaintiffId, Victim->Id);
    GetAway();
    Order(0.54f);
    EXPECT_EQ(Count<DeadNpcComponent>(), 1u);
    // Each order costs 2,000 whatever its end, so three of them leave 4,000. A draw of 0.54 kills,
    // 0.79 fails and 0.81 brings the police.
    EXPECT_FLOAT_EQ(Money(), 4000);
    EXPECT_EQ(Record(), std::pair(3, 1));
    EXPECT_EQ(Visits::Today("Hitman"), 4);
}

TEST_F(Contract, HeComesBackAndMayKill) {
    Values.MoreMoneyChance = Values.NotGiveMoney = 100;
    // After an order for 2,000 only 500 is left, too little for the extra demand. Place 1 agrees
    // to pay and ends without harm, while place 0 refuses and, with NotGiveMoney at 100, leads to
    // the attack.
    SetMoney(MyEntity, 2500);
    Order(0.7f);
    Say();
    Say(1);
    EXPECT_TRUE(Tells("crime/Hitman", "result_no_money"));
    Say();
    EXPECT_TRUE(IsOver());

    SetMoney(MyEntity, 2500);
    Order(0.7f);
    Say();
    Say(0);
    EXPECT_TRUE(Tells("crime/Hitman", "more_money_no_kill_you_unsuccessful"));
    Game.Pass(2);
    EXPECT_TRUE(Death::IsDying(MyEntity));
    EXPECT_EQ(Count<CivilProcedureComponents>(), 1u) << "however many bouts it took";
}

} // namespace
