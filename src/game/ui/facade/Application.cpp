/*
 * Answers questions about the running game from three sources: a state held in memory for this
 * run, the preferences kept on the device, and the launch settings. The game part is settled at
 * the first question, while the scenario and chat flags are read anew each time.
 */
#include "game/ui/facade/Application.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "game/save/EnergySaveData.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"

namespace Vitora {

namespace {
struct State {
    // Empty until Part is first asked.
    std::optional<PartVT> Part;
    bool EventStarted = false;
    engine::Clock::Moment LastDailyRewardEnablingDate = SavedTime::Never;
    std::shared_ptr<EnergySaveData> Energy = std::make_shared<EnergySaveData>();
};
engine::Preferences& Kept() { return engine::Single<engine::Preferences>(); }
} // namespace

PartVT Application::Part() {
    auto& part = engine::Single<State>().Part;
    // Later changes to the launch settings no longer count, so the second game must be chosen
    // before anything asks.
    if (!part) part = engine::Single<LaunchSettings>().Part();
    return *part;
}

// Hands out the state itself, so callers set the flag through the reference; nothing here writes
// it to the preferences.
bool& Application::EventStarted() { return engine::Single<State>().EventStarted; }

engine::Clock::Moment& Application::LastDailyRewardEnablingDate() {
    return engine::Single<State>().LastDailyRewardEnablingDate;
}

bool Application::IsFirstSession() { return Kept().GetInt("is_first_launch") == 1; }

::AppVersion Application::PreviousSessionVersion() {
    ::AppVersion version;
    ::AppVersion::TryParse(Kept().GetText("previous_session_version"), version);
    return version;
}

::AppVersion Application::AppVersion() {
    ::AppVersion version;
    ::AppVersion::TryParse(engine::Single<engine::Device>().ApplicationVersion + "(" +
                               SettingsProvider::Get<CommonSettings>().AssemblyNumber + ")",
                           version);
    // Version "1.4" with assembly number "27" is parsed as "1.4(27)".
    return version;
}

// Written down when asked, not on the birthday: at 17 nothing is stored, at 18 the mark is set,
// and from then on a newborn character gets true as well.
bool Application::WasAnAdult() {
    if (Kept().GetInt("was_an_adult") == 1) return true;
    auto character = Model::Instance().GetCharacter();
    if (!character || character->AgeInYears() < 18) return false;
    Kept().Set("was_an_adult", 1);
    return true;
}

std::string Application::MarketPage() {
    return "market://details?id=" + engine::Single<engine::Device>().ApplicationId;
}

bool Application::IsScenarioEnable() { return engine::Single<LaunchSettings>().WithScenario; }

bool Application::IsGeneralChatEnabled() { return engine::Single<LaunchSettings>().WithGeneralChat; }

bool Application::HasCharacterSave() {
    // A save without a character id counts as no save.
    return !engine::Single<SaveDataManager>().GetSaveData<Save::CharacterSaveData>().Character.Id.empty();
}

const std::shared_ptr<EnergySaveData>& Application::EnergySaveData() { return engine::Single<State>().Energy; }

bool Application::GetTutorialState() { return Kept().GetInt("tutorial_show") > 0; }

void Application::MarkTutorialAsComplete() {
    // Stored before the two messages go out, so a handler that asks GetTutorialState already finds
    // it done.
    Kept().Set("tutorial_show", 1);
    Model::Instance().Send(Components::EndOfToturialEvent{});
    EventSystem::Send<Messages::ShowMenuButtons>();
}

engine::Clock::Moment Application::FirstLaunchDate() {
    return SavedTime::Parse(Kept().GetText("is_first_launch_date")).Moment;
}

} // namespace Vitora
