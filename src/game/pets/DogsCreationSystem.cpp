/*
 * Brings dogs into the world and takes them out again. One system reacts to worlds being cleared,
 * generated or restored, answers single wishes for a dog, and renews the stock when the year
 * turns. Renewal works by marking: the dogs present are marked, new ones are made, and a second
 * system asks for the removal of those marked dogs that nobody needs. The mark is therefore only a
 * proposal, and ownership or an unmarked child overrules it.
 */
#include "game/core/CommonUtils.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/pets/DogSaveData.h"
#include "game/pets/Dogs.h"
#include "game/pets/shops/DogStock.h"

using namespace Components;

namespace {

/// Fills the shops, brings the dogs of a stored life back, and takes all of them away with their world.
class DogsCreationSystem : public CreationSystem {
    // Dead and stolen dogs are left out, so the yearly renewal does not mark them.
    ecs::Filter<ecs::Inc<DogComponent>, ecs::Exc<DeadAnimalComponent, StolenDogComponent>> _present{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<GenerateDog>> _wishes{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        // Dogs don't name their world, so the old ones go before any new one comes.
        DestroyWorlds();
        CreateWorlds();
        for (ecs::Entity request : _wishes) {
            // Copied, because the request is destroyed before the wish is used.
            const GenerateDog wish = request.At<GenerateDog>();
            request.Destroy();
            // The answer carries just the id, and stays in the world until the next year clears
            // it.
            Home().Post(GenerateDogId{Dogs::On(DogStock::Generate(Home(), wish))->Id});
        }
        if (_years.Empty()) return;
        DestroyAll<GenerateDogId>();
        // Marks the player's own dogs too, since DogDestroySystem spares them by ownership. It has
        // to happen before Make, or the new stock would be marked along with the old.
        for (ecs::Entity dog : _present) dog.At<DogComponent>().MarkToDelete = true;
        DogStock::Make(Home());
    }

private:
    template<class Component> void DestroyAll() {
        for (ecs::Entity entity : ecs::Query<ecs::Inc<Component>>(Home())) entity.Destroy();
    }

    // Requests and answers go together with the dogs, so that none of them reaches the next world
    // with the id of a dog from this one.
    void Clear(const std::string&) override {
        DestroyAll<DogComponent>();
        DestroyAll<GlobalDogsShopsComponent>();
        DestroyAll<GenerateDog>();
        DestroyAll<GenerateDogId>();
        DestroyAll<DogReproductionRequest>();
        DestroyAll<KillDogComponent>();
        DestroyAll<DeathAnimalComponent>();
    }

    void Generate(const std::string&) override {
        DogStock::NameShops(Home());
        DogStock::Make(Home());
    }

    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        // The stored names are kept only if the kennel is still a known one; otherwise both shops
        // are named anew.
        if (const auto& shops = saved.Get<Save::AnimalShopsSaveData>()->Shops;
            !shops.empty() && DogStock::KnowsKennel(shops.front().KennelName))
            Home().Post(GlobalDogsShopsComponent{shops.front().KennelName, shops.front().ShelterName});
        else
            DogStock::NameShops(Home());
        const auto& dogs = saved.Get<Save::DogSaveData>()->Dogs;
        // A save without dogs gets a fresh stock instead of empty shops.
        if (dogs.empty()) DogStock::Make(Home());
        for (const Save::DogSave& save : dogs)
            if (IsRealBreed(save.Breed))
                RestoreDog(save);
            else
                Lose(save);
    }

    void RestoreDog(const Save::DogSave& save) {
        auto dog = std::make_shared<Dog>(save);
        // Done here because each trophy needs the finished dog.
        for (const Save::DogTrophySave& trophy : save.Trophies)
            dog->Trophies.push_back(std::make_shared<DogTrophy>(trophy, *dog));
        ecs::Entity entity = PostDog(Home(), dog);
        // Must come before the appearance is chosen: AgeOf reads DeathAge from this component, and
        // without it a dog that died young would be drawn at the age it would have today.
        if (save.IsDead) entity.Put(DeadAnimalComponent{.DeathReason = save.DeathReason, .DeathAge = save.DeathAge});
        const DogPreset& preset = DogsCommonSettings::Get().GetPreset(dog->Breed);
        dog->SetAppearance(preset.GetAppearance(preset.GetMaturity(Dogs::AgeOf(entity)), save.AppearanceIndex),
                           save.AppearanceIndex);
        Dogs::RecallMatings(*dog);
        if (save.IsStolen) entity.Put(StolenDogComponent{});
        if (save.ShopType == AnimalShopType::Kennel) entity.Put(KennelComponent{});
        if (save.ShopType == AnimalShopType::Shelter) entity.Put(ShelterComponent{});
    }

    /// One dog that can't be read does not cost the life.
    void Lose(const Save::DogSave& save) {
        CommonUtils::SendHandledError("The saved dog " + save.Name + " is of no known breed");
        // The id must also leave the characters' lists, or they would name a dog that no entity
        // has.
        for (ecs::Entity character : _characters)
            std::erase(character.At<CharacterComponent>().Character->AnimalsIds, save.Id);
    }
};
REGISTER_SYSTEM(DogsCreationSystem);

/// With the year, marked dogs leave the world: all but mine, and the parents of those that are not marked.
class DogDestroySystem : public ecs::System {
    ecs::Filter<ecs::Inc<DogComponent>, ecs::Exc<DeadAnimalComponent>> _living{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        std::set<std::string> parents;
        // A full pass of its own, because a parent may come before its child in the filter. Only
        // one generation counts: if an unmarked dog has a marked mother, she stays, but her own
        // marked mother goes unless another unmarked dog descends directly from her or she is the
        // player's.
        for (ecs::Entity entity : _living)
            if (const auto& [dog, marked] = entity.At<DogComponent>(); !marked)
                parents.insert({dog->MotherId, dog->FatherId});
        // Dead dogs are not in this filter, so they stay in the world whatever their mark.
        for (ecs::Entity entity : _living)
            if (const auto [dog, marked] = entity.At<DogComponent>();
                marked && !Dogs::IsMine(*dog) && !parents.contains(dog->Id))
                entity.Put(ToDestroyRequest{});
    }
};
REGISTER_SYSTEM(DogDestroySystem);

} // namespace
