#pragma once

#include "game/core/EventSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/bars/ParameterBoosters.h"

/// The bar itself: how full it is, and its colour.
class ProgressBarView : public ui::Image {
public:
    using Image::Image;
    void SetProgressValue(float value, bool invertColor) { SetProgressValue(value, value, invertColor); }
    /// Runs from one value to the other. The colour is that of the end; where a high value is bad it is turned round.
    void SetProgressValue(float startValue, float endValue, bool invertColor);
    void SetValue(float value, ui::ColorName color);
    void SetValue(float startValue, float endValue, const ui::ColorName& startColor, ui::ColorName endColor,
                  double seconds);
    void KillAnimationTween() { _move.Kill(); }

private:
    void Run(float from, float to, double seconds);
    engine::Motion _move;
};

/// Counts to a percentage.
class PercentValueView : public ui::Text {
public:
    using Text::Text;
    using Text::operator=;
    void SetValue(int value) { SetValue(value, value, 1); }
    void SetValue(int from, int to, double seconds);
    void KillAnimationTween() { _count.Kill(); }

private:
    engine::Motion _count;
};

/// Slides in with a parameter's name and value, and out again.
class ParameterTooltipView : public ui::Element {
public:
    ParameterTooltipView(ui::Element* parent, std::string name);
    ParameterTooltipView& Show();
    void OnStart(ParameterType parameter, int value);
    bool IsShow() const { return _isShow; }

private:
    engine::Routine Run();
    ui::Text _text{this, "text"};
    bool _isShow = false;
};

/// A highlight: the bar turns round and its name pops up for a while.
class ParameterBarAnimation : public ui::Element {
public:
    ParameterBarAnimation(ui::Element* parent, std::string name);
    /// Not while it runs.
    void StartAnimation();
    void KillAnimationTween() { _sequence.Kill(); }
    bool Running() const { return _sequence.Running(); }

    double TimeToAnimationBack = 4;
    ui::Text ParameterText{this, "text"};

private:
    ui::Button _button{this, "button"};
    ui::Element _bar{this, "turning"};
    engine::Motion _sequence;
};

/// The main screen's bar of one parameter. It runs once for every change, whichever bar shows it first, and only when
/// no popup and no slide is in the way.
class PersonParameterBar : public ui::Element {
public:
    PersonParameterBar(ui::Element* parent, std::string name, ParameterType type);
    void SetPerson(std::shared_ptr<Person> person);
    void UpdateBar(bool fromZero);
    void OnClick();

private:
    engine::Routine AnimateChange();

    const ParameterType _parameterType;
    ui::Button _button{this, "button"};
    ui::Image _icon{this, "icon"};
    ProgressBarView _bar{this, "bar"};
    PercentValueView _percent{this, "percent"};
    ParameterBoosterButton _booster;
    ParameterTooltipView _tooltip{this, "tooltip"};
    ParameterBarAnimation _highlight{this, "highlight"};
    std::shared_ptr<Person> _person;
    engine::Subscription _changes;
    engine::Routine _animation;
};

/// A bar with its name that follows the world: each refresh of the screen, each year, each new occupation.
class FollowingBar : public ui::Element, public EventListener {
public:
    float LastValue() const { return _lastValue; }
    const std::string& Text() const { return _text.Value; }
    const ui::Sprite& Icon() const { return _icon.Picture; }
    const ProgressBarView& Bar() const { return _bar; }

protected:
    FollowingBar(ui::Element* parent, std::string name);
    /// From 0 to 1.
    virtual float Value() const = 0;
    virtual bool Inverted() const { return false; }
    virtual void SetText();
    /// Shows the value at once.
    void SetParameterBar();
    /// Runs from the value that was shown last.
    virtual void UpdateParameterBar();

    ui::Image _icon{this, "icon"};
    ui::Text _text{this, "text"};
    std::string _parameterName;

private:
    ProgressBarView _bar{this, "bar"};
    float _lastValue = 0;
};

/// A parameter of the player's character.
class ParameterBarCharacterController : public FollowingBar {
public:
    ParameterBarCharacterController(ui::Element* parent, std::string name, ParameterType type);
    /// Called when its screen starts.
    void Start();

private:
    float Value() const override;
    bool Inverted() const override { return _parameterType == ParameterType::Stress; }
    void UpdateParameterBar() override;
    void SetIcon();

    const ParameterType _parameterType;
    StatBoostButton _booster;
};

/// A parameter of somebody else.
class ParameterBarNpcController : public FollowingBar {
public:
    ParameterBarNpcController(ui::Element* parent, std::string name, ParameterType type);
    void InitBar(std::shared_ptr<Person> npc);
    float GetParameterValue() const;
    /// "+5": what has happened to it since `ForgetChange`.
    const std::string& Change() const { return _change.Value; }
    void ForgetChange();

private:
    float Value() const override { return GetParameterValue(); }
    bool Inverted() const override { return _parameterType == ParameterType::Stress; }
    void UpdateParameterBar() override;

    const ParameterType _parameterType;
    StatBoostButton _booster;
    ui::Text _change{this, "change"};
    std::shared_ptr<Person> _ownerNpc;
    engine::Subscription _changes;
    float _before = 0;
};

/// How rich somebody is.
class WealthBarController : public FollowingBar {
public:
    WealthBarController(ui::Element* parent, std::string name) : FollowingBar(parent, std::move(name)) {}
    void InitBar(std::shared_ptr<Person> person);

private:
    float Value() const override;
    void SetText() override { _text = _parameterName; }
    std::shared_ptr<Person> _ownerNpc;
};

/// A line of the profile: a parameter or a skill with its picture.
class LineBar : public ui::View {
public:
    std::string Template() const override { return "LineBar"; }
    const ui::Sprite& Icon() const { return _icon.Picture; }

protected:
    void Setup(ui::Sprite icon, const std::string& title, float value, bool invert);

private:
    ui::Image _icon{this, "icon"};
    ui::Text _title{this, "title"};
    ProgressBarView _bar{this, "bar"};
    PercentValueView _value{this, "value"};
};
class ParameterLineBarView : public LineBar {
public:
    void Setup(ParameterType type, const std::string& title, float value, bool invert);
};
class SkillLineBarView : public LineBar {
public:
    void Setup(SkillType type, const std::string& title, float value, bool invert);
};
