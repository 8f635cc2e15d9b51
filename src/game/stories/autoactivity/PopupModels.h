#pragma once

#include "game/stories/autoactivity/Elements.h"

#include <memory>
#include <optional>

struct AutoActivityPopup;
struct ResultPopup;

namespace AutoActivity {

class Configuration;

/// What a step wants in one popup, in the order in which it was added.
class PopupModel {
public:
    void AddChoiceButton(Choice choice) { _choices.push_back(std::move(choice)); }
    void AddNpcIcon(NpcIcon npcIcon) { _npcIcon = std::move(npcIcon); }
    /// Wins over an NPC's.
    void AddCharacterIcon(CharacterIcon characterIcon) { _characterIcon = std::move(characterIcon); }
    /// Instead of the step's own picture.
    void ChangeIcon(ui::Sprite icon) { _icon = std::move(icon); }

    const Choice* TryGetChoice(const std::string& id) const;

protected:
    /// Gives the text for an element of some kind by its place.
    using Titles = std::function<std::string(std::size_t place)>;
    struct AllTitles {
        Titles InfoField, StatusBar, TwoSidesBar, Right, Left;
    };
    /// What the two records have in common.
    template<class Record> void Fill(Record& popup, const Configuration& step, const AllTitles& titles) const;

    std::vector<Choice> _choices;
    std::vector<InfoField> _infoFields;
    std::vector<StatusBar> _statusBars;
    std::vector<TwoSidesBar> _twoSidesBar;
    std::optional<NpcIcon> _npcIcon;
    std::optional<CharacterIcon> _characterIcon;
    std::optional<ui::Sprite> _icon;
};

/// The question. Its elements are titled by their place: the second bar takes the second text of
/// "start_popup/status_bar_title".
class StartPopupModel : public PopupModel {
public:
    void AddInfoField(InfoField field) { _infoFields.push_back(std::move(field)); }
    void AddStatusBar(StatusBar bar) { _statusBars.push_back(std::move(bar)); }
    void AddTwoSidesBar(TwoSidesBar bar) { _twoSidesBar.push_back(std::move(bar)); }
    void AddDropdown(std::shared_ptr<Dropdown<>> dropdown) { _dropdowns.push_back(std::move(dropdown)); }
    void AddSlider(Slider slider) { _sliders.push_back(std::move(slider)); }

    AutoActivityPopup CreatePopup(const Configuration& step);

    /// Those that chance may take.
    std::vector<const Choice*> GetAvailableChoices() const;
    Dropdown<>* TryGetDropdown(const std::string& id) const;
    Slider* TryGetSlider(const std::string& id);
    int GetSliderValue(std::size_t sliderIndex) const { return _sliders.at(sliderIndex).Value; }

    void DoShakeInfo(std::size_t index) const { _infoFields.at(index).DoShake(); }
    void DoShakeTwoSidesBar(std::size_t index) const { _twoSidesBar.at(index).DoShake(); }

private:
    void AddControls(AutoActivityPopup& popup, const Titles& dropdownTitles) const;

    std::vector<std::shared_ptr<Dropdown<>>> _dropdowns;
    std::vector<Slider> _sliders;
};

/// How it turned out. Its elements bring the keys of their titles; all its buttons end the step.
class ResultPopupModel : public PopupModel {
public:
    const std::string& ContentKey() const { return _contentKey; }
    void AddContent(std::string key) { _contentKey = std::move(key); }
    void AddInfoField(std::string titleKey, InfoField field);
    void AddStatusBar(std::string titleKey, StatusBar bar);
    void AddTwoSidesBar(std::string titleKey, std::string rightKey, std::string leftKey, TwoSidesBar bar);

    ResultPopup CreatePopup(const Configuration& step);

private:
    std::string _contentKey;
    std::vector<std::string> _infoFieldTitleKeys, _statusTitleKeys;
    std::vector<TwoSidesBar::TwoSidesBarKeys> _statusTwoTitleKeys;
};

} // namespace AutoActivity
