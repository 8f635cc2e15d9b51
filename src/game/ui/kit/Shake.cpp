/*
 * Swings an element sideways along a sine curve and brings it back to rest.
 */
#include "game/ui/kit/Shake.h"

#include <cmath>
#include <numbers>

void Shake::Start(double seconds, float width, int swings, std::function<void()> done) {
    // A second start in mid-swing would take the shifted offset for the resting place.
    if (Playing()) return;
    _motion = engine::Motion();
    _motion.Add(seconds, engine::Ease::OutQuart, [this, width, swings, rest = *_element.Offset](float t) {
        float swing = t >= 1 ? 0 : std::sin(t * static_cast<float>(swings) * std::numbers::pi_v<float>);
        _element.Offset = rest + ui::Vec{width * swing, 0};
    });
    if (done) _motion.OnDone(std::move(done));
    _element.Keep(_motion).Start();
}
