/*
 * Describes part-time positions, decides who may take them and switches a character from one
 * part-time occupation to another. Names of positions, places and employers are text keys built
 * from ids and resolved through the settings. `SetPartTimeOccupation` also keeps the
 * organisation's list of services in step with the character.
 */
#include "game/model/occupation/PartTime.h"

#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/Character.h"

REGISTER_SETTINGS(PartTimePositionSettings);
REGISTER_CONTENT_CHECK(PartTimePositionSettings);

namespace {

constexpr float PaidPartTimeWeeks = 17;

std::string PartTimeText(const std::string& key) {
    return LocalizationProvider::GetRandom(SettingsProvider::Get<PartTimePositionSettings>()._text, key);
}

} // namespace

std::string PartTimePositionConfiguration::NameDefault() const { return PartTimeText("name/" + ID); }
std::string PartTimePositionConfiguration::PlaceNameDefault() const { return PartTimeText("place/" + IDPlace); }

std::string PartTimePositionConfiguration::DrawEmployerName() const {
    const auto& keys = PossibleOrganizations.PossibleNames;
    return keys.empty() ? "" : PartTimeText("employer/" + Extensions::GetRandomElement(keys));
}

// An hourly rate of 10 at 20 hours a week gives 10 * 20 * 17 = 3400 a year.
float PartTimePositionConfiguration::YearlyWage(float hourlyRate) const {
    return hourlyRate * static_cast<float>(HoursPerWeek) * PaidPartTimeWeeks;
}

bool PartTimePositionConfiguration::IsMatchVacancyRequirement(const Person& person) const {
    if (_driverLicenseRequirement && !person.HaveDrivingLicense) return false;
    auto* place = dynamic_cast<const EducationService*>(person.CurrentOccupation.get());
    // Compares with the present occupation, so somebody who is not enrolled now fails a position
    // that names an education.
    if (!Education.empty() && (!place || place->Type != Education.front())) return false;
    // The age counts only where no condition is set; otherwise the first condition decides in its
    // place, and a person lacking its parameter is refused.
    if (Conditions.empty()) return person.AgeInYears() >= Age;
    const Parameter* parameter = person.Parameters->Get(Conditions.front().Parameter);
    return parameter && parameter->Value() >= Conditions.front().Value;
}

PartTimePosition PartTimePositionSettings::Find(const std::string& id) const {
    for (const auto& position : Configurations)
        if (position->ID == id) return position;
    return nullptr;
}

// Compares pointers, so a copy with the same id is not found and gives -1.
int PartTimePositionSettings::IndexOf(const PartTimePosition& position) const {
    auto found = std::find(Configurations.begin(), Configurations.end(), position);
    return found == Configurations.end() ? -1 : static_cast<int>(found - Configurations.begin());
}

void PartTimePositionSettings::Check(ContentFaults& faults) const {
    // `DrawEmployerName` returns an empty name for a position without employers; the check reports
    // such positions by id.
    for (const auto& position : Configurations)
        faults.Require(!position->PossibleOrganizations.PossibleNames.empty(), "Configurations",
                       position->ID + " has no employers");
}

// Null both when the character has no part-time occupation and when it is of another kind.
const PartTimeServices* PartTimeServices::Of(const Character& character) {
    return dynamic_cast<const PartTimeServices*>(character.CurrentPartTimeOccupations.get());
}

void SetPartTimeOccupation(Character& character, std::shared_ptr<PartTimeOccupations> occupation) {
    // The exchange puts the new occupation in place first, while `left` keeps the old one alive
    // through its removal. Setting the same occupation again removes nothing, and a null one
    // simply ends the old.
    auto left = std::exchange(character.CurrentPartTimeOccupations, occupation);
    if (left && left != occupation && left->Organization) left->Organization->RemoveService(*left);
}
