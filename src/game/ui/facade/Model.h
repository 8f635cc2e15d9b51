#pragma once

#include "engine/Runtime.h"
#include "engine/ecs/System.h"
#include "game/core/EventSystem.h"
#include "game/model/Participants.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/navigation/NavigationBlock.h"

#include <set>
#include <string>
#include <vector>

class AssetItem;
class Dog;
namespace Save {
struct UsageTracking;
}

namespace Vitora {

/// Whoever has no world of their own (views, services, settings) reads and changes the one that runs now through this.
/// It stands in each pipeline; the pipeline that was started last gives the world.
///
///     Vitora::Model::Instance().Send(SaveDataRequest{.Async = true});
class Model : public ecs::System {
public:
    static Model& Instance() { return *Shared(); }
    /// As a pipeline takes it in.
    static const std::shared_ptr<Model>& Shared();

    // ---- what there is; without a world all of it is empty
    ecs::World* World() const { return _anchor.Home(); }
    /// The entities that carry a component, in the order in which they got it.
    template<class Component, class... Without> std::vector<ecs::Entity> GetEntities() const {
        std::vector<ecs::Entity> found;
        if (ecs::World* world = World())
            for (ecs::Entity entity : ecs::Query<ecs::Inc<Component>, ecs::Exc<Without...>>(*world))
                found.push_back(entity);
        return found;
    }
    template<class Component> ecs::Entity GetFirst() const {
        ecs::World* world = World();
        return world ? ecs::Query<ecs::Inc<Component>>(*world).First() : ecs::Entity();
    }
    std::vector<ecs::Entity> GetCharacterEntities() const { return GetEntities<Components::CharacterComponent>(); }
    bool TryGetCharacterEntity(const std::string& id, ecs::Entity& characterEntity) const;
    /// The player's character; none before a life begins.
    std::shared_ptr<Character> GetCharacter() const;
    std::vector<ecs::Entity> GetNpcEntities() const { return GetEntities<Components::NpcComponent>(); }
    std::vector<ecs::Entity> GetAliveNpcEntities() const {
        return GetEntities<Components::NpcComponent, Components::DeadNpcComponent>();
    }
    /// In the order of the ids.
    std::vector<ecs::Entity> GetNpcEntities(const std::vector<std::string>& ids) const;

    /// All things, also those of dealers; `Belongings::Of` gives somebody's.
    std::vector<ecs::Entity> GetAssetsEntities() const;
    std::vector<ecs::Entity> GetCharacterRealEstateAssetsEntities() const;
    std::vector<ecs::Entity> GetDogsEntities() const;
    /// In the order of the world.
    std::vector<ecs::Entity> GetDogsEntities(const std::vector<std::string>& ids) const;
    /// Those that are stolen too.
    std::vector<ecs::Entity> GetCharacterAnimalsEntities() const;
    std::vector<ecs::Entity> GetCharacterDogsEntities() const;
    ecs::Entity GetFirstOrDefaultCharacterDogEntity(const std::function<bool(ecs::Entity)>& condition = {}) const;
    /// Who is gone is left out.
    ParticipantEntities GetParticipantEntities(const std::vector<Save::Participants>& participants) const;
    /// What this life has used up of a scene; made at the first question. Throws when there is no life.
    Save::UsageTracking& GetInteractivityUsageTracking(const std::string& id) const;

    /// From 0 to 1, as the wealth bar shows it; 0 for nobody and for who has no purse.
    float GetWealth(const Person* person) const;

    /// In the order of the calendar.
    std::vector<ecs::Entity> GetDailyRewardEntities() const;
    std::vector<ecs::Entity> GetEventEntities() const;
    bool IsJobRequirementsDisabled() const;

    std::shared_ptr<NavigationPoint> GetCurrentNavPoint() const;
    std::shared_ptr<NavigationBlock> GetCurrentNavBlock() const;
    NavigationPoints GetNavPointsToDisplay() const;
    NavigationPoints GetChildNavPointsOf(NavigationElementType type) const;
    /// The person whose screen the way through the main menus leads through.
    std::shared_ptr<Npc> GetLastNpcFromNavChain() const;
    std::shared_ptr<AssetItem> GetLastAssetInChain() const;
    std::shared_ptr<Dog> GetLastDogFromNavChain() const;

    const std::shared_ptr<ITracker>& GetTracker() const { return _tracker.Get(); }
    const std::shared_ptr<IPermanentTracker>& GetPermanentTracker() const { return _permanentTracker.Get(); }

    // ---- what can be done; without a world nothing happens
    /// Puts a request or event into the world. The systems of the next run see it.
    template<class Component> void Send(Component component) const {
        if (ecs::World* world = World()) world->Post(std::move(component));
    }
    /// Begins the next year, unless something of this one is still under way.
    void NextIteration() const;
    /// Whether `NextIteration` would refuse, and because of what.
    std::vector<std::string> BlocksOfNextIteration() const;
    /// As if the player tapped the first entry of this type.
    void SendPointClickOfType(NavigationElementType type) const;
    /// One step back in the menus, unless a popup is open.
    void SwipeBack() const;
    /// The open popup was told to hide. What is pressed in it until then does not count.
    bool HasHideCurrentPopupComponent() const;
    /// No popup is up and no screen slides.
    bool AllClearOnMainScreen() const;
    void TrackNewCharacterCreation() const;

    /// A year never begins while somebody carries such a component.
    template<class Component> static bool HoldsUpTheYear(std::string name) {
        YearBlockers().push_back({std::move(name), ecs::IdOf<Component>()});
        return true;
    }

private:
    struct YearBlocker {
        std::string Name;
        ecs::TypeId Type;
    };
    static std::vector<YearBlocker>& YearBlockers();

    /// Knows whether the world of the last start still lives.
    struct Anchor : ecs::SystemField {
        using ecs::SystemField::SystemField;
        void Bind(ecs::World& world, const ecs::SharedObjects&) override { _life = world.Life(); }
        ecs::World* Home() const { return _life.expired() ? nullptr : *_life.lock(); }
        std::weak_ptr<ecs::World*> _life;
    };
    Anchor _anchor{this};
    ecs::Service<ITracker> _tracker{this};
    ecs::Service<IPermanentTracker> _permanentTracker{this};
};

} // namespace Vitora

/// `HOLDS_UP_THE_YEAR(ChangeOccupationRequest);` in the source file that owns the component.
#define HOLDS_UP_THE_YEAR(Component)                                                                                   \
    [[maybe_unused]] static const bool REFLECT_JOIN(holdsUpTheYear_, __COUNTER__) =                                    \
        ::Vitora::Model::HoldsUpTheYear<Component>(#Component)
