#pragma once

#include "engine/ecs/World.h"
#include "game/dating/model/Fame.h"
#include "game/dating/model/SearchFilter.h"

#include <deque>

namespace DatingSim {

// ---- on everybody

struct ProfileComponent {
    Profile Value;
};
struct PersonalGiftsComponent {
    ReactiveMap<Gifts, GiftData> Values;
};
/// For one frame: the profile is ready. Remote users get it too; who means the player also asks for `PlayerComponent`.
struct InitializedComponent {};

// ---- on the player

struct PlayerComponent {};
/// For one frame: a known account begins to log in.
struct PreInitializedComponent {};

struct CurrencyComponent {
    Reactive<int> Currency;
};
/// For one frame: the balance is to be saved.
struct CurrencySaveComponent {};

/// Swipes since the last advertisement.
struct AdsLikesComponent {
    std::int32_t CurrentValue = 0, TargetValue = 9;
};
/// For one frame.
struct AdsShowInterstitialComponent {};

struct CandidateSeekerComponent {
    std::string SearchToken;
    SearchFilter Filter = SearchTools::DefaultFilter();
};
/// Who is on the card.
struct CandidateComponent {
    ecs::Entity Value;
};
struct CandidatesListComponent {
    std::deque<ecs::Entity> Values, History;
    std::deque<std::string> FullHistory, Buffer;
    std::int32_t PreLoadCount = 10, LastBufferLoadedCount = 0;
    Reactive<int> PreLoadInProcessCount;
    Reactive<bool> IsLoading, IsNoMoreCandidates;
};
struct BestUsersComponent {
    Reactive<bool> IsLoading;
    ReactiveList<Profile> Values;
};

ENUM(LikeStatisticType, LikedYou, YouLiked, Mutual)
struct LikeStatisticData {
    std::string Id;
    LikeStatisticType Type = LikeStatisticType::LikedYou;
    DatingSim::Profile Profile;
};
struct LikesStatisticComponent {
    Reactive<bool> IsLoading;
    ReactiveMap<std::string, Profile> LikedYou, YouLiked, Mutual, PreviousMutual;
    ReactiveList<LikeStatisticData> All;
    ReactiveList<std::string> TagsFilter;
    Reactive<bool> IsHaveNewLikes;
};
struct LikesLimitComponent {
    Reactive<int> LikesLeft;
};
/// Search ids whose answer is on its way to the server.
struct LikesInProgressComponent {
    std::vector<std::string> Values;
};
struct DislikesInProgressComponent {
    std::vector<std::string> Values;
};

/// The server's catalogue.
struct GiftsComponent {
    ReactiveMap<Gifts, GiftData> Values;
    ReactiveMap<std::string, GiftData> NameValues;
};
struct TagsComponent {
    ReactiveList<std::string> Values;
};

// ---- likes and reports, for one frame, on whom they are about

struct LikeComponent {
    ecs::Entity Sender;
};
struct DislikeComponent {
    ecs::Entity Sender;
};
struct LikeResultComponent {
    ecs::Entity Sender;
    bool IsMutual = false;
};
/// The player is its sender, the profile is the other one's.
struct LikeMutualComponent {
    ecs::Entity Sender;
    DatingSim::Profile Profile;
};
/// Stays: this match has been announced.
struct LikeMatchedAlreadyComponent {};

ENUM(BanReason, None, InappropriateContent, FraudOrAdvertising, HateSpeech, Other)
struct BanComponent {
    BanReason Reason = BanReason::None;
};

// ---- gifts, for one frame, on the player

ENUM(GiftSendErrorType, Other, NotEnoughCurrency, WrongGiftId)
/// One has come.
struct GiftComponent {
    GiftData Value;
};
struct GiftSending {
    ecs::Entity TargetEntity;
    std::string TargetId;
    GiftData Value;
    std::function<void()> OnStart, OnSuccess;
    std::function<void(const std::string&, GiftSendErrorType)> OnFailed;
};
struct GiftSendingComponent : GiftSending {};
struct GeneralGiftSendingComponent : GiftSending {};
/// The server has accepted it.
struct GiftSentComponent {
    ecs::Entity TargetEntity;
    std::string TargetId;
    GiftData Value;
};

} // namespace DatingSim
