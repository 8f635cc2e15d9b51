#pragma once

#include "game/model/parameters/Parameters.h"

#include <memory>
#include <vector>

struct ParameterAndValue {
    FIELDS(ParameterAndValue, ChangeableParameter, Value)
    ParameterType ChangeableParameter = ParameterType::Looks;
    float Value = 0;
};

/// Changes parameters of its owner anew each year, for a number of years.
struct ParameterModifier {
    FIELDS(ParameterModifier, Duration, ParameterAndValueList, ModifierId, _currentProgress)
    std::int32_t Duration = 0;
    std::vector<ParameterAndValue> ParameterAndValueList;
    std::string ModifierId; ///< chosen by the feature that added it, to find it again
    std::int32_t _currentProgress = 0;

    void SetCurrentProgress(int years) { _currentProgress = years; }
};

namespace Components {

/// On the owner's entity, beside ParametersComponent.
struct ParameterModifierComponent {
    std::vector<std::shared_ptr<ParameterModifier>> ParameterModifiers;

    void Add(std::shared_ptr<ParameterModifier> modifier) { ParameterModifiers.push_back(std::move(modifier)); }
    void Remove(const ParameterModifier& modifier) {
        std::erase_if(ParameterModifiers, [&](const auto& known) { return known.get() == &modifier; });
    }
};

} // namespace Components
