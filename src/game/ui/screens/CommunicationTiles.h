#pragma once

#include "game/ui/screens/ListButtons.h"

/// What can be done with a person or a dog, on their screen.
namespace CommunicationTiles {

/// Locked ones last. The same things to do keep their places, used up or not: nothing moves under the player's finger.
inline void Show(ui::List& list, NavigationPoints points) {
    std::vector<CommunicationButtonView*> tiles;
    for (ui::Element* child : list.Children())
        if (!child->Dying()) tiles.push_back(static_cast<CommunicationButtonView*>(child));
    auto pointOf = [&](const CommunicationButtonView* tile) {
        return std::ranges::find(points, tile->Point()->Type, [](const auto& point) { return point->Type; });
    };
    if (tiles.size() == points.size() &&
        std::ranges::all_of(tiles, [&](auto* tile) { return pointOf(tile) != points.end(); })) {
        for (CommunicationButtonView* tile : tiles) tile->Initialize(*pointOf(tile));
        return;
    }
    list.Clear();
    std::ranges::stable_partition(points, [](const auto& entry) { return entry->Element->IsEnable(entry->Type); });
    for (const auto& entry : points) list.Add<CommunicationButtonView>().Initialize(entry);
}

} // namespace CommunicationTiles
