#pragma once

#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/rules/Bonuses.h"
#include "game/core/ContentCheck.h"

#include <algorithm>

namespace Adventure {

using Results = std::vector<ResultToChanceDependency>;

/// An encounter is a value of its enumeration and two files of that name: its numbers below
/// `content/adventure/encounters/`, and its words at the same place among the texts.
template<class Kind> struct EncounterSettings {
    Kind EncounterType{};
    TextResource Text;
};

/// A hike, or one of the five places.
struct ExploreEncounterSettings : EncounterSettings<ExploreEncounterType> {
    FIELDS(ExploreEncounterSettings, _picture, _islandExplorationThreshold, _results, _zoneToOpen, _resultsOrder,
           _chanceNoOpenDoor, _pictureInside, _mindRequirementForQuiz, _numericDelta, _islandExploredValue)
    std::string _picture;
    /// It can be met while this much of the island is explored.
    FloatRange _islandExplorationThreshold;
    /// Only the width of their ranges counts.
    Results _results;

    // ---- of places
    std::optional<IslandZoneType> _zoneToOpen;
    std::vector<Tone> _resultsOrder;       ///< cave and plane: visit by visit
    std::int32_t _chanceNoOpenDoor = 0;    ///< bunker: it stays shut up to this roll of 0 to 99
    std::string _pictureInside;            ///< bunker: behind the door
    float _mindRequirementForQuiz = 0;     ///< heart: it asks who has no more will than this
    std::int32_t _numericDelta = 10;       ///< heart: how far wrong answers lie from the right one
    std::int32_t _islandExploredValue = 0; ///< heart: it opens above this

    void Check(ContentFaults& faults) const;
};

struct OptionCondition {
    FIELDS(OptionCondition, Profession, Item, PaidOption)
    std::optional<NpcProfessionType> Profession;
    std::optional<ItemType> Item;
    /// For gems or a video; then every result is equally likely.
    bool PaidOption = false;
};

struct TripForSuppliesOption {
    FIELDS(TripForSuppliesOption, _conditions, _results)
    std::vector<OptionCondition> _conditions;
    Results _results;

    bool IsPaid() const { return std::ranges::any_of(_conditions, &OptionCondition::PaidOption); }
    /// The first that a condition asks for.
    std::optional<NpcProfessionType> Profession() const;
    std::optional<ItemType> Item() const;
};

struct TripForSuppliesEncounterSettings : EncounterSettings<TripForSuppliesEncounterType> {
    FIELDS(TripForSuppliesEncounterSettings, _picture, _options, _mindOptionValue)
    std::string _picture;
    std::vector<TripForSuppliesOption> _options;
    float _mindOptionValue = 20; ///< the big tracks: below this will, one breaks down

    bool HasPaidOptions() const { return std::ranges::any_of(_options, &TripForSuppliesOption::IsPaid); }
    void Check(ContentFaults& faults) const;
};

struct NightEncounterSettings : EncounterSettings<NightEncounterType> {
    FIELDS(NightEncounterSettings, _encounterTone, _actors, _results)
    /// Chooses the sky, whatever the result.
    Tone _encounterTone{};
    std::string _actors;
    Results _results;

    /// One of the last nights, after the call for help.
    bool IsRadio() const { return EncounterType >= NightEncounterType::RadioBandits; }
    void Check(ContentFaults& faults) const;
};

/// All encounters, read at their first use. One whose file cannot be read is reported and never met.
class Encounters {
public:
    static Encounters& All() { return engine::Single<Encounters>(); }
    Encounters();

    std::vector<ExploreEncounterSettings> Hikes;
    std::vector<TripForSuppliesEncounterSettings> Trips;
    std::vector<NightEncounterSettings> Nights;
    /// What is wrong with the files, each with its file and field.
    std::vector<std::string> Faults;

    // None where there is no such one.
    ExploreEncounterSettings* Find(ExploreEncounterType type) { return FindIn(Hikes, type); }
    TripForSuppliesEncounterSettings* Find(TripForSuppliesEncounterType type) { return FindIn(Trips, type); }
    NightEncounterSettings* Find(NightEncounterType type) { return FindIn(Nights, type); }
    ExploreEncounterSettings* Find(IslandZoneType zone);

private:
    template<class Settings, class Kind> static Settings* FindIn(std::vector<Settings>& all, Kind type) {
        auto found = std::ranges::find(all, type, &Settings::EncounterType);
        return found == all.end() ? nullptr : &*found;
    }
    template<class Settings> void Read(std::vector<Settings>& all, std::initializer_list<const char*> folders);
};

} // namespace Adventure
