/*
 * Turns push messages into changes of the dating app's state. Each system here names one message
 * type; the shared base class finds a waiting notification of that type, removes it and hands its
 * data to `Execute`. Messages that need nobody else's profile change the player's chats or limits,
 * or send an event, right there. Those that concern another user go through `WithUser`, which
 * queues an effect once the profile has arrived, and the base performs one queued effect per run.
 * The systems meet only in the world: in the notifications, the player and the chats.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/model/Numbers.h"
#include "game/dating/push/PushClient.h"

namespace DatingSim {
namespace {

/// Takes the messages of one type. What they bring mostly becomes a component of the player, who has room for one of a
/// kind: so one message has its effect in a run, also when the profiles of several arrive at once.
class AbstractPushSystem : public ecs::System {
public:
    // A subclass with its own `Init` has to call this one, or its type is not posted.
    void Init() override { Home().Post(HandledPushComponent{_targetType}); }

    void Run() override {
        for (ecs::Entity entity : _notificationFilter) {
            // A copy, because the entity is destroyed before `Execute` reads the data.
            const Push push{entity.At<PushNotificationComponent>().Data};
            // What is of another type, or has to wait, stays in the world for a later look: a
            // "like" is passed over by the "match" system and taken by `PushLikeSystem`. A message
            // without a type is removed by whichever system meets it first, and has no effect.
            if (push.Data.contains("type") && (push.Text("type") != _targetType || Waits(push))) continue;
            entity.Destroy();
            try {
                if (push.Data.contains("type")) Execute(push);
            } catch (const Malformed&) {
            }
            break;
        }
        // Looked at after the messages, so a user who is handed over at once gets the effect in
        // this same run. The effect leaves the queue before it is called and may therefore queue
        // another. The order is that in which profiles arrived, not messages.
        if (_ready.empty()) return;
        auto effect = std::move(_ready.front());
        _ready.pop_front();
        effect();
    }

protected:
    struct Malformed {};
    /// Asking for what it lacks drops the message.
    struct Push {
        PushData Data;

        const std::string& Text(const char* key) const { return Data.contains(key) ? Data.at(key) : throw Malformed(); }
        // A missing field and a text that is no number end alike: `Malformed` leaves `Execute`,
        // and `Run` goes on without the message.
        template<class T> T Number(const char* key) const {
            auto number = ToNumber<T>(Text(key));
            return number ? *number : throw Malformed();
        }
        Time Moment(const char* key) const { return ToDateTime(Number<std::int64_t>(key)); }
    };

    explicit AbstractPushSystem(const char* targetType) : _targetType(targetType) {}
    // Read every field before calling `WithUser`. The effect runs later, outside the `try` in
    // `Run` and when `push` is gone, so it must capture values and not ask the message again.
    virtual void Execute(const Push& push) = 0;
    virtual bool Waits(const Push&) const { return false; }

    ecs::Entity Player() const { return _players.First(); }
    // Null when the player has no chat with that user; the callers then let the message go.
    const ChatData* ChatWith(const std::string& id) const { return Player().At<ChatsComponent>().All.Find(id); }
    /// When that user is loaded and it is their turn; never for the player, or for somebody who cannot be shown.
    void WithUser(const std::string& id, std::function<void(ecs::Entity user, const Profile&)> effect) {
        UsersExtensions::GetUserEntityOrCreateNew(*_usersCacher, Home(), id, [this, effect](ecs::Entity user) {
            // The profile is read when the effect has its turn, not when it is queued, so it shows
            // the user as they are by then.
            if (user != Player())
                _ready.push_back([user, effect] { effect(user, Profile(user.At<ProfileComponent>().Value)); });
        });
    }

private:
    std::string _targetType;
    ecs::Filter<ecs::Inc<PushNotificationComponent>> _notificationFilter{this};
    ecs::Filter<ecs::Inc<PlayerComponent, ChatsComponent>> _players{this};
    ecs::Service<UsersCacher> _usersCacher{this};
    std::deque<std::function<void()>> _ready;
};

class PushMessageReceivedSystem : public AbstractPushSystem {
public:
    PushMessageReceivedSystem() : AbstractPushSystem("new_message") {}

private:
    /// The open chat asks the server itself; what the others write waits until it closes.
    bool Waits(const Push& push) const override {
        const auto* open = Player().TryGet<ChatComponent>();
        return open && push.Data.contains("from_search_id") && push.Text("from_search_id") != open->Value.Id;
    }

    void Execute(const Push& push) override {
        const std::string sender = push.Text("from_search_id");
        const auto message = MessageData::Received(push.Text("message"), false, push.Moment("received_at"), false);
        // With a chat open, `Waits` lets through only what its own partner wrote, which is dropped
        // here. A null message is dropped too, before any profile is asked for.
        if (Player().Has<ChatComponent>() || message.IsNull()) return;
        WithUser(sender, [this, sender, message](ecs::Entity user, const Profile& profile) {
            ChatData fresh(sender, profile);
            fresh.Entity = user;
            // A chat that exists already is kept with its messages, and `fresh` is thrown away.
            // `ChatWith` then finds whichever of the two is held, so its result is not null here.
            Player().At<ChatsComponent>().All.AddIfNotContains(sender, fresh);
            Player().Put(ChatOneMessageReceivedComponent{*ChatWith(sender), message});
        });
    }
};
REGISTER_SYSTEM(PushMessageReceivedSystem);

class PushMessagesReadedSystem : public AbstractPushSystem {
public:
    PushMessagesReadedSystem() : AbstractPushSystem("read_message") {}
    void Execute(const Push& push) override {
        if (const ChatData* chat = ChatWith(push.Text("search_id")))
            Player().Put(ChatMessagesReadComponent{*chat, push.Moment("timestamp")});
    }
};
REGISTER_SYSTEM(PushMessagesReadedSystem);

class PushMessageLikedSystem : public AbstractPushSystem {
public:
    PushMessageLikedSystem() : AbstractPushSystem("msg_like") {}
    void Execute(const Push& push) override {
        const Time time = push.Moment("msg_received_at");
        const ChatData* found = ChatWith(push.Text("search_id"));
        if (!found) return;
        const ChatData chat = *found;
        // The loop walks copies, so listeners to the event may change the chat without disturbing
        // it.
        const std::vector<MessageData> messages = chat.Messages.Items();
        for (auto message = messages.rbegin(); message != messages.rend(); ++message) {
            // The push names a time and no message id, so messages are matched by closeness,
            // newest in the list first. The loop does not stop at a hit: with a push for second
            // 10.2, messages at 10.0 and 10.5 are both marked.
            if (!EqualsToSeconds(*message->ReceivedAt, time, 0.8f)) continue;
            message->IsLiked.Set(true);
            EventSystem::Send(DatingSim_ChatMessageOurLikedEvent{chat, *message});
        }
    }
};
REGISTER_SYSTEM(PushMessageLikedSystem);

class PushLikeSystem : public AbstractPushSystem {
public:
    PushLikeSystem() : AbstractPushSystem("like") {}
    void Execute(const Push& push) override {
        WithUser(push.Text("search_id"),
                 [this](ecs::Entity user, const Profile&) { Player().Put(LikeComponent{user}); });
    }
};
REGISTER_SYSTEM(PushLikeSystem);

class PushLikesLimitSystem : public AbstractPushSystem {
public:
    PushLikesLimitSystem() : AbstractPushSystem("like_daily_limit_exceed") {}
    void Execute(const Push& push) override {
        // The id is only checked for being there; without it the limit stays as it is.
        if (push.Data.contains("search_id")) Player().At<LikesLimitComponent>().LikesLeft.Set(0);
    }
};
REGISTER_SYSTEM(PushLikesLimitSystem);

class PushMatchSystem : public AbstractPushSystem {
public:
    PushMatchSystem() : AbstractPushSystem("match") {}
    void Execute(const Push& push) override {
        WithUser(push.Text("search_id"), [this](ecs::Entity user, const Profile& profile) {
            // The component goes on the other user, with the player inside. The check is made when
            // the effect runs, so it also sees a match that was noted while the profile was
            // loading.
            if (!user.Has<LikeMatchedAlreadyComponent>()) Route(user, LikeMutualComponent{Player(), profile});
        });
    }
};
REGISTER_SYSTEM(PushMatchSystem);

class PushGiftSystem : public AbstractPushSystem {
public:
    PushGiftSystem() : AbstractPushSystem("gift") {}
    void Execute(const Push& push) override {
        // An id the library does not know ends here, before the sender is loaded.
        const auto gift = GiftsLibrary::Get().TryGetValue(static_cast<Gifts>(push.Number<std::int32_t>("gift_id")));
        if (!gift) return;
        WithUser(push.Text("from_search_id"), [this, gift](ecs::Entity, const Profile& sender) {
            // The sender is set first, because both the component and the event carry the gift on.
            gift->Sender.Set(sender);
            Route(Player(), GiftComponent{*gift});
            EventSystem::Send(DatingSim_GiftReceivedEvent{*gift});
        });
    }
};
REGISTER_SYSTEM(PushGiftSystem);

class PushChatBlockSystem : public AbstractPushSystem {
public:
    PushChatBlockSystem() : AbstractPushSystem("chat_ban") {}
    void Execute(const Push& push) override {
        if (const ChatData* chat = ChatWith(push.Text("search_id"))) chat->IsBlocked.Set(true);
    }
};
REGISTER_SYSTEM(PushChatBlockSystem);

class PushChatDeadSystem : public AbstractPushSystem {
public:
    PushChatDeadSystem() : AbstractPushSystem("chat_member_dead") {}
    void Execute(const Push& push) override {
        if (const ChatData* chat = ChatWith(push.Text("search_id"))) chat->IsDead.Set(true);
    }
};
REGISTER_SYSTEM(PushChatDeadSystem);

class PushBanSystem : public AbstractPushSystem {
public:
    PushBanSystem() : AbstractPushSystem("temporary_ban") {}
    void Execute(const Push& push) override {
        EventSystem::Send(DatingSim_BanPlayerEvent{push.Number<float>("time_left")});
    }
};
REGISTER_SYSTEM(PushBanSystem);

} // namespace
} // namespace DatingSim
