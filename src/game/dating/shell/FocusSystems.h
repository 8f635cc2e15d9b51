#pragma once

#include "engine/ecs/System.h"
#include "game/dating/model/Events.h"

namespace DatingSim {

/// Asks the server again when the player comes back to the window, but not more than every four seconds. Who overrides
/// `Init` calls this one first.
class AbstractOnApplicationFocusSystem : public ecs::System, public EventListener {
public:
    static constexpr double UpdateCoolDown = 4;

    void Init() override {
        EventSystem::Subscribe<DatingSim_AppFocusChangedEvent>(this, [this](DatingSim_AppFocusChangedEvent focus) {
            const double now = engine::Single<engine::Clock>().Seconds();
            if (!focus.HasFocus || now - _lastUpdate < UpdateCoolDown) return;
            _lastUpdate = now;
            ExecuteOnAppFocus();
        });
        EventSystem::Subscribe<DatingSim_ConnectionRestoredEvent>(this, [this](auto) { ExecuteOnAppFocus(); });
    }

protected:
    /// Also, and always, when the connection has come back.
    virtual void ExecuteOnAppFocus() = 0;

private:
    double _lastUpdate = 0;
};

class AbstractAppFocusAndConnectionRestoredSystem : public AbstractOnApplicationFocusSystem {
protected:
    virtual void OnAppFocusOrConnectionRestored() = 0;

private:
    void ExecuteOnAppFocus() final { OnAppFocusOrConnectionRestored(); }
};

} // namespace DatingSim
