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
    System() = default;
    virtual ~System() = default;
    System(const System&) = delete;
    System& operator=(const System&) = delete;

    virtual void Init() {}
    virtual void Run() {}
    virtual void Destroy() {}

    void Bind(World& world, const SharedObjects& objects) {
        _home = &world;
        for (SystemField* field : _fields) field->Bind(world, objects);
    }

protected:
    World& Home() const { return *_home; }

private:
    friend class SystemField;
    World* _home = nullptr;
    std::vector<SystemField*> _fields;
};

inline SystemField::SystemField(System* owner) { owner->_fields.push_back(this); }

template<class... T> struct Inc {
    static std::vector<TypeId> Ids() { return {IdOf<T>()...}; }
};
template<class... T> struct Exc {
    static std::vector<TypeId> Ids() { return {IdOf<T>()...}; }
};

/// A query that is always current. Cheap to copy. Unbound, or after its world is gone, it is empty.
template<class Included, class Excluded = Exc<>> class Query {
public:
    Query() = default;
    explicit Query(World& world) : _core(world.FilterOf(Included::Ids(), Excluded::Ids())) {}

    /// Holds the filter locked while a loop runs, also when the loop ends by an exception.
    class Iterator {
    public:
        Iterator() = default;
        explicit Iterator(std::shared_ptr<FilterCore> core) : _core(std::move(core)) {
            _core->Lock();
            _place = _core->FindFrom(0, _now);
        }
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
    Entity First() const { return _core ? _core->First() : Entity(); }
    Entity Last() const { return _core ? _core->Last() : Entity(); }
    std::size_t Count() const { return _core ? _core->Count() : 0; }
    bool Empty() const { return !First(); }
    /// Called at once when an entity comes in or leaves; on leaving its components can still be read.
    [[nodiscard]] ListenerToken Listen(FilterCore::Listener entered, FilterCore::Listener left = {}) const {
        return _core ? _core->Listen(std::move(entered), std::move(left)) : ListenerToken();
    }

protected:
    std::shared_ptr<FilterCore> _core;
};

/// The query field of a system: `Filter<Inc<NpcComponent>, Exc<IsDeathEvent>> _npcs{this};`
template<class Included, class Excluded = Exc<>>
class Filter final : public Query<Included, Excluded>, public SystemField {
public:
    explicit Filter(System* owner) : SystemField(owner) {}
    void Bind(World& world, const SharedObjects&) override {
        this->_core = world.FilterOf(Included::Ids(), Excluded::Ids());
    }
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
