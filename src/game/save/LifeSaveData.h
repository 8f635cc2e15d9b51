#pragma once

#include "game/model/WorldDate.h"
#include "game/save/StateHolder.h"

namespace Save {

/// What is known of the current life beside its years.
struct LifeSaveData : SaveRecord<LifeSaveData> {
    FIELDS(LifeSaveData, CurrentDate, InGameTime, RandomDeathDisableYears)
    WorldDate CurrentDate; ///< names the newest year
    float InGameTime = 0;  ///< seconds
    std::int32_t RandomDeathDisableYears = 0;
};

} // namespace Save
