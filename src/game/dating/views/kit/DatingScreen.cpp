/*
 * Reads the current place from the navigation of the whole game, and asks for another by sending
 * the events that a tap would send.
 */
#include "game/dating/views/kit/DatingScreen.h"

#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"

namespace DatingSim {

std::optional<NavigationElementType> CurrentScreenType() {
    const auto point = Vitora::Model::Instance().GetCurrentNavPoint();
    return point ? std::optional(point->Type) : std::nullopt;
}

void GoTo(NavigationElementType screen) {
    const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    if (!block || CurrentScreenType() == screen) return;
    // Where several points share the type, the first is taken; where none has it, no event goes
    // out.
    if (const auto points = block->GetPointsOfType(screen); !points.empty())
        EventSystem::Send(Messages::NavigationPointClick(points.front()));
}

DatingScreen::DatingScreen() {
    Back.OnClick = [] { EventSystem::Send<Messages::NavigationBackClick>(); };
}

} // namespace DatingSim
