#pragma once

#include "game/model/person/PersonKinds.h"
#include "game/ui/kit/Sliders.h"
#include "game/ui/kit/ToggleButtons.h"

class AppearanceState2D;
class Person;

/// All races, numbered under one title.
void OfferRaces(SelectPanel& selectPanel, Race selected, const std::string& title);

/// Chooses the race of somebody with a drawn face, and the colour of the skin. Another race begins with its first one.
class ChangeRace {
public:
    /// The two controls may serve other pickers while this one is not active.
    ChangeRace(SelectPanel& selectPanel, SplitSlider& slider) : _selectPanel(selectPanel), _slider(slider) {}

    void Activate();
    void Deactivate();
    /// Shows the person as it is and changes nothing.
    void Setup(std::shared_ptr<Person> person, const std::string& selectPanelTitle);

private:
    std::vector<appearance::Color> SkinColors() const;
    AppearanceState2D* Look() const;
    void OnRaceChanged();
    void TryUpdateSkinColor(int index);

    SelectPanel& _selectPanel;
    SplitSlider& _slider;
    std::shared_ptr<Person> _person;
    bool _isActive = false;
};
