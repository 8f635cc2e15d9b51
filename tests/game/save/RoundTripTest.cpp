/*
 * Checks that what is saved comes back whole, that damage to a file costs at most a year, and that
 * saves happen when they should. Life wires a SaveDataManager, the "SaveData" system and the
 * trackers to a world of its own on a MemoryDisk. MakeRichWorld and its helpers fill that world,
 * Save posts a request and runs the system, and a second Life on the same files does the loading.
 * Common data is loaded before the life. The remaining tests look at single rules: copies of a
 * record, the order of setters and the text of times.
 */
#include "engine/Log.h"
#include "engine/ecs/Group.h"
#include "engine/files/Cipher.h"
#include "game/adventure/AdventureState.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/OrganizationSaveData.h"
#include "game/crime/Detention.h"
#include "game/crime/court/CourtComponents.h"
#include "game/crime/gangs/GangSaveData.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/crime/prison/Sentence.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/economy/Bankruptcy.h"
#include "game/economy/Payments.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/people/NameChanging.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/person/record/Disease.h"
#include "game/model/tracker/Tracker.h"
#include "game/pets/DogGenerator.h"
#include "game/save/EnergySaveData.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/LifeSaveData.h"
#include "game/save/OpenQuestion.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveCatalog.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveOrder.h"
#include "game/social/RelationComponents.h"
#include "game/stories/interactivity/InteractivitySaveData.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Components;

namespace {

/// Everything that a save needs, around a world of its own.
struct Life {
    // Declared first, so it is set up before the other members and destroyed after them.
    Runtime Fresh;
    std::shared_ptr<MemoryDisk> Disk;
    ecs::World World;
    std::shared_ptr<SaveDataManager> Manager;
    std::shared_ptr<Tracker> Memory = std::make_shared<Tracker>();
    std::shared_ptr<PermanentTracker> LongMemory = std::make_shared<PermanentTracker>();
    std::shared_ptr<EnergySaveData> Energy = std::make_shared<EnergySaveData>();
    // Takes the World by reference and so has to be declared below it.
    ecs::Group Systems{World};

    explicit Life(std::shared_ptr<MemoryDisk> disk) : Disk(std::move(disk)) {
        Single<Log>().ToConsole = false;
        // The disk and the folder are provided before the SaveDataManager is made, so that it can
        // find them from its first call on.
        Fresh.Provide<engine::Disk>(Disk);
        Fresh.Provide(std::make_shared<UserFolder>("/data"));
        Manager = std::make_shared<SaveDataManager>();
        // The trackers and the energy live outside the World, so they are handed to the manager
        // here. The tests keep their own pointers to them and can fill and read them directly.
        Manager->RegisterStateHoldersGroups(
            {std::make_shared<StateHolderOf<PermanentTracker>>(PermanentTracker::Id, LongMemory),
             std::make_shared<StateHolderOf<Tracker>>(Tracker::Id, Memory), Energy, nullptr});
        Manager->ResetGameStateData();
        Systems.Inject(Manager);
        // The system is made by the catalogue's factory under its registered name, so the tests
        // run it as it is registered there. The manager has to be injected before Init.
        Systems.Add((*ecs::Catalog::Instance().FindSystem("SaveData"))(), "SaveData");
        Systems.Init();
    }
    // The body runs before the members are destroyed, so the World and its organizations are still
    // there to be closed.
    ~Life() {
        for (ecs::Entity entity : ecs::Query<ecs::Inc<OrganizationComponent>>(World))
            entity.At<OrganizationComponent>().Organization->Close();
    }
    void Save(bool async = false) {
        // One run of the systems handles the request. With async set, the files may still be on
        // their way when this returns, so flush the FileSaver before reading the disk.
        World.Post(SaveDataRequest{async});
        Systems.Run();
    }
};

template<class T> std::shared_ptr<T> MakePerson(const std::string& name, const std::shared_ptr<Location>& home) {
    auto parameters = std::make_shared<Parameters<ParameterType>>();
    parameters->Add(ParameterType::Happiness, std::make_shared<Parameter>(70.5f, 0, 100));
    parameters->Add(ParameterType::Looks, std::make_shared<DoubleParameter>(20, 30, 0, 100));
    auto skills = std::make_shared<Parameters<SkillType>>();
    skills->Add(SkillType::Art, std::make_shared<Parameter>(12, 0, 100));
    // The id follows from the name, and other records refer to it as plain text: "id of Ada" is
    // the hero, "id of Bo" and "id of Cem" are the npcs. Change the pattern and those references
    // lead nowhere.
    auto person = std::make_shared<T>("id of " + name, WorldDate::FromYears(-20), parameters, skills, 77);
    person->FirstName = name;
    // Quotes, an apostrophe and letters outside ASCII, which have to survive the writing and the
    // reading of the text.
    person->LastName = "O'Neil \"the\" Łódź";
    person->BirthLocation = home;
    person->CheatingHistory[std::make_shared<Cheating>("somebody", true)] = WorldDate::FromMonths(7);
    person->PrisonHistory.AddRecord(
        {"crime 1", WorldDate::MaxValue, {WorldDate::FromYears(1), WorldDate::FromYears(2)}});
    auto crime = std::make_shared<Crime>(CrimeType::Murder, WorldDate::FromYears(3));
    auto info = std::make_shared<MurderInfo>();
    info->VictimsName = "a stranger";
    crime->CrimeInfo = info;
    person->CrimeHistoryList.push_back(crime);
    return person;
}

void AddProceedings(ecs::World& world) {
    // These records name people and crimes by id only, so they can be posted without the persons
    // at hand. Each court case waits in a different stage, to have more than one kind of stage
    // stored.
    world.Post(DetentionProcess{"crime 1", "id of Bo", "id of Ada"});
    world.Post(CourtComponents{"case 1", "id of Bo", "id of Ada", "crime 1", 31, true}).Put(ArrestWait{2, "ran"});
    world.Post(CourtComponents{"case 2", "", "id of Ada", "crime 2", 3}).Put(ArraignmentWait{});
    CivilProcedureInfo info{"suit", "id of Ada", "id of Bo", CivilProcedureType::Beating, 10};
    world.Post(CivilProcedureComponents{"world", info, WorldDate::FromYears(19)}).Put(CivilProcedureInit{});
}

/// A champion, a puppy in the kennel, a stolen and a dead dog.
void AddDogs(ecs::World& world) {
    auto add = [&](Breed breed, int age, const WorldGenerator::ParentIds& parents = {}) {
        // Ages count back from the current date: with the clock at 20 years, a dog aged 4 was born
        // in year 16.
        WorldDate born = WorldDateModule::CurrentDate() - WorldDate::FromYears(age);
        return PostDog(world, WorldGenerator::GenerateDog(AnimalSex::Male, breed, born, parents));
    };
    Dog& champion = *add(Breed::Corgi, 4).At<DogComponent>().Dog;
    champion.LearnCommand(CommandType::Heel);
    champion.Trophies = {std::make_shared<DogTrophy>("a cup")};
    // The trophy gets its contents only now, because Initialize needs the dog that won it.
    champion.Trophies[0]->Initialize(DogTrophyType::Of(DogChampionshipCup::WorldGoldenCup), 280, champion);
    // The puppy refers to the champion through its id, while its mother is a mere id with no dog
    // of that name posted here.
    add(Breed::Dorgi, 0, {"a mother", champion.Id}).Put(KennelComponent{});
    add(Breed::Chihuahua, 2).Put(StolenDogComponent{});
    add(Breed::Beagle, 14).Put(DeadAnimalComponent{"asleep in the sun"});
    world.Post(GlobalDogsShopsComponent{"Good Boys", "Second Chance"});
}

/// As a life has them that was loaded and has not come to its main screen yet.
void AddScenes(ecs::World& world) {
    Interactivity::Entity::Delayed delay{1, {{NavigationElementType::MainScreen, 1}}};
    // The inner texts are JSON kept as it stands, so this also tests JSON inside the text of
    // another record, where its quotes must be escaped.
    world.Post(KeptRecords<Save::InteractivitySave>{{{R"({"_configurationId":"AA_WRK_00002"})", false, true, delay}}});
    world.Post(KeptRecords<Save::TriggerSave>{{{true,
                                                R"({"$type":"TriggerAgePlus"})",
                                                "id of Ada",
                                                {"id of Bo"},
                                                {{ParticipantsType::Npcs, {"id of Bo"}}}}}});
    world.Post(LifeStateComponent{
        {{"AA_WRK_00010", std::make_shared<Save::UsageTracking>(Save::UsageTracking{"AA_WRK_00010", {2, 1}, {4}})}}});
}

/// Has something of every kind that is stored. A new record adds its data here.
void MakeRichWorld(Life& life) {
    ecs::World& world = life.World;
    auto home = std::make_shared<Location>("home", "Poland", "Łódź");
    auto school = std::make_shared<Organization>("school", home, "class A");
    auto studies = std::make_shared<EducationService>("studies", EducationType::University, 120.f);
    studies->Productivity = std::make_shared<Productivity>(55.f);
    // The same id as that of the payment made further down, which the organization owns and the
    // hero pays.
    studies->EducationPaymentId = "fee";
    school->AddService(studies);
    school->AddServiceInGroup(std::make_shared<OrphanageService>("a bed"), "class B");
    // The component shares the organization through a pointer, so services added to the school
    // further down still reach the world.
    ecs::Entity organization = world.Post(OrganizationComponent{"world", school});
    organization.Put(OrganizationStatusComponent{.CurrentWealth = 77.5f, .PreviousStatusLevel = 3});

    auto hero = MakePerson<Character>("Ada", home);
    hero->AvailableLocations = {home};
    // One object plays three parts: a service of the school, the hero's occupation and the key in
    // the hero's history. A load has to join these again.
    hero->CurrentOccupation = studies;
    hero->CurrentPartTimeOccupations = std::make_shared<PartTimeServices>(
        "shifts", SettingsProvider::Get<PartTimePositionSettings>().Find("Barista"), 12.f);
    // The shifts need an organization too: an occupation is not stored with the person alone here,
    // but is also a service of the school.
    school->AddService(hero->CurrentPartTimeOccupations);
    // MinValue as the second date is the counterpart of the MaxValue in the prison history, so
    // both ends of the range are stored.
    hero->OccupationHistory[studies] = {WorldDate::FromYears(18), WorldDate::MinValue};
    hero->StoriesHistory["the lost key"] = {
        StoryType::ActionReference, {}, WorldDate::FromYears(5), {"id of Bo"}, true};
    hero->ActivitiesVisitsHistory["Gym"] = 4;
    hero->AgeLog.AddRecord(WorldDate::FromYears(1), {"I said my first word.", 3});
    auto flu = std::make_shared<Disease>("flu 1", "flu");
    flu->LostEffects = {{ParameterType::Health, true, true, false, -3.5f}};
    hero->CurrentDiseases = {flu};
    ecs::Entity character = world.Post(PersonComponent{"world", hero});
    // The person and the character component share the same hero, so a change through one is seen
    // through the other.
    character.Put(CharacterComponent{"world", hero});
    character.Put(ParametersComponent{hero});
    character.Put(Wallet{std::make_shared<BankAccount>(1234.5f, 0.f)});
    character.Put(BankruptcyProcess{BankruptcyProcess::BankruptcyProcessState::Started});
    character.Put(WorkHarderComponent{2});
    character.Put(PrisonJobComponent{4, PrisonJobType::Cook, 9});
    character.Put(EscapeeComponent{WorldDate::FromYears(19), "the heist", 3, false});
    school->AddService(std::make_shared<TeenPrison>("bunk", Genders::Female, PrisonSettings::Get().Prisons.front()));
    school->AddService(std::make_shared<AdultPrison>("cell", Genders::Male, PrisonSettings::Get().Prisons.back()));
    character.Put(RomanticAutoActionComponent{});
    character.Put(LastNameToChoose{});
    world.Post(OpenQuestion{QuestionKind::NameOfADog, "a dog", "%Name% has moved in."});
    auto modifier = std::make_shared<ParameterModifier>();
    *modifier = {5, {{ParameterType::Stress, 1.5f}}, "a long illness", 2};
    character.Put(ParameterModifierComponent{{modifier}});

    // Both npcs carry every component below at once, which no real person would. Only the storing
    // matters here, and two of them show that the records keep lists and do not mix up their
    // entries.
    for (const char* name : {"Bo", "Cem"}) {
        auto npc = MakePerson<Npc>(name, home);
        npc->SetPersonalRelationship(PersonalRelationshipType::Friend);
        npc->FamilyRelationship = FamilyRelationshipType::Sibling;
        npc->FlirtProgress.Dates = {{3, true}};
        ecs::Entity entity = world.Post(NpcComponent{"world", npc});
        entity.Put(PersonComponent{"world", npc});
        entity.Put(HealthComponent{.DeathType = DeathType::Old});
        entity.Put(KillRequest{});
        entity.Put(DrugAddictionComponent{0.25f});
        entity.Put(SexualAddictionComponent{0.5f, true});
        entity.Put(AlcoholAddictionComponent{0.75f, false});
        entity.Put(
            PregnancyComponent{"id of Ada", npc->Id, 2, {Race::Asian}, {Race::Nigerian}, WorldDate::FromMonths(9)});
        entity.Put(TeacherComponent{"Math", EducationType::HighSchool});
        entity.Put(ProfessorComponent{EducationType::University});
        entity.Put(BossComponent{});
        entity.Put(PlasticSurgeonComponent{7, 5, SurgeonLevel::Expert, PlasticSurgeryType::NoseJob, {}});
        entity.Put(SpermDonorComponent{});
        entity.Put(GangSquadMemberComponent{0.25f, 0.5f});
        entity.Put(SimulatableNpcComponent{});
        entity.Put(SexualityReaction{Sexuality::Bisexual, -2.5f, 1});
        entity.Put(CommunicationCounter{CommunicationType::Gift, 2, true});
        entity.Put(CommunicationOverdose{{CommunicationType::Chat, CommunicationType::Sex}});
        entity.Put(Newborn{});
    }
    // The fractions are sums of powers of two and thus exact in a float: 0.75 = 1/2 + 1/4.
    world.Post(GangComponent{"gang"}).Put(OrdinaryGangComponent{{0.25f, 0.5f, 0.75f}});
    world.Post(GangComponent{"club"}).Put(MotoGangComponent{{0.125f, 1.5f, -0.25f}});
    // Refers to the motorcycle gang posted above through its id "club", so the two texts must
    // agree.
    character.Put(GangMemberComponent{0.5f, 4, 0.25f, "club", GangType::MotoGang, 9000, WorldDate::FromYears(19)});
    character.Put(StreetGangMemberComponent{StreetGangType::IceBlue, StreetGangMemberRank::Thug, 15});
    world.Post(DeadNpcComponent{
        .Id = "id of Di", .WorldId = "world", .FirstName = "Di", .DeathAge = 81, .DeathReason = "sleep"});
    auto fee = std::make_shared<Payment>(Payment{"fee", 900, -1, true});
    // The organization holds the payment itself, the payer only its id. Both must be posted, or
    // the id leads to nothing.
    organization.Put(PaymentOwner{{fee}});
    character.Put(PaymentPayer{{fee->Id}});
    // One asset from each dealer, made from the dealer's first preset, so a newly added dealer is
    // covered without a change here. Each dealer needs at least one preset.
    for (const Dealer* dealer : AssetsSettings::Dealers())
        Ownership::HandOver(world, WorldGenerator::GenerateAsset(dealer->Presets().front()), hero.get());
    world.Post(ParameterBoostComponent{"world", ParameterType::Smarts, WorldDate::FromYears(4), 3, true});
    world.Post(WeeklyEventComponent{{WeeklyEventSettings::GetEventClass(WeeklyEventType::Careerist)}});
    world.Post(DailyRewardComponent{DailyRewardType::LuxuryCar, DailyRewardState::IsCollected});
    world.Post(DisableJobRequirementsForOneLife{});
    world.Post(AdventureComponent{{SavedTime::Parse("03/05/2024 14:07:09"), {}, 3, 2}});
    world.Post(GlobalStateComponent{.HardModeButtonState = true, .RateUsState = {2, 1, false, {"id of Ada"}}});
    world.Post(TutorialCompletedSteps{{TutorialStepType::TheAgelog}});
    AddProceedings(world);
    AddDogs(world);
    AddScenes(world);
    // These three are not part of the World and are filled through the Life. Left out, they would
    // come back as they are in a new Life.
    life.Memory->Track(ActivityVisit{"Gym", 1});
    life.LongMemory->Track(NewCharacterCreated{});
    life.Energy->Energy = 3;
}

TEST(Saves, ARichWorldSavedLoadedAndSavedAgainGivesEqualFiles) {
    auto disk = std::make_shared<MemoryDisk>();
    Life first(disk);
    // The save is filed under this date. The second save below names the same 20 years, or its
    // files would land in another folder and differ.
    WorldDateModule clock(WorldDate::FromYears(20));
    MakeRichWorld(first);
    first.Save();
    auto files = disk->ReadAll("/data");

    // Shares nothing with the first Life but the disk, so all that it knows has come from the
    // files.
    Life second(disk);
    second.Manager->LoadCommonData();
    LoadingFailReason reason{};
    ASSERT_TRUE(second.Manager->TryLoadAnyLifeData(reason));
    SaveDataProvider provider;
    for (const auto& record : second.Manager->SaveDataList()) {
        if (record->Id() == "Adventure") continue; // a run on the island is a world of its own, with its own tests
        // Equal files alone would not show a record that was empty both times. Each loaded record
        // is therefore compared with a new one of its own type, looked up by the dynamic type of
        // the object.
        auto fresh = SaveCatalog::Instance().Records.at(typeid(*record))();
        EXPECT_NE(record->ToText(), fresh->ToText()) << record->Id() << " came back empty";
    }
    // Without this, files of the first save that the second failed to write would still be there
    // and pass as equal.
    for (auto& [path, bytes] : files) disk->Remove(path);
    // Saves straight from the manager, without the world or the system, so what is written is
    // exactly what the loading left in the records.
    second.Manager->SaveCommonData();
    second.Manager->SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, WorldDate::FromYears(20));
    EXPECT_EQ(disk->ReadAll("/data"), files);
}

TEST(Saves, WhatASaveTookAlongIsStillThereForWhoLooks) {
    Save::OrganizationsSaveData town;
    town.Organizations.emplace_back().Id = "bakery";
    const std::string text = town.ToText();
    // Copy hands the contents to the save that is under way. The record must still give the same
    // text, and a second copy as well, before anybody takes the contents back.
    const auto written = town.Copy();
    EXPECT_EQ(town.Copy()->ToText(), text) << "the next save may come before the town has changed";
    EXPECT_EQ(town.ToText(), text);
    // Needed before the fields are touched directly. ToText, Copy, FromText and ResetSaveData are
    // called without it in this test.
    town.TakeBack();
    EXPECT_EQ(town.Organizations.at(0).Id, "bakery");
    town.Copy();
    // A field missing from the text keeps its value, even while the contents are out with a copy.
    town.FromText("{}"); // lacks all fields
    EXPECT_EQ(town.ToText(), text);
    town.Copy();
    // After a reset, the contents that went out with the copy must not return. The copy itself
    // stays as it was.
    town.ResetSaveData();
    EXPECT_EQ(town.ToText(), Save::OrganizationsSaveData().ToText());
    EXPECT_EQ(written->ToText(), text) << "it may still be on its way to the disk";
}

TEST(Saves, WhicheverFileIsDamagedAtMostAYearIsLost) {
    std::map<std::string, std::string> files, common;
    auto textsOf = [](Life& life) {
        std::map<std::string, std::string> texts{{"memory", life.LongMemory->StateToString()},
                                                 {"energy", life.Energy->StateToString()}};
        for (const auto& record : life.Manager->SaveDataList()) texts[record->Id()] = record->ToText();
        return texts;
    };
    {
        Life life(std::make_shared<MemoryDisk>());
        MakeRichWorld(life);
        // Folders are named by months: these two saves go to 20 * 12 = 240 and 21 * 12 = 252.
        for (int year : {20, 21}) {
            WorldDateModule::SetCurrentDate(WorldDate::FromYears(year));
            life.Save(true);
            // Waits until the background save is written, so that the two years do not overlap and
            // ReadAll below finds complete files.
            Single<FileSaver>().Flush(); // a year takes longer than a save
        }
        files = life.Disk->ReadAll("/data");
    }
    /// What a start finds beside the life, and of the life.
    auto startWith = [&](const std::string& damaged, const std::optional<std::string>& bytes) {
        Life life(std::make_shared<MemoryDisk>());
        for (const auto& [path, whole] : files) {
            life.Disk->MakeFolder(engine::ParentOf(path));
            // Writes the files one by one, with the given bytes in place of the damaged one.
            // Without bytes that file is left out, as if it had been deleted.
            if (path != damaged || bytes) life.Disk->Write(path, path == damaged ? *bytes : whole);
        }
        life.Manager->LoadCommonData();
        // Taken before the life is loaded, so that it holds only what the common files bring.
        const auto beside = textsOf(life);
        LoadingFailReason reason{};
        const bool loaded = life.Manager->TryLoadAnyLifeData(reason);
        const WorldDate date = life.Manager->GetSaveData<Save::CharacterSaveData>().Character.SaveDate;
        // The year tells which save was used: 21 for the newest, 20 for the one before, and -1 if
        // no life could be loaded.
        return std::pair{beside, loaded ? date.TotalYears() : -1};
    };
    // A start with all files whole gives the measure for the damaged ones.
    common = startWith("", {}).first;
    for (const auto& [path, whole] : files) {
        // Files of year 20 are not damaged here, since a start takes the newer year while that is
        // whole.
        if (path.find("/240/") != path.npos) continue;
        std::string flipped = whole;
        // Turns one bit in the middle and keeps the length, so only the content can give the
        // damage away.
        flipped[whole.size() / 2] ^= 4;
        // The cut keeps about half, in whole steps of 16 bytes: 100 / 32 * 16 = 48. The division
        // has to come first for that.
        const std::map<std::string, std::optional<std::string>> damages{
            {"cut", whole.substr(0, whole.size() / 32 * 16)}, {"flipped", flipped}, {"emptied", ""}, {"gone", {}}};
        for (const auto& [how, bytes] : damages) {
            const auto [beside, year] = startWith(path, bytes);
            // Holds for each damaged file, those with the common data included: their loss must
            // not show at all. Only damage inside folder 252 costs something, and then just the
            // step from year 21 back to 20.
            EXPECT_TRUE(beside == common) << path << " " << how;
            EXPECT_EQ(year, path.find("/252/") != path.npos ? 20 : 21) << path << " " << how;
        }
    }
}

TEST(Saves, EverySetterHasItsPlace) {
    // Setters are registered by name and run in the order of a separate list. A name missing there
    // gives 0, one listed twice gives 2, and both fail. A new setter therefore needs its line in
    // SaveOrder.
    for (const auto& [name, make] : SaveCatalog::Instance().Setters)
        EXPECT_EQ(std::count(SaveOrder().begin(), SaveOrder().end(), name), 1) << name << " would never run";
}

TEST(Saves, HappenWhenTheyShould) {
    struct Case {
        const char* Name;
        std::function<void(ecs::World&)> Post;
        // Saves tells whether files are written at all, AtOnce whether that happens without the
        // background. AtOnce is not looked at when nothing is saved.
        bool Saves, AtOnce;
    };
    const std::vector<Case> cases = {
        {"nothing", [](ecs::World&) {}, false, false},
        {"a request in the background", [](ecs::World& world) { world.Post(SaveDataRequest{true}); }, true, false},
        {"the last request decides",
         [](ecs::World& world) {
             // Both requests are in the world when the system runs, and they must lead to one
             // save, not two.
             world.Post(SaveDataRequest{true});
             world.Post(SaveDataRequest{false});
         },
         true, true},
        {"a new year", [](ecs::World& world) { world.Post(NextWorldDateIteration{}); }, true, false},
        {"focus gained", [](ecs::World& world) { world.Post(Focus{true}); }, false, false},
        {"focus lost", [](ecs::World& world) { world.Post(Focus{false}); }, true, true},
        {"a pause that ends, with a request",
         [](ecs::World& world) {
             // The request alone would save in the background, as the second case shows. Together
             // with the pause the save has to happen at once.
             world.Post(Pause{false});
             world.Post(SaveDataRequest{true});
         },
         true, true},
        {"quit", [](ecs::World& world) { world.Post(Quit{}); }, true, true}};
    for (const Case& test : cases) {
        // A new Life for each case, so no event or file of the case before is left.
        Life life(std::make_shared<MemoryDisk>());
        std::vector<bool> batches;
        // Gathers one entry per batch, true if it is written at once. Comparing the whole list
        // also catches a save that happens twice.
        EventListener listener;
        EventSystem::Subscribe<Messages::FilesSavingRequested>(
            &listener, [&](const auto& batch) { batches.push_back(!batch->Async); });
        test.Post(life.World);
        life.Systems.Run();
        // Without a character only what outlives characters is stored.
        EXPECT_EQ(batches, test.Saves ? std::vector<bool>{test.AtOnce} : std::vector<bool>{}) << test.Name;
        // These worlds have no character, so a folder for lives would mean that an empty life was
        // stored.
        EXPECT_FALSE(life.Disk->HasFolder("/data/lives")) << test.Name;
    }
}

TEST(Saves, WriteTimesTheSameInEveryLanguage) {
    // The month comes first: this is the fifth of March.
    auto time = SavedTime::Parse("03/05/2024 14:07:09");
    EXPECT_EQ(time.ToText(), "03/05/2024 14:07:09");
    EXPECT_EQ(SavedTime().ToText(), "");
    // A time that was never set must also survive the way through text and back.
    EXPECT_EQ(SavedTime::Parse(SavedTime().ToText()), SavedTime());
    // In turn a month 13, a day that February lacks, another way of writing dates, and a valid
    // time with one character too many. FromText answers each with no value instead of a near
    // guess.
    for (const char* bad : {"13/05/2024 14:07:09", "02/30/2024 14:07:09", "5.3.2024 14:07", "03/05/2024 14:07:09x"})
        EXPECT_EQ(SavedTime::FromText(bad), std::nullopt) << bad;
}

} // namespace
