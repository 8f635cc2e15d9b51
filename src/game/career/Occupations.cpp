/*
 * Turns wishes and court decisions into a `ChangeOccupationRequest` on the person, and finds
 * unused places at a school. The occupation itself is not touched here; whoever processes the
 * request does that. A free choice has to pass `MayChange` first, a decision by law does not.
 */
#include "game/career/Occupations.h"

#include "game/career/OrganizationComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

namespace {

/// Somebody has or had this place, or is on the way to it.
bool IsTaken(ecs::World& world, const std::shared_ptr<EducationService>& place) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<PersonComponent>>(world)) {
        const Person& person = PersonOn(entity);
        // A pending request counts too, as its place may be in neither the current occupation nor
        // the history yet.
        const auto* request = entity.TryGet<ChangeOccupationRequest>();
        if (person.CurrentOccupation == place || person.OccupationHistory.Has(place) ||
            (request && request->Service == place))
            return true;
    }
    return false;
}

} // namespace

bool Occupations::MayChange(ecs::Entity person) {
    return !person.At<PersonComponent>().Person->IsPrisoner() && !AwaitedCell(person);
}

bool Occupations::Change(ecs::Entity person, std::shared_ptr<MainOccupation> next) {
    if (!MayChange(person)) return false;
    person.Put(ChangeOccupationRequest{std::move(next), std::nullopt});
    return true;
}

void Occupations::ChangeByLaw(ecs::Entity person, std::shared_ptr<MainOccupation> next) {
    // The cell awaited so far is withdrawn before the new request is put.
    if (const Prison* awaited = AwaitedCell(person)) WithdrawPlace(*awaited);
    person.Put(ChangeOccupationRequest{std::move(next), std::nullopt});
}

Prison* Occupations::AwaitedCell(ecs::Entity person) {
    const auto* request = person.TryGet<ChangeOccupationRequest>();
    // Null both without a request and when the request leads elsewhere than to a prison.
    return request ? dynamic_cast<Prison*>(request->Service.get()) : nullptr;
}

std::shared_ptr<EducationService> Occupations::FreePlace(ecs::World& world, Organization& school, EducationType type) {
    for (const auto& service : school.Services())
        if (auto place = std::dynamic_pointer_cast<EducationService>(service);
            place && !place->EducationFinished && !IsTaken(world, place)) {
            school.MoveServiceInDefaultGroup(place);
            return place;
        }
    // Reached when each education place here is finished or taken.
    auto place = WorldGenerator::GenerateEducationService(type);
    school.AddService(place);
    return place;
}
