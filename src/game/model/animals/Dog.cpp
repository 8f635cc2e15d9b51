/*
 * Builds animals and dogs, fills them in step by step and answers questions about their age, rank
 * and names. The chained setters keep the old values when their input is empty or the bars are
 * already there. Age is worked out from the world's calendar at each call, while maturity, trophy
 * ranks and breed names come from the settings. PostDog gives a dog its entity in the world.
 */
#include "game/model/animals/Dog.h"

#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/animals/DogSettings.h"

#include <algorithm>

Animal::Animal(std::string id, std::string name, AnimalSex sex, AnimalSize size, WorldDate birthDate, int price,
               int annualExpenses)
    : IParametersOwner(std::move(id), nullptr),
      Name(std::move(name)),
      Sex(sex),
      Size(size),
      BirthDate(birthDate),
      Price(price),
      AnnualExpenses(annualExpenses) {}

// Passing on the parameters shares one set of bars, so a change through the copy shows in the
// source too. Dog's constructor from an Animal comes through here and leaves Breed at Labrador
// until Initialize is called.
Animal::Animal(const Animal& animal)
    : IParametersOwner(animal.Id, animal.Parameters),
      ITagHandler(),
      Name(animal.Name),
      Sex(animal.Sex),
      Size(animal.Size),
      BirthDate(animal.BirthDate),
      MotherId(animal.MotherId),
      FatherId(animal.FatherId),
      Price(animal.Price),
      AnnualExpenses(animal.AnnualExpenses),
      Appearance(animal.Appearance),
      AppearanceIndex(animal.AppearanceIndex) {}

WorldDate Animal::Age() const { return WorldDateModule::CurrentDate() - BirthDate; }

Animal& Animal::SetParameters(const ::Parameters<ParameterType>::Members& parameters) {
    if (Parameters->All().Empty())
        for (const auto& [type, parameter] : parameters) Parameters->Add(type, parameter);
    return *this;
}

Animal& Animal::SetParentsIds(const std::string& motherId, const std::string& fatherId) {
    if (motherId.empty() || fatherId.empty()) return *this;
    MotherId = motherId;
    FatherId = fatherId;
    return *this;
}

Animal& Animal::SetAppearance(std::string picture, int index) {
    if (picture.empty()) return *this;
    Appearance = std::move(picture);
    AppearanceIndex = index;
    return *this;
}

TagAnswers Animal::Answers() const {
    return {.Male = Sex == AnimalSex::Male, .FirstName = Name, .FullName = Name, .LastName = Name};
}

DogTrophyType DogTrophyType::Of(DogChampionshipCup cup) {
    const DogTrophyPreset& preset = SettingsProvider::Get<DogTrophiesCommonSettings>().GetPreset(cup);
    return {cup, preset.Value, preset.PuppyPriceModificator};
}

void DogTrophy::Initialize(DogTrophyType type, int dogPoints, const Dog& dog) {
    Type = type;
    DogPoints = dogPoints;
    ReceiveDate = WorldDateModule::CurrentDate();
    // Name and breed are copied, so the trophy keeps them when the dog is renamed later.
    DogName = dog.Name;
    DogBreed = dog.Breed;
}

Dog& Dog::Initialize(::Breed breed) {
    Breed = breed;
    return *this;
}

Maturity Dog::Maturity() const { return DogsCommonSettings::Get().GetPreset(Breed).GetMaturity(AgeInYears()); }

int Dog::Worth() const {
    // Starting at 0 gives that rank to a dog without cups; cups of 2 and 5 give 5, not their sum.
    float best = 0;
    for (const auto& trophy : Trophies) best = std::max(best, trophy->Type.Value);
    return static_cast<int>(best);
}

bool Dog::HasCup(DogChampionshipCup cup) const {
    return std::ranges::any_of(Trophies, [cup](const auto& trophy) { return trophy->Type.ChampionshipCup == cup; });
}

void Dog::LearnCommand(CommandType type) {
    if (std::ranges::find(Commands, type) == Commands.end()) Commands.push_back(type);
}

TagAnswers Dog::Answers() const {
    TagAnswers answers = Animal::Answers();
    // The lambda holds a bare pointer to the dog, so it must not be called after the dog is gone.
    answers.Breed = [this] { return DogsCommonSettings::Get().Localization.GetBreedName(Breed); };
    return answers;
}

ecs::Entity Components::PostDog(ecs::World& world, const std::shared_ptr<Dog>& dog) {
    ecs::Entity entity = world.Post(AnimalComponent{dog});
    entity.Put(DogComponent{dog});
    return entity;
}
