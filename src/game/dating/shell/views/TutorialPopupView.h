#pragma once

#include "engine/ui/Controls.h"
#include "game/dating/model/Events.h"

namespace DatingSim {

/// Both stages of the first visit: a few cards to read, and later a moment that shows how to swipe.
class TutorialPopupView : public ui::View, public EventListener {
public:
    TutorialPopupView();
    std::string Template() const override { return "DatingSimTutorialView"; }

private:
    void Show(DatingSim_ShowTutorialEvent show);
    void Hide();
    void Done(ui::Element& stage);

    ui::Element _firstStageContent{this, "first"}, _secondStageContent{this, "second"};
    ui::Text _title{&_firstStageContent, "title"};
    ui::List _tutorialMessagesContent{&_firstStageContent, "messages"};
    ui::Button _acceptButton{&_firstStageContent, "accept"}, _exitButton{&_firstStageContent, "exit"};
    ui::Text _likeTip{&_secondStageContent, "like"}, _dislikeTip{&_secondStageContent, "dislike"};
    std::function<void()> _onDoneAction;
};

} // namespace DatingSim
