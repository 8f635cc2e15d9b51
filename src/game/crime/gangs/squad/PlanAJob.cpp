/*
 * Sends one squad member on a chosen crime and settles the result. Doing sets the order: the
 * yearly limit, the planning popup with its two dropdowns, then Execute. UpdateInfoTexts and
 * Execute both use SuccessChance, so the percentage on screen and the roll follow one formula.
 * Succeed and Fail first change the character, gang or companion and then build bars from the new
 * values.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/crime/gangs/squad/SquadActivity.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopupView.h"

using namespace Components;

struct GangPlanAJobSettings : Settings::Base {
    NESTED_ENUM(PlanAJobCrimeType, Theft, Kidnapping, ContractMurder, Burglary, Racket, Assault)
    struct SuccessChanceModifiers {
        FIELDS(SuccessChanceModifiers, CrimeType, Strength, Cunning, Difficulty)
        PlanAJobCrimeType CrimeType = PlanAJobCrimeType::Theft;
        float Strength = 0, Cunning = 0;
        // A harder job thus leaves less of the member's skill in the chance but pays more.
        float Difficulty = 1; ///< divides the skills and multiplies the loot
    };
    struct FailResultChanges {
        FIELDS(FailResultChanges, SquadMemberDeathChance, StressChange, StandingChange, SquadMemberDeathStandingChange,
               PoliceConnectionsChange)
        float SquadMemberDeathChance = 0;
        // Fail adds these values as they stand, so a loss has to be entered as a negative range.
        FloatRange StressChange, StandingChange, SquadMemberDeathStandingChange, PoliceConnectionsChange;
    };
    struct SuccessResultChanges {
        FIELDS(SuccessResultChanges, HappinessChange, MoneyChange, StandingChange, GangAuthorityChange,
               GangNotorietyChange)
        FloatRange HappinessChange, MoneyChange, StandingChange, GangAuthorityChange, GangNotorietyChange;
    };
    FIELDS(GangPlanAJobSettings, Text, MaxVisitsPerYear, BaseSuccessChance, Modifiers, FailResult, SuccessResult)
    LocalizedText Text{"crime/gangs/PlanAJob"};
    std::int32_t MaxVisitsPerYear = 2;
    float BaseSuccessChance = 0.25f;
    std::vector<SuccessChanceModifiers> Modifiers; ///< in the order of the list
    FailResultChanges FailResult;
    SuccessResultChanges SuccessResult;

    // Distinct crimes and a row count equal to the number of enum values together mean that each
    // crime has exactly one row. Neither test proves that alone.
    void Check(ContentFaults& faults) const {
        faults.RequireDistinct("Modifiers", Modifiers, &SuccessChanceModifiers::CrimeType);
        faults.Require(Modifiers.size() == reflect::ValuesOf<PlanAJobCrimeType>().size(), "Modifiers",
                       "every crime needs its row");
        // SuccessChance divides by the difficulty, so zero would break it and a negative value
        // would turn skill into a handicap.
        for (const auto& row : Modifiers)
            faults.Require(row.Difficulty > 0, "Modifiers", "a difficulty is not above 0");
    }
};
REGISTER_SETTINGS(GangPlanAJobSettings);
REGISTER_CONTENT_CHECK(GangPlanAJobSettings);

namespace {

/// One of the squad is sent; who fails does not come back to it.
class GangPlanAJobActivity : public SquadActivity {
    using Job = GangPlanAJobSettings::SuccessChanceModifiers;

public:
    GangPlanAJobActivity() : SquadActivity(Type::GangPlanAJobActivity) {}

private:
    static const GangPlanAJobSettings& S() { return SettingsProvider::Get<GangPlanAJobSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "pp_header"}; }

    Steps Doing(Visit&, const Membership&) override {
        // The limit stands first, so that the planning popup is not reached once the year's visits
        // are used up.
        return {Limit(S().MaxVisitsPerYear, {.TooMuch = "too_much_visits_pp/content"}),
                Decide(&GangPlanAJobActivity::Plan), &GangPlanAJobActivity::Execute};
    }

    static float SuccessChance(const Job& job, const GangSquadMemberComponent& member) {
        // Weights of 0.5 and 0.3 with a strength of 0.6 and a cunning of 0.4 give 0.42. Divided by
        // a difficulty of 2 and added to the base of 0.25, the chance is 0.46. The result is not
        // clamped and may pass 1.
        return S().BaseSuccessChance +
               (job.Strength * member.Strength() + job.Cunning * member.Cunning()) / job.Difficulty;
    }
    static std::string NameOf(const Job& job) {
        return LocalizationProvider::GetRandom(S().Text, "crime_type/" + reflect::NameOf(job.CrimeType));
    }

    /// The two lines follow the two choices.
    static void UpdateInfoTexts(DefaultPopupView& popup) {
        // The positions follow DropdownSettings in Plan: the crime first, the squad member second.
        // Swapping them there would make CurrentValue ask for the wrong type here.
        const DropdownWithTitle &jobs = *popup.DropDowns[0], &squad = *popup.DropDowns[1];
        // Null while nobody is chosen, or when the chosen entity no longer has its squad
        // component. The skills are then shown as unknown.
        const auto* member =
            squad.HasChoice() ? squad.CurrentValue<Company>().Entity.TryGet<GangSquadMemberComponent>() : nullptr;
        // Cuts the fraction off instead of rounding, so 0.469 is shown as 46.
        auto percent = [](float share) { return std::to_string(static_cast<int>(share * 100)); };
        const std::string unknown = "??";
        popup.InfoTexts()[0]->ChangeValue(
            CommonText("strength") + " (" + (member ? percent(member->Strength()) : unknown) + ")\n" +
            CommonText("cunning") + " (" + (member ? percent(member->Cunning()) : unknown) + ")");
        // The chance needs both choices, while the skills above need just the member.
        popup.InfoTexts()[1]->ChangeValue(
            (member && jobs.HasChoice() ? percent(SuccessChance(jobs.CurrentValue<Job>(), *member)) : unknown) +
            CommonText("percent_mark"));
    }

    DefaultPopup Plan(Visit& visit) {
        DefaultPopup popup{
            .ContentText = visit.Text("planning_pp/content"),
            .ActionsSettings = {visit.ChoiceButton("execute"), visit.CancelButton()},
            .InfoTextSettings = {{.Title = visit.Text("skills")}, {.Title = visit.Text("chance")}},
            .DropdownSettings = {DropdownOf(visit.Text("planning_pp/dropdown/crime"), S().Modifiers, &NameOf),
                                 SquadDropdown(visit.Text("planning_pp/dropdown/squad_member"))},
            .SetupComplete = &UpdateInfoTexts};
        // The same function fills the lines at setup and after a change in either dropdown, so the
        // two texts cannot lag behind the selection.
        for (const auto& dropdown : popup.DropdownSettings) dropdown->OnValueChanged = &UpdateInfoTexts;
        return popup;
    }

    static std::string Says(Visit& visit, std::string_view key) {
        // Dereferenced without a test, so Says may be called only while the companion has an NPC.
        const Npc& sent = *visit.CompanionNpc();
        return TextEnriching::EnrichText(visit.Text(key, {sent.FullName(), NameOf(visit.Chosen<Job>())}), sent);
    }

    void Execute(Visit& visit) {
        // The planning popup lies between the choice and this step, so the member is looked up
        // again. If the squad component is gone, the visit ends without being counted.
        const auto* member = visit.Companion.TryGet<GangSquadMemberComponent>();
        if (!member) return;
        // Counted before the roll, so a failed job uses up one of the year's visits too.
        Visits::Track(visit.Id());
        visit.Show(Roll() < SuccessChance(visit.Chosen<Job>(), *member) ? Succeed(visit) : Fail(visit));
    }

    static DefaultPopup Succeed(Visit& visit) {
        using enum GangValue;
        const auto& changes = S().SuccessResult;
        const Membership me(visit.MyEntity());
        // Rounded down once and kept, so the sum paid out and the sum shown are the same. A draw
        // of 1000.5 at difficulty 1.5 gives 1500.
        const float loot = std::floor(changes.MoneyChange.GetRandom() * visit.Chosen<Job>().Difficulty);
        visit.Me().AgeLog.AddRecord(Says(visit, "age_log/success"));
        visit.My(ParameterType::Happiness).Inc(changes.HappinessChange.GetRandom());
        Gangs::PayOut(visit.MyEntity(), loot);
        me.Add(Standing, changes.StandingChange.GetRandom());
        // One roll picks which gang value moves, so a single job raises or lowers authority or
        // notoriety but not both. The popup still shows both bars.
        if (Roll() < 0.5f)
            me.Add(GangAuthority, changes.GangAuthorityChange.GetRandom());
        else
            me.Add(GangNotoriety, changes.GangNotorietyChange.GetRandom());
        return {.ContentText = Says(visit, "success_pp/content"),
                .InfoPriceSettings = {Gangs::IncomeLine(loot)},
                .InfoBarSettings = Bars(visit, {GangAuthority, GangNotoriety, Standing})};
    }

    static DefaultPopup Fail(Visit& visit) {
        using enum GangValue;
        const auto& changes = S().FailResult;
        const Membership me(visit.MyEntity());
        // Rolled once and reused, so that the diary, the fate of the member, the bars and the text
        // agree.
        const bool dead = Roll() < changes.SquadMemberDeathChance;
        visit.My(ParameterType::Stress).Inc(changes.StressChange.GetRandom());
        me.Add(Standing, changes.StandingChange.GetRandom());
        visit.Me().AgeLog.AddRecord(Says(visit, dead ? "age_log/squad_member_dead" : "age_log/fail"));
        if (dead) {
            // Death is expressed through health alone, and the squad and gang components are not
            // removed here. The extra change of standing comes on top of the one already added
            // above.
            visit.CompanionNpc()->Parameters->Get(ParameterType::Health)->Set(0);
            me.Add(Standing, changes.SquadMemberDeathStandingChange.GetRandom());
        } else {
            visit.Companion.Remove<GangSquadMemberComponent>();
            // A survivor loses the gang membership as well as the place in the squad. Says still
            // works afterwards, because it reads the NPC and not these components.
            visit.Companion.Remove<GangMemberComponent>();
            me.Add(PoliceConnections, changes.PoliceConnectionsChange.GetRandom());
        }
        visit.World.Post(UpdateCurrentScreen{});
        // Police connections change just when the member survives, so their bar is left out after
        // a death.
        auto bars = dead ? Bars(visit, {Standing}) : Bars(visit, {Standing, PoliceConnections});
        bars.push_back(StressBar(visit));
        return {.ContentText = Says(visit, dead ? "fail_pp/content/squad_member_dead" : "fail_pp/content"),
                .InfoBarSettings = std::move(bars)};
    }
};
REGISTER_SYSTEM(GangPlanAJobActivity);

} // namespace
