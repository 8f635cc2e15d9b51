/*
 * Shows the castaway's day, face, values and diary, and turns the buttons into messages for the
 * world. Each door at the bottom finds its navigation point once, when it is made, and UpdateView
 * then refreshes it. UpdateView runs at the end of the constructor and on three events, and
 * rewrites the day, the doors, the castaway and the story log in that order. The log reuses its
 * pages and starts a routine that turns the diary to its end when the stage is clear. Before the
 * screen is hidden, the bottom panel slides away and then lets the hiding go on.
 */
#include "engine/Reflect.h"
#include "engine/Sound.h"
#include "engine/time/Routine.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "engine/ui/Stage.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/core/World.h"
#include "game/adventure/run/Leaving.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/screens/IslandScreens.h"
#include "game/adventure/ui/screens/StatusPanels.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/life/main/Diary.h"
#include "game/model/parameters/Parameters.h"
#include "game/save/SaveNow.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/AudioSet.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace Adventure {
namespace {

/// One door of the dock; hidden while nothing serves its entry.
class MainNavigationButtonController : public ui::Element {
public:
    MainNavigationButtonController(ui::Element* parent, NavigationElementType type)
        : Element(parent, reflect::NameOf(type)) {
        // Keeps the first child point of the wanted type. If none matches, the door stays
        // inactive, and UpdateState has nothing to ask.
        for (const auto& point :
             Vitora::Model::Instance().GetChildNavPointsOf(NavigationElementType::AdventureMainScreen))
            if (!_point && point->Type == type) _point = point;
        Active = _point != nullptr;
        _button.Color = SettingsProvider::Get<Icons>().AccentOf(type);
        _button.OnClick = [this] { EventSystem::Send(Messages::NavigationPointClick(_point)); };
    }

    // Icon, title and whether the door can be pressed are asked anew each time, as all three may
    // change while the screen stands.
    void UpdateState() {
        if (!_point) return;
        const NavigationButtonData data = _point->GetButtonData();
        _button.Icon = data.Icon;
        _button.Text = data.Title;
        _button.Interactable = _point->Element->IsEnable(_point->Type);
    }

private:
    ui::Button _button{this, "button"};
    std::shared_ptr<NavigationPoint> _point;
};

/// The beach: who I am, how I am, what happened, and the button that ends the day.
class MainScreenController : public ScreenController, public EventListener {
public:
    MainScreenController() {
        // The continuation is handed to the end of the movement, so whatever follows waits until
        // the panel has gone. The doors, quests and sleep buttons are children of that panel and
        // leave with it.
        PreHideDelegate = [this](Continuation then) {
            SoundProvider::PlaySoundEffect(SettingsProvider::Get<AudioSet>().MainScreenBottomTransition);
            _bottomPanel.MoveTo({0, ui::Stage::Height}, 0.15, engine::Ease::InQuart).OnDone(std::move(then));
        };
        _sleep.Text = IslandText("day_button_title");
        _sleep.Haptic = HapticPattern::LightImpact;
        _sleep.OnClick = [] { Island().Send(IterationButtonClick{}); };
        _quests.Text = IslandText("quest_btn_title");
        _quests.OnClick = [] { Island().Send(ShowQuestPopup{}); };
        _shop.Text = IslandText("shop_btn_title");
        _shop.OnClick = [] { Island().Send(OpenGemShopRequest{}); };
        _leave.Text = IslandText("home_btn_title");
        // Leaving depends on the save: if SaveNow reports false, the player stays on the beach.
        _leave.OnClick = [] {
            if (SaveNow()) LeaveIsland();
        };
        _menu.Label = CommonText("nav_title_id_Menu");
        // The click is recorded here by hand, from the main screen to the menu, because this
        // button activates a block and sends no navigation point click.
        _menu.OnClick = [] {
            AnalyticsManager::Instance().RegisterNavigationClick(NavigationElementType::AdventureMainScreen,
                                                                 NavigationElementType::Menu);
            Island().Send(NavigationActivateBlock{NavigationBlockType::Menu});
        };
        _parameterHealth.Setup(CharacterParameterType::Health);
        _parameterMind.Setup(CharacterParameterType::Mind);
        _parameterSupplies.Setup(CharacterParameterType::Supplies);
        // The icon needs its person before UpdateView runs below, which reaches through GetPerson
        // to set the emotion.
        _personIcon.Initialize(Vitora::Model::Instance().GetCharacter());
        _personIcon.SetDisplayState(true);

        EventSystem::Subscribe<UpdateCurrentScreen>(this, &MainScreenController::UpdateView);
        EventSystem::Subscribe<ParametersUpdated>(this, &MainScreenController::UpdateView);
        EventSystem::Subscribe<NextIteration>(this, &MainScreenController::UpdateView);
        // The events tell of later changes, so the first content has to be drawn by a direct call.
        UpdateView();
    }
    // The template's name is not the name the screen is registered under, which is
    // IslandMainScreenName. Changing one does not change the other.
    std::string Template() const override { return "IslandMainScreen"; }

private:
    // The day and the doors do not need a castaway, so they are refreshed first. Name, emotion and
    // diary read the castaway's entity and are left as they are while there is none.
    void UpdateView() {
        _day = IslandText("day_title", {AdventureGlobalState::Instance().CurrentDays()});
        for (auto* door : {&_camp, &_survivors, &_inventory, &_hike}) door->UpdateState();
        if (!Island().CastawayEntity()) return;
        _name = Island().Castaway().FullName();
        _personIcon.GetPerson()->EmotionIdleChanged(Island().Castaway().GetCurrentIdleEmotion());
        UpdateStoryLog();
    }

    // Gives each day one page, matched by its place in the diary. With two pages and three days,
    // the first two pages are filled again and a third is added.
    void UpdateStoryLog() {
        const auto& days = Island().CastawayEntity().At<Diary>().DiaryEntries();
        std::size_t place = 0;
        for (const auto& [day, entries] : days) {
            if (place == _pages.size()) _pages.push_back(&_diary.Add<DiaryYearView>());
            // The place moves on here, so below it counts the pages shown so far.
            DiaryYearView& page = *_pages[place++];
            page.Show(IslandText("day_title", {day}), entries);
            // With three days the places compared are 1, 2 and 3, so the last page alone is
            // marked. The call is made for older pages too, which takes the mark from yesterday's
            // page when a new day comes.
            page.SetNewest(place == days.Count());
        }
        // A routine still waiting is left to finish, so several updates in a row lead to one turn
        // of the diary.
        if (_dayLogAnimation.Done()) _dayLogAnimation = Start(DayLogAnimation());
    }

    /// The diary turns to its end once nothing lies over it.
    engine::Routine DayLogAnimation() {
        // The tick comes before the test, so at least one passes between the filling of the pages
        // and the turn, even if nothing lies over the screen.
        do co_await engine::FixedTick();
        while (!Vitora::Model::Instance().AllClearOnMainScreen());
        // The pages are counted after the wait, so those added meanwhile are included.
        _diary.ShowRow(static_cast<int>(_pages.size()));
    }

    ui::Text _name{this, "name"}, _day{this, "day"};
    PersonIcon _personIcon{this, "face"};
    CampStage _beach{this, "beach"};
    GemPanelController _gems{this, "gems"};
    IslandExplorationBarController _explored{this, "explored"};
    ui::Button _shop{this, "shop"}, _leave{this, "leave"}, _menu{this, "menu"};
    ParameterBar _parameterHealth{this, "health"}, _parameterMind{this, "mind"}, _parameterSupplies{this, "supplies"};
    EnergyStatusbarController _energy{this, "energy"};
    ui::List _diary{this, "diary"};
    // Pointers to the rows that _diary made, in the order of the days; the vector does not own
    // them.
    std::vector<DiaryYearView*> _pages;
    // Declared after the diary and its pages, and so destroyed before them, as its body uses both.
    engine::Routine _dayLogAnimation;

    // Has to stand before the doors and the two buttons below, which take it as their parent while
    // they are being made.
    ui::Element _bottomPanel{this, "bottomPanel"};
    MainNavigationButtonController _camp{&_bottomPanel, NavigationElementType::AdventureOccupation};
    MainNavigationButtonController _survivors{&_bottomPanel, NavigationElementType::AdventureRelationships};
    MainNavigationButtonController _inventory{&_bottomPanel, NavigationElementType::AdventureInventory};
    MainNavigationButtonController _hike{&_bottomPanel, NavigationElementType::AdventureActivities};
    ui::Button _quests{&_bottomPanel, "quests"}, _sleep{&_bottomPanel, "sleep"};
};
[[maybe_unused]] const bool knownMainScreen = RegisterIslandScreen<MainScreenController>(IslandMainScreenName);

} // namespace
} // namespace Adventure
