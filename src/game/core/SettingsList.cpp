/*
 * Writes the warning for FirstOf, naming the class it looked for.
 */
#include "game/core/SettingsList.h"

#include "engine/ClassName.h"
#include "engine/Log.h"

void Settings::WarnOfMissing(const std::type_info& type) {
    engine::LogWarning("Not found settings of type \"" + engine::ClassName(type) + "\"");
}
