/*
 * Looks up gang settings by kind and checks the content for gaps. Both kinds of gang share one
 * layout for generation, with a separate settings type for each so that they can be loaded apart;
 * Of picks between them. The checks report through ContentFaults and carry on, so one run can list
 * many faults.
 */
#include "game/crime/gangs/GangSettings.h"

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"

// Adds no fields; the type exists to tell the kinds apart and to pass the right one to the check.
struct OrdinaryGangsGenerationSettings : GangsGenerationSettings {
    void Check(ContentFaults& faults) const { CheckPools(faults, GangType::OrdinaryGang); }
};
struct MotoGangsGenerationSettings : GangsGenerationSettings {
    void Check(ContentFaults& faults) const { CheckPools(faults, GangType::MotoGang); }
};

REGISTER_SETTINGS(GangsCommonSettings);
REGISTER_SETTINGS(OrdinaryGangsGenerationSettings);
REGISTER_SETTINGS(MotoGangsGenerationSettings);
REGISTER_CONTENT_CHECK(GangsCommonSettings);
REGISTER_CONTENT_CHECK(OrdinaryGangsGenerationSettings);
REGISTER_CONTENT_CHECK(MotoGangsGenerationSettings);

// Null if this kind has no gang with the id, even when the other kind does. The pointer leads into
// the settings' own list and is good only as long as that list stays unchanged.
const GangConfiguration* GangsCommonSettings::FindConfiguration(GangType kind, const std::string& gangId) const {
    auto find = [&](const auto& gangs) -> const GangConfiguration* {
        for (const GangConfiguration& gang : gangs)
            if (gang.Id == gangId) return &gang;
        return nullptr;
    };
    return kind == GangType::MotoGang ? find(_motoGangsConfigurations) : find(_ordinaryGangsConfigurations);
}

void GangsCommonSettings::Check(ContentFaults& faults) const {
    auto checkRanks = [&](GangType kind, const char* field) {
        for (int rank = 0; rank <= TopGangRank; ++rank) {
            // The ranges are compared only if both rows exist, so a missing row is reported once,
            // as missing. With rank 1 ending at 20, rank 2 has to begin at exactly 20, or some
            // standing would belong to no rank or to two.
            const GangRankSettings *row = RankRow(kind, rank), *below = RankRow(kind, rank - 1);
            const std::string name = "rank " + std::to_string(rank);
            faults.Require(row != nullptr, field, name + " has no row");
            if (row && below)
                faults.Require(row->StandingRange.Min == below->StandingRange.Max, field,
                               name + " does not begin where the one below it ends");
        }
    };
    checkRanks(GangType::OrdinaryGang, "OrdinaryGangRanksSettings");
    checkRanks(GangType::MotoGang, "MotoGangRanksSettings");

    // Each gang needs three texts: its name under the id, its line under the id with "/about", and
    // a refusal under its label. One missing text is enough for the fault, which does not say
    // which.
    auto checkWords = [&](const auto& gangs, const char* field) {
        for (const GangConfiguration& gang : gangs)
            faults.Require(
                LocalizationProvider::Has({}, gang.Id) && LocalizationProvider::Has({}, gang.Id + "/about") &&
                    LocalizationProvider::Has({"crime/gangs/JoinTheGang"}, "join_declined_pp_" + gang.Label()),
                field, gang.Id + " lacks its name, its line in the list or its refusal");
    };
    checkWords(_ordinaryGangsConfigurations, "_ordinaryGangsConfigurations");
    checkWords(_motoGangsConfigurations, "_motoGangsConfigurations");
}

const GangsGenerationSettings& GangsGenerationSettings::Of(GangType kind) {
    if (kind == GangType::MotoGang) return SettingsProvider::Get<MotoGangsGenerationSettings>();
    return SettingsProvider::Get<OrdinaryGangsGenerationSettings>();
}

// Adds up what the pools are to give, not what they list: pools giving 2 and 3 make 5, however
// many gangs they name.
int GangsGenerationSettings::GangsCount() const {
    int count = 0;
    for (const auto& pool : PoolsForGeneration) count += pool.GenerationCount;
    return count;
}

void GangsGenerationSettings::CheckPools(ContentFaults& faults, GangType kind) const {
    // Shared by all pools, so an id that stands in two different pools is reported as well as one
    // repeated within a pool.
    std::set<std::string> seen;
    for (const auto& pool : PoolsForGeneration) {
        // A pool that gives as many as it lists passes; giving 3 out of 2 does not.
        faults.Require(pool.GenerationCount <= std::ssize(pool.Gangs), "PoolsForGeneration",
                       "a pool has fewer gangs than it is to give");
        for (const std::string& id : pool.Gangs) {
            faults.Require(GangsCommonSettings::Get().FindConfiguration(kind, id) != nullptr, "PoolsForGeneration",
                           id + " is no gang of this kind");
            // insert tells in second whether the id was new.
            faults.Require(seen.insert(id).second, "PoolsForGeneration", id + " is listed twice");
        }
    }
    // Checking the lower end is enough, since the upper one lies above it in a well-formed range.
    faults.Require(GangMembersAgeRange.Min >= AdultAge, "GangMembersAgeRange", "members are adults");
}
