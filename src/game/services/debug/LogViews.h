#pragma once

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/ui/Controls.h"

#include <deque>

/// The last lines of the log, from the moment it is first asked for.
class RecentLog {
public:
    static constexpr std::size_t Limit = 200;
    RecentLog();
    std::deque<std::string> Lines;
    long Written = 0;

private:
    engine::Subscription _listening;
};

/// Shows them over the game. It can be folded away to a small button.
class ConsoleOverlay : public ui::View {
public:
    ConsoleOverlay();

private:
    void OnUpdate() override;
    ui::Text _lines{this, "lines"};
    ui::Text _frameRate{this, "frameRate"};
    ui::Toggle _open{this, "open"};
    long _shown = -1;
    double _nextReading = 0; ///< of the frame rate, in real seconds
};

/// Writes where exceptions came from into the corner of the screen, the newest first. One goes every eight seconds.
class ScreenLogger : public ui::View {
public:
    const std::string& Text() const { return _text.Value; }

private:
    void OnEnable() override;
    void OnDisable() override { _listening.reset(); }
    void OnUpdate() override;
    void Refresh();

    ui::Text _text{this, "text"};
    std::vector<std::string> _entries;
    double _time = 0;
    engine::Subscription _listening;
};

/// Starts what testers need to have been there from the beginning.
void InitializeLogViews();
