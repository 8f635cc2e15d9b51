/*
 * Decides who loses a job and what follows from it. In one run the employers are checked first,
 * then requests from stories, activities and bosses are served, then warnings from an earlier run
 * go to the diary; on a new year the characters' own work is judged last. The stages share JobOf,
 * which yields none once a change of occupation is pending, so a later stage does not dismiss a
 * person who is already leaving. A bankrupt employer or an activity brings no lawsuit and no
 * track, while a boss or bad work brings both.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/Employers.h"
#include "game/career/jobs/JobSettings.h"
#include "game/career/jobs/ScheduleSettings.h"
#include "game/crime/CivilProcedure.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

/// A year in which bad work might have cost the job.
struct DismissalRisk {
    // Ties the risk to one job, so that a new job starts afresh.
    FIELDS(DismissalRisk, JobId)
    std::string JobId;
};
REGISTER_TRACK(DismissalRisk);

namespace {

/// The diary is to tell of it.
struct DismissalWarning {};

/// Ends jobs: the employer is broke, the work is bad, or somebody wants it so.
class DismissalSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<PersonComponent, StoryDismissalRequest>> _stories{this};
    ecs::Filter<ecs::Inc<CharacterComponent, DismissalRequestFromActivities>> _activities{this};
    ecs::Filter<ecs::Inc<CharacterComponent, BossDismissalRequest>> _bosses{this};
    ecs::Filter<ecs::Inc<CharacterComponent, DismissalWarning>> _warned{this};
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _employers{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<Tracker> _tracker{this};

    static constexpr float ProductivityThreshold = 30;
    static constexpr float DismissalChance = 15; // percent
    // Counted as a difference of calendar years: a job begun in year 10 can be lost for bad work
    // from the turn to year 12.
    static constexpr int SafeYears = 2;

public:
    void Run() override {
        // The pointer held here keeps the job alive for ProcessOrganization, even if the dismissal
        // drops it from the person.
        for (ecs::Entity character : _characters)
            if (auto job = JobOf(character)) ProcessOrganization(character, *job);
        for (ecs::Entity person : _stories) DismissForStory(person);
        for (ecs::Entity character : _activities) {
            character.Remove<DismissalRequestFromActivities>();
            if (JobOf(character)) Fire(character);
        }
        for (ecs::Entity character : _bosses) {
            FiredPopup(character.At<BossDismissalRequest>().Popup);
            character.Remove<BossDismissalRequest>();
            if (JobOf(character)) DismissWithGrounds(character, Initiator::Boss);
        }
        // This loop stands before the yearly one, so a warning put there is read in the next run;
        // a person who has lost the job by then hears nothing.
        for (ecs::Entity character : _warned) {
            character.Remove<DismissalWarning>();
            if (Death::IsDying(character) || !JobOf(character)) continue; // there is nothing to work harder at
            character.At<CharacterComponent>().Character->AgeLog.AddRecord(CommonText("dismissal_warning_agelog"));
        }
        if (_years.Empty()) return;
        for (ecs::Entity character : _characters) {
            auto job = JobOf(character);
            if (!job) continue;
            Character& me = *character.At<CharacterComponent>().Character;
            if (!IsToGo(me, job)) {
                // IsNewDanger also writes a track, so it is asked only about those who stay.
                if (IsNewDanger(me, job)) character.Put(DismissalWarning{}); // for the year that begins
                continue;
            }
            FiredPopup(CommonText("ocupation_fired_popup_content"));
            me.AgeLog.AddRecord(CommonText("ocupation_fired_agelog"));
            DismissWithGrounds(character, Initiator::Character);
        }
    }

private:
    /// None for who is already on the way to another occupation, or to none.
    static std::shared_ptr<SimpleWorkService> JobOf(ecs::Entity person) {
        if (person.Has<ChangeOccupationRequest>()) return nullptr;
        return std::dynamic_pointer_cast<SimpleWorkService>(person.At<PersonComponent>().Person->CurrentOccupation);
    }
    static void Fire(ecs::Entity person) { Occupations::Change(person); }

    void TrackLoss(Initiator initiator) {
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::LeaveJob},
                                        {TrackPairKey::InitiatorCommunication, initiator}});
    }
    void Sue(ecs::Entity character) {
        // The defendant below is the job itself, not its organization.
        int modifier = SettingsProvider::Get<LawsuitSettings>().GetModifierFromType(CivilProcedureType::Dismissal);
        Home().Post(CivilProcedureRequest{{.PlaintiffId = character.At<PersonComponent>().Person->Id,
                                           .DefendantId = JobOf(character)->Id,
                                           .Type = CivilProcedureType::Dismissal,
                                           .Modifier = modifier},
                                          WorldDateModule::CurrentDate()});
    }
    void DismissWithGrounds(ecs::Entity character, Initiator initiator) {
        // The suit needs the id of the job, which JobOf no longer gives once the person is
        // leaving, so it comes before Fire.
        Sue(character);
        Fire(character);
        TrackLoss(initiator);
    }

    void ProcessOrganization(ecs::Entity character, const SimpleWorkService& job) {
        ecs::Entity employer = FindOrganization(_employers, job.Organization->Id);
        // An employer without a status is taken to be in business, and the job stays.
        const auto* status = employer.TryGet<OrganizationStatusComponent>();
        if (status && (status->IsBankrupt() || Employers::HasClosed(*job.PositionConfiguration, *status)))
            DismissForBankruptcy(character);
    }

    void DismissForBankruptcy(ecs::Entity entity) {
        Character& character = *entity.At<CharacterComponent>().Character;
        const auto& settings = SettingsProvider::Get<JobSettings>();
        character.AgeLog.AddRecord(JobTexts::AboutJob(settings._text.EndJobSystem(), character) + " " +
                                   CommonText("dismissal_diary_bankrupt"));
        Fire(entity);

        // A queue of its own, under a fresh id, is opened, filled with this one popup and only
        // then marked as complete.
        std::string queue = engine::Single<engine::Random>().Guid();
        auto& queues = PopupQueueManager::Instance();
        queues.CreateQueueIfNotExist(queue, PopupQueueOrder::Notification);
        PopupExtensions::PopupOk(queue, CommonText("dismissal_popup_header"),
                                 CommonText("dismissal_popup_content_bankrupt"), settings._dismissalIcon);
        queues.MarkAsComplete(queue);
    }

    void DismissForStory(ecs::Entity person) {
        // Read before the removal, which takes the component and its value away.
        Initiator initiator = person.At<StoryDismissalRequest>().Initiator;
        person.Remove<StoryDismissalRequest>();
        // Other people just lose the job, without lawsuit, track or change of gang.
        if (!person.Has<CharacterComponent>()) {
            if (JobOf(person)) Fire(person);
            return;
        }
        // Gang membership ends even when there is no job to lose.
        person.Remove<GangMemberComponent>();
        person.Remove<StreetGangMemberComponent>();
        if (!JobOf(person)) return;
        if (initiator != Initiator::Character) Sue(person);
        Fire(person);
        TrackLoss(initiator);
    }

    static bool IsToGo(const Character& character, const std::shared_ptr<SimpleWorkService>& job) {
        if (job->Productivity->Value() >= ProductivityThreshold) return false;
        float chance = DismissalChance;
        if (job->HoursPerWeek() < SettingsProvider::Get<ScheduleSettings>().DefaultSchedule().Hours)
            chance += SettingsProvider::Get<JobSettings>()._dismissalChanceForFewHours;
        // A roll below 15 is dangerous; fewer hours than the default schedule raise that bar, so
        // with 10 more a roll of 20 would do as well.
        if (engine::Single<engine::Random>().Real(0, 100) >= chance) return false;
        return YearsIn(character, job) >= SafeYears;
    }
    static int YearsIn(const Character& character, const std::shared_ptr<SimpleWorkService>& job) {
        const Period* period = character.OccupationHistory.Find(job);
        // A job missing from the history counts as 0 years, which rules out both dismissal and
        // warning.
        return period ? WorldDateModule::CurrentDate().TotalYears() - period->StartDate.TotalYears() : 0;
    }

    /// True in the first of the years in which bad work is dangerous.
    bool IsNewDanger(const Character& character, const std::shared_ptr<SimpleWorkService>& job) {
        if (job->Productivity->Value() >= ProductivityThreshold || YearsIn(character, job) < 1) return false;
        auto risks = _tracker->GetTracks<DismissalRisk>();
        // Only the last track counts, and it must be of this job and at most a year old. Bad work
        // at the turns to years 11 and 12 warns once, in 11; after a good year 13, year 14 warns
        // again, as the last track is from 12.
        const bool isKnown = !risks.empty() && risks.back().Data.JobId == job->Id &&
                             risks.back().WorldDate().TotalYears() >= WorldDateModule::CurrentDate().TotalYears() - 1;
        // Tracked after the comparison, which would otherwise find this very entry, and in known
        // years too, so that a run of bad years does not break.
        _tracker->Track(DismissalRisk{job->Id});
        return !isKnown;
    }

    void FiredPopup(std::string content) {
        DefaultPopup popup;
        popup.HeaderText = CommonText("ocupation_fired_popup_header");
        popup.ContentText = std::move(content);
        popup.Icon = SettingsProvider::Get<JobSettings>()._dismissalIcon;
        popup.ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}};
        popup.CloseButtonActive = false;
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(DismissalSystem);

} // namespace
