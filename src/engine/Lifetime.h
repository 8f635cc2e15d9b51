#pragma once

#include <functional>
#include <memory>

namespace ecs {
class World;
class Entity;
} // namespace ecs
namespace ui {
class Element;
}

namespace engine {

/// A member of whoever waits for what may come too late, and is neither a world's system nor an element. A copy has a
/// life of its own.
class Lifetime {
public:
    Lifetime();
    Lifetime(const Lifetime&) : Lifetime() {}
    Lifetime& operator=(const Lifetime&) { return *this; }
    /// Expires with it.
    std::weak_ptr<void> Watch() const { return _life; }

private:
    std::shared_ptr<void> _life;
};

/// Whom an answer is for. Requests outlive scenes, so nobody is called who is gone.
class Owner {
public:
    /// What a system gives: `Home()`.
    Owner(const ecs::World& world);
    Owner(ecs::Entity entity);
    Owner(ui::Element* element);
    Owner(const Lifetime& lifetime);
    /// For an observer that holds nothing which could go.
    static Owner Process() { return {}; }

    bool Alive() const { return !_alive || _alive(); }

private:
    Owner() = default;
    std::function<bool()> _alive;
};

} // namespace engine
