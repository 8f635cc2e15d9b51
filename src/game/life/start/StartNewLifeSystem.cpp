/*
 * Opens the screen for a new character whenever a NewLifeClick comes, be it as an entity in the
 * world or over the event bus. Both ways end in StartNewLife, which also posts
 * NewLifeScreenOpened. That marker stays until a new world has been created, and Run then removes
 * it.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/life/start/NewLife.h"
#include "game/model/WorldEvents.h"
#include "game/services/ads/Banner.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

REGISTER_ONE_FRAME(StartPlaying);

namespace {

/// Leads from the old life to the screen where the next character is made.
class StartNewLifeSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<NewLifeClick>> _clicks{this};
    ecs::Filter<ecs::Inc<Events::NewWorldCreated>> _newWorlds{this};
    ecs::Filter<ecs::Inc<NewLifeScreenOpened>> _opened{this};

public:
    void Init() override { EventSystem::Subscribe<NewLifeClick>(this, &StartNewLifeSystem::StartNewLife); }

    void Run() override {
        for (ecs::Entity click : _clicks) {
            StartNewLife(click.At<NewLifeClick>());
            // Without this the same click would be handled again on the next run.
            click.Destroy();
        }
        if (_newWorlds.Empty()) return;
        // Several clicks leave several markers, so all of them are cleared.
        for (ecs::Entity opened : _opened) opened.Destroy();
    }

private:
    void StartNewLife(NewLifeClick click) {
        Home().Post(HideCurrentPopup{});
        AnalyticsManager::Instance().SendCustomEvent(
            GameEvents::NewLifeClick, {{reflect::NameOf(EventsData::CurrentScreen), reflect::NameOf(click.Context)}});
        // The banner is switched off before the screen is replaced.
        Home().Post(ForceChangeBannerState{false});
        ScreenManager::Instance().ReplacePrevious("NewLifeScreenController", Direction::None, Direction::None, true);
        Home().Post(NewLifeScreenOpened{});
        PopupQueueManager::Instance().MarkAsCompleteCurrentPopup();
    }
};
REGISTER_SYSTEM(StartNewLifeSystem);

} // namespace
