/*
 * Turns a table of names into groups of systems for one world. Rows holds the table, BuildGroups
 * resolves each name, and Build hands out the three groups that a driver needs. A member is a
 * reference to another row, a component type to be removed, an instance passed in by the caller,
 * or a system made by the catalog, and the first character together with the lookup order decides
 * which. Names are tied to code only through the registrations, so a renamed or unregistered
 * system shows up when the pipeline is built, not at compile time.
 */
#include "game/app/Pipeline.h"

#include "engine/ecs/Catalog.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace {
// These keep their places in the table; no feature uses them.
class GoldenTicketSystem : public ecs::System {};
// The Root row lists this name. Without the registration the lookup in BuildGroups would find
// nothing and building the whole pipeline would end in an exception.
REGISTER_SYSTEM(GoldenTicketSystem);
namespace Unused {
// Listed in Root as NpcCreation. That is a separate entry from NpcCreationSystem in the
// CreationSystems row, because names are compared whole.
class NpcCreation : public ecs::System {};
REGISTER_SYSTEM(NpcCreation);
} // namespace Unused
struct NewLocation {};
// Registered as a one-frame type, not as a system, because Root lists it with a leading minus.
// Such a name is looked up through FindOneFrame.
REGISTER_ONE_FRAME(NewLocation);
struct ChangeLocation {};
// Stands in Root directly after the removal of NewLocation. The similar ChangeSubLocationRequest
// belongs to the SubLocationChanging row and is a type of its own.
REGISTER_ONE_FRAME(ChangeLocation);
struct NewParent {};
// An empty type is enough here: the table needs something registered under the name, not any data
// in it.
REGISTER_ONE_FRAME(NewParent);
struct HelpPromotionComponent {};
// To drop this type for good, take its entry out of Root together with the registration. Removing
// the registration alone makes the build throw.
REGISTER_ONE_FRAME(HelpPromotionComponent);
} // namespace

namespace Pipeline {

// The table of groups, with a name and an ordered list of members in each row. A leading @ puts
// another row's group in that place, a leading minus removes a one-frame type, and a bare name is
// a system. Order counts: GameInit follows the save systems, and the removal of ShowPopup follows
// PopupDisplaySystem, while the systems here that post popups stand before both. Prefixes keep
// apart names with the same ending, such as the two RestoreSystem entries. The table is built at
// the first call and then shared, so the returned reference stays valid.
const std::vector<Row>& Rows() {
    // clang-format off
    static const std::vector<Row> rows = {
        {"Root", {
            "@SaveDataSystems", "GameInit", "GameplayBlockingSystem", "@NavigationPrison", "@Navigation",
            "UpdatePreviewSystem", "NavigationTransition", "NavigationEventHandlerSystem",
            "-Components.Events.NavigationPointClick", "-NavigationBack", "-NavigationHome",
            "-NavigationInstantChangePoint", "-NavigationActivateBlock", "-NavigationDeactivateAllBlocks",
            "ViewAddSystem", "ThemeSystem", "BornHandleSystem", "OrganizationProgressSystem", "DismissalSystem",
            "Systems.NavigationElements.Occupation.Job", "FindJob", "Menu", "EnergySystem", "AdventureStartSystem",
            "StartDynastySystem", "StepFamilySystem", "ParameterMultiplierSystem", "ParameterBoostSystem",
            "PrivacyPolicySystem", "SendReportSystem", "WorldCycle", "HealthSystem", "DeathSystem", "Diseases",
            "-HealingRequest", "-MultiHealingRequest", "ChangeLocaleMenuSystem", "@GangsSystems", "@ActivitiesSystems",
            "EducationEnrollmentSystem", "EducationBillSystem", "EducationFinishSystem", "SkillsProgressSystem",
            "SchoolOccupationSystem", "Systems.Job.Simple.Job", "VipVacanciesCategory", "PartTimeJob", "PromotionSystem",
            "SalaryIncreaseSystem", "OccupationSelection", "EscapeeSearchSystem", "SentenceFinishSystem",
            "-OccupationChanged", "OccupationChanging", "SentenceChangingSystem", "PrisonTransition",
            "-AddSentenceTermRequest", "-SalaryPaymentRequest", "CharacterSalaryPaymentSystem", "NpcSalaryPaymentSystem",
            "-SalaryPayedEvent", "SalaryPaymentSystem", "CharacterHappiness", "CharacterSmarts", "CharacterLooks",
            "PersonAppearanceChange", "Profile", "-StoryFinishEvent", "StoriesProcessor", "ElementarySchool",
            "MiddleSchool", "HighSchool", "CommunityCollege", "MastersDegree", "University", "Buissness", "Law", "Med",
            "Nursy", "Pharm", "Vet", "Dantist", "NpcCreation", "NpcEventHandlerSystem", "-ScandalOfInfectionRequest",
            "GiftFromNpcSystem", "DrugAddictionSystem", "SexualAddiction", "AlcoholAddiction", "UsingDrugs",
            "DrugSystem", "-UseDrugs", "@NpcCommunicationActivitiesSystems", "LeaveLoverSystem",
            "@NavigationCommunicationActivitiesSystems", "@NpcRequestSystems", "@NpcLifeSystems", "@RehabSystems",
            "@SubLocationChanging", "WorkingSchedule", "ContinueEducation", "FindPartTimeJob", "PaymentSystem",
            "FinancesProfile", "LibrarySystem", "Assets", "@TriggeredInteractivity", "@AnimalsAttributes",
            "@Advertising", "InheritanceSystem", "@JudicialSystems", "@PrisonEvents", "SexSystem", "ConceptionKid",
            "TeachersSystem", "ProfessorsSystem", "RandomLog", "DropOutSystem", "ModifierSystem", "CheatingSystem",
            "PersonNameChangingSystem", "NpcProductivitySimulate", "ProductivitySystem", "-MurderResult", "MurderSystem",
            "AbstractMurderSystem", "-WorkHarderRequestComponent", "-SkipWorkRequestComponent", "PrisonJobSystem",
            "RateUsTriggerSystemV1", "RateUsTriggerSystemV2", "RateUsCommonConditionsSystem", "-RateUsPoint",
            "RateUsDisplaySystem", "StartNewLifeSystem", "PushNotificationCatchSystem", "DailyRewardsSystem",
            "NoInternetConnectionSystem", "GoldenTicketSystem", "@DogCommunicationActivitiesSystems",
            "@DogNavigationCommunicationActivitiesSystems", "DogsReproductionSystem", "@CreationSystems",
            "AchievesSystem", "TrackSystem", "PopupNotificationSystem", "Screens", "PopupDisplaySystem", "-ShowPopup",
            "AchievesScreenNavElements", "MainScreenNavElements", "TimeMachineSystem", "UnloadUnusedSystem",
            "BankruptcySystem", "@InGameTime", "GlobalEventSender", "WeeklyEventSystem", "Vitora.Model",
            "@DatingSimSystems", "TutorialSystem", "-StartPlaying", "-WeeklyEventStep", "-ClearStoryCategoriesPoolEvent",
            "-UniversityEndedEvent", "-SalaryIncreasedEvent", "-PositionRaisedEvent", "-AlcoholPartyAttendedEvent",
            "-LibraryVisitedEvent", "-MeditationVisitedEvent", "-GymVisitedEvent", "-BuyingHistoryHouseEvent",
            "-BuyingCarEvent", "-LotteryWinEvent", "-GetMoneyEvent", "-MurderEvent", "-SexPartnerEvent", "-WeddingEvent",
            "-JackpotEvent", "-EscapeMediumPrisonEvent", "-UnprotectedSexEvent", "-ChildEnteredUniversityEvent",
            "-ChildBornEvent", "-DeathEvent", "-RiotEvent", "-EscapeEvent", "-PrisonJoinEvent",
            "-VipCareerMaxPositionEvent", "-NewLifeScreenScreenSwitched", "-UnloadUnusedEvent", "-WorldDestroyed",
            "-SaveDataLoaded", "-NextWorldDateIteration", "-NewLocation", "-ChangeLocation", "-HideCurrentPopup",
            "-NewParent", "-Resign", "-NavigationPointChanged", "-UIViewActivities", "-ButtonPressed",
            "-Components.Events.New", "-ApplyJobButton", "-ApplyPartTimeButton", "-RefreshActionScreenButtons",
            "-NewAsset", "-UpdateCurrentScreen", "-PersonEmotionEventComponent", "-NavElementInteraction",
            "-GenerateAssetItemRequest", "-NailsDone", "-MassageDone", "-WaxingProcess", "-TanningProcess",
            "-PlasticSurgeryConfirmPurchase", "-PlasticSurgeryPurchase", "-ConfirmSexualityChanging",
            "-SexualityChanged", "-CharacterSexualChanging", "-UpdateParameterAnimation", "-UpdateAssetButtons",
            "-NewPersonName", "-ChooseLastNameOnBreak", "-CommunicationResult", "-ShowFinancesPopup",
            "-AskOutFromNpcFinished", "-CooperativeFromNpcEvent", "-DynastyStarted", "-StartCommunicationEvent",
            "-ChangeAnimalNameComponent", "-HelpPromotionComponent", "-OpenNoInternetConnectionPopupRequest",
            "-ActivityFinished", "-CommunicationFinished", "-DogCommunicationFinished", "-StoryFinishClickEvent",
            "-PopupButtonClick", "-PopupDropdownValueChanged", "-PopupSliderValueChanged"}},
        {"SaveDataSystems", {
            "SaveData"}},
        {"NavigationPrison", {
            "NavigationElementsSingle", "NavigationElementsPrisonJobVacancy"}},
        {"Navigation", {
            "NavigationElementsAssetItem", "NavigationElementsAssetActivities", "NavigationElementsNpc",
            "NavigationElementsDeadNpc", "NavigationElementsDeadNpcButton", "NavigationElementsVacancy"}},
        {"GangsSystems", {
            "GangsProgressionSystem", "OrdinaryGangsList", "@StreetGangsSystem", "OrdinaryGangMenu", "@GangsActivities",
            "GangConsistenceMaintainer", "NavigationElementsOrdinaryGang", "NavigationElementsMotoGang",
            "NavigationElementStreetGangs"}},
        {"StreetGangsSystem", {
            "StreetGangRequestToMajorLeague", "StreetGangsOut", "StreetGangs"}},
        {"GangsActivities", {
            "JoinTheGangActivity", "LeaveTheGangActivity", "GangStandingInfo",
            "StreetHustleActivity", "LaunderMoney", "SeekAJobActivity", "BribePoliceOfficer", "GangEvents",
            "GangSquadRecruitMemberActivity", "GangSquadGearUpMembersActivity", "GangSquadKickOutMemberActivity",
            "BribeThePolice", "ChallengeYourSuperior", "SeizeTerritory", "GangMeeting", "GangPlanAJobActivity"}},
        {"ActivitiesSystems", {
            "ActivityGroupsSystem", "@FindLoveActivities", "@BeautyTreatmentsActivities", "@ArtActivities",
            "@ActiveLifeActivities", "@TravelActivities", "@NightLifeActivities", "@RomanticActivities",
            "@MedicineActivities", "@LicensesActivities", "@GoOutActivities", "@FertilitiesActivities",
            "@CrimeActivities", "@PrisonActivities", "@ParametersChanging", "TrialActivity", "SchoolNurseSystem",
            "NameChange", "PlasticSurgeryActivitySystem", "CrimeSystem", "SexualityActivitySystem",
            "AccessoriesChangingActivitySystem", "EndLifeActivity", "FreelanceActivitySystem", "JobRecruiter", "Concert",
            "Lottery", "FortuneCookie", "ActivityParty", "LawsuitSystem"}},
        {"FindLoveActivities", {
            "BlindDate", "LGBTDatingActivitySystem", "DattingAppActivitySystem", "ThreesomeSexActivity",
            "HookUpActivitySystem", "Masturbate"}},
        {"BeautyTreatmentsActivities", {
            "MassageActivitySystem", "NailSalonActivitySystem", "TanningSalonActivitySystem",
            "WaxingSalonActivitySystem", "ChangeHairActivitySystem", "ShaveActivitySystem"}},
        {"ArtActivities", {
            "DrawActivities", "MusicalInstruments", "DanceActivitySystem", "VocalActivitySystem", "BookReading"}},
        {"ActiveLifeActivities", {
            "RunActivitySystem", "MartialArtSystem", "GymActivity", "SwimmingPoolActivitySystem", "BikeActivitySystem"}},
        {"TravelActivities", {
            "Cruise", "Hike", "Hitchhiking", "Vacation"}},
        {"NightLifeActivities", {
            "StreetRacing", "NightClub", "BeerMania", "NightBar", "Brothel", "StripClub"}},
        {"RomanticActivities", {
            "RooftopDate", "HorseRiding", "PotteryMasterClub", "Picnic", "DanceParty", "MotorcycleRide", "CarRide",
            "DatingRoulette", "@NpcReactionHandlers", "@RomanticEvents"}},
        {"NpcReactionHandlers", {
            "NpcNegativeReaction", "NpcTookInitiativeReaction", "NpcWaitInitiativeReaction"}},
        {"RomanticEvents", {
            "PotteryMasterClubEvent", "DancePartyEvent"}},
        {"MedicineActivities", {
            "@AlternativeMedicineActivities", "WitchDoctor", "Doctor", "Emergency", "Psychotherapist", "Meditation"}},
        {"AlternativeMedicineActivities", {
            "Acupuncturist", "Homeopathy", "Chiropractor", "Hydrotherapy", "Hirudotherapy"}},
        {"LicensesActivities", {
            "DrivingLicense"}},
        {"GoOutActivities", {
            "CommunityLibrary", "Cinema", "Theater"}},
        {"FertilitiesActivities", {
            "AbortionActivitySystem", "IVFActivity", "SterilityActivitySystem", "SpermDonorActivitySystem",
            "SurrogatesActivity"}},
        {"CrimeActivities", {
            "Hitman", "Shoplifting", "DetentionSystem", "UnsolvedCrimesSystem", "TrainRobbery", "Vandalize", "Murder",
            "Embezzlement", "Burglary", "MailTheft"}},
        {"PrisonActivities", {
            "PrisonGym", "PrisonLetter", "PrisonBribe", "PrisonMurder", "PrisonCry", "Appeal", "Infirmary",
            "PrisonVisit", "PrisonLibrary", "PrisonMeditation", "PrisonEscape", "PrisonRiot", "PrisonMasturbate"}},
        {"ParametersChanging", {
            "AuthorityParameterChanging", "DangerousParameterChanging"}},
        {"NpcCommunicationActivitiesSystems", {
            "NpcCommunicationGeneralLogics", "NpcCommunicationDate", "NpcCommunicationAskOut",
            "NpcCommunicationBefriend", "NpcCommunicationGift", "NpcCommunicationSpendTime", "-FightFinishEvent",
            "NpcCommunicationFight", "NpcCommunicationFlirt", "NpcCommunicationAskMoney", "NpcCommunicationEngagement",
            "NpcCommunicationBreakEngagement", "NpcCommunicationWedding", "NpcCommunicationBreak", "NpcCommunicationSex",
            "NpcCommunicationInsult", "NpcCommunicationCompliment", "NpcCommunicationTalk", "NpcCommunicationMakeKids",
            "NpcCommunicationAbortion", "NpcCommunicationRemoveContact", "NpcCommunicationAskRise",
            "NpcCommunicationAskPromotion", "NpcCommunicationDiscussPast", "NpcCommunicationSuckUp",
            "-FinishNpcCommunicationEvent", "NpcCommunicationPostProcessing"}},
        {"NavigationCommunicationActivitiesSystems", {
            "CooperativeActivity", "SpreadRumors", "Bully", "TikTok", "Abortion", "AskMoney", "AskOut", "AskPromotion",
            "AskRise", "BeFriend", "Break", "BreakEngagement", "Compliment", "Date", "Engagement", "Fight", "Flirt",
            "Gift", "Insult", "MakeKids", "Prank", "RemoveContact", "Sex", "SpendTime", "Talk", "Wedding", "DiscussPast",
            "SuckUp", "StartDynastyInteraction", "CommunicationTheater", "CommunicationCruise", "CommunicationCinema",
            "CommunicationVacation", "CommunicationHike", "CommunicationHitchhiking", "CommunicationConcert",
            "CommunicationTikTok", "NpcEditor"}},
        {"NpcRequestSystems", {
            "NpcRequestBefriend", "NpcRequestEnemy", "NpcRequestUnfriend", "NpcRequestAskOut", "NpcRequestBreak",
            "NpcRequestBreakEngagement", "RelationshipProcessing", "NpcRequestEngagement", "NpcRequestWedding",
            "NpcRequestDivorce"}},
        {"NpcLifeSystems", {
            "NpcOccupationChangingSystem", "NpcSalaryIncreaseSystem", "NpcEducationChoosingSystem",
            "NpcEducationEnrollmentSystem", "NpcPromotionSystem"}},
        {"RehabSystems", {
            "RehabCategory", "RehabActivity", "AlcoholClub", "Hypnotherapy"}},
        {"SubLocationChanging", {
            "-SubLocationChangedEvent", "SubLocationChangingSystem", "-ChangeSubLocationRequest"}},
        {"TriggeredInteractivity", {
            "Trigger.Systems.RestoreSystem", "Interactivity.Systems.RestoreSystem", "-Interactivity.Event.Activated",
            "DelaySystem", "ManagementSystem", "-PointReached", "TriggerPointSystem", "-TriggerQueueFinished",
            "TriggerSystem", "@InteractivityStepSystems", "NextStepSystem", "-FinishStep",
            "-Interactivity.Event.Finished", "FinishSystem", "LimitSystem", "CooldownSystem", "CreationSystem"}},
        {"InteractivityStepSystems", {
            "EmptyStepSystem", "-StartEmpty", "AutoActivitySystem", "-AutoActivity.Request.Start", "StoryStepSystem",
            "-StartActionReference", "-StartStoryById"}},
        {"AnimalsAttributes", {
            "NavigationElementsDeadAnimal", "NavigationElementShelter", "NavigationElementKennel",
            "NavigationElementsAnimal", "ChangeAnimalNameSystem", "DogTrophiesScreenSystem", "DogLifeSystem",
            "DeathAnimalSystem"}},
        {"Advertising", {
            "AdsSystem"}},
        {"JudicialSystems", {
            "JudicialSystem", "ArrestSystem", "ArraignmentSystem", "IndictmentSystem", "TrialSystem", "VerdictSystem",
            "ReimbursementSystem", "SentencingSystem", "CivilProcedure"}},
        {"PrisonEvents", {
            "-PrisonSituationRequest", "PrisonEventsSystem", "PrisonEventSex", "PrisonEventPoliceError",
            "PrisonEventCopsCooperate", "PrisonEventInsult", "PrisonEventPackage", "PrisonEventGrabAss",
            "PrisonEventDrugs", "PrisonEventEscapeHelp", "PrisonEventHitman"}},
        {"DogCommunicationActivitiesSystems", {
            "DogCommunicationTakeToVet", "DogCommunicationSendDogToShelter", "DogCommunicationRecordTikTokWithDog",
            "DogCommunicationTrainTheDog", "DogCommunicationPlayWithDog", "DogCommunicationMateDogs",
            "DogCommunicationLearnCommands", "DogCommunicationDogExposition", "DogCommunicationFindRandomPartnerForDog",
            "DogCommunicationFindPartnerForDog", "DogCommunicationTravelWithDog", "DogCommunicationSellPuppy"}},
        {"DogNavigationCommunicationActivitiesSystems", {
            "TakeToVet", "SendDogToShelter", "RecordTikTokWithDog", "TrainTheDog", "PlayWithDog", "MateDogs",
            "TravelWithDog", "LearnCommands", "DogExposition", "FindPartnerForDog", "FindRandomPartnerForDog",
            "SellPuppy"}},
        {"CreationSystems", {
            "-WorldLoaded", "WorldCreationSystem", "LocationCreationSystem", "OrganizationCreationSystem",
            "-CreateOrganizationRequest", "DynastySuccession", "CharacterCreationSystem", "NpcCreationSystem",
            "DogsCreationSystem", "OpenQuestionsCreationSystem",
            "PrisonerCreationSystem", "-GeneratePrisonerRequest", "AssetsCreationSystem", "PaymentsCreationSystem",
            "KidsCreationSystem", "BoostersCreationSystem", "Counseling", "ParameterModifierCreationSystem",
            "JudicialCreationSystem", "PrisonJobCreationSystem", "EscapeeCreationSystem", "VacancyCreationSystem",
            "GangCreationSystem", "NpcDestroySystem", "DogDestroySystem", "DefaultDestroySystem"}},
        {"DatingSimSystems", {
            "DatingSimModel", "EventRouteToComponentSystem<InitializedComponent>", "ConsoleSystem",
            "DatingSimUserBridgeSystem", "DatingSimSaveLoadSystem", "ChatsSaveLoadSystem", "BackendPushMessagingSystem",
            "UserRegisterOrLoadOnInitSystem", "PushTestSystem", "PushMessageReceivedSystem",
            "ChatsUpdateOnApplicationFocusSystem", "BackendChatsLoadSystem", "DatingSimDeathSystem",
            "BackendChatMessageLikeSystem", "ChatMessagesReceiveSystem", "ChatMessagesAddSystem",
            "ChatMessagesNewIndicationSystem", "-ChatMessageAddComponent", "-GeneralChatMessageAddComponent",
            "-ChatMessagesAddRangeComponent", "-ChatOneMessageReceivedComponent",
            "-GeneralChatOneMessageReceivedComponent", "-ChatMessagesReceivedComponent", "-ChatsUpdateComponent",
            "-InitializedComponent", "-SaveDataComponent", "-LocalSavedDataComponent"}},
        {"InGameTime", {
            "InGameTimeSystem"}},
    };
    // clang-format on
    return rows;
}

// Works in two passes: the first makes an empty group for each row, the second fills them. The
// result maps row names to groups, including those that nothing refers to. An unknown name ends
// the whole build with an exception, so the caller never receives a half-filled map.
std::map<std::string, std::shared_ptr<ecs::Group>> BuildGroups(const std::vector<Row>& rows, ecs::World& world,
                                                               const Standing& standing,
                                                               const std::vector<std::string>& emptyGroups) {
    // Holds what the registration macros have entered, by name. It is only read here, so one
    // catalog can serve several worlds.
    const ecs::Catalog& catalog = ecs::Catalog::Instance();
    std::map<std::string, std::shared_ptr<ecs::Group>> groups;
    // The groups must all exist before any is filled, because rows refer forward: Root comes first
    // and names SaveDataSystems, which stands below it. Row names have to be unique. Two rows of
    // one name would end up sharing a single group that holds the members of both.
    for (const Row& row : rows) groups[row.Name] = std::make_shared<ecs::Group>(world);
    for (const Row& row : rows) {
        // The skipped row keeps its empty group, so @GangsSystems in Root still resolves. The
        // systems listed directly in the row are never created. Rows below it are still filled:
        // with GangsSystems emptied, StreetGangsSystem and GangsActivities get their members, but
        // nothing leads to them from Root. A name here that matches no row has no effect.
        if (std::find(emptyGroups.begin(), emptyGroups.end(), row.Name) != emptyGroups.end()) continue;
        ecs::Group& group = *groups[row.Name];
        // Members are added in the order of the row, so moving a name in the table moves it in the
        // group.
        for (const std::string& member : row.Members) {
            // The mark is tested first, so a name with @ can only mean a row and never falls
            // through to the other lookups. An empty name is harmless to index, since a string
            // yields a zero character at its end; it matches no mark and goes on to the lookups.
            if (member[0] == '@') {
                // Cuts off the mark, so @Navigation finds the row Navigation. A reference to a row
                // that does not exist makes at throw std::out_of_range, without the message given
                // below. The group itself is shared, not copied, which is why it may be referred
                // to before it is filled. Nothing here looks for cycles, so a row must not lead
                // back to itself.
                group.Add(groups.at(member.substr(1)));
            } else if (const auto* type = member[0] == '-' ? catalog.FindOneFrame(member.substr(1)) : nullptr) {
                // For -ShowPopup the catalog is asked for ShowPopup. If no such type is
                // registered, the condition is null and the name goes on to the next lookups with
                // its minus still in front, so the error text shows it as -ShowPopup.
                group.AddRemoval(*type);
            } else if (auto found = standing.find(member); found != standing.end()) {
                // Instances from the caller come before the catalog, so they win over a registered
                // system of the same name. GameProcessingEcs passes Vitora.Model and
                // DatingSimModel this way, which puts the shared models into the group instead of
                // new objects.
                group.Add(found->second, member);
            } else if (const auto* factory = catalog.FindSystem(member)) {
                // The factory is called for each mention, so a name listed in two places gives two
                // separate systems with their own state. To have one object in both places, pass
                // it in through standing.
                group.Add((*factory)(), member);
            } else {
                // Reached by a misspelt name, a system that was never registered or an unknown
                // one-frame type. Naming the row helps because similar names occur in several. The
                // reverse goes unnoticed: a system that is registered but stands in no row is
                // simply not built.
                throw std::logic_error("nothing is registered as " + member + ", which stands in " + row.Name);
            }
        }
    }
    return groups;
}

// Builds the groups for a world and picks out those that the driver handles by name.
// GameProcessingEcs leaves out the table and so gets the default one. A caller with its own table
// must include the rows Root, SaveDataSystems and InGameTime, even if they have no members.
// Exceptions from BuildGroups pass straight through.
Built Build(ecs::World& world, const Standing& standing, const std::vector<std::string>& emptyGroups,
            const Table& rows) {
    // The map lives only until the return. The groups picked below are kept by the result, and a
    // group that none of them leads to loses the hold the map had on it.
    const auto groups = BuildGroups(rows, world, standing, emptyGroups);
    // In the standard table Root also contains the other two, SaveDataSystems at its start and
    // InGameTime near its end. They are the same shared objects, handed out a second time so that
    // they can be reached without searching Root. The braces fill the fields of Built by position,
    // so the order here must match its declaration. A missing row makes at throw.
    return {groups.at("Root"), groups.at("SaveDataSystems"), groups.at("InGameTime")};
}

} // namespace Pipeline
