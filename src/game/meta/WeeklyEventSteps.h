#pragma once

#include "engine/ecs/World.h"
#include "game/model/occupation/PositionRef.h"
#include "game/model/person/RoleComponents.h"

class Prison;

/// What the weekly events count, and `DeathEvent`. Features post them whichever event is on.
namespace Components {

/// Marks the entity that carries one of the events below.
struct WeeklyEventStep {};

struct UnprotectedSexEvent {};
struct EscapeMediumPrisonEvent {};
struct JackpotEvent {};
struct EscapeEvent {};
struct RiotEvent {};
struct BuyingCarEvent {};
struct BuyingHistoryHouseEvent {};
struct LotteryWinEvent {};
struct AlcoholPartyAttendedEvent {};
struct UniversityEndedEvent {};
struct SalaryIncreasedEvent {};
struct PositionRaisedEvent {};

struct VipCareerMaxPositionEvent {
    PositionRef PositionConfiguration;
};
struct PrisonJoinEvent {
    std::shared_ptr<::Prison> Prison;
};
struct GetMoneyEvent {
    float Money = 0;
};

struct WeddingEvent {
    std::string Id; ///< the spouse
};
struct ChildBornEvent {
    std::string Id; ///< the other parent
};
struct ChildEnteredUniversityEvent {
    std::string Id; ///< the child
};
struct SexPartnerEvent {
    std::string Id; ///< the partner
};
struct MurderEvent {
    std::string Id; ///< the victim
};

// `Year` is the character's age.
struct GymVisitedEvent {
    int Year = 0;
};
struct MeditationVisitedEvent {
    int Year = 0;
};
struct LibraryVisitedEvent {
    int Year = 0;
};

} // namespace Components

/// `PostWeeklyStep(Home(), GymVisitedEvent{age})`
template<class Event> void PostWeeklyStep(ecs::World& world, Event event) {
    world.Post(std::move(event)).Put(Components::WeeklyEventStep{});
}
