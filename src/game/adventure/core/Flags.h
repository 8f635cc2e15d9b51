#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/Kinds.h"
#include "game/model/tracker/TrackTypes.h"

#include <optional>
#include <vector>

namespace Adventure {

struct QuestStep {
    FIELDS(QuestStep, QuestTrigger, QuestStatus)
    AdventureQuestTrigger QuestTrigger{};
    Adventure::QuestStatus QuestStatus{};
};

/// One of the three ways home.
struct QuestLine {
    FIELDS(QuestLine, QuestType, QuestSteps, QuestLineCompleted)
    Adventure::QuestType QuestType{};
    std::vector<QuestStep> QuestSteps;
    bool QuestLineCompleted = false; ///< in this run or an earlier one: the medal
};
std::vector<QuestLine> FreshQuestLines();

/// One conversation that was held today.
struct AdventureCommunication {
    FIELDS(AdventureCommunication, NpcCommunicationType, NpcId)
    ::NpcCommunicationType NpcCommunicationType{};
    std::string NpcId;
};

struct CampfireActivitiesStatus {
    FIELDS(CampfireActivitiesStatus, CampfireActivity, IsClosed)
    CampfireActivityType CampfireActivity{};
    bool IsClosed = false; ///< for today
};
std::vector<CampfireActivitiesStatus> OpenCampfireActivities();

/// A value of an enumeration or none, stored by its name. A name that nobody knows is none.
template<class Kind> struct SavedByName : std::optional<Kind> {
    using std::optional<Kind>::optional;
    std::string ToText() const { return this->has_value() ? reflect::NameOf(**this) : ""; }
    static std::optional<SavedByName> FromText(std::string_view text) {
        SavedByName read;
        if (auto known = reflect::ValueOf<Kind>(text)) read.emplace(*known);
        return std::optional<SavedByName>(std::in_place, read);
    }
};

/// What has happened in this run, on an entity of its own. A new field is also named in the list of `RunRecord`.
struct Flags {
    // ---- beyond the beach
    SavedByName<ExploreEncounterType> LastExploreEncounterType;
    SavedByName<TripForSuppliesEncounterType> LastTripForSuppliesEncounterType;
    SavedByName<NightEncounterType> LastNightEncounterType;
    std::int32_t ExploreHikesCount = 0; ///< since the last offer of luck
    std::vector<Tone> MysteriousTravelerUsedResults;
    std::int32_t CaveVisitsCount = 0, PlaneVisitsCount = 0;
    bool LuggageOfYourPlaneFound = false, TrapForBigAnimalsSet = false;
    bool PreyInFishingNetsBroken = false, SurvivorsBelongingsCollected = false;

    // ---- the ways home
    bool IntroCompleted = false;
    std::vector<QuestLine> QuestLines = FreshQuestLines();
    std::vector<EscapeTheIslandType> DiscussedEscapeWays;
    std::int32_t SignalLevel = 0; ///< letters in the sand
    bool FireBuilt = false;
    /// The ship or plane that passes, by its name, until the castaway has said what to do.
    std::string PassingBy;
    bool PlaneRadioFound = false, BunkerDoorIsOpened = false, BunkerIsBlownUp = false, RescueSignalSent = false;
    std::vector<NightEncounterType> ShowedRadioEncounter;

    // ---- today
    std::vector<IslandZoneType> VisitedZones;
    std::vector<AdventureCommunication> AdventureCommunicationsCounter;
    std::vector<CampfireActivitiesStatus> CampfireActivities = OpenCampfireActivities();
    bool CanDiscussEscape = true, GiveOrdersUsed = false;
    bool TripForSuppliesBoosted = false; ///< the day's video for energy was watched
    std::int32_t IterationUpgrades = 0, EnduranceBoosts = 0;
    /// The day is counted, but nobody has eaten yet: the night is still being told.
    bool DayStepOwed = false;

    QuestStatus StatusOf(AdventureQuestTrigger step) const;
    bool IsOpen(AdventureQuestTrigger step) const { return StatusOf(step) == QuestStatus::Opened; }
    bool IsDone(AdventureQuestTrigger step) const { return StatusOf(step) == QuestStatus::Completed; }
    bool HasMedal(QuestType type) const;
    /// Somebody sits by the fire and looks out for ships and planes.
    bool IsWatchKept() const { return FireBuilt && IsDone(AdventureQuestTrigger::SosSign4); }
};

} // namespace Adventure
