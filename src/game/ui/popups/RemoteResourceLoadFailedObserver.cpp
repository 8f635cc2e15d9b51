/*
 * Shows a popup with two answers when a download fails: one loads LoadingScene, the other begins
 * the failed operation again. It goes straight to PopupViewManager, past the queues, so each
 * answer has to take the popup and its dark back away itself.
 */
#include "game/ui/popups/RemoteResourceLoadFailedObserver.h"

#include "engine/ui/Stage.h"
#include "game/app/CrossSceneInfo.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupViewManager.h"

void RemoteResourceLoadFailedObserver::OnFail(RemoteResourceLoadFailType failType) const {
    auto closing = [](std::function<void()> then) {
        return [then = std::move(then)] {
            PopupViewManager::Instance().HideDarkBack();
            PopupViewManager::Instance().HideCurrent(true);
            // Runs as soon as hiding has begun, without waiting for the slide to end.
            then();
        };
    };
    auto back = [] {
        CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen)] = true;
        engine::Single<ui::Stage>().Load("LoadingScene");
    };
    // Holds a shared pointer to the chosen operation, so the button does not depend on this
    // observer still being there.
    auto retry = [operation = failType == RemoteResourceLoadFailType::CatalogNotAvailable
                                  ? _catalogOperation
                                  : _resourceOperation] { operation->Begin(); };
    auto popup = std::make_shared<DefaultPopup>();
    popup->HeaderText = LocalizationProvider::GetRandom("no_internet_connection");
    popup->ContentText = LocalizationProvider::GetRandom("check_internet_connection");
    popup->CloseButtonActive = false;
    popup->ActionsSettings = {{.Title = LocalizationProvider::GetRandom("back"), .Action = closing(back)},
                              {.Title = LocalizationProvider::GetRandom("retry"), .Action = closing(retry)}};
    PopupViewManager::Instance().ShowPopup(popup);
}
