/*
 * Prices a puppy, offers it for sale in a popup and pays the proceeds into the wallet. Flow has a
 * single Ask step, so there is no later step to carry the sale: the money, the diary line and the
 * giving up of the dog happen in the action of the second button. The parents are looked up once
 * per offer and handed both to the pricing and to the two information lines, so the price and the
 * cups shown beside it rest on the same dogs.
 */
#include "game/core/ContentCheck.h"
#include "game/model/money/BankAccount.h"
#include "game/pets/interactions/DogInteraction.h"

#include <cmath>

struct SellPuppySettings : Settings::Base {
    FIELDS(SellPuppySettings, CostFactor, Text)
    std::int32_t CostFactor = 10; ///< divides what the parents' cups add to the price
    LocalizedText Text{"pets/SellPuppy"};

    // PriceOf divides by this number; zero would make the quotient infinite or NaN, and casting
    // that to int is undefined.
    void Check(ContentFaults& faults) const { faults.Require(CostFactor > 0, "CostFactor", "is not above 0"); }
};
REGISTER_SETTINGS(SellPuppySettings);
REGISTER_CONTENT_CHECK(SellPuppySettings);

namespace {

class DogCommunicationSellPuppy : public DogInteraction {
public:
    DogCommunicationSellPuppy() : DogInteraction(DogCommunicationType::SellPuppy) {}

private:
    using Self = DogCommunicationSellPuppy;
    static const SellPuppySettings& S() { return SettingsProvider::Get<SellPuppySettings>(); }
    LocalizedText Words() const override { return S().Text; }
    Steps Flow(Visit&) override { return {Ask(&Self::Offer)}; }

    /// A parent may have left the world; it counts as one without a cup.
    static const DogTrophy* CupOf(const Dog* parent) { return parent ? Dogs::BestTrophy(*parent) : nullptr; }

    static int PriceOf(const Dog& puppy, const Dog* father, const Dog* mother) {
        float fame = 0;
        for (const Dog* parent : {father, mother})
            if (const DogTrophy* cup = CupOf(parent)) fame += cup->Type.PuppyPriceModificator;
        // With a CostFactor of 10, cups worth 12 and 14 give 26 / 10 = 2.6, which rounds to 3 and
        // triples the puppy's price. Halves go to the even number in the default rounding mode, so
        // 25 gives 2.
        const auto factor = static_cast<int>(std::nearbyint(fame / static_cast<float>(S().CostFactor)));
        // Little or no fame rounds to 0; the factor is then 1, so that the puppy keeps its own
        // price instead of costing nothing.
        return puppy.Price * (factor == 0 ? 1 : factor);
    }

    static InfoTextSettings Line(Visit& visit, std::string_view title, const Dog* parent) {
        const DogTrophy* cup = CupOf(parent);
        std::string fame = cup ? Dogs::Cups().Localization.GetTrophyName(cup->Type.ChampionshipCup)
                               : visit.Text("info_text/without_trophy");
        // A missing parent has no name to show, so its line holds just the text for no trophy.
        return {visit.Text(title), parent ? parent->Name + " - " + fame : fame};
    }

    DefaultPopup Offer(Visit& visit) {
        const Dog& puppy = DogOf(visit);
        const auto father = Dogs::On(Dogs::Find(Home(), puppy.FatherId));
        const auto mother = Dogs::On(Dogs::Find(Home(), puppy.MotherId));
        const int price = PriceOf(puppy, father.get(), mother.get());
        // The price is captured by value because the action runs after Offer has returned; the sum
        // paid is thus the one that was shown.
        auto sell = [price](Visit& selling) {
            selling.MyEntity().At<Components::Wallet>().Money->Inc(static_cast<float>(price));
            selling.Me().AgeLog.AddRecord(StringUtils::Format(Told(selling, "agelog"), {DogOf(selling).Name}));
            GiveUp(selling);
        };
        return {.ContentText = visit.Text("main_descr"),
                .ActionsSettings = {visit.Button("option_one"), visit.Button("option_two", {sell})},
                .InfoTextSettings = {Line(visit, "popup/dad/info_title", father.get()),
                                     Line(visit, "popup/mom/info_title", mother.get())},
                .InfoPriceSettings = {{visit.Text("popup/info_price_title"), std::to_string(price)}}};
    }
};
REGISTER_SYSTEM(DogCommunicationSellPuppy);

} // namespace
