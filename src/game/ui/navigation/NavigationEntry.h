#pragma once

#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

/// The simplest feature in a menu: one entry that does something when it is tapped, without a screen of its own.
///
///     class SendReportSystem : public NavigationEntry {
///     public:
///         SendReportSystem() : NavigationEntry(NavigationBlockType::Menu, NavigationElementType::SendReport) {}
///     private:
///         void OnTap() override { ... }
///     };
class NavigationEntry : public ecs::System, public INavigationElement {
public:
    NavigationEntry(NavigationBlockType block, NavigationElementType type) : _block(block), _type(type) {}

    void Init() override { NavigationUtils::RegisterElement(_blocks, _block, this); }
    void Run() override {
        for (ecs::Entity entity : _interactions)
            if (entity.At<Components::NavElementInteraction>().Type == _type) OnTap();
    }
    std::set<NavigationElementType> Types() override { return {_type}; }
    bool OnClick(NavigationElementType) override { return false; }

protected:
    /// In the frame after the tap, as all rules.
    virtual void OnTap() = 0;

    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};

private:
    ecs::Filter<ecs::Inc<Components::NavElementInteraction>> _interactions{this};
    NavigationBlockType _block;
    NavigationElementType _type;
};

/// Entries that lead on to lists of their own: the default buttons, with an arrow.
class NavigationDoor : public ecs::System, public INavigationElement {
public:
    NavigationDoor(NavigationBlockType block, std::set<NavigationElementType> types)
        : _block(block), _types(std::move(types)) {}

    void Init() override { NavigationUtils::RegisterElement(_blocks, _block, this); }
    std::set<NavigationElementType> Types() override { return _types; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, _block, type, this);
        data.CanTransition = true;
        return data;
    }

protected:
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};

private:
    NavigationBlockType _block;
    std::set<NavigationElementType> _types;
};
