/*
 * Plays the chat room's server on this machine and checks how WebSocketApi and the plain
 * engine::WebSocket behave against it. RoomSocket answers the token request over HTTP, accepts the
 * upgrade, and keeps the server's end in Far and what it hears in Frames, so a test speaks through
 * one and reads the other. The last test needs no socket and feeds canned answers through Wire.
 */
#include "engine/platform/HttpServer.h"
#include "game/dating/api/general/GeneralChatApi.h"
#include "game/dating/api/general/WebSocketApi.h"
#include "game/dating/wire/Wire.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

/// A server of the room that says literally what the test tells it to.
struct RoomSocket : testing::Test {
    engine::Runtime Fresh;
    // Optional so that a test can take the server down midway.
    std::optional<engine::HttpServer> Host{std::in_place, 0, 1 << 16};
    std::unique_ptr<engine::WebSocket> Far;
    std::vector<std::string> Frames;
    std::vector<double> Connects;
    int Refusals = 0;
    WebSocketApi Socket;

    RoomSocket() {
        Servers::UseOne("http://127.0.0.1:" + std::to_string(Host->Port()));
        Host->OnRequest = [this](auto&) -> engine::HttpServer::Answer {
            Connects.push_back(engine::Single<engine::Clock>().RealSeconds());
            // The count falls with each request: set to 3, it leaves requests one to three without
            // a room and gives the fourth "hall". The good token holds a quote, which must come
            // out escaped in the connect frame.
            return {200, Refusals-- > 0 ? R"({"token":"t","chat_room":""})" : R"({"token":"a\"b","chat_room":"hall"})"};
        };
        Host->OnUpgrade = [](auto& request) {
            return engine::HttpServer::Answer{request.Path == "/connection/websocket" ? 200 : 404};
        };
        Host->OnSocket = [this](auto&, auto socket) {
            Far = std::move(socket);
            Far->OnMessage = [this](const std::string& frame) { Frames.push_back(frame); };
        };
    }
    bool Heard(std::size_t frames) {
        return PassUntil([&] { return Frames.size() >= frames; });
    }
};

TEST_F(RoomSocket, SpeaksTheProtocol) {
    std::vector<std::string> lines;
    auto listening =
        Socket.OnMessage.Subscribe([&](const GeneralMessageData& line) { lines.push_back(json::Write(line)); });
    Socket.Connect();
    ASSERT_TRUE(Heard(1));
    EXPECT_EQ(Frames[0], R"({"id":1,"connect":{"token":"a\"b","name":"js"}})");

    Far->Send("{}"); // not to be answered before the server has asked for that
    // One frame carries several lines. Only the pub may reach OnMessage; the nonsense, the array
    // and the join are passed over, and the closing {} is answered once, now that "pong" is true.
    Far->Send(R"({"id":1,"connect":{"client":"c","subs":{"hall":{}},"ping":25,"pong":true}})"
              "\nnonsense\n[1]\n"
              R"({"push":{"channel":"hall","join":{}}})"
              "\n"
              R"({"push":{"channel":"hall","pub":{"data":{"message_id":"7","message":"I lost my connection",)"
              R"("from_user":"s","timestamp":99},"offset":7}}})"
              "\n{}");
    ASSERT_TRUE(Heard(2));
    engine::Single<engine::Loop>().Pass(0.2);
    EXPECT_EQ(std::vector(Frames.begin() + 1, Frames.end()), std::vector<std::string>{"{}"});
    EXPECT_EQ(lines,
              std::vector<std::string>{
                  R"({"id":"7","chat_room":"hall","UserID":"s","Message":"I lost my connection","Timestamp":"99"})"});
}

TEST_F(RoomSocket, ComesBackEverMoreSlowlyUnlessItWasToldGoodbye) {
    std::vector<int> codes;
    auto listening = Socket.OnClose.Subscribe([&](int code) { codes.push_back(code); });
    Refusals = 3;
    Socket.Connect();
    ASSERT_TRUE(Heard(1));
    ASSERT_EQ(Connects.size(), 4u);
    // The waits must grow: at least 0.06 seconds after the first refusal, and four times that
    // after the third.
    EXPECT_GE(Connects[1] - Connects[0], 0.06);
    EXPECT_GE(Connects[3] - Connects[2], 0.24);

    // After 3012 a second connect frame has to come. After the plain Close, heard as 1000, thirty
    // seconds must bring no further code.
    Far->Close(3012);
    ASSERT_TRUE(Heard(2));
    Far->Close();
    ASSERT_TRUE(PassUntil([&] { return codes.size() == 5; }));
    engine::Single<engine::Loop>().Pass(30, 0.1);
    EXPECT_EQ(codes, (std::vector{1006, 1006, 1006, 3012, 1000}));
}

TEST_F(RoomSocket, ThatIsRefusedCountsAsBroken) {
    const std::string address = "ws://127.0.0.1:" + std::to_string(Host->Port());
    engine::WebSocket socket;
    int code = 0;
    socket.OnClose = [&](int told) { code = told; };
    for (bool serverIsGone : {false, true}) {
        if (serverIsGone) Host.reset();
        // Zero stands for no code yet, which the wait below relies on.
        code = 0;
        socket.Open(address + "/elsewhere");
        ASSERT_TRUE(PassUntil([&] { return code; }));
        EXPECT_EQ(code, 1006);
    }
}

// Of 5, 4, 3, 2, 1 the last two entries are dropped and the rest is turned round, giving 345. A
// null answer counts as an empty list.
TEST(RoomHistory, ComesOldestFirstWithoutTheSkipped) {
    Wire wire;
    wire.AnswerBare(R"([{"id":"5"},{"id":"4"},{"id":"3"},{"id":"2"},{"id":"1"}])");
    std::string ids;
    for (const auto& line : json::Read<std::vector<GeneralMessageData>>(wire.Ask(GeneralChatApi::GetLastMessages(2))))
        ids += line.Id;
    EXPECT_EQ(ids, "345");
    wire.AnswerBare("null");
    EXPECT_EQ(wire.Ask(GeneralChatApi::GetLastMessages(2)), "[]");
}

} // namespace
} // namespace DatingSim
