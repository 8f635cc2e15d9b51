#pragma once

#include "game/stories/autoactivity/PopupModels.h"
#include "game/stories/interactivity/Instance.h"

namespace AutoActivity {

struct ConfigurationSO;

ENUM(State, Empty, StartPopup, ResultPopup)

/// The step that asks a question and may tell how it turned out. Its words and its picture are found by its id in
/// MiniEvents.json.
///
///     steps.AddStepConfiguration(std::make_shared<AutoActivity::Configuration>(instance, id))
///         .OnStart([](auto& step, StartPopupModel& popup) {
///             popup.AddChoiceButton(DefaultChoice([&step] {
///                 step.OnResult([](auto&, ResultPopupModel& result) { result.AddContent("result_popup1"); });
///                 return ChoiceResult::PopupResult;
///             }));
///         });
class Configuration : public TriggeredInteractivity::StepConfiguration {
    FIELDS_OF(Configuration, StepConfiguration, _state)
public:
    /// For one that is read from a save.
    Configuration() = default;
    Configuration(TriggeredInteractivity::Instance& interactivity, std::string id)
        : StepConfiguration(interactivity), _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    AutoActivity::State State() const { return _state; }
    const AutoActivity::ConfigurationSO& ConfigurationSO() const;

    // ---- for who writes the scene
    /// Asked when its turn comes; if not, the step ends unseen.
    Configuration& SetStartCondition(std::function<bool(Configuration&)> startCondition);
    /// Must hold until the question is read, also after a load; if not, the step ends unseen.
    Configuration& SetLastingCondition(std::function<bool(Configuration&)> lastingCondition);
    /// Runs whenever the question is built: again after a load.
    Configuration& OnStart(std::function<void(Configuration&, StartPopupModel&)> action);
    /// Runs once, when the result is built. This is where an outcome changes the world.
    Configuration& OnResult(std::function<void(Configuration&, ResultPopupModel&)> action);

    /// The question as it was last built, for its sliders and its shakes.
    const StartPopupModel& StartPopup() const { return _startPopup; }
    /// Rewrites a text line of the open question.
    void ChangeInfoFieldValue(int index, std::string value) const;

    /// One variant of the step's own key, as it is written. What many scenes say stands once, in their common file.
    std::string Word(std::string_view key) const;
    /// The same with the names of who takes part and the instance's arguments. Its dog is in place 4.
    std::string Text(std::string_view key) const { return Filled(Word(key)); }
    /// Throws when the file has too few.
    std::string TitleAt(const std::string& key, std::size_t place) const;
    /// Writes such a text into the character's diary.
    void AddRecord(std::string_view key) const;

    // ---- for the system that runs it
    bool CanStart() { return IsEverybodyThere() && _startCondition(*this) && _lastingCondition(*this); }
    /// What has begun may still be asked.
    bool StillFits() { return IsEverybodyThere() && _lastingCondition(*this); }
    bool CanChangeState(AutoActivity::State state) const;
    bool TryChangeState(AutoActivity::State state);
    AutoActivityPopup GetStartPopupConfiguration();
    ResultPopup GetResultPopupData();
    bool ChoiceIsFinish(const std::string& id) const { return _resultPopup.TryGetChoice(id) != nullptr; }
    bool ChoiceIsRewardAd(const std::string& id) const;
    /// None when the choice is not taken.
    std::optional<ChoiceResult> OnChoiceSelected(const std::string& id);
    void OnDropdownChanged(const std::string& id, int value);
    void OnSliderChanged(const std::string& id, int value);
    /// The variant that was told.
    const std::string& GetResultText() const { return _resultText; }

    bool TryRestoreComponent(ecs::World& world) override;
    bool TryRestore(const StepConfiguration& stepConfiguration) override;
    std::shared_ptr<ComponentWrapper> GetStartComponent(TriggeredInteractivity::Instance& interactivity) override;

private:
    bool IsEverybodyThere() const;
    std::string Filled(std::string text) const;

    AutoActivity::State _state = State::Empty;
    std::string _id;
    StartPopupModel _startPopup;
    ResultPopupModel _resultPopup;
    std::string _resultText;
    std::function<bool(Configuration&)> _startCondition = [](Configuration&) { return true; };
    std::function<bool(Configuration&)> _lastingCondition = _startCondition;
    std::function<void(Configuration&, StartPopupModel&)> _onStart;
    std::function<void(Configuration&, ResultPopupModel&)> _onResult;
    /// As they were last seen: a boss may leave the world while the question waits, and the answer still names them.
    mutable std::vector<std::shared_ptr<Npc>> _namedNpcs;
};

namespace Request {
struct Start {
    std::shared_ptr<AutoActivity::Configuration> Configuration;
};
} // namespace Request

namespace Entity {
/// A step that runs.
struct AutoActivity {
    std::shared_ptr<::AutoActivity::Configuration> Configuration;
    /// The state whose popup was built last; each is built once.
    State AppliedState = State::Empty;
    /// None until a video is asked for; empty once it has answered.
    std::optional<std::string> RewardId;
    /// The choice that waits for the video.
    std::string ButtonClickId;
};
} // namespace Entity

} // namespace AutoActivity
