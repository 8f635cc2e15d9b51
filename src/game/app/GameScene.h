#pragma once

#include "engine/ui/Element.h"

/// Where a life is played: the screens, the popups above them, and the driver that keeps it going.
class GameScene : public ui::View {
public:
    static constexpr const char* Name = "GameScene";
    GameScene();

private:
    void OnEnable() override;
    void OnDisable() override;

    ui::Element _screenParent{this, "screens"};
    ui::Element _popupParent{this, "popups"};
    ui::Element _achieveParent{this, "medals"};
};
