/*
 * Brings the island's world to life from the stored data. Init registers the common save holders,
 * loads them and the island's files, posts the components built from them, restores sound, haptics
 * and theme, and posts the loaded signal near its end. Run answers that signal by putting the
 * run's Flags into the world, and the quest systems do nothing until those exist. The order in
 * Init matters, because each part reads data that an earlier one has loaded.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/World.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/EventSystem.h"
#include "game/core/SettingsProvider.h"
#include "game/meta/CommonSaveData.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveDataProvider.h"
#include "game/save/SaveEvents.h"
#include "game/save/StateHolder.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationSettings.h"

using namespace Components;

namespace Adventure {

REGISTER_ONE_FRAME(AdventureBegin);
REGISTER_ONE_FRAME(SetOffDarkTheme);

namespace {

/// Fills the island's fresh world from the saves, and has the stored run restored or a new one made.
class AdventureInit : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _saveDataLoadedFilter{this};
    ecs::Service<SaveDataManager> _saveDataManager{this};

public:
    void Init() override {
        SaveDataManager& saves = *_saveDataManager;
        // The holders must be registered before LoadCommonData, and GetSaveData below reads what
        // that call has filled.
        StateHoldersGroup common("Global", SaveDataType::Common);
        common.Add(saves.Wrap<Save::GlobalSaveData>());
        common.Add(saves.Wrap<Save::AdventureStateSaveData>());
        saves.RegisterStateHoldersGroup(std::move(common));
        saves.ResetGameStateData();
        saves.LoadCommonData();
        LoadIslandFiles(saves);

        const auto& global = saves.GetSaveData<Save::GlobalSaveData>();
        Home().Post(GlobalStateComponent{global.HardMode, global.InAppReviewYearsThresholdReached,
                                         global.LastReviewDateTime, global.RateUsState});
        Home().Post(EventWindow::Build(saves.GetSaveData<Save::AdventureStateSaveData>()));
        SetupNavigationBlocks();
        LoadLife(saves);
        SoundProvider::ChangeSoundEffectsState(global.SoundState);
        HapticProvider::SetState(global.HapticState);
        ThemesProvider::Restore(static_cast<Theme>(global.SavedTheme));

        Home().Post(NavigationActivateBlock{NavigationBlockType::AdventureMain});
        // Comes before the loaded signal, so that Run takes its Flags from the run as it stands
        // after the reset. AdventureBegin is posted only for a run whose intro is not completed.
        if (!StoredRun().IntroCompleted) {
            saves.ResetAdventure(); // a run that was saved in its intro makes room
            Home().Post(AdventureBegin{});
        }
        Home().Post(saves.Loaded());
        Home().Post(SetOffDarkTheme{});
    }

    void Run() override {
        if (_saveDataLoadedFilter.Empty()) return;
        // The type is named so that the component is stored as Flags, which is what the filters of
        // the quest systems look for.
        Home().Post<Flags>(StoredRun());
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandSceneLoaded);
    }

private:
    void SetupNavigationBlocks() {
        using enum NavigationBlockType;
        // A block without a set in the navigation settings gets no component and is passed over in
        // silence.
        for (NavigationBlockType block : {AdventureMain, Menu, Achieves})
            if (const NavigationSet* set = SettingsProvider::Get<NavigationSettings>().TryGetSet(block))
                Home().Post(BlockComponent{std::make_shared<NavigationBlock>(block, set->RootElementType, set->Set)});
    }

    // Init goes on whether or not the life data could be loaded. Only a failure by exception is
    // reported, to analytics and as a message of corrupted data; any other reason, such as one
    // that merely means there is nothing to load, returns quietly.
    static void LoadLife(SaveDataManager& saves) {
        LoadingFailReason failReason{};
        if (saves.TryLoadAnyLifeData(failReason) || failReason != LoadingFailReason::Exception) return;
        const std::string reason = "Catch exception on TryLoadAnyLifeData in AdventureInit!";
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::SaveDataLoadFailed, {{"ErrorReason", reason}});
        EventSystem::Send(
            Messages::SaveDataCorruptionOccured("Catch SaveDataCorruption in GameInit. FailReason: " + reason, false));
    }
};
REGISTER_SYSTEM(AdventureInit);

} // namespace
} // namespace Adventure
