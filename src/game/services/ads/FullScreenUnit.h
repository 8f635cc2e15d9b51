#pragma once

#include "engine/platform/AdsSdk.h"

/// Keeps an advertisement that fills the screen loaded: anew after each show, and after a failure with ever more
/// patience.
class FullScreenUnit {
public:
    explicit FullScreenUnit(engine::AdKind kind);
    ~FullScreenUnit() { _retry.Kill(); }

    void Load() const;
    bool IsReady() const;
    /// False when it is not loaded.
    bool TryShow() const;

private:
    void RetryLater();

    engine::AdKind _kind;
    int _retryAttempt = 0;
    engine::Motion _retry;
    std::vector<engine::Subscription> _events;
};
