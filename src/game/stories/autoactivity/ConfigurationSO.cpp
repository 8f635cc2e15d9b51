/*
 * Checks the written settings of the popup steps and looks them up by name. Checking starts at the
 * set, which tests that the expected ids stand once and then calls the virtual Check of its
 * entries; the overrides run the base checks first and add their own. Lookup goes through a map
 * that Initialize builds from the loaded list, so GetByName throws until Initialize has run.
 */
#include "game/stories/autoactivity/ConfigurationSO.h"

#include "game/core/ContentCheck.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/stories/interactivity/Configuration.h"

#include <algorithm>

REGISTER_SETTINGS(MiniEventsSettings);
REGISTER_CONTENT_CHECK(MiniEventsSettings);

namespace AutoActivity {

REGISTER_TYPE(ConfigurationSOAA10);
REGISTER_TYPE(ConfigurationSOAA15);
REGISTER_TYPE(ConfigurationSOAA34);

void ConfigurationSO::Check(ContentFaults& faults) const {
    for (const char* key : {"header", "start_popup/content", "start_popup/choice_title"})
        faults.Require(LocalizationProvider::Has(_localizedText, key), Name, _localizedText.File + " lacks " + key);
    faults.Require(!_startPopup.Icon().empty(), Name, "has no picture");
    for (const PositionRef& position : _positionConfigurations)
        faults.Require(SettingsProvider::Get<PositionsSettings>().Find(position.Name) != nullptr, Name,
                       "no position is called " + position.Name);
}

int ConfigurationSOAA10::PoolOf(const std::string& positionId) const {
    int number = 0;
    // The number goes up before a pool is searched, so a position found first in the third pool
    // gives 3. That leaves 0 free to mean none, and Check can pass the result on as a truth value.
    for (const auto* pool : {&_configurationPool1, &_configurationPool2, &_configurationPool3, &_configurationPool4})
        if (++number; std::ranges::count(*pool, positionId, &PositionRef::Name)) return number;
    return 0;
}

void ConfigurationSOAA10::Check(ContentFaults& faults) const {
    ConfigurationSO::Check(faults);
    for (const PositionConfigurationsChain& career : SettingsProvider::Get<PositionsSettings>()._positionChains)
        faults.Require(PoolOf(career.Positions.front().Name), Name, career.Positions.front().Name + " is in no pool");
    for (const char* key : {"reason1", "reason2", "reason3", "reason4"})
        faults.Require(LocalizationProvider::Has(_localizedText, key), Name, _localizedText.File + " lacks " + key);
}

void ConfigurationSOAA34::Check(ContentFaults& faults) const {
    ConfigurationSO::Check(faults);
    faults.Require(_winChanceDivideNumber > 0, Name, "_winChanceDivideNumber must be above 0");
}

float ConfigurationSOAA34::GetBail(float characterMoney) const {
    // With a percent of 10 and a minimum of 200, money of 5000 gives a bail of 500, while money of
    // 1000 gives 100 and is raised to 200.
    return std::max(characterMoney / 100 * _bailPercent, static_cast<float>(_bailMinimum));
}

void ConfigurationSetSO::Initialize() {
    // Cleared first, so that a second run does not take the entries of the first for duplicates.
    _configurationDict.clear();
    for (const auto& asset : _configurations)
        if (!_configurationDict.emplace(asset->Name, asset).second)
            throw std::invalid_argument("MiniEvents.json has two entries called " + asset->Name);
}

const ConfigurationSO& ConfigurationSetSO::GetByName(const std::string& id) const {
    auto found = _configurationDict.find(id);
    if (found == _configurationDict.end()) throw std::out_of_range("MiniEvents.json has no entry called " + id);
    return *found->second;
}

void ConfigurationSetSO::Check(ContentFaults& faults) const {
    // Counts in the list and not in the map, so a doubled id (2) fails here just as a missing one
    // (0) does.
    for (const std::string& id : TriggeredInteractivity::ConfigurationSet::MiniEventIds())
        faults.Require(std::ranges::count(_configurations, id, &ConfigurationSO::Name) == 1, id, "must stand once");
    for (const auto& asset : _configurations) asset->Check(faults);
}

} // namespace AutoActivity
