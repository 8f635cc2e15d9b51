/*
 * Decides what the player meets first and shows the greeting for a stored life. ChooseFirstScreen,
 * set off by ShowStartScreen, leads to the tutorial, to the start popup, straight on into the
 * life, or to the making of a new character. StartPopupView draws the popup, and its two buttons
 * run Continue or BeginNewLife. Both of these send StartPlaying before anything else.
 */
#include "engine/Text.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/life/start/NewLife.h"
#include "game/life/start/StartEvents.h"
#include "game/life/start/StartPopup.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/PersonComponents.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/ScreenUtils.h"
#include "game/ui/second/PersonFacts.h"

using namespace Components;
using Vitora::Application;
using Vitora::Model;

namespace {

const LocalizedText StartTexts{"ui/StartScreen"};
// Texts without a placeholder can leave the name out.
std::string Loud(std::string_view key, const std::string& name = {}) {
    return text::Upper(StringUtils::Format(LocalizationProvider::GetRandom(StartTexts, key), {name}));
}

/// The first thing after the splash: the stored life, or the way to a new one.
class StartScreenController : public ScreenController, public EventListener {
public:
    StartScreenController() {
        Tag = "Morning";
        EventSystem::Subscribe<Messages::ShowStartScreen>(this, &StartScreenController::ChooseFirstScreen);
        // While this screen is up, each popup type other than StartPopup is held back.
        IsBlockPopupForTypeDelegate = [](std::type_index popup) { return popup != typeid(StartPopup); };
    }

private:
    void ChooseFirstScreen() {
        if (!Application::GetTutorialState()) {
            // A stored life of some years has had its lessons, even if the preferences were lost.
            const auto stored = Model::Instance().GetCharacter();
            // A stored character aged 0 still counts as a newcomer, one aged 1 does not.
            const bool isNewcomer = !stored || stored->AgeInYears() < 1;
            // Returns without marking the tutorial as complete. A newcomer reaches the line below
            // only when the settings skip the tutorial.
            if (isNewcomer && !SettingsProvider::Get<CommonSettings>().SkipTutorial) return Tutorial::Begin();
            Application::MarkTutorialAsComplete();
        }
        const auto* notifications = PushNotificationProvider::Instance();
        // Data left by a notification means that the player came through it, and then the life
        // goes on without the greeting.
        const bool called = notifications && !notifications->GetLastNotificationIntentData().empty();
        auto& screens = ScreenManager::Instance();
        if (Application::HasCharacterSave()) {
            const ecs::Entity me = Model::Instance().GetFirst<CharacterComponent>();
            // Where no character entity is found this is false, and ShowStartPopup makes its own
            // check.
            const bool isOver = me && Death::IsDying(me); // their last page comes by itself
            if (!called && !isOver) return ShowStartPopup();
            // While a blocker is active, going on waits for the animation to finish; otherwise it
            // happens at once.
            return screens.IsBlockerActive() ? screens.PerformActionAtAnimationFinish(&Continue) : Continue();
        }
        // Stays null when there is no current screen, which the test below treats like being on
        // another screen.
        const std::string* current =
            screens.CurrentScreen() ? ScreenManager::NameOf(typeid(*screens.CurrentScreen())) : nullptr;
        // If the player is already making a character, the screen is left alone and the choices
        // made there are kept.
        if (!current || *current != "NewLifeScreenController")
            screens.ReplacePrevious("NewLifeScreenController", Direction::Up, Direction::None, true);
    }

    static void ShowStartPopup() {
        auto character = Model::Instance().GetCharacter();
        // The view dereferences the person without a check, so no popup goes out without one.
        if (!character) return;
        StartPopup popup;
        popup.BubbleText = LocalizationProvider::GetRandom(StartTexts, "bubble");
        popup.Person = character;
        popup.ActionsSettings = {{.Title = Loud("button_continue"), .Action = &Continue, .IsGold = true},
                                 {.Title = Loud("button_new_life", character->FirstName), .Action = &BeginNewLife}};
        Model::Instance().Send(ShowPopup(std::move(popup)));
    }

    // Static, like BeginNewLife, so the popup's buttons can hold it without holding this screen.
    static void Continue() {
        Model::Instance().Send(StartPlaying{});
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::LifeContinue);
        Model::Instance().Send(NavigationActivateBlock{NavigationBlockType::Main});
        Model::Instance().Send(HideCurrentPopup{});
    }
    static void BeginNewLife() {
        Model::Instance().Send(StartPlaying{});
        // The old life does not end here: StartNewLifeSystem takes the click and opens the next
        // screen. The Main block is not activated on this path; NewLifeScreenController does that
        // when the new life starts.
        Model::Instance().Send(NewLifeClick{NewLifeClickContext::StartScreen});
    }
};
REGISTER_SCREEN(StartScreenController);

class StartPopupView : public PopupView<StartPopup> {
    ui::Text _name{this, "name"}, _about{this, "about"}, _occupation{this, "occupation"};
    ui::Element _bubble{this, "bubble"};
    ui::Text _bubbleText{&_bubble, "bubbleText"};
    PersonIcon _face{this, "face"};
    ui::List _facts{this, "facts"}, _buttons{this, "buttons"};

    // Fills the popup from the character. The occupation is set before the facts are added,
    // because they take its text over.
    void Setup(const std::shared_ptr<StartPopup>& settings) override {
        PopupView::Setup(settings);
        const Character& character = *settings->Person;
        _name = character.FullName();
        _about = StringUtils::Format(LocalizationProvider::GetRandom(StartTexts, "bio"),
                                     {character.AgeInYears(), ScreenUtils::Gender(character)});
        auto work = character.CurrentOccupation;
        // Work without an organization is treated like no work, since there is no name to show.
        _occupation = Extensions::Capitalize(work && work->Organization ? work->Organization->Name()
                                                                        : ScreenUtils::WithoutOccupation(character));
        // The line about the person and the list of facts exclude each other: the second layout
        // shows the facts instead.
        _about.Active = !SecondLayout::IsOn();
        if (!_about.Active) _facts.Add<StartPopupInfo_VT2>().FillingInfo(character, _occupation.Value);
        _bubbleText = settings->BubbleText;
        _face.Initialize(settings->Person);
        for (const ActionButtonSettings& button : settings->ActionsSettings) InstantiateActionButton(button, _buttons);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
        // The bubble starts with no size, and Show lets it grow.
        _bubble.Scale = 0;
    }
    void Show() override {
        PopupView::Show();
        engine::Motion speak;
        // After a pause of 0.3 the bubble grows for 0.4. OutBack carries it a little past full
        // size before it settles at 1.
        speak.Pause(0.3).Add(0.4, engine::Ease::OutBack, [this](float t) { _bubble.Scale = t; });
        Keep(speak).Start();
    }
};
REGISTER_POPUP_VIEW(StartPopupView);

} // namespace
