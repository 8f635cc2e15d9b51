/*
 * Fills the two popups that lead from a life to the island: the start popup, with medals and the
 * state of the current try, and the announcement of new content. Each sets its texts and buttons
 * in `Setup` and offers one button to stay and one to fly to the island. They share no state with
 * each other; the announcement reaches the entry button through messages and that button's id.
 */
#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "engine/ui/Stage.h"
#include "game/adventure/AdventureState.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/entry/AdventureEntryButtonView.h"
#include "game/adventure/entry/Countdown.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/adventure/ui/popups/PoppingView.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/kit/UpdateItem.h"
#include "game/ui/kit/pool/FlyingIcons.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/ShowPopup.h"

namespace Adventure {
namespace {

// Serves both a new try and one under way: `HasCurrentTry` picks the status line and the label of
// the start button, while the button does the same in either case.
class AdventureStartPopupView : public PoppingView<AdventureStartPopup> {
    void Setup(const std::shared_ptr<AdventureStartPopup>& settings) override {
        PoppingView::Setup(settings);
        const TextResource& words = SettingsProvider::Get<AdventureStartSettings>().Text;
        _header = words("title");
        _content = words("content");
        _attemptsText = settings->HasCurrentTry ? words("adventure_in_progress") : "";
        for (const MedalStateSettings& medal : settings->MedalStateSettingsList) _medals.Add<MedalState>(medal);
        // The handler holds its own copy of `OnBack`, so it does not depend on the settings once
        // the popup is set up.
        Wire(_back, words("back"), [then = settings->OnBack] {
            AdventureAnalytics::SendFromLife(AdventureEvents::ADVPopupButtonBack);
            // The flag is true only when `OnBack` is set. The close message goes out before `then`
            // runs, so closing is asked for ahead of whatever that opens.
            EventSystem::Send(Messages::Popup_Close(false, static_cast<bool>(then)));
            if (then) then();
        });
        _start.Tag = FlightTag;
        // A Latin "c" looks the same but makes a different key, so the text would not be found
        // under it.
        Wire(_start, words(settings->HasCurrentTry ? "сontinue" : "start"),
             [] { // that key begins with a Cyrillic letter
                 AdventureAnalytics::SendFromLife(AdventureEvents::ADVPopupButtonStart);
                 FlyToIsland();
                 EventSystem::Send<Messages::Popup_Close>();
             });

        // The state can be missing; both counts of attempts are then reported as 0.
        const AdventureState* state = EventWindow::GetAdventureState();
        AdventureAnalytics::SendFromLife(
            AdventureEvents::ADVPopup,
            {{AdventureEventsData::IslandIsAdventureAvailable, settings->HasCurrentTry ? "True" : "False"},
             {AdventureEventsData::AttemptsRemaining, std::to_string(state ? state->InitialAttempts : 0)},
             {AdventureEventsData::RewardedAttemptsRemaining, std::to_string(state ? state->RewardedAttempts : 0)},
             {AdventureEventsData::FirstPageAdventure, reflect::NameOf(AdventureType::LostIsland)}});
    }

    ui::Text _attemptsText{this, "status"};
    // Needs no call from here: it starts by itself when it is enabled.
    Countdown _countdown{this, "countdown"};
    ui::List _medals{this, "medals"};
    ui::Button _back{this, "stay"}, _start{this, "start"};
};
REGISTER_POPUP_VIEW(AdventureStartPopupView);

// Presents the news and, if the player stays, points out the entry button by a flying icon and a
// shake.
class IslandUpdatePopupView : public PoppingView<IslandNewContentPreview> {
    void Setup(const std::shared_ptr<IslandNewContentPreview>& settings) override {
        PoppingView::Setup(settings);
        _header = CommonText("island_update_popup/title");
        _content = CommonText("island_update_popup/content");
        // An entry added here needs an icon and also a text whose key is "island_update_popup/"
        // followed by the entry's name.
        for (auto entry : {NavigationElementType::AdventureOccupation, NavigationElementType::AdventureActivities,
                           NavigationElementType::EscapeMakeSignalForHelp}) {
            auto& line = _news.Add<UpdateItem>();
            line.Image.Picture = EntryIcon(entry);
            line.Label = CommonText("island_update_popup/" + reflect::NameOf(entry));
        }
        Wire(_backButton, CommonText("island_update_popup/btn_cancel"),
             [stayOpen = settings->IgnorePopupQueueCompletion] {
                 // The icon is made on a layer of the stage and not in this popup, so it does not
                 // hang on the popup that the next line closes. The shake is addressed by the id
                 // for which the entry button listens.
                 FlyIconToButton();
                 EventSystem::Send(Messages::Popup_Close(false, stayOpen));
                 EventSystem::Send(Messages::InteractivityStep_OnDoShakeInvoke(AdventureEntryButtonView::Id));
             });
        _goButton.Tag = FlightTag;
        Wire(_goButton, CommonText("island_update_popup/btn_go"), &FlyToIsland);
        // Noted as soon as the popup is filled, whichever button is pressed later. An empty key
        // means that nothing is to be remembered.
        if (!settings->PrefsKey.empty()) engine::Single<engine::Preferences>().Set(settings->PrefsKey, 1);
    }

    void Show() override {
        PoppingView::Show();
        // On this message the entry button checks its preference again, so a key that concerns it
        // has to be stored by now, as `Setup` does.
        EventSystem::Send<IslandUpdatePreviewShowed>();
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::ADVIslandWelcomePopup);
    }

    /// So that the player sees where the island is to be found from now on.
    static void FlyIconToButton() {
        ui::Element* glass = engine::Single<ui::Stage>().FindTagged("ScreenDropsParent");
        // Without that layer only the flight is left out; closing and shaking go on.
        if (!glass) return;
        // This is the id with which the button's `FlyingIconTarget` is built, and the two must
        // stay the same for the icon to find its goal.
        auto& icon = ProvideFlyingIcon(*glass, AdventureEntryButtonView::Id,
                                       EntryIcon(NavigationElementType::AdventureMainScreen));
        icon.Initialize();
        // An icon that could not be initialized is removed, so that none is left standing on the
        // layer.
        icon.Initialized() ? icon.MoveToTarget() : icon.Destroy();
    }

    Countdown _countdown{this, "countdown"};
    ui::List _news{this, "news"};
    ui::Button _backButton{this, "stay"}, _goButton{this, "start"};
};
REGISTER_POPUP_VIEW(IslandUpdatePopupView);

} // namespace
} // namespace Adventure
