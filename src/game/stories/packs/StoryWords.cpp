#include "game/stories/packs/StoryWords.h"

#include "engine/Text.h"

#include <algorithm>

namespace StoryWords {
namespace {

constexpr char32_t Joiner = 0x200D;
constexpr std::size_t FirstDogPlace = 4, LengthOfATag = 6;

char32_t CodeOf(std::string_view character) {
    auto byte = [&](std::size_t i) { return static_cast<char32_t>(static_cast<unsigned char>(character[i])); };
    char32_t code = character.size() == 1 ? byte(0) : byte(0) & (0xFFu >> (character.size() + 1));
    for (std::size_t i = 1; i < character.size(); ++i) code = code << 6 | (byte(i) & 0x3F);
    return code;
}

bool IsHalfAFlag(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }
/// Joiners, forms, skin tones, key caps and the letters of a flag.
bool GoesOnWithEmoji(char32_t code) {
    return code == Joiner || code == 0xFE0F || code == 0x20E3 || (code >= 0x1F3FB && code <= 0x1F3FF) ||
           (code >= 0xE0020 && code <= 0xE007F);
}
bool BeginsEmoji(char32_t code, std::string_view rest) {
    return code >= 0x1F000 || (code >= 0x2190 && code <= 0x2BFF) || rest.starts_with("\uFE0F");
}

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
    if (parts.size() < 2 || !IsDigitIn(parts[1], '0', '9')) return "is no tag";
    std::string_view name = parts[0];
    auto place = static_cast<std::size_t>(parts[1][0] - '0');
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
    bool fits = name == "Name" || name == "FirstName" || (dog ? name == "Breed" : ofPeople);
    return fits && parts.size() == 2 ? "" : "is no tag for this place";
}

} // namespace

std::vector<std::string> SplitEmoji(std::string_view text) {
    std::vector<std::string> found;
    bool waitsForMore = false;
    while (!text.empty()) {
        std::string_view character = text::Start(text, 1);
        text.remove_prefix(character.size());
        char32_t code = CodeOf(character);
        bool goesOn = !found.empty() && (waitsForMore || GoesOnWithEmoji(code));
        if (!goesOn && !BeginsEmoji(code, text)) return {};
        (goesOn ? found.back() : found.emplace_back()) += character;
        waitsForMore = code == Joiner || (!goesOn && IsHalfAFlag(code));
    }
    return found;
}

IconAndWords SplitIcon(std::string_view text) {
    auto blank = text.find(' ');
    if (blank == text.npos || SplitEmoji(text.substr(0, blank)).empty()) return {"", std::string(text)};
    return {std::string(text.substr(0, blank)), std::string(text.substr(blank + 1))};
}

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
