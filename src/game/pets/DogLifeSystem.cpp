/*
 * Carries out requests to kill a dog and, when a new year begins, takes the character's dogs
 * through it. Kill requests are handled on every run, before the check for a new year. A dog at
 * home is paid for, changes and may die; a stolen one only grows and may die unseen. A death at
 * home is posted as a request for another system to carry out, while the dog leaves the owner's
 * list of animals at once.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/pets/DeadAnimals.h"
#include "game/pets/Dogs.h"

using namespace Components;

namespace {

/// A year in the life of the character's dogs: they grow, cost money, change, and may die.
class DogLifeSystem : public ecs::System {
    // Dogs in a kennel or shelter and dead ones are left out, so no year passes for them here.
    // Stolen dogs stay in and are told apart in `Run`.
    ecs::Filter<ecs::Inc<DogComponent>, ecs::Exc<KennelComponent, ShelterComponent, DeadAnimalComponent>> _dogs{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _owners{this};
    ecs::Filter<ecs::Inc<KillDogComponent>> _kills{this};
    ecs::Filter<ecs::Inc<DeathAnimalComponent>> _deaths{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        for (ecs::Entity request : _kills) {
            for (ecs::Entity entity : _dogs)
                if (auto dog = Dogs::On(entity); dog->Id == request.At<KillDogComponent>().Id) RequestDeath(*dog);
            // The request is used up even if no dog bears its id.
            request.Destroy();
        }
        if (_years.Empty()) return;
        for (ecs::Entity owner : _owners)
            for (ecs::Entity entity : _dogs)
                if (auto dog = Dogs::On(entity); Dogs::IsMine(*dog)) {
                    // Comes before the split, so a stolen dog grows up and has its mating count
                    // reset as well.
                    BeginYear(*dog);
                    if (entity.Has<StolenDogComponent>())
                        BeAway(entity, *dog);
                    else
                        LiveYear(*dog, *owner.At<Wallet>().Money);
                }
    }

private:
    /// Whoever has it feeds it. If it dies there, nobody tells me; I only stop waiting.
    void BeAway(ecs::Entity entity, const Dog& dog) {
        if (!DiesThisYear(dog)) return;
        entity.Remove<StolenDogComponent>();
        Forget(dog);
    }

    void Forget(const Dog& dog) {
        for (ecs::Entity owner : _owners) std::erase(owner.At<CharacterComponent>().Character->AnimalsIds, dog.Id);
    }

    static void BeginYear(Dog& dog) {
        // True in one year only, so the adult picture is chosen once and then kept. Picture and
        // index are set together and must match.
        if (dog.AgeInYears() == 1) {
            const DogPreset& preset = DogsCommonSettings::Get().GetPreset(dog.Breed);
            const int index = preset.GetRandomAppearanceIndex(Maturity::Adult);
            dog.SetAppearance(preset.GetAppearance(Maturity::Adult, index), index);
        }
        // Opens the new year's allowance, which the mating system checks against its limit.
        dog.ReproductionCount = 0;
        dog.ReproductionFiled = false;
    }

    void LiveYear(const Dog& dog, BankAccount& money) {
        // Payment and drift come before the death draw, so the draw sees this year's health.
        money.SpendAvailableMoney(static_cast<float>(dog.AnnualExpenses), true);
        Drift(dog);
        if (DiesThisYear(dog)) RequestDeath(dog);
    }

    /// A happy dog stays well, and forgets less.
    static void Drift(const Dog& dog) {
        for (const ParameterChanges& change :
             DogsCommonSettings::Get().GetLifeChangesSettings(dog.Maturity()).Changes) {
            const auto drawn = static_cast<float>(change.Range.GetRandom());
            // Read again for each change: if happiness itself changes early in the list, the later
            // entries already feel it.
            const float happiness = Dogs::Bar(dog, ParameterType::Happiness).Value();
            if (change.Parameter == ParameterType::Health)
                Dogs::Bar(dog, change.Parameter).Inc(0.04f * happiness + drawn);
            else if (change.Parameter == ParameterType::Happiness)
                Dogs::Bar(dog, change.Parameter).Inc(drawn);
            else if (change.Parameter == ParameterType::Training)
                Dogs::Bar(dog, change.Parameter).Inc((1 - 0.01f * happiness) * drawn);
        }
    }

    static bool DiesThisYear(const Dog& dog) {
        const float health = Dogs::Bar(dog, ParameterType::Health).Value();
        // No health left means death at any age, even for a puppy.
        if (health <= 0) return true;
        // The chance in percent: at health 50 an old dog has 30 - 5 = 25 and an adult 3 - 0.5 =
        // 2.5. Younger dogs have 0.
        const float percent = dog.Maturity() == Maturity::Old     ? 30 - 0.1f * health
                              : dog.Maturity() == Maturity::Adult ? 3 - 0.01f * health
                                                                  : 0;
        return percent > Chance().Real(0, 100);
    }

    void RequestDeath(const Dog& dog) {
        // A request already waiting for this dog is enough; a second would bring a second
        // farewell.
        for (ecs::Entity asked : _deaths)
            if (asked.At<DeathAnimalComponent>().Id == dog.Id) return;
        const auto& settings = DeadAnimalSettings::Get();
        const ecs::Entity owner = _owners.First();
        const bool inside = owner && owner.At<CharacterComponent>().Character->IsPrisoner();
        // Drawn once and used for both texts, so popup and log tell the same death: a 3 gives
        // "content3/death" and "log3/death". In prison the fixed "/Prisoner" texts take its place.
        const std::string reason =
            inside ? "/Prisoner" : std::to_string(settings.DeathReasonIndexes.GetRandom()) + "/death";
        Home().Post(DeathAnimalComponent{settings.Text("content" + reason), settings.Text("log" + reason), dog.Id});
        Forget(dog);
    }
};
REGISTER_SYSTEM(DogLifeSystem);

} // namespace
