// For `tools/kill-saves`: the real program, played as fast as it is stored. `hurry life|story|island|app` tells lines
// of "at WHAT NUMBER": what is being played, and how far it has come. The next start must go on from there.

#include "app/Program.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/save/FileSaver.h"
#include "game/services/ServerConfig.h"
#include "game/stories/telling/StoryPopup.h"
#include "game/ui/facade/Model.h"
#include "support/DatingApp.h"
#include "support/IslandGame.h"
#include "support/KeepOn.h"
#include "support/Swiper.h"

#include <cstdio>

namespace {

using engine::Single;

void Tell(const std::string& what, int number) {
    std::printf("at %s %d\n", what.c_str(), number);
    std::fflush(stdout);
}

std::shared_ptr<Character> Me() { return Vitora::Model::Instance().GetCharacter(); }
int Year() { return WorldDateModule::CurrentDate().TotalYears(); }

void SaveNow() {
    Single<ui::Stage>().Focus(false);
    Single<ui::Stage>().Focus(true);
}

/// Answers what is asked. True when the main screen of a life is free, and all is written.
bool ComesHome() {
    if (PopupViewBase* popup = Castaway::Popup())
        popup->Each<ui::Dropdown>([](ui::Dropdown& list) {
            if (*list.Chosen < 0) list.Choose(0);
        });
    if (HeadlessGame::AnswerPopup() || HeadlessGame::Press("apply")) return false;
    return HeadlessGame::FindButton("agePlus") && !Single<FileSaver>().Writing();
}

void HurryThroughLife() {
    if (!ComesHome() || !Vitora::Model::Instance().BlocksOfNextIteration().empty()) return;
    Tell(Me()->Id, Year());
    HeadlessGame::Press("agePlus");
}

/// Answers the first story that it meets, and saves under the second for ever.
void HurryToAStory() {
    static std::vector<std::string> met;
    const PopupViewBase* popup = Castaway::Popup();
    const StoryState* story = popup && popup->Shows<StoryPopup>() ? Me()->StoriesHistory.Find(popup->OwnerId) : nullptr;
    if (story && story->StoryType == StoryType::AgePlus && !story->IsStoryOver &&
        std::ranges::count(met, popup->OwnerId) == 0) {
        met.push_back(popup->OwnerId);
        SaveNow();
        Tell(met.back(), Year());
    }
    if (met.size() > 1)
        SaveNow();
    else if (ComesHome())
        HeadlessGame::Press("agePlus");
}

void HurryOnIsland() {
    using namespace Adventure;
    if (!Castaway::OnIsland()) {
        if (ComesHome() && !Single<ui::Stage>().Loading()) FlyToIsland();
        return;
    }
    if (!Island().CastawayEntity()) return;
    Castaway::Thrive();
    static int told = 0;
    if (Castaway::AnswerPopup() || !HeadlessGame::FindButton("sleep")) return;
    if (told == Castaway::Day()) return void(HeadlessGame::Press("sleep"));
    SaveNow();
    Tell(Island().Castaway().Id, told = Castaway::Day());
}

/// Swipes. The account and the life's year must outlast the program.
void HurryInApp() {
    using namespace DatingSim;
    static int year = 0;
    static std::string card;
    if (!DatingApp::IsOpen()) {
        if (!ComesHome()) return;
        year = Year();
        if (!IsAdult(*Me())) Me()->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(25);
        HeadlessGame::Press("datingSim");
        return;
    }
    if (!DatingApp::Player().Has<CandidateComponent>() || Swiper::OnCard().empty()) return;
    if (std::exchange(card, Swiper::OnCard()) == Swiper::OnCard()) return;
    Tell(DatingApp::MyId(), year);
    EventSystem::Send<DatingSim_DislikeCurrentCandidateEvent>();
}

} // namespace

int main(int argc, char** argv) {
    const std::map<std::string, void (*)()> ways{
        {"life", &HurryThroughLife}, {"story", &HurryToAStory}, {"island", &HurryOnIsland}, {"app", &HurryInApp}};
    const auto way = ways.find(argc > 1 ? argv[1] : "");
    if (way == ways.end()) return std::fputs("use: hurry life|story|island|app\n", stderr), 2;
    return RunProgram(argc, argv, [&way](QQuickWindow&) {
        auto& settings = SettingsProvider::Get<CommonSettings>();
        settings.SkipTutorial = settings.ZeroDeathChance = true;
        Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
        KeepOn(Single<engine::Loop>().Each(engine::Phase::Update, [step = way->second] {
            ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 1'000'000; // unannounced
            step();
        }));
    });
}
