#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class PositionConfiguration;

/// A job position as other settings name it.
struct PositionRef {
    std::string Name;

    std::string ToText() const { return Name; }
    static std::optional<PositionRef> FromText(std::string_view text) { return PositionRef{std::string(text)}; }
    explicit operator bool() const { return !Name.empty(); }
    /// None for an empty name. A name that no position has is an error in the settings and throws.
    std::shared_ptr<const PositionConfiguration> Get() const;
};
