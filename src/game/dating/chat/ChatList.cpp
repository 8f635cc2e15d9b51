// Which chats there are: from the local save, from the server, and in which order.
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {
namespace {

class ChatsSaveLoadSystem : public ChatSystem<AbstractSaveLoadSystem> {
    ecs::Service<UsersCacher> _usersCacher{this};

    void OnLoad(const DatingSimSaveData& data) override {
        if (!Player()) return;
        for (const ChatDataSave& save : data.Chats) {
            // A chat already in memory wins over its saved copy.
            if (save.Id.empty() || Chats().All.Has(save.Id)) continue;
            const ChatData chat = ToChatData(save);
            Chats().All.AddOrSetValue(chat.Id, chat);
            // A chat with neither messages nor unread ones stays known in All, but does not appear
            // in the list.
            if (chat.Messages.Empty() && *chat.UnreadedMessages == 0) continue;
            ChatsExtensions::MoveRedundantMessagesToBuffer(chat);
            ChatsExtensions::Activate(Chats(), chat);
        }
        UsersExtensions::GetUserEntitiesOrCreateNew(*_usersCacher, Home(), Chats().All.Keys());
    }

    void OnSave(DatingSimSaveData& data) override {
        if (!Player()) return;
        data.Chats.clear();
        // Each chat is taken by value, so the refreshed LastMessageAt goes into the save through
        // this copy.
        for (ChatData chat : Chats().All.Values()) {
            // A chat whose profile has not arrived is left out of the save.
            if (chat.Profile->IsNull()) continue;
            if (!chat.LastMessage->IsNull()) chat.LastMessageAt = *chat.LastMessage->ReceivedAt;
            data.Chats.push_back(ToSave(chat));
        }
    }
};
REGISTER_SYSTEM(ChatsSaveLoadSystem);

// Only leaves a ChatsUpdateComponent on the player; BackendChatsLoadSystem picks it up in its Run
// and does the fetching.
class ChatsUpdateOnApplicationFocusSystem : public ChatSystemOnFocus {
    void OnAppFocusOrConnectionRestored() override {
        if (Player() && MayAskServers(Home())) Player().Put(ChatsUpdateComponent{});
    }
};
REGISTER_SYSTEM(ChatsUpdateOnApplicationFocusSystem);

class BackendChatsLoadSystem : public ChatSystem<> {
    ecs::Service<UsersCacher> _usersCacher{this};
    // Requests of the current fetch that have not finished yet.
    int _outstanding = 0;

    void Run() override {
        // An update waits for a moment when no chat is open, whereas the first load at
        // initialization does not.
        if (Player().Has<InitializedComponent>() || (Player().Has<ChatsUpdateComponent>() && !OpenChat())) Load();
    }

    void Load() {
        // One fetch at a time, since _outstanding can only count for one.
        if (*Chats().IsLoading) return;
        Chats().IsLoading.Set(true);
        Player().Remove<ChatsFetchedComponent>();
        Counted(ChatsAPI::GetChatsListRequest()).DoOnCompleteAndSend([this](const Listed<ChatEntry>& entries) {
            if (!entries) return;
            for (const ChatEntry& entry : *entries)
                if (!entry.SearchId.empty()) UpdateChatStatus(entry);
            UpdateChatsProfiles();
        });
    }

    /// The fetch is over when the last of these is.
    template<class Reply> Observed<Reply> Counted(const Prepared<Reply>& request) {
        // The count must not touch zero early, so a request's completion handler has to run before
        // its finish handler. With the list request counted as 1, a known chat adds one request
        // and a new chat two, giving 4; the list then finishes at 3, and the last of the others
        // brings it to 0.
        ++_outstanding;
        return request.For(Player()).DoOnFinish([this](bool) {
            if (--_outstanding == 0) OnAllChatsLoaded();
        });
    }

    void UpdateChatStatus(const ChatEntry& entry) {
        // True only when the chat was not held before. Such a chat also needs its history, while a
        // known one gets by with its news.
        const bool isNew =
            Chats().All.AddIfNotContains(entry.SearchId, ChatData(entry.SearchId, ToDateTime(entry.LastMessageDate)));
        const ChatData chat = Chats().All.At(entry.SearchId);
        // The names cross here: the server's IsBanned becomes IsBlocked, and its IsBlocked becomes
        // IsDead.
        chat.IsBlocked.Set(entry.IsBanned);
        chat.IsDead.Set(entry.IsBlocked);
        chat.IsOnlyGifts.Set(entry.IsOnlyGifts);

        // News is added as unread and history as read, which is what the flag given to Adding
        // says.
        const auto news = Counted(ChatsAPI::GetNewMessagesRequest(chat.Id)).DoOnComplete(Adding(chat, false));
        if (!isNew) return news.Send();
        Counted(ChatsAPI::GetMessagesHistoryRequest(chat.Id, 0))
            .DoAsParallelAfter(news)
            .DoOnCompleteAndSend(Adding(chat, true));
    }

    std::function<void(const Listed<MessageEntry>&)> Adding(const ChatData& chat, bool isReaded) {
        return [this, chat, isReaded](const Listed<MessageEntry>& entries) {
            if (!entries) return;
            // The list shows a chat once it has something to show: messages in this answer, or
            // unread ones counted earlier.
            if (!entries->empty() || *chat.UnreadedMessages > 0) ChatsExtensions::Activate(Chats(), chat);
            Home().Post(
                ChatMessagesAddRangeComponent{chat, ChatsExtensions::ToMessageDataArray(*entries, chat.Id, isReaded)});
        };
    }

    void UpdateChatsProfiles() {
        UsersExtensions::GetUserEntitiesOrCreateNew(
            *_usersCacher, Home(), Chats().All.Keys(),
            [chats = Chats().All](ecs::Entity user) {
                if (const ChatData* chat = chats.Find(UsersExtensions::GetUserId(user)))
                    chat->Profile.Set(user.At<ProfileComponent>().Value);
            },
            // Whoever has no profile that may be shown is nobody to talk to. The next fetch asks again.
            [player = Player()](const std::string& id) {
                // The chats are looked up afresh, because the player may have lost the component
                // by the time the answer comes.
                auto* chats = player.TryGet<ChatsComponent>();
                if (const ChatData* chat = chats ? chats->All.Find(id) : nullptr; chat && chat->Profile->IsNull())
                    ChatsExtensions::Delete(*chats, id);
            });
    }

    void OnAllChatsLoaded() {
        // By the time listeners hear of the loaded chats, the loading flag is down and
        // ChatsFetchedComponent is in place.
        Chats().IsLoading.Set(false);
        Player().Put(ChatsFetchedComponent{});
        EventSystem::Send<DatingSim_ChatsLoadedEvent>();
        if (!Chats().Active.Empty())
            EventSystem::Send(DatingSim_UpdateMessagesReadStatus{Chats(), RequestGroups::ChatsInfoQueue});
    }
};
REGISTER_SYSTEM(BackendChatsLoadSystem);

/// The newest conversation first.
class ChatsSortSystem : public ChatSystem<> {
    void Run() override {
        // An insertion sort that makes one move per chat. With last messages at 5, 3 and 9, the
        // second chat stays, then the third passes both and the order becomes 9, 5, 3. The
        // comparison is strict, so chats with equal times keep their order and do not swap places
        // on each run.
        const auto chats = Chats().ActiveChats;
        const auto lastAt = [&](std::size_t place) { return *chats[place].LastMessage->ReceivedAt; };
        for (std::size_t from = 1; from < chats.Count(); ++from) {
            std::size_t to = from;
            while (to > 0 && lastAt(to - 1) < lastAt(from)) --to;
            chats.Move(from, to);
        }
    }
};
REGISTER_SYSTEM(ChatsSortSystem);

class ChatMessagesNewIndicationSystem : public ChatSystem<> {
    void Run() override {
        if (!Player()) return;
        // Looks through all known chats, not just the listed ones. Unread messages of a blocked
        // chat do not light the indicator.
        Chats().IsHaveNewMessages.Set(std::ranges::any_of(Chats().All, [](const auto& entry) {
            return !*entry.second.IsBlocked && *entry.second.UnreadedMessages > 0;
        }));
    }
};
REGISTER_SYSTEM(ChatMessagesNewIndicationSystem);

} // namespace
} // namespace DatingSim
