/*
 * Prepares preferences at launch and assembles the pipeline for a life, leaving the groups of
 * disabled features empty.
 */
#include "game/app/GameProcessingEcs.h"

#include "engine/platform/Preferences.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/save/SavedTime.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

GameProcessingEcs::GameProcessingEcs() {
    auto& kept = engine::Single<engine::Preferences>();
    const SavedTime now{engine::Single<engine::Clock>().LocalNow()};
    // One that lies ahead was noted while the clock was wrong, and the weekly events would wait for it.
    if (!kept.Has("is_first_launch_date") || Vitora::Application::FirstLaunchDate() > now.Moment)
        kept.Set("is_first_launch_date", now.ToText());
    // The order matters: the last version is copied to previous before it is overwritten. With 1.1
    // stored and 1.2 running, previous becomes 1.1 and last 1.2.
    kept.Set("previous_session_version", kept.GetText("last_session_version"));
    kept.Set("last_session_version", Vitora::Application::AppVersion().ToString());
}

Pipeline::Built GameProcessingEcs::BuildSystems(ecs::World& world) {
    std::vector<std::string> empty;
    // An emptied group still exists, so references to it in the table keep working.
    if (!Vitora::Application::IsGangsEnabled()) empty.push_back("GangsSystems");
    if (!Vitora::Application::IsDatingSimEnabled()) empty.push_back("DatingSimSystems");
    Pipeline::Built built = Pipeline::Build(
        world, {{"Vitora.Model", Vitora::Model::Shared()}, {"DatingSimModel", DatingSim::DatingSimModel::Shared()}},
        empty);
    built.Root->Inject(std::make_shared<DatingSim::UsersCacher>());
    return built;
}
