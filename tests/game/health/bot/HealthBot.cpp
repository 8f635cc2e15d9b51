/*
 * Lets the bot play through illness, addiction and treatment, and watches what comes of it. The
 * watch compares the state after presses and at each year with rules about minors, and on death it
 * hands over what the life has shown. The two habits below steer the bot towards the places where
 * such things happen, one by seeking cures and one by taking risks. Each keeps the yearly routine
 * it was given and adds its own visits after it.
 */
#include "game/health/HealthComponents.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

/// Who falls ill and who becomes addicted, and that some of it never happens to a minor.
class HealthWatch : public bot::Watch {
    // Once set it stays set, so an addiction that was cured before death still counts in OnDeath.
    bool _addicted = false;

    static ecs::Entity Mine() { return Vitora::Model::Instance().GetFirst<CharacterComponent>(); }
    template<class Component> static Component StateOf(ecs::Entity person) {
        // Somebody without the component gets a default one, so callers can read its fields
        // without asking first. The result is a copy, and changing it leaves the entity as it was.
        return person.Has<Component>() ? person.At<Component>() : Component();
    }

    void OnStart() override {
        // Makes every configured illness known by its id, the same key under which OnYear reports
        // the ones that were reached.
        for (const DiseaseSettings& kind : DiseasesSettings::Get().Configurations) Notes().Know("disease", kind.Id);
    }

    void AfterPress() override {
        float drugs = StateOf<DrugAddictionComponent>(Mine()).AddictionProgress;
        auto alcohol = StateOf<AlcoholAddictionComponent>(Mine());
        auto sex = StateOf<SexualAddictionComponent>(Mine());
        // Drugs have no flag here and count as an addiction from a progress of 100, while the
        // other two carry their own flag.
        _addicted |= drugs >= 100 || alcohol.HasAddiction || sex.HasAddiction;
        // The three levels are summed, so the smallest amount of any one of them is enough to fail
        // for a minor.
        if (!IsAdult(Me()) && drugs + alcohol.AddictionLevel + sex.AddictionLevel > 0)
            Fail("a minor has had a dose or a night");
    }

    void OnYear() override {
        for (const auto& disease : Me().CurrentDiseases) Notes().Reach("disease", disease->SettingsId);
        // Looks at everybody in the model and not just the player's character, since other people
        // can be infected too.
        for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<PersonComponent>())
            if (const Person& person = *entity.At<PersonComponent>().Person;
                !IsAdult(person) && !Diseases::Held(person, DiseaseSettings::DiseasesType::STD).empty())
                Fail("a minor has an STD");
    }

    void OnDeath() override {
        // Asks the tracker for past events and not the current list, so an illness that was cured
        // long ago is counted as well.
        bool wasIll = !Vitora::Model::Instance().GetTracker()->EventsOf(LifeEventType::DiseaseGot).empty();
        Notes().Share("ever_ill", wasIll);
        Notes().Share("ever_addicted", _addicted);
        Notes().Share("died_a_child", !IsAdult(Me()));
        Notes().Reach("death", reflect::NameOf(StateOf<HealthComponent>(Mine()).DeathType));
    }
};
REGISTER_WATCH(HealthWatch);

/// Seldom walks away from a treatment, which is mostly the last answer.
float GoesThrough(const bot::Answer& answer) { return answer.Place < 0 ? 0.02f : answer.Place == 0 ? 1.f : 3.f; }

} // namespace

HABIT("patient", "tries every cure, operation and clinic") {
    using enum NavigationElementType;
    // The weights fall from group to group, from 0.5 for everyday help down to 0.015 for
    // operations that change a whole life, so that these do not shape most of the lives played.
    for (bot::Entry often : {Doctor, Meditation, OccupationNurse, RehabActivity, Hypnotherapy, AlcoholicClub})
        habit.Visits[often] = 0.5f;
    for (bot::Entry sometimes : {Emergency, Psychotherapist, Acupuncturist, Chiropractor, Homeopathy, Hydrotherapy,
                                 Hirudotherapy, Botox, IVF, SpermDonor, Surrogate})
        habit.Visits[sometimes] = 0.2f;
    for (bot::Entry seldom : {BrazillianButtLift, BreastAugmentation, EyelidSurgery, FaceLift, Liposuction, NoseJob,
                              TummyTuck, PenisEnlargementSurgery})
        habit.Visits[seldom] = 0.05f;
    for (bot::Entry once : {GenderReassignment, TubalLigation, Vasectomy}) habit.Visits[once] = 0.015f;
    for (bot::Entry courting : {FlirtInteraction, AskOutInteraction}) habit.Visits[courting] = 0.5f;
    // The capture copies the routine that is there before the assignment replaces it. Without
    // calling that copy the habit would lose its ordinary year.
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        plain(player);
        if (player.Me().CurrentDiseases.empty()) return;
        // With an illness the visits are made directly, in this order, and do not depend on the
        // weights above.
        for (bot::Entry help : {OccupationNurse, Doctor, Psychotherapist}) player.Visit(help);
    };
}

HABIT("reckless", "takes drugs, works long hours and trusts the healer") {
    using enum NavigationElementType;
    habit.Visits[WitchDoctor] = 0.3f;
    habit.Visits[OccupationWorkHarder] = 2;
    habit.Visits[WorkingSchedule] = 0.3f;
    habit.Visits[RehabActivity] = habit.Visits[Hypnotherapy] = 0.1f;
    habit.Likes[Medicine] = 0.1f;
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        plain(player);
        // Minors are kept out, in line with the watch, which fails when one has had a dose.
        // GoesThrough weighs the answers, so that the bot seldom leaves before taking the drugs.
        if (IsAdult(player.Me()) && player.Sometimes(0.8)) player.Visit(UseDrugs, {}, GoesThrough);
    };
}
