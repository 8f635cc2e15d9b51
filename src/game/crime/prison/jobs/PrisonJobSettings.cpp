/*
 * Finds the name and the row of a prison job by its type, and has the content check report each
 * type that lacks a row, which a lookup would otherwise meet as an exception.
 */
#include "game/crime/prison/jobs/PrisonJobSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(PrisonJobSettings);
REGISTER_CONTENT_CHECK(PrisonJobSettings);

std::string PrisonJobConfiguration::Name() const {
    return LocalizationProvider::GetRandom(PrisonJobSettings::Get().Text, reflect::NameOf(PrisonJobType));
}

// The first row of the type wins. The reference points into `Configurations`, so it is good only
// while that list stays unchanged.
const PrisonJobConfiguration& PrisonJobSettings::PrisonJobConfigurationByType(PrisonJobType type) const {
    auto found = std::ranges::find(Configurations, type, &PrisonJobConfiguration::PrisonJobType);
    if (found == Configurations.end())
        throw std::logic_error("the prison job " + reflect::NameOf(type) + " has no row");
    return *found;
}

void PrisonJobSettings::Check(ContentFaults& faults) const {
    for (PrisonJobType type : reflect::ValuesOf<PrisonJobType>())
        faults.Require(std::ranges::count(Configurations, type, &PrisonJobConfiguration::PrisonJobType) > 0,
                       "Configurations", reflect::NameOf(type) + " has no row");
}
