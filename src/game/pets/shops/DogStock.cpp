/*
 * Fills the two shops with generated dogs and draws the shops' names. Make goes through the
 * generation slots of each shop; a slot rolls for an entry, turns its breed into a real one and
 * yields at most one dog, which is then marked with the shop's component. Generate does the actual
 * creation and can be called on its own; where parents are wanted, it makes them first, since the
 * puppy is given their ids.
 */
#include "game/pets/shops/DogStock.h"

#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/model/WorldDateModule.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/shops/DogShopSettings.h"

using namespace Components;

namespace {

const KennelSettings& TheKennel() { return SettingsProvider::Get<KennelSettings>(); }
const ShelterSettings& TheShelter() { return SettingsProvider::Get<ShelterSettings>(); }
WorldDate YearsAgo(int years) { return WorldDateModule::CurrentDate() - WorldDate::FromYears(years); }

// Relies on the order of the enum: plain breeds come before Sheprador, and mixed ones run from
// there towards None. A breed added on the wrong side would be drawn as the wrong kind.
Breed DrawRealBreed(Breed wanted) {
    constexpr int FirstMix = static_cast<int>(Breed::Sheprador), End = static_cast<int>(Breed::None);
    if (wanted == Breed::AnyBaseBreed) return static_cast<Breed>(Chance().Whole(FirstMix));
    if (wanted == Breed::AnyMixedBreed) return static_cast<Breed>(Chance().Whole(FirstMix, End));
    return wanted;
}

/// The entry with the highest threshold below the roll; where there is none, any that is a dog.
BreedSlot EntryFor(std::vector<BreedSlot> entries, int roll) {
    // Sorted from the highest threshold down, so the first one below the roll is the answer: with
    // 0, 40 and 80, a roll of 65 gives 40, and a roll of exactly 40 gives 0. The list is a copy,
    // so the settings keep their order.
    std::ranges::stable_sort(entries, std::greater(), &BreedSlot::Chance);
    for (const BreedSlot& entry : entries)
        if (entry.Chance < roll) return entry;
    std::erase_if(entries, [](const BreedSlot& entry) { return entry.Breed == Breed::None; });
    return entries.empty() ? BreedSlot{} : Extensions::GetRandomElement(entries);
}

template<class Stock> void FillShop(ecs::World& world, const DogShopSettings& shop, bool withParents) {
    for (const GenerationSlot& slot : shop.GenerationSettings.GenerationSlots) {
        const int roll = Chance().Whole(100);
        const AnimalSex sex = Extensions::GetRandomElement(TheShelter().GenerationSettings.Sexes);
        const BreedSlot entry = EntryFor(slot.Slots, roll);
        // An entry without a breed can win the roll, and the slot then stays empty for this round.
        if (entry.Breed == Breed::None) continue;
        GenerateDog wish{.Breed = DrawRealBreed(entry.Breed), .Sex = sex, .GenerateParents = withParents};
        wish.Years = entry.AgeRange.GetRandom();
        DogStock::Generate(world, wish).Put(Stock{});
    }
}

WorldGenerator::ParentIds GenerateParents(ecs::World& world, Breed breed) {
    // Keeps the parents below the age of aging: with 8, they are 1 to 7 years old. The floor of 1
    // stops the range from turning over when the preset is very low.
    const int oldest = std::max(1, DogsCommonSettings::Get().GetPreset(breed).AgeOfAging - 1);
    const WorldDate born = YearsAgo(Range(1, oldest).GetRandom());
    auto parent = [&](AnimalSex sex) {
        auto dog = WorldGenerator::GenerateDog(sex, breed, born, {}, {}, true);
        // The parents enter the world without a shop's component, so neither shop lists them.
        PostDog(world, dog);
        return dog->Id;
    };
    std::string father = parent(AnimalSex::Male);
    return {parent(AnimalSex::Female), father};
}

} // namespace

// Posts a new entity with each call; the shops read the last one.
void DogStock::NameShops(ecs::World& world) {
    GlobalDogsShopsComponent names;
    names.KennelName = LocalizationProvider::GetRandom(TheKennel().Localization, "kennel_name");
    names.ShelterName = LocalizationProvider::GetRandom(TheShelter().Localization, "shelter_name");
    world.Post(std::move(names));
}

bool DogStock::KnowsKennel(const std::string& name) {
    return std::ranges::count(LocalizationProvider::GetAll(TheKennel().Localization, "kennel_name"), name) > 0;
}

void DogStock::Make(ecs::World& world) {
    FillShop<ShelterComponent>(world, TheShelter(), false);
    FillShop<KennelComponent>(world, TheKennel(), true);
}

ecs::Entity DogStock::Generate(ecs::World& world, const GenerateDog& wish) {
    // The breed must be a real one by now, because the parents' ages come from its preset;
    // FillShop resolves the wish beforehand.
    const auto parents = wish.GenerateParents ? GenerateParents(world, wish.Breed) : WorldGenerator::ParentIds{};
    return PostDog(world, WorldGenerator::GenerateDog(wish.Sex, wish.Breed, YearsAgo(wish.Years), parents, wish.Name,
                                                      wish.RandomTrophy, wish.AppearanceIndex));
}
