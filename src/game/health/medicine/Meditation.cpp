/*
 * Lets the character meditate, which lowers stress and raises happiness by amounts that shrink
 * with repetition. A visit passes the limit, asks for consent and then applies the effect, and
 * saying no ends it before anything is changed or recorded. The limit and the reward come from the
 * settings, while the pace of the fading is fixed in the code.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/meta/WeeklyEventSteps.h"

struct MeditationSettings : Settings::Base {
    FIELDS(MeditationSettings, _meditationAge, _meditationCountPerIteration, _meditationSkillReward, _text)
    int _meditationAge = 12;
    int _meditationCountPerIteration = 4;
    FloatRange _meditationSkillReward{3, 6}; ///< less stress and more happiness, the first time of a year
    LocalizedText _text{"health/Meditation"};
};
REGISTER_SETTINGS(MeditationSettings);

namespace {

class Meditation : public Activity {
public:
    Meditation() : Activity(Type::Meditation) {}

private:
    /// Each time gives a quarter less, whatever the limit.
    static constexpr int FadesAfter = 4;

    static const MeditationSettings& S() { return ActivitiesSettings::Get<MeditationSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._meditationAge, .Words = S()._text, .Title = "title", .Description = "description"};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._meditationCountPerIteration, {.TooMuch = {"toomuch", {}, HapticPattern::Selection}}),
                Ask(&Meditation::Offer), Result(&Meditation::Sit)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.Button("yes")}};
    }

    ResultPopup Sit(Visit& visit) {
        // Has to be read before the visit is tracked further down, or this visit would already
        // count against itself.
        float share = Visits::Fading(visit.Id(), FadesAfter);
        // Stress and happiness each get a draw of their own, so they can change by different
        // amounts: at a share of 0.5, draws of 4 and 6 take 2 off the stress and add 3 to the
        // happiness.
        visit.My(ParameterType::Stress).Dec(share * S()._meditationSkillReward.GetRandom());
        visit.My(ParameterType::Happiness).Inc(share * S()._meditationSkillReward.GetRandom());
        Visits::TrackWithEvent(visit.Id());
        visit.Diary("agelog");
        // Tells the weekly event of the visit, along with the age in whole years.
        PostWeeklyStep(Home(), Components::MeditationVisitedEvent{visit.Me().AgeInYears()});
        return {.ContentText = visit.Text("text_result"), .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(Meditation);

} // namespace
