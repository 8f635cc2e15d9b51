#pragma once

#include "engine/ui/Element.h"
#include "game/app/Pipeline.h"
#include "game/core/EventSystem.h"
#include "game/model/WorldDateModule.h"

/// Drives a life or the island: owns the world and its systems, runs them once a frame, and saves at once when the
/// system takes the game away. Whoever finds a fault stops it.
class WorldDriver : public ui::View, public EventListener {
public:
    ~WorldDriver() override;
    bool HasPicture() const override { return false; }

    /// No frame runs, and nothing is saved, until `RunSystemsUpdate`.
    void StopSystemsUpdate() { _errorOccured = true; }
    void RunSystemsUpdate() { _errorOccured = false; }
    /// A new world with new systems, loaded from what is saved.
    void RestartSystems();
    void DestroySystems();

protected:
    virtual Pipeline::Built BuildSystems(ecs::World& world) = 0;

    void OnStart() override;
    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnPause(bool isPaused) override;
    void OnQuit() override;

private:
    void InitSystems();
    template<class Notice> void Tell(Notice notice);

    std::unique_ptr<ecs::World> _world;
    Pipeline::Built _systems;
    std::shared_ptr<WorldDateModule> _worldDateModule;
    bool _systemDebug = true, _errorOccured = false;
};
