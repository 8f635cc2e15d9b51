/*
 * Answers questions about dogs from two sources: the entities of the world, and the id list of the
 * player's character, which alone decides who owns a dog. Most functions only read; the others
 * rename a dog, change a bar, add a trophy or carry the matings of a year over a reload. That last
 * part works through a note kept by dog id outside the save, written by one function and read back
 * by another when the dog is restored.
 */
#include "game/pets/Dogs.h"

#include "engine/Text.h"
#include "game/ui/facade/ThisLife.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/ChangedFrom.h"
#include "game/ui/popups/parts/InfoElements.h"

#include <map>

using namespace Components;

namespace {
struct YearOfMatings {
    WorldDate Date;
    int Count = 0;
    bool HasConceived = false;
};
using MatingsOfDogs = std::map<std::string, YearOfMatings>; ///< by the dog's id
} // namespace

namespace Dogs {

std::shared_ptr<Dog> On(ecs::Entity entity) {
    const auto* dog = entity.TryGet<DogComponent>();
    return dog ? dog->Dog : nullptr;
}

ecs::Entity Find(ecs::World& world, const std::string& id) {
    // Goes through the dogs one by one, and each entity with a DogComponent must have its Dog set
    // here.
    for (ecs::Entity entity : ecs::Query<ecs::Inc<DogComponent>>(world))
        if (On(entity)->Id == id) return entity;
    return {};
}

bool IsMine(const Dog& dog) {
    auto me = Vitora::Model::Instance().GetCharacter();
    // Without a character nobody owns a dog, so the answer is false.
    return me && std::ranges::count(me->AnimalsIds, dog.Id) > 0;
}

bool IsAtHome(ecs::Entity entity) {
    auto dog = On(entity);
    return dog && IsMine(*dog) && !entity.Has<StolenDogComponent>();
}

std::vector<std::shared_ptr<Dog>> Mine() {
    std::vector<std::shared_ptr<Dog>> dogs;
    for (ecs::Entity entity : Vitora::Model::Instance().GetCharacterDogsEntities()) dogs.push_back(On(entity));
    return dogs;
}

int AgeOf(ecs::Entity entity) {
    const auto* dead = entity.TryGet<DeadAnimalComponent>();
    // A dead dog with a recorded age stays at that age, while its birth date would make it older
    // every year.
    return dead && dead->DeathAge >= 0 ? dead->DeathAge : On(entity)->AgeInYears();
}

std::string PictureOf(const Dog& dog, int age) {
    // Maturity follows from the age passed in, so a dead dog can be shown as it was when it died.
    // Only the folder in the path changes: "x/Adult/y" becomes "x/Old/y", and a path without that
    // folder stays as it is.
    bool isOld = DogsCommonSettings::Get().GetPreset(dog.Breed).GetMaturity(age) == Maturity::Old;
    return isOld ? text::Replace(dog.Appearance, "/Adult/", "/Old/") : dog.Appearance;
}

void Rename(Animal& animal, const std::string& typed) {
    const std::size_t first = typed.find_first_not_of(' ');
    if (first == typed.npos) return;
    // Cuts spaces at both ends: for "  Rex " the first letter is at 2 and the last at 4, so 3
    // characters remain. Spaces inside the name stay.
    std::string name = typed.substr(first, typed.find_last_not_of(' ') - first + 1);
    animal.SetNewName(text::Replace(text::Replace(std::move(name), "<", "‹"), ">", "›"));
}

void ProposeName(AnimalSex sex) {
    EventSystem::Send(Messages::Popup_InputFieldValueChanged(0, Words().GetRandomDogName(sex)));
}

Parameter& Bar(const Dog& dog, ParameterType type) {
    if (Parameter* parameter = dog.Parameters->Get(type)) return *parameter;
    throw std::out_of_range("a dog has no " + reflect::NameOf(type));
}

InfoBarSettings Apply(const Dog& dog, DogChange change, std::string title) {
    Parameter& bar = Bar(dog, change.Parameter);
    // Read before Inc, since the popup needs both ends of the change and the old value is gone
    // afterwards.
    const float before = bar.NormalizedValue();
    bar.Inc(static_cast<float>(change.Amount));
    return {.Title = std::move(title), .Value = bar.NormalizedValue(), .PreviousValue = ChangedFrom(before)};
}

const DogTrophy* BestTrophy(const Dog& dog) {
    auto best = std::ranges::max_element(dog.Trophies, {}, [](const auto& trophy) { return trophy->Type.Value; });
    return best == dog.Trophies.end() ? nullptr : best->get();
}

void Award(Dog& dog, DogChampionshipCup cup, int points) {
    dog.Trophies.push_back(std::make_shared<DogTrophy>(BaseObject::NewId()));
    dog.Trophies.back()->Initialize(DogTrophyType::Of(cup), points, dog);
}

std::string PictureOf(const DogTrophy* trophy) {
    // Accepts null, so the result of BestTrophy can be passed on unchecked.
    return trophy ? Cups().GetPreset(trophy->Type.ChampionshipCup).Appearance : Cups().DefaultTrophyIcon;
}

void NoteMatings(const Dog& dog) {
    OfThisLife<MatingsOfDogs>()[dog.Id] = {WorldDateModule::CurrentDate(), dog.ReproductionCount,
                                           dog.ReproductionFiled};
}

void RecallMatings(Dog& dog) {
    const YearOfMatings& known = OfThisLife<MatingsOfDogs>()[dog.Id];
    // A note from another date is ignored and the dog keeps the values it has. An unknown dog gets
    // a fresh entry through the index operator.
    if (known.Date != WorldDateModule::CurrentDate()) return;
    dog.ReproductionCount = known.Count;
    dog.ReproductionFiled = known.HasConceived;
}

bool IsOfBreedingAge(const Dog& dog) { return dog.AgeInYears() >= BreedingAge && dog.Maturity() != Maturity::Old; }

std::vector<std::shared_ptr<Dog>> MatesOf(const Dog& dog) {
    std::vector<std::shared_ptr<Dog>> mates;
    for (ecs::Entity entity : Vitora::Model::Instance().GetCharacterDogsEntities())
        if (auto mate = On(entity);
            IsAtHome(entity) && mate->Sex != dog.Sex && IsOfBreedingAge(*mate) && !mate->ReproductionFiled)
            mates.push_back(mate);
    return mates;
}

} // namespace Dogs
