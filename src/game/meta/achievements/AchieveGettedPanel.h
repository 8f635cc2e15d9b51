#pragma once

#include "engine/ui/Controls.h"
#include "game/meta/achievements/AchieveSettings.h"

#include <deque>

/// Slides in with each new medal, one after the other. It takes no press. A scene has one above its popups.
class AchieveGettedPanel : public ui::View, public EventListener {
public:
    AchieveGettedPanel();

private:
    void OnAchieveGetted(const std::shared_ptr<Messages::AchieveGetted>& message);
    engine::Routine ShowAll();

    // The window moves what comes and goes.
    ui::Image _icon{this, "icon"}; ///< its colour is the metal
    ui::Element _panel{this, "band"};
    ui::Text _title{this, "title"}, _description{this, "description"};

    std::deque<std::shared_ptr<const AchieveSettings>> _achievesToShowQueue;
    engine::Routine _showing;
};
