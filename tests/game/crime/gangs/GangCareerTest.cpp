/*
 * Tests a gang career from the first knock to the top rank, along with the events, the street
 * gangs and the ways a membership ends. Most tests shape the shared settings first, because
 * requirements, event lists and chances are read from there, then let years pass and look at rank,
 * roster and popups. RosterIsWhole serves as the common check that the gang keeps its shape while
 * people rise, die or leave. The last test does without the fixture, since it has to quit the game
 * and start it again.
 */
#include "engine/Json.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/career/OccupationEvents.h"
#include "game/crime/gangs/Gangster.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/PartTime.h"
#include "support/Restart.h"

using namespace Components;

namespace {

struct GangCareer : Gangster {
    // Goes up in two stages: full standing and the passing of years lead to rank 5, and from there
    // superiors have to be challenged. The limits of 12 and 25 years turn a career that is stuck
    // into a failed check instead of an endless loop.
    void Climb(GangType kind) {
        Join(kind);
        ASSERT_TRUE(Mine);
        for (int year = 0; year < 12 && Mine.Rank() < 5; ++year) {
            ASSERT_TRUE(RosterIsWhole());
            Mine.SetStanding(1);
            PassYear();
        }
        ASSERT_EQ(Mine.Rank(), 5);
        EXPECT_FALSE(Gangs::Squad().empty()) << "the third rank brings somebody";
        My(SkillType::Physical).Set(100);
        for (int year = 0; year < 25 && Mine.Rank() < 7; ++year) {
            ASSERT_TRUE(RosterIsWhole());
            Mine.SetStanding(1);
            // Restored before each challenge, so that harm from earlier fights does not add up
            // over the years.
            My(ParameterType::Health).Set(100);
            ASSERT_TRUE(Tap(Nav::ChallengeYourSuperior));
            Answer(0);
            Choose({0, 0});
            Answer();
            // Whatever the challenge brings up has to be closed before the roster is counted and
            // the next year begins.
            AnswerAll();
            ASSERT_TRUE(RosterIsWhole());
            PassYear();
        }
        EXPECT_EQ(Mine.Rank(), 7);
        // Nobody stands above rank 7, so there is nobody left to challenge.
        EXPECT_FALSE(Entry(Nav::ChallengeYourSuperior));
        EXPECT_TRUE(IsOver());
        EXPECT_EQ(Game.Faults(), std::vector<std::string>());
    }

    void JoinTheCorner(int age, StreetGangMemberRank rank) {
        // With no chance of capture, the police cannot break off the years a test has to wait
        // through.
        SettingsProvider::Get<StreetGangsSettings>().PoliceCaptureChance = 0;
        SetAge(*Me, age);
        MyEntity.Put(StreetGangMemberComponent{StreetGangType::SugarDaddies, rank, 15});
    }
    /// Answers what else the year brings.
    bool YearInvites() {
        BeginYear();
        // Stops at the invitation and leaves it on the screen for the test to answer. If the
        // popups run out first, none is left and the result is false.
        for (int i = 0; i < 10 && CurrentPopup() && Shown("header") != "An invitation"; ++i) {
            Game.AnswerPopup();
            Game.Settle();
        }
        return CurrentPopup() != nullptr;
    }
};

TEST_F(GangCareer, LeadsFromTheCornerToTheHeadOfTheTable) { Climb(GangType::OrdinaryGang); }
TEST_F(GangCareer, LeadsToTheFrontOfAClub) { Climb(GangType::MotoGang); }

TEST_F(GangCareer, BeginsInATownOfEightEmptyGangsThatShareIt) {
    float zones = 0;
    for (const Gang& gang : Gang::All()) zones += gang.Zone();
    EXPECT_EQ(Gang::All().size(), 8u);
    EXPECT_NEAR(zones, 1, 1e-5);
    EXPECT_TRUE(Model.GetEntities<GangMemberComponent>().empty());
}

TEST_F(GangCareer, TheDoormanSaysWhatIsWantedAndWhatIHave) {
    const Gang gang = FirstOf(GangType::OrdinaryGang);
    // The assignment yields a reference to the gang's own requirements, so the rows added below
    // count at its door.
    auto& door = DoorOf(gang) = {};
    for (auto [type, count] : {std::pair{CrimeType::Shoplifting, 1}, {CrimeType::MailTheft, 5}}) {
        GangRequirements::CrimeRequirement row;
        row._crimeType = type;
        row._count = count;
        door.Crimes.Add(row);
    }
    // One MailTheft of the five wanted is not enough, and the popup shows 5 and 1. The rows are
    // alternatives: a single Shoplifting later opens the door, though four MailThefts are still
    // lacking.
    Me->CrimeHistoryList.Add(std::make_shared<Crime>(CrimeType::MailTheft, WorldDate()));
    Knock(gang);
    auto lines = All<InfoTextView>();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0]->GetValueText() + lines[1]->GetValueText(), "51");
    EXPECT_FALSE(Mine);
    Answer();

    Me->CrimeHistoryList.Add(std::make_shared<Crime>(CrimeType::Shoplifting, WorldDate()));
    Knock(gang);
    EXPECT_TRUE(Mine);
}

TEST_F(GangCareer, AClubWantsAMotorcycleAndNobodyTakesAMinor) {
    const Gang club = FirstOf(GangType::MotoGang);
    // The motorcycle is asked for even with the requirements emptied, so it is not one of them.
    DoorOf(club) = {};
    Knock(club);
    EXPECT_TRUE(Tells("crime/gangs/JoinTheGang", "need_motorcycle_pp/content"));
    Answer();
    BuyMotorcycle();
    SetAge(*Me, 17);
    EXPECT_FALSE(Entry(Nav::OrdinaryGangs));
    // Sends the request past the menu, which no longer lists the entry, to see that the age is
    // checked behind it as well.
    Model.Send(StartJoinTheGangActivityRequest{Me->Id, club.Id()});
    Game.Settle();
    EXPECT_FALSE(CurrentPopup());
    EXPECT_FALSE(Mine);
}

TEST_F(GangCareer, AGangThatAsksForATraitIsFilledWithPeopleWhoHaveIt) {
    const Gang gang = FirstOf(GangType::OrdinaryGang);
    auto& door = DoorOf(gang) = {};
    door.Race.Requirements.emplace_back()._race = Me->Race;
    door.Sexuality.Requirements.emplace_back()._sexuality = Sexuality::Bisexual;
    // The same person is refused and then admitted, which shows that the door does look at the
    // trait before the members are measured by it.
    Me->Sexuality = Sexuality::Straight;
    EXPECT_FALSE(door.Admits(*Me));
    Me->Sexuality = Sexuality::Bisexual;
    Knock(gang);
    ASSERT_TRUE(RosterIsWhole());
    for (ecs::Entity member : gang.Members()) {
        const Person& person = *member.At<PersonComponent>().Person;
        EXPECT_TRUE(door.Admits(person) && IsAdult(person));
    }
}

TEST_F(GangCareer, EachRankHasItsEntriesAndACellHasNone) {
    Join();
    // A digit stands for a rank at which the entry is listed, so "345" means ranks 3 to 5 and no
    // other.
    const std::map<Nav, std::string> shown = {
        {Nav::StreetHustleActivity, "012"},   {Nav::SeekAJobActivity, "012345"}, {Nav::GangPlanAJobActivity, "34567"},
        {Nav::GangSquadMembersList, "34567"}, {Nav::BribePoliceOfficer, "345"},  {Nav::LaunderMoney, "4567"},
        {Nav::ChallengeYourSuperior, "56"},   {Nav::BribeThePolice, "67"},       {Nav::SeizeTerritory, "67"},
        {Nav::LeaveGang, "01234567"}};
    std::map<Nav, std::string> found;
    for (int rank = 0; rank <= 7; ++rank) {
        Mine.SetRank(rank);
        for (const auto& point : Model.GetChildNavPointsOf(Nav::CurrentOccupationScreen))
            if (shown.contains(point->Type)) found[point->Type] += std::to_string(rank);
    }
    EXPECT_EQ(found, shown);
    // The rank is still 7 here, so it is the cell alone that takes the entries away.
    Me->CurrentOccupation = std::make_shared<AdultPrison>("cell");
    for (const auto& [entry, ranks] : shown) EXPECT_FALSE(Entry(entry));
    Me->CurrentOccupation.reset();
}

TEST_F(GangCareer, StandingAtTheTopOfItsRankIsAlwaysEnough) {
    auto& ranks = SettingsProvider::Get<GangsCommonSettings>().OrdinaryGangRanksSettings;
    // The end of the first range and the start of the second meet at 0.375. A standing of 0.37
    // falls just short and stays at rank 0 for two years, whereas the highest standing leads to
    // rank 1.
    ranks[0].StandingRange.Max = ranks[1].StandingRange.Min = 0.375f;
    Join();
    Mine.SetStanding(0.37f);
    PassYear();
    PassYear();
    EXPECT_EQ(Mine.Rank(), 0);
    Mine.SetStanding(1);
    PassYear();
    PassYear();
    EXPECT_EQ(Mine.Rank(), 1);
}

TEST_F(GangCareer, AnEventAMeetingAStoryAndADeathShareOneYear) {
    Join();
    PassYear();
    // The fixture had put the events aside; they come back after one quiet year.
    Events() = AllEvents;
    auto& countdown = SettingsProvider::Get<GangEventsCommonSettings>().CooldownYears;
    countdown = {1, 1};
    for (auto& event : Events())
        for (auto& line : event.BehaviourLines) line.FailResult = {};
    PassYear();
    PassYear();
    // Stories are let in and both deaths are caused just before the year begins, so that all of it
    // falls into the same one.
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    Death::Kill(Mine.Gang().NpcOfRank(7), DeathType::Old);
    Death::Kill(Parents.front(), DeathType::Old);
    BeginYear();
    const auto headers = AnswerAll();
    EXPECT_EQ(std::ranges::count(headers, "The meeting"), 1);
    // Headers of gang events are recognised by comparing them with the localized header of each
    // event type.
    EXPECT_EQ(std::ranges::count_if(headers,
                                    [&](const std::string& header) {
                                        return std::ranges::any_of(AllEvents, [&](const auto& event) {
                                            return header == LocalizationProvider::GetRandom(
                                                                 {"crime/gangs/GangEvents"},
                                                                 reflect::NameOf(event.EventType) +
                                                                     "/behaviour_selection_pp/header");
                                        });
                                    }),
              2);
    EXPECT_TRUE(IsOver()) << Game.Standing();
    EXPECT_TRUE(RosterIsWhole());
}

TEST_F(GangCareer, EveryLineOfEveryEventIsWonAndLost) {
    Join();
    SettingsProvider::Get<GangEventsCommonSettings>().CooldownYears = {1, 1};
    Mine.SetRank(5);
    // Years pass for the events alone, so that nothing else comes between.
    ecs::Group years(*Model.World());
    // This group runs nothing but the GangEvents system, created by its name in the catalog.
    years.Add((*ecs::Catalog::Instance().FindSystem("GangEvents"))());
    // Takes the mark of the new year away within the group, so that the game's other systems do
    // not live through that year when it settles.
    years.RemoveHere<NextWorldDateIteration>();
    years.Init();
    // No line is certain.
    for (auto type : {ParameterType::Smarts, ParameterType::Willpower, ParameterType::Endurance,
                      ParameterType::Kindness, ParameterType::Conformity})
        My(type).Set(0);
    // Takes a copy, because it is narrowed to my gang and to rank 5, while AllEvents has to stay
    // as it was.
    for (GangEventSettings event : AllEvents) {
        event.GangTypes = {GangType::OrdinaryGang};
        event.AvailableRanks = {5};
        for (auto& line : event.BehaviourLines) line.FailResult.SpecialChanges.clear(); // no court in between
        // With a single event in the settings, the next one to come can be no other.
        Events() = {event};
        for (std::size_t turn = 0; turn < 6; ++turn) {
            const std::size_t line = turn / 2;
            const bool wins = turn % 2 == 0;
            const std::string key =
                event.KeyOf(wins ? GangEventSettings::Text::Success : GangEventSettings::Text::Fail, line);
            SCOPED_TRACE(key);
            // Effects of the turns before are wiped out, so that 6 turns for each event do not
            // wear the character down.
            My(ParameterType::Health).Set(100);
            My(ParameterType::Stress).Set(0);
            for (int year = 0; year < 9 && !CurrentPopup(); ++year) { // the first one has yet to come round
                Model.Send(NextWorldDateIteration{});
                years.Run();
                Game.Settle();
            }
            ASSERT_TRUE(CurrentPopup()) << Game.Standing() << LastDiaryLine();
            if (turn == 0) {
                Answer();
                ASSERT_TRUE(CurrentPopup()->Shows<GangEventPopup>()) << "without a choice it stays";
            }
            std::string words = Game.WordsOf(*CurrentPopup());
            for (std::size_t i = 0; i <= line; ++i) Game.Press("next");
            // The standing is read back after it is set, so that the change is measured from the
            // value the game actually keeps.
            const float standing = (Mine.SetStanding(0.7f), Mine.Standing());
            auto& result = wins ? event.BehaviourLines[line].SuccessResult : event.BehaviourLines[line].FailResult;
            // The extremes decide the line without its chance being known: 0 wins and 1 loses.
            Chance().Script({wins ? 0.f : 1.f});
            Answer();
            words += Shown() + LastDiaryLine();
            // A brace or a percent sign left in the popup, the result or the diary would be a
            // placeholder that nobody filled.
            EXPECT_EQ(words.find_first_of("{%"), words.npos) << words;
            EXPECT_EQ(words.find(Mine.Gang().Name()), words.npos) << "the other gang is never my own";
            if (!event.NamesTheBoss()) {
                EXPECT_TRUE(Tells("crime/gangs/GangEvents", key));
            }
            // A result need not touch the standing; the change is compared where the event lists
            // one.
            auto change = std::ranges::find(result.SpecialParametersChanges, GangValue::Standing,
                                            &GangEventSettings::Valued<GangValue>::Type);
            if (change != result.SpecialParametersChanges.end()) {
                EXPECT_NEAR(Mine.Standing(), standing + change->Value, 1e-5);
            }
            // The event is open to rank 5 alone, so a rank changed by its result would keep it
            // from coming again.
            Mine.SetRank(5);
            AnswerAll();
        }
    }
    EXPECT_EQ(Belongings::Of(*Model.World(), Me->Id, AssetItemType::Business).size(), 3u);
}

TEST_F(GangCareer, ATeenagerJoinsTheCornerAndLeavesIt) {
    // The age of 17 comes last on purpose: the loop leaves the character at an age that may join,
    // and 17 is then expected as the age of entry.
    for (auto [age, listed] : {std::pair{13, false}, {14, true}, {18, false}, {17, true}}) {
        SetAge(*Me, age);
        EXPECT_EQ(Entry(Nav::StreetGangs) != nullptr, listed) << age;
    }
    Tap(Nav::StreetGangs);
    Answer(0);
    Answer();
    ASSERT_TRUE(MyEntity.Has<StreetGangMemberComponent>());
    EXPECT_EQ(MyEntity.At<StreetGangMemberComponent>().AgeOfEntry, 17);
    // The third promotion finds the member at rank 2 already and must leave the rank there.
    for (int rank : {1, 2, 2}) {
        MyEntity.Put(StreetGangRankUpComponent{});
        Game.Settle();
        AnswerAll();
        EXPECT_EQ(static_cast<int>(MyEntity.At<StreetGangMemberComponent>().Rank), rank);
    }
    // For a member the same entry leads out of the gang instead of into it.
    Tap(Nav::StreetGangs);
    Answer(0);
    Answer();
    EXPECT_FALSE(MyEntity.Has<StreetGangMemberComponent>());
    EXPECT_TRUE(IsOver());
}

TEST_F(GangCareer, TheInvitationComesToAdultsEverySecondYear) {
    JoinTheCorner(16, StreetGangMemberRank::Thug);
    // The years turn 16 into 17, 18 and 19. At 18 the character is an adult, but the invitation
    // comes a year later.
    EXPECT_FALSE(YearInvites()) << "17";
    EXPECT_FALSE(YearInvites()) << "18";
    ASSERT_TRUE(YearInvites()) << "19";
    Answer(0);
    ASSERT_TRUE(Mine);
    EXPECT_FALSE(MyEntity.Has<StreetGangMemberComponent>());
    EXPECT_FALSE(Me->CurrentOccupation);
    AnswerAll();
    PassYear();
    EXPECT_EQ(Gangs::YearsInCurrentGang(), 1);
    // The log is meant for reading, so the name of the enumerator must not appear in it.
    EXPECT_EQ(Me->AgeLog.AsString(*Me).find("SugarDaddies"), std::string::npos);
}

TEST_F(GangCareer, WhoAgesOutIsNotInvited) {
    // One year turns 24 into 25, which ends the membership without an invitation.
    JoinTheCorner(24, StreetGangMemberRank::Leader);
    EXPECT_FALSE(YearInvites());
    EXPECT_FALSE(MyEntity.Has<StreetGangMemberComponent>());
}

TEST_F(GangCareer, ANewLifeHasNewGangsAndNobodyInThem) {
    Join(GangType::OrdinaryGang, 3);
    Model.Send(NewWorldRequest{});
    Game.Settle();
    // Me still holds the character of the old life, so a different pointer proves that a new one
    // has begun.
    ASSERT_NE(Model.GetCharacter(), Me);
    EXPECT_EQ(Gang::All().size(), 8u);
    EXPECT_TRUE(Model.GetEntities<GangMemberComponent>().empty());
    EXPECT_TRUE(Gangs::Squad().empty());
}

TEST_F(GangCareer, TheCrewComesAlongAndTheJobOnTheSideStaysBehind) {
    const auto barista = SettingsProvider::Get<PartTimePositionSettings>().Find("Barista");
    auto employer = std::make_shared<Organization>(BaseObject::NewId(), Me->CurrentLocation());
    auto job = std::make_shared<PartTimeServices>(BaseObject::NewId(), barista, 10.f);
    employer->AddService(job);
    MyEntity.Put(ChangePartTimeOccupation{job});
    // A parent is made a squad member before there is any gang, to see that joining keeps the
    // crew.
    Parents.at(0).Put(GangSquadMemberComponent{0.5f, 0.5f});
    Game.Settle();
    // Without this check the test would also pass if the job had never begun.
    ASSERT_TRUE(Me->CurrentPartTimeOccupations);
    Join();
    ASSERT_TRUE(Mine);
    EXPECT_FALSE(Me->CurrentPartTimeOccupations);
    EXPECT_EQ(Gangs::Squad().size(), 1u);
}

TEST_F(GangCareer, AnHeirInheritsNoGang) {
    Join(GangType::OrdinaryGang, 3);
    const Gang old = Mine.Gang();
    MyEntity.Put(DynastyStarted{});
    Game.Settle();
    // The handle turns false once its gang is gone, although there are eight gangs again.
    EXPECT_FALSE(old);
    EXPECT_EQ(Gang::All().size(), 8u);
    EXPECT_TRUE(Model.GetEntities<GangMemberComponent>().empty());
}

/// Everybody who is in a gang, and every gang, as words.
std::set<std::string> Underworld() {
    std::set<std::string> all;
    for (const Gang& gang : Gang::All()) {
        // As a set of strings, two states can be compared whatever order the entities come in. The
        // id in front keeps members with equal values apart.
        all.insert(gang.Id() + std::to_string(gang.Zone()));
        for (ecs::Entity member : gang.Members())
            all.insert(member.At<PersonComponent>().Person->Id +
                       json::Write(member.At<GangMemberComponent>(), json::Form::Saved));
    }
    for (ecs::Entity member : Gangs::Squad())
        all.insert(json::Write(member.At<GangSquadMemberComponent>(), json::Form::Saved));
    for (ecs::Entity member : Vitora::Model::Instance().GetEntities<StreetGangMemberComponent>())
        all.insert(json::Write(member.At<StreetGangMemberComponent>(), json::Form::Saved));
    return all;
}

TEST(GangSaves, KeepEverybodyAndMakeNobodyTwice) {
    // The optional lets QuitAndStart end this game and put another one into the same variable.
    std::optional<HeadlessGame> game(std::in_place, 5);
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    game->NewLife();
    ASSERT_TRUE(game->AgeUp());
    game->Settle();
    // This handle belongs to the first game and must not be used after the restart.
    ecs::Entity me = Vitora::Model::Instance().GetFirst<CharacterComponent>();
    me.Put(StreetGangMemberComponent{StreetGangType::Toxin, StreetGangMemberRank::Thug, 15});
    Gangs::Join(me, Gang::All().back(), 0.05f, 0.1f, "Menu");
    while (game->AnswerPopup()) game->Settle();
    // Rank 3 brings a squad member and rank 7 changes the top of the roster, so that both have to
    // survive the save.
    for (int rank : {3, 7}) {
        Membership(me).SetRank(rank);
        game->Pass(1);
    }
    // An empty squad would leave the saving of its members untested.
    ASSERT_EQ(Gangs::Squad().size(), 1u) << game->Standing();
    const auto before = Underworld();

    QuitAndStart(game, 6);
    game->Settle();
    // Anybody lost, changed or created anew by loading makes the two sets differ.
    EXPECT_EQ(Underworld(), before);
}

} // namespace
