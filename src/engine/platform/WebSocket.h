#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

class QWebSocket;

namespace engine {

/// One end of a socket for texts. What happens on it is told at the start of a frame, never within a call.
class WebSocket {
public:
    enum class State { Connecting, Open, Closing, Closed };
    static constexpr int Normal = 1000, Broken = 1006;
    using Headers = std::vector<std::pair<std::string, std::string>>;

    WebSocket();
    /// The end that a server got; it is open.
    explicit WebSocket(std::unique_ptr<QWebSocket> accepted);
    /// Closes it, and tells nobody here.
    ~WebSocket();

    /// In the place of the connection it had.
    void Open(const std::string& url, const Headers& headers = {});
    /// Does nothing unless it is open.
    void Send(const std::string& text);
    void Close(int code = Normal);
    State Status() const;

    std::function<void()> OnOpen;
    std::function<void(const std::string&)> OnMessage;
    /// With the code of the closing frame; `Broken` when none came, or the connection was refused.
    std::function<void(int code)> OnClose;

private:
    struct Line;
    std::shared_ptr<Line> _line;
};

} // namespace engine
