#pragma once

#include "game/adventure/ui/popups/EncounterPopup.h"
#include "game/ui/popups/PopupView.h"

namespace Adventure {

/// A row of a result; a line without words is hidden.
class TextWithTitleContainer : public ui::View {
public:
    explicit TextWithTitleContainer(const EncounterBonusInfo& row);
    const std::string& Title() const { return _title.Value; }
    const std::string& Text() const { return _text.Value; }

private:
    ui::Text _title{this, "title"}, _text{this, "text"};
    ui::Image _icon{this, "icon"};
};

class ButtonWithIconView : public ui::View {
public:
    /// `onClick` stands in for the action of the settings, which belongs to an encounter's popup.
    ButtonWithIconView(const ButtonWithIconSettings& settings, std::function<void()> onClick);
    void SetVisualState(bool value) { Button.Color = value ? "" : "locked"; }
    bool Locked() const { return *Button.Color == "locked"; }
    const ui::Sprite& Icon() const { return _iconImage.Picture; }
    const std::string& IconValue() const { return _iconText.Value; }

    ui::Button Button{this, "button"};

private:
    ui::Image _iconImage{this, "icon"};
    ui::Text _iconText{this, "value"};
};

/// One of the castaway's values, and what an encounter does to it.
class EncounterParameterBar : public ui::View {
public:
    EncounterParameterBar(CharacterParameterType type, float normalizedValue);
    void Inc(float normalizedIncrement);

    const CharacterParameterType ParameterType;

private:
    void ShowValue(float normalizedValue);

    ui::Image _icon{this, "icon"}, _fill{this, "fill"}, _decrement{this, "decrement"}, _increment{this, "increment"};
    ui::Text _name{this, "name"}, _value{this, "value"}, _change{this, "change"};
    float _share; ///< where the last change leads, also while the bar is still on its way
};

/// Shows a choice or a result. An open choice turns into the next one, or into its result, in place.
class EncounterPopupView : public PopupWithButtons {
public:
    EncounterPopupView();
    std::string Template() const override { return "EncounterPopupView"; }

    void SetChoices(const EncounterWithChoicePopup& choicePopup);
    void SetResult(EncounterResultPopup& resultPopup);

    void Show() override;
    void Hide(bool) override { PopupWithButtons::Hide(false); }

protected:
    void SetupStory(const EncounterPopup& settings);
    void AddAnswers(const std::vector<ButtonWithIconSettings>& answers);
    void AddResult(EncounterResultPopup& result);
    void AddRows(const std::vector<EncounterBonusInfo>& rows);
    void AddOk(std::function<void()> action);

    std::optional<HapticPattern> _hapticTypes;

private:
    void Change(const ParameterShares& changes);

    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    ui::Image _picture{this, "picture"};
    ui::List _parameterBars{this, "bars"}, _results{this, "results"}, _buttons{this, "buttons"};
    ui::List _resultButton{this, "resultButton"};
    PopupSoundType _soundType = PopupSoundType::Open;
};

} // namespace Adventure
