/*
 * Decides once per pass whether the run must be saved, and copies the live island into the save
 * records when it must. Run gathers the reasons from the filters, clears the one-shot events on
 * Home and then calls SaveAllData at most once; the same method also answers a SaveDataRequest
 * sent through EventSystem. SaveAllData writes the common records first and the run after them.
 * The flag _unsettled links one save to the next pass, so that changes still pending get a save of
 * their own.
 */
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ecs/World.h"
#include "engine/files/Disk.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/core/World.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/EventSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/person/Npc.h"
#include "game/model/person/Person.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/PersonIdentity.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/popups/notices/DataLossNotice.h"

using namespace Components;

namespace Adventure {
namespace {

/// Saves the run, always at once. Stands before all other rules of the island.
class AdventureSaveSystem : public ecs::System, public EventListener {
    template<class... T> using With = ecs::Filter<ecs::Inc<T...>>;
    With<Focus> _focus{this};
    With<Pause> _pauses{this};
    With<Quit> _quits{this};
    With<SaveDataRequest> _requests{this};
    With<ExploreEncounterComponent, EncounterFinished, HikeMissionFinished> _hikes{this};
    With<TripForSuppliesEncounterComponent, EncounterFinished> _trips{this};
    With<NightEncounterComponent, EncounterFinished> _nights{this};
    With<NpcComponent> _survivors{this};
    With<ToDestroyRequest> _losses{this};
    With<AdventureGenerateItemRequest> _newItems{this};
    With<AdventureGenerateNpcRequest> _newSurvivors{this};
    With<RunEnded> _ended{this};
    ecs::Service<SaveDataManager> _manager{this};
    /// What was saved last had gains or losses still to come.
    bool _unsettled = false;

public:
    void Init() override { EventSystem::Subscribe<SaveDataRequest>(this, &AdventureSaveSystem::SaveAllData); }

    void Run() override {
        // The finished encounters are read but not removed here, while the notices on Home are
        // cleared below.
        bool save = _unsettled || !_hikes.Empty() || !_trips.Empty() || !_nights.Empty() || !_quits.Empty() ||
                    !_requests.Empty();
        // Losing focus saves, regaining it does not; likewise a pause saves and a resume does not.
        for (ecs::Entity notice : _focus) save |= !notice.At<Focus>().HasFocus;
        for (ecs::Entity notice : _pauses) save |= notice.At<Pause>().IsPaused;
        // The removals come after the filters were read, which would otherwise be empty, and
        // before the save. A notice left in place would count again in the next pass.
        Home().RemoveAll(ecs::IdOf<Focus>());
        Home().RemoveAll(ecs::IdOf<Pause>());
        Home().RemoveAll(ecs::IdOf<Quit>());
        Home().RemoveAll(ecs::IdOf<SaveDataRequest>());
        if (save) SaveAllData();
        if (_manager->Lost != DataLoss::None) TellOfDataLoss(Home(), *_manager);
    }

private:
    void SaveAllData() {
        // Set before the early return below. A survivor with a ToDestroyRequest, for example, is
        // saved now as one of the graveyard, and the next pass saves again; this repeats until a
        // save finds no such request waiting.
        _unsettled = !_losses.Empty() || !_newItems.Empty() || !_newSurvivors.Empty();
        SetCommonRecords();
        _manager->SaveCommonData();
        // By now the common data is written. Without a castaway, or once the run has ended, the
        // stored run is left as it was.
        if (!Island().CastawayEntity() || !_ended.Empty()) return;
        SetRun(StoredRun());
        _manager->SaveAdventureData();
        engine::LogInfo("<color=orange>Adventure data saved (" + engine::Single<engine::UserFolder>().Path +
                        ").</color>");
    }

    /// As the life fills them, but for the theme: the island's daylight is not the player's choice.
    void SetCommonRecords() {
        for (const char* name : {"SetSaveDataGlobal", "SetAdventureStateSaveData"})
            FillRecordBy(name, Home(), *_manager);
        // Follows the loop so that the main theme is the value that stays.
        _manager->GetSaveData<Save::GlobalSaveData>().SavedTheme =
            static_cast<std::int32_t>(ThemesProvider::MainTheme());
    }

    void SetRun(RunRecord& run) const {
        const AdventureModel& island = Island();
        // Replaces the whole record, because the lists below are filled by appending. Without this
        // a second save would add the same survivors and items again.
        run = RunRecord{island.GetFlags()};
        Identify(run.CharacterSaveData, island.Castaway());
        run.CharacterSaveData.AgeLog = island.Castaway().AgeLog.GetAgeLogSaveData();
        run.CharacterParametersSaveData = island.CastawayEntity().At<CharacterParameters>().Parameters->SaveList();
        run.DiarySave = island.CastawayEntity().At<Diary>().GetSaveData();
        for (ecs::Entity survivor : _survivors) AddSurvivor(run, survivor);
        run.CampSave = {island.Camp().AvailableZones, island.Camp().Parameters->SaveList(), island.Camp().Upgrades};
        for (ecs::Entity item : island.ItemEntities()) run.ItemsSave.push_back(item.At<AdventureItem>().ItemType);
    }

    static void AddSurvivor(RunRecord& run, ecs::Entity survivor) {
        const Npc& npc = SurvivorOf(survivor);
        Save::NpcSave& save = run.NpcSaveData.emplace_back();
        Identify(save, npc);
        save.FamilyRelationship = npc.FamilyRelationship;
        save.CurrentPersonalRelationship = npc.PersonalRelationship();
        save.PreviousPersonalRelationship = npc.PreviousPersonalRelationship;
        // Parameters, professions and graveyard refer to a survivor by Id, not by position: the
        // last two skip some survivors, so their indexes do not match NpcSaveData.
        run.NpcParametersSaveData.push_back({npc.Id, survivor.At<NpcParameters>().Parameters->SaveList()});
        if (auto profession = ProfessionOf(survivor)) run.NpcProfessionsSaveData.push_back({npc.Id, *profession});
        // Doomed is set while the popup that tells of the death is still open, so a save made in
        // that time already counts the survivor as dead.
        if (survivor.Has<DeadNpcComponent>() || survivor.Has<ToDestroyRequest>() || survivor.Has<Doomed>())
            run.NpcGraveyard.push_back(npc.Id);
    }
};
REGISTER_SYSTEM(AdventureSaveSystem);

} // namespace
} // namespace Adventure
