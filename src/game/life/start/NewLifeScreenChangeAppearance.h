#pragma once

#include "game/life/start/ChangeAppearancePart.h"
#include "game/life/start/ChangeRace.h"
#include "game/life/start/PersonEditorAppearancePartToggle.h"

/// The page of a new life on which the drawn looks are chosen: race, skin, and every part of the face. It changes the
/// preview person itself.
class NewLifeScreenChangeAppearance_VT1 {
public:
    explicit NewLifeScreenChangeAppearance_VT1(ui::Element& page);

    void Activate(std::shared_ptr<Person> characterPreview);
    void Deactivate();

private:
    void OnRacePartSelected();
    void OnAppearancePartSelected(AppearancePartType type);
    void OnAppearancePartColorChanged(const appearance::Color& color);

    ui::List _tabs, _variants, _colors;
    SelectPanel& _selectPanel;
    SplitSlider& _slider;
    ToggleButtons& _toggleButtons;
    PersonEditorAppearancePartToggle_VT1 _partToggle;
    ChangeRace _changeRaceLogic{_selectPanel, _slider};
    ChangeAppearancePart _changeAppearancePartLogic{_selectPanel, _slider};
    std::shared_ptr<Person> _person;
    AppearancePartType _currentAppearancePartType = AppearancePartType::Face;
};
