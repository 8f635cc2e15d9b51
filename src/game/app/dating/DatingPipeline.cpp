/*
 * Supplies the dating scene's systems as a table of names in groups. "Root" is the top row, and an
 * entry with a leading "@" names another row: "Root" refers to "Data", which refers to "Routes",
 * "Profile", "Push", "Matching", "Chats" and "Saving". The other entries are names too, such as
 * "LoadingSystem", which DatingLoading.cpp registers. Since these are plain strings, the compiler
 * does not notice a misspelt or renamed one, so a system's registered name and its entry here must
 * change together.
 */
#include "game/app/Pipeline.h"

namespace Pipeline {

// The table is built on the first call and kept for the life of the program, so the returned
// reference stays valid. Each row is an ordered list, and entries should not be sorted or
// regrouped for looks. Names with a leading "-" are events and components, and their places
// matter: "-CandidatePreviousComponent" follows `CandidatePreviousSystem` directly, while
// "-CandidateNextComponent" stands after `CandidateNextSystem` but before
// `CandidateNextOnLoadedAndAwaitingSystem`. In "Data" the long run of them comes behind all the
// "@" groups. A new group needs both its own row and an "@" entry in a row that is already reached
// from "Root".
const std::vector<Row>& DatingRows() {
    // clang-format off
    static const std::vector<Row> rows = {
        {"Root", {
            "GeneralChatExtensions", "DatingSimNavigationInitSystem", "DatingSimNavigationSystem",
            "NavigationTransition", "@Data", "Screens", "PopupDisplaySystem", "DatingSimUIChatShowSystem",
            "DatingSimUIScreenChangeObserver", "Vitora.Model", "DatingSimUIMatchPopupSystem",
            "DatingSimUIReceiveGiftPopupSystem", "DatingSimUILikesScreenManagerSystem", "DatingSimTutorialSupervisor",
            "-Components.Events.NavigationPointClick", "-NavigationBack", "-NavigationHome",
            "-NavigationInstantChangePoint", "-NavigationActivateBlock", "-NavigationDeactivateAllBlocks",
            "-NavElementInteraction", "-NavigationPointChanged", "-ShowPopup", "-HideCurrentPopup",
            "-PopupButtonClick", "-UpdateCurrentScreen", "-UpdateParameterAnimation"}},
        {"Data", {
            "DatingSimModel", "LoadingSystem", "@Routes", "ConsoleSystem",
            "DatingSimSaveLoadSystem", "BackToMainGameOnRecheckConnectionSystem", "NoConnectionSystem",
            "UserInitSystem", "UserRegisterOrLoadOnInitSystem", "BackendPushMessagingSystem",
            "@Profile", "OnlineStatusRefreshSystem", "@Push", "@Matching", "@Chats", "@Saving",
            "BestChoiceUsersLoadOnInitializedSystem",
            "-SaveDataComponent", "-ChatMessagesReadComponent", "-GeneralChatOneMessageReceivedComponent",
            "-ChatOneMessageReceivedComponent", "-ChatMessagesReceivedComponent", "-ChatMessageAddComponent",
            "-GeneralChatMessageAddComponent", "-ChatMessagesAddRangeComponent",
            "ChatEmptySystem", "DatingSimDeathSystem",
            "-AdsShowInterstitialComponent", "-GiftComponent", "-GiftSendingComponent", "-GeneralGiftSendingComponent",
            "-GiftSentComponent", "-ChatsUpdateComponent", "-ChatOpenedComponent", "-ChatDeleteComponent",
            "-ChatMessageSentComponent", "-ChatMessageDeliveredComponent", "-CandidateInitializeComponent",
            "-CandidateLoadedComponent", "-PreInitializedComponent", "-InitializedComponent",
            "-InitializedWithUserInfoComponent", "-LikeComponent", "-LikedComponent", "-LikesStatisticReloadComponent",
            "-SuperLikeComponent", "-SuperLikedComponent", "-DislikeComponent", "-DislikedComponent",
            "-LikeResultComponent", "-LikeMutualComponent", "-BanComponent", "-BanSentComponent",
            "-CurrencySaveComponent"}},
        {"Routes", {
            "EventRouteToComponentSystem<RegisteredComponent>", "EventRouteToComponentSystem<InitializedComponent>",
            "EventRouteToComponentSystem<InitializedWithUserInfoComponent>",
            "EventRouteToComponentSystem<LikeResultComponent>", "EventRouteToComponentSystem<LikeMutualComponent>",
            "EventRouteToComponentSystem<GiftComponent>", "EventRouteToComponentSystem<GiftSendingComponent>",
            "EventRouteToComponentSystem<GeneralGiftSendingComponent>",
            "EventRouteToComponentSystem<GiftSentComponent>", "EventRouteToComponentSystem<CurrencySaveComponent>"}},
        {"Profile", {
            "ProfileLoadFreeSaveSystem", "ProfileGenerateSystem", "ProfileInitializeSystem", "FameInitializeSystem",
            "GiftsInitializeSystem", "AchievementsInitializeSystem", "AchievementsBridgeSystem", "TagsInitializeSystem",
            "ProfileInitializedEventSystem", "BackendTagsManagingSystem", "TagsManagingSystem",
            "ProfileTestNameWrapOnProfileUpdateSystem", "ProfileUpdateSystem", "BackendProfileUpdateSystem"}},
        {"Push", {
            "PushTestSystem", "PushMessageReceivedSystem", "PushMessagesReadedSystem", "PushMessageLikedSystem",
            "PushLikeSystem", "PushLikesLimitSystem", "PushMatchSystem", "PushGiftSystem", "PushChatBlockSystem",
            "PushChatDeadSystem", "PushBanSystem"}},
        {"Matching", {
            "BanTemporarySystem", "LikeMutualRemoveIfAlreadyMatchedSystem", "CandidateLikeDislikeSystem",
            "LikesLimitSystem", "BackendLikeDislikeSystem", "AlreadyMatchedOnLikeMutualSystem", "CandidateBanSystem",
            "CandidateNextOnBanSystem", "BackendBanSystem", "CandidatePreviousSystem", "-CandidatePreviousComponent",
            "CandidateMatchSystem", "CandidateNextOnStartSystem", "CandidateNextOnLikeDislikeSystem",
            "CandidateNextSystem", "CandidateRemoveFromQueueSystem", "LikesStatisticReloadOnApplicationFocusSystem",
            "BackendLikesStatisticSystem", "LikesStatisticSystem", "ChatsUpdateOnApplicationFocusSystem",
            "BackendChatsLoadSystem", "ChatAdditionalHistorySystem", "ChatMessagesListenSystem",
            "UserLoadTagsOnPreInitializedSystem", "GiftsLoadSystem", "GiftSendCheckCurrencySystem", "GiftSendSystem",
            "GiftReceiveSystem", "GiftsPersonalUpdateOnApplicationFocusSystem", "BackendCurrencySystem",
            "CurrencySystem", "CandidatePreLoadOnSearchFilterUpdatedSystem", "CandidatePreLoadSystem",
            "CandidateNextOnSearchFilterSystem", "CandidateInitializeGiftsSystem", "CandidateGiftsReloadOnShowSystem",
            "CandidateInitializeAlreadyMutualSystem", "-CandidatePreLoadComponent", "-CandidateNextComponent",
            "CandidateNextOnLoadedAndAwaitingSystem", "BackendFameSystem", "FameLocalSystem", "VibrationSystem",
            "SearchFilterSystem"}},
        {"Chats", {
            "BackendChatMessageSendSystem", "BackendChatMessageLikeSystem", "ChatPartnerGiftsRefreshOnChatOpenSystem",
            "ChatMessageLikeSystem", "ChatMessagesReadSystem", "ChatMessagesReceiveSystem", "ChatMessagesAddSystem",
            "ChatAddToActiveOnAddMessageSystem", "ChatMessagesNewIndicationSystem", "ChatOpenCloseSystem",
            "ChatsSortSystem", "ChatMutualUnblockOnOpenSystem", "ChatDeleteOnBanSystem", "ChatDeleteSystem",
            "ChatBlockSystem", "GeneralChatBlockSystem", "ChatDeathSystem", "ChatOnlyGiftsStateSystem",
            "UIChatCloseOnBanSystem", "NotificationsSystem", "BackendNotificationsSystem",
            "LikesStatisticMutualRemoveOnFirstMessageSystem", "LikesStatisticRemoveOnBanSentSystem",
            "LikesStatisticFilterSystem", "AdsForLikesSystem", "DatingSim.AdsSystem"}},
        {"Saving", {
            "ProfileSaveLoadSystem", "SearchFilterSaveLoadSystem", "UsersCacheSaveLoadSystem",
            "LikesStatisticSaveLoadSystem", "GiftsSaveLoadSystem", "ChatsSaveLoadSystem",
            "GeneralChatBlockedUsersSaveSystem", "SearchCandidatesSaveLoadSystem", "CurrencySaveLoadSystem",
            "LikesLimitSaveLoadSystem", "SaveToStorageSystem"}},
    };
    // clang-format on
    return rows;
}

} // namespace Pipeline
