#pragma once

#include "engine/Random.h"
#include "engine/Signal.h"
#include "engine/platform/HttpServer.h"
#include "game/dating/standin/Room.h"
#include "game/dating/standin/Townsfolk.h"

namespace DatingSim {

/// Stands in for all the servers of the dating app, on one port of this machine. It serves what the app sends and
/// nothing more. It lives on the frames of the loop, and takes its time from the clock.
class StandIn {
public:
    /// With its data in a file of that folder, or in memory for an empty one; on a free port for 0. Throws when it can
    /// have neither.
    explicit StandIn(const std::string& folder, int port = 0);

    /// Who registers has lost the account they had, and does not want to meet themselves.
    bool IsForOnePlayer = false;

    std::string Url() const { return "http://127.0.0.1:" + std::to_string(_server.Port()); }
    /// Every route that is served, as "POST /api/chat/send_msg", and how often it was asked for.
    std::map<std::string, int> Counts() const;
    /// For tests and tools, which act as somebody in the town. All of it holds or none; a `Refusal` is thrown on.
    void Transact(const std::function<void(Town&)>& work);

private:
    using Request = engine::HttpServer::Request;
    using Answer = engine::HttpServer::Answer;
    enum class Access { Anybody, Account, RoomGuest };
    struct Call {
        const Request& Sent;
        std::string Me, PathToken;
    };
    struct Route {
        EndpointBase Where;
        Access Needs;
        /// Gives the data of the answer.
        std::function<std::string(const Call&)> Serve;
        int Count = 0;
    };

    template<class Body, class Reply, class Handler>
    void Serve(const Endpoint<Body, Reply>&, Handler, Access = Access::Account);
    void ServeAccounts();
    void ServeMatching();
    void ServeChats();
    void ServeRoom();

    Answer OnRequest(const Request& request);
    Answer OnUpgrade(const Request& request);
    void OnSocket(const Request& request, std::unique_ptr<engine::WebSocket> socket);
    void OnFrame();
    void KeepCopy();
    bool IsListening(Town::Id user) const;

    engine::Random _chance;
    Town _town;
    Townsfolk _townsfolk{_town, _chance};
    engine::HttpServer _server;
    Room _room{_town};
    std::vector<Route> _routes;
    std::multimap<std::string, std::unique_ptr<engine::WebSocket>> _pushLines;
    /// Held back until what it tells of is stored.
    std::vector<std::pair<std::string, PushData>> _outbox;
    std::optional<std::int64_t> _nextDue;
    std::int64_t _nextCopy = 0;
    engine::Subscription _frames;
};

} // namespace DatingSim
