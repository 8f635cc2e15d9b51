#include "app/Program.h"
#include "engine/time/Loop.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/save/FileSaver.h"
#include "game/services/ServerConfig.h"
#include "support/HeadlessGame.h"

#include <cstdio>

namespace {

/// For `tools/kill-saves`: a life whose years pass as fast as they are stored. Tells each one that is left behind.
void LiveInHurry(QQuickWindow&) {
    SettingsProvider::Get<CommonSettings>().SkipTutorial = true;
    engine::Single<engine::Loop>().Each(engine::Phase::Update, [] {
        ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 1'000'000; // no island
        int year = WorldDateModule::CurrentDate().TotalYears();
        if (HeadlessGame::AnswerPopup() || HeadlessGame::Press("apply") || engine::Single<FileSaver>().Writing())
            return;
        if (HeadlessGame::Press("agePlus")) std::printf("year %d\n", year), std::fflush(stdout);
    });
}

} // namespace

int main(int argc, char** argv) { return RunProgram(argc, argv, &LiveInHurry); }
