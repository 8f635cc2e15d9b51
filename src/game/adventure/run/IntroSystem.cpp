/*
 * Shows the opening story when a new adventure begins, page by page in one popup. Run opens a
 * queue with the first page; the buttons call TurnPage, which swaps in the next page until none is
 * left. It then marks the intro as completed, closes the queue, shows a summary of the survivors
 * and adds a diary entry. The page index and the queue id are kept between these calls.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/popups/EncounterPopup.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace Adventure {

struct IntroSettings : IslandSettings<IntroSettings> {
    FIELDS(IntroSettings, Pictures, Icon, Text, PageOptionsCount)
    std::vector<ui::Sprite> Pictures;
    ui::Sprite Icon;
    TextResource Text{"adventure/run/Intro"};
    /// The answers of each page.
    std::vector<std::int32_t> PageOptionsCount;
};
REGISTER_SETTINGS(IntroSettings);

namespace {

/// Tells how the castaway came here. Whatever is answered, it ends on the beach.
class IntroSystem : public ecs::System {
    ecs::Filter<ecs::Inc<AdventureBegin>> _firstLaunchFilter{this};
    std::string _popupQueueId;
    std::size_t _popupIndex = 0;

public:
    void Run() override {
        if (_firstLaunchFilter.Empty()) return;
        _popupQueueId = Chance().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(_popupQueueId);
        PopupQueueManager::Instance().AddPopup(_popupQueueId, ShowPopup(Page()));
        AdventureGlobalState::Instance().NextAttempt();
    }

private:
    // PageOptionsCount decides how many pages there are, and Pictures needs an entry for each,
    // because at() throws beyond the end. Texts are found by number: the first answer of the
    // second page is option/1/0, its story content/1.
    EncounterWithChoicePopup Page() {
        const IntroSettings& intro = IntroSettings::Get();
        const std::string number = std::to_string(_popupIndex);
        EncounterWithChoicePopup page;
        for (int index = 0; index < intro.PageOptionsCount.at(_popupIndex); ++index)
            page.ActionsSettings.push_back(
                {.Index = index,
                 .Title = intro.Text("option/" + number + "/" + std::to_string(index)),
                 .State = true,
                 .ActionWithIndex = [this](int, EncounterPopupView& view) { TurnPage(view); }});
        page.ContentText = intro.Text("content/" + number);
        page.Picture = intro.Pictures.at(_popupIndex);
        page.HideUI = true;
        return page;
    }

    // A press after the end stops at the flag, so the summary and the diary entry come once. With
    // three pages the first two presses show pages 1 and 2, and the third raises the index to 3
    // and goes on to the ending.
    void TurnPage(EncounterPopupView& view) {
        if (Island().LiveFlags().IntroCompleted) return;
        const IntroSettings& intro = IntroSettings::Get();
        if (++_popupIndex < intro.PageOptionsCount.size()) return view.SetChoices(Page());
        Island().LiveFlags().IntroCompleted = true;
        HidePopup();
        PopupQueueManager::Instance().MarkAsComplete(_popupQueueId);

        DefaultPopup summary;
        summary.HeaderText = intro.Text("title");
        summary.ContentText = intro.Text("start_adventure");
        summary.Icon = intro.Icon;
        // The head counts are read when the story ends, not when it began.
        summary.InfoTextSettings = {
            {.Title = intro.Text("survivors"), .Value = std::to_string(Island().NpcEntities().size())},
            {.Title = intro.Text("specialists"), .Value = std::to_string(Island().SpecsEntities().size())}};
        summary.ActionsSettings = {Closing(intro.Text("ok"))};
        Raise(std::move(summary));
        AdventureUtils::AddDiaryEntry(intro.Text("age_log"));
        Home().Post(UpdateCurrentScreen{});
    }
};
REGISTER_SYSTEM(IntroSystem);

} // namespace
} // namespace Adventure
