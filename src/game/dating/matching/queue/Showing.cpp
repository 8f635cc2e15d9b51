// Who is on the card: the next one after every choice, the last one on request.
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/chat/gifts/Gifts.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/queue/Queue.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/GiftsExtensions.h"

namespace DatingSim {

// Moves people between the waiting queue, the card and a short history. Events and marks become
// one-frame wishes on the player, which CandidateNextSystem and CandidatePreviousSystem carry out
// through PutOnCard. When the queue is empty, the player is marked as awaiting and a load is asked
// for; an arrival then sets the queue going again. Other systems take people out after a choice or
// a report, prepare new arrivals once and fetch the best-choice list at the start.
REGISTER_ONE_FRAME(CandidateNextComponent);
REGISTER_ONE_FRAME(CandidatePreviousComponent);
REGISTER_ONE_FRAME(CandidateInitializeComponent);

namespace {

template<class... More> using Swipers = ecs::Filter<ecs::Inc<CandidatesListComponent, CandidateComponent, More...>>;

// The last step in both directions. The card is filled and the wait ended before
// RefreshSearchState, which counts whoever is on the card when it decides whether the candidates
// are out. Somebody without a profile takes the card, but no show event is sent.
void PutOnCard(ecs::Entity player, ecs::Entity user) {
    player.At<CandidateComponent>().Value = user;
    player.Remove<CandidateAwaitingComponent>();
    RefreshSearchState(player);
    if (const auto* profile = user.TryGet<ProfileComponent>())
        EventSystem::Send(DatingSim_CandidateShowEvent{user, profile->Value});
}

class CandidateNextSystem : public ecs::System {
    static constexpr std::size_t HistoryCountLimit = 5;
    Swipers<CandidateNextComponent> _players{this};

public:
    void Run() override {
        for (ecs::Entity player : _players) {
            auto& list = player.At<CandidatesListComponent>();
            // The exchange empties the card as it reads it. If the queue is empty too, a second
            // wish during the wait finds nobody to put into the history again.
            if (ecs::Entity shown = std::exchange(player.At<CandidateComponent>().Value, {})) {
                // The size is checked before the push, so the history grows to six: at five
                // entries nothing is dropped, at six the oldest goes first.
                if (list.History.size() > HistoryCountLimit) list.History.pop_front();
                list.History.push_back(shown);
            }
            if (list.Values.empty()) {
                // CandidateNextOnLoadedAndAwaitingSystem looks for this mark and repeats the wish
                // once somebody is loaded.
                player.Put(CandidateAwaitingComponent{});
                player.Put(CandidatePreLoadComponent{});
                continue;
            }
            const ecs::Entity next = list.Values.front();
            list.Values.pop_front();
            // Counted after the pop. With a PreLoadCount of 5 and 3 still queued, 2 are lacking;
            // they are asked for if no load is in process and the last buffer brought at least 3.
            const int lacking = list.PreLoadCount - static_cast<int>(list.Values.size());
            if (*list.PreLoadInProcessCount <= 0 && lacking >= 1 && list.LastBufferLoadedCount > lacking)
                player.Put(CandidatePreLoadComponent{lacking});
            PutOnCard(player, next);
        }
    }
};
REGISTER_SYSTEM(CandidateNextSystem);

class CandidatePreviousSystem : public ecs::System, public EventListener {
    Swipers<> _players{this};
    Swipers<CandidatePreviousComponent> _wishes{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_CandidatePreviousEvent>(this, [this](auto) {
            AnalyticsManager::Instance().RegisterDatingSimAction(DatingSimActionType::DatingSimReverts);
            for (ecs::Entity player : _players) player.Put(CandidatePreviousComponent{});
        });
    }

    void Run() override {
        for (ecs::Entity player : _wishes) {
            auto& list = player.At<CandidatesListComponent>();
            if (list.History.empty()) continue;
            // Back to the head of the queue, so that the next step forward shows them again. With
            // A and B in the history, C on the card and D queued, the card gets B, the history
            // keeps A and the queue is C, D.
            if (ecs::Entity shown = player.At<CandidateComponent>().Value) list.Values.push_front(shown);
            const ecs::Entity previous = list.History.back();
            list.History.pop_back();
            PutOnCard(player, previous);
        }
    }
};
REGISTER_SYSTEM(CandidatePreviousSystem);

// ---------------------------------------------------------------- what moves the queue on

class NextCandidateTrigger : public ecs::System, public EventListener {
    Swipers<> _players{this};

protected:
    void Next() {
        for (ecs::Entity player : _players) player.Put(CandidateNextComponent{});
    }
};

// Brings the first card; with nothing queued yet, this wish leads to the first load. Run wishes
// again whenever it finds InitializedComponent, so the mark must not outlast the start.
class CandidateNextOnStartSystem : public NextCandidateTrigger {
    Swipers<InitializedComponent> _started{this};
    void Run() override {
        if (!_started.Empty()) Next();
    }
};
REGISTER_SYSTEM(CandidateNextOnStartSystem);

class CandidateNextOnBanSystem : public NextCandidateTrigger {
    Others<BanComponent> _reported{this};
    void Run() override {
        if (!_reported.Empty()) Next();
    }
};
REGISTER_SYSTEM(CandidateNextOnBanSystem);

class CandidateNextOnLikeDislikeSystem : public NextCandidateTrigger {
    Others<DislikeComponent> _disliked{this};
    Others<LikeComponent> _liked{this};
    Others<SuperLikeComponent> _superLiked{this};

    void Init() override {
        EventSystem::Subscribe<DatingSim_NextCandidateEvent>(this, [this](auto) { Next(); });
    }
    void Run() override {
        if (!_disliked.Empty() || !_liked.Empty() || !_superLiked.Empty()) Next();
    }
};
REGISTER_SYSTEM(CandidateNextOnLikeDislikeSystem);

class CandidateNextOnSearchFilterSystem : public NextCandidateTrigger {
    void Init() override {
        EventSystem::Subscribe<DatingSim_SearchFilterSetEvent>(this, [this](auto) { Next(); });
    }
};
REGISTER_SYSTEM(CandidateNextOnSearchFilterSystem);

class CandidateNextOnLoadedAndAwaitingSystem : public NextCandidateTrigger {
    Swipers<CandidateLoadedComponent, CandidateAwaitingComponent> _served{this};
    void Run() override {
        for (ecs::Entity player : _served) {
            // Taken off before the wish, so that one wait is answered by one step. If the queue is
            // still empty then, CandidateNextSystem puts the mark back.
            player.Remove<CandidateAwaitingComponent>();
            Next();
        }
    }
};
REGISTER_SYSTEM(CandidateNextOnLoadedAndAwaitingSystem);

/// A no can be taken back; a yes, a match and a report cannot.
class CandidateRemoveFromQueueSystem : public ecs::System {
    Swipers<> _players{this};
    Others<DislikeComponent> _disliked{this};
    Others<LikeMutualComponent> _matched{this};
    Others<BanComponent> _reported{this};

public:
    void Run() override {
        for (ecs::Entity player : _players) {
            auto& list = player.At<CandidatesListComponent>();
            // Out of both lists, since the one who was on the card may already have gone into the
            // history.
            const auto forget = [&](ecs::Entity user) {
                std::erase(list.Values, user);
                std::erase(list.History, user);
            };
            if (const auto* liked = player.TryGet<LikedComponent>()) forget(liked->Target);
            // The history keeps them, because CandidatePreviousSystem takes people from there when
            // a no is taken back.
            for (ecs::Entity user : _disliked) std::erase(list.Values, user);
            for (ecs::Entity user : _matched) forget(user);
            for (ecs::Entity user : _reported) forget(user);
        }
    }
};
REGISTER_SYSTEM(CandidateRemoveFromQueueSystem);

// ---------------------------------------------------------------- getting somebody ready

/// Does something once for everybody, when their profile has come.
class AbstractCandidateInitializeSystem : public ecs::System, public EventListener {
    Others<CandidateInitializeComponent> _requests{this};
    // Ids already dealt with, shared by the event and the mark, so that whichever comes first does
    // the work. Each derived system has a set of its own.
    std::set<std::string> _initializedCandidates;

    void Init() override {
        EventSystem::Subscribe<DatingSim_CandidateInitializeEvent>(this, [this](const auto& loaded) {
            // IsValidEvent is asked before the insert, so a refused event does not use up the id.
            if (IsValidEvent(loaded) && _initializedCandidates.insert(loaded.Value.Id).second) Execute(loaded.Value);
        });
    }
    void Run() override {
        for (ecs::Entity user : _requests)
            if (_initializedCandidates.insert(UsersExtensions::GetUserId(user)).second) Execute(user);
    }

    virtual bool IsValidEvent(const DatingSim_CandidateInitializeEvent&) const { return true; }
    virtual void Execute(ecs::Entity user) = 0;
    virtual void Execute(const Profile&) = 0;
};

class CandidateInitializeGiftsSystem : public AbstractCandidateInitializeSystem {
    bool IsValidEvent(const DatingSim_CandidateInitializeEvent& loaded) const override { return !loaded.DontLoadGifts; }
    void Execute(ecs::Entity user) override { FillStartGifts(user); }
    void Execute(const Profile&) override {} // its entity is still to be made, and gets its gifts then
};
REGISTER_SYSTEM(CandidateInitializeGiftsSystem);

class CandidateInitializeAlreadyMutualSystem : public AbstractCandidateInitializeSystem {
    ecs::Filter<ecs::Inc<LikesStatisticComponent>> _players{this};

    void Execute(ecs::Entity user) override {
        for (ecs::Entity player : _players)
            if (player.At<LikesStatisticComponent>().Mutual.Has(UsersExtensions::GetUserId(user)))
                user.Put(LikeMatchedAlreadyComponent{});
    }
    void Execute(const Profile& profile) override {
        // The mark needs an entity and the event brings a profile, hence the search by id. Without
        // an entity nothing is marked.
        if (ecs::Entity user = UsersExtensions::GetUserEntity(Home(), profile.Id)) Execute(user);
    }
};
REGISTER_SYSTEM(CandidateInitializeAlreadyMutualSystem);

class CandidateGiftsReloadOnShowSystem : public ecs::System, public EventListener {
    ReceivedGiftsLoader _loader;

    void Init() override {
        EventSystem::Subscribe<DatingSim_CandidateShowEvent>(
            this, [this](const auto& shown) { _loader.Reload(shown.Profile); });
    }
};
REGISTER_SYSTEM(CandidateGiftsReloadOnShowSystem);

class BestChoiceUsersLoadOnInitializedSystem : public ecs::System {
    ecs::Filter<ecs::Inc<BestUsersComponent, CandidateSeekerComponent, InitializedComponent>> _started{this};

    void Run() override {
        for (ecs::Entity player : _started) {
            // A copy, because the callbacks run after this loop has moved on. They write through
            // it, so IsLoading and Values have to share their state with the component.
            const auto best = player.At<BestUsersComponent>();
            // Raised before the request leaves and lowered in DoOnFinish whatever its bool says,
            // so a request that finishes without a list lowers it too.
            best.IsLoading.Set(true);
            SearchAPI::GetBestChoiceListRequest(player.At<CandidateSeekerComponent>().Filter)
                .For(player)
                .DoOnFinish([best](bool) { best.IsLoading.Set(false); })
                .DoOnCompleteAndSend([best](const Listed<UserInfoTemp>& entries) {
                    if (!entries) return;
                    for (const UserInfoTemp& entry : *entries)
                        if (auto profile = ToProfile(entry)) best.Values.Add(*profile);
                });
        }
    }
};
REGISTER_SYSTEM(BestChoiceUsersLoadOnInitializedSystem);

} // namespace
} // namespace DatingSim
