#include "game/core/CommonUtils.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/animals/DogSettings.h"
#include "game/pets/DogSaveData.h"

using namespace Components;

namespace {

/// Brings the dogs of a stored life back, and takes them away with their world.
class DogsCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<DogComponent>> _dogs{this};
    ecs::Filter<ecs::Inc<GlobalDogsShopsComponent>> _shops{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    /// Dogs don't name their world, so the old ones go before any new one comes.
    void Run() override {
        DestroyWorlds();
        CreateWorlds();
    }

private:
    void Clear(const std::string&) override {
        for (ecs::Entity dog : _dogs) dog.Destroy();
        for (ecs::Entity shops : _shops) shops.Destroy();
    }

    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        if (const auto& shops = saved.Get<Save::AnimalShopsSaveData>()->Shops; !shops.empty())
            Home().Post(GlobalDogsShopsComponent{shops.front().KennelName, shops.front().ShelterName});
        for (const Save::DogSave& save : saved.Get<Save::DogSaveData>()->Dogs)
            if (IsRealBreed(save.Breed))
                RestoreDog(save);
            else
                Lose(save);
    }

    void RestoreDog(const Save::DogSave& save) {
        auto dog = std::make_shared<Dog>(save);
        for (const Save::DogTrophySave& trophy : save.Trophies)
            dog->Trophies.push_back(std::make_shared<DogTrophy>(trophy, *dog));
        dog->SetAppearance(DogsCommonSettings::Get().GetAppearance(dog->Breed, dog->Maturity(), save.AppearanceIndex),
                           save.AppearanceIndex);
        ecs::Entity entity = PostDog(Home(), dog);
        if (save.IsDead) entity.Put(DeadAnimalComponent{save.DeathReason});
        if (save.IsStolen) entity.Put(StolenDogComponent{});
        if (save.ShopType == AnimalShopType::Kennel) entity.Put(KennelComponent{});
        if (save.ShopType == AnimalShopType::Shelter) entity.Put(ShelterComponent{});
    }

    /// One dog that can't be read does not cost the life.
    void Lose(const Save::DogSave& save) {
        CommonUtils::SendHandledError("The saved dog " + save.Name + " is of no known breed");
        for (ecs::Entity character : _characters)
            std::erase(character.At<CharacterComponent>().Character->AnimalsIds, save.Id);
    }
};
REGISTER_SYSTEM(DogsCreationSystem);

} // namespace
