#pragma once

#include "engine/Log.h"
#include "game/dating/net/Network.h"
#include "support/LocalServer.h"

#include <mutex>

/// The app's side of the wire, before a server that says what the test tells it to.
struct Wire {
    engine::Runtime Fresh;
    std::function<LocalServer::Answer(const LocalServer::Request&)> Answer;
    engine::Lifetime Life;

    Wire() {
        engine::Single<engine::Log>().ToConsole = false;
        DatingSim::Servers::UseOne(_server.Url());
        AnswerWith("null");
    }
    void AnswerBare(std::string body, int status = 200) {
        Answer = [=](auto&) { return LocalServer::Answer{status, body}; };
    }
    void AnswerWith(const std::string& data) { AnswerBare(R"({"status":200,"error":"","data":)" + data + "}"); }
    std::vector<LocalServer::Request> Heard() {
        std::lock_guard lock(_mutex);
        return _heard;
    }
    static bool Rest() {
        return PassUntil([] { return !engine::Single<engine::Http>().IsBusy(); });
    }

    /// The reply written anew, which shows what was understood of it; or the text of the failure.
    template<class Reply> std::string Ask(const DatingSim::Prepared<Reply>& request) {
        std::string outcome = "nothing";
        request.For(Life)
            .DoOnError([&](const std::string& error) { outcome = error; })
            .DoOnCompleteAndSend([&](const Reply& reply) {
                if constexpr (std::is_same_v<Reply, DatingSim::NoReply>)
                    outcome = "null";
                else
                    outcome = json::Write(reply);
            });
        Rest();
        return outcome;
    }

private:
    std::mutex _mutex;
    std::vector<LocalServer::Request> _heard;
    LocalServer _server{[this](const LocalServer::Request& request) {
        {
            std::lock_guard lock(_mutex);
            _heard.push_back(request);
        }
        return Answer(request);
    }};
};
