#pragma once

#include "game/activities/common/Rewards.h"
#include "game/activities/companion/CoopSettings.h"

/// What cinema and theatre share. Rows are rated by an enjoyment from 10 to 100.
struct PerformanceSettings : ICoopActivitySettings {
    FIELDS_OF(PerformanceSettings, ICoopActivitySettings, _countPerIteration, _stressReduce, _happinessRewards,
              _relationshipRewards)
    int _countPerIteration = 4;
    FloatRange _stressReduce{0, 5};
    RewardRows _happinessRewards; ///< of both
    RewardRows _relationshipRewards;

    explicit PerformanceSettings(std::string words = {}) : ICoopActivitySettings(10, 60, std::move(words)) {}
    void Check(ContentFaults& faults) const {
        Rewards::Check(faults, "_happinessRewards", _happinessRewards);
        Rewards::Check(faults, "_relationshipRewards", _relationshipRewards);
    }
};

struct CinemaSettings : PerformanceSettings {
    FIELDS_OF(CinemaSettings, PerformanceSettings, _adultAge, _sympathyRange)
    int _adultAge = 18; ///< who is younger sees the films for everyone
    Range _sympathyRange;

    CinemaSettings() : PerformanceSettings("activities/Cinema") {}
};

struct TheaterSettings : PerformanceSettings {
    FIELDS_OF(TheaterSettings, PerformanceSettings, _sympathyReward, _skillReward)
    FloatRange _sympathyReward{1, 5}, _skillReward{0, 5};

    TheaterSettings() : PerformanceSettings("activities/Theater") {}
};

/// The reward for a companion's enjoyment from 0 to 100; a band holds both its ends.
struct PleasureBand {
    FIELDS(PleasureBand, PleasureRange, ParameterRange)
    Range PleasureRange, ParameterRange;
};
using PleasureBands = std::vector<PleasureBand>;

/// What I get myself when I enjoyed it more than `PleasureForStressDec`.
struct OwnPleasure {
    FIELDS(OwnPleasure, PleasureForStressDec, StressDec, HappinessInc)
    float PleasureForStressDec = 0;
    Range StressDec, HappinessInc;
};

struct ConcertSettings : ICoopActivitySettings {
    FIELDS_OF(ConcertSettings, ICoopActivitySettings, _rewardDependencies, _enjoymentThreshold, _stressDec,
              _happinessInc)
    PleasureBands _rewardDependencies;
    float _enjoymentThreshold = 0;
    Range _stressDec, _happinessInc;

    ConcertSettings() : ICoopActivitySettings(16) {}
    void Check(ContentFaults& faults) const;
};

struct TikTokCommunicationSettings : ICoopActivitySettings {
    FIELDS_OF(TikTokCommunicationSettings, ICoopActivitySettings, relationship, stressAndHappinessTikTok)
    PleasureBands relationship;
    OwnPleasure stressAndHappinessTikTok;

    TikTokCommunicationSettings() : ICoopActivitySettings(0, 0, "activities/ShortVideos") {}
    void Check(ContentFaults& faults) const;
};
