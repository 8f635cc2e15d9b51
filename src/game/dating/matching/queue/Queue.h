#pragma once
#include "game/dating/model/Components.h"

namespace DatingSim {

// ---- on the player

/// Where the running search stands.
struct CandidateSearchComponent {
    int Number = 0; ///< a new filter begins a new search; answers to an older one are dropped
    bool IsFillingBuffer = false, HasEnded = false, HasFailed = false;
    /// Their profiles did not come. They get another turn when the player tries again.
    std::vector<std::string> Missed;
};
/// A next card was wanted and the queue was empty.
struct CandidateAwaitingComponent {};

// ---- for one frame

struct CandidatePreLoadComponent {
    std::int32_t Value = 0;
    bool ClearOldCandidates = false;
};
struct CandidateLoadedComponent {
    ecs::Entity Value;
};
struct CandidateNextComponent {};
struct CandidatePreviousComponent {};
/// On somebody who was loaded.
struct CandidateInitializeComponent {};

struct DatingSim_NextCandidateEvent {};
struct DatingSim_CandidatePreviousEvent {};
/// The search has failed and the player wants it once more.
struct DatingSim_SearchRetryEvent {};

/// Sets the two flags of the list from what is under way. The candidates are out when the search has ended and nobody
/// is buffered, loading, queued or on the card; the moment that this becomes so is told.
void RefreshSearchState(ecs::Entity player);

} // namespace DatingSim
