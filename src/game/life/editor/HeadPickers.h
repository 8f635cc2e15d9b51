#pragma once

#include "game/life/editor/AppearancePage.h"
#include "game/ui/appearance3d/Appearance3DState.h"

#include <set>

/// One variant of a slot, as an editor offers it.
struct Appearance3DElement {
    int Index = 0;
    ::AppearanceSlot AppearanceSlot{};
};

/// Which colours an editor offers for what grows, and what takes a colour together.
struct HeadColorRules {
    std::vector<std::set<AppearanceSlot>> SlotsWithJoinedColor{};
    bool AllowExtendedColors = false, IgnoreRaceHairColorConditions = false;
};

/// What an editor offers this person in a slot.
heads::Variants VariantsFor(const Person& person, AppearanceSlot slot);

/// Steps through the variants of one slot of a modelled head and through its colours. Every choice is written into the
/// person's look at once; so is what it starts with.
class ChangeAppearancePart_VT2 {
public:
    explicit ChangeAppearancePart_VT2(AppearanceControls& controls) : _controls(controls) {}
    /// Takes the controls over. A slot that the look lacks is reported, and nothing changes.
    void Setup(std::shared_ptr<Person> person, AppearanceSlot slot, const std::string& itemName, HeadColorRules rules);

private:
    AppearanceSlotState* StateOf(AppearanceSlot slot) const;
    void TakeSelectedVariant();
    /// Gives the place of the colour that is worn.
    int ShowColors();
    void TryUpdatePersonAppearanceColor(int point);

    AppearanceControls& _controls;
    std::shared_ptr<Person> _person;
    AppearanceSlot _slot{};
    HeadColorRules _rules;
    heads::Colors _colors;
};

/// Chooses the race of somebody with a modelled head, and the colour of the skin.
class ChangeRace_VT2 {
public:
    explicit ChangeRace_VT2(AppearanceControls& controls) : _controls(controls) {}
    /// Takes the controls over, shows the person as it is and changes nothing.
    void Setup(std::shared_ptr<Person> person, const std::string& selectPanelTitle);

private:
    heads::Colors SkinColors(const heads::MaterialSettings::Tags& tags) const;
    void OnRaceChanged();
    void UpdateSkinColor(int index);

    AppearanceControls& _controls;
    std::shared_ptr<Person> _person;
    heads::Colors _colors;
};
