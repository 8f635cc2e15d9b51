/*
 * Fills the three lists of encounters from their content files when the object is built. Each file
 * has to pass three steps: its name must be a value of the enumeration, its JSON must be readable,
 * and its settings must pass their check. A failure at any of them is noted in `Faults` and keeps
 * that encounter out, while the other files are still read. The finders return pointers into the
 * lists, so adding to a list later could leave such pointers dangling.
 */
#include "game/adventure/encounter/Encounters.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "game/adventure/core/rules/Rolls.h"

namespace Adventure {

namespace {
void RequireResults(ContentFaults& faults, const std::string& field, const Results& results) {
    RequireEveryRoll(faults, field, results, &ResultToChanceDependency::Chance);
}
} // namespace

void ExploreEncounterSettings::Check(ContentFaults& faults) const {
    using enum ExploreEncounterType;
    RequireResults(faults, "_results", _results);
    if (EncounterType == Cave || EncounterType == SmallBrokenPlane)
        faults.Require(!_resultsOrder.empty(), "_resultsOrder", "is empty");
    // Each tone in the visiting order needs a result of that tone, or a visit would have nothing
    // to show for it.
    for (Tone tone : _resultsOrder)
        faults.Require(std::ranges::count(_results, tone, &ResultToChanceDependency::Tone) > 0, "_resultsOrder",
                       "no result is " + reflect::NameOf(tone));
}

// Conditions that name no profession are passed over; once one is found, later ones do not count.
std::optional<NpcProfessionType> TripForSuppliesOption::Profession() const {
    for (const OptionCondition& condition : _conditions)
        if (condition.Profession) return condition.Profession;
    return {};
}

std::optional<ItemType> TripForSuppliesOption::Item() const {
    for (const OptionCondition& condition : _conditions)
        if (condition.Item) return condition.Item;
    return {};
}

// The index goes into the field name, so a fault points to its option. An empty list of options
// fails the last requirement too.
void TripForSuppliesEncounterSettings::Check(ContentFaults& faults) const {
    for (std::size_t i = 0; i < _options.size(); ++i)
        RequireResults(faults, "_options[" + std::to_string(i) + "]._results", _options[i]._results);
    // A choice cannot be closed.
    faults.Require(std::ranges::any_of(_options, [](const auto& option) { return option._conditions.empty(); }),
                   "_options", "none is without conditions");
}

void NightEncounterSettings::Check(ContentFaults& faults) const { RequireResults(faults, "_results", _results); }

Encounters::Encounters() {
    // Both folders feed one list, so places are found by type or by zone among the hikes.
    Read(Hikes, {"hikes", "places"});
    Read(Trips, {"trips"});
    Read(Nights, {"nights"});
    for (const std::string& fault : Faults) engine::LogError(fault);
}

template<class Settings> void Encounters::Read(std::vector<Settings>& all, std::initializer_list<const char*> folders) {
    using Kind = decltype(Settings::EncounterType);
    const auto& content = engine::Single<engine::Content>();
    for (const char* folder : folders)
        for (const std::string& path : content.List(std::string("adventure/encounters/") + folder)) {
            // A path ending in `nights/RadioBandits.json` gives the name `RadioBandits`, and
            // `file` keeps the folders without the extension, because the texts are looked up by
            // it.
            const std::string file = path.substr(0, path.rfind('.')), name = file.substr(file.rfind('/') + 1);
            const std::optional<Kind> type = reflect::ValueOf<Kind>(name);
            if (!type) {
                Faults.push_back(path + ": no encounter has this name");
                continue;
            }
            Settings settings;
            // Type and text are not among the reflected fields, so they come from the path and not
            // from the JSON.
            settings.EncounterType = *type;
            settings.Text = TextResource(file);
            try {
                json::Read(content.Read(path), settings, json::Form::Authored, path);
            } catch (const json::Error& error) {
                Faults.emplace_back(error.what());
                continue;
            }
            // Checked only after a complete read, and a single fault is enough to drop the
            // encounter.
            const std::vector<std::string> faults = ContentFaults::Of(settings, file);
            Faults.insert(Faults.end(), faults.begin(), faults.end());
            if (faults.empty()) all.push_back(std::move(settings));
        }
}

ExploreEncounterSettings* Encounters::Find(IslandZoneType zone) {
    // Hikes that open no zone hold an empty optional, which never equals the filled one searched
    // for.
    auto found = std::ranges::find(Hikes, std::optional(zone), &ExploreEncounterSettings::_zoneToOpen);
    return found == Hikes.end() ? nullptr : &*found;
}

} // namespace Adventure
