#pragma once

#include "engine/Json.h"
#include "game/dating/net/Request.h"
#include "game/dating/net/Servers.h"

#define KEYED_FIELD(pair) KEYED_FIELD_ pair
#define KEYED_FIELD_(member, key) ::reflect::MakeField<&Owner::member>(key),
/// As `FIELDS`, for a record whose keys on the wire are not its names: `KEYED_FIELDS(Self, (SearchId, "search_id"))`.
#define KEYED_FIELDS(Self, ...)                                                                                        \
    using FieldsOwner = Self;                                                                                          \
    using FieldsBase = void;                                                                                           \
    template<class Owner = Self> static const std::vector<::reflect::Field>& Fields() {                                \
        static const std::vector<::reflect::Field> fields{FOR_EACH(KEYED_FIELD, __VA_ARGS__)};                         \
        return fields;                                                                                                 \
    }

namespace DatingSim {

struct NoBody {};

struct EndpointBase {
    const char* Method;
    const char* Path; ///< one that ends in "/" takes a token behind it
    RequestGroups Group = RequestGroups::WithoutQueue;
    DatingSim::Server Server = DatingSim::Server::Dating;

    /// The room's server answers bare; all others in `{"status", "error", "data"}`.
    bool HasEnvelope() const { return Server != DatingSim::Server::GeneralChat; }
};

/// One thing that can be asked of a server. The client and the stand-in both work from it.
template<class BodyType, class ReplyType> struct Endpoint : EndpointBase {
    using Body = BodyType;
    using Reply = ReplyType;
};

/// Reads `body` into `reply`, unless there is no `type`. Gives what is wrong with it.
std::optional<std::string> ReadReply(const std::string& body, bool hasEnvelope, const reflect::Type* type, void* reply);

/// `pathToken` goes out unchanged or not at all: with one that could lead elsewhere the request fails.
std::shared_ptr<Request> PrepareRequest(const EndpointBase& endpoint, std::string body, RequestGroups group,
                                        const std::string& pathToken, Request::Reader read);

/// In the endpoint's own group, unless another is given.
template<class Body, class Reply>
Prepared<Reply> Prepare(const Endpoint<Body, Reply>& endpoint, const std::type_identity_t<Body>& body = {},
                        std::optional<RequestGroups> group = {}, const std::string& pathToken = {}) {
    std::string text;
    if constexpr (!std::is_same_v<Body, NoBody>) text = json::Write(body);
    const reflect::Type* type = nullptr;
    if constexpr (!std::is_same_v<Reply, NoReply>) type = &reflect::TypeOf<Reply>();
    auto reply = std::make_shared<Reply>();
    auto read = [reply, type, envelope = endpoint.HasEnvelope()](const std::string& answer) {
        return ReadReply(answer, envelope, type, reply.get());
    };
    return {PrepareRequest(endpoint, std::move(text), group.value_or(endpoint.Group), pathToken, read), reply};
}

} // namespace DatingSim
