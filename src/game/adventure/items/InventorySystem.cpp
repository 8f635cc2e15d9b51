/*
 * Runs the inventory book and makes item entities. InventorySystem turns shop, gem and offer
 * requests into a page request, and asks for navigation to the book until it is the current point.
 * Leaving the book posts InventoryClose, which lets interaction go on. At the start of a run it
 * posts item requests for both kits, and ItemsCreationSystem turns such requests, like the items
 * of a save, into AdventureItem entities.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/items/InventoryPages.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/save/SaveEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"

using namespace Components;

namespace Adventure {
namespace {

/// Opens the book for who asks, lets those go on who waited for it, and packs the bag of a new run.
class InventorySystem : public ecs::System {
    template<class... T> using With = ecs::Filter<ecs::Inc<T...>>;
    With<InventoryClose> _closings{this};
    With<NavigationPointChanged> _moves{this};
    With<OpenItemShopRequest> _shopRequests{this};
    With<OpenGemShopRequest> _gemRequests{this};
    With<ShowGemOfferRequest> _offers{this};
    With<OpenInventoryPageRequest> _pageRequests{this};
    With<AdventureBegin> _begin{this};

    // A missing point counts as not the book, so callers may pass null.
    static bool IsBook(const std::shared_ptr<NavigationPoint>& point) {
        return point && point->Type == NavigationElementType::AdventureInventory;
    }

public:
    void Run() override {
        for (ecs::Entity move : _moves) { // by whatever way the book is left
            const auto& change = move.At<NavigationPointChanged>();
            // Moves within the book have it on both sides and close nothing.
            if (IsBook(change.PreviousPoint) && !IsBook(change.CurrentPoint)) Home().Post(InventoryClose{});
        }
        // Serving a close destroys it, so one close unpauses once.
        Serve(_closings, [](ecs::Entity) { Island().UnpauseInteraction(); });
        Serve(_shopRequests, [](ecs::Entity) { GoToInventoryScreen(SHOP_PAGE); });
        Serve(_gemRequests, [](ecs::Entity) { GoToInventoryScreen(GEM_PAGE); });
        Serve(_offers, [](ecs::Entity offer) {
            offer.At<ShowGemOfferRequest>().ShowAlert ? ShowGemOffer() : GoToInventoryScreen(GEM_PAGE);
        });
        // Asked for until the book is open: a jump is lost while a screen slides.
        if (!_pageRequests.Empty() && !IsBook(Vitora::Model::Instance().GetCurrentNavPoint()))
            Home().Post(NavigationInstantChangePoint{NavigationElementType::AdventureInventory});

        // The begin event is read but not destroyed here, unlike the requests above.
        if (_begin.Empty()) return;
        for (const auto* kit : {&ShopSettings::Get().AdventurersKitItems, &ShopSettings::Get().SurvivorsKitItems})
            for (ItemType type : *kit) Home().Post(AdventureGenerateItemRequest{type});
    }

private:
    // Does the work while the request still lives, since the work may read it, then destroys it so
    // that it is not served again.
    template<class Requests, class Work> static void Serve(const Requests& requests, Work work) {
        for (ecs::Entity request : requests) {
            work(request);
            request.Destroy();
        }
    }

    static void GoToInventoryScreen(int page) {
        // Sends along whether the castaway is in a DeathProcess at this moment.
        Island().Send(OpenInventoryPageRequest{page, Island().CastawayEntity().Has<DeathProcess>()});
    }

    static void ShowGemOffer() {
        const auto& shop = ShopSettings::Get();
        DefaultPopup popup;
        popup.HeaderText = shop.Text("not_enough_gems_title");
        popup.ContentText = shop.Text("not_enough_gems_content");
        popup.Icon = shop.GemPopupIcon;
        // Both buttons settle the pause: "back" ends it, and the other keeps it until the book is
        // closed. A plain close button would do neither.
        popup.CloseButtonActive = false;
        popup.ActionsSettings = {Closing(CommonText("back"), [] { Island().UnpauseInteraction(); }),
                                 Closing(shop.Text("not_enough_gems_button"), [] { GoToInventoryScreen(GEM_PAGE); })};
        Raise(std::move(popup));
    }
};
REGISTER_SYSTEM(InventorySystem);

// Makes items from the save and from requests, and removes those marked with ToDestroyRequest.
class ItemsCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<AdventureGenerateItemRequest>> _requests{this};
    ecs::Filter<ecs::Inc<AdventureItem, ToDestroyRequest>> _lost{this};

public:
    void Run() override {
        // Saved items are marked as not new, which keeps their passive bonus from being added a
        // second time.
        if (!_loaded.Empty())
            for (ItemType type : StoredRun().ItemsSave) CreateItemEntity(type, false);
        for (ecs::Entity request : _requests) {
            CreateItemEntity(request.At<AdventureGenerateItemRequest>().ItemType, true);
            // Until this point CanBeHad finds the request; from here on the item itself has to
            // answer for it.
            request.Destroy();
        }
        // Destroying the entity also makes the listener in WrapperAdventureItem take its passive
        // bonus back.
        for (ecs::Entity item : _lost) item.Destroy();
    }

private:
    void CreateItemEntity(ItemType type, bool isNew) {
        // A second Knife is dropped without a word, while a second EnergyBar becomes an entity of
        // its own.
        if (ItemsSettings::IsItemConsumable(type) || !Island().Holds(type)) Home().Post(AdventureItem{type, isNew});
    }
};
REGISTER_SYSTEM(ItemsCreationSystem);

} // namespace
} // namespace Adventure
