#pragma once

#include <functional>
#include <string>

/// Asks the configuration service, and tells it who asks.
namespace RequestsManager {

std::string GenerateRequest();
/// Calls exactly one of the two, in a later frame.
void PostRequest(const std::string& url, std::function<void(const std::string&)> onResultReceived,
                 std::function<void()> onRequestErrorOccurred);

} // namespace RequestsManager
