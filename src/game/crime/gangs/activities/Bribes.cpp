/*
 * Runs two gang activities that try to win police connections with a sum chosen on a slider. Both
 * go through a yearly limit and then AskForSum, which leaves the chosen sum in visit.Price; the
 * outcome step reads it back, weighs it with the gang's authority and draws a chance. A success
 * adds to PoliceConnections, a failure leaves that value alone, and a large enough sum cannot
 * fail. Only the second activity has a payment among its steps.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/popups/ResultPopupView.h"

struct BribePoliceOfficerSettings : Settings::Base {
    FIELDS(BribePoliceOfficerSettings, _text, _maxInteractionsPerYear, _bribeRange, _valuableSum)
    LocalizedText _text{"crime/gangs/BribePoliceOfficer"};
    std::int32_t _maxInteractionsPerYear = 1;
    Range _bribeRange{100, 2000};
    float _valuableSum = 1500; ///< from here on it always works
};
REGISTER_SETTINGS(BribePoliceOfficerSettings);

struct BribeThePoliceSettings : Settings::Base {
    FIELDS(BribeThePoliceSettings, BribeThePoliceText, SuccesImage, BribeRange, SuccessBribeAmount, BribeSliderStep)
    LocalizedText BribeThePoliceText{"crime/gangs/BribeThePolice"};
    ui::Sprite SuccesImage = "🤝";
    // Multiplied by BribeSliderStep to give money: 1 to 40 steps of 1000 are sums from 1000 to
    // 40000.
    Range BribeRange{1, 40};          ///< in steps
    float SuccessBribeAmount = 10000; ///< above it it always works
    std::int32_t BribeSliderStep = 1000;
};
REGISTER_SETTINGS(BribeThePoliceSettings);

namespace {

/// A sum on a slider, and a button that makes it the visit's price.
DefaultPopup AskForSum(Visit& visit, std::string_view content, std::string_view confirm, Range steps, int step) {
    // Runs when the button is pressed, after this function has returned. The step is therefore
    // captured by value, while the visit is captured by reference and must outlive the popup.
    auto readSum = [&visit, step](PopupViewBase& popup) {
        // The slider counts steps, not money: position 12 with a step of 1000 makes a price of
        // 12000. With a step of 1 the position is the price itself.
        visit.Price = *popup.FindOf<SliderView>()->Slider.Value * static_cast<float>(step);
    };
    return {.ContentText = visit.Text(content),
            .ActionsSettings = {{.Title = visit.Text(confirm), .ActionWithInstance = readSum}, visit.CancelButton()},
            .SliderSettings = {{"MoneySlider", steps.Min, steps.Max, step}}};
}

/// The sum is only promised: it costs nothing.
class BribePoliceOfficer : public GangActivity {
public:
    BribePoliceOfficer() : GangActivity(Type::BribePoliceOfficer) {}

private:
    static const BribePoliceOfficerSettings& S() { return SettingsProvider::Get<BribePoliceOfficerSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S()._text, .Header = "pp_header"}; }

    // Promise is a bare step without a Result around it, because its two endings show different
    // popup types.
    Steps Doing(Visit&, const Membership&) override {
        return {Limit(S()._maxInteractionsPerYear, {.TooMuch = "too_much_pp/content"}),
                Decide(&BribePoliceOfficer::Offer), &BribePoliceOfficer::Promise};
    }

    DefaultPopup Offer(Visit& visit) {
        DefaultPopup popup = AskForSum(visit, "activity_confirmation_pp/content",
                                       "activity_confirmation_pp/btn/confirm", S()._bribeRange, 1);
        popup.InfoBarSettings = Bars(visit, {GangValue::PoliceConnections});
        return popup;
    }

    void Promise(Visit& visit) {
        const Membership me(visit.MyEntity());
        const float sum = visit.Price, authority = me.Gang().Authority();
        const bool valuable = sum >= S()._valuableSum;
        // Comes before the roll, so failed and successful tries are tracked alike.
        Visits::Track(visit.Id());
        // Fails when the roll reaches the threshold. Authority 0.4 and a sum of 1000 give 0.1 +
        // 0.25 + 0.5 = 0.85, so a roll of 0.9 fails. A valuable sum skips the roll altogether.
        if (!valuable && Roll() >= 0.25f * authority + 0.00025f * sum + 0.5f) {
            visit.Diary("age_log/fail");
            return visit.Show(
                DefaultPopup{.ContentText = visit.Text("fail_pp/content"), .HapticType = HapticPattern::Failure});
        }
        // With authority 0.4, a sum of 1000 adds 0.03 * 1.2 = 0.036. A valuable sum of 2000 adds
        // 0.045 * (1 + 0.1 + 0.2) = 0.0585, so above the mark the sum counts for much less and the
        // fixed part for more.
        me.Add(GangValue::PoliceConnections,
               valuable ? 0.045f * (1 + 0.00005f * sum + 0.5f * authority) : 0.00003f * sum * (1 + 0.5f * authority));
        visit.Diary("age_log/success");
        visit.Show(ResultPopup{.ContentText = visit.Text("success_pp/content"),
                               .InfoBarSettings = Bars(visit, {GangValue::PoliceConnections}),
                               .HapticType = HapticPattern::Success});
    }
};
REGISTER_SYSTEM(BribePoliceOfficer);

/// The money is gone, whatever comes of it.
class BribeThePolice : public GangActivity {
public:
    BribeThePolice() : GangActivity(Type::BribeThePolice) {}

private:
    static const BribeThePoliceSettings& S() { return SettingsProvider::Get<BribeThePoliceSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().BribeThePoliceText, .Header = "title"}; }

    // Pay stands between the choice and the outcome, so Bribe is reached only once the price is
    // settled. The limit is fixed at one here and does not come from the settings.
    Steps Doing(Visit&, const Membership&) override {
        return {Limit(1, {.TooMuch = "main_content_disable"}), Decide(&BribeThePolice::Offer), Pay(),
                Result(&BribeThePolice::Bribe)};
    }

    DefaultPopup Offer(Visit& visit) {
        return AskForSum(visit, "main_content", "offer_a_bribe", S().BribeRange, S().BribeSliderStep);
    }

    ResultPopup Bribe(Visit& visit) {
        const Membership me(visit.MyEntity());
        const float sum = visit.Price, authority = me.Gang().Authority();
        // Strictly above: a sum of exactly 10000 still depends on the draw, unlike the other
        // bribe, where reaching the mark is enough.
        const bool certain = sum > S().SuccessBribeAmount;
        Visits::TrackWithEvent(visit.Id());
        // The right side is the chance of failure in percent. With authority 0 and a sum of 4000
        // it is 50 - 10 = 40. The draw is made even for a certain sum, as that is tested last.
        if (Chance().Real(0, 100) <= 50 - 0.0025f * sum - 0.25f * authority && !certain) {
            visit.Diary("failed_log");
            return {.HeaderText = visit.Text("title/apprehended"),
                    .ContentText = visit.Text("content_failed_result"),
                    .Icon = SettingsProvider::Get<ResultSpriteSet>().UnsuccessImage};
        }
        // Worked out in percent. With authority 0, a sum of 5000 gives 1.5, and one of 12000 gives
        // 4.5 * (1 + 0.08) = 4.86.
        const float percent = certain ? 4.5f * (1 + 0.005f * authority + 0.00004f * (sum - 10000))
                                      : 0.0003f * sum * (1 + 0.005f * authority);
        // The formula above yields percent, so it is normalised before it goes into the gang
        // value.
        me.Add(GangValue::PoliceConnections, MathUtils::NormalizedValue(percent));
        visit.Diary("success_log");
        return {.ContentText = visit.Text("content_success_result"),
                .Icon = S().SuccesImage,
                .InfoBarSettings = Bars(visit, {GangValue::PoliceConnections})};
    }
};
REGISTER_SYSTEM(BribeThePolice);

} // namespace
