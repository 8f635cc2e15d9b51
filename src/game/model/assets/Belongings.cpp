/*
 * Answers who owns what by walking the entities that carry an AssetItemComponent. Nothing is
 * indexed, so a lookup by owner or by id costs up to a full pass. Components with an empty pointer
 * are passed over, and the lists share the things with the world.
 */
#include "game/model/assets/Belongings.h"

#include "engine/ecs/System.h"

using namespace Components;

namespace Belongings {

List Of(ecs::World& world, const std::string& ownerId, AssetItemType kind) {
    List owned;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<AssetItemComponent>>(world)) {
        const auto& asset = entity.At<AssetItemComponent>().AssetItem;
        if (asset && asset->OwnerId == ownerId && (kind == AssetItemType::None || asset->Kind == kind))
            owned.push_back(asset);
    }
    return owned;
}

float WorthOf(ecs::World& world, const std::string& ownerId) {
    float worth = 0;
    // Of defaults to None, so all kinds are summed; an owner without things is worth 0.
    for (const auto& asset : Of(world, ownerId)) worth += asset->EstimatedValue;
    return worth;
}

ecs::Entity EntityOf(ecs::World& world, const std::string& assetId) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<AssetItemComponent>>(world))
        if (const auto& asset = entity.At<AssetItemComponent>().AssetItem; asset && asset->Id == assetId) return entity;
    return {};
}

std::shared_ptr<AssetItem> On(ecs::Entity entity) {
    const auto* component = entity.TryGet<AssetItemComponent>();
    return component ? component->AssetItem : nullptr;
}

} // namespace Belongings
