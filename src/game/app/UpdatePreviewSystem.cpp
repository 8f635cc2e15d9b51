/*
 * Announces new content in two popups, the island preview and the update popup, which are decided
 * separately. Each run looks at the island first: it waits for enough playtime, a quiet stretch
 * after a year is told, and then a birthday or a click on one of four screens. The update popup
 * depends on the dogs being enabled, the age of the characters and the version change judged by
 * IsNew(). A flag for each keeps one system from posting it twice, and UpdatePreviewSettings holds
 * the version ranges.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Preferences.h"
#include "game/adventure/AdventureState.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/services/ServerConfig.h"
#include "game/stories/telling/YearTold.h"
#include "game/ui/facade/Application.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/notices/UpdatePopup.h"

using namespace Components;

REGISTER_SETTINGS(NewContentPreviewSettings);

/// The versions that have something to tell.
struct UpdatePreviewSettings : Settings::Base {
    FIELDS(UpdatePreviewSettings, _islandUpdateVersionRange, _gangsUpdateVersionRange, _updateVersionRange)
    AppVersionRange _islandUpdateVersionRange{{1, 0, 0, 0}, {9999, 0, 0, 0}};
    AppVersionRange _gangsUpdateVersionRange{{1, 0, 0, 0}, {1, 0, 0, 0}}; ///< no screen uses it yet
    AppVersionRange _updateVersionRange{{1, 1, 0, 0}, {1, 1, 99, 9999}};
};
REGISTER_SETTINGS(UpdatePreviewSettings);

namespace {

/// Tells players who come to a new version what it has brought, once.
class UpdatePreviewSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NavigationPointClick>> _clicks{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _yearSteps{this};
    ecs::Filter<ecs::Inc<AdventureComponent>> _islandDays{this};
    // _isBirthday has to outlast the frame of the year step, because the announcement comes only
    // after the quiet frames that follow it.
    bool _showed = false, _islandShowed = false, _isBirthday = false;
    int _quietFrames = 0;

public:
    void Run() override {
        if (_characters.Empty() || !Vitora::Application::GetTutorialState()) return;
        IslandCheckForUpdates();
        if (_showed || !Vitora::Application::IsDogsEnabled()) return; // dogs are what there is to tell
        // One character aged 15 or younger holds the popup back. _showed stays false, so the check
        // is repeated in later frames and can pass from 16 on.
        for (ecs::Entity entity : _characters)
            if (entity.At<CharacterComponent>().Character->AgeInYears() <= 15) return;
        if (!IsNew()) return;
        Home().Post(ShowPopup(UpdatePopup{}));
        _showed = true;
    }

private:
    static constexpr int FramesOfAYear = 10; ///< in which its news comes, one thing after another

    /// The island is announced with a birthday, or in the place of one of the four screens. Who accepts leaves the
    /// life at once, so it comes last: when all that the year has brought is told.
    void IslandCheckForUpdates() {
        // The playtime is tested before the year steps are read, so a birthday that comes too
        // early is not remembered.
        if (_islandShowed || !Vitora::Application::IsAdventureEnable() || !PlaytimeEnoughToShowIslandPreview()) return;
        auto& kept = engine::Single<engine::Preferences>();
        const AppVersionRange& range = SettingsProvider::Get<UpdatePreviewSettings>()._islandUpdateVersionRange;
        // The flag also stands for having nothing to announce: a stored value of 1 or more, or a
        // version outside the range, ends the check for as long as this system lives.
        _islandShowed = kept.GetInt(Adventure::ISLAND_KEY) >= 1 || !range.Contains(Vitora::Application::AppVersion());
        if (_islandShowed) return;
        _isBirthday |= !_yearSteps.Empty();
        // A year step, or a year not yet told to its end, sets the count back to 0. With
        // FramesOfAYear at 10, the eleventh quiet frame in a row is the first to get past the next
        // line.
        _quietFrames = _yearSteps.Empty() && IsYearTold(Home()) ? _quietFrames + 1 : 0;
        // Clicks are taken only once it is quiet and no birthday is waiting; before that they stay
        // in the world for other systems.
        if (_quietFrames <= FramesOfAYear || (!_isBirthday && !TakeScreenClicks())) return;

        Home().Post(SaveDataRequest{});
        Adventure::IslandNewContentPreview preview;
        preview.PrefsKey = Adventure::ISLAND_KEY;
        Home().Post(ShowPopup(std::move(preview)));
        for (ecs::Entity entity : _islandDays)
            entity.At<AdventureComponent>().AdventureState.EventStartTime = {
                engine::Single<engine::Clock>().LocalNow()};
        kept.Set(Adventure::IslandButtonKey, 1);
        _islandShowed = true;
    }

    static bool PlaytimeEnoughToShowIslandPreview() {
        const auto& played = engine::Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>();
        const int minutes = ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime;
        // The delay is in minutes and the playtime in seconds: a delay of 30 asks for 1800
        // seconds, and exactly 1800 is enough.
        return played.VitoraPlaytimeInSeconds >= static_cast<float>(minutes) * 60;
    }

    // The loop goes on after the first match, so no click on the four screens is left beside the
    // preview. Clicks on other points are not touched.
    bool TakeScreenClicks() {
        using enum NavigationElementType;
        bool any = false;
        for (ecs::Entity entity : _clicks) {
            const NavigationElementType type = entity.At<NavigationPointClick>().NavigationPoint->Type;
            if (type != AssetsScreen && type != OccupationScreen && type != RelationshipsScreen &&
                type != ActivitiesScreen)
                continue;
            entity.Destroy();
            any = true;
        }
        return any;
    }

    static bool IsNew() {
        const AppVersionRange& range = SettingsProvider::Get<UpdatePreviewSettings>()._updateVersionRange;
        AppVersion now = Vitora::Application::AppVersion();
        if (Vitora::Application::IsFirstSession()) return range.Contains(now);
        return Vitora::Application::PreviousSessionVersion() < range.Min && now >= range.Min;
    }
};
REGISTER_SYSTEM(UpdatePreviewSystem);

} // namespace
