/*
 * Ends a run or merely leaves it: both ways load the loading scene, but EndRun first resets the
 * adventure save and announces the end.
 */
#include "game/adventure/run/Leaving.h"

#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "engine/ui/Stage.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/World.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/EventSystem.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/ui/facade/CrossSceneInfo.h"

using namespace Components;

namespace Adventure {

void LeaveIsland() {
    CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen)] = true;
    engine::Single<ui::Stage>().Load("LoadingScene");
}

// The record is reset before it is saved, so the finished run is not what gets written. Leaving
// comes last, after the saves are asked for.
void EndRun() {
    auto& saves = engine::Single<SaveDataManager>();
    StoredRun().QuestLines = Island().GetFlags().QuestLines; // a medal may be newer than the last save
    saves.ResetAdventure();
    saves.SaveAdventureData();
    Island().Send(RunEnded{});
    EventSystem::Send(SaveDataRequest{});
    LeaveIsland();
}

} // namespace Adventure
