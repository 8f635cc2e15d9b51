/*
 * Builds a person and derives facts from their data, such as age, life stage and zodiac sign. The
 * age is not stored: it is the world's current date less the birth date, so it moves with the
 * clock.
 */
#include "game/model/Person.h"

#include "game/core/SettingsProvider.h"
#include "game/crime/Prison.h"
#include "game/model/AgeStageSettings.h"
#include "game/model/WorldDateModule.h"

#include <chrono>

// A null skill set is replaced by a new one, so `Skills` is not null after construction.
Person::Person(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth)
    : IParametersOwner(std::move(id), std::move(parameters)),
      BirthDate(birthDate),
      Birthday(dayOfBirth),
      Skills(skills ? std::move(skills) : std::make_shared<::Parameters<SkillType>>()) {}

Person::~Person() = default;

WorldDate Person::Age() const { return WorldDateModule::CurrentDate() - BirthDate; }

AgeStage Person::GetAgeStage() const {
    return SettingsProvider::Get<AgeStageSettings>().GetAgeStageSetting(AgeInYears())._ageStage;
}

TagAnswers Person::Answers() const {
    // The two empty answers are `Class` and `Breed`; those tags stay in the text.
    return {Gender == Genders::Male, FirstName, FullName(), LastName, Nickname, {}, {}};
}

bool Person::IsPrisoner() const { return dynamic_cast<const Prison*>(CurrentOccupation.get()) != nullptr; }

ZodiacSign Person::Zodiac() const {
    using namespace std::chrono;
    // `Birthday` counts from zero: 0 gives 1 January, 31 gives 1 February.
    year_month_day day = sys_days(2001y / 1 / 1) + days(Birthday); // any common year
    return SettingsProvider::Get<ZodiacSettings>().CalculateSign(static_cast<int>(static_cast<unsigned>(day.month())),
                                                                 static_cast<int>(static_cast<unsigned>(day.day())));
}

// Looks only at this person's sexuality; for a mutual match, ask the other one too.
bool Person::MyConnect(const Person& other) const {
    switch (Sexuality) {
    case ::Sexuality::Straight:
        return other.Gender != Gender;
    case ::Sexuality::Homosexual:
        return other.Gender == Gender;
    case ::Sexuality::Bisexual:
        return true;
    }
    return false;
}

bool IsAdult(const Person& person) {
    static constexpr int AdultAge = 18;
    return person.AgeInYears() >= AdultAge;
}
