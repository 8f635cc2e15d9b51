#pragma once

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/platform/AdsSdk.h"
#include "engine/ui/Stage.h"

namespace AdsUtils {

/// In units of the canvas, on a screen of so many pixels and dots an inch; unless told, the window as it opens.
inline float GetBannerHeight(float screenHeight = 844, float dpi = 160) {
    std::optional<float> points = engine::Single<engine::AdsSdk>().BannerHeight();
    if (!points) engine::LogInfo("Used default banner size");
    return ui::Stage::Height * (points.value_or(50) * (dpi / 160) / screenHeight);
}

} // namespace AdsUtils
