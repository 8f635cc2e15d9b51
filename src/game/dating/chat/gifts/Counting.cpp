// How many of each gift everybody has.
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/chat/gifts/Gifts.h"
#include "game/dating/model/GiftsExtensions.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {

// Gives the user a fresh personal collection with the gifts just added to the profile. When
// nothing was added, the collection is left as it is.
void FillStartGifts(ecs::Entity user) {
    const auto added = GiftsExtensions::FillStartGifts(Profile(user.At<ProfileComponent>().Value));
    if (added.empty()) return;
    const auto personal = user.Put(PersonalGiftsComponent{}).Values;
    for (const GiftData& gift : added) personal.AddOrSetValue(gift.Id, gift);
}

void ReceivedGiftsLoader::Reload(const Profile& profile) {
    GiftsExtensions::FillStartGifts(profile);
    // The insert fails while a request for this id is still out, so a second one is not started.
    // The id is released when the request ends, whether or not it succeeded.
    if (profile.Id.empty() || !_loadingIds.insert(profile.Id).second) return;
    ChatsAPI::GetPersonalGiftsRequest(profile.Id)
        .For(_life)
        .DoOnFinish([this, id = profile.Id](bool) { _loadingIds.erase(id); })
        .DoOnCompleteAndSend([profile](const Listed<GiftEntry>& entries) {
            // The counts start again from zero, because the answer is added on top; otherwise each
            // reload would count the same gifts once more.
            GiftsExtensions::ZeroCountGifts(profile);
            if (!entries) return;
            for (const GiftEntry& entry : *entries)
                if (const GiftData gift = ToGiftData(entry); !gift.Image.empty())
                    GiftsExtensions::AddGift(profile, gift);
        });
}

namespace {

// Hands AddGift both the player's own collection and the profile.
void CountOwnGift(ecs::Entity player, const GiftData& gift) {
    GiftsExtensions::AddGift(player.At<PersonalGiftsComponent>().Values, gift, player.At<ProfileComponent>().Value);
}

void LoadOwnGifts(ecs::Entity player) {
    ChatsAPI::GetMyPersonalGiftsRequest().For(player).DoOnCompleteAndSend(
        [player](const Listed<PersonalGiftEntry>& entries) {
            if (!entries) return;
            // Zeroing needs a pass of its own. If the answer names a gift twice, resetting inside
            // the counting loop would lose the first entry. Gifts that the answer does not name
            // keep their count.
            for (const PersonalGiftEntry& entry : *entries)
                if (const GiftData* held = player.At<PersonalGiftsComponent>().Values.Find(Gifts(entry.Id)))
                    held->Count.Set(0);
            for (const PersonalGiftEntry& entry : *entries) CountOwnGift(player, ToGiftData(entry));
        });
}

class GiftsInitializeSystem : public ecs::System {
    // Takes users that carry both components.
    ecs::Filter<ecs::Inc<ProfileComponent, InitializedComponent>> _users{this};

    void Run() override {
        for (ecs::Entity user : _users) {
            GiftsExtensions::ZeroCountGifts(user.At<ProfileComponent>().Value);
            FillStartGifts(user);
        }
    }
};
REGISTER_SYSTEM(GiftsInitializeSystem);

class GiftsLoadSystem : public ChatSystem<> {
    void Run() override {
        if (!Player().Has<InitializedComponent>()) return;
        // A copy that the callback keeps, since the answer comes after Run has returned. The
        // catalogue is empty until then, and stays so if the answer has no list.
        const auto catalogue = Player().At<GiftsComponent>();
        catalogue.Values.ClearAll();
        ChatsAPI::GetAllGiftsRequest().For(Home()).DoOnCompleteAndSend([catalogue](const Listed<GiftEntry>& entries) {
            if (!entries) return;
            for (const GiftEntry& entry : *entries) {
                const GiftData gift = ToGiftData(entry);
                // Each gift is filed under its id and under its name; both tables have to be
                // filled together.
                catalogue.Values.AddOrSetValue(gift.Id, gift);
                catalogue.NameValues.AddOrSetValue(gift.Name, gift);
            }
        });
        LoadOwnGifts(Player());
    }
};
REGISTER_SYSTEM(GiftsLoadSystem);

class GiftsPersonalUpdateOnApplicationFocusSystem : public ChatSystemOnFocus {
    ReceivedGiftsLoader _loader;

    // Counts may have changed while the app was away, so the player's gifts are loaded again, and
    // the partner's too if a chat is open.
    void OnAppFocusOrConnectionRestored() override {
        LoadOwnGifts(Player());
        if (OpenChat()) _loader.Reload(*OpenChat()->Profile);
    }
};
REGISTER_SYSTEM(GiftsPersonalUpdateOnApplicationFocusSystem);

class ChatPartnerGiftsRefreshOnChatOpenSystem : public ChatSystem<> {
    ReceivedGiftsLoader _loader;
    engine::Subscription _partner;

    /// The chat's own profile, which may be replaced by a fresher one while it is open.
    void Run() override {
        // Ends the watch on the partner's profile once no chat is open. Opening another chat
        // replaces the subscription, so the former partner no longer causes reloads.
        if (!OpenChat()) _partner.reset();
        if (const auto* opened = Player().TryGet<ChatOpenedComponent>())
            _partner = opened->Value.Profile.Subscribe([this](const Profile& partner) { _loader.Reload(partner); });
    }
};
REGISTER_SYSTEM(ChatPartnerGiftsRefreshOnChatOpenSystem);

class GiftReceiveSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_GiftReceivedEvent>(
            this, [this](const auto& gift) { CountOwnGift(Player(), gift.Value); });
    }
};
REGISTER_SYSTEM(GiftReceiveSystem);

class GiftsSaveLoadSystem : public ChatSystem<AbstractSaveLoadSystem> {
    void OnLoad(const DatingSimSaveData& data) override {
        const auto personal = Player().At<PersonalGiftsComponent>().Values;
        // The list may name a gift more than once. The first entry for an id not yet held creates
        // it, and each further one adds 1; a gift the player already holds gets 1 more from its
        // first entry on.
        for (const StoredGift& stored : data.Gifts)
            if (const GiftData* held = personal.Find(stored.Id))
                held->Count.Set(*held->Count + 1);
            else
                personal.AddOrSetValue(stored.Id, ToGiftData(stored));
    }

    void OnSave(DatingSimSaveData& data) override {
        // The data may still hold the gifts of an earlier save, and appending to them would double
        // the list.
        data.Gifts.clear();
        for (const auto& entry : Player().At<PersonalGiftsComponent>().Values)
            data.Gifts.push_back(ToStored(entry.second));
    }
};
REGISTER_SYSTEM(GiftsSaveLoadSystem);

} // namespace
} // namespace DatingSim
