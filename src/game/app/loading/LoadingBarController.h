#pragma once

#include "engine/ui/Controls.h"
#include "game/app/loading/LoadingOperation.h"

/// A bar that shows how far an operation is; its `Fill` is the share.
class LoadingBarController : public ui::Image {
public:
    using Image::Image;
    /// Begins the operation, and tells once when all of it is done.
    void Follow(LoadingOperation& operation, std::function<void()> onMaxProgressReached) {
        Start(Watch(&operation, std::move(onMaxProgressReached)));
    }

private:
    engine::Routine Watch(LoadingOperation* operation, std::function<void()> onMaxProgressReached) {
        operation->Begin();
        while (!operation->IsDone()) {
            Fill = operation->Progress();
            co_await engine::EndOfFrame();
        }
        Fill = 1;
        if (onMaxProgressReached) onMaxProgressReached();
    }
};
