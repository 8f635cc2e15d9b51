#include "game/ui/screens/ScreenUtils.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/StringUtils.h"
#include "game/model/GenerationSettings.h"
#include "game/model/person/Person.h"

std::string ScreenUtils::AgeAndGender(const Person& person) {
    int years = person.AgeInYears();
    return std::to_string(years) + " " + LocalizationProvider::GetRandom(years == 1 ? "year_old" : "years_old") + ", " +
           Extensions::Capitalize(LocalizationProvider::GetRandom(reflect::NameOf(person.Gender)));
}

bool ScreenUtils::ShowsSexuality(const Person& person) {
    return IsAdult(person) && person.AgeInYears() >= SettingsProvider::Get<SexualitySettings>()._age;
}
