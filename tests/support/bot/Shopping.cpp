/*
 * Picks the dearest thing in stock that the player can pay for and is old enough to own, then
 * walks to it through its dealer. BuyDearest makes the choice over the assets of the world and
 * hands it to VisitWith, which gives the player two callbacks: one weighs the rows on the way, the
 * other the answers. If nothing fits, no step is taken.
 */
#include "support/bot/Shopping.h"

#include "game/economy/Bankruptcy.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"

namespace bot {

void VisitWith(Player& player, Entry entry, const std::shared_ptr<AssetItem>& thing) {
    // A dealer's row counts only when that dealer owns the thing, an asset's row only when it
    // holds this very object.
    auto rows = [&thing](const NavigationPoint& row) -> float {
        if (const auto* dealer = dynamic_cast<const AssetDealer*>(row.Element.get()))
            return dealer->Id == thing->OwnerId;
        return row.Type != Entry::AssetItem || Belongings::On(NavigationUtils::EntityOf(row)) == thing;
    };
    player.Visit(entry, rows, [](const Answer& answer) -> float { return answer.Place == 0; });
}

void BuyDearest(Player& player, AssetItemType wanted) {
    if (player.IsOver()) return;
    const float money =
        Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Value();
    std::shared_ptr<AssetItem> dearest;
    for (ecs::Entity entity : Vitora::Model::Instance().GetAssetsEntities()) {
        auto thing = Belongings::On(entity);
        // A price equal to the money still passes. Of two equal prices the first one found stays.
        if (thing->EstimatedValue > money || (dearest && thing->EstimatedValue <= dearest->EstimatedValue)) continue;
        std::optional<int> age = AssetKind::Of(thing->Kind).OwningAge;
        if ((wanted == AssetItemType::None || thing->Kind == wanted) && age && *age <= player.Me().AgeInYears() &&
            AssetDealer::InStock(*entity.Home(), *thing))
            dearest = thing;
    }
    if (dearest) VisitWith(player, AssetKind::Of(dearest->Kind).DealerElement, dearest);
}

} // namespace bot
