// Keeps a few candidates ready: ids come page by page into a buffer, their profiles in batches into the queue.
#include "engine/ecs/Catalog.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/matching/queue/Queue.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/shell/FocusSystems.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

namespace DatingSim {

REGISTER_ONE_FRAME(CandidatePreLoadComponent);
REGISTER_ONE_FRAME(CandidateLoadedComponent);

// Being out of candidates takes more than a last page: no request under way, nothing in buffer or
// queue, and nobody on the card. Whoever changes one of these has to call this afterwards for the
// flags to follow.
void RefreshSearchState(ecs::Entity player) {
    const auto& search = player.GetOrAdd<CandidateSearchComponent>();
    const auto& list = player.At<CandidatesListComponent>();
    const bool busy = search.IsFillingBuffer || *list.PreLoadInProcessCount > 0;
    const bool out = search.HasEnded && !busy && list.Buffer.empty() && list.Values.empty() &&
                     !player.At<CandidateComponent>().Value;
    // Compared with the old value before that is overwritten below, so the event is sent when the
    // state turns and not at each call.
    const bool news = out && !*list.IsNoMoreCandidates;
    list.IsLoading.Set(busy);
    list.IsNoMoreCandidates.Set(out);
    if (news) EventSystem::Send<DatingSim_NoCandidatesLeftEvent>();
}

namespace {

using Seekers = ecs::Filter<ecs::Inc<CandidateSeekerComponent, CandidatesListComponent, CandidateComponent>>;

CandidateSearchComponent& SearchOf(ecs::Entity player) { return player.GetOrAdd<CandidateSearchComponent>(); }

bool IsFitToShow(const Profile& profile) {
    return !profile.Tags.Empty() && !profile.FullName.empty() && IsAdultAge(profile.Age);
}

/// Profiles on their way into the queue of one search.
class Arrivals {
public:
    // Raises PreLoadInProcessCount by count, so each id must come back through one of the two call
    // operators, or the search stays busy. Copies do not count again, as the number is kept on the
    // player.
    Arrivals(ecs::Entity player, std::size_t count, bool dontLoadGifts)
        : _player(player), _search(SearchOf(player).Number), _dontLoadGifts(dontLoadGifts) {
        Count(static_cast<int>(count));
    }

    void operator()(ecs::Entity user) const {
        if (!IsCurrent()) return;
        const Profile profile = user.At<ProfileComponent>().Value;
        // Somebody unfit is dropped but still counted as done, or the count would not return to
        // zero.
        if (IsFitToShow(profile) && user != _player) {
            _player.At<CandidatesListComponent>().Values.push_back(user);
            _player.Put(CandidateLoadedComponent{user});
            EventSystem::Send(DatingSim_CandidatePreLoadedEvent{user, profile, _dontLoadGifts});
        }
        // Comes after the push, because RefreshSearchState would otherwise see an empty queue and
        // could announce that nobody is left.
        Done();
    }
    void operator()(const std::string& missing) const {
        if (!IsCurrent()) return;
        // The id is already in FullHistory, so TakePage would skip it on a later page.
        // OnAppFocusOrConnectionRestored puts it back into the buffer.
        SearchOf(_player).Missed.push_back(missing);
        Done();
    }

private:
    // Forget raises the number: when search 4 gives way to search 5, late profiles of 4 are
    // dropped and do not lower the count of 5.
    bool IsCurrent() const { return _player && SearchOf(_player).Number == _search; }
    void Count(int more) const {
        const auto& count = _player.At<CandidatesListComponent>().PreLoadInProcessCount;
        count.Set(std::max(*count + more, 0));
    }
    void Done() const {
        Count(-1);
        RefreshSearchState(_player);
    }

    ecs::Entity _player;
    int _search;
    bool _dontLoadGifts;
};

class CandidatePreLoadSystem : public AbstractAppFocusAndConnectionRestoredSystem {
    static constexpr int BufferCountMinValue = 10;
    Seekers _seekers{this};
    ecs::Service<UsersCacher> _usersCacher{this};

public:
    void Init() override {
        AbstractAppFocusAndConnectionRestoredSystem::Init();
        EventSystem::Subscribe<DatingSim_SearchRetryEvent>(this,
                                                           &CandidatePreLoadSystem::OnAppFocusOrConnectionRestored);
        // True from the start, which keeps IsStarving quiet until the state is first refreshed.
        for (ecs::Entity player : _seekers) player.At<CandidatesListComponent>().IsLoading.Set(true);
    }

    void Run() override {
        for (ecs::Entity player : _seekers) {
            if (!player.Has<CandidatePreLoadComponent>() && !IsStarving(player)) continue;
            if (player.At<CandidatesListComponent>().Buffer.empty())
                RefillBuffer(player);
            else
                Load(player);
            RefreshSearchState(player);
        }
    }

private:
    /// A card is awaited, and the last page or batch brought nobody to put on it.
    static bool IsStarving(ecs::Entity player) {
        if (!player.Has<CandidateAwaitingComponent>()) return false;
        const auto& list = player.At<CandidatesListComponent>();
        // HasFailed prevents a failing request from being repeated at every run; a retry, regained
        // focus or a restored connection starts it again.
        return list.Values.empty() && !*list.IsLoading && !*list.IsNoMoreCandidates && !SearchOf(player).HasFailed;
    }

    void OnAppFocusOrConnectionRestored() override {
        for (ecs::Entity player : _seekers) {
            auto& search = SearchOf(player);
            if (!search.HasFailed && search.Missed.empty()) continue;
            auto& buffer = player.At<CandidatesListComponent>().Buffer;
            // Missed ids go to the front, ahead of those not yet tried. The component put below
            // makes Run load them, or ask for a page if the buffer is still empty after a failure.
            buffer.insert(buffer.begin(), search.Missed.begin(), search.Missed.end());
            search.Missed.clear();
            player.Put(CandidatePreLoadComponent{});
        }
    }

    void RefillBuffer(ecs::Entity player) {
        auto& search = SearchOf(player);
        // HasEnded is tested first, so a finished search does not set the flag. Otherwise the
        // exchange sets it and tells whether a request was already under way, which keeps it to
        // one at a time.
        if (search.HasEnded || std::exchange(search.IsFillingBuffer, true)) return;
        search.HasFailed = false;
        const auto& seeker = player.At<CandidateSeekerComponent>();
        auto request = seeker.Filter.AreEquals(SearchTools::DefaultFilter())
                           ? SearchAPI::GetNextCandidatesRequest(seeker.SearchToken)
                           : SearchAPI::GetFilterCandidatesRequest(seeker.SearchToken, seeker.Filter);
        request.For(player)
            .DoOnFinish([this, player, number = search.Number, answer = request.Answer](bool success) {
                // An answer to a search that has since been forgotten changes nothing, not even
                // the flags, which now belong to the new one.
                if (SearchOf(player).Number != number) return;
                // Cleared before TakePage, because Load may want the next page at once and
                // RefillBuffer would turn it away while the flag is set.
                SearchOf(player).IsFillingBuffer = false;
                SearchOf(player).HasFailed = !success;
                if (success) TakePage(player, *answer);
                RefreshSearchState(player);
            })
            .Send();
    }

    void TakePage(ecs::Entity player, const SearchData& page) {
        player.At<CandidateSeekerComponent>().SearchToken = page.SearchToken;
        auto& list = player.At<CandidatesListComponent>();
        // Of 12 ids with 4 in the history and 2 with a choice under way, news is 8 and taken is 6.
        // Those 2 stay out of the history, so a later page may bring them again.
        int news = 0, taken = 0;
        for (const std::string& id : page.UserIds.value_or(SearchIds{})) {
            if (id.empty() || std::ranges::count(list.FullHistory, id)) continue;
            ++news;
            if (std::ranges::count(player.At<LikesInProgressComponent>().Values, id) ||
                std::ranges::count(player.At<DislikesInProgressComponent>().Values, id))
                continue;
            ++taken;
            list.Buffer.push_back(id);
            list.FullHistory.push_back(id);
        }
        // Judged by news and not by taken: a page full of choices still under way does not end the
        // search.
        SearchOf(player).HasEnded = news == 0;
        if (taken > 0) list.LastBufferLoadedCount = news;
        Load(player);
    }

    void Load(ecs::Entity player) {
        auto& list = player.At<CandidatesListComponent>();
        // With a PreLoadCount of 5, 2 in the queue and 1 on its way, 2 more are wanted. Zero or
        // less takes nothing.
        const int wanted = list.PreLoadCount - static_cast<int>(list.Values.size()) - *list.PreLoadInProcessCount;
        SearchIds taken;
        for (; !list.Buffer.empty() && std::ssize(taken) < wanted; list.Buffer.pop_front())
            taken.push_back(list.Buffer.front());
        if (taken.empty()) return;
        // The next page is asked for ahead of need: with 2 wanted, 12 ids left in the buffer are
        // enough and 11 are not, as 11 less 2 is below 10. After a page with fewer than 10 news
        // this waits until the buffer is empty.
        if (std::ssize(list.Buffer) - wanted < BufferCountMinValue && list.LastBufferLoadedCount >= BufferCountMinValue)
            RefillBuffer(player);
        const Arrivals arrivals(player, taken.size(), true);
        UsersExtensions::CreateEntitiesAndLoadGifts(*_usersCacher, Home(), taken, arrivals, arrivals);
    }
};
REGISTER_SYSTEM(CandidatePreLoadSystem);

class CandidatePreLoadOnSearchFilterUpdatedSystem : public ecs::System, public EventListener {
    Seekers _seekers{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_SearchFilterSetEvent>(this, [this](auto) { Restart(); });
        EventSystem::Subscribe<DatingSim_ResetEvent>(this, [this](auto) {
            for (ecs::Entity player : _seekers) Forget(player);
        });
    }

private:
    static void Forget(ecs::Entity player) {
        player.At<CandidateSeekerComponent>().SearchToken.clear();
        // The higher number cuts off answers still on their way, so the count can be set to 0
        // below without being lowered by them later.
        player.Put(CandidateSearchComponent{SearchOf(player).Number + 1});
        player.Put(CandidateComponent{});
        auto& list = player.At<CandidatesListComponent>();
        list.FullHistory = list.Buffer = {};
        list.History = list.Values = {};
        list.PreLoadInProcessCount.Set(0);
        list.IsNoMoreCandidates.Set(false);
        list.IsLoading.Set(true);
    }

    void Restart() {
        for (ecs::Entity player : _seekers) {
            Forget(player);
            // The request is left to CandidatePreLoadSystem::Run, which reads the filter then, so
            // it does not matter whether SearchFilterSystem handles the same event before or after
            // this class.
            player.Put(CandidatePreLoadComponent{0, true});
        }
    }
};
REGISTER_SYSTEM(CandidatePreLoadOnSearchFilterUpdatedSystem);

/// The next visit begins with the first few of the queue.
class SearchCandidatesSaveLoadSystem : public AbstractSaveLoadSystem {
    static constexpr std::size_t SaveLimit = 3;
    Seekers _seekers{this};
    ecs::Service<UsersCacher> _usersCacher{this};

    void OnLoad(const DatingSimSaveData& data) override {
        for (ecs::Entity player : _seekers)
            for (const std::string& id : data.Candidates) {
                auto& offered = player.At<CandidatesListComponent>().FullHistory;
                if (id.empty() || std::ranges::count(offered, id)) continue;
                // Recorded as offered, so that a page naming the same person does not queue them a
                // second time.
                offered.push_back(id);
                const Arrivals arrival(player, 1, false);
                UsersExtensions::GetUserEntityOrCreateNew(*_usersCacher, Home(), id, arrival, arrival);
            }
    }

    void OnSave(DatingSimSaveData& data) override {
        for (ecs::Entity player : _seekers) {
            data.Candidates.clear();
            // Counts from the front of the queue, so with five waiting the first three are stored,
            // in the order they would be shown.
            for (ecs::Entity user : player.At<CandidatesListComponent>().Values)
                if (data.Candidates.size() < SaveLimit) data.Candidates.push_back(UsersExtensions::GetUserId(user));
        }
    }
};
REGISTER_SYSTEM(SearchCandidatesSaveLoadSystem);

// ---------------------------------------------------------------- the filter

class SearchFilterSystem : public ecs::System, public EventListener {
    Seekers _seekers{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_SearchFilterSetEvent>(this, [this](auto set) {
            for (ecs::Entity player : _seekers) player.At<CandidateSeekerComponent>().Filter = set.Value;
        });
    }
};
REGISTER_SYSTEM(SearchFilterSystem);

class SearchFilterSaveLoadSystem : public AbstractSaveLoadSystem {
    Seekers _seekers{this};

    void OnLoad(const DatingSimSaveData& data) override {
        if (data.SearchFilter.IsNull()) return;
        SearchFilter filter = data.SearchFilter;
        filter.AgeRange.x = std::max(filter.AgeRange.x, SearchTools::DefaultFilter().AgeRange.x);
        // Comes second because it uses the corrected lower bound: if the default began at 20, a
        // saved range of 16 to 18 would become 20 to 20.
        filter.AgeRange.y = std::max(filter.AgeRange.y, filter.AgeRange.x);
        for (ecs::Entity player : _seekers) player.At<CandidateSeekerComponent>().Filter = filter;
    }

    void OnSave(DatingSimSaveData& data) override {
        for (ecs::Entity player : _seekers) data.SearchFilter = player.At<CandidateSeekerComponent>().Filter;
    }
};
REGISTER_SYSTEM(SearchFilterSaveLoadSystem);

} // namespace
} // namespace DatingSim
