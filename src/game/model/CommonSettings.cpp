/*
 * Picks the settings entries that suit the device and the spoken language, and puts dates, numbers
 * and titles into words. The quality level follows from the device's memory, and the ad units
 * follow from that level. A missing level or language throws, whereas missing ad units give an
 * empty pack.
 */
#include "game/model/CommonSettings.h"

#include "engine/platform/Device.h"
#include "game/core/LocalizationProvider.h"

#include <algorithm>

REGISTER_SETTINGS(CommonSettings);

// `day` chooses the ending, while the number shown is taken from `date`, so the two must agree.
// Other languages and dates without a blank come back unchanged.
std::string Localization::GetBirthday(const std::string& date, int day) const {
    auto blank = date.find(' ');
    if (language != 10 || blank == date.npos) return date;
    static constexpr const char* Endings[] = {"th", "st", "nd", "rd"};
    int last = day % 10;
    // The teens are caught by day / 10 == 1: 12 gets "th" although it ends in 2, while 22 gets
    // "nd".
    const char* ending = last > 3 || day / 10 == 1 ? Endings[0] : Endings[last];
    // Without a second blank, find gives npos and substr stops at the end of the text; with one,
    // whatever follows the day is dropped.
    return date.substr(0, blank) + " the " + date.substr(blank + 1, date.find(' ', blank + 1) - blank - 1) + ending;
}

std::string Localization::NumToWord(int number) const {
    if (number == 0) return LocalizationProvider::GetRandom("0");
    if (number > 0) return NumToWords(number);
    return LocalizationProvider::GetRandom("negative") + " " + NumToWords(-number);
}

// Splits at the largest unit and calls itself for both sides: 12345 becomes the words for 12, 1000
// and 345, and 345 becomes those for 3, 100 and 45. Below 20 each number has a word of its own. A
// million and above gives an empty text.
std::string Localization::NumToWords(int number) {
    auto word = [](int known) { return LocalizationProvider::GetRandom(std::to_string(known)); };
    if (number <= 0 || number >= 1000000) return {};
    if (number < 20) return word(number);
    if (number < 100) return word(number / 10 * 10) + " " + NumToWords(number % 10);
    int unit = number < 1000 ? 100 : 1000;
    return NumToWords(number / unit) + " " + word(unit) + " " + NumToWords(number % unit);
}

std::string Localization::GetNamePrefix(Genders gender) const {
    if (gender == Genders::any) return {};
    return LocalizationProvider::GetRandom(gender == Genders::Male ? "prefix_mr" : "prefix_mrs");
}

const QualityLevel& CommonSettings::CurrentQualityLevel() const {
    int memory = engine::Single<engine::Device>().MemoryMegabytes;
    // The search runs from the back, so the levels should be listed by rising memory: with 0, 2000
    // and 4000, a device of 3000 gets the one for 2000.
    auto level = std::find_if(QualityLevels.rbegin(), QualityLevels.rend(),
                              [&](const QualityLevel& candidate) { return candidate._ramSize <= memory; });
    if (level == QualityLevels.rend()) throw std::logic_error("no quality level is meant for this device");
    return *level;
}

AdUnitsPack CommonSettings::CurrentAdUnits() const {
    // High comes first in the enum, so counting down leads towards better packs: Low tries Low,
    // Medium, then High, while High tries just itself.
    for (auto type = static_cast<int>(CurrentQualityLevel().AdUnitsPackType()); type >= 0; --type)
        for (const AdUnitsPack& pack : AdUnitsPacks)
            if (static_cast<int>(pack.Type) == type) return pack;
    return {};
}

// The result refers into `localizations`, so it must not be kept across a change of that list.
const ::Localization& CommonSettings::Localization() const {
    auto found = std::ranges::find(localizations, LocalizationProvider::Language(), &::Localization::language);
    if (found == localizations.end()) throw std::logic_error("the settings lack the language that is spoken");
    return *found;
}
