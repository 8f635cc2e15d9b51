#pragma once

#include "engine/ui/Element.h"

/// A shiver from side to side that tells "look here". An element that shakes is not shaken again.
class Shake {
public:
    explicit Shake(ui::Element& element) : _element(element) {}
    /// What a missing choice does.
    void Start() { Start(0.5, 20, 7); }
    void Start(double seconds, float width, int swings, std::function<void()> done = {});
    bool Playing() const { return _motion.Running(); }

private:
    ui::Element& _element;
    engine::Motion _motion;
};
