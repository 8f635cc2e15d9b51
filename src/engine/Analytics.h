#pragma once

#include <functional>
#include <map>
#include <string>
#include <variant>

namespace engine {

/// Where events about the use of the game go. Nothing leaves the device: they are handed to whoever listens.
class Analytics {
public:
    /// Text, a whole number, a fraction, or yes or no.
    struct Value {
        Value() = default;
        Value(std::string text) : Held(std::move(text)) {}
        Value(const char* text) : Held(std::string(text)) {}
        Value(int number) : Held(number) {}
        Value(float number) : Held(number) {}
        Value(bool yes) : Held(yes) {}
        bool operator==(const Value&) const = default;
        std::string Text() const;

        std::variant<std::string, int, float, bool> Held;
    };
    using Parameters = std::map<std::string, Value>;
    using Listener = std::function<void(const std::string& event, const Parameters& parameters)>;

    void Send(const std::string& event, const Parameters& parameters) {
        if (OnEvent) OnEvent(event, parameters);
    }
    Listener OnEvent;
};

} // namespace engine
