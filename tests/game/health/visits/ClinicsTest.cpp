/*
 * Plays visits to fertility clinics, surrogates and surgeons from the first tap to the last popup,
 * and checks the text, the money and the state they leave. AtTheClinic provides savings and a
 * willing partner, and the fixtures built on it add what one kind of visit needs. A test fixes the
 * random draws just before the step that uses them and hands chance back with Chance() = {} before
 * a year passes. Refusals are checked as closely as successes, mostly by the savings staying
 * whole.
 */
#include "../Patient.h"
#include "game/core/ContentCheck.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/health/addiction/Drugs.h"
#include "game/health/fertility/IVFActivitySettings.h"
#include "game/health/fertility/clinics/SpermDonorSettings.h"
#include "game/health/fertility/clinics/SurrogatesSettings.h"
#include "game/health/medicine/Doctor.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/requests/BreakRequests.h"

using namespace Components;

namespace {

struct AtTheClinic : Patient {
    // Large enough that no price in these tests is out of reach, so a refusal has a reason other
    // than money.
    static constexpr float Savings = 500000;
    AtTheClinic() { SetMoney(MyEntity, Savings); }

    static Npc& NpcOf(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }
    static void SetConformity(ecs::Entity npc, float value) {
        NpcOf(npc).Parameters->Get(ParameterType::Conformity)->Set(value);
    }
    // Makes a couple out of me and a newly generated partner of 30. The partner starts with
    // conformity 0, which the tests below treat as agreeing, and a test raises it to get a
    // refusal.
    ecs::Entity Couple(Genders me, Genders partner, PersonalRelationshipType bond = PersonalRelationshipType::Partner) {
        Me->Gender = me;
        Me->Infertile = false;
        Model.Send(GenerateNpcForLGBTDateRequest{MyEntity.At<CharacterComponent>().WorldId, {30, 30}, partner});
        // The request is answered by a system, so the game has to run before the new person can be
        // found.
        Game.Pass(0.2);
        ecs::Entity entity = Model.GetFirst<LGTBNpcComponent>();
        // Without the mark a later GetFirst cannot return this partner in place of a new one.
        entity.Remove<LGTBNpcComponent>();
        NpcOf(entity).SetPersonalRelationship(bond);
        SetConformity(entity, 0);
        return entity;
    }
    // Opens an entry and gives the answers by their place, one for each popup in turn. An empty
    // list stops at the first popup or page.
    void Go(Nav entry, std::vector<int> answers) {
        ASSERT_TRUE(Tap(entry));
        for (int place : answers) Answer(place);
    }
    void ExpectAChildNextYear() {
        AnswerAll();
        ASSERT_TRUE(Game.AgeUp());
        AnswerAll();
        // Any child in the model will do, so this says that a birth took place but not who the
        // parents are.
        EXPECT_TRUE(std::ranges::any_of(Model.GetNpcEntities(), [](ecs::Entity npc) { return NpcOf(npc).IsKid(); }));
    }
};

struct Fertility : AtTheClinic {};

TEST_F(Fertility, TreatmentNeedsACoupleWhoAgreeInTime) {
    EXPECT_FALSE(Tap(Nav::IVF));
    ecs::Entity partner = Couple(Genders::Male, Genders::Male);
    EXPECT_FALSE(Tap(Nav::IVF));
    // Two women could have the treatment, so the refusal that follows is down to the partner being
    // 17.
    Me->Gender = NpcOf(partner).Gender = Genders::Female;
    SetAge(NpcOf(partner), 17);
    EXPECT_FALSE(Tap(Nav::IVF));
    SetAge(NpcOf(partner), 30);

    SetConformity(partner, 31);
    Go(Nav::IVF, {0, 0, 1, 1}); // back to the clinics, and the other one
    EXPECT_TRUE(Tells("health/IVFActivity", "decline/partner"));
    Answer();
    SetConformity(partner, 30);
    SetAge(*Me, 50);
    Go(Nav::IVF, {0, 1});
    EXPECT_TRUE(Tells("health/IVFActivity", "decline/old"));
    Answer();
    EXPECT_EQ(Money(), Savings);

    SetAge(*Me, 49);
    Go(Nav::IVF, {0, 1});
    EXPECT_TRUE(Tells("health/IVFActivity", "successful/result")) << "of two women I am the one who carries";
    EXPECT_EQ(MyEntity.At<PregnancyComponent>().ConceptionKidType, ConceptionKidType::IVF);
    // The clinics differ in price, so a range is checked and not a sum.
    EXPECT_TRUE(FloatRange(9000, 16000).Contains(Savings - Money()));
    ExpectAChildNextYear();
}

TEST_F(Fertility, SterilisationIsForGoodAndNotForTheYoung) {
    Me->Gender = Genders::Female;
    Me->Infertile = false;
    // A woman is not even shown the entry, which is why this asks for the Entry and does not Tap
    // it.
    EXPECT_FALSE(Entry(Nav::Vasectomy));
    // At 24 the visit ends without payment, and the same draw and the same first answers at 25
    // lead to the operation for 1800.
    SetAge(*Me, 24);
    DrawsAre(0);
    Go(Nav::TubalLigation, {0, 1, 0});
    EXPECT_EQ(Money(), Savings);
    SetAge(*Me, 25);
    DrawsAre(0);
    Go(Nav::TubalLigation, {0, 1});
    AnswerAll();
    EXPECT_EQ(Money(), Savings - 1800);
    EXPECT_FLOAT_EQ(My(ParameterType::Fertility).Value(), 0.001f);
    EXPECT_TRUE(Has("anxiety"));
    EXPECT_FALSE(Tap(Nav::TubalLigation) || Tap(Nav::SpermDonor));
}

TEST_F(Fertility, ADonorIsPaidOnceAYearIfHeIsFit) {
    Me->Gender = Genders::Male;
    // A draw of 0.05 means that no donor is wanted and 0.15 means that one is. Being turned away
    // like this does not use up the visit of the year, so the second try can follow at once.
    DrawsAre(0.05f);
    Go(Nav::SpermDonor, {0});
    EXPECT_TRUE(Tells("health/SpermDonor", "text/male/sperm_not_required"));
    Answer();
    DrawsAre(0.15f);
    Go(Nav::SpermDonor, {0, 1, 0});
    EXPECT_EQ(Money(), Savings + 69);
    EXPECT_FALSE(Tap(Nav::SpermDonor));
    Chance() = {};
    ASSERT_TRUE(Game.AgeUp());
    // The draw of 0.15 was accepted a year before, so the asthma is what makes the difference now.
    FallIll("asthma");
    DrawsAre(0.15f);
    Go(Nav::SpermDonor, {0, 1});
    EXPECT_TRUE(Tells("health/SpermDonor", "text/male/unsuccess"));
}

TEST_F(Fertility, AWifeMayGiveWayOrInsistOnADonor) {
    Parameter& bond = *NpcOf(Couple(Genders::Female, Genders::Male)).Parameters->Get(ParameterType::Relationship);
    bond.Set(90);
    DrawsAre(0);
    // Both of these visits end without treatment or payment, and together they cost the bond 3
    // points, from 90 to 87.
    Go(Nav::SpermDonor, {0, 1, 1});
    Go(Nav::SpermDonor, {0, 1, 0, 1});
    EXPECT_EQ(bond.Value(), 87);
    EXPECT_EQ(Money(), Savings);
    DrawsAre(0);
    // Going ahead against the partner costs 25 points, from 87 to 62, and 6000 in money.
    Go(Nav::SpermDonor, {1, 1, 0, 0});
    EXPECT_TRUE(Tells("health/SpermDonor", "text/female/partner/divorce/success"));
    EXPECT_EQ(bond.Value(), 62);
    EXPECT_EQ(Money(), Savings - 6000);
    auto donors = Model.GetEntities<SpermDonorComponent>();
    // Narrows the list to the donor recorded as the second parent, so that his fate can be
    // followed over the year.
    std::erase_if(donors, [&](auto npc) { return NpcOf(npc).Id != MyEntity.At<PregnancyComponent>().ParentSecondId; });
    ASSERT_EQ(donors.size(), 1u);
    Chance() = {};
    ExpectAChildNextYear();
    // The chosen donor leaves the model once the child is there, and two donors are on offer after
    // that.
    EXPECT_FALSE(donors[0].Alive());
    EXPECT_EQ(Model.GetEntities<SpermDonorComponent>().size(), 2u);
}

struct Surrogacy : AtTheClinic {
    void AskFirstSurrogate() {
        auto rows = Model.GetCurrentNavBlock()->GetChildPointsOf(Nav::Surrogate);
        ASSERT_EQ(rows.size(), 5u);
        // The fee is read before the click, because the row can be gone once the surrogate has
        // agreed. It belongs to the last one asked.
        Fee = rows[0]->GetButtonData().MoneyValue;
        // Five rows share one entry type, so the click is sent for a particular row and not
        // through Tap.
        EventSystem::Send(Messages::NavigationPointClick{rows[0]});
        Game.Settle();
    }
    float Fee = 0;
};

TEST_F(Surrogacy, NeedsThreeWhoAgree) {
    ecs::Entity partner = Couple(Genders::Male, Genders::Male, PersonalRelationshipType::SignificantOther);
    // At 35 the partner refuses and the list does not open, and at 34 it does.
    SetConformity(partner, 35);
    Go(Nav::Surrogate, {0});
    EXPECT_NE(Model.GetCurrentNavPoint()->Type, Nav::Surrogate);
    SetConformity(partner, 34);
    Go(Nav::Surrogate, {});
    // The surrogate refuses at 0.4 and agrees at 0.41. The first round must cost nothing, which
    // the check at the start of the second one shows, and a refusal still leaves five rows to ask
    // from.
    for (float draw : {0.4f, 0.41f}) {
        EXPECT_EQ(Money(), Savings);
        AskFirstSurrogate();
        Answer();
        Choose({0, 1});
        DrawsAre(draw);
        Answer();
        Answer();
    }
    EXPECT_GE(Fee, 30000);
    EXPECT_EQ(Money(), Savings - Fee);
    // The surrogate who agreed is taken off the list, which leaves 4 of 5.
    EXPECT_EQ(Model.GetCurrentNavBlock()->GetChildPointsOf(Nav::Surrogate).size(), 4u);
    Chance() = {};
    Model.Send(NavigationHome{});
    ExpectAChildNextYear();
}

TEST_F(Surrogacy, MayHaveThePartnerAsTheFather) {
    Couple(Genders::Male, Genders::Male);
    Go(Nav::Surrogate, {});
    AskFirstSurrogate();
    Answer();
    EXPECT_EQ(All<DropdownWithTitle>().at(1)->GetDropdownSettings()->DropdownContent.size(), 2u)
        << "he may be the father";
}

TEST_F(Surrogacy, EndsUnpaidWhenThePartnerIsGone) {
    ecs::Entity partner = Couple(Genders::Male, Genders::Female);
    Go(Nav::Surrogate, {});
    AskFirstSurrogate();
    // The partner disappears between the question and the answer. The visit has to end quietly,
    // with no popup open or waiting and nothing paid.
    partner.Destroy();
    Answer();
    EXPECT_FALSE(CurrentPopup());
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_EQ(Money(), Savings);
}

TEST_F(Surrogacy, CostsMoreForEachPointAndMostBeyondTheUsual) {
    // Only whole points away from 50 count, at 150 each for the first 20 and 500 each beyond. So
    // 70 costs 20 * 150 = 3000 and 72 adds 2 * 500, while 29 is 21 points below and gives -(3000 +
    // 500). The 0.9 in 50.9 is dropped.
    for (auto [value, cost] : {std::pair{50.9f, 0}, {70.f, 3000}, {72.f, 4000}, {29.f, -3500}})
        EXPECT_EQ(SettingsProvider::Get<SurrogatesSettings>().ParameterCost(Parameter(value)), cost);
}

struct Surgery : AtTheClinic {
    Surgery() {
        Me->Gender = Genders::Male;
        Game.AgeUp();
        AnswerAll();
        // The year that has just passed can change the money, so the savings are put back for the
        // exact checks.
        SetMoney(MyEntity, Savings);
    }
    ecs::Entity FirstSurgeon(PlasticSurgeryType kind) {
        for (ecs::Entity entity : Model.GetEntities<PlasticSurgeonComponent>())
            if (auto& surgeon = entity.At<PlasticSurgeonComponent>(); surgeon.Type == kind) {
                // The level is set by hand because the outcome of a given draw would otherwise
                // depend on the surgeon that was generated. An empty entity comes back when there
                // is nobody of that kind.
                surgeon.Level = SurgeonLevel::Medium;
                return entity;
            }
        return {};
    }
};

TEST_F(Surgery, ThatFailsHurtsAndPracticeHelps) {
    EXPECT_FALSE(Entry(Nav::Liposuction));
    ecs::Entity surgeon = FirstSurgeon(PlasticSurgeryType::NoseJob);
    My(ParameterType::Health).Set(50);
    float looks = My(ParameterType::Looks).Value();
    // The same draw fails the first operation and passes the second, so the difference comes from
    // what the first one left behind.
    DrawsAre(0.705f);
    Go(Nav::NoseJob, {0, 0});
    EXPECT_TRUE(Tells("health/PlasticSurgery", "operation_fail"));
    EXPECT_EQ(My(ParameterType::Health).Value(), 35);
    EXPECT_FLOAT_EQ(My(ParameterType::Looks).Value(), looks - 4);
    Answer();
    const auto suit = Model.GetFirst<CivilProcedureInit>().At<CivilProcedureComponents>().Info;
    EXPECT_EQ(std::pair(suit.SurgeryType, suit.Modifier), std::pair(PlasticSurgeryType::NoseJob, 15));
    DrawsAre(0.705f);
    Go(Nav::NoseJob, {0, 0});
    EXPECT_TRUE(Tells("health/PlasticSurgery", "operation_success"));
    Answer();
    EXPECT_EQ(Entry(Nav::NoseJob)->GetButtonData().Description, "Possible again at 34");
    // Two operations were made but just one is counted.
    EXPECT_EQ(Visits::OfLife("NoseJob"), 1);

    Chance() = {};
    ecs::Entity unsued = FirstSurgeon(PlasticSurgeryType::Botox);
    for (ecs::Entity old : {surgeon, unsued}) old.At<PlasticSurgeonComponent>().DateCreated -= WorldDate::FromYears(4);
    ASSERT_TRUE(Game.AgeUp());
    EXPECT_TRUE(surgeon.Alive());
    EXPECT_FALSE(unsued.Alive());
    EXPECT_EQ(Model.GetEntities<PlasticSurgeonComponent>().size(), 21u);
}

TEST_F(Surgery, LetsMeLiveAsAWomanAndEverybodyAnswers) {
    ecs::Entity wife = Couple(Genders::Male, Genders::Female);
    // Falls back on the wife if the first parent is not alive, so there is somebody whose
    // relationship can be seen to drop.
    Npc& parent = NpcOf(Parents.at(0).Alive() ? Parents[0] : wife);
    parent.Parameters->Get(ParameterType::Conformity)->Set(50);
    parent.Parameters->Get(ParameterType::Relationship)->Set(80);
    FirstSurgeon(PlasticSurgeryType::GenderReassignment);
    auto face = Me->AppearanceState();
    Go(Nav::GenderReassignment, {0});
    DrawsAre(0.65f);
    ASSERT_TRUE(All<ActionButtonView>().at(0)->Button.Press());
    ecs::Entity divorce;
    // A divorce request may be dealt with soon after it appears, so the game moves in steps of
    // 0.01 and stops at the first sight of it. The check below also accepts a wife who has already
    // left.
    for (int frame = 0; frame < 5 && !divorce; ++frame) {
        Game.Pass(0.01);
        divorce = Model.GetFirst<DivorceRequest>();
    }
    EXPECT_TRUE(divorce || !NpcOf(wife).IsClosePartner());
    EXPECT_EQ(Me->Gender, Genders::Female);
    EXPECT_NE(Me->AppearanceState(), face);
    EXPECT_LT(parent.Parameters->Get(ParameterType::Relationship)->Value(), 80);
    AnswerAll();
    EXPECT_FALSE(Tap(Nav::IVF) || Tap(Nav::SpermDonor) || Tap(Nav::GenderReassignment));
}

TEST_F(AtTheClinic, DosesThatAreNotThreeAreAContentError) {
    SettingsProvider::Get<DrugsSettings>()._localizedText = {"health/Rehab"};
    EXPECT_TRUE(std::ranges::any_of(ContentFaults::All(), [](const std::string& fault) {
        return fault.find("Drugs.json: _localizedText") != fault.npos;
    }));
}

TEST_F(Surgery, AndOtherVisitsEndUnpaidOnFaultyContent) {
    SettingsProvider::Get<DoctorSettings>().Doctors.resize(1);
    SettingsProvider::Get<DrugsSettings>()._drugsList.resize(6);
    SettingsProvider::Get<PlasticSurgerySettings>()._settingsList[0]->_surgeonSettings.clear();
    SettingsProvider::Get<IVFActivitySettings>().ClinicsCount = 9;
    // The two ranges leave a gap at 0, which is exactly the conformity that Couple gives the
    // partner, so the visit finds no matching range.
    SettingsProvider::Get<SpermDonorSettings>().PartnerConformity = {{{-50, -1}}, {{1, 50}}};
    std::string faults;
    for (const std::string& fault : ContentFaults::All()) faults += fault + "\n";
    for (const char* place : {"Doctor.json: Doctors", "Drugs.json: _drugsList", "PlasticSurgery.json: _surgeonSettings",
                              "IVFActivity.json: ClinicsCount", "SpermDonor.json: PartnerConformity"})
        EXPECT_NE(faults.find(place), faults.npos) << place;

    // The fertility visits are closed to a single person, so without the partner they would not
    // get as far as the faulty content.
    Couple(Genders::Female, Genders::Male);
    for (auto [entry, answers] : std::vector<std::pair<Nav, std::vector<int>>>{
             {Nav::Doctor, {}}, {Nav::UseDrugs, {}}, {Nav::Botox, {0}}, {Nav::IVF, {}}, {Nav::SpermDonor, {0, 1, 0}}}) {
        Go(entry, answers);
        // Drugs are picked from dropdowns before the answer, which the list of places cannot
        // express.
        if (entry == Nav::UseDrugs) Choose({1, 0}), Answer();
        EXPECT_TRUE(Tells("", "treatment_closed")) << reflect::NameOf(entry);
        Answer();
        EXPECT_TRUE(IsOver());
    }
    EXPECT_EQ(Money(), Savings);
}

} // namespace
