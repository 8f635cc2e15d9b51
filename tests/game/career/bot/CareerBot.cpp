/*
 * Gathers figures on how careers turn out in lives played by the bot, and defines two ways of
 * playing that lead to such careers. The watch names the possible goals at the start, looks for
 * broken rules after a press, and tallies me and the townspeople by the year. Both habits wrap the
 * yearly routine they are given, add visits of their own around it, and steer those visits with
 * the scoring functions for answers and rows.
 */
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

// Null without an occupation and also with one of another kind, such as a school place, so callers
// test for a full-time job in one step.
const SimpleWorkService* JobOf(const Person& person) {
    return dynamic_cast<const SimpleWorkService*>(person.CurrentOccupation.get());
}

/// What came of school and work, for the character and for the town.
class CareerWatch : public bot::Watch {
    std::set<std::string> _schoolLeavers; // already counted

    void OnStart() override {
        // The strings told here are the ones OnYear reports as reached, so the two places must
        // change together.
        for (VipCareerType career : reflect::ValuesOf<VipCareerType>())
            if (career != VipCareerType::None) Notes().Know("famous", reflect::NameOf(career));
        for (const auto& position : SettingsProvider::Get<PartTimePositionSettings>().Configurations)
            Notes().Know("part_time", position->ID);
    }

    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters& parameters) override {
        if (event != "UseBossActivities") return;
        const auto& result = parameters.at("Result");
        // One event feeds both shares, so a result that is neither of the two counts as a no in
        // each.
        Notes().Share("boss_grants", result == "Success");
        Notes().Share("boss_dismisses", result == "Fired");
    }

    void AfterPress() override {
        if (JobOf(Me()) && !IsAdult(Me())) Fail("a minor works full time");
        if (Me().CurrentPartTimeOccupations && Me().AgeInYears() < 14) Fail("a child has a part-time job");
    }

    void OnYear() override {
        if (const auto* job = JobOf(Me()); job && job->PositionConfiguration->IsVipCareer()) {
            Notes().Reach("famous", reflect::NameOf(job->PositionConfiguration->VipCareerType));
            if (!job->PositionConfiguration->PromotionPosition())
                Notes().Reach("top_rank", job->PositionConfiguration->Id);
        }
        if (const auto* job = PartTimeServices::Of(Me()))
            Notes().Reach("part_time", job->PartTimePositionConfiguration->ID);
        // Asking at exactly 19 keeps later birthdays from adding the same person again.
        if (Me().AgeInYears() == 19)
            Notes().Share("high_school_at_19", Me().FindCompletedEducationByType(EducationType::HighSchool) != nullptr);
        for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities())
            if (entity.Has<SimulatableNpcComponent>()) Look(*entity.At<NpcComponent>().Npc);
    }

    void Look(const Npc& npc) {
        // Either factor at zero is enough: 40 hours at a salary of 0 give 0 and fail.
        if (JobOf(npc) && JobOf(npc)->HoursPerWeek() * JobOf(npc)->Salary <= 0) Fail("somebody works for nothing");
        int age = npc.AgeInYears();
        if (age >= 25 && age <= 60) Notes().Share("npc_work_or_study", npc.CurrentOccupation != nullptr);
        // Only those whose last school year was seen; other pasts are invented.
        auto* place = dynamic_cast<const EducationService*>(npc.CurrentOccupation.get());
        if (place && place->Type == EducationType::HighSchool) _schoolLeavers.insert(npc.Id);
        // Erasing yields 1 only for an id stored during high school, so a pupil is counted once,
        // at 20. The age test has to come first, or the id would be dropped while the pupil is
        // younger.
        if (age == 20 && _schoolLeavers.erase(npc.Id))
            Notes().Share("npc_study_after_school",
                          npc.IsHigherEducationStudent() ||
                              npc.FindCompletedEducationByType(EducationType::CommunityCollege));
    }
};
REGISTER_WATCH(CareerWatch);

float SaysYes(const bot::Answer& answer) {
    bool backsOut = answer.Place < 0 || answer.Says({}, "back") || answer.Says({}, "cancel") ||
                    answer.Says({"social/work/Bully"}, "leave_it");
    // Backing out weighs a hundredth of any other answer, but not zero.
    return backsOut ? 0.01f : 1.f;
}

float TowardsTheBoss(const NavigationPoint& row) {
    // Rows without a person score 1 as well, so those that merely lead further are not ruled out.
    auto npc = NavigationUtils::NpcOf(row);
    return !npc || npc->IsBoss() || npc->IsTeacher();
}

float TowardsPeers(const NavigationPoint& row) {
    auto npc = NavigationUtils::NpcOf(row);
    return !npc || !(npc->IsBoss() || npc->IsTeacher() || npc->IsProfessor() || npc->IsFamilyMember());
}

/// Once, after school.
void MaybeStudy(bot::Player& player, double share) {
    // The age is tested first, so no chance is drawn in other years.
    if (player.Me().AgeInYears() != 18 || !player.Sometimes(share)) return;
    for (int attempt = 0; attempt < 4 && !player.Me().IsHigherEducationStudent(); ++attempt)
        player.Visit(bot::Entry::University, {}, SaysYes);
}

} // namespace

HABIT("career", "studies, works harder, flatters, applies and asks") {
    using enum NavigationElementType;
    habit.Visits[OccupationLibrary] = 1;
    habit.Visits[Meditation] = 2;
    habit.Visits[Guitar] = habit.Visits[FreelancePosition] = 0.5f;
    habit.Visits[QuitPartTimeJob] = 0.5f;
    habit.Likes[FullTimeJobs] = habit.Likes[VipVacanciesCategory] = habit.Likes[ContinueEducation] = 0.05f;
    // The capture copies the old routine before the assignment replaces it; calling habit.EachYear
    // from inside would call itself without end.
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        MaybeStudy(player, 0.4);
        if (int age = player.Me().AgeInYears(); age >= 14 && age < 25 && player.Sometimes(0.5))
            player.Visit(PartTimeVacancy, {}, SaysYes);
        if (!player.Me().CurrentOccupation && IsAdult(player.Me()))
            player.Visit(player.Sometimes(0.5) ? VipVacancy : JobRecruiter, {}, SaysYes);
        plain(player);
        // A reference to the live value, so the loop sees what each effort adds. If one added 6, a
        // start at 50 would give 56, then 62, and the third effort would be dropped for a skipped
        // day.
        const Parameter& stress = *player.Me().Parameters->Get(ParameterType::Stress);
        for (int effort = 0; effort < 3 && stress.Value() < 60; ++effort) player.Visit(OccupationWorkHarder);
        if (stress.Value() >= 60) player.Visit(OccupationSkip);
        if (!JobOf(player.Me())) return;
        // The list is built before the first visit, so the last wish is drawn up front. Flattery
        // goes first because asking depends on the boss's liking.
        for (bot::Entry step : {SuckUp, SuckUp, player.Sometimes(0.5) ? AskRise : AskPromotion})
            player.Visit(step, TowardsTheBoss, SaysYes);
    };
}

HABIT("pest", "bullies, plays pranks and spreads rumours") {
    using enum NavigationElementType;
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        MaybeStudy(player, 0.7);
        plain(player);
        // School counts here too, unlike in JobOf, since classmates are peers as well.
        if (!player.Me().CurrentOccupation) return;
        for (bot::Entry mischief : {Bully, Prank, SpreadRumors}) player.Visit(mischief, TowardsPeers, SaysYes);
    };
}
