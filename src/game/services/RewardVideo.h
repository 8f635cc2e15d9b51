#pragma once

#include "engine/Reflect.h"

#include <functional>
#include <string>

ENUM(VideoProcess, None, Showing, End)
ENUM(VideoShowSuccess, None, Success, Failed)

/// How a feature offers something for a video that is watched to its end: it posts a request while there is a
/// RewardVideo without a status, keeps that video's id, and reads the outcome from the status the video then gets.
namespace Components {

struct RewardVideo {
    std::string ID;
};
struct RewardVideoStatus {
    ::VideoProcess VideoProcess = ::VideoProcess::None;
    VideoShowSuccess VideoSuccess = VideoShowSuccess::None;
};
struct ShowRewardVideoRequest {};

/// For who would rather be called.
struct RewardCallbackComponent {
    std::function<void()> AddRewardCallback, AddDismissCallback;
};

} // namespace Components
