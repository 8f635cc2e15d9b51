/*
 * Lets tests open popups and press their buttons without the rest of the game. The constructor
 * puts a popup layer on the stage and ties a pipeline to the loop, so that Pass drives the popup
 * system frame by frame. The queue and view managers are shared by the whole program, which is why
 * TearDown checks that the queue is empty.
 */
#pragma once

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"

#include <gtest/gtest.h>

/// A world with nothing but popups, on a stage with nothing but their layer. A queue that is left open fails the test.
class PopupFixture : public testing::Test {
protected:
    engine::Runtime Fresh;
    std::shared_ptr<engine::SilentSound> Sound = std::make_shared<engine::SilentSound>();
    ecs::World World;
    ecs::Group Pipeline{World};
    PopupQueueManager& Queues = PopupQueueManager::Instance();
    // Declared last and so destroyed first: no frame can reach the pipeline or the world once they
    // are being taken apart.
    engine::Subscription Frames;

    PopupFixture() {
        engine::Single<engine::Log>().ToConsole = false;
        Fresh.Provide<engine::Sound>(Sound);
        LocalizationProvider::Load("en");
        engine::Single<ui::Stage>().Root().Add<PopupLayer>();
        auto system = (*ecs::Catalog::Instance().FindSystem("PopupDisplaySystem"))();
        Pipeline.Add(system, "PopupDisplaySystem");
        // Requests to show a popup end right behind the system above, while hiding and clicks last
        // until the shared model has run too.
        Pipeline.RemoveHere<ShowPopup>();
        Pipeline.Add(Vitora::Model::Shared());
        Pipeline.RemoveHere<HideCurrentPopup, PopupButtonClick>();
        Pipeline.Init();
        Frames = engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { Pipeline.Run(); });
    }
    void TearDown() override {
        // Gives popups that were just closed a second to finish before the queue is judged.
        Pass(1);
        EXPECT_TRUE(Queues.QueueIsEmpty())
            << "a popup queue was left open" << (Queues.HasCurrent() ? ": " + Queues.CurrentQueueId() : "");
        Pipeline.Destroy();
    }

    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }
    /// The open popup, of the class that the test expects.
    template<class View> View* Open() const { return dynamic_cast<View*>(PopupViewManager::Instance().CurrentPopup()); }
    // Presses the first button with this title that accepts it; one that refuses does not stop the
    // search. False when there is none.
    static bool Press(const ui::Element& below, std::string_view title) {
        bool pressed = false;
        below.Each<ui::Button>([&](ui::Button& button) {
            if (!pressed && *button.Text == title) pressed = button.Press();
        });
        return pressed;
    }
    /// Presses the button of the open popup that has this title.
    bool Press(std::string_view title) const {
        PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        return popup && Press(*popup, title);
    }
};
