/*
 * Answers HTTP requests on the loopback interface from one background thread, with whatever answer
 * the given function returns. The constructor opens the socket and starts the thread; for each
 * connection, Serve reads one request, calls the function and writes the answer, whole or in
 * pieces, before the connection is closed. The test's own thread meets the server through its
 * address and the count of pieces sent. PassUntil is the other half: it keeps the engine's loop
 * going on the calling thread while the server works.
 */
#pragma once

#include "engine/Runtime.h"
#include "engine/time/Loop.h"

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <functional>
#include <map>
#include <sstream>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

/// A small server on this machine, for what the game does with answers. It answers one request after another.
class LocalServer {
public:
    struct Request {
        std::string Method, Path, Body;
        std::map<std::string, std::string> Headers; ///< names in small letters
    };
    struct Answer {
        int Status = 200;
        std::string Body;
        std::string Location; ///< of a redirect
        int Pieces = 0;       ///< the body comes so often, and nobody says beforehand how long that is
    };

    explicit LocalServer(std::function<Answer(const Request&)> answer) : _answer(std::move(answer)) {
        _socket = socket(AF_INET, SOCK_STREAM, 0);
        // The port stays 0, which lets the system pick a free one, so servers in parallel test
        // runs do not collide; getsockname then tells which it was.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 8);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        // Started last, when the port is known and the other members that Serve uses are ready.
        _thread = std::thread([this] {
            for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) Serve(client);
        });
    }
    // The order matters: shutdown makes the waiting accept fail, which ends the loop, and only
    // after the join is the socket closed, so the thread never calls accept on a number that is
    // already free again.
    ~LocalServer() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }
    /// Pieces that went out before the other side hung up.
    int Taken() const { return _taken; }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(_port); }

private:
    void Serve(int client) {
        std::string text;
        char part[4096];
        std::size_t head = text.npos, length = 0;
        Request request;
        // Reads until the blank line is found and then until the body is complete. With the blank
        // line at 50 and a Content-Length of 10, that takes 50 + 4 + 10 = 64 bytes.
        while (head == text.npos || text.size() < head + 4 + length) {
            ssize_t got = recv(client, part, sizeof part, 0);
            if (got <= 0) return;
            text.append(part, static_cast<std::size_t>(got));
            // Headers are parsed once, in the round that finds the blank line; later rounds only
            // add to the body.
            if (head != text.npos || (head = text.find("\r\n\r\n")) == text.npos) continue;
            std::istringstream lines(text.substr(0, head));
            std::string line;
            lines >> request.Method >> request.Path;
            // Drops the rest of the request line, the protocol version, so that the loop starts at
            // the first header.
            std::getline(lines, line);
            while (std::getline(lines, line)) {
                auto colon = line.find(": ");
                std::string name = line.substr(0, colon);
                std::transform(name.begin(), name.end(), name.begin(), [](char c) { return char(std::tolower(c)); });
                // For "Content-Length: 10\r" the colon is at 14 and the \r at 18, so 18 - 14 - 2 =
                // 2 characters are kept. The last header has no \r, because the text was cut
                // before it; the count is then huge and substr stops at the end of the line.
                request.Headers[name] = line.substr(colon + 2, line.find('\r') - colon - 2);
            }
            if (request.Headers.count("content-length")) length = std::stoul(request.Headers["content-length"]);
        }
        request.Body = text.substr(head + 4);
        Answer answer = _answer(request);
        std::string sent = "HTTP/1.1 " + std::to_string(answer.Status) + " Answer\r\n" +
                           (answer.Location.empty() ? "" : "Location: " + answer.Location + "\r\n") +
                           "Connection: close\r\n";
        if (!answer.Pieces) {
            Write(client, sent + "Content-Length: " + std::to_string(answer.Body.size()) + "\r\n\r\n" + answer.Body);
            return;
        }
        std::ostringstream lines;
        // A chunk starts with its size in hexadecimal: a body of 26 bytes is announced as "1a".
        lines << std::hex << answer.Body.size() << "\r\n" << answer.Body << "\r\n";
        const std::string piece = lines.str();
        Write(client, sent + "Transfer-Encoding: chunked\r\n\r\n");
        while (_taken < answer.Pieces && Write(client, piece)) ++_taken;
        // A chunk of size zero tells the reader that the body is complete.
        Write(client, "0\r\n\r\n");
    }

    static bool Write(int client, std::string_view bytes) {
        while (!bytes.empty()) {
            // send may take only some of the bytes, hence the loop. MSG_NOSIGNAL turns a
            // connection that was hung up into an error result, where a signal would end the whole
            // test program.
            const ssize_t taken = send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (taken < 0) return false;
            bytes.remove_prefix(static_cast<std::size_t>(taken));
        }
        return true;
    }

    // Runs on the server's thread, so whatever it shares with the test needs its own protection.
    std::function<Answer(const Request&)> _answer;
    int _socket = -1, _port = 0;
    // Atomic because the server's thread counts while the test reads.
    std::atomic<int> _taken = 0;
    std::thread _thread;
};

/// Runs frames in real time until something is so; false when it does not happen within seconds.
inline bool PassUntil(const std::function<bool()>& done) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    // Asked before the first frame, so no frame runs when it is so already.
    while (!done()) {
        if (std::chrono::steady_clock::now() > end) return false;
        engine::Single<engine::Loop>().Advance(0.001);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
