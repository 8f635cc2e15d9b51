#pragma once

#include "engine/time/Clock.h"
#include "game/core/AppVersion.h"
#include "game/core/EventSystem.h"
#include "game/model/CommonSettings.h"

class EnergySaveData;

namespace Vitora {

/// What every scene asks about the running game: which of the two it is, what it can do, and what this installation
/// has seen. Long-lived services are reached by their own type: `engine::Single<PopupQueueManager>()`.
class Application {
public:
    /// Chosen at the first question, then fixed for the run.
    static PartVT Part();

    static bool IsEnergyEnabled() { return Only(PartVT::VT1); }
    static bool IsDatingSimEnabled() { return Only(PartVT::VT1); }
    static bool IsLeftiesSettingEnabled() { return Only(PartVT::VT2); }
    static bool IsWeeklyEventsEnabled() { return Only(PartVT::VT1); }
    static bool IsGangsEnabled() { return true; }
    static bool IsDogsEnabled() { return Only(PartVT::VT1); }
    static bool IsRomanticEnabled() { return true; }
    static bool IsActionReferenceActivityEnabled() { return true; }
    static bool IsNewTutorialEnabled() { return Only(PartVT::VT1); }
    static bool IsDailyRewardsEnabled() { return true; }
    /// In neither game; tests and the bot turn it on before the start.
    static bool IsScenarioEnable();
    /// In neither game, unless it is started with `--general-chat`.
    static bool IsGeneralChatEnabled();
    static bool IsAdventureEnable() { return Only(PartVT::VT1); }
    /// The server may switch it off.
    static bool UseNewTutorial();

    /// The first start of the game scene on this device.
    static bool IsFirstSession();
    static ::AppVersion PreviousSessionVersion();
    static ::AppVersion AppVersion();
    /// Whether any character here ever reached 18.
    static bool WasAnAdult();
    static std::string MarketPage();
    static bool HasCharacterSave();
    static const std::shared_ptr<::EnergySaveData>& EnergySaveData();
    /// Whether the first steps are done, or were skipped.
    static bool GetTutorialState();
    static void MarkTutorialAsComplete();

    /// When the game was first started here; the weekly events count from it.
    static engine::Clock::Moment FirstLaunchDate();
    /// The player has taken up this week's event.
    static bool& EventStarted();
    /// When the calendar last opened a day, by the time service; `SavedTime::Never` before the first.
    static engine::Clock::Moment& LastDailyRewardEnablingDate();

private:
    static bool Only(PartVT part) { return Part() == part; }
};

} // namespace Vitora

namespace Components {
struct EndOfToturialEvent {};
} // namespace Components

namespace Messages {
struct ShowMenuButtons : ClassMessage {};
} // namespace Messages
