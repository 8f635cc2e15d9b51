/*
 * Lets a bot play with adverts switched on and disturbs it from outside: posters are dismissed,
 * the window loses focus and notifications are clicked. Preparation sets the services up, the
 * yearly step brings the disturbances, and after a press a watch compares the rating prompts shown
 * with the configured maximum.
 */
#include "support/bot/Habit.h"
#include "support/bot/Watch.h"

#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/model/WorldDateModule.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/ServerConfig.h"
#include "support/KeepOn.h"
#include "support/Services.h"

namespace {

/// Closes every poster as soon as it is up, and every fifth video too early.
void ClosePosters() {
    // The count sits behind a shared pointer because the lambda is const and still has to carry
    // the number from frame to frame.
    KeepOn(engine::Single<engine::Loop>().Each(engine::Phase::EndOfFrame, [videos = std::make_shared<int>()] {
        engine::Single<ui::Stage>().Lasting().Each<DummyInterstitial>([&](DummyInterstitial& poster) {
            if (!poster.Active) return;
            // Posters without this toggle do not count. Videos 1 to 4 succeed, the 5th fails, and
            // so does the 10th.
            if (auto* success = poster.Find<ui::Toggle>("success")) success->On = ++*videos % 5 != 0;
            poster.DismissAd();
        });
    }));
}

HABIT("services", "plays with ads on, is asked for stars, and often looks at another window") {
    bot::AlsoPrepare(habit, [] {
        TurnAdsOn();
        ClosePosters();
        NotedNotifications::Provide();
        ServerConfigData& config = SettingsProvider::Get<ServerConfigSettings>().Data;
        config.AdsSettings.FirstLaunchDelayToAdvertising = config.AdsSettings.LaunchDelayToAdvertising = 1;
    });
    habit.Visits[bot::Entry::Lottery] = 1;
    habit.EachYear = [](bot::Player& player) {
        // Love comes in the first half of a life, the last page in the second.
        ServerConfig::Instance().Data.RateUs.Version = player.Me().AgeInYears() < 45 ? 1 : 2;
        if (!player.Sometimes(0.3)) return;
        engine::Single<ui::Stage>().Focus(false);
        player.Wait(0.2);
        // The two clicks are rolled separately while the window is out of focus, so none, one or
        // both may come.
        for (const char* click : {R"({"PushNotificationType":1})", R"({"PushNotificationType":2})"})
            if (player.Sometimes(0.15)) NotedNotifications::Get().Clicked(click);
        engine::Single<ui::Stage>().Focus(true);
        player.Wait(0.5);
        player.AnswerAll();
    };
    habit.AfterDeath = [](bot::Player& player) {
        if (!player.Sometimes(0.5)) return false;
        player.NewLife();
        return true;
    };
}

class RatingWatch : public bot::Watch {
    void AfterPress() override {
        const auto* global = Vitora::Model::Instance()
                                 .GetFirst<Components::GlobalStateComponent>()
                                 .TryGet<Components::GlobalStateComponent>();
        // Reaching the maximum is allowed, and without a global state there is nothing to compare.
        if (global && global->RateUsState.DisplayCount > ServerConfig::Instance().Data.RateUs.MaxDisplayCount)
            Fail("the player was asked for stars too often");
    }
};
REGISTER_WATCH(RatingWatch);

} // namespace
