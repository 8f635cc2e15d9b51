/*
 * Keeps the state of the quest lines and ends the run when one of them is complete. Other systems
 * post QuestStepEnd or QuestStepBack; Run reopens steps first, then completes them through
 * EndStep, which opens the following step. A line whose last step is done is paid in Complete and
 * put into _endings, and its final popup is raised once no other popup is waiting. Closing that
 * popup calls EndRun. Requests to look at the quests are answered last, so they show the state
 * just reached.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"
#include "game/adventure/run/Leaving.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/save/SaveEvents.h"
#include "game/ui/ScreenEvents.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(AdventureQuestsSettings);

// Gives one medal for each QuestType, won or not. Without a value in justWon the comparison is
// false for each type, so no medal is marked as new.
std::vector<MedalStateSettings> MedalsOf(const Flags& flags, std::optional<QuestType> justWon) {
    std::vector<MedalStateSettings> medals;
    for (QuestType type : reflect::ValuesOf<QuestType>())
        medals.push_back({AdventureQuestsSettings::Get().GetHeaderIcon(type, flags.HasMedal(type)), type == justWon});
    return medals;
}

namespace {

/// Moves the three lines step by step, and ends the run when one is through.
class AdventureQuestSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Flags>> _flags{this};
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<CampComponent>> _camps{this};
    ecs::Filter<ecs::Inc<QuestStepEnd>> _ends{this};
    ecs::Filter<ecs::Inc<QuestStepBack>> _backs{this};
    ecs::Filter<ecs::Inc<ShowQuestPopup>> _popupRequests{this};
    ecs::Filter<ecs::Inc<ShowPopup>> _toBeShown{this};
    /// Lines that are through. Their last popup waits for the one that tells how it came about.
    std::vector<QuestType> _endings;

    using Trigger = AdventureQuestTrigger;
    static constexpr float FullyExplored = 99;

public:
    void Run() override {
        if (_flags.Empty()) return;
        Flags& flags = Island().LiveFlags();
        // Such lines go straight into _endings and past Complete, so the gems are not added a
        // second time.
        if (!_loaded.Empty()) // left under its last popup: paid, but not ended
            for (const QuestLine& line : flags.QuestLines)
                if (IsThrough(line)) _endings.push_back(line.QuestType);

        // Posted again on every frame in which the island is explored beyond 99. That is harmless
        // because EndStep ignores a step that is not Opened, and it lets the request succeed
        // whenever Island2 does open.
        if (!_camps.Empty() && Island().ValueOf(CampParameterType::IslandExplored).Value() > FullyExplored)
            Home().Post(QuestStepEnd{Trigger::Island2});
        for (ecs::Entity request : _backs) {
            // Only the named step changes; the steps after it keep their status. As this runs
            // before the ends, a step both reopened and ended in one frame finishes as Completed.
            for (QuestLine& line : flags.QuestLines)
                if (auto step = StepOf(line, request.At<QuestStepBack>().QuestTrigger); step != line.QuestSteps.end())
                    step->QuestStatus = QuestStatus::Opened;
            request.Destroy();
        }

        std::vector<Trigger> triggers;
        for (ecs::Entity request : _ends) {
            triggers.push_back(request.At<QuestStepEnd>().QuestTrigger);
            request.Destroy();
        }
        // Requests may arrive in any order, but a step must be Opened before it can end. With
        // Radio5 open and requests for Radio6 and Radio5, sorting ends Radio5 first, which opens
        // Radio6 in time for its own request. The other way round Radio6 would be ignored, and its
        // request is already destroyed.
        std::ranges::sort(triggers);
        for (Trigger trigger : triggers)
            for (QuestLine& line : flags.QuestLines) EndStep(line, trigger, triggers);

        // The exchange empties the list as it is read, so each ending is raised once and not again
        // on the next frame.
        if (_toBeShown.Empty())
            for (QuestType type : std::exchange(_endings, {})) ShowEnd(type);

        for (ecs::Entity request : _popupRequests) {
            ShowQuests(flags);
            request.Destroy();
        }
    }

private:
    static std::vector<QuestStep>::iterator StepOf(QuestLine& line, Trigger trigger) {
        return std::ranges::find(line.QuestSteps, trigger, &QuestStep::QuestTrigger);
    }

    // A line without steps counts as through, since all_of is true for an empty range.
    static bool IsThrough(const QuestLine& line) {
        return std::ranges::all_of(line.QuestSteps,
                                   [](const QuestStep& step) { return step.QuestStatus == QuestStatus::Completed; });
    }

    // A line that does not have the trigger is left alone, so Run can offer each trigger to all
    // lines. A repeated request finds the step Completed and returns, and the reward is not paid
    // for it again.
    void EndStep(QuestLine& line, Trigger trigger, const std::vector<Trigger>& requested) {
        auto step = StepOf(line, trigger);
        if (step == line.QuestSteps.end() || step->QuestStatus != QuestStatus::Opened) return;
        step->QuestStatus = QuestStatus::Completed;
        if (++step != line.QuestSteps.end()) {
            step->QuestStatus = QuestStatus::Opened;
            // If the next step is among this frame's requests, the sorted loop in Run will reach
            // it. If not, but its deed was done earlier, a new request is posted. Example: the
            // signal was sent before Radio7 ended, so opening Radio8 asks at once for its end.
            if (!std::ranges::count(requested, step->QuestTrigger) && IsStepCompleted(step->QuestTrigger))
                Home().Post(QuestStepEnd{step->QuestTrigger});
        }
        if (IsThrough(line)) Complete(line);
    }

    /// What it asks for was done before it opened.
    static bool IsStepCompleted(Trigger trigger) {
        const Flags& flags = Island().LiveFlags();
        return (trigger == Trigger::Radio8 && flags.RescueSignalSent) ||
               (trigger == Trigger::Island3 && !flags.MysteriousTravelerUsedResults.empty());
    }

    // Pays the gems now but leaves the popup to Run, because the popup that tells of the last step
    // may still be waiting.
    void Complete(QuestLine& line) {
        line.QuestLineCompleted = true;
        InGameShop::AddGems(AdventureQuestsSettings::Get().LineOf(line.QuestType).GemReward);
        AdventureAnalytics::SendEvent(AdventureEvents::ADVQuestComplete,
                                      {{AdventureEventsData::QuestType, reflect::NameOf(line.QuestType)}});
        Home().Post(UpdateCurrentScreen{});
        _endings.push_back(line.QuestType);
    }

    static void ShowEnd(QuestType type) {
        const auto& settings = AdventureQuestsSettings::Get();
        Raise(EndAdventurePopup{.HeaderText = settings.Text("title"),
                                .ContentText = settings.EndContent(type),
                                .Picture = settings.LineOf(type).EndBackground,
                                .MedalStateSettingsList = MedalsOf(Island().LiveFlags(), type),
                                .OnCloseAction = &EndRun});
    }

    static void ShowQuests(const Flags& flags) {
        const auto& settings = AdventureQuestsSettings::Get();
        AdventureQuestsPopup popup;
        for (const QuestLine& line : flags.QuestLines) {
            const auto& looks = settings.LineOf(line.QuestType);
            AdventureBranch branch{.Icon = settings.GetHeaderIcon(line.QuestType, line.QuestLineCompleted),
                                   .Title = settings.Text("line_" + reflect::NameOf(line.QuestType)),
                                   .FirstRewardIcon = looks.Reward,
                                   .RewardText = "+ " + std::to_string(looks.GemReward),
                                   .SecondRewardIcon = looks.SecondReward,
                                   .BranchComplete = line.QuestLineCompleted};
            for (const QuestStep& step : line.QuestSteps)
                branch.AdventureQuests.push_back({settings.QuestTitle(step.QuestTrigger), step.QuestStatus});
            popup.AdventureBranches.push_back(std::move(branch));
        }
        // Without quest lines there is nothing to show, and no empty popup is raised.
        if (!popup.AdventureBranches.empty()) Raise(std::move(popup));
    }
};
REGISTER_SYSTEM(AdventureQuestSystem);

} // namespace
} // namespace Adventure
