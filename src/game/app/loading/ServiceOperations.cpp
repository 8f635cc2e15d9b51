/*
 * Starts the outside services during loading, each step set off by the answer to the one before.
 * The advertising SDK says whether consent applies; either at once or after the dialog is
 * dismissed, StartReporting goes on with analytics, attribution and the social SDK. A flag shared
 * by the whole run is set at the end, and it lets later loadings pass straight through.
 */
#include "game/app/loading/ServiceOperations.h"

#include "engine/Log.h"
#include "engine/platform/Reporting.h"
#include "engine/time/Clock.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/CommonSettings.h"
#include "game/services/PlatformSettings.h"
#include "game/services/ads/AdsProvider.h"
#include "game/services/ads/placeholders/PlaceholderAds.h"
#include "game/services/analytics/AttributionListener.h"

REGISTER_SETTINGS(PlatformSettings);

namespace {

struct ServicesOfThisRun {
    bool Started = false;
};

/// Those that the settings ask for, where nobody has brought others.
void ProvideStandIns() {
    const auto& platform = SettingsProvider::Get<PlatformSettings>();
    engine::Runtime& runtime = engine::Runtime::Current();
    // What has already been provided to the runtime stays in place; the settings count only where
    // there is none.
    if ((platform.Ads || platform.PlaceholderVideo) && !runtime.Has<engine::AdsSdk>())
        runtime.Provide<engine::AdsSdk>(std::make_shared<PlaceholderAds>(platform.Ads, platform.PlaceholderVideo));
    if (!runtime.Has<engine::AttributionSdk>())
        runtime.Of<engine::AttributionSdk>().Answer = platform.AttributionAnswer;
}

} // namespace

void SdkInitializationOperation::Begin() {
    if (engine::Single<ServicesOfThisRun>().Started) return Finish();
    ProvideStandIns();
    const auto& settings = SettingsProvider::Get<CommonSettings>();
    const AdUnitsPack units = settings.CurrentAdUnits();
    auto& ads = engine::Single<engine::AdsSdk>();
    ads.Of(engine::AdKind::Banner).Id = units.AdsBanner;
    ads.Of(engine::AdKind::Interstitial).Id = units.AdsInterstitial;
    ads.Of(engine::AdKind::Rewarded).Id = units.AdsRewarded;
    // Subscribed before Start, so that an answer given during that call is not missed. Just one of
    // the two paths leads to StartReporting for a given answer: without consent to ask for, the
    // first handler runs it; otherwise the dialog's dismissal does.
    _adsEvents = {ads.Initialized.Subscribe([this, &ads](bool consentApplies) {
                      consentApplies ? ads.ShowConsentDialog() : Run(StartReporting());
                  }),
                  ads.ConsentDismissed.Subscribe([this] { Run(StartReporting()); })};
    ads.Start(settings.AdsSdkKey);
}

engine::Routine SdkInitializationOperation::StartReporting() {
    if (SettingsProvider::Get<PlatformSettings>().Analytics) {
        // Shared with the callback, because the answer may come after this routine has been
        // stopped and its own variables are gone. The wait below ends on any answer, so trouble
        // with analytics is logged but does not hold up the loading.
        auto checked = std::make_shared<bool>(false);
        engine::Single<engine::AnalyticsService>().CheckDependencies([checked](const std::string& trouble) {
            if (trouble.empty())
                engine::Single<engine::AnalyticsService>().ReportUncaughtExceptions();
            else
                engine::LogError("The analytics service cannot work: " + trouble);
            AnalyticsManager::Instance().CloudAnalyticsInitialized = trouble.empty();
            *checked = true;
        });
        AnalyticsManager::Instance().Initialize(SettingsProvider::Get<CommonSettings>().AnalyticsApiKey);
        while (!*checked) co_await engine::NextFrame();
    }
    AttributionListener::Instance().Initialize();
    SocialSdkInit();
    // Set only here, so a start that was broken off earlier is made again in full at the next
    // loading.
    engine::Single<ServicesOfThisRun>().Started = true;
    Finish();
}

void AdsProviderInitializationOperation::Begin() {
    AdsProvider::Instance();
    Finish();
}

void SocialSdkInit() {
    auto& social = engine::Single<engine::SocialSdk>();
    auto activate = [&social] {
        social.IsInitialized ? social.ActivateApp() : engine::LogInfo("The social SDK could not be started");
    };
    if (social.IsInitialized) return activate();
    // A scale of 0 makes the game's time stand still while the social network covers it, and 1
    // lets it run again.
    social.Init(activate, [](bool isGameShown) { engine::Single<engine::Clock>().Scale = isGameShown ? 1 : 0; });
}
