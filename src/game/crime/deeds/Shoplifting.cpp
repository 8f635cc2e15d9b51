/*
 * Puts a random choice of goods in a dropdown and settles the theft of the chosen one with a
 * single draw: money, the police or a fight with a stranger. Offer leaves the chosen good in the
 * visit and Steal reads it from there. The crime is committed whatever the outcome.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/social/GiftSettings.h"

#include <cmath>

REGISTER_SETTINGS(ShopliftingSettings);

namespace {

class Shoplifting : public Deed {
public:
    Shoplifting() : Deed(Type::Shoplifting) {}

private:
    static const ShopliftingSettings& S() { return ActivitiesSettings::Get<ShopliftingSettings>(); }

    ActivityAbout About(Type) const override { return ForAnybodyFrom(S().MinAge, S().LocalizedText); }

    Steps Flow(Visit&) override {
        return {PerYear(S().PerYear), Ask(&Shoplifting::Offer), &CountVisit, &LoseKarma, &Shoplifting::Steal};
    }

    DefaultPopup Offer(Visit& visit) {
        std::vector<GiftPreset> goods = Goods(visit);
        // The count is rounded up, so 4.2 asks for 5 goods. If fewer are on hand, the whole list
        // is offered and no random selection is made.
        if (int count = static_cast<int>(std::ceil(S().ProductsCount)); count <= std::ssize(goods))
            goods = Extensions::GetRandomElements(goods, count);
        auto shelf = DropdownOf(visit.Text("objective"), goods, [](const GiftPreset& good) {
            return StringUtils::Format("{0} ({1})", {good.Title(), good.Cost()});
        });
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("yes")},
                .DropdownSettings = {shelf}};
    }

    Steps Steal(Visit& visit) {
        // One draw covers all three outcomes. With ChanceSuccess 50 and ChancePolice 30, a draw of
        // 45 succeeds, 65 brings the police and 85 leads to the fight, which takes whatever is
        // left of the scale.
        float draw = RollPercent();
        auto good = visit.Chosen<GiftPreset>();
        Crime& crime = Commit(visit, CrimeType::Shoplifting);
        if (draw <= S().ChanceSuccess) {
            // The dropdown shows the full cost, but the thief gets only the scaled price: 200 at a
            // multiplier of 0.5 brings 100.
            float money = good.Cost() * S().PriceMultiplier;
            Earn(visit, money);
            Tell(visit, "successful", HapticPattern::MediumImpact, {good.Title(), MathUtils::ToMoneyString(money)});
            return {};
        }
        bool police = draw <= S().ChanceSuccess + S().ChancePolice;
        if (police) Caught(visit, crime);
        Tell(visit, police ? "police" : "fight", HapticPattern::Failure, {good.Title()});
        return police ? Steps{} : Steps{StrangersFight()};
    }
};
REGISTER_SYSTEM(Shoplifting);

} // namespace
