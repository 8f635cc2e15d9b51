/*
 * Follows one life and notes what is owned, what is done with it, and how debts and inheritances
 * go. OnStart lists all that can be reached, and clicks and popups then tick it off. AfterPress
 * gathers flags that OnYear and OnDeath turn into shares. Two rules make it fail: a minor must not
 * own what is above their age, and nobody pays upkeep for a thing that belongs to somebody else.
 */
#include "game/economy/Payments.h"
#include "game/economy/assets/AssetKind.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/parts/InfoFrameView.h"
#include "support/bot/Watch.h"

#include <cmath>

namespace {

/// What is owned at which age, what is done with it, and how debts and inheritances go.
class ThingsWatch : public bot::Watch, public EventListener {
    // Each name is listed as known and also begins the key of its popup's title, so the two must
    // stay the same.
    static constexpr const char* BankruptcyPopups[] = {"warning", "bankruptcy", "bankrupt", "debts"};
    bool _hadCar = false, _hadHome = false, _hadCastle = false, _inherited = false;

    static ecs::World& World() { return *Vitora::Model::Instance().World(); }

    void OnStart() override {
        using Nav = NavigationElementType;
        for (const char* popup : BankruptcyPopups) Notes().Know("bankruptcy", popup);
        for (AssetItemType type : reflect::ValuesOf<AssetItemType>()) {
            AssetKind kind = AssetKind::Of(type);
            // Kinds without an owning age are left out, or they would be listed as never reached.
            if (!kind.OwningAge) continue;
            kind.Actions.insert(kind.Actions.end(), {Nav::Gift, Nav::Sell, Nav::Repair});
            for (Nav action : kind.Actions)
                Notes().Know("thing", reflect::NameOf(type) + "/" + reflect::NameOf(action));
        }
        EventSystem::Subscribe<Messages::NavigationPointClick>(this, [this](const auto& click) {
            auto thing = Vitora::Model::Instance().GetLastAssetInChain();
            // Opening a person or the thing's own profile is a step on the way and not an action
            // on the thing. Other clicks give names such as Car/Sell.
            if (thing && click->Point->Type != Nav::NpcScreen && click->Point->Type != Nav::AssetItemProfile)
                Notes().Reach("thing", reflect::NameOf(thing->Kind) + "/" + reflect::NameOf(click->Point->Type));
        });
    }

    void OnPopup(const PopupViewBase& popup) override {
        const auto* header = popup.Find<ui::Text>("header");
        if (!header) return;
        const bot::Answer title{*header->Value};
        for (std::string name : BankruptcyPopups)
            if (title.Says({"economy/Bankruptcy"}, name + "/title")) Notes().Reach("bankruptcy", name);
        if (!title.Says({}, "inheritance_pp_title")) return;
        _inherited = true;
        std::string sum = popup.FindOf<InfoPriceView>()->GetValueText();
        // std::stod stops at a comma: "12,000" would be read as 12.
        std::erase(sum, ',');
        Notes().Figure("inheritance", std::stod(sum));
    }

    void AfterPress() override {
        for (const auto& thing : Belongings::Of(World(), Me().Id)) {
            if (!thing->MayBelongTo(Me())) Fail("a minor owns a " + thing->Title);
            const auto* home = thing->As<RealEstateAsset>();
            // The flags are only ever set, so a car that was sold again by 25 still counts. A
            // castle sets the home flag as well.
            _hadCar |= thing->Kind == AssetItemType::Car;
            _hadHome |= home != nullptr;
            _hadCastle |= home && home->Type == RealEstateAssetType::Castle;
        }
    }

    void OnYear() override {
        for (ecs::Entity entity :
             ecs::Query<ecs::Inc<Components::AssetItemComponent, Components::PaymentOwner>>(World()))
            if (Belongings::On(entity)->OwnerId != Me().Id && IsPaidByMe(entity.At<Components::PaymentOwner>()))
                Fail("upkeep is still paid for " + Belongings::On(entity)->Title);
        const int age = Me().AgeInYears();
        // Asked at this very age, so a life that ends earlier has no part in the share.
        if (age == 25) Notes().Share("had_a_car_by_25", _hadCar);
        if (age == 40) Notes().Share("had_a_home_by_40", _hadHome);
        const std::string at = "_at_" + std::to_string(age);
        if (age == 30 || age == 50)
            Notes().Figure("money" + at, std::round(MyEntity().At<Components::Wallet>().Money->Value()));
        if (age == 20 || age == 30 || age == 50 || age == 70)
            Notes().Figure("worth_of_things" + at, std::round(Belongings::WorthOf(World(), Me().Id)));
    }

    void OnDeath() override {
        Notes().Share("owned_a_castle", _hadCastle);
        Notes().Share("inherited", _inherited);
    }

    static ecs::Entity MyEntity() { return Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(); }
    static bool IsPaidByMe(const Components::PaymentOwner& bills) {
        // Whoever has no bills may lack this component, and then pays for nothing.
        const auto* payer = MyEntity().TryGet<Components::PaymentPayer>();
        return payer && std::ranges::any_of(bills.Payments, [&](const auto& bill) {
                   return std::ranges::count(payer->PaymentsId, bill->Id) > 0;
               });
    }
};
REGISTER_WATCH(ThingsWatch);

} // namespace
