#pragma once

#include "game/ui/popups/PopupViewManager.h"

/// The question or reply of a story as it is on the screen.
struct ShownStory {
    std::string Id, Header, Text;
    std::vector<ui::Button*> Buttons; ///< the dice too

    /// None while another popup is open, or none.
    static std::optional<ShownStory> Now() {
        const PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        if (!popup || popup->Template() != "StoryPopupView") return std::nullopt;
        ShownStory shown{popup->OwnerId, popup->Find<ui::Text>("header")->Value,
                         popup->Find<ui::Text>("content")->Value};
        popup->Each<ActionButtonView>([&](ActionButtonView& view) { shown.Buttons.push_back(&view.Button); });
        return shown;
    }
};
