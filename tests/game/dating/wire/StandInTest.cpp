#include "game/dating/standin/StandIn.h"
#include "engine/Log.h"
#include "game/core/Chance.h"
#include "game/dating/model/Libraries.h"
#include "support/LocalServer.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace DatingSim {
namespace {

/// The stand-in as anybody on this machine can reach it.
struct DatingStandIn : testing::Test {
    // Bearer is the whole header value, "Bearer " included, and is secret; Id is the public search
    // id by which others address the account. Townsfolk are written with an empty Bearer, since
    // the tests only address them.
    struct Account {
        std::string Bearer, Id;
        // The extra text goes in before the closing brace, so it has to bring its own leading
        // comma: ,"gift_id":1 gives {"search_id":"...","gift_id":1}.
        std::string Json(const std::string& more = {}) const { return R"({"search_id":")" + Id + "\"" + more + "}"; }
    };
    // The client's end of a websocket with all it has heard. The handlers hold references to
    // Frames and Code, so a Line has to stay where it was made, which is why Open hands it out by
    // unique_ptr. Code stays 0 until the socket closes.
    struct Line {
        engine::WebSocket Socket;
        std::vector<std::string> Frames;
        int Code = 0;
    };

    // Declared first, so it is built before the server and destroyed after it.
    engine::Runtime Fresh;
    std::optional<StandIn> Served;

    DatingStandIn() {
        engine::Single<engine::Log>().ToConsole = false;
        LocalizationProvider::Init();
        Served.emplace("");
    }

    // An empty body makes the request a GET, anything else a POST. The header name can be changed
    // because /api/connect wants the bearer under x-dating-token. If no answer comes, value()
    // throws and ends the test.
    engine::HttpAnswer Call(const std::string& bearer, const std::string& path, const std::string& body = {},
                            const char* header = "Authorization") {
        std::optional<engine::HttpAnswer> answer;
        engine::Single<engine::Http>().Send(
            {Served->Url() + path, body.empty() ? "GET" : "POST", body, {{header, bearer}}},
            [&](const engine::HttpAnswer& told) { answer = told; });
        engine::Single<engine::Http>().AwaitAnswers(10);
        EXPECT_TRUE(PassUntil([&] { return answer.has_value(); }));
        return answer.value();
    }
    // For calls that must succeed: it expects status 200 and a body that reads as Reply. A failed
    // expectation does not stop the test, so the caller may then go on with a default Reply.
    template<class Reply> Reply Get(const Account& me, const std::string& path, const std::string& body = {}) {
        const auto answer = Call(me.Bearer, path, body);
        EXPECT_EQ(answer.Status, 200) << path << answer.Body;
        Reply reply{};
        EXPECT_EQ(ReadReply(answer.Body, true, &reflect::TypeOf<Reply>(), &reply), std::nullopt);
        return reply;
    }
    static std::string ProfileBody(int age, const std::string& name = "Ann", const std::string& description = {}) {
        return json::Write(
            UserInfoBody{ToProfileText({.FirstName = name, .Description = description, .Age = age, .Sex = Sex::Female}),
                         {},
                         {},
                         age,
                         Sex::Female});
    }
    Account Register() {
        // A bearer the server does not know gets a new account here. The PlayerId in the reply is
        // the secret for the later calls, and with it the server can be asked for the public
        // SearchId.
        Account account{"Bearer " + Get<UserData>({"Bearer stale"}, "/api/data/get", R"({"bundle_id":"b"})").PlayerId};
        account.Id = Get<UserInfoTemp>(account, "/api/user/info").SearchId;
        return account;
    }
    // Makes an account that can take part: it has a profile and a tag. One that only went through
    // Register is refused when it likes somebody and cannot be looked up by others.
    Account Join(int age = 30) {
        const Account account = Register();
        Call(account.Bearer, "/api/user/update", ProfileBody(age));
        Call(account.Bearer, "/api/user/tags/update_all", R"({"tags":["cats"]})");
        return account;
    }
    bool Like(const Account& me, const Account& other) {
        return Get<LikeResultData>(me, "/api/search/like/set", other.Json()).IsMatched;
    }
    engine::HttpAnswer Say(const Account& me, const Account& to, const std::string& text) {
        // json::Write puts the quotes around the text and escapes it, so that any text arrives as
        // it was given.
        return Call(me.Bearer, "/api/chat/send_msg", to.Json(R"(,"msg":)" + json::Write(text)));
    }
    std::vector<std::string> Texts(const Account& me, const char* path, const std::string& body) {
        std::vector<std::string> texts;
        for (const auto& entry : Get<std::vector<MessageEntry>>(me, path, body)) texts.push_back(entry.Message);
        return texts;
    }
    // Fetching uses nothing up: the same messages come again until a mark is set. Tests that never
    // mark can therefore read the whole conversation here.
    std::vector<std::string> Unread(const Account& me, const Account& from) {
        return Texts(me, "/api/chat/new_msg", from.Json());
    }
    std::unique_ptr<Line> Open(const std::string& path, const std::string& bearer = {}) {
        auto line = std::make_unique<Line>();
        // Both handlers are in place before the socket opens, so an early frame or a refusal is
        // not missed.
        line->Socket.OnMessage = [&frames = line->Frames](const std::string& frame) { frames.push_back(frame); };
        line->Socket.OnClose = [&code = line->Code](int told) { code = told; };
        line->Socket.Open("ws" + Served->Url().substr(4) + path, {{"Authorization", bearer}});
        // This also ends when the server refuses; the caller then finds the reason in Code.
        PassUntil([&] { return line->Socket.Status() != engine::WebSocket::State::Connecting; });
        return line;
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds, 0.25); }

    // Joins every cell of the listed tables into one string, so that comparing two of them shows
    // whether any stored value changed in between. A table left out of the list is not watched.
    std::string Everything() {
        std::string all;
        Served->Transact([&](Town& town) {
            constexpr engine::Database::Statement Tables[] = {
                "SELECT * FROM accounts", "SELECT * FROM choices", "SELECT * FROM messages", "SELECT * FROM gifts",
                "SELECT * FROM marks",    "SELECT * FROM reports", "SELECT * FROM room",     "SELECT * FROM room_keys"};
            for (const auto& table : Tables)
                for (const auto& row : town.Data().Run(table))
                    for (const auto& cell : row) all += (cell.IsText ? cell.Text : std::to_string(cell.Number)) + "|";
        });
        return all;
    }
};

using Words = std::vector<std::string>;

TEST_F(DatingStandIn, RefusesAndChangesNothing) {
    // Blank has no profile, Eve is a stranger to the other two, and Ann has one message from Bob.
    // That is enough for each kind of refusal below.
    const Account ann = Join(), bob = Join(), eve = Join(), blank = Register();
    Like(ann, bob);
    Say(bob, ann, "hello");
    const std::string before = Everything();
    const std::string send = "/api/chat/send_msg", update = "/api/user/update", tags = "/api/user/tags/update_all";
    // Each row is the expected status, the bearer, the path and the body. The rows go from missing
    // or wrong bearers through acting for somebody else to bodies that are broken, too long or ask
    // for what is not allowed, and end with paths that do not exist.
    for (const auto& [status, bearer, path, body] : std::vector<std::tuple<int, std::string, std::string, std::string>>{
             {401, "", "/api/user/info", ""},
             {401, "Bearer " + ann.Id, "/api/chat/list", ""},
             {401, ann.Bearer, "/api/members", ""},
             {401, ann.Bearer, "/api/connect", R"({"user_id":")" + ann.Id + "\"}"},
             {403, eve.Bearer, "/api/data/get", R"({"player_id":")" + ann.Bearer.substr(7) + "\"}"},
             {403, eve.Bearer, send, ann.Json(R"(,"msg":"Not auth","sender_search_id":")" + bob.Id + "\"")},
             {404, eve.Bearer, "/api/chat/like/set", bob.Json(R"(,"received_at":1735689600)")},
             {403, bob.Bearer, send, ann.Json(R"(,"msg":"::rich::gift;5;free")")},
             {400, bob.Bearer, send, ann.Json(R"(,"msg":")" + std::string(501, 'x') + "\"")},
             {400, bob.Bearer, send, R"({"search_id":)"},
             {413, bob.Bearer, send, ann.Json(R"(,"msg":")" + std::string(1 << 20, 'x') + "\"")},
             {402, bob.Bearer, "/api/chat/send_gift", ann.Json(R"(,"gift_id":3)")},
             {404, bob.Bearer, "/api/chat/send_gift", ann.Json(R"(,"gift_id":9)")},
             {403, ann.Bearer, update, ProfileBody(17)},
             {400, ann.Bearer, update, ProfileBody(30, std::string(41, 'n'))},
             {400, ann.Bearer, update, ProfileBody(30, "Ann", std::string(301, 'd'))},
             {400, ann.Bearer, tags, R"({"tags":["townsfolk"]})"},
             {400, ann.Bearer, tags, R"({"tags":["cats","dogs","tea","sea","books"]})"},
             {400, ann.Bearer, "/api/search/like/set", ann.Json()},
             {403, blank.Bearer, "/api/search/like/set", ann.Json()},
             {404, ann.Bearer, "/api/chat/user_info", blank.Json()},
             {404, blank.Bearer, "/api/chat/user_info", ann.Json()},
             {404, ann.Bearer, "/api/chat/user_info", R"({"search_id":"' OR 1 --"})"},
             {404, ann.Bearer, "/api/user/dead", ""},
             {404, ann.Bearer, "/api/chat/delete_all", ""}}) {
        const auto answer = Call(bearer, path, body);
        EXPECT_EQ(answer.Status, status) << path << " " << body.substr(0, 80);
        EXPECT_TRUE(answer.Body.starts_with("{\"status\":" + std::to_string(status))) << answer.Body;
        // "Not auth" has to appear with 401 and with no other status, and "currency" likewise with
        // 402. One row sends "Not auth" as its message and expects 403, so a reply that echoed the
        // message would fail here.
        EXPECT_EQ(answer.Body.find("Not auth") != std::string::npos, status == 401) << answer.Body;
        EXPECT_EQ(answer.Body.find("currency") != std::string::npos, status == 402) << answer.Body;
    }
    // Under this header Eve's bearer is recognised, so asking for Ann's token is forbidden with
    // 403; in the rows above the same path with the usual header gave 401.
    EXPECT_EQ(Call(eve.Bearer, "/api/connect", R"({"user_id":")" + ann.Id + "\"}", "x-dating-token").Status, 403);
    EXPECT_EQ(Unread(eve, bob), Words{}) << "a stranger's chat";
    EXPECT_EQ(Open("/push", "Bearer wrong")->Code, 1006);
    EXPECT_EQ(Everything(), before);
    // The seven characters cut off are "Bearer ", which leaves the bare secret to look for.
    EXPECT_EQ(before.find(ann.Bearer.substr(7)), std::string::npos) << "only a hash is kept";

    // This comes after the comparison because it does change the town. The text has to be stored
    // and read back letter for letter, with the earlier message still there.
    const std::string sql = "'); DROP TABLE messages; --";
    Say(bob, ann, sql);
    EXPECT_EQ(Unread(ann, bob), (Words{"hello", sql}));
}

TEST_F(DatingStandIn, ShowsEverybodyOnceRealPeopleFirst) {
    // Near will be disliked and then liked, the reporter bans me, and the account registered below
    // has no profile. Of the real people only far is left to be shown.
    const Account me = Join(30), far = Join(70), near = Join(31), reporter = Join(30);
    Register();
    Call(reporter.Bearer, "/api/search/ban/set", me.Json());
    // Walks through the pages by their tokens until one comes without UserIds, and returns the ids
    // in the order shown. The first page is made up, with an empty list, just to get into the
    // loop. With pass set, everybody on a page is disliked before the next is asked for, which
    // must neither skip nor repeat anybody.
    auto all = [&](const std::string& path, const std::string& filter, bool pass) {
        Words seen;
        for (SearchData page{"", Words{}}; page.UserIds; page = Get<SearchData>(me, path + page.SearchToken, filter)) {
            EXPECT_LE(page.UserIds->size(), 20u);
            seen.insert(seen.end(), page.UserIds->begin(), page.UserIds->end());
            if (pass)
                Served->Transact([&](Town& town) {
                    for (auto& id : *page.UserIds) town.Dislike(me.Id, id);
                });
        }
        return seen;
    };
    // With the fourth value true only the 6 men who fit the filter come. With false there are 60,
    // and the same 6 have to lead the list in the same order.
    const Words men =
        all("/api/search_filters/", json::Write(FilterBody{Sex::Male, 60, 70, true, "", false, 0, 100}), false);
    EXPECT_EQ(men.size(), 6u);
    const Words loose =
        all("/api/search_filters/", json::Write(FilterBody{Sex::Male, 60, 70, false, "", false, 0, 100}), false);
    EXPECT_EQ(loose.size(), 60u);
    EXPECT_EQ(Words(loose.begin(), loose.begin() + 6), men);
    const auto best = Get<std::vector<UserInfoTemp>>(me, "/api/search/boosted/list",
                                                     json::Write(ToBody(SearchTools::DefaultFilter())));
    ASSERT_EQ(best.size(), 6u);
    EXPECT_EQ(best[0].FameLevel, 25);
    EXPECT_EQ(Get<Words>(me, "/api/search/like/who_like_me").size(), 3u);

    // Changing from dislike to like on one day is still one choice about one person, so it earns 1
    // in the balance checked below.
    Call(me.Bearer, "/api/search/dislike/set", near.Json());
    Like(me, near);
    const Words seen = all("/api/search_v2/", "", true);
    EXPECT_EQ(std::set(seen.begin(), seen.end()).size(), 121u);
    EXPECT_EQ(seen.size(), 121u);
    EXPECT_EQ(seen[0], far.Id);
    // That makes 152: 30 to begin with, 1 for near in spite of two choices, and 121 for those
    // passed over in the walk.
    EXPECT_EQ(Get<UserInfoTemp>(me, "/api/user/info").Balance, 30 + 1 + 121) << "once for each person and day";
    EXPECT_EQ(Get<Words>(me, "/api/search/like/who_like_me"), Words{});
    // Nobody is left for today. A day later the people passed over come back, in the same order as
    // before.
    EXPECT_EQ(all("/api/search_v2/", "", false), Words{});
    engine::Single<engine::Clock>().SetUtcNow(UtcNow() + std::chrono::hours(24));
    EXPECT_EQ(all("/api/search_v2/", "", false), seen);

    Served->IsForOnePlayer = true;
    EXPECT_TRUE(Get<SearchData>(Join(), "/api/search_v2/").UserIds->front().starts_with("townsfolk-"))
        << "nobody meets who they were before they lost their account";
}

TEST_F(DatingStandIn, CarriesAChatFromAGiftToAReport) {
    const Account ann = Join(), bob = Join();
    // Bob's open socket is what makes him count as online; Ann only makes HTTP calls and does not.
    const auto pushes = Open("/push", bob.Bearer);
    EXPECT_TRUE(Get<OnlineStatusData>(ann, "/api/chat/check_online", bob.Json()).IsOnline);
    EXPECT_FALSE(Get<OnlineStatusData>(bob, "/api/chat/check_online", ann.Json()).IsOnline);

    const auto paid = Get<UserInfoTemp>(ann, "/api/chat/send_gift", bob.Json(R"(,"gift_id":1)"));
    EXPECT_EQ(std::pair(paid.Balance, paid.FameLevel), std::pair(20, 8));
    // A gift line is good only for a gift that was paid for, and only once: the same text passes
    // the first time and is refused the second. A second gift tag hidden in the text is refused as
    // well.
    EXPECT_EQ(Say(ann, bob, "::rich::gift;1;x::gift;5;").Status, 403);
    EXPECT_EQ(Say(ann, bob, "::rich::gift;1;hi").Status, 200);
    EXPECT_EQ(Say(ann, bob, "::rich::gift;1;hi").Status, 403);
    EXPECT_TRUE(Get<std::vector<ChatEntry>>(ann, "/api/chat/list").at(0).IsOnlyGifts);
    // The first like is one-sided; Bob's answer to it makes the match.
    EXPECT_FALSE(Like(ann, bob));
    EXPECT_TRUE(Like(bob, ann));

    // A mark stops at what has been fetched, and nothing is used up by fetching.
    Say(bob, ann, "one");
    EXPECT_EQ(Unread(ann, bob), Words{"one"});
    // The app sends 1, far before any message, and still "one" counts as read, because it had been
    // fetched.
    Call(ann.Bearer, "/api/chat/last_readed_msg/mark", bob.Json(R"(,"received_at":1)"));
    EXPECT_EQ(Unread(ann, bob), Words{}) << "whatever the app's clock says";
    Say(bob, ann, "two");
    // This time is far in the future, but "two" has not been fetched yet, so it has to stay
    // unread.
    Call(ann.Bearer, "/api/chat/last_readed_msg/mark", bob.Json(R"(,"received_at":9999999999)"));
    for (int twice = 0; twice < 2; ++twice) EXPECT_EQ(Unread(ann, bob), Words{"two"});
    // The history runs from the newest back and ends at the mark: "two" is unread and not in it.
    // An offset of 1 leaves out the newest entry.
    EXPECT_EQ(Texts(ann, "/api/chat/msg_history", bob.Json(R"(,"offset":0)")), (Words{"one", "::rich::gift;1;hi"}));
    EXPECT_EQ(Texts(ann, "/api/chat/msg_history", bob.Json(R"(,"offset":1)")), Words{"::rich::gift;1;hi"});
    // Bob sees how far Ann has read, which is the time of "one". That time also serves to name the
    // message in the like below and in the pushes at the end.
    const std::int64_t one =
        Get<std::vector<MessageReadInfo>>(bob, "/api/chat/last_readed_msg/list").at(0).LastReadedAt;
    Call(ann.Bearer, "/api/chat/like/set", bob.Json(",\"received_at\":" + std::to_string(one)));
    EXPECT_EQ(Texts(bob, "/api/chat/like/liked_msgs", ann.Json()), Words{"one"});

    Pass(1);
    Call(bob.Bearer, "/api/user/notifications/toggle", R"({"reject":true})");
    // Five messages in quick succession go through and the sixth gets 429. The second that passes
    // beforehand sets them apart from the earlier ones.
    for (int line = 1; line <= 6; ++line) EXPECT_EQ(Say(ann, bob, "quick").Status, line <= 5 ? 200 : 429);
    Call(bob.Bearer, "/api/chat/last_readed_msg/mark", ann.Json(R"(,"received_at":9999999999)"));
    // Bob has had his messages only by push and never fetched them, so his mark covers nothing.
    // The 6 are the gift line and the five quick ones.
    EXPECT_EQ(Unread(bob, ann).size(), 6u) << "what was only pushed may have been dropped";
    Call(ann.Bearer, "/api/search/ban/set", bob.Json(R"(,"reason_id":1)"));
    // The ban takes the chat off Ann's list, while Bob keeps it, shown as banned, and can no
    // longer write.
    EXPECT_TRUE(Get<std::vector<ChatEntry>>(ann, "/api/chat/list").empty());
    EXPECT_TRUE(Get<std::vector<ChatEntry>>(bob, "/api/chat/list").at(0).IsBanned);
    EXPECT_EQ(Say(bob, ann, "why").Status, 403);

    // Twelve frames are the token, the six events compared below and the five quick messages. The
    // quick ones are taken out first so that the rest can be compared in order.
    ASSERT_TRUE(PassUntil([&] { return pushes->Frames.size() >= 12; }));
    EXPECT_EQ(std::erase_if(pushes->Frames, [](auto& frame) { return frame.find("quick") != frame.npos; }), 5u)
        << "whoever wants no notifications still gets their messages";
    const std::string from = "\"" + ann.Id + "\"", at = "\"" + std::to_string(one) + "\"";
    EXPECT_TRUE(pushes->Frames[0].starts_with(R"({"token":")"));
    // Ann marked twice, but only the first mark moved anything, so there is one read_message. The
    // gift line carries the time of "one" less 1: messages sent close together still get times of
    // their own.
    EXPECT_EQ(Words(pushes->Frames.begin() + 1, pushes->Frames.end()),
              (Words{R"({"from_search_id":)" + from + R"(,"gift_id":"1","type":"gift"})",
                     R"({"from_search_id":)" + from + R"(,"message":"::rich::gift;1;hi","received_at":")" +
                         std::to_string(one - 1) + R"(","type":"new_message"})",
                     R"({"search_id":)" + from + R"(,"type":"like"})",
                     R"({"search_id":)" + from + R"(,"timestamp":)" + at + R"(,"type":"read_message"})",
                     R"({"msg_received_at":)" + at + R"(,"search_id":)" + from + R"(,"type":"msg_like"})",
                     R"({"search_id":)" + from + R"(,"type":"chat_ban"})"}));
}

TEST_F(DatingStandIn, ShowsOtherFacesTheNextEvening) {
    const Account me = Join();
    std::set<std::string> seen;
    for (std::size_t evening = 1; evening <= 2; ++evening) {
        Served->Transact([&](Town& town) {
            const Words page = *town.Search(me.Id, "", {}).UserIds;
            // Every second card is liked and the others are disliked. The cast to void is needed
            // because both branches of the conditional must have the same type.
            for (std::size_t card = 0; card < page.size(); ++card)
                card % 2 ? town.Dislike(me.Id, page[card]) : void(town.Like(me.Id, page[card]));
            seen.insert(page.begin(), page.end());
        });
        // Twenty new faces each evening make 20 and then 40. Those disliked the day before may be
        // shown again, but not while there are people still unseen.
        EXPECT_EQ(seen.size(), 20 * evening);
        engine::Single<engine::Clock>().SetUtcNow(UtcNow() + std::chrono::hours(24));
    }
}

TEST_F(DatingStandIn, HasTownsfolkWhoSoundLikeThemselves) {
    const auto& folk = TownsfolkSettings::Get();
    const std::string& temper = folk.People.front().Temper;
    // The number of opening lines for this temper is also the number of people asked: each has to
    // open with a different line, so the set must end up as large as the list.
    const std::size_t lines = LocalizationProvider::GetAll(folk.Texts, temper + "/opener").size();
    const Account me = Join();
    std::set<std::string> heard;
    std::size_t speakers = 0;
    for (const Townsperson& person : folk.People) {
        if (person.Temper != temper || speakers == lines) continue;
        const Account them{"", person.SearchId()};
        // The like is put straight into the town, since townsfolk have no bearer to send it with.
        Served->Transact([&](Town& town) { town.Like(them.Id, me.Id); });
        Say(me, them, "hello");
        Pass(16);
        const Words said = Unread(me, them);
        heard.insert(said.at(0));
        ++speakers;
    }
    EXPECT_EQ(heard.size(), lines);
}

TEST_F(DatingStandIn, HasTownsfolkWhoLikeBackAndAnswerWithoutRepeating) {
    auto& folk = SettingsProvider::Get<TownsfolkSettings>();
    // With no liking back by chance and no first admirers, a match can only come from the rule
    // that the third like is answered. Writing first and sending flowers are made certain, so the
    // test can wait for them.
    folk.LikeBackChance = folk.FirstAdmirers = 0;
    folk.WritesFirstChance = folk.FlowerChance = 1;
    const auto chance = Chance().Source();
    const Account me = Join(), tobias{"", "townsfolk-Tobias"};
    EXPECT_FALSE(Like(me, {"", "townsfolk-Maud"}));
    EXPECT_FALSE(Like(me, {"", "townsfolk-Amara"}));
    EXPECT_TRUE(Like(me, tobias)) << "the third like at the latest";
    // The count starts again after a match, so the next like goes unanswered.
    EXPECT_FALSE(Like(me, {"", "townsfolk-Pia"}));
    const auto profile = ToProfile(Get<SearchCandidateTemp>(me, "/api/chat/user_info", tobias.Json()));
    EXPECT_EQ(profile->Description, "I own a ladder. People have stayed for less.");
    // Townsfolk can be told by this tag; a player who tries to choose it is refused with 400.
    EXPECT_EQ(profile->Tags[0], "townsfolk");

    // The first message has to take its time: nothing after 2.5 seconds, exactly one after 16.5.
    Pass(2.5);
    EXPECT_EQ(Unread(me, tobias).size(), 0u);
    Pass(14);
    EXPECT_EQ(Unread(me, tobias).size(), 1u);
    // The turns go round a question, an emoji and a plain remark, and each may bring two messages
    // at most. After every twelfth turn a day passes, five in all. Nothing is marked as read, so
    // Unread keeps growing and at the end holds all that Tobias said.
    for (int turn = 0; turn < 60; ++turn) {
        const std::size_t before = Unread(me, tobias).size();
        Say(me, tobias, turn % 3 == 0 ? "Why?" : turn % 3 == 1 ? "😉" : "I see");
        Pass(32);
        EXPECT_LE(Unread(me, tobias).size(), before + 2);
        if (turn % 12 == 11) engine::Single<engine::Clock>().SetUtcNow(UtcNow() + std::chrono::hours(24));
    }
    const Words heard = Unread(me, tobias);
    EXPECT_GT(heard.size(), 30u);
    EXPECT_EQ(std::set(heard.begin(), heard.end()).size(), heard.size());
    EXPECT_FALSE(Get<std::vector<PersonalGiftEntry>>(me, "/api/chat/personal_gifts").empty());
    EXPECT_FALSE(Texts(me, "/api/chat/like/liked_msgs", tobias.Json()).empty());

    const Account tagless = Register();
    Call(tagless.Bearer, "/api/user/update", ProfileBody(30));
    // A certain like back still must not show as a match, because this account has a profile but
    // no tags.
    folk.LikeBackChance = 1;
    EXPECT_FALSE(Like(tagless, tobias)) << "their like counts, but nobody can see them";

    const Account maud{"", "townsfolk-Maud"};
    Call(me.Bearer, "/api/chat/send_gift", maud.Json(R"(,"gift_id":1)"));
    Pass(21);
    // Maud's first line has to be one written for gifts, not an ordinary opener.
    EXPECT_EQ(std::ranges::count(LocalizationProvider::GetAll(folk.Texts, "dry/gift"), Unread(me, maud).at(0)), 1);
    // Maud did not like back at first but is a match after the gift, and she comes before the
    // older match.
    EXPECT_EQ(Get<Words>(me, "/api/search/match/list"), (Words{maud.Id, tobias.Id}));

    // Records every line Tobias could use, numbers 0 to 99 of each kind, as said on one day in the
    // past, and tells whether he still answers. Earlier records are deleted first, so the two runs
    // do not mix. After 5 days he has nothing to say; after 8 the lines may be used again.
    const auto tobiasAnswersWhenAllWasSaid = [&](int daysAgo) {
        const Townsperson& person = *folk.Find(tobias.Id);
        std::vector<std::string> kinds = {person.Temper + "/talk", person.Temper + "/goodbye"};
        for (const std::string& tag : person.Tags) kinds.push_back("tag/" + tag);
        Served->Transact([&](Town& town) {
            town.Data().Run("DELETE FROM said");
            for (const std::string& kind : kinds)
                for (int line = 0; line < 100; ++line)
                    town.Data().Run("INSERT INTO said VALUES (?, ?, ?, ?, ?)",
                                    {tobias.Id, me.Id, kind, line, Town::Now() / SecondsADay - daysAgo});
        });
        const std::size_t before = Unread(me, tobias).size();
        Say(me, tobias, "I see");
        Pass(16);
        return Unread(me, tobias).size() > before;
    };
    EXPECT_FALSE(tobiasAnswersWhenAllWasSaid(5));
    EXPECT_TRUE(tobiasAnswersWhenAllWasSaid(8));
    Served->Transact([&](Town& town) {
        // Five days have gone by since the likes above. The unanswered one must be gone, while the
        // match with Tobias stays.
        town.Search(me.Id, "", {});
        EXPECT_FALSE(town.Likes(me.Id, "townsfolk-Amara")) << "she never answered, and can be asked anew";
        EXPECT_TRUE(town.Likes(me.Id, tobias.Id));
    });
    EXPECT_TRUE(Chance().Source() == chance) << "a life does not feel the stand-in";
}

TEST_F(DatingStandIn, HasWordsAndThingsForAllItsPeople) {
    const auto& folk = TownsfolkSettings::Get();
    // Has is asked first, so that a key without texts counts as 0 lines and fails the expectation
    // that names it.
    auto lines = [&](const std::string& key) {
        return LocalizationProvider::Has(folk.Texts, key) ? LocalizationProvider::GetAll(folk.Texts, key).size() : 0;
    };
    for (const Townsperson& person : folk.People) {
        EXPECT_EQ(lines("description/" + person.FirstName), 1u) << person.FirstName;
        // The achievements stand in a fixed order: car, home, job. The third may be empty only for
        // a person without a job.
        const auto items = ProfileOf(person, "{}").Achievements;
        EXPECT_EQ(std::tuple(items[0].PresetId, items[1].PresetId, items[2].PresetId.empty()),
                  std::tuple(person.Car, person.Home, person.Job.empty()));
        for (const char* kind : {"opener", "talk", "question", "emoji", "gift", "goodbye"})
            EXPECT_GE(lines(person.Temper + "/" + kind), 3u) << person.Temper << kind;
    }
    for (const std::string& tag : TagsLibrary::Get().values) {
        EXPECT_GE(lines("tag/" + tag), 3u) << tag;
        EXPECT_LE(TagsLibrary::Get().LabelOf(tag).size(), 14u);
    }
    // Whatever was looked up along the way must have been found too.
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>{});
}

TEST_F(DatingStandIn, KeepsItsTownAndItsPlansOverARestart) {
    // The process id keeps test runs going on at the same time out of each other's folder.
    const std::string folder = testing::TempDir() + "stand-in-" + std::to_string(getpid());
    SettingsProvider::Get<TownsfolkSettings>().LikeBackChance = 1;
    Served.emplace(folder);
    const Account me = Join(), tobias{"", "townsfolk-Tobias"};
    Like(me, tobias);
    Say(me, tobias, "hello");
    // emplace destroys the old server before it builds the new one, so the two never hold the
    // folder together. The reply to "hello" was planned by the old one and has to be sent by the
    // new one.
    Served.emplace(folder);
    Pass(16);
    EXPECT_FALSE(Unread(me, tobias).empty());

    const std::string town = folder + "/dating-server.sqlite";
    // The file is overwritten, cut in half, emptied and removed in turn. Each time the account and
    // the chat must still be there, so they cannot depend on this file alone.
    for (int damage = 0; damage < 4; ++damage) {
        Pass(61);
        // The server has to be gone before its file is touched, or it could still be writing to
        // it.
        Served.reset();
        if (damage == 0) std::ofstream(town) << std::string(5000, 'x');
        if (damage == 1) std::filesystem::resize_file(town, std::filesystem::file_size(town) / 2);
        if (damage == 2) std::filesystem::resize_file(town, 0);
        if (damage == 3) std::filesystem::remove(town);
        Served.emplace(folder);
        EXPECT_EQ(Call(me.Bearer, "/api/user/info").Status, 200) << "damage " << damage;
        EXPECT_FALSE(Unread(me, tobias).empty()) << "damage " << damage;
    }
    // A broken file is set aside under this name, not thrown away.
    EXPECT_TRUE(std::filesystem::exists(town + ".damaged"));
    Served.reset();
    std::filesystem::remove_all(folder);
}

TEST_F(DatingStandIn, KeepsAPublicRoom) {
    const Account ann = Join();
    const auto access = json::Read<RoomAccess>(
        Call(ann.Bearer, "/api/connect", R"({"user_id":")" + ann.Id + "\"}", "x-dating-token").Body);
    // The room has a token of its own, got with the account's bearer; the account's bearer itself
    // is refused at /api/members.
    const std::string bearer = "Bearer " + access.Token;
    // Sends one first frame and waits until the server either answers or hangs up, so the caller
    // can look at Frames or at Code right away.
    auto enter = [&](const std::string& frame) {
        auto line = Open("/connection/websocket");
        line->Socket.Send(frame);
        PassUntil([&] { return line->Code || !line->Frames.empty(); });
        return line;
    };
    EXPECT_EQ(enter(R"({"id":1,"connect":{"token":"wrong"}})")->Code, 3500);
    EXPECT_EQ(enter("hello")->Code, 3501);
    // The silent line never sends its connect frame and is looked at again further down, when its
    // time is up.
    const auto silent = Open("/connection/websocket"),
               line = enter(R"({"id":1,"connect":{"token":")" + access.Token + "\"}}");
    // The client id between these two pieces differs from one connection to the next, so only the
    // beginning and the end are compared.
    EXPECT_TRUE(line->Frames.at(0).starts_with(R"({"id":1,"connect":{"client":")"));
    EXPECT_TRUE(line->Frames.at(0).ends_with(R"(","subs":{"general":{}},"ping":25,"pong":true}})"));
    EXPECT_EQ(json::Read<std::vector<GeneralUserData>>(Call(bearer, "/api/members").Body).size(), 9u);

    // A fixed clock lets the same moment be compared in both forms: a number of seconds in the
    // push, a written date in the history.
    engine::Single<engine::Clock>().SetUtcNow(ToDateTime(1800000000));
    EXPECT_EQ(
        Call(bearer, "/api/message", R"({"channel":"general","text":"::rich::gift;1;\"searchID\"townsfolk-Maud"})")
            .Status,
        403);
    Call(bearer, "/api/message", R"({"channel":"general","text":"hi"})");
    ASSERT_TRUE(PassUntil([&] { return line->Frames.size() == 2; }));
    // The refused gift line took no number: the first message that was accepted has id 1 and
    // offset 1.
    EXPECT_EQ(line->Frames[1],
              R"({"push":{"channel":"general","pub":{"data":{"message_id":"1","message":"hi","from_user":")" + ann.Id +
                  R"(","timestamp":1800000000},"offset":1}}})");
    EXPECT_EQ(Call(bearer, "/api/history", R"({"chat_room":"general"})").Body,
              R"([{"id":"1","chat_room":"general","UserID":")" + ann.Id +
                  R"(","Message":"hi","Timestamp":"2027-01-15T08:00:00Z"}])");

    line->Socket.OnMessage = [&](const std::string& frame) {
        line->Frames.push_back(frame);
        // The server's ping is an empty object and may come at the end of a frame with other
        // lines, so only the ending is looked at. The handler still has to store the frames, as it
        // replaces the one set in Open.
        if (frame.ends_with("{}")) line->Socket.Send("{}");
    };
    // Pings are announced every 25 seconds, so this spans two of them: the line that answers stays
    // open, and the silent one is closed with 3502.
    Pass(61);
    EXPECT_EQ(silent->Code, 3502);
    EXPECT_EQ(line->Code, 0);
    EXPECT_TRUE(std::ranges::any_of(line->Frames, [](auto& frame) { return frame.find("townsfolk-") != frame.npos; }));
    // From here on pings go unanswered, and the server has to give the line up with 3012, the code
    // after which WebSocketApi connects again.
    line->Socket.OnMessage = {};
    Pass(36);
    EXPECT_EQ(line->Code, 3012);
}

} // namespace
} // namespace DatingSim
