#pragma once

/// Whether the player may let a year pass. Energy is unlimited, so the answer is always yes.
struct EnergyState {
    float Value = 0, MaxValue = 0;
    float UnlimitedTime = 0;
    bool UnlimitedEnabled = false;

    /// That of the running world.
    static EnergyState Current();
};

namespace Components {
/// On the one entity that holds the state.
struct EnergyStateComponent {
    ::EnergyState EnergyState;
};
} // namespace Components
