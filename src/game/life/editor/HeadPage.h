/*
 * Declares the page that edits a modelled head within controls owned by someone else. An Offer
 * fixed at construction decides what is shown, and Activate and Deactivate bind and release one
 * person at a time.
 */
#pragma once

#include "game/life/editor/HeadPickers.h"
#include "game/life/start/PersonEditorAppearancePartToggle.h"

using PersonEditorAppearancePartToggle_VT2 = PersonEditorAppearancePartToggle<AppearanceSlot>;

/// The one page on which modelled heads are changed. What it offers where is a row of data.
class HeadPage : public AppearancePage {
public:
    struct Offer {
        std::function<std::set<AppearanceSlot>(const Person&)> Slots;
        HeadColorRules Colors{};
        bool Race = false;
        /// None: the editors' own words.
        std::function<std::string(AppearanceSlot)> ItemName{};
    };
    static Offer NewLifeScreenChangeAppearance_VT2();
    static Offer NpcEditorScreenChangeAppearance_VT2();
    static Offer HairStyleChange_VT2();
    static Offer BeardChange_VT2();
    static Offer AccessoryChange_VT2(std::function<std::string(AppearanceSlot)> itemName);

    HeadPage(AppearanceControls& controls, Offer offer);
    void Activate(std::shared_ptr<Person> person) override;
    void Deactivate() override;

private:
    std::string NameOf(AppearanceSlot slot) const;

    // Must outlive the page. It is declared before the two logic members because their
    // initialisers use it.
    AppearanceControls& _controls;
    // Slots is called anew on each Activate, so the tabs follow the person's gender and age.
    const Offer _offer;
    PersonEditorAppearancePartToggle_VT2 _partToggle;
    ChangeRace_VT2 _changeRaceLogic{_controls};
    ChangeAppearancePart_VT2 _changeAppearancePartLogic{_controls};
};
