/*
 * Takes the player through three pages that make a new character: name and gender, starting
 * values, looks. The persons and slider values are drafts held by the screen, and the pages work
 * on _currentDummy. OnStartClick turns the drafts into a life by sending CharacterOverrides and
 * then NewWorldRequest. SwitchScreen sets up whichever page is shown, called first by Initialize
 * and after that by the pager. The first two pages share one dice button and one stock of throws.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/editor/HeadPage.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/life/start/NewLife.h"
#include "game/life/start/NewLifeScreenChangeAppearance.h"
#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/life/start/PersonEditorScreenView.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/save/SaveNow.h"
#include "game/services/RewardVideo.h"
#include "game/ui/bars/ParameterBoosters.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/notices/ErrorPopup.h"
#include "game/ui/screens/ScreenManager.h"

#include <algorithm>

using namespace Components;

namespace {

/// A page of the editor was turned.
struct NewLifeScreenScreenSwitched {};
REGISTER_ONE_FRAME(NewLifeScreenScreenSwitched);

using PersonPtr = std::shared_ptr<Person>;

const PersonEditorScreenSettings& EditorTexts() { return SettingsProvider::Get<PersonEditorScreenSettings>(); }

/// Whose life the last button ends; nobody's where none is going on.
PersonPtr Living() {
    // A character whose death is already under way counts as nobody, so the last button then shows
    // the plain start text.
    ecs::Entity living = Vitora::Model::Instance().GetFirst<CharacterComponent>();
    return living && !living.Has<DeathProcess>() ? living.At<CharacterComponent>().Character : nullptr;
}

// Both kinds of page sit behind AppearancePage, so the controller only has to activate and
// deactivate.
std::unique_ptr<AppearancePage> MakeAppearancePage(AppearanceControls& controls) {
    if (ShowsHeads()) return std::make_unique<HeadPage>(controls, HeadPage::NewLifeScreenChangeAppearance_VT2());
    return std::make_unique<NewLifeScreenChangeAppearance_VT1>(controls);
}

/// Where a life begins: who it will be, how it starts, and how it looks as a grown-up. What is shown is what is born.
class NewLifeScreenController : public ScreenController {
public:
    NewLifeScreenController();

private:
    // The stock at the start, and again after each rewarded video.
    static constexpr int ThrowsOfTheDice = 3;

    void OnStart() override { Initialize(); }
    void Initialize();
    void SwitchScreen(int currentPos);
    void SetApplyButtonData();
    void OnStartClick();

    PersonPtr MakeDummy(Genders gender, Race race);
    PersonPtr& DummyOf(Genders gender) { return gender == Genders::Female ? _dummyFemale : _dummyMale; }
    void ShowDummy();
    void ShowMood();
    void OnGenderButtonClick(Genders gender);
    void SetRandomDummyData(Genders gender);
    /// Another one, who keeps gender and first name.
    void SetRandomDummyData();
    void SetRandomSlidersValue();
    void SetParameterValue(float value, ParameterType type);

    void RandomButtonData(const std::function<void()>& action);
    void ShowThrowsLeft();

    // The order of these members matters: the sliders and _controls are built on parts of _view,
    // and the page of looks is built on _controls.
    PersonEditorScreenView _view{this, "editor"};
    ParameterSliderView _happiness{&_view.ParametersPanel(), "happiness", ParameterType::Happiness};
    ParameterSliderView _health{&_view.ParametersPanel(), "health", ParameterType::Health};
    ParameterSliderView _smarts{&_view.ParametersPanel(), "smarts", ParameterType::Smarts};
    ParameterSliderView _looks{&_view.ParametersPanel(), "looks", ParameterType::Looks};
    const std::vector<ParameterSliderView*> _parameterSliderList{&_happiness, &_health, &_smarts, &_looks};
    AppearanceControls _controls{_view.AppearanceScreen()};
    const std::unique_ptr<AppearancePage> _newLifeScreenChangeAppearance = MakeAppearancePage(_controls);

    const int _dummyYears;
    // _currentDummy shares its person with the slot of that gender, so an edit to the one shown is
    // also an edit to the one kept. The female slot stays empty until she is first asked for.
    PersonPtr _dummyMale, _dummyFemale, _currentDummy;
    std::map<ParameterType, float> _parameters;
    int _currentPos = 0;
    bool _born = false;
    int _viewAfterAdd = ThrowsOfTheDice;
    std::vector<engine::Subscription> _subscriptions;
};
// StartNewLifeSystem and StartScreenController open this screen by the string
// "NewLifeScreenController", so that string and the registered name have to stay in step.
REGISTER_SCREEN(NewLifeScreenController);

NewLifeScreenController::NewLifeScreenController()
    : _dummyYears(SettingsProvider::Get<AgeStageSettings>().FindAgeStageSetting(AgeStage::Adult)->_yearMin) {
    // What the old life still had to tell ends with it.
    IsBlockPopupForTypeDelegate = [this](std::type_index popup) { return !_born && popup != typeid(ErrorPopup); };
    // The subscriptions are kept in a member, and their handlers use this screen.
    _subscriptions.push_back(_view.Pages().ValueChanged.Subscribe([this](int page) {
        if (page != _currentPos) SwitchScreen(page); // a touch of the face turns no page
    }));
    for (ParameterSliderView* slider : _parameterSliderList)
        _subscriptions.push_back(slider->SliderValueChanged.Subscribe(
            [this](float value, ParameterType type) { SetParameterValue(value, type); }));
    if (Vitora::Application::HasCharacterSave()) // the stored life can still go on
        _view.Pages().SetLeftButtonOverpressed([] {
            // The loading scene follows only if SaveNow reports success; otherwise the player
            // stays here.
            if (SaveNow()) engine::Single<ui::Stage>().Load("LoadingScene");
        });
    // ShowMood dereferences _currentDummy as soon as a happiness value arrives, so a person has to
    // exist before Initialize touches the sliders. Initialize replaces this one with a random one.
    _dummyMale = _currentDummy = MakeDummy(Genders::Male, Race::European);
}

void NewLifeScreenController::Initialize() {
    Vitora::Model::Instance().Send(NavigationDeactivateAllBlocks{});
    for (ParameterSliderView* slider : _parameterSliderList) slider->Init();
    // Called directly and not through RandomButtonData, so the first draw costs no throw.
    SetRandomSlidersValue();
    ShowThrowsLeft();
    _view.SetTitle(EditorTexts().NewLifeTitle());
    _view.SetOnClickFemaleButton([this](Genders gender) { OnGenderButtonClick(gender); });
    _view.SetOnClickMaleButton([this](Genders gender) { OnGenderButtonClick(gender); });
    _view.SetInputFieldData({.Title = EditorTexts().Placeholder()});
    SetRandomDummyData(Genders::Male);
    // The pager's handler ignores a page equal to _currentPos, which starts at 0, so the first
    // page has to be set up by hand.
    SwitchScreen(0);
    _view.SetCharacteristicsScreenParticles();
}

void NewLifeScreenController::SwitchScreen(int currentPos) {
    Vitora::Model::Instance().Send(NewLifeScreenScreenSwitched{});
    // Set before SetApplyButtonData, which reads it to choose the text and the action of the
    // button.
    _currentPos = currentPos;
    // Pages count from 0 and steps from 1: page 2 is shown as step 3.
    _view.SetStepText(StringUtils::Format(EditorTexts().Step(), {currentPos + 1}));
    SetApplyButtonData();
    // Done on each switch, whichever page was left, so the callbacks of the looks are cut unless
    // the last page connects them again below.
    _newLifeScreenChangeAppearance->Deactivate();
    _view.SetRandomButtonState(currentPos < 2);
    _view.SetActiveGendersButton(currentPos == 0);
    if (currentPos == 0) {
        _view.SetNamePanel(EditorTexts().NameScreen());
        _view.SetRandomButtonData([this] { RandomButtonData([this] { SetRandomDummyData(); }); });
        _view.SetFaceContainerYPosition(-40);
    } else if (currentPos == 1) {
        _view.SetParametersPanel(EditorTexts().CharacteristicsScreen());
        _view.SetRandomButtonData([this] { RandomButtonData([this] { SetRandomSlidersValue(); }); });
        _view.SetFaceContainerYPosition(0);
    } else {
        _view.SetAppearanceScreen(EditorTexts().AppearanceScreen());
        // The first page may have put another person in place, so the current one is handed over
        // on each entry.
        _newLifeScreenChangeAppearance->Activate(_currentDummy);
        _view.SetAppearanceScreenParticles();
    }
}

// The first two pages only move the pager on, and its ValueChanged then leads to SwitchScreen. On
// the last page the button starts the life. If somebody is still living, it carries that person's
// first name and ignores the confirm key.
void NewLifeScreenController::SetApplyButtonData() {
    if (_currentPos < 2)
        _view.SetApplyButtonData(EditorTexts().ContinueBtn(), [this] { _view.Pages().OnClickRight(); });
    else if (auto living = Living())
        _view.SetApplyButtonData(
            StringUtils::Format(EditorTexts().StartInsteadBtn(), {living->FirstName}), [this] { OnStartClick(); },
            true);
    else
        _view.SetApplyButtonData(EditorTexts().StartBtn(), [this] { OnStartClick(); });
}

void NewLifeScreenController::OnStartClick() {
    // Set first, because from here on the popups held back by IsBlockPopupForTypeDelegate may come
    // through.
    _born = true;
    _currentDummy->FirstName = _view.FirstName();
    const auto& look = _currentDummy->AppearanceState();
    // The look chosen here is stored for the age of _dummyYears, the first year of the adult
    // stage. A clone is handed in, not the state that is being changed.
    look->SetPredefinedAppearance(_dummyYears, look->Clone(false));

    auto& model = Vitora::Model::Instance();
    if (model.GetCharacter()) EventSystem::Send(DatingSim_PlayerDieEvent{}); // until now there was a way back
    // The overrides go out before the request for a world, so that they are there when it is
    // handled.
    model.Send(CharacterOverrides{_currentDummy->FirstName, _currentDummy->LastName, _currentDummy->Gender,
                                  _currentDummy->Race, _parameters, look});
    model.Send(NewWorldRequest{});
    // All blocks go off before Main goes on; the other way round, Main would be switched off
    // again.
    model.Send(NavigationDeactivateAllBlocks{});
    model.Send(NavigationActivateBlock{NavigationBlockType::Main});
    model.TrackNewCharacterCreation();
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::NewLife);
}

// ---------------------------------------------------------------- who it will be

PersonPtr NewLifeScreenController::MakeDummy(Genders gender, Race race) {
    // Each dummy gets a ManualIdleEmotionSelector here, and ShowMood casts to that type without a
    // check. A person made in another way must not become _currentDummy.
    auto dummy = WorldGenerator::GenerateCharacterPreviewPerson(_dummyYears, gender, race);
    dummy->SetIdleEmotionSelector(std::make_shared<ManualIdleEmotionSelector>());
    return dummy;
}

/// The face agrees with the picture on the slider of happiness.
void NewLifeScreenController::ShowMood() {
    // A value of 29 looks sad, 30 already looks content. The emotion is set only when it differs
    // from the one showing.
    EmotionIdle mood = _happiness.Value() < 30 ? EmotionIdle::Sad : EmotionIdle::NeutralHappy;
    auto& selector = static_cast<ManualIdleEmotionSelector&>(*_currentDummy->GetIdleEmotionSelector());
    if (selector.GetCurrentIdleEmotion() != mood) selector.SetIdleEmotion(mood);
}

// SetScreenIcon draws the view's dummy and composes the full name from the input field and that
// dummy, so both have to be handed over before it.
void NewLifeScreenController::ShowDummy() {
    ShowMood();
    _view.SetDummy(_currentDummy);
    _view.UpdateInputText(_currentDummy->FirstName);
    _view.SetScreenIcon();
    _view.SetContentText(EditorTexts().ContentText());
    _currentDummy->ApplyEmotion(Emotion::Smile); // hello
}

void NewLifeScreenController::OnGenderButtonClick(Genders gender) {
    // Until both genders have been made, a click draws a new person for the chosen one. After that
    // the click only switches between the two kept persons.
    if (!_dummyFemale || !_dummyMale) SetRandomDummyData(gender);
    _currentDummy = DummyOf(gender);
    ShowDummy();
}

void NewLifeScreenController::SetRandomDummyData(Genders gender) {
    // The new person goes into _currentDummy and into the slot of the gender in one step, so the
    // two cannot drift apart.
    DummyOf(gender) = _currentDummy = MakeDummy(gender, WorldGenerator::GetRandomRace());
    ShowDummy();
}

void NewLifeScreenController::SetRandomDummyData() {
    // Gender and first name are read from the old dummy before it is replaced; race, last name and
    // looks come with the new one.
    auto next = MakeDummy(_currentDummy->Gender, WorldGenerator::GetRandomRace());
    next->FirstName = _currentDummy->FirstName;
    DummyOf(next->Gender) = _currentDummy = next;
    ShowDummy();
}

// ---------------------------------------------------------------- how it starts

void NewLifeScreenController::SetParameterValue(float value, ParameterType type) {
    // These values are what OnStartClick sends along with the overrides.
    _parameters[type] = value;
    if (type == ParameterType::Happiness) ShowMood();
}

// Draws each slider from its own range, then moves the sum towards MaxAmountValue if it misses by
// more than ErrorRate. The correction is one equal share for each slider, and a slider that would
// leave its range is passed over, so the sum may still end outside the tolerance.
void NewLifeScreenController::SetRandomSlidersValue() {
    const auto& settings = SettingsProvider::Get<SlidersSettings>();
    struct Row {
        ParameterSliderView* Slider;
        const Range* Allowed;
    };
    std::vector<Row> rows; // a slider that has no range keeps its value
    float total = 0;
    for (ParameterSliderView* slider : _parameterSliderList) {
        auto config = std::ranges::find(settings.SlidersConfig, slider->ParameterType(), &SliderConfig::Type);
        if (config == settings.SlidersConfig.end()) continue;
        int drawn = config->GenerateRange.GetRandom();
        slider->SetRandomValue(static_cast<float>(drawn));
        total += static_cast<float>(drawn);
        rows.push_back({slider, &config->GenerateRange});
    }

    // No start is much luckier than another: what is missing or too much is shared out, once.
    auto wanted = static_cast<float>(settings.MaxAmountValue), tolerance = static_cast<float>(settings.ErrorRate);
    // With a wanted sum of 200, a tolerance of 10 and four sliders drawn as 30, 40, 50 and 40, the
    // total is 160 and the share 10. The sliders become 40, 50, 60 and 50, which makes 200. If the
    // second allowed no more than 45, it would stay at 40 and the sum would be 190.
    float share = (wanted - total) / static_cast<float>(settings.SlidersConfig.size());
    if (total < wanted - tolerance) {
        for (auto [slider, allowed] : rows) {
            if (slider->Value() + share > static_cast<float>(allowed->Max)) continue;
            if (total + share > wanted + tolerance) return;
            slider->SetRandomValue(slider->Value() + share);
            total += share;
        }
    } else if (total > wanted + tolerance) {
        // The share is negative here, so adding it lowers the slider: a total of 240 against 200
        // gives -10 for each of four.
        for (auto [slider, allowed] : rows) {
            if (slider->Value() + share < static_cast<float>(allowed->Min)) continue;
            total += share;
            if (total < wanted - tolerance) return;
            slider->SetRandomValue(slider->Value() + share);
        }
    }
}

// ---------------------------------------------------------------- the dice

void NewLifeScreenController::RandomButtonData(const std::function<void()>& action) {
    // The test uses the count before it is lowered: 3, 2 and 1 each allow a throw, and 0 asks for
    // the video. Further clicks without a reward take the count below zero, which still reads as
    // no throws left.
    if (_viewAfterAdd-- < 1) {
        // The reward may come after the screen has gone, hence the checked reference. It refills
        // the stock but throws nothing itself; the player presses again.
        auto reward = [screen = ui::Ref<NewLifeScreenController>(this)] {
            if (!screen) return;
            screen->_viewAfterAdd = ThrowsOfTheDice;
            screen->ShowThrowsLeft();
        };
        Vitora::Model::Instance().Send(RewardCallbackComponent{reward, {}});
    } else {
        action();
    }
    ShowThrowsLeft();
}

void NewLifeScreenController::ShowThrowsLeft() {
    // With two throws left the button shows "2" and the dice, with none "+3" and the advert icon.
    bool free = _viewAfterAdd > 0;
    _view.SetTextRandomButton(free ? std::to_string(_viewAfterAdd) : StringUtils::Format("+{0}", {ThrowsOfTheDice}));
    _view.SetSpriteRandomButton(free);
}

} // namespace
