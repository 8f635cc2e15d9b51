/*
 * Names prisons and security levels, and finds the prison that suits an age and a level. A term in
 * years gives a level through DetermineSecurityLevelByTerm, and FindFor matches that level and the
 * age against the configured prisons. A Prison keeps its own copy of the configuration it is
 * given, and its name and police figure come from that copy. Check runs the same lookups over the
 * content to find gaps.
 */
#include "game/model/occupation/underworld/Prison.h"

#include "game/core/ContentCheck.h"
#include "game/core/text/StringUtils.h"
#include "game/model/Location.h"
#include "game/model/PlaceName.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/underworld/PrisonSettings.h"

REGISTER_SETTINGS(PrisonSettings);
REGISTER_CONTENT_CHECK(PrisonSettings);

std::string PrisonConfiguration::GetName(const std::string& locationName) const {
    return StringUtils::Format(PrisonSettings::Get().Text(IsForAdults() ? "prison_name/adult" : "prison_name/teen"),
                               {locationName});
}

std::string PrisonConfiguration::SecurityLevelName() const {
    return SecurityLevel ? PrisonSettings::Get().SecurityLevelName(*SecurityLevel) : std::string();
}

// The draw reads the member Configuration, because the parameter has been moved from by then. This
// needs Configuration to stay declared before PoliceProfessionalism in the class.
Prison::Prison(std::string id, Genders gender, PrisonConfiguration configuration, std::string committedCrimeId)
    : MainOccupation(std::move(id)),
      Gender(gender),
      Configuration(std::move(configuration)),
      CommittedCrimeId(std::move(committedCrimeId)),
      PoliceProfessionalism(static_cast<float>(Configuration.PoliceProfessionalismRange.GetRandom())) {
    BefriendProbability = 0;
}

std::string Prison::Name(const Person*) const {
    // Without an organization the name is still built, only with an empty place.
    return Configuration.GetName(Organization ? PlaceName(Organization->Location->City) : std::string());
}

WorldDate Prison::TimeServed() const { return WorldDateModule::CurrentDate() - SentenceDate; }

std::string PrisonSettings::SecurityLevelName(SecurityLevel level) const {
    return Text("security_level/" + reflect::NameOf(level));
}

SecurityLevel PrisonSettings::DetermineSecurityLevelByTerm(int years) const {
    // The first row that covers the term wins, so rows must rise by MaxTerm. With rows of 5 and 15
    // years, a term of 5 takes the first, 6 the second, and 16 falls through to Maximum.
    for (const SecurityLevelConfiguration& row : _securityLevelConfigurations)
        if (years <= row.MaxTerm) return row.SecurityLevel;
    return SecurityLevel::Maximum;
}

const PrisonConfiguration* PrisonSettings::FindById(std::string_view id) const {
    auto found = std::ranges::find(Prisons, id, &PrisonConfiguration::Id);
    return found == Prisons.end() ? nullptr : &*found;
}

const PrisonConfiguration* PrisonSettings::FindFor(int age, SecurityLevel level) const {
    const PrisonConfiguration* last = nullptr;
    // No early exit, so a later match replaces an earlier one. A prison without a level is
    // compared as if it had the wanted one, which leaves its age range to decide.
    for (const PrisonConfiguration& prison : Prisons)
        if (prison.AgeRange.Contains(static_cast<float>(age)) && prison.SecurityLevel.value_or(level) == level)
            last = &prison;
    return last;
}

void PrisonSettings::Check(ContentFaults& faults) const {
    constexpr int YoungestDefendant = 10, OldestDefendant = 150;
    // FindById returns the first holder of an id, so a second prison with the same id gets a
    // different address back and is reported.
    for (const PrisonConfiguration& prison : Prisons)
        faults.Require(!prison.Id.empty() && FindById(prison.Id) == &prison, "Prisons", "an id is missing or taken");
    for (SecurityLevel level : reflect::ValuesOf<SecurityLevel>())
        for (int age = YoungestDefendant; age <= OldestDefendant; ++age)
            if (!FindFor(age, level)) {
                faults.Add("Prisons", "none of level " + reflect::NameOf(level) + " takes age " + std::to_string(age));
                // One fault for a level is enough; the ages above the first gap are not tried.
                break;
            }
}
