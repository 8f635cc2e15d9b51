/*
 * Shows the public room and its members, and turns what the player does into events. OnEnable
 * fetches the room, binds to it and hands its messages to the list; the member panel reads the
 * same room data when it opens. A tap on a sender or a member leads to one menu, from which the
 * profile, a like, a gift or a block begins. Each line or gift the player posts starts a pause in
 * which the send button is off.
 */
#include "game/core/AnalyticsManager.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/chat/general/GeneralChat.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/views/chat/ConversationScreen.h"
#include "game/dating/views/general/Members.h"
#include "game/services/ServerConfig.h"

namespace DatingSim {
namespace {

/// The public room. Its lines and members are the world's, and go on coming when this screen is gone.
class DatingSimGeneralChatScreenController : public ConversationScreen {
public:
    DatingSimGeneralChatScreenController() {
        GiftButton.Active = false; // a gift begins at whom it is for
        _slowmodeStuff.Active = false;
        _title = Localize("room/title");
        _quiet = Localize("room/quiet");
        _me.Show(PlayerProfile());
        _slowmodeStuff = Localize("room/slow_mode");

        Messages.OnSenderClick =
            _membersPanel.Members.Select = [this](const Profile& member) { _memberMenu.Show(member); };
        Messages.OnSendBackClick = [this](const MessageData& gift) {
            // The message knows its sender by id alone, so the gift panel opens once the profile
            // has been found.
            DatingSimModel::Instance().GetUser(this, gift.SenderId,
                                               [this](const Profile& sender) { OnShowGiftPanel(sender); });
        };
        _membersButton.OnClick = [this] {
            EventSystem::Send<DatingSim_InitializeActiveMembersEvent>();
            // Members who arrive after this call still appear, since the panel follows the room's
            // profiles.
            _membersPanel.Show(_chat);
        };
        _membersPanel.Blocked.Select = [this](const Profile& member) { AskToUnblock(member.Id); };
        _memberMenu.OnViewProfile = [this](const Profile& member) { CardOverlay.ShowOverlay(member); };
        _memberMenu.OnLike = [this](const Profile& member) { Like(member); };
        _memberMenu.OnGift = [this](const Profile& member) { OnShowGiftPanel(member); };
        _memberMenu.OnBlock = [this](const Profile& member) {
            using enum BanReason;
            AskToBlock("block", {InappropriateContent, FraudOrAdvertising, HateSpeech, Other},
                       [id = member.Id](BanReason reason) {
                           EventSystem::Send(DatingSim_GeneralChatBlockEvent{id, reason});
                       });
        };
    }

private:
    void OnEnable() override {
        EventSystem::Send<DatingSim_GeneralChatEnterEvent>();
        _chat = DatingSimModel::Instance().GetGeneralChat();
        // OnEnable may run more than once on the same screen, and bindings left from before would
        // then act twice.
        Unbind();
        Bind(_chat.IsLoadingMessages.Subscribe([this](bool loading) { Loading = loading; }));
        Bind(_chat.Entities.OnChange([this] { SetMembersText(); }));
        // Somebody is always there to read it.
        Bind(_chat.Messages.OnAdd([](std::size_t, const MessageData& line) { line.IsReaded.Set(true); }));
        SetMembersText();
        Messages.Init(_chat.Messages);
    }

    void SetMembersText() {
        // Counts the room's Entities, while the panel lists its Profiles without the player, so
        // the two numbers need not agree.
        _membersButton.Text = Localize("button_title/active_members", {static_cast<int>(_chat.Entities.Count())});
    }

    void Submit(const std::string& text) override {
        // The second field names the recipient of a gift, as in SendGift; a plain line leaves it
        // empty.
        EventSystem::Send(DatingSim_GeneralChatMessageSendEvent{_chat.Id, {}, PlayerProfile().Id, text});
        SlowDown();
    }

    void SlowDown() {
        // A pause still running would end at its old time and free the button too early. With a
        // timer of 10 seconds, a line at 0 and a gift at 6, the button returns at 16; without the
        // stop it would be at 10.
        _slowMode.Stop();
        _slowMode = Start(BlockSendingMessageRoutine());
    }

    engine::Routine BlockSendingMessageRoutine() {
        // The button and the notice change together, at both ends of the pause. A gift is not held
        // back by it, but starts it afresh.
        SendButton.Interactable = false;
        _slowmodeStuff.Active = true;
        co_await engine::RealSeconds(ServerConfig::Instance().Data.DatingSimGeneralChat.SlowmodeTimer);
        SendButton.Interactable = true;
        _slowmodeStuff.Active = false;
    }

    void SetHeart(const MessageData& message, bool liked) override {
        liked ? EventSystem::Send(DatingSim_GeneralChatMessageLikeEvent{_chat, message})
              : EventSystem::Send(DatingSim_GeneralChatMessageLikeRemoveEvent{_chat, message});
    }

    void SendGift(GiftOrder order, const std::string& text) override {
        // Put together now and captured by value, so the line can be posted after the screen is
        // gone.
        const DatingSim_GeneralChatMessageSendEvent post{_chat.Id, order.SearchId, PlayerProfile().Id, text, true};
        order.OnSuccess = [counted = order.OnSuccess, post, screen = ui::Ref(this)] {
            counted();
            EventSystem::Send(post);
            // The pause belongs to the screen, so it is started only if the screen still exists
            // when the gift has gone through.
            if (screen) screen->SlowDown();
        };
        _membersPanel.Hide();
        EventSystem::Send(DatingSim_GeneralGiftSendEvent{order});
    }

    void Like(const Profile& member) {
        AnalyticsManager::Instance().RegisterDatingSimAction(DatingSimActionType::DatingSimLikes);
        ecs::Entity player = PlayerEntity(), user = UsersExtensions::GetUserEntity(*player.Home(), member.Id);
        // A member without an entity in the player's world gets no mark, and the player neither
        // bonus nor notice.
        if (!user) return;
        // The like is kept on both sides: the player's component points at the member, the
        // member's at the player.
        player.Put(LikedComponent{user});
        user.Put(LikeComponent{player});
        EventSystem::Send(
            DatingSim_CurrencyAddEvent{ServerConfig::Instance().Data.DatingSimCurrencyBonus.BonusForLike});
        // Runs beside the rest; the notice closes by itself after 0.7 seconds.
        Start(TellOfLike());
    }

    engine::Routine TellOfLike() {
        _okPopupView.Show(Localize("room/notification"), Localize("room/like_sent"));
        co_await engine::RealSeconds(0.7);
        _okPopupView.Hide();
    }

    void AskToUnblock(const std::string& id) {
        // The popup is used again for each member, so its answers are set anew with that member's
        // id before it is shown. The second answer has no action of its own.
        _unblockedPopupView.SetAnswers(
            {{Localize("room/unblock"), [id] { EventSystem::Send(DatingSim_GeneralChatUnblockEvent{id}); }},
             {Localize("cancel")}});
        _unblockedPopupView.Show(Localize("room/unblock"), Localize("room/unblock_question"));
    }

    GeneralChatData _chat;
    engine::Routine _slowMode;

    ui::Text _title{&Page, "roomTitle"}, _quiet{&Page, "quiet"}, _slowmodeStuff{&Page, "slowMode"};
    ProfileIcon _me{&Page, "me"};
    ui::Button _membersButton{&Page, "showMembers"};
    ActiveMembersPanelView _membersPanel{&Page, "membersPanel"};
    DatingSimActiveMemberMenuPopupView _memberMenu{&Page, "memberMenu"};
    DatingSimSimplePopupView _unblockedPopupView{&Page, "unblock", "🔓"}, _okPopupView{&Page, "likeSent", "💚"};
};
REGISTER_SCREEN(DatingSimGeneralChatScreenController);

} // namespace
} // namespace DatingSim
