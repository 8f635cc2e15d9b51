#pragma once

#include "engine/platform/WebSocket.h"

#include <map>

namespace engine {

/// Answers requests and takes sockets on one port, for this machine only.
class HttpServer {
public:
    struct Request {
        std::string Method, Path, Body;
        std::map<std::string, std::string> Headers; ///< names in small letters

        /// Empty when it was not sent.
        std::string Header(const std::string& name) const;
    };
    struct Answer {
        int Status = 200;
        std::string Json;
    };

    /// On a free port for 0. Throws when the port is taken. Who sends more than `bytesAtMost` at once is hung up on.
    HttpServer(int port, std::size_t bytesAtMost);
    ~HttpServer();
    int Port() const;

    /// Called as soon as a request is there, also between frames.
    std::function<Answer(const Request&)> OnRequest;
    /// Asked first: what to answer instead of opening a socket; status 200 lets it open.
    std::function<Answer(const Request&)> OnUpgrade;
    std::function<void(const Request&, std::unique_ptr<WebSocket>)> OnSocket;

private:
    class Inside;
    std::unique_ptr<Inside> _inside;
};

} // namespace engine
