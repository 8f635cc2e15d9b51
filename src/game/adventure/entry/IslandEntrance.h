#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/notices/NewContentPreview.h"

#include <functional>
#include <vector>

namespace Adventure {

// The way from a life to the island.

struct AdventureStartSettings : Settings::Base {
    FIELDS(AdventureStartSettings, Text)
    TextResource Text{"adventure/AdventureStart"};
};

struct AdventureStartPopup : Popup {
    std::vector<MedalStateSettings> MedalStateSettingsList;
    bool HasCurrentTry = false; ///< a run waits
    /// For who shows something else in the same queue when the player stays.
    std::function<void()> OnBack;
};

/// The announcement, once an installation.
struct IslandNewContentPreview : NewContentPreview {};
/// On the bus: from now on the main screen has its button.
struct IslandUpdatePreviewShowed {};

/// Asks for a start that is paid for with a video.
struct ShowAdForAdventureStartRequest {};

/// The preferences that remember that the island was announced, and that its button may show.
inline constexpr const char* ISLAND_KEY = "IslandUpdateNotificationShown";
inline constexpr const char* IslandButtonKey = "ADVIsland_update_preview_showed";
/// The tag of the buttons that leave the life for the island.
inline constexpr const char* FlightTag = "ToIsland";

/// In this queue of popups, or on its own.
void ShowAdventureStartPopup(const std::string& popupQueueId = {}, std::function<void()> onBack = {});
/// Saves the life, and leaves it.
void FlyToIsland();

} // namespace Adventure
