/*
 * Registers samples of crime and what follows from it: the menus, an arrest with its popups, and a
 * lawsuit. SampleCulprit brings a character to thirty; Open then walks through the menus, while
 * Arrest commits a crime, has it found out and answers the popups one after another. The answers
 * are places of buttons, so these samples depend on the order in which a popup lists them.
 */
#include "game/core/Chance.h"
#include "game/crime/CivilProcedure.h"
#include "game/crime/Detention.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

/// Thirty years old, and about to do wrong.
struct SampleCulprit {
    using Nav = NavigationElementType;
    // Places of the buttons on the first popup after an arrest. Later popups have their own
    // buttons, and samples give plain numbers for those.
    static constexpr std::size_t Bribe = 0, Help = 1;
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();

    explicit SampleCulprit(SampleLife& life) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(30);
    }
    void Open(const std::vector<Nav>& way) {
        for (Nav entry : way) {
            Model.SendPointClickOfType(entry);
            Life.Pass(1.5);
        }
    }
    /// Each answer with the first entry of every dropdown, and luck.
    void Arrest(CrimeType type, const std::vector<std::size_t>& answers = {}) {
        // Commit gives the crime that Caught needs, so it runs first, inside the call.
        Crimes::Caught(*Model.World(), *Model.GetCharacter(), *Crimes::Commit(*Model.GetCharacter(), type));
        Life.Pass(2);
        for (std::size_t place : answers) {
            // There has to be a popup for every answer given, since it is used without a check.
            PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
            std::vector<ActionButtonView*> buttons;
            // Gathered in the order in which the popup goes through its parts; that order is what
            // an answer counts by.
            popup->Each<ActionButtonView>([&](ActionButtonView& button) { buttons.push_back(&button); });
            popup->Each<DropdownWithTitle>([](DropdownWithTitle& list) { list.Dropdown.Choose(0); });
            // Scripted anew before every press, so the rolls which an answer causes come out as
            // zeros and the sample ends the same way each time.
            Chance().Script({0, 0, 0});
            // A place beyond the last button throws instead of pressing a wrong one.
            buttons.at(place)->Button.Press();
            Life.Pass(2);
        }
    }
};

} // namespace

LIFE_SAMPLE(CrimeMenu) {
    SampleCulprit(life).Open({NavigationElementType::ActivitiesScreen, NavigationElementType::Crime});
}
LIFE_SAMPLE(CrimeBurglary) {
    using enum NavigationElementType;
    SampleCulprit(life).Open({ActivitiesScreen, Crime, Burglary});
}
LIFE_SAMPLE(CrimeMailTheft) {
    using enum NavigationElementType;
    SampleCulprit(life).Open({ActivitiesScreen, Crime, MailTheft});
}
LIFE_SAMPLE(CrimeArrest) { SampleCulprit(life).Arrest(CrimeType::Burglary); }
LIFE_SAMPLE(CrimeBribe) { SampleCulprit(life).Arrest(CrimeType::Burglary, {SampleCulprit::Bribe}); }
LIFE_SAMPLE(CrimeCharges) { SampleCulprit(life).Arrest(CrimeType::Burglary, {SampleCulprit::Help}); }
LIFE_SAMPLE(CrimePlea) { SampleCulprit(life).Arrest(CrimeType::Arson, {SampleCulprit::Help, 0}); }
// Goes through three popups: button 1 for help, then button 0, then button 1. CrimePlea stops one
// answer earlier, at the popup where this one presses its last button.
LIFE_SAMPLE(CrimeGuilty) { SampleCulprit(life).Arrest(CrimeType::Arson, {SampleCulprit::Help, 0, 1}); }
// The same answers as in CrimePlea; what differs is the crime.
LIFE_SAMPLE(CrimeFree) { SampleCulprit(life).Arrest(CrimeType::Shoplifting, {SampleCulprit::Help, 0}); }
LIFE_SAMPLE(CrimeLawsuit) {
    SampleCulprit wronged(life);
    // The character is the one who sues. The request goes in before the way is opened, so that it
    // is known when the lawsuit page comes up.
    wronged.Model.Send(
        CivilProcedureRequest{{.PlaintiffId = wronged.Model.GetCharacter()->Id}, WorldDateModule::CurrentDate()});
    wronged.Open({NavigationElementType::ActivitiesScreen, NavigationElementType::Lawsuit});
}
