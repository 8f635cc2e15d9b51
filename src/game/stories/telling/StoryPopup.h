#pragma once

#include "game/stories/packs/StoryPopupDesignType.h"
#include "game/ui/popups/Popup.h"

class Person;

struct StoryButtonSettings {
    std::string Title; ///< an emoji at its beginning becomes the icon
    std::function<void()> Action;
};

/// The question of a story, or the reply to its answer. Only its buttons close it.
struct StoryPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const { return "Story: " + OwnerId; }

    std::string HeaderText;
    std::string ContentText;
    bool StoryRateAutoShow = false; ///< the panel for rating slides in by itself
    bool IsStoryPopup = false;      ///< it is the question that is rated, not the reply
    std::vector<::StoryButtonSettings> StoryButtonSettings;
    StoryPopupDesignType PopupDesignType = StoryPopupDesignType::Pink;
    /// Who and what stands on the stage.
    std::vector<ui::Sprite> Scene;
    std::shared_ptr<::Person> Person;
};
