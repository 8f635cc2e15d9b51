/*
 * Follows weddings, nights, murders and births, and finds the husbands who appear in all three
 * lists of ids. Apply appends the ids as they come and counts the births; Goals does the matching
 * anew at each call, so nothing derived is stored.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/meta/weekly_events/kinds/PersonIds.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

struct WeeklyEventMantis : WeeklyEventClass {
    FIELDS_OF(WeeklyEventMantis, WeeklyEventClass, HusbandId, SexPartnerId, VictimId, KidsCount)
    PersonIds HusbandId, SexPartnerId, VictimId;
    std::int32_t KidsCount = 0;

    void Apply(ecs::Entity step) override {
        if (const auto* wedding = Take<WeddingEvent>(step)) HusbandId.push_back(wedding->Id);
        if (const auto* night = Take<SexPartnerEvent>(step)) SexPartnerId.push_back(night->Id);
        if (const auto* murder = Take<MurderEvent>(step)) VictimId.push_back(murder->Id);
        if (Take<ChildBornEvent>(step)) ++KidsCount;
    }
    void ClearCounters() override {
        HusbandId = SexPartnerId = VictimId = {};
        KidsCount = 0;
    }
};

/// The widow of the old crime novels.
struct MantisEventSettings : WeeklyEventKind<MantisEventSettings, WeeklyEventMantis> {
    FIELDS_OF(MantisEventSettings, WeeklyEventSettings, _husbandCount, _childCount)
    std::int32_t _husbandCount = 0, _childCount = 0;

    std::vector<Goal> Goals(WeeklyEventMantis& so, ecs::Entity me) const {
        // Distinct comes first so that a husband married twice is counted once, in "husband" as
        // well as in "kill".
        const auto husbands = Distinct(so.HusbandId);
        // An id has to be in both other lists, and how often it stands there makes no difference.
        // With husbands a and b, partner a, and victims a and b, the result is 1. The lists keep
        // no order between one another, so this does not tell which of the events came first.
        const auto late = std::ranges::count_if(husbands, [&so](const std::string& id) {
            return std::ranges::count(so.SexPartnerId, id) && std::ranges::count(so.VictimId, id);
        });
        // "kill" shares its amount with "husband": as many husbands must be matched as must be
        // married. The gender is read from the character at each call and is not part of the
        // stored state.
        return {{"gender", me.At<CharacterComponent>().Character->Gender == Genders::Female},
                {.Key = "husband", .Reached = std::ssize(husbands) >= _husbandCount, .ForAdults = true},
                {"kids", so.KidsCount >= _childCount},
                {.Key = "kill", .Reached = late >= _husbandCount, .ForAdults = true}};
    }
};

REGISTER_TYPE(WeeklyEventMantis);
REGISTER_TYPE(MantisEventSettings);
