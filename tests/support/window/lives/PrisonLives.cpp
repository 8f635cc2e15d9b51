/*
 * Shows prison from the main screen to an attempted escape. The constructor commits a crime on
 * paper, sentences the character, moves them in and then clicks through the given entries. Flee
 * carries on from the escape popup and plays the maze with a solver, so the chase can be stopped
 * after any number of moves.
 */
#include "support/window/LifeSamples.h"

#include "game/career/OrganizationComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/crime/prison/escape/PrisonEscapePopupView.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/MazeSolver.h"

using namespace Components;

namespace {

using PrisonEntry = NavigationElementType;

/// Thirty years old, with seven of twelve years behind them.
struct SampleInmate {
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();

    explicit SampleInmate(SampleLife& life, std::vector<PrisonEntry> way = {}) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(30);
        life.Pass(1);
        life.Answer();
        ecs::Entity entity = Model.GetFirst<CharacterComponent>();
        auto crime = std::make_shared<Crime>(CrimeType::Burglary, WorldDateModule::CurrentDate());
        crime->Resolve();
        Model.GetCharacter()->CrimeHistoryList.Add(crime);
        // The sentence is tied to the crime through its id, so the crime is created and put into
        // the history first.
        auto place = PlaceInPrison(*entity.Home(), *Model.GetCharacter(), WorldDate::FromYears(12), crime->Id, false);
        // Moving the start back by 7 of the 12 years leaves 5 to serve.
        place->SentenceDate -= WorldDate::FromYears(7);
        entity.Put(ChangeOccupationRequest{place, std::nullopt});
        life.Pass(2);
        // Whatever popup the move into prison brings is answered before the path is clicked.
        life.Answer();
        for (PrisonEntry entry : way) {
            Model.SendPointClickOfType(entry);
            life.Pass(2);
        }
    }

    /// Plays well for so many moves.
    void Flee(int moves) {
        // Agreeing opens the maze. With 0 moves the loop does not run and the maze stays as it
        // began.
        HeadlessGame::Press(CommonText("yes"));
        Life.Pass(3);
        for (; moves > 0; --moves) {
            // Looked up again on each round, since a move can end the game. Another popup, or
            // none, makes the cast null, and fleeing stops there.
            auto* game = dynamic_cast<PrisonEscapePopupView*>(PopupViewManager::Instance().CurrentPopup());
            if (!game) return;
            // Worked out anew from the current positions, because the policeman's place changes
            // the answer. A position without a winning step makes value() throw.
            auto step =
                MazeSolver(game->Maze()).WinningStep(game->PlayerPos(), game->PolicemanPos(), game->FreeMoves());
            game->ButtonFor(step.value()).Press();
            Life.Pass(1);
        }
    }
};

} // namespace

// The braces matter: with parentheses this would declare a variable called life instead of
// building an inmate.
LIFE_SAMPLE(PrisonMain) { SampleInmate{life}; }
LIFE_SAMPLE(PrisonSentence) { SampleInmate(life, {PrisonEntry::PrisonScreen, PrisonEntry::Sentence}); }
LIFE_SAMPLE(PrisonCellmates) { SampleInmate(life, {PrisonEntry::PrisonRelationshipScreen}); }
LIFE_SAMPLE(PrisonCellmate) { SampleInmate(life, {PrisonEntry::PrisonRelationshipScreen, PrisonEntry::NpcScreen}); }
LIFE_SAMPLE(PrisonJobs) { SampleInmate(life, {PrisonEntry::PrisonScreen, PrisonEntry::FindPrisonJob}); }
LIFE_SAMPLE(PrisonActivities) { SampleInmate(life, {PrisonEntry::PrisonActivitiesScreen}); }
LIFE_SAMPLE(PrisonRiot) { SampleInmate(life, {PrisonEntry::PrisonActivitiesScreen, PrisonEntry::PrisonRiot}); }
LIFE_SAMPLE(PrisonInsult) {
    SampleInmate inmate(life);
    auto& situations = SettingsProvider::Get<PrisonEventsSettings>();
    // Changed only after the inmate is in place, so the years before are lived under the usual
    // settings. With the chance at 100 and insults alone left in the list, ageing by a year has
    // nothing else to choose.
    situations._eventChances = 100;
    std::erase_if(situations._prisonEventSettings,
                  [](const auto& listed) { return listed->prisonSituationType != PrisonSituationType::Insult; });
    HeadlessGame::Press("agePlus");
    life.Pass(3);
}
LIFE_SAMPLE(PrisonMaze) {
    SampleInmate(life, {PrisonEntry::PrisonActivitiesScreen, PrisonEntry::PrisonEscape}).Flee(0);
}
LIFE_SAMPLE(PrisonChase) {
    SampleInmate(life, {PrisonEntry::PrisonActivitiesScreen, PrisonEntry::PrisonEscape}).Flee(6);
}
