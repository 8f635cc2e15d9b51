/*
 * Covers what nights lead to: new ties, cheating, disease, pregnancy and birth, and after them
 * names, the cooling of feelings over the years and orientation. Tests enter either through her
 * screen, with Do and Reply, or by posting an act or component straight to the game and calling
 * Settle so that it is processed. The results are read from ties, components on either person, the
 * cheating history and the last line of the diary. Three suite names share one fixture.
 */
#include "support/Love.h"

#include "game/crime/prison/Sentence.h"
#include "game/health/HealthSystem.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/life/people/NameChanging.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/social/RelationComponents.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/SexSettings.h"
#include "game/social/romance/reactions/ReactionSettings.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "game/ui/popups/parts/InputWithTitle.h"

using namespace Components;

namespace {

using Intimacy = Love;
using Children = Love;
using Years = Love;

// Her is the new lover and the wife a second person. Posting an act with the wife while the other
// night is still being decided must not settle that night, nor add to the cheating history, which
// ends with one entry.
TEST_F(Intimacy, ANightMakesALoverIsNotedAsCheatingAndItsChildIsToldAfterwards) {
    auto wife = NpcOf(Meet(Tie::Partner));
    Her->FlirtProgress.FlirtResult = 1;
    Open();
    DrawsAre(0.1f);
    Do(Nav::SexInteraction);
    SexAct::Post(Me(), *wife, TypeSex::ProtectedSex); // somebody else's act is none of its business
    Settle();
    ASSERT_EQ(Answers().size(), 2u);
    Reply({0});
    EXPECT_FALSE(Popup());
    EXPECT_EQ(Her->PersonalRelationship(), Tie::Lover);
    EXPECT_EQ(Tracked({TrackPairKey::ProtectionSexType, TypeSex::UnProtectedSex}), 1);
    EXPECT_TRUE(HerEntity.Has<PregnancyComponent>());
    Reply({0});
    EXPECT_TRUE(Popup());

    ASSERT_EQ(std::ranges::distance(Me().CheatingHistory), 1);
    const auto cheating = Me().CheatingHistory.begin()->first;
    EXPECT_EQ(cheating->PartnerId, wife->Id);
    // A broken marriage recorded on the day of the affair forgives nothing; the same record with
    // the date moved on does. Tracking the pair directly spares the test a whole divorce.
    for (bool isLater : {false, true}) {
        if (isLater) WorldDateModule::SetCurrentDate(WorldDate::FromYears(1));
        Model.GetTracker()->TrackMany<TrackPair>(
            {{TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakMarriage},
             {TrackPairKey::NpcId, wife->Id}});
        EXPECT_EQ(cheating->Forgiven, isLater);
    }
}

// Her is engaged to me before the wife becomes my partner. A night with Her counts as no cheating,
// and one with the lover is held against the wife alone. The pass expecting 0 goes first because
// the history only grows here.
TEST_F(Intimacy, OfTwoPartnersOnlyTheLastIsCheatedOn) {
    Her->SetPersonalRelationship(Tie::Engaged);
    const auto wife = NpcOf(Meet(Tie::Partner)), lover = NpcOf(Meet(Tie::Lover));
    for (const auto& [with, cheatings] : {std::pair{Her, 0}, {lover, 1}}) {
        SexAct::Post(Me(), *with, TypeSex::ProtectedSex);
        Settle();
        ASSERT_EQ(std::ranges::distance(Me().CheatingHistory), cheatings);
    }
    EXPECT_EQ(Me().CheatingHistory.begin()->first->PartnerId, wife->Id);
}

// Sharing a class makes Her a potential lover, and this must raise a friend to Lover without
// lowering a partner or fiancée to it.
TEST_F(Intimacy, MyWifeStaysMyWifeWhenSheIsAlsoInMyClass) {
    auto school = std::make_shared<Organization>("school", nullptr);
    for (Person* person : std::initializer_list<Person*>{&Me(), Her.get()}) {
        auto place = std::make_shared<EducationService>(person->Id, EducationType::University, 0.f);
        school->AddServiceInGroup(place, "evening");
        person->CurrentOccupation = place;
    }
    for (Tie tie : {Tie::Partner, Tie::Engaged, Tie::Friend}) {
        Her->SetPersonalRelationship(tie);
        ASSERT_TRUE(Her->IsPotentialLover(Me()));
        RomanticActionsUtils::SetNpcPotentialLover(*Her, Me()); // as after any evening that does not end
        EXPECT_EQ(Her->PersonalRelationship(), tie == Tie::Friend ? Tie::Lover : tie);
    }
    school->Close();
}

TEST_F(Intimacy, ConsentAndAppetiteFollowTheirTables) {
    EXPECT_EQ(SexSettings::SexSuccessChance(35, -50), 0);
    EXPECT_EQ(SexSettings::SexSuccessChance(36, -30), 0.9f);
    EXPECT_EQ(SexSettings::SexSuccessChance(60, 0), 0.8f);
    EXPECT_EQ(SexSettings::SexSuccessChance(91, 31), 0.99f);

    Her->SetPersonalRelationship(Tie::Partner);
    Set(*Her, ParameterType::Fertility, 45);
    Open();
    int nights = 0;
    // Counts nights until the interaction is refused or no talk opens. The draws are scripted
    // once, before the first night.
    for (DrawsAre(0.5f); Do(Nav::SexInteraction) && Model.GetFirst<NpcCommunication>(); ++nights) Reply({1, 0});
    EXPECT_EQ(nights, 5) << "three, and two for her fertility";
}

TEST_F(Intimacy, NoNightMakesLessOfAMarriage) {
    Her->SetPersonalRelationship(Tie::Partner);
    EXPECT_TRUE(Couple::MakeLover(Me(), *Her)) << "a wife at the next desk would do as a lover";
    EXPECT_TRUE(Couple::Start(Me(), *Her));
    EXPECT_EQ(Her->PersonalRelationship(), Tie::Partner);
}

// Protection is tried first, since a disease caught in the other pass would still be held and
// spoil the count of 0.
TEST_F(Intimacy, OnlyAnUnprotectedNightPassesADisease) {
    const auto* kind = DiseasesSettings::Get().KindsOf(DiseaseSettings::DiseasesType::STD).at(0);
    Her->CurrentDiseases.push_back(Diseases::CaseOf(*kind));
    for (TypeSex type : {TypeSex::ProtectedSex, TypeSex::UnProtectedSex}) {
        DrawsAre(0.5f);
        SexAct::Post(Me(), *Her, type);
        Settle();
        EXPECT_EQ(Diseases::Held(Me(), DiseaseSettings::DiseasesType::STD).size(), type == TypeSex::UnProtectedSex);
    }
}

// Requests are posted directly here, past any check in the menus: one person is 17, the other my
// mother. A dropped act must still close the queue it was given, or "night" would stay open with
// nothing to end it. The conception request names both women and may leave no pregnancy on anyone.
TEST(LastDoor, DropsWhatInvolvesAMinorOrARelativeWhoeverAsks) {
    Romance game;
    auto mother = Romance::NpcOf(game.Relatives(FamilyRelationshipType::Parent).at(0));
    Romance::SetAge(*game.Her, 17);
    for (const auto& npc : {game.Her, mother}) {
        PopupQueueManager::Instance().CreateQueueIfNotExist("night");
        SexAct::Post(game.Me(), *npc, TypeSex::MakeKidSex, "night");
        EXPECT_FALSE(Couple::MakeLover(game.Me(), *npc));
        game.Settle();
        EXPECT_FALSE(PopupQueueManager::Instance().IsOpen("night"));
    }
    const std::string me = game.Me().Id;
    game.Model.Send(ConceptionKidRequest{"donor", me, game.Her->Id, mother->Id, me});
    game.Settle();
    EXPECT_FALSE(game.Model.GetFirst<PregnancyComponent>());
}

TEST_F(Intimacy, EveryAnswerToEveryReactionEndsWithItsWordsAndHerOwnFace) {
    // Held by reference, so the loops below can cut the list down to one action and leave nothing
    // to chance.
    auto& took = SettingsProvider::Get<NpcTookInitiativeReactionSettings>().ActionsList;
    auto& angry = SettingsProvider::Get<NpcNegativeReactionSettings>()._negativeAction;
    const auto face = Her->GetIdleEmotionSelector();
    // Plays one reaction and one answer, and returns whether it led to a night. A plain popup
    // after the answer is the sign of a night and takes one more reply. The "before" record marks
    // the diary: if it is still the last line, the reaction wrote no words of its own.
    auto play = [&](auto request, std::size_t answer) {
        Her->SetPersonalRelationship(Tie::Friend);
        Feels(70, 70);
        Me().AgeLog.AddRecord("before");
        HerEntity.Put(request);
        Settle();
        Reply({answer});
        const bool night = Popup()->Shows<DefaultPopup>() != nullptr;
        if (night) Reply({1});
        EXPECT_EQ(Popup()->Shows<NpcRequestPopup>()->InfoBarSettings.size(), 3u);
        EXPECT_NE(Get(*Her, ParameterType::Relationship), 70);
        Reply({0});
        EXPECT_EQ(Her->PersonalRelationship(), night ? Tie::Lover : Tie::Friend);
        EXPECT_EQ(Her->GetIdleEmotionSelector(), face);
        EXPECT_NE(LastLine(), "before");
        EXPECT_TRUE(NoQueueIsLeft());
        return night;
    };
    int nights = 0;
    // The set is a copy, needed because the list is overwritten inside the loop. The comma in the
    // condition does that before each answer, and only "answer < 4" decides whether to go on.
    for (auto action : std::set(took.begin(), took.end()))
        for (std::size_t answer = 0; took = {action}, answer < 4; ++answer)
            nights += play(NpcTookInitiativeComponent{}, answer);
    EXPECT_EQ(nights, 4);
    for (auto action : reflect::ValuesOf<NpcNegativeAction>())
        for (std::size_t answer = 0; angry = {action}, answer < 4; ++answer)
            if (answer != (action == NpcNegativeAction::Attack ? 0 : 2)) play(NpcNegativeReactionComponent{}, answer);

    // The scores are 72, 107, 80 and 77.
    Set(*Her, ParameterType::Fertility, 90);
    Set(*Her, ParameterType::Conformity, -10);
    // 72 falls short and 77 is enough, so the first move alone ends without a night.
    for (std::size_t move = 0; move < 4; ++move) EXPECT_EQ(play(NpcWaitInitiativeComponent{}, move), move > 0) << move;
}

TEST_F(Children, TwinsAreConceivedBornAndNamedOneByOne) {
    Her->SetPersonalRelationship(Tie::Partner);
    Open();
    Do(Nav::MakeKidsInteraction);
    DrawsAre(0.05f);
    Reply({1, 0});
    EXPECT_EQ(HerEntity.At<PregnancyComponent>().CountKid, 2);
    EXPECT_FALSE(Do(Nav::MakeKidsInteraction));

    Chance() = {};
    HealthSystem::SetRandomDeathDisableYears(2);
    PassYear();
    auto kids = Relatives(FamilyRelationshipType::Kid);
    ASSERT_EQ(kids.size(), 2u);
    EXPECT_FALSE(HerEntity.Has<PregnancyComponent>());
    // The name is full of placeholder signs on purpose: it must reach the child and the diary
    // letter for letter, not be filled in as a template.
    Popup()->Each<InputWithTitle>([](InputWithTitle& name) { name.UpdateData("{0} %Name:1%"); });
    Reply({0});
    EXPECT_EQ(NpcOf(kids[0])->FirstName, "{0} %Name:1%");
    EXPECT_NE(LastLine().find("{0} %Name:1%"), std::string::npos);
    // Prison comes between the two namings, so the second child's line must be one of those
    // written for a prisoner.
    const auto cell = PlaceInPrison(*MyEntity().Home(), Me(), WorldDate::FromYears(1), "", false);
    WithdrawPlace(*cell);
    cell->Organization.reset(); // no other prisoners are wanted
    Me().CurrentOccupation = cell;
    Reply({0});
    const auto fromTheCell = LocalizationProvider::GetAll({"social/MakeKids"}, "birth/agelog/Prisoner");
    EXPECT_TRUE(std::ranges::any_of(fromTheCell, [&](const std::string& line) {
        return StringUtils::Format(line, {NpcOf(kids[1])->FirstName}) == LastLine();
    })) << LastLine();
}

TEST_F(Children, OfANightAreNoSurpriseToTheirMother) {
    Me().Gender = Genders::Female;
    Her->Gender = Genders::Male;
    // A chance above 1 makes the pregnancy certain whatever is drawn.
    SettingsProvider::Get<SexSettings>()._unprotectedSexPregnancyChance = 2;
    SexAct::Post(Me(), *Her, TypeSex::UnProtectedSex);
    Settle();
    ASSERT_TRUE(MyEntity().Has<PregnancyComponent>());
    const auto& lines =
        LocalizationProvider::GetAll(SettingsProvider::Get<MakeKidsSettings>()._text, "character/pregnancy/agelog");
    EXPECT_TRUE(std::ranges::count(lines, LastLine())) << LastLine();
}

TEST_F(Children, ASterilisationHolds) {
    Her->SetPersonalRelationship(Tie::Partner);
    Model.GetTracker()->Track(ActivityVisit{"Sterility"});
    Open();
    ASSERT_TRUE(Do(Nav::MakeKidsInteraction));
    Reply({1});
    EXPECT_TRUE(Popup()) << "nothing came of it";
    EXPECT_FALSE(HerEntity.Has<PregnancyComponent>());
}

// The attempt is allowed at both ages and only its result differs. Fifty goes first, as the
// pregnancy at 49 would remain.
TEST_F(Children, AreNotConceivedByAWomanOfFifty) {
    Her->SetPersonalRelationship(Tie::Partner);
    Open();
    for (int age : {50, 49}) {
        SetAge(*Her, age);
        ASSERT_TRUE(Do(Nav::MakeKidsInteraction));
        Reply({1, 0});
        EXPECT_EQ(HerEntity.Has<PregnancyComponent>(), age == 49);
    }
}

// The abortion is reached from the general list or from her screen, and the draw decides for her:
// 0.21 agrees and costs all 400, 0.19 refuses and costs nothing. Expect renews the pregnancy for
// each pass.
TEST_F(Children, SheDecidesAndOnlyAnAbortionIsPaid) {
    for (bool fromList : {false, true})
        for (bool agrees : {false, true}) {
            Expect(1);
            SetMoney(MyEntity(), 400);
            Open();
            ASSERT_TRUE(fromList ? Visit(Nav::Abortion) && TapRow(HerEntity) : Do(Nav::AbortionInteraction));
            DrawsAre(agrees ? 0.21f : 0.19f);
            Reply({1, 0});
            EXPECT_EQ(HerEntity.Has<PregnancyComponent>(), !agrees);
            EXPECT_EQ(Money(MyEntity()), agrees ? 0 : 400);
        }
    Expect(1);
    HerEntity.At<PregnancyComponent>().ParentSecondId = "somebody else";
    EXPECT_FALSE(Visit(Nav::Abortion));

    MyEntity().Put(PregnancyComponent{.ParentFirstId = Me().Id, .CountKid = 1});
    SetMoney(MyEntity(), 400);
    ASSERT_TRUE(Visit(Nav::Abortion));
    Reply({1, 0});
    EXPECT_FALSE(MyEntity().Has<PregnancyComponent>());
    EXPECT_TRUE(NoQueueIsLeft());
}

TEST_F(Children, TakeMyNewLastNameWhenItAloneChanges) {
    auto kid = NpcOf(HaveKids(1).at(0));
    MyEntity().Put(NewPersonName{"Ada", "Stone"});
    Settle();
    EXPECT_EQ(Me().FullName() + ", " + kid->LastName, "Ada Stone, Hart");
    MyEntity().Put(NewPersonName{{}, "Reed"});
    Settle();
    EXPECT_EQ(Me().FullName() + ", " + kid->LastName, "Ada Reed, Reed");
}

// With no other name to go back to there is no question to ask, yet the queue opened for the
// divorce must still be closed.
TEST_F(Children, AKeptBirthNameEndsTheQueueOfADivorce) {
    PopupQueueManager::Instance().CreateQueueIfNotExist("divorce");
    Couple::ChooseLastName(MyEntity(), HerEntity, 1, "divorce");
    Settle();
    EXPECT_FALSE(Popup() || PopupQueueManager::Instance().IsOpen("divorce"));
}

// After a year with a flirt in it, her relationship falls from 95 to 92 and sympathy from 100 to
// 82, while the stranger keeps her 70. Her tie then holds through the fourth year and ends in the
// fifth; the stranger remains a lover.
TEST_F(Years, CoolWhatWasTouchedAndEndWhatIsLeftAlone) {
    auto stranger = NpcOf(Meet(Tie::Lover));
    Open();
    Do(Nav::FlirtInteraction);
    Reply({0, 0});
    Her->SetPersonalRelationship(Tie::Lover);
    Feels(95, 100);
    PassYear();
    EXPECT_FLOAT_EQ(Get(*Her, ParameterType::Relationship), 92);
    EXPECT_FLOAT_EQ(Get(*Her, ParameterType::Sympathy), 82);
    EXPECT_EQ(Get(*stranger, ParameterType::Sympathy), 70);
    for (int year = 2; year <= 5; ++year) {
        ClosePopups();
        PassYear();
        EXPECT_EQ(Her->PersonalRelationship(), year < 5 ? Tie::Lover : Tie::Ex);
    }
    EXPECT_EQ(stranger->PersonalRelationship(), Tie::Lover);
}

TEST_F(Years, AskForTheOrientationOnceAndAChangeBackMendsHalf) {
    // The enum value is used as the position in the list, so the list must follow the order of the
    // enum.
    auto choose = [this](Sexuality sexuality) {
        Popup()->Each<DropdownWithTitle>(
            [&](DropdownWithTitle& list) { list.Dropdown.Choose(static_cast<int>(sexuality)); });
        Reply({0, 0});
        ClosePopups();
    };
    auto asks = [] {
        return Popup() && Popup()->Shows<DefaultPopup>() && !Popup()->Shows<DefaultPopup>()->DropdownSettings.empty();
    };
    WorldDateModule::SetMode(WorldDateMode::HalfYear);
    // 17 * 12 + 6 is 210 months, half a year short of eighteen. The visit is still refused at this
    // age.
    Me().BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromMonths(17 * 12 + 6);
    Set(*Her, ParameterType::Conformity, 40);
    EXPECT_FALSE(Visit(Nav::Sexuality));
    PassYear();
    // Other popups of the year may come first; the limit of five keeps a popup that never goes
    // away from hanging the test.
    for (int others = 0; others < 5 && Popup() && !asks(); ++others) Reply({0});
    ASSERT_TRUE(asks());
    choose(Sexuality::Homosexual);
    EXPECT_EQ(Me().Sexuality, Sexuality::Homosexual);
    const float loss = HerEntity.At<SexualityReaction>().RelationhipReaction;
    EXPECT_LE(loss, -3);

    PassYear();
    EXPECT_FALSE(asks());
    ClosePopups();
    EXPECT_FALSE(Visit(Nav::Sexuality));
    PassYear();
    ClosePopups();
    ASSERT_TRUE(Visit(Nav::Sexuality));
    choose(Sexuality::Straight);
    // Changing back returns half of the loss with the sign turned: a reaction of -4 becomes 2.
    EXPECT_EQ(HerEntity.At<SexualityReaction>().RelationhipReaction, -loss / 2);
}

} // namespace
