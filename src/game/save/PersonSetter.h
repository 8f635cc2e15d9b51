#pragma once

#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

/// Fills a record with one entry for each person who has a component.
template<class Record, class Component, class Role = Components::PersonComponent>
class PersonSetter : public SaveSetter<Record> {
    ecs::Filter<ecs::Inc<Role, Component>> _owners{this};

    void Fill(Record& record) final {
        for (ecs::Entity owner : _owners)
            Add(record, owner.At<Components::PersonComponent>().Person->Id, owner.At<Component>());
    }
    virtual void Add(Record& record, const std::string& id, const Component& component) = 0;
};
/// The same without the character.
template<class Record, class Component> using NpcSetter = PersonSetter<Record, Component, Components::NpcComponent>;
