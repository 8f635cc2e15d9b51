// What is known of the others grows old: it is kept between visits, and asked for again while it is looked at.
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/GiftsExtensions.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {
namespace {

// Keeps a few profiles of other users between visits, and keeps the online marks of chat partners
// fresh. On load the saved ids get their entities first, then the profiles go to the cacher, and
// tags are requested for those saved without them. Online states are asked for when the chat list
// opens and again after a random wait, for the list while it is open and for the partner of the
// current chat. Answers are written into the profiles' own reactive fields.
class UsersCacheSaveLoadSystem : public AbstractSaveLoadSystem {
    static constexpr std::size_t SaveLimit = 10;
    ecs::Service<UsersCacher> _usersCacher{this};

    void OnLoad(const DatingSimSaveData& data) override {
        SearchIds ids;
        for (const ProfileCacheSave& save : data.UsersCache) ids.push_back(save.Profile.Id);
        UsersExtensions::GetUserEntitiesOrCreateNew(*_usersCacher, Home(), ids);

        for (const ProfileCacheSave& save : data.UsersCache) {
            const Profile profile = ToProfile(save.Profile);
            if (profile.Id.empty()) continue;
            GiftsExtensions::ZeroCountGifts(profile);
            GiftsExtensions::FillStartGifts(profile);
            _usersCacher->RefreshUser(profile.Id, profile);
            // Saved tags spare the request; it is made just for profiles that have none.
            if (!profile.Tags.Empty()) continue;
            UserAPI::GetUserTagsRequest(profile.Id)
                .For(Home())
                .DoOnCompleteAndSend([profile](const Listed<std::string>& tags) {
                    // A missing answer counts as an empty list. The tags are assigned after the
                    // profile went to the cacher, so both have to share one list.
                    profile.Tags.Assign(Bounded({.Tags = tags.value_or(std::vector<std::string>{})}).Tags);
                });
        }
    }

    void OnSave(DatingSimSaveData& data) override {
        // Emptied first, so that entries of an earlier save do not take up the places. With 12
        // users cached, the first 10 in the cacher's order are written.
        data.UsersCache.clear();
        for (const ProfileCache& entry : _usersCacher->GetValues())
            if (data.UsersCache.size() < SaveLimit)
                data.UsersCache.push_back({ToSave(entry.Profile), entry.RefreshedAt});
    }
};
REGISTER_SYSTEM(UsersCacheSaveLoadSystem);

class OnlineStatusRefreshSystem : public ecs::System, public EventListener {
    static constexpr double ShortestTick = 60, LongestTick = 120;
    ecs::Filter<ecs::Inc<PlayerComponent, ChatsComponent>> _players{this};
    double _randomizedRefreshTick = 0, _elapsedTime = 0;

    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatListOpenedEvent>(this, [this](auto) {
            // The mark has to be there before the refresh, which returns at once for a player
            // without it.
            for (ecs::Entity player : _players) player.Put(ChatsMenuComponent{});
            RefreshChatList();
        });
        EventSystem::Subscribe<DatingSim_ChatListClosedEvent>(this, [this](auto) {
            for (ecs::Entity player : _players) player.Remove<ChatsMenuComponent>();
        });
        // Without this the wait would still be 0 and the first Run would refresh at once.
        RandomizeTick();
    }

    void Run() override {
        if (_players.First().Has<ChatOpenedComponent>()) RefreshPartner();
        _elapsedTime += engine::Single<engine::Clock>().Delta();
        if (_elapsedTime < _randomizedRefreshTick) return;
        _elapsedTime = 0;
        RandomizeTick();
        RefreshChatList();
        RefreshPartner();
    }

    void RandomizeTick() {
        // A Real() of 0.5 gives 60 + 60 * 0.5 = 90. A new wait is drawn after each timed refresh.
        _randomizedRefreshTick =
            ShortestTick + (LongestTick - ShortestTick) * static_cast<double>(engine::Single<engine::Random>().Real());
    }

    void RefreshChatList() {
        ecs::Entity player = _players.First();
        if (!player.Has<ChatsMenuComponent>()) return;
        const auto chats = player.At<ChatsComponent>().All;
        ChatsAPI::GetOnlineStatusBatchedRequest(chats.Keys())
            .For(player)
            .DoOnCompleteAndSend([chats](const Listed<OnlineStatusData>& states) {
                if (!states) return;
                // States are matched by id, not by position, and one whose chat is not found is
                // passed over.
                for (const OnlineStatusData& state : *states)
                    if (const ChatData* chat = chats.Find(state.SearchId)) chat->Profile->IsOnline.Set(state.IsOnline);
            });
    }

    void RefreshPartner() {
        const auto* open = _players.First().TryGet<ChatComponent>();
        if (!open) return;
        // The callback holds the partner's profile, not the component, so a late answer still
        // reaches the person it was asked about, even if another chat is open by then.
        ChatsAPI::GetOnlineStatusRequest(open->Value.Id)
            .For(Home())
            .DoOnCompleteAndSend([partner = open->Value.Profile](const OnlineStatusData& state) {
                partner->IsOnline.Set(state.IsOnline);
            });
    }
};
REGISTER_SYSTEM(OnlineStatusRefreshSystem);

} // namespace
} // namespace DatingSim
