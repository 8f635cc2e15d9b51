#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/parameters/ParameterRange.h"

// The houses of the night life. Chances are in percent; the tables stand in content/activities/night.

struct NightHouseSettings : Settings::Base {
    FIELDS(NightHouseSettings, MaxPerYear, MinAge, Text)
    float MaxPerYear = 3;
    float MinAge = 21;
    LocalizedText Text;
};

/// What club and bar have in common.
struct VenueSettings : NightHouseSettings {
    FIELDS_OF(VenueSettings, NightHouseSettings, MinRelationship, MinNpcAcceptChance, FightEnemyChance,
              HappinessDecRange, StressIncRange, MinHookUpNpcAge, NpcAgeSpread)
    float MinRelationship = 40;    ///< a companion below it may refuse
    float MinNpcAcceptChance = 60; ///< that such a one refuses, whatever the name says
    float FightEnemyChance = 25;
    FloatRange HappinessDecRange{2, 5}, StressIncRange{2, 6}; ///< for backing out of a fight
    std::int32_t MinHookUpNpcAge = 21, NpcAgeSpread = 7;
};

ENUM(ClubTime, FewDances, SeveralHours, AllNight)
ENUM(NightClubEventType, Fight, Story, Hookup, Drug)

struct NightClubSettings : VenueSettings {
    struct EventChance {
        FIELDS(EventChance, EventType, Chance)
        NightClubEventType EventType{};
        FloatRange Chance;
    };
    /// All three are added.
    struct EffectsForTime {
        FIELDS(EffectsForTime, ClubTime, Stress, Happiness, Relationship)
        ::ClubTime ClubTime{};
        FloatRange Stress, Happiness, Relationship;
    };
    struct ChangeInRange {
        FIELDS(ChangeInRange, RequeredRange, ParameterRange)
        FloatRange RequeredRange;
        std::vector<::ParameterRange> ParameterRange;
    };
    struct EventResult {
        FIELDS(EventResult, EventType, ChangeParameters, ParameterType, RangeChangeParameters)
        NightClubEventType EventType{};
        bool ChangeParameters = false;   ///< only a hook-up asks
        ::ParameterType ParameterType{}; ///< chooses among the rows
        std::vector<ChangeInRange> RangeChangeParameters;
    };

    FIELDS_OF(NightClubSettings, VenueSettings, MinLooks, MoneyEnter, EventChances, EffectsForTimes, EventResults,
              HookUpRelationshipFine, HookUpBreakUpChance, StdChance, MaxDoseIndex)
    float MinLooks = 15, MoneyEnter = 40;
    std::vector<EventChance> EventChances;
    std::vector<EffectsForTime> EffectsForTimes;
    std::vector<EventResult> EventResults;
    FloatRange HookUpRelationshipFine{-40, -20};
    float HookUpBreakUpChance = 50, StdChance = 5;
    std::int32_t MaxDoseIndex = 3; ///< never reached

    void Check(ContentFaults& faults) const;
};

ENUM(NightBarResult, Hookup, Fight, Story)

struct NightBarSettings : VenueSettings {
    NESTED_ENUM(AlcoholType, Hard, Light, Everything)
    struct AlcoholSettings {
        FIELDS(AlcoholSettings, AlcoholType, HealthRange)
        NightBarSettings::AlcoholType AlcoholType{};
        FloatRange HealthRange;
    };
    struct NightBarEventChance {
        FIELDS(NightBarEventChance, NightBarResult, ResultRange)
        ::NightBarResult NightBarResult{};
        FloatRange ResultRange;
    };
    struct RelationshipRange {
        FIELDS(RelationshipRange, LooksRange, HappinessRange)
        FloatRange LooksRange, HappinessRange;
    };
    struct HookupSettings {
        FIELDS(HookupSettings, QuarrelRelationshipRange, BreakupRange, StdChance, RelationshipRanges)
        FloatRange QuarrelRelationshipRange;
        float BreakupRange = 0, StdChance = 0;
        std::vector<RelationshipRange> RelationshipRanges; ///< all of them apply
    };

    FIELDS_OF(NightBarSettings, VenueSettings, CompanyNpcFight, BarHookupSettings, AlcoholSettingsList,
              _nightBarEventChances)
    float CompanyNpcFight = 20;
    HookupSettings BarHookupSettings;
    std::vector<AlcoholSettings> AlcoholSettingsList;
    std::vector<NightBarEventChance> _nightBarEventChances;

    /// A story, where no row holds the draw.
    NightBarResult GetBarResult() const;
    void Check(ContentFaults& faults) const;
};

ENUM(StripClubType, Roadside, Regular, Premium)
ENUM(ServiceVariant, Minutes10, Minutes30, Hour)

struct StripServiceSetting {
    FIELDS(StripServiceSetting, ServiceVariant, Price, DanceStressRange, Enjoyment)
    ::ServiceVariant ServiceVariant{};
    float Price = 0;
    std::vector<FloatRange> DanceStressRange; ///< by the visits that the year has seen
    FloatRange Enjoyment;
};
struct StripClubTypeSettings {
    FIELDS(StripClubTypeSettings, StripClubType, StripServiceSettings, StripClubPrice, TipPrice, AgeRange, LooksRange,
           InterestRange)
    ::StripClubType StripClubType{};
    std::vector<StripServiceSetting> StripServiceSettings;
    float StripClubPrice = 0, TipPrice = 0;
    Range AgeRange; ///< this and the rest are the dancer's
    FloatRange LooksRange, InterestRange;
};
struct StripClubSettings : NightHouseSettings {
    FIELDS_OF(StripClubSettings, NightHouseSettings, StressToHappinessDecrease, StripClubTypeSettingsList, DurationStep,
              InterestInc, InterestDec)
    float StressToHappinessDecrease = 2; ///< by so much the joy is smaller than the relief
    std::vector<StripClubTypeSettings> StripClubTypeSettingsList;
    std::int32_t DurationStep = 10; ///< minutes of a turn
    FloatRange InterestInc{5, 12}, InterestDec{3, 8};

    /// In minutes.
    static int GetStripDuration(ServiceVariant variant);
    void Check(ContentFaults& faults) const;
};

ENUM(BrothelTimes, Time1, Time3, Time6)

struct BrothelSettings : NightHouseSettings {
    NESTED_ENUM(BrothelTypes, Lowcost, Highcost)
    NESTED_ENUM(BrothelOptions, Classic, Exotic, Extreme)
    struct TimeParameter {
        FIELDS(TimeParameter, BrothelTime, Cost, StressRanges, HappinessRanges, Enjoyment)
        BrothelTimes BrothelTime{};
        float Cost = 0;
        std::vector<FloatRange> StressRanges, HappinessRanges; ///< by the visits that the year has seen
        FloatRange Enjoyment;
    };
    struct BrothelParameters {
        FIELDS(BrothelParameters, BrothelType, TimeParameters)
        BrothelTypes BrothelType{};
        std::vector<TimeParameter> TimeParameters;
    };

    FIELDS_OF(BrothelSettings, NightHouseSettings, BrothelParameter, StdChance, FirstYearStoryChance,
              DefaultStoryChance)
    std::vector<BrothelParameters> BrothelParameter;
    float StdChance = 5, FirstYearStoryChance = 60, DefaultStoryChance = 30;

    /// Those of the better house; nobody is shown to the other.
    std::vector<TimeParameter> OfferedTimes() const;
    void Check(ContentFaults& faults) const;
};

ENUM(PartyType, Drink, Drugs, Hookup, Dance)
ENUM(ResultParty, None, Unsuccessful, Successful, Neutral)

struct HookupChance {
    FIELDS(HookupChance, Range, Chance)
    FloatRange Range; ///< of my looks
    float Chance = 0;
};
/// What a party does to somebody whose parameter lies in a band.
struct ParametersChangingRange {
    FIELDS(ParametersChangingRange, ParameterType, Range, ParameterRange, ResultParty)
    ::ParameterType ParameterType{};
    FloatRange Range;
    std::vector<::ParameterRange> ParameterRange;
    ::ResultParty ResultParty{};
};
struct SkillChangingRange {
    FIELDS(SkillChangingRange, SkillType, Range, ParameterRange, ResultParty)
    ::SkillType SkillType{};
    FloatRange Range;
    std::vector<::ParameterRange> ParameterRange;
    ::ResultParty ResultParty{};
};
struct HookupChanceForPartyType {
    FIELDS(HookupChanceForPartyType, PartyType, HookupChances, ParametersChangingRanges, SkillChangingRanges)
    ::PartyType PartyType{};
    std::vector<HookupChance> HookupChances;
    std::vector<ParametersChangingRange> ParametersChangingRanges;
    std::vector<SkillChangingRange> SkillChangingRanges;
};
struct ActivityPartySettings : Settings::Base {
    FIELDS(ActivityPartySettings, Age, RelationshipRange, RelationshipRangeForHookup, BreakupChance,
           _parametersForPartyTypes, Text)
    std::int32_t Age = 17;                           ///< the oldest who is too young
    FloatRange RelationshipRange{-6, -2};            ///< of a partner who was left at home
    FloatRange RelationshipRangeForHookup{-25, -10}; ///< of one who was taken to the wrong party
    float BreakupChance = 5;
    std::vector<HookupChanceForPartyType> _parametersForPartyTypes;
    LocalizedText Text{"activities/night/Party"};

    void Check(ContentFaults& faults) const;
};
