#pragma once

#include "game/model/animals/DogKinds.h"
#include "game/model/person/Person.h"

namespace Save {
struct AnimalSave;
struct DogSave;
struct DogTrophySave;
} // namespace Save

class Dog;

/// A pet. It is the character's while its id stands in `Character::AnimalsIds`. Its bars are health, happiness and
/// training.
class Animal : public IParametersOwner, public ITagHandler {
public:
    explicit Animal(std::string id) : IParametersOwner(std::move(id), nullptr) {}
    Animal(std::string id, std::string name, AnimalSex sex, AnimalSize size, WorldDate birthDate, int price,
           int annualExpenses);
    /// The same animal: both share their parameters.
    Animal(const Animal& animal);
    /// Without its picture.
    explicit Animal(const Save::AnimalSave& save);

    std::string Name;
    AnimalSex Sex = AnimalSex::Female;
    AnimalSize Size = AnimalSize::Small;
    WorldDate BirthDate;
    std::string MotherId, FatherId; ///< both empty where they are not known
    int Price = 0;
    int AnnualExpenses = 0;
    std::string Appearance;  ///< the name of its picture
    int AppearanceIndex = 0; ///< among the pictures of its age

    WorldDate Age() const;
    int AgeInYears() const { return Age().TotalYears(); }

    /// Only while it has none.
    Animal& SetParameters(const ::Parameters<ParameterType>::Members& parameters);
    void SetNewName(std::string name) { Name = std::move(name); }
    /// Only both at once.
    Animal& SetParentsIds(const std::string& motherId, const std::string& fatherId);
    /// Without a picture nothing changes.
    Animal& SetAppearance(std::string picture, int index);

    TagAnswers Answers() const override;
};

struct DogTrophyType {
    DogChampionshipCup ChampionshipCup = DogChampionshipCup::CityBronzeCup;
    float Value = 0; ///< its rank
    float PuppyPriceModificator = 0;

    /// As the settings have it.
    static DogTrophyType Of(DogChampionshipCup cup);
};

/// A cup that a dog has won.
class DogTrophy : public BaseObject {
public:
    using BaseObject::BaseObject;
    DogTrophy(const Save::DogTrophySave& save, const Dog& dog);
    /// Won today.
    void Initialize(DogTrophyType type, int dogPoints, const Dog& dog);

    DogTrophyType Type;
    int DogPoints = 0;
    WorldDate ReceiveDate;
    std::string DogName;
    Breed DogBreed = Breed::None;
};

class Dog : public Animal {
public:
    explicit Dog(std::string id) : Animal(std::move(id)) {}
    explicit Dog(const Animal& animal) : Animal(animal) {}
    /// Without its trophies and its picture.
    explicit Dog(const Save::DogSave& save);
    Dog& Initialize(::Breed breed);

    ::Breed Breed = ::Breed::Labrador;
    std::vector<std::shared_ptr<DogTrophy>> Trophies; ///< as they were won
    std::vector<CommandType> Commands;
    // Of this year; neither is saved.
    int ReproductionCount = 0;
    bool ReproductionFiled = false; ///< she has conceived

    ::Maturity Maturity() const;
    /// The rank of its best cup; 0 without one.
    int Worth() const;
    bool HasCup(DogChampionshipCup cup) const;

    void AddReproduction(int value) { ReproductionCount += value; }
    void LearnCommand(CommandType type);
    void SetTrophies(std::vector<std::shared_ptr<DogTrophy>> trophies) { Trophies = std::move(trophies); }

    TagAnswers Answers() const override;
};
