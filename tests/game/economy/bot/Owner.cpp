#include "game/economy/Bankruptcy.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Player.h"

namespace {

using bot::Entry;

ecs::Entity Shopper() { return Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(); }
Belongings::List ThingsOf(bot::Player& player) { return Belongings::Of(*Shopper().Home(), player.Me().Id); }

/// Walks to the entry by way of this thing and of its dealer, and agrees to what is asked.
void VisitWith(bot::Player& player, Entry entry, const std::shared_ptr<AssetItem>& thing) {
    auto rows = [&thing](const NavigationPoint& row) -> float {
        if (const auto* dealer = dynamic_cast<const AssetDealer*>(row.Element.get()))
            return dealer->Id == thing->OwnerId;
        return row.Type != Entry::AssetItem || Belongings::On(NavigationUtils::EntityOf(row)) == thing;
    };
    player.Visit(entry, rows, [](const bot::Answer& answer) -> float { return answer.Place == 0; });
}

/// `None` stands for any kind that has a shop.
void BuyDearest(bot::Player& player, AssetItemType wanted = AssetItemType::None) {
    if (player.IsOver()) return;
    const float money = Shopper().At<Components::Wallet>().Money->Value();
    std::shared_ptr<AssetItem> dearest;
    for (ecs::Entity entity : Vitora::Model::Instance().GetAssetsEntities()) {
        auto thing = Belongings::On(entity);
        if (thing->EstimatedValue > money || (dearest && thing->EstimatedValue <= dearest->EstimatedValue)) continue;
        std::optional<int> age = AssetKind::Of(thing->Kind).OwningAge;
        if ((wanted == AssetItemType::None || thing->Kind == wanted) && age && *age <= player.Me().AgeInYears() &&
            AssetDealer::InStock(*entity.Home(), *thing))
            dearest = thing;
    }
    if (dearest) VisitWith(player, AssetKind::Of(dearest->Kind).DealerElement, dearest);
}

void TryEverything(bot::Player& player) {
    if (!player.Me().HaveDrivingLicense) player.Visit(Entry::DrivingLicense);
    for (auto kind : {AssetItemType::Motorcycle, AssetItemType::Car, AssetItemType::RealEstate, AssetItemType::Jewelry})
        if (player.Sometimes(0.3)) BuyDearest(player, kind);
    if (player.IsOver()) return;
    for (const auto& thing : ThingsOf(player))
        for (Entry action : {Entry::Drive, Entry::Party, Entry::Repair, Entry::Gift, Entry::Donate, Entry::Sell})
            if (player.Sometimes(0.04)) VisitWith(player, action, thing);
}

/// Who is warned may give all away instead of selling it.
void StopWorking(bot::Player& player) {
    if (player.Me().CurrentOccupation) player.Visit(Entry::OccupationResign);
    BuyDearest(player);
    if (player.IsOver() || !Shopper().Has<Components::BankruptcyProcess>() || !player.Sometimes(0.15)) return;
    for (const auto& thing : ThingsOf(player)) VisitWith(player, Entry::Gift, thing);
}

} // namespace

HABIT("owner", "works, and every year buys the dearest thing it can afford") {
    habit.EachYear = [work = habit.EachYear](bot::Player& player) {
        if (work) work(player);
        BuyDearest(player);
    };
}

HABIT("spender", "buys and tries all kinds of things, resigns at 40, and goes on buying") {
    habit.Visits[Entry::Lottery] = 2;
    habit.EachYear = [work = habit.EachYear](bot::Player& player) {
        if (player.Me().AgeInYears() >= 40) return StopWorking(player);
        if (work) work(player);
        if (player.Me().AgeInYears() >= AdultAge) TryEverything(player);
    };
}
