#pragma once

#include "engine/ui/Element.h"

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
    std::optional<GameType> _activeGameType;
};
