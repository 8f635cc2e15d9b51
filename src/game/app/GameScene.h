#pragma once

#include "engine/ui/Element.h"
#include "game/services/InGameTimer.h"

/// The screens and the popups above them, for a life or the island. Whoever derives adds the driver.
class PlayScene : public ui::View {
public:
    std::string Template() const override { return "GameScene"; }

protected:
    explicit PlayScene(InGameTimer::GameType counted);

private:
    void OnEnable() override;
    void OnDisable() override;

    ui::Element _screenParent{this, "screens"};
    ui::Element _popupParent{this, "popups"};
    ui::Element _achieveParent{this, "medals"};
    const InGameTimer::GameType _counted;
};

/// Where a life is played.
class GameScene : public PlayScene {
public:
    static constexpr const char* Name = "GameScene";
    GameScene();
};
