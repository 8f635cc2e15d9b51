/*
 * Checks a text and lists what its writer has to change. Proofread walks from one percent sign to
 * the next, has every tag between them judged by FaultOfTag, and adds up how long the text will be
 * once the tags are filled. It collects all faults it meets, but stops looking for tags at a
 * percent sign without a partner.
 */
#include "game/stories/packs/StoryWords.h"

#include "engine/Text.h"

#include <algorithm>

namespace StoryWords {
namespace {

// What a tag is filled with is not known here, so each counts as this many characters.
constexpr std::size_t FirstDogPlace = 4, LengthOfATag = 6;

// "G:0:he:she" gives four parts, and a tag without a colon gives one. The parts are views into the
// text and hold no copy.
std::vector<std::string_view> PartsOfTag(std::string_view tag) {
    std::vector<std::string_view> parts;
    for (std::size_t colon; (colon = tag.find(':')) != tag.npos; tag.remove_prefix(colon + 1))
        parts.push_back(tag.substr(0, colon));
    parts.push_back(tag);
    return parts;
}

bool IsDigitIn(std::string_view text, char from, char to) {
    return text.size() == 1 && text[0] >= from && text[0] <= to;
}
bool IsPlainWord(std::string_view word) {
    return !word.empty() &&
           std::ranges::all_of(word, [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); });
}

/// Empty when the tag will be filled.
std::string FaultOfTag(const std::vector<std::string_view>& parts, Places places) {
    // Must come first, as the place is read from the second part below. It has one digit, so
    // "Name:10" is refused.
    if (parts.size() < 2 || !IsDigitIn(parts[1], '0', '9')) return "is no tag";
    std::string_view name = parts[0];
    auto place = static_cast<std::size_t>(parts[1][0] - '0');
    // A dog's place does not depend on the number of people: with one person and a dog, places 0,
    // 1 and 4 exist. Place 0 is there in any text.
    bool dog = place == FirstDogPlace && places.Dog;
    if (place > places.Npcs && !dog) return "asks for a place that is not there";

    if (name == "G")
        return parts.size() == 4 && IsPlainWord(parts[2]) && IsPlainWord(parts[3])
                   ? ""
                   : "takes two single words of ASCII letters";
    if (name == "Pron")
        return parts.size() >= 3 && IsDigitIn(parts[2], '1', '5') &&
                       (parts.size() == 3 || (parts.size() == 4 && parts[3] == "Capital"))
                   ? ""
                   : "takes a form from 1 to 5";
    bool ofPeople = name == "FullName" || name == "LastName" || name == "PrisonNickname" || name == "MrMs" ||
                    (name == "Class" && place > 0);
    // Name and FirstName fit every place. A dog adds only Breed, and people add the rest, with
    // Class not for place 0.
    bool fits = name == "Name" || name == "FirstName" || (dog ? name == "Breed" : ofPeople);
    return fits && parts.size() == 2 ? "" : "is no tag for this place";
}

} // namespace

std::vector<std::string> Proofread(std::string_view text, std::size_t longest, Places places) {
    if (text.empty()) return {"is missing"};
    std::vector<std::string> faults;
    if (text.find("..") != text.npos) faults.push_back("has dots in a row: write \"…\"");

    std::size_t length = 0;
    for (std::size_t open; (open = text.find('%')) != text.npos;) {
        auto close = text.find('%', open + 1);
        if (close == text.npos) {
            faults.push_back("has a stray %: write \"per cent\"");
            break;
        }
        auto parts = PartsOfTag(text.substr(open + 1, close - open - 1));
        if (std::string fault = FaultOfTag(parts, places); !fault.empty())
            faults.push_back("has " + std::string(text.substr(open, close - open + 1)) + ", which " + fault);
        // The longer word of a "G" tag counts, so the text fits either way. "Hi %Name:1%!" comes
        // to 3 + 6 here, and the "!" after the loop makes 10.
        length += text::Length(text.substr(0, open)) +
                  (parts.size() == 4 && parts[0] == "G" ? std::max(parts[2].size(), parts[3].size()) : LengthOfATag);
        text.remove_prefix(close + 1);
    }
    length += text::Length(text);
    if (length > longest)
        faults.push_back("has " + std::to_string(length) + " characters: cut it to " + std::to_string(longest));
    return faults;
}

} // namespace StoryWords
