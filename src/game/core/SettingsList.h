#pragma once

#include <typeinfo>

namespace Settings {

void WarnOfMissing(const std::type_info& type);

/// The first of this class in a list of pointers to settings; none, and a warning, when there is none.
template<class T> T* FirstOf(const auto& list) {
    for (const auto& settings : list)
        if (auto* found = dynamic_cast<T*>(settings.get())) return found;
    WarnOfMissing(typeid(T));
    return nullptr;
}

} // namespace Settings
