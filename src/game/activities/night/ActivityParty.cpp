/*
 * Plays a party from the choice of company and kind to the walk home, with a possible offer from a
 * stranger in between. Plan fills the Party kept on the visit with the guests and the rules of the
 * chosen kind; Mingle reads those rules to decide whether the offer takes place, and GoHome turns
 * them into changes, texts and a diary entry. Among the guests, only close partners matter at the
 * end: the texts and the relationship depend on whether they came along.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/findlove/Strangers.h"
#include "game/activities/night/Night.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/appearance/FaceSprite.h"

using namespace Components;

namespace {

/// Free, as often as one likes, and counted nowhere.
class ActivityParty : public Activity {
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent, DeadNpcComponent>> _people{
        this};

public:
    ActivityParty() : Activity(Type::ActivityParty) {}

private:
    /// The place in the dropdown of company. Close partners stand first among the people.
    enum Invitation : int { Nobody, Everyone, TheFirst };
    struct Party {
        HookupChanceForPartyType Rules;
        std::vector<std::shared_ptr<Npc>> Guests;
        bool HookUp = false;
    };
    static const ActivityPartySettings& S() { return ActivitiesSettings::Get<ActivityPartySettings>(); }

    ActivityAbout About(Type) const override {
        // MinAge is one above the setting, so an Age of 17 opens the party at 18.
        return {.MinAge = S().Age + 1,
                .Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true};
    }

    Steps Flow(Visit&) override {
        return {Ask(&ActivityParty::Plan), &ActivityParty::Mingle, Result(&ActivityParty::GoHome)};
    }

    std::vector<std::shared_ptr<Npc>> GuestsOf(const Character& me) const {
        std::vector<std::shared_ptr<Npc>> guests;
        for (ecs::Entity entity : _people) {
            const auto& npc = entity.At<NpcComponent>().Npc;
            if (!Adults(*npc)) continue;
            // A partner goes in at the front, so the place TheFirst falls to a partner whenever
            // there is one; with two, the one found later stands first. This test precedes the
            // others, so a partner who is also a co-worker is listed once.
            if (npc->IsClosePartner())
                guests.insert(guests.begin(), npc);
            else if (npc->FamilyRelationship == FamilyRelationshipType::Sibling || npc->IsCoWorker(me) ||
                     npc->IsClassmate(me) || npc->IsFriend())
                guests.push_back(npc);
        }
        return guests;
    }

    DefaultPopup Plan(Visit& visit) {
        auto company = std::make_shared<DropdownSettings<int>>();
        company->Title = visit.Text("dropdown");
        company->Add(visit.Text("go_alone"), Nobody, FaceSprite(visit.Me()));
        company->Add(visit.Text("call_everyone"), Everyone, "📣");
        int place = TheFirst;
        // The list is stored on the visit and walked in the same expression, so the places match
        // Guests: index 0 has the value 2, index 1 the value 3. GoHome relies on this when it
        // compares with TheFirst.
        for (const auto& guest : visit.Kept<Party>().Guests = GuestsOf(visit.Me()))
            company->Add(guest->FullNameAndRelationship(), place++, FaceSprite(*guest));
        DefaultPopup popup{.ContentText = visit.Text("content"), .DropdownSettings = {company}};
        for (PartyType kind : reflect::ValuesOf<PartyType>())
            popup.ActionsSettings.push_back(
                visit.Button("button/" + reflect::NameOf(kind), {[kind](Visit& chosen) {
                                 // Runs when the button is pressed and copies the row. A kind
                                 // without a row still keeps its PartyType, which Mingle needs for
                                 // the weekly step and GoHome for the text keys.
                                 const auto* row = Tables::Find(S()._parametersForPartyTypes,
                                                                &HookupChanceForPartyType::PartyType, kind);
                                 chosen.Kept<Party>().Rules = row ? *row : HookupChanceForPartyType{.PartyType = kind};
                             }}));
        return popup;
    }

    Steps Mingle(Visit& visit) {
        const HookupChanceForPartyType& rules = visit.Kept<Party>().Rules;
        if (rules.PartyType == PartyType::Drink) PostWeeklyStep(Home(), AlcoholPartyAttendedEvent{});
        // The band of chances is found by my looks. Without a fitting band, or after a failed
        // roll, no steps are added and the visit goes straight on to GoHome.
        const auto* luck =
            Tables::Holding(rules.HookupChances, &HookupChance::Range, visit.My(ParameterType::Looks).Value());
        if (!luck || !Tables::Happens(luck->Chance)) return {};
        // The order matters: the yes button of Offer dereferences Met, so somebody has to be met
        // first.
        return {Stranger<GenerateNpcForParty, PartyNpcComponent>(), Ask(&ActivityParty::Offer)};
    }

    HookUpPopup Offer(Visit& visit) {
        Step accept = [](Visit& asked) {
            SexAct::Post(asked.Me(), *asked.Met, TypeSex::UnProtectedSex);
            Couple::MakeLover(asked.Me(), *asked.Met);
            Couple::Part(*asked.Met);
            asked.Kept<Party>().HookUp = true;
        };
        return Strangers::NightCard(
            visit, "hookup/text",
            {Strangers::Button(visit, "hookup_btn/no"), Strangers::Button(visit, "hookup_btn/yes", {accept})});
    }

    /// Each band sees what those before it have changed, and the last one that names a result holds.
    static ResultParty Celebrate(Visit& visit, const HookupChanceForPartyType& rules) {
        // Stays Neutral when no band holds the value, or when those that do name None.
        ResultParty result = ResultParty::Neutral;
        auto apply = [&](const auto& band, float value) {
            if (!band.Range.Contains(value)) return;
            Night::Change(visit, band.ParameterRange);
            if (band.ResultParty != ResultParty::None) result = band.ResultParty;
        };
        for (const auto& band : rules.ParametersChangingRanges) apply(band, visit.My(band.ParameterType).Value());
        for (const auto& band : rules.SkillChangingRanges) apply(band, visit.My(band.SkillType).Value());
        return result;
    }

    ResultPopup GoHome(Visit& visit) {
        const Party& party = visit.Kept<Party>();
        // Celebrate is called for its effects as well as its result, so this must run once per
        // party. The key comes out as, for example, "Drink/Neutral/hookup", and is looked up under
        // both "content/" and "agelog/".
        const std::string how = reflect::NameOf(party.Rules.PartyType) + "/" +
                                reflect::NameOf(Celebrate(visit, party.Rules)) + (party.HookUp ? "/hookup" : "");
        std::string content = visit.Text("content/" + how);
        std::string diary = visit.Text("agelog/" + how);
        // Null when no choice was made, which counts as going alone, just as Nobody does.
        const int* company = visit.TryChosen<int>();
        const bool together = company && (*company == Everyone || *company == TheFirst);
        for (const auto& partner : party.Guests) {
            if (!partner->IsClosePartner()) continue;
            const std::vector<StringUtils::Argument> names{partner->RelationshipStatus(), partner->FullName()};
            // A partner left at home replaces the diary line but gets a separate mention, so the
            // party's own text stays. A partner brought to a Hookup party replaces both texts. The
            // diary is therefore written only after the loop.
            if (!together) {
                diary = visit.TextWith(*partner, "agelog/solo", names);
                visit.Mention({.ContentText = visit.TextWith(*partner, "content/solo", names)});
                Feelings::Relationship(*partner).Inc(S().RelationshipRange.GetRandom());
            } else if (party.Rules.PartyType == PartyType::Hookup) {
                const bool left = Night::Offend(*partner, S().RelationshipRangeForHookup, S().BreakupChance);
                const std::string quarrel = left ? "hookup_partner_parting" : "hookup_partner";
                content = visit.TextWith(*partner, "content/" + quarrel, names);
                diary = visit.TextWith(*partner, "agelog/" + quarrel, names);
            }
        }
        visit.Me().AgeLog.AddRecord(diary);
        return {.ContentText = content, .HapticType = HapticPattern::MediumImpact};
    }
};
REGISTER_SYSTEM(ActivityParty);

} // namespace
