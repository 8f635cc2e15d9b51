#pragma once

#include "game/core/EventSystem.h"
#include "game/dating/model/Chats.h"
#include "game/dating/model/SearchFilter.h"

// The messages that the app's shell sends or hears.

namespace DatingSim {

/// Has a component put on an entity at the start of the next run, for those who learn something between runs.
template<class T> struct DatingSim_ComponentAddCacheEvent {
    ecs::Entity Entity;
    T Value;
};
template<class T> void Route(ecs::Entity entity, T component) {
    EventSystem::Send(DatingSim_ComponentAddCacheEvent<T>{entity, std::move(component)});
}

// ---- the visit

struct DatingSim_LocalizationLoadedEvent {};
struct DatingSim_AppFocusChangedEvent {
    bool HasFocus = false;
};
struct DatingSim_ConnectionRestoredEvent {};
/// Back to life. Whatever leaving needs is done by the scene: waiting for likes on their way, saving, analytics.
struct DatingSim_ExitEvent {};
/// The account is being replaced.
struct DatingSim_ResetEvent {};

// ---- the player

struct DatingSim_UserInitializedEvent {
    ecs::Entity Entity;
};
struct DatingSim_ProfileUpdateEvent {
    Profile Value;
};
/// Carries whether they are *disabled*.
struct DatingSim_NotificationsEnabledSetEvent {
    bool Value = false;
};
struct DatingSim_NotificationsEnabledSwitchEvent {};
struct DatingSim_CurrencyAddEvent {
    std::int32_t Value = 0;
};
struct DatingSim_CurrencyRefreshEvent {};
struct DatingSim_TagsLoadedEvent {};
struct DatingSim_TagsSetEvent {
    std::vector<std::string> Values;
};
struct DatingSim_BanPlayerEvent {
    float Duration = 0; ///< seconds
};

// ---- the others

/// A profile has come from the server.
struct DatingSim_CandidateInitializeEvent {
    Profile Value;
    bool DontLoadGifts = false;
};
struct DatingSim_CandidatePreLoadedEvent {
    ecs::Entity Entity;
    DatingSim::Profile Profile;
    bool DontLoadGifts = false;
};
struct DatingSim_CandidateShowEvent {
    ecs::Entity Entity;
    DatingSim::Profile Profile;
};
struct DatingSim_NoCandidatesLeftEvent {};
struct DatingSim_SearchFilterSetEvent {
    SearchFilter Value;
};
struct DatingSim_MatchEvent {
    DatingSim::Profile Profile;
};
struct DatingSim_GiftReceivedEvent {
    GiftData Value;
};
struct DatingSim_ChatOpenEvent {
    DatingSim::Profile Profile;
    bool IsGiftLink = false, IsSureThatNotGiftOnly = false;
    std::optional<GiftData> ChoosedGiftData;
};
/// The partner gave one of the player's messages a heart.
struct DatingSim_ChatMessageOurLikedEvent {
    ChatData Chat;
    MessageData Value;
};

// ---- the first visit

struct DatingSim_ShowTutorialEvent {
    int Stage = 0;
    std::function<void()> OnDone;
};
struct DatingSim_ShowSetTagsPopup {
    DatingSim::Profile Profile;
    std::function<void()> OnDone;
};
struct DatingSim_ShowDescriptionPopup {
    std::function<void()> OnDone;
};

} // namespace DatingSim
