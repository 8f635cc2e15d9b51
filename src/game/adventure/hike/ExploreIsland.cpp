/*
 * Picks an encounter for each hike into the open island, and later books what the hike has
 * changed. A mission first gets an ExploreEncounterComponent here; HikeEncounters plays it and
 * adds EncounterFinished; then this system books it and adds HikeMissionFinished, on which
 * HikeOnIslandActivity clears the mission away. The components are the only link between the
 * three, and the Exc filters keep a mission from going through the same step twice.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/hike/locations/Locations.h"

namespace Adventure {
namespace {

/// Chooses what a hike into the open island meets, and books it one frame after it was played.
class ExploreIsland : public ecs::System {
    ecs::Filter<ecs::Inc<HikeMission>, ecs::Exc<ExploreEncounterComponent>> _setOut{this};
    ecs::Filter<ecs::Inc<ExploreEncounterComponent, EncounterFinished>, ecs::Exc<HikeMissionFinished>> _played{this};

public:
    void Run() override {
        for (ecs::Entity mission : _setOut)
            if (mission.At<HikeMission>().ZoneType == IslandZoneType::ExploreIsland) GoExplore(mission);
        for (ecs::Entity mission : _played) {
            FinishMission(mission.At<ExploreEncounterComponent>().EncounterType);
            mission.Put(HikeMissionFinished{});
        }
    }

private:
    static void GoExplore(ecs::Entity mission) {
        const bool lucky = mission.At<HikeMission>().LuckBonus;
        // A lucky hike also asks KnowsLuck of the zone that the encounter would open; an encounter
        // that opens none is judged as ExploreIsland.
        const auto* met = AnyThat(Encounters::All().Hikes, [lucky](const ExploreEncounterSettings& settings) {
            return CanBeMet(settings) &&
                   (!lucky || KnowsLuck(settings._zoneToOpen.value_or(IslandZoneType::ExploreIsland)));
        });
        if (met) {
            mission.Put(ExploreEncounterComponent{met->EncounterType});
            return;
        }
        // The queue is found by an id in the mission, so it is abandoned before the mission is
        // destroyed.
        MissionQueue(mission.At<HikeMission>().PopupQueueId).Abandon("Can't find Explore Encounter to show!");
        mission.Destroy();
    }

    static bool CanBeMet(const ExploreEncounterSettings& settings) {
        if (!settings._islandExplorationThreshold.Contains(Island().ValueOf(CampParameterType::IslandExplored).Value()))
            return false;
        if (const auto& last = Island().LiveFlags().LastExploreEncounterType; last && *last == settings.EncounterType)
            return false;
        if (settings.EncounterType == ExploreEncounterType::IslandHeart) return false; // its quest line opens it
        // An encounter that opens a zone can be met only while the camp does not know that zone.
        if (settings._zoneToOpen) return !Island().Camp().Knows(*settings._zoneToOpen);
        return settings.EncounterType != ExploreEncounterType::MysteriousTraveler || !UntoldOf(settings).empty();
    }

    static void FinishMission(ExploreEncounterType type) {
        if (type == ExploreEncounterType::IslandHeart) return;
        const auto& tuning = HikeOnIslandSettings::Get();
        Island().ValueOf(CampParameterType::IslandExplored).Inc(tuning._islandExploration);
        if (const auto* settings = Encounters::All().Find(type); settings && settings->_zoneToOpen) {
            OpenZone(*settings->_zoneToOpen);
            NoteVisit(*settings->_zoneToOpen);
        }
        Flags& flags = Island().LiveFlags();
        flags.LastExploreEncounterType = type;
        // The remainder is taken before the step up, so with _hikesToLuckOffer at 3 the count goes
        // 1, 2, 3, 1. At 3 the next hike may be offered luck, and booking that hike gives 3 % 3 +
        // 1 = 1. Zero is kept out of the division.
        if (tuning._hikesToLuckOffer != 0) flags.ExploreHikesCount %= tuning._hikesToLuckOffer;
        ++flags.ExploreHikesCount;
    }
};
REGISTER_SYSTEM(ExploreIsland);

} // namespace
} // namespace Adventure
