// Yes, no and a report: from the tap to the server, and from its answer to the match.
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Time.h"
#include "game/services/ServerConfig.h"

namespace DatingSim {

// BanTemporaryComponent is not among these: it has to last until BanTemporarySystem has counted it
// down and removes it.
REGISTER_ONE_FRAME(SuperLikeComponent);
REGISTER_ONE_FRAME(LikedComponent);
REGISTER_ONE_FRAME(SuperLikedComponent);
REGISTER_ONE_FRAME(DislikedComponent);
REGISTER_ONE_FRAME(BanSentComponent);

namespace {

using Choosers = ecs::Filter<ecs::Inc<PlayerComponent, CandidateComponent, LikesStatisticComponent>>;

// A choice about the card marks both sides, the player with who was chosen and the user with who
// chose. A choice by profile marks the user alone, so LikesLimitSystem and AdsForLikesSystem,
// which look at the player, do not count it.
class CandidateLikeDislikeSystem : public ecs::System, public EventListener {
    Choosers _players{this};

    void Init() override {
        using enum DatingSimActionType;
        EventSystem::Subscribe<DatingSim_LikeCurrentCandidateEvent>(this, [this](auto) {
            // Coins and analytics follow only if somebody was on the card, so a tap on an empty
            // one earns nothing. A super like brings no reward here.
            if (ChooseShown<LikedComponent, LikeComponent>()) Reward(DatingSimLikes, Bonus().BonusForLike);
        });
        EventSystem::Subscribe<DatingSim_DislikeCurrentCandidateEvent>(this, [this](auto) {
            if (ChooseShown<DislikedComponent, DislikeComponent>()) Reward(DatingSimDislikes, Bonus().BonusForDislike);
        });
        EventSystem::Subscribe<DatingSim_SuperLikeCurrentCandidateEvent>(
            this, [this](auto) { ChooseShown<SuperLikedComponent, SuperLikeComponent>(); });

        EventSystem::Subscribe<DatingSim_LikeEvent>(this, [this](const auto& like) {
            ecs::Entity user = Choose<LikeComponent>(like.Profile);
            // A sure match does not wait for the server. The answer may later bring a second
            // LikeResultComponent, which CandidateMatchSystem passes over because of
            // LikeMatchedAlreadyComponent.
            if (user && like.IsSureThatMutual) user.Put(LikeResultComponent{_players.First(), true});
        });
        EventSystem::Subscribe<DatingSim_DislikeEvent>(
            this, [this](const auto& no) { Choose<DislikeComponent>(no.Profile); });
        EventSystem::Subscribe<DatingSim_SuperLikeEvent>(
            this, [this](const auto& yes) { Choose<SuperLikeComponent>(yes.Profile); });
    }

    static const DatingSimCurrencyBonus& Bonus() { return ServerConfig::Instance().Data.DatingSimCurrencyBonus; }

    static void Reward(DatingSimActionType action, int coins) {
        AnalyticsManager::Instance().RegisterDatingSimAction(action);
        EventSystem::Send(DatingSim_CurrencyAddEvent{coins});
    }

    /// False when nobody is on the card.
    template<class OnPlayer, class OnUser> bool ChooseShown() {
        ecs::Entity player = _players.First();
        ecs::Entity shown = player ? player.At<CandidateComponent>().Value : ecs::Entity();
        if (!shown) return false;
        player.Put(OnPlayer{shown});
        shown.Put(OnUser{player});
        return true;
    }

    // Gives an empty entity if none is found for the profile or if it is the player's own, so a
    // caller must test the result before putting anything on it.
    template<class OnUser> ecs::Entity Choose(const Profile& profile) {
        ecs::Entity user = UsersExtensions::GetUserEntity(Home(), profile.Id);
        if (!user || user.Has<PlayerComponent>()) return {};
        user.Put(OnUser{_players.First()});
        return user;
    }
};
REGISTER_SYSTEM(CandidateLikeDislikeSystem);

class BackendLikeDislikeSystem : public ecs::System {
    Others<LikeComponent> _liked{this};
    Others<SuperLikeComponent> _superLiked{this};
    Others<DislikeComponent> _disliked{this};

    // A request goes out at each run for every user carrying one of these components, so one that
    // stayed for two frames would send its choice twice.
    void Run() override {
        for (ecs::Entity user : _liked) Like(user, user.At<LikeComponent>().Sender, &SearchAPI::LikeRequest);
        for (ecs::Entity user : _superLiked)
            Like(user, user.At<SuperLikeComponent>().Sender, &SearchAPI::SuperLikeRequest);
        for (ecs::Entity user : _disliked) {
            const std::string id = UsersExtensions::GetUserId(user);
            InProgress<DislikesInProgressComponent>(user.At<DislikeComponent>().Sender, id,
                                                    SearchAPI::DislikeRequest(id))
                .Send();
        }
    }

    // Likes and super likes differ only in the request, hence the function pointer. The answer
    // goes to the user it was about, since somebody else may be on the card by then.
    static void Like(ecs::Entity user, ecs::Entity sender, Prepared<LikeResultData> (*request)(const std::string&)) {
        const std::string id = UsersExtensions::GetUserId(user);
        InProgress<LikesInProgressComponent>(sender, id, request(id))
            .DoOnCompleteAndSend([user, sender](const LikeResultData& result) {
                Route(user, LikeResultComponent{sender, result.IsMatched});
            });
    }

    /// Keeps the id out of the search's pages until the server knows the choice.
    template<class List, class Reply>
    static Observed<Reply> InProgress(ecs::Entity sender, const std::string& id, const Prepared<Reply>& request) {
        // The id has to be in the list before the request leaves, as
        // CandidatePreLoadSystem::TakePage skips what it finds there. It comes out on success and
        // failure alike. Nothing is sent until the caller ends the chain with Send or
        // DoOnCompleteAndSend.
        sender.GetOrAdd<List>().Values.push_back(id);
        return request.For(sender).DoOnFinish([sender, id](bool) { std::erase(sender.At<List>().Values, id); });
    }
};
REGISTER_SYSTEM(BackendLikeDislikeSystem);

// ---------------------------------------------------------------- matches

bool IsKnownMatch(const Choosers& players, ecs::Entity user) {
    const auto* likes = players.First().TryGet<LikesStatisticComponent>();
    return likes && IsMatch(*likes, UsersExtensions::GetUserId(user));
}

// A user with both marks who is already in the lists is an old match. Taking LikeMutualComponent
// away keeps them out of the second loop of CandidateMatchSystem.
class LikeMutualRemoveIfAlreadyMatchedSystem : public ecs::System {
    Choosers _players{this};
    Others<LikeMutualComponent, LikeMatchedAlreadyComponent> _again{this};

    void Run() override {
        for (ecs::Entity user : _again)
            if (IsKnownMatch(_players, user)) user.Remove<LikeMutualComponent>();
    }
};
REGISTER_SYSTEM(LikeMutualRemoveIfAlreadyMatchedSystem);

// Marks a match whoever put LikeMutualComponent there, so that CandidateMatchSystem skips a later
// mutual answer about the same user.
class AlreadyMatchedOnLikeMutualSystem : public ecs::System {
    Others<LikeMutualComponent> _matched{this};

    void Run() override {
        for (ecs::Entity user : _matched) user.GetOrAdd<LikeMatchedAlreadyComponent>();
    }
};
REGISTER_SYSTEM(AlreadyMatchedOnLikeMutualSystem);

class CandidateMatchSystem : public ecs::System {
    Choosers _players{this};
    Others<LikeResultComponent> _answered{this};
    Others<LikeMutualComponent> _matched{this};

    void Run() override {
        for (ecs::Entity user : _answered) {
            const auto result = user.At<LikeResultComponent>();
            if (!result.IsMutual || user.Has<LikeMatchedAlreadyComponent>()) continue;
            // Set with the first mutual answer: a like and a super like that both come back mutual
            // make one match.
            user.Put(LikeMatchedAlreadyComponent{});
            user.Put(LikeMutualComponent{result.Sender, user.At<ProfileComponent>().Value});
        }
        // This needs the lists as they were before the match. Once LikesStatisticSystem has added
        // the user to Mutual, IsKnownMatch is true and no event goes out.
        for (ecs::Entity user : _matched)
            if (!IsKnownMatch(_players, user))
                EventSystem::Send(DatingSim_MatchEvent{user.At<ProfileComponent>().Value});
    }
};
REGISTER_SYSTEM(CandidateMatchSystem);

// ---------------------------------------------------------------- reports and bans

class CandidateBanSystem : public ecs::System, public EventListener {
    Choosers _players{this};

    void Init() override {
        // BanComponent on the user feeds BackendBanSystem, and BanSentComponent on the player
        // makes LikesStatisticRemoveOnBanSentSystem clear the lists. For an id without an entity
        // neither happens.
        EventSystem::Subscribe<DatingSim_ChatBlockEvent>(this, [this](const DatingSim_ChatBlockEvent& report) {
            ecs::Entity user = UsersExtensions::GetUserEntity(Home(), report.Id);
            if (!user) return;
            user.Put(BanComponent{report.Reason});
            for (ecs::Entity player : _players) player.Put(BanSentComponent{report.Id, report.Reason});
        });
    }
};
REGISTER_SYSTEM(CandidateBanSystem);

class BackendBanSystem : public ecs::System {
    Others<BanComponent> _reported{this};

    void Run() override {
        for (ecs::Entity user : _reported)
            SearchAPI::BanRequest(UsersExtensions::GetUserId(user), static_cast<int>(user.At<BanComponent>().Reason))
                .Send();
    }
};
REGISTER_SYSTEM(BackendBanSystem);

class BanTemporarySystem : public ecs::System, public EventListener {
    Choosers _players{this};
    double _secondsLeft = 0; // a float of several days does not notice a frame

    void Init() override {
        EventSystem::Subscribe<DatingSim_BanPlayerEvent>(this, [this](DatingSim_BanPlayerEvent ban) {
            // A new ban replaces what is left of the old one: 40 seconds left and a new ban of 300
            // give 300, not 340.
            _secondsLeft = static_cast<double>(ban.Duration);
            for (ecs::Entity player : _players) player.GetOrAdd<BanTemporaryComponent>().TimeLeft.Set(ban.Duration);
            EventSystem::Send<DatingSim_PlayerBannedEvent>();
        });
    }

    void Run() override {
        ecs::Entity player = _players.First();
        if (!player.Has<BanTemporaryComponent>()) return;
        _secondsLeft -= engine::Single<engine::Clock>().Delta();
        // Set before the test, so the last value is published too. It may lie a little below zero:
        // 0.01 left and a frame of 0.02 give -0.01.
        player.At<BanTemporaryComponent>().TimeLeft.Set(static_cast<float>(_secondsLeft));
        if (_secondsLeft > 0) return;
        // Removed before the event, so that its listeners no longer find the player banned.
        player.Remove<BanTemporaryComponent>();
        EventSystem::Send<DatingSim_PlayerBanExpiredEvent>();
    }
};
REGISTER_SYSTEM(BanTemporarySystem);

} // namespace
} // namespace DatingSim
