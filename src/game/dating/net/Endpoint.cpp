/*
 * Turns an endpoint's description into a request, and an answer's body into a typed reply.
 * `PrepareRequest` settles address, path and token before the sender builds the request;
 * `ReadReply` runs later, from the reader stored in that request, and returns an error text or
 * nothing.
 */
#include "game/dating/net/Endpoint.h"

#include "game/dating/net/Network.h"

namespace DatingSim {
namespace {

bool StaysInItsPath(const std::string& token) {
    // "%2e%2e" is ".." to many a server.
    return IsPrintable(token) && token.find_first_of(" ?#\\") == token.npos && token.find("..") == token.npos &&
           token.find("%2e") == token.npos && token.find("%2E") == token.npos;
}

} // namespace

std::optional<std::string> ReadReply(const std::string& body, bool hasEnvelope, const reflect::Type* type,
                                     void* reply) {
    // Without a type the body matters only for the status in its envelope, and an empty body then
    // passes as success.
    if (!type && (!hasEnvelope || body.empty())) return std::nullopt;
    try {
        const json::Value answer = json::Parse(body);
        const json::Value* data = &answer;
        if (hasEnvelope) {
            const json::Value *status = answer.Find("status"), *error = answer.Find("error");
            if (!status || status->Int != 200) return error ? error->Text : std::string();
            data = answer.Find("data");
        }
        // A 200 without `data` is still a success and leaves the reply at its defaults.
        if (type && data) json::ReadInto(*data, *type, reply, json::Form::Plain, "answer");
        return std::nullopt;
    } catch (const json::Error&) { // whose text would quote the answer, and with it an account
        return "the answer cannot be read";
    }
}

std::shared_ptr<Request> PrepareRequest(const EndpointBase& endpoint, std::string body, RequestGroups group,
                                        const std::string& pathToken, Request::Reader read) {
    const std::string address = Servers::Instance().AddressOf(endpoint.Server);
    const std::string url = address.empty() || !StaysInItsPath(pathToken) ? "" : address + endpoint.Path + pathToken;
    NetworkSender& sender = Network::SenderOf(endpoint.Server);
    // The time may come from anybody; the account is the dating server's alone.
    const bool stranger = endpoint.Server == Server::Time && address != Servers::Instance().AddressOf(Server::Dating);
    // Dating and time requests share one sender, so the token is set anew before each of them;
    // otherwise a request to a stranger could carry it, or the next dating request could lack it.
    if (endpoint.Server != Server::GeneralChat) sender.Token = stranger ? "" : Network::Token();
    auto request = sender.PrepareRequest(endpoint.Method, url, std::move(body), group, std::move(read));
    if (!Servers::Instance().IsReachable(endpoint.Server)) Network::NoConnection()();
    return request;
}

} // namespace DatingSim
