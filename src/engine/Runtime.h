#pragma once

#include "engine/Shared.h"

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
        if (void* found = Find(SlotOf<T>)) return *static_cast<T*>(found);
        if constexpr (std::is_abstract_v<T> || !std::is_default_constructible_v<T>)
            ThrowMissing(typeid(T));
        else
            return *static_cast<T*>(Store(SlotOf<T>, MakeShared<T, void>()));
    }

    template<class T> bool Has() const { return Find(SlotOf<T>) != nullptr; }

    /// Puts `service` in the place of T; an older one is let go.
    template<class T> T& Provide(std::shared_ptr<T> service) {
        return *static_cast<T*>(Store(SlotOf<T>, std::move(service)));
    }

private:
    /// Where every runtime keeps its T; 0 until the first one is stored.
    template<class T> static constinit inline std::size_t SlotOf = 0;

    void* Find(std::size_t slot) const;
    void* Store(std::size_t& slot, std::shared_ptr<void> service);
    [[noreturn]] static void ThrowMissing(const std::type_info& type);

    std::vector<std::pair<std::size_t, std::shared_ptr<void>>> _services; // in the order of their making
    std::vector<void*> _bySlot;
    Runtime* _previous;
};

template<class T> T& Single() { return Runtime::Current().Of<T>(); }

} // namespace engine
