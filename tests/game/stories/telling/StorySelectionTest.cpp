/*
 * Checks which story comes to a character and who is cast in it, without showing anything. Most
 * tests change the world, through age, job, ties or prison, and then ask CastOf or Comes whether a
 * single tale fits. Each question builds a new Provider, so it sees the world as it is at that
 * moment. The Selection lives as long as the test and remembers which categories have had their
 * turn, which the last two tests examine.
 */
#include "Teller.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/Prison.h"

#include <set>

namespace {

// Selection is kept between calls on purpose. Since CastOf knows one tale at a time, it also
// relies on categories without any tale not costing a turn.
struct StorySelectionTest : Teller {
    StorySelection Selection;

    /// The first names of the people of a story with these keys; "-" when it does not come.
    std::string CastOf(const std::string& keys, const std::string& result = "") {
        // The same id is used for every call, so each question replaces the tale of the one
        // before.
        Knows({Tale("it", keys, result)});
        auto me = Provider();
        auto found = Selection.TryGetAgePlusStory(me);
        if (!found) return "-";
        std::string names;
        // Names are joined in the order of the places, so "mum + dad" differs from "dad + mum". An
        // empty string means that the story came with nobody in it.
        for (const StoryPerson& person : found->Cast.Npcs) names += person.Npc->FirstName;
        return names;
    }
    bool Comes(const std::string& me) { return CastOf("\"me\": {" + me + "}") != "-"; }

    // Gives the person the first configured position that is wanted. At least one must match,
    // because the search result is dereferenced without a check.
    static void Employ(Person& person, const std::function<bool(const PositionConfiguration&)>& wanted) {
        auto job = std::make_shared<SimpleWorkService>("job");
        job->PositionConfiguration = *std::ranges::find_if(SettingsProvider::Get<PositionsSettings>().Configurations,
                                                           [&](const auto& position) { return wanted(*position); });
        // Fixed at 40, which the range [40, 40] in the job test depends on.
        job->Productivity = std::make_shared<Productivity>(40.f);
        person.CurrentOccupation = job;
    }
};

TEST_F(StorySelectionTest, AsksWhatIAmAndHave) {
    SetAge(Me(), 30);
    Of(Me(), ParameterType::Authority).Set(25);
    // The purse then holds 100, which is inside [100, 200] and outside [101, 200], so the lower
    // bound is inclusive.
    Purse().Inc(100);
    using Cases = std::vector<std::pair<const char*, bool>>;
    auto expect = [&](const Cases& cases) {
        for (auto [keys, comes] : cases) EXPECT_EQ(Comes(keys), comes) << keys;
    };
    expect({{R"("work": "Jobless")", true},
            {R"("work": "FullTimeJob", "study": "University")", false},
            {R"("flag": "Respect0")", true},
            {R"("flag": "Respect75Danger0")", false},
            {R"("has": {"Money": [100, 200], "Wealth": [0, 1]})", true},
            {R"("has": {"Money": [101, 200]})", false},
            {R"("has": {"Popularity": [0, 100]})", false},
            {R"("prison": "Any")", false},
            {R"("car": "Any")", false},
            {R"("unmarried": true)", true}});

    // From here on the expectations build on each other: every new occupation replaces the last,
    // so "Jobless" turns false.
    Employ(Me(), [](auto& position) { return position.typeForStory == VacancyTypeForStory::Cook; });
    expect({{R"("job": "Cook", "work": "FullTimeJob", "has": {"Productivity": [40, 40]})", true},
            {R"("job": "Dentist")", false},
            {R"("work": "Jobless")", false}});
    // A police officer below the high ranks matches "Police" but not "Police:Top", and this career
    // does not count as a "FullTimeJob".
    Employ(Me(), [](auto& position) { return position.VipCareerType == VipCareerType::Police && !position.HighRank; });
    expect({{R"("job": "Police")", true}, {R"("job": "Police:Top")", false}, {R"("work": "FullTimeJob")", false}});
    // Law school is found under "CommunityCollege" and not under "University".
    Me().CurrentOccupation = std::make_shared<EducationService>("place", EducationType::LawSchool, 0);
    expect({{R"("study": "CommunityCollege")", true}, {R"("study": "University")", false}});

    MyEntity().Put(Components::GangMemberComponent{._rank = 5, .GangType = GangType::OrdinaryGang});
    expect({{R"("gang": "Capo")", true}, {R"("gang": "Moto")", false}});
    // The gang component is still on the entity, yet prison hides it. A tale that says nothing
    // about prison does not come to a prisoner either.
    Me().CurrentOccupation = std::make_shared<AdultPrison>("cell");
    expect(
        {{R"("prison": "Any")", true}, {R"("prison": "TeenPrison")", false}, {R"("gang": "Any")", false}, {"", false}});
}

TEST_F(StorySelectionTest, AnEventIsFeltForSixYearsAndBringsOneStory) {
    // Records the end of a friendship as the tracker would see it. Who began it decides between
    // LostAFriend and GotUnfriended.
    auto unfriend = [](Initiator by) {
        Model().GetTracker()->TrackMany<TrackPair>(
            {{TrackPairKey::NpcCommunicationType, NpcCommunicationType::Unfriend},
             {TrackPairKey::InitiatorCommunication, by}});
    };
    unfriend(Initiator::Character);
    EXPECT_TRUE(Provider().Has(StoryFlag::LostAFriend));
    EXPECT_FALSE(Provider().Has(StoryFlag::GotUnfriended));
    WorldDateModule::SetCurrentDate(WorldDate::FromYears(5));
    EXPECT_TRUE(Provider().Has(StoryFlag::LostAFriend));
    // The event is still felt in year 5 and gone when year 6 begins, so the limit itself is
    // outside.
    WorldDateModule::SetCurrentDate(WorldDate::FromYears(6));
    EXPECT_FALSE(Provider().Has(StoryFlag::LostAFriend));

    // A new event is needed here, since the first has just expired.
    unfriend(Initiator::Npc);
    Knows({Tale("left", R"("theme": "Run", "me": {"flag": "GotUnfriended"})")});
    StoriesUtils::ShowStory(*Model().World(), ActionReferenceType::Run, "");
    Game->Pass(0.5);
    Agree();
    // No time has passed, so it is the told story that used up the event, not its age.
    EXPECT_FALSE(Provider().Has(StoryFlag::GotUnfriended));
}

TEST_F(StorySelectionTest, FillsEachPlaceWithAnotherPersonInTheOrderOfThePlaces) {
    const std::string dad = Dad().FirstName, mum = Mum().FirstName;
    // Kindness tells the parents apart: the range [-50, -30] fits Dad alone, and exactly at its
    // upper end.
    Of(Dad(), ParameterType::Kindness).Set(-30);
    Of(Mum(), ParameterType::Kindness).Set(30);
    // The first place takes Mum for her gender, which leaves Dad for the open one. The next line
    // turns this round through Kindness.
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent", "gender": "Female"}, {"is": "Parent"}])"), mum + dad);
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent", "has": {"Kindness": [-50, -30]}}, {"is": "Parent"}])"), dad + mum);
    // Three places and two parents: nobody may fill two places, so the story does not come.
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent"}, {"is": "Parent"}, {"is": "Parent"}])"), "-");
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent", "and": "Enemy"}])"), "-");
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent", "age": [0, 17]}])"), "-");
    // An absent place is a veto. Dad is a male parent, so the tale fails even though its first
    // place could be filled.
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent"}, {"absent": true, "is": "Parent", "gender": "Male"}])"), "-");
    // Nobody is a kid, so the veto holds off and the story comes with an empty cast.
    EXPECT_EQ(CastOf(R"("npcs": [{"absent": true, "is": "Kid"}])"), "");
    // Becoming a friend and then nothing again is what makes an ExFriend; the second call alone
    // would leave no such past.
    Dad().SetPersonalRelationship(PersonalRelationshipType::Friend);
    Dad().SetPersonalRelationship(PersonalRelationshipType::None);
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "ExFriend"}])"), dad);
}

TEST_F(StorySelectionTest, WhoIsLockedUpComesOnlyIntoThePrisonersStories) {
    Dad().CurrentOccupation = std::make_shared<AdultPrison>("his");
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent", "gender": "Male"}])"), "-");
    // With Dad locked up, the open place falls to Mum instead of failing the story.
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Parent"}])"), Mum().FirstName);
    Me().CurrentOccupation = std::make_shared<AdultPrison>("mine");
    // Two prisoners may meet in a story even though their prisons have different ids.
    EXPECT_EQ(CastOf(R"("me": {"prison": "Any"}, "npcs": [{"is": "Parent", "gender": "Male"}])"), Dad().FirstName);
}

TEST_F(StorySelectionTest, AColleagueMayBeARelativeUnlessTheStoryKeepsAway) {
    Npc& colleague = Dad();
    // The casts give the list one element type; the character and the Npc are different classes
    // that share Person.
    for (Person* person : {static_cast<Person*>(&Me()), static_cast<Person*>(&colleague)})
        Employ(*person, [](auto& position) { return position.typeForStory == VacancyTypeForStory::Cook; });
    ASSERT_TRUE(colleague.IsCoWorker(Me()));
    EXPECT_EQ(CastOf(R"("npcs": [{"role": "Colleague"}])"), colleague.FirstName);
    // Both keys of the absent place must fit the same person, so it rules out a colleague who is
    // also a parent, not colleagues or parents in general.
    const std::string noParent =
        R"("npcs": [{"role": "Colleague"}, {"absent": true, "role": "Colleague", "is": "Parent"}])";
    EXPECT_EQ(CastOf(noParent), "-");
    colleague.FamilyRelationship = FamilyRelationshipType::None;
    EXPECT_EQ(CastOf(noParent), colleague.FirstName);
}

TEST_F(StorySelectionTest, WhatIsForAdultsHasNoMinorAndNoKinInIt) {
    // Two ways of being for adults: the first tale by its category, the second only by what its
    // answer does.
    const std::string love = R"("category": "Love", "npcs": [{"is": "Friend"}])",
                      kiss = R"("npcs": [{"flag": "NpcInitiatesRomance"}])";
    Npc& friend_ = Dad();
    friend_.SetPersonalRelationship(PersonalRelationshipType::Friend);
    SetAge(Me(), 18);
    // Dad is still family here. The Love category alone lets him in, while the romance flag on the
    // next line does not.
    EXPECT_EQ(CastOf(love), friend_.FirstName);
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Friend"}])", kiss), "-") << "he is my father";
    friend_.FamilyRelationship = FamilyRelationshipType::None;
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Friend"}])", kiss), friend_.FirstName);
    const std::string
        couple = R"("npcs": [{"flag": "AddASignificantOther"}])",
        single = R"("npcs": [{"is": "Friend"}, {"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]}])";
    // The second pair picks the orientation that excludes my gender: Straight when we share it,
    // Homosexual otherwise.
    for (auto [theirs, comes] :
         {std::pair{Sexuality::Bisexual, true},
          {friend_.Gender == Me().Gender ? Sexuality::Straight : Sexuality::Homosexual, false}}) {
        friend_.Sexuality = theirs;
        // My own side is open to both genders, so his orientation alone decides.
        Me().Sexuality = Sexuality::Bisexual;
        EXPECT_EQ(CastOf(single, couple), comes ? friend_.FirstName : "-");
    }
    SetAge(friend_, 17);
    EXPECT_EQ(CastOf(love), "-");
    EXPECT_EQ(CastOf(R"("npcs": [{"is": "Friend"}])", kiss), "-");

    SetAge(Me(), 17);
    // "bar" is not marked as adult; its theme makes it so. It is refused both by theme and by id,
    // and "marked" is refused by id as well.
    Knows({Tale("bar", R"("theme": "BarAlone")"), Tale("marked", R"("adult": true)")});
    auto me = Provider();
    EXPECT_FALSE(StorySelection::TryGetActionReferenceStory(me, ActionReferenceType::BarAlone, {}, {}));
    EXPECT_FALSE(StorySelection::TryGetActionReferenceStory(me, "bar", {}, {}));
    EXPECT_FALSE(Selection.TryGetAgePlusStory(me, {}, "marked"));
}

TEST_F(StorySelectionTest, EveryCategoryHasItsTurnAndAGangHasTwo) {
    auto draw = [&](int count) {
        // A multiset ignores the order of the draws but counts repeats, so a category drawn twice
        // would show.
        std::multiset<StoryCategory> drawn;
        while (count--) drawn.insert(Selection.NextCategory(Provider()));
        return drawn;
    };
    using enum StoryCategory;
    // Eight draws empty the pool, and the second round proves that it fills up again.
    for (int round = 0; round < 2; ++round)
        EXPECT_EQ(draw(8), (std::multiset{Family, Parameters, Friends, RandomEvent, OccupationRelations,
                                          AbsoluteOccupation, Love, Assets}));
    // Leaves a round half used, so that clearing the pool has something to throw away before the
    // gang's turns are counted.
    draw(1);
    MyEntity().Put(Components::GangMemberComponent{});
    Selection.ClearCategoriesPool();
    EXPECT_EQ(draw(6).count(Gangs), 2u);
}

TEST_F(StorySelectionTest, ACategoryWithOnlyUnfittingStoriesWastesItsYear) {
    // The one Assets story asks for a Wealth of at least 90, which this character does not reach.
    std::vector<std::string> tales{Tale("rich", R"("category": "Assets", "me": {"has": {"Wealth": [90, 100]}})")};
    for (const char* category :
         {"Family", "Parameters", "Friends", "RandomEvent", "OccupationRelations", "AbsoluteOccupation", "Love"})
        tales.push_back(Tale("t" + std::to_string(tales.size()), R"("category": ")" + std::string(category) + "\""));
    Knows(tales);
    // Old enough for the Love story, which would otherwise be a second wasted turn.
    SetAge(Me(), 30);
    auto me = Provider();
    int found = 0;
    // Eight years make one round. Assets has its turn and gives nothing, and no other category
    // steps in, so 7 of 8 years bring a story.
    for (int year = 0; year < 8; ++year) found += Selection.TryGetAgePlusStory(me).has_value();
    EXPECT_EQ(found, 7);
}

} // namespace
