/*
 * Lets a prisoner ask or demand to see the doctor. Both buttons lead to the same examination with
 * a different chance of being let in; a second roll then decides whether the treatment works, and
 * a number of tries how much it cures. Whoever gets in gains some health even if nothing was
 * cured. Every outcome is written to the diary and counted as a visit, refusals included.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Rewards.h"
#include "game/core/Choice.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/health/diseases/Diseases.h"

// Chances are in percent. `_diseasesCount` gives the tries at curing, not the number of diseases
// cured.
struct InfirmarySettings : Settings::Base {
    FIELDS(InfirmarySettings, _countPerIteration, _chanceOfDisease, _dangerousIsHigh, _dangerousCharacterChance,
           _cureChance, _diseasesCount, _healthReward, _text)
    int _countPerIteration = 4;
    float _chanceOfDisease = 5; ///< of being treated, for each that one has
    float _dangerousIsHigh = 60, _dangerousCharacterChance = 50;
    float _cureChance = 80;
    Range _diseasesCount{0, 3};
    Range _healthReward{1, 5}; ///< the upper end is never drawn
    LocalizedText _text{"crime/Infirmary"};
};
REGISTER_SETTINGS(InfirmarySettings);

namespace {

class Infirmary : public PrisonActivity {
public:
    Infirmary() : PrisonActivity(Type::Infirmary) {}

private:
    static const InfirmarySettings& S() { return ActivitiesSettings::Get<InfirmarySettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S()._text, .Title = "title", .Description = "description"};
    }
    Steps Inside(Visit& visit) override {
        // At the limit nothing is asked any more: the refusal comes at once, and it is counted as
        // well.
        if (Visits::Today(visit.Id()) >= S()._countPerIteration) return {Result(&Infirmary::SentAway)};
        return {Ask(&Infirmary::Hatch)};
    }

    DefaultPopup Hatch(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.Button("button_ask", {Result(&Infirmary::TryAsk)}),
                                    visit.Button("button_demand", {Result(&Infirmary::TryDemand)})}};
    }

    ResultPopup TryAsk(Visit& visit) { return See(visit, visit.My(Value::Diligence).Value()); }
    ResultPopup TryDemand(Visit& visit) {
        // Gained by the demand itself, before the roll and whatever comes of it.
        visit.My(SkillType::Physical).Inc(50);
        float danger = visit.My(Value::Dangerous).Value();
        // Below the threshold danger counts against the prisoner: Diligence 70 and danger 30 leave
        // a chance of 40. From 60 upwards, by default, it is a flat 50 and Diligence no longer
        // matters.
        return See(visit, danger < S()._dangerousIsHigh ? visit.My(Value::Diligence).Value() - danger
                                                        : S()._dangerousCharacterChance);
    }

    ResultPopup See(Visit& visit, float chance) {
        auto diseases = static_cast<float>(visit.Me().CurrentDiseases.size());
        // Each disease adds to the chance: 40 with two of them becomes 50. The healthy are turned
        // away here, which also means that `Cure` never draws from an empty list.
        if (diseases == 0 || RollPercent() > chance + S()._chanceOfDisease * diseases) return SentAway(visit);
        bool cures = RollPercent() <= S()._cureChance;
        int tries = S()._diseasesCount.GetRandom();
        std::string cured = cures ? Cure(visit, tries) : "";
        // `success_notsick` is for a treatment that works but had zero tries, so nothing was
        // cured.
        std::string key = !cured.empty() ? "success" : cures ? "success_notsick" : "success_notcured";
        visit.Diary(key + "_log", {cured});
        Visits::Track(visit.Id());
        visit.My(Value::Health)
            .Inc(Visits::Fading(visit.Id(), S()._countPerIteration) * Rewards::BelowMax(S()._healthReward));
        return Outcome(visit.Text(key, {cured}), {}, HapticPattern::SoftImpact);
    }

    /// Gives the names, as the end of a sentence. A try may hit what an earlier one has cured.
    static std::string Cure(Visit& visit, int tries) {
        Diseases::List cured;
        std::string names;
        for (; tries > 0; --tries) {
            std::shared_ptr<Disease> disease = Extensions::GetRandomElement(visit.Me().CurrentDiseases);
            // A repeat uses up its try: three tries on a single disease cure just that one.
            if (std::ranges::count(cured, disease)) continue;
            cured.push_back(disease);
            names += (names.empty() ? "" : ", ") + Diseases::KindOf(*disease).GetName();
        }
        if (cured.empty()) return {};
        // Done in one go after the loop, so the list being drawn from does not change meanwhile.
        Diseases::Cure(visit.MyEntity(), cured);
        return names + ".";
    }

    ResultPopup SentAway(Visit& visit) {
        visit.Diary("unsuccess_log");
        Visits::Track(visit.Id());
        return Outcome(visit.Text("unsuccess"), {}, HapticPattern::Failure);
    }
};
REGISTER_SYSTEM(Infirmary);

} // namespace
