#pragma once

#include "game/core/SettingsProvider.h"
#include "game/model/person/PersonKinds.h"

#include <string>
#include <vector>

struct AgeStageSetting {
    FIELDS(AgeStageSetting, _ageStage, _yearMin, _yearMax, _dummySpriteMale, _dummySpriteFemale)
    ::AgeStage _ageStage = ::AgeStage::Default;
    std::int32_t _yearMin = 0, _yearMax = 0; ///< whole years, both included
    /// Stand in for somebody who has no face yet.
    std::string _dummySpriteMale, _dummySpriteFemale;
};

/// The stages of a life.
struct AgeStageSettings : Settings::Base {
    FIELDS(AgeStageSettings, _stages)
    std::vector<AgeStageSetting> _stages;

    /// The stage of an age in whole years. Whoever is older than all stages stays in the last one.
    const AgeStageSetting& GetAgeStageSetting(int age) const;
    const AgeStageSetting* FindAgeStageSetting(AgeStage ageStage) const;
};
