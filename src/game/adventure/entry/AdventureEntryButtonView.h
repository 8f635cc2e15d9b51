#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/entry/Countdown.h"
#include "game/core/EventSystem.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/kit/Shake.h"

namespace Adventure {

/// The island's button on the main screen of a life. It appears with the announcement.
class AdventureEntryButtonView : public ui::Element, public EventListener {
public:
    static constexpr const char* Id = "AdventureEntryButton";
    AdventureEntryButtonView(ui::Element* parent, std::string name);

private:
    void UpdateAdventureButtonState();
    static void OnClick();

    ui::Button _button{this, "islandButton"};
    Countdown _countdown{this, "countdown"};
    FlyingIconTarget _icon{this, "islandIcon", Id};
    Shake _shake{*this};
};

} // namespace Adventure
