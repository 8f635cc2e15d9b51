/*
 * Checks the tables of the night houses against what the activities expect of them, and answers a
 * few questions from those tables. The checks report to ContentFaults such things as a kind
 * without a row, bands that leave a gap or ages that aren't adult. Club and bar lean on this,
 * since they fall back to a default event or change nothing where a row is absent.
 */
#include "game/activities/night/NightSettings.h"

#include "game/activities/common/Tables.h"
#include "game/health/diseases/Diseases.h"

REGISTER_SETTINGS(NightClubSettings);
REGISTER_CONTENT_CHECK(NightClubSettings);
REGISTER_SETTINGS(NightBarSettings);
REGISTER_CONTENT_CHECK(NightBarSettings);
REGISTER_SETTINGS(StripClubSettings);
REGISTER_CONTENT_CHECK(StripClubSettings);
REGISTER_SETTINGS(BrothelSettings);
REGISTER_CONTENT_CHECK(BrothelSettings);
REGISTER_SETTINGS(ActivityPartySettings);
REGISTER_CONTENT_CHECK(ActivityPartySettings);

namespace {

// Without such a disease, a hit in RiskStd would change nothing. The answer comes from
// DiseasesSettings, so a change there can fail the check of a house.
void RequireAnStd(ContentFaults& faults, const std::string& field) {
    faults.Require(!DiseasesSettings::Get().KindsOf(DiseaseSettings::DiseasesType::STD).empty(), field,
                   "no disease is an STD");
}

// The upper end of 100 is the cap that AgeOfStranger puts on its draw.
void RequireAdultStrangers(ContentFaults& faults, const VenueSettings& venue) {
    Tables::RequireAdultAges(faults, "MinHookUpNpcAge", {Range(venue.MinHookUpNpcAge, 100)});
}

} // namespace

void NightClubSettings::Check(ContentFaults& faults) const {
    RequireAdultStrangers(faults, *this);
    RequireAnStd(faults, "StdChance");
    Tables::RequireCover(faults, "EventChances", EventChances, &EventChance::Chance);
    Tables::RequireEach(faults, "EffectsForTimes", EffectsForTimes, &EffectsForTime::ClubTime);
    Tables::RequireEach(faults, "EventResults", EventResults, &EventResult::EventType);
    // Each row is held to this, even one whose ChangeParameters is off.
    for (const EventResult& row : EventResults)
        Tables::RequireCover(faults, "RangeChangeParameters", row.RangeChangeParameters, &ChangeInRange::RequeredRange);
}

// Each call rolls anew, so a visit should ask once and keep the answer.
NightBarResult NightBarSettings::GetBarResult() const {
    const auto* row = Tables::Holding(_nightBarEventChances, &NightBarEventChance::ResultRange, RollPercent());
    return row ? row->NightBarResult : NightBarResult::Story;
}

void NightBarSettings::Check(ContentFaults& faults) const {
    RequireAdultStrangers(faults, *this);
    RequireAnStd(faults, "StdChance");
    Tables::RequireCover(faults, "_nightBarEventChances", _nightBarEventChances, &NightBarEventChance::ResultRange);
    faults.Require(!AlcoholSettingsList.empty(), "AlcoholSettingsList", "nothing to drink");
}

// A value outside the three gives 0 minutes.
int StripClubSettings::GetStripDuration(ServiceVariant variant) {
    using enum ServiceVariant;
    return variant == Minutes10 ? 10 : variant == Minutes30 ? 30 : variant == Hour ? 60 : 0;
}

void StripClubSettings::Check(ContentFaults& faults) const {
    faults.Require(DurationStep > 0, "DurationStep", "a dance would never end");
    faults.Require(!StripClubTypeSettingsList.empty(), "StripClubTypeSettingsList", "no club");
    for (const StripClubTypeSettings& club : StripClubTypeSettingsList) {
        Tables::RequireAdultAges(faults, "AgeRange", {club.AgeRange});
        faults.Require(!club.StripServiceSettings.empty(), "StripServiceSettings", "no dance");
        // The ranges go by the visits of the year, which ties the length of each list to
        // MaxPerYear.
        for (const StripServiceSetting& service : club.StripServiceSettings)
            Tables::RequireOneForEachVisit(faults, "DanceStressRange", service.DanceStressRange, MaxPerYear);
    }
}

// Gives a copy, and an empty one where Highcost has no row. A Lowcost row is passed over, here and
// in Check.
std::vector<BrothelSettings::TimeParameter> BrothelSettings::OfferedTimes() const {
    const auto* house = Tables::Find(BrothelParameter, &BrothelParameters::BrothelType, BrothelTypes::Highcost);
    return house ? house->TimeParameters : std::vector<TimeParameter>();
}

void BrothelSettings::Check(ContentFaults& faults) const {
    RequireAnStd(faults, "StdChance");
    faults.Require(!OfferedTimes().empty(), "BrothelParameter", "no times for Highcost");
    for (const TimeParameter& time : OfferedTimes()) {
        Tables::RequireOneForEachVisit(faults, "StressRanges", time.StressRanges, MaxPerYear);
        Tables::RequireOneForEachVisit(faults, "HappinessRanges", time.HappinessRanges, MaxPerYear);
    }
}

void ActivityPartySettings::Check(ContentFaults& faults) const {
    Tables::RequireEach(faults, "_parametersForPartyTypes", _parametersForPartyTypes,
                        &HookupChanceForPartyType::PartyType);
    for (const HookupChanceForPartyType& party : _parametersForPartyTypes) {
        Tables::RequireCover(faults, "HookupChances", party.HookupChances, &HookupChance::Range);
        // Every party needs a result, from the one list or from the other.
        auto bySkill = party.SkillChangingRanges;
        auto byParameter = party.ParametersChangingRanges;
        // Generic, because the two lists hold different row types. A band with None tells no
        // result, so it can't count towards the cover.
        auto isSilent = [](const auto& band) { return band.ResultParty == ResultParty::None; };
        // Only the copies shrink; the settings keep their silent bands.
        std::erase_if(bySkill, isSilent);
        std::erase_if(byParameter, isSilent);
        // A single parameter band with a result makes that list the one that must cover
        // everything. If it holds just a Neutral band for 0 to 50, bands by skill don't fill the
        // rest, and more parameter bands are needed.
        if (byParameter.empty())
            Tables::RequireCover(faults, "SkillChangingRanges", bySkill, &SkillChangingRange::Range);
        else
            Tables::RequireCover(faults, "ParametersChangingRanges", byParameter, &ParametersChangingRange::Range);
    }
}
