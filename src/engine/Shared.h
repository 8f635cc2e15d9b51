#pragma once

#include <memory>
#include <utility>

namespace engine {

namespace detail {
std::shared_ptr<void> Own(void* object, void (*destroy)(void*));
template<class T> void Delete(void* object) { delete static_cast<T*>(object); }
} // namespace detail

/// `std::make_shared` for templates and macros that are used with hundreds of types. That one compiles a class and a
/// dozen functions for each of them; this one a single function, for the price of a second allocation.
template<class T, class As = T, class... Arguments> std::shared_ptr<As> MakeShared(Arguments&&... arguments) {
    if constexpr (requires(T & object) { object.weak_from_this(); }) {
        return std::make_shared<T>(std::forward<Arguments>(arguments)...);
    } else {
        T* object = new T(std::forward<Arguments>(arguments)...);
        return {detail::Own(object, &detail::Delete<T>), static_cast<As*>(object)};
    }
}

} // namespace engine
