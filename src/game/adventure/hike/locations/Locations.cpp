/*
 * Finds the object that plays a place and decides which zones can be entered. IsZoneAvailable goes
 * from zone to settings to place, then asks the visited list and the place itself.
 */
#include "game/adventure/hike/locations/Locations.h"

#include "game/adventure/core/AdventureModel.h"

namespace Adventure {

namespace {
// One object for each kind of place, made on first use and kept until the program ends, so callers
// never own the pointer.
template<class Place> const Location* The() {
    static const Place place;
    return &place;
}
bool WasVisited(IslandZoneType zone) { return std::ranges::count(Island().LiveFlags().VisitedZones, zone) > 0; }
} // namespace

const Location* Location::Of(ExploreEncounterType type) {
    switch (type) {
    case ExploreEncounterType::Bunker:
        return The<Bunker>();
    case ExploreEncounterType::Cave:
        return The<Cave>();
    case ExploreEncounterType::SmallBrokenPlane:
        return The<SmallBrokenPlane>();
    case ExploreEncounterType::TopOfTheMountain:
        return The<TopOfTheMountain>();
    case ExploreEncounterType::IslandHeart:
        return The<IslandHeart>();
    default:
        return nullptr;
    }
}

bool IsZoneAvailable(IslandZoneType zone) {
    if (zone == IslandZoneType::ExploreIsland) return true;
    const ExploreEncounterSettings* settings = Encounters::All().Find(zone);
    const Location* place = settings ? Location::Of(settings->EncounterType) : nullptr;
    // The order matters: a place implies settings, so they are not read when null.
    return place && !WasVisited(zone) && !place->IsSpent(*settings, Island().LiveFlags());
}

void OpenZone(IslandZoneType zone) {
    if (!Island().Camp().Knows(zone)) Island().Camp().AvailableZones.push_back(zone);
}

void NoteVisit(IslandZoneType zone) {
    // Guarded so that a repeated visit adds no second entry.
    if (!WasVisited(zone)) Island().LiveFlags().VisitedZones.push_back(zone);
}

} // namespace Adventure
