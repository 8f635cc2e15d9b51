/*
 * Turns test keys into events of the dating app. Most become push data handed to PushClient as if
 * they had been received, while messages for the open chat are posted into the world as
 * components. OnKey handles the keys that work anywhere and leaves the others to OnKeyInChat,
 * which needs an open chat. The console command for a message takes a separate way, through a
 * posted PushNotificationComponent.
 */
#include "game/dating/shell/debug/PushTestSystem.h"

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/dating/push/PushClient.h"
#include "game/dating/shell/ConnectionMessages.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/debug/Console.h"

namespace DatingSim {
namespace {

PushData MadeUpMessage(const std::string& from) {
    return {{"type", "new_message"},
            {"message", Chance().Guid()},
            {"from_search_id", from},
            {"received_at", std::to_string(ToUnixTime(UtcNow()))}};
}

/// Pushes that no server has sent, by T and another key.
///
///     P match   L like   M message   G gift   I connection lost
///     in an open chat:  N message   O an older one   Y heart   D partner gone   B a month of own messages
class PushTestSystem : public ecs::System, public EventListener {
public:
    void Init() override { EventSystem::Subscribe<PushTestKeyEvent>(this, &PushTestSystem::OnKey); }

private:
    static void Push(const PushData& data) { engine::Single<PushClient>().MessageReceived(data); }

    static std::string AnyUser() {
        const auto users = DatingSimModel::Instance().GetProfilesWithoutPlayer();
        // With nobody to choose from the id is empty, and the push goes out with that empty id.
        // Otherwise the draw covers the whole list, 0 to size - 1.
        if (users.empty()) return {};
        return users[static_cast<std::size_t>(Chance().Whole(static_cast<int>(users.size())))]
            .At<ProfileComponent>()
            .Value.Id;
    }

    void OnKey(PushTestKeyEvent pressed) {
        // Null unless the player has a chat open.
        const auto* open = DatingSimModel::Instance().GetPlayerEntity().TryGet<ChatComponent>();
        switch (pressed.Key) {
        case 'P':
            // Prefers the partner of the open chat, so a match can be tried with the very person
            // on screen.
            return Push({{"type", "match"}, {"search_id", open ? open->Value.Id : AnyUser()}});
        case 'L':
            return Push({{"type", "like"}, {"search_id", AnyUser()}});
        case 'M':
            return Push(MadeUpMessage(AnyUser()));
        case 'G':
            // Gift ids run from 0 to 3.
            return Push(
                {{"type", "gift"}, {"gift_id", std::to_string(Chance().Whole(4))}, {"from_search_id", AnyUser()}});
        case 'I':
            return EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>();
        default:
            if (open) OnKeyInChat(pressed.Key, open->Value);
        }
    }

    void OnKeyInChat(char key, const ChatData& chat) {
        if (key == 'N' || key == 'O') { // the open chat takes no pushed messages
            // N is stamped now; O goes back 0 to 4 days, so it too can be of today.
            const Time time = UtcNow() - std::chrono::days(key == 'O' ? Chance().Whole(5) : 0);
            Home().Post(ChatMessageAddComponent{chat, MessageData::Received(Chance().Guid(), false, time, true)});
        }
        if (key == 'D') Push({{"type", "chat_member_dead"}, {"search_id", chat.Id}});
        // The key is part of the loop condition, so other keys skip it. It counts from 30 down to
        // 1, which posts the oldest message first, one for each day.
        for (int daysBack = 30; key == 'B' && daysBack > 0; --daysBack)
            Home().Post(ChatMessageAddComponent{
                chat, MessageData::Received(Chance().Guid(), true, UtcNow() - std::chrono::days(daysBack), true)});
        if (key != 'Y') return;
        const auto& messages = chat.Messages.Items();
        // Searches from the back of the list for an own message that is not liked yet; if there is
        // none, no push is made. The message is named by its time of receipt, not by an id.
        auto own = std::find_if(messages.rbegin(), messages.rend(),
                                [](auto& message) { return message.IsMine && !*message.IsLiked; });
        if (own != messages.rend())
            Push({{"type", "msg_like"},
                  {"search_id", chat.Id},
                  {"msg_received_at", std::to_string(ToUnixTime(*own->ReceivedAt))}});
    }
};
REGISTER_SYSTEM(PushTestSystem);

} // namespace

void GenerateChatWithPlayer(ecs::World& world) {
    const auto* chats = DatingSimModel::Instance().GetChatsEntity().TryGet<ChatsComponent>();
    // Without chats there is no partner to write, so nothing is posted. The key of the first chat
    // serves as the sender's search id.
    if (chats && !chats->All.Empty()) world.Post(PushNotificationComponent{MadeUpMessage(chats->All.begin()->first)});
}

} // namespace DatingSim
