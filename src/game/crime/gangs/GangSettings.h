/*
 * Holds the tunable data of gangs: a configuration row for a single gang, a row for a single rank,
 * the settings common to both kinds, and the settings for generating gangs from pools. Ordinary
 * and moto gangs keep their own tables, and the lookups take a GangType to choose between them, so
 * callers need not branch. Lookups that can miss hand back a pointer, which has to be tested
 * before use.
 */
#pragma once

#include "game/core/SettingsProvider.h"
#include "game/crime/gangs/GangRanks.h"
#include "game/crime/gangs/GangRequirements.h"

class ContentFaults;

// These only label a gang; what players read is the text of its id.
ENUM(OrdinaryGangType, Plague = 1, Grease, Thinkers, Enlightened, Cleaners, Dragons, Hunters, Desperados,
     StreetFighters, Punishers = 11, RainbowSnakes, RedCaps, Leprechauns, Crusaders)
ENUM(MotoGangType, Tatars, Rascal, FireHawks, HeavenDemons, Renegades, Gunsmiths, Heretic, Ladinos, HellOnWheels,
     GypsyJoker, Wayfarers, ApostlesOfNoise, Sorcerers)

struct GangConfiguration {
    FIELDS(GangConfiguration, Id, Icon, Accent, StartAuthority, StartNotoriety, Requirements)
    virtual ~GangConfiguration() = default;
    std::string Id;
    ui::Sprite Icon;
    ui::ColorName Accent = "coral";
    FloatRange StartAuthority, StartNotoriety;
    GangRequirements::Door Requirements;

    // The one thing here that depends on the label enum, so code holding a GangConfiguration
    // pointer can name a gang without knowing its kind.
    virtual std::string Label() const = 0;
};

template<class Labels> struct GangConfigurationOf : GangConfiguration {
    FIELDS_OF(GangConfigurationOf, GangConfiguration, GangType)
    Labels GangType{};
    // The zero that GangType starts with is no named OrdinaryGangType, whose list begins at 1, but
    // it is Tatars in MotoGangType.
    std::string Label() const override { return reflect::NameOf(GangType); }
};
using OrdinaryGangConfiguration = GangConfigurationOf<OrdinaryGangType>;
using MotoGangConfiguration = GangConfigurationOf<MotoGangType>;

struct GangRankSettings {
    FIELDS(GangRankSettings, StandingRange, IncomeCoef)
    FloatRange StandingRange;
    float IncomeCoef = 0;
};

// Income and the two per-year ranges are not split by kind, while standing, police connections,
// ranks and configurations are held once for each kind.
struct GangsCommonSettings : Settings::Base {
    FIELDS(GangsCommonSettings, IncomeBaseRange, NotorietyChangingPerYearRange, AuthorityChangingPerYearRange,
           OrdinaryGangStandingRange, OrdinaryGangPoliceConnectionsRange, MotoGangStandingForSkills,
           MotoGangStandingRange, MotoGangPoliceConnectionsRange, HandleImagesList, OrdinaryGangRanksSettings,
           MotoGangRanksSettings, _ordinaryGangsConfigurations, _motoGangsConfigurations)
    FloatRange IncomeBaseRange, NotorietyChangingPerYearRange, AuthorityChangingPerYearRange;
    FloatRange OrdinaryGangStandingRange, OrdinaryGangPoliceConnectionsRange;
    float MotoGangStandingForSkills = 0;
    FloatRange MotoGangStandingRange, MotoGangPoliceConnectionsRange;
    std::vector<ui::Sprite> HandleImagesList; ///< by rank; empty for a plain point
    OrdinaryRanks<GangRankSettings> OrdinaryGangRanksSettings;
    MotoRanks<GangRankSettings> MotoGangRanksSettings;
    // The two lists have different element types and cannot be merged; FindConfiguration hides
    // that by returning their common base.
    std::vector<OrdinaryGangConfiguration> _ordinaryGangsConfigurations;
    std::vector<MotoGangConfiguration> _motoGangsConfigurations;

    static const GangsCommonSettings& Get() { return SettingsProvider::Get<GangsCommonSettings>(); }
    /// Both give none where the content lacks it.
    const GangConfiguration* FindConfiguration(GangType kind, const std::string& gangId) const;
    const GangRankSettings* RankRow(GangType kind, int rank) const {
        return RowOfRank(kind, rank, OrdinaryGangRanksSettings, MotoGangRanksSettings);
    }
    // Tests for MotoGang alone, so any other kind gets the ordinary range. The reference points
    // into this settings object and lives no longer than it does.
    const FloatRange& PoliceConnectionsRange(GangType kind) const {
        return kind == GangType::MotoGang ? MotoGangPoliceConnectionsRange : OrdinaryGangPoliceConnectionsRange;
    }
    void Check(ContentFaults& faults) const;
};

struct GangsFromPoolGenerationSettings {
    FIELDS(GangsFromPoolGenerationSettings, GenerationCount, Gangs)
    std::int32_t GenerationCount = 0;
    std::vector<std::string> Gangs; ///< their ids
};

/// Which gangs of one kind a town gets, and who sits in them.
struct GangsGenerationSettings : Settings::Base {
    struct MembersOfRankCount {
        FIELDS(MembersOfRankCount, Rank, Count)
        std::int32_t Rank = 0, Count = 0;
    };
    struct GangConsistence {
        FIELDS(GangConsistence, MembersTargetCount, RequiredMembersOfRankCount)
        Range MembersTargetCount;
        /// Exactly so many. All other ranks fill what is left.
        std::vector<MembersOfRankCount> RequiredMembersOfRankCount;
    };
    FIELDS(GangsGenerationSettings, PoolsForGeneration, GangMembersConsistence, GangMembersAgeRange)
    std::vector<GangsFromPoolGenerationSettings> PoolsForGeneration;
    GangConsistence GangMembersConsistence;
    FloatRange GangMembersAgeRange;

    // Returns the common base, so a caller handles both kinds with the same code.
    static const GangsGenerationSettings& Of(GangType kind);
    int GangsCount() const;

protected:
    // Protected, so it is there for derived settings to call. They must pass the kind, because
    // this base stores none.
    void CheckPools(ContentFaults& faults, GangType kind) const;
};
