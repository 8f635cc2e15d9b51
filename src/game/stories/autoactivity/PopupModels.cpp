/*
 * Turns what a step has added to its models into the records that the popups are built from. Both
 * CreatePopup methods write their own texts and buttons and then call Fill for the picture, faces,
 * fields and bars they share. Fill knows titles only as functions of a place: the question looks
 * them up by position under "start_popup/", the result through key lists kept beside its elements.
 * The ids copied into the records are the ones the TryGet methods search for later, so the model
 * has to outlive the building of its popup.
 */
#include "game/stories/autoactivity/PopupModels.h"

#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/autoactivity/AutoActivityStep.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/ui/popups/ResultPopup.h"

#include <algorithm>

namespace AutoActivity {

// Null for an unknown id. The pointer leads into the vector, so adding another choice may leave it
// dangling.
const Choice* PopupModel::TryGetChoice(const std::string& id) const {
    auto found = std::ranges::find(_choices, id, &Choice::Id);
    return found == _choices.end() ? nullptr : &*found;
}

// The template is defined here, so it can be used for a new kind of record only from this source
// file, unless it is instantiated explicitly.
template<class Record> void PopupModel::Fill(Record& popup, const Configuration& step, const AllTitles& titles) const {
    const TriggeredInteractivity::Instance& instance = step.Interactivity();
    const StartPopup& look = step.ConfigurationSO()._startPopup;
    popup.OwnerId = instance.UniqInstanceId();
    popup.IgnoreCloseByDarkBack = true;
    popup.Icon = _icon.value_or(look.Icon());
    popup.Accent = look._accent;

    // The index is tested against the NPCs really present: with one NPC, index 1 fails the test (1
    // < 1) and no face is set here.
    if (auto npcs = instance.TryGetAllNpcParticipants(); _npcIcon && npcs && _npcIcon->Index < std::ssize(*npcs))
        popup.PersonSettings = {npcs->at(static_cast<std::size_t>(_npcIcon->Index)), _npcIcon->OnDisplayed};
    // Comes after the NPC, since this assignment is what lets the character's face win.
    if (_characterIcon) popup.PersonSettings = {instance.TryGetCharacter(), _characterIcon->OnDisplayed};

    // Prices and texts go to separate lists but share one count: after a price at place 0, a text
    // takes title 1.
    for (std::size_t i = 0; const InfoField& field : _infoFields) {
        std::string title = titles.InfoField(i++), value = field.SetValue();
        if (field.IsPrice)
            popup.InfoPriceSettings.push_back({.Title = title, .Value = value, .Id = field.Id});
        else
            popup.InfoTextSettings.push_back({title, value, field.Id, field.LeftIcon, field.RightIcon});
    }
    for (std::size_t i = 0; const StatusBar& bar : _statusBars) {
        // A bar without a callback still appears, resting at 0, and still uses up its title.
        auto [previous, value] = bar.SetValue ? bar.SetValue() : StatusBar::Values();
        popup.InfoBarSettings.push_back({.Id = bar.Id,
                                         .Title = titles.StatusBar(i++),
                                         .Value = value,
                                         .PreviousValue = previous,
                                         .InvertValue = bar.InvertValue});
    }
    for (std::size_t i = 0; const TwoSidesBar& bar : _twoSidesBar) {
        auto [value, type] = bar.SetValue ? bar.SetValue() : TwoSidesBar::Values(0, TwoSidesBarType::Better);
        popup.TwoSidesBarSettings.push_back(
            {bar.Id, titles.TwoSidesBar(i), titles.Left(i), titles.Right(i), value, type});
        // Raised only at the end, because the three titles above must be read for the same place.
        ++i;
    }
}

AutoActivityPopup StartPopupModel::CreatePopup(const Configuration& step) {
    // The kind is captured by value, since the returned function outlives this parameter; the step
    // is captured by reference and must last until the popup is filled.
    auto titled = [&step](const std::string& kind) -> Titles {
        return [&step, kind](std::size_t place) { return step.TitleAt("start_popup/" + kind, place); };
    };
    AutoActivityPopup popup;
    popup.UniqInteractivityId = step.Interactivity().UniqInstanceId();
    popup.Header = step.Text("header");
    popup.Content = step.Text("start_popup/content");
    // Added last, so the three choices keep their places and titles. It also makes the size 4, so
    // building the popup again adds no second one.
    if (_choices.size() == 3) AddChoiceButton(RandomChoice());
    Titles choiceTitles = titled("choice_title");
    for (std::size_t i = 0; i < _choices.size(); ++i)
        if (const Choice& choice = _choices[i]; choice.Kind != ChoiceKind::Random)
            popup.ActionsSettings.push_back(
                {.Id = choice.Id, .Title = choiceTitles(i), .ShowAdSign = choice.IsReward()});
    Fill(popup, step,
         {titled("info_field_title"), titled("status_bar_title"), titled("two_sides_bar_title"),
          titled("two_sides_bar_right"), titled("two_sides_bar_left")});
    AddControls(popup, titled("dropdown_title"));
    return popup;
}

void StartPopupModel::AddControls(AutoActivityPopup& popup, const Titles& dropdownTitles) const {
    for (std::size_t i = 0; i < _dropdowns.size(); ++i) {
        // Refresh also stores the entries inside the dropdown, and a later ValueChanged picks from
        // that stored list by index.
        auto [entries, first] = _dropdowns[i]->Refresh();
        // A dropdown left out keeps its place: when the first is empty, the second still takes the
        // second title.
        if (entries.empty()) continue;
        auto dropdown = std::make_shared<DropdownSettings<int>>(_dropdowns[i]->Id);
        dropdown->Title = dropdownTitles(i);
        dropdown->DefaultIndex = first;
        // The value behind an entry is its place, 0 for the first, which is the index that
        // ValueChanged expects.
        for (int place = 0; const std::string& entry : entries) dropdown->Add(entry, place++);
        popup.DropdownSettings.push_back(std::move(dropdown));
    }
    for (const Slider& slider : _sliders) {
        if (!slider.SetValue) continue;
        Slider::Scale scale = slider.SetValue();
        popup.SliderSettings.push_back({slider.ConfigurationId, scale.Min, scale.Max, scale.Step, slider.Id});
    }
}

std::vector<const Choice*> StartPopupModel::GetAvailableChoices() const {
    std::vector<const Choice*> available;
    for (const Choice& choice : _choices)
        if (choice.IsAvailableForRandom()) available.push_back(&choice);
    return available;
}

Dropdown<>* StartPopupModel::TryGetDropdown(const std::string& id) const {
    auto found = std::ranges::find(_dropdowns, id, &Element::Id);
    return found == _dropdowns.end() ? nullptr : found->get();
}

Slider* StartPopupModel::TryGetSlider(const std::string& id) {
    auto found = std::ranges::find(_sliders, id, &Slider::Id);
    return found == _sliders.end() ? nullptr : &*found;
}

void ResultPopupModel::AddInfoField(std::string titleKey, InfoField field) {
    // Key and field are added together, so that both lists have the same index for one element
    // when Fill asks for its title.
    _infoFieldTitleKeys.push_back(std::move(titleKey));
    _infoFields.push_back(std::move(field));
}

void ResultPopupModel::AddStatusBar(std::string titleKey, StatusBar bar) {
    _statusTitleKeys.push_back(std::move(titleKey));
    _statusBars.push_back(std::move(bar));
}

// The right key comes before the left one, and swapped strings would still compile.
void ResultPopupModel::AddTwoSidesBar(std::string titleKey, std::string rightKey, std::string leftKey,
                                      TwoSidesBar bar) {
    _statusTwoTitleKeys.push_back({std::move(titleKey), std::move(rightKey), std::move(leftKey)});
    _twoSidesBar.push_back(std::move(bar));
}

ResultPopup ResultPopupModel::CreatePopup(const Configuration& step) {
    ResultPopup popup;
    popup.HeaderText = step.Text("header");
    if (!_contentKey.empty()) popup.ContentText = step.Text(_contentKey);
    // This changes the model: each call adds one more choice, so a second call would give the
    // popup one more button.
    AddChoiceButton(DefaultChoice());
    for (const Choice& choice : _choices)
        popup.AddButton(
            {.Id = choice.Id, .Title = LocalizationProvider::GetRandom("ok"), .ShowAdSign = choice.IsReward()});
    // These functions refer to locals and members by reference, which is enough because Fill calls
    // them before it returns and keeps only the texts.
    Fill(popup, step,
         {[&](std::size_t i) { return step.Text(_infoFieldTitleKeys[i]); },
          [&](std::size_t i) { return step.Text(_statusTitleKeys[i]); },
          [&](std::size_t i) { return step.Text(_statusTwoTitleKeys[i].TitleKey); },
          [&](std::size_t i) { return step.Text(_statusTwoTitleKeys[i].RightTextKey); },
          [&](std::size_t i) { return step.Text(_statusTwoTitleKeys[i].LeftTextKey); }});
    return popup;
}

} // namespace AutoActivity
