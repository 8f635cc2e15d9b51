/*
 * Registers the events and requests of the scenes as one-frame components, turns the entities of a
 * trigger into ids, and tells when a delayed instance has waited long enough. The ids are what an
 * instance and a save keep in place of entities.
 */
#include "game/stories/interactivity/InteractivityComponents.h"

#include "engine/ecs/Catalog.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/person/PersonComponents.h"

#include <algorithm>

REGISTER_ONE_FRAME_AS(TriggerPoint::Event::PointReached, "PointReached");
REGISTER_ONE_FRAME_AS(Trigger::Event::TriggerQueueFinished, "TriggerQueueFinished");
REGISTER_ONE_FRAME_AS(Interactivity::Event::Activated, "Interactivity.Event.Activated");
REGISTER_ONE_FRAME_AS(Interactivity::Event::Finished, "Interactivity.Event.Finished");
REGISTER_ONE_FRAME_AS(InteractivityStep::Request::FinishStep, "FinishStep");
REGISTER_ONE_FRAME_AS(InteractivityStep::Request::StartEmpty, "StartEmpty");

namespace {

/// Who is of another kind, or gone, is left out.
std::vector<std::string> IdsOfKind(ParticipantsType type, const std::vector<ecs::Entity>& entities) {
    std::vector<std::string> ids;
    for (ecs::Entity entity : entities) {
        // A component whose pointer is empty is left out too, so there may be fewer ids than
        // entities and positions need not match.
        const auto* npc = entity.TryGet<Components::NpcComponent>();
        const auto* dog = entity.TryGet<Components::DogComponent>();
        if (type == ParticipantsType::Npcs && npc && npc->Npc) ids.push_back(npc->Npc->Id);
        if (type == ParticipantsType::Dogs && dog && dog->Dog) ids.push_back(dog->Dog->Id);
    }
    return ids;
}

} // namespace

std::vector<std::string> TriggeredInteractivity::TriggerData::NpcIds() const {
    return IdsOfKind(ParticipantsType::Npcs, NpcParticipants);
}

std::optional<ParticipantsIds> TriggeredInteractivity::TriggerData::ParticipantsIds() const {
    if (!Participants) return std::nullopt;
    ::ParticipantsIds ids;
    // A kind stays as a key even when nobody of it is left. Instance reads an empty Npcs entry as
    // a scene that needs no Npc.
    for (const auto& [type, entities] : *Participants) ids[type] = IdsOfKind(type, entities);
    return ids;
}

// Both waits must have run out: 0 years with one arrival left is still false. An empty list of
// arrivals counts as done.
bool Interactivity::Entity::Delayed::StartPointReached() const {
    return IterationDelay <= 0 &&
           std::ranges::all_of(NavigationPointVisitDelay, [](const auto& visits) { return visits.Value <= 0; });
}
