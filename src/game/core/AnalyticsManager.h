#pragma once

#include "engine/Analytics.h"
#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "game/core/NavigationElementType.h"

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

ENUM(DatingSimActionType, DatingSimLikes, DatingSimDislikes, DatingSimBoostClicks, DatingSimGifts, DatingSimReverts)
ENUM(GangsEventsData, StreetGangRank, GangName, GangType, JoinOrigin, NewRank, PromotionOrigin)
ENUM(RateUsEventsData, Rate, MaybeLater)
ENUM(WeeklyEventsData, WeeklyEventType, WeeklyEventFailReason, WeeklyEventAttempt)
ENUM(BundlesEventsData, BundlesKeys, DownloadingFailType)

/// The one place through which the game tells what the player does.
class AnalyticsManager {
public:
    using Parameters = engine::Analytics::Parameters;

    static AnalyticsManager& Instance() { return engine::Single<AnalyticsManager>(); }

    void SendCustomEvent(GameEvents event, Parameters parameters = {}) {
        SendCustomEvent(reflect::NameOf(event), std::move(parameters));
    }
    void SendCustomEvent(const std::string& event, Parameters parameters = {}) {
        parameters.emplace("LastClickScreen", reflect::NameOf(_lastClickScreen));
        parameters.emplace("LastClickElement", reflect::NameOf(_lastClickElement));
        engine::Single<engine::Analytics>().Send(event, parameters);
    }
    /// Every later event names the last entry that was tapped, and where.
    void RegisterNavigationClick(NavigationElementType screen, NavigationElementType element) {
        _lastClickScreen = screen;
        _lastClickElement = element;
    }
    /// Tells once a run that the game scene has started.
    void RegisterStartSession(const std::string& version, const std::string& platform) {
        if (!std::exchange(_sessionTracked, true))
            SendCustomEvent(GameEvents::StartGameSession, {{"Version", version}, {"Platform", platform}});
    }

private:
    bool _sessionTracked = false;
    NavigationElementType _lastClickScreen = NavigationElementType::Unknown;
    NavigationElementType _lastClickElement = NavigationElementType::Unknown;
};
