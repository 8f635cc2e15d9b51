#include "engine/ui/Stage.h"
#include "game/dating/model/Events.h"
#include "game/dating/standin/EmbeddedStandIn.h"
#include "game/ui/facade/Model.h"
#include "support/DatingApp.h"
#include "support/bot/Watch.h"

namespace {

constexpr int StepsOfAVisit = 120;
constexpr int PatienceForScene = 300; ///< frames

bool WaitFor(bot::Player& player, const std::function<bool()>& done) {
    for (int frame = 0; frame < PatienceForScene && !done(); ++frame) player.Wait(0.1);
    return done();
}

/// One thing in the app, whatever is at hand but the way out.
void StepInTheApp(bot::Player& player) {
    std::vector<ui::Pressable*> possible;
    engine::Single<ui::Stage>().Scene()->Each<ui::Pressable>([&](ui::Pressable& control) {
        if (control.CanPress() && control.Name() != "exit") possible.push_back(&control);
    });
    for (std::size_t left = possible.size(); left > 0; --left)
        if (player.Sometimes(1.0 / static_cast<double>(left))) {
            player.Act(*possible[left - 1]);
            break;
        }
    player.Wait(0.3);
}

void VisitTheApp(bot::Player& player) {
    if (!player.Press("datingSim")) return;
    if (!WaitFor(player, &DatingApp::IsOpen)) return player.Fail("the dating app does not open");
    player.Notes().Reach("dating app", "entered");
    for (int step = 0; step < StepsOfAVisit && DatingApp::IsOpen() && !player.IsOver(); ++step) StepInTheApp(player);

    if (!player.Press("exit")) EventSystem::Send<DatingSim::DatingSim_ExitEvent>(); // something lies above it
    if (!WaitFor(player, [] { return Vitora::Model::Instance().GetCharacter() != nullptr; }))
        return player.Fail("the life does not come back from the dating app");
    player.Notes().Reach("dating app", "left");
    player.Notes().Reached["route"] = DatingSim::EmbeddedStandIn::Running()->Counts();
    player.AnswerAll();
}

HABIT("app", "opens the dating app every few years, against the stand-in") {
    bot::AlsoPrepare(habit, [] { UseStandIn(); });
    habit.EachYear = [before = habit.EachYear](bot::Player& player) {
        // Children try too, to find that there is no phone.
        if (const int age = player.Me().AgeInYears(); age <= 19 || age % 12 == 0) VisitTheApp(player);
        const int age = player.Me().AgeInYears();
        if (age == 25 && !player.Notes().Reached["dating app"].contains("left"))
            player.Fail("25, and never in the dating app");
        if (!player.IsOver()) before(player);
    };
}

class DatingAppWatch : public bot::Watch {
    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters&) override {
        if (event == "DatingSimStart" && !Adults(Me())) Fail("a child opens the dating app");
    }
};
REGISTER_WATCH(DatingAppWatch);

} // namespace
