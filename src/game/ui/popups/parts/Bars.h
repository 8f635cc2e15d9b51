#pragma once

#include "game/ui/popups/parts/InfoFrameView.h"

struct SliderViewData;

/// A bar that runs from an old value to the new one, once, as soon as it can be seen. The fill does not start at the
/// minimum: half of the range is a half-full bar wherever the range lies.
class LineBarView : public ShakableView {
public:
    LineBarView();
    void InitBarValues(float value, bool useValueFormat, std::optional<FloatRange> range, float previousValue = 0,
                       bool invertColor = false, const std::string& id = {});
    /// Starts the run, unless the bar is hidden or has run before.
    void InitBar();
    /// Runs anew.
    void DoAnimation();
    const std::string& Text() const { return _text.Value; }
    const ui::ColorName& Color() const { return _bar.Color; }
    float Fill() const { return _bar.Fill; }
    void KillAnimationTween() { _run.Kill(); }

    /// "+5"; empty where it tells no change.
    const std::string& Change() const { return _change.Value; }

protected:
    void SetChange();

private:
    float Share(float value) const;
    void SetText(float value);
    void SetColor(float value);

    ui::Image _bar{this, "bar"};
    ui::Text _text{this, "value"}, _change{this, "change"};
    float _value = 0, _previousValue = 0, _minValue = 0, _maxValue = 1;
    bool _invertColor = false, _useValueForm = false, _initProcessed = false;
    engine::Motion _run;
};

class BarWithTitleView : public LineBarView {
public:
    void Setup(const std::string& title, float value, bool useValueFormat, std::optional<FloatRange> range,
               float previousValue = 0, bool invertColor = false, const std::string& id = {});
    void Setup(const InfoBarSettings& settings);
    void Setup(const SliderViewData& settings);

private:
    ui::Text _titleText{this, "title"};
};

/// The bars of a popup, one below the other.
class BarFrameView : public ui::View {
public:
    void SetBar(const std::vector<InfoBarSettings>& bars);

private:
    ui::List _bars{this, "bars"};
};

/// Grows from the middle to one side, whenever a popup has come in.
class TwoSidesBarView : public ShakableView {
public:
    TwoSidesBarView();
    void SetText(const std::string& title, const std::string& left, const std::string& right);
    void SetPopupTwoSidesBarValues(float value, TwoSidesBarType type, const std::string& id);
    void SetTwoSidesBarValues(float value, TwoSidesBarType type);
    void DoAnimation();

private:
    ui::Text _title{this, "title"}, _left{this, "left"}, _right{this, "right"};
    ui::Image _worse{this, "worse"}, _better{this, "better"};
    float _value = 0;
    TwoSidesBarType _type = TwoSidesBarType::Worse;
    engine::Motion _run;
};

class TwoSidesBarFrameView : public ui::View {
public:
    void SetTwoSidesBar(const std::vector<TwoSidesBarSettings>& bars);

private:
    ui::List _bars{this, "bars"};
};

/// How far along a row of points the player is.
class PointProgressScale : public ui::View {
public:
    void Setup(const PointProgressScaleSettings& settings);

private:
    class Point : public ui::View {
    public:
        std::string Template() const override { return "PointProgressScalePoint"; }
        /// Green when passed, yellow when next, grey when far.
        ui::Image Handle{this, "handle"};
        ui::Image Picture{this, "picture"};
    };
    ui::Text _text{this, "text"};
    ui::Image _fill{this, "fill"}, _fillYellow{this, "fillYellow"};
    ui::List _handles{this, "handles"};
};

/// "5 - 12", as two sliders say.
class DoubleValueView : public ui::View {
public:
    DoubleValueView(ui::Slider& first, ui::Slider& second, float multiplier = 1);

private:
    void Show();
    ui::Text _text{this, "text"};
    ui::Slider &_first, &_second;
    float _multiplier;
};
