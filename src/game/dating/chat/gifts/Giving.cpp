// A gift costs nothing and brings no fame until the server has accepted it.
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/chat/gifts/Gifts.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/GiftsExtensions.h"
#include "game/dating/model/Libraries.h"

namespace DatingSim {
namespace {

// A GiftOrder and a GiftSending both fit the template, since it needs nothing but OnFailed. The
// test matters because calling an empty std::function throws.
template<class Order> void TellFailure(const Order& order, const std::string& why, GiftSendErrorType type) {
    if (order.OnFailed) order.OnFailed(why, type);
}

class GiftSendCheckCurrencySystem : public ChatSystem<> {
    void Run() override {
        const auto* sending = Player().TryGet<GiftSendingComponent>();
        // A price equal to the purse passes: with 50 coins a gift for 50 goes on and one for 51 is
        // refused. GeneralGiftSendingComponent is not looked at.
        if (!sending || *Player().At<CurrencyComponent>().Currency >= sending->Value.Price) return;
        // The copy keeps the callback alive while it runs, even if it changes the player's
        // components. Removing the component afterwards is what stops the request, because
        // GiftSendSystem sends whatever it finds.
        TellFailure(GiftSending(*sending), "Not enough currency", GiftSendErrorType::NotEnoughCurrency);
        Player().Remove<GiftSendingComponent>();
    }
};
REGISTER_SYSTEM(GiftSendCheckCurrencySystem);

class GiftSendSystem : public ChatSystem<> {
    ecs::Service<UsersCacher> _usersCacher{this};

    void Init() override {
        EventSystem::Subscribe<DatingSim_GiftSendEvent>(
            this, [this](const auto& order) { OnSend<GiftSendingComponent>(order); });
        EventSystem::Subscribe<DatingSim_GeneralGiftSendEvent>(
            this, [this](const auto& order) { OnSend<GeneralGiftSendingComponent>(order); });
    }

    // Turns an order into a component and sends nothing itself; Run picks the component up. The
    // type of that component is the only difference between the two events.
    template<class Sending> void OnSend(const GiftOrder& order) {
        const auto gift = GiftsLibrary::Get().TryGetValue(order.GiftId);
        if (!gift)
            return TellFailure(order, "Can't find gift with giftID = \"" + reflect::NameOf(order.GiftId) + "\"",
                               GiftSendErrorType::WrongGiftId);
        // The callbacks may run when the event is gone, so they capture the order by value.
        UsersExtensions::GetUserEntityOrCreateNew(
            *_usersCacher, Home(), order.SearchId,
            [player = Player(), order, gift](ecs::Entity user) {
                Route(player, Sending{{user, order.SearchId, *gift, order.OnStart, order.OnSuccess, order.OnFailed}});
            },
            [order](const std::string&) { TellFailure(order, "", GiftSendErrorType::Other); });
    }

    void Run() override {
        if (const auto* sending = Player().TryGet<GeneralGiftSendingComponent>()) Send(*sending);
        if (const auto* sending = Player().TryGet<GiftSendingComponent>()) Send(*sending);
    }

    // By value, so that the lambdas below keep their own target, gift and callbacks whatever
    // becomes of the component.
    void Send(GiftSending sending) {
        ChatsAPI::SendGiftRequest(sending.TargetId, sending.Value.Id)
            .For(Player())
            .DoOnStart([sending] {
                if (sending.OnStart) sending.OnStart();
            })
            .DoOnError([sending](const std::string& error) {
                // The kind of failure is read from the error's words: "not enough currency" gives
                // NotEnoughCurrency, "timeout" gives Other. The search is case-sensitive.
                const bool poor = error.find("currency") != error.npos;
                EventSystem::Send<DatingSim_CurrencyRefreshEvent>(); // the screen may show coins that are not there
                TellFailure(sending, error, poor ? GiftSendErrorType::NotEnoughCurrency : GiftSendErrorType::Other);
            })
            .DoOnCompleteAndSend([player = Player(), sending] {
                // The gift is on the profile before GiftSentComponent and OnSuccess tell of it, so
                // whoever reacts to them finds it there.
                GiftsExtensions::AddGift(sending.TargetEntity.At<ProfileComponent>().Value, sending.Value.Fresh());
                Route(player, GiftSentComponent{sending.TargetEntity, sending.TargetId, sending.Value});
                if (sending.OnSuccess) sending.OnSuccess();
            });
    }
};
REGISTER_SYSTEM(GiftSendSystem);

/// Words are allowed once the other one has written, or likes the player.
class ChatOnlyGiftsStateSystem : public ChatSystem<> {
    ecs::Filter<ecs::Inc<ChatMessageAddComponent>> _single{this};
    ecs::Filter<ecs::Inc<ChatMessagesAddRangeComponent>> _ranges{this};
    Others<LikeMutualComponent> _matched{this};

    void Run() override {
        for (ecs::Entity entity : _single)
            if (const auto& add = entity.At<ChatMessageAddComponent>(); !add.Value.IsMine)
                add.Chat.IsOnlyGifts.Set(false);
        // One message from the other side is enough. An empty batch changes nothing, because
        // all_of is true for it.
        for (ecs::Entity entity : _ranges)
            if (const auto& add = entity.At<ChatMessagesAddRangeComponent>();
                !std::ranges::all_of(add.Values, &MessageData::IsMine))
                add.Chat.IsOnlyGifts.Set(false);
        for (ecs::Entity user : _matched)
            if (const ChatData* chat = Chats().All.Find(UsersExtensions::GetUserId(user))) chat->IsOnlyGifts.Set(false);
        // Likes known before the chat was opened bring no component this frame, so the open chat
        // is compared with the lists at each run.
        if (const ChatData* chat = OpenChat()) {
            const auto& likes = Player().At<LikesStatisticComponent>();
            if (likes.Mutual.Has(chat->Id) || likes.LikedYou.Has(chat->Id)) chat->IsOnlyGifts.Set(false);
        }
    }
};
REGISTER_SYSTEM(ChatOnlyGiftsStateSystem);

} // namespace
} // namespace DatingSim
