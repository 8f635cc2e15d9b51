#pragma once

#include <functional>

namespace Adventure {

/// Plays a video for a reward; one of the two is called when it is over. Nothing can be pressed until then. False, and
/// nothing happens, when no video is at hand.
bool TryWatchVideo(std::function<void()> watched, std::function<void()> dismissed = {});

} // namespace Adventure
