/*
 * Offers a solo activity: a limit, a popup with a dropdown that is not read afterwards, and a
 * result that raises happiness, lowers stress and writes the diary.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Tables.h"
#include "game/activities/findlove/FindLoveSettings.h"

namespace {

class Masturbate : public Activity {
public:
    Masturbate() : Activity(Type::Masturbate) {}

private:
    static const MasturbateSettings& S() { return ActivitiesSettings::Get<MasturbateSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = Tables::Allowed(S().AgeMin),
                .Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true};
    }

    Steps Flow(Visit&) override {
        // The limit stands first, so a visit over it reaches neither the question nor the rewards.
        return {Limit(Tables::Allowed(S().PerYears), {.TooMuch = "stop"}), Ask(&Masturbate::Choose),
                Result(&Masturbate::Relax)};
    }

    /// The choice changes nothing.
    DefaultPopup Choose(Visit& visit) {
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.ChoiceButton("yes"), visit.Button("no", {End()})},
                .DropdownSettings = {DropdownOf(visit.Text("dropdown"), S().MasturbateVariants,
                                                [&](const std::string& key) { return visit.Text(key); })}};
    }

    ResultPopup Relax(Visit& visit) {
        visit.Diary("result_agelog");
        // Happiness and stress are drawn separately, so a large gain in one says nothing about the
        // other.
        visit.My(ParameterType::Happiness).Inc(S().HappinessRange.GetRandom());
        visit.My(ParameterType::Stress).Dec(S().StressRange.GetRandom());
        // Tracking waits for the result, so answering "no", which ends the visit in Choose, is not
        // tracked.
        Visits::TrackWithEvent(visit.Id());
        // The bar shows a fresh roll of its own, unconnected with the amounts drawn above.
        return {.ContentText = visit.Text("result"),
                .InfoBarSettings = {visit.EnjoymentBar(Roll())},
                .HapticType = HapticPattern::Failure};
    }
};
REGISTER_SYSTEM(Masturbate);

} // namespace
