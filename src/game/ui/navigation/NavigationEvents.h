#pragma once

#include "game/core/EventSystem.h"
#include "game/ui/navigation/NavigationBlock.h"

namespace Messages {

/// A list button was tapped.
struct NavigationPointClick : ClassMessage {
    explicit NavigationPointClick(std::shared_ptr<NavigationPoint> point) : Point(std::move(point)) {}
    std::shared_ptr<NavigationPoint> Point;
};
struct NavigationBackClick : ClassMessage {};
struct NavigationHomeClick : ClassMessage {};

} // namespace Messages

namespace Components {
namespace Events {}
using namespace Events;
} // namespace Components

/// Requests are posted on a fresh entity: `world.Post(NavigationHome{})`. While a screen slides they are lost.
namespace Components::Events {

struct NavigationPointClick {
    std::shared_ptr<::NavigationPoint> NavigationPoint;
};
struct NavigationBack {};
struct NavigationHome {};
struct NavigationDeactivateAllBlocks {};
struct NavigationInstantChangePoint {
    ::NavigationElementType NavigationElementType{};
};
struct NavigationActivateBlock {
    NavigationBlockType BlockType{};
};

/// Every change of the current point.
struct NavigationPointChanged {
    std::shared_ptr<NavigationPoint> PreviousPoint, CurrentPoint;
    ::TransitionType TransitionType{};
};

/// An entry was tapped, whether or not the tap led into it. Features act on this in their Run step.
struct NavElementInteraction {
    NavigationElementType Type{};
    std::shared_ptr<INavigationElement> NavElement;
    bool IsTransition = false;
};

} // namespace Components::Events
