/*
 * Holds the state and the words of a step that asks a question. The state moves from `Empty` to
 * `StartPopup` to `ResultPopup`, and the popups are built from models that the scene's callbacks
 * fill. Presses and changes are looked up by id in the model built last, so a popup has to be
 * built before its answers mean anything. Texts are found in the scene's own file or the common
 * one, then filled with names and arguments. After a load, the saved state decides how the step is
 * taken up again.
 */
#include "game/stories/autoactivity/AutoActivityStep.h"

#include "game/core/Choice.h"
#include "game/core/VariableStorage.h"
#include "game/core/text/StringUtils.h"
#include "game/model/animals/Dog.h"
#include "game/model/person/Character.h"
#include "game/model/person/RoleComponents.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/interactivity/InteractivityComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/ResultPopup.h"

REGISTER_TYPE_AS(AutoActivity::Configuration, "AutoActivity.Settings.Configuration");

namespace AutoActivity {

const ConfigurationSO& Configuration::ConfigurationSO() const {
    return SettingsProvider::Get<MiniEventsSettings>().GetByName(_id);
}

Configuration& Configuration::SetStartCondition(std::function<bool(Configuration&)> startCondition) {
    _startCondition = std::move(startCondition);
    return *this;
}

Configuration& Configuration::SetLastingCondition(std::function<bool(Configuration&)> lastingCondition) {
    _lastingCondition = std::move(lastingCondition);
    return *this;
}

/// Who has died stays in the world for a moment after the goodbye.
bool Configuration::IsEverybodyThere() const {
    // The tests run in this order: the character is found, then all NPCs, and the dying are looked
    // for only when nobody is missing.
    const TriggeredInteractivity::Instance& instance = Interactivity();
    return instance.TryGetCharacter() && instance.TryGetAllNpcParticipants() &&
           std::ranges::none_of(Vitora::Model::Instance().GetNpcEntities(instance.NpcIds()),
                                [](ecs::Entity npc) { return npc.Has<Components::IsDeathEvent>(); });
}

Configuration& Configuration::OnStart(std::function<void(Configuration&, StartPopupModel&)> action) {
    _onStart = std::move(action);
    return *this;
}

Configuration& Configuration::OnResult(std::function<void(Configuration&, ResultPopupModel&)> action) {
    _onResult = std::move(action);
    return *this;
}

// Sent with the instance id, by which an open question knows the change is its own.
void Configuration::ChangeInfoFieldValue(int index, std::string value) const {
    EventSystem::Send(
        Messages::InteractivityStep_InfoFieldValueChanged(Interactivity().UniqInstanceId(), index, std::move(value)));
}

std::string Configuration::Word(std::string_view key) const {
    // The scene's own file wins. The common one is used only when it has the key and the own file
    // lacks it; if both lack it, the own file is asked.
    const LocalizedText &own = ConfigurationSO()._localizedText, common{"minievents/Common"};
    bool isCommon = !LocalizationProvider::Has(own, key) && LocalizationProvider::Has(common, key);
    return LocalizationProvider::GetRandom(isCommon ? common : own, key);
}

std::string Configuration::TitleAt(const std::string& key, std::size_t place) const {
    const LocalizedText& file = ConfigurationSO()._localizedText;
    // `place` counts from 0, the error message from 1: asking for place 2 of two titles reports
    // that title 3 is missing.
    const auto& titles = LocalizationProvider::GetAll(file, key);
    if (place >= titles.size())
        throw std::out_of_range(file.File + " " + key + " lacks title " + std::to_string(place + 1));
    return Filled(titles[place]);
}

// Names go in before the arguments, so a name placeholder inside an argument is not replaced.
// Without a character the names are skipped, but the arguments are still filled in.
std::string Configuration::Filled(std::string text) const {
    const TriggeredInteractivity::Instance& instance = Interactivity();
    if (auto character = instance.TryGetCharacter()) {
        // Replaced only when all are present; otherwise the people from the last complete look are
        // named.
        if (auto present = instance.TryGetAllNpcParticipants()) _namedNpcs = std::move(*present);
        // A copy, because the resize pads with null or cuts, and the remembered list must stay as
        // it was.
        auto npcs = _namedNpcs;
        npcs.resize(TextEnriching::NpcPlaces); // a fourth parent would take the dog's place
        std::vector<std::shared_ptr<Animal>> animals;
        if (auto dogs = instance.TryGetDogParticipants()) animals.assign(dogs->begin(), dogs->end());
        text = TextEnriching::EnrichText(std::move(text), *character, npcs, animals);
    }
    const auto& arguments = instance.VariableStorage()->StringFormatArgs;
    return StringUtils::Format(text, {arguments.begin(), arguments.end()});
}

void Configuration::AddRecord(std::string_view key) const {
    // Without a character there is no diary, and the record is dropped.
    if (auto character = Interactivity().TryGetCharacter()) character->AgeLog.AddRecord(Text(key));
}

// Only forward and one at a time: `Empty` to `ResultPopup` is refused, and so is entering the same
// state twice.
bool Configuration::CanChangeState(AutoActivity::State state) const {
    return (_state == State::Empty && state == State::StartPopup) ||
           (_state == State::StartPopup && state == State::ResultPopup);
}

bool Configuration::TryChangeState(AutoActivity::State state) {
    if (!CanChangeState(state)) return false;
    _state = state;
    return true;
}

AutoActivityPopup Configuration::GetStartPopupConfiguration() {
    // Starts from an empty model, so that building the question again doesn't add its choices a
    // second time.
    _startPopup = {};
    if (_onStart) _onStart(*this, _startPopup);
    return _startPopup.CreatePopup(*this);
}

ResultPopup Configuration::GetResultPopupData() {
    _resultPopup = {};
    // Read this late on purpose of the flow: the choice just taken may have set `_onResult` from
    // its own handler.
    if (_onResult) _onResult(*this, _resultPopup);
    ResultPopup popup = _resultPopup.CreatePopup(*this);
    // Kept because the wording may be a random variant; asking for the text again could give
    // another one.
    _resultText = popup.ContentText;
    return popup;
}

bool Configuration::ChoiceIsRewardAd(const std::string& id) const {
    const Choice* choice = _startPopup.TryGetChoice(id);
    return choice && choice->IsReward();
}

std::optional<ChoiceResult> Configuration::OnChoiceSelected(const std::string& id) {
    const Choice* choice = _startPopup.TryGetChoice(id);
    if (!choice) return std::nullopt;
    // The random button stands for one of the available choices, and from here on the drawn choice
    // is handled as if it had been pressed.
    if (choice->Kind == ChoiceKind::Random) choice = Extensions::GetRandomElement(_startPopup.GetAvailableChoices());
    if (choice->IsAvailable()) return choice->OnSelected();
    // The choice gives its own response, and the empty result tells the caller to leave the
    // question open.
    choice->OnSelectedUnavailable();
    return std::nullopt;
}

void Configuration::OnDropdownChanged(const std::string& id, int value) {
    if (Dropdown<>* dropdown = _startPopup.TryGetDropdown(id)) dropdown->ValueChanged(value);
}

void Configuration::OnSliderChanged(const std::string& id, int value) {
    if (Slider* slider = _startPopup.TryGetSlider(id)) slider->ValueChanged(value);
}

bool Configuration::TryRestoreComponent(ecs::World& world) {
    switch (_state) {
    case State::Empty:
        // Nothing was shown yet, so the step goes through the start request and its conditions are
        // asked afresh.
        world.Post(Request::Start{Share(this)});
        return true;
    case State::StartPopup:
        if (!StillFits()) return false;
        // Posts the running step directly. A start request would fail here, because `StartPopup`
        // can't be entered from `StartPopup`. The new entity's `AppliedState` is `Empty`, so the
        // system builds the question again.
        world.Post(Entity::AutoActivity{Share(this)});
        return true;
    case State::ResultPopup: // the outcome is part of the saved life already
        // Finishes without building the result, since that would run `_onResult` and its effects
        // again.
        world.Post(InteractivityStep::Request::FinishStep{true, Interactivity().UniqInstanceId()});
        return true;
    }
    return false;
}

bool Configuration::TryRestore(const StepConfiguration& stepConfiguration) {
    const auto* saved = dynamic_cast<const Configuration*>(&stepConfiguration);
    if (!saved) return false;
    // Of this class's own fields only the state is taken over; id, conditions and callbacks stay
    // those of the step being restored.
    _state = saved->_state;
    return StepConfiguration::TryRestore(stepConfiguration);
}

std::shared_ptr<ComponentWrapper> Configuration::GetStartComponent(TriggeredInteractivity::Instance&) {
    return ComponentWrapper::Of(Request::Start{Share(this)});
}

} // namespace AutoActivity
