#pragma once

#include "engine/Runtime.h"
#include "game/save/SavedTime.h"
#include "game/save/StateHolder.h"

/// The player's energy and its timers. The energy rules write here whenever something changes; there is one for the
/// whole run.
class EnergySaveData : public IStateHolder {
public:
    FIELDS(EnergySaveData, Energy, LastUpdateTimestamp, EnergyTimerState, EnergyTimerRecoveryTime,
           EnergyTimerRecoveryModifier, UnlimitedEnergyTimerState, UnlimitedEnergyTimerActive, UserFirstLaunchVerified,
           UnlimitedForOldUser, NotificationId)
    float Energy = 0;
    SavedTime LastUpdateTimestamp;
    float EnergyTimerState = 0;            ///< seconds run towards the next recovery
    float EnergyTimerRecoveryTime = 0;     ///< seconds of one recovery
    float EnergyTimerRecoveryModifier = 0; ///< factor on them
    float UnlimitedEnergyTimerState = 0;   ///< seconds left
    bool UnlimitedEnergyTimerActive = false;
    bool UserFirstLaunchVerified = false;
    bool UnlimitedForOldUser = false;
    std::string NotificationId;

    std::string Id() const override { return "EnergySaveData"; }
    std::string StateToString() const override { return json::Write(*this, json::Form::Tagged); }
    void RestoreState(const std::string& text) override {
        *this = json::Read<EnergySaveData>(text, json::Form::Tagged);
    }
    void ResetState() override {
        *this = {};
        LastUpdateTimestamp.Moment = engine::Single<engine::Clock>().UtcNow();
    }
};
