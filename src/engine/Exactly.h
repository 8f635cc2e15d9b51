#pragma once

#include <type_traits>
#include <typeinfo>

namespace engine {

/// A `dynamic_cast` to a class that has no descendants, many times as quick. For what is asked in one frame about every
/// place that a whole town ever worked at.
template<class T, class Base> T* Exactly(Base* object) {
    static_assert(std::is_final_v<T>);
    return object && typeid(*object) == typeid(T) ? static_cast<T*>(object) : nullptr;
}

} // namespace engine
