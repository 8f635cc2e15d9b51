/*
 * Collects the analytics figures that belong to the installation, not to one character: lives and
 * achievements so far, attribution, energy, the A/B test and playtimes. One registered function
 * reads each source in turn and writes to the AnalyticsFigures it is given. Sources that may be
 * absent are checked first, and their figures are then left out.
 */
#include "game/core/AnalyticsManager.h"
#include "game/save/EnergySaveData.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/services/ServerConfig.h"
#include "game/services/analytics/AttributionListener.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

namespace {

void InstallationFigures(AnalyticsFigures& figures) {
    using enum UserProperties;
    figures.Printed = SettingsProvider::Get<CommonSettings>().PrintAnalyticsToConsole;
    // Counts tracks in the permanent tracker, so three NewCharacterCreated entries give a
    // CharacterCount of 3.
    if (const auto& lives = Vitora::Model::Instance().GetPermanentTracker()) {
        figures.Set(CharacterCount, static_cast<int>(lives->GetTracks<NewCharacterCreated>().size()));
        figures.Set(PlayerAchievementsCount, static_cast<int>(lives->GetTracks<AchieveDone>().size()));
    }
    const AttributionListener& origin = AttributionListener::Instance();
    // Left out until the attribution answer has come, so "not known yet" stays distinct from
    // "organic".
    if (origin.MediaSource()) figures.Set(MediaSource, *origin.MediaSource());
    if (origin.MediaSourceType()) figures.Set(MediaSourceType, *origin.MediaSourceType());

    const EnergySaveData& energy = *Vitora::Application::EnergySaveData();
    figures.Set(UnlimitedEnergyOldUser, energy.UnlimitedForOldUser);
    figures.Set(UnlimitedEnergyTimerActive, energy.UnlimitedEnergyTimerActive);

    const ABTestData& test = ServerConfig::Instance().Data.AabTest;
    figures.Set(ConfigVersion, test.m_Participation);
    figures.Set(ConfigCohort, test.m_Test.m_Cohort);
    figures.Set(ConfigTestId, test.m_Test.m_ABTestID);

    // Ends the whole function, so a figure that does not need the save data must be set above this
    // line.
    if (!engine::Runtime::Current().Has<SaveDataManager>()) return;
    const auto& played = engine::Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>();
    figures.Set(AllPlaytime, played.TotalPlaytimeInSeconds);
    figures.Set(VTPlaytime, played.VitoraPlaytimeInSeconds);
    figures.Set(DatingSimPlaytime, played.DatingSimPlaytimeInSeconds);
    figures.Set(ADVPlaytime, played.AdventurePlaytimeInSeconds);
}
REGISTER_ANALYTICS_FIGURES(InstallationFigures);

} // namespace
