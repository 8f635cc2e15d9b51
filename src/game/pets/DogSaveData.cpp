/*
 * Turns dogs, their trophies and the shop names into save records, and records back into objects.
 * Going out, two setters walk the entities and fill one record each, the dogs by way of a shared
 * copy of the fields that the living and the dead have in common. Coming back, the constructors
 * rebuild only what belongs to the object itself. Trophies, death, theft and the shop have to be
 * added afterwards, once the dog and its entity exist.
 */
#include "game/pets/DogSaveData.h"

#include "game/model/animals/DogComponents.h"
#include "game/save/SaveCatalog.h"

using namespace Components;

Animal::Animal(const Save::AnimalSave& save)
    : Animal(save.Id, save.Name, save.Sex, save.Size, save.BirthDate, save.Price, save.AnnualExpenses) {
    SetParentsIds(save.MotherId, save.FatherId);
    AppearanceIndex = save.AppearanceIndex;
    Parameters->Restore(save.Parameters);
}

Dog::Dog(const Save::DogSave& save) : Animal(save), Breed(save.Breed), Commands(save.Commands) {}

// The trophy is initialized from its dog, so the dog has to be built first and can't create its
// trophies from the record within its own constructor list.
DogTrophy::DogTrophy(const Save::DogTrophySave& save, const Dog& dog) : BaseObject(save.Id) {
    Initialize(DogTrophyType::Of(save.ChampionshipCup), save.DogPoints, dog);
    // Set after Initialize, so that the stored date is the one that stays.
    ReceiveDate = save.ReceiveDate;
}

// Keeps the order of the trophies, because BestTrophy takes the first among equals and would
// otherwise choose another one after loading.
std::vector<Save::DogTrophySave>
Save::DogTrophySave::GetDogTrophiesSaves(const std::vector<std::shared_ptr<DogTrophy>>& trophies) {
    std::vector<DogTrophySave> saves;
    for (const auto& trophy : trophies)
        saves.push_back({trophy->Id, trophy->Type.ChampionshipCup, trophy->ReceiveDate, trophy->DogPoints});
    return saves;
}

namespace {

class SetSaveDataAnimalShops : public SaveSetter<Save::AnimalShopsSaveData> {
    ecs::Filter<ecs::Inc<GlobalDogsShopsComponent>> _shops{this};

    void Fill(Save::AnimalShopsSaveData& record) override {
        // Writes one row for each entity that holds shop names; loading reads only the first row.
        for (ecs::Entity entity : _shops) {
            const auto& names = entity.At<GlobalDogsShopsComponent>();
            record.Shops.push_back({names.KennelName, names.ShelterName});
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataAnimalShops);

class SetSaveDataDogs : public SaveSetter<Save::DogSaveData> {
    // The two filters exclude each other, so a dog is written once, either as living or as dead.
    ecs::Filter<ecs::Inc<DogComponent>, ecs::Exc<DeadAnimalComponent>> _living{this};
    ecs::Filter<ecs::Inc<DogComponent, DeadAnimalComponent>> _dead{this};

    void Fill(Save::DogSaveData& record) override {
        for (ecs::Entity entity : _living) {
            const auto& dog = entity.At<DogComponent>().Dog;
            if (!dog) continue;
            Save::DogSave& save = record.Dogs.emplace_back(SaveOf(*dog));
            save.Commands = dog->Commands;
            save.IsStolen = entity.Has<StolenDogComponent>();
            // A dog in neither shop keeps None, and one with both components is stored as a
            // shelter dog.
            if (entity.Has<KennelComponent>()) save.ShopType = AnimalShopType::Kennel;
            if (entity.Has<ShelterComponent>()) save.ShopType = AnimalShopType::Shelter;
        }
        for (ecs::Entity entity : _dead) {
            Save::DogSave& save = record.Dogs.emplace_back(SaveOf(*entity.At<DogComponent>().Dog));
            save.IsDead = true;
            save.DeathReason = entity.At<DeadAnimalComponent>().DeathReason;
            save.DeathAge = entity.At<DeadAnimalComponent>().DeathAge;
        }
    }

    static Save::DogSave SaveOf(const Dog& dog) {
        // The inner braces fill the AnimalSave base, and their designators must keep the order in
        // which its fields are declared.
        Save::DogSave save{{.Id = dog.Id,
                            .Name = dog.Name,
                            .MotherId = dog.MotherId,
                            .FatherId = dog.FatherId,
                            .Price = dog.Price,
                            .AnnualExpenses = dog.AnnualExpenses,
                            .BirthDate = dog.BirthDate,
                            .Sex = dog.Sex,
                            .Size = dog.Size,
                            .Parameters = dog.Parameters->SaveList(),
                            .AppearanceIndex = dog.AppearanceIndex}};
        save.Trophies = Save::DogTrophySave::GetDogTrophiesSaves(dog.Trophies);
        save.Breed = dog.Breed;
        return save;
    }
};
REGISTER_SAVE_SETTER(SetSaveDataDogs);

} // namespace
