#pragma once

#include <functional>
#include <map>
#include <string>

namespace engine {

/// Where events about the use of the game go. Nothing leaves the device: they are handed to whoever listens.
class Analytics {
public:
    using Parameters = std::map<std::string, std::string>;
    using Listener = std::function<void(const std::string& event, const Parameters& parameters)>;

    void Send(const std::string& event, const Parameters& parameters) {
        if (OnEvent) OnEvent(event, parameters);
    }
    Listener OnEvent;
};

} // namespace engine
