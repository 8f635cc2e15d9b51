#pragma once

#include "game/career/OrganizationComponents.h"
#include "game/economy/MoneySaveData.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveEvents.h"

#include <unordered_map>

class PartTimeOccupations;

/// The places, occupations and purses that stored persons name by id. What cannot be found costs that entry only, and
/// is reported.
class SavedPlaces {
public:
    /// Knows the locations and organisations that are there by now.
    SavedPlaces(ecs::World& world, const Components::SaveDataLoaded& saved);

    /// Gives a restored person its home, what it does and what it did.
    void Link(Person& person, const Save::PersonSave& save) const;
    /// Work, pregnancy and money, on the person's entity.
    void AddComponents(ecs::Entity entity, const Save::PersonSave& save) const;

    std::shared_ptr<Location> FindLocation(const std::string& id) const;
    std::shared_ptr<MainOccupation> FindOccupation(const std::string& id) const;
    std::shared_ptr<PartTimeOccupations> FindPartTime(const std::string& id) const;

private:
    std::unordered_map<std::string, std::shared_ptr<Location>> _locations;
    std::unordered_map<std::string, std::shared_ptr<Service>> _services;
    std::unordered_map<std::string, const Save::BankAccountSave*> _accounts;
};

/// The entries of a saved list; none when the save has no such record.
template<class Record, class Entry>
const std::vector<Entry>& SavedList(const Components::SaveDataLoaded& saved, std::vector<Entry> Record::*list) {
    static const std::vector<Entry> nothing;
    const Record* record = saved.Get<Record>();
    return record ? record->*list : nothing;
}
