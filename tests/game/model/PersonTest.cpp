/*
 * Checks what people in the game answer about their age, names, relations, schooling, jobs and
 * moods, and that a character and an NPC survive saving and loading. The fixture puts one
 * character into an ECS world at year 100, and tests add NPCs through a helper that also leaves
 * the newest NPC's entity in a shared member. Some answers come from fields set on the person,
 * others from components put on that entity. The NPCs read events through filters built on the
 * same tracker the tests write to. The current date is static, so moving it changes ages without
 * touching the people.
 */
#include "engine/ecs/Group.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/looks/Emotions.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveCatalog.h"
#include "game/social/Marriage.h"
#include "game/ui/facade/Model.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct PersonTest : testing::Test {
    // Members are built in the order they are declared and destroyed in reverse, so this one
    // exists before the clock, the world and the people and outlives them.
    engine::Runtime Fresh;
    // Year 100 is the "now" that Make counts ages back from. Another start would shift the age of
    // everybody made here.
    WorldDateModule Clock{WorldDate::FromYears(100)};
    ecs::World World;
    std::shared_ptr<::Tracker> Tracker = std::make_shared<::Tracker>();
    // Built from the world and the tracker, so it has to stay below both of them.
    std::shared_ptr<const NpcFilters> Filters = std::make_shared<const NpcFilters>(World, Tracker);
    std::shared_ptr<::Character> Character = Make<::Character>("me", 30);
    ecs::Entity CharacterEntity = World.Post(CharacterComponent{"w", Character});

    // The age becomes a birth date counted back from year 100: 30 gives year 70. Happiness and
    // Relationship start in the middle of their range, 50 of 0 to 100, so that tests can move them
    // either way. Other parameters and skills have to be added by the test that needs them.
    template<class Kind> static std::shared_ptr<Kind> Make(const std::string& name, int age) {
        auto person = std::make_shared<Kind>(name, WorldDate::FromYears(100 - age), nullptr, nullptr, 0);
        for (auto type : {ParameterType::Happiness, ParameterType::Relationship})
            person->Parameters->Add(type, std::make_shared<Parameter>(50.f, 0.f, 100.f));
        person->FirstName = name;
        person->LastName = "Lee";
        person->Gender = Genders::Female;
        return person;
    }
    // Gives the NPC the shared filters, then posts it under both its own kind and the general
    // person component. Each call overwrites Entity, so a test that wants to put components on an
    // NPC must do so before it makes the next one.
    std::shared_ptr<::Npc> MakeNpc(const std::string& name, int age = 30) {
        auto npc = Make<::Npc>(name, age);
        npc->Filters = Filters;
        Entity = World.Post(NpcComponent{"w", npc});
        Entity.Put(PersonComponent{"w", npc});
        return npc;
    }
    ecs::Entity Entity; ///< of the NPC made last
};

TEST_F(PersonTest, AgesInWholeYearsAndIsAdultFromEighteenOn) {
    // Born in month 100 on day 59. Month 111 is eleven months later and still counts as 0 years.
    // Eighteen years are 216 months, so month 315 is one short of adulthood and month 316 reaches
    // it.
    Person person("p", WorldDate::FromMonths(100), 59);
    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(111));
    EXPECT_EQ(person.AgeInYears(), 0);
    EXPECT_EQ(person.GetAgeStage(), AgeStage::Baby);
    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(100 + 18 * 12 - 1));
    EXPECT_FALSE(IsAdult(person));
    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(100 + 18 * 12));
    EXPECT_TRUE(IsAdult(person));
    EXPECT_EQ(person.GetAgeStage(), AgeStage::Adult);
    // Born in month 200, this one is 116 months old at month 316, which is 9 years. Adults needs
    // both to be of age, so one child is enough to make it false.
    Person child("c", WorldDate::FromMonths(200), 0);
    EXPECT_FALSE(Adults(person, child));
    EXPECT_TRUE(Adults(person, person));
    // Days count from 0: January takes 0 to 30 and February 31 to 58, which leaves 59 for the
    // first day of March.
    EXPECT_EQ(person.Zodiac().ID, "zodiac_pisces") << "day 59 is the first of March";
}

TEST_F(PersonTest, EveryDayOfTheYearHasASign) {
    // A gap between two signs would show as an empty ID. The day is streamed so that a failure
    // names the date nobody covers.
    for (int day = 0; day < 365; ++day) EXPECT_NE(Person("p", {}, day).Zodiac().ID, "") << day;
}

TEST_F(PersonTest, PrisonersGoByTheirNickname) {
    Character->Nickname = "Spoon";
    EXPECT_EQ(Character->GetFullName(), "me Lee");
    // Only the occupation changes here. GetFullName goes over to the nickname, which was already
    // set and unused before, while FullName keeps giving the real name.
    Character->CurrentOccupation = std::make_shared<TeenPrison>("cell");
    EXPECT_EQ(Character->GetFullName(), "Spoon");
    EXPECT_EQ(Character->FullName(), "me Lee");
}

TEST_F(PersonTest, AttractionGoesByGender) {
    using enum Genders;
    using enum Sexuality;
    struct Case {
        Genders A;
        Sexuality Is;
        Genders B;
        Sexuality Other;
        bool Both;
    };
    // Both sides have to agree. In the second row the bisexual man could like the straight one but
    // not the other way round, and in the fourth the straight woman is the one who does not match,
    // so both rows expect false.
    for (auto [a, is, b, other, both] :
         {Case{Male, Straight, Female, Straight, true}, Case{Male, Straight, Male, Bisexual, false},
          Case{Female, Homosexual, Female, Homosexual, true}, Case{Female, Homosexual, Female, Straight, false}}) {
        Person one("1"), two("2");
        one.Gender = a, one.Sexuality = is, two.Gender = b, two.Sexuality = other;
        EXPECT_EQ(one.BothConnect(two), both);
    }
}

TEST_F(PersonTest, TellsOfChangesUntilItIsGone) {
    // All handlers write into one string, so the checks cover the order of the calls and the
    // absence of others as well as the calls themselves.
    struct Ear : EventListener {
        std::string Heard;
        void Param(Character_ParamValueChanged) { Heard += "param "; }
        void Skill(Character_SkillValueChanged) { Heard += "skill "; }
        void NpcParam(Npc_ParamValueChanged change) { Heard += change.NpcId + " "; }
    } ear;
    EventSystem::Subscribe<Character_ParamValueChanged>(&ear, &Ear::Param);
    EventSystem::Subscribe<Character_SkillValueChanged>(&ear, &Ear::Skill);
    EventSystem::Subscribe<Npc_ParamValueChanged>(&ear, &Ear::NpcParam);
    auto hearing = Character->ParameterChanged.Subscribe([&](ParameterType, float, float) { ear.Heard += "person "; });

    // The skill joins after the character was built and its change is still heard, so listening
    // has to cover what is added later. For Happiness the global event comes before the person's
    // own signal, hence "param person".
    Character->Skills->Add(SkillType::Math, std::make_shared<Parameter>(0.f, 0.f, 100.f));
    Character->Skills->Get(SkillType::Math)->Inc(1);
    Character->Parameters->Get(ParameterType::Happiness)->Inc(1);
    EXPECT_EQ(ear.Heard, "skill param person ");

    // Who hands the life on becomes an NPC with the same parameters. The old character must keep quiet.
    ear.Heard.clear();
    // The copy reads the character, so it has to be made before the character is let go. The
    // component and the fixture's pointer both own it, and both must release it. After that a
    // single "me " is expected: the NPC took over the id, and a leftover subscription of the
    // character would add "param" or "person".
    auto former = std::make_shared<::Npc>(*Character);
    World.Destroy(CharacterEntity);
    Character = nullptr;
    former->Parameters->Get(ParameterType::Happiness)->Inc(1);
    EXPECT_EQ(ear.Heard, "me ");
    EXPECT_EQ(former->FullName(), "me Lee");
}

TEST_F(PersonTest, KeepsACopyOfItsLookAndShowsItsMood) {
    int looks = 0;
    std::vector<EmotionIdle> moods;
    auto seeing = Character->AppearanceChanged.Subscribe([&] { ++looks; });
    auto feeling = Character->EmotionIdleChanged.Subscribe([&](EmotionIdle mood) { moods.push_back(mood); });
    auto look = AppearanceGenerator().GenerateCharacterAppearance(30, Genders::Female, Race::Asian);
    // Setting the same look twice signals twice, so the setter does not skip a look that is equal
    // to the current one.
    Character->SetAppearanceState(look);
    Character->SetAppearanceState(look);
    EXPECT_EQ(looks, 2);
    // The pointers differ while the serialized text is the same: the person holds a copy, and
    // later changes to the caller's object do not reach it.
    EXPECT_NE(Character->AppearanceState(), look);
    EXPECT_EQ(Character->AppearanceState()->GetCachedAppearanceData(), look->Serialize());

    // Falling from 50 to 0 changes the mood once. The selector put in next answers Woos whatever
    // the happiness is, so the rise to 100 must add no second mood. Putting in the selector sends
    // no signal either, since the count stays at 1 through both steps.
    Character->Parameters->Get(ParameterType::Happiness)->Set(0);
    EXPECT_EQ(moods.size(), 1u);
    Character->SetIdleEmotionSelector(std::make_shared<ConstantIdleEmotionSelector>(EmotionIdle::Woos));
    Character->Parameters->Get(ParameterType::Happiness)->Set(100);
    EXPECT_EQ(moods.size(), 1u) << "a mood that was put aside is not shown";
    EXPECT_EQ(Character->GetCurrentIdleEmotion(), EmotionIdle::Woos);
}

TEST_F(PersonTest, TheFaceAnswersToWhatAStoryDoes) {
    std::string shown;
    auto seeing = Character->EmotionApplied.Subscribe([&](Emotion emotion) { shown += reflect::NameOf(emotion); });
    // The type is a template parameter because ApplyEmotion takes two different enums,
    // ParameterType and CustomParameterType. The text is cleared first, so an empty result means
    // that this change showed nothing, and two emotions for one change would appear as joined
    // names.
    auto shows = [&](auto type, float change) {
        shown.clear();
        Character->ApplyEmotion(type, change);
        return shown;
    };
    // For Happiness the size of the loss picks the face: -12 and -10.5 lie on different sides of a
    // step. Health and Money have no face for the changes given below and stay silent.
    EXPECT_EQ(shows(ParameterType::Happiness, -12), "Angry");
    EXPECT_EQ(shows(ParameterType::Happiness, -10.5f), "Funny");
    EXPECT_EQ(shows(ParameterType::Looks, 3), "InLove");
    EXPECT_EQ(shows(ParameterType::Health, 2), "");
    EXPECT_EQ(shows(CustomParameterType::Productivity, -6), "Tired");
    EXPECT_EQ(shows(CustomParameterType::Money, -6), "");
}

TEST_F(PersonTest, AStoryKeepsItsBeginning) {
    Character->SaveStoryState("s", false, StoryType::AgePlus, {}, WorldDate::FromYears(1), {"ann"});
    // The second call for the same story only closes it. Year 1 and "ann" from the first call
    // stay, year 2 and "bob" are dropped, and just the flag that it is over is taken.
    Character->SaveStoryState("s", true, {}, {}, WorldDate::FromYears(2), {"bob"});
    const StoryState& state = Character->StoriesHistory.At("s");
    EXPECT_EQ(state.Date.TotalYears(), 1);
    EXPECT_EQ(state.NpcIds, std::vector<std::string>{"ann"});
    EXPECT_TRUE(state.IsStoryOver);
}

TEST_F(PersonTest, ALabelSaysWhatSomebodyIs) {
    auto npc = MakeNpc("ann");
    EXPECT_EQ(npc->RelationshipStatus(), "");
    EXPECT_EQ(npc->FullNameAndRelationship(), "ann Lee");
    npc->FamilyRelationship = FamilyRelationshipType::Sibling;
    EXPECT_EQ(npc->RelationshipStatus(), "sister");
    // What Ex means depends on the relation before it, so the order of these two calls matters.
    // Coming from Partner it reads "former wife", and this personal label goes before the family
    // one, "sister". The composite label joins both with a slash and gives each a capital.
    npc->SetPersonalRelationship(PersonalRelationshipType::Partner);
    npc->SetPersonalRelationship(PersonalRelationshipType::Ex);
    EXPECT_EQ(npc->RelationshipStatus(), "former wife");
    EXPECT_EQ(npc->CompositeRelationshipStatus(), "Sister/Former wife");
    // Passing through Enemy wipes out the partnership, so the next Ex no longer leads to "former
    // wife".
    npc->SetPersonalRelationship(PersonalRelationshipType::Enemy);
    npc->SetPersonalRelationship(PersonalRelationshipType::Ex);
    EXPECT_EQ(npc->ExType(), "old acquaintance") << "who was no partner is no former one";

    auto teacher = MakeNpc("eve");
    // Entity now belongs to eve, who was made last. The subject is stored in small letters and
    // gets its capital in the label.
    Entity.Put(TeacherComponent{"music"});
    EXPECT_EQ(teacher->FullNameAndRelationship(), "eve Lee (Music)");
    // The teacher component stays on the entity. The death mark beside it is enough to end the
    // role.
    Entity.Put(IsDeathEvent{});
    EXPECT_FALSE(teacher->IsTeacher()) << "only the living have a role";

    DeadNpcComponent dead;
    dead.PersonalRelationship = PersonalRelationshipType::Friend;
    EXPECT_EQ(dead.RelationshipStatus(), "friend");
    dead.PersonalRelationship = PersonalRelationshipType::Ex;
    EXPECT_EQ(dead.RelationshipStatus(), "someone from before");

    // Labels are looked up when they are asked for, so objects made before the switch answer in
    // the new language at once. Spanish also shows the gender: the NPC is female and becomes
    // "amiga", and Ex after Friend becomes "examiga".
    LocalizationProvider::Load("es");
    EXPECT_EQ(dead.RelationshipStatus(), "alguien de antes");
    npc->SetPersonalRelationship(PersonalRelationshipType::Friend);
    EXPECT_EQ(npc->RelationshipStatus(), "amiga");
    npc->SetPersonalRelationship(PersonalRelationshipType::Ex);
    EXPECT_EQ(npc->RelationshipStatus(), "examiga");
}

TEST_F(PersonTest, ClassmatesShareAClassAndColleaguesAPosition) {
    auto school = std::make_shared<Organization>("school", nullptr);
    // The same service goes into a group of the school and onto the person. Being classmates needs
    // both, the occupation to start from and the group to compare.
    auto attend = [&](Person& person, const std::string& group) {
        auto place = std::make_shared<EducationService>(person.Id, EducationType::HighSchool, 0.f);
        school->AddServiceInGroup(place, group);
        person.CurrentOccupation = place;
    };
    attend(*Character, "a");
    // Three cases against the character in group "a": the same group, another group of the same
    // school, and a high school service that was never added to an organization. Only the first
    // makes a classmate.
    auto same = MakeNpc("ann"), other = MakeNpc("bob"), loose = MakeNpc("cat");
    attend(*same, "a");
    attend(*other, "b");
    loose->CurrentOccupation = std::make_shared<EducationService>("x", EducationType::HighSchool, 0.f);
    EXPECT_TRUE(same->IsClassmate(*Character));
    EXPECT_FALSE(other->IsClassmate(*Character));
    EXPECT_FALSE(loose->IsClassmate(*Character));
    EXPECT_TRUE(same->IsFromYourSocialCircle());
    EXPECT_EQ(same->OccupationRelationshipStatus(), "classmate");

    EXPECT_TRUE(same->IsPotentialLover(*Character));
    // Year 83 makes her 17 in year 100. Nothing else changes between the two checks, so age alone
    // turns the answer.
    same->BirthDate = WorldDate::FromYears(83);
    EXPECT_FALSE(same->IsPotentialLover(*Character)) << "never who is under 18";
    school->Close();
}

TEST_F(PersonTest, ACrushIsWhoWasFlirtedWith) {
    auto npc = MakeNpc("ann");
    EXPECT_FALSE(npc->IsCrush());
    // The three pairs go in with one call because they describe one event. IsCrush needs the kind,
    // the id and the activity to belong together. The NPC finds them since its filters hold this
    // tracker.
    Tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                   {TrackPairKey::NpcId, "ann"},
                                   {TrackPairKey::ActivityType, "Flirt"}});
    EXPECT_TRUE(npc->IsCrush());
    EXPECT_FALSE(MakeNpc("bob")->IsCrush());
    // The flirt remains in the tracker. The relation now outranks it, so a partner is not a crush.
    npc->SetPersonalRelationship(PersonalRelationshipType::Partner);
    EXPECT_FALSE(npc->IsCrush());
}

TEST_F(PersonTest, ComesBackFromAFileAsItWas) {
    // Makes the writer registered under the given name, binds it to the world and lets it fill the
    // record. The caller gets the text to compare and keeps the filled record to build the loaded
    // person from.
    auto saved = [this](const char* setter, SaveDataContainer& record) {
        auto writer = SaveCatalog::Instance().Setters.at(setter)();
        writer->Bind(World, {});
        writer->FillRecord(record);
        return record.ToText();
    };
    auto npc = MakeNpc("ann");
    // The casts give the list one element type, so that the fields of the common base are filled
    // alike in both. Values that differ from the defaults matter here: a field lost in loading
    // then changes the text.
    for (Person* person : {static_cast<Person*>(npc.get()), static_cast<Person*>(Character.get())}) {
        person->Nickname = "Spoon";
        person->BirthLastName = "Wu";
        person->Infertile = true;
        person->CheatingHistory[std::make_shared<Cheating>("bob")] = WorldDate::FromYears(90);
        person->PrisonHistory.AddRecord({"crime", WorldDate::MaxValue, {{}, WorldDate::FromYears(1)}});
        person->Skills->Add(SkillType::Art, std::make_shared<Parameter>(7.f, 0.f, 100.f));
        person->SetAppearanceState(
            AppearanceGenerator().GenerateCharacterAppearance(30, Genders::Female, Race::European));
    }
    // From here on come fields that only one of the two kinds has.
    npc->SetPersonalRelationship(PersonalRelationshipType::Friend);
    npc->FlirtProgress.LastFlirtWorldDate = WorldDate::FromYears(99);
    npc->ParentFirstId = "eve";
    Character->AgeLog.AddRecord("Hello.");
    Character->ActivitiesVisitsHistory["Gym"] = 3;
    Character->WeddingWorldDate = WorldDate::FromYears(95);

    Save::NpcSaveData npcs;
    std::string before = saved("SetSaveDataNpc", npcs);
    // The person built from the record takes the place of the original in the world, so the second
    // save writes the loaded one. Equal texts mean that loading and saving again lost nothing the
    // first text held.
    Entity.At<NpcComponent>().Npc = std::make_shared<::Npc>(npcs.Npcs.at(0));
    EXPECT_EQ(saved("SetSaveDataNpc", npcs), before);

    Save::CharacterSaveData character;
    before = saved("SetSaveDataCharacter", character);
    CharacterEntity.At<CharacterComponent>().Character = std::make_shared<::Character>(character.Character);
    EXPECT_EQ(saved("SetSaveDataCharacter", character), before);

    // Whoever looks at somebody loaded sees the first change of their mood already.
    for (Save::ParameterSaveData& parameter : npcs.Npcs[0].ParametersSave)
        if (parameter.Id == "Relationship") parameter.Value = parameter.Max;
    ::Npc happy(npcs.Npcs[0]);
    // Starts empty so that a missing signal can be told from a Neutral one. Relationship was
    // loaded at its maximum, so going to half of the range is a real change of mood.
    std::optional<EmotionIdle> mood;
    auto look = happy.EmotionIdleChanged.Subscribe([&](EmotionIdle now) { mood = now; });
    happy.Parameters->Get(ParameterType::Relationship)->SetValueNormalized(0.5f);
    EXPECT_EQ(mood, EmotionIdle::Neutral);

    // This text ends in the middle of an object and cannot be parsed. The constructor must not
    // throw because of it, and the name must still arrive.
    npcs.Npcs[0].PrisonHistory = "[{";
    EXPECT_EQ(::Npc(npcs.Npcs[0]).FirstName, "ann") << "one broken entry costs that entry only";
}

TEST_F(PersonTest, TheEngagedAreAsGoodAsMarried) {
    // IsMarried takes no person and has to find the spouse by itself, so the shared model is
    // initialised before the first question is asked.
    ecs::Group systems(World);
    systems.Add(Vitora::Model::Shared());
    systems.Init();
    auto npc = MakeNpc("ann");
    EXPECT_FALSE(IsMarried());
    npc->SetPersonalRelationship(PersonalRelationshipType::Engaged);
    EXPECT_TRUE(IsMarried());
    // The relation stays Engaged, yet a dead partner no longer counts.
    Entity.Put(IsDeathEvent{});
    EXPECT_FALSE(IsMarried());

    EXPECT_TRUE(Character->IsJobless());
    // At 30 without an occupation the character is jobless. At 17, still without one, it is not,
    // because minors are not counted.
    Character->BirthDate = WorldDate::FromYears(83);
    EXPECT_FALSE(Character->IsJobless());
}

TEST_F(PersonTest, GangsHaveBosses) {
    CharacterEntity.Put(GangMemberComponent{.GangId = "g"});
    auto npc = MakeNpc("ann");
    Entity.Put(GangMemberComponent{._rank = 7, .GangId = "g"});
    EXPECT_TRUE(npc->IsGangBoss());
    EXPECT_EQ(npc->RelationshipStatus(), "one of the gang");
    // The rank stays 7. Only the gang differs now from the character's "g", and that takes away
    // both the boss and the label, so both depend on sharing a gang.
    Entity.At<GangMemberComponent>().GangId = "other";
    EXPECT_FALSE(npc->IsGangBoss());
    EXPECT_EQ(npc->RelationshipStatus(), "");
}

TEST_F(PersonTest, RemembersSchoolsAndJobs) {
    auto school = std::make_shared<EducationService>("1", EducationType::HighSchool, 0.f);
    auto university = std::make_shared<EducationService>("2", EducationType::University, 0.f);
    auto job = std::make_shared<SimpleWorkService>("3"), running = std::make_shared<SimpleWorkService>("4");
    // Months keep the sums below short: 144 to 192 is 48 months of university.
    auto period = [](int from, int to) { return Period{WorldDate::FromMonths(from), WorldDate::FromMonths(to)}; };
    // A reference, so entries added below are seen by the next search on the character.
    auto& history = Character->OccupationHistory;
    EXPECT_FALSE(Character->FindLastCompletedEducation());
    history[school] = period(0, 144);
    history[university] = period(144, 192);
    EXPECT_FALSE(Character->FindLastCompletedOccupationPeriod()) << "an end date makes no diploma";
    // The periods had an end before, but the searches only accept education that carries this
    // flag.
    school->EducationFinished = university->EducationFinished = true;
    history[job] = period(192, 210);
    // MinValue as the end marks a job that still goes on, so the searches for completed jobs pass
    // over it although it began last.
    history[running] = {WorldDate::FromMonths(1190), WorldDate::MinValue};
    EXPECT_EQ(Character->FindLastCompletedEducation(), university);
    EXPECT_EQ(Character->FindLastCompletedEducationPeriod(), period(144, 192));
    EXPECT_EQ(Character->FindCompletedEducationByType(EducationType::HighSchool), school);
    EXPECT_EQ(Character->FindLastCompletedJob(), job);
    EXPECT_EQ(Character->FindLastCompletedOccupationPeriod(), period(192, 210));
    EXPECT_EQ(Character->GetAllEducationMonths(EducationType::University, StudyDirectionType::None), 48);
    auto firm = std::make_shared<Organization>("firm", nullptr);
    job->Organization = running->Organization = firm;
    // Year 100 is month 1200. The first job lasted 18 months and gives 1 year, the running one 10
    // months and gives 0. Adding the months first would make 28 and wrongly give 2.
    EXPECT_EQ(Character->GetTotalYearsInOrganization(*firm), 1) << "each stint counts its whole years";
}

} // namespace
