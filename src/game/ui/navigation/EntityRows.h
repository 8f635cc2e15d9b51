#pragma once

#include "game/ui/navigation/NavigationUtils.h"

#include <algorithm>

/// The rows of a system that shows one for each of its entities:
///
///     ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
///     EntityRows _rows{_blocks, {NavigationBlockType::Main}};
class EntityRows {
public:
    EntityRows(const NavigationUtils::Blocks& blocks, std::vector<NavigationBlockType> shownIn)
        : _blocks(blocks), _shownIn(std::move(shownIn)) {}

    void Add(std::shared_ptr<EntityElement> row) {
        for (auto block : _shownIn) NavigationUtils::RegisterElement(_blocks, block, row.get());
        _rows.push_back(std::move(row));
    }
    void Remove(ecs::Entity entity) {
        auto row = std::ranges::find(_rows, entity, [](const auto& known) { return known->Entity; });
        if (row == _rows.end()) return;
        for (auto block : _shownIn) NavigationUtils::RemoveElement(_blocks, block, row->get());
        _rows.erase(row);
    }

private:
    const NavigationUtils::Blocks& _blocks;
    std::vector<NavigationBlockType> _shownIn;
    std::vector<std::shared_ptr<EntityElement>> _rows;
};
