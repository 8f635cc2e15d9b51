/*
 * Carries a life back to an earlier saved date. A menu tap or a click on the main or death screen
 * leads to StartInteraction, which shows a popup with the saved dates. The answer arrives as an
 * event in OnUse, which saves the present and posts a request. Run then tests the old save, makes
 * it the current one and loads the scene anew, or gives notice of the failure. _deathProcess is
 * set when the popup is built and read on the way out, so the steps serve one interaction at a
 * time.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/HealthSystem.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/death/TimeMachine.h"
#include "game/life/main/MainScreenController.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/LifeSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveNow.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

#include <algorithm>

using namespace Components;

REGISTER_SETTINGS(TimeMachineSettings);

// IsEnable, TryLoadLifeData and LoadBackup all work out their date here, and so look for the same
// save: 5 years chosen in 2040 means the same date in 2035.
WorldDate TimeMachineSettings::TargetDate(int years) {
    return WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
}

namespace {

struct TimeMachineUseRequest {
    int TargetYears = 0;
};

/// Takes the life back to a year that was saved.
class TimeMachineSystem : public ecs::System, public INavigationElement, public EventListener {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<TimeMachineUseRequest>> _requests{this};
    ecs::Service<SaveDataManager> _saves{this};
    ui::Sprite _activityIcon;
    bool _deathProcess = false; ///< the open popup was asked for by the dead

    static const std::string& DeathQueue() { return SettingsProvider::Get<CommonSettings>().DeathPopupQueueId(); }
    static PopupQueueManager& Queues() { return PopupQueueManager::Instance(); }

public:
    void Init() override {
        NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, this);
        _activityIcon = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu,
                                                              NavigationElementType::TimeMachine, this)
                            .Icon;
        EventSystem::Subscribe<Messages::TimeMachineUse>(this, &TimeMachineSystem::OnUse);
        EventSystem::Subscribe<Messages::DeathScreen_TimeMachineClick>(this, &TimeMachineSystem::OnDeathScreenClick);
        EventSystem::Subscribe<Messages::MainScreen_TimeMachineClick>(this, &TimeMachineSystem::OnMainScreenClick);
    }

    void Run() override {
        for (ecs::Entity interaction : _interactions)
            if (interaction.At<NavElementInteraction>().Type == NavigationElementType::TimeMachine)
                StartInteraction(false);
        for (ecs::Entity request : _requests) {
            // Copied out first, because the component goes with its entity. As the request is
            // destroyed before the attempt, a failed one is not tried again in the next run.
            int years = request.At<TimeMachineUseRequest>().TargetYears;
            request.Destroy();
            if (!TryLoadLifeData(years))
                ShowCorruptionPopup();
            else if (LoadBackup(years))
                return;
            // Reached only after a failure, be it an unreadable save or a full disk. Success has
            // returned above, since a new scene is already loading.
            if (_deathProcess) EventSystem::Send<Messages::TimeMachinePopupClose_AfterDeath>();
        }
    }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::TimeMachine}; }
    bool OnClick(NavigationElementType) override { return false; }
    // One option with a save at exactly its date is enough. With options of 5 and 10 years and a
    // single save from 10 years ago, the second matches. With no saves the element is disabled.
    bool IsEnable(NavigationElementType) override {
        if (_characters.Empty()) return false;
        std::vector<WorldDate> saved = _saves->GetAvailableIterations();
        return std::ranges::any_of(SettingsProvider::Get<TimeMachineSettings>().YearsOptions(), [&](int years) {
            return std::ranges::find(saved, TimeMachineSettings::TargetDate(years)) != saved.end();
        });
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
        data.FullScaleIcon = true;
        if (data.DisableState) data.Description = CommonText("TimeMachine_locked");
        return data;
    }

private:
    void OnMainScreenClick() { StartInteraction(false); }
    void OnDeathScreenClick() {
        Home().Post(HideCurrentPopup{});
        StartInteraction(true);
    }

    void StartInteraction(bool isDeathProcess) {
        // Kept here besides the popup's own flag, because OnUse and Run need it after the popup
        // has been handed over.
        _deathProcess = isDeathProcess;
        for (ecs::Entity character : _characters) {
            TimeMachinePopup popup;
            popup.CharacterAge = character.At<CharacterComponent>().Character->AgeInYears();
            popup.SavedStatesData = _saves->GetAvailableIterations();
            popup.DeathProcess = isDeathProcess;
            // After a death the popup joins the queue that LoadBackup later marks as complete;
            // otherwise it is posted directly.
            if (isDeathProcess)
                Queues().AddPopup(DeathQueue(), ShowPopup(std::move(popup)));
            else
                Home().Post(ShowPopup(std::move(popup)));
        }
    }

    /// The popup goes at once, so that nothing lies over what comes next. The present is saved first: it is what the
    /// life goes on with when the past cannot be read.
    void OnUse(const std::shared_ptr<Messages::TimeMachineUse>& message) {
        // If the save fails, the popup stays open and no request is posted.
        if (!SaveNow()) return;
        EventSystem::Send(Messages::Popup_Close(false, _deathProcess));
        Home().Post(TimeMachineUseRequest{message->Years});
    }

    bool TryLoadLifeData(int years) {
        const char* life = SaveDataManager::DEFAULT_CHARACTER_ID;
        LoadingFailReason reason{};
        // A trial read of the past. The result is kept in its own variable, because the next call
        // loads the present over it and reuses the reason.
        bool readable = _saves->TryLoadLifeData(life, TimeMachineSettings::TargetDate(years), reason);
        // Done whether or not the past was readable, so that the world never goes on with a trial
        // load. The exception names the reason of this second read.
        if (!_saves->TryLoadLifeData(life, WorldDateModule::CurrentDate(), reason))
            throw std::runtime_error("Can't load actual life data after preloading. " + reflect::NameOf(reason) + ".");
        return readable;
    }

    /// False, with a notice, when the disk has no room even for that. Else nothing may be saved until the world has
    /// been built anew.
    bool LoadBackup(int years) {
        // Fixed before CurrentDate is overwritten below. Counted again from a date already moved
        // back, 10 years from 2050 could end in 2030 instead of 2040.
        WorldDate target = TimeMachineSettings::TargetDate(years);
        try {
            // This comes before any field is changed, so a disk error leaves the date, the death
            // queue and the scene as they were.
            _saves->ActualiseLifeDate(SaveDataManager::DEFAULT_CHARACTER_ID, target);
        } catch (const engine::DiskError& failure) {
            EventSystem::Send(Messages::OutOfDiskSpaceErrorOccured(failure.what(), {}));
            return false;
        }
        auto& life = _saves->GetSaveData<Save::LifeSaveData>();
        life.CurrentDate = target;
        // Otherwise the same death could strike again right away.
        HealthSystem::SetRandomDeathDisableYears(ServerConfig::Instance().Data.Config.RandomDeathDisableYears);
        life.RandomDeathDisableYears = HealthSystem::RandomDeathDisableYears();
        // Both saves come after the edits and before the scene load, so that the new date and the
        // pause in random deaths are stored when the world is rebuilt.
        _saves->SaveLifeData(SaveDataManager::DEFAULT_CHARACTER_ID);
        _saves->SaveCommonData();
        Queues().MarkAsComplete(DeathQueue());
        CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen)] = true;
        engine::Single<ui::Stage>().Load("LoadingScene");
        return true;
    }

    void ShowCorruptionPopup() {
        std::string queue = Queues().HasCurrent() ? Queues().CurrentQueueId() : "";
        PopupExtensions::PopupOk(Home(), LocalizationProvider::GetRandom("TimeMachine_data_corruption_header"),
                                 LocalizationProvider::GetRandom("TimeMachine_data_corruption_descr"), _activityIcon,
                                 HapticPattern::Selection, queue);
    }
};
REGISTER_SYSTEM(TimeMachineSystem);

} // namespace
