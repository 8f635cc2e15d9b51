#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"

namespace Adventure {

/// The time until the island begins, then for how long it is new, second by second while it is shown; after that, the
/// word for "open".
class Countdown : public ui::Element {
public:
    using Element::Element;
    /// After every second's change.
    std::function<void()> OnTick;

private:
    void OnEnable() override;
    engine::Routine EndTimeUpdate();

    ui::Text _timer{this, "timer"};
};

} // namespace Adventure
