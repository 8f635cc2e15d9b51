/*
 * Gives a world one booster entity for each of seven parameters, or brings them back from a save.
 * CreationSystem decides which of the three overrides runs; each entity carries the world id, by
 * which Clear finds it again.
 */
#include "engine/Random.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/save/ModifierSaveData.h"

using namespace Components;

namespace {

class BoostersCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<ParameterBoostComponent>> _boosters{this};

    void Generate(const std::string& worldId) override {
        // The wait is drawn separately for each parameter, counted from the current date, and the
        // boost starts inactive.
        const Range& years = SettingsProvider::Get<ParameterBoostSettings>().YearsToNextBoost;
        for (ParameterType type :
             {ParameterType::Relationship, ParameterType::Sympathy, ParameterType::Health, ParameterType::Happiness,
              ParameterType::Smarts, ParameterType::Looks, ParameterType::Stress})
            Home().Post(ParameterBoostComponent{worldId, type, WorldDateModule::CurrentDate(),
                                                engine::Single<engine::Random>().Whole(years.Min, years.Max), false});
    }
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        // A save without this record restores no boosters; nothing is generated in its place.
        if (auto* record = saved.Get<Save::BoosterSaveData>())
            for (const Save::BoosterSave& save : record->Boosters)
                Home().Post(ParameterBoostComponent{worldId, save.Type, save.LastView, save.YearsToNextBoostView,
                                                    save.IsActive});
    }
    void Clear(const std::string& worldId) override { DestroyOf<ParameterBoostComponent>(_boosters, worldId); }
};
REGISTER_SYSTEM(BoostersCreationSystem);

} // namespace
