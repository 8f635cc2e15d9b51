#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct HttpRequest {
    std::string Url;
    std::string Method = "GET";
    std::string Body;
    std::vector<std::pair<std::string, std::string>> Headers;
    double TimeoutSeconds = 35;
};

struct HttpAnswer {
    enum class Result {
        Success,
        ConnectionError, ///< no server answered, or not in time
        ProtocolError,   ///< it answered with an error
    };
    HttpAnswer::Result Result = Result::ConnectionError;
    int Status = 0;
    std::string Body;
    std::string Error; ///< for the log
};

/// Requests to servers. An answer comes at the start of a frame, never within the call that asked.
class Http {
public:
    using Answered = std::function<void(const HttpAnswer&)>;
    using Progress = std::function<void(std::int64_t bytesReceived)>;

    Http();
    ~Http();
    /// The number is for `Abort`.
    int Send(const HttpRequest& request, Answered answered, Progress progress = {});
    /// Nobody hears of the request again.
    void Abort(int request);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

} // namespace engine
