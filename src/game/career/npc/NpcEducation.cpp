/*
 * Decides what a person of the town sets out to do in a year: begin an education, look for work
 * with one of their diplomas, or go on as before. NpcPlan::Of looks at age, present occupation and
 * last completed education. The schools up to high school follow a fixed ladder; after that
 * AfterDiploma leaves the choice to chances and to weighted draws, which GetNextDirection makes
 * from the allocations in the settings. Check reports allocations that have gaps or name a group
 * that is not allowed for them.
 */
#include "game/career/npc/NpcEducation.h"

#include "engine/Log.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/Coverage.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/Person.h"

REGISTER_SETTINGS(NpcEducationChangingSettings);
REGISTER_CONTENT_CHECK(NpcEducationChangingSettings);

std::optional<EducationGroup> NpcEducationChangingSettings::EducationAllocation::GetNextDirection() const {
    // One draw serves all the ranges, and the first that contains it wins. With Job from 0 to 0.3
    // and University from 0.3 to 1, a draw of 0.5 gives University. Where ranges overlap, the
    // earlier entry takes the draw.
    float draw = Roll();
    for (const EducationTypeChance& direction : _directions)
        if (direction._chanceToSelect.Contains(draw)) return direction._educationType;
    engine::LogWarning("An allocation of educations has nothing for " + std::to_string(draw));
    return {};
}

void NpcEducationChangingSettings::Check(ContentFaults& faults) const {
    // For the choices made in this namespace, the allowed groups must match what the reading
    // function can turn into a plan. A group beyond them ends in Misallocated, and the person gets
    // no plan.
    auto check = [&](const char* field, const EducationAllocation& allocation, std::vector<EducationGroup> allowed) {
        faults.Require(Covers(allocation._directions, &EducationTypeChance::_chanceToSelect, {0, 1}), field,
                       "does not cover 0 to 1");
        for (const EducationTypeChance& direction : allocation._directions)
            faults.Require(std::ranges::count(allowed, direction._educationType) > 0, field,
                           reflect::NameOf(direction._educationType) + " is not allowed");
    };
    using enum EducationGroup;
    // Job belongs here because AfterHighSchool turns it into work with the high school diploma.
    // The job allocations below are read by WorkBy, which wants to know the diploma and has no
    // branch for Job.
    check("_afterSchoolEducationAllocation", _afterSchoolEducationAllocation, {Job, CommunityCollege, University});
    check("_afterCollegeJobAllocation", _afterCollegeJobAllocation, {School, CommunityCollege});
    check("_afterUniversityJobAllocation", _afterUniversityJobAllocation, {School, CommunityCollege, University});
    const std::vector diplomas{School, CommunityCollege, University, AdditionalEducation};
    check("_afterFirstAdditionalEducationJobAllocation", _afterFirstAdditionalEducationJobAllocation, diplomas);
    check("_afterSecondAdditionalEducationJobAllocation", _afterSecondAdditionalEducationJobAllocation, diplomas);
    // After a refused bill every group passes, so for these two only the coverage can fail.
    const auto any = reflect::ValuesOf<EducationGroup>();
    check("_afterRejectPayUniversityAllocation", _afterRejectPayUniversityAllocation, {any.begin(), any.end()});
    check("_afterRejectPayAdditionalEducationAllocation", _afterRejectPayAdditionalEducationAllocation,
          {any.begin(), any.end()});
}

namespace {

using MaybePlan = std::optional<NpcPlan>;
using Schooling = NpcEducationChangingSettings;

NpcPlan ToStudy(EducationType type) { return {NpcPlan::Kind::Study, type}; }
NpcPlan ToWorkWith(EducationType type) { return {NpcPlan::Kind::Work, type}; }

// Gives no plan in either case. An empty group is not logged again, since GetNextDirection has
// already warned of it.
MaybePlan Misallocated(std::optional<EducationGroup> group) {
    if (group) engine::LogWarning("An allocation of educations must not lead to " + reflect::NameOf(*group));
    return {};
}

/// Those that somebody has finished, or those still left.
std::vector<EducationType> AdditionalEducations(const Person& npc, bool finished) {
    auto types = Schooling::Get()._additionalEducationTypes;
    // With types A and B of which only A is completed, true leaves A and false leaves B.
    std::erase_if(types, [&](EducationType type) { return bool(npc.FindCompletedEducationByType(type)) != finished; });
    return types;
}

MaybePlan WorkBy(const Person& npc, const Schooling::EducationAllocation& allocation) {
    auto group = allocation.GetNextDirection();
    if (group == EducationGroup::School) return ToWorkWith(EducationType::HighSchool);
    if (group == EducationGroup::CommunityCollege) return ToWorkWith(EducationType::CommunityCollege);
    if (group == EducationGroup::University) return ToWorkWith(EducationType::University);
    // An empty group equals none of the values above and comes down to here. A draw of additional
    // education is of use only to somebody who has completed one.
    auto finished = AdditionalEducations(npc, true);
    if (group != EducationGroup::AdditionalEducation || finished.empty()) return Misallocated(group);
    return ToWorkWith(Extensions::GetRandomElement(finished));
}

MaybePlan AfterHighSchool() {
    // A college or university drawn here is one to attend, whereas in WorkBy it is a diploma
    // already held.
    auto group = Schooling::Get()._afterSchoolEducationAllocation.GetNextDirection();
    if (group == EducationGroup::Job) return ToWorkWith(EducationType::HighSchool);
    if (group == EducationGroup::CommunityCollege) return ToStudy(EducationType::CommunityCollege);
    if (group == EducationGroup::University) return ToStudy(EducationType::University);
    return Misallocated(group);
}

/// One of these by this chance, else work.
MaybePlan StudyOrWork(const Person& npc, const std::vector<EducationType>& types, float chance,
                      const Schooling::EducationAllocation& jobs) {
    // With nothing left to study the chance is not even rolled.
    if (types.empty()) return WorkBy(npc, jobs);
    EducationType type = types.size() == 1 ? types.front() : Extensions::GetRandomElement(types);
    // With a chance of 0.3 a roll of 0.2 leads to study and a roll of 0.3 to work.
    return chance > Roll() ? ToStudy(type) : WorkBy(npc, jobs);
}

MaybePlan AfterDiploma(const Person& npc, EducationType last) {
    const auto& settings = Schooling::Get();
    if (last == EducationType::HighSchool) return AfterHighSchool();
    if (last == EducationType::CommunityCollege)
        return StudyOrWork(npc, {EducationType::University}, settings._chanceToGoUniversityAfterCollege,
                           settings._afterCollegeJobAllocation);
    if (last == EducationType::University)
        return StudyOrWork(npc, settings._additionalEducationTypes, settings._chanceToFirstAdditionalEducation,
                           settings._afterUniversityJobAllocation);
    if (!std::ranges::count(settings._additionalEducationTypes, last)) return {};
    // The last education is itself on the list, so a count of 1 means that it was the first. With
    // two types, both completed, none is left to study, and work is drawn from the second
    // allocation.
    return StudyOrWork(npc, AdditionalEducations(npc, false), settings._chanceToSecondAdditionalEducation,
                       AdditionalEducations(npc, true).size() == 1
                           ? settings._afterFirstAdditionalEducationJobAllocation
                           : settings._afterSecondAdditionalEducationJobAllocation);
}

} // namespace

std::optional<NpcPlan> NpcPlan::Of(const Person& npc) {
    using enum EducationType;
    const auto& settings = Schooling::Get();
    int age = npc.AgeInYears();
    if (age < SettingsProvider::Get<EducationSettings>()._primarySchoolAge) return {};
    auto last = npc.FindLastCompletedEducation();
    // Among the occupied, only workers whose last education is high school may change course; all
    // others go on as before.
    if (npc.CurrentOccupation) {
        bool works = dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get());
        if (!works || !last || last->Type != HighSchool) return {};
        // The kind of school is drawn evenly first, then the yearly chance decides whether the
        // person leaves work for it.
        EducationType type = Roll() < 0.5f ? CommunityCollege : University;
        return settings._chanceToContinueEducationInsteadOfWork > Roll() ? ToStudy(type) : MaybePlan();
    }
    // From here on the person has no occupation. The three schools follow one another without any
    // chance.
    if (!last) return ToStudy(PrimarySchool);
    if (last->Type == PrimarySchool) return ToStudy(MiddleSchool);
    if (last->Type == MiddleSchool) return ToStudy(HighSchool);
    // With an adult age of 18, somebody of 17 who has finished high school gets no plan yet.
    if (age < settings._adultAge) return {};
    // Rest is drawn anew every year up to and including _maxChillAge, and one completed job rules
    // it out.
    if (!npc.FindLastCompletedJob() && age <= settings._maxChillAge && Roll() < settings._chillOutChance) return {};
    return AfterDiploma(npc, last->Type);
}
