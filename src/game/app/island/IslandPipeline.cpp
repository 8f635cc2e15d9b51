/*
 * Lays down as data which systems make up the island's world, and in what order they are listed.
 * Each row pairs a group's name with its entries; an entry that begins with "@" bears the name of
 * another row, so Root draws in saving, activities, advertising, creation and time at the places
 * where those entries stand. Root is the one row that no entry names. "Vitora.Model" and
 * "AdventureModel" are the keys under which AdventureProcessingEcs hands its shared models to
 * Pipeline::Build, so the spelling has to agree in both places.
 */
#include "game/app/Pipeline.h"

// The table is built at the first call, and later calls return a reference to the same one, so
// callers may hold on to it. For example, "@CreationSystems" stands between
// "NoInternetConnectionSystem" and "AchievesSystem", and leads to the row that begins with
// "AdventureCharacterCreation". A new group therefore needs two things: a row of its own, and an
// "@" entry at the right place in Root.
const Pipeline::Table& Pipeline::IslandRows() {
    // Encounters read the gains and losses that the creation systems serve later in the same frame.
    // clang-format off
    static const Table rows = {
        {"Root", {
            "@SaveDataSystems", "AdventureInit", "IntroSystem", "NavigationTransition", "WrapperAdventureNpc",
            "WrapperAdventureItem", "-Components.Events.NavigationPointClick", "-NavigationBack", "-NavigationHome",
            "-NavigationInstantChangePoint", "-NavigationActivateBlock", "-NavigationDeactivateAllBlocks",
            "DebugHotkeySystem", "ViewAddSystem", "ThemeSystem", "Menu", "PrivacyPolicySystem", "SendReportSystem",
            "ChangeLocaleMenuSystem", "AdventureNpcCommunicate", "AdventureNpcAskForTreatment",
            "AdventureNpcTradeJokes", "AdventureNpcDrill", "AdventureNpcFixCampFacilities", "AdventureNpcSendHunting",
            "AdventureNpcSpendTime", "AdventureNpcCheerUp", "AdventureNpcAccuse", "AdventureNpcPrank",
            "AdventureNpcFlirt", "AdventureNpcSex", "AdventureNpcConsume", "EnergyButtonBoost", "@ActivitiesSystems",
            "@Advertising", "AdventureRadioQuestSystem", "AdventureQuestSystem", "AdventureDeathSystem",
            "MoralePopupSystem", "ReviveNpcSystem", "InventorySystem", "PushNotificationCatchSystem",
            "NoInternetConnectionSystem", "@CreationSystems", "AchievesSystem", "PopupNotificationSystem",
            "AdventureScreens", "PopupDisplaySystem", "-ShowPopup", "AchievesScreenNavElements",
            "MainScreenNavigationController", "UnloadUnusedSystem", "@InGameTime", "GlobalEventSender",
            "AdventureEventSender", "IterationSystem", "IterationProcessing", "Vitora.Model", "AdventureModel",
            "-IterationButtonClick", "-ClearStoryCategoriesPoolEvent", "-GetMoneyEvent", "-MurderEvent",
            "-SexPartnerEvent", "-UnprotectedSexEvent", "-DeathEvent", "-UnloadUnusedEvent", "-WorldDestroyed",
            "-SaveDataLoaded", "-HideCurrentPopup", "-NavigationPointChanged", "-UIViewActivities", "-ButtonPressed",
            "-Components.Events.New", "-RefreshActionScreenButtons", "-UpdateCurrentScreen",
            "-PersonEmotionEventComponent", "-NavElementInteraction", "-UpdateParameterAnimation", "-NewPersonName",
            "-CommunicationResult", "-AskOutFromNpcFinished", "-CooperativeFromNpcEvent", "-StartCommunicationEvent",
            "-OpenNoInternetConnectionPopupRequest", "-AdventureBegin", "-SetOffDarkTheme",
            "-AdventureGenerateNpcRequest", "-PopupButtonClick"}},
        {"SaveDataSystems", {
            "AdventureSaveSystem"}},
        {"ActivitiesSystems", {
            "ActivityGroupsSystem", "HikeOnIslandActivity", "ExploreIsland", "HikeEncounters",
            "TripForSuppliesActivity", "TripForSuppliesEncounters", "NightEncountersSystem", "NightEncounters",
            "CampfireActivities", "CampUpgradeActivity", "GiveOrdersActivity", "EscapeTheIslandActivities"}},
        {"Advertising", {
            "AdsSystem"}},
        {"CreationSystems", {
            "AdventureCharacterCreation", "AdventureNpcCreation", "CampCreation", "ItemsCreationSystem"}},
        {"InGameTime", {
            "InGameTimeSystem"}},
    };
    // clang-format on
    return rows;
}
