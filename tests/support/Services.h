#pragma once

#include "engine/platform/Notifier.h"
#include "engine/platform/Preferences.h"
#include "game/model/CommonSettings.h"
#include "game/services/PlatformSettings.h"
#include "game/services/ads/placeholders/PlaceholderAds.h"
#include "game/ui/facade/Model.h"

/// Before the start: all placeholders are on, and the player has agreed.
inline void TurnAdsOn() {
    auto& platform = SettingsProvider::Get<PlatformSettings>();
    platform.Ads = platform.PlaceholderVideo = true;
    engine::Single<engine::Preferences>().Set(PlaceholderAds::ConsentKey, 1);
}

/// The character's name is the key to the console.
inline void BecomeTester() {
    SettingsProvider::Get<CommonSettings>().DebugKey = Vitora::Model::Instance().GetCharacter()->FirstName;
}
