#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// Where an URL leads; empty for one that cannot be read.
struct Address {
    explicit Address(const std::string& url);
    std::string Scheme, Host;
    int Port = 0;
    bool IsLoopback = false;

    bool IsEncrypted() const { return Scheme == "https" || Scheme == "wss"; }
    bool operator==(const Address&) const = default;
};

struct HttpRequest {
    std::string Url;
    std::string Method = "GET";
    std::string Body;
    std::vector<std::pair<std::string, std::string>> Headers;
    double TimeoutSeconds = 35;
    /// The size of a file, which may take as long as bytes come. Any other answer is short, and whole when the time is
    /// up.
    std::int64_t DownloadBytes = 0;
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
    /// Whether the server of that URL takes a connection within so many seconds. Nothing is sent.
    int Ping(const std::string& url, double seconds, std::function<void(bool reached)> reached);
    /// Nobody hears of the request again.
    void Abort(int request);

    /// Somebody has not heard their answer yet.
    bool IsBusy() const;
    /// For games whose frames run faster than a network: holds on until all servers have answered.
    void AwaitAnswers(double seconds);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

} // namespace engine
