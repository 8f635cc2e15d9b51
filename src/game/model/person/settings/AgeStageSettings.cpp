/*
 * Looks up stages of life by age or by kind, taking the first match in list order.
 */
#include "game/model/person/settings/AgeStageSettings.h"

#include "engine/Log.h"

#include <algorithm>
#include <stdexcept>

REGISTER_SETTINGS(AgeStageSettings);

// A negative age counts as 0. An age that no stage covers, even one in a gap between two stages,
// is logged and gets the last stage of the list, so the stages should stand in ascending order.
const AgeStageSetting& AgeStageSettings::GetAgeStageSetting(int age) const {
    age = std::max(age, 0);
    for (const AgeStageSetting& stage : _stages)
        if (stage._yearMin <= age && age <= stage._yearMax) return stage;
    engine::LogWarning("AgeStage not found. Age: " + std::to_string(age));
    if (_stages.empty()) throw std::out_of_range("there are no stages of life");
    return _stages.back();
}

const AgeStageSetting* AgeStageSettings::FindAgeStageSetting(AgeStage ageStage) const {
    for (const AgeStageSetting& stage : _stages)
        if (stage._ageStage == ageStage) return &stage;
    return nullptr;
}
