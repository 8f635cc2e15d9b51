/*
 * Registers the popup requests and the button event as one-frame types, and throws
 * std::logic_error naming the record's class.
 */
#include "game/ui/popups/ShowPopup.h"

#include "engine/ecs/Catalog.h"

#include <stdexcept>

void PopupToShow<>::Show(PopupViewManager&, std::type_index type, const std::shared_ptr<void>&) {
    throw std::logic_error(std::string("no view shows a ") + type.name());
}

REGISTER_ONE_FRAME(ShowPopup);
REGISTER_ONE_FRAME(HideCurrentPopup);
REGISTER_ONE_FRAME(PopupButtonClick);
