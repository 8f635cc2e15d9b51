/*
 * Once a year NPCs of at least the configured age roll for a job, a better fitting one or a better
 * paid one, and a hit is passed to Occupations::Change. The switch itself is also made here, for
 * every NPC that carries a ChangeOccupationRequest: the open history period is closed, the new one
 * begins and OccupationChanged is put on the entity. Switches are handled on every run and before
 * the search, which waits for NextWorldDateIteration. A job whose employer is not yet among the
 * organizations stays requested until a later run finds it.
 */
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/OccupationSwitch.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/school/Fees.h"
#include "game/core/text/StringUtils.h"
#include "game/model/TextEnriching.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/communication/Speech.h"
#include "game/ui/facade/Model.h"

using namespace Components;

HOLDS_UP_THE_YEAR(ChangeOccupationRequest);

struct NpcOccupationChangingSettings : Settings::Base {
    FIELDS(NpcOccupationChangingSettings, _adultAge, _joblessChanceToApplyForJob,
           _chanceToApplyForSuitableByEducationJob, _chanceToFindMoreProfitableJob, _joblessChanceToApplyForJobBonus,
           _chanceToApplyForSuitableByEducationJobBonus, _chanceToFindMoreProfitableJobBonus, _newJobProfitPercentRange,
           _text)
    std::int32_t _adultAge = 18; ///< who is younger does not look for work
    // Base chances, each raised by its own bonus in Succeeds.
    float _joblessChanceToApplyForJob = 0.5f;
    float _chanceToApplyForSuitableByEducationJob = 0.3f;
    float _chanceToFindMoreProfitableJob = 0.05f;
    // For each year beyond the first.
    float _joblessChanceToApplyForJobBonus = 0.05f;
    float _chanceToApplyForSuitableByEducationJobBonus = 0.05f;
    float _chanceToFindMoreProfitableJobBonus = 0.02f;
    // Despite the name these are fractions: 0.01 to 0.3 is added to 1, so the new pay is 1.01 to
    // 1.3 times the old position's base salary.
    FloatRange _newJobProfitPercentRange{0.01f, 0.3f}; ///< over the old position's pay
    LocalizedText _text{"career/NpcOccupationChanging"};

    // The text is chosen for the listener `me` and filled in first; enriching comes last, so it
    // works on the finished sentence with the NPC as its subject.
    std::string GetAgeLog(const Person& me, const Npc& npc, const PositionConfiguration& newPosition,
                          const std::string& status) const {
        std::string text =
            StringUtils::Format(ToldTo(me, _text, "agelog"), {npc.FirstName, newPosition.Name(&npc), status});
        return TextEnriching::EnrichText(text, {nullptr, &npc});
    }
};
REGISTER_SETTINGS(NpcOccupationChangingSettings);

namespace {

/// Lets NPCs look for work or for better work once a year, and carries out every change of an NPC's main occupation.
class NpcOccupationChangingSystem : public ecs::System {
    // Who still has a change waiting is left out, so a job that waits for its employer is not
    // replaced by another one found meanwhile.
    ecs::Filter<ecs::Inc<NpcComponent, SimulatableNpcComponent>, ecs::Exc<IsDeathEvent, ChangeOccupationRequest>> _npcs{
        this};
    // Wider than the search: neither SimulatableNpcComponent nor being alive is asked for here.
    ecs::Filter<ecs::Inc<NpcComponent, ChangeOccupationRequest>> _changes{this};
    ecs::Filter<ecs::Inc<NpcComponent, IsDeathEvent>> _dying{this};
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<IsDeathEvent>> _characters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

    static const NpcOccupationChangingSettings& Settings() {
        return SettingsProvider::Get<NpcOccupationChangingSettings>();
    }

public:
    void Run() override {
        for (ecs::Entity entity : _changes) Change(entity);
        for (ecs::Entity entity : _dying) Fees::End(Home(), entity.At<NpcComponent>().Npc->CurrentOccupation.get());
        // What stands above runs on every update, what follows only when a year passes.
        if (_years.Empty()) return;
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.AgeInYears() >= Settings()._adultAge)
                LookForWork(entity, npc);
    }

private:
    void Change(ecs::Entity entity) {
        // The pointer and the request are copied, so adding and removing components further down
        // does not affect them.
        auto npc = entity.At<NpcComponent>().Npc;
        auto request = entity.At<ChangeOccupationRequest>();
        WorldDate today = WorldDateModule::CurrentDate();
        // Only jobs need their organization in the world. Studies, and an empty Service, which
        // means leaving without a successor, go straight on.
        if (dynamic_cast<const SimpleWorkService*>(request.Service.get()) &&
            !FindOrganization(_organizations, request.Service->Organization->Id)) {
            // The employer comes into the world first; this is tried again then.
            Home().Post(CreateOrganizationRequest{entity.At<NpcComponent>().WorldId, request.Service});
            // The request stays on the entity, and that is what brings this method back to it on
            // the next run.
            return;
        }
        auto& history = npc->OccupationHistory;
        // An EndDate of MinValue marks a period that is still running. It has to be closed before
        // the new one is added, or Last might be the new period; one that already has an end keeps
        // it.
        if (!history.Empty() && history.Last().second.EndDate == WorldDate::MinValue)
            history.Last().second.EndDate = today;
        if (request.Service) history[request.Service] = {request.StartDate.value_or(today), WorldDate::MinValue};
        // SwitchOccupation is called while the event is being built, so the switch happens on this
        // line. The id is empty when nothing follows the old occupation.
        entity.Put(OccupationChanged{npc, request.Service ? request.Service->Id : std::string(),
                                     SwitchOccupation(Home(), *npc, request.Service)});
        entity.Remove<ChangeOccupationRequest>();
    }

    // The first year earns no bonus and neither does year 0. With the jobless defaults, 4 years
    // give 0.5 + 0.05 * 3 = 0.65, and from 11 years on the sum reaches 1.
    static bool Succeeds(float chance, float bonus, int years) {
        return engine::Single<engine::Random>().Real() < bonus * static_cast<float>(std::max(years - 1, 0)) + chance;
    }

    void LookForWork(ecs::Entity entity, const Npc& npc) {
        const auto& settings = Settings();
        if (!npc.CurrentOccupation) {
            auto last = npc.FindLastCompletedOccupationPeriod();
            // Without a completed period 0 is subtracted, so the whole year count of the date is
            // taken as idle time and the bonus outgrows any doubt.
            int idle = WorldDateModule::CurrentDate().TotalYears() - (last ? last->EndDate.TotalYears() : 0);
            if (Succeeds(settings._joblessChanceToApplyForJob, settings._joblessChanceToApplyForJobBonus, idle))
                ApplyFor(entity, npc, SuitableJob(npc));
            return;
        }
        auto* job = dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get());
        // Who has an occupation other than a job, such as a place at a school, does not look for
        // work.
        if (!job) return;
        const PositionConfiguration& position = *job->PositionConfiguration;
        int years = npc.GetWorkYearsOnPosition(position);
        auto education = npc.FindLastCompletedEducation();
        // A position that does not ask for the NPC's last education counts as a poor fit, and so
        // does any position when there is no education. After 5 years the defaults give 0.3 + 0.05
        // * 4 = 0.5 here, against 0.05 + 0.02 * 4 = 0.13 for the search for better pay.
        if (!education || !position.HasEducationRequirement(education->Type)) {
            if (Succeeds(settings._chanceToApplyForSuitableByEducationJob,
                         settings._chanceToApplyForSuitableByEducationJobBonus, years))
                ApplyFor(entity, npc, SuitableJob(npc));
        } else if (Succeeds(settings._chanceToFindMoreProfitableJob, settings._chanceToFindMoreProfitableJobBonus,
                            years)) {
            ApplyFor(entity, npc, MoreProfitableJob(npc, position));
        }
    }

    static JobPositionFactory::Job SuitableJob(const Npc& npc) {
        return JobPositionFactory::TryCreate(npc, npc.BirthLocation, JobGenerationMode::MostSuitableByEducation);
    }

    static JobPositionFactory::Job MoreProfitableJob(const Npc& npc, const PositionConfiguration& old) {
        auto job = SuitableJob(npc);
        // The generated salary is overwritten. The rise is reckoned from the base pay of the old
        // position, not from what the NPC earns by now: a base of 2000 and a draw of 0.1 make
        // 2200.
        if (job)
            job->Salary = old.BaseMonthSalary() * (1 + Settings()._newJobProfitPercentRange.GetRandom());
        else if (old.IsDefaultMatch(npc)) // growing too old for every job is no fault
            engine::LogError("JobPosition for npc " + npc.Id + ":" + npc.FullNameAndRelationship() +
                             " is not generated");
        return job;
    }

    void ApplyFor(ecs::Entity entity, const Npc& npc, const JobPositionFactory::Job& job) {
        // An empty job, which both searches may return, and a refused change end here without
        // news.
        if (!job || !Occupations::Change(entity, job)) return;
        std::string status = npc.PersonalRelationshipStatus();
        // CurrentOccupation is read as the old job, after Occupations::Change was called. This
        // holds only as long as that call leaves the actual switch to a later step.
        const auto* old = dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get());
        const bool sameWork = old && old->PositionConfiguration->Name(&npc) == job->PositionConfiguration->Name(&npc);
        if (status.empty() || sameWork) return; // who only changed the employer has no news
        for (ecs::Entity character : _characters) {
            Character& me = *character.At<CharacterComponent>().Character;
            me.AgeLog.AddRecord(Settings().GetAgeLog(me, npc, *job->PositionConfiguration, status));
        }
    }
};
REGISTER_SYSTEM(NpcOccupationChangingSystem);

} // namespace
