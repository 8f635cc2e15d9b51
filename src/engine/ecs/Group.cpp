/*
 * Runs a tree of systems, nested groups and removal points in the order they were added. Init
 * first binds the whole tree and then initialises it; Run may follow any number of times, and
 * Destroy walks backwards.
 */
#include "engine/ecs/Group.h"

#include <algorithm>
#include <ranges>

namespace ecs {

void Group::Add(std::shared_ptr<System> system, std::string name) {
    _members.push_back(SystemMember{std::move(system), std::move(name)});
}

void Group::Add(std::shared_ptr<Group> group) { _members.push_back(std::move(group)); }

void Group::AddRemoval(TypeId type) { _members.push_back(type); }

// The list is taken by value: a nested group gets its parent's objects plus its own, while its own
// stay unknown to the parent and to sibling groups.
void Group::Bind(SharedObjects objects) {
    objects.insert(objects.end(), _objects.begin(), _objects.end());
    for (Member& member : _members) {
        if (auto* system = std::get_if<SystemMember>(&member))
            system->Object->Bind(_world, objects);
        else if (auto* group = std::get_if<std::shared_ptr<Group>>(&member))
            (*group)->Bind(objects);
    }
}

void Group::InitMembers() {
    // Set in nested groups too, so a later Init on one of them returns at once.
    _initialised = true;
    for (Member& member : _members) {
        if (auto* system = std::get_if<SystemMember>(&member))
            system->Object->Init();
        else if (auto* group = std::get_if<std::shared_ptr<Group>>(&member))
            (*group)->InitMembers();
    }
}

void Group::Init() {
    if (_initialised) return;
    // Every field in the tree is bound before the first system's Init runs, so that step can use
    // them all.
    Bind({});
    InitMembers();
}

void Group::Run() {
    // Goes by index and reads the size anew, so a system may add members while it runs; they get
    // their turn in the same pass.
    for (std::size_t i = 0; i < _members.size(); ++i) {
        Member& member = _members[i];
        if (auto* system = std::get_if<SystemMember>(&member)) {
            if (system->Enabled) system->Object->Run();
        } else if (auto* type = std::get_if<TypeId>(&member)) {
            _world.RemoveAll(*type);
        } else {
            std::get<std::shared_ptr<Group>>(member)->Run();
        }
    }
}

void Group::Destroy() {
    for (Member& member : std::views::reverse(_members)) {
        if (auto* system = std::get_if<SystemMember>(&member))
            system->Object->Destroy();
        else if (auto* group = std::get_if<std::shared_ptr<Group>>(&member))
            (*group)->Destroy();
    }
    // Lets a later Init bind and initialise everything again.
    _initialised = false;
}

// Looks at direct members only, not into nested groups; of several with one name, the first is
// switched.
void Group::Enable(std::string_view name, bool enabled) {
    for (Member& member : _members)
        if (auto* system = std::get_if<SystemMember>(&member); system && system->Name == name) {
            system->Enabled = enabled;
            return;
        }
    throw std::out_of_range("no system of this group is called " + std::string(name));
}

} // namespace ecs
