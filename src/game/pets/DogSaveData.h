/*
 * Plain records for dogs, their trophies and the shop names, with defaults that describe a living
 * dog that is in no shop and not stolen. A dog's record extends the one for animals and contains
 * its trophies, so one list carries everything about the dogs.
 */
#pragma once

#include "game/model/animals/Dog.h"
#include "game/save/StateHolder.h"

/// Every dog of the world, and the names of its two shops.
namespace Save {

struct AnimalSave {
    FIELDS(AnimalSave, Id, Name, MotherId, FatherId, Price, AnnualExpenses, BirthDate, Sex, Size, ShopType, Parameters,
           AppearanceIndex, IsDead, DeathReason)
    std::string Id, Name, MotherId, FatherId;
    std::int32_t Price = 0, AnnualExpenses = 0;
    WorldDate BirthDate;
    AnimalSex Sex = AnimalSex::Female;
    AnimalSize Size = AnimalSize::Small;
    AnimalShopType ShopType = AnimalShopType::None;
    std::vector<ParameterSaveData> Parameters;
    // The picture itself is not stored: loading looks it up by breed, maturity and this index.
    std::int32_t AppearanceIndex = 0;
    bool IsDead = false;
    std::string DeathReason;
};

struct DogTrophySave {
    FIELDS(DogTrophySave, Id, ChampionshipCup, ReceiveDate, DogPoints)
    std::string Id;
    // Stands for the whole trophy type, which DogTrophyType::Of finds again from the cup.
    DogChampionshipCup ChampionshipCup = DogChampionshipCup::CityBronzeCup;
    WorldDate ReceiveDate;
    std::int32_t DogPoints = 0;

    static std::vector<DogTrophySave> GetDogTrophiesSaves(const std::vector<std::shared_ptr<DogTrophy>>& trophies);
};

struct DogSave : AnimalSave {
    FIELDS_OF(DogSave, AnimalSave, Trophies, Commands, Breed, IsStolen, DeathAge)
    std::vector<DogTrophySave> Trophies;
    std::vector<CommandType> Commands; ///< none of a dead dog
    ::Breed Breed = ::Breed::Labrador;
    bool IsStolen = false;
    // Negative means not known, and Dogs::AgeOf then counts the years from the birth date instead.
    std::int32_t DeathAge = -1;
};
struct DogSaveData : SaveRecord<DogSaveData> {
    FIELDS(DogSaveData, Dogs)
    std::vector<DogSave> Dogs; ///< the living first
};

struct AnimalShopsSave {
    FIELDS(AnimalShopsSave, KennelName, ShelterName)
    std::string KennelName, ShelterName;
};
struct AnimalShopsSaveData : SaveRecord<AnimalShopsSaveData> {
    FIELDS(AnimalShopsSaveData, Shops)
    std::vector<AnimalShopsSave> Shops;
};

} // namespace Save
