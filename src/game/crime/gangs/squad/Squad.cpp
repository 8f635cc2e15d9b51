// Who comes into the squad, what they carry, and who goes.

#include "engine/ecs/Catalog.h"
#include "game/crime/gangs/squad/SquadActivity.h"
#include "game/crime/gangs/squad/SquadSettings.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupViewManager.h"

using namespace Components;

struct GangSquadGearUpMembersSettings : Settings::Base {
    FIELDS(GangSquadGearUpMembersSettings, Text, GearUpMemberPrice, StrengthChange, CunningChange)
    LocalizedText Text{"crime/gangs/GearUpMembers"};
    std::int32_t GearUpMemberPrice = 1500;
    FloatRange StrengthChange{3, 8}, CunningChange{3, 8}; ///< in hundredths
};
REGISTER_SETTINGS(GangSquadGearUpMembersSettings);
REGISTER_SETTINGS(GangSquadRecruitMemberSettings);

namespace {

// Finds new squad members. A paid-for rank bonus or a search posts a
// GenerateGangSquadCandidateRequest, and a later pass of Run picks up the entity that carries
// GangSquadCandidate. A searched candidate is shown in a popup through Present and Answer, while a
// bonus candidate is accepted without a question.
class GangSquadRecruitMemberActivity : public GangActivity, public EventListener {
    using Self = GangSquadRecruitMemberActivity;

    ecs::Filter<ecs::Inc<NpcComponent, GangSquadCandidate>> _candidates{this};
    ecs::Filter<ecs::Inc<GenerateGangSquadCandidateRequest>> _requests{this};
    // Two stages of one bonus. The first flag is set by the rank event and used up in the next
    // Run, and the second waits until a candidate has appeared.
    bool _bonusIsDue = false, _acceptNextCandidateAutomatically = false;

public:
    GangSquadRecruitMemberActivity() : GangActivity(Type::GangSquadRecruitMember) {}

    void Init() override {
        GangActivity::Init();
        EventSystem::Subscribe<GangMemberRankChanged>(this, &Self::OnGangMemberRankChanged);
    }
    void Run() override {
        GangActivity::Run();
        // The exchange clears the flag as it reads it, so one promotion asks for one bonus member.
        if (std::exchange(_bonusIsDue, false)) {
            _acceptNextCandidateAutomatically = true;
            CreateNpcGenerationRequest();
        }
        for (ecs::Entity candidate : _candidates) {
            // Offered keeps a candidate from being presented again in later runs. While a popup is
            // open the candidate stays unmarked and waits, and this holds for bonus candidates
            // too.
            if (candidate.At<GangSquadCandidate>().Offered || PopupViewManager::Instance().HasOpened()) continue;
            candidate.At<GangSquadCandidate>().Offered = true;
            // Cleared with the first candidate that gets this far, so any further ones go through
            // the popup.
            if (std::exchange(_acceptNextCandidateAutomatically, false))
                AcceptCandidate(candidate);
            else
                Start(Type::GangSquadRecruitMember,
                      {.Companion = candidate, .Steps = Steps{Ask(&Self::Present), &Self::Answer}});
        }
    }

private:
    static const GangSquadRecruitMemberSettings& S() { return SettingsProvider::Get<GangSquadRecruitMemberSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "pp_header", .LocksAfter = 1}; }

    void OnGangMemberRankChanged() {
        const Membership me = Membership::Mine();
        if (!me) return;
        const int bonusRank = me.Kind() == GangType::MotoGang ? static_cast<int>(S().MotoGangRankForBonusMember)
                                                              : static_cast<int>(S().OrdinaryGangRankForBonusMember);
        // Holding the bonus rank is not enough: the promotion must be of today, so a change that
        // brings the member down to this rank gives no bonus. The handler just sets a flag and
        // leaves the work to Run.
        if (me.Rank() == bonusRank && me.WasPromotedToday()) _bonusIsDue = true;
    }

    Steps Doing(Visit&, const Membership& me) override {
        // Both stay 0 without a matching row. With rows of 1 for rank 3 and 2 for rank 4, a rank 3
        // member with one recruit is told to rise, and a rank 4 member with two is told that the
        // maximum is reached.
        int ofMyRank = 0, ofAnyRank = 0;
        for (const auto& row : S().MaxMembersCountByRank) {
            if (row.Rank == me.Rank()) ofMyRank = row.MaxCount;
            ofAnyRank = std::max(ofAnyRank, row.MaxCount);
        }
        if (std::ssize(Gangs::Squad()) < ofMyRank) return {Decide(&Self::OfferSearch), &Self::Search};
        return {Refuse(ofMyRank < ofAnyRank ? "need_higher_rank_pp/content" : "absolute_max_reached/content")};
    }

    DefaultPopup OfferSearch(Visit& visit) {
        return {.ContentText = visit.Text("try_find_member_pp/content"), .ActionsSettings = YesOrNo(visit)};
    }
    void Search(Visit& visit) {
        Visits::Track(visit.Id());
        CreateNpcGenerationRequest();
    }
    void CreateNpcGenerationRequest() {
        // One open request is enough, so a second call changes nothing while the first is pending.
        if (!_requests.Empty()) return;
        // Candidates not yet offered are cleared away before a new one is asked for. Those already
        // offered are kept, since a visit may still hold them as companion.
        for (ecs::Entity waiting : _candidates)
            if (!waiting.At<GangSquadCandidate>().Offered) waiting.Destroy();
        Home().Post(GenerateGangSquadCandidateRequest{});
    }

    NpcRequestPopup Present(Visit& visit) {
        const auto npc = visit.CompanionNpc();
        const auto& skills = visit.Companion.At<GangSquadCandidate>().Skills;
        // There is no close button, so the popup asks for one of its two buttons, and Answer reads
        // the first as hiring.
        return {.Person = npc,
                .InfoTextSettings = {{.Title = visit.Text("Name"), .Value = npc->FullName()},
                                     {.Title = visit.Text("Age"), .Value = std::to_string(npc->AgeInYears())}},
                .BubbleText = visit.Text("npc_pp/bubble"),
                .InfoBarSettings = {Gangs::Bar(visit.Text("strength"), skills.Strength()),
                                    Gangs::Bar(visit.Text("cunning"), skills.Cunning())},
                .ActionsSettings = {visit.Button("npc_pp/btn/recruit"), visit.Button("npc_pp/btn/decline")},
                .CloseButtonActive = false};
    }

    void Answer(Visit& visit) {
        const auto npc = visit.CompanionNpc();
        // The candidate may have gone or been accepted by the time the answer comes, and then
        // nothing is written or changed.
        if (!npc || !visit.Companion.Has<GangSquadCandidate>()) return;
        const bool hired = visit.Pressed == 0;
        // The record is written before the branch below, because a declined candidate's entity is
        // destroyed there and the text needs the NPC.
        visit.Me().AgeLog.AddRecord(TextEnriching::EnrichText(
            visit.Text(hired ? "age_log/member_accepted" : "age_log/member_declined", {npc->FullName()}), *npc));
        if (hired)
            AcceptCandidate(visit.Companion);
        else
            visit.Companion.Destroy();
        Home().Post(UpdateCurrentScreen{});
    }

    static void AcceptCandidate(ecs::Entity candidate) {
        // The skills are read from the candidate component, so it must not be removed before this
        // line. Afterwards the entity no longer matches the _candidates filter.
        candidate.Put(GangSquadMemberComponent(candidate.At<GangSquadCandidate>().Skills));
        candidate.Remove<GangSquadCandidate>();
    }
};
REGISTER_SYSTEM(GangSquadRecruitMemberActivity);

// Raises the skills of the whole squad for one payment. Pay stands between the offer and GearUp,
// so the skills are touched only after the payment step.
class GangSquadGearUpMembersActivity : public SquadActivity {
    using Self = GangSquadGearUpMembersActivity;

public:
    GangSquadGearUpMembersActivity() : SquadActivity(Type::GangSquadGearUpMembers) {}

private:
    static const GangSquadGearUpMembersSettings& S() { return SettingsProvider::Get<GangSquadGearUpMembersSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "pp_header", .LocksAfter = 1}; }
    Steps Doing(Visit&, const Membership&) override { return {Decide(&Self::Offer), Pay(), Result(&Self::GearUp)}; }

    DefaultPopup Offer(Visit& visit) {
        // The price grows with the squad: at the default of 1500, four members cost 6000.
        const auto price = static_cast<float>(S().GearUpMemberPrice * std::ssize(Gangs::Squad()));
        return {.ContentText = visit.Text("activity_accepting_pp/content"),
                .ActionsSettings = YesOrNo(visit),
                .InfoPriceSettings = {visit.PriceLine("activity_accepting_pp/price_of_equipment", price)}};
    }

    DefaultPopup GearUp(Visit& visit) {
        visit.Diary("age_log");
        for (ecs::Entity member : Gangs::Squad()) {
            auto& skills = member.At<GangSquadMemberComponent>();
            // The settings are in hundredths and the skills are shares of one, so a draw of 5 adds
            // 0.05. Strength and cunning are drawn separately for each member.
            skills.SetStrength(skills.Strength() + S().StrengthChange.GetRandom() * 0.01f);
            skills.SetCunning(skills.Cunning() + S().CunningChange.GetRandom() * 0.01f);
        }
        Visits::Track(visit.Id());
        Home().Post(UpdateCurrentScreen{});
        return {.ContentText = visit.Text("result_pp/text")};
    }
};
REGISTER_SYSTEM(GangSquadGearUpMembersActivity);

/// Who is sent away stays in the gang.
class GangSquadKickOutMemberActivity : public SquadActivity {
    using Self = GangSquadKickOutMemberActivity;

public:
    GangSquadKickOutMemberActivity() : SquadActivity(Type::GangSquadKickOutMember) {}

private:
    ActivityAbout About(Type) const override {
        return {.Words = {"crime/gangs/KickOutMember"}, .Header = "pp_header", .LocksAfter = 1};
    }
    Steps Doing(Visit&, const Membership&) override { return {Decide(&Self::AskWhom), &Self::KickOut}; }

    DefaultPopup AskWhom(Visit& visit) {
        // The member picked in the dropdown is the companion that KickOut works on.
        return {.ContentText = visit.Text("activity_accepting_pp/content"),
                .ActionsSettings = {visit.ChoiceButton("activity_accepting_pp/accept"), visit.CancelButton()},
                .DropdownSettings = {SquadDropdown(visit.Text("activity_accepting_pp/npc_dropdown"))}};
    }

    void KickOut(Visit& visit) {
        const auto npc = visit.CompanionNpc();
        // Without an NPC there is no name for the diary, so the visit ends before anything is
        // removed or counted.
        if (!npc) return;
        // GangMemberComponent is left in place, unlike after a failed job, where the survivor
        // loses both.
        visit.Companion.Remove<GangSquadMemberComponent>();
        visit.Diary("age_log", {npc->FullName()});
        Visits::Track(visit.Id());
        Home().Post(UpdateCurrentScreen{});
        visit.Show(DefaultPopup{.ContentText = visit.Text("result_pp/content", {npc->FullName()})});
    }
};
REGISTER_SYSTEM(GangSquadKickOutMemberActivity);

} // namespace
