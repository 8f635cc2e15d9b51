/*
 * Runs one personal chat, from the event that opens it to the move away after a report.
 * DatingSimUIChatShowSystem leaves a ScreenChatComponent on the player and asks for the screen,
 * which in InitChatListeners takes the chat from the player's ChatComponent, binds to its reactive
 * fields and removes the ScreenChatComponent. If the screen is already current, the same event
 * makes it take the new chat in place. What the player does leaves as events that carry the chat
 * or its id. UIChatCloseOnBanSystem leads back to the list once the partner has a BanComponent.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ui/Stage.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/views/chat/ConversationScreen.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"

namespace DatingSim {
namespace {

/// On the player, from the opening of a chat until its screen has taken it.
struct ScreenChatComponent {
    // When true, the gift panel or the preview of ChoosedGiftData opens by itself shortly after
    // the chat is shown. When false, ChoosedGiftData is ignored.
    bool IsGiftLink = false;
    std::optional<GiftData> ChoosedGiftData;
};

/// One personal chat. Which one is decided by the world.
class DatingSimChatScreenController : public ConversationScreen {
public:
    DatingSimChatScreenController() {
        Covers = true;
        Loading = true;
        // Pulling at the top and the button share one handler, which asks for nothing before a
        // chat is taken or after its history has ended.
        Messages.Refresh = _earlierButton.OnClick = [this] {
            if (!_chat.IsNull() && !_isAtItsStart)
                EventSystem::Send(DatingSim_ChatMessagesLoadAdditionalHistoryEvent{_chat});
        };
        GiftButton.OnClick = [this] { OnShowGiftPanel(*_chat.Profile); };
        Messages.OnSendBackClick = [this](const MessageData&) {
            // A gift bubble offers to send one back without knowing the state of the chat, so the
            // state is checked here: GiftButton is inactive once the chat is blocked or dead.
            if (GiftButton.Active) OnShowGiftPanel(*_chat.Profile);
        };
        for (const char* emoji : {"👋", "😉", "❤️", "😍"}) {
            auto& button = _quickWords.Add<ButtonTextView>();
            button.Init(emoji);
            // Goes straight to Submit, past the input line, so a half-written text there is left
            // alone.
            button.Select = [this](const std::string& text) { Submit(text); };
        }
        // Serves a chat opened while this screen is already the current one. The sheets are hidden
        // first, since they belong to the former partner.
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](auto) {
            if (CurrentScreenType() != NavigationElementType::DatingSimChatScreen ||
                ScreenManager::Instance().CurrentScreen() != this)
                return;
            HideSheets();
            InitChatListeners();
        });
        EventSystem::Subscribe<DatingSim_ChatHistoryEndedEvent>(this, [this](const auto& ended) {
            // The event may be about another chat than the one on the screen.
            if (ended.Id != _chat.Id) return;
            _isAtItsStart = true;
            ShowState();
        });
    }

private:
    void OnEnable() override { InitChatListeners(); }
    // Sends the visit number stored when the chat was taken, not the player's present one, so the
    // close names the visit this screen was showing.
    void OnDisable() override { EventSystem::Send(DatingSim_ChatCloseEvent{_chat, _visit}); }

    // Takes the player's chat, both on enabling and on a switch of chats. Without a ChatComponent
    // it returns before touching anything. Otherwise the old bindings go before _chat is replaced,
    // so that the former chat cannot write into the view of the new one.
    void InitChatListeners() {
        ecs::Entity player = PlayerEntity();
        if (!player.Has<ChatComponent>()) return;
        Unbind();
        // A gift link still waiting from the former chat would otherwise open its panel over the
        // new one.
        _giftLink.Stop();
        // Has to be reset before ShowState, which reads it to decide on the button for earlier
        // messages.
        _isAtItsStart = false;
        _chat = player.At<ChatComponent>().Value;
        _visit = player.GetOrAdd<ChatVisitComponent>().Number;
        Bind(_chat.IsLoadingMessages.Subscribe([this](bool loading) { Loading = loading; }));
        Bind(_chat.Profile.Subscribe([this](const Profile& partner) { SetPerson(partner); }));
        Bind(_chat.Messages.OnChange([this] { ShowState(); }));
        for (const auto& flag : {_chat.IsBlocked, _chat.IsDead, _chat.IsOnlyGifts})
            Bind(flag.OnChange([this](bool) { ShowState(); }));
        // The OnChange bindings above report later changes, so the first state is worked out here.
        ShowState();
        Messages.Init(_chat.Messages);

        if (const auto* wish = player.TryGet<ScreenChatComponent>(); wish && wish->IsGiftLink)
            _giftLink = Start(FollowGiftLink(wish->ChoosedGiftData));
        // Removed whether or not it was a gift link, so that enabling the screen again does not
        // open the panel a second time.
        player.Remove<ScreenChatComponent>();
    }

    // The gift is taken by value and so lives in the coroutine's frame: the component it came from
    // is removed while the routine waits.
    engine::Routine FollowGiftLink(std::optional<GiftData> gift) {
        co_await engine::Seconds(0.35);
        // Checked after the wait, because the chat may have been blocked in the meantime.
        if (GiftButton.Active) OnShowGiftPanel(*_chat.Profile, gift);
    }

    void SetPerson(const Profile& partner) {
        _personIcon.Show(partner);
        _startMessagingPersonIcon.Show(partner, true);
        _onlineStatusView.Init(partner.IsOnline);
        _personLabel1 = partner.FullName;
        _personLabel2 = Localize("years", {partner.Age});
        _startMessagingTitleLabel = Localize("matched_with_you", {partner.FirstName});
    }

    // Derives what is visible from the chat's flags and the number of messages, and may be called
    // at any time after a chat is taken. Blocked goes before dead, and dead before only gifts. For
    // example, with IsOnlyGifts alone the composer is off but GiftButton stays; add IsBlocked and
    // the banner changes to "chat_blocked" and GiftButton goes too.
    void ShowState() {
        const bool over = *_chat.IsBlocked || *_chat.IsDead;
        const std::string hindrance = *_chat.IsBlocked     ? "chat_blocked"
                                      : *_chat.IsDead      ? "chat_dead"
                                      : *_chat.IsOnlyGifts ? "chat_only_gifts"
                                                           : "";
        // The banner is written only when the hindrance changes. When it ends the old words stay
        // in place, hidden by the next line.
        if (std::exchange(_hindrance, hindrance) != hindrance && !hindrance.empty()) _banner = Localize(hindrance);
        _banner.Active = !hindrance.empty();
        Composer.Active = hindrance.empty();
        GiftButton.Active = !over;
        CardOverlay.Card.MayGive = !over;
        _isEmpty = _chat.Messages.Empty();
        _startMessagingStuff.Active = _chat.Messages.Empty() && hindrance.empty();
        // With fewer messages than DefaultMessagesCount no earlier ones are offered, even if the
        // event that ends the history has not come. Pulling at the top does not look at this
        // count.
        _earlierButton.Active = !_isAtItsStart && _chat.Messages.Count() >= ChatsExtensions::DefaultMessagesCount;
    }

    void Submit(const std::string& text) override { EventSystem::Send(DatingSim_ChatMessageSendEvent{_chat.Id, text}); }

    void SetHeart(const MessageData& message, bool liked) override {
        liked ? EventSystem::Send(DatingSim_ChatMessageLikeEvent{_chat, message})
              : EventSystem::Send(DatingSim_ChatMessageLikeRemoveEvent{_chat, message});
    }

    void SendGift(GiftOrder order, const std::string& text) override {
        // Wraps the callback the order came with, which still runs first. The id and the text are
        // captured by value and the screen is not, so the message is posted into this chat even if
        // the screen is gone or shows another.
        order.OnSuccess = [counted = order.OnSuccess, id = _chat.Id, text] {
            counted();
            EventSystem::Send(DatingSim_ChatMessageSendEvent{id, text, true});
        };
        EventSystem::Send(DatingSim_GiftSendEvent{order});
    }

    void Report() {
        using enum BanReason;
        // The id is fixed when the question is asked, so a switch of chats before the answer does
        // not turn the block on somebody else.
        AskToBlock("report", {InappropriateContent, FraudOrAdvertising, HateSpeech, Other, None},
                   [id = _chat.Id](BanReason reason) {
                       EventSystem::Send(DatingSim_ChatBlockEvent{id, reason});
                   });
    }

    ChatData _chat;
    int _visit = 0;
    bool _isAtItsStart = false;
    std::string _hindrance;
    engine::Routine _giftLink;

    LocalizedButton _profileButton{&Page, "profile", "view_profile",
                                   [this] { CardOverlay.ShowOverlay(*_chat.Profile); }};
    ProfileIcon _personIcon{&Page, "face"};
    OnlineStatusView _onlineStatusView{&Page, "online"};
    PlainText _personLabel1{&Page, "name"}, _personLabel2{&Page, "age"}, _banner{&Page, "banner"};
    LocalizedButton _moreButton{&Page, "more", "report_title", [this] { Report(); }};
    LocalizedButton _earlierButton{&Page, "earlier", "earlier_messages"};
    Flag _isEmpty{&Page, "empty"};
    ProfileIcon _startMessagingPersonIcon{&_isEmpty, "largeFace"};
    // Has to be declared before the title and the quick words, which take it as their parent;
    // members are built in the order of their declaration.
    ui::Element _startMessagingStuff{&Page, "start"};
    PlainText _startMessagingTitleLabel{&_startMessagingStuff, "invitation"};
    ui::List _quickWords{&_startMessagingStuff, "quickWords"};
};
REGISTER_SCREEN(DatingSimChatScreenController);

/// A move that is asked for within a run, or while a screen slides, would be lost; this one waits for its moment.
void MoveWhenFree(ecs::Entity player, std::function<void()> move) {
    // Each try is a message to the stage. While the blocker is active the move is sent again for
    // another try, and it is dropped if the player's entity no longer exists.
    engine::Single<ui::Stage>().Send([player, move = std::move(move)] {
        if (player) ScreenManager::Instance().IsBlockerActive() ? MoveWhenFree(player, move) : move();
    });
}

class DatingSimUIChatShowSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatOpenEvent>(this, [this](const DatingSim_ChatOpenEvent& open) {
            // An event whose chat does not count as open leaves no component and moves nobody.
            if (!ChatsExtensions::IsOpen(Player(), open.Profile.Id)) return;
            Player().Put(ScreenChatComponent{open.IsGiftLink, open.ChoosedGiftData});
            MoveWhenFree(Player(), [player = Player()] {
                // Asked again at the time of the move, because the chat may have been closed
                // during the wait.
                if (player.Has<ChatComponent>()) GoTo(NavigationElementType::DatingSimChatScreen);
            });
        });
    }
};
REGISTER_SYSTEM(DatingSimUIChatShowSystem);

/// After a report the player is on the list of chats, wherever the chat was opened from.
class UIChatCloseOnBanSystem : public ChatSystem<> {
    Others<BanComponent> _reported{this};

    void Run() override {
        for (ecs::Entity user : _reported)
            if (ChatsExtensions::IsOpen(Player(), user.At<ProfileComponent>().Value.Id))
                MoveWhenFree(Player(), &ToChatList);
    }

    static void ToChatList() {
        using enum NavigationElementType;
        // The move may come late or be asked for more than once. If the player has already left
        // the chat, nothing more happens.
        if (CurrentScreenType() != DatingSimChatScreen) return;
        const auto& chain = Vitora::Model::Instance().GetCurrentNavBlock()->NavigationChain();
        // Goes back if the list is the step just before the chat, and otherwise opens it: a chain
        // ending in list, chat sends the back click, one ending in profile, chat goes to the list
        // directly. The size is tested first because size - 2 would wrap around for a chain of
        // one.
        if (chain.size() > 1 && chain[chain.size() - 2]->Type == DatingSimChatListScreen)
            EventSystem::Send<Messages::NavigationBackClick>();
        else
            GoTo(DatingSimChatListScreen);
    }
};
REGISTER_SYSTEM(UIChatCloseOnBanSystem);

} // namespace
} // namespace DatingSim
