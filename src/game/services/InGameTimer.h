#pragma once

#include "engine/ui/Element.h"

#include <array>
#include <optional>

/// Counts how long the game has been played: in all, and in each of its three modes. The sums lie in the global save
/// record.
class InGameTimer : public ui::View {
public:
    enum class GameType { Vitora, Adventure, Dating };

    bool HasPicture() const override { return false; }
    /// None before the loading scene has started it.
    static InGameTimer* Instance();
    static void Initialize();

    /// The scene of a mode tells when it is on.
    void ActivateCounter(GameType gameType) { _activeGameType = gameType; }
    /// Does nothing when another mode has taken over.
    void DeactivateCounter(GameType gameType) {
        if (_activeGameType == gameType) _activeGameType.reset();
    }

private:
    void OnUpdate() override;
    void OnPause(bool isPaused) override { _isPaused = isPaused; }
    void OnQuit() override { SaveTimeOfDating(); }
    /// The dating app saves nothing of the life's, and the next life would load the sums as they were before it.
    void SaveTimeOfDating();

    std::optional<GameType> _activeGameType;
    /// A float cannot count frames for long. One for each mode, and the total.
    std::array<double, 4> _exact{};
    bool _isPaused = false, _hasDated = false;
};
