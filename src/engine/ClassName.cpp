/*
 * Demangles a type's name and keeps what follows the last colon.
 */
#include "engine/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string engine::ClassName(std::type_index type) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    std::string name = full ? full.get() : type.name();
    // Without a colon rfind gives npos, and npos + 1 is 0, so the whole name stays.
    return name.substr(name.rfind(':') + 1);
}
