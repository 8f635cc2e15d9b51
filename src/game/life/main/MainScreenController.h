#pragma once

#include "game/adventure/entry/AdventureEntryButtonView.h"
#include "game/dating/shell/views/DatingSimButton.h"
#include "game/life/main/Diary.h"
#include "game/life/main/MainScreenNavButton.h"
#include "game/life/main/MoneyPanel.h"
#include "game/meta/MainScreenMetaButtons.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/screens/ScreenManager.h"

namespace Messages {
/// The player wants some years back.
struct MainScreen_TimeMachineClick : ClassMessage {};
} // namespace Messages

/// The home of a life: who I am, how I am, what happened, and the button that lets a year pass.
class MainScreenController : public ScreenController, public EventListener {
public:
    MainScreenController();

    const ui::List& Diary() const { return _diary; }

private:
    void OnStart() override { Initialize(); }
    void OnUpdate() override;
    void OnLateUpdate() override;

    void Initialize();
    void UpdateView();
    void UpdateStoryLog(const Character& character);
    engine::Routine AgeLogAnimation();
    /// Lets the lower panel sink before the next screen comes.
    void PreHide(Continuation then);

    void OnAgePlusButtonClick();
    void OnMainScreenMenuButtonClick();
    void OnNextWorldDateIteration();
    void OnOccupationChanged() { _occupationChanged = true; }

    ui::Text _fullName{this, "name"}, _age{this, "age"}, _occupation{this, "occupation"};
    /// The age chooses the sky.
    ui::Text _stage{this, "stage"};
    PersonIcon _personIcon{this, "face"};
    ui::Element _jailBack{this, "jail"};
    MoneyPanel _money{this, "money"};
    ui::Button _menu{this, "menu"};
    MainScreenMetaButtons _metaButtons{this, "metaButtons"};
    /// What the five bars lie on.
    ui::Element _parameterCard{this, "parameterCard"};
    DatingSim::DatingSimButton _datingSim{this, "datingSim"};

    PersonParameterBar _happiness{this, "happiness", ParameterType::Happiness};
    PersonParameterBar _health{this, "health", ParameterType::Health};
    PersonParameterBar _smarts{this, "smarts", ParameterType::Smarts};
    PersonParameterBar _looks{this, "looks", ParameterType::Looks};
    PersonParameterBar _stress{this, "stress", ParameterType::Stress};
    PersonParameterBar* const _parameterBars[5] = {&_happiness, &_health, &_smarts, &_looks, &_stress};

    Adventure::AdventureEntryButtonView _island{this, "island"};

    ui::List _diary{this, "diary"};
    std::vector<DiaryYearView*> _diaryYears;

    ui::Element _bottomPanel{this, "bottomPanel"};
    MainScreenNavButton _occupationButton{&_bottomPanel, "occupationButton", NavigationElementType::OccupationScreen};
    MainScreenNavButton _assetsButton{&_bottomPanel, "assetsButton", NavigationElementType::AssetsScreen};
    MainScreenNavButton _relationshipsButton{&_bottomPanel, "relationshipsButton",
                                             NavigationElementType::RelationshipsScreen};
    MainScreenNavButton _activitiesButton{&_bottomPanel, "activitiesButton", NavigationElementType::ActivitiesScreen};
    ui::Button _agePlus{&_bottomPanel, "agePlus"}, _ageMinus{&_bottomPanel, "ageMinus"};
    ui::Element _energyIndicator{&_bottomPanel, "energyIndicator"}, _energyTimer{&_bottomPanel, "energyTimer"};
    /// The Age button lies on the other side.
    ui::Element _leftHanded{&_bottomPanel, "leftHanded"};

    bool _isAgePlusActive = false;
    /// Mine or anybody's: a whole town changes jobs in one frame of a new year.
    bool _occupationChanged = false;
    /// A year has passed while this screen was shown; until then the diary stands at its end.
    bool _yearPassed = false;
    engine::Routine _ageLogAnimation;
};
