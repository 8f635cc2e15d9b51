/*
 * Follows the searches for love and the shared outings through to what they leave behind: ties,
 * feelings, money, visit counts and events. Each test narrows chance by settings or by feelings
 * placed just beside a threshold, answers the popups by button place, and reads the result from
 * the person shown. That person is taken from the popup while it is open, since later popups may
 * show somebody else. Where the outcome is a request or an event, a listener is set up before the
 * visit and keeps what it hears.
 */
#include "Evening.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/requests/BreakRequests.h"
#include "game/social/romance/SexSettings.h"

namespace {

struct FirstDates : Evening {};

TEST_F(FirstDates, ABlindDateCountsWhenShownAndMayBecomeMyGirlfriend) {
    Tap(Nav::BlindDate);
    // Held as a shared pointer, so the person can still be asked after the popup has closed.
    auto declined = ShownNpc();
    Answer(1);
    EXPECT_FALSE(declined->IsRelationship());
    Tap(Nav::BlindDate);
    auto date = ShownNpc();
    Answer(0);
    EXPECT_EQ(date->PersonalRelationship(), Tie::SignificantOther);
    EXPECT_NE(LastDiaryLine().find(date->FullName()), std::string::npos);
    AnswerTheRest();
    // With a girlfriend, each search shows a popup that names her instead of a new stranger.
    for (Nav search : {Nav::BlindDate, Nav::LGBTDate, Nav::DattingApp}) {
        Tap(search);
        EXPECT_NE(Shown().find(date->FirstName), std::string::npos) << Shown();
        Answer();
    }
    // Three blind dates were tapped. The first two showed somebody and count, the declined one
    // included; the third was stopped by the girlfriend and does not.
    EXPECT_EQ(Visits::Today("BlindDate"), 2);
}

TEST_F(FirstDates, WhomIChooseMustFancyMeToo) {
    // Both dates are accepted in the same way and differ only in the last dropdown, so that choice
    // alone decides between no tie and a partner.
    for (auto [orientation, tie] : {std::pair{0, Tie::None}, {1, Tie::SignificantOther}}) {
        Tap(Nav::LGBTDate);
        EXPECT_EQ(Options(0), (std::vector<std::string>{"18-25", "26-35", "36-50", "51+"}));
        Choose({3, 1, orientation});
        Answer();
        auto date = ShownNpc();
        // Place 3 of the ages is "51+", an open range that is expected to end at 80.
        EXPECT_TRUE(Range(51, 80).Contains(static_cast<float>(date->AgeInYears())));
        Answer(1);
        EXPECT_EQ(date->PersonalRelationship(), tie);
        Answer();
    }
    // Two searches take 200 from 10000, so each costs 100, even the one that led to nothing.
    EXPECT_EQ(Money(), 9800);
}

TEST_F(FirstDates, TheAppFindsTheWealthAskedForAndNeverAMinor) {
    // The whole range lies below 18, so whoever is found must be lifted to exactly 18, though the
    // option still reads "12-15".
    Rules<DattingAppSettings>().ThirdPersonAgeStages = {{12, 15}};
    Rules<DattingAppSettings>().CountPerIteration = 1;
    SetMoney(MyEntity, 100);
    Tap(Nav::DattingApp);
    EXPECT_EQ(Options(0), (std::vector<std::string>{"12-15", "15+"}));
    Choose({0, 4});
    Answer();
    EXPECT_EQ(ShownNpc()->AgeInYears(), 18);
    EXPECT_GE(Money(Model.GetNpcEntities({ShownNpc()->Id}).at(0)), 200000);
    Escape();
    // The 100 went on the search itself; escaping from the card brings nothing back.
    EXPECT_EQ(Money(), 0);
    Tap(Nav::DattingApp);
    // The purse is empty by now as well, but the message is about too many tries, so that limit is
    // checked first.
    EXPECT_TRUE(Tells("activities/findlove/DattingApp", "too_much_interaction_pp/text"));
}

TEST_F(FirstDates, TheRouletteMakesALoverOnlyOfWhoSaysYes) {
    Rules<DatingRouletteSettings>().SympathyTreshold = 0.5f;
    // The threshold is a fraction and sympathy runs in points: 0.5 stands for 50, and 50 itself is
    // not enough, while 51 is.
    for (auto [sympathy, tie] : {std::pair{50.f, Tie::None}, {51.f, Tie::Lover}}) {
        ASSERT_TRUE(Tap(Nav::DatingRoulette));
        auto date = ShownNpc();
        Feelings::Sympathy(*date).Set(sympathy);
        Answer(1);
        EXPECT_EQ(date->PersonalRelationship(), tie);
        EXPECT_EQ(Lovers(), tie == Tie::Lover);
        AnswerTheRest();
    }
    EXPECT_FALSE(Tap(Nav::DatingRoulette));
}

TEST_F(FirstDates, AHookUpTellsOfAChildAndOfWhomItWasHiddenFrom) {
    ecs::Entity girlfriend = Know(Tie::SignificantOther);
    // A chance above 1, with both parents fertile and their fertility at 100, leaves nothing to
    // luck.
    Rules<SexSettings>()._unprotectedSexPregnancyChance = 2;
    std::vector<ecs::Entity> named;
    auto listener = ecs::Query<ecs::Inc<ActivityFinished>>(*Model.World()).Listen({}, [&](ecs::Entity event) {
        // Copied while the event is delivered, as its entity need not last until the checks below.
        named = event.At<ActivityFinished>().NpcParticipants;
    });
    Tap(Nav::HookUp);
    auto stranger = ShownNpc();
    for (Person* parent : std::initializer_list<Person*>{Me.get(), stranger.get()}) {
        parent->Infertile = false;
        Feelings::Of(*parent, ParameterType::Fertility).Set(100);
    }
    Answer(0);
    Answer(1);
    EXPECT_EQ(Shown("header"), "A baby is coming");
    Answer();
    ASSERT_TRUE(Open<ResultPopup>());
    EXPECT_GT(Open<ResultPopup>()->InfoBarSettings.at(1).Value, 0);
    EXPECT_TRUE(Open<ResultPopup>()->InfoBarSettings.at(1).Title.starts_with("How "));
    // The stranger was a lover for the moment and is an ex at once; the tracker holds a single
    // change for both steps.
    EXPECT_EQ(stranger->PersonalRelationship(), Tie::Ex);
    EXPECT_EQ(stranger->PreviousPersonalRelationship, Tie::Lover);
    EXPECT_EQ(Lovers(), 1);
    // The girlfriend took no part, yet she is the one the finished activity names.
    EXPECT_EQ(named, std::vector{girlfriend});
}

TEST_F(FirstDates, ARefusedThreesomeCostsWhatTheSympathyDecides) {
    EXPECT_FALSE(Tap(Nav::ThreesomeSexActivity));
    PartnersAgree(false);
    Npc& partner = Of(Know(Tie::Engaged));
    int breaks = 0;
    auto listener = ecs::Query<ecs::Inc<BreakEngagementRequest>>(*Model.World()).Listen([&](ecs::Entity) { ++breaks; });
    // Three outcomes on either side of two thresholds: at 81 nothing happens, at 31 sympathy
    // drops, at 29 the partner asks to break the engagement and sympathy stays. The breaks are a
    // running total, hence 0, 0, 1.
    for (auto [sympathy, loses, leaves] : {std::tuple{81.f, false, 0}, {31.f, true, 0}, {29.f, false, 1}}) {
        Feelings::Sympathy(partner).Set(sympathy);
        Tap(Nav::ThreesomeSexActivity);
        // Pressed directly and checked before the game settles, so that the values are those of
        // the refusal itself and not of what the break sets off.
        All<ActionButtonView>().back()->Button.Press();
        EXPECT_EQ(Feelings::Sympathy(partner).Value() < sympathy, loses);
        EXPECT_EQ(breaks, leaves);
        Game.Settle();
        Answer();
    }
    EXPECT_EQ(Visits::Today("ThreesomeSexActivity"), 0);
}

TEST_F(FirstDates, AThreesomeMakesTheNextYesEasierAndNeedsThePartnerToTheEnd) {
    PartnersAgree(true);
    // The bonus of 2 outweighs the refusal set after the first round: -1 + 2 = 1, so the partner
    // agrees the second time as well.
    Rules<ThreesomeSexSettings>().PartnerAcceptionChanceBonusByEnjoymentCurve.Keys = {{0, 2}};
    Npc& partner = Of(Know(Tie::Partner));
    for (Tie ofTheThird : {Tie::Ex, Tie::None}) {
        Tap(Nav::ThreesomeSexActivity);
        Answer(1);
        ASSERT_NO_FATAL_FAILURE(Choose({0, 0, 0}));
        Answer();
        auto third = ShownNpc();
        // The partner leaves between the choice of the third and the last answer. The third then
        // stays without a tie instead of becoming an ex.
        if (ofTheThird == Tie::None) partner.SetPersonalRelationship(Tie::Ex);
        Answer(1);
        EXPECT_EQ(third->PersonalRelationship(), ofTheThird);
        AnswerTheRest();
        PartnersAgree(false);
    }
    EXPECT_TRUE(IsOver());
}

TEST_F(FirstDates, AnOutingAsksForTheStoryOfItsPlaceOnceAYear) {
    ecs::Entity date = Know(Tie::Friend);
    StoryActionReferenceRequest asked;
    auto listener =
        ecs::Query<ecs::Inc<StoryActionReferenceRequest>>(*Model.World()).Listen({}, [&](ecs::Entity served) {
            asked = served.At<StoryActionReferenceRequest>();
        });
    // The limit lies between 39 and 41. The count is still 0 when the second round begins, so a
    // refused invitation does not use up the year's picnic; the accepted one does, as the last tap
    // shows.
    for (float sympathy : {39.f, 41.f}) {
        EXPECT_EQ(Visits::Today("Picnic"), 0);
        Feelings::Sympathy(Of(date)).Set(sympathy);
        InviteTo(Nav::Picnic, date);
        Choose({1});
        Answer(1);
        AnswerTheRest();
    }
    // Place 1 in the dropdown is the spot by the water, and the story is requested for that spot
    // and for this companion.
    EXPECT_EQ(asked.ActionReferenceType, ActionReferenceType::PicnicNearWater);
    EXPECT_EQ(asked.NpcIdList, std::vector{Of(date).Id});
    EXPECT_FALSE(Tap(Nav::Picnic));
}

TEST_F(FirstDates, TheAnswersAloneDecideHowPotteryAndDanceEnd) {
    ecs::Entity date = Know(Tie::SignificantOther);
    // Puts the request on the date directly, which skips the menu and the invitation. Feelings
    // start at 60 each time so that runs do not add up, and only a rise in relationship counts as
    // a good end; no change is a bad one.
    auto endsWell = [&](auto request, int first, int second) {
        Feelings::Relationship(Of(date)).Set(60);
        Feelings::Sympathy(Of(date)).Set(60);
        date.Put(std::move(request));
        Game.Settle();
        Answer(first);
        Answer(second);
        // A percent sign left in the text would be a placeholder that nobody filled.
        EXPECT_EQ(Shown().find('%'), std::string::npos) << Shown();
        Answer();
        return Feelings::Relationship(Of(date)).Value() > 60;
    };
    for (PotteryMasterClubType type : reflect::ValuesOf<PotteryMasterClubType>()) {
        EXPECT_TRUE(endsWell(PotteryMasterClubComponent{type}, 0, 0));
        EXPECT_FALSE(endsWell(PotteryMasterClubComponent{type}, 1, 0));
    }
    // For the tango a first answer of 1 can still end either way, so the second decides. The same
    // 0, 0 that succeeds at every pottery class fails for the other dance, so the right answers
    // depend on the kind of date.
    EXPECT_FALSE(endsWell(DancePartyComponent{DancePartyType::ClubAndTangoDate}, 1, 1));
    EXPECT_TRUE(endsWell(DancePartyComponent{DancePartyType::ClubAndTangoDate}, 1, 0));
    EXPECT_FALSE(endsWell(DancePartyComponent{DancePartyType::LookMenuAndGoDanceDate}, 0, 0));
    EXPECT_TRUE(IsOver());
}

} // namespace
