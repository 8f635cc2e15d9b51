#pragma once

#include "engine/Shared.h"
#include "engine/ecs/System.h"

#include <functional>
#include <map>
#include <string>

namespace ecs {

/// Systems and one-frame components make themselves known here by name; a pipeline's table says where a name runs.
/// So a feature adds files and edits no list.
class Catalog {
public:
    using Factory = std::shared_ptr<System> (*)();

    static Catalog& Instance();
    bool AddSystem(const char* name, Factory factory);
    bool AddOneFrame(const char* name, TypeId type);

    /// None for a name that nothing is registered under.
    const Factory* FindSystem(const std::string& name) const;
    const TypeId* FindOneFrame(const std::string& name) const;
    const std::map<std::string, Factory>& Systems() const { return _systems; }
    const std::map<std::string, TypeId>& OneFrames() const { return _oneFrames; }

private:
    std::map<std::string, Factory> _systems;
    std::map<std::string, TypeId> _oneFrames;
};

} // namespace ecs

#define ECS_JOIN_(a, b) a##b
#define ECS_JOIN(a, b) ECS_JOIN_(a, b)

/// `REGISTER_SYSTEM(Gym);` at the end of Gym.cpp. The second form is for a name that the pipeline qualifies.
#define REGISTER_SYSTEM(Type) REGISTER_SYSTEM_AS(Type, #Type)
#define REGISTER_SYSTEM_AS(Type, Name)                                                                                 \
    [[maybe_unused]] static const bool ECS_JOIN(registeredSystem_, __COUNTER__) =                                      \
        ::ecs::Catalog::Instance().AddSystem(Name, &::engine::MakeShared<Type, ::ecs::System>)

/// `REGISTER_ONE_FRAME(ActivityFinished);` in the source file of the feature that owns the event.
#define REGISTER_ONE_FRAME(Type) REGISTER_ONE_FRAME_AS(Type, #Type)
#define REGISTER_ONE_FRAME_AS(Type, Name)                                                                              \
    [[maybe_unused]] static const bool ECS_JOIN(registeredOneFrame_, __COUNTER__) =                                    \
        ::ecs::Catalog::Instance().AddOneFrame(Name, ::ecs::IdOf<Type>())
