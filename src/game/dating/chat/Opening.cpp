// Opening a chat, paging back in it, and the ways in which it ends.
#include "engine/time/Routine.h"
#include "game/core/Chance.h"
#include "game/core/CommonUtils.h"
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"

namespace DatingSim {
namespace {

class ChatOpenCloseSystem : public ChatSystem<> {
    ecs::Service<UsersCacher> _usersCacher{this};

    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, &ChatOpenCloseSystem::OnChatOpen);
        EventSystem::Subscribe<DatingSim_ChatCloseEvent>(this, [this](const DatingSim_ChatCloseEvent& close) {
            // The event of a screen that slid out late must not close another chat, or a newer
            // visit to the same one.
            if (!IsOpen(close.Chat) || ChatsExtensions::IsOutdated(Player(), close)) return;
            Player().Remove<ChatComponent>();
            Player().Remove<ChatEmptyComponent>();
        });
        EventSystem::Subscribe<DatingSim_GeneralChatOpenEvent>(this, &ChatOpenCloseSystem::OnGeneralChatOpen);
        EventSystem::Subscribe<DatingSim_GeneralChatCloseEvent>(
            this, [this](auto) { Player().Remove<GeneralChatComponent>(); });
    }

    void OnChatOpen(const DatingSim_ChatOpenEvent& open) {
        const std::string& id = open.Profile.Id;
        // Nothing opens before there is a player, for an empty id, for the player's own profile,
        // or for an age that IsAdultAge rejects.
        if (!Player() || id.empty() || id == UsersExtensions::GetUserId(Player()) || !IsAdultAge(open.Profile.Age))
            return;
        // When one chat is opened straight from another, the one being left is cut back to a page
        // first, while it is still the open one.
        if (OpenChat() && OpenChat()->Id != id) ChatsExtensions::MoveRedundantMessagesToBuffer(*OpenChat());

        // A chat that is already known keeps its messages and state; the new one is used only for
        // an unknown id.
        Chats().All.AddIfNotContains(id, ChatData(id, open.Profile));
        ChatData chat = Chats().All.At(id);
        UsersExtensions::GetUserEntityOrCreateNew(
            *_usersCacher, Home(), id,
            [profile = chat.Profile](ecs::Entity user) { profile.Set(user.At<ProfileComponent>().Value); });
        // Entity is set on this local copy, which is the one that both components below receive.
        chat.Entity = UsersExtensions::GetUserEntity(Home(), id);
        // True while the partner has written nothing. Two messages of the player and no reply give
        // true, and so does an empty chat, since all_of holds for an empty range; one reply gives
        // false.
        chat.IsOnlyGifts.Set(!open.IsSureThatNotGiftOnly &&
                             std::ranges::all_of(ChatsExtensions::AllMessages(chat), &MessageData::IsMine));
        // Each opening gets its own number, even of the chat that is already open, so that
        // IsOutdated can tell an old close event from a current one.
        ++Player().GetOrAdd<ChatVisitComponent>().Number;
        Player().Put(ChatComponent{chat});
        Player().Put(ChatOpenedComponent{chat});
    }

    void OnGeneralChatOpen(const DatingSim_GeneralChatOpenEvent& open) {
        if (!Player()) return;
        GeneralChatData room;
        room.Id = GeneralChatData::RoomId;
        room.Entities.Add(Player());
        // The player's profile has to be in the list: at(0) throws if it is empty.
        room.Profiles.Add(open.Profiles.at(0));
        Player().Put(GeneralChatComponent{room});
        Chats().ActiveGeneralChat.Set(room);
        // Called last, when the room is already on the player and in the chats.
        if (open.OnCompleteCallback) open.OnCompleteCallback();
    }
};
REGISTER_SYSTEM(ChatOpenCloseSystem);

// Lifts the gifts-only limit when the two have matched. It reads OpenChat, so ChatOpenCloseSystem
// must have handled the same event before; otherwise this would still be the previous chat.
class ChatMutualUnblockOnOpenSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](const DatingSim_ChatOpenEvent& open) {
            if (open.Profile.IsNull())
                return CommonUtils::SendHandledError("ChatMutualUnblockOnOpenSystem.OnChatOpen: Profile is null.");
            if (OpenChat() && IsMatch(Player().At<LikesStatisticComponent>(), OpenChat()->Id))
                OpenChat()->IsOnlyGifts.Set(false);
        });
    }
};
REGISTER_SYSTEM(ChatMutualUnblockOnOpenSystem);

class ChatEmptySystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](auto) {
            // Here too the chat must already have been put on the player by ChatOpenCloseSystem.
            if (OpenChat() && OpenChat()->Messages.Empty())
                Player().Put(ChatEmptyComponent{*OpenChat()});
            else
                Player().Remove<ChatEmptyComponent>();
        });
    }
    void Run() override {
        if (Player().Has<ChatMessageDeliveredComponent>()) Player().Remove<ChatEmptyComponent>();
    }
};
REGISTER_SYSTEM(ChatEmptySystem);

/// Older messages come from the chat's own buffer, and when that is empty from the server.
class ChatAdditionalHistorySystem : public ChatSystem<> {
    engine::Routine _paging;

    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatMessagesLoadAdditionalHistoryEvent>(this, [this](const auto& wish) {
            const ChatData& chat = wish.Chat;
            // One page at a time, whether it is coming from the server or is still being moved out
            // of the buffer.
            if (*chat.IsLoadingMessages || !_paging.Done()) return;
            if (chat.MessagesBuffer.Empty())
                LoadFromServer(chat);
            else
                _paging = engine::Start(LoadFromBuffer(Player(), chat));
        });
        EventSystem::Subscribe<DatingSim_ChatCloseEvent>(this, [this](const DatingSim_ChatCloseEvent& close) {
            // If the chat is open again, the pages in view belong to the new visit and stay.
            if (!ChatsExtensions::IsOutdated(Player(), close))
                ChatsExtensions::MoveRedundantMessagesToBuffer(close.Chat);
        });
    }

    /// One by one, so that at any moment each message is in exactly one of the two lists.
    static engine::Routine LoadFromBuffer(ecs::Entity player, ChatData chat) {
        for (std::size_t left = ChatsExtensions::DefaultMessagesCount; left > 0; --left) {
            // Asked again after every pause, so paging stops soon after the player leaves the
            // chat.
            if (chat.MessagesBuffer.Empty() || !ChatsExtensions::IsOpen(player, chat.Id)) break;
            // Takes the newest of the buffer to the front of the view: buffer 1, 2, 3 and view 4,
            // 5 become 1, 2 and 3, 4, 5. There is no pause between removing and inserting, so no
            // other frame sees the message missing.
            const MessageData message = chat.MessagesBuffer.Last();
            chat.MessagesBuffer.RemoveAt(chat.MessagesBuffer.Count() - 1);
            chat.Messages.Insert(0, message);
            // A random number of frames passes between two messages.
            for (int frames = Chance().Whole(1, 10); frames > 0; --frames) co_await engine::NextFrame();
        }
    }

    // Runs only when the buffer is empty, so the messages in view are all there are. With 35 in
    // view, 2 of them not sent successfully, the request starts from 33.
    void LoadFromServer(const ChatData& chat) {
        // What never reached the server has no place in its count.
        const auto known =
            std::ranges::count_if(chat.Messages, [](const MessageData& held) { return *held.IsSentSuccessfully; });
        // Raised before the request goes out, to turn away further wishes, and lowered when it
        // finishes, however it ends.
        chat.IsLoadingMessages.Set(true);
        ChatsAPI::GetMessagesHistoryRequest(chat.Id, static_cast<int>(known))
            .For(Home())
            .DoOnFinish([chat](bool) { chat.IsLoadingMessages.Set(false); })
            .DoOnCompleteAndSend([this, chat](const Listed<MessageEntry>& entries) {
                // An answer without a list ends the history just as an empty one does.
                if (!entries || entries->empty()) return EventSystem::Send(DatingSim_ChatHistoryEndedEvent{chat.Id});
                Home().Post(
                    ChatMessagesAddRangeComponent{chat, ChatsExtensions::ToMessageDataArray(*entries, chat.Id, true)});
            });
    }
};
REGISTER_SYSTEM(ChatAdditionalHistorySystem);

// ---------------------------------------------------------------- endings

class ChatBlockSystem : public ChatSystem<> {
    void Init() override {
        // Only a listed chat is marked. It stays in the list, unlike after a ban, which deletes
        // it.
        EventSystem::Subscribe<DatingSim_ChatBlockEvent>(this, [this](const auto& report) {
            if (const ChatData* chat = Chats().Active.Find(report.Id)) chat->IsBlocked.Set(true);
        });
    }
};
REGISTER_SYSTEM(ChatBlockSystem);

class ChatDeathSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatDeathEvent>(this, [this](const auto& death) {
            if (const ChatData* chat = Chats().Active.Find(death.Id)) chat->IsDead.Set(true);
        });
    }
};
REGISTER_SYSTEM(ChatDeathSystem);

class ChatDeleteOnBanSystem : public ChatSystem<> {
    Others<BanComponent> _reported{this};

    void Run() override {
        // Only leaves the wish on the player; ChatDeleteSystem carries it out.
        for (ecs::Entity user : _reported) Player().Put(ChatDeleteComponent{UsersExtensions::GetUserId(user)});
    }
};
REGISTER_SYSTEM(ChatDeleteOnBanSystem);

class ChatDeleteSystem : public ChatSystem<> {
    void Run() override {
        // Delete reads the id by reference through several removals, so it gets a copy that does
        // not depend on the component staying in place.
        if (const auto* doomed = Player().TryGet<ChatDeleteComponent>())
            ChatsExtensions::Delete(Chats(), std::string(doomed->Id));
    }
};
REGISTER_SYSTEM(ChatDeleteSystem);

} // namespace
} // namespace DatingSim
