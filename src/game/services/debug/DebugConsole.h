#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"

struct Character_ParamValueChanged;

/// The testers' sheet. It opens to seven quick taps on the version, for a character whose first name is the `DebugKey`
/// of the settings, and is built only then. Its words are not translated.
class DebugConsole : public ui::View, public EventListener {
public:
    DebugConsole();
    static DebugConsole& Instance();
    /// Never without a key, or without a character.
    static bool IsUnlocked();
    /// Counts a tap, if it is unlocked.
    static void TryOpenWithCounter();

    void Open();
    void Close() { Active = false; }

    // ---- for its sections
    static ui::Button& AddButton(ui::List& section, std::string label, std::function<void()> action);
    static void AddSwitch(ui::List& section, std::string label, bool on, std::function<void(bool)> change);

private:
    void FillLife();
    void FillSwitches();
    void FillPlatform();
    void SetUnlimitedHealth(bool on);
    void KeepHealth(Character_ParamValueChanged change);

    ui::Button _buttonClose{this, "closeConsole"};
    ui::Input _money{this, "money"};
    ui::List _life{this, "life"}, _switches{this, "switches"}, _events{this, "events"}, _platform{this, "platform"};
    std::string _scheduledNotificationId;
    bool _unlimitedHealth = false;
};
