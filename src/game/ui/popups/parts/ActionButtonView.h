#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/kit/sound/Sounds.h"

/// A button of a popup. It shows what its host gives it; what a press does is its host's too.
class ActionButtonView : public ui::View {
public:
    explicit ActionButtonView(ui::ColorName look = {});
    /// All action buttons are drawn by one file.
    std::string Template() const override { return "ActionButtonView"; }

    /// A button that shows a video first names itself when it has no title.
    void SetButton(const std::string& title, bool adSign);
    void SetButtonSound(ActionButtonSoundType type);
    void SetTooDear(bool value) { _tooDear.Active = value; }
    void SetInteractable(bool value) { Button.Interactable = value; }
    void SetIconWithValue(bool value);
    void SetIcon(const ui::Sprite& icon) { _icon.Picture = icon; }
    void SetValue(float value);

    ui::Button Button{this, "button"};

protected:
    /// Stars around the button.
    ui::Element _particlesIcon{this, "particles"};

private:
    ui::Image _icon{this, "icon"};
    ui::Text _value{this, "value"};
    ui::Element _adsSign{this, "adsSign"}, _tooDear{this, "tooDear"};
};

/// The golden button of a popup with one button.
class ActionButtonGoldView : public ActionButtonView {
public:
    ActionButtonGoldView() : ActionButtonView("gold") {}
};

/// One of a grid.
class ActionButtonMiniView : public ActionButtonView {
public:
    using ActionButtonView::ActionButtonView;
};
/// Both name themselves when they have no title, and sparkle.
class ActionButtonMiniGoldView : public ActionButtonMiniView {
public:
    explicit ActionButtonMiniGoldView(ui::ColorName look = "gold");
    void SetButton(const std::string& title);
};
class ActionButtonMiniGangView : public ActionButtonMiniGoldView {
public:
    ActionButtonMiniGangView() : ActionButtonMiniGoldView("coral") {}
};
/// Fills the odd place and leaves it to chance.
class RandomActionButtonMiniView : public ActionButtonMiniView {
public:
    RandomActionButtonMiniView();
};

class ButtonWithPriceView : public ui::View {
public:
    void SetData(const std::string& title, const std::string& price);
    ui::Button Button{this, "button"};

private:
    ui::Text _price{this, "price"};
};
