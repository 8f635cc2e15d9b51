/*
 * Puts an edit entry into the navigation and runs the screen behind it, which leads through three
 * pages: name, parameters and appearance. The constructor chooses the page for modelled or drawn
 * faces and makes a clone of the person; Initialize then reads the parameters into a map and opens
 * the first page. Sliders write to the map and the appearance page to the clone, so the person is
 * touched in OnApplyClick alone. Both ways out end in CloseWithoutSave, which navigates back once.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/text/StringUtils.h"
#include "game/life/editor/HeadPage.h"
#include "game/life/editor/NpcEditorScreenChangeAppearance.h"
#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/life/start/PersonEditorScreenView.h"
#include "game/model/person/Npc.h"
#include "game/social/communication/Speech.h"
#include "game/ui/appearance/RandomAppearance.h"
#include "game/ui/bars/ParameterBoosters.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/notices/ErrorPopup.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/ScreenUtils.h"

namespace {

/// The entry on everybody's screen.
class NpcEditor : public NavigationDoor {
public:
    NpcEditor() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::EditNpc}) {}

    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        return Named(NavigationDoor::GetButtonData(type));
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        const auto* entry =
            SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, type);
        return entry ? Named(std::optional(entry->GetDefaultScreenData())) : std::nullopt;
    }

private:
    // Fills the placeholders of the description with the two people concerned. The data comes by
    // value, so the configured text stays a template; without both people or without data it
    // passes through as it came.
    template<class Data> static std::optional<Data> Named(std::optional<Data> data) {
        const auto& model = Vitora::Model::Instance();
        const auto me = model.GetCharacter();
        if (const auto npc = model.GetLastNpcFromNavChain(); me && npc && data)
            data->Description = Speech(*me, *npc).Fill(data->Description);
        return data;
    }
};
REGISTER_SYSTEM(NpcEditor);

/// Another name, other values and another face for somebody I know. It works on a copy until the last button.
class NpcEditorScreenController : public ScreenController {
public:
    NpcEditorScreenController();

private:
    static const PersonEditorScreenSettings& Texts() { return SettingsProvider::Get<PersonEditorScreenSettings>(); }
    void OnStart() override { Initialize(); }
    // While it is open this screen holds back popups other than errors, so the queue is told to
    // look again when it goes.
    void OnDisable() override { PopupQueueManager::Instance().SetUpdateRequired(); }
    void Initialize();
    void InitSliders();
    void SwitchScreen(int currentPos);
    void OnApplyClick();
    void CloseWithoutSave();

    // Stands before the sliders and _controls because their initialisers ask it for its panels,
    // and members are built in the order of declaration.
    PersonEditorScreenView _view{this, "editor"};
    ui::Button _closeButton{this, "close"};
    ParameterSliderView _relationship{&_view.ParametersPanel(), "relationship", ParameterType::Relationship};
    ParameterSliderView _sympathy{&_view.ParametersPanel(), "sympathy", ParameterType::Sympathy};
    ParameterSliderView _looks{&_view.ParametersPanel(), "looks", ParameterType::Looks};
    ParameterSliderView _smarts{&_view.ParametersPanel(), "smarts", ParameterType::Smarts};
    ParameterSliderView _health{&_view.ParametersPanel(), "health", ParameterType::Health};
    const std::vector<ParameterSliderView*> _parameterSliderList{&_relationship, &_sympathy, &_looks, &_smarts,
                                                                 &_health};
    AppearanceControls _controls{_view.AppearanceScreen()};
    std::unique_ptr<AppearancePage> _changeAppearance;

    const std::shared_ptr<Npc> _npc = Vitora::Model::Instance().GetLastNpcFromNavChain();
    std::shared_ptr<Person> _npcClone;
    std::map<ParameterType, float> _parameters;
    int _currentPos = 0;
    bool _left = false;
    // Declared last and so destroyed first: the handlers use the members above and must not
    // outlive them.
    std::vector<engine::Subscription> _subscriptions;
};
REGISTER_SCREEN(NpcEditorScreenController);

NpcEditorScreenController::NpcEditorScreenController() {
    // True means blocked, so an ErrorPopup is the one kind that may still appear.
    IsBlockPopupForTypeDelegate = [](std::type_index popup) { return popup != typeid(ErrorPopup); };
    if (ShowsHeads())
        _changeAppearance = std::make_unique<HeadPage>(_controls, HeadPage::NpcEditorScreenChangeAppearance_VT2());
    else
        _changeAppearance = std::make_unique<NpcEditorScreenChangeAppearance_VT1>(_controls);
    _subscriptions.push_back(_view.Pages().ValueChanged.Subscribe([this](int page) {
        if (page != _currentPos) SwitchScreen(page);
    }));
    for (ParameterSliderView* slider : _parameterSliderList)
        _subscriptions.push_back(slider->SliderValueChanged.Subscribe(
            [this](float value, ParameterType type) { _parameters[type] = value; }));
    _closeButton.Label = Texts().CloseBtn();
    _closeButton.OnClick = [this] { CloseWithoutSave(); };

    _npcClone = appearance::CloneForAppearance("PersonCloneForAppearance", *_npc, true);
    _npcClone->FirstName = _npc->FirstName;
    _npcClone->LastName = _npc->LastName;
    _view.SetDummy(_npcClone);
}

void NpcEditorScreenController::Initialize() {
    // Parameters of the kind DoubleParameter stay out of the map, so they get no slider and are
    // not written back on applying.
    for (const auto& [type, parameter] : _npc->Parameters->All())
        if (!dynamic_cast<const DoubleParameter*>(parameter.get())) _parameters[type] = parameter->Value();
    InitSliders();
    _view.SetInputFieldData({.Title = Texts().Placeholder()});
    _view.SetTitle(Texts().NpcEditorTitle());
    _view.SetRandomButtonState(false);
    _view.SetActiveGendersButton(false);
    _view.UpdateInputText(_npc->FirstName);
    _view.SetScreenIcon();
    // Called directly, because the subscription to the pages ignores a page equal to _currentPos,
    // and that is 0 from the start.
    SwitchScreen(0);
    _view.SetCharacteristicsScreenParticles();
}

/// A slider that is not shown leaves its value alone.
void NpcEditorScreenController::InitSliders() {
    const bool mayFancyMe = !_npc->IsFamilyMember() && ScreenUtils::ShowsSympathy(*_npc);
    for (ParameterSliderView* slider : _parameterSliderList) {
        auto value = _parameters.find(slider->ParameterType());
        slider->Active = value != _parameters.end() && (slider != &_sympathy || mayFancyMe);
        if (!slider->Active) continue;
        slider->Init(value->second);
        // The value is read back from the slider, so that the map holds what is shown even if
        // nobody moves it. This needs the map to be filled already.
        value->second = slider->Value();
    }
}

void NpcEditorScreenController::SwitchScreen(int currentPos) {
    // Set before anything else, so that a repeated report of the same page is ignored by the
    // subscription. The step text counts from 1: page 1 shows 2.
    _currentPos = currentPos;
    _view.SetStepText(StringUtils::Format(Texts().Step(), {currentPos + 1}));
    // Runs on every switch, also on the first, so a page must bear being deactivated before it was
    // ever activated.
    _changeAppearance->Deactivate();
    if (currentPos == 0) _view.SetNamePanel(Texts().NameScreen());
    if (currentPos == 1) _view.SetParametersPanel(Texts().CharacteristicsScreen());
    if (currentPos < 2)
        return _view.SetApplyButtonData(Texts().ContinueBtn(), [this] { _view.Pages().OnClickRight(); });
    _view.SetAppearanceScreen(Texts().AppearanceScreen());
    // It is the same clone each time, so a face changed earlier is still there after paging back
    // and forth.
    _changeAppearance->Activate(_npcClone);
    _view.SetApplyButtonData(Texts().ApplyBtn(), [this] { OnApplyClick(); });
    _view.SetAppearanceScreenParticles();
}

void NpcEditorScreenController::OnApplyClick() {
    if (_left) return;
    _npc->FirstName = _view.FirstName();
    for (const auto& [type, value] : _parameters) _npc->Parameters->Get(type)->Set(value);
    _npc->SetAppearanceState(_npcClone->AppearanceState());
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::NpcEdited);
    // Everything is stored by now; what is left is to leave, and _left makes further clicks do
    // nothing.
    CloseWithoutSave();
}

void NpcEditorScreenController::CloseWithoutSave() {
    // exchange sets _left and gives its former value, so the first call sends NavigationBack and
    // later ones send nothing.
    if (!std::exchange(_left, true)) Vitora::Model::Instance().Send(Components::NavigationBack{});
}

} // namespace
