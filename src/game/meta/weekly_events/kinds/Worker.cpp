/*
 * Counts raises in position and salary, remembers a finished university, and checks the present
 * occupation. Apply keeps the first three from the events of a step, and Goals compares the counts
 * with the configured amounts. The occupation is not stored but read from the character when the
 * goals are asked for.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

struct WeeklyEventWorker : WeeklyEventClass {
    FIELDS_OF(WeeklyEventWorker, WeeklyEventClass, PromotionPositionCount, PromotionSalaryCount, EndedUniversity)
    std::int32_t PromotionPositionCount = 0, PromotionSalaryCount = 0;
    bool EndedUniversity = false;

    void Apply(ecs::Entity step) override {
        if (Take<UniversityEndedEvent>(step)) EndedUniversity = true;
        if (Take<SalaryIncreasedEvent>(step)) ++PromotionSalaryCount;
        // Position and salary are counted apart, so a step that carries both events raises both
        // counters.
        if (Take<PositionRaisedEvent>(step)) ++PromotionPositionCount;
    }
    void ClearCounters() override {
        PromotionPositionCount = PromotionSalaryCount = 0;
        EndedUniversity = false;
    }
};

/// A degree, a job, and some rungs of its ladder.
struct WorkerEventSettings : WeeklyEventKind<WorkerEventSettings, WeeklyEventWorker> {
    FIELDS_OF(WorkerEventSettings, WeeklyEventSettings, _salaryPromotionCount, _positionPromotionCount)
    std::int32_t _salaryPromotionCount = 0, _positionPromotionCount = 0;

    std::vector<Goal> Goals(WeeklyEventWorker& so, ecs::Entity me) const {
        const auto& occupation = me.At<CharacterComponent>().Character->CurrentOccupation;
        return {{"university", so.EndedUniversity},
                {"work", std::dynamic_pointer_cast<SimpleWorkService>(occupation) != nullptr},
                {"promotion", so.PromotionPositionCount >= _positionPromotionCount},
                {"salary", so.PromotionSalaryCount >= _salaryPromotionCount}};
    }
};

REGISTER_TYPE(WeeklyEventWorker);
REGISTER_TYPE(WorkerEventSettings);
