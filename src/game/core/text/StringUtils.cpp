/*
 * Fills numbered placeholders and writes numbers, times and byte sizes as text. Format asks the
 * caller's formatter first and falls back to Formed, which rounds through Digits and takes its
 * marks from the common texts. GroupDigits rounds the same way, so halves go away from zero in
 * both. The filled text passes through Euphonic last, because neighbouring words are known only
 * then.
 */
#include "game/core/text/StringUtils.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/TextFormats.h"

#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>

namespace StringUtils {

namespace {

std::string Digits(double number, int decimals) {
    double scale = std::pow(10, decimals);
    char text[400];
    // Rounded beforehand because printf goes by the exact binary value and sends ties to the even
    // digit: 2.5 without decimals would give 2 instead of 3.
    int length = std::snprintf(text, sizeof text, "%.*f", decimals, std::round(number * scale) / scale);
    std::string digits(text, static_cast<std::size_t>(length));
    // A small negative number can round to "-0.00"; a result with nothing but zeros loses its
    // minus.
    return digits.find_first_not_of("-0.") == digits.npos && digits.front() == '-' ? digits.substr(1) : digits;
}

// The fewest digits that read back as the same T. A float must come in as float: 0.1f gives "0.1",
// but widened to double it would show its binary error.
template<class T> std::string Shortest(T number) {
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

/// The forms that a text may ask for: "N0" and "F1" with so many decimals, "00" with at least so many digits.
std::string Formed(std::string_view code, const Argument& argument) {
    if (!argument.Number || code.empty()) return argument.Text;
    // Only zeros: "00" turns 7 into "07" and -7 into "-07". The sign is put on after the padding,
    // and from -0.5 on, where the digits stop being 0.
    if (code.find_first_not_of('0') == code.npos) {
        std::string digits = Digits(std::abs(*argument.Number), 0);
        if (digits.size() < code.size()) digits.insert(0, code.size() - digits.size(), '0');
        return (*argument.Number <= -0.5 ? "-" : "") + digits;
    }
    if (code[0] != 'F' && code[0] != 'N') return argument.Text;
    // A bare "F" or "N" means two decimals.
    int decimals = code.size() > 1 ? std::atoi(std::string(code.substr(1)).c_str()) : 2;
    std::string digits = Digits(*argument.Number, decimals);
    auto point = digits.find('.');
    std::string whole = digits.substr(0, point);
    if (code[0] == 'N') whole = GroupDigits(std::strtod(whole.c_str(), nullptr), CommonText("thousands_mark"));
    return point == digits.npos ? whole : whole + CommonText("decimal_mark") + digits.substr(point + 1);
}

} // namespace

Argument::Argument(float number) : Text(Shortest(number)), Number(number) {}
Argument::Argument(double number) : Text(Shortest(number)), Number(number) {}

// Only the remaining template is searched, never what was filled in, so an argument that contains
// "{1}" appears literally.
std::string Format(std::string_view text, const std::vector<Argument>& arguments, const Formatter& formatter) {
    std::string filled;
    while (true) {
        auto open = text.find('{');
        filled += text.substr(0, open);
        if (open == text.npos) return Euphonic(std::move(filled));
        text.remove_prefix(open);

        std::size_t place = 0;
        auto close = text.find('}');
        if (close != text.npos) {
            const char* end = text.data() + close;
            auto [after, error] = std::from_chars(text.data() + 1, end, place);
            // The number must be followed by the closing brace or a colon and must have an
            // argument; "{x}", "{}" and "{0 }" fail here.
            if (error == std::errc() && (after == end || *after == ':') && place < arguments.size()) {
                std::string_view code = after == end ? std::string_view() : std::string_view(after + 1, end);
                std::optional<std::string> own = formatter ? formatter(code, arguments[place]) : std::nullopt;
                filled += own ? *own : Formed(code, arguments[place]);
                text.remove_prefix(close + 1);
                continue;
            }
        }
        // Just the brace is passed over, so in "{{0}" the second one still opens a placeholder.
        filled += '{';
        text.remove_prefix(1);
    }
}

std::string GroupDigits(double whole, std::string_view separator) {
    std::string digits = Digits(std::abs(whole), 0);
    const bool gapped = separator != "\u00a0" || digits.size() > 4; // such a gap begins with five digits
    // Goes from the right so that positions still to come stay valid: 1234567 becomes "1234,567",
    // then "1,234,567". Stopping at three keeps a separator off the front.
    for (std::size_t at = digits.size(); gapped && at > 3; at -= 3) digits.insert(at - 3, separator);
    return (whole <= -0.5 ? "-" : "") + digits;
}

std::string TimeToSting(std::chrono::milliseconds time) {
    auto seconds = time.count() / 1000, minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    if (days >= 1) return Format("{0}D {1}H", {days, hours % 24});
    // Days are 0 here, so this means less than one hour. Divisions drop the remainder: 59,999 ms
    // gives "0M 59S".
    if (hours % 24 < 1) return Format("{0}M {1}S", {minutes % 60, seconds % 60});
    return Format("{0}H {1}M", {hours % 24, minutes % 60});
}

} // namespace StringUtils

namespace StringExtensions {

std::string ShortCut(const std::string& text, int maxLength) {
    // The dots come on top of maxLength. A negative maxLength turns into a huge number, which
    // leaves the text whole.
    auto length = static_cast<std::size_t>(maxLength);
    return text::Length(text) > length ? std::string(text::Start(text, length)) + "..." : text;
}

std::string BoldTag(const std::string& text) { return "<b>" + text + "</b>"; }
std::string ColorTag(const std::string& text, const std::string& color) {
    return "<color=" + color + ">" + text + "</color>";
}
std::string SizeTag(const std::string& text, int size) {
    return "<size=" + std::to_string(size) + ">" + text + "</size>";
}

} // namespace StringExtensions

namespace LongBytesExtensions {

std::string GetBytesReadable(std::int64_t bytes) {
    static constexpr std::array Units{"KB", "MB", "GB", "TB", "PB", "EB"};
    // Negated as unsigned, since the lowest int64 has no positive counterpart.
    std::uint64_t size = bytes < 0 ? 0 - static_cast<std::uint64_t>(bytes) : static_cast<std::uint64_t>(bytes);
    if (size < 1024) return std::to_string(bytes) + " B";
    std::size_t unit = 0;
    while (unit + 1 < Units.size() && size >> (10 * (unit + 2))) ++unit;
    // The shift stops one unit short and the division does the last step, which keeps the
    // fraction: 1536 gives 1.50, then "1.5 KB".
    std::string shown = StringUtils::Format("{0:F2}", {static_cast<double>(bytes >> (10 * unit)) / 1024});
    // F2 always writes a decimal mark, and it shields the zeros before it: "10.00" becomes "10.",
    // then "10".
    shown.resize(shown.find_last_not_of('0') + 1);
    if (shown.back() < '0' || shown.back() > '9') shown.pop_back(); // the language's decimal mark
    return shown + " " + Units[unit];
}

} // namespace LongBytesExtensions
