/*
 * Answers the dating app's HTTP and WebSocket requests from a local `Town`, on the frames of the
 * loop. The constructor fills a table of routes; `OnRequest` turns web pages away, finds the
 * route, and inside `Transact` checks the caller and runs the handler. `Transact` puts one piece
 * of work into one database transaction and sends the pushes queued in `_outbox` only once that
 * has succeeded. `OnFrame` takes the same path for what the townsfolk do on their own, led by
 * `_nextDue`, which `Transact` reads anew after each success. `EmbeddedStandIn` holds the instance
 * that runs inside the game.
 */
#include "game/dating/standin/StandIn.h"

#include "engine/Log.h"
#include "engine/platform/Secrets.h"
#include "engine/time/Loop.h"
#include "game/dating/api/Endpoints.h"
#include "game/dating/model/Limits.h"
#include "game/dating/net/Network.h"
#include "game/dating/standin/EmbeddedStandIn.h"
#include "game/dating/standin/OwnChance.h"

#include <filesystem>

namespace DatingSim {
namespace {

/// A body that is too large is still told so; only far beyond that the line is cut.
constexpr std::size_t MostBytesKept = 4 << 20;
constexpr std::int64_t SecondsBetweenCopies = 60;

// An empty folder stays an empty path, which `Town` takes as "in memory". A folder that cannot be
// made throws a `std::filesystem::filesystem_error`; that is a `std::runtime_error`, so `Address`
// catches it.
std::string FileIn(const std::string& folder) {
    if (folder.empty()) return {};
    std::filesystem::create_directories(folder);
    return folder + "/dating-server.sqlite";
}

engine::Random ChanceFor(const std::string& folder) {
    engine::Random chance;
    if (folder.empty()) chance.Seed(1); // a test or a bot, which want the same town every time
    return chance;
}

// `data` goes in as it is and must be JSON already, while `error` is plain text and gets its
// quotes here. A 404 with the text "gone" and the data "null" becomes
// {"status":404,"error":"gone","data":null}.
std::string Envelope(int status, const std::string& error, const std::string& data) {
    return R"({"status":)" + std::to_string(status) + R"(,"error":)" + json::Write(error) + R"(,"data":)" + data + "}";
}

// A refusal has the envelope even on routes whose good answers go without one.
engine::HttpServer::Answer Refused(const Refusal& refusal) {
    return {refusal.Status, Envelope(refusal.Status, refusal.Text, "null")};
}

constexpr Refusal NoPages{403, "web pages are not served"};

/// A page that the player has open may ask this machine too. It names itself, or comes by a name of its own for it.
bool IsFromWebPage(const engine::HttpServer::Request& request) {
    // The port is cut off at the last colon, so "localhost:8080" is compared as "localhost".
    // Without a colon `rfind` gives `npos` and the whole header is kept. A missing host header
    // leaves an empty name, which counts as a web page.
    const std::string host = request.Header("host");
    const std::string name = host.substr(0, host.rfind(':'));
    return !request.Header("origin").empty() || (name != "127.0.0.1" && name != "localhost");
}

/// What `each` gives for those among the ids whom the caller may see, once for each.
template<class Each> auto ForVisible(Town& town, Town::Id me, const SearchIds& ids, Each each) {
    // The result keeps the order in which ids first appear: b, a, b gives b, a. An id that cannot
    // be seen is left out silently, so one of them does not spoil the whole batch as
    // `RequireVisible` would.
    std::vector<decltype(each(me))> entries;
    std::set<std::string> done;
    for (Town::Id id : ids)
        if (done.insert(id).second && town.IsVisible(me, id)) entries.push_back(each(id));
    return entries;
}

} // namespace

// The hooks, handlers and the frame callback hold `this`, so the object must stay where it was
// built. `_chance` and `_town` are declared before `_townsfolk`, whose constructor already uses
// both.
StandIn::StandIn(const std::string& folder, int port)
    : _chance(ChanceFor(folder)), _town(FileIn(folder)), _server(port, MostBytesKept) {
    // A player is online for as long as a push line of theirs is held; townsfolk have no line and
    // keep hours of their own.
    _town.Hooks.IsOnline = [this](Town::Id user) { return IsListening(user) || Townsfolk::IsOnline(user); };
    // Only queues. A push sent from here could tell of a change that the transaction then undoes.
    _town.Hooks.Push = [this](Town::Id to, PushData data) { _outbox.emplace_back(to, std::move(data)); };
    ServeAccounts();
    ServeMatching();
    ServeChats();
    ServeRoom();
    _server.OnRequest = [this](const Request& request) { return OnRequest(request); };
    _server.OnUpgrade = [this](const Request& request) { return OnUpgrade(request); };
    _server.OnSocket = [this](const Request& request, auto socket) { OnSocket(request, std::move(socket)); };
    // Deeds are stored in the database, so a town loaded from a file may already have some waiting
    // from an earlier run.
    _nextDue = _townsfolk.NextDue();
    _frames = engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { OnFrame(); });
}

// ---------------------------------------------------------------- the routes

template<class Body, class Reply, class Handler>
void StandIn::Serve(const Endpoint<Body, Reply>& endpoint, Handler handler, Access needs) {
    // Wraps a typed handler so that routes with different bodies and replies fit into one table.
    // The handler is copied into the route and runs long after this method has returned, so it
    // must not hold references to locals.
    _routes.push_back({endpoint, needs, [handler](const Call& call) -> std::string {
                           Body body;
                           // What is sent to a `NoBody` endpoint is never parsed, so even an
                           // unreadable body does no harm there. Elsewhere a `json::Error` leaves
                           // through `Transact` and becomes a 400.
                           if constexpr (!std::is_same_v<Body, NoBody>) json::Read(call.Sent.Body, body);
                           if constexpr (std::is_same_v<Reply, NoReply>) {
                               handler(call, body);
                               return "null";
                           } else {
                               return json::Write<Reply>(handler(call, body));
                           }
                       }});
}

void StandIn::ServeAccounts() {
    using namespace Endpoints;
    Serve(
        ServerTime, [](auto&, auto&) { return IntData{Town::Now()}; }, Access::Anybody);
    // Open to anybody because a new player has nothing to prove yet. An empty `PlayerId` asks for
    // a new account; with any other, the header is checked here instead of in `OnRequest`.
    auto registerOrLogIn = [this](const Call& call, const LoginBody& body) {
        if (body.PlayerId.empty()) {
            // Zero lies before any current time, so the next frame makes a copy instead of waiting
            // out the minute.
            _nextCopy = 0; // who lost the account would lose everything
            // Runs before `Register`, so it reaches only the accounts that were there before the
            // new one; `NOT folk` spares the townsfolk.
            if (IsForOnePlayer) _town.Data().Run("UPDATE accounts SET listed = 0 WHERE NOT folk");
            return _town.Register();
        }
        return _town.LogIn(_town.Authenticate(call.Sent.Header("authorization")), body.PlayerId);
    };
    Serve(GetUserData, registerOrLogIn, Access::Anybody);
    Serve(SetUserData, [this](auto& call, auto& body) { _town.SetUserData(call.Me, body); });
    Serve(GetUserInfo, [this](auto& call, auto&) { return _town.Info(call.Me); });
    Serve(SetUserInfo, [this](auto& call, auto& body) { _town.Update(call.Me, body); });
    // `RequireVisible` either throws or gives the same id back, so the check and the use of the id
    // stay in one expression.
    Serve(Fame, [this](auto& call, auto& body) { return _town.Fame(_town.RequireVisible(call.Me, body.SearchId)); });
    Serve(MyTags, [this](auto& call, auto&) { return _town.Tags(call.Me); });
    Serve(UserTags,
          [this](auto& call, auto& body) { return _town.Tags(_town.RequireVisible(call.Me, body.SearchId)); });
    Serve(SetTags, [this](auto& call, auto& body) { _town.SetTags(call.Me, body.Tags); });
    Serve(AddTags, [this](const Call& call, const TagsBody& body) {
        // `SetTags` gets the whole list and not just the additions. With a, b stored and b, c
        // sent, it is handed a, b, b, c.
        auto tags = _town.Tags(call.Me);
        tags.insert(tags.end(), body.Tags.begin(), body.Tags.end());
        _town.SetTags(call.Me, tags);
    });
    Serve(RemoveTags, [this](const Call& call, const TagsBody& body) {
        auto tags = _town.Tags(call.Me);
        // Tags that the account does not have are passed over: removing b, x from a, b leaves a.
        std::erase_if(tags, [&](const std::string& tag) { return std::ranges::count(body.Tags, tag) > 0; });
        _town.SetTags(call.Me, tags);
    });
    Serve(PushToken, [](auto&, auto&) {}); // the open line is the address; the token adds nothing to it
    Serve(Notifications, [this](auto& call, auto& body) { _town.SetRejectsNotifications(call.Me, body.Reject); });
}

void StandIn::ServeMatching() {
    using namespace Endpoints;
    // `PathToken` is what follows the route's path in the request. No filter at all is `nullopt`,
    // which differs from a filter with empty fields.
    Serve(Search, [this](auto& call, auto&) { return _town.Search(call.Me, call.PathToken, std::nullopt); });
    Serve(FilteredSearch, [this](auto& call, auto& filter) { return _town.Search(call.Me, call.PathToken, filter); });
    Serve(BestChoices, [this](auto& call, auto& filter) { return _town.BestChoices(call.Me, filter); });
    // Builds the full candidate but passes on just these five fields.
    Serve(SearchUserInfo, [this](const Call& call, const UserBody& body) {
        const SearchCandidateTemp user = _town.Candidate(_town.RequireVisible(call.Me, body.SearchId));
        return SearchCandidateInfoTemp{user.SearchId, user.Profile, user.Country, user.City, user.IsOnline};
    });
    Serve(WhoLikesMe, [this](auto& call, auto&) { return _town.WhoLikes(call.Me); });
    Serve(Matches, [this](auto& call, auto&) { return _town.Matches(call.Me); });
    Serve(Like, [this](auto& call, auto& body) { return _town.Like(call.Me, body.SearchId); });
    Serve(Dislike, [this](auto& call, auto& body) { _town.Dislike(call.Me, body.SearchId); });
    Serve(Ban, [this](auto& call, auto& body) { _town.Report(call.Me, body.SearchId, body.ReasonId); });
}

void StandIn::ServeChats() {
    using namespace Endpoints;
    // Shared by the single and the batch form of a request. The routes below capture them by
    // value, since these two locals are gone by the time a request arrives.
    auto online = [this](Town::Id id) { return OnlineStatusData{id, _town.Hooks.IsOnline(id)}; };
    auto candidate = [this](Town::Id id) { return _town.Candidate(id); };
    Serve(Online, [=, this](auto& call, auto& body) { return online(_town.RequireVisible(call.Me, body.SearchId)); });
    Serve(OnlineBatch, [=, this](auto& call, auto& ids) { return ForVisible(_town, call.Me, ids, online); });
    Serve(Partner,
          [=, this](auto& call, auto& body) { return candidate(_town.RequireVisible(call.Me, body.SearchId)); });
    Serve(PartnerBatch, [=, this](auto& call, auto& ids) { return ForVisible(_town, call.Me, ids, candidate); });

    Serve(Chats, [this](auto& call, auto&) { return _town.Chats(call.Me); });
    Serve(History, [this](auto& call, auto& body) { return _town.History(call.Me, body.SearchId, body.Offset); });
    Serve(NewMessages, [this](auto& call, auto& body) { return _town.NewMessages(call.Me, body.SearchId); });
    Serve(MarkRead, [this](auto& call, auto& body) { _town.MarkRead(call.Me, body.SearchId); });
    Serve(ReadMarks, [this](auto& call, auto&) { return _town.ReadMarks(call.Me); });
    Serve(SendMessage, [this](auto& call, auto& body) {
        return MessageResultData{_town.Send(call.Me, body.SearchId, body.Message)};
    });
    // A message is named by its partner and its `ReceivedAt` time, so the app has to send back the
    // very time it was given.
    Serve(LikeMessage,
          [this](auto& call, auto& body) { _town.SetHeart(call.Me, body.SearchId, body.ReceivedAt, true); });
    Serve(UnlikeMessage,
          [this](auto& call, auto& body) { _town.SetHeart(call.Me, body.SearchId, body.ReceivedAt, false); });
    Serve(LikedMessages, [this](auto& call, auto& body) { return _town.Hearts(call.Me, body.SearchId); });
    // The inner lambda may capture by reference, because `ForVisible` has finished with it before
    // it returns.
    Serve(LikedMessagesBatch, [this](const Call& call, const SearchIds& ids) {
        return ForVisible(_town, call.Me, ids, [&](Town::Id id) {
            return LikedMessagesEntry{id, _town.Hearts(call.Me, id)};
        });
    });

    Serve(AllGifts, [](auto&, auto&) { return Town::Catalogue(); });
    Serve(MyGifts, [this](auto& call, auto&) { return _town.PersonalGifts(call.Me); });
    Serve(UserGifts,
          [this](auto& call, auto& body) { return _town.GiftsOf(_town.RequireVisible(call.Me, body.SearchId)); });
    // `Info` is read after the gift, so the reply shows the account as the gift has left it.
    Serve(SendGift, [this](const Call& call, const GiftBody& body) {
        _town.SendGift(call.Me, body.SearchId, body.GiftId);
        return _town.Info(call.Me);
    });
}

void StandIn::ServeRoom() {
    using namespace Endpoints;
    // The account is proved by a header of its own here, so the check cannot be left to
    // `OnRequest`. The later room requests are `RoomGuest` instead: for them `_room` reads the
    // "authorization" header and says who is calling.
    auto connect = [this](const Call& call, const RoomConnectBody& body) {
        return _room.Connect(_town.Authenticate(call.Sent.Header(DatingTokenHeader)), body);
    };
    Serve(RoomConnect, connect, Access::Anybody);
    Serve(
        RoomHistory, [this](auto&, auto& body) { return _room.History(body); }, Access::RoomGuest);
    Serve(
        RoomMembers, [this](auto&, auto&) { return _room.Members(); }, Access::RoomGuest);
    Serve(
        RoomMessage, [this](auto& call, auto& body) { _room.Post(call.Me, body); }, Access::RoomGuest);
}

// Routes that nobody asked for are listed with 0. Requests refused after the route was found count
// too, and those on a path ending in a slash are added up under that path.
std::map<std::string, int> StandIn::Counts() const {
    std::map<std::string, int> counts;
    for (const Route& route : _routes) counts[std::string(route.Where.Method) + " " + route.Where.Path] = route.Count;
    return counts;
}

// ---------------------------------------------------------------- serving

void StandIn::Transact(const std::function<void(Town&)>& work) {
    // When `work` throws, the exception passes through to the caller: nothing is pushed and
    // `_nextDue` keeps its old value.
    const OwnChance own(_chance);
    // Pushes left over from work that failed tell of things that were undone, so they must go
    // before new ones are queued.
    _outbox.clear();
    _town.Data().Transaction([&] { work(_town); });
    // Any work may have planned or used up a deed. This also wakes the townsfolk again after
    // `OnFrame` has put them to rest.
    _nextDue = _townsfolk.NextDue();
    // The queue is emptied before the first push goes out. Somebody with two open lines gets the
    // push on both, and somebody with none misses it.
    for (const auto& [to, data] : std::exchange(_outbox, {}))
        for (auto [line, end] = _pushLines.equal_range(to); line != end; ++line) line->second->Send(json::Write(data));
}

StandIn::Answer StandIn::OnRequest(const Request& request) {
    if (IsFromWebPage(request)) return Refused(NoPages);
    // A path that ends in a slash matches whatever begins with it; others must be equal. The first
    // match in the order of registration wins.
    auto route = std::ranges::find_if(_routes, [&](const Route& known) {
        const std::string_view path = known.Where.Path;
        return request.Method == known.Where.Method &&
               (path.ends_with('/') ? request.Path.starts_with(path) : request.Path == path);
    });
    if (route == _routes.end()) return Refused({404, "there is no such request"});
    ++route->Count;
    // Checked before anything is parsed or a transaction is begun.
    if (request.Body.size() > Limits::BodyBytes) return Refused({413, "the request is too large"});
    try {
        std::string data;
        // The caller is checked inside the transaction too, so a `Refusal` from there or from the
        // handler undoes everything before it is turned into an answer below.
        Transact([&](Town&) {
            // For a route "/find/" and a request "/find/abc" the token is "abc"; for an exact
            // match it is empty. `Me` stays empty on routes open to anybody.
            Call call{request, {}, request.Path.substr(std::string_view(route->Where.Path).size())};
            if (route->Needs == Access::Account) call.Me = _town.Authenticate(request.Header("authorization"));
            if (route->Needs == Access::RoomGuest) call.Me = _room.Authenticate(request.Header("authorization"));
            data = route->Serve(call);
        });
        return {200, route->Where.HasEnvelope() ? Envelope(200, "", data) : data};
    } catch (const Refusal& refusal) {
        return Refused(refusal);
    } catch (const json::Error&) {
        return Refused({400, "the request cannot be read"});
    } catch (const engine::DatabaseError& failure) {
        engine::LogWarning(std::string("the stand-in cannot keep its data: ") + failure.what());
        return Refused({503, "the server cannot keep its data"});
    }
}

// An empty answer lets the socket through to `OnSocket`. The account is checked here only to
// refuse early with a proper status; its id is not kept.
StandIn::Answer StandIn::OnUpgrade(const Request& request) {
    if (IsFromWebPage(request)) return Refused(NoPages);
    if (request.Path == Endpoints::RoomSocket) return {};
    if (request.Path != PushClient::Path) return Refused({404, "there is no such socket"});
    try {
        _town.Authenticate(request.Header("authorization"));
        return {};
    } catch (const Refusal& refusal) {
        return Refused(refusal);
    }
}

void StandIn::OnSocket(const Request& request, std::unique_ptr<engine::WebSocket> socket) {
    if (request.Path == Endpoints::RoomSocket) return _room.Take(std::move(socket));
    // Asked again because `OnUpgrade` passes nothing on, and the line has to be filed under its
    // owner.
    const std::string me = _town.Authenticate(request.Header("authorization"));
    socket->Send(json::Write(PushData{{"token", engine::SecureRandomHex(16)}}));
    // Filed before the transaction below, so that its owner already counts as online and can
    // receive pushes from it. A second line of the same owner joins the first instead of replacing
    // it.
    _pushLines.emplace(me, std::move(socket));
    try {
        Transact([&](Town&) { _townsfolk.OnOnline(me); });
    } catch (const engine::DatabaseError&) { // the next request tells of it
    }
}

bool StandIn::IsListening(Town::Id user) const { return _pushLines.contains(user); }

void StandIn::OnFrame() {
    // Closed lines go first, so that the deeds below see who is really still online.
    std::erase_if(_pushLines,
                  [](const auto& line) { return line.second->Status() == engine::WebSocket::State::Closed; });
    try {
        // At most one deed is done in a frame. `Transact` then finds the next one, so three that
        // are overdue take three frames.
        if (_nextDue && *_nextDue <= Town::Now()) Transact([this](Town&) { _townsfolk.DoNext(); });
        if (_room.IsChatterDue()) Transact([this](Town&) { _room.Chatter(); });
        _room.Serve();
    } catch (const engine::DatabaseError& failure) {
        engine::LogWarning(std::string("the townsfolk rest until the next request: ") + failure.what());
        // Without this the same overdue deed would fail again, and be logged, on every frame. The
        // next `Transact` that succeeds sets the time again.
        _nextDue.reset();
    }
    if (_nextCopy <= Town::Now()) KeepCopy();
}

void StandIn::KeepCopy() {
    // Set before the attempt, so that a failure also waits: tried at 1000, it is tried again at
    // 1060 and not on the next frame.
    _nextCopy = Town::Now() + SecondsBetweenCopies;
    try {
        _town.KeepCopy();
    } catch (const std::runtime_error& failure) { // no room, or no right
        engine::LogWarning(std::string("the town gets no second copy: ") + failure.what());
    }
}

// ---------------------------------------------------------------- inside the game

namespace EmbeddedStandIn {
namespace {
// `Server` is null both before the first try and after a failed one; `Tried` tells the two apart.
struct Held {
    std::unique_ptr<StandIn> Server;
    bool Tried = false;
};
} // namespace

std::string Address(const std::string& folder) {
    auto& held = engine::Single<Held>();
    try {
        // The flag is set before the server is built, so a start that throws is not repeated.
        // Later calls then return an empty address at once.
        if (!std::exchange(held.Tried, true)) {
            held.Server = std::make_unique<StandIn>(folder);
            held.Server->IsForOnePlayer = true;
        }
    } catch (const std::runtime_error& failure) {
        engine::LogWarning(std::string("the stand-in of the dating server cannot start: ") + failure.what());
    }
    return held.Server ? held.Server->Url() : std::string();
}

// Null until `Address` has started the server, and for good if that failed. The caller does not
// own it.
StandIn* Running() { return engine::Single<Held>().Server.get(); }

} // namespace EmbeddedStandIn
} // namespace DatingSim
