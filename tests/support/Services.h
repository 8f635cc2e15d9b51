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

/// A desktop that only notes what it is asked to show.
struct NotedNotifications : engine::Notifier {
    /// Their payloads.
    std::vector<std::string> Shown;

    /// Before the start.
    static void Provide() { engine::Runtime::Current().Provide<Notifier>(std::make_shared<NotedNotifications>()); }
    static NotedNotifications& Get() { return static_cast<NotedNotifications&>(engine::Single<Notifier>()); }

    bool IsAvailable() override { return true; }
    void Show(const std::string&, const std::string&, const std::string& payload) override { Shown.push_back(payload); }
};
