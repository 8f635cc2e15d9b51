// However a message comes, by a push, a fetch, a page or the poll of the open chat, it ends in one place.
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/chat/RichMessages.h"
#include "game/ui/kit/sound/SoundProvider.h"

namespace DatingSim {
namespace {

template<class Component> using Carriers = ecs::Filter<ecs::Inc<Component>>;

// Passes each kind of arrival on as the matching add component, on the same entity.
// ChatMessagesAddSystem and ChatAddToActiveOnAddMessageSystem react to those add components, so
// neither needs to know how a message arrived.
class ChatMessagesReceiveSystem : public ecs::System {
    Carriers<ChatOneMessageReceivedComponent> _single{this};
    Carriers<GeneralChatOneMessageReceivedComponent> _inRoom{this};
    Carriers<ChatMessagesReceivedComponent> _polled{this};

    void Run() override {
        for (ecs::Entity entity : _single) {
            const auto& received = entity.At<ChatOneMessageReceivedComponent>();
            entity.Put(ChatMessageAddComponent{received.Chat, received.Value});
        }
        for (ecs::Entity entity : _inRoom) {
            const auto& received = entity.At<GeneralChatOneMessageReceivedComponent>();
            entity.Put(GeneralChatMessageAddComponent{received.Chat, received.Value});
        }
        for (ecs::Entity entity : _polled) {
            const auto& received = entity.At<ChatMessagesReceivedComponent>();
            entity.Put(ChatMessagesAddRangeComponent{received.Chat, received.Values});
        }
    }
};
REGISTER_SYSTEM(ChatMessagesReceiveSystem);

class ChatMessagesAddSystem : public ChatSystem<> {
    Carriers<ChatMessageAddComponent> _single{this};
    Carriers<GeneralChatMessageAddComponent> _inRoom{this};
    Carriers<ChatMessagesAddRangeComponent> _ranges{this};

    void Run() override {
        for (ecs::Entity entity : _single) {
            const auto add = entity.At<ChatMessageAddComponent>();
            Add(add.Chat, add.Value);
        }
        for (ecs::Entity entity : _inRoom) {
            // A copy, because TakeRecipient cuts the text it is given and the component should
            // keep its own.
            auto add = entity.At<GeneralChatMessageAddComponent>();
            const std::string recipient = RichMessages::TakeRecipient(add.Value.Text);
            // An id that is already set wins. The player's own lines carry one from
            // GeneralSendMessage, while a received text such as Hi"searchID"u7 becomes "Hi" and
            // yields "u7".
            if (add.Value.SearchId.empty()) add.Value.SearchId = recipient;
            ChatsExtensions::AddIfNotContains(add.Chat, add.Value, Player().Has<GeneralChatComponent>());
        }
        for (ecs::Entity entity : _ranges) {
            const auto range = entity.At<ChatMessagesAddRangeComponent>();
            for (const MessageData& message : range.Values) Add(range.Chat, message);
        }
    }

    // AddIfNotContains reports where the message went. The event goes out for AtEnd alone, so a
    // repeated message causes no update; a range that appends five messages sends five events.
    void Add(const ChatData& chat, const MessageData& message) {
        if (ChatsExtensions::AddIfNotContains(chat, message, IsOpen(chat)) == ChatsExtensions::Added::AtEnd)
            EventSystem::Send<DatingSim_MessagesUpdatedEvent>();
    }
};
REGISTER_SYSTEM(ChatMessagesAddSystem);

class ChatAddToActiveOnAddMessageSystem : public ChatSystem<> {
    Carriers<ChatMessageAddComponent> _single{this};
    Carriers<ChatMessagesAddRangeComponent> _ranges{this};

    void Run() override {
        for (ecs::Entity entity : _single)
            ChatsExtensions::Activate(Chats(), entity.At<ChatMessageAddComponent>().Chat);
        // A range without messages must not make its chat active.
        for (ecs::Entity entity : _ranges)
            if (const auto& range = entity.At<ChatMessagesAddRangeComponent>(); !range.Values.empty())
                ChatsExtensions::Activate(Chats(), range.Chat);
    }
};
REGISTER_SYSTEM(ChatAddToActiveOnAddMessageSystem);

/// Asks for the news of the open chat, one question at a time; after failures less and less often.
class ChatMessagesListenSystem : public ChatSystemOnFocus {
    static constexpr double ShortestPause = 1, LongestPause = 15;
    // Id of the chat whose question is still out, empty when none is. It keeps Run from asking
    // twice for one chat.
    std::string _askingFor;
    // A copy of the chat last seen open, so that Run can still ask for it after the player has
    // left.
    std::optional<ChatData> _open;
    // Starting at minus the longest pause lets the first question go out at once, even when the
    // clock reads 0.
    double _pause = ShortestPause, _startedAt = -LongestPause;

    static double Now() { return engine::Single<engine::Clock>().RealSeconds(); }

    void Run() override {
        // Pushes of the open chat are left to the questions, so one more follows when it has closed.
        if (_open && (!OpenChat() || OpenChat()->Id != _open->Id))
            Ask(*std::exchange(_open, {}), RequestGroups::ChatsNewMessagesQueue).Send();
        if (!OpenChat()) return Player().Remove<ChatListenComponent>();
        // After a switch from one chat to another the block above has just emptied this, so the
        // new chat is remembered in the same run.
        if (!_open) _open = *OpenChat();
        // Opening a chat is what starts the listening. It also starts it again after a "Not auth"
        // error has ended it.
        if (Player().Has<ChatOpenedComponent>()) {
            Player().Put(ChatListenComponent{});
            _pause = ShortestPause;
        }
        // A server may hold a question open; the one of another chat is not waited for.
        if (Player().Has<ChatListenComponent>() && _askingFor != OpenChat()->Id && Now() - _startedAt >= _pause)
            ListenNewMessages(ChatData(*OpenChat()));
    }

    void ListenNewMessages(const ChatData& chat) {
        _askingFor = chat.Id;
        _startedAt = Now();
        Ask(chat, RequestGroups::WithoutQueue)
            .DoOnError([this](const std::string& error) {
                // Without this component Run asks nothing more, so a refused player does not keep
                // repeating the question.
                if (error.find("Not auth") != error.npos) Player().Remove<ChatListenComponent>();
            })
            .DoOnFinish([this, id = chat.Id](bool success) {
                // When the player has moved on, the question of the former chat may end later than
                // the new one began. It must not clear the new one's mark or change its pause.
                if (_askingFor != id) return;
                _askingFor.clear();
                // Repeated failures give pauses of 2, 4, 8 and then 15 seconds, as 16 is capped;
                // one success brings back 1. The pause counts from the start of a question, not
                // from its end.
                _pause = success ? ShortestPause : std::min(2 * _pause, LongestPause);
            })
            .Send();
    }

    // Asks at once, beside a question that may still be out, and leaves _askingFor alone. Nothing
    // is sent within a second of the last start. Moving _startedAt makes Run wait its pause from
    // here.
    void OnAppFocusOrConnectionRestored() override {
        _pause = ShortestPause;
        if (!OpenChat() || !Player().Has<ChatListenComponent>() || Now() - _startedAt < ShortestPause) return;
        _startedAt = Now();
        Ask(ChatData(*OpenChat()), RequestGroups::ChatsNewMessagesQueue).Send();
    }

    // Prepares the question without sending it, so the caller can add handlers and must call Send.
    // The chat is captured by value: the answer goes to the chat that was asked about, while
    // IsOpen is judged when the answer arrives.
    Observed<Listed<MessageEntry>> Ask(const ChatData& chat, RequestGroups group) {
        return ChatsAPI::GetNewMessagesRequest(chat.Id, group)
            .For(Player())
            .DoOnComplete([this, chat](const Listed<MessageEntry>& entries) {
                // Each answer on an entity of its own: two may come in one frame.
                if (entries && !entries->empty())
                    Home().Post(ChatMessagesReceivedComponent{
                        chat, ChatsExtensions::ToMessageDataArray(*entries, chat.Id, IsOpen(chat))});
            });
    }
};
REGISTER_SYSTEM(ChatMessagesListenSystem);

class VibrationSystem : public ChatSystem<> {
    static constexpr double VibrationDelay = 1;
    double _delay = 0;

    void Run() override {
        // Messages that come during the delay are passed over, not saved up for later. The run
        // that brings the delay to zero or below does not vibrate itself; the next one can.
        if (_delay > 0) {
            _delay -= engine::Single<engine::Clock>().Delta();
        } else if ((OpenChat() && Player().Has<ChatOneMessageReceivedComponent>()) ||
                   (Player().Has<GeneralChatComponent>() && Player().Has<GeneralChatOneMessageReceivedComponent>())) {
            _delay = VibrationDelay;
            HapticProvider::Haptic(HapticPattern::LightImpact);
        }
    }
};
REGISTER_SYSTEM(VibrationSystem);

} // namespace
} // namespace DatingSim
