/*
 * Holds the state of a running maze: the burglar, those who chase him, the walkable tiles and a
 * countdown. An NpcModel shares the burglar's model by pointer, so a change of his tile is visible
 * to whoever holds it. MapModel tracks occupied tiles apart from the agents' own Tyle, so whoever
 * moves an agent has to update both.
 */
#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"
#include "game/crime/burglary/MapPreset.h"

#include <limits>
#include <set>

namespace Systems::Activities {

/// The burglar.
struct PacmanModel {
    PacmanModel(Burglary::Tile tile, float speed, Burglary::Tile direction = {})
        : Speed(speed), Tyle(tile), Direction(direction) {}

    const float Speed;
    Burglary::Tile Tyle, Direction;
};

} // namespace Systems::Activities

namespace Systems::Activities::Burglary {

/// Where one can walk, and where somebody stands.
class MapModel {
public:
    // Floors may name a tile twice; the set keeps it once.
    explicit MapModel(const MapPreset& plan) : _nodes(plan.Floors.begin(), plan.Floors.end()) {}

    void AddAgent(Tile node) { _agents.insert(node); }
    // Agents are stored as tiles, not as persons: two on one tile count once, and a single removal
    // frees it.
    void RemoveAgent(Tile node) { _agents.erase(node); }
    bool IsFree(Tile node, bool includeAgents) const {
        return _nodes.contains(node) && !(includeAgents && _agents.contains(node));
    }

private:
    std::set<Tile> _nodes, _agents;
};

struct WallModel {
    Tile TylePosition;
    ui::Sprite Sprite;
};

/// A resident or a policeman.
class NpcModel {
public:
    NpcModel(float speed, float speedMultiplier, std::shared_ptr<Activities::PacmanModel> pacmanModel, Tile tile = {})
        : PacmanModel(std::move(pacmanModel)), Tyle(tile), _speed(speed), _speedMultiplier(speedMultiplier) {}

    const std::shared_ptr<Activities::PacmanModel> PacmanModel;
    Tile Tyle, Direction;
    engine::Signal<> OnPacmanCatch;

    float Speed() const { return _speed; }
    // The factor compounds: with speed 2 and multiplier 1.5, the first call gives 3 and the second
    // 4.5.
    float MultiplySpeed() { return _speed *= _speedMultiplier; }
    void Catch() const { OnPacmanCatch(); }

private:
    float _speed, _speedMultiplier;
};

struct PacmanWinGame {
    int LootedMoney = 0;
};
struct PacmanCatched {
    std::string CatcherName;
};

/// Calls back every so many seconds, so many times, and at most once a frame.
class Timer {
public:
    engine::Signal<> Callback;

    void Setup(float seconds, int repeats) {
        _seconds = _currentSeconds = seconds;
        _repeats = repeats;
    }
    void Stop() { Setup(Never, 0); }
    /// Its owner tells it of every frame.
    void Update(float frameSeconds) {
        // Setup(2, 3) with frames of 0.5 seconds fires on the fourth frame. With no repeats left
        // the countdown is not touched.
        if (_repeats < 1 || (_currentSeconds -= frameSeconds) > 0) return;
        Callback();
        // The wait restarts in full, so time by which a long frame overshot is dropped. A Stop
        // from inside the callback still holds, as the repeats then fall to -1, which is below 1.
        _currentSeconds = _seconds;
        --_repeats;
    }

private:
    static constexpr float Never = std::numeric_limits<float>::infinity();
    float _seconds = Never, _currentSeconds = Never;
    int _repeats = 0;
};

} // namespace Systems::Activities::Burglary
