#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace engine {

/// Everything that lives as long as the process hangs on one object, so that a test can make a fresh one and throw
/// it away. Ask for a part by its type: `engine::Single<EventSystem>()`. Parts are made on first use and destroyed in
/// reverse order. Interfaces (clock, disk, sound) have no default: whoever starts the program provides them.
class Runtime {
public:
    Runtime();
    ~Runtime();
    Runtime(const Runtime&) = delete;
    Runtime& operator=(const Runtime&) = delete;

    /// The newest runtime that is alive; one is made when there is none.
    static Runtime& Current();

    template<class T> T& Of() {
        if (void* found = Find(typeid(T))) return *static_cast<T*>(found);
        if constexpr (std::is_abstract_v<T> || !std::is_default_constructible_v<T>)
            throw std::logic_error(std::string("no service was provided for ") + typeid(T).name());
        else
            return Provide<T>(std::make_shared<T>());
    }

    template<class T> bool Has() const { return Find(typeid(T)) != nullptr; }

    /// Puts `service` in the place of T; an older one is let go.
    template<class T> T& Provide(std::shared_ptr<T> service) {
        T& result = *service;
        Store(typeid(T), std::const_pointer_cast<std::remove_const_t<T>>(service));
        return result;
    }

private:
    void* Find(std::type_index type) const;
    void Store(std::type_index type, std::shared_ptr<void> service);

    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> _services;
    std::unordered_map<std::type_index, void*> _byType;
    Runtime* _previous;
};

template<class T> T& Single() { return Runtime::Current().Of<T>(); }

} // namespace engine
