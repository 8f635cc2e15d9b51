#pragma once

#include "game/ui/popups/parts/InfoElements.h"

#include <functional>
#include <string>
#include <vector>

class Person;

// What a step puts into its popups. Values are asked for when the popup is built, so they show the world as an outcome
// has left it.

namespace AutoActivity {

/// Its id names it in the popup, in the events that come back, and in a shake.
struct Element {
    Element();
    std::string Id;
    /// Draws the player's eye to it in the open popup.
    void DoShake() const;
};

/// What a choice leads to.
enum class ChoiceResult {
    FinishResult, ///< the step ends
    PopupResult,  ///< the result popup follows
};

enum class ChoiceKind {
    Default,
    Reward, ///< taken after a video
    Random, ///< takes one of the others; it has no button, since the view has its own dice
};

struct Choice : Element {
    using Selection = std::function<ChoiceResult()>;

    Choice(ChoiceKind kind, Selection onSelected) : Kind(kind), OnSelected(std::move(onSelected)) {}
    static ChoiceResult Finish() { return ChoiceResult::FinishResult; }

    ChoiceKind Kind;
    Selection OnSelected;
    std::function<bool()> IsAvailable = [] { return true; };
    /// Runs instead when it is pressed and not available. The popup stays.
    std::function<void()> OnSelectedUnavailable = [] {};

    bool IsReward() const { return Kind == ChoiceKind::Reward; }
    bool IsAvailableForRandom() const { return !IsReward() && IsAvailable(); }
};
struct DefaultChoice : Choice {
    explicit DefaultChoice(Selection onSelected = Finish) : Choice(ChoiceKind::Default, std::move(onSelected)) {}
};
struct RewardChoice : Choice {
    explicit RewardChoice(Selection onSelected = Finish) : Choice(ChoiceKind::Reward, std::move(onSelected)) {}
};
struct RandomChoice : Choice {
    RandomChoice() : Choice(ChoiceKind::Random, Finish) {}
};

/// A line with a name and a value.
struct InfoField : Element {
    bool IsPrice = false;
    std::function<std::string()> SetValue;
    ui::Sprite LeftIcon, RightIcon;
};
struct TextInfoField : InfoField {
    explicit TextInfoField(std::string value = {}, ui::Sprite leftIcon = {}, ui::Sprite rightIcon = {});
};
struct PriceInfoField : InfoField {
    explicit PriceInfoField(std::int64_t value = 0);
};

struct StatusBar : Element {
    /// Where it starts and where it comes to rest, from 0 to 1.
    using Values = std::pair<float, float>;
    explicit StatusBar(std::function<Values()> setValue = {}) : SetValue(std::move(setValue)) {}

    std::function<Values()> SetValue;
    /// A high value is a bad one.
    bool InvertValue = false;
};

struct TwoSidesBar : Element {
    struct TwoSidesBarKeys {
        std::string TitleKey, RightTextKey, LeftTextKey;
    };
    using Values = std::pair<float, TwoSidesBarType>;
    explicit TwoSidesBar(std::function<Values()> setValue = {}) : SetValue(std::move(setValue)) {}

    std::function<Values()> SetValue;
};

/// Only in a question.
struct Slider : Element {
    /// The knob goes from `Min` to `Max`; what it stands for is its place times `Step`.
    struct Scale {
        int Min = 0, Max = 0, Step = 0;
    };
    Slider(std::string configurationId, int min, int max, int step);
    void ValueChanged(int value);

    std::string ConfigurationId;
    std::function<Scale()> SetValue;
    std::function<void(int)> OnValueChanged;
    int Value = 0; ///< stays 0 until the player moves it
};
struct MoneySlider : Slider {
    explicit MoneySlider(int min = 0, int max = 0, int step = 0) : Slider("MoneySlider", min, max, step) {}
};

template<class T> struct DropdownValue {
    std::string Title;
    T Value{};
};

/// Only in a question. Without entries it is left out.
template<class T = void> struct Dropdown;

template<> struct Dropdown<void> : Element {
    virtual ~Dropdown() = default;
    /// Asks for the entries anew; answers with their titles and the place of the one shown first.
    virtual std::pair<std::vector<std::string>, int> Refresh() = 0;
    virtual void ValueChanged(int index) = 0;
};

template<class T> struct Dropdown : Dropdown<> {
    std::function<std::pair<std::vector<DropdownValue<T>>, int>()> SetValues;
    std::function<void(const DropdownValue<T>&)> OnValueChanged;

    std::pair<std::vector<std::string>, int> Refresh() override {
        if (!SetValues) return {};
        int first = 0;
        std::tie(_values, first) = SetValues();
        std::vector<std::string> titles;
        for (const auto& value : _values) titles.push_back(value.Title);
        return {titles, first};
    }
    void ValueChanged(int index) override {
        if (OnValueChanged) OnValueChanged(_values.at(static_cast<std::size_t>(index)));
    }

private:
    std::vector<DropdownValue<T>> _values;
};

/// A face in the place of the popup's picture.
struct CharacterIcon {
    std::function<void(Person&)> OnDisplayed;
};
struct NpcIcon {
    int Index = 0; ///< among the NPCs of the instance
    std::function<void(Person&)> OnDisplayed;
};

} // namespace AutoActivity
