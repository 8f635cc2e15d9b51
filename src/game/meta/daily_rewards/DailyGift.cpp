/*
 * Turns a reward type of the calendar into a concrete gift and hands it to a character. Of
 * describes the gift, IsOffered tells whether there is anything to give, and GiveTo carries it
 * out. Things are drawn from the dealers whose kind and price tier match, by the same DealersOf
 * that IsOffered asks.
 */
#include "game/meta/daily_rewards/DailyGift.h"

#include "game/core/Choice.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"

namespace {

// Dealers without presets are dropped too, because DrawThing picks a random preset and needs at
// least one.
std::vector<const Dealer*> DealersOf(const DailyGift& gift) {
    std::vector<const Dealer*> dealers = AssetsSettings::Dealers();
    std::erase_if(dealers, [&](const Dealer* dealer) {
        return dealer->Kind() != gift.Thing || dealer->PriceTier != gift.Tier || dealer->Presets().empty();
    });
    return dealers;
}

// Each attempt draws dealer and preset anew, so one unlucky pair does not use up all the tries.
// The result is null when no dealer matches or all 50 attempts fail.
std::shared_ptr<AssetItem> DrawThing(const std::vector<const Dealer*>& dealers) {
    constexpr int Attempts = 50; // a jewel may turn out too cheap for its shop
    for (int attempt = 0; attempt < Attempts && !dealers.empty(); ++attempt) {
        const Dealer* dealer = Extensions::GetRandomElement(dealers);
        const auto presets = dealer->Presets();
        if (auto thing = WorldGenerator::GenerateAsset(Extensions::GetRandomElement(presets), dealer->MinimalCost))
            return thing;
    }
    return nullptr;
}

} // namespace

DailyGift DailyGift::Of(DailyRewardType id) {
    using enum AssetItemPriceTier;
    switch (id) {
    case DailyRewardType::ABitOfCash:
        return {.Money = 50000};
    case DailyRewardType::AFatWallet:
        return {.Money = 150000};
    case DailyRewardType::ABagOfMoney:
        return {.Money = 300000};
    case DailyRewardType::Jewelry:
        return {.Thing = AssetItemType::Jewelry, .Tier = MidPrice};
    case DailyRewardType::ExpensiveJewelry:
        return {.Thing = AssetItemType::Jewelry, .Tier = Expensive};
    case DailyRewardType::CheapVehicle:
        return {.Thing = AssetItemType::Car, .Tier = Cheap};
    // Vehicle and LuxuryCar give the same thing, an expensive car; only their texts and pictures
    // can differ.
    case DailyRewardType::Vehicle:
    case DailyRewardType::LuxuryCar:
        return {.Thing = AssetItemType::Car, .Tier = Expensive};
    case DailyRewardType::RealEstate:
        return {.Thing = AssetItemType::RealEstate, .Tier = Expensive};
    case DailyRewardType::AnyJobFor1Life:
        return {.AnyJob = true};
    }
    return {};
}

bool DailyGift::IsOffered() const { return Money > 0 || AnyJob || !DealersOf(*this).empty(); }

bool DailyGift::GiveTo(ecs::Entity character) const {
    using namespace Components;
    ecs::World& world = *character.Home();
    // The amounts set in Of go up to 300000, which a float holds exactly.
    if (Money > 0) character.At<Wallet>().Money->Inc(static_cast<float>(Money));
    if (AnyJob) world.Post(DisableJobRequirementsForOneLife{});
    // Money and open doors are done at this point. Without a thing the answer is true if either
    // was given, so an empty gift reports false.
    if (Thing == AssetItemType::None) return Money > 0 || AnyJob;
    return Ownership::HandOver(world, DrawThing(DealersOf(*this)), character.At<CharacterComponent>().Character.get());
}
