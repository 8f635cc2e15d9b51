#pragma once

#include "engine/ecs/World.h"
#include "game/crime/SentenceTerm.h"
#include "game/model/occupation/underworld/Prison.h"

#include <vector>

class Npc;

namespace Components {

/// On a prisoner: they are out, and wanted. On anybody else it is dropped.
struct PrisonEscapeRequest {};
/// On a prisoner: the court lets them go. On anybody else it is dropped.
struct PrisonAppealRequest {};

/// On who got out, until they are back or the search gives up.
struct EscapeeComponent {
    FIELDS(EscapeeComponent, EscapeDate, CrimeId, YearsLeft, LifeSentence)
    WorldDate EscapeDate;
    std::string CrimeId;
    std::int32_t YearsLeft = 0; ///< of a life term far too many to add anything to
    bool LifeSentence = false;
};

} // namespace Components

/// A place from today on in the prison that takes this person; none where none does. Without a level the term chooses
/// one. The person gets there by a `ChangeOccupationRequest`; a place that is not taken after all is to be withdrawn.
std::shared_ptr<Prison> PlaceInPrison(ecs::World& world, const Person& person, WorldDate term,
                                      const std::string& crimeId, bool lifeSentence,
                                      std::optional<SecurityLevel> level = std::nullopt);
/// One more place in the prison of `model`, from today on.
std::shared_ptr<Prison> PlaceBeside(const Prison& model, WorldDate term, bool lifeSentence);
void WithdrawPlace(const Prison& place);
/// For who no longer has this place. A transfer only gives it up; the term goes on.
void LeavePrison(Person& person, const Prison& place);

/// None for who is free.
Prison* PrisonOf(const Person& person);
/// The living inmates of the character's own block, as entities; none for who is free.
std::vector<ecs::Entity> Cellmates(ecs::World& world, const Person& character);
