#pragma once

#include "game/ui/kit/LayoutGroupSeparator.h"
#include "game/ui/kit/Shake.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// An element of a popup that can be shaken by its id, so that the player sees which one is meant.
class ShakableView : public ui::View, public EventListener {
public:
    ShakableView();
    void DoShake() { _shake.Start(); }
    bool IsShaking() const { return _shake.Playing(); }

protected:
    std::string _id;

private:
    void OnDoShakeInvoke(const std::shared_ptr<Messages::InteractivityStep_OnDoShakeInvoke>& message);
    Shake _shake{*this};
};

class InfoTextView : public ShakableView {
public:
    void SetData(const std::string& id, const std::string& title, const std::string& value,
                 const ui::Sprite& leftValueIcon, const ui::Sprite& rightValueIcon);
    void SetTitle(const std::string& value) { _title = value; }
    void ChangeValue(const std::string& value);
    const std::string& GetValueText() const { return _value.Value; }
    /// Makes room for the widest of these, so that values with icons stand in one column.
    void SetValuePreferredWidth(const std::string& widest) { _widest = widest; }

private:
    ui::Text _title{this, "title"};
    ui::Element _valueContainer{this, "valueContainer"};
    ui::Text _value{this, "value"};
    ui::Text _widest{this, "widest"};
    ui::Image _leftValueIcon{this, "leftIcon"};
    ui::Image _rightValueIcon{this, "rightIcon"};
};

class InfoPriceView : public ShakableView {
public:
    void SetData(const std::string& id, const std::string& title, const std::string& value);
    void ChangeValue(const std::string& value) { _value = value; }
    const std::string& GetValueText() const { return _value.Value; }

private:
    ui::Text _title{this, "title"};
    ui::Text _value{this, "value"};
};

/// The box with a popup's lines. They are only ever added, and may be hidden.
class InfoFrameView : public ui::View {
public:
    std::vector<InfoTextView*> InfoTexts;
    std::vector<InfoPriceView*> InfoPrices;

    /// Answers with the places of the new lines, for `SetChildrenActive`.
    std::vector<std::size_t> SetInfoText(const std::vector<InfoTextSettings>& lines);
    void SetInfoPrice(const std::vector<InfoPriceSettings>& lines);
    /// Shows or hides lines with the separators before them.
    void SetChildrenActive(const std::vector<std::size_t>& places, bool value);

private:
    LayoutGroupSeparator _layoutGroupSeparator{this, "lines"};
};
