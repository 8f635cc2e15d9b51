/*
 * Offers a bike ride that improves the body and the mood. After the yearly count and the offer,
 * the flow passes through the Bike story and ends in Ride, which pays out the rewards and tracks
 * the visit. The same setting bounds the number of rides and shapes how the rewards fade.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Rewards.h"
#include "game/activities/sport/Fitness.h"
#include "game/core/Chance.h"
#include "game/stories/StoryRequests.h"

struct BikeSettings : Settings::Base {
    FIELDS(BikeSettings, _age, _countPerIteration, _physicalReward, _healthReward, _happinessReward, _stressReduce,
           _text)
    int _age = 8;
    int _countPerIteration = 4;
    Range _physicalReward{0, 5}, _healthReward{2, 7}, _happinessReward{2, 7}, _stressReduce{2, 5};
    LocalizedText _text{"activities/Bike"};
};
REGISTER_SETTINGS(BikeSettings);

namespace {

class BikeActivitySystem : public Activity {
public:
    BikeActivitySystem() : Activity(Type::Bike) {}

private:
    static const BikeSettings& S() { return ActivitiesSettings::Get<BikeSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age, .Words = S()._text, .Title = "title", .Description = "description"};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._countPerIteration), Ask(&BikeActivitySystem::Offer),
                Story("Bike", ActionReferenceType::Bike), Result(&BikeActivitySystem::Ride)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text"), .ActionsSettings = {visit.Button("btn")}};
    }

    ResultPopup Ride(Visit& visit) {
        // The share has to be worked out before this ride is tracked below, or the ride would
        // count against itself. It scales all four rewards: a share of 0.5 and a draw of 4 change
        // a value by 2.
        float share = Visits::Fading(visit.Id(), S()._countPerIteration);
        visit.My(SkillType::Physical).Inc(share * Rewards::Real(S()._physicalReward));
        visit.My(ParameterType::Health).Inc(share * Rewards::Real(S()._healthReward));
        visit.My(ParameterType::Happiness).Inc(share * Rewards::Real(S()._happinessReward));
        visit.My(ParameterType::Stress).Dec(share * Rewards::Real(S()._stressReduce));
        Visits::Track(visit.Id());
        visit.Diary("agelog");
        // This comes after the gains, so the Physical just earned already counts. With 0.5, 0.4
        // and 0.3 for the three parts of Fitness and a roll of 0.6, the bar gets 1.8 / 3 = 0.6.
        float enjoyment = (Fitness(visit) + Roll()) / 3;
        return {.ContentText = visit.Text("done"),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment)},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(BikeActivitySystem);

} // namespace
