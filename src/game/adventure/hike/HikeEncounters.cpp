/*
 * Plays the encounter of each hike, and opens the heart of the island when its time has come. An
 * exploring mission is played once ExploreIsland has given it an encounter, and one to a known
 * place is played straight from its zone. Both go through Play, which hands a Hike to its Location
 * or, without one, to PlayOrdinary.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/locations/Locations.h"

namespace Adventure {
namespace {

/// Plays what a hike has met, and the places that one walks to.
class HikeEncounters : public ecs::System {
    ecs::Filter<ecs::Inc<HikeMission, ExploreEncounterComponent>, ecs::Exc<EncounterFinished>> _met{this};
    ecs::Filter<ecs::Inc<HikeMission>, ecs::Exc<HikeMissionFinished>> _underWay{this};
    ecs::Filter<ecs::Inc<CampComponent>> _camps{this};
    /// It lives until the frame after its exploration was booked: the one in which the centre may open.
    ecs::Entity _lastMission;

public:
    void Run() override {
        for (ecs::Entity mission : _met) {
            Play(mission, Encounters::All().Find(mission.At<ExploreEncounterComponent>().EncounterType), true);
            // Takes the mission out of _met, so it is played once, and lets ExploreIsland book it.
            mission.Put(EncounterFinished{});
        }
        for (ecs::Entity mission : _underWay) {
            // Remembered before exploring missions are skipped, since the heart may be found on
            // those too.
            _lastMission = mission;
            const IslandZoneType zone = mission.At<HikeMission>().ZoneType;
            if (zone == IslandZoneType::ExploreIsland) continue;
            Play(mission, Encounters::All().Find(zone), false);
            mission.Put(HikeMissionFinished{});
        }
        if (_camps.Empty()) return;
        if (const auto* heart = Encounters::All().Find(ExploreEncounterType::IslandHeart);
            heart && IslandHeart::Opens(*heart)) {
            IslandHeart::Open(*heart);
            // The heart borrows the last mission for its popup queue and luck; with no such
            // mission it opens without being played.
            if (_lastMission) Play(_lastMission, heart, true);
            IslandHeart::TellOfOpening();
        }
    }

private:
    static void Play(ecs::Entity mission, const ExploreEncounterSettings* settings, bool found) {
        const MissionQueue queue(mission.At<HikeMission>().PopupQueueId);
        if (!settings) return queue.Abandon("Can't find Explore Encounter to show!");
        const Hike hike{*settings, queue, mission.At<HikeMission>().LuckBonus, found};
        if (const Location* place = Location::Of(settings->EncounterType))
            place->Visit(hike);
        else
            PlayOrdinary(hike);
    }
};
REGISTER_SYSTEM(HikeEncounters);

} // namespace
} // namespace Adventure
