#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/navigation/NavigationBlock.h"

class Character;

/// Pictures that change with the age.
struct MainScreenNavButtonSettings : Settings::Base {
    FIELDS(MainScreenNavButtonSettings, Relationships, Occupation, OccupationVT2)
    std::vector<ui::Sprite> Relationships; ///< baby, toddler, pupil, adult
    std::vector<ui::Sprite> Occupation;    ///< baby boy, baby girl, toddler, pupil or student, adult
    std::vector<ui::Sprite> OccupationVT2; ///< baby, toddler, pupil or student, adult
};

/// One of the four doors of the main screen. It leads to the point of its type, and is hidden where there is none.
class MainScreenNavButton : public ui::Element, public EventListener {
public:
    MainScreenNavButton(ui::Element* parent, std::string name, NavigationElementType type);

    void Setup();
    void UpdateState();
    const ui::Sprite& Icon() const { return _button.Icon; }
    const std::string& Title() const { return _button.Text; }
    const std::shared_ptr<NavigationPoint>& Point() const { return _point; }
    bool Press() { return _button.Press(); }

private:
    void OnClick();
    ui::Sprite OccupationIcon(const Character& character) const;

    const NavigationElementType _buttonType;
    ui::Button _button{this, "button"};
    std::shared_ptr<NavigationPoint> _point;
};
