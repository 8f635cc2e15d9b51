/*
 * Pins down what the dating app says over the network and what it makes of the answers. A Wire
 * plays the server: a test sets the next answer, sends a request with Ask, which returns the
 * answer or the error as text, and looks up in Heard what arrived. AnswerWith takes the data
 * alone, AnswerBare the whole body. Registering sets the token that later requests carry, so the
 * order of calls within a test matters. The remaining tests cover the choice of server address and
 * the reading of profiles written by other players.
 */
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/api/PushAPI.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/api/general/GeneralChatApi.h"
#include "game/dating/wire/Wire.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

// Puts the id between the quotes unescaped, so a caller can pass JSON escapes: a backslash
// followed by r or n turns into a real line break once the answer is read.
void RegisterAs(Wire& wire, const std::string& playerId) {
    wire.AnswerWith(R"({"player_id":")" + playerId + "\"}");
    wire.Ask(UserAPI::RegisterRequest());
}

// Written out by hand, so that the app and its stand-in cannot agree on a mistake.
TEST(DatingRequests, AreWhatTheServersExpect) {
    Wire wire;
    // A fixed device id, because it is part of the body expected for the push token.
    engine::Single<engine::Preferences>().Set("dating_device_id", std::string("d1"));
    // expect reads both of these by reference, so changing them between calls changes what the
    // calls after them must show.
    std::string bearer;
    bool bare = false;
    // Checks both directions in one go: the request must arrive with exactly this method, path,
    // body and headers, and the served answer must come back from Ask as the same text. A field
    // that gets lost or renamed in reading therefore fails here too. A request without a body must
    // not claim a content type.
    auto expect = [&](const auto& request, const std::string& line, const std::string& body,
                      const std::string& reply = "null") {
        SCOPED_TRACE(line);
        bare ? wire.AnswerBare(reply) : wire.AnswerWith(reply);
        EXPECT_EQ(wire.Ask(request), reply);
        auto heard = wire.Heard().back();
        EXPECT_EQ(heard.Method + " " + heard.Path, line);
        EXPECT_EQ(heard.Body, body);
        EXPECT_EQ(heard.Headers["authorization"], bearer);
        EXPECT_EQ(heard.Headers["x-app-version"], "1.0.0");
        EXPECT_EQ(heard.Headers["content-type"], body.empty() ? "" : "application/json");
    };
    const std::string user = R"({"search_id":"s"})", ids = R"(["a","b"])", tags = R"({"tags":["a","b"]})";
    const std::string data = R"({"user_name":"n","data":"d","data_compressed":true,"player_id":"p1"})";
    const std::string info =
        R"({"search_id":"s","balance":7,"json":"j","country":"co","city":"ci","is_online":true,"level":1,"value":2,)"
        R"("target_value":3,"ban_time_left":4,"notif_reject":true,"tags":["t"],"boost_left":5,"likes_left":6})";
    const std::string candidate = R"({"search_id":"s","json":"j","country":"co","city":"ci","search_token":"k",)"
                                  R"("is_online":true,"level":1,"value":2,"target_value":3,"tags":["t"]})";
    const std::string page = R"({"search_token":"k","search_ids":["a"]})",
                      online = R"({"search_id":"s","is_online":true})";
    // 5000000000 is more than 32 bits can hold (4294967295 at most), so a time squeezed into a
    // smaller type would not come back the same.
    const std::string messages = R"([{"msg":"m","sender_search_id":"s","received_at":5000000000}])";
    const std::string gifts = R"([{"id":3,"name":"n","image":"i","price":50,"lvl":2}])";
    const std::string moment = R"({"search_id":"s","received_at":5000000000})";
    const std::string liked = R"({"search_id":"s","is_mutual":true,"is_online":true})";
    // Both ranges are split on the wire: 20 and 30 become age_start and age_end, 1 and 9 become
    // lvl_start and lvl_end. Female goes out as 2.
    const SearchFilter filter{Sex::Female, {20, 30}, true, "c", false, {1, 9}};
    const std::string filterBody =
        R"({"sex":2,"age_start":20,"age_end":30,"age_is_strict":true,"city":"c","premium":false,"lvl_start":1,"lvl_end":9})";

    expect(UserAPI::RegisterRequest(), "POST /api/data/get", R"({"bundle_id":"example.onelife"})", data);
    // The answer just served has named p1, so from here on the header is expected, and registering
    // again sends the id along. The calls below depend on that first one.
    bearer = "Bearer p1";
    expect(UserAPI::RegisterRequest(), "POST /api/data/get", R"({"bundle_id":"example.onelife","player_id":"p1"})",
           data);
    expect(*UserAPI::SetUserDataRequest("n", "d"), "POST /api/data/set",
           R"({"player_id":"p1","user_name":"n","data":"d"})");
    expect(UserAPI::GetUserInfoRequest(), "GET /api/user/info", "", info);
    Profile profile{.Id = "s", .FirstName = "A", .Age = 30, .Country = "co", .City = "ci", .Sex = Sex::Female};
    // Gifts are not the player's to tell: although there is one here, the body below has null in
    // their place.
    profile.Gifts.Add({Gifts::Bear});
    profile.Achievements.Add({.Title = "t", .PresetId = "3", .AssetColors = {{1, 0, 0, 1}}});
    // The profile travels as text in the json field. Decoded once, that text is the profile's JSON
    // with one more quotation mark at each end, and the quotes inside are not escaped a second
    // time. Country, city, age and sex are repeated beside it as fields of their own.
    expect(UserAPI::SetUserInfoRequest(profile), "POST /api/user/update",
           R"({"json":"\"{\"Id\":\"s\",\"FullName\":\"\",\"FirstName\":\"A\",\"LastName\":\"\",\"Nickname\":\"\",)"
           R"(\"Description\":\"\",\"FameData\":{\"Level\":0,\"Value\":0,\"TargetValue\":0},\"Age\":30,\"BirthDay\":0,)"
           R"(\"Country\":\"co\",\"City\":\"ci\",\"profileDecor\":{\"BackgroundId\":0},\"IsBoosted\":false,)"
           R"(\"IsNotificationsDisabled\":false,\"Achievements\":[{\"Title\":\"t\",\"Icon\":0,\"PresetId\":\"3\",)"
           R"(\"AssetColors\":[{\"r\":1,\"g\":0,\"b\":0,\"a\":1}]}],\"Gifts\":null,\"Tags\":[],\"Sex\":2,\"Race\":0,)"
           R"(\"AppearanceState\":\"\"}\"","country":"co","city":"ci","age":30,"sex":2})");
    expect(UserAPI::SetDeadRequest(), "GET /api/user/dead", "");
    expect(UserAPI::GetMyTagsRequest(), "GET /api/user/tags/list", "", ids);
    expect(UserAPI::GetUserTagsRequest("s"), "POST /api/user/tags/another_user", user, ids);
    expect(UserAPI::AddTagsRequest({"a", "b"}), "POST /api/user/tags/add", tags);
    expect(UserAPI::RemoveTagsRequest({"a", "b"}), "POST /api/user/tags/delete", tags);
    expect(UserAPI::SetTagsRequest({"a", "b"}), "POST /api/user/tags/update_all", tags);
    expect(UserAPI::GetFame("s"), "POST /api/user/check_lvl", user, R"({"level":1,"value":2,"target_value":3})");
    expect(PushAPI::SetPushTokenRequest("t"), "POST /api/user/push/token",
           R"({"token":"t","device_id":"d1","platform":"Android"})");
    expect(PushAPI::SetNotificationsEnabled(true), "POST /api/user/notifications/toggle", R"({"reject":true})");

    // The search token is the last part of the path. An empty one leaves the path ending in a
    // slash, which must not be trimmed.
    expect(SearchAPI::GetNextCandidatesRequest(""), "GET /api/search_v2/", "", page);
    expect(SearchAPI::GetNextCandidatesRequest("k=1"), "GET /api/search_v2/k=1", "",
           R"({"search_token":"","search_ids":null})");
    expect(SearchAPI::GetFilterCandidatesRequest("k", filter), "POST /api/search_filters/k", filterBody, page);
    expect(SearchAPI::GetBestChoiceListRequest(filter), "POST /api/search/boosted/list", filterBody, "[" + info + "]");
    expect(SearchAPI::GetSearchUserInfoRequest("s"), "POST /api/search/user/info", user,
           R"({"search_id":"s","json":"j","country":"co","city":"ci","is_online":true})");
    expect(SearchAPI::GetSearchUserInfoBatchRequest({"a", "b"}), "POST /api/search/user/info/batch", ids);
    expect(SearchAPI::GetLikesListRequest(), "GET /api/search/like/who_like_me", "", ids);
    expect(SearchAPI::GetMyLikesListRequest(), "GET /api/search/like/who_i_like", "");
    expect(SearchAPI::GetMatchesList(), "GET /api/search/match/list", "", ids);
    // A like and a super like share one path and differ only in is_super.
    expect(SearchAPI::LikeRequest("s"), "POST /api/search/like/set", R"({"search_id":"s","is_super":false})", liked);
    expect(SearchAPI::SuperLikeRequest("s"), "POST /api/search/like/set", R"({"search_id":"s","is_super":true})",
           liked);
    expect(SearchAPI::DislikeRequest("s"), "POST /api/search/dislike/set", user);
    expect(SearchAPI::BanRequest("s", 3), "POST /api/search/ban/set", R"({"search_id":"s","reason_id":3})");

    expect(ChatsAPI::GetChatsListRequest(), "GET /api/chat/list", "",
           R"([{"search_id":"s","last_msg_at":5000000000,"is_blocked":true,"is_banned":true,"only_gifts":true}])");
    expect(ChatsAPI::GetMessagesHistoryRequest("s", 30), "POST /api/chat/msg_history",
           R"({"search_id":"s","offset":30})", messages);
    expect(ChatsAPI::GetNewMessagesRequest("s"), "POST /api/chat/new_msg", user, messages);
    // A message has no id here: the partner and the time it was received name it, both for marking
    // as read and for likes.
    expect(ChatsAPI::ReadAllMessagesRequest("s", 5000000000), "POST /api/chat/last_readed_msg/mark", moment);
    expect(ChatsAPI::GetMessagesReadInfoRequest(), "GET /api/chat/last_readed_msg/list", "",
           R"([{"search_id":"s","last_readed_at":9}])");
    expect(ChatsAPI::GetOnlineStatusRequest("s"), "POST /api/chat/check_online", user, online);
    expect(ChatsAPI::GetOnlineStatusBatchedRequest({"a", "b"}), "POST /api/chat/check_online/batch", ids,
           "[" + online + "]");
    expect(ChatsAPI::GetPartnerInfoRequest("s"), "POST /api/chat/user_info", user, candidate);
    expect(ChatsAPI::GetPartnerInfoBatchRequest({"a", "b"}), "POST /api/chat/user_info/batch", ids,
           "[" + candidate + "]");
    expect(ChatsAPI::SendMessageRequest("s", "m"), "POST /api/chat/send_msg", R"({"search_id":"s","msg":"m"})",
           R"({"received_at":9})");
    expect(ChatsAPI::LikeMessageRequest("s", 5000000000), "POST /api/chat/like/set", moment);
    expect(ChatsAPI::LikeMessageRemoveRequest("s", 5000000000), "POST /api/chat/like/remove", moment);
    expect(ChatsAPI::LikedMessagesListRequest("s"), "POST /api/chat/like/liked_msgs", user, messages);
    expect(ChatsAPI::LikedMessagesListBatchRequest({"a", "b"}), "POST /api/chat/like/liked_msgs/batch", ids,
           R"([{"search_id":"s","Values":)" + messages + "}]");
    expect(ChatsAPI::GetAllGiftsRequest(), "GET /api/chat/gifts", "", gifts);
    expect(ChatsAPI::GetMyPersonalGiftsRequest(), "GET /api/chat/personal_gifts", "",
           R"([{"gift_id":3,"gift_name":"n","gift_image":"i","from_search_id":"s"}])");
    expect(ChatsAPI::GetPersonalGiftsRequest("s"), "POST /api/chat/user_gifts", user, gifts);
    // The gift goes out as its number, 3 for Heart.
    expect(ChatsAPI::SendGiftRequest("s", Gifts::Heart), "POST /api/chat/send_gift", R"({"search_id":"s","gift_id":3})",
           info);
    expect(ChatsAPI::HasChatRequest("s"), "POST /api/chat/find", user, R"({"is_find":true})");
    expect(ChatsAPI::GetNewMessagesCountRequest("s"), "POST /api/chat/count_unread_msgs", user);
    expect(ChatsAPI::DeleteAllChatsRequest(), "GET /api/chat/delete_all", "");
    expect(ChatsAPI::GetUserGiftsByOwners({"a", "b"}), "POST /api/chat/gifts/by_owners", ids,
           R"([{"search_id":"s","gifts":)" + gifts + "}]");
    expect(Prepare(Endpoints::ServerTime), "GET /time", "", R"({"data":5000000000})");

    // The general chat answers without the envelope of the dating server, so the replies from here
    // on are the whole body.
    bare = true;
    bearer = "";
    expect(GeneralChatApi::ConnectToChat(), "POST /api/connect",
           R"({"user_id":"","user_info":"","bundle_id":"com.zib.dating"})",
           R"({"token":"r1","chat_room":"hall","socket_server":"x"})");
    // Connecting shows the dating token under a header of its own, while authorization stays empty
    // until the chat has given out its own token.
    EXPECT_EQ(wire.Heard().back().Headers["x-dating-token"], "Bearer p1");
    bearer = "Bearer r1";
    // The room comes from the answer to ConnectToChat, so that call has to come first. A 0 adds
    // nothing to the body.
    expect(GeneralChatApi::GetLastMessages(0), "POST /api/history", R"({"chat_room":"hall"})",
           R"([{"id":"1","chat_room":"hall","UserID":"s","Message":"m","Timestamp":"t"}])");
    expect(GeneralChatApi::GetActiveMembers(), "GET /api/members", "", R"([{"user":"s","user_data":"d"}])");
    expect(GeneralChatApi::SendMessage("m"), "POST /api/message", R"({"channel":"hall","text":"m"})");
}

// Each row holds the HTTP status, the body and the error text it must lead to. An HTTP status of
// 200 is not enough: the status inside the body counts as well, and data of the wrong type or cut
// off is an error.
TEST(DatingRequests, FailOnWhateverIsNoGoodAnswer) {
    Wire wire;
    // Registered first so that the app knows which word to hide: the 401 below repeats the id, and
    // the message must show *** in its place. The broken answer that contains it is not quoted at
    // all.
    RegisterAs(wire, "secret");
    const std::string unreadable = "DataProcessingError.\n the answer cannot be read";
    // The two long bodies have 1 << 20 = 1048576 characters. That many open brackets would exhaust
    // the stack of a reader that descends without a limit. Of the long error page 484 characters
    // are kept, which with the 16 before them makes a message of 500.
    for (const auto& [status, body, error] : std::vector<std::tuple<int, std::string, std::string>>{
             {200, R"({"status":404,"error":"x","data":null})", "DataProcessingError.\n x"},
             {401, "Not auth: secret", "ProtocolError.\n Not auth: ***"},
             {200, "", unreadable},
             {200, R"({"status":200,"data":{"received_at":"secret)", unreadable},
             {200, R"({"status":200,"data":{"received_at":"soon"}})", unreadable},
             {200, std::string(1 << 20, '['), unreadable},
             {500, std::string(1 << 20, 'x'), "ProtocolError.\n " + std::string(484, 'x')}}) {
        wire.AnswerBare(body, status);
        EXPECT_EQ(wire.Ask(ChatsAPI::SendMessageRequest("s", "m")), error);
    }
    // The same empty body is an error for SendMessageRequest above, whose answer is needed.
    wire.AnswerBare("");
    EXPECT_EQ(wire.Ask(SearchAPI::DislikeRequest("s")), "null") << "nobody reads that answer";

    // The time lies in a data field inside the envelope's data, and an answer without it must go
    // to the failure callback. The L makes the second type long, so that 5000000000 fits where
    // long has 64 bits.
    for (const auto& [body, seconds] : {std::pair{"", -1L},
                                        {R"({"status":500})", -1},
                                        {R"({"status":200})", -1},
                                        {R"({"status":200,"data":{"data":5000000000}})", 5000000000}}) {
        wire.AnswerBare(body);
        // Stays 0 if neither callback runs, which matches none of the rows.
        std::int64_t told = 0;
        Network::DoWithServerTime(
            wire.Life, [&](Time time) { told = ToUnixTime(time); }, [&] { told = -1; });
        // Both callbacks write to told by reference, so the request has to be over before the
        // round ends.
        wire.Rest();
        EXPECT_EQ(told, seconds) << body;
    }
}

TEST(DatingRequests, NeverCarryATokenWhereItDoesNotBelong) {
    Wire wire;
    // The id becomes part of a header, and a line break in it would begin another header. Such an
    // id must be turned down as a whole, leaving the app unregistered.
    RegisterAs(wire, "a\\r\\nHost: b");
    EXPECT_FALSE(UserAPI::IsRegistered());
    RegisterAs(wire, "p1");
    const std::size_t asked = wire.Heard().size();
    // The token is put into the path, so it must not be able to change where the request goes: two
    // dots climb out of the search path, plain or percent-encoded, and a question mark or a hash
    // would end the path. Spaces and letters outside ASCII do not belong in a raw path either.
    for (const char* token : {"../user/dead", "a?b", "a#b", "%2e%2e/x", "a b", "é"})
        EXPECT_EQ(wire.Ask(SearchAPI::GetNextCandidatesRequest(token)), "ConnectionError.\n ") << token;
    // The count has not moved, so the requests were stopped before sending and not merely answered
    // with an error.
    EXPECT_EQ(wire.Heard().size(), asked);

    auto& servers = SettingsProvider::Get<ServersSettings>();
    std::string carried;
    // Notes both token headers of each request, followed by a bar, so the bars count the requests
    // and whatever stands between them is a token that was carried.
    LocalServer stranger([&](LocalServer::Request request) {
        carried += request.Headers["authorization"] + request.Headers["x-dating-token"] + "|";
        return LocalServer::Answer{};
    });
    servers.Time = servers.GeneralChat = stranger.Url();
    wire.Ask(Prepare(Endpoints::ServerTime));
    wire.Ask(GeneralChatApi::ConnectToChat());
    // A registration holds for the address it was made with, so naming another dating server ends
    // it.
    servers.Dating = stranger.Url();
    EXPECT_FALSE(UserAPI::IsRegistered());
    wire.Ask(UserAPI::GetMyTagsRequest());
    // Three requests arrived, and none had anything in either header.
    EXPECT_EQ(carried, "|||");
}

TEST(DatingServers, AreThisMachineOrEncrypted) {
    engine::Runtime fresh;
    auto& servers = Servers::Instance();
    auto& named = SettingsProvider::Get<ServersSettings>();
    servers.StandInFolder = "";
    // With the device offline, only an address on this machine can still count as connected.
    engine::Single<engine::Device>().Online = false;
    EXPECT_TRUE(Network::IsConnected()) << "the stand-in needs no network";
    for (const auto& [url, usable] : {std::pair{"http://127.0.0.1:1", true},
                                      {"https://dates.invalid", true},
                                      {"http://dates.invalid", false},
                                      {"http://127.0.0.1@dates.invalid", false},
                                      {"http://127.0.0.1.dates.invalid", false}}) {
        named.Dating = url;
        EXPECT_EQ(servers.AddressOf(Server::Dating), usable ? url : "");
        // The character at index 4 is the s of https or the colon of http. The https address is
        // usable but needs the network, so it is not connected here; the local one is both.
        EXPECT_EQ(Network::IsConnected(), usable && url[4] != 's') << url;
        // Joined, the two are empty only if each of them is.
        EXPECT_EQ(servers.AddressOf(Server::Push) + servers.AddressOf(Server::GeneralChat), "")
            << "never the stand-in's";
    }
}

// The log tells the order of events: a> is a start, a+ a good end and a- a failed one. What is
// missing from it matters as much as what is there.
TEST(DatingRequests, KeepTheirTurnAndEndWithTheirSceneOrOwner) {
    Wire wire;
    // The name passed to ask travels in the body as the search id, so a request named bad gets the
    // 500.
    wire.Answer = [](const LocalServer::Request& request) {
        return LocalServer::Answer{request.Body.find("bad") == std::string::npos ? 200 : 500, R"({"status":200})"};
    };
    std::string log;
    auto ask = [&](const std::string& name, RequestGroups group, engine::Owner owner) {
        auto request = ChatsAPI::GetNewMessagesRequest(name, group).For(owner);
        request.DoOnStart([&log, name] { log += name + "> "; }).DoOnFinish([&log, name](bool good) {
            log += name + (good ? "+ " : "- ");
        });
        return request;
    };
    const auto queue = RequestGroups::ChatsInfoQueue, parallel = RequestGroups::WithoutQueue;
    // Waits until the requests are done, then hands out the log and empties it for the next step.
    auto outcome = [&] { return wire.Rest(), std::exchange(log, {}); };

    ask("bad", queue, wire.Life).Send();
    ask("b", queue, wire.Life).Send();
    // The queue sends b only when the one before it is over, and a failure does not hold it up.
    EXPECT_EQ(outcome(), "bad> bad- b> b+ ");

    for (const char* name : {"a", "b"}) ask(name, queue, wire.Life).Send();
    for (const char* name : {"c", "d"}) ask(name, parallel, wire.Life).Send();
    // a is already under way in the queue and still reports its end, while b, which was waiting,
    // never starts. The parallel c and d have started, but their ends are no longer reported.
    Network::OnSceneChanged();
    EXPECT_EQ(outcome(), "a> c> d> a+ ");

    // Both belong to the queue, yet b starts before a has ended.
    ask("a", queue, wire.Life).DoAsParallelAfter(ask("b", queue, wire.Life)).Send();
    EXPECT_EQ(outcome(), "a> b> a+ b+ ");

    {
        // The owner is gone before the answer comes, so the start is logged but the end is not:
        // its callback must not run for an owner that no longer exists.
        const engine::Lifetime brief;
        ask("a", queue, brief).Send();
    }
    EXPECT_EQ(outcome(), "a> ");
}

// The first registration is still running when the scene changes and a second one is asked for.
// The second must get the answer of the first, so the server hears one request, and the scene
// change must not break it off.
TEST(DatingRequests, RegisterOnceHoweverManyAsk) {
    Wire wire;
    wire.AnswerWith(R"({"player_id":"p1"})");
    UserAPI::RegisterRequest().Send();
    Network::OnSceneChanged();
    EXPECT_NE(wire.Ask(UserAPI::RegisterRequest()).find("p1"), std::string::npos);
    EXPECT_EQ(wire.Heard().size(), 1u);
    EXPECT_EQ(Network::Token(), "Bearer p1");
}

// Feeds a profile with something wrong in nearly every field through ToProfile. What can be mended
// is cut or replaced, and the person stays; under 18 or unreadable, there is no profile at all.
TEST(DatingRecords, TrustNoPeersProfile) {
    engine::Runtime fresh;
    ProfileSave peer{.Id = "somebody else",
                     .FirstName = std::string(10'000, 'a'),
                     .LastName = "B",
                     .Description = std::string(10'000, 'd'),
                     .Age = 30,
                     .profileDecor = {999},
                     .Race = static_cast<Race>(77),
                     .AppearanceState = "{broken"};
    peer.Gifts->push_back({.Id = Gifts::Bear, .Sender = std::make_shared<ProfileSave>(ProfileSave{.Age = 40})});
    peer.Achievements.resize(100, {.Icon = SpriteId::NoCar, .PresetId = "-1"});
    const auto profile =
        ToProfile(UserInfoTemp{.SearchId = "s", .Profile = ToProfileText(peer), .FameLevel = 4, .Tags = {"odd"}});
    ASSERT_TRUE(profile);
    // The id, the fame and the tags come from the server's record and not from the text the peer
    // wrote.
    EXPECT_EQ(profile->Id, "s");
    // The first name is cut from 10000 characters to 40, and the full name is put together from
    // the shortened one: 40 + 1 + 1 = 42 characters.
    EXPECT_EQ(profile->FullName, std::string(40, 'a') + " B");
    EXPECT_EQ(profile->Description.size(), 300u);
    // 999 is no known background and 77 no known race, so both fall back to a default, as does the
    // sex, which the peer left out.
    EXPECT_EQ(profile->profileDecor.BackgroundId, 0);
    EXPECT_EQ(profile->Sex, Sex::Male);
    EXPECT_EQ(profile->Race, Race::European);
    EXPECT_EQ(profile->FameData.Level, 4);
    EXPECT_EQ(profile->Tags.Items(), std::vector<std::string>{"odd"});
    // Only 4 of the 100 achievements are kept.
    EXPECT_EQ(profile->Achievements.Count(), 4u);
    EXPECT_EQ(profile->Achievements[0].Icon, "🚌");
    // Five gifts come out although the peer was given one, and the sender the peer named is not
    // taken over.
    EXPECT_EQ(profile->Gifts.Count(), 5u);
    EXPECT_TRUE(profile->Gifts[0].Sender->IsNull());
    // The broken look is replaced, so there is still one to draw.
    EXPECT_TRUE(profile->AppearanceStateRaw);

    peer.Age = 17;
    // The first text is well formed and fails for the age of 17 alone. The others are empty, a
    // lone quotation mark and an object that never ends.
    for (const std::string& text : {ToProfileText(peer), std::string(), std::string("\""), std::string("\"{\"")})
        EXPECT_FALSE(ToProfile(SearchCandidateTemp{.SearchId = "s", .Profile = text}));
}

} // namespace
} // namespace DatingSim
