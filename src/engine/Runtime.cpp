/*
 * Keeps a stack of runtimes, each remembering the one it found, and hands out parts by slot
 * number. Store gives a type its slot number once for all runtimes, then records the part twice:
 * owned, in order of making, and as a bare pointer for fast lookup by slot. Runtimes must end in
 * reverse order of their making, since each restores its predecessor.
 */
#include "engine/Runtime.h"

#include <algorithm>

namespace engine {

namespace {
Runtime* current = nullptr;
}

Runtime::Runtime() : _previous(current) { current = this; }

Runtime::~Runtime() {
    // Parts may still ask for each other while they go, so each leaves its slot only after its destructor ran.
    while (!_services.empty()) {
        // Taken off the list before it is destroyed, so a part that its destructor asks for first
        // is appended and destroyed by a later round.
        auto [slot, service] = std::move(_services.back());
        _services.pop_back();
        service.reset();
        _bySlot[slot] = nullptr;
    }
    current = _previous;
}

Runtime& Runtime::Current() {
    if (!current) {
        static Runtime standing;
        current = &standing;
    }
    return *current;
}

void* Runtime::Find(std::size_t slot) const { return slot < _bySlot.size() ? _bySlot[slot] : nullptr; }

void* Runtime::Store(std::size_t& slot, std::shared_ptr<void> service) {
    static std::size_t lastSlot = 0;
    if (!slot) slot = ++lastSlot;
    if (slot >= _bySlot.size()) _bySlot.resize(slot + 1);
    void* object = _bySlot[slot] = service.get();
    // A replacement takes over its predecessor's place in the order of destruction. The swap
    // leaves the old part in the parameter, so it is let go after the slot already points to the
    // new one.
    auto place = std::find_if(_services.begin(), _services.end(), [&](auto& entry) { return entry.first == slot; });
    if (place == _services.end())
        _services.emplace_back(slot, std::move(service));
    else
        place->second.swap(service);
    return object;
}

void Runtime::ThrowMissing(const std::type_info& type) {
    throw std::logic_error(std::string("no service was provided for ") + type.name());
}

} // namespace engine
