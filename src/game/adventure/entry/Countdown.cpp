#include "game/adventure/entry/Countdown.h"

#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/entry/IslandEntrance.h"

namespace Adventure {

void Countdown::OnEnable() { Start(EndTimeUpdate()); }

engine::Routine Countdown::EndTimeUpdate() {
    while (true) {
        const TextResource& words = SettingsProvider::Get<AdventureStartSettings>().Text;
        const auto left = EventWindow::TimeLeft();
        _timer = !left ? words("time_over") : EventWindow::HasBegun() ? words("just_found") : *left;
        if (OnTick) OnTick();
        co_await engine::RealSeconds(1);
    }
}

} // namespace Adventure
