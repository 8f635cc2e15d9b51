/*
 * Reacts to three kinds of trouble: an exception that reaches the log, a full disk and unreadable
 * save data. The constructor hooks up all three, and each can end in InstantiatePopup, which lays
 * a dark back and a popup over the game. An exception stops the world's systems and offers a mail
 * report or quitting. The full-disk notice leaves the world running. Corruption clears the life
 * first and, if a popup is wanted, pauses the systems until the player confirms. Flags keep nested
 * exceptions out and stop the exception and full-disk popups from piling up.
 */
#include "game/app/ErrorsHandler.h"

#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Reporting.h"
#include "engine/ui/Stage.h"
#include "game/app/WorldDriver.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/CommonUtils.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/CommonSettings.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/notices/ErrorPopupView.h"

#include <cstdio>

namespace {

// Percent-encodes text byte by byte: letters, digits and the listed signs stay, the rest becomes a
// percent sign and two hex digits. A space turns into %20, a line break into %0A, and a two-byte
// UTF-8 é into %C3%A9.
std::string Escape(const std::string& text) {
    std::string escaped;
    for (unsigned char c : text) {
        bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                     std::string_view("-_.!*()").find(static_cast<char>(c)) != std::string_view::npos;
        // Room for the percent sign, two hex digits and the closing zero. It is enough because c
        // is unsigned and so never prints more than FF.
        char code[4];
        std::snprintf(code, sizeof code, "%%%02X", c);
        escaped += plain ? std::string(1, static_cast<char>(c)) : code;
    }
    return escaped;
}

} // namespace

// Looks for a handler on the stage before adding one. The constructor subscribes, so a second
// handler would report each exception twice.
ErrorsHandler& ErrorsHandler::Ensure() {
    auto& stage = engine::Single<ui::Stage>();
    if (auto* handler = stage.FindOf<ErrorsHandler>()) return *handler;
    return stage.Lasting().Add<ErrorsHandler>();
}

ErrorsHandler::ErrorsHandler() {
    engine::Single<engine::AnalyticsService>().SetCrashData("device_id", engine::Single<engine::Device>().Id);
    // The callback captures this, so the subscription is kept in the handler itself. Log entries
    // of other types are ignored.
    _log = engine::Single<engine::Log>().Listen(
        [this](std::string_view text, std::string_view stack, engine::LogType type) {
            if (type == engine::LogType::Exception) HandleErrors(text, stack);
        });
    EventSystem::Subscribe<Messages::OutOfDiskSpaceErrorOccured>(this, &ErrorsHandler::ShowOutOfMemoryPopup);
    EventSystem::Subscribe<Messages::SaveDataCorruptionOccured>(this, &ErrorsHandler::ShowDataCorruptionPopup);
}

void ErrorsHandler::HandleErrors(std::string_view text, std::string_view stack) {
    if (std::exchange(_handling, true)) return; // what goes wrong here must not come back here
    try {
        // The report goes out before anything is stopped or hidden, so a failure in the steps
        // below does not cost the message and stack.
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::ErrorOccured,
                                                     {{"Message", std::string(text) + "\n" + std::string(stack)}});
        if (auto* driver = engine::Single<ui::Stage>().FindOf<WorldDriver>()) driver->StopSystemsUpdate();
        // Directly: a request would wait for a world that no longer runs.
        PopupViewManager::Instance().HideCurrent(false);
        PopupViewManager::Instance().HideDarkBack();
        PopupQueueManager::Instance().Clear();
        // Set before the popup is built and not cleared again: a later exception is still reported
        // and still stops the systems, but opens no second popup.
        if (!std::exchange(_exceptionPopupShown, true)) ShowExceptionPopup();
    } catch (const std::exception& failure) {
        engine::LogError(std::string("the error popup could not be shown: ") + failure.what());
    }
    _handling = false;
}

// Takes localization keys for header and content, while the button titles must come already
// localized. The dark back is added first because the popup is handed a pointer to it.
void ErrorsHandler::InstantiatePopup(const std::string& key, const std::string& contentKey,
                                     const std::vector<ActionButtonSettings>& buttons, bool darkBackState) {
    auto& darkBack = Add<DarkBack>();
    auto& popup = Add<ErrorsPopup>();
    popup.SetUp(LocalizationProvider::GetRandom(key), LocalizationProvider::GetRandom(contentKey), buttons, &darkBack,
                darkBackState);
    popup.ShowPopup();
}

void ErrorsHandler::ShowExceptionPopup() {
    ActionButtonSettings report, close;
    report.Title = LocalizationProvider::GetRandom("ErrorsOccuredPopup_btnReport");
    // SendEmail is static, so the action needs no handler to be captured.
    report.Action = [] { SendEmail(); };
    close.Title = LocalizationProvider::GetRandom("ErrorsOccuredPopup_btnClose");
    close.Action = [] {
        // The event must be sent before Quit, since the game ends there.
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::CloseAfterError);
        engine::Single<engine::Device>().Quit();
    };
    InstantiatePopup("ErrorsOccuredPopup_header", "ErrorsOccuredPopup_content", {report, close}, false);
}

void ErrorsHandler::SendEmail() {
    engine::Device& device = engine::Single<engine::Device>();
    std::string body;
    // Appends one titled block to body, with a tab before each line and a blank line after the
    // block. A count of 8 under Processor gives a line reading Count: 8.
    auto section = [&](const char* title, std::initializer_list<std::pair<const char*, std::string>> lines) {
        body += std::string(title) + ":\n\n";
        for (const auto& [name, value] : lines) body += "\t" + std::string(name) + ": " + value + "\n";
        body += "\n";
    };
    section("Players info", {{"Platform", device.Platform},
                             {"Device ID", device.Id},
                             {"Device model", device.Model},
                             {"Device name", device.Name},
                             {"Device type", device.Type},
                             {"OS Family", device.SystemFamily},
                             {"OS", device.System},
                             {"System memory size", std::to_string(device.MemoryMegabytes)}});
    section("Graphics device", {{"Name", device.Graphics.Name},
                                {"Vendor", device.Graphics.Vendor},
                                {"Version", device.Graphics.Version},
                                {"Type", device.Graphics.Type},
                                {"Memory size", std::to_string(device.Graphics.MemoryMegabytes)},
                                {"Max. texture size", std::to_string(device.Graphics.MaxTextureSize)}});
    section("Processor", {{"Processor type", device.Processor.Type},
                          {"Count", std::to_string(device.Processor.Count)},
                          {"Frequency", std::to_string(device.Processor.Megahertz)}});
    // Comes last and ends in a tab, so the player can type a remark right at the end of the
    // prepared text.
    body += "\nCommentary:\n\n\t";
    // Subject and body are escaped separately. A raw & in a device name would otherwise end the
    // body parameter early; escaped, it is %26.
    device.OpenLink("mailto:" + SettingsProvider::Get<CommonSettings>().SupportMail +
                    "?subject=" + Escape("Errors occured in One Life.") + "&body=" + Escape(body));
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::SendReportAfterError);
}

// While this popup is open, further messages of the kind are dropped whole, without a report.
// Confirming clears the flag, so the next failure is reported and shown again.
void ErrorsHandler::ShowOutOfMemoryPopup(const std::shared_ptr<Messages::OutOfDiskSpaceErrorOccured>& error) {
    if (std::exchange(_outOfMemoryPopupShown, true)) return;
    CommonUtils::SendHandledError(error->Message + "\n" + error->StackTrace);
    ActionButtonSettings ok;
    ok.Title = LocalizationProvider::GetRandom("ok");
    ok.ActionWithInstance = [this](PopupViewBase& popup) {
        _outOfMemoryPopupShown = false;
        static_cast<ErrorsPopup&>(popup).ClosePopup(true);
    };
    InstantiatePopup("LowMemoryPopup_header", "LowMemoryPopup_text", {ok}, true);
}

void ErrorsHandler::ShowDataCorruptionPopup(const std::shared_ptr<Messages::SaveDataCorruptionOccured>& error) {
    // No year of the life could be read. The files were put aside, never deleted; the game begins without a life.
    for (ecs::Entity character : Vitora::Model::Instance().GetCharacterEntities()) character.Destroy();
    // The mark of a loaded life goes together with its characters, so it does not outlive them.
    for (ecs::Entity loaded : Vitora::Model::Instance().GetEntities<Components::SaveDataLoaded>()) loaded.Destroy();
    AnalyticsManager::Instance().SendCustomEvent(
        GameEvents::SaveDataReset, {{"Context", "SaveDataCorruption (ErrorsHandler)"}, {"Message", error->Message}});
    auto& saves = engine::Single<SaveDataManager>();
    // Only the two life records are reset. The common data, which outlives a life, is written out
    // instead.
    saves.ResetSaveData(SaveDataType::Life);
    saves.ResetSaveData(SaveDataType::LifeIteration);
    saves.SaveCommonData();
    CommonUtils::SendHandledError({{"Message", error->Message}, {"InvocationPlace", "ShowDataCorruptionPopup"}});
    // Without a popup the cleanup above is complete and the systems are neither stopped nor
    // restarted.
    if (!error->ShowPopup) return;

    auto* driver = engine::Single<ui::Stage>().FindOf<WorldDriver>();
    if (driver) driver->StopSystemsUpdate();
    ActionButtonSettings ok;
    ok.Title = LocalizationProvider::GetRandom("ok");
    ok.ActionWithInstance = [](PopupViewBase& popup) {
        static_cast<ErrorsPopup&>(popup).ClosePopup(true);
        // The driver is looked up again when the button is pressed, because the one stopped above
        // may be gone by then. Without a driver, closing the popup is all that happens.
        if (auto* stopped = engine::Single<ui::Stage>().FindOf<WorldDriver>()) {
            stopped->RestartSystems();
            stopped->RunSystemsUpdate();
        }
    };
    InstantiatePopup("DataCorruptionPopup_header", "DataCorruptionPopup_content", {ok}, false);
}
