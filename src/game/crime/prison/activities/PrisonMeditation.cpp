/*
 * Lets a prisoner meditate for less stress and more happiness, with a chance that a dealer
 * interrupts. Once past Limit, SitDown chooses between Meditate and Dealer; accepting the offer
 * leads to Accept, which either gives the drug or springs a trap through SetUp. The trap ends in
 * Cooperate or KeepSilent, which move authority and diligence in opposite directions. Share scales
 * the rewards and losses on these paths, while only Meditate tracks the visit.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Rewards.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/health/addiction/Drugs.h"

struct PrisonMeditationSettings : Settings::Base {
    FIELDS(PrisonMeditationSettings, CountPerIteration, SentenceDrugsChance, MaxDoseIndex, PrisonersSetupChance,
           SkillReward, AcceptDiligenceReward, AcceptAuthorityDec, DeclineDiligenceDec, DeclineAuthorityReward,
           DeclineAddYears, Text)
    int CountPerIteration = 4;
    // The two chances are compared with separate rolls, the second only after the drug was
    // accepted: 10 and 30 make a trap of about 3 in 100 sittings if every offer is taken.
    int SentenceDrugsChance = 10, MaxDoseIndex = 3, PrisonersSetupChance = 30;
    Range SkillReward{3, 6}; ///< off the stress, and on the happiness
    // For who was set up, and helps the guards or does not.
    float AcceptDiligenceReward = 20, AcceptAuthorityDec = 10, DeclineDiligenceDec = 30, DeclineAuthorityReward = 15;
    int DeclineAddYears = 1;
    LocalizedText Text{"crime/PrisonMeditation"};
};
REGISTER_SETTINGS(PrisonMeditationSettings);

namespace {

class PrisonMeditation : public PrisonActivity {
public:
    PrisonMeditation() : PrisonActivity(Type::PrisonMeditation) {}

private:
    static const PrisonMeditationSettings& S() { return ActivitiesSettings::Get<PrisonMeditationSettings>(); }
    static float Share(Visit& visit) { return Visits::Fading(visit.Id(), S().CountPerIteration); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Title = "title", .Description = "description"};
    }
    // SitDown is a bare step that returns further steps, so its roll is made only after the limit
    // has let the visit through.
    Steps Inside(Visit&) override { return {Limit(S().CountPerIteration), &PrisonMeditation::SitDown}; }

    Steps SitDown(Visit& visit) {
        if (WholePercent() < S().SentenceDrugsChance && IsAdult(visit.Me())) return {Ask(&PrisonMeditation::Dealer)};
        return {Result(&PrisonMeditation::Meditate)};
    }

    ResultPopup Meditate(Visit& visit) {
        // SkillReward is rolled anew for each line, so stress and happiness may change by
        // different amounts. Both come before the tracking, so that Share does not yet see this
        // visit.
        visit.My(Value::Stress).Dec(Share(visit) * Rewards::Real(S().SkillReward));
        visit.My(Value::Happiness).Inc(Share(visit) * Rewards::Real(S().SkillReward));
        Visits::TrackWithEvent(visit.Id());
        visit.Diary("agelog");
        return Outcome(visit.Text("text"), Bars(visit, {Value::Stress, Value::Authority, Value::Diligence}));
    }

    DefaultPopup Dealer(Visit& visit) {
        return {.ContentText = visit.Text("drug_sentence"),
                .ActionsSettings = {visit.Button("drug_decline_btn", {Noted("drug_decline_log")}),
                                    visit.Button("drug_accept_btn", {&PrisonMeditation::Accept})}};
    }

    Steps Accept(Visit& visit) {
        // A trap replaces the drug: this return skips both TakeDrug and the accept log. With a
        // chance of 30, a roll of 29 is a trap and 30 is not.
        if (WholePercent() < S().PrisonersSetupChance) return {Ask(&PrisonMeditation::SetUp)};
        TakeDrug(visit, DrugsSettings::Get()._drugsList, S().MaxDoseIndex);
        return {Noted("drug_accept_log")};
    }

    DefaultPopup SetUp(Visit& visit) {
        return {.ContentText = visit.Text("prisoners_setup"),
                .ActionsSettings = {visit.Button("cooperate_btn", {&PrisonMeditation::Cooperate}),
                                    visit.Button("decline_cooperate_btn", {&PrisonMeditation::KeepSilent})}};
    }

    void Cooperate(Visit& visit) {
        // With a share of 0.5 the default amounts cost 5 authority and bring 10 diligence.
        visit.My(Value::Authority).Dec(Share(visit) * S().AcceptAuthorityDec);
        visit.My(Value::Diligence).Inc(Share(visit) * S().AcceptDiligenceReward);
        visit.Diary("cooperate_log");
    }

    void KeepSilent(Visit& visit) {
        visit.My(Value::Authority).Inc(Share(visit) * S().DeclineAuthorityReward);
        visit.My(Value::Diligence).Dec(Share(visit) * S().DeclineDiligenceDec);
        // The added time is not scaled by Share: at a share of 0.5 silence brings 7.5 authority
        // and costs 15 diligence, but still adds the full year.
        Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(S().DeclineAddYears));
        visit.Diary("decline_cooperate_log");
    }
};
REGISTER_SYSTEM(PrisonMeditation);

} // namespace
