/*
 * Brings the dating app to one chosen state per sample and leaves it there. The helpers stack up:
 * a life is begun and given an age, the phone is opened on top of that, and the console or the
 * room on top of the phone, so a change low down reaches the samples above it. Presses, events and
 * pushes drive the app, with passes of time between them for it to catch up.
 */
#include "engine/platform/Preferences.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/ConnectionMessages.h"
#include "game/dating/shell/debug/Console.h"
#include "game/dating/shell/views/LoadingScreen.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/DatingApp.h"
#include "support/Swiper.h"
#include "support/window/LifeSamples.h"

namespace {

void GrowUpWithAPhone(SampleLife& life) {
    UseStandIn();
    life.NewLife();
    life.Answer();
    // The age is written in directly instead of being lived through, so the current screen is told
    // to update afterwards.
    DatingApp::SetAge(27);
    Vitora::Model::Instance().Send(Components::Events::UpdateCurrentScreen{});
    life.Pass(0.5);
}

void OpenThePhone(SampleLife& life) {
    GrowUpWithAPhone(life);
    life.Press("datingSim");
    life.Pass(1.5);
}

void OpenTheConsole(SampleLife& life) {
    SettingsProvider::Get<CommonSettings>().DebugKey = "Tess";
    OpenThePhone(life);
    EventSystem::Send<DatingSim::ConsoleShowSetEvent>();
    EventSystem::Send(DatingSim::ConsoleInputSetEvent{"currency_add 100"});
}

void OpenTheRoom(SampleLife& life) {
    // These settings are in place before the phone opens, so that the app starts with them.
    // AppTutorial opens it without this preference.
    engine::Single<LaunchSettings>().WithGeneralChat = true;
    engine::Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
    SettingsProvider::Get<DatingSim::TownsfolkSettings>().NextRoomLine = {1, 1};
    OpenThePhone(life);
    life.Press("roomTab");
    life.Pass(4);
    Swiper::Write("Good evening, all. Is the duck still there?");
    life.Pass(1.5);
}

} // namespace

LIFE_SAMPLE(AppButton) {
    OpenThePhone(life);
    // The app is left first, so the message comes in while the player is outside it.
    EventSystem::Send<DatingSim::DatingSim_ExitEvent>();
    life.Pass(3);
    DatingApp::Push(
        {{"type", "new_message"}, {"message", "hi"}, {"from_search_id", "townsfolk-Maud"}, {"received_at", "9"}});
    life.Pass(2);
}

LIFE_SAMPLE(AppLoading) {
    GrowUpWithAPhone(life);
    life.Press("datingSim");
    // Only 0.04 passes, not the 1.5 of OpenThePhone, because the loading screen must still be on
    // the stage to be found.
    life.Pass(0.04);
    engine::Single<ui::Stage>().FindOf<DatingSim::LoadingScreen>()->Init(0.6f);
}

LIFE_SAMPLE(AppTutorial) { OpenThePhone(life); }

LIFE_SAMPLE(AppTutorialSwipe) {
    OpenThePhone(life);
    DatingApp::Mine<DatingSim::ProfileComponent>().Value.Tags.Add("tea");
    life.Press("accept");
    life.Pass(0.5);
    EventSystem::Send(DatingSim::DatingSim_ShowTutorialEvent{1});
    life.Pass(1.4);
}

LIFE_SAMPLE(AppLostConnection) {
    OpenThePhone(life);
    EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>();
    life.Pass(0.5);
}

LIFE_SAMPLE(AppConsole) { OpenTheConsole(life); }

LIFE_SAMPLE(AppTestPanel) {
    OpenTheConsole(life);
    EventSystem::Send(DatingSim::ConsoleCommandEvent{"api_test_panel"});
    life.Press("Player API");
    life.Press("Get account information (/api/user/info)");
    life.Pass(0.2);
}

LIFE_SAMPLE(AppRoom) { OpenTheRoom(life); }

LIFE_SAMPLE(AppRoomMembers) {
    OpenTheRoom(life);
    life.Press("showMembers");
    life.Pass(0.5);
}

LIFE_SAMPLE(AppRoomMember) {
    OpenTheRoom(life);
    life.Press("senderButton");
    life.Pass(0.5);
}
