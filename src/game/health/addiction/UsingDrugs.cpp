/*
 * Sells a dose in steps. The first popup offers one dropdown for the category and one for the
 * dose, `Buy` reads both choices and draws a drug and a price from `DrugsSettings`, and a second
 * popup shows that price. After payment a `UseDrugs` component on the buyer's entity hands on the
 * drug and the dose. The price is kept on the `Visit` between steps, while drug and dose travel
 * inside the last step.
 */
#include "engine/ecs/Catalog.h"
#include "game/health/Treatment.h"
#include "game/health/addiction/Drugs.h"

#include <cmath>

namespace {

/// Buys a dose; what it does is up to `DrugSystem`.
class UsingDrugs : public Activity {
public:
    UsingDrugs() : Activity(Type::UseDrugs) {}

private:
    struct Dose {
        int Index = 0;
    };

    ActivityAbout About(Type) const override {
        // Rounded up because the limit is a whole number: an adult age of 17.5 becomes 18, where a
        // plain cast would give 17.
        return {.MinAge = static_cast<int>(std::ceil(DrugsSettings::Get()._adultAge)),
                .Words = DrugsSettings::Get()._localizedText,
                .Title = "title",
                .Description = "description",
                .ForAdults = true};
    }

    Steps Flow(Visit& visit) override {
        // A dose is known by its place in this list, so the names must number exactly `DoseCount`;
        // otherwise nothing is offered.
        if (DoseNames(visit).size() != DoseCount) return Treatment::Closed();
        return {Ask(&UsingDrugs::ChooseDose), &UsingDrugs::Buy};
    }

    static const std::vector<std::string>& DoseNames(Visit& visit) {
        return LocalizationProvider::GetAll(visit.About.Words, "dose");
    }

    DefaultPopup ChooseDose(Visit& visit) {
        auto categories = std::make_shared<DropdownSettings<DrugCategory>>();
        categories->Title = visit.Text("dropdown_drug");
        categories->Add(visit.Text("light"), DrugCategory::Light);
        categories->Add(visit.Text("hard"), DrugCategory::Hard);
        categories->Add(visit.Text("pills"), DrugCategory::Pills);
        auto doses = std::make_shared<DropdownSettings<Dose>>();
        doses->Title = visit.Text("dropdown_dose");
        for (int index = 0; const std::string& name : DoseNames(visit)) doses->Add(name, {index++});
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.Button("refuse", {End()}), visit.ChoiceButton("purchase")},
                .DropdownSettings = {categories, doses}};
    }

    Steps Buy(Visit& visit) {
        auto category = visit.Chosen<DrugCategory>();
        int dose = visit.Chosen<Dose>().Index;
        const PriceRange* prices = DrugsSettings::Get().PricesOf(category);
        std::optional<Drug> drug = DrugsSettings::Get().GetRandomDrugFromCategory(category);
        if (!prices || !drug) return Treatment::Closed();
        // Drawn once and stored, so that `ShowPrice` shows this draw and not a new one.
        visit.Price = prices->Of(dose).GetRandom();
        return {Ask(&UsingDrugs::ShowPrice),
                [](Visit& buying) { Visits::TrackWithEvent(buying.Id()); }, // also when the money is not there
                Treatment::Pay(HapticPattern::Selection, "no_money"),
                [use = Components::UseDrugs{*drug, dose}](Visit& buying) { buying.MyEntity().Put(use); }};
    }

    DefaultPopup ShowPrice(Visit& visit) {
        return {.ContentText = visit.Text("buy_drug"),
                .ActionsSettings = {visit.Button("no_buy", {End()}), visit.Button("buy")},
                .InfoPriceSettings = {visit.PriceLine("price", visit.Price)}};
    }
};
REGISTER_SYSTEM(UsingDrugs);

} // namespace
