#pragma once

#include "engine/ecs/System.h"

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace ecs {

/// An ordered list of systems, nested groups and removal points. The world's pipeline is one group.
class Group {
public:
    explicit Group(World& world) : _world(world) {}
    Group(const Group&) = delete;
    Group& operator=(const Group&) = delete;

    template<class T, class... Arguments> T& Add(Arguments&&... arguments) {
        auto system = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        Add(system);
        return *system;
    }
    void Add(std::shared_ptr<System> system, std::string name = {});
    void Add(std::shared_ptr<Group> group);
    /// Takes every component of these types from every entity when a run gets here.
    template<class... T> void RemoveHere() { (AddRemoval(IdOf<T>()), ...); }
    void AddRemoval(TypeId type);

    /// Handed objects reach every system field of this group and the groups in it that accepts their type.
    void Inject(std::shared_ptr<Shared> object) { _objects.push_back(std::move(object)); }

    /// Binds and initialises every system once, in order. A group that was initialised with its parent is skipped.
    void Init();
    void Run();
    /// Runs the destroy steps in reverse order.
    void Destroy();

    /// Skips only the run step of the system added under this name.
    void Enable(std::string_view name, bool enabled);

private:
    struct SystemMember {
        std::shared_ptr<System> Object;
        std::string Name;
        bool Enabled = true;
    };
    using Member = std::variant<SystemMember, std::shared_ptr<Group>, TypeId>;

    void Bind(SharedObjects objects);
    void InitMembers();

    World& _world;
    std::vector<Member> _members;
    SharedObjects _objects;
    bool _initialised = false;
};

} // namespace ecs
