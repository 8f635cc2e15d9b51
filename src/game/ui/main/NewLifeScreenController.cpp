#include "game/app/Model.h"
#include "game/model/creation/WorldComponents.h"
#include "game/services/AnalyticsManager.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace {

/// Where the next character comes from. Chance decides who it is, and the life begins at once.
class NewLifeScreenController : public ScreenController {
    bool _begun = false;

    void OnUpdate() override {
        if (_begun || ScreenManager::Instance().IsBlockerActive()) return; // moves through the menus would be lost
        _begun = true;
        auto& model = Vitora::Model::Instance();
        model.Send(NewWorldRequest{});
        model.Send(NavigationDeactivateAllBlocks{});
        model.Send(NavigationActivateBlock{NavigationBlockType::Main});
        model.TrackNewCharacterCreation();
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::NewLife);
    }
};
REGISTER_SCREEN(NewLifeScreenController);

} // namespace
