/*
 * Collects the ids that weddings, births and university entries carry, and measures a family by
 * them. Apply appends to three lists, one for each kind of event, and keeps duplicates; Goals then
 * compares either the length of a list or its number of distinct ids with the configured amounts.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/meta/weekly_events/kinds/PersonIds.h"
#include "game/social/romance/SexEvents.h"

using namespace Components;

struct WeeklyEventFruitful : WeeklyEventClass {
    FIELDS_OF(WeeklyEventFruitful, WeeklyEventClass, HusbandId, KidSecondParentId, UniversityKidsId)
    PersonIds HusbandId, KidSecondParentId, UniversityKidsId;

    // The checks are independent of each other, so a step that carries several of these events
    // feeds several lists.
    void Apply(ecs::Entity step) override {
        if (const auto* wedding = Take<WeddingEvent>(step)) HusbandId.push_back(wedding->Id);
        if (const auto* birth = Take<ChildBornEvent>(step)) KidSecondParentId.push_back(birth->Id);
        if (const auto* student = Take<ChildEnteredUniversityEvent>(step)) UniversityKidsId.push_back(student->Id);
    }
    void ClearCounters() override { HusbandId = KidSecondParentId = UniversityKidsId = {}; }
};

/// A large family.
struct FruitfulEventSettings : WeeklyEventKind<FruitfulEventSettings, WeeklyEventFruitful> {
    FIELDS_OF(FruitfulEventSettings, WeeklyEventSettings, _husbandCount, _kidCount, _uniqueKidCount, _universityKids)
    std::int32_t _husbandCount = 0, _kidCount = 0, _uniqueKidCount = 0, _universityKids = 0;

    // Births to parents a, a and b make three towards "kid" but two towards "unique_kid". Marrying
    // the same person again, or the same child entering university again, adds nothing to the
    // distinct counts. A configured amount of zero is reached with an empty list.
    std::vector<Goal> Goals(WeeklyEventFruitful& so, ecs::Entity me) const {
        return {{"gender", !me.Has<CharacterSexualChanging>()},
                {.Key = "husband", .Reached = std::ssize(Distinct(so.HusbandId)) >= _husbandCount, .ForAdults = true},
                {"kid", std::ssize(so.KidSecondParentId) >= _kidCount},
                {.Key = "unique_kid",
                 .Reached = std::ssize(Distinct(so.KidSecondParentId)) >= _uniqueKidCount,
                 .ForAdults = true},
                {"university_kid", std::ssize(Distinct(so.UniversityKidsId)) >= _universityKids}};
    }
};

REGISTER_TYPE(WeeklyEventFruitful);
REGISTER_TYPE(FruitfulEventSettings);
