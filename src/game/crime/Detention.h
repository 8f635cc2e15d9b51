#pragma once

#include "engine/ecs/World.h"
#include "game/model/person/record/Crime.h"

class Person;

namespace Components {

/// Hands somebody to the police for a crime of their history. A `PopupQueueComponent` beside it names the queue that
/// the arrest goes on in, and that the court completes. Only the character is ever detained.
struct DetentionRequest {
    std::string CrimeId, PlaintiffId, DefendantId;
};
/// The officer waits for an answer.
struct DetentionProcess {
    FIELDS(DetentionProcess, CrimeId, PlaintiffId, DefendantId)
    std::string CrimeId, PlaintiffId, DefendantId;
};
/// With the `PopupQueueComponent` of the arrest.
struct DetentionToCourtRequest {
    std::string CrimeId, PlaintiffId, DefendantId;
    std::int32_t AdditionalSentenceYears = 0; ///< what the answer to the officer cost, or saved
    std::string WhyYears;                     ///< the words for it, which then stand below the charges
};

} // namespace Components

/// `Crimes::Caught(world, me, *Crimes::Commit(me, CrimeType::Arson));`
namespace Crimes {

/// Enters a crime of today into the history. Until it is resolved the police may solve it in a later year.
std::shared_ptr<Crime> Commit(Person& culprit, CrimeType type, std::shared_ptr<CrimeInfo> info = {});

struct Arrest {
    std::string PlaintiffId;
    /// False: who walks free may still be taken up for it years later.
    bool Resolves = true;
    /// An open queue of popups, which the arrest takes over.
    std::string Queue;
};
void Caught(ecs::World& world, const Person& culprit, Crime& crime, const Arrest& arrest);
inline void Caught(ecs::World& world, const Person& culprit, Crime& crime) { Caught(world, culprit, crime, {}); }

/// The character is in the hands of the law, or will be before this frame ends: from the report to the police until
/// they walk free or move into their cell. What begins with a year waits, or does not come.
bool IsTaken(ecs::World& world);

/// As it stands within a sentence: "shoplifting".
std::string NameOf(CrimeType type);

} // namespace Crimes
