#pragma once

#include "game/stories/selection/StoryCast.h"

namespace Components {

/// A story that waits or is on the screen, on an entity of its own.
struct StoryComponent {
    std::shared_ptr<IStoryStep> Configuration; ///< the step that asked for it, if one did
    ::StoryType StoryType = ::StoryType::AgePlus;
    std::shared_ptr<const ::StoryHeader> StoryHeader;
    std::shared_ptr<const ::StoryBody> StoryBody;
    StoryCast Cast;
    std::string PopupQueueId; ///< where the requester named none, empty until the story starts
    std::shared_ptr<::VariableStorage> VariableStorage;
    bool IsStarted = false;
    std::optional<std::size_t> SelectedAnswerIndex;

    const std::string& Id() const { return StoryHeader->StoryId; }
    const StoryAnswer& SelectedAnswer() const { return StoryBody->Answers[*SelectedAnswerIndex]; }
};

} // namespace Components
