#include "game/stories/autoactivity/ConfigurationSO.h"

#include <algorithm>

REGISTER_SETTINGS(MiniEventsSettings);

namespace AutoActivity {

REGISTER_TYPE(ConfigurationSOAA10);
REGISTER_TYPE(ConfigurationSOAA15);
REGISTER_TYPE(ConfigurationSOAA34);

float ConfigurationSOAA34::GetBail(float characterMoney) const {
    return std::max(characterMoney / 100 * _bailPercent, static_cast<float>(_bailMinimum));
}

void ConfigurationSetSO::Initialize() {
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

} // namespace AutoActivity
