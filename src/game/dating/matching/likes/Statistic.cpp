// Who likes the player, who is a new match, and who is one that has been written to.
#include "engine/ecs/Catalog.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/shell/FocusSystems.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {

REGISTER_ONE_FRAME(LikesStatisticReloadComponent);

namespace {

using People = ReactiveMap<std::string, Profile>;
using Statistics = ecs::Filter<ecs::Inc<LikesStatisticComponent, ChatsComponent>>;

/// Those who liked the player and carry every tag of the filter.
void RefillMainCollection(const LikesStatisticComponent& likes) {
    std::vector<LikeStatisticData> wanted;
    for (const auto& entry : likes.LikedYou) {
        const Profile& profile = entry.second;
        // An empty filter lets everybody through, as all_of is true for no tags.
        if (std::ranges::all_of(likes.TagsFilter, [&](const std::string& tag) { return profile.Tags.Contains(tag); }))
            wanted.push_back({profile.Id, LikeStatisticType::LikedYou, profile});
    }
    // All is assigned anew only when the ids or their order differ. A profile that changed under
    // the same id does not count as a difference.
    if (!std::ranges::equal(wanted, likes.All, {}, &LikeStatisticData::Id, &LikeStatisticData::Id))
        likes.All.Assign(std::move(wanted));
}

// The early return and the two removals keep a person in one list at a time. Somebody in
// PreviousMutual stays there and does not turn back into a new match.
void AddMutual(const LikesStatisticComponent& likes, const Profile& profile) {
    if (IsMatch(likes, profile.Id)) return;
    likes.Mutual.AddOrSetValue(profile.Id, profile);
    likes.LikedYou.RemoveIfContains(profile.Id);
    likes.YouLiked.RemoveIfContains(profile.Id);
    RefillMainCollection(likes);
}

// Somebody already listed returns early, so a reload with the same likes does not raise
// IsHaveNewLikes again. If the player had liked them first, this like completes a match and
// LikedYou is skipped.
void AddLikedYou(const LikesStatisticComponent& likes, const Profile& profile) {
    if (likes.LikedYou.Has(profile.Id) || IsMatch(likes, profile.Id)) return;
    if (likes.YouLiked.Has(profile.Id)) return AddMutual(likes, profile);
    likes.LikedYou.AddOrSetValue(profile.Id, profile);
    likes.IsHaveNewLikes.Set(true);
    RefillMainCollection(likes);
}

void AddPreviousMutual(const LikesStatisticComponent& likes, const Profile& profile) {
    if (profile.Id.empty()) return;
    // Added before the removals, so IsMatch holds for a match all the way through. A profile
    // already stored is kept.
    likes.PreviousMutual.AddIfNotContains(profile.Id, profile);
    // The braces copy the maps, so this works only as long as a copied ReactiveMap shares its
    // content with the original.
    for (const People& people : {likes.Mutual, likes.YouLiked, likes.LikedYou}) people.RemoveIfContains(profile.Id);
    RefillMainCollection(likes);
}

/// A gift that knocks at a stranger's door makes no match of them.
void MoveToPreviousMutual(const LikesStatisticComponent& likes, const ChatData& chat) {
    if (!*chat.IsOnlyGifts) AddPreviousMutual(likes, *chat.Profile);
}

// Drops whoever is not among the ids and adds nobody. An empty list of ids empties the map.
void KeepOnly(const People& people, const SearchIds& ids) {
    for (const std::string& id : people.Keys())
        if (!std::ranges::count(ids, id)) people.RemoveIfContains(id);
}

class LikesStatisticReloadOnApplicationFocusSystem : public AbstractAppFocusAndConnectionRestoredSystem {
    Statistics _players{this};

    void OnAppFocusOrConnectionRestored() override {
        for (ecs::Entity player : _players) player.Put(LikesStatisticReloadComponent{});
    }
};
REGISTER_SYSTEM(LikesStatisticReloadOnApplicationFocusSystem);

// Matches come in two steps: Load stores their ids in _matches, and Run hands them to TakeMatches
// once ChatsFetchedComponent is there. Likes need no chats and are taken straight from their
// answer.
class BackendLikesStatisticSystem : public ecs::System {
    Statistics _players{this};
    ecs::Service<UsersCacher> _usersCacher{this};
    /// It waits for the chats: a match with whom there is one is no news.
    std::optional<SearchIds> _matches;
    ecs::Filter<ecs::Inc<LocalSavedDataComponent>> _local{this};
    bool _hasTakenMatches = false;

    void Run() override {
        for (ecs::Entity player : _players) {
            if (player.Has<InitializedComponent>() || player.Has<LikesStatisticReloadComponent>()) Load(player);
            if (_matches && player.Has<ChatsFetchedComponent>()) TakeMatches(player, *std::exchange(_matches, {}));
        }
    }

    void Load(ecs::Entity player) {
        const auto likes = player.At<LikesStatisticComponent>();
        // Follows the likes request alone, and falls back to false whether that succeeds or fails.
        likes.IsLoading.Set(true);
        SearchAPI::GetMatchesList().For(player).DoOnCompleteAndSend([this, likes](const Listed<std::string>& ids) {
            // Those gone from the answer leave Mutual at once, while new ones wait in _matches. An
            // answer without a list counts as an empty one.
            _matches = ids.value_or(SearchIds{});
            KeepOnly(likes.Mutual, *_matches);
        });
        SearchAPI::GetLikesListRequest()
            .For(player)
            .DoOnFinish([likes](bool) { likes.IsLoading.Set(false); })
            .DoOnCompleteAndSend([this, likes](const Listed<std::string>& listed) {
                const SearchIds ids = listed.value_or(SearchIds{});
                KeepOnly(likes.LikedYou, ids);
                // KeepOnly does not touch All, so it is refilled here even if no new like follows.
                RefillMainCollection(likes);
                ForEach(ids, [likes](const Profile& profile) { AddLikedYou(likes, profile); });
            });
    }

    void TakeMatches(ecs::Entity player, const SearchIds& ids) {
        // Without a local save the first ones are no news either: they may be those of the life before.
        const auto* local = _local.First().TryGet<LocalSavedDataComponent>();
        // The exchange stands first so that the flag is set whatever follows. Only the first list
        // can be no news, and only with a local save that still has default settings; every later
        // list is news.
        const bool areNews = std::exchange(_hasTakenMatches, true) || !local || !local->Value->IsDefaultSettings;
        ForEach(ids, [player, areNews](const Profile& profile) {
            const auto likes = player.At<LikesStatisticComponent>();
            if (player.At<ChatsComponent>().Active.Has(profile.Id)) return AddPreviousMutual(likes, profile);
            // Asked before AddMutual, after which IsMatch would be true and the event would not go
            // out. Whoever has an active chat has already left for PreviousMutual without one.
            if (areNews && !IsMatch(likes, profile.Id)) EventSystem::Send(DatingSim_MatchEvent{profile});
            AddMutual(likes, profile);
        });
    }

    void ForEach(const SearchIds& ids, std::function<void(const Profile&)> take) {
        // The player is passed over if their own id is listed. The callback gets a copy of the
        // profile, so it may change components without losing what it reads.
        UsersExtensions::GetUserEntitiesOrCreateNew(*_usersCacher, Home(), ids, [take](ecs::Entity user) {
            if (!user.Has<PlayerComponent>()) take(Profile(user.At<ProfileComponent>().Value));
        });
    }
};
REGISTER_SYSTEM(BackendLikesStatisticSystem);

class LikesStatisticSystem : public ecs::System, public EventListener {
    Statistics _players{this};
    Others<LikeMutualComponent> _matched{this};

    // Returns a copy whose reactive fields the callers write to, so it relies on copies sharing
    // their state. There must be a player in the filter.
    LikesStatisticComponent Likes() const { return _players.First().At<LikesStatisticComponent>(); }

    void Init() override {
        EventSystem::Subscribe<DatingSim_LikesStatisticScreenOpenedEvent>(
            this, [this](auto) { Likes().IsHaveNewLikes.Set(false); });
        EventSystem::Subscribe<DatingSim_DislikeEvent>(this, [this](const DatingSim_DislikeEvent& no) {
            if (no.IsRemoveFromLikes && Likes().LikedYou.RemoveIfContains(no.Profile.Id)) RefillMainCollection(Likes());
        });
        EventSystem::Subscribe<DatingSim_ChatsLoadedEvent>(this, [this](auto) {
            // Mutual may have been filled before the chats were there, from a save for instance;
            // those with an active chat move on now.
            for (const Profile& match : Likes().Mutual.Values())
                if (_players.First().At<ChatsComponent>().Active.Has(match.Id)) AddPreviousMutual(Likes(), match);
        });
        EventSystem::Subscribe<DatingSim_LikesFilterByTagsEvent>(this, [this](const auto& filter) {
            Likes().TagsFilter.Assign(filter.Tags);
            RefillMainCollection(Likes());
        });
    }

    void Run() override {
        for (ecs::Entity user : _matched) AddMutual(Likes(), Profile(user.At<LikeMutualComponent>().Profile));
        // A LikeComponent on the player is a like they received, and its Sender is the one who
        // likes them. A sender without a profile is skipped.
        if (const auto* like = _players.First().TryGet<LikeComponent>())
            if (const auto* admirer = like->Sender.TryGet<ProfileComponent>())
                AddLikedYou(Likes(), Profile(admirer->Value));
    }
};
REGISTER_SYSTEM(LikesStatisticSystem);

class LikesStatisticMutualRemoveOnFirstMessageSystem : public ecs::System {
    Statistics _players{this};

    void Run() override {
        for (ecs::Entity player : _players) {
            const auto& likes = player.At<LikesStatisticComponent>();
            const auto* empty = player.TryGet<ChatEmptyComponent>();
            // A chat held as empty counts from its first message on. Here and below,
            // MoveToPreviousMutual holds back chats that are still only gifts.
            if (empty && !empty->Value.Messages.Empty()) MoveToPreviousMutual(likes, empty->Value);
            if (const auto* one = player.TryGet<ChatOneMessageReceivedComponent>())
                MoveToPreviousMutual(likes, one->Chat);
        }
    }
};
REGISTER_SYSTEM(LikesStatisticMutualRemoveOnFirstMessageSystem);

class LikesStatisticRemoveOnBanSentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<LikesStatisticComponent, BanSentComponent>> _reporters{this};

    void Run() override {
        for (ecs::Entity player : _reporters) {
            const auto likes = player.At<LikesStatisticComponent>();
            const std::string id = player.At<BanSentComponent>().TargetId;
            // PreviousMutual is cleared as well, so IsMatch no longer holds for the person
            // reported.
            for (const People& people : {likes.Mutual, likes.PreviousMutual, likes.LikedYou, likes.YouLiked})
                people.RemoveIfContains(id);
            RefillMainCollection(likes);
            player.At<BestUsersComponent>().Values.RemoveFirst([&](const Profile& best) { return best.Id == id; });
        }
    }
};
REGISTER_SYSTEM(LikesStatisticRemoveOnBanSentSystem);

class LikesStatisticFilterSystem : public AbstractAppFocusAndConnectionRestoredSystem {
    Statistics _players{this};

    // Goes through every active chat and so also catches one whose IsOnlyGifts turned false
    // without a new message, such as after a mutual like.
    void OnAppFocusOrConnectionRestored() override {
        for (ecs::Entity player : _players)
            for (const ChatData& chat : player.At<ChatsComponent>().Active.Values())
                MoveToPreviousMutual(player.At<LikesStatisticComponent>(), chat);
    }
};
REGISTER_SYSTEM(LikesStatisticFilterSystem);

class LikesStatisticSaveLoadSystem : public AbstractSaveLoadSystem {
    Statistics _players{this};

    static void Restore(const People& people, const std::vector<ProfileSave>& saves) {
        // What is already in the map wins, so a load does not overwrite a profile that came
        // earlier.
        for (const ProfileSave& save : saves) people.AddIfNotContains(save.Id, ToProfile(save));
    }
    static std::vector<ProfileSave> Stored(const People& people) {
        std::vector<ProfileSave> saves;
        for (const auto& entry : people) saves.push_back(ToSave(entry.second));
        return saves;
    }

    void OnLoad(const DatingSimSaveData& data) override {
        for (ecs::Entity player : _players) {
            const auto& likes = player.At<LikesStatisticComponent>();
            Restore(likes.LikedYou, data.LikesStatistic.LikedYou);
            Restore(likes.YouLiked, data.LikesStatistic.YouLiked);
            Restore(likes.Mutual, data.LikesStatistic.Mutual);
            Restore(likes.PreviousMutual, data.LikesStatistic.PreviousMutual);
            likes.IsHaveNewLikes.Set(data.LikesStatistic.IsHaveNewLikes.value);
            // Last, since All is derived from LikedYou and is not stored itself.
            RefillMainCollection(likes);
        }
    }

    void OnSave(DatingSimSaveData& data) override {
        for (ecs::Entity player : _players) {
            const auto& likes = player.At<LikesStatisticComponent>();
            // The values are matched to the fields by position, so their order has to follow the
            // declaration.
            data.LikesStatistic = {Stored(likes.LikedYou),
                                   Stored(likes.YouLiked),
                                   Stored(likes.Mutual),
                                   Stored(likes.PreviousMutual),
                                   {*likes.IsHaveNewLikes}};
        }
    }
};
REGISTER_SYSTEM(LikesStatisticSaveLoadSystem);

} // namespace
} // namespace DatingSim
