#pragma once

#include "game/core/SettingsProvider.h"

/// Which of the things that a game asks of its machine are switched on. Read once, at the start.
struct PlatformSettings : Settings::Base {
    FIELDS(PlatformSettings, Analytics, AttributionAnswer, Ads, PlaceholderVideo, Notifications)
    /// Events and crashes are written to `analytics.log`.
    bool Analytics = true;
    /// A JSON object with "af_status" and perhaps "media_source".
    std::string AttributionAnswer = R"({"af_status":"Organic"})";
    /// Our own posters as banner and interstitial.
    bool Ads = false;
    /// A poster in the place of the second that a reward takes.
    bool PlaceholderVideo = false;
    bool Notifications = true;
};
