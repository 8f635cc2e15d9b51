#pragma once

#include "game/ui/navigation/NavigationBlock.h"

class Npc;

/// How features and screens reach the blocks of their world. A system hands over its own filters:
///
///     ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
///     void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }
namespace NavigationUtils {

using Blocks = ecs::Query<ecs::Inc<Components::BlockComponent>>;
using ActiveBlocks = ecs::Query<ecs::Inc<Components::BlockComponent, Components::Active>>;

void RegisterElement(const Blocks& filter, NavigationBlockType blockType, INavigationElement* element);
void RemoveElement(const Blocks& filter, NavigationBlockType blockType, INavigationElement* element);
/// Icon, title and description as the settings have them, locked when the element is not enabled. Features set their
/// own fields on top. A type without settings gets empty data.
NavigationButtonData GetElementButtonData(const Blocks& filter, NavigationBlockType blockType,
                                          NavigationElementType type, INavigationElement* element);
NavigationScreenData GetElementScreenData(const Blocks& filter, NavigationBlockType blockType,
                                          NavigationElementType type);
std::vector<NavigationElementType> GetChildren(const Blocks& filter, NavigationBlockType blockType,
                                               NavigationElementType type);
std::vector<std::shared_ptr<INavigationElement>> GetElements(const Blocks& filter, NavigationBlockType blockType,
                                                             NavigationElementType type);

/// All of these give none without such a block.
std::shared_ptr<NavigationPoint> GetCurrentPoint(const ActiveBlocks& filter, NavigationBlockType blockType);
std::shared_ptr<NavigationPoint> GetCurrentPoint(const ActiveBlocks& filter);
std::shared_ptr<NavigationBlock> GetCurrentBlock(const ActiveBlocks& filter);
NavigationPoints GetPointsToDisplay(const ActiveBlocks& filter);
NavigationPoints GetChildPointsOf(const ActiveBlocks& filter, NavigationElementType type);
std::shared_ptr<NavigationBlock> FindActive(const ActiveBlocks& filter, NavigationBlockType blockType);

template<class T> std::shared_ptr<T> GetLastElementInChain(const ActiveBlocks& filter, NavigationBlockType blockType) {
    auto block = FindActive(filter, blockType);
    return block ? block->GetLastElementInChain<T>() : nullptr;
}

/// The person, animal or belonging whose screen the way leads through: the entity of the wrapper nearest the root that
/// carries this component.
template<class Component> ecs::Entity GetLastEntityInChain(const ActiveBlocks& filter, NavigationBlockType blockType) {
    auto block = FindActive(filter, blockType);
    if (!block) return {};
    auto element = block->GetLastElementInChain([](INavigationElement& candidate) {
        auto* wrapper = dynamic_cast<EntityElement*>(&candidate);
        return wrapper && wrapper->Entity.Has<Component>();
    });
    return element ? static_cast<EntityElement&>(*element).Entity : ecs::Entity();
}

/// The entity that a point stands for; none for all other points.
inline ecs::Entity EntityOf(const NavigationPoint& point) {
    auto* wrapper = dynamic_cast<EntityElement*>(point.Element.get());
    return wrapper ? wrapper->Entity : ecs::Entity();
}
/// The same for somebody.
std::shared_ptr<Npc> NpcOf(const NavigationPoint& point);

} // namespace NavigationUtils
