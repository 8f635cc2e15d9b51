/*
 * Checks the saved preferences and the HTTP client inside a fresh Runtime for each test. Singles
 * are looked up in that Runtime, so a disk has to be provided before Preferences is first asked
 * for. HTTP runs against a local server; answers arrive only while the loop passes frames, so each
 * request is followed by passing time until its callback has run. Limits on time, size and
 * redirects show up as results and not as exceptions.
 */
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/platform/Http.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Loop.h"
#include "support/LocalServer.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Preferences, AreThereAgainAtTheNextStart) {
    auto disk = std::make_shared<MemoryDisk>();
    {
        // Both runtimes share one disk, and the end of this block plays the end of the program.
        Runtime first;
        first.Provide<Disk>(disk);
        auto& preferences = Single<Preferences>();
        EXPECT_EQ(preferences.GetInt("starts", 7), 7);
        preferences.Set("starts", 3);
        preferences.Set("share", 0.1f);
        preferences.Set("name", "Ana \"{\"");
        Single<Loop>().Pass(2);
        EXPECT_FALSE(disk->List(Single<UserFolder>().Path).empty()) << "written soon after the change";
        preferences.Delete("gone");
        // No time passes after this, so only the end of the Runtime can write it.
        preferences.Set("late", 1);
    }
    Runtime second;
    second.Provide<Disk>(disk);
    auto& preferences = Single<Preferences>();
    EXPECT_EQ(preferences.GetInt("starts"), 3);
    EXPECT_EQ(preferences.GetFloat("share"), 0.1f);
    EXPECT_EQ(preferences.GetText("name"), "Ana \"{\"");
    EXPECT_TRUE(preferences.Has("late")) << "the end of the program writes the rest";
}

TEST(Preferences, BeginAfreshWhenTheirFileIsBroken) {
    Runtime fresh;
    Single<Log>().ToConsole = false;
    auto disk = std::make_shared<MemoryDisk>();
    fresh.Provide<Disk>(disk);
    std::string folder = Single<UserFolder>().Path, file = folder + "/preferences.json";
    disk->MakeFolder(folder);
    // This is sound JSON, but b holds an object. One such value discards the whole file, so the
    // good "a" is gone as well.
    disk->WriteWhole(file, "{\"a\":\"1\",\"b\":{}}");
    auto& preferences = Single<Preferences>();
    EXPECT_FALSE(preferences.Has("a"));
    preferences.Set("c", 1);
    preferences.Save();
    preferences.Delete("c");
    preferences.Save();
    // An empty object shows that the old entries did not come back with the save.
    EXPECT_EQ(disk->Read(file), "{}");
}

struct HttpTest : testing::Test {
    Runtime Fresh;
    // Makes a request look like a plain call: it sends, checks that the callback did not run at
    // once, then passes frames until it has. If nothing came, an empty answer is returned for the
    // caller's checks to judge.
    HttpAnswer Ask(HttpRequest request) {
        std::optional<HttpAnswer> answer;
        Single<Http>().Send(request, [&](const HttpAnswer& came) { answer = came; });
        EXPECT_FALSE(answer) << "never within the call that asks";
        PassUntil([&] { return answer.has_value(); });
        return answer.value_or(HttpAnswer{});
    }
};

TEST_F(HttpTest, TellsAnswersFromFailures) {
    LocalServer server([](const LocalServer::Request& request) -> LocalServer::Answer {
        // The server keeps header names in lower case, so "X-Key" is found as "x-key". The reply
        // joins method, header and body, and one comparison covers the three.
        if (request.Path == "/echo") return {200, request.Method + request.Headers.at("x-key") + request.Body};
        return {404, "nothing"};
    });
    HttpAnswer answer =
        Ask({.Url = server.Url() + "/echo", .Method = "POST", .Body = "{ü}", .Headers = {{"X-Key", "7"}}});
    EXPECT_EQ(answer.Result, HttpAnswer::Result::Success);
    EXPECT_EQ(answer.Body, "POST7{ü}");
    answer = Ask({.Url = server.Url() + "/else"});
    EXPECT_EQ(answer.Result, HttpAnswer::Result::ProtocolError);
    EXPECT_EQ(answer.Status, 404);
    EXPECT_EQ(answer.Body, "nothing");
    // Nothing is expected to listen on this port, so the connection is refused and there is no
    // status to report.
    answer = Ask({.Url = "http://127.0.0.1:1/"});
    EXPECT_EQ(answer.Result, HttpAnswer::Result::ConnectionError);
}

TEST_F(HttpTest, WaitsNoLongerThanItWasTold) {
    std::atomic<bool> over = false;
    LocalServer server([&](const LocalServer::Request& request) {
        while (request.Path == "/slow" && !over) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return LocalServer::Answer{200, std::string(5000, 'x')};
    });
    EXPECT_EQ(Ask({.Url = server.Url() + "/slow", .TimeoutSeconds = 0.1}).Result, HttpAnswer::Result::ConnectionError);
    // Lets the slow handler end; the client giving up does not stop its loop.
    over = true;
    std::int64_t received = 0;
    bool done = false;
    Single<Http>().Send(
        {.Url = server.Url()}, [&](auto&) { done = true; }, [&](std::int64_t bytes) { received = bytes; });
    EXPECT_TRUE(PassUntil([&] { return done; }));
    // The last progress report has to be the size of the whole body.
    EXPECT_EQ(received, 5000);
}

TEST_F(HttpTest, OnlyADownloadMayBeLarge) {
    // 5 << 20 is 5242880 bytes, too much for an ordinary answer. The same body is accepted once
    // the request names that size in DownloadBytes.
    LocalServer server([](auto&) { return LocalServer::Answer{200, std::string(5 << 20, 'x')}; });
    EXPECT_EQ(Ask({.Url = server.Url()}).Result, HttpAnswer::Result::ConnectionError);
    EXPECT_EQ(Ask({.Url = server.Url(), .DownloadBytes = 5 << 20}).Body.size(), 5u << 20);
}

TEST_F(HttpTest, AnAnswerWithoutALengthIsNotTakenWithoutEnd) {
    // 1024 pieces of 256 KiB would make 256 MiB. The client has to hang up before a quarter of
    // them is taken, also when a redirect led it there.
    constexpr int Most = 1024;
    LocalServer server([](const LocalServer::Request& request) -> LocalServer::Answer {
        if (request.Path == "/moved") return {302, "", "/"};
        return {200, std::string(1 << 18, 'x'), "", Most};
    });
    for (const char* path : {"/", "/moved"}) {
        EXPECT_EQ(Ask({.Url = server.Url() + path}).Result, HttpAnswer::Result::ConnectionError);
        EXPECT_LT(server.Taken(), Most / 4) << path;
    }
}

TEST_F(HttpTest, ATokenFollowsNoRedirect) {
    std::atomic<int> visits = 0;
    LocalServer other([&](auto&) { return ++visits, LocalServer::Answer{200, "elsewhere"}; });
    LocalServer server([&](auto&) { return LocalServer::Answer{302, "", other.Url()}; });
    // With either header the 302 itself is the answer and the other server sees no visit. Without
    // them the redirect is followed.
    for (const char* header : {"Authorization", "x-dating-token"})
        EXPECT_EQ(Ask({.Url = server.Url(), .Headers = {{header, "Bearer 1"}}}).Result,
                  HttpAnswer::Result::ProtocolError);
    EXPECT_EQ(visits, 0);
    EXPECT_EQ(Ask({.Url = server.Url()}).Body, "elsewhere");
}

TEST_F(HttpTest, AnAbortedRequestIsNotHeardOfAgain) {
    LocalServer server([](auto&) { return LocalServer::Answer{200, "late"}; });
    bool heard = false;
    int request = Single<Http>().Send({.Url = server.Url()}, [&](auto&) { heard = true; });
    Single<Http>().Abort(request);
    // A second full request gives the aborted answer time to arrive, if it were still going to.
    Ask({.Url = server.Url()});
    EXPECT_FALSE(heard);
}

} // namespace
