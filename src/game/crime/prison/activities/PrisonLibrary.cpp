/*
 * Lets a prisoner read for a small gain in one random skill, or stumble on drugs instead. Inside
 * makes that choice first: a low roll for an adult leads to Find, otherwise the visit passes Limit
 * and goes on to Read. The buttons in Find lead to HandIn, to Use, or to nothing beyond a log line
 * and a buzz. Of the methods here, only Read tracks the visit, yet both Read and HandIn scale
 * their reward by Visits::Diminishing for the same id.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/health/addiction/Drugs.h"
#include "game/ui/kit/sound/SoundProvider.h"

struct PrisonLibrarySettings : Settings::Base {
    FIELDS(PrisonLibrarySettings, CountPerIteration, ChanceToFindDrugs, MaxDoseIndex, SkillReward, DiligenceReward,
           CanFindDrugs, Text)
    int CountPerIteration = 4;
    int ChanceToFindDrugs = 10, MaxDoseIndex = 3;
    FloatRange SkillReward{1, 5};
    FloatRange DiligenceReward{5, 20}; ///< for handing a find in
    std::vector<DrugType> CanFindDrugs{DrugType::Marijuana, DrugType::Psychedelics, DrugType::Pharmacy};
    LocalizedText Text{"crime/PrisonLibrary"};
};
REGISTER_SETTINGS(PrisonLibrarySettings);

namespace {

class PrisonLibrary : public PrisonActivity {
public:
    PrisonLibrary() : PrisonActivity(Type::PrisonLibrary) {}

private:
    static const PrisonLibrarySettings& S() { return ActivitiesSettings::Get<PrisonLibrarySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "title"}; }
    /// A find is no reading: it neither counts nor minds the limit.
    Steps Inside(Visit& visit) override {
        // The comparison is strict: with a chance of 10, a roll of 9 is a find and a roll of 10 is
        // reading. A minor with a low roll falls through to the reading steps.
        if (WholePercent() < S().ChanceToFindDrugs && IsAdult(visit.Me())) return {Ask(&PrisonLibrary::Find)};
        return {Limit(S().CountPerIteration), Result(&PrisonLibrary::Read)};
    }

    ResultPopup Read(Visit& visit) {
        // The factor is taken before this visit is tracked further down; swapping the two would
        // let the visit weigh on its own gain.
        float gain = S().SkillReward.GetRandom() * Visits::Diminishing(visit.Id());
        // The choice runs over all values of the enum, so a newly added skill can be drawn without
        // a change here.
        Parameter& skill = visit.My(SkillType(Extensions::GetRandomElement(reflect::ValuesOf<SkillType>())));
        skill.Inc(gain);
        float mood = Chance().Real(0.1f, 1);
        // The skill is read after its gain, so what was just learned already counts in the
        // enjoyment.
        float enjoyment = Chance().Real(mood, skill.NormalizedValue());
        visit.Diary("success_log");
        Visits::TrackWithEvent(visit.Id());
        return Outcome(visit.Text("success_text"), {visit.EnjoymentBar(enjoyment)});
    }

    DefaultPopup Find(Visit& visit) {
        return {.ContentText = visit.Text("find_drugs"),
                .ActionsSettings = {
                    visit.Button("pass_drugs_btn",
                                 {Noted("pass_drugs_log"), Felt(HapticPattern::MediumImpact), &PrisonLibrary::HandIn}),
                    visit.Button("use_drugs_btn",
                                 {Noted("use_drugs_log"), Felt(HapticPattern::Failure), &PrisonLibrary::Use}),
                    visit.Button("drop_drugs_btn", {Noted("drop_drugs_log"), Felt(HapticPattern::MediumImpact)})}};
    }
    // The pattern is captured by value because the step runs on a button press, after Find has
    // returned.
    static Step Felt(HapticPattern pattern) {
        return [pattern](Visit&) { HapticProvider::Haptic(pattern); };
    }

    void HandIn(Visit& visit) {
        visit.My(Value::Diligence).Inc(S().DiligenceReward.GetRandom() * Visits::Diminishing(visit.Id()));
    }

    void Use(Visit& visit) {
        std::vector<Drug> drugs;
        // Each listed type yields one candidate, and TakeDrug gets the whole list together with
        // the highest dose index.
        for (DrugType type : S().CanFindDrugs) drugs.push_back(DrugsSettings::Get().GetDrugForType(type));
        TakeDrug(visit, drugs, S().MaxDoseIndex);
    }
};
REGISTER_SYSTEM(PrisonLibrary);

} // namespace
