/*
 * Lends the economy tests a player who can own, buy and be billed for things inside a running
 * game. An asset comes either from `Make`, loose and with a chosen value, or from the stock of a
 * shop, and reaches the player by a direct hand-over or by the purchase request. Requests are
 * posted to the world and the game is then settled, so a test can read the outcome on its next
 * line. The navigation helpers press rows by the type of their nav point, and settle between
 * presses for the same reason.
 */
#pragma once

#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/activities/Afternoon.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

/// A grown-up with 10,000 in the bank, and the shops of the year.
struct Shopper : Afternoon {
    using Thing = std::shared_ptr<AssetItem>;
    // Bound once, when the fixture is built. It does not follow a scene that is loaded again, so
    // after a reload ask `Model.World()`.
    ecs::World& World = *Model.World();

    Shopper() { SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true; }

    /// Of a value that the test chooses.
    static Thing Make(AssetItemType kind, float value, bool fake = false) {
        AssetBasics basics{.PresetGuid = "any", .Title = "thing", .EstimatedValue = value, .Condition = 50};
        if (kind == AssetItemType::Car)
            return std::make_shared<CarAsset>(basics, CarAssetType::A, appearance::Color{}, 7, VehiclePerformance{}, 1);
        if (kind == AssetItemType::RealEstate)
            return std::make_shared<RealEstateAsset>(basics, RealEstateAssetType::Flat, appearance::Color{}, 7);
        if (kind == AssetItemType::Business) return std::make_shared<BusinessAsset>(basics, BusinessType::Brothel, "");
        // Kinds not handled above, motorcycles included, come out as a gold ring. `fake` counts
        // only here.
        return std::make_shared<JewelryAsset>(basics, JewelryAssetType::Ring, JewelryAssetMetal::Gold,
                                              JewelryAssetGem::None, 0, fake);
    }
    // The hand-over can be refused, and the thing is returned all the same: it is no proof of
    // ownership.
    Thing Own(AssetItemType kind, float value, bool fake = false) {
        Thing thing = Make(kind, value, fake);
        Ownership::HandOver(World, thing, Me.get());
        return thing;
    }
    // Empty when nothing of the kind is in stock. Among equal values the first one found stays.
    Thing CheapestOnSale(AssetItemType kind) const {
        Thing cheapest;
        for (ecs::Entity entity : Model.GetAssetsEntities())
            if (Thing thing = Belongings::On(entity); thing->Kind == kind && AssetDealer::InStock(World, *thing))
                if (!cheapest || thing->EstimatedValue < cheapest->EstimatedValue) cheapest = thing;
        return cheapest;
    }
    Thing Buy(AssetItemType kind) {
        Thing thing = CheapestOnSale(kind);
        // Paid in before the request, on top of what is there: with 10,000 in the wallet and a
        // thing of 30,000, the purchase starts from 40,000.
        MyEntity.At<Components::Wallet>().Money->Inc(thing->EstimatedValue);
        Ask(Components::AssetItemProcessPurchasing{thing});
        return thing;
    }
    Belongings::List Mine() const { return Belongings::Of(World, Me->Id); }

    template<class Request> void Ask(Request request) {
        World.Post(std::move(request));
        Game.Settle();
    }
    /// Only its bills: no school, work or fate gets in the way.
    void ChargeYear() {
        ecs::Group payments(World);
        payments.Add((*ecs::Catalog::Instance().FindSystem("PaymentSystem"))());
        payments.RemoveHere<Components::NextWorldDateIteration>();
        payments.Init();
        // Posted after `Init` and before `Run`, so the one run finds one new year.
        World.Post(Components::NextWorldDateIteration{});
        payments.Run();
    }

    Nav Where() const { return Model.GetCurrentNavPoint()->Type; }
    static std::vector<NavigationButton*> Rows(Nav type) {
        std::vector<NavigationButton*> rows;
        ScreenManager::Instance().CurrentScreen()->Each<NavigationButton>([&](NavigationButton& row) {
            if (row.Point()->Type == type && !row.Dying()) rows.push_back(&row);
        });
        return rows;
    }
    /// Presses the first row of each type in turn. False at one that is locked or not there.
    bool Walk(std::initializer_list<Nav> way) {
        for (Nav type : way) {
            // Rows are looked up again at each step, because the press before may have changed the
            // screen. The emptiness test must precede `front()`.
            bool pressed = Where() == Nav::MainScreen ? Tap(type) : !Rows(type).empty() && Rows(type).front()->Press();
            if (!pressed) return false;
            Game.Settle();
        }
        return true;
    }
    static std::vector<std::string> Sums() {
        std::vector<std::string> sums;
        for (auto* line : All<InfoPriceView>()) sums.push_back(line->GetValueText());
        return sums;
    }
};
