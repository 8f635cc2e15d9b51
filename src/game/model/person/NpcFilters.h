/*
 * Bundles the entity queries that role tests run against one world, together with the shared
 * tracker. The component types are only declared here, so their definitions have to be included
 * wherever a query is read.
 */
#pragma once

#include "engine/ecs/System.h"

#include <memory>

class Tracker;

namespace Components {
struct BossComponent;
struct CharacterComponent;
struct GangMemberComponent;
struct IsDeathEvent;
struct NpcComponent;
struct PersonComponent;
struct PregnancyComponent;
struct ProfessorComponent;
struct SurrogateComponent;
struct TeacherComponent;
} // namespace Components

/// The part of the world that an NPC asks about its role. All NPCs of a world share one.
struct NpcFilters {
    // Matches entities that carry both NpcComponent and the role, and drops them as soon as they
    // also carry IsDeathEvent.
    template<class Role>
    using Living = ecs::Query<ecs::Inc<Components::NpcComponent, Role>, ecs::Exc<Components::IsDeathEvent>>;

    NpcFilters(ecs::World& world, std::shared_ptr<::Tracker> tracker)
        : Characters(world),
          Professors(world),
          Teachers(world),
          Surrogates(world),
          Bosses(world),
          GangMembers(world),
          Pregnancies(world),
          Tracker(std::move(tracker)) {}

    ecs::Query<ecs::Inc<Components::CharacterComponent>> Characters;
    Living<Components::ProfessorComponent> Professors;
    Living<Components::TeacherComponent> Teachers;
    Living<Components::SurrogateComponent> Surrogates;
    Living<Components::BossComponent> Bosses;
    Living<Components::GangMemberComponent> GangMembers;
    // Asks for PersonComponent instead of NpcComponent, so the player's character can match too.
    ecs::Query<ecs::Inc<Components::PersonComponent, Components::PregnancyComponent>,
               ecs::Exc<Components::IsDeathEvent>>
        Pregnancies;
    std::shared_ptr<::Tracker> Tracker;
};
