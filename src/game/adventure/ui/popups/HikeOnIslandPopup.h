#pragma once

#include "game/adventure/core/Kinds.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/DropdownSettings.h"

#include <map>

namespace Adventure {

/// The map: where to, and with whom.
struct HikeOnIslandPopup : Popup {
    /// The zones that were found, and whether one can go there today.
    std::map<IslandZoneType, bool> ZoneStates;
    /// The companions by their ids; nobody's is empty.
    std::shared_ptr<::DropdownSettings<std::string>> DropdownSettings;
    /// It has to hide the popup.
    std::function<void(const std::string& npcId, IslandZoneType)> StartMissionAction;
    /// When the hike cannot start.
    std::function<void()> ShowOfferAction;
    std::function<bool(IslandZoneType)> AvailabilityCheckAction;
};

} // namespace Adventure
