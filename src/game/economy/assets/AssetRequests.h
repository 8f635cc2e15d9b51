#pragma once

#include <memory>
#include <string>

class AssetItem;
class Npc;

/// What is to happen to a thing, each on an entity of its own: `world.Post(AssetItemSell{car})`. The character buys
/// only what a dealer has, and parts only with what is their own.
namespace Components {

/// Asks the player whether to buy it.
struct AssetItemPurchase {
    std::shared_ptr<::AssetItem> AssetItem;
};

struct AssetItemProcessPurchasing {
    std::shared_ptr<::AssetItem> AssetItem;
};

struct AssetItemSell {
    std::shared_ptr<::AssetItem> AssetItem;
};

struct AssetItemRepair {
    std::shared_ptr<::AssetItem> AssetItem;
    float Price = 0; ///< as it was agreed
};

struct AssetItemDonation {
    std::shared_ptr<::AssetItem> AssetItem;
};

struct AssetItemGift {
    std::shared_ptr<::AssetItem> AssetItem;
    std::shared_ptr<::Npc> Npc;
};

/// This person has seen through the ring of a proposal.
struct EngagementFakeRingGift {
    std::shared_ptr<::Npc> Npc;
};

/// Puts a thing that has its owner already into the world.
struct GenerateAssetItemRequest {
    std::string WorldId;
    std::shared_ptr<::AssetItem> Item;
};

struct NewAsset {};
struct UpdateAssetButtons {};

} // namespace Components
