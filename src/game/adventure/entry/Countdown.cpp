/*
 * Rewrites the timer text once per real second, starting whenever the element is enabled, and
 * calls `OnTick` after the text is set, if anybody has asked for it.
 */
#include "game/adventure/entry/Countdown.h"

#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/entry/IslandEntrance.h"

namespace Adventure {

void Countdown::OnEnable() { Start(EndTimeUpdate()); }

engine::Routine Countdown::EndTimeUpdate() {
    while (true) {
        const TextResource& words = SettingsProvider::Get<AdventureStartSettings>().Text;
        const auto left = EventWindow::TimeLeft();
        _timer = left ? *left : words("time_over");
        if (OnTick) OnTick();
        co_await engine::RealSeconds(1);
    }
}

} // namespace Adventure
