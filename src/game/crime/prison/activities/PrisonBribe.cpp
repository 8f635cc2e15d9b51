/*
 * Runs a bribe from the offer through the payment to a roll on whether it is taken. Diligence
 * improves the odds. A bribe that is taken raises Authority and Diligence, by less as visits add
 * up; one that is refused may lengthen the sentence on a second roll. The steps run in the order
 * listed, and that order decides what counts as an attempt.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Rewards.h"
#include "game/crime/prison/PrisonActivity.h"

// `BribeChance` and `AddTimeChance` are percentages, while `ChanceForDiligence` is a factor: the
// percent gained for each point of Diligence.
struct PrisonBribeSettings : Settings::Base {
    FIELDS(PrisonBribeSettings, CountPerIteration, BribeChance, ChanceForDiligence, Price, AuthoritylReward,
           DiligenceReward, AddTimeChance, AddTimeRange, Text)
    int CountPerIteration = 4;
    int BribeChance = 20;
    float ChanceForDiligence = 0.25f;
    int Price = 1000;
    Range AuthoritylReward{1, 6};
    int DiligenceReward = 10;
    int AddTimeChance = 10;
    Range AddTimeRange{1, 4}; ///< years; the upper end is never drawn
    LocalizedText Text{"crime/PrisonBribe"};
};
REGISTER_SETTINGS(PrisonBribeSettings);

namespace {

class PrisonBribe : public PrisonActivity {
public:
    PrisonBribe() : PrisonActivity(Type::PrisonBribe) {}

private:
    static const PrisonBribeSettings& S() { return ActivitiesSettings::Get<PrisonBribeSettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Title = "title", .Description = "description"};
    }
    /// Every attempt counts, also one with empty pockets.
    Steps Inside(Visit&) override {
        // Tracking stands ahead of `Pay`; behind it, an attempt that fails at the payment would be
        // free.
        return {Limit(S().CountPerIteration), Ask(&PrisonBribe::Offer), [](Visit& visit) { Visits::Track(visit.Id()); },
                Pay({.StaysSpent = true}), &PrisonBribe::Attempt};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.Button("btn")},
                .InfoPriceSettings = {visit.PriceLine("price", static_cast<float>(S().Price))}};
    }

    Steps Attempt(Visit& visit) {
        // With the defaults, Diligence 60 gives 60 × 0.25 + 20 = 35, and a roll of up to 35
        // succeeds.
        float chance =
            visit.My(Value::Diligence).Value() * S().ChanceForDiligence + static_cast<float>(S().BribeChance);
        if (chance >= static_cast<float>(WholePercent())) return {Result(&PrisonBribe::Taken)};
        // Rolled only after a refusal. By default about nine in ten get away with the plain one.
        if (RollPercent() > static_cast<float>(S().AddTimeChance))
            return {Refused(visit.Text("unsuccess")), Noted("unsuccess_agelog")};
        // 1, 2 or 3 years with the default range.
        auto years = static_cast<int>(Rewards::BelowMax(S().AddTimeRange));
        Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(years));
        return {Refused(visit.Text("unsuccess_add_time", {years})), Noted("unsuccess_agelog_add_time")};
    }

    ResultPopup Taken(Visit& visit) {
        // One share scales both rewards. Refused and unpaid attempts were tracked too, so they
        // weigh on it as well.
        float share = Visits::Fading(visit.Id(), S().CountPerIteration);
        visit.My(Value::Authority).Inc(share * Rewards::Real(S().AuthoritylReward));
        visit.My(Value::Diligence).Inc(share * static_cast<float>(S().DiligenceReward));
        visit.Diary("success_agelog");
        return Outcome(visit.Text("success"), Bars(visit, {Value::Authority, Value::Diligence}));
    }
    static Step Refused(std::string text) {
        // The text is captured by copy, because the step runs after `Attempt` has returned.
        return Result([text](Visit&) { return Outcome(text, {}, HapticPattern::Failure); });
    }
};
REGISTER_SYSTEM(PrisonBribe);

} // namespace
