/*
 * Offers an adult prisoner a private pastime, then raises happiness and lowers stress by random
 * amounts. The steps run in order: Limit, the popup from Offer, and the result from Unwind. The
 * visit is tracked in Unwind alone, so answering "no" ends the steps without tracking one.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Range.h"
#include "game/crime/prison/PrisonActivity.h"

struct PrisonMasturbateSettings : Settings::Base {
    // One field bears the name of its own type, which is why its declaration needs the leading
    // colons.
    FIELDS(PrisonMasturbateSettings, LocalizedText, AgeMin, PerYears, HappinessRange, StressRange, MasturbateVariants)
    ::LocalizedText LocalizedText{"crime/PrisonMasturbate"};
    // Both are floats but are used as whole numbers, through RoundedUp.
    float AgeMin = 18, PerYears = 3;
    FloatRange HappinessRange{1, 4}, StressRange{2, 5};
    std::vector<std::string> MasturbateVariants{"lights_out", "before_count", "yard_hour", "laundry_store"};
};
REGISTER_SETTINGS(PrisonMasturbateSettings);

namespace {

class PrisonMasturbate : public PrisonActivity {
public:
    PrisonMasturbate() : PrisonActivity(Type::PrisonMasturbate) {}
    // The age check comes on top of the base rules and looks at the current character.
    bool CanDisplay(Type type) override { return PrisonActivity::CanDisplay(type) && Adults(*CurrentCharacter()); }

private:
    static const PrisonMasturbateSettings& S() { return ActivitiesSettings::Get<PrisonMasturbateSettings>(); }
    // Fractions go up, so an age of 17.2 asks for 18 and a limit of 2.5 allows 3.
    static int RoundedUp(float value) { return static_cast<int>(std::ceil(value)); }
    ActivityAbout About(Type) const override {
        return {.MinAge = RoundedUp(S().AgeMin),
                .Words = S().LocalizedText,
                .Title = "title",
                .Description = "description",
                .ForAdults = true};
    }
    Steps Inside(Visit&) override {
        return {Limit(RoundedUp(S().PerYears), {.TooMuch = "stop"}), Ask(&PrisonMasturbate::Offer),
                Result(&PrisonMasturbate::Unwind)};
    }

    DefaultPopup Offer(Visit& visit) {
        // Each variant is a text key as well as a choice, so a new one needs a text under the same
        // key.
        auto nameOf = [&](const std::string& key) { return visit.Text(key); };
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.ChoiceButton("yes"), visit.Button("no", {End()})},
                .DropdownSettings = {DropdownOf(visit.Text("dropdown"), S().MasturbateVariants, nameOf)}};
    }

    ResultPopup Unwind(Visit& visit) {
        visit.Diary("result_agelog");
        // The two amounts are rolled apart: one visit may give 4 happiness and take only 2 stress.
        visit.My(Value::Happiness).Inc(S().HappinessRange.GetRandom());
        visit.My(Value::Stress).Dec(S().StressRange.GetRandom());
        Visits::TrackWithEvent(visit.Id());
        // Enjoyment is a roll of its own and does not follow from the amounts above.
        float enjoyment = Roll();
        return Outcome(visit.Text("result"), {visit.EnjoymentBar(enjoyment)}, HapticPattern::Failure);
    }
};
REGISTER_SYSTEM(PrisonMasturbate);

} // namespace
