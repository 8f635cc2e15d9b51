#pragma once

#include "game/life/editor/AppearancePage.h"
#include "game/life/start/ChangeAppearancePart.h"
#include "game/life/start/PersonEditorAppearancePartToggle.h"

/// The page on which the drawn face of somebody I know is changed, with all they may wear.
class NpcEditorScreenChangeAppearance_VT1 : public AppearancePage {
public:
    explicit NpcEditorScreenChangeAppearance_VT1(AppearanceControls& controls);
    void Activate(std::shared_ptr<Person> person) override;
    void Deactivate() override;

private:
    void OnAppearancePartTypeChanged(AppearancePartType type);

    AppearanceControls& _controls;
    PersonEditorAppearancePartToggle_VT1 _partToggle;
    ChangeAppearancePart _changeAppearancePartLogic{_controls.Variants, _controls.Slider};
    std::optional<ColorGroupToggle> _colorGroupToggle;
    std::shared_ptr<Person> _person;
};
