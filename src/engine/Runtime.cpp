#include "engine/Runtime.h"

#include <algorithm>

namespace engine {

namespace {
Runtime* current = nullptr;
}

Runtime::Runtime() : _previous(current) { current = this; }

Runtime::~Runtime() {
    // Parts may still ask for each other while they go, so each leaves the map only after its destructor ran.
    while (!_services.empty()) {
        auto [type, service] = std::move(_services.back());
        _services.pop_back();
        service.reset();
        _byType.erase(type);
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

void* Runtime::Find(std::type_index type) const {
    auto found = _byType.find(type);
    return found == _byType.end() ? nullptr : found->second;
}

void Runtime::Store(std::type_index type, std::shared_ptr<void> service) {
    _byType[type] = service.get();
    auto place = std::find_if(_services.begin(), _services.end(), [&](auto& entry) { return entry.first == type; });
    if (place == _services.end())
        _services.emplace_back(type, std::move(service));
    else
        place->second.swap(service);
}

} // namespace engine
