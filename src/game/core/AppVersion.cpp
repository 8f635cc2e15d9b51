/*
 * Turns a version such as 1.4.2(57) into four numbers and back into text. A helper reads one
 * number and the character that must close it, then moves a shared position on, so its four calls
 * depend on their order. Text that does not fit is logged, empty text is not.
 */
#include "game/core/AppVersion.h"

#include "engine/Json.h"
#include "engine/Log.h"

#include <charconv>

namespace {
struct ParseContext {
    FIELDS(ParseContext, strValue)
    std::string strValue;
};
} // namespace

bool AppVersion::TryParse(std::string_view text, AppVersion& version) {
    version = Zero;
    if (text.empty()) return false;

    AppVersion read;
    const char *at = text.data(), *end = text.data() + text.size();
    auto number = [&](std::int32_t& part, char closes) {
        // from_chars would accept a minus sign, so a digit is demanded first.
        if (at == end || *at < '0' || *at > '9') return false;
        auto [after, error] = std::from_chars(at, end, part);
        if (error != std::errc() || after == end || *after != closes) return false;
        at = after + 1;
        return true;
    };
    if (number(read.Major, '.') && number(read.Minor, '.') && number(read.Patch, '(') && number(read.Build, ')') &&
        at == end) {
        version = read;
        return true;
    }
    engine::LogError("[AppVersion][TryParse] Parse failed. Context(" + json::Write(ParseContext{std::string(text)}) +
                     ")");
    return false;
}

std::string AppVersion::ToString() const {
    return std::to_string(Major) + "." + std::to_string(Minor) + "." + std::to_string(Patch) + "(" +
           std::to_string(Build) + ")";
}
