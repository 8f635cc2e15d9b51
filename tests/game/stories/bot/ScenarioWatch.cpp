#include "game/stories/scenario/ScenarioProgress.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/bot/Watch.h"

namespace {

constexpr int ScenarioSteps = 34;

/// Each step is completed once, in its turn and at its age.
class ScenarioWatch : public bot::Watch {
    static std::string NameOf(int step) { return std::to_string(10000 + step); }

    /// Without one no story of the chain is told, and it ends there.
    static bool HasParent() {
        return std::ranges::any_of(Vitora::Model::Instance().GetNpcEntities(), [](ecs::Entity entity) {
            return entity.At<Components::NpcComponent>().Npc->IsParent();
        });
    }

    void OnStart() override {
        for (int step = 1; Vitora::Application::IsScenarioEnable() && step <= ScenarioSteps; ++step)
            Notes().Know("scenario_step", NameOf(step));
    }

    void OnYear() override {
        auto states = Vitora::Model::Instance().GetTracker()->GetTracks<ScenarioProgress>();
        if (!Vitora::Application::IsScenarioEnable()) {
            if (!states.empty()) Fail("the scenario is played without its switch");
            return;
        }
        for (; _statesRead < states.size(); ++_statesRead) {
            int step = static_cast<int>(states[_statesRead].Data.Variables.GetFloat("next_scenario_step"));
            if (step == _step) continue;
            int age = (states[_statesRead].WorldDate() - Me().BirthDate).TotalYears();
            if ((step != _step + 1 && HasParent()) || age != step - 1)
                Fail("step " + NameOf(step) + " came at " + std::to_string(age));
            _step = step;
            Notes().Reach("scenario_step", NameOf(step));
        }
        if (HasParent() && _step < std::min(Me().AgeInYears(), ScenarioSteps))
            Fail("step " + NameOf(_step + 1) + " did not come");
    }

    std::size_t _statesRead = 0;
    int _step = 0;
};
REGISTER_WATCH(ScenarioWatch);

/// The steps are tried one after the other, which takes a few seconds of a year. Now and then the program is quit at
/// one.
void WaitForPostcard(bot::Player& player) {
    for (int quiet = 0; quiet < 12 && !player.IsOver(); ++quiet) {
        player.Wait(0.25);
        if (!PopupViewManager::Instance().HasOpened()) continue;
        if (player.Sometimes(0.25)) player.Restart();
        player.AnswerAll();
        quiet = 0;
    }
}

} // namespace

BOT_SWITCH("scenario", "gets the postcards of the first life, with restarts in between") {
    bot::AlsoPrepare(habit, [] {
        engine::Single<LaunchSettings>().WithScenario = true;
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    });
    habit.EachYear = [usual = habit.EachYear](bot::Player& player) {
        bool runs = player.Me().AgeInYears() < ScenarioSteps;
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = runs; // long enough to learn who wrote
        if (runs) WaitForPostcard(player);
        if (usual && !player.IsOver()) usual(player);
    };
}
