#pragma once

#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

/// Fills a record with one entry for each person who has a component.
template<class Record, class Component, class Role = Components::PersonComponent>
class PersonSetter : public SaveSetter<Record> {
    ecs::Filter<ecs::Inc<Role, Component>> _owners{this};

    static const std::string& IdOf(const Components::PersonComponent& owner) { return owner.Person->Id; }
    static const std::string& IdOf(const Components::NpcComponent& owner) { return owner.Npc->Id; }

    void Fill(Record& record) final {
        for (ecs::Entity owner : _owners) Add(record, IdOf(owner.At<Role>()), owner.At<Component>());
    }
    virtual void Add(Record& record, const std::string& id, const Component& component) = 0;
};
/// For NPCs, also those who are only here for a service and have no `PersonComponent`.
template<class Record, class Component> using NpcSetter = PersonSetter<Record, Component, Components::NpcComponent>;
