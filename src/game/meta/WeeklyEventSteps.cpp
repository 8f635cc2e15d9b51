/*
 * Registers the step marker and the events that weekly events count as one-frame components.
 * PostWeeklyStep puts an event and the marker on the same entity, so both are registered alike.
 * Registration goes by type: a new event struct posted that way needs a line of its own here.
 */
#include "game/meta/WeeklyEventSteps.h"

#include "engine/ecs/Catalog.h"

using namespace Components;

REGISTER_ONE_FRAME(WeeklyEventStep);
REGISTER_ONE_FRAME(UnprotectedSexEvent);
REGISTER_ONE_FRAME(EscapeMediumPrisonEvent);
REGISTER_ONE_FRAME(JackpotEvent);
REGISTER_ONE_FRAME(EscapeEvent);
REGISTER_ONE_FRAME(RiotEvent);
REGISTER_ONE_FRAME(BuyingCarEvent);
REGISTER_ONE_FRAME(BuyingHistoryHouseEvent);
REGISTER_ONE_FRAME(LotteryWinEvent);
REGISTER_ONE_FRAME(AlcoholPartyAttendedEvent);
REGISTER_ONE_FRAME(UniversityEndedEvent);
REGISTER_ONE_FRAME(SalaryIncreasedEvent);
REGISTER_ONE_FRAME(PositionRaisedEvent);
REGISTER_ONE_FRAME(VipCareerMaxPositionEvent);
REGISTER_ONE_FRAME(PrisonJoinEvent);
REGISTER_ONE_FRAME(GetMoneyEvent);
REGISTER_ONE_FRAME(WeddingEvent);
REGISTER_ONE_FRAME(ChildBornEvent);
REGISTER_ONE_FRAME(ChildEnteredUniversityEvent);
REGISTER_ONE_FRAME(SexPartnerEvent);
REGISTER_ONE_FRAME(MurderEvent);
REGISTER_ONE_FRAME(GymVisitedEvent);
REGISTER_ONE_FRAME(MeditationVisitedEvent);
REGISTER_ONE_FRAME(LibraryVisitedEvent);
