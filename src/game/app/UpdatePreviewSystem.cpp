#include "engine/ecs/Catalog.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/notices/UpdatePopup.h"

using namespace Components;

REGISTER_SETTINGS(NewContentPreviewSettings);

/// The versions that have something to tell.
struct UpdatePreviewSettings : Settings::Base {
    FIELDS(UpdatePreviewSettings, _islandUpdateVersionRange, _gangsUpdateVersionRange, _updateVersionRange)
    AppVersionRange _islandUpdateVersionRange{{1, 0, 0, 0}, {9999, 0, 0, 0}};
    AppVersionRange _gangsUpdateVersionRange{{1, 0, 0, 0}, {1, 0, 0, 0}};
    AppVersionRange _updateVersionRange{{1, 1, 0, 0}, {1, 1, 99, 9999}};
};
REGISTER_SETTINGS(UpdatePreviewSettings);

namespace {

/// Tells players who come to a new version what it has brought, once.
class UpdatePreviewSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    bool _showed = false;

public:
    void Run() override {
        if (_showed || !Vitora::Application::IsDogsEnabled()) return; // dogs are what there is to tell
        if (_characters.Empty() || !Vitora::Application::GetTutorialState()) return;
        for (ecs::Entity entity : _characters)
            if (entity.At<CharacterComponent>().Character->AgeInYears() <= 15) return;
        if (!IsNew()) return;
        Home().Post(ShowPopup(UpdatePopup{}));
        _showed = true;
    }

private:
    static bool IsNew() {
        const AppVersionRange& range = SettingsProvider::Get<UpdatePreviewSettings>()._updateVersionRange;
        AppVersion now = Vitora::Application::AppVersion();
        if (Vitora::Application::IsFirstSession()) return range.Contains(now);
        return Vitora::Application::PreviousSessionVersion() < range.Min && now >= range.Min;
    }
};
REGISTER_SYSTEM(UpdatePreviewSystem);

} // namespace
