/*
 * Plays the island heart, from its opening on the map to the quiz at its end. Opens tests the
 * conditions, and Open adds the zone and ends the Island2 step. Visit asks for a choice and then,
 * by the castaway's Mind, either tells an ordinary result or queues the quiz. A right answer
 * before the last puts the next Question into the same view; a wrong one, or the last, leads to
 * EndQuiz, which settles the quiz and reports it.
 */
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/ui/popups/PopupExtensions.h"

namespace Adventure {

namespace {

// Questions count from 0, so there are three of them, and LastQuestion is also the highest score
// that still loses.
constexpr int LastQuestion = 2, WrongNumbers = 3;
constexpr float DeadlyLoss = 999;

void ReportHeart(const char* result) {
    AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExpeditionHeart,
                                  {{AdventureEventsData::HeartResult, std::string(result)}});
}

void TellOfHeart(int variant) {
    const auto& quests = AdventureQuestsSettings::Get();
    AdventureUtils::AddDiaryEntry(quests.IslandHeartAgeLog(2, variant));
    const std::string content = quests.IslandHeartContent(2, variant);
    PopupExtensions::PopupOk(*Island().World(), quests.Text("island_title"), content, quests.Island.Reward);
}

/// The right one first.
std::vector<std::string> AnswersTo(int question, const ExploreEncounterSettings& settings) {
    // The options of the last question are texts, not numbers, and the first one returned counts
    // as right.
    if (question == LastQuestion) return LocalizationProvider::GetAll(settings.Text._localizedText, "quiz/option");
    const auto& run = AdventureGlobalState::Instance();
    const int right = question == 0 ? run.DaysSinceStart : run.NpcsCountOnStart;
    std::vector<std::string> wrong;
    // Wrong numbers start at 1 and skip the right one: with right 2 and a delta of 3 they are 1,
    // 3, 4 and 5, of which three are drawn. A small delta may leave fewer.
    for (int number = std::max(1, right - settings._numericDelta); number <= right + settings._numericDelta; ++number)
        if (number != right) wrong.push_back(std::to_string(number));
    auto answers = Extensions::GetRandomElements(wrong, std::min(WrongNumbers, static_cast<int>(wrong.size())));
    answers.insert(answers.begin(), std::to_string(right));
    return answers;
}

void EndQuiz(const Hike& hike, int rightAnswers, EncounterPopupView& view) {
    using enum AdventureQuestTrigger;
    // Three right answers win; 0 to 2 lose.
    const bool won = rightAnswers > LastQuestion;
    Outcome outcome;
    Hike::Pay(outcome);
    if (won) // who has answered needs no traveller any more
        for (auto step : {Island3, Island4, Island5}) Island().Send(QuestStepEnd{step});
    else
        Island().ValueOf(CharacterParameterType::Health).Dec(DeadlyLoss);
    EncounterResultPopup result = hike.Told(outcome, hike.Words(won ? "quiz/complete" : "quiz/fail"));
    view.SetResult(result);
    // The score is the index, 0 to 3, and at throws on anything beyond.
    ReportHeart(std::array{"AnsweredZeroQuestions", "AnsweredOneQuestion", "AnsweredTwoQuestions", "Victory"}.at(
        static_cast<std::size_t>(rightAnswers)));
}

EncounterWithChoicePopup Question(const Hike& hike, int question) {
    const std::string title = hike.Words("title");
    auto popup = Outcome().Told<EncounterWithChoicePopup>(title, hike.Words("quiz/" + std::to_string(question)),
                                                          hike.Settings._picture);
    for (const std::string& answer : AnswersTo(question, hike.Settings)) {
        // The list is still empty for the first answer, which AnswersTo keeps for the right one.
        const bool right = popup.ActionsSettings.empty();
        popup.ActionsSettings.push_back(
            {.Title = answer, .State = true, .ActionWithIndex = [hike, question, right](int, EncounterPopupView& view) {
                 // The score is the question's index plus this answer: a miss on question 1 gives
                 // 1, a hit on question 2 gives 3.
                 if (right && question < LastQuestion)
                     view.SetChoices(Question(hike, question + 1));
                 else
                     EndQuiz(hike, question + right, view);
             }});
    }
    // Shuffled last, when each button already carries its own right; before the loop it would make
    // a wrong answer count.
    popup.ActionsSettings = ShuffleExtension::Shuffle(popup.ActionsSettings);
    return popup;
}

} // namespace

bool IslandHeart::Opens(const ExploreEncounterSettings& settings) {
    // The zone is tested first because the next condition reads it. Explored must be above the
    // threshold: being equal to it is not enough.
    return settings._zoneToOpen && !Island().Camp().Knows(*settings._zoneToOpen) &&
           Island().ValueOf(CampParameterType::IslandExplored).Value() >
               static_cast<float>(settings._islandExploredValue) &&
           Island().LiveFlags().StatusOf(AdventureQuestTrigger::Island2) != QuestStatus::Unknown;
}

void IslandHeart::Open(const ExploreEncounterSettings& settings) {
    // Reads the zone unchecked, so Opens has to hold before this is called.
    OpenZone(*settings._zoneToOpen);
    Island().Send(QuestStepEnd{AdventureQuestTrigger::Island2});
}

void IslandHeart::TellOfOpening() { TellOfHeart(1); }

void IslandHeart::Visit(const Hike& hike) const {
    // The step ends on arrival, even if no result comes of the choice below.
    Island().Send(QuestStepEnd{AdventureQuestTrigger::Island4});
    const std::optional<Result> result = hike.Choose(hike.Settings._results);
    if (!result) return;
    // Low Mind leads to the quiz, and a value equal to the requirement counts as low. The ordinary
    // result is then left out.
    if (Island().ValueOf(CharacterParameterType::Mind).Value() <= hike.Settings._mindRequirementForQuiz)
        return hike.Queue.Add(Question(hike, 0));

    if (Island().LiveFlags().IsDone(AdventureQuestTrigger::Island2)) TellOfHeart(2);
    ReportHeart("WillpowerNotLowEnough");
    Outcome outcome;
    outcome.Apply(result->Bonuses);
    const std::string text = hike.Words("result/", result->Tone);
    hike.Tell(outcome, text, hike.Words("log/", result->Tone));
}

} // namespace Adventure
