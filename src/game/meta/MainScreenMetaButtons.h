#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"

/// The gift and the event of the week, on the sky of the main screen. They slide in once the first steps are done.
class MainScreenMetaButtons : public ui::Element, public EventListener {
public:
    MainScreenMetaButtons(ui::Element* parent, std::string name);

private:
    void OnEnable() override;
    void SlideIn();
    void ShowGift();
    void ShowEvent();
    engine::Routine EndTimeUpdate();

    ui::Button _gift{this, "gift"}, _event{this, "event"};
    ui::Text _eventTimer{&_event, "eventTimer"};
    ui::Element _eventWaits{&_event, "eventWaits"}; ///< it was not taken up yet
    engine::Routine _endTimerRoutine;
};
