/*
 * Leads a wealthy patient through the medicine menu to doctors, surgeons, fertility and rehab.
 * Open goes to a list, and PressFirst takes the first offer in whatever popup is current, so the
 * longer samples alternate the two. Conditions such as an illness, an addiction or the character's
 * gender are set before the menu is opened, because the lists are built from the state found then.
 */
#include "game/core/Chance.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/medicine/Doctor.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

/// Thirty years old and well off, in the lists of medicine.
struct SamplePatient {
    using Nav = NavigationElementType;
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();
    ecs::Entity Me;

    explicit SamplePatient(SampleLife& life) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(30);
        life.Pass(1);
        life.Answer();
        Me = Model.GetFirst<CharacterComponent>();
        Me.At<Wallet>().Money->Inc(200000);
    }
    // Both menu levels shared by the samples are put in front, so an empty path ends at the list
    // of medicine.
    void Open(std::vector<Nav> way) {
        way.insert(way.begin(), {Nav::ActivitiesScreen, Nav::Medicine});
        for (Nav entry : way) {
            Model.SendPointClickOfType(entry);
            Life.Pass(1.5);
        }
    }
    void PressFirst() {
        PopupViewManager::Instance().CurrentPopup()->FindOf<ActionButtonView>()->Button.Press();
        Life.Pass(3);
    }
    void Operate(Nav operation, float draw) {
        Open({Nav::PlasticSurgery, operation});
        PressFirst();
        // The draw is scripted between the two presses, so that nothing drawn by the first can use
        // it up and it is waiting for the second.
        Chance().Script({draw});
        PressFirst();
    }
    void ListSurrogates() {
        Model.GetCharacter()->Gender = Genders::Male;
        Model.Send(GenerateNpcForLGBTDateRequest{Me.At<CharacterComponent>().WorldId, {30, 30}, Genders::Male});
        // The request is not carried out on the spot. Time has to pass before the new person can
        // be found in the next line.
        Life.Pass(0.2);
        Npc& partner = *Model.GetFirst<LGTBNpcComponent>().At<NpcComponent>().Npc;
        // The partner is made ready before the list opens: the relationship is set and Conformity
        // is put to 0.
        partner.SetPersonalRelationship(PersonalRelationshipType::Partner);
        partner.Parameters->Get(ParameterType::Conformity)->Set(0);
        Open({Nav::Fertility, Nav::Surrogate});
    }
};
using HealthEntry = NavigationElementType;

} // namespace

LIFE_SAMPLE(HealthList) { SamplePatient(life).Open({}); }
LIFE_SAMPLE(HealthFertility) { SamplePatient(life).Open({HealthEntry::Fertility}); }
LIFE_SAMPLE(HealthDoctors) { SamplePatient(life).Open({HealthEntry::Doctor}); }
LIFE_SAMPLE(HealthDiagnosis) {
    SamplePatient patient(life);
    // Replacing the whole list gives the same two doctors on each run.
    SettingsProvider::Get<DoctorSettings>().Doctors = {{"sato", 80}, {"okafor", 95}};
    Diseases::Infect(patient.Me, "asthma");
    // The illness gets time to show itself, and its popup is answered so that it does not stand in
    // front of the menu.
    life.Pass(1);
    life.Answer();
    patient.Open({HealthEntry::Doctor});
    patient.PressFirst();
}
// Stops at the list where Operate would make its first press.
LIFE_SAMPLE(HealthSurgeons) { SamplePatient(life).Open({HealthEntry::PlasticSurgery, HealthEntry::NoseJob}); }
LIFE_SAMPLE(HealthOperationFailed) { SamplePatient(life).Operate(HealthEntry::NoseJob, 0.98f); }
LIFE_SAMPLE(HealthTransition) { SamplePatient(life).Operate(HealthEntry::GenderReassignment, 0.6f); }
LIFE_SAMPLE(HealthSurrogates) { SamplePatient(life).ListSurrogates(); }
LIFE_SAMPLE(HealthSurrogate) {
    SamplePatient patient(life);
    patient.ListSurrogates();
    // Sent directly, because Open would start again from the activities screen and leave the list.
    patient.Model.SendPointClickOfType(HealthEntry::NpcScreen);
    life.Pass(3);
}
LIFE_SAMPLE(HealthDonor) {
    SamplePatient patient(life);
    patient.Model.GetCharacter()->Gender = Genders::Female;
    patient.Open({HealthEntry::Fertility, HealthEntry::SpermDonor});
    patient.PressFirst();
}
LIFE_SAMPLE(HealthRehab) {
    SamplePatient patient(life);
    // The addiction has to exist before the rehab entries are opened.
    patient.Me.Put(DrugAddictionComponent{120});
    patient.Open({HealthEntry::RehabCategory, HealthEntry::RehabActivity});
}
