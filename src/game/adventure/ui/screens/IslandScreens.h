#pragma once

#include "game/ui/screens/ScreenManager.h"

namespace Adventure {

/// The island's screens are namesakes of the life's, so they are known by longer names.
inline constexpr const char* IslandMainScreenName = "Adventure.MainScreenController";
inline constexpr const char* SurvivorScreenName = "Adventure.NpcScreenController";
inline constexpr const char* InventoryScreenName = "InventoryScreenController";

template<class Controller> bool RegisterIslandScreen(const char* name) {
    return ScreenManager::Register(
        name, typeid(Controller), []() -> std::unique_ptr<ScreenController> { return std::make_unique<Controller>(); });
}

} // namespace Adventure
