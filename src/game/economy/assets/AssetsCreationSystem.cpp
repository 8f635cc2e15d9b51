/*
 * Keeps the entities of things and dealers in step with the worlds. A run first creates worlds,
 * then restocks those marked with GenerateAssetsRequest, clears away destroyed worlds and
 * ownerless things, and adds requested items. A new year sets the mark at the end of the run, so
 * the shops change in a later one. Restocking closes the old shops before it generates new ones,
 * since both steps go through the same dealer filter.
 */
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetSaveData.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/WorldDateModule.h"

#include <set>

using namespace Components;

REGISTER_ONE_FRAME(GenerateAssetItemRequest);
REGISTER_ONE_FRAME(NewAsset);
REGISTER_ONE_FRAME(UpdateAssetButtons);

namespace {

/// Brings back people's things, fills the shops anew every year, and clears away what belongs to nobody.
class AssetsCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<WorldComponent>> _allWorlds{this};
    ecs::Filter<ecs::Inc<WorldComponent, GenerateAssetsRequest>> _worldsToStock{this};
    ecs::Filter<ecs::Inc<AssetItemComponent>> _assets{this};
    ecs::Filter<ecs::Inc<AssetDealerComponent>> _dealers{this};
    ecs::Filter<ecs::Inc<GenerateAssetItemRequest>> _requests{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};

public:
    void Run() override {
        CreateWorlds();
        for (ecs::Entity world : _worldsToStock) {
            Restock(world.At<WorldComponent>().Id);
            // GenerateAssetsRequest is not among the one-frame components registered above, so the
            // mark is taken off by hand. Left in place, it would restock the world again in the
            // next run.
            world.Remove<GenerateAssetsRequest>();
        }
        DestroyWorlds();
        RemoveOrphans();
        for (ecs::Entity request : _requests) Add(request.At<GenerateAssetItemRequest>());
        if (!_years.Empty())
            for (ecs::Entity world : _allWorlds) world.Put(GenerateAssetsRequest{});
    }

private:
    // The record knows no world, so the id is added here. A save without this record brings
    // nothing back and is no error.
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        if (const auto* record = saved.Get<Save::AssetSaveData>())
            for (const auto& asset : record->Restore()) Home().Post(AssetItemComponent{worldId, asset});
    }

    void Clear(const std::string& worldId) override {
        DestroyOf<AssetItemComponent>(_assets, worldId);
        DestroyOf<AssetDealerComponent>(_dealers, worldId);
    }

    void Restock(const std::string& worldId) {
        // Comes first, or the loop below would register the old dealers a second time and their
        // unsold stock would stay.
        CloseShops();
        WorldGenerator::GenerateAssets(Home(), worldId);
        for (ecs::Entity entity : _dealers) {
            AssetDealer& dealer = *entity.At<AssetDealerComponent>().Dealer;
            dealer.CharacterFilter = _characters;
            dealer.NavigationFilter = _blocks;
            NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, &dealer);
        }
    }

    void CloseShops() {
        std::set<std::string> closed;
        for (ecs::Entity entity : _dealers) {
            AssetDealer& dealer = *entity.At<AssetDealerComponent>().Dealer;
            // The id is noted before the entity goes, as the unsold stock is found by it
            // afterwards.
            closed.insert(dealer.Id);
            // The blocks were given the bare address of the dealer, so it is withdrawn before the
            // entity is destroyed.
            NavigationUtils::RemoveElement(_blocks, NavigationBlockType::Main, &dealer);
            entity.Destroy();
        }
        // What was sold carries the id of its buyer by now and is left alone: of ten things with
        // two sold, eight go.
        for (ecs::Entity entity : _assets)
            if (auto asset = Belongings::On(entity); asset && closed.contains(asset->OwnerId)) entity.Destroy();
    }

    void RemoveOrphans() {
        for (ecs::Entity entity : _assets) {
            const auto& asset = entity.At<AssetItemComponent>().AssetItem;
            // The report does not end the step: the next line destroys the empty entity too, and
            // tests for null before it reads the owner.
            if (!asset) CommonUtils::SendHandledError("AssetItem in AssetItemComponent is NULL");
            if (!asset || asset->OwnerId.empty()) entity.Destroy();
        }
    }

    // A request is dropped when its item names a person who may not own it. An owner id that
    // matches no person stops nothing.
    void Add(const GenerateAssetItemRequest& request) {
        for (ecs::Entity entity : _persons) {
            const Person& person = *entity.At<PersonComponent>().Person;
            if (request.Item && request.Item->OwnerId == person.Id && !request.Item->MayBelongTo(person)) return;
        }
        Home().Post(AssetItemComponent{request.WorldId, request.Item});
    }
};
REGISTER_SYSTEM(AssetsCreationSystem);

} // namespace
