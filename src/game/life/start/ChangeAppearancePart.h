#pragma once

#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/kit/Sliders.h"
#include "game/ui/kit/ToggleButtons.h"

class Person;
struct EditorTab;

/// One variant of a part, as an editor offers it.
struct AppearanceElement {
    int Index = 0;
    ::AppearancePartType AppearancePartType = ::AppearancePartType::Face;
};

/// Chooses between groups of colours: natural, dyed, grey.
class ColorGroupToggle {
public:
    using ColorGroup = appearance::ColorGroup;

    ColorGroupToggle(ToggleButtons& toggleButtons, std::vector<ColorGroup> colorGroups);

    void SetActive(bool value) { _toggleButtons.Active = value; }
    void SetInteractable(bool value) { _toggleButtons.SetInteractable(value); }
    const ColorGroup& CurrentColorGroup() const { return _colorGroups.at(static_cast<std::size_t>(_currentIndex)); }
    void SetSelected(int index) { _toggleButtons.SetSelected(index); }
    /// Selects the first group with this colour and gives its place there; -1 and no change when no group has it.
    int SetSelected(const appearance::Color& color);

    std::function<void(const ColorGroup&)> ValueChanged;

private:
    ToggleButtons& _toggleButtons;
    std::vector<ColorGroup> _colorGroups;
    int _currentIndex = 0;
};

/// Names the groups of colours that hair or a beard may have on `buttons`, and gives them.
std::vector<appearance::ColorGroup> SetupHairColors(ToggleButtons& buttons, ColorGroupType group, Race race);
/// Puts the race and these parts on `buttons`, and gives the parts.
std::vector<AppearancePartType> SetupTabs(ToggleButtons& buttons, const std::vector<EditorTab>& tabs);

/// Steps through the variants of one part of a drawn face and through its colours. Every choice is written into the
/// person's look at once; so is what it starts with, for a look that lacks the part.
class ChangeAppearancePart {
public:
    using Color = appearance::Color;
    using Colors = std::vector<Color>;

    /// The two controls may serve other pickers while this one is not active.
    ChangeAppearancePart(SelectPanel& selectPanel, SplitSlider& slider) : _selectPanel(selectPanel), _slider(slider) {}

    void Activate();
    void Deactivate();

    /// Over given items, which hold an `AppearanceElement` each.
    void Setup(std::shared_ptr<Person> person, ColorGroupType colorGroupType, Colors colors, SelectPanel::Items items,
               int index);
    /// Over all variants of a part, with colours in groups.
    void Setup(std::shared_ptr<Person> person, AppearancePartType type, const std::string& itemName,
               ColorGroupType colorGroupType, ColorGroupToggle& colorGroupToggle);
    /// Over all variants of a part, with one list of colours.
    void Setup(std::shared_ptr<Person> person, AppearancePartType type, const std::string& itemName,
               ColorGroupType colorGroupType, Colors colors);

    /// A variant under its name and number.
    static std::shared_ptr<SelectItem<>> ItemOf(const appearance::AppearanceGroup& group, AppearanceElement element,
                                                const std::string& itemName);

    bool SliderInteractable() const { return _slider.Interactable(); }

    std::function<void(int index)> ItemChanged;
    std::function<void(int index, const Color&)> ColorChanged;
    std::function<void(const appearance::ColorGroup&)> ColorGroupChanged;

private:
    AppearanceSet* CurrentSet() const;
    const appearance::AppearanceGroup* GroupOf(AppearancePartType type) const;
    const Colors& OfferedColors() const {
        return _colorGroupToggle ? _colorGroupToggle->CurrentColorGroup().Colors : _colors;
    }
    void SetupItems(AppearancePartType type, const std::string& itemName);
    void SetupColors(Colors colors);
    void SetupColors(ColorGroupToggle& colorGroupToggle);
    void SetupSlider(int index);
    void WriteSelection();
    void UpdateSliderInteraction();
    bool TryUpdatePersonAppearancePart(AppearancePartType type, int index);
    bool TryUpdatePersonAppearanceColor(int sliderIndex);

    void OnAppearanceItemChanged();
    void OnColorGroupChanged(const appearance::ColorGroup& group);
    void OnColorSliderValueChanged(int index);

    SelectPanel& _selectPanel;
    SplitSlider& _slider;
    std::shared_ptr<Person> _person;
    ColorGroupToggle* _colorGroupToggle = nullptr;
    Colors _colors;
    ColorGroupType _currentColorGroupType = ColorGroupType::Default;
    bool _isActive = false;
};
