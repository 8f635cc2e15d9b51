// The two marks that a message can get: that it was read, and a heart.
#include "game/core/CommonUtils.h"
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"

namespace DatingSim {
namespace {

// Keeps read marks in step both ways: the partner's reading shows on the player's messages, and
// the player's reading is reported to the server. It learns of the first from read notices, from
// the partner writing, and from a status request on focus or on demand.
class ChatMessagesReadSystem : public ChatSystem<> {
    static constexpr double ChatReadDelay = 2;
    ecs::Filter<ecs::Inc<ChatMessagesReadComponent>> _seen{this};
    ecs::Filter<ecs::Inc<ChatOneMessageReceivedComponent>> _single{this};
    ecs::Filter<ecs::Inc<ChatMessagesReceivedComponent>> _polled{this};
    // When each chat, by id, last got past the cool-down, in clock seconds.
    std::map<std::string, double> _readDelays;

    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](const DatingSim_ChatOpenEvent& open) {
            const ChatData* chat = Chats().Active.Find(open.Profile.Id);
            if (!chat) return;
            // The count has to be asked before the next line sets it to zero, or the server would
            // never be told.
            if (*chat->UnreadedMessages > 0) SendReadMark(*chat);
            MarkAllMessagesAsRead(*chat, false);
        });
        EventSystem::Subscribe<DatingSim_AppFocusChangedEvent>(this, [this](DatingSim_AppFocusChangedEvent focus) {
            if (focus.HasFocus) UpdateMessagesReadStatus(RequestGroups::WithoutQueue);
        });
        EventSystem::Subscribe<DatingSim_UpdateMessagesReadStatus>(
            this, [this](const auto& wish) { UpdateMessagesReadStatus(wish.GroupId); });
    }

    void Run() override {
        for (ecs::Entity entity : _seen) {
            const auto seen = entity.At<ChatMessagesReadComponent>();
            for (const MessageData& message : ChatsExtensions::AllMessages(seen.Chat))
                if (message.IsMine && *message.IsSentSuccessfully && *message.ReceivedAt <= seen.ReadTime)
                    message.IsReaded.Set(true);
        }
        for (ecs::Entity entity : _single) {
            const auto received = entity.At<ChatOneMessageReceivedComponent>();
            // Marked even during the cool-down, which holds back only the rest of the work,
            // including the request to the server.
            if (IsOpen(received.Chat)) received.Value.IsReaded.Set(true);
            if (!IsInCoolDown(received.Chat)) OnPartnerWrote(received.Chat);
        }
        // Polled messages come in batches and go without the cool-down.
        for (ecs::Entity entity : _polled) OnPartnerWrote(ChatData(entity.At<ChatMessagesReceivedComponent>().Chat));
    }

    /// Who writes has seen what stood there before.
    void OnPartnerWrote(const ChatData& chat) {
        MarkAllMessagesAsRead(chat, true);
        // In a closed chat the partner's messages remain unread, and no mark is sent.
        if (!IsOpen(chat)) return;
        MarkAllMessagesAsRead(chat, false);
        SendReadMark(chat);
    }

    // Not a mere question: an answer of false also starts a new cool-down. For messages at 10.0,
    // 11.5 and 12.1 seconds, the first passes, the second is 1.5 after it and is held back, and
    // the third is 2.1 after it and passes.
    bool IsInCoolDown(const ChatData& chat) {
        const double now = engine::Single<engine::Clock>().Seconds();
        const auto last = _readDelays.find(chat.Id);
        if (last != _readDelays.end() && now - last->second <= ChatReadDelay) return true;
        _readDelays[chat.Id] = now;
        return false;
    }

    static void SendReadMark(const ChatData& chat) {
        ChatsAPI::ReadAllMessagesRequest(chat.Id, ToUnixTime(UtcNow())).Send();
    }

    // The flag picks a side: true takes the player's messages, false the partner's, not both. Only
    // the partner's side affects the unread count.
    static void MarkAllMessagesAsRead(const ChatData& chat, bool isOnlyMine) {
        for (const MessageData& message : ChatsExtensions::AllMessages(chat))
            if (message.IsMine == isOnlyMine && *message.IsSentSuccessfully) message.IsReaded.Set(true);
        if (!isOnlyMine) chat.UnreadedMessages.Set(0);
    }

    void UpdateMessagesReadStatus(RequestGroups group) {
        ChatsAPI::GetMessagesReadInfoRequest(group).For(Player()).DoOnCompleteAndSend(
            [this](const Listed<MessageReadInfo>& marks) {
                if (!marks) return;
                for (const MessageReadInfo& mark : *marks)
                    if (const ChatData* chat = Chats().Active.Find(mark.SearchId))
                        Apply(*chat, ToDateTime(mark.LastReadedAt));
            });
    }

    /// Also counts anew what the player has not read.
    void Apply(const ChatData& chat, Time partnerReadAt) const {
        // Counts the partner's unread messages since the last read one; the player's own do not
        // interrupt the run. If the partner's messages are read, unread, read, unread, unread, the
        // result is 2.
        int unread = 0;
        for (const MessageData& message : ChatsExtensions::AllMessages(chat))
            if (message.IsMine)
                message.IsReaded.Set(*message.IsSentSuccessfully && *message.ReceivedAt <= partnerReadAt);
            else
                unread = *message.IsReaded ? 0 : unread + 1;
        // The count of an open chat is left to the code that marks its messages as they are seen.
        if (!IsOpen(chat)) chat.UnreadedMessages.Set(unread);
    }
};
REGISTER_SYSTEM(ChatMessagesReadSystem);

/// Hears of a heart before it is set.
class BackendChatMessageLikeSystem : public ChatSystemOnFocus {
    void Init() override {
        // This override hides the Init of the base class, so that one has to be called explicitly.
        ChatSystemOnFocus::Init();
        // A request goes out only if the heart would change. ChatMessageLikeSystem must therefore
        // hear the event later: had it already set IsLiked, the heart would look unchanged and the
        // server would not be told.
        EventSystem::Subscribe<DatingSim_ChatMessageLikeEvent>(this, [](const DatingSim_ChatMessageLikeEvent& like) {
            if (!like.Value.IsMine && !*like.Value.IsLiked)
                ChatsAPI::LikeMessageRequest(like.Chat.Id, ToUnixTime(*like.Value.ReceivedAt)).Send();
        });
        EventSystem::Subscribe<DatingSim_ChatMessageLikeRemoveEvent>(
            this, [](const DatingSim_ChatMessageLikeRemoveEvent& like) {
                if (!like.Value.IsMine && *like.Value.IsLiked)
                    ChatsAPI::LikeMessageRemoveRequest(like.Chat.Id, ToUnixTime(*like.Value.ReceivedAt)).Send();
            });
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](const DatingSim_ChatOpenEvent& open) {
            if (open.Profile.IsNull())
                return CommonUtils::SendHandledError("BackendChatMessageLikeSystem.OnChatOpen: Profile is null.");
            if (const ChatData* chat = Player() ? Chats().All.Find(open.Profile.Id) : nullptr) UpdateLikes(*chat);
        });
        EventSystem::Subscribe<DatingSim_ChatsLoadedEvent>(
            this, &BackendChatMessageLikeSystem::OnAppFocusOrConnectionRestored);
    }

    void UpdateLikes(const ChatData& chat) {
        ChatsAPI::LikedMessagesListRequest(chat.Id).For(Home()).DoOnCompleteAndSend(
            [chat](const Listed<MessageEntry>& liked) { Reconcile(chat, liked); });
    }

    void OnAppFocusOrConnectionRestored() override {
        // Refreshes all listed chats in one request, but only while some chat is open.
        if (!OpenChat()) return;
        const auto chats = Chats().Active;
        ChatsAPI::LikedMessagesListBatchRequest(chats.Keys())
            .For(Home())
            .DoOnCompleteAndSend([chats](const Listed<LikedMessagesEntry>& entries) {
                if (!entries) return;
                for (const LikedMessagesEntry& entry : *entries)
                    if (const ChatData* chat = chats.Find(entry.SearchId)) Reconcile(*chat, entry.Messages);
            });
    }

    static void Reconcile(const ChatData& chat, const Listed<MessageEntry>& liked) {
        // A missing answer leaves all hearts as they are, whereas an empty list goes on and clears
        // them.
        if (!liked) return;
        const auto messages = ChatsExtensions::AllMessages(chat);
        // Clearing goes by text alone; setting, below, also compares the side and the time.
        for (const MessageData& message : messages)
            if (!std::ranges::count(*liked, message.Text, &MessageEntry::Message)) message.IsLiked.Set(false);
        for (const MessageEntry& entry : *liked) {
            // Searches from the newest message back. Times may differ by up to 100 milliseconds:
            // an entry at 10.000 seconds matches a message at 10.080, but not one at 10.150.
            const auto meant = std::find_if(messages.rbegin(), messages.rend(), [&](const MessageData& message) {
                return message.IsMine == (entry.SenderSearchId != chat.Id) && message.Text == entry.Message &&
                       std::chrono::abs(*message.ReceivedAt - ToDateTime(entry.ReceivedAt)) <=
                           std::chrono::milliseconds(100);
            });
            if (meant != messages.rend()) meant->IsLiked.Set(true);
        }
    }
};
REGISTER_SYSTEM(BackendChatMessageLikeSystem);

// Sets the heart locally, for private chats and the public room alike, without waiting for the
// server. Only messages of others can get one.
class ChatMessageLikeSystem : public ListeningSystem {
    void Init() override {
        Sets<DatingSim_ChatMessageLikeEvent>(true);
        Sets<DatingSim_ChatMessageLikeRemoveEvent>(false);
        Sets<DatingSim_GeneralChatMessageLikeEvent>(true);
        Sets<DatingSim_GeneralChatMessageLikeRemoveEvent>(false);
    }

    template<class Event> void Sets(bool liked) {
        EventSystem::Subscribe<Event>(this, [liked](const Event& like) {
            if (!like.Value.IsMine) like.Value.IsLiked.Set(liked);
        });
    }
};
REGISTER_SYSTEM(ChatMessageLikeSystem);

} // namespace
} // namespace DatingSim
