#include "game/adventure/run/save/AdventureSaveData.h"

#include "engine/Json.h"
#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveCatalog.h"

#include <algorithm>

namespace Adventure {

REGISTER_SAVE_RECORD(AdventureSaveData);

namespace {

template<class Type> bool HoldsEvery(const std::vector<Save::ParameterSaveData>& saved) {
    return std::ranges::all_of(reflect::ValuesOf<Type>(), [&](Type type) {
        auto found = std::ranges::find(saved, reflect::NameOf(type), &Save::ParameterSaveData::Id);
        return found != saved.end() && found->Min < found->Max;
    });
}

bool IsWhole(const RunRecord& run) {
    if (!run.HasCastaway()) return !run.IntroCompleted;
    auto hasStanding = [&](const Save::NpcSave& survivor) {
        auto found = std::ranges::find(run.NpcParametersSaveData, survivor.Id, &NpcParameterSaveData::NpcId);
        return found != run.NpcParametersSaveData.end() && HoldsEvery<NpcParameterType>(found->ParametersSaveData);
    };
    return HoldsEvery<CharacterParameterType>(run.CharacterParametersSaveData) &&
           HoldsEvery<CampParameterType>(run.CampSave.Parameters) && std::ranges::all_of(run.NpcSaveData, hasStanding);
}

} // namespace

void AdventureSaveData::ResetSaveData() {
    RunRecord fresh;
    for (QuestLine& line : fresh.QuestLines) line.QuestLineCompleted = HasMedal(line.QuestType);
    static_cast<RunRecord&>(*this) = std::move(fresh);
}

void AdventureSaveData::FromText(const std::string& text) {
    SaveRecord::FromText(text);
    if (!IsWhole(*this)) throw json::Error("a run on the island of which a part is missing");
}

AdventureSaveData& StoredRun() { return engine::Single<SaveDataManager>().GetSaveData<AdventureSaveData>(); }

void FillRecordBy(const std::string& setterName, ecs::World& world, SaveDataManager& saves) {
    auto setter = SaveCatalog::Instance().Setters.at(setterName)();
    setter->Bind(world, {});
    setter->FillRecord(saves.Record(setter->RecordType()));
}

void LoadIslandFiles(SaveDataManager& saves) {
    saves.RegisterAdventureGroup(AdventureGlobalState::Shared());
    saves.ResetAdventure();
    saves.LoadAdventureData();
}

} // namespace Adventure
