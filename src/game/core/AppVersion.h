#pragma once

#include "engine/Reflect.h"

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// "1.4.2(57)": major, minor and patch, and the number of the build.
struct AppVersion {
    std::int32_t Major = 0, Minor = 0, Patch = 0, Build = 0;

    static const AppVersion Zero;
    /// False, and the zero version, when the whole text is not a version.
    static bool TryParse(std::string_view text, AppVersion& version);
    std::string ToString() const;

    std::string ToText() const { return ToString(); }
    static std::optional<AppVersion> FromText(std::string_view text) {
        AppVersion version;
        return TryParse(text, version) ? std::optional(version) : std::nullopt;
    }
    auto operator<=>(const AppVersion&) const = default;
};
inline constexpr AppVersion AppVersion::Zero{};

/// Both ends belong to it.
struct AppVersionRange {
    FIELDS(AppVersionRange, Min, Max)
    AppVersion Min, Max;
    bool Contains(AppVersion version) const { return version >= Min && version <= Max; }
};
