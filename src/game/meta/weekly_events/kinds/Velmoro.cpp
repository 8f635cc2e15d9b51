/*
 * Counts three kinds of event and checks the character's looks, smarts and age directly. Apply
 * keeps the counters, while Goals reads the character at each call and may set the lasting _fail
 * flag. That makes Goals part of the state keeping: a shortfall is noticed when the goals are
 * asked for, not when a step is applied.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

struct WeeklyEventVelmoro : WeeklyEventClass {
    FIELDS_OF(WeeklyEventVelmoro, WeeklyEventClass, SexCounter, EscapeMediumPrison, JackpotCount, _fail)
    std::int32_t SexCounter = 0, EscapeMediumPrison = 0, JackpotCount = 0;
    bool _fail = false; ///< looks or smarts fell short once, and that is for good

    void Apply(ecs::Entity step) override {
        if (Take<UnprotectedSexEvent>(step)) ++SexCounter;
        if (Take<EscapeMediumPrisonEvent>(step)) ++EscapeMediumPrison;
        if (Take<JackpotEvent>(step)) ++JackpotCount;
    }
    void ClearCounters() override {
        SexCounter = EscapeMediumPrison = JackpotCount = 0;
        // Failed comes from the base class and is cleared together with _fail, so that a new start
        // carries over neither.
        Failed = _fail = false;
    }
};

/// The life of a legend. The only event that can be lost.
struct VelmoroEventSettings : WeeklyEventKind<VelmoroEventSettings, WeeklyEventVelmoro> {
    FIELDS_OF(VelmoroEventSettings, WeeklyEventSettings, _sexCount, _escapeCount, _jackpotCount, _ageRequirement,
              _looksValue, _smartValue, _yearsToFail)
    std::int32_t _sexCount = 0, _escapeCount = 0, _jackpotCount = 0, _ageRequirement = 0;
    std::int32_t _looksValue = 0, _smartValue = 0, _yearsToFail = 0;

    std::vector<Goal> Goals(WeeklyEventVelmoro& so, ecs::Entity entity) const {
        const Character& me = *entity.At<CharacterComponent>().Character;
        // The value is compared as a float and reaching the amount exactly is enough.
        auto has = [&me](ParameterType type, int value) {
            return me.Parameters->Get(type)->Value() >= static_cast<float>(value);
        };
        const bool dazzles = has(ParameterType::Looks, _looksValue) && has(ParameterType::Smarts, _smartValue);
        // Before the age of _yearsToFail a shortfall merely leaves "params" unreached. With an age
        // limit of 30, falling short at 29 does no harm, while falling short at 30 sets the flag.
        // Because of |=, later improvement does not take it back.
        so._fail |= !dazzles && me.AgeInYears() >= _yearsToFail;
        // "params" can be reached and failed at once, when the values recover after the flag was
        // set. The first goal also hands over its count and target as a pair, beside the plain yes
        // or no.
        return {{.Key = "sex",
                 .Reached = so.SexCounter >= _sexCount,
                 .ForAdults = true,
                 .Counter = {{so.SexCounter, _sexCount}}},
                {"escape", so.EscapeMediumPrison >= _escapeCount},
                {"jackpot", so.JackpotCount >= _jackpotCount},
                {.Key = "params", .Reached = dazzles, .Failed = so._fail},
                {"age", me.AgeInYears() >= _ageRequirement}};
    }
};

REGISTER_TYPE(WeeklyEventVelmoro);
REGISTER_TYPE(VelmoroEventSettings);
