#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/save/StateHolder.h"

// The tuning that a server may change while the game is out. Names and order are those of its answers. No screen uses
// what has a "*" yet.

struct TestData {
    FIELDS(TestData, m_ABTestID, m_TestKey, m_Cohort)
    std::string m_ABTestID, m_TestKey; ///< * the key
    std::int32_t m_Cohort = 0;
};
/// The test group that the player belongs to.
struct ABTestData {
    FIELDS(ABTestData, m_Participation, m_Test, m_FailAt, m_ConfirmedTests)
    std::int32_t m_Participation = 0;
    TestData m_Test;
    std::string m_FailAt;                      ///< *
    std::vector<std::string> m_ConfirmedTests; ///< *
};

/// For a health up to `MaxHealth`, from the band before it on.
struct DeathChanceFromHealthRange {
    FIELDS(DeathChanceFromHealthRange, MaxHealth, BaseChance)
    float MaxHealth = 0, BaseChance = 0;
};
/// For an age up to `MaxAge`. The increment is added for every year within the band.
struct DeathChances {
    FIELDS(DeathChances, MaxAge, DeathChanceFromHealthRangesList, Increment)
    std::int32_t MaxAge = 0;
    std::vector<DeathChanceFromHealthRange> DeathChanceFromHealthRangesList;
    float Increment = 0;
};
struct AdventureSettings {
    FIELDS(AdventureSettings, AdventureStartDelayed, AdventureStartDelayTime, AdventureDuration, InitialAttempts,
           RewardedAttempts)
    bool AdventureStartDelayed = false;
    /// Hours until a delayed event starts, and minutes of play before the island is shown.
    std::int32_t AdventureStartDelayTime = 15;
    std::int32_t AdventureDuration = 72; ///< hours
    std::int32_t InitialAttempts = 3;
    std::int32_t RewardedAttempts = 5;
};
struct MainConfig {
    FIELDS(MainConfig, MaxEnergy, UnlimitedTime, EnergyRecoverValue, IsEnergyLogicsEnabled, TimeReduceWithAdReward,
           EnableUnlimitedForOldUsers, UseNewTutorial, RandomDeathDisableYears, DeathChancesList, AdventureSettings)
    float MaxEnergy = 0;
    std::int32_t UnlimitedTime = 0; ///< seconds
    float EnergyRecoverValue = 0;
    bool IsEnergyLogicsEnabled = false;      ///< *
    std::int32_t TimeReduceWithAdReward = 0; ///< * seconds
    bool EnableUnlimitedForOldUsers = false;
    bool UseNewTutorial = false;
    std::int32_t RandomDeathDisableYears = 0;
    std::vector<DeathChances> DeathChancesList;
    ::AdventureSettings AdventureSettings;
};

struct TimeModifier {
    FIELDS(TimeModifier, Modifier, LivesCount)
    float Modifier = 0;
    std::int32_t LivesCount = 0;
};
struct CooldownModifiers {
    FIELDS(CooldownModifiers, CooldownModifier)
    std::vector<TimeModifier> CooldownModifier;
};
struct TimeToAgeDependency {
    FIELDS(TimeToAgeDependency, Time, AgeRange)
    float Time = 0; ///< seconds
    Range AgeRange;
};
struct CooldownValues {
    FIELDS(CooldownValues, Cooldown)
    std::vector<TimeToAgeDependency> Cooldown;
};

/// Seconds at least between two advertisements, by mode.
struct DelayToNextInterstitialSec {
    FIELDS(DelayToNextInterstitialSec, Default, Vitora, Dating, Adventure)
    float Default = 0, Vitora = 0, Dating = 0, Adventure = 0;
};
struct AdsSettings {
    FIELDS(AdsSettings, DelayBetweenAds, FirstLaunchDelayToAdvertising, LaunchDelayToAdvertising, TransitionsBetweenAds,
           DelayToNextInterstitialSec)
    std::int32_t DelayBetweenAds = 0;                                             ///< *
    std::int32_t FirstLaunchDelayToAdvertising = 0, LaunchDelayToAdvertising = 0; ///< minutes
    std::int32_t TransitionsBetweenAds = 0;
    ::DelayToNextInterstitialSec DelayToNextInterstitialSec;
};
struct ForceUpdate {
    FIELDS(ForceUpdate, MinRequiredAppVersion)
    std::string MinRequiredAppVersion;
};
struct RateUs {
    FIELDS(RateUs, Version, MaxDisplayCount)
    std::int32_t Version = 0, MaxDisplayCount = 0;
};
struct DatingSimCurrencyBonus {
    FIELDS(DatingSimCurrencyBonus, BonusForLike, BonusForDislike)
    std::int32_t BonusForLike = 0, BonusForDislike = 0;
};
struct DatingSimGeneralChat {
    FIELDS(DatingSimGeneralChat, SlowmodeTimer, RoomCapacityMessages, AfkTimer, TimeoutCounter, TimeoutTimer)
    std::int32_t SlowmodeTimer = 0;
    std::int32_t RoomCapacityMessages = 0, AfkTimer = 0, TimeoutCounter = 0, TimeoutTimer = 0; ///< *
};

struct ServerConfigData {
    FIELDS(ServerConfigData, AabTest, Config, CooldownModifiers, CooldownValues, AdsSettings, ForceUpdate, RateUs,
           DatingSimCurrencyBonus, DatingSimGeneralChat)
    ABTestData AabTest;
    MainConfig Config;
    ::CooldownModifiers CooldownModifiers; ///< *
    ::CooldownValues CooldownValues;       ///< *
    ::AdsSettings AdsSettings;
    ::ForceUpdate ForceUpdate;
    ::RateUs RateUs;
    ::DatingSimCurrencyBonus DatingSimCurrencyBonus;
    ::DatingSimGeneralChat DatingSimGeneralChat;
};

/// What holds until a server says otherwise, and where to ask.
struct ServerConfigSettings : Settings::Base {
    FIELDS(ServerConfigSettings, _address, Data)
    std::string _address = "https://example.invalid";
    ServerConfigData Data;
};

/// The configuration of this run. Features read it at the moment of use: `ServerConfig::Instance().Data.Config`.
class ServerConfig : public IStateHolder {
public:
    ServerConfig() { ResetState(); }
    static ServerConfig& Instance() { return engine::Single<ServerConfig>(); }

    ServerConfigData Data;
    /// Nobody has sent anything yet.
    bool IsBuiltIn = true;

    /// Takes an answer or a stored text. Whole records and lists that it lacks come from the built-in configuration,
    /// those it has hold as they are. False, and nothing changes, when there is no configuration in it.
    bool TryRestore(const std::string& text);

    std::string Id() const override { return "ServerConfig"; }
    std::string StateToString() const override;
    /// A text without a configuration gives the built-in one.
    void RestoreState(const std::string& text) override {
        if (!TryRestore(text)) ResetState();
    }
    void ResetState() override {
        Data = SettingsProvider::Get<ServerConfigSettings>().Data;
        IsBuiltIn = true;
    }
};
