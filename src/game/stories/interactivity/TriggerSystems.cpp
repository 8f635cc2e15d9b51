/*
 * Turns events of the game into trigger points and serves these in batches. TriggerPointSystem
 * gathers finished scenes, activities and talks, passing years and the end of the tutorial, and
 * posts a point for them with a payload and whoever takes part. TriggerSystem makes a pending
 * trigger of each point and marks the pending ones active when no batch is running. A batch is
 * cleared once no undelayed instance is left, and if nothing is pending then, the end of the queue
 * is announced.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/VariableStorage.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/RelationComponents.h"
#include "game/stories/interactivity/Instance.h"
#include "game/stories/interactivity/InteractivityComponents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

using namespace Components;

REGISTER_TYPE(TriggerAgePlus);
REGISTER_TYPE(TriggerFirstSession);
REGISTER_TYPE(TriggerInteractivityFinished);
REGISTER_TYPE(TriggerActivityFinished<DrawingActivityResult>);
REGISTER_TYPE(TriggerActivityFinished<GenderReassignmentActivityResult>);
REGISTER_TYPE(TriggerActivityFinished<HookUpActivityResult>);
REGISTER_TYPE(TriggerActivityFinished<OccupationSkip>);
REGISTER_TYPE(TriggerActivityFinished<SchoolLibrary>);
REGISTER_TYPE(TriggerActivityFinished<SchoolNurse>);
REGISTER_TYPE(TriggerActivityFinished<StudyHarder>);
REGISTER_TYPE(TriggerActivityFinished<WorkHarderActivityResult>);
REGISTER_TYPE(TriggerCommunicationFinished<CommunicationResultTrigger>);
REGISTER_TYPE(TriggerCommunicationFinished<SexCommunicationResult>);
REGISTER_TYPE(TriggerDogCommunicationFinished<DogCommunicationResultTrigger>);

namespace {

/// Keeps events until they are taken. Some come from systems that run later, and are gone by the next frame.
template<class Event> class Inbox final : public ecs::SystemField {
public:
    using SystemField::SystemField;
    void Bind(ecs::World& world, const ecs::SharedObjects&) override {
        // Events heard in a world bound earlier must not reach the new one.
        _events.clear();
        // The event is copied when it appears, so it can still be read after its entity is gone.
        // The callback holds this Inbox by its address, and the token is kept as a member along
        // with it.
        _listening = ecs::Query<ecs::Inc<Event>>(world).Listen(
            [this](ecs::Entity entity) { _events.push_back(entity.At<Event>()); });
    }
    // Leaves the box empty, so each event is handed out once.
    std::vector<Event> Take() { return std::exchange(_events, {}); }

private:
    std::vector<Event> _events;
    ecs::ListenerToken _listening;
};

/// Turns what happened in this frame into points.
class TriggerPointSystem : public ecs::System {
    using Entities = std::vector<ecs::Entity>;

    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent>, ecs::Exc<ServiceNpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<Interactivity::Event::Finished>> _finished{this};
    ecs::Filter<ecs::Inc<EndOfToturialEvent>> _tutorialEnds{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    Inbox<ActivityFinished> _activities{this};
    Inbox<CommunicationFinished> _communications{this};
    Inbox<DogCommunicationFinished> _dogCommunications{this};

public:
    void Run() override {
        for (ecs::Entity entity : _finished) {
            auto payload = std::make_shared<TriggerInteractivityFinished>();
            payload->VariableStorage = entity.At<Interactivity::Event::Finished>().Instance->VariableStorage();
            ReachAtHome(std::move(payload));
        }
        // The end of the tutorial sets off the scenario only in a first session with the scenario
        // enabled.
        if (!_tutorialEnds.Empty() && Vitora::Application::IsScenarioEnable() && Vitora::Application::IsFirstSession())
            BeginScenario();
        // One point is made however many year events the frame holds.
        if (!_years.Empty()) ReachAtHome(std::make_shared<TriggerAgePlus>());
        // An event without a result makes no point, but it has left the box all the same.
        for (const ActivityFinished& event : _activities.Take())
            if (event.Result) Reach(event.Result->CreatePayload(event.NavigationElementType), event.NpcParticipants);
        for (const CommunicationFinished& event : _communications.Take())
            if (event.Result) Reach(event.Result->CreatePayload(event.CommunicationType), event.NpcParticipants);
        for (const DogCommunicationFinished& event : _dogCommunications.Take())
            if (event.Result)
                Reach(event.Result->CreatePayload(event.DogCommunicationType), {},
                      ParticipantEntities{{ParticipantsType::Dogs, event.DogParticipants}});
    }

private:
    /// Once, as soon as somebody is born.
    void BeginScenario() {
        // Returning before the events are destroyed leaves them in place, so a later run can try
        // again once there is a character.
        if (_characters.Empty()) return;
        for (ecs::Entity end : _tutorialEnds) end.Destroy();
        Reach(std::make_shared<TriggerFirstSession>(), GetParents(),
              ParticipantEntities{{ParticipantsType::Npcs, GetParents()}});
    }

    // Without a third argument the point has no map of participants, as for activities and talks
    // with people; a reader has to check for that. A missing character makes GetCharacterEntity
    // throw.
    void Reach(std::shared_ptr<TriggerPayload> payload, Entities npcs, std::optional<ParticipantEntities> all = {}) {
        Home().Post(TriggerPoint::Event::PointReached{
            {GetCharacterEntity(), std::move(npcs), std::move(all), std::move(payload)}});
    }

    /// With the parents and the dogs.
    void ReachAtHome(std::shared_ptr<TriggerPayload> payload) {
        // Years and finished scenes can come while there is no character. They are passed over
        // here, since Reach would throw.
        if (_characters.Empty()) return;
        Entities parents = GetParents(), dogs = Vitora::Model::Instance().GetCharacterDogsEntities();
        Reach(std::move(payload), parents,
              ParticipantEntities{{ParticipantsType::Npcs, parents}, {ParticipantsType::Dogs, dogs}});
    }

    ecs::Entity GetCharacterEntity() const {
        if (_characters.Empty()) throw std::logic_error("Not found character");
        return _characters.Last();
    }

    // Service people are already left out by the filter.
    Entities GetParents() const {
        Entities parents;
        for (ecs::Entity entity : _npcs)
            if (entity.At<NpcComponent>().Npc->IsParent()) parents.push_back(entity);
        return parents;
    }
};
REGISTER_SYSTEM(TriggerPointSystem);

/// Serves triggers in batches. A batch lasts as long as it has an instance that waits for nothing.
class TriggerSystem : public ecs::System {
    ecs::Filter<ecs::Inc<TriggerPoint::Event::PointReached>> _points{this};
    ecs::Filter<ecs::Inc<Trigger::Entity::Trigger>, ecs::Exc<Trigger::Entity::Active>> _pending{this};
    ecs::Filter<ecs::Inc<Trigger::Entity::Trigger, Trigger::Entity::Active>> _active{this};
    ecs::Filter<ecs::Inc<Interactivity::Entity::Interactivity>, ecs::Exc<Interactivity::Entity::Delayed>> _undelayed{
        this};

public:
    void Run() override {
        // Points become triggers before the batch is judged, so one that arrives in the run that
        // ends a batch counts as pending and holds back TriggerQueueFinished.
        for (ecs::Entity point : _points)
            Home().Post(Trigger::Entity::Trigger{point.At<TriggerPoint::Event::PointReached>()});
        // An old batch is retired before a new one is activated. In the other order a batch could
        // be destroyed in the very run that activated it, before another system had a chance to
        // start an instance for it.
        if (_undelayed.Empty() && !_active.Empty()) {
            for (ecs::Entity trigger : _active) trigger.Destroy();
            if (_pending.Empty()) Home().Post(Trigger::Event::TriggerQueueFinished{});
        }
        // With A active and B and C pending, both wait until A is gone and then become active
        // together.
        if (_active.Empty())
            for (ecs::Entity trigger : _pending) trigger.Put(Trigger::Entity::Active{});
    }
};
REGISTER_SYSTEM(TriggerSystem);

} // namespace
