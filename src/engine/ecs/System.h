#pragma once

#include "engine/ecs/World.h"

#include <iterator>
#include <memory>
#include <string>
#include <vector>

namespace ecs {

/// Base of the objects that are handed to a pipeline and find the system fields that ask for their type or a base.
class Shared {
public:
    virtual ~Shared() = default;
};

using SharedObjects = std::vector<std::shared_ptr<Shared>>;

class System;

/// A field that is handed `this` of its system and is bound each time a pipeline with that system starts.
class SystemField {
public:
    explicit SystemField(System* owner);
    SystemField(const SystemField&) = delete;
    SystemField& operator=(const SystemField&) = delete;
    virtual void Bind(World& world, const SharedObjects& objects) = 0;

protected:
    ~SystemField() = default;
};

/// One rule of the game. A system takes part in a pipeline with any of the three steps.
class System {
public:
    System();
    virtual ~System();
    System(const System&) = delete;
    System& operator=(const System&) = delete;

    virtual void Init() {}
    virtual void Run() {}
    virtual void Destroy() {}

    void Bind(World& world, const SharedObjects& objects);

protected:
    World& Home() const { return *_home; }

private:
    friend class SystemField;
    World* _home = nullptr;
    std::vector<SystemField*> _fields;
};

template<class... T> struct Inc { static constexpr TypeId (*Ids[])(){&IdOf<T>..., nullptr}; };
template<class... T> struct Exc : Inc<T...> {};

/// The entities of a query. Unbound, or after its world is gone, it is empty.
class Members {
public:
    /// Holds the filter locked while a loop runs, also when the loop ends by an exception.
    class Iterator {
    public:
        Iterator() = default;
        explicit Iterator(const std::shared_ptr<FilterCore>& core);
        ~Iterator() {
            if (_core) _core->Unlock();
        }
        Iterator(const Iterator&) = delete;
        Iterator& operator=(const Iterator&) = delete;

        Entity operator*() const { return _now; }
        Iterator& operator++() {
            _place = _core->FindFrom(_place + 1, _now);
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return _place == FilterCore::End; }

    private:
        std::shared_ptr<FilterCore> _core;
        std::size_t _place = FilterCore::End;
        Entity _now;
    };

    Iterator begin() const { return _core && _core->VisibleCount() ? Iterator(_core) : Iterator(); }
    std::default_sentinel_t end() const { return {}; }
    Entity First() const;
    Entity Last() const;
    std::size_t Count() const;
    bool Empty() const;
    /// Called at once when an entity comes in or leaves; on leaving its components can still be read.
    [[nodiscard]] ListenerToken Listen(FilterCore::Listener entered, FilterCore::Listener left = {}) const;

protected:
    /// Types, up to the first that is none.
    using Types = TypeId (*const*)();
    void Find(World& world, Types included, Types excluded);

private:
    std::shared_ptr<FilterCore> _core;
};

/// A query that is always current. Cheap to copy.
template<class Included, class Excluded = Exc<>> class Query : public Members {
public:
    Query() = default;
    explicit Query(World& world) { Find(world, Included::Ids, Excluded::Ids); }
};

/// The query field of a system: `Filter<Inc<NpcComponent>, Exc<IsDeathEvent>> _npcs{this};`
template<class Included, class Excluded = Exc<>>
class Filter final : public Query<Included, Excluded>, public SystemField {
public:
    explicit Filter(System* owner) : SystemField(owner) {}
    void Bind(World& world, const SharedObjects&) override { this->Find(world, Included::Ids, Excluded::Ids); }
};

/// Holds the one handed object that is a T. A pipeline that has none leaves the object set before.
template<class T> class Service final : public SystemField {
public:
    explicit Service(System* owner) : SystemField(owner) {}
    void Bind(World&, const SharedObjects& objects) override {
        std::shared_ptr<T> found;
        for (const auto& object : objects)
            if (auto fitting = std::dynamic_pointer_cast<T>(object)) {
                if (found && found != fitting)
                    throw std::logic_error(std::string("two handed objects fit one field: ") + typeid(T).name());
                found = std::move(fitting);
            }
        if (found) _object = std::move(found);
    }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_object) throw std::logic_error(std::string("nobody handed over a ") + typeid(T).name());
        return *_object;
    }
    explicit operator bool() const { return _object != nullptr; }
    const std::shared_ptr<T>& Get() const { return _object; }

private:
    std::shared_ptr<T> _object;
};

} // namespace ecs
