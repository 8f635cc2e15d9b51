/*
 * Builds the test that each Owner runs before an answer is delivered, capturing a watch on the
 * recipient or an entity handle.
 */
#include "engine/Lifetime.h"

#include "engine/ecs/World.h"
#include "engine/ui/Element.h"

namespace engine {

// The char is a mere token; without it every watcher would find its pointer expired at once.
Lifetime::Lifetime() : _life(std::make_shared<char>()) {}

Owner::Owner(const ecs::World& world) : _alive([life = world.Life()] { return !life.expired(); }) {}
Owner::Owner(ecs::Entity entity) : _alive([entity] { return entity.Alive(); }) {}
Owner::Owner(ui::Element* element)
    : _alive([life = ui::Ref<ui::Element>(element)] { return static_cast<bool>(life); }) {}
Owner::Owner(const Lifetime& lifetime) : _alive([life = lifetime.Watch()] { return !life.expired(); }) {}

} // namespace engine
