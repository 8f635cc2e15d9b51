#pragma once

#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

namespace DatingSim {

/// None unless the whole text is one finite decimal number that fits.
template<class Number> std::optional<Number> ToNumber(std::string_view text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
    return number;
}

} // namespace DatingSim
