/*
 * Runs a paid gym visit: the limit, the offer with its price, the payment, a video and the Gym
 * story come before Train, which raises the Physical skill. Train also posts the visit for the
 * weekly event and tracks it, which is what the limit counts.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Offers.h"
#include "game/activities/sport/Fitness.h"
#include "game/core/Chance.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/stories/StoryRequests.h"

struct GymSettings : Settings::Base {
    FIELDS(GymSettings, _requireAge, _freeUseAge, _countPerIteration, _physicalReward, _price, _text)
    int _requireAge = 12;
    // From this age on the character pays; below it the parents do.
    int _freeUseAge = 18;
    int _countPerIteration = 4;
    FloatRange _physicalReward{1, 5};
    Range _price{5, 51};
    LocalizedText _text{"activities/Gym"};
};
REGISTER_SETTINGS(GymSettings);

namespace {

class GymActivity : public Activity {
public:
    GymActivity() : Activity(Type::Gym) {}

private:
    static const GymSettings& S() { return ActivitiesSettings::Get<GymSettings>(); }

    ActivityAbout About(Type) const override {
        return {
            .MinAge = S()._requireAge, .Words = S()._text, .Header = "gym/title", .ParentsPayBelow = S()._freeUseAge};
    }

    Steps Flow(Visit&) override {
        // A used up limit is noticed before a price is shown. The payment comes ahead of the
        // video, which is why the video step is the one with Refunds set.
        return {Limit(S()._countPerIteration, {.TooMuch = "gym/toomuch", .GoAgain = "go_again"}),
                Ask(&GymActivity::Offer),
                Pay({.NoMoney = "gym/notenoughmoney"}),
                Video({.NoVideo = "gym/closed", .BrokenOff = "gym/fail", .Refunds = true}),
                Story("Gym", ActionReferenceType::Gym),
                Result(&GymActivity::Train)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("gym/description/text"),
                .ActionsSettings = {visit.CancelButton(), visit.PayButton("gym/buttontext", true)},
                .InfoPriceSettings = {visit.PriceLine("gym/description/price", YearlyPrice(visit.Id(), S()._price))}};
    }

    ResultPopup Train(Visit& visit) {
        // Enjoyment is taken before the skill is raised, so it reflects the fitness that the
        // character came with, not what this visit adds.
        float enjoyment = (Roll() + Fitness(visit)) / 3;
        visit.My(SkillType::Physical).Inc(S()._physicalReward.GetRandom());
        // The weekly event receives the age in years along with the visit.
        PostWeeklyStep(Home(), Components::GymVisitedEvent{visit.Me().AgeInYears()});
        visit.Diary("gym/agelog");
        Visits::Track(visit.Id());
        return {.ContentText = visit.Text("gym/success"),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment)},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(GymActivity);

} // namespace
