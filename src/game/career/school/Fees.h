#pragma once

#include "engine/ecs/World.h"
#include "game/model/occupation/EducationService.h"
#include "game/ui/popups/parts/InfoElements.h"

/// What a place in a school costs, whoever sits there.
namespace Fees {

float Total(const EducationService& place);
/// A year, and all of it.
std::vector<InfoPriceSettings> PriceLines(const EducationService& place);
/// Takes the first year from this person now, and one more with every year. False, and nothing happens, when there is
/// not enough. So many of the later years may be paid with debts.
bool Begin(ecs::World& world, ecs::Entity payer, EducationService& place, int yearsOfDebt);
/// Nobody pays for it any more. Other occupations cost nothing anyway.
void End(ecs::World& world, MainOccupation* occupation);

} // namespace Fees
