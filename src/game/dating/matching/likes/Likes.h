#pragma once
#include "engine/ecs/System.h"
#include "game/dating/model/Components.h"

namespace DatingSim {

/// Everybody but the player who carries these.
template<class... Component>
using Others = ecs::Filter<ecs::Inc<ProfileComponent, Component...>, ecs::Exc<PlayerComponent>>;

// ---- for one frame

struct SuperLikeComponent {
    ecs::Entity Sender;
};
// On the player, beside the component on whom it is about.
struct LikedComponent {
    ecs::Entity Target;
};
struct SuperLikedComponent {
    ecs::Entity Target;
};
struct DislikedComponent {
    ecs::Entity Target;
};
struct BanSentComponent {
    std::string TargetId;
    BanReason Reason = BanReason::None;
};
struct LikesStatisticReloadComponent {};

/// On the player, while the server has shut them out.
struct BanTemporaryComponent {
    Reactive<float> TimeLeft; ///< seconds
};

// ---- choices about who is on the card

struct DatingSim_LikeCurrentCandidateEvent {};
struct DatingSim_DislikeCurrentCandidateEvent {};
struct DatingSim_SuperLikeCurrentCandidateEvent {};

// ---- choices about anybody

struct DatingSim_LikeEvent {
    DatingSim::Profile Profile;
    bool IsSureThatMutual = false;
};
struct DatingSim_DislikeEvent {
    DatingSim::Profile Profile;
    bool IsRemoveFromLikes = false;
};
struct DatingSim_SuperLikeEvent {
    DatingSim::Profile Profile;
};
/// The player reports somebody.
struct DatingSim_ChatBlockEvent {
    std::string Id;
    BanReason Reason = BanReason::None;
};

struct DatingSim_PlayerBannedEvent {};
struct DatingSim_PlayerBanExpiredEvent {};
struct DatingSim_NoLikesLeftEvent {};
struct DatingSim_LikesStatisticScreenOpenedEvent {};
struct DatingSim_LikesFilterByTagsEvent {
    std::vector<std::string> Tags;
};

/// A match, whether or not they have written yet.
inline bool IsMatch(const LikesStatisticComponent& likes, const std::string& id) {
    return likes.Mutual.Has(id) || likes.PreviousMutual.Has(id);
}

} // namespace DatingSim
