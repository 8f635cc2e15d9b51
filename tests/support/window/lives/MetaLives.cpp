/*
 * Replays the first steps of a new player and shows the medals. Both tutorials start by wiping
 * what the installation remembers and reloading the scene; then either the guided steps are
 * followed until a wanted one is lit, or a number of pages is turned. The medal samples need no
 * tutorial and simply live on as a rich child.
 */
#include "engine/platform/Preferences.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/services/ServerConfig.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

/// The same installation, as if nobody had played on it.
void ForgetFirstSteps(SampleLife& life, bool newTutorial) {
    HeadlessGame::AsNewcomer();
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    ServerConfig::Instance().Data.Config.UseNewTutorial = newTutorial;
    engine::Single<engine::Preferences>().Delete("tutorial_show");
    // The scene is loaded last, so that it starts with the cleared preference and the chosen
    // tutorial.
    engine::Single<ui::Stage>().Load("GameScene");
    life.Pass(2);
}

void FollowUpTo(SampleLife& life, TutorialStepType wanted) {
    auto& model = Vitora::Model::Instance();
    ForgetFirstSteps(life, true);
    life.NewLife();
    // The limit keeps a step that never lights up from holding the run for ever; after 100 rounds
    // the helper just returns.
    for (int press = 0; press < 100; ++press) {
        life.Answer();
        life.Pass(1);
        const ecs::Entity lit = model.GetFirst<TutorialComponent>();
        if (lit && lit.At<TutorialComponent>().StepType == wanted) return life.Pass(0.5);
        // Tried from left to right: the age button only if nothing clickable was found, and the
        // way home only if both presses failed.
        if (!life.Press("clickable") && !life.Press("agePlus")) model.Send(NavigationHome{});
    }
}

void TurnPages(SampleLife& life, int pages) {
    ForgetFirstSteps(life, false);
    life.NewLife();
    // A wait comes first and after each answer, so two pages mean two answers and three waits, 7.5
    // in all.
    for (life.Pass(2.5); pages-- > 0; life.Pass(2.5)) life.AnswerPopup();
}

void GainMedals(SampleLife& life) {
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    life.NewLife();
    life.Live(7);
    life.Pass(10);
    Vitora::Model::Instance().GetFirst<CharacterComponent>().At<Wallet>().Money->Inc(1000000);
    // One more year is lived with the money already in the wallet.
    life.Live(8);
    life.Pass(2);
}

} // namespace

LIFE_SAMPLE(TutorialFaces) {
    ForgetFirstSteps(life, true);
    life.Press(Extensions::Capitalize(CommonText("Female")));
    life.Pass(2);
}
LIFE_SAMPLE(TutorialBars) { FollowUpTo(life, TutorialStepType::CharacterParameters); }
LIFE_SAMPLE(TutorialAge) { FollowUpTo(life, TutorialStepType::TheAgeButton); }
LIFE_SAMPLE(TutorialPerson) { FollowUpTo(life, TutorialStepType::Relationships2); }
LIFE_SAMPLE(TutorialTalk) { FollowUpTo(life, TutorialStepType::Relationships3); }
LIFE_SAMPLE(TutorialPageMe) { TurnPages(life, 1); }
LIFE_SAMPLE(TutorialPageDiary) { TurnPages(life, 2); }
LIFE_SAMPLE(TutorialPageYears) { TurnPages(life, 3); }
LIFE_SAMPLE(MedalPanel) { GainMedals(life); }
LIFE_SAMPLE(MedalList) {
    GainMedals(life);
    life.Pass(30);
    life.Press("menu");
    life.Pass(1);
    Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::AchievesScreen);
    life.Pass(2);
}
