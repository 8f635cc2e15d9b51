#pragma once

#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationUtils.h"

#include <optional>
#include <set>

namespace Adventure {

/// Entries of the island's menus that open a popup, not a screen. Picture and words are found by the entry's name.
class IslandEntry : public ecs::System, public INavigationElement {
public:
    explicit IslandEntry(std::set<NavigationElementType> types) : _types(std::move(types)) {}

    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::AdventureMain, this); }

    std::set<NavigationElementType> Types() override { return _types; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType type) override {
        StartActivity(type);
        return false;
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        return AdventureUtils::GetAdventureButtonData(type, *this);
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        return AdventureUtils::GetAdventureScreenData(type);
    }

protected:
    /// In the frame of the tap, before the activities run.
    virtual void StartActivity(NavigationElementType type) = 0;

    /// The button of an entry whose words stand in a file of its own.
    NavigationButtonData ButtonWith(NavigationElementType type, std::string title, std::string description) {
        return {.Icon = EntryIcon(type),
                .Title = std::move(title),
                .Description = std::move(description),
                .DisableState = !IsEnable(type)};
    }

private:
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};
    std::set<NavigationElementType> _types;
};

} // namespace Adventure
