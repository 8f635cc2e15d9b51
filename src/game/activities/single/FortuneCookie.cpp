/*
 * Sells a fortune cookie whose message is good or bad by chance. The player is asked at a random
 * price, and after the payment, the yearly limit and the video, Open settles the fortune. One draw
 * there decides the effect on the character, the diary entry and the text shown.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"

struct FortuneCookieSettings : Settings::Base {
    FIELDS(FortuneCookieSettings, _adultAge, _perYear, _chanceHappy, _happinessRange, _stress, _costRange)
    int _adultAge = 16;
    int _perYear = 1;
    float _chanceHappy = 60;    ///< per cent
    FloatRange _happinessRange; ///< gained or lost
    float _stress = 0;          ///< of a bad fortune
    Range _costRange;
};
REGISTER_SETTINGS(FortuneCookieSettings);

namespace {

class FortuneCookie : public Activity {
public:
    FortuneCookie() : Activity(Type::FortuneCookie) {}

private:
    static const FortuneCookieSettings& S() { return ActivitiesSettings::Get<FortuneCookieSettings>(); }

    ActivityAbout About(Type) const override { return {.MinAge = S()._adultAge, .Header = "fortune_cookie_title"}; }

    Steps Flow(Visit&) override {
        return {Ask(&Offer), Pay(),
                Limit(S()._perYear, {.TooMuch = "fortune_cookie_too_much", .GoAgain = "fortune_cookie_go_again"}),
                Video({.NoVideo = "fortune_cookie_no_ad", .BrokenOff = "fortune_cookie_ad"}), Result(&Open)};
    }

    static DefaultPopup Offer(Visit& visit) {
        // The cost is drawn anew each time the popup is built.
        auto cost = static_cast<float>(S()._costRange.GetRandom());
        return {.ContentText = visit.Text("fortune_cookie_popup"),
                .ActionsSettings = {visit.PayButton("ok", true)},
                .InfoPriceSettings = {visit.PriceLine("cost", cost)}};
    }

    static ResultPopup Open(Visit& visit) {
        // The draw runs from 0 to 100 to match the setting in per cent: with 60, a draw of 60 is
        // still good and 60.1 is bad.
        bool good = Chance().Real(0, 100) <= S()._chanceHappy;
        // One size serves both outcomes: a draw of 8 adds 8 happiness or takes 8 away, and only
        // the bad one adds stress.
        float amount = S()._happinessRange.GetRandom();
        if (good) {
            visit.My(ParameterType::Happiness).Inc(amount);
        } else {
            visit.My(ParameterType::Happiness).Dec(amount);
            visit.My(ParameterType::Stress).Inc(S()._stress);
        }
        std::string outcome = good ? "positive" : "negative";
        visit.Diary("fortune_cookie_agelog_" + outcome);
        Visits::Track(visit.Id());
        return {.ContentText = visit.Text("fortune_cookie_result_" + outcome), .HapticType = HapticPattern::Failure};
    }
};
REGISTER_SYSTEM(FortuneCookie);

} // namespace
