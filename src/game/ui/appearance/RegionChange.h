#pragma once

#include "game/model/looks/FaceSettings.h"

namespace appearance {

/// A slot under an artist's hands: tells when its place or size has changed. No screen uses it yet.
struct RegionChange {
    std::string Attachment, Region;
    Vector2 Offset;
    float Scale = 1;
    Vector2 OriginScale{1, 1};
    std::function<void()> ValueChanged;

    void Update() {
        bool changed = Moved(Offset, _prevOffset) | Moved(OriginScale, _prevOriginScale);
        if (Scale != _prevScale) {
            _prevScale = Scale;
            changed = true;
        }
        if (changed && ValueChanged) ValueChanged();
    }

private:
    static bool Moved(const Vector2& now, Vector2& before) {
        float x = now.X - before.X, y = now.Y - before.Y;
        if (x * x + y * y < 1e-10f) return false;
        before = now;
        return true;
    }
    Vector2 _prevOffset, _prevOriginScale{1, 1};
    float _prevScale = 1;
};

} // namespace appearance
