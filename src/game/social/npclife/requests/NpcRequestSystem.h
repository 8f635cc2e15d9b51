#pragma once

#include "engine/ecs/System.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/RelationComponents.h"
#include "game/social/communication/SettingUtils.h"
#include "game/social/npclife/NpcApproach.h"
#include "game/social/npclife/Succession.h"
#include "game/social/romance/SexEvents.h"

/// One thing that people want of the character. A subclass holds only its rules; in a run its hooks are called in the
/// order in which they stand here, and none of them for a character who is dying.
class NpcRequestSystem : public ecs::System {
public:
    void Run() final;

protected:
    /// When a run ends at once because the character is in prison. Requests then wait, without their queues.
    enum class PrisonStops { Never, Always, WhenRequested, WhenSexualityChanges };
    NpcRequestSystem(std::string name, PrisonStops prison) : _name(std::move(name)), _prison(prison) {}

    virtual LocalizedText Words() const = 0;
    virtual void OnFrame() {}
    /// The character's gender or orientation has changed.
    virtual void OnSexualChange() {}
    enum class Treatment { Serve, Postpone, Drop };
    virtual void TreatRequests(Treatment) {}
    virtual void OnYear() {}

    virtual bool HasRequests() const { return false; }

    Character& Me() const { return *MyComponent().Character; }
    const Components::CharacterComponent& MyComponent() const;
    void Approach(ecs::Entity npc, const NpcApproach::Step& step, std::string queue = {}) const;
    /// Whether what this person is to the character has room for it; nothing romantic unless they may court.
    bool Allows(const Npc& npc, CommunicationType type) const;
    /// They have this tie, or had it until they became an enemy.
    static bool HasOrHad(const Npc& npc, PersonalRelationshipType tie);
    /// The life that is played has been through a run: it is not being made or loaded.
    bool IsSettled() const;
    void Finish(const std::string& queue) const;

    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<Components::NpcComponent, Components::ParametersComponent>, ecs::Exc<Components::IsDeathEvent>>
        _npcs{this};

private:
    bool StopsInPrison() const;

    const std::string _name;
    const PrisonStops _prison;
    Succession _succession;
    ecs::Filter<ecs::Inc<Components::NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<Components::CharacterComponent, Components::CharacterSexualChanging>> _changed{this};
};

/// One that can also be asked for. The request stands on the NPC's entity, or names the NPC on an entity of its own.
template<class Request> class NpcRequestServer : public NpcRequestSystem {
protected:
    using NpcRequestSystem::NpcRequestSystem;
    /// The approach has the queue that came with the request.
    virtual void Serve(const Request& request, NpcApproach& approach) = 0;

private:
    bool HasRequests() const final { return !_requests.Empty(); }

    void TreatRequests(Treatment treatment) final {
        for (ecs::Entity entity : _requests) {
            const std::string queue = NpcApproach::TakeQueue(entity);
            if (treatment != Treatment::Serve) Finish(queue);
            if (treatment == Treatment::Postpone) continue;
            const Request request = entity.template At<Request>();
            const ecs::Entity npc = Sender(entity, request);
            if (entity.Has<Components::NpcComponent>())
                entity.template Remove<Request>();
            else
                entity.Destroy();
            if (treatment == Treatment::Serve)
                Approach(
                    npc, [&](NpcApproach& it) { Serve(request, it); }, queue);
        }
    }

    static ecs::Entity Sender(ecs::Entity entity, const Request& request) {
        if constexpr (requires { request.Npc; })
            return NpcApproach::FindLiving(request.Npc->Id);
        else if constexpr (requires { request.NpcId; })
            return NpcApproach::FindLiving(request.NpcId);
        else
            return entity;
    }

    ecs::Filter<ecs::Inc<Request>> _requests{this};
};

/// The chance of the last row that fits; 0 when none does.
template<class Fits> float LastChanceWhere(const std::vector<ChanceItem>& rows, Fits fits) {
    float chance = 0;
    for (const ChanceItem& row : rows)
        if (fits(static_cast<float>(row.ParameterValue), row.ChanceValue)) chance = row.ChanceValue;
    return chance;
}
