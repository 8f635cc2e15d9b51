#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "game/ui/facade/LaunchSettings.h"

namespace {

/// The first thing to be seen. Here it is settled which of the two games this is.
class SplashScreen : public ui::View {
    ui::Text _logo{this, "logo"};

    void OnStart() override {
        engine::Single<LaunchSettings>().Launch();
        _logo = SettingsProvider::Get<CommonSettings>().SplashscreenLogo;
        Start(GoOn());
    }
    static engine::Routine GoOn() {
        co_await engine::Seconds(0.2);
        engine::Single<ui::Stage>().Load("LoadingScene");
    }
};
REGISTER_SCENE(SplashScreen, "SplashScreen");

} // namespace
