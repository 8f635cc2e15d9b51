/*
 * Keeps each person's part of the world in step with what they do. Run works in two steps:
 * occupation changes become ChangeSubLocationRequests on the persons concerned, then the requests
 * are applied and announced with SubLocationChangedEvent. Other code can put the same request on a
 * person and gets the same treatment.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/person/FindPerson.h"
#include "game/model/person/PersonEvents.h"

using namespace Components;

REGISTER_ONE_FRAME(SubLocationChangedEvent);
REGISTER_ONE_FRAME(ChangeSubLocationRequest);

namespace {

/// Whoever takes up a place in a prison is there; everybody else is out in the world.
class SubLocationChangingSystem : public ecs::System {
    ecs::Filter<ecs::Inc<OccupationChanged>> _changes{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};
    ecs::Filter<ecs::Inc<PersonComponent, ChangeSubLocationRequest>> _requests{this};

    bool IsHeld(const std::string& serviceId) const {
        for (ecs::Entity organization : _organizations)
            if (organization.At<OrganizationComponent>().Organization->Any(
                    [&](const Service& service) { return service.Id == serviceId; }))
                return true;
        return false;
    }

public:
    void Run() override {
        for (ecs::Entity change : _changes) {
            const auto& changed = change.At<OccupationChanged>();
            // Both conditions must hold: a prisoner whose service id is in no organization counts
            // as out in the world. The search through the organizations runs for prisoners only.
            const bool isInside = changed.Sender->IsPrisoner() && IsHeld(changed.ServiceId);
            const auto place = isInside ? SubLocationType::Prison : SubLocationType::World;
            // A sender without a person entity is passed over.
            if (ecs::Entity person = FindPerson(_people, changed.Sender->Id))
                person.Put(ChangeSubLocationRequest{place});
        }
        for (ecs::Entity person : _requests) {
            auto place = person.At<ChangeSubLocationRequest>().SubLocationType;
            person.At<PersonComponent>().Person->SubLocationType = place;
            // The event is sent even when the new value equals the old one.
            person.Put(SubLocationChangedEvent{place});
        }
    }
};
REGISTER_SYSTEM(SubLocationChangingSystem);

} // namespace
