/*
 * Runs the main screen of a life. The constructor wires buttons and bus events, Initialize binds
 * the views to the current character, and UpdateView fills in everything that can change, the
 * diary included. A tap on the age button only asks the model for the next iteration; the result
 * comes back as an event and refreshes the screen. Job changes are gathered and handled once, late
 * in the frame.
 */
#include "game/life/main/MainScreenController.h"

#include "engine/Log.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/main/Energy.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/LeftiesSettingProvider.h"
#include "game/ui/kit/sound/AudioSet.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/second/SecondLayout.h"

#include <utility>

using namespace Components;
using Vitora::Application;
using Vitora::Model;

REGISTER_SCREEN(MainScreenController);

MainScreenController::MainScreenController() {
    PreHideDelegate = [this](Continuation then) { PreHide(std::move(then)); };
    _diary.OnScroll = [](float offset) { ScreenManager::Instance().MainScreenOffset = offset; };
    _agePlus.Text = LocalizationProvider::GetRandom("main_age_plus");
    _agePlus.Haptic = HapticPattern::LightImpact;
    _agePlus.OnClick = [this] { OnAgePlusButtonClick(); };
    _ageMinus.Text = LocalizationProvider::GetRandom("main_age_minus");
    _ageMinus.OnClick = [] { EventSystem::Send<Messages::MainScreen_TimeMachineClick>(); };
    _menu.Label = LocalizationProvider::GetRandom("nav_title_id_Menu");
    _menu.OnClick = [this] { OnMainScreenMenuButtonClick(); };
    // Both stay hidden until OnUpdate has read an energy state, and for good when energy is
    // switched off.
    _energyIndicator.Active = _energyTimer.Active = false;
    _parameterCard.Tag = TutorialTags::Parameters;
    _agePlus.Tag = TutorialTags::AgeButton;
    _diary.Tag = TutorialTags::Diary;

    EventSystem::Subscribe<UpdateCurrentScreen>(this, &MainScreenController::UpdateView);
    EventSystem::Subscribe<NextWorldDateIteration>(this, &MainScreenController::OnNextWorldDateIteration);
    EventSystem::Subscribe<OccupationChanged>(this, &MainScreenController::OnOccupationChanged);
    EventSystem::Subscribe<NewWorldCreated>(this, &MainScreenController::Initialize);
    EventSystem::Subscribe<WorldLoaded>(this, &MainScreenController::Initialize);
    EventSystem::Subscribe<Messages::ScreenChanged>(this, &MainScreenController::UpdateView);
}

// Runs at the start and again whenever a world is created or loaded, so it must bear repetition.
// Without a character it leaves the views as they are; a later world event calls it again.
void MainScreenController::Initialize() {
    if (Application::GetTutorialState()) EventSystem::Send<Messages::ShowMenuButtons>();
    auto character = Model::Instance().GetCharacter();
    if (!character) return;
    Application::WasAnAdult(); // remembers it for good
    _personIcon.Initialize(character);
    for (PersonParameterBar* bar : _parameterBars) {
        bar->SetPerson(character);
        bar->UpdateBar(false);
    }
    UpdateView();
}

void MainScreenController::UpdateView() {
    auto character = Model::Instance().GetCharacter();
    if (!character) return;
    int age = character->AgeInYears();
    _fullName = character->FullName();
    _age = LocalizationProvider::GetRandom("parametr_age") + ": " + std::to_string(age);
    const auto& work = character->CurrentOccupation;
    // Somebody without an occupation gets an empty text, which also wipes the previous one.
    _occupation = work ? Extensions::Capitalize(work->Name(character.get())) : "";
    _stage = reflect::NameOf(character->GetAgeStage());
    UpdateStoryLog(*character);
    _leftHanded.Active = Application::IsLeftiesSettingEnabled() && LeftiesSettingProvider::LeftiesSettingIsEnable();
    // At age 0 there is no year to take back.
    _ageMinus.Interactable = age > 0;
    if (SecondLayout::IsOn()) _ageMinus.Color = age > 0 ? "rose" : "quiet";
    _jailBack.Active = character->IsPrisoner();
}

// ---------------------------------------------------------------- the diary

void MainScreenController::UpdateStoryLog(const Character& character) {
    const auto& log = character.AgeLog.Log();
    // Views are kept by position and reused. If a life with 10 dates is followed by one with 3,
    // the last 7 views are destroyed here and the first 3 are filled anew below.
    for (; _diaryYears.size() > log.Count(); _diaryYears.pop_back()) _diaryYears.back()->Destroy(); // another life
    std::size_t place = 0;
    for (const auto& [date, day] : log) {
        if (place == _diaryYears.size()) _diaryYears.push_back(&_diary.Add<DiaryYearView>());
        DiaryYearView& year = *_diaryYears[place++];
        year.Show(character, date, day.Records);
        // The place has already moved on by one, so it equals the count exactly at the last date.
        year.SetNewest(place == log.Count());
    }
    // UpdateView may run several times while the scroll is still waiting. One routine is enough,
    // as it reads the number of years only when it goes on.
    if (_ageLogAnimation.Done()) _ageLogAnimation = Start(AgeLogAnimation());
}

engine::Routine MainScreenController::AgeLogAnimation() {
    // Waits at least one tick, then for as long as the model says something still covers the main
    // screen, so the scroll does not happen behind it.
    do co_await engine::FixedTick();
    while (!Model::Instance().AllClearOnMainScreen());
    auto count = static_cast<int>(_diaryYears.size());
    _diary.ShowRow(_yearPassed ? count - 1 : count); // a new year comes to the top; else the end is shown
}

void MainScreenController::OnNextWorldDateIteration() {
    // Set before the refresh, because the scroll started there decides by this flag where to stop.
    // It is not reset here, so later refreshes also bring the newest year to the top.
    _yearPassed = true;
    UpdateView();
}

// ---------------------------------------------------------------- the years

void MainScreenController::OnLateUpdate() {
    // Reads and clears the flag in one step: a hundred job changes in a frame cost one refresh,
    // and the next frame starts without one.
    if (std::exchange(_occupationChanged, false)) UpdateView();
}

void MainScreenController::OnUpdate() {
    // Stands before the energy check, since this button has to be refreshed even when energy is
    // switched off.
    _datingSim.Refresh();
    if (!Application::IsEnergyEnabled()) return;
    EnergyState energy = EnergyState::Current();
    // One of three conditions is enough: a full counter, time left on the unlimited timer, or the
    // unlimited mark that the energy system publishes.
    _isAgePlusActive = energy.Value >= energy.MaxValue || energy.UnlimitedTime > 0 || energy.UnlimitedEnabled;
    _energyIndicator.Active = !_isAgePlusActive;
    _energyTimer.Active = energy.UnlimitedTime > 0;
}

void MainScreenController::OnAgePlusButtonClick() {
    // The flag counts only while energy is in use; otherwise OnUpdate never sets it, and the click
    // must still go through.
    if (Application::IsEnergyEnabled() && !_isAgePlusActive) return;
    engine::LogInfo("AgePlus click");
    Model::Instance().NextIteration();
}

void MainScreenController::OnMainScreenMenuButtonClick() {
    // The click is recorded only if there is a current point to name as its origin. The menu opens
    // either way.
    if (auto point = Model::Instance().GetCurrentNavPoint())
        AnalyticsManager::Instance().RegisterNavigationClick(point->Type, NavigationElementType::Menu);
    Model::Instance().Send(NavigationActivateBlock{NavigationBlockType::Menu});
}

void MainScreenController::PreHide(Continuation then) {
    SoundProvider::PlaySoundEffect(SettingsProvider::Get<AudioSet>().MainScreenBottomTransition);
    // The continuation is handed to the end of the movement, so whoever hides the screen goes on
    // only when the panel is gone. The distance is the full stage height, which takes it out of
    // view wherever it stood.
    _bottomPanel.MoveTo({0, ui::Stage::Height}, 0.15, engine::Ease::InQuart).OnDone(std::move(then));
}
