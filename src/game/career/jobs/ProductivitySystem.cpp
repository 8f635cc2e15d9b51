/*
 * Turns requests to work harder or to stay away into changes of stress, smarts and productivity.
 * Run serves both kinds of request first and only then, when a new year begins, sets the counts to
 * zero, so requests met in that run still belong to the old year. HardWork is also called directly
 * by Effort::WorkHarder, and both ways share the count kept on the person's entity. The current
 * occupation decides whether the productivity of a job or of a school moves.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/Effort.h"
#include "game/career/jobs/ProductivitySettings.h"
#include "game/core/NavigationElementType.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"

#include <algorithm>

using namespace Components;

REGISTER_SETTINGS(ProductivitySettings);
REGISTER_ONE_FRAME(WorkHarderRequestComponent);
REGISTER_ONE_FRAME(SkipWorkRequestComponent);

namespace {

/// Working harder and staying away, at work and at school. Both can be done a few times a year.
class ProductivitySystem : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent, WorkHarderRequestComponent>> _harder{this};
    ecs::Filter<ecs::Inc<PersonComponent, SkipWorkRequestComponent>> _skipping{this};
    ecs::Filter<ecs::Inc<PersonComponent, WorkHarderComponent>> _workedHarder{this};
    ecs::Filter<ecs::Inc<PersonComponent, SkipWorkComponent>> _skipped{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        for (ecs::Entity person : _harder) HardWork(Home(), person, person.At<WorkHarderRequestComponent>().Count);
        for (ecs::Entity person : _skipping) SkipWork(person);
        if (_years.Empty()) return;
        for (ecs::Entity person : _workedHarder) person.At<WorkHarderComponent>().Count = 0;
        for (ecs::Entity person : _skipped) person.At<SkipWorkComponent>().Count = 0;
    }

    static void HardWork(ecs::World& world, ecs::Entity entity, int times) {
        const Person& person = *entity.At<PersonComponent>().Person;
        const int most = Settings().WorkHarderCountPerIteration;
        auto& done = entity.GetOrAdd<WorkHarderComponent>();
        // Taken once, before the loop: with smarts and endurance both at 0.5 it is 0.75 * 0.25 *
        // 0.75, about 0.14. The added 0.25 keeps it above zero even when both parameters are 0.
        float gain = (Normalized(person, ParameterType::Smarts) + 0.25f) * 0.25f *
                     (Normalized(person, ParameterType::Endurance) + 0.25f);
        for (int i = 0; i < std::min(times, most); ++i) {
            // With a limit of 4 and nothing done yet, left runs 1, 0.75, 0.5, 0.25. As gain is
            // multiplied in place, the cuts pile up within one call: 1, 0.75, 0.375 and about 0.09
            // of the start.
            float left = 1 - static_cast<float>(done.Count + i) / static_cast<float>(most);
            if (left <= 0) break;
            Inc(person, ParameterType::Stress, Draw(Settings().WorkHarderStress));
            gain *= left;
            if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(person.CurrentOccupation)) {
                // The floor is in points: a gain of 0.14 adds 14, but by the third effort it is
                // down to about 0.05, and its 5 points are lifted to 10.
                job->Productivity->Inc(std::max(Settings().JobProductivityIncMin, gain * 100));
            } else if (auto school = std::dynamic_pointer_cast<EducationService>(person.CurrentOccupation)) {
                if (entity.Has<CharacterComponent>()) // a classmate's effort sets off no scene of mine
                    world.Post(ActivityFinished{
                        NavigationElementType::OccupationWorkHarder, {}, std::make_shared<StudyHarder>()});
                Inc(person, ParameterType::Smarts, Draw(Settings().StudyHarderSmartsInc));
                school->Productivity->Inc(std::max(Settings().EducationProductivityIncMin, gain * 100));
            }
        }
        // Adds what was asked for, even if the loop did less; the test on left copes with a count
        // past the limit.
        done.Count += times;
    }

private:
    static const ProductivitySettings& Settings() { return SettingsProvider::Get<ProductivitySettings>(); }
    static float Draw(const Range& range) {
        return static_cast<float>(engine::Single<engine::Random>().Whole(range.Min, range.Max));
    }
    static float Normalized(const Person& person, ParameterType type) {
        // A person without the parameter counts as 0 here, while Inc below does nothing for him.
        const Parameter* parameter = person.Parameters->Get(type);
        return parameter ? parameter->NormalizedValue() : 0;
    }
    static void Inc(const Person& person, ParameterType type, float by) {
        if (Parameter* parameter = person.Parameters->Get(type)) parameter->Inc(by);
    }

    /// Who needed the rest comes back better than before.
    static void SkipWork(ecs::Entity entity) {
        const Person& person = *entity.At<PersonComponent>().Person;
        int times = entity.At<SkipWorkRequestComponent>().Count;
        // With stress above 0.1 the last factor is negative, and so is the loss, which then lifts
        // productivity. Smarts 0.5 and stress 0.6 give 0.7 * 0.25 * -0.5, about -0.09; with no
        // stress it is about 0.02. It is worked out before the loop lowers the stress, so each
        // time away counts alike.
        float loss = (1.2f - Normalized(person, ParameterType::Smarts)) * 0.25f *
                     (0.1f - Normalized(person, ParameterType::Stress));
        for (int i = 0; i < std::min(times, Settings().SkipWorkCountPerIteration); ++i) {
            if (Parameter* stress = person.Parameters->Get(ParameterType::Stress))
                stress->Dec(Draw(Settings().SkipWorkStress));
            if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(person.CurrentOccupation))
                job->Productivity->DecNormalized(loss);
            else if (auto school = std::dynamic_pointer_cast<EducationService>(person.CurrentOccupation))
                school->Productivity->DecNormalized(loss);
        }
        entity.GetOrAdd<SkipWorkComponent>().Count += times;
    }
};
REGISTER_SYSTEM(ProductivitySystem);

} // namespace

// Takes effect at once, without a request component. The entity must carry a PersonComponent.
void Effort::WorkHarder(ecs::World& world, ecs::Entity person) { ProductivitySystem::HardWork(world, person, 1); }
