#pragma once

#include "game/ui/kit/Effects.h"
#include "game/ui/kit/pool/TemplateInstancesProvider.h"

/// One from the pool, to which it goes back when it has landed.
inline FlyingIcon& ProvideFlyingIcon(ui::Element& parent, const std::string& targetId, const ui::Sprite& picture) {
    auto make = [=] { return std::make_unique<FlyingIcon>(targetId, picture); };
    ui::Element& icon = TemplateInstancesProvider::Provide("FlyingIcon/" + targetId + "/" + picture, make, parent);
    icon.Active = true;
    return static_cast<FlyingIcon&>(icon);
}
