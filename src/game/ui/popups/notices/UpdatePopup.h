#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/ui/popups/Popup.h"

/// Tells once what an update has brought. What it says is in `NewContentPreviewSettings`.
struct UpdatePopup : Popup {
    bool IgnorePopupQueueComplition = false;
};

struct NewContentPreviewSettings : Settings::Base {
    FIELDS(NewContentPreviewSettings, _localizedText, RelocationType, CustomSign, MainSprite, ItemsSprites)
    /// "title", "description", "first_description" to "fourth_description", "button/description", "button/later"
    LocalizedText _localizedText{"app/NewContentPreview"};
    /// Where the way to the new content begins.
    NavigationElementType RelocationType = NavigationElementType::ActivitiesScreen;
    ui::Sprite CustomSign;
    ui::Sprite MainSprite = "🎪";
    std::vector<ui::Sprite> ItemsSprites{"🧺", "🌇", "🏺", "🐎"};
};
