/*
 * Requires at least one age band, and that no band reaches below `AdultAge`, even with its ends
 * swapped.
 */
#include "game/activities/common/Tables.h"

#include "game/model/person/Person.h"

void Tables::RequireAdultAges(ContentFaults& faults, const std::string& field, const std::vector<Range>& bands) {
    faults.Require(!bands.empty(), field, "no ages");
    for (const Range& band : bands)
        faults.Require(std::min(band.Min, band.Max) >= AdultAge, field, "reaches below " + std::to_string(AdultAge));
}
