#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonKinds.h"

#include <vector>

/// The two games that this program can be.
ENUM(PartVT, VT1, VT2)

/// How much the log tells: a message is written when its level is not above the chosen one.
ENUM(LogVisibility, Build, DebugBuild, Editor)
ENUM(ConfigMode, DefaultBehaviour, IgnoreRemoteAndSaved)
ENUM(AdUnitsPackType, High, Medium, Low)

struct AdUnitsPack {
    FIELDS(AdUnitsPack, Type, AdsInterstitial, AdsRewarded, AdsBanner)
    AdUnitsPackType Type = AdUnitsPackType::High;
    std::string AdsInterstitial, AdsRewarded, AdsBanner;
};

/// What a device with so much memory gets.
struct QualityLevel {
    FIELDS(QualityLevel, _name, _adUnitsPackType, _ramSize)
    std::string _name;
    ::AdUnitsPackType _adUnitsPackType = ::AdUnitsPackType::High;
    std::int32_t _ramSize = 0; ///< megabytes it takes at least

    const std::string& Name() const { return _name; }
    ::AdUnitsPackType AdUnitsPackType() const { return _adUnitsPackType; }
};

struct ParametersMultiplier {
    FIELDS(ParametersMultiplier, ParameterType, Multiplier)
    ::ParameterType ParameterType = ::ParameterType::Looks;
    float Multiplier = 1;
};

/// How a language says dates, numbers and titles. Each offered language has an entry.
struct Localization {
    FIELDS(Localization, language)
    std::int32_t language = 10;

    /// `date` is month and day as the language writes them: "June 12" becomes "June the 12th".
    std::string GetBirthday(const std::string& date, int day) const;
    std::string NumToWord(int number) const;
    /// Zero has no word here, since it also stands for "no ones" and "no hundreds".
    static std::string NumToWords(int number);
    std::string GetNamePrefix(Genders gender) const;
};

/// What holds for the whole game. The switches at the end are for developers; the console writes them.
struct CommonSettings : Settings::Base {
    FIELDS(CommonSettings, _vitoraVersion, AssemblyNumber, AppId, AdsSdkKey, AdUnitsPacks, AnalyticsApiKey,
           AttributionSdkKey, PrivacyPolicyUrl, TermOfUseUrl, SupportMail, PrivacyPolicyText, Logo, SplashscreenLogo,
           LogsVisibility, QualityLevels, _adulthood, _deathPopupQueueId, _defaultPopupQueueId, localizations,
           CharacterParametersMultiplier, _adultMoneyGenerationRange, DebugKey, ResetSaveOnStart, MaxAutoActivityChance,
           EnableRomantic)
    PartVT _vitoraVersion = PartVT::VT1;
    std::string AssemblyNumber = "1"; ///< the build in the version, "1.0.0(1)"
    std::string AppId, AdsSdkKey;
    std::vector<AdUnitsPack> AdUnitsPacks;
    std::string AnalyticsApiKey, AttributionSdkKey;
    std::string PrivacyPolicyUrl, TermOfUseUrl; ///< no screen uses them yet
    std::string SupportMail;
    std::string PrivacyPolicyText;
    std::string Logo, SplashscreenLogo; ///< the name of the game, as it is written there
    LogVisibility LogsVisibility = LogVisibility::Build;
    std::vector<QualityLevel> QualityLevels;
    std::int32_t _adulthood = 18;
    std::string _deathPopupQueueId = "death";
    std::string _defaultPopupQueueId = "default"; ///< no screen uses it yet
    std::vector<::Localization> localizations;
    /// What increases of the character's parameters are multiplied by, unless the life is a hard one.
    std::vector<ParametersMultiplier> CharacterParametersMultiplier;
    FloatRange _adultMoneyGenerationRange{0, 300000};
    /// The first name that opens the console; empty for nobody.
    std::string DebugKey;
    bool MaxAutoActivityChance = false;
    bool ResetSaveOnStart = false, EnableRomantic = false; ///< no screen uses them yet

    // Off at every start.
    bool SkipTutorial = false;
    bool PrintAnalyticsToConsole = false;
    bool DisableStories = false, InfoAboutStory = false, ShowStoryId = false;
    bool UnlimitedEnergy = false;
    bool AlwaysJackpot = false;
    bool ZeroDeathChance = false;
    bool DisableJobRequirements = false;
    bool UseLocalTime = false;
    float StartBalance = 0;       ///< no screen uses it yet
    bool EnableNightlife = false; ///< nor this
    ::ConfigMode ConfigMode = ::ConfigMode::DefaultBehaviour;

    PartVT VitoraVersion() const { return _vitoraVersion; }
    /// In whole years.
    int Adulthood() const { return _adulthood; }
    const std::string& DeathPopupQueueId() const { return _deathPopupQueueId; }
    /// Another amount at every call.
    float AdultMoneyGenerationRange() const { return _adultMoneyGenerationRange.GetRandom(); }

    /// The last level that the device's memory is enough for. There must be one for every device.
    const QualityLevel& CurrentQualityLevel() const;
    /// Those of the device's quality, or of the next better one that has some.
    AdUnitsPack CurrentAdUnits() const;
    /// Of the language that is spoken now.
    const ::Localization& Localization() const;
};
