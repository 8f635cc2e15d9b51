#pragma once

#include "game/ui/popups/ShowPopup.h"

#include <functional>
#include <string>
#include <vector>

/// Popups as the game shows them, one or more for each record. The window's test opens them all, and `tools/shots`
/// writes their pictures. A feature with a popup of its own adds a file in `popups/`:
///
///     POPUP_SAMPLE(DeathByCake) { return ShowPopup(DeathPopup{...}); }
struct PopupSample {
    std::string Name;
    std::function<ShowPopup()> Make;

    static std::vector<PopupSample>& All() {
        static std::vector<PopupSample> samples;
        return samples;
    }
    static bool Add(std::string name, std::function<ShowPopup()> make) {
        All().push_back({std::move(name), std::move(make)});
        return true;
    }
};

#define POPUP_SAMPLE(Name)                                                                                             \
    static ShowPopup Name##Sample();                                                                                   \
    [[maybe_unused]] static const bool Name##Known = PopupSample::Add(#Name, &Name##Sample);                           \
    static ShowPopup Name##Sample()
