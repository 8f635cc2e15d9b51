/*
 * Once a year draws at most one situation for a prisoner and passes it on. When a
 * NextWorldDateIteration is present, Run rolls the yearly chance, collects the kinds whose
 * AccessForPeriod agrees, picks one, posts it as a PrisonSituationRequest and records it in the
 * Tracker. The limits rest on those records: the checks of later years read them back.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

REGISTER_SETTINGS(PrisonEventsSettings);
REGISTER_TYPE(PrisonEventPackageSettings);
REGISTER_TYPE(PrisonEventPoliceErrorSettings);
REGISTER_TYPE(PrisonEventEscapeHelpSettings);
REGISTER_TYPE(PrisonEventSexSettings);
REGISTER_TYPE(PrisonEventGrabAssSettings);
REGISTER_TYPE(PrisonEventInsultSettings);
REGISTER_TYPE(PrisonEventDrugsSettings);
REGISTER_TYPE(PrisonEventCopsCooperateSettings);
REGISTER_TYPE(PrisonEventHitmanSettings);
REGISTER_TRACK(PrisonSituation);
REGISTER_ONE_FRAME(PrisonSituationRequest);

// A record of any age is younger than INT_MAX years, so a single one blocks for good.
bool PrisonEventSettings::NeverCame(const Tracker& tracker) const { return NoneWithin(INT_MAX, tracker); }

bool PrisonEventSettings::NoneWithin(int years, const Tracker& tracker) const {
    // Compares with the type set in the data, not with the C++ type, so one loop serves each kind
    // that calls it.
    for (const auto& track : tracker.GetTracks<PrisonSituation>())
        if (track.Data.SituationType == prisonSituationType &&
            (WorldDateModule::CurrentDate() - track.WorldDate()).TotalYears() < years)
            return false;
    return true;
}

bool PrisonEventPackageSettings::AccessForPeriod(const Tracker& tracker, const Person&) const {
    int count = 0;
    for (const auto& track : tracker.GetTracks<PrisonSituation>(WorldDateModule::CurrentDate()))
        if (track.Data.SituationType == prisonSituationType) count += track.Data.Count;
    return count <= PerYear;
}

bool PrisonEventSexSettings::AccessForPeriod(const Tracker&, const Person& character) const {
    return Adults(character) && character.AgeInYears() >= MinimumYears;
}

bool PrisonEventGrabAssSettings::AccessForPeriod(const Tracker&, const Person& character) const {
    return Adults(character);
}

bool PrisonEventDrugsSettings::AccessForPeriod(const Tracker& tracker, const Person& character) const {
    return Adults(character) && NoneWithin(LimitationYear, tracker);
}

bool PrisonEventHitmanSettings::AccessForPeriod(const Tracker& tracker, const Person& character) const {
    return Adults(character) && NeverCame(tracker);
}

// Duplicates are kept on purpose, as repetition is the weight: with Insult, Insult and Drugs all
// open, an even draw gives Insult in two cases of three. The list is empty when no kind may come.
std::vector<PrisonSituationType> PrisonEventsSettings::GetPrisonEventList(const Tracker& tracker,
                                                                          const Person& character) const {
    std::vector<PrisonSituationType> eligible;
    for (const auto& settings : _prisonEventSettings)
        if (settings && settings->AccessForPeriod(tracker, character))
            eligible.push_back(settings->prisonSituationType);
    return eligible;
}

namespace {

/// Draws what a year in prison brings. A year of arriving, moving or leaving brings nothing else.
class PrisonEventsSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<OccupationChanged, ChangeOccupationRequest>> _settled{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        // Without this check the yearly chance would be rolled on every run.
        if (_years.Empty()) return;
        const auto& settings = SettingsProvider::Get<PrisonEventsSettings>();
        for (ecs::Entity entity : _settled) {
            const Character& me = *entity.At<CharacterComponent>().Character;
            // Only prisoners are rolled for. With _eventChances at 30, a roll of 45 ends the year
            // quietly and one of 12 goes on.
            if (!me.IsPrisoner() || Chance().Real(0, 100) > settings._eventChances) continue;
            auto eligible = settings.GetPrisonEventList(*_tracker, me);
            // Age and earlier records can bar each listed kind, and the draw below needs something
            // to choose from.
            if (eligible.empty()) continue;
            PrisonSituationType drawn = Extensions::GetRandomElement(eligible);
            Home().Post(PrisonSituationRequest{drawn});
            // Recorded here and not at the answer, so a situation that finds no companion still
            // counts towards its limits.
            _tracker->Track(PrisonSituation{drawn, 1});
        }
    }
};
REGISTER_SYSTEM(PrisonEventsSystem);

} // namespace
