/*
 * Brings a player from a life to the island, by a popup that offers another try or by a start paid
 * for with a video. The popup is asked for once, in Init, when CrossSceneInfo carries a flag for
 * it. Video requests are served in Run, and a watched video ends in FlyToIsland, which saves
 * before it changes the scene.
 */
#include "game/adventure/entry/IslandEntrance.h"

#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/time/Routine.h"
#include "engine/ui/Element.h"
#include "engine/ui/Stage.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/save/SaveNow.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ShowPopup.h"

namespace Adventure {

REGISTER_SETTINGS(AdventureStartSettings);

namespace {

/// Offers another try to who has died on the island, and serves a start for a video.
class AdventureStartSystem : public ecs::System {
    ecs::Filter<ecs::Inc<ShowAdForAdventureStartRequest>> _requests{this};

public:
    void Init() override {
        auto flag =
            CrossSceneInfo::Instance().SceneInfo.extract(reflect::NameOf(CrossSceneInfo::InfoType::ShowAdventurePopup));
        // The flag has been extracted by now, so it is used up even when the event has not begun
        // and no popup follows.
        if (!flag || !flag.mapped() || !EventWindow::HasBegun()) return;
        AdventureAnalytics::SendFromLife(AdventureEvents::MainScreenADVPopupButton);
        ShowAdventureStartPopup();
    }

    void Run() override {
        for (ecs::Entity request : _requests) {
            auto watched = [] {
                // The attempt is taken before the flight, because FlyToIsland saves first and then
                // leaves the scene.
                --EventWindow::GetAdventureState()->RewardedAttempts;
                FlyToIsland();
            };
            if (!TryWatchVideo(watched, [this] { Tell("ad_not_found", "ad_reward_skip"); }))
                Tell("no_internet_connection", "check_internet_connection");
            // The request goes at once, whatever became of the video; the callbacks hold nothing
            // of it.
            request.Destroy();
        }
    }

private:
    void Tell(const char* header, const char* content) {
        PopupExtensions::PopupOk(Home(), CommonText(header), CommonText(content));
    }
};
REGISTER_SYSTEM(AdventureStartSystem);

} // namespace

void ShowAdventureStartPopup(const std::string& popupQueueId, std::function<void()> onBack) {
    AdventureStartPopup popup{.MedalStateSettingsList = MedalsOf(StoredRun()),
                              .HasCurrentTry = StoredRun().HasCastaway(),
                              .OnBack = std::move(onBack)};
    PopupExtensions::QueueOrPost(*Vitora::Model::Instance().World(), popupQueueId, ShowPopup(std::move(popup)));
}

void FlyToIsland() {
    // When the save fails the scene stays, so the life is not left unsaved.
    if (SaveNow()) engine::Single<ui::Stage>().Load("AdventureLoadingScene");
}

} // namespace Adventure
