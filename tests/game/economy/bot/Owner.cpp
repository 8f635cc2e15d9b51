/*
 * Registers two habits that spend what the character has. Both keep the EachYear that the habit
 * already had and run it first, so the money is earned before the shopping begins. The spender
 * gives that up at 40 and goes on buying, which can lead it into bankruptcy.
 */
#include "game/economy/Bankruptcy.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Player.h"
#include "support/bot/Shopping.h"

namespace {

using bot::BuyDearest;
using bot::Entry;
using bot::VisitWith;

ecs::Entity Shopper() { return Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(); }
Belongings::List ThingsOf(bot::Player& player) { return Belongings::Of(*Shopper().Home(), player.Me().Id); }

void TryEverything(bot::Player& player) {
    if (!player.Me().HaveDrivingLicense) player.Visit(Entry::DrivingLicense);
    for (auto kind : {AssetItemType::Motorcycle, AssetItemType::Car, AssetItemType::RealEstate, AssetItemType::Jewelry})
        if (player.Sometimes(0.3)) BuyDearest(player, kind);
    // A purchase or a visit above may have ended the life, and then there are no things to look
    // through.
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
    // The old function is copied before it is replaced; held by reference, it would call itself.
    // It may be empty, hence the test.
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
