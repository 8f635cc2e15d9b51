/*
 * Adjusts words to their surroundings and offers formatters for StringUtils::Format. Each of the
 * three formatters answers for codes it does not know as well, with the plain text, so Format's
 * usual forms such as "N0" do not apply beside them.
 */
#include "game/core/text/TextFormats.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"

#include <cmath>

std::string Euphonic(std::string text) {
    constexpr std::string_view And = " y ";
    // Moves on by one only, since in " y y " both matches share a blank. The replacement keeps the
    // length, so positions hold.
    for (auto at = text.find(And); at != text.npos; at = text.find(And, at + 1)) {
        const std::string next = text::Lower(text::Start(std::string_view(text).substr(at + And.size()), 3));
        const bool silent = next.starts_with('h');
        const std::string_view sound = std::string_view(next).substr(silent);
        if (!sound.starts_with("i") && !sound.starts_with("í")) continue;
        // In "y hijos" the h is dropped, "ij" remains and y becomes e; "hie" and "hia" keep the y.
        if (sound != "ie" && sound != "ia") text[at + 1] = 'e'; // "y hielo"
    }
    return text;
}

std::optional<std::string> ArticleFormat(std::string_view code, const StringUtils::Argument& argument) {
    if ((code != "a" && code != "A") || argument.Text.empty()) return argument.Text;
    std::string first = text::Lower(text::Start(argument.Text, 1));
    bool vowel = LocalizationProvider::GetRandom("vowel").find(first) != std::string::npos;
    // Joined directly, so a blank after the article must come from the prefix text.
    return LocalizationProvider::GetRandom(vowel ? "prefix_an" : "prefix_a") + argument.Text;
}

std::optional<std::string> RegisterStringFormat(std::string_view code, const StringUtils::Argument& argument) {
    if (code == "U" || code == "u") return text::UpperFirst(argument.Text);
    if (code == "L" || code == "l") return text::LowerFirst(argument.Text);
    return argument.Text;
}

std::optional<std::string> CustomFormat(std::string_view code, const StringUtils::Argument& argument) {
    // Read before the code is looked at: words that do not start with a number make std::stod
    // throw, whatever the code.
    auto value = static_cast<float>(argument.Number ? *argument.Number : std::stod(argument.Text));
    auto whole = [](float number) { return std::to_string(static_cast<std::int64_t>(number)); };
    if (code == "I") return whole(std::nearbyint(value));
    // Cuts towards zero, so -2.7 gives -2.
    if (code == "I-") return whole(std::trunc(value));
    if (code == "I+") return whole(std::ceil(value));
    if (code == "M") return MathUtils::ToMoneyString(value);
    return argument.Text;
}
