/*
 * Shows an encounter popup and carries one open view from question to result. The view classes at
 * the end fill it from a record, and a click on an answer passes the view to that answer's action,
 * which can call SetChoices or SetResult to change it in place. The parameter bars stay through
 * these changes and remember the share they have reached, so each further change starts from
 * there.
 */
#include "game/adventure/ui/popups/EncounterPopupView.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/TextUtils.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/screens/ScreenUtils.h"

namespace Adventure {

namespace {
constexpr double BarChangeSeconds = 0.5, RowSeconds = 0.15;
constexpr float ChangeLabelDrop = 100;

std::string WholeText(float value) { return std::to_string(ScreenUtils::Whole(value)); }
} // namespace

TextWithTitleContainer::TextWithTitleContainer(const EncounterBonusInfo& row) {
    // A row may lack either text, and the empty one is hidden.
    _title = row.Title;
    _title.Active = !row.Title.empty();
    _text = row.Content;
    _text.Active = !row.Content.empty();
    _icon.Picture = row.Icon;
}

ButtonWithIconView::ButtonWithIconView(const ButtonWithIconSettings& settings, std::function<void()> onClick) {
    Button.Text = settings.Title;
    Button.OnClick = std::move(onClick);
    _iconImage.Picture = settings.Icon;
    _iconImage.Active = !settings.Icon.empty();
    _iconText = settings.IconValue;
    _iconText.Active = !settings.IconValue.empty();
    SetVisualState(settings.State);
}

EncounterParameterBar::EncounterParameterBar(CharacterParameterType type, float normalizedValue)
    : ParameterType(type), _share(normalizedValue) {
    _icon.Picture = AdventureCommonSettings::Get().IconOf(type);
    _name = ParameterName(type);
    _change.Active = false;
    // All three fills start level, so neither a gain nor a loss can be seen yet.
    _fill.Fill = _decrement.Fill = _increment.Fill = normalizedValue;
    _fill.Color = type == CharacterParameterType::Endurance ? "sky" : ScreenUtils::SetBarColor(normalizedValue);
    ShowValue(normalizedValue);
}

void EncounterParameterBar::ShowValue(float normalizedValue) {
    // Without a castaway there is no maximum to count by, so the share is shown in percent: 0.35
    // gives 35.
    if (!Island().CastawayEntity()) {
        _value = WholeText(100 * normalizedValue);
        return;
    }
    const Parameter& value = Island().ValueOf(ParameterType);
    // Endurance shows the current value and the maximum from the model and ignores the share
    // passed in. The others show their part of the maximum: 0.35 of 200 gives 70.
    _value = ParameterType == CharacterParameterType::Endurance
                 ? ScreenUtils::OutOf(MathUtils::ToInt(value.Value()), MathUtils::ToInt(value.Max))
                 : WholeText(normalizedValue * value.Max);
}

void EncounterParameterBar::Inc(float normalizedIncrement) {
    const float percent = MathUtils::ToInt(100 * normalizedIncrement);
    // The target is kept within the bar but the label is not: 0.25 on top of 0.9 stops at 1 and
    // still reads 25. The new share is stored at once, so another change starts from the target
    // even while this one is moving.
    const float from = _share, target = std::clamp(from + normalizedIncrement, 0.f, 1.f);
    _share = target;
    _fill.Fill = _decrement.Fill = _increment.Fill = from;
    ShowValue(target);
    if (percent != 0) {
        // A gain moves _increment up while _fill waits at the old share. A loss moves _fill down
        // while _decrement stays behind. The gap between them shows the size of the change. The
        // motion refers to a member, so it must not outlive the bar.
        ui::Image& moving = percent > 0 ? _increment : _fill;
        Keep(engine::Motion().Add(BarChangeSeconds, engine::Ease::OutQuad, [&moving, from, target](float t) {
            moving.Fill = from + (target - from) * t;
        })).Start();
    }
    // Endurance keeps its fixed colour and gets no label for the change.
    if (ParameterType == CharacterParameterType::Endurance) return;

    _fill.Color = ScreenUtils::SetBarColor(target);
    _change = TextUtils::SignColoredForm(percent);
    _change.Active = percent != 0;
    // A change as small as 0.004 comes to 0 percent, and then no label appears and nothing moves.
    if (percent == 0) return;
    _change.Alpha = 0;
    _change.FadeTo(1, BarChangeSeconds);
    _change.Offset = ui::Vec{0, -ChangeLabelDrop};
    _change.MoveTo({}, BarChangeSeconds);
}

EncounterPopupView::EncounterPopupView() { _results.Active = _buttons.Active = _resultButton.Active = false; }

void EncounterPopupView::SetupStory(const EncounterPopup& settings) {
    Setup(settings);
    IgnoreCloseByDarkBack = true;
    _specificationInfo = "Header: " + settings.HeaderText;
    _headerText = settings.HideUI ? "" : settings.HeaderText;
    _contentText = settings.ContentText;
    _picture.Picture = settings.Picture;
    _parameterBars.Active = !settings.HideUI;
    // The bars have to be added before Change, which only looks through those that exist. With
    // HideUI there are none, and later changes have no effect.
    if (!settings.HideUI) {
        for (const auto& [type, share] : settings.ParameterStates)
            _parameterBars.Add<EncounterParameterBar>(type, share);
        Change(settings.ParameterChanges);
    }
    EventSystem::Send(Messages::DarkBack_ButtonState(false));
}

void EncounterPopupView::Change(const ParameterShares& changes) {
    // A change of a parameter that has no bar is passed over.
    for (const auto& change : changes)
        _parameterBars.Each<EncounterParameterBar>([&](EncounterParameterBar& bar) {
            if (bar.ParameterType == change.first) bar.Inc(change.second);
        });
}

void EncounterPopupView::SetChoices(const EncounterWithChoicePopup& choicePopup) {
    // The heading and the bars are left alone, so a second question such as the boar's stays under
    // the title of the first.
    _results.Active = _resultButton.Active = false;
    _picture.Picture = choicePopup.Picture;
    _contentText = choicePopup.ContentText;
    Change(choicePopup.ParameterChanges);
    AddAnswers(choicePopup.ActionsSettings);
}

// Can run inside a click on one of the very answers it replaces.
void EncounterPopupView::AddAnswers(const std::vector<ButtonWithIconSettings>& answers) {
    for (ui::Element* old : _buttons.Children()) old->Active = false; // they stay until the frame ends
    _buttons.Clear();
    _buttons.Active = true;
    // Each button keeps its own copy of the answer, because the list can be a local of the caller,
    // as in Trip::AskAboutTheBoar.
    for (const ButtonWithIconSettings& answer : answers)
        _buttons.Add<ButtonWithIconView>(answer, [this, answer] {
            if (answer.ActionWithIndex) answer.ActionWithIndex(answer.Index, *this);
        });
}

void EncounterPopupView::SetResult(EncounterResultPopup& resultPopup) {
    // The picture and the heading stay those of the question.
    _contentText = resultPopup.ContentText;
    Change(resultPopup.ParameterChanges);
    AddResult(resultPopup);
}

void EncounterPopupView::AddResult(EncounterResultPopup& result) {
    // An event without effects still gets two rows, a heading and a line of text. They are written
    // into the popup itself, which is why it is not const.
    if (result.Results.empty())
        result.Results = {{.Title = IslandText("tripforsupplies_result")},
                          {.Content = IslandText("tripforsupplies_default_result")}};
    _buttons.Active = false;
    AddRows(result.Results);
    AddOk(result.OnCloseAction);
    // Only stored here. Show plays them, so they have to be set before it is called.
    _soundType = PopupSoundType::Result;
    _hapticTypes = result.HapticTypes;
}

void EncounterPopupView::AddRows(const std::vector<EncounterBonusInfo>& rows) {
    _results.Active = !rows.empty();
    engine::Motion oneByOne;
    for (const EncounterBonusInfo& row : rows) {
        auto& view = _results.Add<TextWithTitleContainer>(row);
        // The rows start invisible and fade in through parts of a single motion, added in the
        // order of the list.
        view.Alpha = 0;
        oneByOne.Add(RowSeconds, engine::Ease::OutQuad, [&view](float t) { view.Alpha = t; });
    }
    Keep(std::move(oneByOne)).Start();
}

void EncounterPopupView::AddOk(std::function<void()> action) {
    _resultButton.Active = true;
    InstantiateActionButton({.Title = CommonText("ok"), .Action = std::move(action), .IsGold = true}, _resultButton);
}

void EncounterPopupView::Show() {
    Active = true;
    // A question sets no haptics in this file, so the check is needed. The animation takes the
    // answers if they are active, else the rows.
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
    DoResultPopupAnimation({&_contentText, _buttons.Active ? &_buttons : &_results}, *this, _soundType);
}

namespace {

class EncounterChoiceView : public EncounterPopupView {
public:
    using Record = EncounterWithChoicePopup;
    void SetupRecord(const std::shared_ptr<void>& record) override {
        // The record comes without its type, so it has to be the Record named by this class.
        const auto& choice = *static_cast<const Record*>(record.get());
        SetupStory(choice);
        AddAnswers(choice.ActionsSettings);
    }
};
REGISTER_POPUP_VIEW(EncounterChoiceView);

class EncounterResultView : public EncounterPopupView {
public:
    using Record = EncounterResultPopup;
    void SetupRecord(const std::shared_ptr<void>& record) override {
        // Not const, as AddResult may put the default rows into the record.
        auto& result = *static_cast<Record*>(record.get());
        SetupStory(result);
        AddResult(result);
    }
};
REGISTER_POPUP_VIEW(EncounterResultView);

/// Comes and goes like any other popup.
class NightEncounterPopupView : public EncounterPopupView {
public:
    using Record = NightEncounterPopup;
    void SetupRecord(const std::shared_ptr<void>& record) override {
        const auto& night = *static_cast<const Record*>(record.get());
        SetupStory(night);
        // Goes to AddRows directly, so an empty list stays empty. OK closes the popup by a message
        // and does not use OnCloseAction.
        AddRows(night.Results);
        AddOk([] { EventSystem::Send<Messages::Popup_Close>(); });
    }
    // Skips the haptics and the result animation of EncounterPopupView.
    void Show() override { PopupViewBase::Show(); }
    void Hide(bool withAnimation) override { PopupViewBase::Hide(withAnimation); }
};
REGISTER_POPUP_VIEW(NightEncounterPopupView);

} // namespace
} // namespace Adventure
