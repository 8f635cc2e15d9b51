#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"

// The testers' line into the dating app. It exists only in a game that has a `DebugKey`.

namespace DatingSim {

struct ConsoleCommandEvent {
    std::string Command;
};
/// Shows or hides the console, whatever its value.
struct ConsoleShowSetEvent {
    bool Value = false;
};
struct ConsoleInputSetEvent {
    std::string Value;
};
struct ConsoleResetEvent {};
/// One of the keys that make up pushes was pressed after T.
struct PushTestKeyEvent {
    char Key = 0;
};

/// F12 opens it. It also hears the keys for made-up pushes, unless somebody is typing.
class TestConsole : public ui::View, public EventListener {
public:
    TestConsole();
    std::string Template() const override { return "DatingSimConsole"; }

private:
    void Toggle();
    void OnKey(char key);

    ui::Button _toggle{this, "toggle"};
    ui::Input _keys{this, "keys"};
    ui::Element _line{this, "line"};
    ui::Input _input{&_line, "InputField"};
    ui::Button _run{&_line, "run"}, _close{&_line, "close"};
    ui::Element _panels{this, "panels"};
    double _showTime = 0, _heldUntil = -1;
};

} // namespace DatingSim
