/*
 * Plays weekly events until their prize is won, with real screens and buttons for most of the way.
 * Challenged adds the event to a fixture for work, leisure or love. A test first calls TakeOn(),
 * which finds the week, changes the event's numbers and starts it, and then Reach() for one goal
 * after another. TearDown() demands the prize, so a test passes only if its goals really led
 * there, even when its body has no such check.
 */
#include "Persistence.h"
#include "game/activities/beauty/MirrorSettings.h"
#include "game/activities/common/Visits.h"
#include "game/career/school/EducationEvents.h"
#include "game/career/whole/WorkingLife.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/things/Shopper.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "support/Love.h"

using namespace Components;

namespace {

// Life is a template parameter, so names inherited from it are not found by plain lookup here.
// That is why the helpers go through the singletons and static functions.
template<class Life> struct Challenged : Life {
    using Nav = NavigationElementType;
    Persistence Player;
    std::shared_ptr<WeeklyEventSettings> Event;

    static ecs::Entity Myself() { return Vitora::Model::Instance().GetFirst<CharacterComponent>(); }

    void TakeOn(WeeklyEventType type, std::string_view numbers = "{}") {
        // Attempts may take many years, and a chance death would end the life in the middle of
        // them.
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        auto& clock = engine::Single<engine::Clock>();
        // Moves on by whole weeks until the wanted kind is current, and leaves it in Event for the
        // other helpers.
        while ((Event = WeeklyEventSettingsList::Get().Current())->_eventType != type)
            clock.SetUtcNow(clock.UtcNow() + std::chrono::weeks(1));
        // The numbers are changed before the event is started, so it runs with them from the
        // beginning. The default "{}" names no number to change.
        Tune(*Event, numbers);
        Player.Go({});
        // A failed ASSERT leaves only this helper. The test itself goes on, and its later checks
        // fail too.
        ASSERT_TRUE(HeadlessGame::Press("event"));
        engine::Single<engine::Loop>().Pass(1);
        ASSERT_TRUE(HeadlessGame::Press(CommonText("weekly_event_start_button")));
        Player.AnswerAll();
    }
    WeeklyEventClass& Record() const { return *WeeklyEventSettings::FindEventClass(Event->_eventType); }
    void Reach(std::size_t goal, const std::function<void()>& attempt) {
        // Asked before each goal: the prize must not come while one is still to be reached.
        EXPECT_FALSE(HasPrize());
        // Builds the checklist anew each time it is asked, so it sees what the last attempt
        // changed. Until() repeats the attempt until this holds.
        auto ticked = [&] { return Event->GetChecklist(Record(), Myself()).at(goal).Result == ResultState::Complete; };
        EXPECT_TRUE(Player.Until(ticked, attempt)) << "goal " << goal;
    }
    bool HasPrize() const {
        return engine::Single<WonAccessories>().Has(Event->_appearancePartType, Event->_itemIndex);
    }
    void TearDown() override { EXPECT_TRUE(HasPrize()); }

    // Puts the character in prison without a trial. The crime is resolved and entered in the
    // history first, and the sentence refers to it by its id. Seventy years are long enough that
    // it won't run out during a test. An empty level is handed on as it is.
    void LockUp(std::optional<SecurityLevel> level) {
        Character& me = *Myself().template At<CharacterComponent>().Character;
        auto crime = std::make_shared<Crime>(CrimeType::Burglary, WorldDateModule::CurrentDate());
        crime->Resolve();
        me.CrimeHistoryList.Add(crime);
        Myself().Put(ChangeOccupationRequest{
            PlaceInPrison(*Myself().Home(), me, WorldDate::FromYears(70), crime->Id, false, level), std::nullopt});
        Player.Go({});
    }
};
using EventsOfWork = Challenged<WorkingLife>;
using EventsOfLeisure = Challenged<Shopper>;

struct EventsOfLove : Challenged<Love> {
    void WithHer(Nav what) {
        // Feelings and money are set again before each visit, since earlier visits and years may
        // have used them up.
        Feels(95, 95);
        SetMoney(MyEntity(), 500000);
        Player.Go({Nav::RelationshipsScreen, {Nav::NpcScreen, HerEntity}, what});
    }
    // The places 1 and 2 are the wedding and the child in both events that use this helper. An
    // event with another order of goals can't share it.
    void MarryAndHaveAChild() {
        Her->SetPersonalRelationship(Tie::Engaged);
        Reach(1, [&] { WithHer(Nav::WeddingInteraction); });
        Reach(2, [&] {
            // Each attempt ends with a year, so both ages are set back to 28 and the attempts
            // don't grow old.
            SetAge(Me(), 28);
            SetAge(*Her, 28);
            // Up to three tries in a year, stopping at the first pregnancy. The year that follows
            // brings the child.
            for (int night = 0; night < 3 && !Model.GetFirst<PregnancyComponent>(); ++night)
                WithHer(Nav::MakeKidsInteraction);
            PassYear();
            ClosePopups();
        });
    }
};

TEST_F(EventsOfWork, UpTheLadder) {
    TakeOn(WeeklyEventType::Worker, R"({"_positionPromotionCount": 1, "_salaryPromotionCount": 1})");
    SetMoney(MyEntity, 900000);
    const auto university = PlaceAt(EducationType::University);
    Become(university);
    Reach(0, [&] {
        university->Productivity->Set(100);
        NextYear();
    });
    // The fourth goal is tried with a productivity of 60 and the third with 100. The job
    // requirements are lifted only for the third.
    for (std::size_t goal : {3, 2})
        Reach(goal, [&] {
            if (goal == 2) Model.Send(DisableJobRequirementsForOneLife{}); // the next rung asks for experience
            Employ("Waiter", 99)->Productivity->Set(goal == 3 ? 60 : 100);
            NextYear();
        });
}

TEST_F(EventsOfWork, FiveLadders) {
    TakeOn(WeeklyEventType::Careerist);
    Model.Send(DisableJobRequirementsForOneLife{});
    const auto& positions = SettingsProvider::Get<PositionsSettings>();
    std::size_t goal = 0;
    for (VipCareerType career : {VipCareerType::Actor, VipCareerType::Navy, VipCareerType::Triad,
                                 VipCareerType::Politician, VipCareerType::Firefighter}) {
        // Takes the first position of this career to find its chain. The result is dereferenced
        // unchecked, so each of the five careers needs at least one position.
        const auto any = *std::ranges::find(positions.Configurations, career, &PositionConfiguration::VipCareerType);
        const auto& rungs = positions.GetChain(*any).Positions;
        Reach(goal++, [&] {
            // Starts on the last rung but one, so that one good year leads to the top: in a chain
            // of six that is index 4. A chain needs at least two rungs.
            Employ(rungs.at(rungs.size() - 2).Name.c_str())->Productivity->Set(100);
            NextYear();
        });
    }
}

TEST_F(EventsOfLeisure, CleanLiving) {
    TakeOn(WeeklyEventType::NewLife);
    SetMoney(MyEntity, 900000);
    std::size_t goal = 0;
    for (Nav habit : {Nav::Gym, Nav::Meditation, Nav::CommunityLibrary}) {
        // Each habit starts again at twenty, and each attempt adds a year. An age of 31 at the end
        // means that at least eleven attempts were needed.
        int age = 20;
        Reach(goal++, [&] {
            SetAge(*Me, age++);
            // A visit may not count, so up to six are made, stopping as soon as one is on record
            // for today.
            for (int visit = 0; visit < 6 && !Visits::Today(reflect::NameOf(habit)); ++visit) Player.Go({habit});
        });
        EXPECT_GE(age, 31) << "eleven years at least";
    }
    Reach(3, [&] { Player.Go({Nav::ActivityParty}); });
}

TEST_F(EventsOfLeisure, BornLucky) {
    TakeOn(WeeklyEventType::Leprechaun);
    SettingsProvider::Get<CommonSettings>().AlwaysJackpot = true;
    // The jackpot is certain here, so playing the lottery serves both goals.
    for (std::size_t goal : {1, 0}) Reach(goal, [&] { Player.Go({Nav::Lottery}); });
    // The licence has to be there before the car is bought.
    Me->DrivingTestPass();
    // Looks for a wanted thing in stock and goes through the dealers until one has a row for it. A
    // successful press returns at once, so an attempt buys one thing at most. If nothing could be
    // bought, a year passes before the next attempt.
    auto buy = [&](Nav shop, const std::function<bool(const AssetItem&)>& wanted) {
        SetMoney(MyEntity, 9000000);
        for (ecs::Entity entity : Model.GetAssetsEntities())
            if (const Thing thing = Belongings::On(entity); wanted(*thing) && AssetDealer::InStock(World, *thing))
                for (const auto& dealer : Model.GetCurrentNavBlock()->GetPointsOfType(shop)) {
                    EventSystem::Send(Messages::NavigationPointClick(dealer));
                    Game.Settle();
                    for (NavigationButton* row : Rows(Nav::AssetItem))
                        if (NavigationUtils::EntityOf(*row->Point()) == entity && row->Press())
                            return Game.Settle(), Player.AnswerAll();
                    // This dealer had no row for the thing, so the way back is taken before the
                    // next dealer is tried.
                    Player.Go({});
                }
        Player.PassYear();
    };
    Reach(2, [&] {
        buy(Nav::CarDealer,
            [](const AssetItem& thing) { return thing.Kind == AssetItemType::Car && thing.EstimatedValue >= 60000; });
    });
    Reach(3, [&] {
        buy(Nav::RealEstateBroker, [](const AssetItem& thing) {
            return thing.As<RealEstateAsset>() &&
                   thing.As<RealEstateAsset>()->Type == RealEstateAssetType::HistoricBuilding;
        });
    });
}

TEST_F(EventsOfLeisure, NotStaying) {
    TakeOn(WeeklyEventType::Fugitive, R"({"_escapesCount": 4, "_riotCount": 1})");
    // Four prisons and four escapes, to match _escapesCount. The first has no security level and
    // is entered at sixteen, the others at thirty.
    for (std::optional<SecurityLevel> level : {std::optional<SecurityLevel>(),
                                               {SecurityLevel::Minimum},
                                               {SecurityLevel::Medium},
                                               {SecurityLevel::Maximum}}) {
        SetAge(*Me, level ? 30 : 16);
        LockUp(level);
        // The riot must come before the escape from the same prison, since afterwards there is
        // nobody inside to start one.
        if (level == SecurityLevel::Minimum) Reach(3, [&] { Player.Go({Nav::PrisonRiot}); });
        ASSERT_TRUE(Player.Until([&] { return !Me->IsPrisoner(); }, [&] { Player.Go({Nav::PrisonEscape}); }));
    }
    // The escapes and the riot are not enough: the prize is still out until the character dies of
    // old age below.
    EXPECT_FALSE(HasPrize());
    Death::Kill(MyEntity, DeathType::Old);
    Game.Settle();
    Answer();
    EXPECT_EQ(Shown("header"), CommonText("weekly_event_title_successful")) << "it is told before the last page";
}

TEST_F(EventsOfLove, AFullTable) {
    TakeOn(WeeklyEventType::Fruitful,
           R"({"_husbandCount": 1, "_kidCount": 1, "_uniqueKidCount": 1, "_universityKids": 1})");
    MarryAndHaveAChild();
    const ecs::Entity kid = Relatives(FamilyRelationshipType::Kid).at(0);
    // The goal is reached by the child and not by the player: the child is made eighteen and
    // enrolled at university. Age and money are set again in each attempt.
    Reach(4, [&] {
        SetMoney(MyEntity(), 500000);
        SetAge(*NpcOf(kid), 18);
        kid.Put(EducationEnrollmentRequest{EducationType::University});
        Settle();
        Player.AnswerAll();
    });
}

TEST_F(EventsOfLove, TheLegend) {
    // The event's numbers are lowered, so that one night is enough and Looks and Smarts need only
    // 10 at the age of thirty.
    TakeOn(WeeklyEventType::Velmoro,
           R"({"_sexCount": 1, "_looksValue": 10, "_smartValue": 10, "_ageRequirement": 30})");
    Her->SetPersonalRelationship(Tie::Partner);
    Reach(0, [&] { WithHer(Nav::SexInteraction); });
    SettingsProvider::Get<CommonSettings>().AlwaysJackpot = true;
    Reach(2, [&] { Player.Go({Nav::Lottery}); });
    // The goal is an escape, so the character has to be imprisoned first.
    LockUp(SecurityLevel::Medium);
    Reach(1, [&] { Player.Go({Nav::PrisonEscape}); });
}

TEST_F(EventsOfLove, TheWidow) {
    // Both genders are swapped before the event is taken on, so that the player is the wife and
    // the partner the husband.
    Me().Gender = Genders::Female;
    Her->Gender = Genders::Male;
    TakeOn(WeeklyEventType::Mantis, R"({"_husbandCount": 1, "_childCount": 1})");
    MarryAndHaveAChild();
    // These eight nights are not wrapped in Reach(), so no goal is checked here. If they fall
    // short, it shows only when the prize is missing at the end.
    for (int night = 0; night < 8; ++night) WithHer(Nav::SexInteraction);
    // Makes the answers go for the spouse, so that the murder popup gets the right name.
    Player.Prefers = Her->FirstName;
    Reach(3, [&] {
        // Fixes the random draws at a low value just before the visit, in each attempt, so that
        // chance doesn't decide the outcome.
        DrawsAre(0.01f);
        Player.Go({Nav::Murder});
    });
}

} // namespace
