/*
 * Decides which configuration the game runs with and finishes the loading step whichever way that
 * goes. `Begin` asks the server. An answer goes to `Take`, which falls back to `TakeStored` when
 * the text cannot be restored, and a failed request goes there directly. Every path works on the
 * one `ServerConfig` instance and ends in a single `Finish`, so later steps can rely on a settled
 * configuration.
 */
#include "game/app/config/ServerConfigLoading.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "game/app/config/RequestsManager.h"
#include "game/core/text/StringUtils.h"
#include "game/model/CommonSettings.h"
#include "game/save/SaveDataManager.h"
#include "game/services/ServerConfig.h"

namespace {

constexpr const char* ACTUAL_CONFIG_VERSION = "Config-0";
constexpr const char* TEST_CONFIG_VERSION = "Test";

// Registers the config group before handing out the manager, so loading and saving should go
// through here and not straight to the manager.
SaveDataManager& Saves() {
    auto& manager = engine::Single<SaveDataManager>();
    StateHoldersGroup group(SaveDataManager::GameConfigGroupName, SaveDataType::Config);
    // Aliases an empty `shared_ptr`: the pointer is usable but owns nothing, so dropping the group
    // does not delete the `ServerConfig` instance.
    group.Add(std::shared_ptr<IStateHolder>(std::shared_ptr<void>(), &ServerConfig::Instance()));
    manager.RegisterStateHoldersGroup(std::move(group));
    return manager;
}

} // namespace

std::string ServerConfigLoading::CONFIG_URL() {
    const auto& device = engine::Single<engine::Device>();
    bool test = engine::Single<engine::Preferences>().GetInt("TestConfigState") == 1;
    return UrlUtils::Combine(SettingsProvider::Get<ServerConfigSettings>()._address, "api", device.ApplicationId,
                             device.Platform, test ? TEST_CONFIG_VERSION : ACTUAL_CONFIG_VERSION, "live");
}

void ServerConfigLoading::Begin() {
    // This mode sends no request and reads no save: the state is reset and the step finishes
    // within this call.
    if (SettingsProvider::Get<CommonSettings>().ConfigMode == ConfigMode::IgnoreRemoteAndSaved) {
        ServerConfig::Instance().ResetState();
        return Finish();
    }
    // The answer can come after this operation is gone. Both callbacks hold `me` by value and ask
    // it before they touch `this`.
    const engine::Owner me(_life);
    RequestsManager::PostRequest(
        CONFIG_URL(),
        [=, this](const std::string& answer) {
            if (me.Alive()) Take(answer);
        },
        [=, this] {
            if (me.Alive()) TakeStored();
        });
}

void ServerConfigLoading::Take(const std::string& answer) {
    // Text that arrived but cannot be restored is treated like no answer. Saving comes only after
    // this check, so a bad answer is not written over the stored configuration.
    if (!ServerConfig::Instance().TryRestore(answer)) return TakeStored();
    Saves().SaveGameConfig();
    Finish();
}

void ServerConfigLoading::TakeStored() {
    ServerConfig& config = ServerConfig::Instance();
    if (!Saves().TryLoadGameConfig()) config.ResetState();
    // A configuration marked as built in is not written.
    if (!config.IsBuiltIn) Saves().SaveGameConfig(); // with what a newer game has added
    Finish();
}
