#pragma once

#include "engine/ecs/World.h"
#include "engine/ui/Element.h"

namespace DatingSim {

/// A member for whoever waits for answers and is neither a world's system nor an element.
class Lifetime {
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) = delete;
    /// Nobody hears what was asked for until now.
    void Renew() { _life = std::make_shared<char>(); }

private:
    friend class Owner;
    std::shared_ptr<char> _life = std::make_shared<char>();
};

/// Whom an answer is for. Requests outlive scenes, so nobody is called who is gone.
class Owner {
public:
    /// What a system gives: `Home()`.
    Owner(const ecs::World& world) : _alive([life = world.Life()] { return !life.expired(); }) {}
    Owner(ecs::Entity entity) : _alive([entity] { return entity.Alive(); }) {}
    Owner(ui::Element* element) : _alive([life = ui::Ref<ui::Element>(element)] { return static_cast<bool>(life); }) {}
    Owner(const Lifetime& lifetime) : _alive([life = std::weak_ptr(lifetime._life)] { return !life.expired(); }) {}
    /// For an observer that holds nothing which could go.
    static Owner Process() { return {}; }

    bool Alive() const { return !_alive || _alive(); }

private:
    Owner() = default;
    std::function<bool()> _alive;
};

} // namespace DatingSim
