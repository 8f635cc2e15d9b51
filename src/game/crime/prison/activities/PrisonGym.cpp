/*
 * Offers a workout a limited number of times and raises Physical by a random amount, with an
 * enjoyment bar that is for show and has no part in the gain.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Range.h"
#include "game/crime/prison/PrisonActivity.h"

struct PrisonGymSettings : Settings::Base {
    FIELDS(PrisonGymSettings, CountPerIteration, PhysicalReward, Text)
    int CountPerIteration = 4;
    FloatRange PhysicalReward{1, 5};
    LocalizedText Text{"crime/PrisonGym"};
};
REGISTER_SETTINGS(PrisonGymSettings);

namespace {

class PrisonGym : public PrisonActivity {
public:
    PrisonGym() : PrisonActivity(Type::PrisonGym) {}

private:
    static const PrisonGymSettings& S() { return ActivitiesSettings::Get<PrisonGymSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "title"}; }
    Steps Inside(Visit&) override {
        return {Limit(S().CountPerIteration), Ask(&PrisonGym::Offer), Result(&PrisonGym::Train)};
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("description/text"), .ActionsSettings = {visit.Button("buttontext")}};
    }

    ResultPopup Train(Visit& visit) {
        Parameter& physical = visit.My(SkillType::Physical);
        // Worked out before Physical is raised, so it reflects the fitness the prisoner came with.
        // The random term makes it differ between visits with the same values.
        float enjoyment = (Roll() + visit.My(Value::Strength).NormalizedValue() +
                           visit.My(Value::Endurance).NormalizedValue() + physical.NormalizedValue()) /
                          3;
        Visits::Track(visit.Id());
        // Paid in full on each visit: unlike other prison activities, this one does not fade with
        // repetition, so the limit alone holds the gain down.
        physical.Inc(S().PhysicalReward.GetRandom());
        visit.Diary("agelog");
        return Outcome(visit.Text("success"), {visit.EnjoymentBar(enjoyment)});
    }
};
REGISTER_SYSTEM(PrisonGym);

} // namespace
