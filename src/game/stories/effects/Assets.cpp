/*
 * Lets stories give, damage and take away a person's assets. The registration at the end ties
 * story flags to effects, small functions that run later on a target. Presents are drawn from a
 * dealer of the wanted kind and price tier, for the character and for NPCs alike; the losses and
 * the damage are registered for the character. Effects on a chosen asset find it again by its id,
 * because it may have changed hands in the meantime.
 */
#include "game/core/Choice.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/stories/effects/StorySubjects.h"

namespace {

// The order of the owner's belongings decides: the first car or home whose type is on the matching
// list wins, and other kinds of asset are passed over. The id is empty when nothing fits.
std::string FirstFittingAsset(ecs::World& world, const Character& owner, const Stories::AssetsCheckSettings& check) {
    for (const auto& asset : Belongings::Of(world, owner.Id)) {
        const auto* car = asset->As<CarAsset>();
        const auto* home = asset->As<RealEstateAsset>();
        if ((car && std::ranges::count(check.CarAssetTypes, car->Type)) ||
            (home && std::ranges::count(check.RealEstateAssetTypes, home->Type)))
            return asset->Id;
    }
    return {};
}

StorySubjects::Effect AddAssetByFlag(AssetItemType type, AssetItemPriceTier tier) {
    // Captures by value, since the effect runs long after this function has returned. The dealers
    // are asked for anew on each run.
    return [=](const StoryTarget& target) {
        std::vector<const Dealer*> dealers = AssetsSettings::Dealers();
        // Dealers without presets are dropped too, so the random pick of a preset below has
        // something to choose from. The cast gives null for dealers who are not jewelers, and the
        // test for fakes then does not apply to them.
        std::erase_if(dealers, [&](const Dealer* dealer) {
            const auto* jeweler = dynamic_cast<const Jeweler*>(dealer);
            return dealer->Kind() != type || dealer->PriceTier != tier || dealer->Presets().empty() ||
                   (jeweler && jeweler->IsFakeDealer);
        });
        // Ends the effect with a report, and nothing is handed over.
        if (dealers.empty())
            return CommonUtils::SendHandledError("No dealer has a " + reflect::NameOf(tier) + " " +
                                                 reflect::NameOf(type) + " for a story to give");
        const Dealer& dealer = *Extensions::GetRandomElement(dealers);
        const AssetPreset* preset = Extensions::GetRandomElement(dealer.Presets());
        auto asset = WorldGenerator::GenerateAsset(preset, dealer.MinimalCost);
        // The story has told of the present, also where this one does not come to the dealer's lowest price.
        Ownership::HandOver(target.World, asset ? asset : WorldGenerator::GenerateAsset(preset), &target.Person);
    };
}

StorySubjects::Effect LoseFirst(AssetItemType type) {
    return [=](const StoryTarget& target) {
        // Someone who owns nothing of this type loses nothing, and the story goes on.
        if (auto owned = Belongings::Of(target.World, target.Person.Id, type); !owned.empty())
            Ownership::Release(target.World, owned.front());
    };
}

/// None when it has gone since the story was chosen.
std::shared_ptr<AssetItem> ChosenAsset(const StoryTarget& target) {
    auto asset = Belongings::On(Belongings::EntityOf(target.World, target.ChosenAssetId));
    // The owner is compared as well, because an asset that still exists may belong to someone else
    // by now.
    return asset && asset->OwnerId == target.Person.Id ? asset : nullptr;
}

} // namespace

REGISTER_STORY_SUBJECT(Assets) {
    using enum StoryResultPersonFlagChange;
    using Kind = AssetItemType;
    using enum AssetItemPriceTier;
    subjects.ChooseAsset = FirstFittingAsset;

    // Stories are modest: their mid-price car and house are cheap ones.
    const std::map<StoryResultPersonFlagChange, StorySubjects::Effect> presents{
        {GetCheapCar, AddAssetByFlag(Kind::Car, Cheap)},
        {GetMidPriceCar, AddAssetByFlag(Kind::Car, Cheap)},
        {GetCheapJewelry, AddAssetByFlag(Kind::Jewelry, Cheap)},
        {GetMidPriceJewelry, AddAssetByFlag(Kind::Jewelry, MidPrice)},
        {GetExpensiveJewelry, AddAssetByFlag(Kind::Jewelry, Expensive)},
        {GetCheapHouse, AddAssetByFlag(Kind::RealEstate, Cheap)},
        {GetMidPriceHouse, AddAssetByFlag(Kind::RealEstate, Cheap)},
        {GetExpensiveHouse, AddAssetByFlag(Kind::RealEstate, Expensive)}};
    // Both tables receive copies of the same effects; whom a present goes to is settled by the
    // target at the time it runs.
    subjects.OnCharacter.insert(presents.begin(), presents.end());
    subjects.OnNpc.insert(presents.begin(), presents.end());

    subjects.OnCharacter[LoseJewelry] = LoseFirst(Kind::Jewelry);
    subjects.OnCharacter[LoseCar] = LoseFirst(Kind::Car);
    subjects.OnCharacter[DamageTheChosenAsset] = [](const StoryTarget& target) {
        // Takes a random amount between 1 and 30 off the condition, and does nothing when the
        // asset is no longer the person's.
        if (auto asset = ChosenAsset(target)) asset->Condition().Dec(FloatRange(1, 30).GetRandom());
    };
    subjects.OnCharacter[LoseTheChosenAsset] = [](const StoryTarget& target) {
        if (auto asset = ChosenAsset(target)) Ownership::Release(target.World, asset);
    };
}
