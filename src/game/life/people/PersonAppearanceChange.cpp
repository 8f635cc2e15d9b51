/*
 * In a run where a NextWorldDateIteration exists, passes the age in years of every person without
 * ServiceNpcComponent to that person's look, which applies the changes due at that age.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;

namespace {

/// Everybody's face grows older with them.
class PersonAppearanceChange : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<PersonComponent>, ecs::Exc<ServiceNpcComponent>> _people{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _people) {
            Person& person = *entity.At<PersonComponent>().Person;
            // AppearanceState can be null, and such a person is skipped without stopping the loop.
            if (auto look = person.AppearanceState())
                look->ApplyAgeRelatedChanges({person.Gender, person.Race, person.IsPrisoner(), &person},
                                             person.AgeInYears());
        }
    }
};
REGISTER_SYSTEM(PersonAppearanceChange);

} // namespace
