/*
 * Draws the bars, point rows and slider readouts of popups. A LineBarView first takes its values
 * and shows the old state; its run starts once, either from Setup when it is already visible or on
 * PopupAnimationComplete. A TwoSidesBarView starts over at each such message. PointProgressScale
 * is drawn in full by Setup, and DoubleValueView rewrites its text whenever one of its two sliders
 * changes.
 */
#include "game/ui/popups/parts/Bars.h"

#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>
#include <cmath>

using engine::Ease;

LineBarView::LineBarView() { EventSystem::Subscribe<Messages::PopupAnimationComplete>(this, &LineBarView::InitBar); }

void LineBarView::InitBarValues(float value, bool useValueFormat, std::optional<FloatRange> range, float previousValue,
                                bool invertColor, const std::string& id) {
    _id = id;
    _value = value;
    // Without a range the bar goes from 0 to 1.
    _minValue = range ? range->Min : 0;
    _maxValue = range ? range->Max : 1;
    // The inner max keeps the upper bound from falling below the lower one, for which std::clamp
    // has no defined result.
    _previousValue = std::clamp(previousValue, _minValue, std::max(_minValue, _maxValue));
    _invertColor = invertColor;
    _useValueForm = useValueFormat;
    SetText(_previousValue);
    // A bar that has run keeps its fill, colour and change here; a later DoAnimation starts from
    // the values just stored.
    if (_initProcessed) return;
    _bar.Fill = Share(_previousValue);
    // With an old value at the minimum, the bar wears the colour of its target from the start.
    SetColor(_previousValue > _minValue ? _previousValue : _value);
    if (_previousValue > _minValue) SetChange(); // a bar that fills from nothing tells a value, not a change
}

void LineBarView::SetChange() {
    // Each end is made whole before the subtraction, so the change agrees with the percentages in
    // the text. In a range from 0 to 200, going from 50 to 80 gives 25 and 40, hence a change of
    // 15.
    auto shown = [this](float value) { return ScreenUtils::Whole(_useValueForm ? value : Share(value) * 100); };
    int change = shown(_value) - shown(_previousValue);
    _change = ScreenUtils::Signed(change);
    // On an inverted bar a fall is the good news and gets "leaf". A change of 0 counts as no rise.
    _change.Color = (change > 0) != _invertColor ? "leaf" : "coral";
}

// Only the width of the range matters: 50 gives 0.25 in 0 to 200 and also in 40 to 240. A range
// without width gives 0 instead of a division by zero.
float LineBarView::Share(float value) const { return _maxValue == _minValue ? 0 : value / (_maxValue - _minValue); }

void LineBarView::SetText(float value) {
    using namespace ScreenUtils;
    _text = _useValueForm ? OutOf(value, _maxValue) : Percent(Whole(Share(value) * 100));
}

void LineBarView::SetColor(float value) {
    // Inverting affects the colour alone: a share of 0.75 is coloured like 0.25, while the fill
    // stays at 0.75.
    _bar.Color = ScreenUtils::SetBarColor(_invertColor ? 1 - Share(value) : Share(value));
}

void LineBarView::InitBar() {
    // A hidden bar leaves the flag unset, so a later call can still start the run.
    if (_initProcessed || !ActiveInHierarchy()) return;
    _initProcessed = true;
    DoAnimation();
}

void LineBarView::DoAnimation() {
    constexpr double PauseSeconds = 0.3, MoveSeconds = 1.4;
    double seconds = std::abs(_previousValue - _value) < 1e-5f ? 0 : MoveSeconds;
    // Both ends are copied, so new values stored during a run do not bend its course.
    auto between = [from = _previousValue, to = _value](float t) { return from + (to - from) * t; };
    // The old run must end before it is replaced, or two runs would write the same fill and text.
    _run.Kill();
    _run = engine::Motion();
    _run.Pause(PauseSeconds)
        .Add(seconds, Ease::OutCubic, [this, between](float t) { _bar.Fill = Share(between(t)); })
        .InsertCall(0, [this] { SetColor(_value); }) // the window fades it
        .Insert(0, seconds, Ease::OutCubic, [this, between](float t) { SetText(between(t)); });
    Keep(_run).Start();
}

void BarWithTitleView::Setup(const std::string& title, float value, bool useValueFormat,
                             std::optional<FloatRange> range, float previousValue, bool invertColor,
                             const std::string& id) {
    _titleText = title;
    InitBarValues(value, useValueFormat, range, previousValue, invertColor, id);
    // Has no effect while the bar is hidden; then the popup's message starts it.
    InitBar();
}

void BarWithTitleView::Setup(const InfoBarSettings& settings) {
    Setup(settings.Title, settings.Value, settings.UseValueFormat, settings.Range, settings.PreviousValue,
          settings.InvertValue, settings.Id);
}

void BarWithTitleView::Setup(const SliderViewData& settings) {
    // The value is passed as the old value too, so within its range the bar has no distance to
    // run.
    Setup(settings.Title, settings.Value, settings.UseValueFormat, FloatRange(settings.Range.Min, settings.Range.Max),
          settings.Value);
}

void BarFrameView::SetBar(const std::vector<InfoBarSettings>& bars) {
    for (const InfoBarSettings& bar : bars) _bars.Add<BarWithTitleView>().Setup(bar);
}

TwoSidesBarView::TwoSidesBarView() {
    _worse.Fill = 0;
    _better.Fill = 0;
    EventSystem::Subscribe<Messages::PopupAnimationComplete>(this, &TwoSidesBarView::DoAnimation);
}

void TwoSidesBarView::SetText(const std::string& title, const std::string& left, const std::string& right) {
    _title = title;
    _left = left;
    _right = right;
}

void TwoSidesBarView::SetPopupTwoSidesBarValues(float value, TwoSidesBarType type, const std::string& id) {
    _id = id;
    SetTwoSidesBarValues(value, type);
}

void TwoSidesBarView::SetTwoSidesBarValues(float value, TwoSidesBarType type) {
    _value = value;
    _type = type;
}

void TwoSidesBarView::DoAnimation() {
    constexpr double MoveSeconds = 0.7;
    // This refers to a member and not to a local object, so the motion may hold it after the
    // method returns, as long as the view lives.
    ui::Image& side = _type == TwoSidesBarType::Worse ? _worse : _better;
    _run.Kill();
    _run = engine::Motion();
    _run.Add(MoveSeconds, Ease::OutCubic, [this, &side](float t) { side.Fill = _value * t; });
    Keep(_run).Start();
}

void TwoSidesBarFrameView::SetTwoSidesBar(const std::vector<TwoSidesBarSettings>& bars) {
    for (const TwoSidesBarSettings& settings : bars) {
        auto& bar = _bars.Add<TwoSidesBarView>();
        bar.SetPopupTwoSidesBarValues(settings.Value, settings.Type, settings.Id);
        bar.SetText(settings.Title, settings.LeftText, settings.RightText);
    }
}

namespace {
/// Stands on the point whose picture is "me".
class PointOfMyFace : public ui::View {
public:
    PointOfMyFace() { _face.Initialize(Vitora::Model::Instance().GetCharacter()); }

private:
    PersonIcon _face{this, "face"};
};
} // namespace

// Removes the old points first, so a repeated call replaces the row instead of lengthening it.
void PointProgressScale::Setup(const PointProgressScaleSettings& settings) {
    while (!_handles.Children().empty()) _handles.Release(*_handles.Children().back());
    _text = settings.Text;
    // Points count from 1 in the settings and from 0 here. Point 3 of 5 gives current 2 and last
    // 4: points 0 and 1 are passed, and 2 is the current one. With one yellow point, 3 pulses, the
    // fill is 0.5 and the yellow fill 0.75.
    int current = settings.CurrentPoint - 1, last = settings.PointsCount - 1;
    for (int i = 0; i <= last; ++i) {
        // The list need not be sorted or complete; the first entry with this index counts. A "me"
        // entry puts the player's face in place of the whole point, without colour or pulse.
        auto picture = std::ranges::find(settings.HandleImagesList, i, &HandleImages::Index);
        if (picture != settings.HandleImagesList.end() && picture->Sprite == "me") {
            _handles.Add<PointOfMyFace>();
            continue;
        }
        auto& point = _handles.Add<Point>();
        point.Handle.Color = i < current                            ? "leaf"
                             : i == current                         ? (settings.CurrentPointIsGreen ? "leaf" : "amber")
                             : i <= current + settings.YellowPoints ? "amber"
                                                                    : "quiet";
        if (i > current && i <= current + settings.YellowPoints) // they pulse
            point.Handle
                .Keep(engine::Motion()
                          .Pause(1)
                          .Add(1, Ease::OutQuad, [&point](float t) { point.Handle.Scale = 1 + 0.15f * t; })
                          .Add(1, Ease::OutQuad, [&point](float t) { point.Handle.Scale = 1.15f - 0.15f * t; })
                          .Endless())
                .Start();
        point.Picture.Active = picture != settings.HandleImagesList.end();
        if (point.Picture.Active) point.Picture.Picture = picture->Sprite;
    }
    // A row of one point or none yields 0, which avoids dividing by zero. The clamp holds yellow
    // points that reach past the end at a full bar.
    auto share = [last](int point) {
        return last < 1 ? 0 : static_cast<float>(std::clamp(point, 0, last)) / static_cast<float>(last);
    };
    _fill.Fill = share(current);
    _fillYellow.Fill = share(current + settings.YellowPoints);
}

// A multiplier of zero or less is replaced by 1. The sliders are held by reference and their
// handlers hold this view, so neither side may be used after the other is gone.
DoubleValueView::DoubleValueView(ui::Slider& first, ui::Slider& second, float multiplier)
    : _first(first), _second(second), _multiplier(multiplier <= 0 ? 1 : multiplier) {
    // The handler already set is kept and called first, so watching a slider does not cut off its
    // earlier listener.
    for (ui::Slider* slider : {&_first, &_second})
        slider->OnChange = [this, then = slider->OnChange](float value) {
            if (then) then(value);
            Show();
        };
    Show();
}

void DoubleValueView::Show() {
    // The cast drops the fraction: 2.5 times a multiplier of 3 is 7.5 and shows as 7.
    auto whole = [this](const ui::Slider& slider) {
        return std::to_string(static_cast<int>(_multiplier * slider.Value));
    };
    _text = whole(_first) + " - " + whole(_second);
}
