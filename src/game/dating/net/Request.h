#pragma once

#include "engine/Lifetime.h"
#include "engine/platform/Http.h"

#include <deque>
#include <map>

namespace DatingSim {

/// The requests of a group go one after the other, those of `WithoutQueue` all at once.
enum class RequestGroups : std::uint16_t {
    DefaultQueue,
    WithoutQueue,
    UserInfoQueue,
    ChatsInfoQueue,
    ChatsMessagesInfoQueue,
    ChatsNewMessagesQueue,
    ChatLikesQueue,
    GiftsQueue,
    GiftsSendQueue,
    LikesInfoQueue,
    SearchFilterQueue,
    CurrencyQueue,
    PushTokenQueue,
};

class NetworkSender;

/// One request and who waits for it. Callers see it as a `Prepared` or an `Observed`.
class Request : public std::enable_shared_from_this<Request> {
public:
    /// Takes the body of an answer. Gives what is wrong with it; none when all is well.
    using Reader = std::function<std::optional<std::string>(const std::string& body)>;
    template<class... Arguments>
    using Observers = std::vector<std::pair<engine::Owner, std::function<void(Arguments...)>>>;

    Request(NetworkSender& sender, engine::HttpRequest http, RequestGroups group, Reader read)
        : _sender(sender), _http(std::move(http)), _group(group), _read(std::move(read)) {}

    /// Only the first call counts.
    void Send();
    /// Sent, and neither ended nor cancelled.
    bool IsPending() const { return _state == State::Waiting || _state == State::InProcess; }
    /// `next` goes out when this one does, and tells its success only after this one's.
    void DoAsParallelAfter(const std::shared_ptr<Request>& next);
    void SetHeader(std::string name, std::string value) { _http.Headers.emplace_back(name, value); }

    Observers<> OnStart, OnComplete;
    Observers<const std::string&> OnError;
    Observers<bool> OnFinish;

private:
    friend class NetworkSender;
    enum class State { Prepared, Waiting, InProcess, Ended };

    void Start();
    void Take(const engine::HttpAnswer& answer);
    void End(const std::optional<std::string>& error);
    void Cancel();

    NetworkSender& _sender;
    engine::HttpRequest _http;
    RequestGroups _group;
    Reader _read;
    State _state = State::Prepared;
    int _number = 0;
    std::vector<std::shared_ptr<Request>> _dependents;
    bool _held = false, _answered = false; ///< by the request it depends on
};

/// Gives requests their headers and their turn.
class NetworkSender {
public:
    /// With its scheme, as it goes into the header.
    std::string Token;

    /// An empty URL makes a request that fails.
    std::shared_ptr<Request> PrepareRequest(const char* method, const std::string& url, std::string body,
                                            RequestGroups group, Request::Reader read);
    /// Cancels, unheard, what waits in a queue and what runs without one.
    void Clear();
    /// Whether `Clear` would cancel something that changes anything on the server.
    bool IsPosting() const;

private:
    friend class Request;
    void Enqueue(const std::shared_ptr<Request>& request);
    void Done(const Request& request);

    /// The first of a queue is in flight.
    std::map<RequestGroups, std::deque<std::shared_ptr<Request>>> _queueGroups;
};

/// The answer of a request whose answer nobody reads.
struct NoReply {};

/// A request with somebody who waits for it. After a success come the completions and then the finishes, after a
/// failure the errors and then the finishes. An answer whose envelope is not 200, or that cannot be read, is a failure.
template<class Reply> class Observed {
public:
    Observed(std::shared_ptr<Request> request, std::shared_ptr<Reply> reply, engine::Owner owner)
        : Inner(std::move(request)), _reply(std::move(reply)), _owner(std::move(owner)) {}

    const Observed& DoOnStart(std::function<void()> action) const { return Add(Inner->OnStart, action); }
    const Observed& DoOnError(std::function<void(const std::string&)> action) const {
        return Add(Inner->OnError, action);
    }
    const Observed& DoOnFinish(std::function<void(bool)> action) const { return Add(Inner->OnFinish, action); }
    /// The action takes the reply, or nothing.
    template<class Action> const Observed& DoOnComplete(Action action) const {
        if constexpr (std::is_invocable_v<Action&>)
            return Add(Inner->OnComplete, action);
        else
            return Add(Inner->OnComplete, [reply = _reply, action]() mutable { action(std::as_const(*reply)); });
    }
    template<class Action> void DoOnCompleteAndSend(Action action) const { DoOnComplete(std::move(action)).Send(); }
    template<class Next> const Observed& DoAsParallelAfter(const Next& next) const {
        Inner->DoAsParallelAfter(next.Inner);
        return *this;
    }
    void Send() const { Inner->Send(); }

    std::shared_ptr<Request> Inner;

private:
    template<class Observers, class Action> const Observed& Add(Observers& observers, Action action) const {
        observers.emplace_back(_owner, std::move(action));
        return *this;
    }
    std::shared_ptr<Reply> _reply;
    engine::Owner _owner;
};

/// A request that has not left yet.
///
///     SearchAPI::DislikeRequest(id).Send();
///     UserAPI::GetFame(id).For(Home()).DoOnError(...).DoOnCompleteAndSend([](const std::optional<FameEntry>&) { ...
///     });
template<class Reply> struct [[nodiscard]] Prepared {
    std::shared_ptr<Request> Inner;
    std::shared_ptr<Reply> Answer;

    [[nodiscard]] Observed<Reply> For(engine::Owner owner) const { return {Inner, Answer, std::move(owner)}; }
    void Send() const { Inner->Send(); }
};

/// Fit for a header or a path as it is: printable ASCII.
bool IsPrintable(std::string_view text);

} // namespace DatingSim
