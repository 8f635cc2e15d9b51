/*
 * Raises characters with a full-time job to a higher position in three ways. A new year or the
 * boss's consent sends them through Promote, which checks the conditions and leaves the popup, the
 * log and the save to PromotionProcess; a story's request goes from Run straight to Rise. All
 * three end in Rise, which replaces the job with a new one at the same employer instead of
 * altering it. While Crimes::IsTaken holds, nobody rises and no request is removed here.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/Detention.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveEvents.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

using JobPositionFactory::Position;

/// Leads the character up the ladder of the employer: good work once a year, the boss, or a story.
class PromotionSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, StoryPromotionRequest>> _stories{this};
    ecs::Filter<ecs::Inc<CharacterComponent, BossPromotionComponent>> _agreed{this};
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _employers{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        if (Crimes::IsTaken(Home())) return;
        if (!_years.Empty() || !_agreed.Empty())
            for (ecs::Entity character : _characters)
                if (auto job = JobOf(character)) Promote(character, *job);
        for (ecs::Entity character : _stories) {
            // Removed first, so the request is spent even when there is no job or no higher
            // position.
            character.Remove<StoryPromotionRequest>();
            auto job = JobOf(character);
            auto next = job ? job->PositionConfiguration->PromotionPosition() : nullptr;
            if (!next || job->PositionConfiguration->IsVipCareer()) continue;
            // A story gives the plain base salary of the new position, without the extra pay that
            // PromotionProcess carries over.
            Rise(character, *job, next, next->BaseMonthSalary());
        }
    }

private:
    // Null for somebody without a full-time job. The caller shares ownership, so the job stays
    // alive while Promote works on a reference to it and replaces it.
    static std::shared_ptr<SimpleWorkService> JobOf(ecs::Entity character) {
        return std::dynamic_pointer_cast<SimpleWorkService>(
            character.At<CharacterComponent>().Character->CurrentOccupation);
    }
    // Null when the employer has no status any more. Promote does not take that for bankruptcy and
    // passes it on to NextPositionOfCharacter.
    const OrganizationStatusComponent* StatusOf(const Organization& employer) const {
        return FindOrganization(_employers, employer.Id).TryGet<OrganizationStatusComponent>();
    }

    void Promote(ecs::Entity character, const SimpleWorkService& job) {
        // Who loses the job or changes it in this run does not rise in it.
        const auto* status = StatusOf(*job.Organization);
        if ((status && status->IsBankrupt()) || character.Has<ChangeOccupationRequest>()) return;
        const PositionConfiguration& position = *job.PositionConfiguration;
        if (!_years.Empty()) {
            if (job.Productivity->Value() < position.ProductivityForPromotion) return;
            // A VIP career follows its own ladder, without regard to the employer's status.
            auto next = position.IsVipCareer() ? position.PromotionPosition() : NextPosition(job);
            if (next && next->IsDefaultMatch(*character.At<CharacterComponent>().Character)) {
                PromotionProcess(character, next, job);
                // Keeps one call to one step: going on, the boss's consent could raise the
                // character again from the same old job.
                return;
            }
        }
        if (_agreed.Empty()) return;
        // Unlike the yearly rise, this one does not ask whether the character matches the
        // position. The consent is removed only once it has led to a rise.
        if (auto next = NextPosition(job)) {
            PromotionProcess(character, next, job);
            character.Remove<BossPromotionComponent>();
        }
    }

    Position NextPosition(const SimpleWorkService& job) const {
        return JobPositionFactory::NextPositionOfCharacter(job, StatusOf(*job.Organization));
    }

    /// What was earned above the usual pay is kept.
    void PromotionProcess(ecs::Entity entity, const Position& next, const SimpleWorkService& job) {
        Character& character = *entity.At<CharacterComponent>().Character;
        // With a salary of 2300 on a base of 2000, a new base of 3000 becomes 3300. Pay below the
        // old base carries over in the same way, as a shortfall.
        Rise(entity, job, next, next->BaseMonthSalary() + job.Salary - job.PositionConfiguration->BaseMonthSalary());
        PostWeeklyStep(Home(), PositionRaisedEvent{});
        const std::string name = next->Name(&character);
        PopupExtensions::ResultPopupOk(
            Home(), LocalizationProvider::GetRandom("position_rise_title_success"),
            StringUtils::Format(LocalizationProvider::GetRandom("position_rise_content_success"), {name}),
            SettingsProvider::Get<JobSettings>()._promotionIcon);
        character.AgeLog.AddRecord(StringUtils::Format(LocalizationProvider::GetRandom("promotion_log"), {name}));
        // Comes last, after the new job and the log entry.
        Home().Post(SaveDataRequest{.Async = false});
    }

    void Rise(ecs::Entity character, const SimpleWorkService& job, const Position& next, float salary) {
        Occupations::Change(character, JobPositionFactory::GenerateSimpleWorkService(*job.Organization, next, salary));
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::Promotion}});
    }
};
REGISTER_SYSTEM(PromotionSystem);

} // namespace
