#pragma once

#include <string>
#include <typeinfo>

namespace engine {

/// As it stands in the code, without its namespace: `ClassName(typeid(*popup))`.
std::string ClassName(const std::type_info& type);

} // namespace engine
