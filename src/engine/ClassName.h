#pragma once

#include <string>
#include <typeindex>

namespace engine {

/// As it stands in the code, without its namespace: `ClassName(typeid(*popup))`.
std::string ClassName(std::type_index type);

} // namespace engine
