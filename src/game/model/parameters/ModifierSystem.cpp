/*
 * Applies the yearly changes of each owner's modifiers and drops those that have run out. Run
 * waits for an entity with NextWorldDateIteration, then calls Execute on each modifier, whose
 * result says whether to remove it.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/CommonUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

namespace {

/// Whether the modifier has run its course.
bool Execute(ParameterModifier& modifier, const IParametersOwner& owner) {
    if (modifier.ParameterAndValueList.empty()) return true;
    // A missing parameter is reported and the rest still apply. Losses go through Dec with the
    // sign turned, since Multiplier scales increases only; a value of 0 does not even date the
    // parameter.
    for (const auto& [type, value] : modifier.ParameterAndValueList) {
        Parameter* parameter = owner.Parameters->Get(type);
        if (!parameter) // who hands the life on to an heir loses some parameters
            CommonUtils::SendHandledError("Parameter " + reflect::NameOf(type) + " not exist at Parameter Owner(" +
                                          owner.Id + ")");
        else if (value > 0)
            parameter->Inc(value);
        else if (value < 0)
            parameter->Dec(-value);
    }
    // The year's change is made before the count, so a Duration of 3 acts in three years and ends
    // with the third.
    return ++modifier._currentProgress == modifier.Duration;
}

class ModifierSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<ParametersComponent, ParameterModifierComponent>> _owners{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _owners) {
            const IParametersOwner& owner = *entity.At<ParametersComponent>().ParametersOwner;
            // Walks a copy of the list, because Remove erases from the original during the loop.
            for (const auto& modifier : std::vector(entity.At<ParameterModifierComponent>().ParameterModifiers))
                if (Execute(*modifier, owner)) entity.At<ParameterModifierComponent>().Remove(*modifier);
        }
    }
};
REGISTER_SYSTEM(ModifierSystem);

} // namespace
