/*
 * Answers what the settings say about a kind of crime: the court's terms, chosen by age, and the
 * chance of being solved. Both tables share one row search, which throws for a kind without a row,
 * and one content check, which reports kinds that are missing or listed twice.
 */
#include "game/crime/CrimeSettings.h"

#include "game/core/ContentCheck.h"
#include "game/model/person/Person.h"

REGISTER_SETTINGS(CrimeSettings);
REGISTER_CONTENT_CHECK(CrimeSettings);
REGISTER_SETTINGS(CrimeActivitiesSettings);
REGISTER_CONTENT_CHECK(CrimeActivitiesSettings);
REGISTER_SETTINGS(CrimeListSettings);
REGISTER_CONTENT_CHECK(CrimeListSettings);

namespace {

template<class Row> const Row& RowOfCrime(const std::vector<Row>& rows, CrimeType type) {
    auto row = std::ranges::find(rows, type, &Row::CrimeType);
    if (row == rows.end()) throw std::logic_error("no settings for the crime " + reflect::NameOf(type));
    return *row;
}

template<class Row>
void RequireEveryCrime(ContentFaults& faults, const std::string& field, const std::vector<Row>& rows) {
    faults.RequireDistinct(field, rows, &Row::CrimeType);
    for (CrimeType type : reflect::ValuesOf<CrimeType>())
        faults.Require(std::ranges::count(rows, type, &Row::CrimeType) > 0, field,
                       reflect::NameOf(type) + " is missing");
}

// The age is that of the moment of asking, not of the deed: who offended at 17 and is asked about
// at 18 gets the adult terms if AdultAge is 18.
bool IsTriedAsAdult(const Person& person) {
    return person.AgeInYears() >= SettingsProvider::Get<CrimeActivitiesSettings>().AdultAge;
}

} // namespace

void CrimeSettings::Check(ContentFaults& faults) const {
    // The enum's name is the text key, the same one that Crimes::NameOf asks for.
    for (CrimeType type : reflect::ValuesOf<CrimeType>())
        faults.Require(LocalizationProvider::Has(CrimeNames, reflect::NameOf(type)), "CrimeNames",
                       reflect::NameOf(type) + " has no name");
}

const Range& CrimeActivitySettings::GetTerm(const Person& person) const {
    return IsTriedAsAdult(person) ? AdultTerm : TeenagerTerm;
}

const Range& CrimeActivitySettings::GetPleaTerm(const Person& person) const {
    return IsTriedAsAdult(person) ? AdultPlea : TeenagerPlea;
}

const CrimeActivitySettings& CrimeActivitiesSettings::Of(CrimeType type) {
    return RowOfCrime(SettingsProvider::Get<CrimeActivitiesSettings>().CrimeActivitiesSettingsList, type);
}

void CrimeActivitiesSettings::Check(ContentFaults& faults) const {
    RequireEveryCrime(faults, "CrimeActivitiesSettingsList", CrimeActivitiesSettingsList);
}

float TheCrimeSettings::ChanceAt(int years) const {
    // Counts the years that fall into one five-year band. A crime 12 years old has 5, 5 and 2 of
    // them, so each rate is taken off that often. Beyond 15 years nothing more comes off, and the
    // result may be negative.
    auto yearsFrom = [years](int start) { return static_cast<float>(std::clamp(years - start, 0, 5)); };
    return BaseChance - ChanceDec0_5 * yearsFrom(0) - ChanceDec5_10 * yearsFrom(5) - ChanceDec10_15 * yearsFrom(10);
}

const TheCrimeSettings& CrimeListSettings::Of(CrimeType type) {
    return RowOfCrime(SettingsProvider::Get<CrimeListSettings>().CrimeList, type);
}

void CrimeListSettings::Check(ContentFaults& faults) const { RequireEveryCrime(faults, "CrimeList", CrimeList); }
