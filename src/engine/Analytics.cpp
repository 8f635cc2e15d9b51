/*
 * Turns an event's value into text by trying each type that the variant can hold.
 */
#include "engine/Analytics.h"

#include <charconv>

namespace engine {

std::string Analytics::Value::Text() const {
    if (const auto* text = std::get_if<std::string>(&Held)) return *text;
    if (const auto* whole = std::get_if<int>(&Held)) return std::to_string(*whole);
    if (const auto* yes = std::get_if<bool>(&Held)) return *yes ? "True" : "False";
    // to_chars picks the shortest digits that read back as the same float: 0.1f gives 0.1.
    char digits[32];
    return {digits, std::to_chars(digits, digits + sizeof digits, std::get<float>(Held)).ptr};
}

} // namespace engine
