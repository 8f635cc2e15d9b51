#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"

namespace Adventure {

/// For how long the island is still new, second by second while it is shown; after that, the word for "open".
class Countdown : public ui::Element {
public:
    using Element::Element;
    /// After every second's change.
    std::function<void()> OnTick;

private:
    void OnEnable() override;
    engine::Routine EndTimeUpdate();

    /// The title stands only before a time.
    ui::Text _timerTitle{this, "timerTitle"}, _timer{this, "timer"};
};

} // namespace Adventure
