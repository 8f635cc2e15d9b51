/*
 * Plays the island through its visible buttons, on top of a headless game. Most moves begin with
 * GoHome, open one of the doors on the main screen and press a row in the list behind it. Time
 * passes after each press, so that the next screen or popup is there for the following step.
 */
#include "support/IslandGame.h"

#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

namespace {

// Gives the first pressable button whose parent is a navigation row with a point. `wanted` is
// asked last, when the point is known to exist.
template<class Wanted> ui::Button* IslandRow(Wanted wanted) {
    ui::Button* found = nullptr;
    engine::Single<ui::Stage>().Root().Each<ui::Button>([&](ui::Button& button) {
        auto* row = dynamic_cast<NavigationButton*>(button.Parent());
        if (!found && row && row->Point() && button.Name() == "button" && button.CanPress() && wanted(*row->Point()))
            found = &button;
    });
    return found;
}

void OpenIslandDoor(HeadlessGame& game, const char* door) {
    engine::Single<ui::Stage>().Find(door)->Find<ui::Button>("button")->Press();
    game.Pass(1);
}

} // namespace

bool Castaway::OnIsland() { return engine::Single<ui::Stage>().SceneName() == "AdventureScene"; }

void Castaway::Thrive() {
    using enum CharacterParameterType;
    for (auto type : {Endurance, Supplies, Mind, Health}) Set(type, 1000);
    Set(CampParameterType::Mood, 100);
}

void Castaway::Fly() {
    Adventure::FlyToIsland();
    // Waits up to 100 times 0.1, ten seconds. Nothing is thrown if the scene does not come;
    // OnIsland tells.
    for (int tenth = 0; tenth < 100 && !OnIsland(); ++tenth) _game.Pass(0.1);
    _game.Pass(2);
}

void Castaway::Land() {
    Fly();
    AnswerAll();
}

bool Castaway::Press(std::string_view nameOrText) {
    const bool pressed = HeadlessGame::Press(nameOrText);
    _game.Pass(2);
    return pressed;
}

// Only buttons with a text count, and the last one wins. True means that a popup was open, even if
// nothing in it could be pressed.
bool Castaway::AnswerPopup() {
    if (!Popup()) return false;
    ui::Button* last = nullptr;
    Popup()->Each<ui::Button>([&](ui::Button& button) {
        if (button.CanPress() && !button.Text->empty()) last = &button;
    });
    if (last) last->Press();
    return true;
}

void Castaway::AnswerAll() {
    for (int count = 0; count < 30 && Popup(); ++count) {
        // Checked before each answer, so the popups of a death or an ending stay open for the test
        // to read.
        if (Sees<Adventure::AdventureDeathPopup>() || Sees<Adventure::EndAdventurePopup>()) return;
        AnswerPopup();
        _game.Pass(2);
    }
}

void Castaway::GoHome() {
    // The sleep button is the mark of the main screen; five steps back are the limit.
    for (int steps = 0; steps < 5 && !HeadlessGame::FindButton("sleep"); ++steps) Press("back");
}

bool Castaway::Choose(NavigationElementType entry) {
    ui::Button* row = IslandRow([&](const NavigationPoint& point) { return point.Type == entry; });
    if (row) row->Press();
    _game.Pass(2);
    // Tells whether the row was there, not whether its press was accepted.
    return row;
}

bool Castaway::InCamp(NavigationElementType entry) {
    GoHome();
    OpenIslandDoor(_game, "AdventureOccupation");
    return Choose(entry);
}

void Castaway::Visit(ecs::Entity survivor) {
    GoHome();
    OpenIslandDoor(_game, "AdventureRelationships");
    if (auto* row =
            IslandRow([&](const NavigationPoint& point) { return NavigationUtils::EntityOf(point) == survivor; }))
        row->Press();
    _game.Pass(2);
}

void Castaway::LieDown() {
    GoHome();
    const int day = Day();
    Press("sleep");
    // If the day has not changed after the first press, the game is taken to be asking for
    // confirmation, and its yes button is found by its text.
    if (Day() == day) Press(LocalizationProvider::GetRandom({"adventure/run/NewDay"}, "go_to_sleep_yes"));
}

void Castaway::Sleep() {
    LieDown();
    AnswerAll();
}

IslandGame::IslandGame(std::uint64_t seed, std::shared_ptr<engine::MemoryDisk> disk) : HeadlessGame(seed, disk) {
    if (!disk) NewLife();
    Pass(1);
    // A stored run is left with its popups open, while a new one is played through the intro.
    disk ? Me.Fly() : Me.Land();
}
