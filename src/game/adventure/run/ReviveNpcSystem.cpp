/*
 * Offers to revive a dead survivor for gems. Run picks up the occasions, a tap on a dead survivor
 * or a ShowReviveNpcRequest, and shows the same popup for both. Buying takes DeadNpcComponent off;
 * then either the paused interaction goes on or the survivor's navigation point is opened on a
 * later pass. When no dead survivor matches a request, or the popup is left by going back, the
 * pause is lifted so that the waiting encounter is not stuck.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/model/TextEnriching.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

struct ReviveNpcSettings : IslandSettings<ReviveNpcSettings> {
    FIELDS(ReviveNpcSettings, _revivePrice, _text)
    std::int32_t _revivePrice = 0;
    TextResource _text{"adventure/run/ReviveNpc"};
};
REGISTER_SETTINGS(ReviveNpcSettings);

namespace {

/// Brings a dead survivor back for gems, from the list or for an encounter that waits.
class ReviveNpcSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, DeadNpcComponent>> _dead{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    ecs::Filter<ecs::Inc<ShowReviveNpcRequest>> _requests{this};
    ecs::Filter<ecs::Inc<PauseInteraction>> _pauses{this};
    // Set by a purchase and handed over by the next Run; std::exchange empties it, so the click is
    // posted once.
    std::shared_ptr<NavigationPoint> _pointToGo;

public:
    void Run() override {
        if (_pointToGo) Home().Post(NavigationPointClick{std::exchange(_pointToGo, nullptr)});
        for (ecs::Entity entity : _interactions) {
            const auto& tap = entity.At<NavElementInteraction>();
            // The type must be checked first, since the cast below relies on this kind of element
            // being an EntityElement.
            if (tap.Type != NavigationElementType::AdventureNpcScreen) continue;
            ecs::Entity survivor = static_cast<EntityElement&>(*tap.NavElement).Entity;
            if (survivor.Has<DeadNpcComponent>()) ShowRevivePopup(survivor);
        }
        for (ecs::Entity request : _requests) {
            // Copied, because the request is destroyed before the id is used.
            const std::string id = request.At<ShowReviveNpcRequest>().Id;
            request.Destroy();
            const auto dead = AdventureModel::Listed(_dead);
            // A survivor who is already alive again is not in this list, and an unknown id fares
            // the same: no popup is shown.
            auto wanted = std::ranges::find(dead, id, [](ecs::Entity survivor) { return SurvivorOf(survivor).Id; });
            if (wanted != dead.end())
                ShowRevivePopup(*wanted);
            else
                Island().UnpauseInteraction(); // nobody else would
        }
    }

private:
    void ShowRevivePopup(ecs::Entity survivor) {
        const auto& settings = ReviveNpcSettings::Get();
        DefaultPopup popup;
        popup.HeaderText = settings._text("title");
        popup.ContentText = TextEnriching::EnrichText(settings._text("content"), SurvivorOf(survivor));
        popup.Icon = AdventureCommonSettings::Get().TombstoneIcon;
        popup.InfoTextSettings = {{.Title = settings._text("gems"), .Value = GemPriceText(settings._revivePrice)}};
        popup.ActionsSettings = {EveryWayOut(popup, CommonText("back"), [] { Island().UnpauseInteraction(); }),
                                 Closing(settings._text("btn"), [this, survivor] { TryReviveNpc(survivor); })};
        Raise(std::move(popup));
    }

    void TryReviveNpc(ecs::Entity survivor) {
        Buy(ReviveNpcSettings::Get()._revivePrice, GemPurchaseType::ReviveNPC, [&] {
            survivor.Remove<DeadNpcComponent>();
            // A pause means an encounter is waiting, so it resumes and no navigation follows.
            // Otherwise the displayed points are searched for the survivor's own, and without a
            // match nothing is opened.
            if (!_pauses.Empty()) return Island().UnpauseInteraction();
            for (const auto& point : Vitora::Model::Instance().GetNavPointsToDisplay())
                if (NavigationUtils::EntityOf(*point) == survivor) _pointToGo = point;
        });
    }
};
REGISTER_SYSTEM(ReviveNpcSystem);

} // namespace
} // namespace Adventure
