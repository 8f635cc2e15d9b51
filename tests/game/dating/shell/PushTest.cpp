/*
 * Posts push notifications as entities, runs the systems that handle them, and compares the
 * effects as short strings. The systems leave components on the entities they concern, which the
 * fixture collects and removes after each run; bans and hearts arrive as events and go into the
 * same list. Profiles of unknown senders are fetched from a local server that the fixture answers
 * for, so a test can count the requests or make them fail. All cases within a test share one
 * world, and later ones see what earlier ones changed.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/push/PushClient.h"
#include "game/dating/wire/Wire.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

/// The ten handlers before a server that knows everybody; "kid" is 17 there.
struct DatingPushes : testing::Test, EventListener {
    Wire Far;
    // Members are initialised in the order they are declared, so the world has to stand above the
    // group and the entity that are made from it.
    ecs::World World;
    ecs::Group Systems{World};
    std::shared_ptr<UsersCacher> Cacher = std::make_shared<UsersCacher>();
    ecs::Entity Me = World.Post(PlayerComponent{});
    ChatData Ann{"ann", Profile{.Id = "ann", .Age = 30}};
    std::vector<std::string> Effects;

    DatingPushes() {
        Far.Answer = [](const LocalServer::Request& request) {
            // Echoes the id that was asked for. The profile is text inside the JSON: decoded once,
            // it reads {"Age":30} with a further quote at either end, which the client has to cope
            // with.
            const std::string id = json::Parse(request.Body).Find("search_id")->Text;
            return LocalServer::Answer{200, R"({"status":200,"data":{"search_id":")" + id + R"(","json":"\"{\"Age\":)" +
                                                (id == "kid" ? "17" : "30") + R"(}\""}})"};
        };
        Me.Put(ProfileComponent{{.Id = "me"}});
        Me.Put(LikesLimitComponent{Reactive<int>(9)});
        // The stored chat shares its reactive fields with Ann, so the tests can add messages to
        // Ann and read the flags from it afterwards.
        Me.Put(ChatsComponent{}).All.AddOrSetValue("ann", Ann);
        for (const char* name :
             {"EventRouteToComponentSystem<LikeMutualComponent>", "EventRouteToComponentSystem<GiftComponent>",
              "PushMessageReceivedSystem", "PushMessagesReadedSystem", "PushMessageLikedSystem", "PushLikeSystem",
              "PushLikesLimitSystem", "PushMatchSystem", "PushGiftSystem", "PushChatBlockSystem", "PushChatDeadSystem",
              "PushBanSystem"})
            Systems.Add((*ecs::Catalog::Instance().FindSystem(name))());
        Systems.Inject(Cacher);
        Systems.Init();
        EventSystem::Subscribe<DatingSim_BanPlayerEvent>(
            this, [this](auto ban) { Effects.push_back("ban " + json::Write(ban.Duration)); });
        EventSystem::Subscribe<DatingSim_ChatMessageOurLikedEvent>(
            this, [this](auto liked) { Effects.push_back("heart " + liked.Value.Text); });
    }

    // Turns the components of one kind into text and removes them, since the ten runs would
    // otherwise report the same effect again and again.
    template<class T, class Tell> void Take(Tell tell) {
        for (ecs::Entity entity : ecs::Query<ecs::Inc<T>>(World)) {
            Effects.push_back(tell(entity.At<T>(), UsersExtensions::GetUserId(entity)));
            entity.Remove<T>();
        }
    }
    std::vector<std::string> After(const std::vector<PushData>& pushes) {
        using UsersExtensions::GetUserId;
        for (const PushData& data : pushes) World.Post(PushNotificationComponent{data});
        for (int run = 0; run < 10; ++run) {
            Systems.Run();
            // In the first three runs nothing waits for the server, so pushes posted together are
            // all pending by the time the profile they need arrives.
            if (run >= 3) Far.Rest(); // the profiles of several arrive at once
            Take<ChatOneMessageReceivedComponent>([](auto& got, auto) {
                return got.Chat.Id + ": " + got.Value.Text + " at " + std::to_string(ToUnixTime(*got.Value.ReceivedAt));
            });
            Take<ChatMessagesReadComponent>(
                [](auto& read, auto) { return read.Chat.Id + " read " + std::to_string(ToUnixTime(read.ReadTime)); });
            Take<LikeComponent>([](auto& like, auto on) { return GetUserId(like.Sender) + " likes " + on; });
            Take<LikeMutualComponent>([](auto& match, auto on) { return GetUserId(match.Sender) + " matches " + on; });
            Take<GiftComponent>([](auto& gift, auto) { return gift.Value.Name + " from " + gift.Value.Sender->Id; });
        }
        return std::exchange(Effects, {});
    }
    static PushData Message(const char* from, const char* text) {
        return {{"type", "new_message"}, {"message", text}, {"from_search_id", from}, {"received_at", "5000000000"}};
    }
    std::size_t Waiting() const { return World.CountOf(ecs::IdOf<PushNotificationComponent>()); }
};

using Told = std::vector<std::string>;

TEST_F(DatingPushes, DoWhatTheirTypeSays) {
    // The two lines differ in their time: a heart for 7 must find the first and leave the second
    // alone.
    Ann.Messages.Add(MessageData::Received("early", true, ToDateTime(7), false));
    Ann.Messages.Add(MessageData::Received("late", true, ToDateTime(8), false));
    // The order matters, as the first message from Bob makes his chat, and Ann's chat is blocked
    // and marked dead only after the cases that use it. Pushes with no effect listed may still
    // change state, which is checked after the loop.
    for (const auto& [push, effects] : std::vector<std::pair<PushData, Told>>{
             {Message("ann", "hi"), {"ann: hi at 5000000000"}},
             {Message("bob", "hi"), {"bob: hi at 5000000000"}},
             {{{"type", "read_message"}, {"timestamp", "9"}, {"search_id", "ann"}}, {"ann read 9"}},
             {{{"type", "msg_like"}, {"msg_received_at", "7"}, {"search_id", "ann"}}, {"heart early"}},
             {{{"type", "like"}, {"search_id", "bob"}}, {"bob likes me"}},
             {{{"type", "match"}, {"search_id", "bob"}}, {"me matches bob"}},
             {{{"type", "gift"}, {"gift_id", "2"}, {"from_search_id", "bob"}}, {"Bear from bob"}},
             {{{"type", "temporary_ban"}, {"time_left", "90.5"}}, {"ban 90.5"}},
             {{{"type", "like_daily_limit_exceed"}, {"search_id", "me"}}, {}},
             {{{"type", "chat_ban"}, {"search_id", "ann"}}, {}},
             {{{"type", "chat_member_dead"}, {"search_id", "ann"}}, {}},
             // and those that come to nothing
             {Message("kid", "hi"), {}},
             {{{"type", "match"}, {"search_id", "me"}}, {}},
             {{{"type", "gift"}, {"gift_id", "9"}, {"from_search_id", "bob"}}, {}},
             {{{"type", "temporary_ban"}, {"time_left", "nan"}}, {}},
             {{{"type", "read_message"}, {"search_id", "ann"}}, {}},
             {{{"type", "chat_ban"}, {"search_id", "nobody"}}, {}},
             {{{"search_id", "ann"}}, {}}})
        EXPECT_EQ(After({push}), effects) << json::Write(push);
    // Pushes that come to nothing must be used up as well, or they would be tried again in each
    // run.
    EXPECT_EQ(Waiting(), 0u);
    EXPECT_EQ(*Me.At<LikesLimitComponent>().LikesLeft, 0);
    EXPECT_TRUE(*Ann.IsBlocked && *Ann.IsDead && *Ann.Messages[0].IsLiked && !*Ann.Messages[1].IsLiked);
    EXPECT_EQ(Me.At<ChatsComponent>().All.Keys(), (Told{"ann", "bob"}));
}

TEST_F(DatingPushes, AreNeverLostToEachOtherOrToAnOpenChat) {
    EXPECT_EQ(After({Message("bob", "1"), Message("bob", "2"), Message("bob", "3")}),
              (Told{"bob: 1 at 5000000000", "bob: 2 at 5000000000", "bob: 3 at 5000000000"}));
    // Three messages from the same stranger share one request and make one profile, which with the
    // player's own gives two.
    EXPECT_EQ(Far.Heard().size(), 1u);
    EXPECT_EQ(World.CountOf(ecs::IdOf<ProfileComponent>()), 2u);

    // While Ann's chat is open, her pushed message is dropped, since the open chat fetches its own
    // lines. Bob's is held back and delivered once the chat is closed.
    Me.Put(ChatComponent{Ann});
    EXPECT_EQ(After({Message("bob", "later"), Message("ann", "polled")}), Told{});
    EXPECT_EQ(Waiting(), 1u);
    Me.Remove<ChatComponent>();
    EXPECT_EQ(After({}), Told{"bob: later at 5000000000"});
}

TEST_F(DatingPushes, AskAgainForWhoFailedToLoadOrIsStale) {
    Told heard;
    auto ask = [&] {
        Cacher->GetCachedUserOrLoad(
            "bob", [&](auto&) { heard.push_back("found"); }, [&](auto&) { heard.push_back("missing"); });
    };
    // The working answer is kept aside while the server fails. The two questions asked meanwhile
    // share one request, and both callers hear "missing".
    const auto knows = Far.Answer;
    Far.AnswerBare("", 500);
    ask();
    ask();
    Far.Rest();
    Far.Answer = knows;
    // The failure was not remembered, so the first question loads Bob. At 9.0 he still comes from
    // the cache; at 10.1 he is stale and loaded again. With the failed one that makes three
    // requests.
    for (double seconds : {0.0, 9.0, 1.1}) {
        engine::Single<engine::Loop>().Advance(seconds);
        ask();
        Far.Rest();
    }
    EXPECT_EQ(heard, (Told{"missing", "missing", "found", "found", "found"}));
    EXPECT_EQ(Far.Heard().size(), 3u);
}

} // namespace
} // namespace DatingSim
