/*
 * Lets a gang member pay for a search, buy the business it turns up, and then earn from it. A
 * visit runs from the yearly limit and the check for room through the paid search, the offer and
 * the second payment to the hand-over, with the found business kept in the visit from Search to
 * Buy. Separately from the visits, Run pays income and wears businesses down when the year turns.
 * The settings tie the number of businesses to the gang's zone and the dealer to the member's
 * rank.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"

using namespace Components;

struct LaunderMoneyActivitySettings : Settings::Base {
    struct BusinessLimit {
        FIELDS(BusinessLimit, InfluenceZoneRange, Count)
        FloatRange InfluenceZoneRange;
        std::int32_t Count = 0;
    };
    FIELDS(LaunderMoneyActivitySettings, _text, _maxInteractionsPerYear, _minRank, _businessLimit, _costRange,
           _successfulChance, _yearConditionDec)
    LocalizedText _text{"crime/gangs/LaunderMoney"};
    std::int32_t _maxInteractionsPerYear = 2, _minRank = 4;
    // How many businesses a zone allows: with these rows 0.12 allows two and 0.5 allows four.
    std::vector<BusinessLimit> _businessLimit{{{0, 0.1f}, 1}, {{0.1f, 0.17f}, 2}, {{0.17f, 0.3f}, 3}, {{0.3f, 1}, 4}};
    FloatRange _costRange{1000, 3000};
    float _successfulChance = 30; ///< in percent, of finding nothing
    FloatRange _yearConditionDec{2, 6};

    // The first row that contains the zone wins. Where none does, the limit is 0, and Doing then
    // reports no room even to someone who owns nothing.
    int LimitFor(float zone) const {
        for (const BusinessLimit& row : _businessLimit)
            if (row.InfluenceZoneRange.Contains(zone)) return row.Count;
        return 0;
    }
    /// None where the content has nothing for this rank.
    static const BusinessDealer* DealerFor(int rank) {
        // A dealer without presets is passed over, so a dealer that is returned has at least one
        // for Search to pick from. The pointer leads into the business settings.
        for (const BusinessDealer& dealer : SettingsProvider::Get<BusinessSettings>().Dealers)
            if (dealer.GangRank == rank && !dealer._presets.empty()) return &dealer;
        return nullptr;
    }

    void Check(ContentFaults& faults) const {
        // Follows the rows from 0 upwards: the defaults move it to 0.1, 0.17, 0.3 and 1. If the
        // second row began at 0.12, it would stay at 0.1 and the gap would be reported.
        float covered = 0;
        for (const BusinessLimit& row : _businessLimit)
            if (row.InfluenceZoneRange.Contains(covered)) covered = row.InfluenceZoneRange.Max;
        faults.Require(covered >= 1, "_businessLimit", "the rows, in their order, do not cover the zones from 0 to 1");
        // Every rank that may open the activity needs a dealer, from _minRank up to and including
        // the top.
        for (int rank = _minRank; rank <= TopGangRank; ++rank)
            faults.Require(DealerFor(rank) != nullptr, "_minRank",
                           "Business.json has no dealer for rank " + std::to_string(rank));
    }
};
REGISTER_SETTINGS(LaunderMoneyActivitySettings);
REGISTER_CONTENT_CHECK(LaunderMoneyActivitySettings);

namespace {

/// Finds and buys front businesses, and runs them year by year, also for who has left the gang.
class LaunderMoney : public GangActivity {
    using Business = std::shared_ptr<BusinessAsset>;

    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<AssetItemComponent>> _assets{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    LaunderMoney() : GangActivity(Type::LaunderMoney) {}

    // With the default _minRank of 4, a member of rank 3 does not see the activity. The rank is
    // looked up only after IsOnMenu has agreed.
    bool CanDisplay(Type type) override { return IsOnMenu(type) && Membership::Mine().Rank() >= S()._minRank; }
    void Run() override {
        // Needs a character as well as the turn of the year, because DamageBusiness reads the
        // current one. It runs before the visits are advanced.
        if (!_years.Empty() && !_characters.Empty()) DamageBusiness();
        GangActivity::Run();
    }

private:
    static const LaunderMoneyActivitySettings& S() { return SettingsProvider::Get<LaunderMoneyActivitySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S()._text, .Header = "header"}; }

    void DamageBusiness() {
        // Goes over assets of all types and owners; the cast gives null for what is not a
        // business.
        for (ecs::Entity entity : _assets) {
            const auto* business = entity.At<AssetItemComponent>().AssetItem->As<BusinessAsset>();
            if (!business) continue;
            // Only the character's own businesses pay out, but the wear below applies to every
            // business. Income is taken first, so this year's wear cannot lower the sum just paid.
            if (business->OwnerId == CurrentCharacter()->Id)
                Gangs::PayOut(_characters.First(), business->IncomeValue());
            // Inc with a negative amount lowers the condition, here by 2 to 6 with the defaults.
            business->Condition().Inc(-S()._yearConditionDec.GetRandom());
        }
    }

    Steps Doing(Visit& visit, const Membership& me) override {
        Step limit = Limit(S()._maxInteractionsPerYear, {.TooMuch = "unavailable"});
        // Counts what is owned now against the zone: at 0.12 the limit is two, so an owner of one
        // may search and an owner of two is turned away.
        if (std::ssize(Belongings::Of(Home(), visit.Me().Id, AssetItemType::Business)) >=
            S().LimitFor(me.Gang().Zone()))
            return {limit, Ask(&LaunderMoney::NoRoom)};
        // There are two payments: the search fee, which stays spent, and later the price of the
        // business. Search stands between them and either adds nothing or supplies an ending of
        // its own.
        return {limit,
                Decide(&LaunderMoney::OfferSearch),
                Pay({.NoMoney = "issue_not_has_money", .StaysSpent = true}),
                &LaunderMoney::Search,
                Ask(&LaunderMoney::OfferBusiness),
                Pay({.NoMoney = &LaunderMoney::MissOut}),
                Result(&LaunderMoney::Buy)};
    }

    // Only the pointer is captured, so the key must outlive the step, as a string literal does.
    static Step Note(const char* key) {
        return [key](Visit& visit) { visit.Diary(key); };
    }

    /// The diary has it before it is said, for a popup may be closed.
    std::string MissOut(Visit& visit) {
        visit.Diary("log_unsuccessful");
        return visit.Text("issue_not_has_money");
    }

    DefaultPopup NoRoom(Visit& visit) {
        // The bar shows the zone, the same figure that LimitFor was given, so the player sees what
        // holds them back.
        return {.ContentText = visit.Text("need_zv"),
                .InfoBarSettings = {Gangs::Bar(visit.Text("zv_statusbar"), Membership::Mine().Gang().Zone())}};
    }

    DefaultPopup OfferSearch(Visit& visit) {
        Visits::Track(visit.Id()); // whatever the answer
        return {.ContentText = visit.Text("search_content"),
                .ActionsSettings = {visit.Button("search"), visit.CancelButton()},
                .InfoPriceSettings = {visit.PriceLine("cost", S()._costRange.GetRandom())}};
    }

    Steps Search(Visit& visit) {
        const BusinessDealer* dealer = S().DealerFor(Membership::Mine().Rank());
        // A draw of 29 finds nothing at the default of 30, and one of 30 goes on. A missing dealer
        // ends the same way, which also guards the use of its presets below.
        if (Chance().Real(0, 100) < S()._successfulChance || !dealer)
            return {Note("log_notfound"), Refuse("unsuccessful")};
        // The cast is not checked at run time, so a dealer's presets must produce business assets.
        visit.Kept<Business>() = std::static_pointer_cast<BusinessAsset>(
            WorldGenerator::GenerateAsset(&Extensions::GetRandomElement(dealer->_presets)));
        // No extra steps: the visit goes on to the offer.
        return {};
    }

    DefaultPopup OfferBusiness(Visit& visit) {
        const BusinessAsset& business = *visit.Kept<Business>();
        const std::string name = AssetsText::BusinessName(business.BusinessType);
        // Declining writes its diary line and ends the visit, so the payment that follows is never
        // reached.
        return {.ContentText = visit.Text("result_content", {name}),
                .Icon = business.Icon,
                .ActionsSettings = {visit.Button("acquire"), visit.Button("decline", {Note("log_refuse"), End()})},
                .InfoTextSettings = {{.Title = visit.Text("asset"), .Value = Extensions::Capitalize(name)}},
                .InfoPriceSettings = {visit.PriceLine("price", business.EstimatedValue)}};
    }

    ResultPopup Buy(Visit& visit) {
        const Business business = visit.Kept<Business>();
        // Comes after the second payment in the steps, so ownership passes only once the price is
        // settled.
        Ownership::HandOver(Home(), business, &visit.Me());
        visit.Diary("log_successful");
        return {
            .ContentText = visit.Text("issue_has_money", {AssetsText::BusinessName(business->BusinessType)}),
            .Icon = business->Icon,
            .InfoPriceSettings = {
                {.Title = visit.Text("price"), .Value = MathUtils::ToMoneyString(business->EstimatedValue)},
                {.Title = visit.Text("average_income"), .Value = MathUtils::ToMoneyString(business->IncomeValue())}}};
    }
};
REGISTER_SYSTEM(LaunderMoney);

} // namespace
