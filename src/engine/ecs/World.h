#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <new>
#include <span>
#include <stdexcept>
#include <typeinfo>
#include <utility>
#include <vector>

namespace ecs {

class World;
class FilterCore;
struct ComponentKind;

using TypeId = std::uint16_t;

TypeId NextTypeId();

/// Every world of this run by its number, so that an old handle can always ask whether its world still lives. Only
/// grows; there is one entry a world.
extern World** AllWorlds;

/// 0 until the type is first asked for.
template<class T> constinit inline TypeId KnownTypeId = 0;

/// A small number for each component type, the same for the whole run.
template<class T> TypeId IdOf() {
    if (!KnownTypeId<T>) KnownTypeId<T> = NextTypeId();
    return KnownTypeId<T>;
}

/// A handle that can be kept for as long as one likes: when its entity or its whole world is gone it answers "dead".
/// The default handle stands for no entity.
class Entity {
public:
    Entity() = default;

    bool Alive() const;
    explicit operator bool() const { return Alive(); }
    bool operator==(const Entity&) const = default;

    template<class T> bool Has() const;
    /// The component, or none.
    template<class T> T* TryGet() const;
    /// The component; an entity without it gets one with default values first.
    template<class T> T& GetOrAdd() const;
    /// The component, which must be there.
    template<class T> T& At() const;
    /// Adds the component or replaces the one that is there.
    template<class T> T& Put(T component) const;
    /// The entity goes with its last component.
    template<class T> void Remove() const;
    void Destroy() const;

    /// Empty when the world is gone.
    World* Home() const { return AllWorlds[_world]; }
    std::uint32_t Index() const { return _index; }

private:
    friend class World;
    friend class FilterCore;
    Entity(std::uint32_t world, std::uint32_t index, std::uint32_t generation)
        : _world(world), _index(index), _generation(generation) {}

    inline void* Find(TypeId type) const;
    [[noreturn]] static void ThrowMissing(const std::type_info& component);
    /// The two halves of adding a component, before and after it is made.
    void* BeginAdding(TypeId type, const ComponentKind& kind) const;
    void EndAdding(TypeId type) const;
    void Remove(TypeId type) const;

    std::uint32_t _world = 0;
    std::uint32_t _index = 0;
    std::uint32_t _generation = 0;
};

/// All that a pool has to know of its components.
struct ComponentKind {
    std::size_t Size;
    void (*Destroy)(void* component);
    const std::type_info& Native;
};
template<class T> void DestroyComponent(void* component) { static_cast<T*>(component)->~T(); }
template<class T> inline constexpr ComponentKind KindOf{sizeof(T), &DestroyComponent<T>, typeid(T)};

/// Storage of one component type. Components lie in pages of 64 by entity index, so a reference stays good while other
/// components come and go. It is no template, or every folder would compile it anew for each type that it touches.
class Pool {
public:
    explicit Pool(const ComponentKind& kind) : _kind(kind) {}
    ~Pool();
    Pool(const Pool&) = delete;
    Pool& operator=(const Pool&) = delete;

    bool Has(std::uint32_t index) const { return index < _end && _pages[index >> 6].Present >> (index & 63) & 1; }
    void* At(std::uint32_t index) const { return _pages[index >> 6].Places + (index & 63) * _size; }
    std::size_t Count() const { return _count; }
    std::vector<std::uint32_t> Owners() const;

    /// Where the component of this entity is to be made; `Insert` follows when it stands.
    void* RoomFor(std::uint32_t index);
    void Insert(std::uint32_t index);
    void Erase(std::uint32_t index);

private:
    struct Page {
        std::uint64_t Present = 0; // a bit for each place
        std::byte* Places = nullptr;
    };
    const ComponentKind& _kind;
    const std::size_t _size = _kind.Size;
    std::vector<Page> _pages;
    std::uint32_t _end = 0; // of the indices that the pages reach
    std::size_t _count = 0;
};

/// Keeps a filter listener attached; letting it go detaches it.
class ListenerToken {
public:
    ListenerToken() = default;
    ListenerToken(std::weak_ptr<FilterCore> filter, int id) : _filter(std::move(filter)), _id(id) {}
    ListenerToken(ListenerToken&& other) noexcept { std::swap(_filter, other._filter), std::swap(_id, other._id); }
    ListenerToken& operator=(ListenerToken&& other) noexcept {
        std::swap(_filter, other._filter);
        std::swap(_id, other._id);
        return *this;
    }
    ~ListenerToken();

private:
    std::weak_ptr<FilterCore> _filter;
    int _id = 0;
};

/// The entities that carry all included and no excluded component types, in the order in which they came in.
/// While it is walked, entities and components change at once but who belongs waits: the walk sees a stable set, and
/// skips those that died under way.
class FilterCore : public std::enable_shared_from_this<FilterCore> {
public:
    FilterCore(World* world, std::vector<TypeId> included, std::vector<TypeId> excluded)
        : _world(world), _included(std::move(included)), _excluded(std::move(excluded)) {}

    using Listener = std::function<void(Entity)>;
    [[nodiscard]] ListenerToken Listen(Listener entered, Listener left);
    void Forget(int id);

    void Lock();
    void Unlock();
    std::size_t VisibleCount() const { return _locks ? _visible : _members.size(); }
    /// Finds the next member from this place of the walk on, and tells its place, or `End`.
    inline std::size_t FindFrom(std::size_t place, Entity& member) const;
    static constexpr std::size_t End = static_cast<std::size_t>(-1);
    Entity First() const;
    Entity Last() const;
    std::size_t Count() const;

private:
    friend class World;
    struct Member {
        std::uint32_t Index;
        std::uint32_t Generation; // 0 when it left
    };

    bool Matches(std::uint32_t index) const;
    bool Contains(std::uint32_t index) const { return index < _place.size() && _place[index] != 0; }
    void Enter(std::uint32_t index);
    void Leave(std::uint32_t index);
    void Compact();
    void Notify(bool entered, std::uint32_t index);

    World* _world;
    std::vector<TypeId> _included, _excluded;
    std::vector<Member> _members;
    std::vector<std::uint32_t> _place; // by entity index: place in _members + 1, or 0
    std::size_t _visible = 0;
    std::size_t _leftCount = 0;
    int _locks = 0;
    struct Listening {
        int Id;
        Listener Entered, Left;
    };
    std::vector<Listening> _listeners;
    int _nextListener = 1;
};

/// Entities and their components. Handles into a world that is gone are dead, never dangling.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    /// An empty entity. It disappears with its last component, not before it got one.
    Entity Create();
    /// A fresh entity carrying `component`: the way to send a request or an event.
    template<class T> Entity Post(T component) {
        Entity entity = Create();
        entity.Put(std::move(component));
        return entity;
    }
    void Destroy(Entity entity);
    bool Alive(Entity entity) const {
        return entity._world == _serial && _generations[entity._index] == entity._generation;
    }

    template<class T> T* TryGet(Entity entity) const {
        return Alive(entity) ? static_cast<T*>(Find(KnownTypeId<T>, entity._index)) : nullptr;
    }
    template<class T> T& Put(Entity entity, T component) { return entity.Put(std::move(component)); }
    template<class T> void Remove(Entity entity) { entity.Remove<T>(); }

    /// Takes components of one type from everybody: a removal point of the pipeline.
    void RemoveAll(TypeId type);

    std::shared_ptr<FilterCore> FilterOf(std::vector<TypeId> included, std::vector<TypeId> excluded);
    std::size_t EntityCount() const { return _alive; }
    /// How many entities carry a component of this type.
    std::size_t CountOf(TypeId type) const { return type < _pools.size() && _pools[type] ? _pools[type]->Count() : 0; }
    /// For objects that may outlive the world they look at.
    std::weak_ptr<World*> Life() const { return _life; }

private:
    friend class Entity;
    friend class FilterCore;

    void* Find(TypeId type, std::uint32_t index) const {
        const Pool* pool = type < _pools.size() ? _pools[type].get() : nullptr; // 0 has no pool
        return pool && pool->Has(index) ? pool->At(index) : nullptr;
    }

    using FiltersByType = std::vector<std::vector<FilterCore*>>;
    void EnterFilters(const FiltersByType& filters, TypeId type, std::uint32_t index);
    void LeaveFilters(const FiltersByType& filters, TypeId type, std::uint32_t index);
    void RemoveType(TypeId type, std::uint32_t index);
    void Dispose(std::uint32_t index);
    void Recycle();

    std::uint32_t _serial;
    std::shared_ptr<World*> _life;
    std::vector<std::uint32_t> _generations;
    std::vector<std::vector<TypeId>> _types; // of each entity
    std::vector<std::uint32_t> _free, _freeLater;
    std::size_t _alive = 0;
    int _locks = 0;
    std::vector<std::unique_ptr<Pool>> _pools;
    std::vector<std::shared_ptr<FilterCore>> _filters;
    FiltersByType _including, _excluding;
};

inline std::size_t FilterCore::FindFrom(std::size_t place, Entity& member) const {
    for (std::size_t end = VisibleCount(); place < end; ++place) {
        const Member& found = _members[place];
        if (_world->_generations[found.Index] != found.Generation) continue;
        member = {_world->_serial, found.Index, found.Generation};
        return place;
    }
    return End;
}

inline bool Entity::Alive() const {
    World* world = Home();
    return world && world->_generations[_index] == _generation;
}

inline void* Entity::Find(TypeId type) const { return Alive() ? Home()->Find(type, _index) : nullptr; }

template<class T> bool Entity::Has() const { return Find(KnownTypeId<T>) != nullptr; }
template<class T> T* Entity::TryGet() const { return static_cast<T*>(Find(KnownTypeId<T>)); }
template<class T> T& Entity::GetOrAdd() const {
    T* found = TryGet<T>();
    return found ? *found : Put(T{});
}
template<class T> T& Entity::At() const {
    if (void* found = Find(KnownTypeId<T>)) return *static_cast<T*>(found);
    ThrowMissing(typeid(T));
}
template<class T> T& Entity::Put(T component) const {
    static_assert(alignof(T) <= alignof(std::max_align_t));
    if (void* old = Find(KnownTypeId<T>)) return *static_cast<T*>(old) = std::move(component);
    T* made = new (BeginAdding(IdOf<T>(), KindOf<T>)) T(std::move(component));
    EndAdding(KnownTypeId<T>);
    return *made;
}
template<class T> void Entity::Remove() const { Remove(KnownTypeId<T>); }

} // namespace ecs
