#pragma once

#include "game/ui/navigation/NavigationUtils.h"

#include <algorithm>

/// The rows of a system that shows one for each of its entities:
///
///     ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
///     EntityRows _rows{_blocks, {NavigationBlockType::Main}};
///     void Init() override { _rows.Follow(_dogs, [this](ecs::Entity dog) { Add(dog); }); }
class EntityRows {
public:
    EntityRows(const NavigationUtils::Blocks& blocks, std::vector<NavigationBlockType> shownIn)
        : _blocks(blocks), _shownIn(std::move(shownIn)) {}

    /// `add` gives whoever comes into the filter a row. It goes when they do.
    void Follow(const auto& filter, std::function<void(ecs::Entity)> add) {
        _listening = filter.Listen(std::move(add), [this](ecs::Entity left) { Remove(left); });
    }
    void Add(std::shared_ptr<EntityElement> row) {
        for (auto block : _shownIn) NavigationUtils::RegisterElement(_blocks, block, row.get());
        _rows.push_back(std::move(row));
    }

private:
    void Remove(ecs::Entity entity) {
        auto row = std::ranges::find(_rows, entity, [](const auto& known) { return known->Entity; });
        if (row == _rows.end()) return;
        for (auto block : _shownIn) NavigationUtils::RemoveElement(_blocks, block, row->get());
        _rows.erase(row);
    }

    const NavigationUtils::Blocks& _blocks;
    std::vector<NavigationBlockType> _shownIn;
    std::vector<std::shared_ptr<EntityElement>> _rows;
    ecs::ListenerToken _listening;
};
