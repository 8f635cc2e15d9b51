/*
 * Cuts a text into emoji by walking its code points and deciding for each whether it continues the
 * last emoji or begins a new one. SplitIcon uses this to tell a leading icon from plain words.
 */
#include "game/core/text/Emoji.h"

#include "engine/Text.h"

namespace {

constexpr char32_t Joiner = 0x200D;

char32_t CodeOf(std::string_view character) {
    auto byte = [&](std::size_t i) { return static_cast<char32_t>(static_cast<unsigned char>(character[i])); };
    // The mask drops the length bits of the first UTF-8 byte: of two bytes C3 A9, 3 and 0x29
    // remain and make 0xE9.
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
    // The variation selector makes an emoji even of a plain digit, as in key caps.
    return code >= 0x1F000 || (code >= 0x2190 && code <= 0x2BFF) || rest.starts_with("\uFE0F");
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
        // The second letter of a flag goes on, so it does not wait, and a third letter starts the
        // next flag.
        waitsForMore = code == Joiner || (!goesOn && IsHalfAFlag(code));
    }
    return found;
}

IconAndWords SplitIcon(std::string_view text) {
    auto blank = text.find(' ');
    // A text without a blank is all words, even a lone emoji.
    if (blank == text.npos || SplitEmoji(text.substr(0, blank)).empty()) return {"", std::string(text)};
    return {std::string(text.substr(0, blank)), std::string(text.substr(blank + 1))};
}
