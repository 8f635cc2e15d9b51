#pragma once

#include "game/adventure/core/Flags.h"
#include "game/adventure/hike/Hike.h"

namespace Adventure {

/// A place that is found once, by exploring, and from then on stands on the map.
class Location {
public:
    /// None for an ordinary hike.
    static const Location* Of(ExploreEncounterType type);
    virtual ~Location() = default;

    virtual void Visit(const Hike& hike) const = 0;
    /// There is nothing more to come for.
    virtual bool IsSpent(const ExploreEncounterSettings&, const Flags&) const { return false; }
};

/// The open island always; a place once a day, until it is spent.
bool IsZoneAvailable(IslandZoneType zone);
void OpenZone(IslandZoneType zone);
void NoteVisit(IslandZoneType zone);
/// The other places always go the same way.
inline bool KnowsLuck(IslandZoneType zone) {
    return zone == IslandZoneType::ExploreIsland || zone == IslandZoneType::Mountain;
}

/// Behind its door is what jams the radio.
class Bunker : public Location {
    void Visit(const Hike& hike) const override;
    bool IsSpent(const ExploreEncounterSettings&, const Flags& flags) const override { return flags.BunkerIsBlownUp; }
};

class Cave : public Location {
    void Visit(const Hike& hike) const override;
    bool IsSpent(const ExploreEncounterSettings& settings, const Flags& flags) const override {
        return flags.CaveVisitsCount >= std::ssize(settings._resultsOrder);
    }
};

class SmallBrokenPlane : public Location {
    void Visit(const Hike& hike) const override;
    bool IsSpent(const ExploreEncounterSettings&, const Flags& flags) const override { return flags.PlaneRadioFound; }
};

class TopOfTheMountain : public Location {
    void Visit(const Hike& hike) const override;
    bool IsSpent(const ExploreEncounterSettings&, const Flags& flags) const override { return flags.RescueSignalSent; }
};

/// The one place that is not come upon: it shows itself to who is looking for it and has seen nearly all else.
class IslandHeart : public Location {
public:
    static bool Opens(const ExploreEncounterSettings& settings);
    static void Open(const ExploreEncounterSettings& settings);
    static void TellOfOpening();

private:
    void Visit(const Hike& hike) const override;
};

} // namespace Adventure
