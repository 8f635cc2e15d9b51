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

    const std::string SettingsId;            ///< names its kind: `Diseases::KindOf`
    std::vector<DiseaseEffects> LostEffects; ///< what it has taken so far
    std::int32_t YearsToDeathSkipped = 0;    ///< left of a deadly one; 0 until they are drawn
    std::int32_t DeathChanceGrowth = 0;      ///< what the years have added to the kind's chance
};
