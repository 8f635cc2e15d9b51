/*
 * Builds the JSON body that tells the configuration service which device is asking, posts it, and
 * hands the outcome to one of two callbacks. `PostRequest` makes the body through
 * `GenerateRequest` at the moment of sending, so it carries the language and version that the
 * device reports then. Success passes on the raw answer text, unparsed. A failure is logged here,
 * and the caller learns only that it happened.
 */
#include "game/app/config/RequestsManager.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"

namespace {

struct RequestParameter {
    FIELDS(RequestParameter, key, value)
    std::string key, value;
};
struct ServerRequest {
    FIELDS(ServerRequest, m_PlayerId, m_ApsFlyerId, m_Parameters)
    std::string m_PlayerId, m_ApsFlyerId;
    // A list of pairs, so another value can be sent without a new field in the request.
    std::vector<RequestParameter> m_Parameters;
};

// Indexed by the numeric value of `HttpAnswer::Result`, so the entries must keep the order of that
// enum, and a new result there needs a word here.
constexpr const char* Results[] = {"Success", "ConnectionError", "ProtocolError"};

} // namespace

std::string RequestsManager::GenerateRequest() {
    const auto& device = engine::Single<engine::Device>();
    // Both id fields carry the same device id.
    return json::Write(ServerRequest{device.Id,
                                     device.Id,
                                     {{"language", device.Language}, {"app_version", device.ApplicationVersion}}},
                       json::Form::Tagged);
}

void RequestsManager::PostRequest(const std::string& url, std::function<void(const std::string&)> onResultReceived,
                                  std::function<void()> onRequestErrorOccurred) {
    // The lambda copies both callbacks, because the answer comes after this call has returned.
    // What they capture must still be valid then, or be checked by them.
    engine::Single<engine::Http>().Send({.Url = url,
                                         .Method = "POST",
                                         .Body = GenerateRequest(),
                                         .Headers = {{"Content-Type", "application/json"}},
                                         .TimeoutSeconds = 5},
                                        [=](const engine::HttpAnswer& answer) {
                                            // The early return keeps the outcomes apart: after a
                                            // success the error callback is not reached.
                                            if (answer.Result == engine::HttpAnswer::Result::Success)
                                                return onResultReceived(answer.Body);
                                            engine::LogError("Request return with result " +
                                                             std::string(Results[static_cast<int>(answer.Result)]) +
                                                             ".\nError: " + answer.Error);
                                            onRequestErrorOccurred();
                                        });
}
