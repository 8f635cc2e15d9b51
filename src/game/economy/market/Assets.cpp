/*
 * Serves the requests that popups and screens post about things, and changes money, mood, diary
 * and ownership to match. Each Run answers taps on people in the gift list, then works through the
 * request queues one after another, destroying each request once it is dealt with. Buying takes
 * two requests: the first opens a confirming popup, and its button posts the second, which takes
 * the money. Buying, selling, repairing and donating check stock or ownership again before acting,
 * because a popup may have stood open meanwhile. Sales and donations settle mood and diary before
 * Ownership::Release.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/economy/Bankruptcy.h"
#include "game/economy/Payments.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/economy/market/AssetGifts.h"
#include "game/economy/market/AssetPopup.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/kinds/Leprechaun.h"
#include "game/model/money/BankAccount.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

/// Carries out what is asked about things: purchases, sales, repairs, donations and gifts.
class Assets : public ecs::System {
    template<class Request> using On = ecs::Filter<ecs::Inc<Request>>;
    using Thing = std::shared_ptr<AssetItem>;

    On<NavElementInteraction> _taps{this};
    On<AssetItemDonation> _donations{this};
    On<AssetItemSell> _sales{this};
    On<AssetItemPurchase> _wishes{this};
    On<AssetItemProcessPurchasing> _purchases{this};
    On<AssetItemRepair> _repairs{this};
    On<AssetItemGift> _gifts{this};
    On<EngagementFakeRingGift> _fakeRings{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        // Taps are not destroyed here, unlike the requests below. They are answered even when
        // there is no character, which works because OfferGift does not use Me().
        for (ecs::Entity tap : _taps) OfferGift(tap.At<NavElementInteraction>());
        Serve(_donations, [&](const auto& request) { ProcessDonation(request.AssetItem); });
        Serve(_sales, [&](const auto& request) { ProcessSale(request.AssetItem); });
        Serve(_wishes, [&](const auto& request) { PurchaseAsset(request.AssetItem); });
        Serve(_purchases, [&](const auto& request) { ProcessPurchase(request.AssetItem); });
        Serve(_repairs, [&](const auto& request) { ProcessRepair(request.AssetItem, request.Price); });
        Serve(_gifts, [&](const auto& gift) {
            // Ownership is checked at the time of giving, as the question may be answered late.
            // The fake ring request below names only a person, so it has no thing to check.
            if (IsMine(gift.AssetItem) && gift.Npc) AssetGifts::ProcessGift(Home(), Me(), gift.AssetItem, gift.Npc);
        });
        Serve(_fakeRings, [&](const auto& ring) { AssetGifts::ProcessFakeGift(Home(), Me(), ring.Npc); });
    }

private:
    template<class Request> void Serve(const On<Request>& requests, const auto& handle) {
        for (ecs::Entity entity : requests) {
            // Without a character the request is dropped, not kept for later. This test is what
            // lets the handlers use Me(), My() and Account(). The entity is destroyed last because
            // the handler works on the request that it holds.
            if (!_characters.Empty()) handle(entity.At<Request>());
            entity.Destroy();
        }
    }

    // Takes the first character with no fallback, so it may be called only where Serve has made
    // sure that there is one.
    const std::shared_ptr<Character>& Me() const { return _characters.First().At<CharacterComponent>().Character; }
    Parameter& My(ParameterType type) const { return *Me()->Parameters->Get(type); }
    BankAccount& Account() const { return *_characters.First().At<Wallet>().Money; }
    bool IsMine(const Thing& asset) const { return asset && asset->OwnerId == Me()->Id; }
    // The thing must still be in a dealer's stock and this character must be allowed to own it.
    // Null is not on sale.
    bool IsOnSale(const Thing& asset) const {
        return asset && AssetDealer::InStock(Home(), *asset) && asset->MayBelongTo(*Me());
    }

    void OfferGift(const NavElementInteraction& tap) {
        auto list = NavigationUtils::GetCurrentPoint(_activeBlocks);
        auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
        // A person's row counts only while the gift list is the current point, so the same tap in
        // another list opens no question.
        if (tap.Type != NavigationElementType::NpcScreen || !list || list->Type != NavigationElementType::Gift) return;
        const auto* person = row ? row->Entity.TryGet<NpcComponent>() : nullptr;
        // The current point is the list of people, so the thing is looked for further back: it is
        // the last entity in the main block's chain that has an AssetItemComponent.
        Thing asset = Belongings::On(
            NavigationUtils::GetLastEntityInChain<AssetItemComponent>(_activeBlocks, NavigationBlockType::Main));
        if (person && asset) AssetPopups::Gift(Home(), asset, person->Npc, IconOf(NavigationElementType::Gift));
    }

    static ui::Sprite IconOf(NavigationElementType type) { return SettingsProvider::Get<Icons>().IconOf(type); }

    // ---- buying

    void PurchaseAsset(const Thing& asset) {
        if (!IsOnSale(asset)) return;
        std::string question = AssetsText::Get("confirm_purchase_pp/text");
        AssetPopup popup = AssetPopups::Showing(asset, AssetsText::Get("confirm_purchase_pp/header"), question);
        popup.InfoPriceSettings = {AssetPopups::PriceLine("confirm_purchase_pp/money", Account().Value()),
                                   AssetPopups::PriceLine("confirm_purchase_pp/price", asset->EstimatedValue)};
        auto pay = AssetPopups::Button(Home(), AssetsText::Get("confirm_purchase_pp/accept"),
                                       AssetItemProcessPurchasing{asset});
        // This comparison only marks the button and picks its sound. The check that decides is in
        // ProcessPurchase, since the balance may change while the popup is open.
        pay.TooDear = !Account().Affords(asset->EstimatedValue);
        if (!pay.TooDear) pay.ActionButtonSoundType = ActionButtonSoundType::Purchase;
        popup.ActionsSettings = {pay};
        Home().Post(ShowPopup(std::move(popup)));
    }

    void ProcessPurchase(const Thing& asset) {
        if (!IsOnSale(asset)) return;
        // Tests and takes the money in one step. It has to come before HandOver: on false the
        // buyer is told, and the thing stays where it was.
        if (!Account().SpendAvailableMoney(asset->EstimatedValue))
            return ShowNotEnoughMoneyPopup(asset, AssetsText::Get("confirm_purchase_pp/header"));
        HapticProvider::Haptic(HapticPattern::Failure);
        Ownership::HandOver(Home(), asset, Me().get());
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::AssetPurchased}});
        PostWeeklySteps(*asset);
        // The payment belongs to the thing and is aimed at the buyer, so OwnerId here is the
        // thing's id, unlike the OwnerId of an AssetItem, which is a character's.
        if (const auto* lasting = asset->As<LastingAsset>())
            Home().Post(CreatePaymentRequest{.OwnerId = asset->Id,
                                             .TargetId = Me()->Id,
                                             .Value = lasting->YearlyExpense(),
                                             .IgnoreMoneyCheck = true});
        // Buying a business leaves no record in the diary here; other kinds do.
        if (asset->Kind != AssetItemType::Business)
            Me()->AgeLog.AddRecord(AssetsText::About(*asset, "agelog/purchase", {asset->Title}));
    }

    void PostWeeklySteps(const AssetItem& bought) {
        const auto* event = SettingsProvider::Get<WeeklyEventSettingsList>().First<LeprechaunEventSettings>();
        // A car that costs exactly _carCost counts too. Without Leprechaun settings no car step is
        // posted, while the step for a historic building does not depend on them.
        if (bought.Kind == AssetItemType::Car && event && bought.EstimatedValue >= static_cast<float>(event->_carCost))
            PostWeeklyStep(Home(), BuyingCarEvent{});
        if (const auto* home = bought.As<RealEstateAsset>();
            home && home->Type == RealEstateAssetType::HistoricBuilding)
            PostWeeklyStep(Home(), BuyingHistoryHouseEvent{});
    }

    void ShowNotEnoughMoneyPopup(const Thing& asset, std::string header) {
        AssetPopup popup = AssetPopups::Showing(asset, std::move(header), CommonText("not_enough_money"));
        popup.ActionsSettings = {AssetPopups::Button(Home(), CommonText("ok"))};
        Home().Post(ShowPopup(std::move(popup)));
    }

    // ---- keeping

    void ProcessRepair(const Thing& asset, float price) {
        if (!IsMine(asset)) return;
        // The price arrives with the request, as the popup showed it. Working it out again would
        // draw another random modifier and charge a sum the player had not agreed to.
        if (!Account().SpendAvailableMoney(price))
            return ShowNotEnoughMoneyPopup(asset, AssetsText::About(*asset, "repair/title"));
        HapticProvider::Haptic(asset->Kind == AssetItemType::RealEstate ? HapticPattern::Failure
                                                                        : HapticPattern::MediumImpact);
        // Raised before the popup is built, because RepairResultPopup reads the condition at once
        // for its bar.
        asset->Condition().Inc(AssetsSettings::Get().RepairValue.GetRandom());
        AssetPopups::RepairResultPopup(Home(), asset);
        Me()->AgeLog.AddRecord(AssetsText::About(*asset, "repair/agelog", {asset->Title}));
    }

    // ---- parting

    float StressOfSelling(const AssetItem& asset) const {
        const AssetsSettings& settings = AssetsSettings::Get();
        // The two causes add up. If FastSellStress were 5 and the drawn penalty 10, selling one's
        // only car too early would cost 15, selling it late 10, and selling one of two cars early
        // 5.
        float stress =
            asset.YearsOwned() < settings.TimeToGetUsedToAsset ? AssetKind::Of(asset.Kind).FastSellStress : 0;
        // The thing being sold is still counted among the owner's belongings, so a size of 1 means
        // that it is the last of its kind. This must therefore run before Release.
        bool isLast = asset.As<LastingAsset>() && Belongings::Of(Home(), asset.OwnerId, asset.Kind).size() <= 1;
        return isLast ? stress + settings.LastItemSellPenalty.GetRandom() : stress;
    }

    void ProcessSale(const Thing& asset) {
        if (!IsMine(asset)) return;
        My(ParameterType::Stress).Inc(StressOfSelling(*asset));
        // Asked once and kept, so that the account and the tracker get the same sum.
        const float price = Bankruptcy::SalePrice(Home(), *asset);
        Account().Inc(price);
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::MoneyGot},
                                        {TrackPairKey::MoneySource, MoneySource::AssetSold},
                                        MoneyPair(price)});
        Me()->AgeLog.AddRecord(AssetsText::About(*asset, "agelog/sale", {AssetsText::ItemText(*asset)}));
        HapticProvider::Haptic(HapticPattern::Failure);
        Ownership::Release(Home(), asset);
    }

    void ProcessDonation(const Thing& asset) {
        if (!IsMine(asset)) return;
        const AssetKind kind = AssetKind::Of(asset->Kind);
        // A donation brings no money: the gain is in mood, with both amounts drawn at random from
        // the settings of its kind.
        My(ParameterType::Stress).Dec(kind.DonationRelief.GetRandom());
        My(ParameterType::Happiness).Inc(kind.DonationJoy.GetRandom());
        Me()->AgeLog.AddRecord(AssetsText::About(*asset, "agelog/donate", {asset->Title}));
        // The tracker gets whole money, with the fraction cut off: a value of 999 with a modifier
        // of 0.5 gives 499.
        auto worth = static_cast<std::int64_t>(asset->EstimatedValue * AssetsSettings::Get().SellPriceModifier);
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::AssetSold},
                                        {TrackPairKey::LifeEventType, LifeEventType::MoneySpent},
                                        {TrackPairKey::CostItem, "Donation"},
                                        {TrackPairKey::Money, std::to_string(worth)}});
        Ownership::Release(Home(), asset);
        HapticProvider::Haptic(HapticPattern::Failure);
        // Going back hangs on the ok button, so the screen beneath changes only once the result
        // has been read. A sale shows no result, and its confirming button goes back by itself.
        Home().Post(ShowPopup(
            ResultPopup{.HeaderText = AssetsText::Get("donation_result_pp/header"),
                        .ContentText = AssetsText::About(*asset, "donation_result_pp/text", {asset->Title}),
                        .Icon = IconOf(NavigationElementType::Donate),
                        .ActionsSettings = {AssetPopups::Button(Home(), CommonText("ok"), NavigationBack{})}}));
    }
};
REGISTER_SYSTEM(Assets);

} // namespace
