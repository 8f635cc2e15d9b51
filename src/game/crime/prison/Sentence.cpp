/*
 * Creates, withdraws and closes places in prison. A place is a service inside an organization: the
 * settings pick a configuration by age and security level, an organization made up solely of such
 * places is reused or a new one is made, and the place is added to it with today as the sentence
 * date. None of this moves the person. Callers change the occupation themselves, and only
 * afterwards is the old place to be closed with `LeavePrison`.
 */
#include "game/crime/prison/Sentence.h"

#include "game/career/OrganizationComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;

namespace {

std::shared_ptr<Prison> NewPlace(Organization& prison, const PrisonConfiguration& configuration, Genders gender,
                                 const std::string& crimeId, WorldDate term, bool lifeSentence) {
    std::shared_ptr<Prison> place;
    // The transfer rules tell adults from teenagers by this class, so it has to agree with the
    // configuration.
    if (configuration.IsForAdults())
        place = std::make_shared<AdultPrison>(BaseObject::NewId(), gender, configuration, crimeId);
    else
        place = std::make_shared<TeenPrison>(BaseObject::NewId(), gender, configuration, crimeId);
    place->SentenceDate = WorldDateModule::CurrentDate();
    // For life the given term is dropped and the largest date stands in for it.
    place->SetSentenceTerm(lifeSentence ? WorldDate::MaxValue : term);
    prison.AddService(place);
    return place;
}

std::shared_ptr<Organization> FindPrisonOrganization(ecs::World& world, const PrisonConfiguration& configuration) {
    // One service that is not a cell of this very configuration rules an organization out. One
    // without services needs its own check below, since nothing foreign would be found in it.
    auto isForeign = [&](const Service& service) {
        auto* place = dynamic_cast<const Prison*>(&service);
        return !place || place->Configuration.Id != configuration.Id;
    };
    for (ecs::Entity entity : ecs::Query<ecs::Inc<OrganizationComponent>>(world)) {
        const auto& organization = entity.At<OrganizationComponent>().Organization;
        if (organization->HasServices() && !organization->Any(isForeign)) return organization;
    }
    return nullptr;
}

} // namespace

std::shared_ptr<Prison> PlaceInPrison(ecs::World& world, const Person& person, WorldDate term,
                                      const std::string& crimeId, bool lifeSentence,
                                      std::optional<SecurityLevel> level) {
    const auto& settings = PrisonSettings::Get();
    const PrisonConfiguration* configuration =
        settings.FindFor(person.AgeInYears(), level.value_or(settings.DetermineSecurityLevelByTerm(term.TotalYears())));
    if (!configuration) return nullptr;
    auto prison = FindPrisonOrganization(world, *configuration);
    if (!prison) prison = std::make_shared<Organization>(BaseObject::NewId(), person.CurrentLocation());
    return NewPlace(*prison, *configuration, person.Gender, crimeId, term, lifeSentence);
}

// Configuration and gender come from the model, not from a person, and the crime id stays empty.
std::shared_ptr<Prison> PlaceBeside(const Prison& model, WorldDate term, bool lifeSentence) {
    return NewPlace(*model.Organization, model.Configuration, model.Gender, {}, term, lifeSentence);
}

void WithdrawPlace(const Prison& place) {
    if (place.Organization) place.Organization->RemoveService(place);
}

// Call it once the new occupation is set: whoever still counts as a prisoner then has merely
// changed cells and gets no record yet. The caller must keep `place` alive, as it is read after
// its removal from the organization.
void LeavePrison(Person& person, const Prison& place) {
    WithdrawPlace(place);
    if (person.IsPrisoner()) return;
    person.PrisonHistory.AddRecord(
        {place.CommittedCrimeId, place.SentenceTerm(), {place.SentenceDate, WorldDateModule::CurrentDate()}});
}

Prison* PrisonOf(const Person& person) { return dynamic_cast<Prison*>(person.CurrentOccupation.get()); }

std::vector<ecs::Entity> Cellmates(ecs::World& world, const Person& character) {
    std::vector<ecs::Entity> cellmates;
    // Only NPCs are searched, so the character is never in the list.
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent>, ecs::Exc<IsDeathEvent>>(world))
        if (entity.At<NpcComponent>().Npc->IsCellmate(character)) cellmates.push_back(entity);
    return cellmates;
}
