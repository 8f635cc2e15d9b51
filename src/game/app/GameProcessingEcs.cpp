#include "game/app/GameProcessingEcs.h"

#include "engine/platform/Preferences.h"
#include "game/save/SavedTime.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

GameProcessingEcs::GameProcessingEcs() {
    auto& kept = engine::Single<engine::Preferences>();
    if (!kept.Has("is_first_launch_date"))
        kept.Set("is_first_launch_date", SavedTime{engine::Single<engine::Clock>().LocalNow()}.ToText());
    kept.Set("previous_session_version", kept.GetText("last_session_version"));
    kept.Set("last_session_version", Vitora::Application::AppVersion().ToString());
}

Pipeline::Built GameProcessingEcs::BuildSystems(ecs::World& world) {
    std::vector<std::string> empty;
    if (!Vitora::Application::IsGangsEnabled()) empty.push_back("GangsSystems");
    return Pipeline::Build(Pipeline::Rows(), world, {{"Vitora.Model", Vitora::Model::Shared()}}, empty);
}
