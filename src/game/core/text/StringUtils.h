#pragma once

#include "engine/Text.h"

#include <chrono>
#include <concepts>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace StringUtils {

/// What stands in for a numbered placeholder: words, or a number that the text may want in a form of its own.
struct Argument {
    Argument(std::string text) : Text(std::move(text)) {}
    Argument(const char* text) : Text(text) {}
    template<std::integral T> Argument(T number) : Text(std::to_string(number)), Number(static_cast<double>(number)) {}
    Argument(float number);
    Argument(double number);

    std::string Text;
    std::optional<double> Number;
};

/// Answers for a placeholder's code ("a" in "{0:a}"); none leaves it to the usual forms.
using Formatter = std::function<std::optional<std::string>(std::string_view code, const Argument& argument)>;

/// Fills "{0}", "{1:N0}" and the like. Texts carry names that players typed, so a brace that opens no placeholder with
/// an argument is shown as it is.
std::string Format(std::string_view text, const std::vector<Argument>& arguments, const Formatter& formatter = {});

/// A whole number with a separator after every third digit.
std::string GroupDigits(double whole, std::string_view separator);

/// "1D 5H", "2H 3M" or "0M 45S".
std::string TimeToSting(std::chrono::milliseconds time);

} // namespace StringUtils

namespace StringExtensions {

/// Longer texts are cut to `maxLength` characters and "...".
std::string ShortCut(const std::string& text, int maxLength);

std::string BoldTag(const std::string& text);
std::string ColorTag(const std::string& text, const std::string& color);
std::string SizeTag(const std::string& text, int size);

} // namespace StringExtensions

namespace Extensions {

inline std::string Capitalize(std::string_view text) { return text::UpperFirst(text); }
inline std::string UnCapitalize(std::string_view text) { return text::LowerFirst(text); }

/// Inserts into a sorted list; equal items keep the order in which they came, except before the first.
template<class T> void AddSorted(std::vector<T>& list, T item, bool descending) {
    auto before = [descending](const T& a, const T& b) { return descending ? b < a : a < b; };
    if (list.empty() || !before(item, list.back()))
        list.push_back(std::move(item));
    else
        list.insert(std::lower_bound(list.begin(), list.end(), item, before), std::move(item));
}

} // namespace Extensions

namespace LongBytesExtensions {

/// "1.5 KB"
std::string GetBytesReadable(std::int64_t bytes);

} // namespace LongBytesExtensions

namespace UrlUtils {

/// Joined with exactly one "/" between the parts.
template<class... Parts> std::string Combine(std::string_view first, const Parts&... parts) {
    std::string url(first);
    auto append = [&url](std::string_view part) {
        while (url.ends_with('/')) url.pop_back();
        while (part.starts_with('/')) part.remove_prefix(1);
        url.append("/").append(part);
    };
    (append(parts), ...);
    return url;
}

} // namespace UrlUtils
