#pragma once

#include "engine/Reflect.h"
#include "engine/Runtime.h"

#include <map>
#include <string>

/// Flags that tell the next scene how to start. A flag lives until its reader takes it out.
struct CrossSceneInfo {
    NESTED_ENUM(InfoType, SkipStartScreen, ShowAdventurePopup)

    static CrossSceneInfo& Instance() { return engine::Single<CrossSceneInfo>(); }
    std::map<std::string, bool> SceneInfo;
};
