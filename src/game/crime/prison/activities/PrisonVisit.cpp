/*
 * Arranges a night with the player's partner, subject to two refusals. Inside sets the companion
 * and turns the request down at once if the limit is reached; otherwise Request is shown and
 * Decide rolls for the office and then for the partner. Only a visit that both grant is tracked,
 * so a refusal does not use up the limit. Granted visits go on through Night to Goodbye.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/social/Marriage.h"

using namespace Components;

struct PrisonVisitSettings : Settings::Base {
    FIELDS(PrisonVisitSettings, CountPerIteration, AdmAgreeChance, ChanceForDiligence, ChanceForAggressive,
           NeededRelations, PartnerChanceOffset, Text)
    int CountPerIteration = 1; ///< of visits that take place
    float AdmAgreeChance = 50, ChanceForDiligence = 2, ChanceForAggressive = -2;
    float NeededRelations = 50; ///< a lower chance of the partner is none
    // Added to the relationship, so by default it takes 60 to reach the needed 50.
    float PartnerChanceOffset = -10;
    LocalizedText Text{"crime/PrisonVisit"};
};
REGISTER_SETTINGS(PrisonVisitSettings);

namespace {

/// First the office has to agree, then the partner.
class PrisonVisit : public PrisonActivity {
public:
    PrisonVisit() : PrisonActivity(Type::PrisonVisit) {}
    bool CanDisplay(Type type) override { return PrisonActivity::CanDisplay(type) && Adults(*CurrentCharacter()); }

private:
    static const PrisonVisitSettings& S() { return ActivitiesSettings::Get<PrisonVisitSettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true,
                .NeedsCompanion = true,
                .Locked = RelationshipUtils::HasRelationship() ? "" : "nobody"};
    }
    Steps Inside(Visit& visit) override {
        // The companion must be set before the later steps, as Decide reads the relationship from
        // it.
        visit.Companion = RelationshipUtils::HasRelationship();
        // A used-up limit looks just like a refusal by the office, with the same message and log
        // line.
        if (Visits::Today(visit.Id()) >= S().CountPerIteration) return Declined("adm_decline");
        return {Ask(&PrisonVisit::Request), &PrisonVisit::Decide};
    }

    DefaultPopup Request(Visit& visit) {
        return {.ContentText = Told(visit, "text"), .ActionsSettings = {visit.Button("button")}};
    }

    Steps Decide(Visit& visit) {
        // Diligence 20 and danger 10 give 20 * 2 - 10 * 2 + 50 = 70, so a roll above 70 is a
        // refusal. With the default weights, equal values cancel out and leave 50. The sum is not
        // clamped.
        float allowed = visit.My(Value::Diligence).Value() * S().ChanceForDiligence +
                        visit.My(Value::Dangerous).Value() * S().ChanceForAggressive + S().AdmAgreeChance;
        if (allowed < static_cast<float>(WholePercent())) return Declined("adm_decline");
        // A relationship of 65 gives 55, and a roll above that refuses; 59 gives 49, which falls
        // below the needed 50 and becomes 0.
        float willing = visit.CompanionNpc()->Parameters->Get(Value::Relationship)->Value() + S().PartnerChanceOffset;
        if (willing < S().NeededRelations) willing = 0;
        if (willing < static_cast<float>(WholePercent())) return Declined("partner_decline");
        Visits::Track(visit.Id());
        return {Noted("success_log"), Night(), Result(&PrisonVisit::Goodbye)};
    }

    // One key names both the message and, with "_log" added, the diary line. The lambda copies it
    // because the message is built after this call has returned.
    static Steps Declined(const std::string& key) {
        return {Noted(key + "_log"), Message([key](Visit& visit) { return Told(visit, key); })};
    }
    ResultPopup Goodbye(Visit& visit) {
        return Outcome(Told(visit, "success"), NightBars(visit), HapticPattern::Failure);
    }
};
REGISTER_SYSTEM(PrisonVisit);

} // namespace
