#pragma once

#include "engine/ecs/System.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/model/person/PersonComponents.h"

#include <optional>
#include <vector>

namespace Adventure {

/// The island's world for whoever is no system of it: screens, settings, helpers. Without that world it is empty.
///
///     Island().ValueOf(CharacterParameterType::Supplies).Inc(5);
///     Island().Send(QuestStepEnd{AdventureQuestTrigger::Island3});
class AdventureModel : public ecs::System {
public:
    using EntityList = std::vector<ecs::Entity>;

    /// As the pipeline takes it in.
    static const std::shared_ptr<AdventureModel>& Shared();
    ecs::World* World() const { return _life.expired() ? nullptr : *_life.lock(); }

    // ---- lists of this moment
    EntityList CharacterEntities() const { return Listed(_characterFilter); }
    /// The living.
    EntityList NpcEntities() const { return Listed(_npcFilter); }
    bool IsAlone() const { return !_characterFilter.Empty() && _npcFilter.Empty(); }
    EntityList SpecsEntities() const { return Listed(_specsFilter); }
    /// Also those who have died on the way.
    EntityList CompanionEntities() const { return Listed(_companionsFilter); }
    EntityList CampEntities() const { return Listed(_campFilter); }
    EntityList ItemEntities() const { return Listed(_itemsFilter); }
    EntityList OpenInventoryRequests() const { return Listed(_inventoryRequests); }
    template<class Filter> static EntityList Listed(const Filter& filter) {
        EntityList list;
        for (ecs::Entity entity : filter) list.push_back(entity);
        return list;
    }

    /// A copy; those of a new run while the world has none.
    Flags GetFlags() const;
    /// A hike's before a trip's before a night's.
    ecs::Entity GetCurrentEncounter() const;
    /// None before the run is set up.
    ecs::Entity CastawayEntity() const { return _characterFilter.First(); }
    bool Holds(ItemType type) const;
    /// The survivor whose screen is open.
    ecs::Entity OpenSurvivor() const;

    // ---- what a run has one of; these throw without a run
    Flags& LiveFlags() const { return _flagsFilter.First().At<Flags>(); }
    Character& Castaway() const { return *CastawayEntity().At<Components::CharacterComponent>().Character; }
    CampComponent& Camp() const { return _campFilter.First().At<CampComponent>(); }
    /// Not to be kept: an item that raises a maximum replaces the object.
    Parameter& ValueOf(CharacterParameterType type) const;
    Parameter& ValueOf(CampParameterType type) const;

    template<class Component> void Send(Component component) const {
        if (ecs::World* world = World()) world->Post(std::move(component));
    }
    bool IsPaused() const { return !_pauses.Empty(); }
    /// Lets everybody go on who waits for the book or a revival.
    void UnpauseInteraction() const;

private:
    template<class... T> using With = ecs::Filter<ecs::Inc<T...>>;
    template<class... T>
    using Living = ecs::Filter<ecs::Inc<Components::NpcComponent, T...>, ecs::Exc<Components::DeadNpcComponent>>;

    /// Learns of the world when the filters do, before any system begins.
    struct Anchor : ecs::SystemField {
        explicit Anchor(AdventureModel* owner) : SystemField(owner), _owner(owner) {}
        void Bind(ecs::World& world, const ecs::SharedObjects&) override { _owner->_life = world.Life(); }
        AdventureModel* _owner;
    };

    std::weak_ptr<ecs::World*> _life;
    Anchor _anchor{this};
    With<Components::CharacterComponent, CharacterParameters> _characterFilter{this};
    Living<NpcParameters> _npcFilter{this};
    Living<NpcParameters, NpcProfession> _specsFilter{this};
    With<Components::NpcComponent, NpcParameters, NpcCompanion> _companionsFilter{this};
    With<CampComponent> _campFilter{this};
    With<AdventureItem> _itemsFilter{this};
    With<ExploreEncounterComponent> _exploreEncounterFilter{this};
    With<TripForSuppliesEncounterComponent> _tripForSuppliesEncounterFilter{this};
    With<NightEncounterComponent> _nightEncounterFilter{this};
    With<Flags> _flagsFilter{this};
    With<OpenInventoryPageRequest> _inventoryRequests{this};
    With<PauseInteraction> _pauses{this};
};

inline AdventureModel& Island() { return *AdventureModel::Shared(); }

// ---- about one survivor, living or dead
inline Npc& SurvivorOf(ecs::Entity survivor) { return *survivor.At<Components::NpcComponent>().Npc; }
Parameter& StandingOf(ecs::Entity survivor, NpcParameterType type);
/// None for an ordinary survivor, and for nobody.
std::optional<NpcProfessionType> ProfessionOf(ecs::Entity survivor);

} // namespace Adventure
