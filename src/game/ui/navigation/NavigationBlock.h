#pragma once

#include "engine/ecs/System.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationSettings.h"

#include <map>

/// One step of the way that the player has walked through the menus.
struct NavigationPoint {
    NavigationElementType Type{};
    std::shared_ptr<INavigationElement> Element;
    /// How far the list of this point's screen was scrolled when it was left.
    float ScrollOffset = 0;

    /// What the element says, else what the current block has for its type.
    NavigationButtonData GetButtonData() const;
    NavigationScreenData GetScreenData() const;
};

using NavigationPoints = std::vector<std::shared_ptr<NavigationPoint>>;

/// A titled section of a list.
struct NavigationPointsGroup {
    std::string Name;
    int Order = 0;
    ::NavigationPoints NavigationPoints;
};

/// One tree of menus: who serves which entries, and the way walked so far with the root at its start.
class NavigationBlock {
public:
    NavigationBlock(NavigationBlockType type, NavigationElementType mainElementType, NavigationElementsSet settings)
        : Type(type), MainElementType(mainElementType), _settings(std::move(settings)) {}

    const NavigationBlockType Type;
    const NavigationElementType MainElementType;
    const NavigationPoints& NavigationChain() const { return _chain; }
    /// After the last step out it still names the root.
    const std::shared_ptr<NavigationPoint>& CurrentPoint() const { return _currentPoint; }
    bool IsEmptyChain() const { return _chain.empty(); }

    void RegisterElement(const std::shared_ptr<INavigationElement>& element);
    void RemoveElement(INavigationElement& element);
    /// Fails for a type that nobody ever registered.
    const std::vector<std::shared_ptr<INavigationElement>>& GetElements(NavigationElementType type) const;
    NavigationPoints GetPointsOfType(NavigationElementType type) const;
    std::vector<NavigationElementType> GetChild(NavigationElementType type) const;
    NavigationPoints GetChildPointsOf(NavigationElementType type) const;
    /// The entries of the current screen.
    NavigationPoints GetPointsToDisplay() const;

    void ToPoint(std::shared_ptr<NavigationPoint> point, TransitionType transitionType);
    void ClearNavigationChain();
    void ToRootPoint();
    void ToPointInstant(std::shared_ptr<NavigationPoint> point);
    void ToFirstPointOfType(NavigationElementType type);
    void ToPreviousPoint();
    /// Makes room for a point that takes the top one's place. The current point stays, and nobody is told.
    void DropTopPoint() { _chain.pop_back(); }
    /// Whether the tap moved into the point.
    bool HandlePointClick(const std::shared_ptr<NavigationPoint>& point);

    /// Of several the one nearest the root.
    std::shared_ptr<INavigationElement>
    GetLastElementInChain(const std::function<bool(INavigationElement&)>& predicate) const;
    template<class T> std::shared_ptr<T> GetLastElementInChain() const {
        return std::dynamic_pointer_cast<T>(
            GetLastElementInChain([](INavigationElement& element) { return dynamic_cast<T*>(&element) != nullptr; }));
    }

    std::optional<NavigationButtonData> GetElementButtonData(NavigationElementType type,
                                                             INavigationElement& element) const;
    std::optional<NavigationScreenData> GetElementScreenData(NavigationElementType type) const;

private:
    void PushRoot();

    NavigationElementsSet _settings;
    std::map<NavigationElementType, std::vector<std::shared_ptr<INavigationElement>>> _elements;
    NavigationPoints _chain;
    std::shared_ptr<NavigationPoint> _currentPoint;
};

namespace Components {

struct BlockComponent {
    std::shared_ptr<NavigationBlock> Block;
};

/// Marks the block of an opened menu tree. The one opened last is the current one.
struct Active {
    int Order = 0;
};

} // namespace Components
