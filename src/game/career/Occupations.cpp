#include "game/career/Occupations.h"

#include "game/career/OrganizationComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

bool Occupations::MayChange(ecs::Entity person) {
    return !person.At<PersonComponent>().Person->IsPrisoner() && !AwaitedCell(person);
}

bool Occupations::Change(ecs::Entity person, std::shared_ptr<MainOccupation> next) {
    if (!MayChange(person)) return false;
    person.Put(ChangeOccupationRequest{std::move(next), std::nullopt});
    return true;
}

void Occupations::ChangeByLaw(ecs::Entity person, std::shared_ptr<MainOccupation> next) {
    if (const Prison* awaited = AwaitedCell(person)) WithdrawPlace(*awaited);
    person.Put(ChangeOccupationRequest{std::move(next), std::nullopt});
}

Prison* Occupations::AwaitedCell(ecs::Entity person) {
    const auto* request = person.TryGet<ChangeOccupationRequest>();
    return request ? dynamic_cast<Prison*>(request->Service.get()) : nullptr;
}

bool Occupations::IsTaken(ecs::World& world, const std::shared_ptr<MainOccupation>& place) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<PersonComponent>>(world)) {
        const Person& person = *entity.At<PersonComponent>().Person;
        const auto* request = entity.TryGet<ChangeOccupationRequest>();
        if (person.CurrentOccupation == place || person.OccupationHistory.Has(place) ||
            (request && request->Service == place))
            return true;
    }
    return false;
}
