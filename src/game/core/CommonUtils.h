#pragma once

#include "engine/Reflect.h"

#include <map>
#include <string>

ENUM(Level4, Low, Average, High, Best)

namespace CommonUtils {

/// Reports a state that should not be. The player sees nothing and the game goes on.
void SendHandledError(const std::string& message);
void SendHandledError(const std::map<std::string, std::string>& parameters);

/// The quarter in which a value between 0 and 1 lies.
Level4 NormalizedValueToLevel4(float value);

} // namespace CommonUtils
