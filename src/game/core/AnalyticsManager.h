#pragma once

#include "engine/Analytics.h"
#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "game/core/NavigationElementType.h"

#include <optional>

namespace engine {
struct AdInfo;
}

/// Events and keys travel by their names.
ENUM(GameEvents, StartGameSession, FirstLaunch, LifeContinue, NewLife, LifeEnds, AgePlus, PrisonAgePlus, StoryEnds,
     UseBossActivities, ErrorOccured, CloseAfterError, SendReportAfterError, TutorialClick, StoryRate, StoryAnswerRate,
     HandleError, OpenViaPush, NewLifeClick, NpcEdited, LotteryJackpotEarned, WatchAdToRestoreEnergyClick,
     BuyEnergyPopupShown, EventStart, EventComplete, EventFail, InAppReviewLaunch, DatingSimStart, DatingSimQuit,
     PlaytimeNMin, RateUsPopup, DatingSimMatch, DatingSimCardsClick, DatingSimLikesClick, DatingSimMessagesClick,
     DailyRewardsButtonClick, UserFeedback, SaveDataLoadFailed, SaveDataLoaded, SaveDataLoadedAfterUpdate,
     SaveDataReset, StreetGangsJoin, StreetGangsPromotion, GangsJoin, GangsPromotion, GangsLeave, AAEnds,
     BundlesLoadingStarted, BundlesLoadingFinishedSuccessful, BundlesLoadingFailed, ADVIslandWelcomePopup, AdLaunch,
     AdRewardEarned, ShowForceUpdatePopup)

ENUM(EventsData, Version, Platform, StoryId, StoryType, StoryChoiceId, LifetimeIRL, Result, Context,
     StoryActionReferenceType, TutorialStep, TutorialGender, TutorialName, TutorialRace, DeathType, Like, CurrentScreen,
     JackpotValue, Message, CrimeType, ParameterType, ErrorReason, InvocationPlace, StoryContent, StoryChoiceContent,
     DatingSimSessionTime, StackTrace, AAID, AACategory, AAResolution, AAReward, ADType)

ENUM(DefaultEventsData, TimeStamp, PreviousTimeStamp, LastClickElement, LastClickScreen)

ENUM(CharacterData, CharacterAge, CharacterSexuality, CharacterContactsCount, CharacterKidsCount,
     CharacterSiblingsCount, CharacterLoversCount, CharacterExesCount, CharacterEnemiesCount, CharacterSOCount,
     CharacterWeddingCount, CharacterDivorceCount, CharacterSexCount, CharacterCrimesCount, CharacterSmarts,
     CharacterLooks, CharacterHealth, CharacterHappiness, CharacterStress, CharacterMoney, CharacterWealth,
     CharacterSalary, CharacterFullTimeJob, CharacterPartTimeJob, CharacterAssetsCount, CharacterRealEstateCount,
     CharacterCarsCount, CharacterMotorcyclesCount, CharacterJewelryCount, HighEducationCount)

ENUM(UserProperties, FirstTimeStamp, AppID, InstallSource, CharacterCount, PlayerAchievementsCount, AdsID, MediaSource,
     MediaSourceType, UnlimitedEnergyOldUser, UnlimitedEnergyTimerActive, ConfigVersion, ConfigCohort, ConfigTestId,
     TotalAdRevenue, TotalRevenue, AllPlaytime, VTPlaytime, RewardedAdTotalRevenue, RewardedAdDisplayCount,
     RewardedAdFinishCount, DatingSimChats, DatingSimTotalTime, DatingSimMessagesLiked, DatingSimMessagesSent,
     DatingSimMessagesReceived, DatingSimWipes, DatingSimPlaytime, GangsGangName, GangsYearsInGang, GangsRank,
     GangsStanding, GangsPoliceConnections, GangsAuthority, GangsNotoriety, GangsTurf, ADVIslandEventsStarted,
     ADVIslandTrophies, ADVIsStartDelayed, ADVGems, ADVPlaytime)

ENUM(DatingSimActionType, DatingSimLikes, DatingSimDislikes, DatingSimBoostClicks, DatingSimGifts, DatingSimReverts)
ENUM(GangsEventsData, StreetGangRank, GangName, GangType, JoinOrigin, NewRank, PromotionOrigin)
ENUM(RateUsEventsData, Rate, MaybeLater)
ENUM(WeeklyEventsData, WeeklyEventType, WeeklyEventFailReason, WeeklyEventAttempt)
ENUM(BundlesEventsData, BundlesKeys, DownloadingFailType)

/// What goes with every event: how the character stands, and what is known of the installation. Each feature fills in
/// its own from its own folder:
///
///     void GangFigures(AnalyticsFigures& figures) { figures.Set(UserProperties::GangsRank, 3.f); }
///     REGISTER_ANALYTICS_FIGURES(GangFigures);
///
/// Such a function is called at any time, also without a world. It only reads.
struct AnalyticsFigures {
    using Filler = void (*)(AnalyticsFigures&);
    static bool Register(Filler filler);

    void Set(CharacterData key, engine::Analytics::Value value);
    void Set(UserProperties key, engine::Analytics::Value value);

    engine::Analytics::Parameters Character, User;
    /// The keys of the character go with an event while the world of a life runs, and never on the island.
    bool InALife = false, OnIsland = false;
    /// A tester wants to read the events in the log.
    bool Printed = false;
};

#define REGISTER_ANALYTICS_FIGURES(function)                                                                           \
    [[maybe_unused]] static const bool REFLECT_JOIN(registeredFigures_, __COUNTER__) =                                 \
        ::AnalyticsFigures::Register(function)

/// Of one kind of advertisement; sums are dollars.
struct RevenueData {
    FIELDS(RevenueData, Id, Count, TotalRevenue)
    std::string Id;
    std::int32_t Count = 0;
    float TotalRevenue = 0;
};
struct RewardedAdRevenueData {
    FIELDS(RewardedAdRevenueData, DisplayCount, FinishCount, TotalRevenue)
    std::int32_t DisplayCount = 0, FinishCount = 0;
    float TotalRevenue = 0;
};
struct AnalyticsSaveData {
    FIELDS(AnalyticsSaveData, LastClickElement, LastClickScreen, RewardedAdRevenueData, AdsRevenueData)
    NavigationElementType LastClickElement = NavigationElementType::Unknown;
    NavigationElementType LastClickScreen = NavigationElementType::Unknown;
    ::RewardedAdRevenueData RewardedAdRevenueData;
    std::vector<RevenueData> AdsRevenueData;
};

/// The one place through which the game tells what the player does. No call fails its caller.
class AnalyticsManager {
public:
    using Parameters = engine::Analytics::Parameters;
    static constexpr const char* Id = "AnalyticsManager";

    static AnalyticsManager& Instance() { return engine::Single<AnalyticsManager>(); }

    /// What is sent before does not reach the service, then or later.
    void Initialize(const std::string& apiKey);
    bool CloudAnalyticsInitialized = false;

    void SendCustomEvent(GameEvents event, Parameters parameters = {}) {
        SendCustomEvent(reflect::NameOf(event), std::move(parameters));
    }
    /// The caller's value stays where its key is also one that every event has.
    void SendCustomEvent(const std::string& event, Parameters parameters = {});
    /// Every later event names the last entry that was tapped, and where.
    void RegisterNavigationClick(NavigationElementType screen, NavigationElementType element);
    /// Tells once a run that the game scene has started.
    void RegisterStartSession(const std::string& version, const std::string& platform);

    // ---- advertisements
    void RegisterAdsInteraction(const std::string& id, float revenue, bool ignoreCounter);
    void RegisterRewardedAdRevenue(float revenue);
    void RegisterRewardedAdInteraction();
    void RegisterRewardedAdReceiveReward();
    void SendBannerRevenueEvent(const engine::AdInfo& ad);
    void SendInterstitialRevenueEvent(const engine::AdInfo& ad);
    void SendRewardRevenueEvent(const engine::AdInfo& ad);

    // ---- the dating app
    void RegisterDatingSimAction(DatingSimActionType type);
    void RegisterDatingSimStartSession();
    /// A visit that never began has lasted no time.
    void RegisterDatingSimEndSession();

    // ---- saved with what outlives lives
    std::string StateToString() const;
    void RestoreState(const std::string& text);
    void ResetState() { _saveData = {}; }

private:
    AnalyticsFigures CollectFigures();
    void AddOwnProperties(AnalyticsFigures& figures) const;
    void SendImpression(const std::string& event, const engine::AdInfo& ad) const;

    AnalyticsSaveData _saveData;
    std::string _adsId;
    std::optional<double> _datingSimStartTimeStamp;
    bool _initialized = false, _isSessionTracked = false, _collecting = false;
};
