/*
 * Copies live world state into three save records: the reward calendar, the flag that lifts job
 * requirements, and the times and attempts of the adventure. Each class filters the world for the
 * component it saves, and its Fill writes what the filter finds. When the filter is empty, the
 * calendar and the adventure leave their record untouched, while the flag is written as false.
 */
#include "game/meta/CommonSaveData.h"

#include "game/adventure/AdventureState.h"
#include "game/save/SaveCatalog.h"
#include "game/ui/facade/Application.h"

namespace {

using namespace Components;

class SetDailyRewardsSaveData : public SaveSetter<Save::DailyRewardsSaveData> {
    ecs::Filter<ecs::Inc<DailyRewardComponent>> _days{this};

    bool BeginsAfresh() const override { return false; }
    void Fill(Save::DailyRewardsSaveData& record) override {
        // Returning before the first write keeps the date and the list together, and days already
        // in the record are not replaced by an empty list.
        if (_days.Empty()) return; // the calendar is not there yet
        record.LastRewardEnablingDate = {Vitora::Application::LastDailyRewardEnablingDate()};
        // The loop below appends, so days the record already holds would otherwise be listed
        // twice.
        record.Saves.clear();
        for (ecs::Entity day : _days) record.Saves.push_back({day.At<DailyRewardComponent>()});
    }
};
REGISTER_SAVE_SETTER(SetDailyRewardsSaveData);

class SetJobRequirementsDisablingForOneLifeSaveData
    : public SaveSetter<Save::JobRequirementsDisablingForOneLifeSaveData> {
    ecs::Filter<ecs::Inc<DisableJobRequirementsForOneLife>> _disabling{this};

    void Fill(Save::JobRequirementsDisablingForOneLifeSaveData& record) override {
        // Written in both directions, so the flag falls back to false once the component is gone.
        record.IsDisablingActive = !_disabling.Empty();
    }
};
REGISTER_SAVE_SETTER(SetJobRequirementsDisablingForOneLifeSaveData);

class SetAdventureStateSaveData : public SaveSetter<Save::AdventureStateSaveData> {
    ecs::Filter<ecs::Inc<AdventureComponent>> _adventures{this};

    void Fill(Save::AdventureStateSaveData& record) override {
        // All passes write the same four fields: with several adventures the last one visited
        // would stay.
        for (ecs::Entity entity : _adventures) {
            const AdventureState& state = entity.At<AdventureComponent>().AdventureState;
            record.EventStartTime = state.EventStartTime;
            record.UpdateRewardedAttemptsTime = state.UpdateRewardedAttemptsTime;
            record.InitialAttempts = state.InitialAttempts;
            record.RewardedAttempts = state.RewardedAttempts;
        }
    }
};
REGISTER_SAVE_SETTER(SetAdventureStateSaveData);

} // namespace
