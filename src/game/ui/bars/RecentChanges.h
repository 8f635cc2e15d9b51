#pragma once

#include "game/model/WorldDate.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/Bars.h"

/// One of the character's five values as it runs from before to after.
class ChangeView : public LineBarView {
public:
    ChangeView(ParameterType type, float before, float after, bool pictured);
    ParameterType Type() const { return _type; }

private:
    ParameterType _type;
    ui::Image _icon{this, "icon"};
    ui::Text _title{this, "title"};
};

/// What the player's last act did to the five values of the main screen. Results show it by themselves: a feature
/// changes the values first and then shows its result. What a passing year does is nobody's result.
class RecentChanges : public EventListener {
public:
    RecentChanges();
    /// Adds a `ChangeView` for each value that has moved, but for those that the result has a bar for; beside its bars
    /// they are as plain. From here on it counts anew. The result of another act than the present one shows nothing.
    void ShowIn(ui::List& list, const ResultPopup& result = {});
    /// What has changed until now is no part of the next result.
    void Remember();

private:
    friend int PresentAct();
    void Begin();
    void BeginIfIdle();
    void Forget() { _before.clear(); }

    std::vector<std::pair<ParameterType, float>> _before;
    WorldDate _when;
    int _act = 0;
    bool _cameByItself = false; ///< the present act began with a question, not with a tap in a menu
};
