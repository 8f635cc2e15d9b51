/*
 * Robs a chosen train at a chosen hour, ending in failure, cash or a load of drugs that can be
 * used or sold. Offer stores in the visit whether the first hour of the list was picked, and Rob
 * uses that to select the drug chance. Selling is a further step behind a popup button, with its
 * own price and police draw, and it is the one place where a crime is committed.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/ui/kit/sound/SoundProvider.h"

REGISTER_SETTINGS(TrainRobberySettings);

namespace {

class TrainRobbery : public Deed {
public:
    TrainRobbery() : Deed(Type::TrainRobbery) {}

private:
    // Marks the entry at the top of the list of hours, which has a drug chance of its own.
    struct Departure {
        bool IsFirst = false;
    };

    static const TrainRobberySettings& S() { return ActivitiesSettings::Get<TrainRobberySettings>(); }

    ActivityAbout About(Type) const override { return ForAdultsFrom(S().MinAge, S().LocalizedText); }

    Steps Flow(Visit&) override {
        return {PerYear(S().PerYear), Ask(&TrainRobbery::Offer), &CountVisit, &LoseKarma, &TrainRobbery::Rob};
    }

    DefaultPopup Offer(Visit& visit) {
        auto trains = DropdownOf(visit.Text("dropdown_train"), LocalizationProvider::GetAll(S().LocalizedText, "train"),
                                 std::identity());
        std::vector<std::string> hours = LocalizationProvider::GetAll(S().LocalizedText, "time");
        // The early hour is put in front only when the localized list lacks it, so it is not shown
        // twice.
        if (std::string early = visit.Text("time_420"); !std::ranges::count(hours, early))
            hours.insert(hours.begin(), early);
        auto times = std::make_shared<DropdownSettings<Departure>>();
        times->Title = visit.Text("dropdown_time");
        // The list is still empty only while the first entry is being built, so that one alone
        // gets IsFirst.
        for (const std::string& hour : hours) times->Add(hour, {times->DropdownContent.empty()});
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.ChoiceButton("button_rob")},
                .DropdownSettings = {trains, times}};
    }

    void Rob(Visit& visit) {
        // Two separate draws: with a SuccessfulChance of 60 and a drug chance of 30, the result is
        // 40 percent failure, 18 percent drugs and 42 percent cash. A draw equal to
        // SuccessfulChance already fails.
        if (RollPercent() >= S().SuccessfulChance) return Tell(visit, "result_unsuccess", HapticPattern::Failure);
        if (RollPercent() < (visit.Chosen<Departure>().IsFirst ? S().DrugChance420 : S().DrugChance))
            return visit.Show(Drugs(visit));
        float money = S().MoneyForProduct.GetRandom();
        Earn(visit, money);
        Tell(visit, "result_money", HapticPattern::MediumImpact, {MathUtils::ToMoneyString(money)});
    }

    static DefaultPopup Drugs(Visit& visit) {
        // Using the drugs only writes to the diary; no money or crime follows.
        Step use = [](Visit& user) { user.Diary("result_drugs_use_log"); };
        return {.ContentText = visit.Text("result_drugs"),
                .ActionsSettings = {visit.Button("button_use", {use}), visit.Button("button_sell", {&Sell})}};
    }

    static void Sell(Visit& visit) {
        float price = S().MoneyForDrugs.GetRandom();
        Crime& crime = Commit(visit, CrimeType::TrainRobbery);
        // An arrest returns before Earn, so the price drawn above is lost.
        if (RollPercent() < S().ChancePolice) {
            visit.Diary("result_drugs_sell_police_log");
            Caught(visit, crime);
            return visit.Show(ResultPopup{.ContentText = visit.Text("police"), .HapticType = HapticPattern::Failure});
        }
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        Earn(visit, price);
        visit.Diary("result_drugs_sell_log", {MathUtils::ToMoneyString(price)});
    }
};
REGISTER_SYSTEM(TrainRobbery);

} // namespace
