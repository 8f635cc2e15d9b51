/*
 * Moves skills up by teaching and down by neglect. On a new year the characters fade first, then
 * finished schools hand out their increase whatever the date, then people in other studies or jobs
 * get theirs for the year. Schools are left out of the yearly round, so they do not teach twice.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/school/EducationEvents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"

#include <algorithm>

using namespace Components;

namespace {

/// Schools teach once, with the last report; studies and jobs do every year. What the character does not practise
/// fades, but never all of it.
class SkillsProgressSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<PersonComponent, EducationFinishedEvent>> _finished{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        // Fading comes before learning, so what is learnt in this run is not cut at once.
        if (!_years.Empty())
            for (ecs::Entity entity : _characters) Fade(*entity.At<CharacterComponent>().Character);
        for (ecs::Entity entity : _finished) {
            const Person& person = *entity.At<PersonComponent>().Person;
            auto* place = dynamic_cast<const EducationService*>(person.CurrentOccupation.get());
            if (place && place->IsSchool()) Learn(person, *place);
        }
        if (_years.Empty()) return;
        for (ecs::Entity entity : _persons) {
            const Person& person = *entity.At<PersonComponent>().Person;
            const MainOccupation* occupation = person.CurrentOccupation.get();
            if (auto* place = dynamic_cast<const EducationService*>(occupation); place && !place->IsSchool())
                Learn(person, *place);
            else if (auto* job = dynamic_cast<const SimpleWorkService*>(occupation))
                Learn(person, *job);
        }
    }

private:
    static void Fade(const Character& character) {
        constexpr float Loss = 3, Kept = 0.7f;
        WorldDate lastYear = WorldDateModule::CurrentDate().StartOfYear() - WorldDate::FromYears(1);
        for (const auto& [type, skill] : character.Skills->All()) {
            // A skill that rose in the year just ended is spared.
            if (skill->LastChange == lastYear && skill->PreviousValue < skill->Value()) continue;
            // With a highest value of 60 the floor is 42: a skill at 50 falls to 47, one at 43
            // only to 42.
            skill->Set(std::clamp(skill->Value() - Loss, Kept * skill->HighestSetValue, skill->Max));
        }
    }
    static void Learn(const Person& person, const auto& teacher) {
        // A skill the person does not have is passed over.
        for (const auto& [type, amount] : teacher.GetSkillsIncrease())
            if (Parameter* skill = person.Skills->Get(type)) skill->Inc(amount);
    }
};
REGISTER_SYSTEM(SkillsProgressSystem);

} // namespace
