/*
 * Notes which kinds of prison have been entered, and counts escapes and riots. Apply hands the
 * prison of a PrisonJoinEvent to Enter, which sorts it by class and security level into four
 * flags. Goals needs all four flags for one goal and compares the counts with the configured
 * amounts. Flags and counts build up until ClearCounters.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonEvents.h"

using namespace Components;

struct WeeklyEventFugitive : WeeklyEventClass {
    FIELDS_OF(WeeklyEventFugitive, WeeklyEventClass, TeenPrison, MinimumPrison, MediumPrison, MaximumPrison,
              EscapesCount, RiotCount, DeathAtLarge)
    bool TeenPrison = false, MinimumPrison = false, MediumPrison = false, MaximumPrison = false;
    std::int32_t EscapesCount = 0, RiotCount = 0;
    bool DeathAtLarge = false;

    void Apply(ecs::Entity step) override {
        // The prison is dereferenced here without a check, so a join event has to carry one.
        if (const auto* joined = Take<PrisonJoinEvent>(step)) Enter(*joined->Prison);
        if (Take<EscapeEvent>(step)) ++EscapesCount;
        if (Take<RiotEvent>(step)) ++RiotCount;
        if (Take<DeathEvent>(step)) DeathAtLarge = true;
    }
    // The pointer form of dynamic_cast gives null for another class, so a prison that is neither
    // teen nor adult leaves the flags alone. Since they are set with |=, a later stay elsewhere
    // cannot clear an earlier one: Minimum first and Maximum later leaves both set.
    void Enter(const Prison& prison) {
        // The leading :: is needed because the flag of the same name hides the class inside this
        // struct.
        TeenPrison |= dynamic_cast<const ::TeenPrison*>(&prison) != nullptr;
        if (const auto* adult = dynamic_cast<const AdultPrison*>(&prison)) {
            MinimumPrison |= adult->SecurityLevel() == SecurityLevel::Minimum;
            MediumPrison |= adult->SecurityLevel() == SecurityLevel::Medium;
            MaximumPrison |= adult->SecurityLevel() == SecurityLevel::Maximum;
        }
    }
    void ClearCounters() override {
        TeenPrison = MinimumPrison = MediumPrison = MaximumPrison = DeathAtLarge = false;
        EscapesCount = RiotCount = 0;
    }
};

/// Every prison from the inside, and the last day outside.
struct FugitiveEventSettings : WeeklyEventKind<FugitiveEventSettings, WeeklyEventFugitive> {
    FIELDS_OF(FugitiveEventSettings, WeeklyEventSettings, _escapesCount, _riotCount)
    std::int32_t _escapesCount = 0, _riotCount = 0;

    // "all_prisons" does not care about the order of the stays, nor how often each was repeated.
    std::vector<Goal> Goals(WeeklyEventFugitive& so, ecs::Entity) const {
        return {{"all_prisons", so.TeenPrison && so.MinimumPrison && so.MediumPrison && so.MaximumPrison},
                {"death", so.DeathAtLarge},
                {"escape", so.EscapesCount >= _escapesCount},
                {"riot", so.RiotCount >= _riotCount}};
    }
};

REGISTER_TYPE(WeeklyEventFugitive);
REGISTER_TYPE(FugitiveEventSettings);
