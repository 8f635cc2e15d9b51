/*
 * Works out the employer, title and years of service for the diary texts.
 */
#include "game/career/jobs/JobSettings.h"

#include "game/core/text/StringUtils.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/Character.h"

REGISTER_SETTINGS(JobSettings);

std::string JobTexts::AboutJob(const std::string& text, const Character& character) {
    const auto& employer = character.CurrentOccupation->Organization;
    int years = 0;
    // An entry with another employer sets the sum back to 0: 3 years here, 1 elsewhere and 2 here
    // again give 2.
    for (const auto& [occupation, period] : character.OccupationHistory)
        years = occupation->Organization == employer ? years + period.Duration().TotalYears() : 0;
    return StringUtils::Format(text, {employer->Name(), character.CurrentOccupation->Name(&character), years});
}
