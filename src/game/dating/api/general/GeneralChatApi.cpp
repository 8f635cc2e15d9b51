/*
 * Talks to the server of the public room. ConnectToChat has to succeed first: it keeps the room
 * and the token, and until then Room() is empty and would go into the history and message requests
 * as such. SplitFrame needs none of this and only cuts a text of several lines into JSON values.
 */
#include "game/dating/api/general/GeneralChatApi.h"

#include "game/dating/net/Network.h"
#include "game/dating/shell/DatingSimModel.h"

namespace DatingSim {

std::vector<json::Value> SplitFrame(std::string_view frame) {
    std::vector<json::Value> lines;
    // A frame of {}, an empty line and 7 gives two values: the object, and a default one in place
    // of the 7. Empty lines leave no entry, but bad ones do.
    for (std::size_t start = 0, end; start < frame.size(); start = end + 1) {
        // After the last line break find gives npos, and min turns that into the end of the frame.
        end = std::min(frame.find('\n', start), frame.size());
        if (end == start) continue;
        json::Value& line = lines.emplace_back();
        try {
            line = json::Parse(frame.substr(start, end - start));
        } catch (const json::Error&) {
        }
        if (line.What != json::Value::Kind::Object) line = {};
    }
    return lines;
}

namespace GeneralChatApi {
namespace {

struct Connected {
    RoomAccess Access;
};

const std::string& Room() { return engine::Single<Connected>().Access.ChatRoom; }

bool IsAlsoTheDatingServer() {
    auto& servers = Servers::Instance();
    return engine::Address(servers.AddressOf(Server::GeneralChat)) ==
           engine::Address(servers.AddressOf(Server::Dating));
}

} // namespace

Prepared<RoomAccess> ConnectToChat() {
    auto access = std::make_shared<RoomAccess>();
    auto read = [access](const std::string& body) -> std::optional<std::string> {
        if (auto fault = ReadReply(body, false, &reflect::TypeOf<RoomAccess>(), access.get())) return fault;
        if (access->Token.empty() || access->ChatRoom.empty() || !IsPrintable(access->Token)) return "there is no room";
        // Set only after the checks above, so a failed connection leaves the earlier room and
        // token in use.
        engine::Single<Connected>().Access = *access;
        Network::SenderOf(Server::GeneralChat).Token = "Bearer " + access->Token;
        return std::nullopt;
    };
    const RoomConnectBody body{
        DatingSimModel::Instance().GetPlayerProfile().Id, {}, SettingsProvider::Get<ServersSettings>().ChatBundleId};
    auto request = PrepareRequest(Endpoints::RoomConnect, json::Write(body), Endpoints::RoomConnect.Group, {}, read);
    // The dating token is made from the account's password, so it goes along only when both
    // servers have the same address.
    if (IsAlsoTheDatingServer() && !Network::Token().empty())
        request->SetHeader(Endpoints::DatingTokenHeader, Network::Token());
    return {request, access};
}

Prepared<std::vector<GeneralMessageData>> GetLastMessages(int skippedMessagesAmount) {
    auto request = Prepare(Endpoints::RoomHistory, {Room()});
    request.For(engine::Owner::Process()).DoOnComplete([lines = request.Answer, skippedMessagesAmount] {
        SearchIds authors;
        for (const GeneralMessageData& line : *lines)
            if (!std::ranges::count(authors, line.UserId)) authors.push_back(line.UserId);
        // Asked for before the cut below, so the authors of skipped lines are loaded too.
        DatingSimModel::Instance().GetUsers(engine::Owner::Process(), authors);
        std::ranges::reverse(*lines);
        // Of five lines with two skipped, the last three stay. The clamp lets a 9 remove all five
        // and a negative number none.
        lines->erase(lines->begin(),
                     lines->begin() + std::clamp<std::ptrdiff_t>(skippedMessagesAmount, 0, std::ssize(*lines)));
    });
    return request;
}

Prepared<Listed<GeneralUserData>> GetActiveMembers() { return Prepare(Endpoints::RoomMembers); }

Prepared<NoReply> SendMessage(const std::string& data) { return Prepare(Endpoints::RoomMessage, {Room(), data}); }

} // namespace GeneralChatApi
} // namespace DatingSim
