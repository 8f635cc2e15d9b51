/*
 * Offers emergency care a limited number of times and gives back health according to how much is
 * left. The limit comes first, then the offer, then the treatment, which records the visit;
 * declining ends it before that. The settings map bands of health to ranges of regeneration, and
 * the amount drawn from them is both added to the health and shown as a bar.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"

struct EmergencySettings : Settings::Base {
    /// What is given back to somebody whose health lies in this band.
    struct RangePair {
        FIELDS(RangePair, Health, Regen)
        FloatRange Health, Regen;
    };
    FIELDS(EmergencySettings, _ageAccess, _countPerIteration, _maxValue, _rangePairs, _text)
    int _ageAccess = 18;
    int _countPerIteration = 10;
    int _maxValue = 40; ///< fills the bar
    std::vector<RangePair> _rangePairs;
    LocalizedText _text{"health/Emergency"};

    // The first band that contains the value wins, so the order of the list matters where bands
    // touch or overlap. Outside all bands, or with no bands, the result is 0. Each call draws
    // anew.
    float GetRegen(float health) const {
        for (const RangePair& band : _rangePairs)
            if (band.Health.Contains(health)) return band.Regen.GetRandom();
        return 0;
    }
};
REGISTER_SETTINGS(EmergencySettings);

namespace {

class Emergency : public Activity {
public:
    Emergency() : Activity(Type::Emergency) {}

private:
    static const EmergencySettings& S() { return ActivitiesSettings::Get<EmergencySettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._ageAccess,
                .Words = S()._text,
                .Header = "header",
                .Title = "title",
                .Description = "description"};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._countPerIteration, {.TooMuch = {"toomuch", {}, HapticPattern::Selection}}),
                Ask(&Emergency::Offer), Result(&Emergency::Treat)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("emergency/content"),
                .ActionsSettings = {visit.Button("emergency/button/decline", {End()}),
                                    visit.Button("emergency/button/accept")}};
    }

    ResultPopup Treat(Visit& visit) {
        Visits::Track(visit.Id());
        Parameter& health = visit.My(ParameterType::Health);
        // Drawn once and kept, so that the health and the bar use the same number. The band is
        // chosen by the health before the gain.
        float regen = S().GetRegen(health.Value());
        health.Inc(regen);
        visit.Diary("agelog");
        // With a maximum of 40, a gain of 10 fills a quarter of the bar. A gain of 0 still counts
        // as a visit and leaves it empty.
        return {.ContentText = visit.Text("emergency/result/content"),
                .InfoBarSettings = {{.Title = visit.Text("emergency/effectiveness"),
                                     .Value = regen / static_cast<float>(S()._maxValue)}},
                .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(Emergency);

} // namespace
