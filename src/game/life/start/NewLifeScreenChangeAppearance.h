#pragma once

#include "game/life/editor/AppearancePage.h"
#include "game/life/start/ChangeAppearancePart.h"
#include "game/life/start/ChangeRace.h"
#include "game/life/start/PersonEditorAppearancePartToggle.h"

/// The page of a new life on which the drawn looks are chosen: race, skin, and every part of the face. It changes the
/// preview person itself.
class NewLifeScreenChangeAppearance_VT1 : public AppearancePage {
public:
    explicit NewLifeScreenChangeAppearance_VT1(AppearanceControls& controls);

    void Activate(std::shared_ptr<Person> characterPreview) override;
    void Deactivate() override;

private:
    void OnRacePartSelected();
    void OnAppearancePartSelected(AppearancePartType type);
    void OnAppearancePartColorChanged(const appearance::Color& color);

    PersonEditorAppearancePartToggle_VT1 _partToggle;
    ChangeRace _changeRaceLogic;
    ChangeAppearancePart _changeAppearancePartLogic;
    std::shared_ptr<Person> _person;
    AppearancePartType _currentAppearancePartType = AppearancePartType::Face;
};
