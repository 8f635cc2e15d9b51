/*
 * Builds the layers shared by the play scenes and, for a life, adds the driver, counts the launch
 * and registers the session. Enabling and disabling a scene switches its own time counter on and
 * off.
 */
#include "game/app/GameScene.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/app/GameProcessingEcs.h"
#include "game/core/AnalyticsManager.h"
#include "game/meta/achievements/AchieveGettedPanel.h"
#include "game/services/InGameTimer.h"
#include "game/ui/facade/Application.h"
#include "game/ui/kit/MoveBack.h"
#include "game/ui/popups/PopupViewManager.h"

PlayScene::PlayScene(InGameTimer::GameType counted) : _counted(counted) {
    _screenParent.Tag = "ScreenParent";
    _popupParent.Add<MoveBack>();
    _popupParent.Add<PopupLayer>();
    _achieveParent.Tag = "AchieveParent";
    _achieveParent.Add<AchieveGettedPanel>();
}

GameScene::GameScene() : PlayScene(InGameTimer::GameType::Vitora) {
    Add<GameProcessingEcs>();

    auto& kept = engine::Single<engine::Preferences>();
    // A counter rather than a flag: a stored 3 becomes 4 when the scene is built.
    kept.Set("is_first_launch", kept.GetInt("is_first_launch") + 1);
    auto& analytics = AnalyticsManager::Instance();
    if (Vitora::Application::IsFirstSession()) analytics.SendCustomEvent(GameEvents::FirstLaunch);
    analytics.RegisterStartSession(Vitora::Application::AppVersion().ToString(),
                                   engine::Single<engine::Device>().Platform);
}

void PlayScene::OnEnable() {
    // There may be no timer, in which case nothing is counted. OnDisable makes the same check and
    // uses the same counter, so the two calls pair up.
    if (auto* timer = InGameTimer::Instance()) timer->ActivateCounter(_counted);
}
void PlayScene::OnDisable() {
    if (auto* timer = InGameTimer::Instance()) timer->DeactivateCounter(_counted);
}

REGISTER_SCENE(GameScene, GameScene::Name);
