/*
 * Gathers the values for two save records when they are filled. The global record takes the
 * player's settings from their providers and the rest from components that GameInit posted into
 * the world; the life record takes date, play time and a health value from their systems. What is
 * written here is what GameInit reads back at the next start, so a change to a field concerns both
 * sides.
 */
#include "game/core/LocalizationProvider.h"
#include "game/health/HealthSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/LifeSaveData.h"
#include "game/save/SaveCatalog.h"
#include "game/services/InGameTimeSystem.h"
#include "game/ui/facade/Application.h"
#include "game/ui/kit/LeftiesSettingProvider.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/screens/ScreenManager.h"

namespace {

using namespace Components;

class SetSaveDataGlobal : public SaveSetter<Save::GlobalSaveData> {
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _state{this};
    ecs::Filter<ecs::Inc<TutorialCompletedSteps>> _tutorial{this};

    bool BeginsAfresh() const override { return false; }
    void Fill(Save::GlobalSaveData& record) override {
        record.SoundState = SoundProvider::IsSoundEffectsEnable();
        record.HapticState = HapticProvider::State();
        record.SavedTheme = static_cast<std::int32_t>(ThemesProvider::CurrentTheme());
        record.SavedLanguage = LocalizationProvider::Language();
        // With the feature switched off, false is stored whatever the provider says.
        record.LeftiesSettingState =
            Vitora::Application::IsLeftiesSettingEnabled() && LeftiesSettingProvider::LeftiesSettingIsEnable();
        record.MainScreenOffset = ScreenManager::Instance().MainScreenOffset;
        record.VersionWhenDataSaved = Vitora::Application::AppVersion().ToString();
        // If no entity carries the component, these four fields keep what the record came in with.
        // If there were several, the last one visited would win. The tutorial steps below follow
        // the same rule.
        for (ecs::Entity entity : _state) {
            const auto& state = entity.At<GlobalStateComponent>();
            record.HardMode = state.HardModeButtonState;
            record.InAppReviewYearsThresholdReached = state.InAppReviewYearsThresholdReached;
            record.LastReviewDateTime = state.LastReviewDateTime;
            record.RateUsState = state.RateUsState;
        }
        for (ecs::Entity entity : _tutorial)
            record.TutorialCompletedSteps = entity.At<TutorialCompletedSteps>().TutorialCompletedStepsList;
    }
};
REGISTER_SAVE_SETTER(SetSaveDataGlobal);

class SetSaveDataLife : public SaveSetter<Save::LifeSaveData> {
    bool BeginsAfresh() const override { return false; }
    void Fill(Save::LifeSaveData& record) override {
        // GameInit compares this date with the character's own save date to see whether the two
        // records belong together.
        record.CurrentDate = WorldDateModule::CurrentDate();
        record.InGameTime = InGameTime::Current();
        record.RandomDeathDisableYears = HealthSystem::RandomDeathDisableYears();
    }
};
REGISTER_SAVE_SETTER(SetSaveDataLife);

} // namespace
