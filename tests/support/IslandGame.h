#pragma once

#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"

/// Plays the island in a game, by its buttons.
class Castaway {
public:
    explicit Castaway(HeadlessGame& game) : _game(game) {}

    static bool OnIsland();
    static PopupViewBase* Popup() { return PopupViewManager::Instance().CurrentPopup(); }
    template<class Record> static bool Sees() { return Popup() && Popup()->Shows<Record>(); }
    /// All that the open popup says.
    static std::string Reads() { return Popup() ? HeadlessGame::WordsOf(*Popup()) : ""; }
    static int& Gems() { return Adventure::AdventureGlobalState::Instance().GemCount; }
    static int Day() { return Adventure::AdventureGlobalState::Instance().CurrentDays(); }
    template<class Type> static float Has(Type type) { return Adventure::Island().ValueOf(type).Value(); }
    template<class Type> static void Set(Type type, float value) { Adventure::Island().ValueOf(type).Set(value); }
    /// The castaway's four values and the mood, to the top.
    static void Thrive();

    /// From a life to the island, where the intro or the stored run waits.
    void Fly();
    /// The same, and through the intro.
    void Land();
    /// Presses, and waits for what follows.
    bool Press(std::string_view nameOrText);
    /// Presses the last button of the open popup. False when none is open.
    static bool AnswerPopup();
    /// Answers popups by their last button, until there is none or the run is about to end.
    void AnswerAll();
    /// Back to the main screen.
    void GoHome();
    /// Presses the row of this entry on the open screen.
    bool Choose(NavigationElementType entry);
    /// From anywhere: the camp's list, and this row of it.
    bool InCamp(NavigationElementType entry);
    /// From anywhere to somebody's screen.
    void Visit(ecs::Entity survivor);
    /// Goes to bed, and leaves the night's popups open.
    void LieDown();
    void Sleep();

private:
    HeadlessGame& _game;
};

/// A game whose player has just come through the island's intro.
class IslandGame : public HeadlessGame {
public:
    /// With the disk of an earlier game it goes on with the run that is stored there.
    explicit IslandGame(std::uint64_t seed = 1, std::shared_ptr<engine::MemoryDisk> disk = {});
    Castaway Me{*this};
};
