/*
 * Shows the player's mutual likes and active chats, and turns a tap on either into a
 * DatingSim_ChatOpenEvent instead of moving to the chat itself. The strip and the rows are bound
 * to the world's reactive data, so a new match, message or unread count appears while the screen
 * stands. Enabling and disabling the screen are announced with a pair of events.
 */
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/views/cards/ProfileCardView.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

class ChatView : public BoundSelectableView<ChatData> {
public:
    void Init(ChatData chat) override {
        BoundView::Init(chat);
        Bind(chat.Profile.Subscribe([this](const Profile& partner) {
            // Without a partner the row cannot be tapped, because the tap sends *chat.Profile and
            // would open a chat with a null profile. The age stays blank for the same state.
            _button.Interactable = !partner.IsNull();
            _personIcon.Show(partner);
            _nameLabel = partner.FullName;
            _ageLabel = partner.IsNull() ? "" : Localize("age", {partner.Age});
            _onlineStatusView.Init(partner.IsOnline);
        }));
        Bind(chat.LastMessage.Subscribe([this](const MessageData& last) { _lastMessageView = last.Text; }));
        Bind(chat.UnreadedMessages.Subscribe([this](int count) {
            // At zero the badge is hidden, though its text still becomes "0"; from one on it shows
            // the count.
            _newMessagesView.Active = count > 0;
            _newMessagesView = std::to_string(count);
        }));
    }

private:
    ProfileIcon _personIcon{this, "face"};
    OnlineStatusView _onlineStatusView{this, "online"};
    PlainText _nameLabel{this, "name"}, _ageLabel{this, "age"}, _lastMessageView{this, "last"};
    ui::Text _newMessagesView{this, "unread"};
};

class ChatsListView : public CollectionView<ChatData, ChatView> {
public:
    using CollectionView::CollectionView;

private:
    // Reads the flag once, at the moment of asking, and answers false for a chat that is blocked
    // then.
    bool IsInFirstFill(const ChatData& chat) const override { return !*chat.IsBlocked; }
};

/// The new matches in a strip, and below them the chats.
class DatingSimChatListScreenController : public DatingScreen {
public:
    DatingSimChatListScreenController() {
        const auto matches = PlayerEntity().At<LikesStatisticComponent>().Mutual;
        const auto& chats = PlayerEntity().At<ChatsComponent>();
        _matchListView.Follow(matches);
        _matchListView.Select = [](const Profile& match) {
            EventSystem::Send(DatingSim_ChatOpenEvent{match, false, true});
        };
        _chatListView.Init(chats.ActiveChats);
        _chatListView.Select = [](const ChatData& chat) { EventSystem::Send(DatingSim_ChatOpenEvent{*chat.Profile}); };
        Bind(chats.IsLoading.Subscribe([this](bool loading) { _loading = loading; }));

        const auto advise = [this, matches] {
            // The choice hangs on the matches, not on the chats: with no match the first tip
            // stands, with one or more the second.
            _tipText = Localize(matches.Empty() ? "chat_list_no_chats_tip" : "chat_list_no_chats_tip_2");
        };
        Bind(matches.OnChange(advise));
        // The binding above reports later changes, so the first text has to be set by hand.
        advise();
        _me.Show(PlayerProfile(), true);
    }

private:
    void OnEnable() override { EventSystem::Send<DatingSim_ChatListOpenedEvent>(); }
    void OnDisable() override { EventSystem::Send<DatingSim_ChatListClosedEvent>(); }

    PlainText _matchesTitle{&Page, "matchesTitle", Localize("new_matches")};
    AbstractDictionaryView<Profile, MatchCardView> _matchListView{&Page, "matches"};
    ChatsListView _chatListView{&Page, "chats"};
    Flag _loading{&Page, "loading"};
    ProfileIcon _me{&Page, "me"};
    PlainText _tipText{&Page, "tip"};
    LocalizedButton _goToSearchButton{&Page, "search", "go_to_search",
                                      [] { GoTo(NavigationElementType::DatingSimMainScreen); }};
};
REGISTER_SCREEN(DatingSimChatListScreenController);

} // namespace
} // namespace DatingSim
