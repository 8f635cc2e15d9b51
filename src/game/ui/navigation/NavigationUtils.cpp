/*
 * Lets features and screens reach navigation blocks through the filters they own, without keeping
 * any state here. Registration and the settings lookups search all blocks of a type, open or not,
 * while the functions that take ActiveBlocks see only open trees. Those without a block type work
 * on the top tree, which GetCurrentBlock finds by its Order. A lookup that finds no block answers
 * with null or an empty value, so callers need no check of their own before asking.
 */
#include "game/ui/navigation/NavigationUtils.h"

#include "game/model/person/PersonComponents.h"

using namespace Components;

namespace NavigationUtils {

namespace {

// Takes the first block of the type, while RegisterElement and RemoveElement go through all of
// them. The result shares ownership, so it stays valid even if the entity loses its component.
std::shared_ptr<NavigationBlock> Find(const Blocks& filter, NavigationBlockType blockType) {
    for (ecs::Entity entity : filter)
        if (auto& block = entity.At<BlockComponent>().Block; block->Type == blockType) return block;
    return nullptr;
}

} // namespace

void RegisterElement(const Blocks& filter, NavigationBlockType blockType, INavigationElement* element) {
    // lock() gives null when no shared_ptr owns the element. The aliasing constructor below then
    // makes a pointer that is not null but owns nothing, so dropping it deletes nothing.
    auto shared = element->weak_from_this().lock();
    // An element that nobody shares (a member, a test's own) must outlive the block.
    if (!shared) shared = std::shared_ptr<INavigationElement>(std::shared_ptr<void>(), element);
    for (ecs::Entity entity : filter)
        if (auto& block = entity.At<BlockComponent>().Block; block->Type == blockType) block->RegisterElement(shared);
}

void RemoveElement(const Blocks& filter, NavigationBlockType blockType, INavigationElement* element) {
    // Holds the element for the whole loop: a block may own the last reference, and the next round
    // would otherwise use a deleted object.
    auto alive = element->weak_from_this().lock();
    for (ecs::Entity entity : filter)
        if (auto& block = entity.At<BlockComponent>().Block; block->Type == blockType) block->RemoveElement(*element);
}

NavigationButtonData GetElementButtonData(const Blocks& filter, NavigationBlockType blockType,
                                          NavigationElementType type, INavigationElement* element) {
    auto block = Find(filter, blockType);
    // Empty data comes back both for a missing block and for a type the block has nothing on. The
    // element is dereferenced as soon as a block is found, so it must not be null.
    return block ? block->GetElementButtonData(type, *element).value_or(NavigationButtonData{})
                 : NavigationButtonData{};
}

NavigationScreenData GetElementScreenData(const Blocks& filter, NavigationBlockType blockType,
                                          NavigationElementType type) {
    auto block = Find(filter, blockType);
    return block ? block->GetElementScreenData(type).value_or(NavigationScreenData{}) : NavigationScreenData{};
}

std::vector<NavigationElementType> GetChildren(const Blocks& filter, NavigationBlockType blockType,
                                               NavigationElementType type) {
    auto block = Find(filter, blockType);
    return block ? block->GetChild(type) : std::vector<NavigationElementType>();
}

std::vector<std::shared_ptr<INavigationElement>> GetElements(const Blocks& filter, NavigationBlockType blockType,
                                                             NavigationElementType type) {
    auto block = Find(filter, blockType);
    return block ? block->GetElements(type) : std::vector<std::shared_ptr<INavigationElement>>();
}

std::shared_ptr<NavigationBlock> FindActive(const ActiveBlocks& filter, NavigationBlockType blockType) {
    for (ecs::Entity entity : filter)
        if (auto& block = entity.At<BlockComponent>().Block; block->Type == blockType) return block;
    return nullptr;
}

std::shared_ptr<NavigationPoint> GetCurrentPoint(const ActiveBlocks& filter, NavigationBlockType blockType) {
    auto block = FindActive(filter, blockType);
    return block ? block->CurrentPoint() : nullptr;
}

std::shared_ptr<NavigationBlock> GetCurrentBlock(const ActiveBlocks& filter) {
    // With three open trees this is 2, the order that the last one opened was given. With none it
    // is -1, and the loop does not run. A gap in the orders, such as 0 and 2 with a count of 2,
    // would match nothing and look as if no menu were open.
    int last = static_cast<int>(filter.Count()) - 1;
    for (ecs::Entity entity : filter)
        if (entity.At<Active>().Order == last) return entity.At<BlockComponent>().Block;
    return nullptr;
}

std::shared_ptr<NavigationPoint> GetCurrentPoint(const ActiveBlocks& filter) {
    auto block = GetCurrentBlock(filter);
    return block ? block->CurrentPoint() : nullptr;
}

NavigationPoints GetPointsToDisplay(const ActiveBlocks& filter) {
    auto block = GetCurrentBlock(filter);
    return block ? block->GetPointsToDisplay() : NavigationPoints();
}

NavigationPoints GetChildPointsOf(const ActiveBlocks& filter, NavigationElementType type) {
    auto block = GetCurrentBlock(filter);
    return block ? block->GetChildPointsOf(type) : NavigationPoints();
}

std::shared_ptr<Npc> NpcOf(const NavigationPoint& point) {
    const auto* npc = EntityOf(point).TryGet<NpcComponent>();
    return npc ? npc->Npc : nullptr;
}

} // namespace NavigationUtils
