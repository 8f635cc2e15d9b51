/*
 * Maps names to system factories and event types; the registration macros fill it during static
 * initialisation.
 */
#include "engine/ecs/Catalog.h"

namespace ecs {

// Made on first use, because registrations in different source files run in no fixed order.
Catalog& Catalog::Instance() {
    static Catalog catalog;
    return catalog;
}

// The result is there to initialise a static, which is what makes the registration run.
bool Catalog::AddSystem(const char* name, Factory factory) {
    if (!_systems.emplace(name, factory).second) throw std::logic_error("two systems are called " + std::string(name));
    return true;
}

bool Catalog::AddOneFrame(const char* name, TypeId type) {
    if (!_oneFrames.emplace(name, type).second) throw std::logic_error("two events are called " + std::string(name));
    return true;
}

const Catalog::Factory* Catalog::FindSystem(const std::string& name) const {
    auto found = _systems.find(name);
    // Map entries do not move, so the pointer outlasts later registrations.
    return found == _systems.end() ? nullptr : &found->second;
}

const TypeId* Catalog::FindOneFrame(const std::string& name) const {
    auto found = _oneFrames.find(name);
    return found == _oneFrames.end() ? nullptr : &found->second;
}

} // namespace ecs
