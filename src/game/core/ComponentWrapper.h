#pragma once

#include "engine/Shared.h"
#include "engine/ecs/World.h"

/// A component that waits outside the world. Whoever holds it can put it on an entity without knowing its type; so
/// settings can name the request that starts them.
class ComponentWrapper {
public:
    virtual ~ComponentWrapper() = default;
    /// The entity gets a copy; the wrapper can be used again.
    virtual void MoveTo(ecs::Entity entity) const = 0;

    template<class T> static std::shared_ptr<ComponentWrapper> Of(T component);
};

template<class T> class ComponentWrapperOf : public ComponentWrapper {
public:
    explicit ComponentWrapperOf(T component) : _component(std::move(component)) {}
    void MoveTo(ecs::Entity entity) const override { entity.Put(_component); }

private:
    const T _component;
};

template<class T> std::shared_ptr<ComponentWrapper> ComponentWrapper::Of(T component) {
    return engine::MakeShared<ComponentWrapperOf<T>, ComponentWrapper>(std::move(component));
}
