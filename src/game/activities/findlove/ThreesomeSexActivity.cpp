/*
 * Runs an encounter between the player, their partner and a generated third person. The partner is
 * asked first, and a refusal can cost sympathy or the relationship itself; after consent the
 * player describes the third person, sees their card and goes ahead. Tracked bonuses link one
 * visit to the next: what is recorded in GoAhead raises the chance of consent in HearTheAnswer.
 * Enjoyment is worked out here, without posting a sex act.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/findlove/FindLoveSettings.h"
#include "game/activities/findlove/Strangers.h"
#include "game/core/Chance.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"

using namespace Components;

namespace {

/// Neither a child nor a disease comes of it.
class ThreesomeSexActivity : public Activity {
    // The dead are left out, so a partner who has died is never found as the companion.
    ecs::Filter<ecs::Inc<NpcComponent>, ecs::Exc<DeadNpcComponent>> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

public:
    ThreesomeSexActivity() : Activity(Type::ThreesomeSexActivity) {}

private:
    static const ThreesomeSexSettings& S() { return ActivitiesSettings::Get<ThreesomeSexSettings>(); }

    ActivityAbout About(Type) const override {
        // The lock uses the same lookup that fills the companion in Flow, so both agree on who
        // counts as a partner. An empty string leaves the activity open.
        return {.MinAge = S().AdultAge,
                .Words = S().Text,
                .Title = "menu_btn/title",
                .Description = "menu_btn/description",
                .ForAdults = true,
                .NeedsCompanion = true,
                .Locked = GetPartnerOrDefault() ? "" : "no_partner"};
    }

    ecs::Entity GetPartnerOrDefault() const {
        auto me = CurrentCharacter();
        // The first living person who has one of the configured relationships and may be courted
        // is taken. `me` is tested before MayCourt dereferences it, so without a current character
        // nobody matches.
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = *entity.At<NpcComponent>().Npc;
                me && std::ranges::count(S().PartnerRelationshipTypesToEnableActivity, npc.PersonalRelationship()) &&
                MayCourt(*me, npc))
                return entity;
        // The empty entity tests as false, which is how About notices that there is no partner.
        return {};
    }

    Steps Flow(Visit& asking) override {
        // Set before the steps run, since Propose and HearTheAnswer already speak of the
        // companion. A later step looks the partner up again right before GoAhead, so the result
        // works with the partner of that moment.
        asking.Companion = GetPartnerOrDefault();
        return {Limit(S().CountPerIteration, {.TooMuch = "too_much_interaction_pp/text"}),
                Ask(&ThreesomeSexActivity::Propose),
                &ThreesomeSexActivity::HearTheAnswer,
                Ask(&ThreesomeSexActivity::Describe),
                &Strangers::AsChosen<GenerateNpcForThreesomeSexRequest, GeneratedForThreesomeSexNpcComponent>,
                Ask(&ThreesomeSexActivity::Introduce),
                [this](Visit& visit) { visit.Companion = GetPartnerOrDefault(); },
                Result(&ThreesomeSexActivity::GoAhead)};
    }

    // Needs a companion on the visit, because the pointer is dereferenced unchecked.
    static std::string OfPartner(Visit& visit, std::string_view key) {
        return visit.TextWith(*visit.CompanionNpc(), key, {visit.CompanionNpc()->FullName()});
    }

    DefaultPopup Propose(Visit& visit) {
        return {.ContentText = OfPartner(visit, "ask_partner_acception/text"),
                .ActionsSettings = {visit.Button("ask_partner_acception/decline", {End()}),
                                    visit.Button("ask_partner_acception/accept")}};
    }

    // Adds up whatever the tracker returns for the current date under this person's id: entries of
    // 0.1 and 0.05 give 0.15, and no entry gives 0.
    float GetNpcAcceptionChanceBonus(const Npc& npc) const {
        float sum = 0;
        for (const auto& track : _tracker->GetTracks<ThreesomeSexNpcBonus>(WorldDateModule::CurrentDate()))
            if (track.Data.NpcId == npc.Id) sum += track.Data.AcceptionChanceBonus;
        return sum;
    }

    void HearTheAnswer(Visit& visit) {
        auto partner = visit.CompanionNpc();
        const float conformity = Feelings::Of(*partner, ParameterType::Conformity).NormalizedValue();
        // Consent needs a roll no higher than the curve's value plus the bonus. With 0.4 from the
        // curve and a bonus of 0.15, a roll of 0.5 is a yes. Returning without showing anything
        // lets the flow go on to Describe.
        if (Roll() <=
            S().PartnerAcceptionChanceByConformismCurve.Evaluate(conformity) + GetNpcAcceptionChanceBonus(*partner))
            return;
        // Showing the popup does not leave the method: the consequences below are applied at once,
        // and its button only ends the visit.
        visit.Show(DefaultPopup{.ContentText = OfPartner(visit, "partner_disagree_pp/text"),
                                .ActionsSettings = {visit.Button("partner_disagree_pp/accept", {End()})}});
        const float sympathy = Feelings::Sympathy(*partner).NormalizedValue();
        // Sympathy decides between three outcomes. With thresholds of 0.3 and 0.7, a partner at
        // 0.2 breaks off, one at 0.5 loses sympathy and relationship points, and one at 0.7 takes
        // no offence. The break-off returns at once, so the point penalties are not added to it.
        if (sympathy < S().PartnerSympathyForPenalty) return void(BreakOff(Home(), CurrentCharacter(), partner));
        if (sympathy >= S().PartnerSympathyForAvoidPenalty) return;
        Feelings::Sympathy(*partner).Dec(static_cast<float>(S().PartnerDisagreementSympathyPenalty.GetRandom()));
        Feelings::Relationship(*partner).Dec(
            static_cast<float>(S().PartnerDisagreementRelationshipPenalty.GetRandom()));
    }

    DefaultPopup Describe(Visit& visit) {
        return {.ContentText = OfPartner(visit, "third_person_choosing_pp/text"),
                .ActionsSettings = {visit.ChoiceButton("third_person_choosing_pp/accept")},
                .DropdownSettings = Strangers::Form(visit, "third_person_choosing_pp", S().ThirdPersonAgeStages,
                                                    reflect::ValuesOf<Sexuality>())};
    }

    FindLovePopup Introduce(Visit& visit) {
        // Tracked when the card is built: a partner's refusal has ended the visit before this, but
        // declining the third person comes after it.
        Visits::Track(visit.Id());
        return Strangers::Card(visit, {Strangers::Button(visit, "third_person_info_pp/decline", {End()}),
                                       Strangers::Button(visit, "third_person_info_pp/accept")});
    }

    static float GetPersonEnjoyment(const Person& person) {
        // The mean of a random draw and smarts, scaled down to a fraction: a draw of 60 with
        // smarts of 80 gives (60 + 80) * 0.5 * 0.01 = 0.7. The draw starts at 10, so the result
        // stays above zero even without smarts.
        return (Chance().Real(10, 100) + Feelings::Value(person, ParameterType::Smarts)) * 0.5f * 0.01f;
    }

    ResultPopup GoAhead(Visit& visit) {
        Npc &partner = *visit.CompanionNpc(), &third = *visit.Met;
        const float mine = GetPersonEnjoyment(visit.Me());
        visit.Diary("agelog", {partner.FullName(), third.FullName()});
        const float partners = GetPersonEnjoyment(partner), thirds = GetPersonEnjoyment(third);
        // A partner's bonus is recorded after each visit where the curve gives more than zero, so
        // repeated visits can add up.
        if (float bonus = S().PartnerAcceptionChanceBonusByEnjoymentCurve.Evaluate(partners); bonus > 0)
            _tracker->Track(ThreesomeSexNpcBonus{partner.Id, bonus});
        // The third person's bonus is recorded only while they have none, so it does not pile up.
        // It comes into play if they are later the partner being asked.
        if (GetNpcAcceptionChanceBonus(third) == 0)
            _tracker->Track(ThreesomeSexNpcBonus{third.Id, S().ThirdPersonAcceptionChanceBonus});
        // Only the third person is made a lover and parted; the tie with the partner is left as it
        // is.
        Couple::MakeLover(visit.Me(), third);
        Couple::Part(third);
        return {.ContentText = visit.Text("result_pp/text"),
                .InfoBarSettings = {{.Title = visit.Text("result_pp/your"), .Value = mine},
                                    {.Title = partner.FirstName, .Value = partners},
                                    {.Title = third.FirstName, .Value = thirds}},
                .ActionsSettings = {visit.Button("result_pp/accept")},
                .HapticType = HapticPattern::Failure};
    }
};
REGISTER_SYSTEM(ThreesomeSexActivity);

} // namespace
