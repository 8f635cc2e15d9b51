/*
 * Runs a paid swim: a visit limit, an offer with a price, the payment, a story, and then the
 * rewards. The offer puts its price line into the popup and the payment step follows it, so the
 * rewards are reached after paying. Swimming raises the physical skill and lowers stress, both
 * scaled by one fading share. Below the adult age in the settings the parents pay.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Rewards.h"
#include "game/activities/sport/Fitness.h"
#include "game/core/Chance.h"
#include "game/stories/StoryRequests.h"

struct SwimmingPoolSettings : Settings::Base {
    FIELDS(SwimmingPoolSettings, _age, _ageAdult, _countPerIteration, _physicalReward, _stressReduce, _price, _text)
    int _age = 8;
    int _ageAdult = 18;
    int _countPerIteration = 4;
    Range _physicalReward{1, 5}, _stressReduce{1, 5};
    Range _price{5, 51}; ///< the upper end is never drawn
    LocalizedText _text{"activities/SwimmingPool"};
};
REGISTER_SETTINGS(SwimmingPoolSettings);

namespace {

class SwimmingPoolActivitySystem : public Activity {
public:
    SwimmingPoolActivitySystem() : Activity(Type::SwimmingPool) {}

private:
    static const SwimmingPoolSettings& S() { return ActivitiesSettings::Get<SwimmingPoolSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age,
                .Words = S()._text,
                .Title = "title",
                .Description = "description",
                .ParentsPayBelow = S()._ageAdult};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._countPerIteration), Ask(&SwimmingPoolActivitySystem::Offer), Pay(),
                Story("Swimming", ActionReferenceType::SwimmingPool), Result(&SwimmingPoolActivitySystem::Swim)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.PayButton("btn")},
                .InfoPriceSettings = {visit.PriceLine("price", Rewards::BelowMax(S()._price))}};
    }

    ResultPopup Swim(Visit& visit) {
        // Read before Track below, so this visit doesn't count against itself.
        float share = Visits::Fading(visit.Id(), S()._countPerIteration);
        visit.My(SkillType::Physical).Inc(share * Rewards::Real(S()._physicalReward));
        visit.My(ParameterType::Stress).Dec(share * Rewards::Real(S()._stressReduce));
        // The sum is divided by 2.5 and held within 0 and 1 for the bar: a Fitness of 0.75 and a
        // Roll of 0.5 give 1.25 / 2.5 = 0.5. It has no effect on the rewards, which are already
        // paid.
        float enjoyment = std::clamp((Fitness(visit) + Roll()) / 2.5f, 0.f, 1.f);
        Visits::Track(visit.Id());
        visit.Diary("agelog");
        return {.ContentText = visit.Text("done"),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment)},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(SwimmingPoolActivitySystem);

} // namespace
