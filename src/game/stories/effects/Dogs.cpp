/*
 * Gives stories the list of the world's dogs and applies dog flags to those that belong to the
 * character. The list in the target can be older than the effect, so MyDogsIn filters it again
 * before parameters are changed or deaths are posted.
 */
#include "game/model/animals/DogComponents.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

namespace {

std::vector<StoryDog> AllDogs(ecs::World& world) {
    std::vector<StoryDog> dogs;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<DogComponent>>(world)) {
        const auto& dog = entity.At<DogComponent>().Dog;
        // Stolen and dead dogs stay in the list and are only marked, so whoever reads it must
        // check IsAway.
        bool isAway = entity.Has<StolenDogComponent>() || entity.Has<DeadAnimalComponent>();
        dogs.push_back({dog->Id, dog->Size, isAway, entity, dog});
    }
    return dogs;
}

/// Those of the story that are still mine.
std::vector<std::shared_ptr<Dog>> MyDogsIn(const StoryTarget& target) {
    // A dog counts only while its entity tests true and its id is still among the character's
    // AnimalsIds; with no such dog the effects do nothing.
    std::vector<std::shared_ptr<Dog>> dogs;
    for (const StoryDog& dog : target.Dogs)
        if (dog.Entity && std::ranges::count(target.Character.AnimalsIds, dog.Id))
            dogs.push_back(dog.Entity.At<DogComponent>().Dog);
    return dogs;
}

// The sign of `by` picks the call, and Dec takes a positive amount: -5 becomes Dec(5), 5 becomes
// Inc(5). A dog without the parameter is skipped.
StorySubjects::Effect ChangeDogs(ParameterType type, float by) {
    return [=](const StoryTarget& target) {
        for (const auto& dog : MyDogsIn(target))
            if (Parameter* parameter = dog->Parameters->Get(type)) by > 0 ? parameter->Inc(by) : parameter->Dec(-by);
    };
}

} // namespace

REGISTER_STORY_SUBJECT(Dogs) {
    using enum StoryResultPersonFlagChange;
    using enum ParameterType;
    subjects.Dogs = AllDogs;
    subjects.OnCharacter.insert({{Dec5DogHealth, ChangeDogs(Health, -5)},
                                 {Dec10DogHealth, ChangeDogs(Health, -10)},
                                 {Dec25DogHealth, ChangeDogs(Health, -25)},
                                 {Inc5DogHealth, ChangeDogs(Health, 5)},
                                 {Dec5DogHappiness, ChangeDogs(Happiness, -5)},
                                 {Inc5DogHappiness, ChangeDogs(Happiness, 5)},
                                 {Dec5DogTraining, ChangeDogs(Training, -5)},
                                 {Inc5DogTraining, ChangeDogs(Training, 5)}});
    subjects.OnCharacter[DogDeath] = [](const StoryTarget& target) {
        for (const auto& dog : MyDogsIn(target)) target.World.Post(KillDogComponent{dog->Id});
    };
}
