/*
 * Compares the running version once, at Init, with the minimum from the server configuration and
 * posts a popup that leads to the store page if it is too old.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Device.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Application.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

/// A version that is too old for the servers can only be updated.
class GameplayBlockingSystem : public ecs::System {
public:
    void Init() override {
        AppVersion required;
        // A minimum that cannot be parsed blocks nobody. Neither does an equal version: with 2.0
        // required, 2.0 plays on and 1.9 gets the popup.
        if (AppVersion::TryParse(ServerConfig::Instance().Data.ForceUpdate.MinRequiredAppVersion, required) &&
            required > Vitora::Application::AppVersion())
            ShowUpdatePopup();
    }

private:
    void ShowUpdatePopup() {
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::ShowForceUpdatePopup);
        DefaultPopup popup;
        popup.HeaderText = LocalizationProvider::GetRandom("update_popup/title");
        popup.ContentText = GetBlockingPopupContent(engine::Single<engine::Device>().Platform);
        // Both usual ways out are shut, the close button and a tap on the dark back. The one
        // action opens the store page and posts no request to hide the popup.
        popup.CloseButtonActive = false;
        popup.IgnoreCloseByDarkBack = true;
        popup.ActionsSettings = {{.Title = LocalizationProvider::GetRandom("update_popup/button"), .Action = [] {
                                      engine::Single<engine::Device>().OpenLink(Vitora::Application::MarketPage());
                                  }}};
        Home().Post(ShowPopup(std::move(popup), true));
    }

    static std::string GetBlockingPopupContent(const std::string& platform) {
        if (platform == "Android") return LocalizationProvider::GetRandom("update_popup/content/android");
        if (platform == "IPhonePlayer") return LocalizationProvider::GetRandom("update_popup/content/ios");
        // On another platform the popup appears with its header and button but an empty text.
        return {};
    }
};
REGISTER_SYSTEM(GameplayBlockingSystem);

} // namespace
