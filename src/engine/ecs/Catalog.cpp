#include "engine/ecs/Catalog.h"

namespace ecs {

Catalog& Catalog::Instance() {
    static Catalog catalog;
    return catalog;
}

bool Catalog::AddSystem(std::string name, Factory factory) {
    if (!_systems.emplace(name, std::move(factory)).second) throw std::logic_error("two systems are called " + name);
    return true;
}

bool Catalog::AddOneFrame(std::string name, TypeId type) {
    if (!_oneFrames.emplace(name, type).second) throw std::logic_error("two events are called " + name);
    return true;
}

const Catalog::Factory* Catalog::FindSystem(const std::string& name) const {
    auto found = _systems.find(name);
    return found == _systems.end() ? nullptr : &found->second;
}

const TypeId* Catalog::FindOneFrame(const std::string& name) const {
    auto found = _oneFrames.find(name);
    return found == _oneFrames.end() ? nullptr : &found->second;
}

} // namespace ecs
