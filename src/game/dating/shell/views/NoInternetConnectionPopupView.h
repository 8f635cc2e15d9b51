#pragma once

#include "engine/ui/Controls.h"
#include "game/dating/shell/ConnectionMessages.h"

/// Slides in when the dating app has lost its server, and lets the player try again.
class NoInternetConnectionPopupView : public ui::View, public EventListener {
public:
    static constexpr float Height = 480;

    NoInternetConnectionPopupView();

private:
    void Show();
    void ShowAnimatedLoading(bool value);
    void CheckInternetConnection();
    void Hide();
    void AnimateError();

    ui::Element _animator{this, "loading"};
    ui::Text _text{this, "text"};
    ui::Button _tryAgainButton{this, "tryAgain"}, _exitButton{this, "exit"};
    engine::Motion _away;
};
