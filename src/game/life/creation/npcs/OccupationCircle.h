#pragma once

#include "game/life/creation/npcs/NpcCreation.h"
#include "game/model/person/PersonEvents.h"

/// The people whom the character meets every day at school or at work: classmates and teachers, colleagues and bosses.
class OccupationCircle {
public:
    explicit OccupationCircle(ecs::World& world) : _world(world) {}

    /// Asks for new ones when the character begins somewhere, and when somebody left or died.
    void Follow(const NpcCreation& town);
    /// Fills up what is missing, once a year.
    void FillUp(const NpcCreation& town);

private:
    void Begin(const NpcCreation& town, const Components::CharacterComponent& character);
    void AskForColleagues(const Components::CharacterComponent& character, std::ptrdiff_t known);
    void ReplaceIfGone(const Components::CharacterComponent& character, ecs::Entity moved);

    ecs::World& _world;
    ecs::Query<ecs::Inc<Components::CharacterComponent, Components::OccupationChanged>> _changed{_world};
    ecs::Query<ecs::Inc<Components::CharacterComponent, Components::DynastyStarted>,
               ecs::Exc<Components::OccupationChanged>>
        _heirs{_world};
    ecs::Query<ecs::Inc<Components::NpcComponent, Components::OccupationChanged>, ecs::Exc<Components::IsDeathEvent>>
        _moved{_world};
    ecs::Query<ecs::Inc<Components::NpcComponent, Components::IsDeathEvent>> _dying{_world};
    ecs::Query<ecs::Inc<Components::NpcComponent, Components::BossComponent>> _bosses{_world};
};

/// A school gets a new teacher and a job a new boss when the old one dies.
void ReplaceTeacherOrBoss(ecs::World& world, ecs::Entity dead);
