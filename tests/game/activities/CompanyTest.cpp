/*
 * Plays outings with a companion through the menus and popups: who may come along, who pays, and
 * what the trip does to both. The fixture turns one parent into a friend with known values. A trip
 * opens an entry, has its draws fixed by DrawsAre, chooses from the dropdowns and is answered up
 * to the result popup, which must be answered too before the next trip. After SkipFirstStories a
 * draw of 0.75 means no story, while 0.25 lets one come.
 */
#include "Afternoon.h"
#include "game/activities/common/ActivityEvents.h"
#include "game/activities/companion/TripSettings.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/person/PersonEvents.h"

namespace {

/// A friend of 30, attracted to me and I to them, who is 40 in everything but our relationship.
struct InCompany : Afternoon, EventListener {
    // Friend is read from this entity, so the two must stay in this order. Parents is already
    // filled, as Afternoon's constructor runs before these members are set.
    ecs::Entity FriendEntity = Parents[0];
    std::shared_ptr<Npc> Friend = FriendEntity.At<Components::NpcComponent>().Npc;
    std::vector<std::string> Bubbles;

    InCompany() {
        SkipFirstStories();
        Friend->FamilyRelationship = FamilyRelationshipType::None;
        Friend->SetPersonalRelationship(PersonalRelationshipType::Friend);
        Friend->Sexuality = Me->Sexuality = Sexuality::Bisexual;
        SetAge(*Friend, 30);
        // The friend may be among these too, so their own relationship is set to 60 after this
        // loop, not before.
        for (ecs::Entity npc : Model.GetAliveNpcEntities())
            if (const Npc& other = *npc.At<Components::NpcComponent>().Npc; other.IsRelationship())
                other.Parameters->Get(ParameterType::Relationship)->Set(25); // no company, and no enemy
        using enum ParameterType;
        for (ParameterType type : {Happiness, Sympathy, Endurance, Smarts}) SetExactly(Their(type), 40);
        SetExactly(Their(Relationship), 60);
        EventSystem::Subscribe<BubbleTextComponent>(
            this, [this](BubbleTextComponent bubble) { Bubbles.push_back(bubble.BubbleTextValue); });
    }
    Parameter& Their(ParameterType type) const { return *Friend->Parameters->Get(type); }

    // Ends on the friend's list of outings, where Tap then finds the buttons. The friend is found
    // by entity, not by name. A failed ASSERT leaves only this function, and the calling test goes
    // on.
    void OpenTheirOutings() {
        Tap(Nav::RelationshipsScreen);
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (NavigationUtils::EntityOf(*point) == FriendEntity)
                EventSystem::Send(Messages::NavigationPointClick(point));
        Game.Settle();
        ASSERT_TRUE(Tap(Nav::CooperativeActivity));
    }
    /// With the first of every choice, up to the result.
    void GoAlong() {
        // Stops at the result without answering it. The limit of four ends the loop if no result
        // comes; a popup without dropdowns passes Choose with an empty list.
        for (int popups = 0; popups < 4 && CurrentPopup() && CurrentPopup()->Template() != "ResultPopupView";
             ++popups) {
            Choose(std::vector<int>(All<DropdownWithTitle>().size(), 0));
            Answer();
        }
    }
};

/// An outing from the friend's screen in which every draw is 0.75.
struct Together {
    NavigationElementType Button;
    float Price, Relationship, Happiness, Sympathy, SympathyUnattracted;

    // PrintToStringParamName makes the test's name from this, so it must give a plain identifier,
    // different for each outing.
    friend std::ostream& operator<<(std::ostream& out, const Together& outing) {
        return out << reflect::NameOf(outing.Button);
    }
};
struct Outings : InCompany, testing::WithParamInterface<Together> {};
// After the price come the gains, counted from 60 for Relationship and from 40 for the rest. The
// last two columns are Sympathy with and without attraction: on a vacation 5.25 against a quarter
// of it, 1.3125. The theater goes the other way, 1 against 4.
INSTANTIATE_TEST_SUITE_P(Activities, Outings,
                         testing::Values(Together{NavigationElementType::CinemaInteraction, 0, 8, 8, 4, 1},
                                         Together{NavigationElementType::TheaterInteraction, 0, 8, 8, 1, 4},
                                         Together{NavigationElementType::ConcertInteraction, 0, 6, 0, 6, 0},
                                         Together{NavigationElementType::TikTokInteraction, 0, 1, 0, 1, 0},
                                         Together{NavigationElementType::HikeInteraction, 0, 4, 4, 0, 0},
                                         Together{NavigationElementType::HitchhikingInteraction, 0, 5, 5, 0, 0},
                                         Together{NavigationElementType::CruiseInteraction, 2750, 3, 3, 7, 1},
                                         Together{NavigationElementType::VacationInteraction, 1750, 3, 3, 5.25f,
                                                  1.3125f}),
                         testing::PrintToStringParamName());

TEST_P(Outings, RewardTheCompanionAndAttractOnlyAdults) {
    const Together& outing = GetParam();
    OpenTheirOutings();
    EXPECT_EQ(Model.GetNavPointsToDisplay().size(), 8u) << "each outing stands once";
    // Makes one whole trip and returns the gain in Sympathy. Only Sympathy is put back before each
    // trip, so Relationship, Happiness and money are compared after the first one, before later
    // trips can add to them.
    auto go = [&] {
        WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
        SetExactly(Their(ParameterType::Sympathy), 40);
        DrawsAre(0.75f);
        Tap(outing.Button);
        GoAlong();
        EXPECT_EQ(CurrentPopup()->Find<PersonIcon>("person")->GetPerson(), Friend);
        Answer();
        return Their(ParameterType::Sympathy).Value() - 40;
    };
    EXPECT_FLOAT_EQ(go(), outing.Sympathy);
    EXPECT_FLOAT_EQ(Their(ParameterType::Relationship).Value() - 60, outing.Relationship);
    EXPECT_FLOAT_EQ(Their(ParameterType::Happiness).Value() - 40, outing.Happiness);
    EXPECT_EQ(10000 - Money(), outing.Price);
    EXPECT_EQ(Bubbles.size(), 1u);
    // Back on the list of outings, so the next go() finds its button there.
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Nav::CooperativeActivity);

    // Chosen so that the friend is no longer drawn to my gender, whichever genders the two have.
    Friend->Sexuality = Friend->Gender == Me->Gender ? Sexuality::Straight : Sexuality::Homosexual;
    EXPECT_FLOAT_EQ(go(), outing.SympathyUnattracted);

    Friend->Sexuality = Sexuality::Bisexual;
    // Lowered so that no age limit of these trips stops a 17-year-old: the 0 below then comes from
    // the friend's age and not from a trip that never took place.
    SettingsProvider::Get<CruiseSettings>()._minAge = SettingsProvider::Get<VacationSettings>()._minAge =
        SettingsProvider::Get<HitchhikingSettings>()._minAge = 10;
    SetAge(*Friend, 16); // and 17 when we go
    EXPECT_EQ(go(), 0);
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

TEST_F(InCompany, AnInvitationIsPaidByWhoAskedAndGoesBeyondTheLimit) {
    // Four visits use up the allowance, so my own cruise is refused first and the invitation is
    // seen to pass all the same.
    for (int i = 0; i < 4; ++i) Visits::Track("Cruise");
    Tap(Nav::Cruise);
    EXPECT_TRUE(Tells("activities/Cruise", "too_much_interaction_pp/text"));
    Answer();
    DrawsAre(0.75f);
    Model.Send(Components::CooperativeFromNpcEvent{Nav::Cruise, Friend->Id});
    Game.Settle();
    // A cruise of my own has three dropdowns; here the companion is settled, which leaves two.
    EXPECT_EQ(All<DropdownWithTitle>().size(), 2u);
    GoAlong();
    EXPECT_EQ(Money(), 10000);
    EXPECT_FLOAT_EQ(Their(ParameterType::Relationship).Value(), 59) << "a quarter of 4, the wrong way";
}

TEST_F(InCompany, ListsOfCompanionsFollowEachActivitysRule) {
    auto listed = [&](Nav entry) {
        Tap(entry);
        bool found = std::ranges::count(Options(0), Friend->FullNameAndRelationship());
        Escape();
        return found;
    };
    EXPECT_TRUE(listed(Nav::Cinema));
    EXPECT_FALSE(listed(Nav::Theater)) << "only above 60";
    SetExactly(Their(ParameterType::Relationship), 90);
    const WorldDate born = Friend->BirthDate;
    SetAge(*Friend, 2);
    Friend->FamilyRelationship = FamilyRelationshipType::Sibling;
    EXPECT_FALSE(listed(Nav::Hitchhiking)) << "no baby knows a shortcut";
    EXPECT_TRUE(listed(Nav::Vacation)) << "with the family";
    Friend->BirthDate = born;
    Friend->FamilyRelationship = FamilyRelationshipType::None;
    // At 5 the number speaks against company, so it is being partners that opens the vacation's
    // list.
    SetExactly(Their(ParameterType::Relationship), 5);
    Friend->SetPersonalRelationship(PersonalRelationshipType::Partner);
    EXPECT_TRUE(listed(Nav::Vacation));
    EXPECT_FALSE(listed(Nav::Hike));
    OpenTheirOutings();
    EXPECT_FALSE(Entry(Nav::CinemaInteraction)->Element->IsEnable(Nav::CinemaInteraction));
    Friend->SetPersonalRelationship(PersonalRelationshipType::Enemy);
    EXPECT_FALSE(Entry(Nav::CooperativeActivity));
}

TEST_F(InCompany, ASmallChildWhoComesAlongHasNoMap) {
    Friend->FamilyRelationship = FamilyRelationshipType::Sibling;
    SetExactly(Their(ParameterType::Relationship), 90);
    // The same sibling on the same trip: only the age differs, and with it the text key.
    for (auto [age, words] : {std::pair{2, "result_pp/text_with_npc/Little"}, {30, "result_pp/text_with_npc"}}) {
        SetAge(*Friend, age);
        Tap(Nav::Vacation);
        const auto people = Options(0);
        Choose({static_cast<int>(std::ranges::find(people, Friend->FullNameAndRelationship()) - people.begin()), 0, 0});
        DrawsAre(0.75f);
        Answer();
        Answer();
        EXPECT_TRUE(Tells("activities/Vacation", words));
        Answer();
    }
}

TEST_F(InCompany, ANamesakeGetsNothing) {
    auto twin = Parents[1].At<Components::NpcComponent>().Npc;
    twin->FamilyRelationship = FamilyRelationshipType::None;
    twin->SetPersonalRelationship(PersonalRelationshipType::Friend);
    twin->FirstName = Friend->FirstName, twin->LastName = Friend->LastName, twin->Gender = Friend->Gender;
    SetExactly(*twin->Parameters->Get(ParameterType::Relationship), 60);
    Tap(Nav::Hitchhiking);
    // Both entries read alike, so the twin is picked by place. The checks below show that the
    // reward follows the person and not the name.
    Choose({2, 0});
    DrawsAre(0.99f);
    Answer();
    EXPECT_EQ(Their(ParameterType::Relationship).Value(), 60);
    EXPECT_GT(twin->Parameters->Get(ParameterType::Relationship)->Value(), 60);
}

TEST_F(InCompany, ADogPaysOnACruiseAndNotOnAHoliday) {
    auto dog = std::make_shared<Dog>("rex");
    dog->Name = "Rex";
    dog->Parameters->Add(ParameterType::Happiness, std::make_shared<Parameter>(40, 0, 100));
    Components::PostDog(*Model.World(), dog);
    Me->AnimalsIds.push_back("rex");
    int tripsForScenes = 0;
    using Finished = Components::DogCommunicationFinished;
    auto listening = ecs::Query<ecs::Inc<Finished>>(*Model.World()).Listen([&](ecs::Entity event) {
        tripsForScenes += event.At<Finished>().DogCommunicationType == DogCommunicationType::TravelWithDog;
    });
    // The cruise costs the 2750 it costs with a friend, the vacation half of its 1750. Money and
    // happiness run on between the trips, 40 to 47 to 54, so both are measured anew each time.
    for (auto [entry, price] : {std::pair{Nav::Cruise, 2750.f}, {Nav::Vacation, 875.f}}) {
        float money = Money(), happiness = dog->Parameters->Get(ParameterType::Happiness)->Value();
        DrawsAre(0.75f);
        Tap(entry);
        EXPECT_EQ(Options(0).back(), "Rex (my dog)");
        Choose({2, 0, 0});
        Answer();
        GoAlong();
        Answer();
        EXPECT_EQ(money - Money(), price);
        EXPECT_EQ(dog->Parameters->Get(ParameterType::Happiness)->Value(), happiness + 7);
        EXPECT_NE(LastDiaryLine().find("Rex"), std::string::npos);
    }
    EXPECT_EQ(tripsForScenes, 2);
}

TEST_F(InCompany, AfterAStoryTheCruiseGivesMeNothingAndTheHolidayASecondLine) {
    // Counts the lines under the current date. The cruise's line can still be among them when the
    // vacation begins, hence the difference and not the bare count.
    auto lines = [&] { return Me->AgeLog.Log().At(WorldDateModule::CurrentDate()).Records.size(); };
    for (auto [entry, newLines, happier] : {std::tuple{Nav::Cruise, 1u, false}, {Nav::Vacation, 2u, true}}) {
        SetExactly(My(ParameterType::Stress), 40);
        std::size_t before = lines();
        DrawsAre(0.25f);
        Tap(entry);
        GoAlong();
        Answer();
        EXPECT_EQ(lines() - before, newLines);
        EXPECT_EQ(My(ParameterType::Stress).Value() < 40, happier);
    }
}

TEST_F(InCompany, TheLastOfferOfTheLifeIsFoundAgainAfterANewStart) {
    auto offer = [&] {
        Tap(Nav::Vacation);
        auto places = Options(1);
        Escape();
        return places;
    };
    auto earlier = offer();
    WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
    auto places = offer();
    EXPECT_EQ(places.size(), 10u);
    EXPECT_NE(places, earlier);
    engine::Single<ui::Stage>().Quit();

    // The second game starts from the first one's disk, so an equal list means that the offer
    // survives by what was kept there.
    HeadlessGame next(2, Game.Disk());
    do next.Pass(2);
    while (next.AnswerPopup());
    // Tap would settle the fixture's first game, not this one.
    Vitora::Model::Instance().SendPointClickOfType(Nav::Vacation);
    next.Settle();
    EXPECT_EQ(Options(1), places);
}

} // namespace
