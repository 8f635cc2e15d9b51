/*
 * Brings stored data into a new world. Init registers the state holders with the save manager,
 * clears the game state, loads the common data, posts its parts as components, restores the
 * player's settings and then tries to load a life. Run waits one pass and then asks for the start
 * screen, unless a backup had to be requested. The two methods share _blockGameStart, which
 * LoadLife sets. An exception while loading is passed on as a corruption message, to which
 * ErrorsHandler subscribes.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/EventSystem.h"
#include "game/life/start/StartEvents.h"
#include "game/meta/weekly_events/WeeklyEventSaveData.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/EnergySaveData.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/LifeSaveData.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Application.h"
#include "game/ui/kit/LeftiesSettingProvider.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace {

/// Fills a fresh world: what outlives every life first, then the stored life, or nothing for a new one.
class GameInit : public ecs::System {
    ecs::Service<SaveDataManager> _saveDataManager{this};
    ecs::Service<ITracker> _tracker{this};
    ecs::Service<IPermanentTracker> _permanentTracker{this};
    // Counts calls of Run up to 2 and then rests. The first call finds 0 and only counts; the
    // second finds 1 and may send the start message; later ones return at once.
    int _framesProceed = 0;
    // Set when character and life disagree on the date. It holds back the start screen for the
    // whole life of this system.
    bool _blockGameStart = false;

public:
    void Init() override {
        SaveDataManager& saves = *_saveDataManager;
        HolderGroupsRegisterData holders;
        holders.PermanentTracker =
            std::make_shared<StateHolderOf<PermanentTracker>>(PermanentTracker::Id, _permanentTracker.Get());
        holders.Tracker = std::make_shared<StateHolderOf<Tracker>>(Tracker::Id, _tracker.Get());
        holders.EnergySaveData = Vitora::Application::EnergySaveData();
        // The pointer is built on an empty owner, so it refers to the singleton without owning it.
        // An ordinary shared_ptr would try to delete the instance when the holder lets go.
        holders.AnalyticsManager = std::make_shared<StateHolderOf<AnalyticsManager>>(
            AnalyticsManager::Id,
            std::shared_ptr<AnalyticsManager>(std::shared_ptr<void>(), &AnalyticsManager::Instance()));
        // The holders must be known to the save manager before the reset and the loads that
        // follow.
        saves.RegisterStateHoldersGroups(holders);
        saves.ResetGameStateData();
        Adventure::LoadIslandFiles(saves);
        saves.LoadCommonData();

        // Taken after LoadCommonData, so that the version check and the components below work with
        // the stored values.
        auto& global = saves.GetSaveData<Save::GlobalSaveData>();
        CheckIfAppUpdated(global);
        // From here the world carries these values, and SetSaveDataGlobal copies them from the
        // component back into the record. The initializers go by position, so their order must
        // match the component's fields.
        Home().Post(GlobalStateComponent{global.HardMode, global.InAppReviewYearsThresholdReached,
                                         global.LastReviewDateTime, global.RateUsState});
        Home().Post(TutorialCompletedSteps{global.TutorialCompletedSteps});
        SetupWeeklyEvents(saves);
        Home().Post(Adventure::EventWindow::Build(saves.GetSaveData<Save::AdventureStateSaveData>()));
        SetupNavigationBlocks();
        TriggeredInteractivity::ConfigurationSet::Initialize(Vitora::Application::IsScenarioEnable());
        SettingsProvider::Get<MiniEventsSettings>().Initialize();
        // Before the life, so that a start without one keeps the player's choices too.
        SetupApplicationState(global);
        LoadLife(saves);
    }

    void Run() override {
        if (_framesProceed > 1) return;
        if (_framesProceed == 1 && !_blockGameStart) EventSystem::Send<Messages::ShowStartScreen>();
        ++_framesProceed;
    }

private:
    // An empty stored version means there is nothing to compare, so no update is reported. The
    // check has to come before the next save, as SetSaveDataGlobal overwrites the stored version
    // with the current one.
    void CheckIfAppUpdated(const Save::GlobalSaveData& global) {
        std::string current = Vitora::Application::AppVersion().ToString();
        if (!global.VersionWhenDataSaved.empty() && global.VersionWhenDataSaved != current)
            AnalyticsManager::Instance().SendCustomEvent(
                GameEvents::SaveDataLoadedAfterUpdate,
                {{"VersionWhenDataSaved", global.VersionWhenDataSaved}, {"CurrentVersion", current}});
    }

    void SetupWeeklyEvents(SaveDataManager& saves) {
        for (const auto& saved : saves.GetSaveData<Save::WeeklyEventSaveData>().Events)
            Home().Post(saved.WeeklyEventComponent);
    }

    // Pairs each block with its root element. A block without a set in the settings is skipped, so
    // no component is posted for it.
    void SetupNavigationBlocks() {
        using enum NavigationElementType;
        for (auto [block, root] : {std::pair{NavigationBlockType::Main, MainScreen},
                                   {NavigationBlockType::Menu, Menu},
                                   {NavigationBlockType::Achieves, AchievesScreen},
                                   {NavigationBlockType::DatingSim, DatingSimMainScreen}})
            if (const NavigationSet* set = SettingsProvider::Get<NavigationSettings>().TryGetSet(block))
                Home().Post(BlockComponent{std::make_shared<NavigationBlock>(block, root, set->Set)});
    }

    static void SetupApplicationState(const Save::GlobalSaveData& global) {
        SoundProvider::ChangeSoundEffectsState(global.SoundState);
        HapticProvider::SetState(global.HapticState);
        // Turns back into a Theme the number that SetSaveDataGlobal wrote from the current theme.
        ThemesProvider::Restore(static_cast<Theme>(global.SavedTheme));
        ScreenManager::Instance().MainScreenOffset = global.MainScreenOffset;
        if (Vitora::Application::IsLeftiesSettingEnabled())
            LeftiesSettingProvider::SetState(global.LeftiesSettingState);
    }

    void LoadLife(SaveDataManager& saves) {
        LoadingFailReason failReason{};
        if (!saves.TryLoadAnyLifeData(failReason)) {
            // Other reasons for failing are no corruption: the method returns and the world simply
            // has no life in it.
            if (failReason == LoadingFailReason::Exception)
                CatchSaveDataCorruption("Catch exception on TryLoadAnyLifeData in GameInit!");
            return;
        }
        const auto& character = saves.GetSaveData<Save::CharacterSaveData>().Character;
        WorldDate current = saves.GetSaveData<Save::LifeSaveData>().CurrentDate;
        // The world date is set before either branch, so it is in place when the loaded life is
        // announced or a backup is asked for.
        WorldDateModule::SetCurrentDate(current);
        // Both records must come from the same date. With the life at total year 30 and the
        // character saved at 28, they do not fit: the start screen is blocked and LoadBackup gets
        // 30 - 28 = 2.
        if (character.SaveDate == current) {
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::SaveDataLoaded);
            Home().Post(saves.Loaded());
        } else {
            _blockGameStart = true;
            saves.LoadBackup(current.TotalYears() - character.SaveDate.TotalYears());
        }
    }

    static void CatchSaveDataCorruption(const std::string& message) {
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::SaveDataLoadFailed, {{"ErrorReason", message}});
        EventSystem::Send(
            Messages::SaveDataCorruptionOccured("Catch SaveDataCorruption in GameInit. FailReason: " + message, false));
    }
};
REGISTER_SYSTEM(GameInit);

} // namespace
