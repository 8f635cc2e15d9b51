/*
 * Carries a request from its preparation to its end. `Send` puts it into its group's queue,
 * `Start` hands it to the HTTP client, `Take` judges the answer, and `End` tells the observers and
 * lets the queue go on through `Done`. `Cancel` ends it without telling anybody. The sender must
 * outlive its requests, which hold a reference to it.
 */
#include "game/dating/net/Request.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/Text.h"
#include "engine/platform/Device.h"

#include <algorithm>

namespace DatingSim {
namespace {

constexpr std::size_t LongestErrorText = 500;

template<class... Arguments>
void TellAll(const Request::Observers<Arguments...>& observers, std::type_identity_t<Arguments>... arguments) {
    // One that fails must not keep the others, or the queue, waiting for ever.
    for (const auto& observer : observers)
        if (observer.first.Alive() && observer.second)
            engine::Guard("answer of a server", [&] { observer.second(arguments...); });
}

/// A server may quote what it was sent, and error texts get shown and logged.
std::string WithoutSecrets(std::string error, const engine::HttpRequest& sent) {
    // Only what follows the scheme is replaced, so a token quoted on its own is found too. This
    // comes before the cut to 500, which could leave part of a token that no longer matches.
    constexpr std::string_view Scheme = "Bearer ";
    for (const auto& [name, value] : sent.Headers)
        if (value.starts_with(Scheme) && value.size() > Scheme.size())
            error = text::Replace(std::move(error), value.substr(Scheme.size()), "***");
    return std::string(text::Start(error, LongestErrorText));
}

} // namespace

bool IsPrintable(std::string_view text) {
    return std::ranges::all_of(text, [](char c) { return c >= ' ' && c <= '~'; });
}

// ---------------------------------------------------------------- one request

void Request::Send() {
    if (_state != State::Prepared) return;
    _state = State::Waiting;
    _sender.Enqueue(shared_from_this());
}

// Must be called before this request starts and before `next` is sent. `next` loses its own group
// so that it need not queue, and `Start` sends it right behind this one.
void Request::DoAsParallelAfter(const std::shared_ptr<Request>& next) {
    next->_group = RequestGroups::WithoutQueue;
    next->_held = true;
    _dependents.push_back(next);
}

void Request::Start() {
    _state = State::InProcess;
    TellAll(std::exchange(OnStart, {}));
    _number =
        engine::Single<engine::Http>().Send(_http, [request = weak_from_this()](const engine::HttpAnswer& answer) {
            if (auto alive = request.lock()) alive->Take(answer);
        });
    for (const auto& next : _dependents) next->Send();
}

void Request::Take(const engine::HttpAnswer& answer) {
    using Result = enum engine::HttpAnswer::Result;
    if (answer.Result != Result::Success)
        return End((answer.Result == Result::ProtocolError ? "ProtocolError.\n " : "ConnectionError.\n ") +
                   answer.Body);
    if (auto fault = _read(answer.Body)) return End("DataProcessingError.\n " + *fault);
    _answered = true;
    // A held request keeps its success back until the one it depends on ends; its failures above
    // are told at once.
    if (!_held) End(std::nullopt);
}

void Request::End(const std::optional<std::string>& error) {
    // `Done` removes the queue's pointer to this request, which may be the last one, so `self`
    // keeps the object alive to the end.
    auto self = shared_from_this();
    _state = State::Ended;
    auto completions = std::exchange(OnComplete, {});
    auto errors = std::exchange(OnError, {});
    if (error)
        TellAll(errors, WithoutSecrets(*error, _http));
    else
        TellAll(completions);
    TellAll(std::exchange(OnFinish, {}), !error);
    // Until here this request still holds its place, so what the observers send into the same
    // queue waits instead of starting at once.
    _sender.Done(*this);

    for (const auto& next : std::exchange(_dependents, {})) {
        next->_held = false;
        // A dependent that has its answer ends now, with this one's error if there is one; one
        // still under way is no longer held and ends by its own answer.
        if (next->_answered && next->IsPending()) next->End(error);
    }
}

void Request::Cancel() {
    if (_state == State::InProcess) engine::Single<engine::Http>().Abort(_number);
    _state = State::Ended;
    OnStart = OnComplete = {};
    OnError = {};
    OnFinish = {};
}

// ---------------------------------------------------------------- the groups

std::shared_ptr<Request> NetworkSender::PrepareRequest(const char* method, const std::string& url, std::string body,
                                                       RequestGroups group, Request::Reader read) {
    // Names under `.invalid` are reserved and do not resolve, so an empty URL fails through the
    // usual error path.
    engine::HttpRequest http{.Url = url.empty() ? "https://nowhere.invalid" : url, .Method = method};
    if (!body.empty()) http.Headers.emplace_back("Content-Type", "application/json");
    if (!Token.empty()) http.Headers.emplace_back("Authorization", Token);
    http.Headers.emplace_back("x-app-version", engine::Single<engine::Device>().ApplicationVersion);
    http.Body = std::move(body);
    return std::make_shared<Request>(*this, std::move(http), group, std::move(read));
}

void NetworkSender::Enqueue(const std::shared_ptr<Request>& request) {
    auto& queue = _queueGroups[request->_group];
    queue.push_back(request);
    if (request->_group == RequestGroups::WithoutQueue || queue.size() == 1) request->Start();
}

void NetworkSender::Done(const Request& request) {
    const RequestGroups group = request._group;
    auto& queue = _queueGroups[group];
    std::erase_if(queue, [&](const auto& queued) { return queued.get() == &request; });
    if (!queue.empty() && queue.front()->_state == Request::State::Waiting) std::shared_ptr(queue.front())->Start();
}

void NetworkSender::Clear() {
    // The first of a queue is in flight and stays, so of three queued requests the last two are
    // cancelled, from the back.
    for (auto& [group, queue] : _queueGroups)
        for (std::size_t stay = group == RequestGroups::WithoutQueue ? 0 : 1; queue.size() > stay; queue.pop_back())
            queue.back()->Cancel();
}

bool NetworkSender::IsPosting() const {
    return std::ranges::any_of(_queueGroups, [](const auto& group) {
        return std::ranges::any_of(group.second, [](const auto& request) { return request->_http.Method != "GET"; });
    });
}

} // namespace DatingSim
