/*
 * Turns save requests, a passing year and the application's focus, pause and quit events into at
 * most one save per run of the SaveData system. The names in SaveOrder() fix which setters take
 * part and in which order; Setters creates them from SaveCatalog and binds them to the world. On a
 * save each setter fills its record in SaveDataManager, which then saves the common data and,
 * while a character exists, the life. Data that was loaded is looked up by its type through
 * SaveDataLoaded::Find.
 */
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/save/SaveOrder.h"

#include "engine/ClassName.h"
#include "engine/Log.h"
#include "game/ui/popups/notices/DataLossNotice.h"

REGISTER_ONE_FRAME_AS(Components::SaveDataLoaded, "SaveDataLoaded");

// The container stays owned by the SaveData map, so the pointer must not be deleted or kept longer
// than its entry. A type without an entry gives a warning in the log and null, which the caller
// has to check.
SaveDataContainer* Components::SaveDataLoaded::Find(const std::type_info& type) const {
    auto found = SaveData.find(type);
    if (found != SaveData.end()) return found->second.get();
    engine::LogWarning("Not found save data \"" + engine::ClassName(type) + "\" in loaded save data.");
    return nullptr;
}

// clang-format off
const std::vector<std::string>& SaveOrder() {
    // Each name has to be a key in the Setters of SaveCatalog, because the constructor below looks
    // it up with at(). A setter that is registered but not listed here is not run by the SaveData
    // system.
    static const std::vector<std::string> order = {
        "SetSaveDataGlobal", "SetSaveDataLife", "SetSaveDataCharacter", "SetSaveDataNpc", "SetSaveDataAnimalShops",
        "SetSaveDataDogs", "SetSaveDataTeacher", "SetSaveDataProfessor", "SetSaveDataBoss",
        "SetSaveDataPlasticSurgeon", "SetSaveDataSpermDonor", "SetSaveDataSimulatable", "SetSaveDataSexualityReaction",
        "SetSaveDataDisease", "SetSaveDataLocation", "SetSaveDataHealth", "SetSaveDataOrganization",
        "SetSaveDataService", "SetSaveDataAsset", "SetSaveDataWallet", "SetSaveDataStreetGang", "SetSaveDataPayment",
        "SetSaveDataKillRequest", "SetSaveDataParameterModifier", "SetSaveDataCourtCase", "SetSaveDataCrime",
        "SetSaveDataDrugAddiction", "SetSaveDataSexualAddiction", "SetSaveDataAlcoholAddiction", "SetSaveDataPrisonJob",
        "SetSaveDataGangs", "SetSaveDataPrisonEscape", "SetSaveDataCommunications", "SetSaveDataBankruptcy",
        "SetSaveDataBooster", "SetSaveDataDeathPersons", "SetSaveEventData", "SetSaveDataRomanticLife",
        "SetSaveDataNamesToChoose", "SetSaveDataOpenQuestions",
        "SetDailyRewardsSaveData", "SetJobRequirementsDisablingForOneLifeSaveData", "SetSaveDataInteractivity",
        "SetSaveDataTrigger", "SetSaveDataInteractivityUsage", "SetAdventureStateSaveData"};
    return order;
}
// clang-format on

namespace {

using namespace Components;

/// All setters, bound with the system that runs them.
class Setters final : public ecs::SystemField {
public:
    explicit Setters(ecs::System* owner) : SystemField(owner) {
        const auto& known = SaveCatalog::Instance().Setters;
        // The catalog gives a factory for each name. Its results are appended in turn, so a loop
        // over Setters follows SaveOrder().
        for (const std::string& name : SaveOrder()) _all.push_back(known.at(name)());
    }
    // The setters are kept in a vector behind this one field, so the world and the shared objects
    // have to be passed on to them before FillRecord is called.
    void Bind(ecs::World& world, const ecs::SharedObjects& objects) override {
        for (const auto& setter : _all) setter->Bind(world, objects);
    }
    auto begin() const { return _all.begin(); }
    auto end() const { return _all.end(); }

private:
    std::vector<std::shared_ptr<SaveSetterBase>> _all;
};

/// Saves when something asks for it. Stands before all other rules, so the year that ends is saved as it was lived.
class SaveData : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataRequest>> _requests{this};
    ecs::Filter<ecs::Inc<OverrideSaveDataRequest>> _overrides{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<Focus>> _focus{this};
    ecs::Filter<ecs::Inc<Pause>> _pauses{this};
    ecs::Filter<ecs::Inc<Quit>> _quits{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Service<SaveDataManager> _manager{this};
    Setters _setters{this};

public:
    void Run() override {
        // A year step is only read and its entity left in the world. Requests, overrides and
        // application events are destroyed once they are counted, so they cannot cause another
        // save in the next run.
        bool save = !_years.Empty(), async = true, overrides = !_overrides.Empty();
        for (ecs::Entity entity : _requests) {
            // Several requests in one run still give a single save, and the last one visited
            // decides Async.
            async = entity.At<SaveDataRequest>().Async;
            save = true;
            entity.Destroy();
        }
        for (ecs::Entity entity : _overrides) {
            save = true;
            entity.Destroy();
        }
        for (ecs::Entity entity : _focus) {
            save |= !entity.At<Focus>().HasFocus;
            // From here on async can only become false. A year step and a Pause with IsPaused set
            // in the same run give one save with async false.
            async = false;
            entity.Destroy();
        }
        for (ecs::Entity entity : _pauses) {
            save |= entity.At<Pause>().IsPaused;
            async = false;
            entity.Destroy();
        }
        for (ecs::Entity entity : _quits) {
            save = true;
            async = false;
            entity.Destroy();
        }
        // The old life is cleared or replaced before Save() fills the records and hands them on.
        if (overrides) Replace();
        if (save) Save(async);
        if (_manager->Lost != DataLoss::None) TellOfLoss();
    }

private:
    /// A missing year is told by the life that goes on without it.
    void TellOfLoss() {
        if (_manager->Lost == DataLoss::Year && _characters.Empty()) return;
        TellOfDataLoss(Home(), *_manager);
    }

    void Replace() {
        if (_characters.Empty())
            _manager->ClearLife();
        else
            _manager->ReplaceLife();
    }

    void Save(bool async) {
        for (const auto& setter : _setters) setter->FillRecord(_manager->Record(setter->RecordType()));
        _manager->SaveCommonData(async);
        // Without a character the common data is already handed over at this point, and only the
        // life is left out.
        if (_characters.Empty()) return;
        _manager->SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, WorldDateModule::CurrentDate(), async);
        engine::LogInfo("All data saved (" + engine::Single<engine::UserFolder>().Path + ").");
    }
};
REGISTER_SYSTEM(SaveData);

} // namespace
