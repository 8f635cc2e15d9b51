#pragma once

#include "game/model/BaseObject.h"
#include "game/model/parameters/Parameters.h"

/// What a disease does to one parameter.
struct DiseaseEffects {
    FIELDS(DiseaseEffects, Parameter, PerYear, used, Static, Value)
    ParameterType Parameter = ParameterType::Looks;
    bool PerYear = false;
    bool used = false;
    bool Static = false;
    float Value = 0;
};

/// An illness that somebody has.
class Disease : public BaseObject {
public:
    Disease(std::string id, std::string settingsId) : BaseObject(std::move(id)), SettingsId(std::move(settingsId)) {}

    const std::string SettingsId;            ///< names the kind of illness
    std::vector<DiseaseEffects> LostEffects; ///< what it has taken so far
    std::int32_t YearsToDeathSkipped = 0;
};
