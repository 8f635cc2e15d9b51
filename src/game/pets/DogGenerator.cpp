/*
 * Builds a dog from the preset of its breed. Age gives the maturity, which in turn decides the
 * pictures to choose from and how the parameters are drawn; the base price gives price and yearly
 * expenses. `GenerateDog` wraps the general animal in a dog and returns it without placing it in
 * the world, which is left to the caller.
 */
#include "game/pets/DogGenerator.h"

#include "game/core/Chance.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogSettings.h"
#include "game/pets/AnimalUtils.h"

namespace {

int YearsSince(WorldDate birthDate) { return (WorldDateModule::CurrentDate() - birthDate).TotalYears(); }

void DrawTrophy(Dog& dog) {
    constexpr int PointsOfThePast = 1703;
    // One number is held against all rows, so their ranges share out the chances between them. A
    // number that lies in no range leaves the dog without a cup.
    auto draw = static_cast<float>(Chance().Whole(100));
    for (const RandomTrophyDependence& row : DogsCommonSettings::Get().Trophy()) {
        if (!row.Chance.Contains(draw)) continue;
        auto trophy = std::make_shared<DogTrophy>(BaseObject::NewId());
        trophy->Initialize(DogTrophyType::Of(row.Cup), PointsOfThePast, dog);
        dog.SetTrophies({trophy});
    }
}

} // namespace

Animal WorldGenerator::GenerateAnimal(std::string name, AnimalSex sex, AnimalSize size, WorldDate birthDate,
                                      int basePrice, const ParentIds& parentIds) {
    int price = AnimalUtils::GetPriceOfAnimal(basePrice, YearsSince(birthDate));
    // Drawn from the base price and not from the aged one, so an old dog is cheap to buy but no
    // cheaper to keep.
    int expenses = AnimalUtils::GetAnnualExpensesOfAnimal(basePrice);
    Animal animal(BaseObject::NewId(), std::move(name), sex, size, birthDate, price, expenses);
    animal.SetParentsIds(parentIds.Mother, parentIds.Father);
    return animal;
}

std::shared_ptr<Dog> WorldGenerator::GenerateDog(AnimalSex sex, Breed breed, WorldDate birthDate,
                                                 const ParentIds& parentIds, std::optional<std::string> name,
                                                 bool randomTrophy, std::optional<int> appearanceIndex) {
    const DogPreset& preset = DogsCommonSettings::Get().GetPreset(breed);
    Maturity maturity = preset.GetMaturity(YearsSince(birthDate));
    if (!name) name = DogsCommonSettings::Get().Localization.GetRandomDogName(sex);
    // The index counts within the pictures of this maturity, so a given one must fit the dog's
    // age.
    if (!appearanceIndex) appearanceIndex = preset.GetRandomAppearanceIndex(maturity);

    auto dog = std::make_shared<Dog>(GenerateAnimal(*name, sex, preset.Size, birthDate, preset.BasePrice, parentIds));
    dog->Initialize(breed).SetAppearance(preset.GetAppearance(maturity, *appearanceIndex), *appearanceIndex);
    dog->SetParameters(AnimalUtils::GetParametersOfDog(preset.BaseHealth, preset.BaseHappiness, preset.BaseTraining,
                                                       maturity == Maturity::Puppy));
    if (randomTrophy) DrawTrophy(*dog);
    return dog;
}
