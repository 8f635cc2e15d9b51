/*
 * Registers settings for generating a world and looks up states and names in them. First names and
 * surnames go through one helper, which lends a race without a list the names of another.
 */
#include "game/model/GenerationSettings.h"

#include "game/core/Choice.h"
#include "game/model/person/settings/SexualitySettings.h"

#include <algorithm>

REGISTER_SETTINGS(LocationSettings);
REGISTER_SETTINGS(NamesSettings);
REGISTER_SETTINGS(WorldGenerationSettings);
REGISTER_SETTINGS(SexualitySettings);
REGISTER_SETTINGS(FertilitySettings);

const State* LocationSettings::Find(const std::string& name) const {
    auto found = std::find_if(_states.begin(), _states.end(), [&](const State& state) { return state.Name == name; });
    // The pointer leads into `_states` itself, so it lasts only while that vector stays unchanged.
    return found == _states.end() ? nullptr : &*found;
}

namespace {
const std::vector<std::string>& Of(const NamesSettings::Names& names, Race race) {
    if (names.empty()) throw std::out_of_range("there are no names");
    auto found = names.find(race);
    // The map is sorted by `Race`, so the fallback is the lowest race value present.
    return found == names.end() ? names.begin()->second : found->second;
}
} // namespace

const std::vector<std::string>& NamesSettings::GetFirstNames(Race race, Genders gender) const {
    if (gender == Genders::any) throw std::invalid_argument("first names are for men and women");
    return Of(gender == Genders::Male ? _maleNamesRaceMap : _femaleNamesRaceMap, race);
}

const std::vector<std::string>& NamesSettings::GetSurnames(Race race) const { return Of(_surnameRaceMap, race); }

std::string NamesSettings::GetRandomFirstName(Genders gender) const {
    // The race is drawn first, so a race with a long list comes up no more often for it.
    return Extensions::GetRandomElement(GetFirstNames(Extensions::GetRandomElement(reflect::ValuesOf<Race>()), gender));
}
