/*
 * Shows parameters, skills and wealth as bars that run from an old value to a new one. The small
 * pieces at the top animate fill, percentage and tooltip, and the bars below feed them. The main
 * screen's bar waits for a quiet screen and asks the parameter itself which change is still to be
 * shown. The following bars instead remember the value they showed last, and run from it whenever
 * the world or their person reports a change. Values are shares from 0 to 1 until they are turned
 * into text.
 */
#include "game/ui/bars/ParameterBars.h"

#include "engine/Log.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>
#include <cmath>

using namespace Components;
using engine::Ease;

namespace {

constexpr double MoveSeconds = 1;

const StatsSettings& Stats() { return SettingsProvider::Get<StatsSettings>(); }

int InPercent(float share) { return static_cast<int>(std::lround(share * 100)); }

} // namespace

// ---------------------------------------------------------------- the pieces

void ProgressBarView::SetProgressValue(float startValue, float endValue, bool invertColor) {
    // Equal values take no time, so that a bar which is merely set does not keep a motion going
    // for a second.
    Run(startValue, endValue, std::abs(startValue - endValue) < 1e-5f ? 0 : MoveSeconds);
    // Where high is bad the colour is looked up from the other end: a fill of 0.8 gets the colour
    // of 0.2, while the fill itself stays 0.8.
    Color = ScreenUtils::SetBarColor(invertColor ? 1 - endValue : endValue); // the window fades it
}

void ProgressBarView::SetValue(float value, ui::ColorName color) {
    Fill = value;
    Color = std::move(color);
}

void ProgressBarView::SetValue(float startValue, float endValue, const ui::ColorName& startColor,
                               ui::ColorName endColor, double seconds) {
    Color = startColor;
    Run(startValue, endValue, seconds);
    Color = std::move(endColor);
}

void ProgressBarView::Run(float from, float to, double seconds) {
    // The old motion has to go first, or two of them would write Fill in turn. A run from 0.2 to
    // 0.6 stands at 0.4 when the eased `t` is 0.5.
    _move.Kill();
    Fill = from;
    _move = engine::Motion();
    _move.Add(seconds, Ease::OutCubic, [this, from, to](float t) { Fill = from + (to - from) * t; });
    Keep(_move).Start();
}

void PercentValueView::SetValue(int from, int to, double seconds) {
    auto show = [this](int value) { Value = ScreenUtils::Percent(value); };
    if (from == to) return show(from);
    _count.Kill();
    _count = engine::Motion();
    _count.Add(seconds, Ease::OutCubic, [show, from, to](float t) {
        // Only the difference is scaled and rounded, so the count ends exactly on `to`: from 20 to
        // 50 it shows 35 at a `t` of 0.5.
        show(from + static_cast<int>(std::lround(static_cast<float>(to - from) * t)));
    });
    Keep(_count).Start();
}

ParameterTooltipView::ParameterTooltipView(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    Alpha = 0;
}

ParameterTooltipView& ParameterTooltipView::Show() {
    Start(Run());
    return *this;
}

void ParameterTooltipView::OnStart(ParameterType parameter, int value) {
    _text = CommonText("parameter_" + reflect::NameOf(parameter)) + ": " + ScreenUtils::Percent(value);
}

// Takes 0.2 seconds to come in, stays for 2 and leaves in another 0.2. `_isShow` covers all of it,
// so a click on the bar meanwhile does not start a second run.
engine::Routine ParameterTooltipView::Run() {
    constexpr double Move = 0.2, View = 2;
    constexpr ui::Vec Hidden{0, 24};
    _isShow = true;
    Offset = Hidden;
    FadeTo(1, Move);
    MoveTo({}, Move);
    co_await engine::Seconds(Move);
    co_await engine::RealSeconds(View);
    FadeTo(0, Move);
    MoveTo(Hidden, Move);
    co_await engine::Seconds(Move);
    _isShow = false;
}

// ---------------------------------------------------------------- the main screen's bar

PersonParameterBar::PersonParameterBar(ui::Element* parent, std::string name, ParameterType type)
    : Element(parent, std::move(name)), _parameterType(type), _booster(this, "booster", type) {
    _button.OnClick = [this] { OnClick(); };
    if (const auto* setting = Stats().TryGetParameterSettings(type)) _button.Text = setting->Name();
    _highlight.ParameterText = *_button.Text;
}

void PersonParameterBar::SetPerson(std::shared_ptr<Person> person) {
    // A wait begun for the previous person must not end in a run for the new one. The person must
    // exist and have this parameter. The bar itself is not redrawn here; that is left to
    // `UpdateBar`.
    _animation.Stop();
    _person = std::move(person);
    _changes = _person->Parameters->Get(_parameterType)->OnValueChanged.Subscribe([this](float, float) {
        // While one routine waits, further changes start no other. It reads the value only when
        // the wait is over, so they all end up in a single run.
        if (_animation.Done()) _animation = Start(AnimateChange());
    });
    _booster.Setup(*_person);
}

engine::Routine PersonParameterBar::AnimateChange() {
    co_await engine::EndOfFrame();
    co_await engine::EndOfFrame();
    while (PopupViewManager::Instance().HasOpened()) co_await engine::NextFrame();
    while (ScreenManager::Instance().IsBlockerActive()) co_await engine::NextFrame();
    UpdateBar(false);
}

void PersonParameterBar::UpdateBar(bool fromZero) {
    const ParameterSetting* setting = Stats().TryGetParameterSettings(_parameterType);
    // Whose child has just taken over no longer has all that a character has.
    if (!_person || !setting || !_person->Parameters->Get(_parameterType)) return;
    Parameter& parameter = *_person->Parameters->Get(_parameterType);
    float now = parameter.NormalizedValue();
    int to = parameter.NormalizedToInt(now), from = to;
    _icon.Picture = setting->GetBarIcon(to);
    // A change counts as unhandled until some bar has shown it. If the last handled share was 0.4
    // and it is now 0.65, this bar runs from 0.4 to 0.65, and the next bar to ask simply stands at
    // 0.65.
    if (parameter.IsUnhandled() || fromZero) {
        float start = fromZero ? 0 : parameter.LastUnhandledNormalizedValue();
        // The start is read before this call, because marking ends the change that it belongs to.
        parameter.MarkAsHandled();
        from = parameter.NormalizedToInt(start);
        _bar.SetValue(start, now, setting->GetBarColor(from), setting->GetBarColor(to), MoveSeconds);
    } else {
        _bar.SetValue(now, setting->GetBarColor(to));
    }
    _percent.SetValue(from, to, MoveSeconds);
}

void PersonParameterBar::OnClick() {
    if (!_person || _tooltip.IsShow()) return;
    const Parameter& parameter = *_person->Parameters->Get(_parameterType);
    _tooltip.Show().OnStart(_parameterType, parameter.NormalizedToInt(parameter.NormalizedValue()));
}

// ---------------------------------------------------------------- bars that follow the world

FollowingBar::FollowingBar(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    // The handler is virtual, so the subscriptions made here reach the overrides of the derived
    // bars.
    EventSystem::Subscribe<UpdateCurrentScreen>(this, &FollowingBar::UpdateParameterBar);
    EventSystem::Subscribe<NextWorldDateIteration>(this, &FollowingBar::UpdateParameterBar);
    EventSystem::Subscribe<OccupationChanged>(this, &FollowingBar::UpdateParameterBar);
}

void FollowingBar::SetText() { _text = _parameterName + "\n" + ScreenUtils::Percent(InPercent(_lastValue)); }

void FollowingBar::SetParameterBar() {
    // `Value` is pure virtual in this class, so this may be called only once the derived bar is
    // constructed, and `_parameterName` must be set by then for the text.
    _lastValue = Value();
    _bar.SetProgressValue(_lastValue, Inverted());
    SetText();
}

void FollowingBar::UpdateParameterBar() {
    float now = Value();
    _bar.SetProgressValue(_lastValue, now, Inverted());
    // Stored after the run has begun, since the old value is where it starts.
    _lastValue = now;
    SetText();
}

namespace {

/// A parameter with one possible value, or none at all, shows 0.
float Share(const Person* person, ParameterType type) {
    const Parameter* parameter = person ? person->Parameters->Get(type) : nullptr;
    // With Max equal to Min there is no span to take a share of, so such a parameter counts as
    // empty.
    return parameter && parameter->Max > parameter->Min ? parameter->NormalizedValue() : 0;
}

} // namespace

ParameterBarCharacterController::ParameterBarCharacterController(ui::Element* parent, std::string name,
                                                                 ParameterType type)
    : FollowingBar(parent, std::move(name)), _parameterType(type), _booster(this, "booster", type) {
    _parameterName = Stats().ParameterSettings(type).Name();
    SetIcon();
}

float ParameterBarCharacterController::Value() const {
    return Share(Vitora::Model::Instance().GetCharacter().get(), _parameterType);
}

void ParameterBarCharacterController::Start() {
    if (auto character = Vitora::Model::Instance().GetCharacter()) _booster.Setup(*character);
    SetParameterBar();
}

void ParameterBarCharacterController::UpdateParameterBar() {
    FollowingBar::UpdateParameterBar();
    SetIcon();
}

void ParameterBarCharacterController::SetIcon() { _icon.Picture = Stats().IconOf(_parameterType, Value()); }

ParameterBarNpcController::ParameterBarNpcController(ui::Element* parent, std::string name, ParameterType type)
    : FollowingBar(parent, std::move(name)), _parameterType(type), _booster(this, "booster", type) {}

float ParameterBarNpcController::GetParameterValue() const { return Share(_ownerNpc.get(), _parameterType); }

// The person must not be null. The owner comes first because the value, the icon and the starting
// point of the change are all read from it.
void ParameterBarNpcController::InitBar(std::shared_ptr<Person> npc) {
    _ownerNpc = std::move(npc);
    _parameterName = Stats().ParameterSettings(_parameterType).Name();
    _booster.Setup(*_ownerNpc);
    SetParameterBar();
    _icon.Picture = Stats().IconOf(_parameterType, LastValue());
    ForgetChange();
    _changes = _ownerNpc->Parameters->OnParamValueChanged.Subscribe([this](ParameterType type, float, float) {
        if (type == _parameterType) UpdateParameterBar();
    });
}

void ParameterBarNpcController::ForgetChange() {
    _before = Value();
    _change = "";
}

void ParameterBarNpcController::UpdateParameterBar() {
    // World events and the parameter's own event can both report one change. The second call finds
    // the value already shown and leaves; comparing floats exactly works because the last value is
    // a plain copy.
    if (!_ownerNpc || Value() == LastValue()) return; // a run that has begun is not cut short
    FollowingBar::UpdateParameterBar();
    // Measured from the last `ForgetChange`, not from the last run: 0.40 to 0.45 shows +5, and
    // going on to 0.47 shows +7. Both ends are rounded first, so the number agrees with the
    // percentages on the bar.
    int change = InPercent(Value()) - InPercent(_before);
    _change = ScreenUtils::Signed(change);
    // For Stress the colours swap: +5 is coral and -5 is leaf.
    _change.Color = (change > 0) != Inverted() ? "leaf" : "coral";
}

void WealthBarController::InitBar(std::shared_ptr<Person> person) {
    if (!person) engine::LogError("NPC is null!");
    _ownerNpc = std::move(person);
    _parameterName = LocalizationProvider::GetRandom(Stats().WealthLocalizationKey);
    _icon.Picture = Stats().WealthSprite;
    SetParameterBar();
}

float WealthBarController::Value() const { return Vitora::Model::Instance().GetWealth(_ownerNpc.get()); }

// ---------------------------------------------------------------- highlight

ParameterBarAnimation::ParameterBarAnimation(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    Tag = "ParameterBar";
    ParameterText.Active = false;
    _button.OnClick = [this] { StartAnimation(); };
}

void ParameterBarAnimation::StartAnimation() {
    if (_sequence.Running()) return;
    auto turn = [this](float degrees) { return [this, degrees](float t) { _bar.Rotation = degrees * t; }; };
    auto name = [this](float from, float to) {
        return [this, from, to](float t) { ParameterText.Scale = from + (to - from) * t; };
    };
    ParameterText.Active = true;
    ParameterText.Scale = 0;
    _sequence = engine::Motion();
    // The whole takes 5 seconds with a TimeToAnimationBack of 4. The bar turns until 0.5, rests
    // until 4.5 and turns back until 5, while the name grows from 0 to 0.3 and shrinks from 4.5 to
    // 4.8. The inserted times count from the start, so changing the first turn's length means
    // changing the 0.5 in the last insert too. The second turn starts at 0 degrees, which looks
    // the same as the -360 where the first one ended.
    _sequence.Add(0.5, Ease::OutQuad, turn(-360))
        .Insert(0, 0.3, Ease::OutBack, name(0, 1))
        .Pause(TimeToAnimationBack)
        .Add(0.5, Ease::OutQuad, turn(360))
        .Insert(TimeToAnimationBack + 0.5, 0.3, Ease::InBack, name(1, 0))
        .OnDone([this] { ParameterText.Active = false; });
    Keep(_sequence).Start();
}

// ---------------------------------------------------------------- lines

void LineBar::Setup(ui::Sprite icon, const std::string& title, float value, bool invert) {
    _icon.Picture = std::move(icon);
    _title = title;
    // Bar and number both start at 0 and take the same time, so they arrive together; 0.7 fills
    // the bar to 0.7 and counts to 70.
    _bar.SetProgressValue(0, value, invert);
    _value.SetValue(0, ScreenUtils::Whole(value * 100), MoveSeconds);
}

void ParameterLineBarView::Setup(ParameterType type, const std::string& title, float value, bool invert) {
    // The picture of a parameter depends on its value, whereas a skill has one picture for all
    // values.
    LineBar::Setup(Stats().IconOf(type, value), title, value, invert);
}

void SkillLineBarView::Setup(SkillType type, const std::string& title, float value, bool invert) {
    LineBar::Setup(Stats().SkillSettings(type).Icon, title, value, invert);
}
