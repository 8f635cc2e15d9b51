/*
 * Indexes the world's locations and services and the save's wallets by id, then uses these indexes
 * to reconnect restored persons. The maps are filled once, in the constructor, so a place or
 * service created later is not found. Link works on the person object, while AddComponents puts
 * components on its entity. The wallet index points into the loaded save, so this object must not
 * outlive that data.
 */
#include "game/life/creation/town/SavedPlaces.h"

#include "game/core/CommonUtils.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/WorkComponents.h"

using namespace Components;

SavedPlaces::SavedPlaces(ecs::World& world, const SaveDataLoaded& saved) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<LocationComponent>>(world)) {
        const auto& location = entity.At<LocationComponent>().Location;
        _locations.emplace(location->Id, location);
    }
    for (ecs::Entity entity : ecs::Query<ecs::Inc<OrganizationComponent>>(world))
        for (const auto& service : entity.At<OrganizationComponent>().Organization->Services())
            _services.emplace(service->Id, service); // the first one of an id counts
    for (const Save::WalletSave& wallet : SavedList(saved, &Save::WalletsSaveData::Wallets))
        _accounts.emplace(wallet.OwnerId, &wallet.Money);
}

std::shared_ptr<Location> SavedPlaces::FindLocation(const std::string& id) const {
    auto found = _locations.find(id);
    return found == _locations.end() ? nullptr : found->second;
}

std::shared_ptr<MainOccupation> SavedPlaces::FindOccupation(const std::string& id) const {
    auto found = _services.find(id);
    // One map holds services of different kinds, so null means either an unknown id or a service
    // that is not a MainOccupation.
    return found == _services.end() ? nullptr : std::dynamic_pointer_cast<MainOccupation>(found->second);
}

std::shared_ptr<PartTimeOccupations> SavedPlaces::FindPartTime(const std::string& id) const {
    auto found = _services.find(id);
    return found == _services.end() ? nullptr : std::dynamic_pointer_cast<PartTimeOccupations>(found->second);
}

void SavedPlaces::Link(Person& person, const Save::PersonSave& save) const {
    // An id that is not found leaves null here without a report; only the history below reports
    // its gaps.
    person.BirthLocation = FindLocation(save.BirthLocationId);
    person.CurrentOccupation = FindOccupation(save.CurrentOccupationId);
    for (const Save::OccupationPeriodSave& period : save.OccupationHistory) {
        // A missing service costs only its own period, and the loop goes on with the next one.
        if (auto occupation = FindOccupation(period.ServiceId))
            person.OccupationHistory[occupation] = {period.StartDate, period.EndDate};
        else
            CommonUtils::SendHandledError("Occupation " + period.ServiceId + " of " + save.Id +
                                          " is in no organization");
    }
}

void SavedPlaces::AddComponents(ecs::Entity entity, const Save::PersonSave& save) const {
    entity.Put(WorkHarderComponent{save.HardWorkCount});
    entity.Put(SkipWorkComponent{save.SkipWorkCount});
    // No children counted means no pregnancy, and then the component is left out altogether.
    if (save.PregnancySave.CountKid != 0) entity.Put(save.PregnancySave.Restored());
    // A person without a stored wallet gets no Wallet component, not an empty one.
    if (auto account = _accounts.find(save.Id); account != _accounts.end()) {
        const Save::BankAccountSave& money = *account->second;
        entity.Put(Wallet{money.MinValueSet ? std::make_shared<BankAccount>(money.Value, money.MinValue)
                                            : std::make_shared<BankAccount>(money.Value)});
    }
}
