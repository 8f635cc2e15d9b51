/*
 * Defines the records that hold the reward calendar, the job requirements flag and the adventure's
 * progress in a save.
 */
#pragma once

#include "game/model/MetaComponents.h"
#include "game/save/SavedTime.h"
#include "game/save/StateHolder.h"

/// What outlives the character beside the settings.
namespace Save {

// Wraps a whole component, so a day's type and state are kept together. The member has the name of
// its type, which is why the type is written with its namespace.
struct DailyRewardSave {
    FIELDS(DailyRewardSave, DailyRewardComponent)
    Components::DailyRewardComponent DailyRewardComponent;
};
struct DailyRewardsSaveData : SaveRecord<DailyRewardsSaveData> {
    FIELDS(DailyRewardsSaveData, LastRewardEnablingDate, Saves)
    SavedTime LastRewardEnablingDate;
    // In the order in which the day entities were visited; an entry carries no index of its own.
    std::vector<DailyRewardSave> Saves;
};

struct JobRequirementsDisablingForOneLifeSaveData : SaveRecord<JobRequirementsDisablingForOneLifeSaveData> {
    FIELDS(JobRequirementsDisablingForOneLifeSaveData, IsDisablingActive)
    bool IsDisablingActive = false;
};

struct AdventureStateSaveData : SaveRecord<AdventureStateSaveData, json::Form::Tagged> {
    FIELDS(AdventureStateSaveData, EventStartTime, UpdateRewardedAttemptsTime, InitialAttempts, RewardedAttempts)
    SavedTime EventStartTime, UpdateRewardedAttemptsTime;
    std::int32_t InitialAttempts = 0, RewardedAttempts = 0;
};

} // namespace Save
